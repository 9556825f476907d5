/*
 * Runs a monster's change into another one and three moods of a boss. The change goes step by step
 * in Update: the first call starts the action and the fading, later ones wait for its end, and
 * then the body is replaced. The target and the action have to be set before the entry. The boss
 * states leave their length to CBaseState and add only what is their own: a walk around the
 * target, a clip with a turn, or a buff.
 */
#include "game/battle/states/BossStates.hpp"

#include "engine/physics/Physics.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/buffs/CAura.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/skills/Actions.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"

#include <span>

namespace game {

// --- into another one ---

void CShapeshiftState::SetReplaceNpcID(uint32_t id) {
    // Kept even when the table has no such row; Update finds that out later and lets the monster
    // appear again as it was.
    m_uiReplaceNpcID = id;
    const MonsterContent* const row = HolderManager::m_MonsterHolder.GetStaticInfo(static_cast<int32_t>(id));
    if (const MonsterModelContent* const model = row ? row->ModelLoader() : nullptr) {
        // Model and clips are asked for now, well before the body is replaced, and no callback
        // waits for them.
        LoadHelp::LoadObject("", model->Path, LoadPriority::Normal, {}, false, true);
        LoadHelp::LoadObject("", model->AniPath, LoadPriority::Normal, {}, false, true);
    }
}

void CShapeshiftState::EnterState() {
    CBaseState::EnterState();
    m_bPlayFinish = false;
    // The action itself begins with the first Update that isn't paused.
    m_shapeshiftState = eShapeshiftState::Action;
    // Released before the invincibility is added, or this could take the new buff away as well.
    m_pNpc.Buffs().Release(false, false);
    m_pNpc.Auras().ClearAllAura();
    m_pNpc.Buffs().AddBuff(DEFINE::FOREVER_INVINCIBILITY_HIDE_BUFF_ID, nullptr, nullptr, false);
}

void CShapeshiftState::End() {
    // Runs when the state is left and also when it is broken, so the monster doesn't stay
    // invincible either way.
    m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_HIDE_BUFF_ID);
}

void CShapeshiftState::Begin() {
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(static_cast<int32_t>(m_uiActionID));
    // Without a row m_bPlayFinish stays false, and the timer of 3 seconds alone leads on to the
    // next step.
    if (action) {
        DoActionOnly(m_pNpc, *action, false, [this] { m_bPlayFinish = true; });
    }
    m_pNpc.Looks().Vanish(2);
    m_shapeshiftTimer.SetTimer(3);
    // Place and direction are noted while the old body still exists; Shapeshift_after gives them
    // to the new one.
    m_beforePosition = m_pNpc.Body().GetPosition();
    m_beforeRotation = m_pNpc.Body().GetTransform() ? m_pNpc.Body().GetTransform()->Rotation() : engine::NoRotation;
    m_shapeshiftState = eShapeshiftState::Replace_before;
}

void CShapeshiftState::Update() {
    CBaseState::Update();
    if (TriggerManager::GetInst().IsPause()) {
        return;
    }
    switch (m_shapeshiftState) {
    case eShapeshiftState::Action:
        Begin();
        break;
    case eShapeshiftState::Replace_before:
        // Whichever comes first ends the wait: an action of 2 seconds is followed by the change
        // after 2, one that reports no end after 3.
        if (!m_bPlayFinish && !m_shapeshiftTimer.IsExpired(false)) {
            break;
        }
        if (!HolderManager::m_MonsterHolder.GetStaticInfo(static_cast<int32_t>(m_uiReplaceNpcID))) {
            m_pNpc.Looks().Appear(1); // there is nothing to become
            m_pNpc.LeaveState(GetState());
            break;
        }
        // Grabs, targets and buffs are tied to the old body, so they are undone before it goes.
        BreakFree(m_pNpc);
        m_pNpc.CurrBattleScene()->LoseTarget(m_pNpc, true);
        m_pNpc.Buffs().Release(false, false); // what has reached him meanwhile
        m_pNpc.Shapeshift_before();
        [[fallthrough]]; // without a body nobody would call this state again
    case eShapeshiftState::Replace_after:
        // Set before the change, so that an Update during or after it finds nothing more to do.
        m_shapeshiftState = eShapeshiftState::None;
        m_pNpc.Shapeshift_after(m_uiReplaceNpcID, m_beforePosition, m_beforeRotation);
        // The cast relies on CStateManager, which registers this state only for actors of the sort
        // Monster.
        static_cast<Monster&>(m_pNpc).SetAttrInherit();
        m_pNpc.Buffs().AddDestroyBuff(DEFINE::FOREVER_INVINCIBILITY_HIDE_BUFF_ID);
        break;
    case eShapeshiftState::None:
        break;
    }
}

