/*
 * Lets one actor seize another, by hand or with a thrown hook, and runs the victim's part of the
 * throw. Either way Seize puts a Grab hold on the victim, who becomes the holder's GrabNpc: at
 * once with the hands, only when the hook is back with the chain. The holder then asks for a
 * follow-up skill. If that is accepted, the victim stays held beyond the end of the state; if not,
 * ReleaseGrabbed puts him down. A monster still held when the grab is broken, or still on the
 * chain when the hook state ends, dies.
 */
#include "game/battle/states/GrabStates.hpp"

#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/particles/CHook.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// The hold is given in the holder's name, so whoever frees the victim has to call TakeBack with
// the same kind and the same holder, as ReleaseGrabbed and CHookState::LetGo do.
void Seize(CBaseNpc& holder, CBaseNpc& victim) {
    victim.Signs().SoundBreak();
    victim.Holds().Give(HeldBy::Grab, &holder);
    victim.Moving().TakeUp();
}

void IgnoreEachOther(CBaseNpc& one, CBaseNpc& other, bool ignore) {
    Common::IgnoreCollision(one.Body().NpcCollider(), other.Body().NpcCollider(), ignore);
}

} // namespace

// With nobody held it ends after clearing the pointer, so callers need not check first.
void ReleaseGrabbed(CBaseNpc& holder) {
    CBaseNpc* const victim = holder.GrabNpc();
    holder.SetGrabNpc(nullptr);
    if (!victim) {
        return;
    }
    holder.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID);
    if (engine::Object* const body = victim->Body().Model()) {
        // Detached before the rest, so that the scale set next is relative to no parent and not
        // multiplied by that of the hand.
        body->SetParent(nullptr);
        body->GetTransform().SetLocalScale(engine::Vector3(victim->Body().ModelSize())); // the hand may have grown
        // Only the heading is kept from the pose in the hand.
        victim->Moving().SetEulerY(body->GetTransform().Angles().y);
        victim->Moving().SetDown(victim->Body().GetPosition());
    }
    victim->Body().SetFootEffect(true);
    IgnoreEachOther(holder, *victim, false);
    victim->Holds().TakeBack(HeldBy::Grab, &holder);
}

// The held actor does not know his holder, so all actors of the scene are asked. One still on the
// chain is nobody's GrabNpc yet and is found only through the hook state's Caught.
void BreakFree(const CBaseNpc& held) {
    for (CBaseNpc* const npc : held.CurrBattleScene()->GetNpcs()) {
        const auto* const hook = dynamic_cast<const CHookState*>(npc->GetCurrState());
        if (npc->GrabNpc() == &held) {
            ReleaseGrabbed(*npc);
        } else if (hook && hook->Caught() == &held) {
            npc->EnterState(eActionState::Idle);
        }
    }
}

// --- with the hands ---

void CGrabState::SetSkillLoader(const SkillContent& skill) {
    // Only the address is kept, so the skill has to outlive the state. Search and LeaveState use
    // it without a null check.
    m_pSkillLoader = &skill;
    SetTimer(skill.LastTime);
    m_pNpc.SetActionTimer(skill.LastTime);
}

void CGrabState::EnterState() {
    CBaseState::EnterState();
    // Drops a victim left over from an earlier grab; LeaveState would otherwise take him for the
    // catch of this one.
    ReleaseGrabbed(m_pNpc);
    m_bindTrans = m_pNpc.Body().Bone("BP_Grab");
    // Without the bone there is nothing to hang a victim on, so no search is made and the state
    // just runs out.
    m_searches = bool(m_bindTrans);
    // The upper limit, should nothing else have ended the state by then; Update checks it.
    m_leaveTimer.SetTimer(5);
    if (!m_bindTrans) {
        MyLog::LogError(engine::Concat("Error ! Npc : ", m_pNpc.Index(), " has not exsit BP_Grab transfrom !"));
    }
}

