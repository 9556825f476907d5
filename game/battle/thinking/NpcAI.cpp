/*
 * Turns a row of base AI settings, the aim's current target and the surroundings into one
 * behaviour per decision. CheckNpcBehaviour starts a Choice, which Choose, FindTarget and
 * ChooseSkill fill by reference, and the result goes to a skill command, Chase, Stay or
 * ReturnToMaster. The aim's current target is the memory between decisions: Behit, Chase and Stay
 * set it, and the next decision starts from it. Beside this stands a list of extra events, which
 * UpdateCondition triggers, ResetCondition resets and Update runs. ChangeAI has to find a row
 * first, as Choose picks nothing without one.
 */
#include "game/battle/thinking/NpcAI.hpp"

#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

// --- setting up ---

void NpcAI::SetAI(uint32_t uiBaseAIID, const std::vector<int32_t>& extraList, const SkillDict& skillDict) {
    ChangeAI(uiBaseAIID);
    AddAI(extraList);
    SetSkill(skillDict);
}

// Without a row for the ID everything stays as it was, including the former target tag, nature and
// skill timer.
void NpcAI::ChangeAI(uint32_t uiBaseAIID) {
    const BaseAIContent* const row = HolderManager::m_BaseAIHolder.GetStaticInfo(static_cast<int32_t>(uiBaseAIID));
    if (!row) {
        return;
    }
    m_baseAIInfo = row;
    // Tag and type stand in one text: "12~1" gives the tag 12 and the type 1. A type that is no
    // number counts as 0, and a text without '~' leaves no default target.
    const auto parts = engine::Split(row->DefaultTargetTag, '~');
    m_pDefaultTarget.reset();
    if (parts.size() >= 2) {
        m_pDefaultTarget = DefaultTarget{std::string(parts[0]), engine::ParseInt32(parts[1]).value_or(0)};
    }
    MonsterBehaviour = row->Behavior;
    m_aiSkillTimer.SetTimer(row->SkillInterval);
}

// Appends to the events already there. Growing the list may move them, so no pointer or iterator
// into it may be kept across this call.
void NpcAI::AddAI(const std::vector<int32_t>& aiList) {
    for (const int32_t id : aiList) {
        m_extraList.emplace_back(m_pNpc, static_cast<uint32_t>(id));
    }
}

void NpcAI::SetSkill(const SkillDict& skillDict) {
    for (const auto& [id, info] : skillDict) {
        m_pNpc.Skills().AddSkill(id, info);
    }
    // Counted once, after the last skill is in, as InReach and Chase measure by the aim's
    // MinAttackRange.
    m_pNpc.Aim().CountAttackRange();
}

void NpcAI::AddSkill(const std::vector<int32_t>& skillList) {
    for (const int32_t id : skillList) {
        m_pNpc.Skills().AddSkill(static_cast<uint32_t>(id));
    }
    m_pNpc.Aim().CountAttackRange();
}

// Without a row the actor may move and its speed is not asked; with one it needs both the flag and
// a speed other than 0.
bool NpcAI::CanMove() const {
    return !m_baseAIInfo || (m_baseAIInfo->IsCanMove && m_pNpc.Moving().MoveSpeed() != 0);
}

bool NpcAI::CanTurn() const {
    return !m_baseAIInfo || m_baseAIInfo->IscanTurn;
}

// Only the type Lock gives its tag away here. NearestEnemy does not look at the type and prefers
// the tag in either case.
std::string NpcAI::DefaultTag() const {
    return m_pDefaultTarget && m_pDefaultTarget->type == DefaultType::Lock ? m_pDefaultTarget->targetTag : "";
}

// --- deciding ---

