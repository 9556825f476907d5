/*
 * Chooses by BehitType how a struck actor answers an action, and puts him into the state for it.
 * React asks the guard and looks at the clip where the type calls for it, then leaves the rest to
 * one helper for each kind of answer. Helpers that reel, throw or pull him also break off the
 * skill he is using. The caller gets the state he is in, to go on working with it; ragdoll and
 * shapeshift return nullptr even when their state was entered.
 */
#include "game/battle/skills/Reactions.hpp"

#include "engine/base/Text.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/states/HitStates.hpp"
#include "game/battle/states/LifeStates.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// What it was doing ends.
void Enter(CBaseNpc& npc, eActionState state) {
    // The skill is broken off while the actor is still in the state he used it from; only then
    // does the state change.
    npc.Skills().BreakNormalSkill(npc.Skills().CurUseSkill());
    npc.EnterState(state);
}

CBaseState* Reel(CBaseNpc& npc, eActionState state) {
    const eActionState now = npc.GetCurrActState();
    // Who is being pulled or lies as a ragdoll is not torn out of it by a lesser hit, and his
    // skill is not broken off either.
    if (!npc.GetCurrState() || now == eActionState::Attract || now == eActionState::Ragdoll) {
        return nullptr;
    }
    Enter(npc, state);
    // EnterState need not have led where it was asked to, so the state is compared before it is
    // handed out as the answer.
    return npc.GetCurrActState() == state ? npc.GetCurrState() : nullptr;
}

// Once a boss has used a skill, his AI may have something to add.
void TellWhenUsed(CBaseNpc& npc, const SkillContent& skill) {
    const float seconds = skill.SkillType == eSkillType::SkillType    ? npc.Skills().SkillTime(skill)
                          : skill.SkillType == eSkillType::AttackType ? npc.Clips().PlayActionTime()
                                                                      : 0;
    if (seconds > 0) {
        // The actor may be gone when the time is up, hence the Ref. The row is captured by
        // reference and must outlast the wait. Other skill types leave seconds at 0 and set no
        // timer.
        BrioCallBackManager::GetInst().AddCallBack(seconds, [self = engine::Ref<CBaseNpc>(&npc), &skill] {
            if (self && self->AI()) {
                self->AI()->UpdateCondition(eExtraAICondition::AppointSkillAttack, skill.Key);
            }
        });
    }
}

void FallAsRagdoll(CBaseNpc& npc, const ActionContent& action, CBaseNpc& attacker) {
    auto* const state = dynamic_cast<CRagdollState*>(npc.GetState(eActionState::Ragdoll));
    // Exactly two arguments are required. With another number the row is logged and the actor
    // stays as he was.
    if (state && action.ExtraArgs.size() != 2) {
        MyLog::LogError(engine::Concat(" Error ! ExtraArgs count  no equals to 2 with actionID : ", action.Key));
    } else if (state) {
        state->SetRagdollInfo(attacker, ArgOf(action.ExtraArgs, 0), ArgOf(action.ExtraArgs, 1));
        npc.EnterState(eActionState::Ragdoll);
    }
}

CBaseState* BeThrown(CBaseNpc& npc, CBaseNpc& thrower) {
    auto* const state = dynamic_cast<CGrabHitState*>(npc.GetState(eActionState::GrabHit));
    // An actor without this state keeps his skill, and the caller gets nullptr. The thrower is
    // made known before the state is entered.
    if (state) {
        npc.Skills().BreakNormalSkill(npc.Skills().CurUseSkill());
        state->SetGrabHitInfo(thrower);
        npc.EnterState(eActionState::GrabHit);
    }
    return state;
}

// The skill says how long it takes, to where before the attacker, and whether nobody resists.
CBaseState* BePulled(CBaseNpc& npc, const CBaseNpc& attacker, const SkillContent* skill) {
    const StringList args = skill ? skill->ExtraArgs : StringList();
    // A fourth argument of 1 overrides the guard. Without a skill the list is empty, so that
    // argument reads as 0, the guard is asked, and the check below then logs skill 0.
    if (ArgOf(args, 3) != 1 && !npc.Guard().CanBeAttract()) {
        return nullptr;
    }
    if (args.size() < 3) {
        MyLog::LogError(engine::Concat(" error ! skillid : ", skill ? skill->Key : 0, " rangArgs error !"));
        return nullptr;
    }
    auto* const state = dynamic_cast<CAttractState*>(npc.GetState(eActionState::Attract));
    Enter(npc, eActionState::Attract);
    const engine::Vector3 ahead = attacker.Body().Forward();
    // A quarter turn on the ground: ahead (0, 0, 1) gives right (1, 0, 0). With 3 and 1 as second
    // and third arguments he lands three units ahead of the attacker and one to his left, because
    // right is subtracted.
    const engine::Vector3 right{ahead.z, 0, -ahead.x};
    state->SetAttracInfo(attacker.Body().GetPosition() + ahead * ArgOf(args, 1) - right * ArgOf(args, 2),
                         ArgOf(args, 0));
    return state;
}

// Into who attacked, with parts of his numbers.
void ShiftShape(CBaseNpc& npc, CBaseNpc& attacker, const SkillContent* skill) {
    auto* const monster = dynamic_cast<Monster*>(&npc);
    if (monster && skill && skill->ExtraArgs.size() > 2) {
        const StringList& parts = skill->ExtraArgs;
        // The texts are ten thousandths, so "5000" passes on half of a number. Shares and summoner
        // are set before the state is entered.
        monster->AttrInheritList = {ArgOf(parts, 0) / 10000, ArgOf(parts, 1) / 10000, ArgOf(parts, 2) / 10000};
        monster->SetSummonerNpc(&attacker, SummonerType::BeActivated);
        npc.EnterState(eActionState::Shapeshift);
    }
}

} // namespace

const std::string& ClipOf(const ActionContent& action) {
    switch (action.BehitType) {
    case eActionType::Down:
        return action.BeatDownName;
    case eActionType::Fly:
    case eActionType::GrabHit:
        return action.BeatFlyName;
    default:
        return action.ActionName;
    }
}

CBaseState* React(CBaseNpc& npc, const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill) {
    // A clip of "0" keeps Behit, Down, Fly and GrabHit from happening. The other types do not look
    // at it.
    const bool shows = ClipOf(action) != NoClip;
    switch (action.BehitType) {
    case eActionType::Behit:
        return shows && npc.Guard().CanBeHit() ? Reel(npc, eActionState::Behit) : nullptr;
    case eActionType::Down:
        return shows && npc.Guard().CanBeatDown() ? Reel(npc, eActionState::Down) : nullptr;
    case eActionType::Fly:
        return shows && npc.Guard().CanBeatFly() ? Reel(npc, eActionState::BeatFly) : nullptr;
    case eActionType::Ragdoll: // who is too heavy for it would die of it as well
        if (npc.Guard().CanBeatFly()) {
            FallAsRagdoll(npc, action, attacker);
        }
        return nullptr;
    case eActionType::GrabHit:
        return shows ? BeThrown(npc, attacker) : nullptr;
    case eActionType::Attract:
        return BePulled(npc, attacker, skill);
    case eActionType::Shapeshift:
        ShiftShape(npc, attacker, skill);
        return nullptr;
    case eActionType::Other: // it carries out the action itself
        if (skill && npc.IsBoss()) {
            TellWhenUsed(npc, *skill);
        }
        // The state is handed back unchanged, and is nullptr when the actor has none.
        return npc.GetCurrState();
    default:
        return nullptr;
    }
}

} // namespace game