void CGrabState::Update() {
    if (m_searches) {
        Search();
    } else if (CBaseNpc* const victim = m_pNpc.GrabNpc(); victim && m_pNpc.NpcSort() == eNpcSort::Monster) {
        Carry(*victim);
    }
    CBaseState::Update();
    // The base update may already have moved the actor to another state, which must not be
    // replaced by Idle.
    if (m_pNpc.GetCurrState() == this && m_leaveTimer.IsExpired(false)) {
        m_pNpc.EnterState(eActionState::Idle);
    }
}

// Takes the nearest actor that can be grabbed, is affected by the skill and stands within its
// range. Since best starts at 100, nobody at 100 or farther is taken. The comparison is strict: of
// candidates at 3, 2 and 2, the first one at 2 wins.
void CGrabState::Search() {
    CBaseNpc* nearest = nullptr;
    float best = 100;
    for (CBaseNpc* const npc : m_pNpc.Sight().GetRangeNpcList()) {
        const float distance = Common::GetHorizontalDis(m_pNpc.Body().GetPosition(), npc->Body().GetPosition());
        if (distance < best && npc->Guard().CanBeGrab() &&
            AffectResult(m_pSkillLoader->AffectType, m_pSkillLoader->AffectEffect, m_pNpc, *npc,
                         eEffectRangeType::HurtType, &m_pSkillLoader->LockList) &&
            m_pNpc.Aim().IsInSkillRange(*m_pSkillLoader, *npc, eEffectRangeType::HurtType)) {
            nearest = npc;
            best = distance;
        }
    }
    if (!nearest) {
        return;
    }
    // One catch for each entry: from the next update on, the other branch of Update runs.
    m_searches = false;
    m_pNpc.Buffs().AddBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID, nullptr, nullptr, false);
    nearest->Body().SetFootEffect(false);
    Seize(m_pNpc, *nearest);
    m_pNpc.SetGrabNpc(nearest);
    IgnoreEachOther(m_pNpc, *nearest, true);
    // He is brought to the hand before he becomes a child of the bone, which carries him from
    // there.
    Carry(*nearest);
    nearest->Body().Model()->SetParent(m_bindTrans.Get());
}

// Moves the whole body so that its spine, or its root if there is no such bone, meets the hand. It
// is turned first because turning shifts the spine. With the hand at height 1.5 and the spine at
// 1.0, the body rises by 0.5.
void CGrabState::Carry(CBaseNpc& victim) const {
    engine::Transform* const body = victim.Body().GetTransform();
    if (!body || !m_bindTrans) {
        return;
    }
    const engine::Vector3 hand = m_bindTrans->GetTransform().Position();
    body->SetForward(-m_pNpc.Body().Forward());
    const engine::Object* const spine = victim.Body().Bone(DEFINE::BONE_Spine);
    body->Move(hand - (spine ? spine->GetTransform().Position() : body->Position()));
}

void CGrabState::LeaveState() {
    CBaseState::LeaveState();
    // 0 stands for no follow-up, as when nobody was caught; the command is then not even sent.
    // Once a command is accepted, victim and invincibility both stay for the next skill.
    const uint32_t next = m_pNpc.GrabNpc() ? SkillManager::GetRandomNextSkill(*m_pSkillLoader) : 0;
    // The next skill releases the victim with its hit.
    if (next == 0 || m_pNpc.Command(UseSkillCommandArg{.uSkillid = next}) != eCommandReply::YesSir) {
        m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID);
        ReleaseGrabbed(m_pNpc);
    }
}

void CGrabState::BreakState() {
    CBaseState::BreakState();
    m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID);
    // Read before the release, which clears GrabNpc. The monster is put down first and killed
    // after.
    CBaseNpc* const victim = m_pNpc.GrabNpc();
    ReleaseGrabbed(m_pNpc);
    if (victim && victim->NpcSort() == eNpcSort::Monster && !victim->IsDead()) {
        victim->NpcDead(true, nullptr);
    }
}

