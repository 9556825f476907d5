// How a use of a skill begins: whether it may, what it costs, what the actor is busy with, and when it strikes.
#include "engine/base/Numbers.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/actors/SkillNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/Actions.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorHits.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/states/SkillStates.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

using enum EnumAttr::Value;

namespace {

// Else it may be used at any time, and again at once.
bool HasToRest(const CBaseNpc& user, const UseSkillCommandArg& arg) {
    return !arg.bByScript && user.NpcSort() != eNpcSort::SkillNpc;
}

// A hero who draws back has his enemies behind him, and may still aim at one whom he has left far away, or at himself
// after a skill for his own good. What he throws or calls down would then strike nobody.
void LookRound(CBaseNpc& hero, const SkillContent& skill) {
    ActorAim& aim = hero.Aim();
    const CBaseNpc* const target = aim.CurrTarget();
    // The present target stays if it is a living enemy in reach. Otherwise somebody the skill can
    // already strike is preferred, as that needs no turn, and only then the nearest one around. If
    // there is nobody, aim and direction stay as they were.
    if (target && !target->IsDead() && !aim.TargetIsAlly() &&
        aim.IsInSkillRange(skill, *target, eEffectRangeType::JudgeType)) {
        return;
    }
    if (CBaseNpc* const ahead = aim.FindNpcBySkill(skill)) {
        aim.SetCurrTarget(ahead);
    } else if (CBaseNpc* const nearest = aim.NearestAround(skill)) {
        aim.SetCurrTarget(nearest);
        hero.Moving().UpdateTurn(nearest->Body().GetPosition() - hero.Body().GetPosition(), true);
    }
}

} // namespace

eCommandReply ActorSkills::DoUseSkill(const UseSkillCommandArg& arg) {
    // The check comes first because DoUseSkillEvent asks neither for holds nor for cost or rest.
    // Whoever calls that one directly has to have settled them.
    return CanUseSkill(arg) ? DoUseSkillEvent(arg) : eCommandReply::ICantDoThatYet;
}

bool ActorSkills::CanUseSkill(const UseSkillCommandArg& arg) {
    // Without a model there is nothing to play the action on, so the use is refused just as under
    // a hold.
    const bool may = !m_npc.Holds().Forbid(&Hold::skills) && m_npc.Body().Model();
    const SkillContent* const row = may ? FindSkill(arg.uSkillid) : nullptr;
    if (!row || m_npc.IsDead() || !IsAffordable(*row)) {
        return false;
    }
    // IsSkillCD has to stay last, since it starts the cooldown of a normal attack. Asked earlier,
    // it would make the actor rest for a use that is then refused.
    return row->CD == 0 || !HasToRest(m_npc, arg) || IsSkillCD(arg.uSkillid, row->CD);
}

bool ActorSkills::CanUseNormalAttackManully() const {
    return m_npc.CanActManully();
}

bool ActorSkills::CanUseSkillManully(bool snugCheck) const {
    return !(snugCheck && m_npc.Sight().IsSnuglyNpc(-20)) &&
           (m_npc.CanActManully() || m_npc.GetCurrActState() == eActionState::Behit);
}

// --- what it costs ---

bool ActorSkills::IsAffordable(const SkillContent& skill) const {
    return !dynamic_cast<const BaseBattlePlayer*>(&m_npc) || CanPay(skill);
}

bool ActorSkills::CanPay(const SkillContent& skill) const {
    switch (skill.CostType) {
    case eCostType::CostMp:
    case eCostType::JudgeMp:
        // JudgeMp asks for the same energy as CostMp, but Pay takes the skill's own cost only for
        // CostMp.
        return m_npc.Health().GetMp() >= skill.CostValue;
    case eCostType::CostHp:
        // The health asked for is a share of the maximum in ten-thousandths: CostValue 2500 with
        // 8000 maximum health needs 2000.
        return static_cast<double>(m_npc.Health().GetHp()) >=
               skill.CostValue / 10000.0 * m_npc.Numbers().GetAttr(ATTR_MAXHP);
    default:
        return true;
    }
}