eNpcBehaviour NpcAI::CheckNpcBehaviour() {
    Choice choice;
    choice.active = MonsterBehaviour == eMonsterNature::Active;
    // A living current target makes even a passive actor active for this decision, so one that
    // Behit has provoked fights back. A dead one, or the actor itself, is dropped so that
    // FindTarget searches anew.
    if (CBaseNpc* const current = m_pNpc.Aim().CurrTarget()) {
        if (current->IsDead() || current == &m_pNpc) {
            m_pNpc.Aim().SetCurrTarget(nullptr);
        } else {
            choice.target = current;
            choice.active = true;
        }
    }
    Choose(choice);
    switch (choice.behaviour) {
    case eNpcBehaviour::Attack:
        CallOthers(choice.target);
        m_pNpc.Command(UseSkillCommandArg{.uSkillid = choice.skillID, .targetList = choice.candidates});
        if (choice.target) {
            m_pNpc.Moving().SetFollowTransform(choice.target->Body().GetTransform(), true, false);
        }
        break;
    case eNpcBehaviour::Chase:
        Chase(choice.target);
        break;
    case eNpcBehaviour::Stay:
        Stay(choice.target);
        break;
    default:
        // Reached above all with None, which Choose leaves when there is no row, no target or no
        // will to attack.
        return ReturnToMaster();
    }
    return choice.behaviour;
}

// The normal attack is tried unless a skill has already given Attack, and chasing or staying is
// weighed only while the behaviour is still None.
void NpcAI::Choose(Choice& choice) {
    if (!m_baseAIInfo) {
        return;
    }
    FindTarget(choice);
    if (choice.target) {
        m_pNpc.Sight().AddRangeNpc(*choice.target);
    }
    if (!choice.active || !choice.target) {
        return;
    }
    // The timer spaces the skills out, but an actor in the state Behit need not wait for it.
    if (m_baseAIInfo->IsAutoUseSkill &&
        (m_aiSkillTimer.IsExpired(true) || m_pNpc.GetCurrActState() == eActionState::Behit) &&
        m_pNpc.Skills().CanUseSkillManully(false)) {
        ChooseSkill(choice);
    }
    if (choice.behaviour != eNpcBehaviour::Attack && m_pNpc.Skills().DefaultSkillID() != 0 &&
        m_pNpc.Skills().CanUseNormalAttackManully() && m_pNpc.Skills().DefaultSkillCD() == 0) {
        choice.skillID = m_pNpc.Skills().DefaultSkillID();
        // GetTargets also sets choice.behaviour, and CheckNpcBehaviour issues the skill only if
        // that has become Attack.
        choice.candidates = m_pNpc.Aim().GetTargets(choice.skillID, choice.behaviour, eEffectRangeType::JudgeType);
    }
    if (choice.behaviour == eNpcBehaviour::None && m_pNpc.CanActManully()) {
        // InReach uses the aim's current target without a null check, so the test for one must
        // stay in front of it. With no current target yet the answer is Stay, which makes the
        // found target current, and a later decision can chase it.
        choice.behaviour =
            CanMove() && m_pNpc.Aim().CurrTarget() && !InReach() ? eNpcBehaviour::Chase : eNpcBehaviour::Stay;
    }
}

// The present target stays while it is on the side that is looked for.
void NpcAI::FindTarget(Choice& choice) {
    const float radius = m_baseAIInfo->GuideRadius;
    // The sign of the radius picks the side: 8 looks for enemies, -8 for allies. With 8, a present
    // target from the actor's own group is therefore given up and searched for again.
    const bool friends = radius < 0;
    if (!choice.target || (choice.target->NpcGroup() == m_pNpc.NpcGroup()) != friends) {
        choice.target = friends ? Nearest(eCheckNpcType::Ally, false) : NearestEnemy();
        if (choice.target) {
            // Reported only after a search; a target that is kept does not raise the condition
            // again.
            UpdateCondition(eExtraAICondition::FindEnemy);
        } else {
            ResetCondition(eExtraAICondition::FindEnemy);
        }
    }
    if (!choice.target && m_pNpc.NpcSort() == eNpcSort::Monster) {
        // The cast is unchecked and relies on the sort Monster being given to Monster objects
        // alone.
        choice.target = static_cast<const Monster&>(m_pNpc).SummonerNpc();
    }
}

