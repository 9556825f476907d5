/*
 * Carries the hero through one battle: setting up, the work of each frame, hits in a row, health
 * signs, death, rising again and being cleared away. Init fills the numbers and skills before
 * there is a model; LoadNpcCompleted does what needs one, such as camera, music, guides and the
 * stage's buff. Update then runs the combo timer, the guide arrows and the skill marks on top of
 * the base's frame. Most changes are passed on to the battle screen, the triggers or the scene's
 * win and lose conditions. Release must come while the scene still stands, since clearing the
 * combo reports to it.
 */
#include "game/battle/actors/Avatar.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/PlatformPassenger.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/shadows/ShadowManagerEx.hpp"
#include "game/effects/weather/RainOrSnow.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

using namespace EnumAttr;

// --- a battle begins ---

bool Avatar::Init(const NpcBirth& birth) {
    if (!BaseBattlePlayer::Init(birth)) {
        return false;
    }
    // The card must be up to date before the next two lines read full health and energy from it.
    Player().UpdateAvatarCard(); // in a battle it reaches the hero
    Health().SetHp(engine::Saturate<int64_t>(Numbers().OriginCard().GetAttr(ATTR_MAXHP)));
    Health().SetMp(engine::ToInt32(Numbers().OriginCard().GetAttr(ATTR_MAXMP)));
    Numbers().UpdateCharacterCard(); // whoever has no health yet gets no speed
    CollectSkills();
    m_guideTimer.SetTimer(1);
    m_wComboNum = 0;
    m_ComboTimer.Release();
    // The hero outlives a battle, so a roll still cooling down from the last one would otherwise
    // block the first roll here.
    m_pRollTimer.Release();
    battlePort.SkillBarMediator.SetRollCD(0);
    return true;
}

void Avatar::LoadNpcCompleted(engine::Object& object) {
    // Goes first: it calls LoadAI and may set the birth tag, which the hero's own tag below then
    // replaces.
    BaseBattlePlayer::LoadNpcCompleted(object);
    CMusicManager::GetInst().SetFollowObj(&object);
    object.SetTag(DEFINE::AVATAR_OBJECT_TAG);
    object.GetOrAdd<PlatformPassenger>();
    SetFollowCamera();
    m_goParentGuide = &engine::Object::Make("Guide", &object);
    Aim().CountAttackRange();
    // The maximum may differ from the one Init used, so health is filled again before it is shown.
    Health().SetHp(Health().GetMaxHp());
    RrefeshHPComponent();
    TakeStageBuff();
    SummonMercenary();
}

void Avatar::SummonMercenary() {
    // Without a chosen mercenary, or where the scene forbids summoning, the hero simply fights
    // alone.
    const engine::Ref<MercenaryData> data = MercenaryManager::GetInst().GetCurrFightMercenary();
    if (data && !CurrBattleScene()->IsForbidSummon()) {
        CurrBattleScene()->CreateMercenary(data, *this);
    }
}

void Avatar::SetFollowCamera() const {
    // Camera, rain and shadow all follow the model, so this runs after loading and again after a
    // resurrection.
    if (CurrBattleScene()->SceneLoaderInfo() && Body().Model()) {
        CCamera::GetInst().SetCameraEffect(CurrBattleScene()->CameraID(), nullptr, {}, {.target = Body().Model()});
        RainOrSnow::GetInst().StartRain(*Body().Model(), *CCamera::GetInst().GetCameraObj());
        ShadowManagerEx::Follow(*Body().Model());
    } else {
        MyLog::LogError("The game has not cameraID");
    }
}

void Avatar::LoadAI() {
    NpcAI::SkillDict skills = ActiveSkills();
    // The normal attack is added with no skill data of its own; emplace leaves an entry that is
    // already there untouched.
    skills.emplace(static_cast<uint32_t>(Row()->NormalSkill), nullptr);
    if (AI()) {
        AI()->SetAI(0, {}, skills);
        // Comes after SetAI, so the player's choice of automatic or manual fighting decides which
        // AI stays.
        ChangeAI(Account().AutoSkill() != 0);
    }
    UpdateSkillPanel();
}

void Avatar::ChangeAI(bool autoSkill) {
    if (AI()) {
        AI()->ChangeAI(autoSkill ? DEFINE::AVATAR_AUTOSKILL_AI_ID : DEFINE::AVATAR_BASE_AI_ID);
    }
}

// --- each frame ---

