/*
 * Turns one moment of a skill into hits and carries out what each hit does to both sides.
 * AttackResult checks that the actor may still strike, HitResultWithoutTarget gathers whoever the
 * area holds, and HitResult takes them one by one: area and dodge first, then reaction, damage,
 * combo and scripts. The struck actor answers through its own BeHit or Dodge. Listeners wait in
 * two lists that are emptied as they are told. Scripted hits leave out the steps that would touch
 * the skill the actor itself is using.
 */
#include "game/battle/skills/ActorHits.hpp"

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/Damage.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/Actions.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

#include <set>

namespace game {

void ActorHits::Clear() {
    SkillResultList.clear();
    ScriptSkillHitList.clear();
}

// The actor may have been interrupted since the skill began, or be at its next blow. A script's goes on beside that.
bool ActorHits::StillStrikes(const HitFrame& frame) const {
    using enum eActionState;
    static const std::set<eActionState> striking = {RandomMove, Charge,    Attack,        Grab,        Hook,
                                                    Skill,      Resurrect, SwitchPartner, BeTauntState};
    // A skill without an action strikes straight from Strike, so there is no delay in which it
    // could be broken off.
    if (frame.bByScript || !HolderManager::m_ActionHolder.GetStaticInfo(frame.skill->AttackID)) {
        return true;
    }
    // A blow must also still be the one in use: if blow 2 has begun when a late moment of blow 1
    // comes, CurUseSkill names blow 2 and the late one is dropped. Behit is not in the set, so a
    // wince stops what was still to come.
    return striking.contains(m_npc.GetCurrActState()) &&
           (frame.skill->SkillType != eSkillType::AttackType ||
            m_npc.Skills().CurUseSkill() == static_cast<uint32_t>(frame.skill->Key));
}

void ActorHits::AttackResult(const HitFrame& frame) {
    if (!frame.skill || (!frame.bByScript && m_npc.IsDead())) {
        return;
    }
    // Callback and listeners are reached only through HitResultWithoutTarget, so for a projectile
    // this moment tells nobody.
    if (StillStrikes(frame) && !IsProjectile(*frame.skill)) {
        HitResultWithoutTarget(*frame.skill, frame.info ? &*frame.info : nullptr, frame.callback, frame.bByScript);
    }
}

void ActorHits::HitResultWithoutTarget(const SkillContent& skill, const UseSkillInfo* info,
                                       const HitResultCallback& callback, bool bByScript) {
    if (callback) {
        callback();
    }
    // The list is taken out before the loop, so a callback that listens again fills a new list and
    // does not disturb this one. Like the callback above, this happens even when the area turns
    // out empty.
    for (const SkillHitWithoutTarget& hook : std::exchange(ScriptSkillHitList, {})) {
        if (hook.loaderKey == static_cast<uint32_t>(skill.Key)) {
            hook.callback(info ? info->specifiedPoint : engine::Vector3(0));
        }
    }
    eNpcBehaviour found{};
    // Held as Refs because one hit may remove actors further down the list; those read as null in
    // the loop and are passed over.
    std::vector<engine::Ref<CBaseNpc>> targets;
    for (CBaseNpc* const target :
         m_npc.Aim().GetTargets(static_cast<uint32_t>(skill.Key), found, eEffectRangeType::HurtType, info)) {
        targets.emplace_back(target);
    }
    bool mute = false; // only the first one is heard
    for (const engine::Ref<CBaseNpc>& target : targets) {
        if (target) {
            HitResult(skill, *target, std::exchange(mute, true), bByScript);
        }
    }
}

bool ActorHits::HitResult(const SkillContent& skill, CBaseNpc& target, bool mute, bool bByScript) {
    const bool positive = skill.AffectEffect == eAffectEffect::PositiveEffect;
    bool dodged = false;
    if (skill.SkillRange == eSkillRange::RemoveBind) {
        ReleaseGrabbed(m_npc);
    } else if (skill.SkillRange != eSkillRange::CurrentTarget) {
        // Leaves before HasHit and the listeners: somebody the skill is not for neither uses up a
        // hook nor keeps TakeSkillBack from giving the cost back.
        if (!AffectResult(skill.AffectType, skill.AffectEffect, m_npc, target, eEffectRangeType::HurtType,
                          &skill.LockList)) {
            return false;
        }
        // Only harmful skills can be dodged, and RemoveBind and CurrentTarget never come here, so
        // those two always land.
        dodged = !positive && IsDodge(m_npc, target);
        if (dodged) {
            target.Hits().Dodge(bByScript);
        }
    }
    if (!bByScript) { // else another skill may be the one in use
        m_npc.Skills().HasHit();
    }
    // A dodge spares the target reaction, damage and scripts, and the hero gets no combo. It still
    // counts as a hit for HasHit, for the listeners, which are told of it by the flag, and for the
    // returned true.
    if (!dodged) {
        const SkillupInfoPtr info = m_npc.Skills().GetSkillUpLoader(skill);
        target.Hits().BeHit(static_cast<uint32_t>(skill.DefenceID), m_npc, &skill, mute, bByScript);
        AttrDamage(m_npc, target, info, static_cast<uint32_t>(skill.AttrID), bByScript);
        if (target.Trusteeship() && target.AI() && !positive) {
            target.AI()->Behit(m_npc);
        }
        if (auto* const hero = dynamic_cast<Avatar*>(&m_npc); hero && !positive) {
            hero->AddCombo();
        }
        for (const int32_t script : skill.TargetScripts) {
            ScriptManager::RequestScript(static_cast<uint32_t>(script), target,
                                         {.pSkillupInfo = info, .srcNpc = &m_npc});
        }
    }
    for (const SkillHitResult& hook : std::exchange(SkillResultList, {})) {
        if (hook.loaderKey == static_cast<uint32_t>(skill.Key)) {
            hook.callback(target, dodged);
        }
    }
    if (!bByScript) {
        m_npc.HasStruck();
    }
    return true;
}

// --- its answer ---

void ActorHits::BeHit(uint32_t defenceID, CBaseNpc& attacker, const SkillContent* skill, bool mute, bool bByScript) {
    // The event comes first and WasStruck last, whether or not defenceID has an action; without
    // one only sound and movement are left out.
    if (m_npc.NpcEnterStateEvent) {
        m_npc.NpcEnterStateEvent(attacker, eActionState::Behit);
    }
    if (const ActionContent* const action =
            HolderManager::m_ActionHolder.GetStaticInfo(static_cast<int32_t>(defenceID))) {
        m_npc.PlayBehitSound();
        DoAction(m_npc, *action, attacker, skill, mute ? eDoActionType::BehitMute : eDoActionType::Behit, nullptr,
                 bByScript);
    }
    m_npc.WasStruck(attacker, skill);
}

void ActorHits::Dodge(bool bByScript) {
    const bool ours = m_npc.NpcGroup() == eNpcGroup::Justice;
    FlywordMediator::GetInst().CreateWordType({m_npc.Body().GetPosition(), m_npc.Body().FBodyHeight(), ours},
                                              ours ? FlyWordType::RoleDodgeWord : FlyWordType::MonsterDodgeWord);
    // A scripted hit sets off no passive, so scripts cannot keep answering each other through
    // dodges.
    if (!bByScript) {
        m_npc.Passives().MissScript();
    }
}

} // namespace game