CBaseNpc* NpcAI::Nearest(eCheckNpcType side, bool invincibleToo, const std::string& tag) const {
    return m_pNpc.CurrBattleScene()->GetNearestNpc(m_pNpc, side, m_baseAIInfo->GuideRadius, 360, false, invincibleToo,
                                                   tag);
}

// Preference falls from the nearest enemy with the default tag to the nearest that is not
// invincible, and last to an invincible one. A tag that is empty or "0" skips the first step. The
// tagged search lets invincible ones in, so its result is tested afterwards.
CBaseNpc* NpcAI::NearestEnemy() const {
    if (m_pDefaultTarget && !m_pDefaultTarget->targetTag.empty() && m_pDefaultTarget->targetTag != "0") {
        CBaseNpc* const marked = Nearest(eCheckNpcType::Emeny, true, m_pDefaultTarget->targetTag);
        if (marked && !marked->Buffs().IsInvincible()) {
            return marked;
        }
    }
    CBaseNpc* const enemy = Nearest(eCheckNpcType::Emeny, false);
    return enemy ? enemy : Nearest(eCheckNpcType::Emeny, true);
}

// The first of its skills, best first, that reaches somebody and can be used.
void NpcAI::ChooseSkill(Choice& choice) {
    for (const auto& skill : m_pNpc.Skills().SkillList()) {
        const SkillContent* const row = skill->GetSkillInfo();
        if (!row || (row->SkillType != eSkillType::SkillType && row->SkillType != eSkillType::CreateNpc)) {
            continue;
        }
        choice.candidates = m_pNpc.Aim().GetTargets(skill->GetSkillID(), choice.behaviour, eEffectRangeType::JudgeType);
        if (choice.behaviour != eNpcBehaviour::Attack) {
            continue;
        }
        const SkillupInfoPtr& info = skill->GetSkillUpInfo();
        // The cost in the row counts in any case, that of the upgrade only if there is a loader
        // for it.
        const bool payable = m_pNpc.Skills().IsAffordable(*row) &&
                             (!info || !info->SkillUpLoader() ||
                              SkillManager::IsMpEnough(*info->SkillUpLoader(), info->GetCostValue(),
                                                       m_pNpc.Health().GetMp(), m_pNpc.Health().GetHp()));
        if (skill->CD() == 0 && payable) {
            choice.skillID = skill->GetSkillID();
            return;
        }
        // The skill reaches somebody but cannot be used now. Attack must not stand, or a command
        // would go out with no skill picked. None gives the normal attack its turn; an actor
        // without one waits in Stay instead of chasing.
        choice.behaviour = m_pNpc.Skills().DefaultSkillID() != 0 ? eNpcBehaviour::None : eNpcBehaviour::Stay;
    }
}

// Needs a current target. Radii of 0.5 and 1 with a range of 2 give a reach of 3.5, measured
// horizontally. A range of 0, or a target that is hidden or changing shape, counts as out of reach
// at any distance.
bool NpcAI::InReach() const {
    const CBaseNpc& target = *m_pNpc.Aim().CurrTarget();
    const float reach =
        m_pNpc.Body().CharacterRadius() + target.Body().CharacterRadius() + m_pNpc.Aim().MinAttackRange();
    return m_pNpc.Aim().MinAttackRange() != 0 && target.GetCurrActState() != eActionState::Shapeshift &&
           !target.Buffs().IsHide() &&
           Common::GetHorizontalDis(m_pNpc.Body().GetPosition(), target.Body().GetPosition()) <= reach;
}

// --- carrying it out ---

void NpcAI::CallOthers(CBaseNpc* target) const {
    if (target && m_baseAIInfo && m_baseAIInfo->GroupAttackRaius > 0) {
        m_pNpc.CurrBattleScene()->GroupAttack(m_pNpc, *target, m_baseAIInfo->GroupAttackRaius);
    }
}

