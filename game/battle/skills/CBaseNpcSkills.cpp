// Which skills an actor has, when it may use them, and how a use begins.
#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/states/SkillStates.hpp"
#include "game/core/Common.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

using enum EnumAttr::Value;

// AddSkill refuses smaller numbers before it looks in the table: 9999999 adds nothing, 10000000 is
// the first that can.
constexpr uint32_t FirstSkillID = 10000000; // of those that are used

// A null result means there is no such skill, so callers check it before they touch the row.
const SkillContent* FindSkill(uint32_t skillID) {
    return HolderManager::m_SkillHolder.GetStaticInfo(static_cast<int32_t>(skillID));
}

} // namespace

// RandomPoint counts too, because its harm also arrives with a particle, through
// CParticleCallback. SetSkillTarget aims these skills at the nearest fitting actor instead of
// choosing from the list in the command.
bool IsProjectile(const SkillContent& skill) {
    return skill.SkillRange == eSkillRange::FlyParticleSingle || skill.SkillRange == eSkillRange::FlyParticleAoe ||
           skill.SkillRange == eSkillRange::RandomPoint;
}

// --- having them ---

void CBaseNpc::AddSkill(uint32_t skillID, SkillupInfoPtr skillupInfo) {
    const SkillContent* const row = skillID >= FirstSkillID ? FindSkill(skillID) : nullptr;
    // A skill already in the list is left as it is, together with its upgrade info; the new info
    // is dropped.
    if (!row || FindInitiativeSkill(skillID)) {
        return;
    }
    auto skill = std::make_unique<CInitiativeSkill>(skillID, std::move(skillupInfo));
    // The first blow added becomes the default skill and stays out of m_skillList, so
    // FindInitiativeSkill doesn't find it there. A second skill of AttackType goes into the list
    // like the others.
    if (row->SkillType == eSkillType::AttackType && !m_DefaultSkill) {
        m_DefaultSkill = std::move(skill);
        m_uiCurrUseSkillType = skillID;
        return;
    }
    m_skillList.push_back(std::move(skill));
    // Highest priority comes first. The sort is stable, so skills of equal priority keep the order
    // in which they were added: priorities 1, 3, 3 become 3, 3, 1 with the two threes unswapped.
    std::ranges::stable_sort(m_skillList, std::greater(),
                             [](const auto& each) { return each->GetSkillInfo()->Priority; });
}

// Searches the list alone; the default skill stays. The skill object is destroyed here, so
// pointers got earlier from FindInitiativeSkill or SkillOrBlow must not be used afterwards.
void CBaseNpc::RemoveSkill(uint32_t skillID) {
    std::erase_if(m_skillList, [&](const auto& skill) { return skill->GetSkillID() == skillID; });
}

void CBaseNpc::SetSkillLevel(uint32_t skillID, int32_t level) {
    if (CInitiativeSkill* const skill = FindInitiativeSkill(skillID)) {
        skill->SetLevel(level);
    }
}

CInitiativeSkill* CBaseNpc::FindInitiativeSkill(uint32_t skillID) const {
    const auto found = std::ranges::find(m_skillList, skillID, [](const auto& skill) { return skill->GetSkillID(); });
    return found == m_skillList.end() ? nullptr : found->get();
}

uint32_t CBaseNpc::DefaultSkillID() const {
    return m_DefaultSkill ? m_DefaultSkill->GetSkillID() : 0;
}

// Points the existing default skill at another step of its chain instead of replacing the object.
// An actor without a default skill doesn't get one this way.
void CBaseNpc::SetDefaultSkillID(uint32_t skillID) {
    if (m_DefaultSkill) {
        m_DefaultSkill->SetSkill(skillID);
    }
}

float CBaseNpc::DefaultSkillCD() const {
    return m_DefaultSkill ? m_DefaultSkill->CD() : 0;
}