void Avatar::Update() {
    BaseBattlePlayer::Update();
    if (m_ComboTimer.IsExpired(false)) {
        ClearCombo();
    }
    UpdateGuides();
    m_effectManage.Update();
}

void Avatar::SetSkillEffect(uint32_t effectID, float reach) {
    // Marks can be taken away even when the model is gone; only new ones need it to stand on.
    if (effectID == 0) {
        m_effectManage.Release();
    } else if (Body().Model()) {
        m_effectManage.SetEffect(effectID, *Body().Model(), reach);
    }
}

void Avatar::AddCombo() {
    ++m_wComboNum;
    // Each hit starts the time anew: hits at 0, 2 and 4 make a row of three, which breaks at 7 if
    // no other follows.
    m_ComboTimer.SetTimer(3);
    battlePort.BattleInfoMediator.CreateComboWord(m_wComboNum);
    CurrBattleScene()->UpdateWinProcess(eBattleWinCondition::ComboNum, engine::ToText(m_wComboNum));
}

void Avatar::ClearCombo() {
    m_wComboNum = 0;
    m_ComboTimer.Release();
    battlePort.BattleInfoMediator.OnComboBreakFinish();
    CurrBattleScene()->UpdateWinProcess(eBattleWinCondition::ComboNum, "0");
}

// --- health and energy ---

void Avatar::HpAdded() {
    // The share is given in ten-thousandths, cut to a whole number: 350 of 1000 health becomes
    // 3500.
    TriggerManager::GetInst().AvatarHPLessThen(static_cast<int64_t>(Health().Share() * 10000));
    CurrBattleScene()->UpdateLoseProcess(eBattleLoseCondition::AvatarHp, "");
}

void Avatar::MpChanged() {
    battlePort.BattleRoleMediator.SetEnergyValue(Health().GetMp(), Health().GetMaxMp());
}

void Avatar::RrefeshHPComponent() {
    constexpr double Low = 0.2;
    BaseBattlePlayer::RrefeshHPComponent();
    battlePort.BattleRoleMediator.SetHPValue(Health().GetHp(), Health().GetMaxHp());
    // With a maximum of 1000 the warning shows from 1 to 199; at 200 it is off, and at 0 he is
    // dead, not in danger.
    const bool isLow =
        Health().GetHp() >= 1 && static_cast<double>(Health().GetHp()) < Low * static_cast<double>(Health().GetMaxHp());
    battlePort.BattleInfoMediator.SetHpWarning(isLow && !CurrBattleScene()->IsGameOver());
}

void Avatar::WasStruck(CBaseNpc& attacker, const SkillContent* skill) {
    BaseBattlePlayer::WasStruck(attacker, skill);
    if (attacker.NpcGroup() != NpcGroup()) { // blessings come the same way
        TriggerManager::GetInst().AvatarBehit();
    }
}

// --- its end ---

void Avatar::HasDied(bool /*bNatural*/) {
    // NpcDead calls this last, after the dying passives. If one of them has filled his health
    // again, neither the trigger nor the screen hears of a death.
    if (IsDead()) { // no skill has raised him again
        TriggerManager::GetInst().AvatarDead();
        battlePort.BattleInfoMediator.SetHpWarning(false);
    }
}

// For him the fight goes on. His ghost may still rise when it has been won.
void Avatar::Resurrect(bool direct) {
    if (!direct) {
        CurrBattleScene()->GameOver(false, false);
    }
    CurrBattleScene()->SetBootyShow(false);
    BaseBattlePlayer::Resurrect(direct);
    // Death released his buffs, so the stage's own one has to be given again.
    TakeStageBuff();
    RrefeshHPComponent();
    Clips().SetApplyRootMotion(false);
    SetFollowCamera();
}

void Avatar::Release(eObjectDestroyType type) {
    SetTrusteeship(false);
    // The state is changed while the state machine still exists; the base's Release drops it.
    EnterState(eActionState::Idle);
    Moving().UpdateDestPosition();
    Aim().SetCurrTarget(nullptr);
    ClearCombo();
    m_dgMosterGuideDict.clear();
    m_effectManage.Release();
    // The guide parent hangs on the model, so it goes before the base gives the model back.
    if (m_goParentGuide) {
        m_goParentGuide->DestroyNow();
    }
    InMouseControl = false;
    m_bDClickLocking = false;
    BaseBattlePlayer::Release(type);
}

} // namespace game