// At least 1 health and no less than 0 energy are left.
void ActorSkills::Pay(const SkillContent& skill, const SkillupInfoPtr& info) {
    const SkillUpContent* const row = info ? info->SkillUpLoader() : nullptr;
    // The level belongs to the first step of a chain, so a later step, whose key differs from
    // SkillId, pays by its own row in the last branch.
    if (row && row->SkillId == skill.Key) {
        const int32_t cost = info->GetCostValue();
        if (cost > 0 && row->CostType == eSkillUpCostType::MpValue) {
            // The cost comes from the level, while CanPay looked at the skill's row, so it may be
            // more than there is: 30 energy less 50 leaves 0.
            m_npc.Health().SetMp(std::max(m_npc.Health().GetMp() - cost, 0));
        } else if (cost > 0 && row->CostType == eSkillUpCostType::HpValue) {
            m_npc.Health().SetHp(std::max<int64_t>(m_npc.Health().GetHp() - cost, 1));
            m_npc.RrefeshHPComponent();
        }
    } else if (skill.CostType == eCostType::CostMp) {
        m_npc.Health().SetMp(std::max(m_npc.Health().GetMp() - skill.CostValue, 0));
    }
}

// All steps of a chain are one use.
void ActorSkills::Remember(const SkillContent& skill, int32_t mp, int64_t hp) {
    const auto first = static_cast<uint32_t>(skill.FirstSkillID != 0 ? skill.FirstSkillID : skill.Key);
    // A new record is made for another chain or for a first step, and it also clears hasHit. With
    // a chain of 100 and 101, using 101 after 100 keeps the cost and the hit of 100; using 100
    // again starts afresh.
    if (first != m_skillInUse.first || first == static_cast<uint32_t>(skill.Key)) {
        m_skillInUse = {.first = first, .mp = mp, .hp = hp};
    }
}

void ActorSkills::TakeSkillBack() {
    CInitiativeSkill* const skill = FindInitiativeSkill(m_skillInUse.first);
    // Has to be called while the actor is still in the Skill state; once it has gone on to
    // another, nothing is given back.
    if (!skill || m_skillInUse.hasHit || m_npc.GetCurrActState() != eActionState::Skill) {
        return;
    }
    // Set directly, because SetSkillCD refuses a skill that rests. For the same reason the bar is
    // told by hand below.
    skill->SetCD(0);
    battlePort.SkillBarMediator.SetSkillCD(m_skillInUse.first, 0);
    // Capped, as the actor may have recovered meanwhile: at 90 of 100 energy, a skill that took 30
    // gives back only 10.
    m_npc.Health().SetMp(std::min(m_npc.Health().GetMp() + m_skillInUse.mp, m_npc.Health().GetMaxMp()));
    m_npc.Health().SetHp(std::min(m_npc.Health().GetHp() + m_skillInUse.hp, m_npc.Health().GetMaxHp()));
    m_npc.RrefeshHPComponent();
}

// --- what happens ---