// All steps of a chain share the level of the first one.
SkillupInfoPtr CBaseNpc::GetSkillUpLoader(const SkillContent& skill) const {
    // A skill with FirstSkillID 0 is its own first step, so its own key is looked up. The default
    // skill isn't searched, and null means that no upgrade info applies.
    const CInitiativeSkill* const first =
        FindInitiativeSkill(static_cast<uint32_t>(skill.FirstSkillID != 0 ? skill.FirstSkillID : skill.Key));
    return first ? first->GetSkillUpInfo() : nullptr;
}

// --- cooldowns ---

CInitiativeSkill* CBaseNpc::SkillOrBlow(uint32_t skillID) const {
    // The default skill lives outside the list, so cooldown code has to look in both places. The
    // list still answers for a skill that isn't the current default.
    return m_DefaultSkill && m_DefaultSkill->GetSkillID() == skillID ? m_DefaultSkill.get()
                                                                     : FindInitiativeSkill(skillID);
}

// True means the skill is ready, not that it is cooling down. For the default skill this is more
// than a question: a ready one starts its cooldown right here, so a second call soon after returns
// false. Listed skills only get theirs in DoUseSkillEvent.
bool CBaseNpc::IsSkillCD(uint32_t skillID, float seconds) {
    CInitiativeSkill* const skill = SkillOrBlow(skillID);
    if (!skill || skill->CD() != 0) {
        return false;
    }
    if (skill == m_DefaultSkill.get()) {
        skill->SetCD(seconds);
    }
    return true;
}

// Starts a cooldown only where none is running; a running one is neither prolonged nor shortened,
// and false is returned.
bool CBaseNpc::SetSkillCD(uint32_t skillID, float seconds) {
    CInitiativeSkill* const skill = SkillOrBlow(skillID);
    if (!skill || skill->CD() != 0) {
        return false;
    }
    skill->SetCD(seconds);
    if (skill != m_DefaultSkill.get() && m_npcSort == eNpcSort::Avatar) {
        // The skill itself keeps the exact seconds, while the bar gets whole ones: 7.6 is shown as
        // 8. The default skill isn't reported to the bar.
        battlePort.SkillBarMediator.SetSkillCD(skillID, static_cast<int32_t>(std::nearbyint(seconds)));
    }
    return true;
}

float CBaseNpc::SkillTime(const SkillContent& skill) const {
    return skill.EffectByAttackSpeed == 1 ? skill.LastTime / static_cast<float>(Numbers().GetAttr(ATTR_ATTACKSPEED))
                                          : skill.LastTime;
}

// --- commands ---

eCommandReply CBaseNpc::Command(const CommandArg& arg) {
    if (const auto* const use = std::get_if<UseSkillCommandArg>(&arg)) {
        return DoUseSkill(*use);
    }
    if (const auto* const turn = std::get_if<TurningCommandArg>(&arg)) {
        return Moving().DoTurning(*turn);
    }
    // The last kind is taken without a test, so std::get throws if CommandArg ever holds something
    // else. A new kind of command needs its own branch above.
    return Moving().DoRunto(std::get<RunToCommandArg>(arg));
}

eCommandReply CBaseNpc::DoUseSkill(const UseSkillCommandArg& arg) {
    return CanUseSkill(arg) ? DoUseSkillEvent(arg) : eCommandReply::ICantDoThatYet;
}

// The order matters. IsSkillCD may start the cooldown of the default skill, so it comes last,
// after holds, model, death and cost have been checked; otherwise a refused blow would still use
// up its cooldown.
bool CBaseNpc::CanUseSkill(const UseSkillCommandArg& arg) {
    const SkillContent* const row = Holds().Forbid(&Hold::skills) || !Model() ? nullptr : FindSkill(arg.uSkillid);
    if (!row || IsDead() || !IsAffordable(*row)) {
        return false;
    }
    // Skills without a cooldown, scripted uses and actors of the SkillNpc sort skip the check. The
    // others must also own the skill, since IsSkillCD returns false for one it can't find.
    return row->CD == 0 || arg.bByScript || m_npcSort == eNpcSort::SkillNpc || IsSkillCD(arg.uSkillid, row->CD);
}

