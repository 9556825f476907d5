/*
 * Drives the main screen of a battle and hands most of the drawing to parts of its own: hero,
 * skills, combo, texts and banner. AddEvent creates those parts, UpdatePanel fills them each time
 * the screen is shown, and Update moves them on every frame. IsInit tells a new battle from a
 * return out of another screen, so cooldowns, texts and the start banner are reset only for the
 * former. The fight reports through setters such as SetWave and SetCityHp. Ways to other screens
 * pass through MayLeave, which relies on m_next.
 */
#include "game/screens/battle/BattleInfoMediator.hpp"

#include "engine/base/Text.hpp"
#include "engine/input/Input.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/battle/StageRules.hpp"
#include "game/screens/offers/RechargeMediator.hpp"
#include "game/screens/settings/PauseGameMediator.hpp"
#include "game/screens/shared/Joystick.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

#include <algorithm>

namespace game {

namespace {

constexpr int32_t Potions[] = {DEFINE::ITEM_HP, DEFINE::ITEM_MP};
constexpr uint32_t AutoEffect = 10002302;

std::string FloorName(const ChallengeContent& challenge) {
    switch (challenge.BattleType) {
    case eBattleType::Forver:
        // ForverFloor counts from 0, so the start of the road reads as mile 1.
        return Common::GetTextS(Texts::Mile, Account().ForverFloor() + 1);
    case eBattleType::Tower:
        // Tower challenges have consecutive keys: the one equal to CHALLENGE_TOWER_ID is floor 1,
        // and the key four above it is floor 5.
        return Common::GetTextS(Texts::Floor, challenge.Key - DEFINE::CHALLENGE_TOWER_ID + 1);
    default:
        return Common::GetText(challenge.Name);
    }
}

// Null if the current ID has no row; both callers handle that.
const ChallengeContent* Challenge() {
    return HolderManager::m_ChallengeHolder.GetStaticInfo(Player().CurrChallengeID);
}

} // namespace

BattleInfoMediator::BattleInfoMediator()
    : ResourceMediator("panel_ui_battle", true, true, {"component_special_skill"}) {}

void BattleInfoMediator::AddEvent() {
    ResourceMediator::AddEvent();
    CPanel& panel = *Panel();
    // The parts need the loaded panel, so they are made here and not in the constructor. Until
    // then their pointers are null, which is why setters called by the fight test them.
    roleBattleInfo = std::make_unique<RoleMediator>(panel, [this] {
        if (BaseMediator* const hero = UIManager::GetInst().GetMediator("panel_ui_playerinfo")) {
            GoTo(*hero);
        }
    });
    skillBarInfo = std::make_unique<SkillBarMediator>(panel);
    m_combo = std::make_unique<ComboCounter>(panel);
    m_texts = std::make_unique<StageTexts>(panel);
    m_banner = std::make_unique<StageBanner>(panel);
    m_joyStick = Joystick::Of(*this);

    SetWayBack(*pauseButton);
    autoButton->SetClickDelegate([this] { SetAuto(!m_bUseAuto); });
    speedButton->SetClickDelegate([this] { SetSpeed(!m_bSpeed); });
    mercenaryButton->SetClickDelegate([this] {
        if (BaseMediator* const mercenary = UIManager::GetInst().GetMediator("panel_ui_mercenary")) {
            GoTo(*mercenary);
        }
    });
    UITool::LoadIconTexture(*cityIconTex, "item_longzhibaoshi", eResType::ItemOrEquip, true);
    for (CUITexture* const chest : {&*tex_dropNum, &*tex_dropRate}) {
        UITool::LoadIconTexture(*chest, "chests_mystery_open", eResType::ItemOrEquip, true);
    }
}

void BattleInfoMediator::ResetLabelLanguage() {
    autoButton->SetText(Common::GetText(Texts::Auto));
}

void BattleInfoMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    const BattleScene& scene = BattleScene::GetInst();
    const ForverData& account = Account();
    if (m_joyStick) {
        // A hold on the stick from before must not carry on when the screen is shown again.
        m_joyStick->LetGo();
    }
    roleBattleInfo->Show();
    skillBarInfo->UpdatePanel();
    Avatar::GetInst().UpdateSkillPanel();
    m_useItemList.Clear();
    // The tower allows no potions; as the list has just been cleared, it stays empty there and the
    // number keys do nothing.
    if (scene.BattleType != eBattleType::Tower) {
        m_useItemList.Show(Potions);
        for (const int32_t potion : Potions) {
            // Only a new battle resets the cooldown. Without the test for IsInit, a visit to
            // another screen and back would make the potions ready at once.
            if (const auto item = ItemManager::GetInst().FindItem(potion); item && IsInit) {
                item->CD = 0; // a new battle begins rested
            }
        }
    }
    m_combo->Hide();
    ShowKind();
    ShowDrops();
    SlideIn();

