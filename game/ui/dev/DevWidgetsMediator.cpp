// Every kind of widget in one screen, to try them out: a journey reaches it with "open panel_dev_widgets". What lies
// behind it is blurred.
#include "engine/assets/BuiltIn.hpp"
#include "engine/render/Camera.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/ProgressBar.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/HUDTextMediator.hpp"
#include "game/ui/panels/AnchorCamera.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CPopupList.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

namespace {

using engine::Camera;
using engine::Ref;
using engine::RenderTexture;

// A quarter as large as the source, and soft.
Ref<RenderTexture> Blurred(RenderTexture& source) {
    // DrawFullScreen gets these values as pass numbers, so their order has to match the order of
    // the passes in the blur shader.
    enum Pass { Smaller, Across, Along };
    const auto material =
        engine::MakeShared<engine::Material>(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_EFFECT_BLUR));
    // Whole-number division: a source of 1920 by 1080 gives 480 by 270.
    const auto blurred = engine::MakeShared<RenderTexture>(source.Width() / 4, source.Height() / 4);
    // Scratch target of the same size, because a pass reads one texture while it writes another.
    // It is borrowed, so it has to go back before the function ends.
    const Ref<RenderTexture> other = RenderTexture::Borrow(blurred->Width(), blurred->Height());
    engine::DrawFullScreen(source, blurred.Get(), *material, Smaller);
    // Each round goes across into the scratch target and along back again, so the result always
    // ends in the texture that is returned. The second round takes steps twice as wide and so
    // softens further.
    for (const float step : {1.0f, 2.0f}) {
        material->SetFloat("_Parameter", step);
        engine::DrawFullScreen(*blurred, other.Get(), *material, Across);
        engine::DrawFullScreen(*other, blurred.Get(), *material, Along);
    }
    RenderTexture::GiveBack(other);
    return blurred;
}

class DevWidgetsMediator : public BaseMediator {
public:
    DevWidgetsMediator() : BaseMediator("panel_dev_widgets") {}

    // Connects the widgets once their layout is there. The backdrop hangs on two triggers, this
    // camera's onFit and UpdatePanel, and both lead to TakeBackdrop.
    void AddEvent() override {
        SetWayBack(*btn_cancel);
        btn_ok->SetClickDelegate([](CButton& button) { HUDTextMediator::GetInst().ShowTextTip(button.Text()); });
        tex_logo->SetTexture(engine::BuiltIn::Get<engine::Texture>("logo"));
        // The slider is a plain engine component without a Bound member, so it is looked up by its
        // path; a layout without it just leaves the label alone.
        if (auto* const sound = Panelobj()->Child("settings/sound")->Get<engine::Slider>()) {
            sound->onChange.Add(*this, "", [this, sound] {
                // Shown as a whole percentage: 0.256 becomes 25.6 and then "26".
                lab_soundvalue->SetText(std::to_string(std::lround(sound->Value() * 100)));
            });
        }
        // The backdrop takes its size from the screen at the time of the picture, so a new fit
        // needs a new one.
        MyAnchorCamera()->onFit.Add(*this, "", [this] { TakeBackdrop(); });
    }
    void UpdatePanel() override {
        BaseMediator::UpdatePanel();
        TakeBackdrop();
    }
    void ResetLabelLanguage() override {
        list_selectmode->SetItems(
            {Common::GetText(Texts::Normal), Common::GetText(Texts::Hard), Common::GetText(Texts::Inferno)});
        // The entries are replaced as a whole, so the choice goes back to the first one, Normal.
        list_selectmode->SetSelection(0);
    }

private:
    // The next picture of the screens below, once.
    void TakeBackdrop() {
        Camera& below = *UIManager::GetInst().GetCamera(eUICameraType::OrthographicOne);
        engine::Panel& panel = *Panelobj()->Get<engine::Panel>();
        below.AddPicturePass(panel, "backdrop", [&, this](RenderTexture& source, RenderTexture& target) {
            // The pass stands between source and target, so the picture has to be handed on
            // unchanged or the screens below would lose it.
            engine::CopyTexture(source, target);
            tex_backdrop->SetRenderTarget(Blurred(source));
            tex_backdrop->SetSize(glm::round(UIManager::GetInst().GetScreenSize()));
            // The hook takes itself off after one picture, so the blur is not computed again for
            // every frame. It stands last, after all use of what the lambda captured.
            below.RemoveHook(panel, "backdrop");
        });
    }

    Bound<CButton> btn_cancel{this, "(Button)cancel"};
    Bound<CButton> btn_ok{this, "(Button)ok"};
    Bound<CLabel> lab_soundvalue{this, "(Label)soundvalue"};
    Bound<CPopupList> list_selectmode{this, "(PopupList)selectmode"};
    Bound<CUITexture> tex_backdrop{this, "(Texture)backdrop"};
    Bound<CUITexture> tex_logo{this, "(Texture)logo"};
};

REGISTER_SCREEN(DevWidgetsMediator);

} // namespace

} // namespace game