// Only players are held to the cost; other actors may begin a skill however little energy or
// health they have.
bool CBaseNpc::IsAffordable(const SkillContent& skill) const {
    return !dynamic_cast<const BaseBattlePlayer*>(this) || CanPay(skill);
}

bool CBaseNpc::CanPay(const SkillContent& skill) const {
    switch (skill.CostType) {
    case eCostType::CostMp:
    case eCostType::JudgeMp:
        return Health().GetMp() >= skill.CostValue;
    case eCostType::CostHp:
        // The cost is in ten-thousandths of maximum health: a CostValue of 500 with a maximum of
        // 2000 asks for 500 / 10000 * 2000 = 100 health.
        return static_cast<double>(Health().GetHp()) >= skill.CostValue / 10000.0 * Numbers().GetAttr(ATTR_MAXHP);
    default:
        return true;
    }
}

// At least 1 health and no less than 0 energy are left.
void CBaseNpc::Pay(const SkillContent& skill, const SkillupInfoPtr& info) {
    const SkillUpContent* const row = info ? info->SkillUpLoader() : nullptr;
    // The upgrade info comes from the first step of a chain, so its price applies only if its row
    // is for this very step. Later steps fall through to the cost in their own table row.
    if (row && row->SkillId == skill.Key) {
        const int32_t cost = info->GetCostValue();
        if (cost > 0 && row->CostType == eSkillUpCostType::MpValue) {
            Health().SetMp(std::max(Health().GetMp() - cost, 0));
        } else if (cost > 0 && row->CostType == eSkillUpCostType::HpValue) {
            // With 30 health and a cost of 50, the difference of -20 is raised to 1, so paying
            // can't kill the actor.
            Health().SetHp(std::max<int64_t>(Health().GetHp() - cost, 1));
            RrefeshHPComponent();
        }
    } else if (skill.CostType == eCostType::CostMp) {
        Health().SetMp(std::max(Health().GetMp() - skill.CostValue, 0));
    }
}

// All steps of a chain are one use.
void CBaseNpc::Remember(const SkillContent& skill, int32_t mp, int64_t hp) {
    const auto first = static_cast<uint32_t>(skill.FirstSkillID != 0 ? skill.FirstSkillID : skill.Key);
    // The first step opens a new record even when the same chain was used last, and so does a step
    // whose chain isn't the one on record. Other steps leave the record alone, so it holds what
    // the opening step cost and whether that use has hit.
    if (first != m_skillInUse.first || first == static_cast<uint32_t>(skill.Key)) {
        m_skillInUse = {.first = first, .mp = mp, .hp = hp};
    }
}

void CBaseNpc::TakeSkillBack() {
    CInitiativeSkill* const skill = FindInitiativeSkill(m_skillInUse.first);
    // Only a listed skill that hasn't hit yet, and only while the actor is still in the Skill
    // state, can be undone. After a hit the cost and the cooldown stand.
    if (!skill || m_skillInUse.hasHit || GetCurrActState() != eActionState::Skill) {
        return;
    }
    skill->SetCD(0);
    battlePort.SkillBarMediator.SetSkillCD(m_skillInUse.first, 0);
    // Whatever was gained since the use counts too, so the sum is capped: 90 energy plus 20 given
    // back, with a maximum of 100, ends at 100.
    Health().SetMp(std::min(Health().GetMp() + m_skillInUse.mp, Health().GetMaxMp()));
    Health().SetHp(std::min(Health().GetHp() + m_skillInUse.hp, Health().GetMaxHp()));
    RrefeshHPComponent();
}

