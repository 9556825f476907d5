/*
 * Shows what a won battle brought and leads on to the same stage or, in the tower, to the next
 * floor. Grant has to run before the screen opens, because UpdatePanel merely displays the list it
 * stored. Both ways on pass through MayEnterTower when the fight was in the tower, so a day
 * without entries ends in an offer instead of a battle.
 */
#include "game/screens/battle/BattleResultWinMediator.hpp"

#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/battle/BattleExits.hpp"
#include "game/screens/battle/BattleRewards.hpp"
#include "game/screens/challenges/TowerEntry.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

BattleResultWinMediator::BattleResultWinMediator()
    : BattleResultMediator({.panel = "panel_ui_battleresult_win",
                            .block = "win",
                            .effect = 10001501,
                            .again = Texts::FightAgain,
                            .escort = Texts::SafeUntilDawn,
                            .tower = Texts::FloorCleared}) {}

void BattleResultWinMediator::Grant() {
    // Kept apart from UpdatePanel so that drawing the panel again cannot grant twice.
    m_itemList = BattleRewards::Grant(BattleScene::GetInst().BattleType, Player().CurrChallengeID);
}

void BattleResultWinMediator::AddEvent() {
    BattleResultMediator::AddEvent();
    btn_next->SetClickDelegate([this] { OnClickNext(); });
}

void BattleResultWinMediator::ResetLabelLanguage() {
    BattleResultMediator::ResetLabelLanguage();
    btn_next->SetText(Common::GetText(Texts::NextFloor));
}

void BattleResultWinMediator::UpdatePanel() {
    BattleResultMediator::UpdatePanel();
    const int32_t kind = BattleScene::GetInst().BattleType;
    // Other kinds have just the way back.
    btn_refight->SetActive(kind == eBattleType::Protect || kind == eBattleType::Tower);
    btn_next->SetActive(kind == eBattleType::Tower);
    if (kind == eBattleType::Protect) {
        ContinueByItself();
    } else if (kind == eBattleType::Destiny) {
        // The base has blanked the line for this kind and for Forver, so these words must come
        // after its UpdatePanel. During a trial the line stays blank.
        lab_tips->SetText(Common::GetText(Texts::ShadowOfFateIsGone));
    } else if (kind == eBattleType::Forver && !MercenaryManager::GetInst().IsInTrial()) {
        lab_tips->SetText(Common::GetText(Texts::RoadBeginsAnew));
    }
    m_rewards.Show(m_itemList);
    constexpr float CardsCome = 2;
    BannerMediator::Wait(CardsCome);
}

void BattleResultWinMediator::Close(CButton* source) {
    BattleResultMediator::Close(source);
    m_rewards.Stop();
}

// --- the ways on ---

void BattleResultWinMediator::OnClickRefight() {
    // The order matters: outside the tower MayEnterTower is not called, so no offer of an entry
    // can pop up there.
    if (BattleScene::GetInst().BattleType != eBattleType::Tower || MayEnterTower()) {
        BattleExits::Again();
    }
}

void BattleResultWinMediator::OnClickNext() {
    const int32_t next = Player().CurrChallengeID + 1;
    // The tower ends where the table has no row for the next key; no number of floors is fixed
    // here.
    if (!HolderManager::m_ChallengeHolder.Contains(next)) {
        Refuse(Texts::NothingAboveButSky);
    } else if (MayEnterTower()) {
        // Counted from 0, unlike the floor on screen. After winning key CHALLENGE_TOWER_ID + 4,
        // shown as floor 5, this is 5, and the board moves up only if it stood at 4.
        const int32_t floor = next - DEFINE::CHALLENGE_TOWER_ID;
        if (Player().CurrTowerLevel == floor - 1) { // an errand leaves the hero's own floor on the board
            Player().ShowTowerLevel(floor);
        }
        BattleExits::GoTo(*HolderManager::m_ChallengeHolder.GetStaticInfo(next));
    }
}

bool BattleResultWinMediator::MayEnterTower() {
    // This only looks at the count and takes no entry away. A false answer has already put the
    // offer before the player.
    if (Account().TowerNum() > 0) {
        return true;
    }
    OfferTowerEntry(*this, false);
    return false;
}

} // namespace game