// --- a boss takes his time ---

CBossRambleState::CBossRambleState(CBaseNpc& npc)
    : CBaseState(npc, eActionState::BossRamble,
                 {.moves = true, .turns = true, .turnSpeed = 3, .ownClip = 0.05f, .frees = true}) {
    m_pRambleTimer.SetTimer(3);
}

void CBossRambleState::EnterState() {
    CBaseState::EnterState();
    // His own place counts as reached, so the first Update with a target looks for a way at once
    // instead of waiting for the timer.
    m_destination = m_pNpc.Body().GetPosition();
}

void CBossRambleState::Update() {
    CBaseState::Update();
    // The base may have just ended this state because its time was up; moving on would then
    // disturb the successor.
    if (m_pNpc.GetCurrState() != this) {
        return;
    }
    constexpr float There = 0.6f; // he stops a little before it
    const bool arrived = Common::GetHorizontalDis(m_pNpc.Body().GetPosition(), m_destination) <= There;
    // The target is asked for first, because Probe uses it without a check.
    if (m_pNpc.Aim().CurrTarget() && (m_pRambleTimer.IsExpired(true) || arrived)) {
        Probe();
    }
    m_pNpc.Moving().Move(m_speed, false, true);
}

// The first way without a wall. Degrees from the line towards the target, clockwise.
void CBossRambleState::Probe() {
    constexpr float Farthest = 6;
    // The order is the preference. From afar he first tries to go straight at the target, from
    // close by straight away from it, and in between he goes sideways or slantwise first.
    constexpr float Far[] = {0, 45, -45, -90, 90};
    constexpr float Middle[] = {45, -45, -90, 90, 0, 180};
    constexpr float Near[] = {180, 45, -45, -90, 90};

    const engine::Vector3 from = m_pNpc.Body().GetPosition();
    engine::Vector3 towards = m_pNpc.Aim().CurrTarget()->Body().GetPosition() - from;
    // Height is dropped so that the ways lie flat and the distance is measured along the ground.
    towards.y = 0;
    const float distance = glm::length(towards);
    // Right above or below the target there is no direction, and the division further down would
    // fail.
    if (distance == 0) {
        return;
    }
    // At 8 the far list is used, at 2 the near one; exactly 3 and exactly 6 belong to the middle.
    const std::span<const float> ways = distance > 6   ? std::span<const float>(Far)
                                        : distance < 3 ? std::span<const float>(Near)
                                                       : std::span<const float>(Middle);
    for (const float degrees : ways) {
        const engine::Vector3 way = engine::AngleAxis(degrees, engine::Up) * (towards / distance);
        // With a radius of 0.5 the ray is 4.5 long at a distance of 4, but at 8 it is cut to 6.
        const float free = std::min(distance + m_pNpc.Body().CharacterRadius(), Farthest);
        // The ray starts half a unit above his position and meets only the layer of the air walls.
        // If each way is blocked, the old destination and speed remain.
        if (!engine::Physics::Cast({from + engine::Up * 0.5f, way}, free, 1u << DEFINE::AIR_WALL)) {
            m_destination = from + way * distance;
            m_pNpc.Moving().SetDestPosition(m_destination, true);
            m_speed = m_pNpc.Moving().MoveSpeed();
            return;
        }
    }
}

void CBossSneerState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Clips().PlayAction(m_szActionName, m_fActionSpeed, true, {}, 0.05f);
    // Without a target he keeps the direction he has.
    if (const CBaseNpc* const target = m_pNpc.Aim().CurrTarget()) {
        m_pNpc.Moving().UpdateTurn(target->Body().GetPosition() - m_pNpc.Body().GetPosition(), true);
    }
}

void CBossWeaknessState::EnterState() {
    CBaseState::EnterState();
    m_pNpc.Buffs().AddBuff(DEFINE::BOSS_WEAKNESS_BUFF_ID, nullptr, nullptr, false);
}

void CBossWeaknessState::LeaveState() {
    CBaseState::LeaveState();
    // Taken off here and not in End, which a break calls too: this state lasts and returns after a
    // break, and the weakness goes on meanwhile.
    m_pNpc.Buffs().AddDestroyBuff(DEFINE::BOSS_WEAKNESS_BUFF_ID);
    if (NpcAI* const ai = m_pNpc.AI()) {
        ai->ResetWeaknessCount();
    }
}

} // namespace game