// Carries out a use without asking whether it is allowed; DoUseSkill asks first. The target is
// chosen before the turn and before Strike, because both rely on it, and the next step of a chain
// is prepared last.
eCommandReply CBaseNpc::DoUseSkillEvent(const UseSkillCommandArg& arg) {
    const SkillContent* const skill = FindSkill(arg.uSkillid);
    if (!skill) {
        return eCommandReply::ICantDoThatYet;
    }
    SkillupInfoPtr info = GetSkillUpLoader(*skill);
    // A summoned monster without upgrade info of its own borrows that of its summoner, so its
    // price and its scripts follow the summoner's level.
    if (const auto* const monster = dynamic_cast<const Monster*>(this); monster && !info && monster->SummonerNpc()) {
        info = monster->SummonerNpc()->GetSkillUpLoader(*skill);
    }
    // With a CD of 10 and a reduction of 0.2 the cooldown is 8 seconds. A reduction of 1 or more
    // leaves nothing to start.
    const float cooldown = skill->CD * (1 - static_cast<float>(Numbers().GetAttr(ATTR_CD_REDUCE)));
    if (cooldown > 0 && !arg.bByScript && m_npcSort != eNpcSort::SkillNpc) {
        SetSkillCD(arg.uSkillid, cooldown);
    }
    // Read before Pay, so that the differences passed to Remember are what was really taken, after
    // Pay's lower limits.
    const int32_t mp = Health().GetMp();
    const int64_t hp = Health().GetHp();
    Pay(*skill, info);
    if (!arg.bByScript) {
        Remember(*skill, mp - Health().GetMp(), hp - Health().GetHp());
    }
    SetSkillTarget(*skill, arg);
    if (const CBaseNpc* const target = CurrTarget();
        target && (m_npcSort == eNpcSort::Monster || skill->SkillType == eSkillType::AttackType)) {
        Moving().UpdateTurn(target->GetPosition() - GetPosition(), true);
    }
    EnterSkillState(*skill, arg);
    m_uiCurrUseSkillType = arg.uSkillid;
    for (const int32_t script : skill->SelfScripts) {
        ScriptManager::RequestScript(static_cast<uint32_t>(script), *this,
                                     {.pSkillupInfo = info, .uiSkillLoaderKey = arg.uSkillid, .srcNpc = this});
    }
    Strike(*skill, arg);

    // Zero means the chain ends here, and the default skill goes back to its first step. Otherwise
    // a normal chain moves the default skill on, so the next ordinary blow is the next step.
    const uint32_t next = SkillManager::GetRandomNextSkill(*skill);
    if (next == 0) {
        BreakNormalSkill(arg.uSkillid);
    } else if (skill->MultiSkillType == eMultiSkillType::NormalAtk) {
        SetDefaultSkillID(next);
    }
    return eCommandReply::YesSir;
}

// What the actor is busy with meanwhile.
void CBaseNpc::EnterSkillState(const SkillContent& skill, const UseSkillCommandArg& arg) {
    // A scripted use plays over whatever the actor is doing and leaves its state alone. Hook and
    // Grab call EnterState directly, so they change the state even for a script.
    const auto enter = [&](eActionState state) {
        if (!arg.bByScript) {
            EnterState(state);
        }
    };
    const auto blow = [&] {
        attackDone = false;
        attackID = arg.uSkillid;
        enter(eActionState::Attack);
    };
    const auto lasting = [&] {
        // The state is given the skill before it is entered, so that it doesn't start with the
        // data of an earlier one.
        if (auto* const state = dynamic_cast<CSkillState*>(GetState(eActionState::Skill))) {
            state->SetSkillInfo(skill);
        }
        enter(eActionState::Skill);
    };
    switch (skill.SkillType) {
    case eSkillType::AttackType:
        blow();
        break;
    case eSkillType::SkillType:
        lasting();
        if (!arg.bByScript) {
            Passives().SkillScript();
        }
        break;
    case eSkillType::HookType:
        if (auto* const state = dynamic_cast<CHookState*>(GetState(eActionState::Hook))) {
            state->SetSkillLoader(skill);
            EnterState(eActionState::Hook);
        }
        break;
    case eSkillType::GrabType:
        if (auto* const state = dynamic_cast<CGrabState*>(GetState(eActionState::Grab))) {
            state->SetSkillLoader(skill);
            EnterState(eActionState::Grab);
        }
        break;
    case eSkillType::CreateNpc:
        // The third extra argument chooses the state: "1" makes the summoning a blow, while
        // anything else, or fewer than three arguments, makes it a lasting skill.
        skill.ExtraArgs.size() > 2 && skill.ExtraArgs[2] == "1" ? blow() : lasting();
        if (!skill.ExtraArgs.empty()) {
            const int32_t acted = engine::ParseInt32(skill.ExtraArgs[0]).value_or(0); // a float would lose digits
            AddSkillNpc(static_cast<uint32_t>(acted), ArgOf(skill.ExtraArgs, 1),
                        static_cast<eSkillNpcPos>(ArgOf(skill.ExtraArgs, 3)));
        }
        break;
    case eSkillType::Charge:
        enter(eActionState::Charge);
        break;
    case eSkillType::RandomMove:
        if (auto* const state = dynamic_cast<CRanMoveState*>(GetState(eActionState::RandomMove))) {
            state->SetRanMoveInfo(skill);
            enter(eActionState::RandomMove);
        }
        break;
    default:
        break;
    }
}

