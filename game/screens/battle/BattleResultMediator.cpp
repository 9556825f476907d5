/*
 * Carries what victory and defeat share: the falling block with its emblem, the line about the
 * stage, the ways out and an optional countdown to the next try. UpdatePanel writes the texts and
 * starts the fall; derived screens call it first and then overwrite lab_tips or start the
 * countdown. Update runs that countdown and ends it through the virtual OnClickRefight, so a
 * screen's own conditions apply there too. Close stops the timer and drops the effect.
 */
#include "game/screens/battle/BattleResultMediator.hpp"

#include "engine/base/Text.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/battle/BattleExits.hpp"
#include "game/screens/battle/StageRules.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

const ChallengeContent* BattleResultMediator::Challenge() {
    return HolderManager::m_ChallengeHolder.GetStaticInfo(Player().CurrChallengeID);
}

void BattleResultMediator::AddEvent() {
    SetWayBack(*btn_exit);
    btn_refight->SetClickDelegate([this] { OnClickRefight(); });
}

void BattleResultMediator::ResetLabelLanguage() {
    btn_exit->SetText(Common::GetText(Texts::BackToTown));
}

void BattleResultMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    btn_refight->SetText(Common::GetText(m_look.again));
    ShowStage();
    ComeDown();
}

void BattleResultMediator::Close(CButton* source) {
    BaseMediator::Close(source);
    // Without this a countdown would outlive the screen it belongs to.
    m_continueTimer.Release();
    // The exchange leaves effectLoad empty, which lets ComeDown load the emblem again at the next
    // opening.
    if (const std::unique_ptr<CUIEffectLoading> effect = std::exchange(effectLoad, nullptr)) {
        effect->Release();
    }
}

void BattleResultMediator::ComeDown() {
    constexpr engine::Vector3 Above{0, 1050, 0};
    UITweenControl<engine::TweenPosition> move;
    move.Begin(FindChild(m_look.block), Above, engine::Vector3(0), 0.5f, 0, AnimationCurveTool::CurveBaseType::AddCurve,
               engine::Tween::Easing::EaseInOut);
    // Comes 0.2 seconds into a slide of 0.5, so the emblem's effect appears on the way down. The
    // screen may have been closed by then, or filled twice, hence both checks.
    BrioCallBackManager::GetInst().AddCallBack(0.2f, [this] {
        if (IsOpen() && !effectLoad) {
            engine::Object* const emblem = FindChild(engine::Concat(m_look.block, "/victory"));
            effectLoad = std::make_unique<CUIEffectLoading>(m_look.effect, emblem);
            effectLoad->LoadUIEffect();
        }
    });
}

// --- what ended ---

void BattleResultMediator::ShowStage() {
    const ChallengeContent* const stage = Challenge();
    switch (BattleScene::GetInst().BattleType) {
    case eBattleType::Protect:
        if (stage) {
            const std::string mode = StageRules::ModeName(stage->Mode);
            lab_tips->SetText(Common::GetTextS(
                m_look.escort, engine::Concat("[22ff22] ", Common::GetText(stage->Name), " [-](", mode, ")")));
        }
        break;
    case eBattleType::Tower:
        if (stage) {
            const int32_t floor = stage->Key - DEFINE::CHALLENGE_TOWER_ID + 1;
            lab_tips->SetText(Common::GetTextS(m_look.tower, Common::GetText(stage->Name), floor));
        }
        break;
    default:
        // Clears what an earlier battle left; a derived screen may put its own words here
        // afterwards.
        lab_tips->SetText("");
    }
}

// --- the ways on ---

void BattleResultMediator::GoBack() {
    BattleExits::Leave();
}

void BattleResultMediator::OnClickRefight() {
    BattleExits::Again();
}

void BattleResultMediator::ContinueByItself() {
    constexpr float CONTINUE_TIME = 30;
    // One setting governs both outcomes, as the victory screen calls this too. If it is off, the
    // timer never starts and Update leaves the button's text alone.
    if (CGameConfig::GetInst().FailContinue()) {
        m_continueTimer.SetTimer(Timer::GetTimeForTime(CONTINUE_TIME));
    }
}

void BattleResultMediator::Update() {
    BaseMediator::Update();
    const bool makesWay = BannerMediator::IsAnySeen();
    lab_tips->SetActive(!makesWay);
    ShowChild(engine::Concat(m_look.block, "/victory"), !makesWay);
    if (!m_continueTimer.IsStart()) {
        return;
    }
    // The fraction is cut off, so 29.9 reads 29 and the last second reads 0.
    const auto left = static_cast<int32_t>(Timer::GetTimeForDateTime(m_continueTimer.GetLeftTime()));
    btn_refight->SetText(engine::Concat(Common::GetText(m_look.again), " [ffaa00]", left, "[-]"));
    if (m_continueTimer.IsExpired(false)) {
        // Released before the click, or the next frame would find it expired and begin the fight
        // again.
        m_continueTimer.Release();
        OnClickRefight();
    }
}

} // namespace game
