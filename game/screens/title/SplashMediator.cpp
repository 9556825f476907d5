/*
 * Plays the splash as a chain of fades: logo in, logo out, advice in, advice out, then close and
 * report to the resource manager. Each step names the next one when it calls Fade. By the delays
 * and lengths given, the logo takes 3 seconds and the advice 4.2.
 */
#include "game/screens/title/SplashMediator.hpp"

#include "engine/assets/BuiltIn.hpp"
#include "engine/render/Texture.hpp"
#include "engine/ui/Panel.hpp"
#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/screens/ScreensPort.hpp"
#include "game/screens/title/MainMediator.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Texture;

void SplashMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    MainMediator::PreloadPictures();
    // The logo is set when the background has loaded, while the fade below starts without waiting
    // for it.
    UITool::LoadIconTexture(*tex_bg, "quolbg", eResType::Public, false, [this] { ShowLogo(); });
    lab_title->SetActive(false);
    lab_content->SetActive(true);
    tex_quol->SetAlpha(0);
    Fade(tex_quol->ElementObj(), 0, 1, 1, 0, &SplashMediator::OnTweenBeginFinished);
}

void SplashMediator::ShowLogo() {
    const engine::Ref<Texture> logo = engine::BuiltIn::Get<Texture>("splash");
    tex_quol->SetTexture(logo);
    const eSDKType channel = entrySettings.SdkType;
    const bool wide = channel == eSDKType::Sougou || channel == eSDKType::M4399 || channel == eSDKType::qihu360;
    if (logo && wide) {
        const float width = UIManager::GetInst().GetScreenSize().x;
        // Keeps the logo's proportions at full screen width: 800 by 400 on a screen 1280 wide
        // becomes 1280 by 640.
        const float height = width * static_cast<float>(logo->Height()) / static_cast<float>(logo->Width());
        tex_quol->SetSize(glm::round(engine::Vector2(width, height)));
    }
}

// --- one step after the other ---

void SplashMediator::Fade(engine::Object* object, float from, float to, float seconds, float delay,
                          void (SplashMediator::*next)()) {
    // The next step is called only by the finish delegate, so the chain needs an existing object
    // to go on.
    if (object) {
        auto& fade = Panel()->GetTweenAlpha();
        fade.Begin(object, from, to, seconds, delay, AnimationCurveTool::CurveBaseType::SubCurve,
                   engine::Tween::Easing::EaseInOut);
        fade.SetFinishDelegate([this, next] { (this->*next)(); });
    }
}

void SplashMediator::OnTweenBeginFinished() {
    Fade(tex_quol->ElementObj(), 1, 0, 1, 1, &SplashMediator::OnTweenEndFinished);
}

void SplashMediator::OnTweenEndFinished() {
    lab_title->SetActive(true);
    lab_title->SetText(Common::GetText(Texts::WordBeforeYouGo));
    lab_content->SetActive(true);
    lab_content->SetText(Common::GetText(Texts::PlayThenRest));
    // Fills tip1 to tip5 from five consecutive text ids, starting at FirstAdvice.
    for (int i = 0; i < 5; ++i) {
        SetStaticLabel(engine::Concat("(Label)tip", i + 1), Texts::FirstAdvice + i);
    }
    engine::Object* const notice = FindChild("center/notice");
    if (engine::Panel* const panel = notice ? notice->Get<engine::Panel>() : nullptr) {
        // The fade starts after half a second; without this the advice would be visible during the
        // delay.
        panel->SetAlpha(0);
    }
    Fade(notice, 0, 1, 2, 0.5f, &SplashMediator::OnTextBeginFinished);
}

void SplashMediator::OnTextBeginFinished() {
    Fade(FindChild("center/notice"), 1, 0, 1.2f, 0.5f, &SplashMediator::OnTextEndFinished);
}

void SplashMediator::OnTextEndFinished() {
    Close();
    screensPort.ResourceManager.SplashedCompleted();
}

void SplashMediator::Close(CButton* source) {
    BaseMediator::Close(source);
    UITool::ReleaseTexture("quolbg", eResType::Public);
    // The widget drops the logo before the built-in picture is let go.
    tex_quol->ResetTexture();
    engine::BuiltIn::LetGo("splash");
}

} // namespace game