// Plays the action, and strikes at each of its moments.
void CBaseNpc::Strike(const SkillContent& skill, const UseSkillCommandArg& arg) {
    constexpr float FramesASecond = 30;
    const std::optional<UseSkillInfo> info = GetUseSkillInfo(skill);
    const HitFrame frame{&skill, arg.bByScript, info, arg.callback};
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(skill.AttackID);
    // Without an action there are no moments to wait for, so the skill strikes once, immediately.
    if (!action) {
        AttackResult(frame);
        return;
    }
    DoAction(*action, *this, &skill, eDoActionType::Normal, info ? &*info : nullptr, arg.bByScript);
    // Attack speed quickens blows alone. The floor of 0.01 keeps an action speed of zero from
    // causing a division by zero below.
    const float speed =
        (skill.SkillType == eSkillType::AttackType ? static_cast<float>(Numbers().GetAttr(ATTR_ATTACKSPEED)) : 1) *
        std::max(action->Speed, 0.01f);
    for (const float moment : action->BehitPointDelay) {
        // An entry of -1 marks no strike. Zero and other negative entries strike at once, in the
        // else branch.
        if (moment == -1) {
            continue;
        }
        if (moment > 0) {
            // Moments are frames: 15 at speed 1 comes after 0.5 seconds, at speed 1.5 after about
            // 0.33. The actor may be gone by then, hence the Ref and its check. The frame is
            // copied but only points to the skill, so the row must outlive the delay.
            BrioCallBackManager::GetInst().AddCallBack(moment / FramesASecond / speed,
                                                       [self = engine::Ref<CBaseNpc>(this), frame] {
                                                           if (self) {
                                                               self->AttackResult(frame);
                                                           }
                                                       });
        } else {
            AttackResult(frame);
        }
        if (auto* const state = dynamic_cast<CSkillState*>(GetCurrState())) {
            state->SetIntervalArgs({arg.bByScript, arg.callback});
        }
    }
}

// --- chains of blows ---

void CBaseNpc::CountingNormalSkill() {
    m_comboTimer.SetTimer(4);
}

void CBaseNpc::BreakNormalSkill(uint32_t skillID) {
    const SkillContent* const skill = FindSkill(skillID);
    // The first step has nothing to go back to, so its timer is left running as well.
    if (!skill || SkillManager::IsFirstSkill(*skill)) {
        return;
    }
    if (skill->MultiSkillType == eMultiSkillType::NormalAtk) {
        // After the steps A, B and C the default skill is A again, and the next blow opens the
        // chain anew.
        SetDefaultSkillID(static_cast<uint32_t>(skill->FirstSkillID));
        attackDone = false;
    }
    m_comboTimer.Release();
}

