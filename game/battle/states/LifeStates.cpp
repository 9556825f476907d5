/*
 * Runs an actor's birth, death, flight as a ragdoll and the end of his resurrection. Birth, death
 * and ragdoll start timers on entry; their updates release each one as it expires, so its effect
 * comes once. A ragdoll throw means death for everybody but an avatar, who lies for a while and
 * gets up through a delayed callback. Bodies of monsters, mercenaries and ghosts are removed when
 * the death timer ends.
 */
#include "game/battle/states/LifeStates.hpp"

#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

// --- birth ---

void CBirthState::EnterState() {
    CBaseState::EnterState();
    // The cast is not checked, so only a Monster may enter this state.
    auto& monster = static_cast<Monster&>(m_pNpc);
    const uint32_t actionID = monster.GetBirthActID();
    m_uiParticleIndex = 0;
    if (monster.SummonerNpc()) {
        // A summoned monster starts its birth action a little later and may be gone by then, hence
        // the Ref. The particle index stays 0 in this case, so BreakState has nothing to destroy.
        BrioCallBackManager::GetInst().AddCallBack(0.12f, [npc = engine::Ref<CBaseNpc>(&m_pNpc), actionID] {
            if (npc) {
                npc->PlayBirthAction(actionID);
            }
        });
    } else {
        m_uiParticleIndex = monster.PlayBirthAction(actionID);
    }
    // The time until Appear shows body and weapon.
    m_pBirthTimer.SetTimer(0.2f);
    m_pNpc.Weapons().ShowWeapon(false);
    if (actionID != 0) {
        m_pNpc.Buffs().AddBuff(DEFINE::BIRTH_BUFF_ID, nullptr, nullptr, false);
    } else {
        // Without a birth action there is nothing to wait for.
        m_pNpc.LeaveState(GetState());
    }
}

void CBirthState::Appear() {
    // A running timer means that he is not shown yet, so a second call does nothing.
    if (m_pBirthTimer.IsStart()) {
        m_pBirthTimer.Release();
        m_pNpc.Looks().Appear(0);
        m_pNpc.Weapons().ShowWeapon(true);
    }
}

void CBirthState::Update() {
    CBaseState::Update();
    m_pNpc.Moving().Move(0, false, true);
    if (m_pBirthTimer.IsExpired(false)) {
        Appear();
    }
}

void CBirthState::BreakState() {
    CBaseState::BreakState();
    if (m_uiParticleIndex != 0) {
        // Set to 0 in the same step, so that the particle is not destroyed twice.
        CParticleManager::GetInst().AddDestroyParticle(std::exchange(m_uiParticleIndex, 0));
    }
    m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_HIDE_BUFF_ID);
}

// --- death ---

void CDeadState::EnterState() {
    CBaseState::EnterState();
    // The state object serves for more than one death, and timers of the last one must not fire
    // now.
    m_pColorTimer.Release();
    m_pDeadTimer.Release();
    if (!m_pNpc.Body().Model()) {
        // Forgotten on both ways out, or the next death could be thrown in this attacker's
        // direction.
        m_pAttacker = nullptr;
        m_pNpc.RemoveNpc();
        return;
    }
    // No death action for one who destroys himself, nor for a monster whose body is already a
    // ragdoll.
    if (!m_pNpc.SelfDestruction && !(m_pNpc.NpcSort() == eNpcSort::Monster && m_pNpc.Body().ApplyRagdoll())) {
        PlayDeadAction();
    }
    m_pAttacker = nullptr;
    // How long the body stays, by the first case that fits: 0.01 for a death that is not natural,
    // 1 without a visible body, 5 for a mercenary, 2 for the others. A mercenary without a body
    // therefore gets 1.
    if (!m_pNpc.IsNaturalDeath()) {
        m_pDeadTimer.SetTimer(0.01f);
    } else if (!m_pNpc.Looks().HasBody()) {
        m_pDeadTimer.SetTimer(1);
    } else if (m_pNpc.NpcSort() == eNpcSort::Mercenary) {
        m_pColorTimer.SetTimer(5);
        m_pDeadTimer.SetTimer(5);
        m_pNpc.Looks().Vanish(2);
    } else {
        m_pColorTimer.SetTimer(2);
        m_pDeadTimer.SetTimer(2);
    }
}

void CDeadState::PlayDeadAction() {
    const ActionContent* const action =
        HolderManager::m_ActionHolder.GetStaticInfo(static_cast<int32_t>(m_pNpc.GetDeadActID()));
    if (!action) {
        return;
    }
    if (action->BehitType == eActionType::Ragdoll) {
        m_pNpc.Weapons().HideWeapon(true);
        // Flies the way the attacker looks or, without one, backwards from his own view. Forward
        // (0, 0, 1) and up (0, 1, 0) add up to (0, 1, 1), 45 degrees upward and about 1.41 long,
        // before the random factor of 1 to 1.5.
        const engine::Vector3 away =
            m_pAttacker && m_pAttacker->Body().Model() ? m_pAttacker->Body().Forward() : -m_pNpc.Body().Forward();
        m_pNpc.Body().AddRagdollForce("BP_Spine", (away + engine::Up) * engine::Random::Between(1.0f, 1.5f));
    } else {
        m_pNpc.Clips().PlayAction(action->ActionName, 1, false, {}, 0.05f);
        m_pNpc.Body().SetApplyCharacterCtrl(false);
    }
    for (const int32_t sound : Common::GetSounds(*action)) {
        m_pNpc.Signs().CreateSound(static_cast<uint32_t>(sound));
    }
    for (const int32_t effect : Common::GetPlayEffects(*action)) {
        m_pNpc.Signs().CreateParticle(static_cast<uint32_t>(effect));
    }
}