void NpcAI::Chase(CBaseNpc* target) {
    // Once the actor runs after this target, later decisions stop below, so neither the run nor
    // the call to the others starts again.
    const bool chasing = m_pNpc.GetCurrActState() == eActionState::Run && m_pNpc.Aim().CurrTarget() == target;
    if (!target || !target->Body().GetTransform() || chasing ||
        target->GetCurrActState() == eActionState::SwitchPartner) {
        return;
    }
    // Unlike in InReach the radii are left out. With two radii of 0.5 and a range of 2, InReach
    // holds up to 3, while a run starts beyond 2. A hidden target at 1.5 is out of reach but
    // starts no run; it only becomes the current one.
    if (Common::GetHorizontalDis(m_pNpc.Body().GetPosition(), target->Body().GetPosition()) >
        m_pNpc.Aim().MinAttackRange()) {
        m_pNpc.Moving().SetFollowTransform(target->Body().GetTransform(), true, true);
        m_pNpc.EnterState(eActionState::Run);
    }
    CallOthers(target);
    m_pNpc.Aim().SetCurrTarget(target);
}

void NpcAI::Stay(CBaseNpc* target) {
    // Only a new target calls the others, so a waiting actor does not repeat the call at each
    // decision.
    if (target && target != m_pNpc.Aim().CurrTarget()) {
        CallOthers(target);
        m_pNpc.Aim().SetCurrTarget(target);
    }
    if (m_pNpc.GetCurrActState() != eActionState::Idle) {
        m_pNpc.EnterState(eActionState::Idle);
    }
    if (const CBaseNpc* const current = m_pNpc.Aim().CurrTarget()) {
        m_pNpc.Moving().UpdateTurn(current->Body().GetPosition() - m_pNpc.Body().GetPosition(), true);
    }
}

CBaseNpc* NpcAI::Master() const {
    if (const auto* const mercenary = dynamic_cast<const Mercenary*>(&m_pNpc)) {
        return mercenary->SummonerNpc();
    }
    if (const auto* const monster = dynamic_cast<const Monster*>(&m_pNpc)) {
        return monster->SummonerNpc();
    }
    Avatar& hero = Avatar::GetInst();
    return m_pNpc.NpcSort() == eNpcSort::Ghost && hero.NpcGroup() == m_pNpc.NpcGroup() ? &hero : nullptr;
}

eNpcBehaviour NpcAI::ReturnToMaster() {
    const CBaseNpc* const master = Master();
    if (!master || !master->Body().Model()) {
        return eNpcBehaviour::None;
    }
    const float distance = Common::GetHorizontalDis(m_pNpc.Body().GetPosition(), master->Body().GetPosition());
    // Between 4 and 5 nothing is ordered, which keeps the actor from flickering between running
    // and standing at a single border. At 6 it is sent to the master's present position, at 4.5 it
    // goes on with what it is doing, at 3.9 it turns idle.
    if (distance > 5) {
        m_pNpc.Command(RunToCommandArg{master->Body().GetPosition(), true, true});
        return eNpcBehaviour::RunTo;
    }
    if (distance <= 4 && m_pNpc.GetCurrActState() != eActionState::Idle) {
        m_pNpc.EnterState(eActionState::Idle);
    }
    return eNpcBehaviour::None;
}

void NpcAI::Behit(CBaseNpc& attacker) {
    if (!m_baseAIInfo || !m_baseAIInfo->IsAutoBeatBack) {
        return;
    }
    CBaseNpc* const culprit = attacker.ActsFor();
    // The blow may be laid to another actor than the one that dealt it, and that other must be
    // alive. The attack itself is left to the next CheckNpcBehaviour, which also drops a target
    // that has died by then.
    if (culprit && ActorAim::CanBeAttacked(*culprit) && (culprit == &attacker || !culprit->IsDead())) {
        m_pNpc.Aim().SetCurrTarget(culprit);
    }
}