// --- thrown by who held one ---

void CGrabHitState::SetGrabHitInfo(CBaseNpc& attacker) {
    m_pAttacker = &attacker;
    if (engine::Transform* const body = m_pNpc.Body().GetTransform()) {
        // Face to face, half a unit before the attacker: if he stands at z 0 and looks along +z,
        // the victim lands at z 0.5 and looks along -z.
        body->SetForward(-attacker.Body().Forward());
        m_pNpc.Moving().SetDown(attacker.Body().GetPosition() + attacker.Body().Forward() * 0.5f);
    }
    m_pNpc.Body().SetApplyCharacterCtrl(true);
    // A second throw during the same state must not ask again, as End takes the request back just
    // once.
    if (!std::exchange(m_ignoresColliders, true)) {
        m_pNpc.Moving().IgnoreNpcCollsion(true);
    }
    m_pNpc.Weapons().HideWeapon(false);
    m_pNpc.Body().SetFootEffect(true);
}

void CGrabHitState::EnterState() {
    CBaseState::EnterState();
    m_pInvincibilityTimer.SetTimer(0.2f);
    m_pNpc.Buffs().AddBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID, nullptr, nullptr, false);
    m_pNpc.Signs().SoundBreak();
}

void CGrabHitState::Update() {
    CBaseState::Update();
    if (m_pInvincibilityTimer.IsExpired(false)) {
        // The released timer tells End that the buff is already gone.
        m_pInvincibilityTimer.Release();
        m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID);
    }
    // The push lasts from the end of its delay to the end of its own timer. A distance of 0 means
    // that there is none.
    if (m_pNpc.GetCurrState() == this && m_fHorizontalDis != 0 && m_pHorDelayTimer.IsExpired(false) &&
        !m_pHorzontalTimer.IsExpired(false)) {
        m_pNpc.Moving().Move(m_fHorizontalSpeed, true, true);
    }
}

void CGrabHitState::End() {
    // Still running means that the state ended before Update could remove the buff.
    if (m_pInvincibilityTimer.IsStart()) {
        m_pInvincibilityTimer.Release();
        m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID);
    }
    if (m_pAttacker) {
        IgnoreEachOther(m_pNpc, *m_pAttacker, false);
    }
    if (std::exchange(m_ignoresColliders, false)) {
        m_pNpc.Moving().IgnoreNpcCollsion(false);
    }
}

// --- with a hook ---

CHookState::~CHookState() {
    LetGo(); // the thrower was taken away
}

void CHookState::EnterState() {
    CBaseState::EnterState();
    m_leaveTimer.SetTimer(5);
}

void CHookState::SetParticleIndex(uint32_t index) {
    // The particle belongs to a throw that is over, so it is not kept here.
    if (m_pNpc.GetCurrState() != this) { // he was interrupted before it came
        CParticleManager::GetInst().AddDestroyParticle(index);
        return;
    }
    // From now on this state has to see to the particle's destruction, in Finish or in LetGo.
    m_uiParticleIndex = index;
    if (m_pHook) {
        return;
    }
    m_pHook = m_pNpc.Body().Model() ? m_pNpc.Body().Model()->GetBelow<CHook>() : nullptr;
    if (!m_pHook) {
        MyLog::LogError(" can not find CHook Script.!");
        return;
    }
    m_pHook->HookEvent = [this](CHook& hook, engine::Object* touched) { HookGameObj(hook, touched); };
}