void CDeadState::Update() {
    CBaseState::Update();
    // Checked before the death timer, since both may expire in the same frame and the body is
    // still needed here.
    if (m_pColorTimer.IsExpired(false)) {
        m_pColorTimer.Release();
        m_pNpc.Body().SetApplyCharacterCtrl(false);
    }
    if (m_pDeadTimer.IsExpired(false)) {
        m_pDeadTimer.Release();
        const eNpcSort sort = m_pNpc.NpcSort();
        // Other sorts, such as an avatar, stay where they lie.
        if (sort == eNpcSort::Monster || sort == eNpcSort::Mercenary || sort == eNpcSort::Ghost) {
            if (m_pNpc.Body().ApplyRagdoll()) {
                m_pNpc.Weapons().HideWeapon(false); // for the body's next owner
            }
            m_pNpc.RemoveNpc();
        }
    }
    m_pNpc.Moving().Move(0, false, true);
}

// --- thrown about ---

void CRagdollState::SetRagdollInfo(CBaseNpc& attacker, float pitch, float force) {
    constexpr int32_t WeakStages = 10070000; // and the 10,000 behind
    const SceneContent* const stage = BattleScene::GetInst().GetSceneLoader();
    // Stages 10070000 to 10079999 limit the force to 10: a throw of 25 becomes 10 there and stays
    // 25 in stage 10080000.
    if (stage && stage->Key >= WeakStages && stage->Key < WeakStages + 10000) {
        force = std::min(force, 10.0f);
    }
    engine::Vector3 angles =
        attacker.Body().GetTransform() ? attacker.Body().GetTransform()->Angles() : engine::Vector3(0);
    // The throw takes the attacker's angles with the pitch taken off: x 10 and pitch 30 give -20.
    angles.x -= pitch;
    m_pNpc.Body().AddRagdollForce(DEFINE::BONE_Spine, engine::FromEuler(angles) * engine::Forward * force);
}

void CRagdollState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Weapons().HideWeapon(true);
    m_pResetTimer.Release();
    // Only an avatar gets the timer, so a running one means that he lies there and is still to get
    // up.
    if (m_pNpc.NpcSort() == eNpcSort::Avatar) {
        m_pResetTimer.SetTimer(1.5f);
    } else {
        m_pNpc.NpcDead(true, nullptr);
    }
}

void CRagdollState::BreakState() {
    CBaseState::BreakState();
    if (m_pResetTimer.IsStart()) { // stunned or frozen where he lies
        m_pResetTimer.Release();
        LetGoOfBody();
        Follow(nullptr);
    }
}

void CRagdollState::Update() {
    CBaseState::Update();
    // Not running: he is dead or already getting up.
    if (!m_pResetTimer.IsStart()) {
        return;
    }
    if (m_pResetTimer.IsExpired(false)) {
        m_pResetTimer.Release();
        GetUp();
    } else {
        // The camera keeps to the spine because the thrown body leaves the actor's own position
        // behind; LetGoOfBody brings the two together again.
        Follow(DEFINE::BONE_Spine);
    }
}

// Without a bone the camera goes back to the whole model. A stage with camera 0 is left alone.
void CRagdollState::Follow(const char* bone) {
    const SceneInfoContent* const place = BattleScene::GetInst().SceneLoaderInfo();
    engine::Object* const object = bone ? m_pNpc.Body().Bone(bone) : m_pNpc.Body().Model();
    if (place && place->CameraID != 0 && object) {
        CCamera::GetInst().SetCameraEffect(static_cast<uint32_t>(place->CameraID), nullptr, {}, {.target = object});
    }
}

void CRagdollState::LetGoOfBody() {
    const engine::Object* const spine = m_pNpc.Body().Bone(DEFINE::BONE_Spine);
    if (spine) {
        // The place has to be taken from the spine while the ragdoll is still on, as that is where
        // the body has come to lie.
        m_pNpc.Moving().SetDown(spine->GetTransform().Position());
    }
    m_pNpc.Moving().SetEulerY(m_pNpc.Body().GetTransform() ? m_pNpc.Body().GetTransform()->Angles().y : 0);
    m_pNpc.Body().SetApplyRagdoll(false);
    m_pNpc.Weapons().HideWeapon(false);
    m_pNpc.Body().SetFootEffect(true);
}

void CRagdollState::GetUp() {
    LetGoOfBody();
    m_pNpc.Clips().PlayAction("getup", 1, false, {}, 0.05f);
    BrioCallBackManager::GetInst().AddCallBack(1.67f, [this, npc = engine::Ref<CBaseNpc>(&m_pNpc)] {
        // The actor is tested before any member is touched, because this state is gone when he is.
        if (!npc || npc->IsDead()) {
            return;
        }
        Follow(nullptr);
        // A new throw enters this same object, so comparing the states is not enough; the running
        // timer gives it away.
        if (npc->GetCurrState() == this && !m_pResetTimer.IsStart()) { // and is not thrown again by now
            npc->Clips().SetAnimationSpeed(1);
            npc->EnterState(eActionState::Idle);
        }
    });
}

// --- back to life ---

// Won while the hero lay there.
void CResurrectState::End() {
    // If the battle is not won, the end of this state does nothing more.
    if (BattleScene::GetInst().IsBattleWin()) {
        BattleScene::GetInst().GameOver(true, true);
    }
}

} // namespace game
