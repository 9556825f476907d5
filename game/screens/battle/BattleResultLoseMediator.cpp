/*
 * Fills the defeat screen with the reason for the loss, a piece of advice and the buttons that fit
 * the case. UpdatePanel runs the base class first, closes the fight's own overlays, puts a grey
 * effect on the camera and asks MayRelive, whose answer decides both the advice and which buttons
 * stand there. Update then drains the colour frame by frame and copies the base's countdown. A
 * paid revival closes this screen, after which Relive opens the overlays again and raises the
 * fallen.
 */
#include "game/screens/battle/BattleResultLoseMediator.hpp"

#include "engine/base/Clock.hpp"
#include "engine/ui/TextLayout.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/growth/ProtectUp.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/battle/BattleExits.hpp"
#include "game/screens/battle/BattleInfoMediator.hpp"
#include "game/screens/battle/HpFrameMediator.hpp"
#include "game/screens/battle/StageTexts.hpp"
#include "game/screens/tips/AttrTexts.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/BannerMediator.hpp"

namespace game {

namespace {

// The hero has fallen. Of somebody to escort both have to be mended, so he must still stand.
bool MayRelive() {
    // An advert that can be played is enough by itself. Without one the balance has to cover the
    // price, and a balance equal to the price will do.
    const bool canPay = SDKManager::GetInst().IsCanPlayAd() || Account().Diamond() >= DEFINE::RELIVE_COST_DIAMOND;
    if (!canPay) {
        return false;
    }
    const BattleScene& scene = BattleScene::GetInst();
    switch (scene.BattleType) {
    case eBattleType::Protect:
        return Avatar::GetInst().IsDead() && !scene.HasLostProtectNpc();
    case eBattleType::Tower:
    case eBattleType::None:
        return false;
    default: // neither more time nor room can be bought
        return Avatar::GetInst().IsDead() && scene.MayGoOn();
    }
}

// What is said of a fight that was lost though the hero stands; 0 if he has fallen.
int32_t BrokenRule(int32_t condition) {
    // The number returned is a text that takes the stage's name, so callers can pass it straight
    // to GetTextS. With 0 they keep or choose a sentence of their own.
    switch (condition) {
    case eBattleLoseCondition::TimeLimit:
        return Texts::TookTooLong;
    case eBattleLoseCondition::BehitLimit:
        return Texts::HitTooOften;
    case eBattleLoseCondition::AvatarHp:
        return Texts::HealthTooLow;
    case eBattleLoseCondition::MonsterNum:
        return Texts::TooManyEnemies;
    case eBattleLoseCondition::KillInterval:
        return Texts::NobodyFell;
    default:
        return 0;
    }
}

// Who was too slow, or hit too often, gains nothing by being tougher.
bool WouldBlessingsHelp(int32_t lostBy) {
    using namespace eBattleLoseCondition;
    // A loss by low health, or by no broken rule at all, passes this test.
    return lostBy != TimeLimit && lostBy != BehitLimit && lostBy != MonsterNum && lostBy != KillInterval;
}

bool HasMapToOpen() {
    // An item whose table row is absent is skipped instead of read. A map for level 10 counts from
    // hero level 10 on.
    return std::ranges::any_of(Hero().ItemData(), [](const auto& item) {
        const ItemContent* const row = ItemRow(item->ItemID());
        return row && row->ScriptID == eItemUseType::PhypleMap && row->Level <= Hero().Level();
    });
}

void Relive() {
    // Undoes what UpdatePanel closed, then raises the hero before his companion. A companion who
    // is absent is summoned, a dead one is resurrected, and one still standing is left as he is.
    BattleInfoMediator::GetInst().Open();
    HpFrameMediator::GetInst().Open();
    FlywordMediator::GetInst().Open(); // a gate may have closed it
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

// The escort and tower sentences are first choices: ShowReason replaces the former when the hero
// fell but his charge did not, and the latter when a rule of the stage was broken.
BattleResultLoseMediator::BattleResultLoseMediator()
    : BattleResultMediator({.panel = "panel_ui_battleresult_lose",
                            .block = "fail",
                            .effect = 10001502,
                            .again = Texts::FightAgainAfterDefeat,
                            .escort = Texts::LamplighterHasFallen,
                            .tower = Texts::FallenOnRoad}) {}

void BattleResultLoseMediator::AddEvent() {
    BattleResultMediator::AddEvent();
    btn_relive->SetClickDelegate([this] { OnClickRelive(); });
    btn_retry->SetClickDelegate([this] { OnClickRefight(); });
}

void BattleResultLoseMediator::UpdatePanel() {
    // Has to come first: it writes lab_tips, and blanks it for kinds other than escort and tower,
    // so a reason set earlier would be lost.
    BattleResultMediator::UpdatePanel();
    BattleInfoMediator::GetInst().Close();
    HpFrameMediator::GetInst().Close(); // names would stand between the lines
    // GetOrAdd takes up an effect that is already on the camera, so opening again does not stack a
    // second one. The grey starts from 0 each time. Without a camera the rest of the screen still
    // works.
    if (engine::Object* const camera = CCamera::GetInst().GetCameraObj()) {
        m_world = &camera->GetOrAdd<GrayEffect>();
        m_world->m_grayValue = 0;
    }
    ShowReason();
    const int32_t kind = BattleScene::GetInst().BattleType;
    if (kind == eBattleType::Protect || kind == eBattleType::Forver) {
        ContinueByItself();
    }
    // A range test, so it leans on the numeric order of eBattleType: a kind placed between Protect
    // and Forver can be retried without further change here.
    const bool mayRetry = kind >= eBattleType::Protect && kind <= eBattleType::Forver;
    const bool mayRelive = MayRelive();
    lab_advice->SetText(WhatNow(mayRelive));
    // At most one of the two retry buttons is shown: the small one beside the revival, the other
    // in its place when there is no revival. For kinds outside the range neither appears.
    btn_relive->SetActive(mayRelive);
    btn_refight->SetActive(mayRetry && mayRelive);
    btn_retry->SetActive(mayRetry && !mayRelive);
    ShowPrice();
}

void BattleResultLoseMediator::Update() {
    BattleResultMediator::Update();
    const bool makesWay = BannerMediator::IsAnySeen();
    ShowChild("fail/ground", !makesWay);
    lab_advice->SetActive(!makesWay);
    // Must follow the base's Update, which writes the seconds to btn_refight alone, even while
    // that button is hidden.
    btn_retry->SetText(engine::WithoutTags(btn_refight->Text())); // it counts down, here on its own colour
    constexpr float Grey = 0.7f, Fade = 0.5f;                     // a second
    if (m_world) {
        // At 0.5 a second the grey needs 1.4 seconds to reach 0.7, and it stays there.
        m_world->m_grayValue = engine::MoveTowards(m_world->m_grayValue, Grey, engine::Clock::RealDelta() * Fade);
    }
}

void BattleResultLoseMediator::Release() {
    // The effect hangs on the camera's object, not on this panel, so it is taken off here by hand.
    if (m_world) {
        m_world->DestroyNow();
    }
    BattleResultMediator::Release();
}

// --- why, and what helps ---

void BattleResultLoseMediator::ShowReason() {
    const BattleScene& scene = BattleScene::GetInst();
    const ChallengeContent* const stage = Challenge();
    if (!stage) {
        return;
    }
    const std::string name = Common::GetText(stage->Name);
    const int32_t rule = BrokenRule(scene.LostBy());
    switch (scene.BattleType) {
    case eBattleType::Protect:
        // If the charge was lost, the escort sentence from ShowStage already says so and stays.
        if (!scene.HasLostProtectNpc()) {
            lab_tips->SetText(Common::GetTextS(Texts::FallenAtLamp, name));
        }
        break;
    case eBattleType::Tower:
        if (rule != 0) {
            // Floors are counted from the first tower key: CHALLENGE_TOWER_ID itself is floor 1,
            // and a key 4 higher is floor 5.
            const int32_t floor = stage->Key - DEFINE::CHALLENGE_TOWER_ID + 1;
            lab_tips->SetText(Common::GetTextS(rule, engine::Concat(name, " · ", floor)));
        }
        break;
    case eBattleType::Forver: {
        // The stored floor starts one lower than what is shown: 0 reads as mile 1.
        const int32_t mile = Account().ForverFloor() + 1;
        lab_tips->SetText(Common::GetTextS(Texts::FallenOnRoad, name, mile));
        break;
    }
    default:
        // Unlike the tower, these kinds have a blank line from the base, so a text is needed even
        // when no rule was broken.
        lab_tips->SetText(Common::GetTextS(rule != 0 ? rule : Texts::FallenElsewhere, name));
    }
}

// Who may rise reads what he would pay for: how much time is left, or how whoever he guards is. He could lose at once.
std::string BattleResultLoseMediator::WhatNow(bool mayRelive) {
    const BattleScene& scene = BattleScene::GetInst();
    if (scene.BattleType == eBattleType::Protect) {
        // A kept wave of 0 is told as wave 1, while 7 stays 7.
        const int32_t kept = Account().GetBattleData(Player().CurrChallengeID)->Wave();
        const std::string next = Common::GetTextS(Texts::NextFightBeginsAtWave, std::max(kept, 1));
        const std::string health = AttrTexts::Percent(scene.ProtectNpcHealth());
        // Whoever may rise reads the charge's health first and gets no advice; for the others the
        // wave comes first and the advice below it.
        return mayRelive ? engine::Concat(Common::GetTextS(Texts::LamplightersHealthLeft, health), "\n", next)
                         : engine::Concat(next, "\n", Common::GetText(Advice()));
    }
    const SceneContent* const stage = scene.GetSceneLoader();
    // The conditions are listed only for somebody who may rise, on a stage that has some, in a
    // battle not already won. In all other cases the advice stands here.
    const bool isLimited = stage && !stage->LoseConditions.empty() && !scene.IsBattleWin();
    return mayRelive && isLimited ? WhatLoses(*stage, Texts::StillLoseIf) : Common::GetText(Advice());
}

// The nearest one.
int32_t BattleResultLoseMediator::Advice() {
    constexpr int32_t FirstNight = DEFINE::CHALLENGE_PROTECT_ID;
    // The first case that holds wins, so the order of these tests is their priority. The last
    // lines always return something, so the label is never without a text.
    if (SkillManager::GetInst().CanSpendPoint()) {
        return Texts::AdviceSkillPoints;
    }
    if (Avatar::GetInst().Trusteeship() && Account().AutoSkill() == 0 && Hero().Level() > 1) { // he has a skill by now
        return Texts::AdviceAutomaticSkills;
    }
    if (ItemManager::GetInst().HasBetter()) {
        return Texts::AdviceEquipment;
    }
    if (WeaponManager::GetInst().IsCanEvolve() == WeaponManager::Readiness::Ready) {
        return Texts::AdviceWeapon;
    }
    // The price is looked up only if the cause of defeat lets blessings help; gold equal to the
    // price is enough.
    if (WouldBlessingsHelp(BattleScene::GetInst().LostBy()) &&
        ProtectUp::GetPrice(eProtectUpType::Hp) <= Account().Gold()) {
        return Texts::AdviceBlessings;
    }
    if (HasMapToOpen()) {
        return Texts::AdviceMap;
    }
    const ChallengeContent* const stage = Challenge();
    if (!stage || stage->BattleType != eBattleType::Protect) {
        return Texts::AdviceLamplighter;
    }
    // The first night has no easier one before it, so it points to the tower even with no entries
    // left. On a later night with 0 entries the advice is an easier night.
    return stage->Key == FirstNight || Account().TowerNum() > 0 ? Texts::AdviceTower : Texts::AdviceEasierNight;
}

void BattleResultLoseMediator::ShowPrice() {
    const bool byAdvert = SDKManager::GetInst().IsCanPlayAd();
    lab_relive->SetText(DEFINE::RELIVE_COST_DIAMOND);
    // Exactly one face is shown, by the same test that OnClickRelive uses to choose how to pay.
    for (const auto& [face, shown] : {std::pair("diamondrelive", !byAdvert), std::pair("adrelive", byAdvert)}) {
        btn_relive->ShowChild(face, shown);
    }
}

// --- the ways on ---

void BattleResultLoseMediator::GoBack() {
    // The base leaves at once from here; after a defeat the way out goes through AskToLeave.
    BattleExits::AskToLeave();
}

void BattleResultLoseMediator::OnClickRelive() {
    // Asked anew at the click, since the answer may have changed after the price was drawn. This
    // path ends with the advert: no diamonds are taken, and the screen is not closed here.
    if (SDKManager::GetInst().IsCanPlayAd()) {
        SDKManager::GetInst().ShowVideoAd();
        return;
    }
    // Nothing changes unless the payment succeeds. The amount is noted on the account, then this
    // screen closes before Relive opens the others.
    if (PayDiamonds(DEFINE::RELIVE_COST_DIAMOND, this)) {
        Account().PaidRevival = DEFINE::RELIVE_COST_DIAMOND;
        Close();
        Relive();
    }
}

} // namespace game