    const auto mercenary = MercenaryManager::GetInst().GetCurrFightMercenary();
    // A hired companion stays hidden, with its button and health bar, where the stage forbids
    // summoning.
    const bool companion = mercenary && !scene.IsForbidSummon();
    SetMercenaryLevel(MercenaryManager::GetShowLevel(mercenary));
    mercenaryButton->SetActive(companion);
    mercenaryHpBar->SetActive(companion);
    constexpr uint8_t Bought = 2;
    // It comes with the first purchase, or with the game where nothing can be bought.
    const bool maySpeed = account.FirstRecharge() == Bought || !SDKManager::GetInst().CanPay();
    speedButton->SetActive(maySpeed);
    // Applied again at each showing, as the scene and the time scale have to be told; a wish for
    // double speed is dropped if it is not available.
    SetSpeed(m_bSpeed && maySpeed);
    SetAuto(m_bUseAuto);
    // Cleared last, because the potion loop and ShowKind above still read it.
    IsInit = false;
}

void BattleInfoMediator::ShowKind() {
    const BattleScene& scene = BattleScene::GetInst();
    const bool escort = scene.BattleType == eBattleType::Protect;
    cityHpBar->SetActive(escort);
    cityHpLabel->SetActive(escort);
    cityIconTex->SetActive(escort);
    // On a return to the same battle the texts and the banner stay as they were, and the start is
    // not announced again.
    if (IsInit) {
        m_texts->Clear();
        m_banner->Clear();
        if (!escort && scene.BattleType != eBattleType::None) {
            ShowStartTween();
        }
    }
    if (escort) {
        // Puts the last known health back on the bar, since a reopened panel gets no new report
        // until the health changes.
        SetCityHp(m_cityHp.first, m_cityHp.second);
        const ChallengeContent* const challenge = Challenge();
        // A challenge without a row is treated as mode 0; an empty mode name shows no difficulty
        // at all.
        const std::string mode = StageRules::ModeName(challenge ? challenge->Mode : 0);
        if (!mode.empty()) {
            m_texts->ShowMode(Common::GetText(Texts::Difficulty) + " : " + mode);
        }
        m_texts->SetWave(TriggerManager::GetInst().CurrWave());
    } else if (scene.BattleType == eBattleType::PhypleMap) {
        m_texts->UpdatePhypleSpecial();
    }
}

void BattleInfoMediator::ShowDrops() {
    const DropBonus bonus = CheckDropNumAndRate();
    constexpr double Inexact = 0.01; // 10% is a little more than a tenth
    // Rounds up, but forgives a tiny excess: 10.000001 becomes 9.990001 and gives 10, where a
    // plain ceil would give 11. A true 10.5 still becomes 11.
    const auto percent = static_cast<int32_t>(std::ceil(bonus.rate * 100 - Inexact));
    // A bonus of zero or less shows as +0 in the other colour, with its chest greyed.
    btn_dropNum->SetText(GreenOrRed(bonus.num > 0, "+", std::max(static_cast<int32_t>(bonus.num), 0)));
    tex_dropNum->SetGrayscale(bonus.num <= 0);
    // A negative number brings its own sign, so the plus is left out.
    btn_dropRate->SetText(InGreen(bonus.rate >= 0 ? "+" : "", percent, "%"));
}