// --- extra events ---

void NpcAI::Update() {
    // The size is read again at each turn, so events added on the way run in the same pass.
    for (size_t i = 0; i < m_extraList.size(); ++i) { // an event may add others
        m_extraList[i].Update();
    }
}

void NpcAI::UpdateCondition(int32_t condition, double value) {
    if (condition == eExtraAICondition::Hp) {
        UpdateHpCondition(value);
        return;
    }
    for (CExtraEvent& event : m_extraList) {
        if (event.TriggeredState() != eExtraEventState::NotTriggered || event.ExtraAICondition() != condition) {
            continue;
        }
        if (condition == eExtraAICondition::TotalDamage) {
            m_weaknessTotalHp += static_cast<int64_t>(value);
            const int64_t limit = engine::ParseInt64(event.GetConditionArg()).value_or(0);
            // A limit from 1 up is in ten-thousandths of full health, a negative one is plain
            // damage. With 20000 health and a limit of 3000, a total of 6000 gives 6000 * 10000 /
            // 20000 = 3000 and is enough; -500 asks for 500 damage. The lower bound of 1 prevents
            // a division by zero.
            const int64_t reached = limit >= 1
                                        ? m_weaknessTotalHp * 10000 / std::max<int64_t>(m_pNpc.Health().GetMaxHp(), 1)
                                        : m_weaknessTotalHp;
            if (reached < std::abs(limit)) {
                continue;
            }
            m_weaknessTotalHp = 0;
        } else if (condition == eExtraAICondition::AppointSkillAttack) {
            const std::string conditionArg = event.GetConditionArg();
            const auto parts = engine::Split(conditionArg, '~');
            if (parts.size() != 2) {
                MyLog::LogError(engine::Concat("UpdateCondition error,strs.Length != 2,conditionArg:", conditionArg));
                continue;
            }
            // The argument holds a skill and a chance in ten-thousandths: "1203~2500" answers to
            // skill 1203 in a quarter of the cases. An unreadable chance counts as 0, which no
            // draw meets.
            if (engine::ParseDouble(parts[0]) != value ||
                engine::Random::Below(10000) >= engine::ParseInt32(parts[1]).value_or(0)) {
                continue;
            }
        }
        event.UpdateCondition();
    }
}

// Of all thresholds that one blow has crossed only the deepest counts; the others are spent.
void NpcAI::UpdateHpCondition(double share) {
    CExtraEvent* deepest = nullptr;
    double lowest = 1;
    for (CExtraEvent& event : m_extraList) {
        if (event.TriggeredState() != eExtraEventState::NotTriggered ||
            event.ExtraAICondition() != eExtraAICondition::Hp) {
            continue;
        }
        // Thresholds are ten-thousandths too; an unreadable one becomes -1 and is passed over.
        // With 7000, 5000 and 2000, a fall to a share of 0.4 spends the first two and triggers
        // only 5000, while 2000 goes on waiting. Of two equal thresholds the first in the list
        // wins.
        const double threshold = engine::ParseInt32(event.GetConditionArg()).value_or(-10000) / 10000.0;
        if (threshold == -1 || share > threshold) {
            continue;
        }
        event.Spend();
        if (threshold < lowest) {
            lowest = threshold;
            deepest = &event;
        }
    }
    if (deepest) {
        // Takes back the Spend that the loop gave this one as well, before it is triggered.
        deepest->Reset();
        deepest->UpdateCondition();
    }
}

void NpcAI::ResetCondition(int32_t condition) {
    for (CExtraEvent& event : m_extraList) {
        if (event.ExtraAICondition() == condition) {
            event.Reset();
        }
    }
}

bool NpcAI::WillShapeshift() const {
    return m_pNpc.GetCurrActState() == eActionState::Shapeshift ||
           std::ranges::any_of(m_extraList, &CExtraEvent::IsShapeshiftToCome);
}

} // namespace game
