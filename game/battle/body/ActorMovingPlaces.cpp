// Where an actor can stand: on free ground, on its side of a wall, and not in others.
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

using engine::Vector3;

void ActorMoving::SetPosition(Vector3 position, bool toIdle) {
    if (engine::Transform* const body = m_npc.Body().GetTransform()) {
        body->SetPosition(position);
        // Zero makes CheckGoThroughAirWall skip its next comparison, so that a jump across a wall
        // is not taken for a walk through it.
        m_lastUpdatePosition = Vector3(0);
        if (toIdle && !m_npc.IsDead()) {
            m_npc.EnterState(eActionState::Idle);
        }
    }
}

void ActorMoving::SetEulerY(float degrees) {
    if (engine::Transform* const body = m_npc.Body().GetTransform()) {
        body->SetAngles({0, degrees, 0});
    }
}

void ActorMoving::FixPosition() {
    // Holds for one call only; the next one places the actor by the usual rules.
    const bool hasChanged = std::exchange(m_hasChanged, false);
    if (!m_npc.CurrBattleScene()) {
        return;
    }
    const auto* const monster = dynamic_cast<const Monster*>(&m_npc);
    const CBaseNpc* const summoner = monster ? monster->SummonerNpc() : nullptr;
    // Who cannot move by its own AI stays where it was put, unless it was summoned.
    if (!summoner && (!m_npc.AI() || !m_npc.AI()->CanMove())) {
        return;
    }
    // A summoned monster is placed around its summoner, with the summoner's radius. One that has
    // just changed is placed around itself, and others do not push it aside.
    const CBaseNpc& around = summoner && !hasChanged ? *summoner : m_npc;
    SetPosition(m_npc.CurrBattleScene()->SummonPosition(
        around.Body().GetPosition(),
        {.radius = around.Body().CharacterRadius(), .ignoreNpcs = hasChanged, .except = &m_npc}));
}

// Between two frames nobody gets through a wall.
void ActorMoving::CheckGoThroughAirWall() {
    const eActionState state = m_npc.GetCurrActState();
    if (m_npc.NpcSort() == eNpcSort::Pet || state == eActionState::Idle || state == eActionState::None) {
        return;
    }
    const Vector3 now = m_npc.Body().GetPosition();
    const Vector3 before = std::exchange(m_lastUpdatePosition, now);
    if (const auto place = before == Vector3(0) ? std::nullopt : BeforeWall(before, now)) {
        SetPosition(*place);
        // SetPosition has just cleared this; without setting it again the next frame would go
        // unchecked.
        m_lastUpdatePosition = m_npc.Body().GetPosition();
    }
}

std::optional<Vector3> ActorMoving::BeforeWall(Vector3 from, Vector3 to) const {
    const Vector3 way = (to - from) * Vector3(1, 0, 1);
    const float length = glm::length(way);
    if (length == 0) {
        return std::nullopt;
    }
    // Cast 2 m above the feet, and taken down again below. From x 0 to 3 with a wall at 2 and a
    // radius of 0.5, the extent is 0.5 * 0.9 + 1 = 1.45, so the place is at 0.55.
    const engine::Ray ray{from + engine::Up * 2.0f, way / length};
    const auto wall = engine::Physics::Cast(ray, length, 1u << DEFINE::AIR_WALL);
    return wall ? std::optional(wall->point - engine::Up * 2.0f - ray.direction * GetGoThroughPartialExtent())
                : std::nullopt;
}

void ActorMoving::TakeUp() {
    m_takenFrom = m_npc.Body().GetPosition();
}

void ActorMoving::SetDown(Vector3 wanted) {
    // Without a TakeUp before, the way starts where the actor is now.
    const Vector3 from = std::exchange(m_takenFrom, {}).value_or(m_npc.Body().GetPosition());
    Vector3 place = Common::NavSamplePosition(wanted);
    const std::vector<Vector3> way = engine::NavigationMesh::FindPath(from, place).corners;
    // Follows the path corner by corner up to the first air wall. Without corners the place on the
    // mesh nearest to the wish remains.
    for (size_t i = 0; i < way.size(); ++i) {
        place = way[i];
        if (const auto gate = i > 0 ? BeforeWall(way[i - 1], way[i]) : std::nullopt) { // it is closed
            place = Common::NavSamplePosition(*gate); // a wall may stand just as near
            break;
        }
    }
    SetPosition(ActorBody::OnGround(place, 0.1f));
}

float ActorMoving::GetGoThroughPartialExtent() const {
    return m_npc.Body().NpcCollider() ? m_npc.Body().CharacterRadius() * 0.9f + 1 : 0;
}

// --- through each other ---

void ActorMoving::IgnoreNpcCollsion(bool ignore) {
    // Layers collide or not for all heroes and monsters at once, hence the shared count. If one
    // actor asks twice and another once, it stands at 3, and collisions return only with the third
    // release.
    m_collisionsIgnored += ignore ? 1 : -1;
    s_collisionsIgnored += ignore ? 1 : -1;
    engine::Layers::SetCollide(DEFINE::AVATAR_LAYER, DEFINE::MONSTER_LAYER, s_collisionsIgnored <= 0);
}

void ActorMoving::ResetNpcCollision() {
    s_collisionsIgnored = 0;
    engine::Layers::SetCollide(DEFINE::AVATAR_LAYER, DEFINE::MONSTER_LAYER, true);
}

} // namespace game