eCommandReply ActorSkills::DoUseSkillEvent(const UseSkillCommandArg& arg) {
    const SkillContent* const skill = FindSkill(arg.uSkillid);
    if (!skill) {
        return eCommandReply::ICantDoThatYet;
    }
    SkillupInfoPtr info = GetSkillUpLoader(*skill);
    // A summoned monster has no level of its own for the skill and borrows that of its summoner.
    if (const auto* const monster = dynamic_cast<const Monster*>(&m_npc); monster && !info && monster->SummonerNpc()) {
        info = monster->SummonerNpc()->Skills().GetSkillUpLoader(*skill);
    }
    // The reduction is a fraction: a cooldown of 8 with 0.25 becomes 6, and from 1 on there is no
    // rest. A normal attack that came through DoUseSkill rests already, so SetSkillCD leaves its
    // timer alone.
    const float cooldown = skill->CD * (1 - static_cast<float>(m_npc.Numbers().GetAttr(ATTR_CD_REDUCE)));
    if (cooldown > 0 && HasToRest(m_npc, arg)) {
        SetSkillCD(arg.uSkillid, cooldown);
    }
    // Read before paying, so that Remember gets what was really taken after the limits in Pay, not
    // the nominal cost.
    const int32_t mp = m_npc.Health().GetMp();
    const int64_t hp = m_npc.Health().GetHp();
    Pay(*skill, info);
    const bool occupies = !arg.bByScript; // else the actor goes on with what it does, which may be another skill
    if (occupies) {
        Remember(*skill, mp - m_npc.Health().GetMp(), hp - m_npc.Health().GetHp());
    }
    // The target has to be settled before the turn, the state and the strike, which all go by it.
    // LookRound may still replace it.
    m_npc.Aim().SetSkillTarget(*skill, arg.targetList);
    if (occupies && m_npc.NpcSort() == eNpcSort::Avatar && skill->SkillType == eSkillType::SkillType &&
        IsAimed(*skill)) {
        LookRound(m_npc, *skill);
    }
    // Monsters turn to their target for any skill, others only for a normal attack. LookRound
    // turns the hero itself where that is needed.
    if (const CBaseNpc* const target = m_npc.Aim().CurrTarget();
        target && (m_npc.NpcSort() == eNpcSort::Monster || skill->SkillType == eSkillType::AttackType)) {
        m_npc.Moving().UpdateTurn(target->Body().GetPosition() - m_npc.Body().GetPosition(), true);
    }
    if (occupies) {
        EnterSkillState(*skill);
    }
    SendOut(*skill);
    // Set before Strike: a blow that lands at once is checked by StillStrikes against this id and
    // would be dropped if the previous one still stood here.
    if (occupies) {
        m_uiCurrUseSkillType = arg.uSkillid;
    }
    for (const int32_t script : skill->SelfScripts) {
        ScriptManager::RequestScript(static_cast<uint32_t>(script), m_npc,
                                     {.pSkillupInfo = info, .uiSkillLoaderKey = arg.uSkillid, .srcNpc = &m_npc});
    }
    Strike(*skill, arg);

    const uint32_t next = SkillManager::GetRandomNextSkill(*skill);
    // No next step means the chain is over and a normal attack goes back to its first blow.
    // Otherwise the default skill moves on, so the next attack uses the following blow.
    if (next == 0) {
        BreakNormalSkill(arg.uSkillid);
    } else if (skill->MultiSkillType == eMultiSkillType::NormalAtk) {
        SetDefaultSkillID(next);
    }
    return eCommandReply::YesSir;
}

// What the actor is busy with meanwhile.
void ActorSkills::EnterSkillState(const SkillContent& skill) {
    const auto blow = [&] {
        // Set before the state is entered, so that whatever runs on entering it reads the new blow
        // from AttackID.
        attackID = static_cast<uint32_t>(skill.Key);
        m_npc.EnterState(eActionState::Attack);
    };
    const auto lasting = [&] {
        // The state gets its skill before it is entered; the other way round it would begin with
        // that of the previous use.
        if (auto* const state = dynamic_cast<CSkillState*>(m_npc.GetState(eActionState::Skill))) {
            state->SetSkillInfo(skill);
        }
        m_npc.EnterState(eActionState::Skill);
    };
    switch (skill.SkillType) {
    case eSkillType::AttackType:
        blow();
        break;
    case eSkillType::SkillType:
        lasting();
        // Only this kind sets off the passives for using a skill; normal attacks, charges and
        // created helpers do not.
        m_npc.Passives().SkillScript();
        break;
    case eSkillType::CreateNpc:
        // The third argument chooses how the maker of a helper is busy: "1" as with a blow,
        // anything else or none as with a lasting skill.
        skill.ExtraArgs.size() > 2 && skill.ExtraArgs[2] == "1" ? blow() : lasting();
        break;
    case eSkillType::Charge:
        m_npc.EnterState(eActionState::Charge);
        break;
    case eSkillType::RandomMove:
        if (auto* const state = dynamic_cast<CRanMoveState*>(m_npc.GetState(eActionState::RandomMove))) {
            state->SetRanMoveInfo(skill);
            m_npc.EnterState(eActionState::RandomMove);
        }
        break;
    default:
        break;
    }
}

