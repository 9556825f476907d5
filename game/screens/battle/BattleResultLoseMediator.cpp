#include "game/screens/battle/BattleResultLoseMediator.hpp"

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/player/AvatarDataManager.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/battle/BattleExits.hpp"
#include "game/screens/battle/BattleInfoMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

namespace {

// The hero has fallen. Of somebody to escort both have to be mended, so he must still stand.
bool MayRelive() {
    const BattleScene& scene = BattleScene::GetInst();
    switch (scene.BattleType) {
    case eBattleType::Protect:
        return Avatar::GetInst().IsDead() && !scene.HasLostProtectNpc();
    case eBattleType::Tower:
    case eBattleType::None:
        return false;
    default:
        return Avatar::GetInst().IsDead(); // more time cannot be bought
    }
}

void Relive() {
    BattleInfoMediator::GetInst().Open();
    Avatar& hero = Avatar::GetInst();
    hero.Resurrect(false);
    Mercenary* const companion = BattleScene::GetInst().GetMercenary();
    if (!companion) {
        hero.SummonMercenary();
    } else if (companion->IsDead()) {
        companion->Resurrect(false);
    }
}

} // namespace

BattleResultLoseMediator::BattleResultLoseMediator()
    : BattleResultMediator({.panel = "panel_ui_battleresult_lose",
                            .block = "fail",
                            .effect = 10001502,
                            .again = 2600005,
                            .escort = 2600003,
                            .tower = 2600012}) {}

void BattleResultLoseMediator::AddEvent() {
    BattleResultMediator::AddEvent();
    btn_relive->SetClickDelegate([this] { OnClickRelive(); });
}

void BattleResultLoseMediator::UpdatePanel() {
    BattleResultMediator::UpdatePanel();
    BattleInfoMediator::GetInst().Close();
    const int32_t kind = BattleScene::GetInst().BattleType;
    if (kind == eBattleType::Forver) {
        const ChallengeContent* const road =
            HolderManager::m_ChallengeHolder.GetStaticInfo(DEFINE::CHALLENGE_FORVER_ID);
        const int32_t mile = AvatarDataManager::GetInst().ForverData.ForverFloor() + 1;
        lab_tips->SetText(Common::GetTextS(2600012, road ? Common::GetText(road->Name) : "", mile));
    }
    if (kind == eBattleType::Protect || kind == eBattleType::Forver) {
        ContinueByItself();
    }
    btn_refight->SetActive(kind >= eBattleType::Protect && kind <= eBattleType::Forver);
    btn_relive->SetActive(MayRelive());
    ShowPrice();
}

void BattleResultLoseMediator::ShowPrice() {
    const bool byAdvert = SDKManager::GetInst().IsCanPlayAd();
    lab_relive->SetText(DEFINE::RELIVE_COST_DIAMOND);
    for (const auto& [face, shown] : {std::pair("diamondrelive", !byAdvert), std::pair("adrelive", byAdvert)}) {
        if (engine::Object* const object = btn_relive->FindChild(face)) {
            object->SetActive(shown);
        }
    }
}

// --- the ways on ---

void BattleResultLoseMediator::OnClickExit() {
    BattleExits::AskToLeave();
}

void BattleResultLoseMediator::OnClickRelive() {
    if (SDKManager::GetInst().IsCanPlayAd()) {
        SDKManager::GetInst().ShowVideoAd();
        return;
    }
    AvatarDataManager& player = AvatarDataManager::GetInst();
    constexpr int32_t Price = DEFINE::RELIVE_COST_DIAMOND;
    if (player.CheckDiamond(-Price, this, true) && player.AddDiamond(-Price, true)) {
        player.ForverData.PaidRevival = Price;
        Close();
        Relive();
    }
}

} // namespace game