void CBaseNpc::UseSkillCompleted(const SkillContent& skill) {
    if (m_pAI) {
        m_pAI->UpdateCondition(eExtraAICondition::AppointSkillAttack, engine::ToText(skill.Key));
    }
}

// --- for show ---

void CBaseNpc::UseSkillNotHit(uint32_t skillID) {
    // Shows a skill without using it: no cost, cooldown, state or strike, though its own scripts
    // are still requested. A missing skill or action is logged and ends the show, including the
    // steps that would follow.
    const SkillContent* const skill = FindSkill(skillID);
    if (!skill) {
        MyLog::LogError(engine::Concat("CMonsterSkillStory cam not find skill ID : ", skillID));
        return;
    }
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(skill->AttackID);
    if (!action) {
        MyLog::LogError(engine::Concat("CMonsterSkillStory cam not find Action ID : ", skill->AttackID));
        return;
    }
    PlayAction(action->ActionName, 1, true, {}, 0.05f);
    const std::vector<int32_t> sounds = Common::GetSounds(*action);
    if (!sounds.empty()) {
        Signs().CreateSound(static_cast<uint32_t>(sounds.front()));
    }
    for (const int32_t effect : Common::GetPlayEffects(*action)) {
        Signs().CreateParticle(static_cast<uint32_t>(effect));
    }
    for (const int32_t script : skill->SelfScripts) {
        ScriptManager::RequestScript(static_cast<uint32_t>(script), *this,
                                     {.pSkillupInfo = GetSkillUpLoader(*skill), .srcNpc = this});
    }
    const float seconds = SkillTime(*skill);
    // The show takes the first next step in the table, where a real use asks SkillManager for a
    // random one. Each step starts once the previous one's time is over, provided the actor still
    // exists.
    const uint32_t next = skill->NextSkill.empty() ? 0 : static_cast<uint32_t>(skill->NextSkill.front());
    if (seconds > 0 && next != 0) {
        BrioCallBackManager::GetInst().AddCallBack(seconds, [self = engine::Ref<CBaseNpc>(this), next] {
            if (self) {
                self->UseSkillNotHit(next);
            }
        });
    }
}

// --- deciding ---

eNpcBehaviour CBaseNpc::CheckNpcBehaviour() {
    // Holds come before everything else, so even a dead actor reports GameStory while deciding is
    // forbidden.
    if (Holds().Forbid(&Hold::deciding)) {
        return eNpcBehaviour::GameStory;
    }
    if (IsDead() || (m_npcSort == eNpcSort::Monster && m_pBattleScene->IsGameOver())) {
        return eNpcBehaviour::None;
    }
    const auto* const hero = dynamic_cast<const Avatar*>(this);
    // The AI decides for an actor in trusteeship, except for a hero under mouse control, who goes
    // on to the plain rules below.
    if (Trusteeship() && m_pAI && !(hero && hero->InMouseControl)) {
        return m_pAI->CheckNpcBehaviour();
    }
    const uint32_t blow = DefaultSkillID();
    eNpcBehaviour found = eNpcBehaviour::None;
    const std::vector<CBaseNpc*> targets = GetTargets(blow, found, eEffectRangeType::JudgeType);
    if (!targets.empty()) {
        // The reply is ignored: with somebody in reach the result is Attack even if the blow is
        // refused, for instance during its cooldown, and the actor doesn't begin to chase.
        Command(UseSkillCommandArg{.uSkillid = blow, .targetList = targets});
        return eNpcBehaviour::Attack;
    }
    const CBaseNpc* const target = CurrTarget();
    // Nobody is in reach here, so the actor runs to its current target, unless that target is dead
    // or in the Shapeshift state or the actor can't move.
    if (!target || target->IsDead() || target->GetCurrActState() == eActionState::Shapeshift || !Moving().CanMove()) {
        return eNpcBehaviour::None;
    }
    Command(RunToCommandArg{target->GetPosition(), false, true});
    return eNpcBehaviour::Chase;
}

} // namespace game
