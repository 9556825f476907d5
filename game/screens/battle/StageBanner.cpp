/*
 * Two independent messages share one panel: a title that flies in, stays and fades, and a
 * countdown to the next wave. Announce plans its whole show in one go and leaves the end to a
 * delayed callback. The countdown needs Update to run again and again after SetLeftTimeText, and
 * the optional timer tells its state: set means counting, empty means nothing to do. Clear puts
 * both back to hidden.
 */
#include "game/screens/battle/StageBanner.hpp"

#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

StageBanner::StageBanner(CPanel& panel) : WidgetHolder(panel) {
    UITool::LoadIconTexture(*m_cuitTypeIconBottom, "floor_levelicon_boss", eResType::Public);
}

std::array<CElementBase*, 3> StageBanner::Parts() const {
    return {&*spr_typeBg, &*lab_typeTip, &*m_cuitTypeIconBottom};
}

void StageBanner::Clear() {
    for (CElementBase* const part : Parts()) {
        part->SetActive(false);
    }
    m_showTextTime.reset();
    // The fade has to stop before the alpha is set, or a tween still running could write its own
    // value over the zero.
    spr_finalFrame->GetTweenAlpha().Stop(spr_finalFrame->ElementObj());
    spr_finalFrame->SetAlpha(0);
    leftTimelabel->SetText("");
}

void StageBanner::Announce(const std::string& name) {
    constexpr float Fade = 0.3f;
    constexpr float Fly = 0.5f;
    constexpr float Stay = 1.5f;
    using Curve = AnimationCurveTool::CurveBaseType;
    lab_typeTip->SetText(name);
    BannerMediator::Wait(Fade + Fly + Stay + Fade); // what was achieved would lie on it
    for (CElementBase* const part : Parts()) {
        part->SetActive(true);
        part->GetTweenAlpha().Begin(part->ElementObj(), 0, 1, Fade);
    }
    m_cuitTypeIconBottom->GetTweenScale().Begin(m_cuitTypeIconBottom->ElementObj(), engine::Vector3(10),
                                                engine::Vector3(1), Fly, Fade, Curve::SubCurve);
    lab_typeTip->GetTweenPosition().Begin(lab_typeTip->ElementObj(), {574, -16, 0}, {0, -16, 0}, Fly, Fade,
                                          Curve::SubCurve);
    // 0.3 + 0.5 + 1.5 = 2.3 seconds after the start the parts fade for another 0.3, which makes
    // the 2.6 given to Wait. The banner can be gone by then, so the callback tests a Ref instead
    // of using a bare this.
    BrioCallBackManager::GetInst().AddCallBack(Fade + Fly + Stay, [self = engine::Ref<StageBanner>(this)] {
        if (self) {
            for (CElementBase* const part : self->Parts()) {
                part->GetTweenAlpha().Begin(part->ElementObj(), 1, 0, Fade);
            }
        }
    });
}

// --- a time that runs out ---

void StageBanner::SetLeftTimeText(int32_t seconds) {
    m_showTextTime.emplace();
    m_showTextTime->SetTimer(static_cast<float>(seconds));
    FadeTime(0, 1);
}

void StageBanner::Update() {
    if (!m_showTextTime) {
        return;
    }
    // The cast cuts the fraction off: with 4.9 seconds left the label says 4.
    const auto left = static_cast<int32_t>(m_showTextTime->GetLeftTime());
    leftTimelabel->SetText(Common::GetTextS(Texts::NextWaveIn, InGreen(" ", left, " ")));
    const bool hasCome = BattleScene::GetInst().GetMonsterNum() > 0; // to meet whoever has gone there
    if (hasCome || m_showTextTime->IsExpired(false)) {
        // With the timer empty the next Update returns at once, so the fade out begins once.
        m_showTextTime.reset();
        FadeTime(1, 0);
    }
}

void StageBanner::FadeTime(float from, float to) {
    for (CElementBase* const part : std::array<CElementBase*, 2>{&*spr_finalFrame, &*leftTimelabel}) {
        part->GetTweenAlpha().Begin(part->ElementObj(), from, to, 0.5f);
    }
}

} // namespace game