void BattleInfoMediator::SlideIn() {
    constexpr float Way = 200;
    // Each group starts 200 units beyond its place, towards its own edge of the screen, and slides
    // back to zero; corner groups move only up or down.
    constexpr std::pair<const char*, engine::Vector3> Groups[] = {
        {"topleft/move", {0, Way, 0}}, {"top/move", {0, Way, 0}},          {"topright/move", {0, Way, 0}},
        {"left/move", {-Way, 0, 0}},   {"right/move", {Way, 0, 0}},        {"bottomleft/move", {0, -Way, 0}},
        {"bottom/move", {0, -Way, 0}}, {"bottomright/move", {0, -Way, 0}},
    };
    for (const auto& [path, from] : Groups) {
        UITweenControl<engine::TweenPosition> move;
        move.Begin(FindChild(path), from, engine::Vector3(0), 0.5f, 0, AnimationCurveTool::CurveBaseType::SubCurve);
    }
}

void BattleInfoMediator::Update() {
    ResourceMediator::Update();
    skillBarInfo->UpdateSkill();
    m_combo->Update();
    m_texts->UpdateTowerCondition();
    m_banner->Update();
    for (const auto& item : m_useItemList) {
        item->ShowCD();
    }
    for (size_t i = 0; i < m_useItemList.size(); ++i) {
        // Keys count from 1 and cells from 0, so key 1 uses the first potion. CanBeTouched keeps a
        // key from doing what a tap could not.
        if (engine::Input::KeyWentDown(engine::ToText(i + 1)) && m_useItemList[i].CanBeTouched()) {
            m_useItemList[i].OnClickItem();
        }
    }
}

void BattleInfoMediator::OnNews(const std::string& news, const engine::Args& /*args*/) {
    if (news == News::UpdateUseItem) {
        UpdateUseItem();
    } else if (news == News::UpdateExp) {
        roleBattleInfo->UpdateExp();
    }
}

void BattleInfoMediator::Close(CButton* source) {
    ResourceMediator::Close(source);
    m_useItemList.Clear();
}

bool BattleInfoMediator::MayLeave() const {
    // Refuses once the battle is decided, and while a screen asked for earlier is still loading,
    // so that quick taps cannot open two. An m_next that has finished loading no longer blocks.
    return !BattleScene::GetInst().IsGameOver() && !(m_next && m_next->State() == eBaseMediatorState::Loading);
}

void BattleInfoMediator::GoBack() {
    if (MayLeave()) {
        PauseGameMediator& pause = PauseGameMediator::GetInst();
        // Noted before it opens, so that MayLeave can see it loading.
        m_next = &pause;
        pause.Open(true);
    }
}

void BattleInfoMediator::GoTo(BaseMediator& screen) {
    if (MayLeave()) {
        m_next = &screen;
        // The battle may end while the other screen loads. In that case the new screen is closed
        // and this one stays; otherwise this one makes way.
        screen.Open([this, &screen] { BattleScene::GetInst().IsGameOver() ? screen.Close() : Close(); });
    }
}

void BattleInfoMediator::OnClickGold() {
    if (MayLeave()) {
        m_next = &RechargeMediator::GetInst();
        ResourceMediator::OnClickGold();
    }
}

// --- what the player switches ---