void CHookState::HookGameObj(CHook& hook, engine::Object* touched) {
    const auto actor = [&]() -> CBaseNpc* {
        // Actors are told from scenery by the object's name, which is read as an index: "12" asks
        // the scene for actor 12, and a name that is no number gives nobody.
        const auto index = touched ? engine::ParseInt64(touched->Name()) : std::nullopt;
        return index ? m_pNpc.CurrBattleScene()->GetNpc(static_cast<uint32_t>(*index)) : nullptr;
    };
    switch (hook.HookState()) {
    case eHookState::Put:
        // A touch that fails these tests has no effect here.
        if (CBaseNpc* const npc = actor();
            npc && npc->Guard().CanBeGrab() &&
            AffectResult(m_pSkillLoader->AffectType, m_pSkillLoader->AffectEffect, m_pNpc, *npc,
                         eEffectRangeType::HurtType, &m_pSkillLoader->LockList)) {
            Catch(hook, *npc);
        }
        break;
    case eHookState::HookEmpty:
        PullBack();
        break;
    case eHookState::Finish: {
        CBaseNpc* const npc = actor();
        // Cleared before the next skill is asked for. If that skill ends this state, End must not
        // find him here, or it would free him and kill a monster.
        m_pHookNpc = nullptr;
        CParticleManager::GetInst().AddDestroyParticle(m_uiParticleIndex);
        if (!npc) {
            m_pNpc.LeaveState(GetState());
            break;
        }
        m_pNpc.SetGrabNpc(npc);
        m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID);
        // The follow-up is the skill with the next key: after 1200 comes 1201.
        const auto next = static_cast<uint32_t>(m_pSkillLoader->Key + 1);
        if (m_pNpc.Command(UseSkillCommandArg{.uSkillid = next}) != eCommandReply::YesSir) {
            ReleaseGrabbed(m_pNpc);
            m_pNpc.LeaveState(GetState());
        }
        break;
    }
    default:
        break;
    }
}

void CHookState::Catch(CHook& hook, CBaseNpc& npc) {
    m_pNpc.Buffs().AddBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID, nullptr, nullptr, false);
    hook.EnterHookBody(*npc.Body().Model());
    // Until Finish hands him over, this is the only record of the victim, and what BreakFree looks
    // at.
    m_pHookNpc = &npc;
    Seize(m_pNpc, npc);
    npc.Signs().CreateParticle(DEFINE::HOOK_HIT_PARTICLEID);
    PullBack();
}

void CHookState::PullBack() {
    // The clip's action is named by the skill's first extra argument. A missing or unreadable one
    // counts as 0, and without a table entry no clip is played.
    const int32_t actionID =
        m_pSkillLoader->ExtraArgs.empty() ? 0 : engine::ParseInt32(m_pSkillLoader->ExtraArgs[0]).value_or(0);
    if (const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(actionID)) {
        m_pNpc.Clips().PlayAction(action->ActionName, 1, false, {}, 0.05f);
    }
}

void CHookState::Update() {
    CBaseState::Update();
    if (m_pNpc.GetCurrState() == this && m_leaveTimer.IsExpired(false)) {
        m_pNpc.EnterState(eActionState::Idle);
    }
}

// The hook flies no further: it would catch somebody, or drag him on, for a thrower who is busy with something else.
void CHookState::LetGo() {
    if (m_pHook) {
        // The handler captures this state, so it has to be gone before the state is destroyed.
        m_pHook->HookEvent = {};
        m_pHook = nullptr;
    }
    // Each field is emptied as it is read, so a second call, from the destructor after End, finds
    // nothing left to do.
    if (const uint32_t particle = std::exchange(m_uiParticleIndex, 0); particle != 0) {
        CParticleManager::GetInst().AddDestroyParticle(particle);
    }
    if (const engine::Ref<CBaseNpc> caught = std::exchange(m_pHookNpc, nullptr)) {
        caught->Moving().SetDown(caught->Body().GetPosition());
        caught->Holds().TakeBack(HeldBy::Grab, &m_pNpc);
    }
}

void CHookState::End() {
    m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID);
    // Kept aside because LetGo empties the field. After a completed Finish it is already empty and
    // nobody is killed.
    const engine::Ref<CBaseNpc> caught = m_pHookNpc;
    LetGo();
    if (caught && !caught->IsDead() && caught->NpcSort() == eNpcSort::Monster) {
        caught->NpcDead(true, nullptr);
    }
}

} // namespace game