// What leaves the actor, also for a script: a hook, a hand, or somebody who acts the skill out.
void ActorSkills::SendOut(const SkillContent& skill) {
    switch (skill.SkillType) {
    case eSkillType::HookType:
        // Entered for scripts as well, since hook and grab do their work in the state itself. An
        // actor without such a state does nothing here.
        if (auto* const state = dynamic_cast<CHookState*>(m_npc.GetState(eActionState::Hook))) {
            state->SetSkillLoader(skill);
            m_npc.EnterState(eActionState::Hook);
        }
        break;
    case eSkillType::GrabType:
        if (auto* const state = dynamic_cast<CGrabState*>(m_npc.GetState(eActionState::Grab))) {
            state->SetSkillLoader(skill);
            m_npc.EnterState(eActionState::Grab);
        }
        break;
    case eSkillType::CreateNpc:
        if (!skill.ExtraArgs.empty()) {
            // A float holds whole numbers exactly only up to 16777216, so 16777217 would already
            // name somebody else. Text that is no number gives 0.
            const int32_t acted = engine::ParseInt32(skill.ExtraArgs[0]).value_or(0); // a float would lose digits
            AddSkillNpc(m_npc, static_cast<uint32_t>(acted), ArgOf(skill.ExtraArgs, 1),
                        static_cast<eSkillNpcPos>(ArgOf(skill.ExtraArgs, 3)));
        }
        break;
    default:
        break;
    }
}

float ActorSkills::SkillTime(const SkillContent& skill) const {
    // A lasting time of 3 at attack speed 1.5 takes 2; skills without the flag last the same for
    // everyone.
    return skill.EffectByAttackSpeed == 1
               ? skill.LastTime / static_cast<float>(m_npc.Numbers().GetAttr(ATTR_ATTACKSPEED))
               : skill.LastTime;
}

// Plays the action, and strikes at each of its moments.
void ActorSkills::Strike(const SkillContent& skill, const UseSkillCommandArg& arg) {
    constexpr float FramesASecond = 30;
    // The aim is worked out once, and each moment gets a copy. Later moments therefore strike
    // where the skill was aimed at its start, even if the target has moved on.
    const std::optional<UseSkillInfo> info = m_npc.Aim().GetUseSkillInfo(skill);
    // The frame keeps only a pointer to the skill's row, so the row has to outlive the delayed
    // callbacks below.
    const ActorHits::HitFrame frame{&skill, arg.bByScript, info, arg.callback};
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(skill.AttackID);
    // Without an action there are no moments to wait for, so the skill strikes exactly once, now.
    if (!action) {
        m_npc.Hits().AttackResult(frame);
        return;
    }
    DoAction(m_npc, *action, m_npc, &skill, eDoActionType::Normal, info ? &*info : nullptr, arg.bByScript);
    // Attack speed hastens normal attacks only. The lower limit keeps an action speed of 0 from
    // dividing by zero.
    const float speed =
        (skill.SkillType == eSkillType::AttackType ? static_cast<float>(m_npc.Numbers().GetAttr(ATTR_ATTACKSPEED))
                                                   : 1) *
        std::max(action->Speed, 0.01f);
    for (const float moment : action->BehitPointDelay) {
        // A moment of -1 stands for no strike and is left out entirely; 0 strikes at once.
        if (moment == -1) {
            continue;
        }
        if (moment > 0) {
            // Moments are in frames: 15 at speed 2 comes after 15 / 30 / 2 = 0.25 seconds. The Ref
            // turns null if the actor is gone by then, and AttackResult checks anew whether it
            // still strikes.
            BrioCallBackManager::GetInst().AddCallBack(moment / FramesASecond / speed,
                                                       [self = engine::Ref<CBaseNpc>(&m_npc), frame] {
                                                           if (self) {
                                                               self->Hits().AttackResult(frame);
                                                           }
                                                       });
        } else {
            m_npc.Hits().AttackResult(frame);
        }
        // Looked up at each moment, because a strike just made may have changed the state. A
        // script must not hand its callback over, since the skill state would belong to another
        // skill.
        if (auto* const state = dynamic_cast<CSkillState*>(m_npc.GetCurrState()); state && !arg.bByScript) {
            state->SetIntervalArgs(arg.callback);
        }
    }
}

} // namespace game