void BattleInfoMediator::SetAuto(bool on) {
    m_bUseAuto = on;
    // The avatar may have been switched by something else, so its own state is compared and not
    // the former m_bUseAuto.
    if (Avatar::GetInst().Trusteeship() != on) {
        Avatar::GetInst().SetTrusteeship(on);
    }
    // Released first in either case: UpdatePanel calls this at each showing, and a second effect
    // would otherwise be laid over the first.
    autoButton->ReleaceParticle();
    if (on) {
        autoButton->CreateParticle(AutoEffect);
    }
}

void BattleInfoMediator::SetSpeed(bool on) {
    m_bSpeed = on;
    BattleScene::GetInst().ChangeBattleSpeed = on;
    spr_speed->SetSprite(on ? "number_vip2" : "number_vip1");
    // The base is changed before SetTimeScale is called, so that call already finds the new value.
    Common::BaseTimeScale = on ? 2 : 1;
    Common::SetTimeScale(1);
}

// --- what the fight tells ---

void BattleInfoMediator::SetWave(int32_t wave) {
    if (m_texts) {
        m_texts->SetWave(wave);
    }
}

void BattleInfoMediator::SetCityHp(int64_t hp, int64_t maxHp) {
    constexpr float Low = 0.35f, Safe = 0.5f;
    // Kept for ShowKind, which shows it again when the panel is reopened.
    m_cityHp = {hp, maxHp};
    // The divisor is at least 1, so a maximum of 0 gives no division by zero.
    const float share = static_cast<float>(hp) / static_cast<float>(std::max<int64_t>(maxHp, 1));
    cityHpLabel->SetText(engine::Concat(hp, " / ", maxHp));
    cityHpBar->SetValue(share);
    // Two limits keep the warning from flickering: it starts below 35% and ends only at 50% or
    // more. At 40% it stays on if it was on, and off if it was off.
    const bool inDanger = share < (m_cityInDanger ? Safe : Low);
    // The exchange returns the former state, so the warning is touched only on a change. A fall
    // straight to 0 marks the danger but gives no alarm, as hp > 0 fails.
    if (inDanger != std::exchange(m_cityInDanger, inDanger)) {
        WarnOfCity(inDanger && hp > 0);
    }
}

// The hero may be busy elsewhere.
void BattleInfoMediator::WarnOfCity(bool inDanger) {
    // Also called with false, which takes the colour off the bar again.
    cityHpBar->SetFGColorEnable(inDanger);
    if (inDanger) {
        cityHpBar->SetFGColorTo({1, 1, 1, 1}, {1, 0.2f, 0.15f, 1}, 0.4f);
        Refuse(Texts::LamplighterIsInDanger);
    }
}

void BattleInfoMediator::SetMercenaryLevel(int32_t level) {
    mercenaryLevel->SetText(engine::Concat("Lv.", level));
}

void BattleInfoMediator::SetSpecialSkill(uint32_t monsterID, const std::map<int32_t, int32_t>& skills) {
    if (m_texts) {
        m_texts->SetSpecialSkill(monsterID, skills);
    }
}

void BattleInfoMediator::ClearSpecialList() {
    if (m_texts) {
        m_texts->ClearSpecialList();
    }
}

void BattleInfoMediator::UpdateUseItem() {
    for (const auto& item : m_useItemList) {
        item->Refresh();
    }
}

// Which kind of battle begins, or which floor.
void BattleInfoMediator::ShowStartTween() {
    const ChallengeContent* const challenge = Challenge();
    if (!m_banner || !challenge) {
        return;
    }
    const std::string name = FloorName(*challenge);
    // The endless road keeps its name and mile among the texts as well, where they remain after
    // the banner has gone.
    if (challenge->BattleType == eBattleType::Forver) {
        m_texts->ShowMode(Common::GetText(Texts::EndlessRoad) + " " + name);
    }
    m_banner->Announce(name);
}

void BattleInfoMediator::SetLeftTimeText(int32_t seconds) {
    if (m_banner) {
        m_banner->SetLeftTimeText(seconds);
    }
}

REGISTER_SCREEN(BattleInfoMediator);

} // namespace game
