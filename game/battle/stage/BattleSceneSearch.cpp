// Looking around on the stage: who is near, where somebody fits in, and who aims at whom.
#include "engine/base/Text.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

namespace {

using engine::Vector3;

constexpr uint32_t Walls = 1u << DEFINE::AIR_WALL;
constexpr float EyeHeight = 5; // above the ground: rays run above low things, and walls are a little higher

// Neutral ones are nobody's enemies, but a neutral source has both other groups as enemies and its
// own group as allies. A side that is not listed lets everybody through.
bool IsOnSide(const CBaseNpc& source, const CBaseNpc& npc, eCheckNpcType side) {
    switch (side) {
    case eCheckNpcType::Ally:
        return npc.NpcGroup() == source.NpcGroup();
    case eCheckNpcType::Emeny:
        return npc.NpcGroup() != source.NpcGroup() && npc.NpcGroup() != eNpcGroup::Neutral;
    case eCheckNpcType::Neutrality:
        return npc.NpcGroup() == eNpcGroup::Neutral;
    }
    return true;
}

// Where somebody would look around. Who is just coming still hangs in the air.
Vector3 EyeAt(Vector3 place) {
    // Without ground below, the height of the place itself is the base.
    return Common::GroundPosition(place, DEFINE::TERRAINLAYER).value_or(place) + engine::Up * EyeHeight;
}

bool WallBetween(Vector3 from, Vector3 to) {
    // Only the horizontal way counts, and the ray stays at the eye height of the start, so the
    // result can differ when the ends are swapped on uneven ground.
    const Vector3 way(to.x - from.x, 0, to.z - from.z);
    const float length = glm::length(way);
    // Two places one above the other have no wall between them; the check on length also keeps the
    // division from a zero.
    return length > 0 && engine::Physics::Cast({EyeAt(from), way / length}, length, Walls).has_value();
}

bool TouchesWall(Vector3 place, float radius) {
    constexpr int Rays = 12;
    // The rays stand 30 degrees apart. With a radius of 1 they reach 1.155, and a flat wall at
    // distance 1 midway between two of them is met at about 1.035.
    const float reach = radius / 0.8660254f; // so that nothing fits between two of them
    const Vector3 eye = EyeAt(place);
    for (int i = 1; i <= Rays; ++i) {
        const Vector3 way = engine::AngleAxis(360.0f / Rays * static_cast<float>(i), engine::Up) * engine::Forward;
        if (engine::Physics::Cast({eye, way}, reach, Walls)) {
            return true;
        }
    }
    return false;
}

} // namespace

CBaseNpc* BattleScene::GetNearestNpc(CBaseNpc& source, eCheckNpcType side, float radius, float degrees, bool hiddenToo,
                                     bool invincibleToo, const std::string& tag) const {
    constexpr float AllAround = 360;
    if (!source.Body().Model()) {
        return nullptr;
    }
    // A summoned monster that looks for an ally gets its summoner at once, without regard to
    // radius, angle, tag or whether he lives.
    if (const auto* const monster = dynamic_cast<const Monster*>(&source);
        side == eCheckNpcType::Ally && monster && monster->SummonerNpc()) {
        return monster->SummonerNpc();
    }
    CBaseNpc* nearest = nullptr;
    // The limit shrinks to the distance of each better find. As the comparison is strict, somebody
    // exactly at the radius is not found, and of two equally near the earlier in the registry
    // stays.
    float best = std::abs(radius);
    for (CBaseNpc* const npc : GetNpcs()) {
        // The model is checked before the tag is read from it. Pets and skill NPCs are never
        // found, whatever the flags say.
        if (npc == &source || !IsOnSide(source, *npc, side) || !npc->LoadComplete() || !npc->Body().Model() ||
            npc->IsDead() || (npc->Buffs().IsHide() && !hiddenToo) || (npc->Buffs().IsInvincible() && !invincibleToo) ||
            npc->NpcSort() == eNpcSort::Pet || npc->NpcSort() == eNpcSort::SkillNpc ||
            (!tag.empty() && npc->Body().Model()->Tag() != tag)) {
            continue;
        }
        const Vector3 way = npc->Body().GetPosition() - source.Body().GetPosition();
        const float distance = Common::GetHorizontalDis(npc->Body().GetPosition(), source.Body().GetPosition());
        // The distance is horizontal, but the angle is taken from the full way, so a difference in
        // height can push somebody out of a narrow view.
        if (distance < best && (degrees == AllAround || engine::Angle(source.Body().Forward(), way) <= degrees)) {
            nearest = npc;
            best = distance;
        }
    }
    return nearest;
}

Vector3 BattleScene::SummonPosition(Vector3 wanted, const Footprint& footprint) const {
    constexpr int Rings = 100;
    const auto hasGround = [](Vector3 place) {
        return Common::GroundPosition(place, DEFINE::TERRAINLAYER).has_value();
    };
    // Ground is demanded of the other places only if the wanted one has it; otherwise no place at
    // all might pass.
    const bool stands = hasGround(wanted);
    const auto isFree = [&](Vector3 place) {
        if (WallBetween(wanted, place) || (stands && !hasGround(place))) { // he would fall out of the world
            return false;
        }
        // One unit of air stays between two bodies: a radius of 1 beside a body of 0.5 needs a
        // distance of 2.5. The dead take no room.
        const bool taken = !footprint.ignoreNpcs && std::ranges::any_of(GetNpcs(), [&](const CBaseNpc* npc) {
            return npc != footprint.except && !npc->IsDead() &&
                   Common::GetHorizontalDis(npc->Body().GetPosition(), place) <
                       footprint.radius + npc->Body().CharacterRadius() + 1;
        });
        // The twelve rays are cast only for a place that nobody has taken.
        return !taken && !TouchesWall(place, footprint.radius);
    };
    const auto onGround = [&](Vector3 place) {
        // The wanted place keeps its given height unless recountHeight is set; any other is put
        // half a unit above its own ground.
        const bool ground = place != wanted || footprint.recountHeight;
        const auto below = ground ? Common::GroundPosition(place, DEFINE::TERRAINLAYER) : std::nullopt;
        return below ? *below + engine::Up * 0.5f : place;
    };
    int x = 0, z = 0, ring = 0;
    // The first free place ends the search, so how near it is depends on the order in which
    // GetNextOffset walks outward.
    while (ring < Rings) {
        const Vector3 place = Common::GetJiugongPosition(x, z, wanted, footprint.step);
        if (isFree(place)) {
            return onGround(place);
        }
        Common::GetNextOffset(x, z, ring);
    }
    MyLog::LogError(engine::Concat("SummonPosition: no room around ", wanted.x, " ", wanted.y, " ", wanted.z));
    // The caller gets a position even then, but it may be occupied or touch a wall.
    return onGround(wanted);
}

void BattleScene::GroupAttack(CBaseNpc& leader, CBaseNpc& target, float radius) {
    for (CBaseNpc* const npc : GetNpcs()) {
        // Who already has a target keeps it. The leader is in the loop as well and gets the target
        // if he is a monster without one.
        if (npc->NpcSort() == eNpcSort::Monster && !npc->Aim().CurrTarget() &&
            Common::GetHorizontalDis(npc->Body().GetPosition(), leader.Body().GetPosition()) <= radius) {
            npc->Aim().SetCurrTarget(&target);
        }
    }
}

void BattleScene::LoseTarget(CBaseNpc& dead, bool removeNpc) {
    for (CBaseNpc* const npc : GetNpcs()) {
        // Only those who aim at him are changed; the others keep him in their sight even with
        // removeNpc.
        if (npc->Aim().CurrTarget() == &dead) {
            npc->Aim().SetCurrTarget(nullptr);
            npc->Moving().SetFollowTransform(nullptr, false, false);
            if (removeNpc) {
                npc->Sight().RemoveRangeNpc(dead);
            }
        }
    }
}

void BattleScene::GatherCompanions() const {
    const Avatar& hero = Avatar::GetInst();
    const Vector3 here = hero.Body().GetPosition();
    for (CBaseNpc* const npc : GetNpcs()) {
        const auto* const summoned = dynamic_cast<const Monster*>(npc);
        // For anybody who is no Monster the cast gives null, so he follows only as a mercenary.
        const bool follows = npc->NpcSort() == eNpcSort::Mercenary || (summoned && summoned->SummonerNpc() == &hero);
        if (follows && !npc->IsDead() && WallBetween(here, npc->Body().GetPosition())) {
            // The search starts at the hero and accepts no place behind a wall from there, so the
            // companion lands on his side. If there is no room he is put at the hero's own
            // position. His present place is left out because he is about to leave it.
            const Vector3 free = SummonPosition(here, {.radius = hero.Body().CharacterRadius(), .except = npc});
            npc->Moving().SetPosition(ActorBody::OnGround(free, 0.1f)); // he may be frozen, and would hang in the air
            npc->Aim().SetCurrTarget(nullptr); // who is on the other side
        }
    }
}

void BattleScene::ResurrectNpc(CBaseNpc& npc) {
    // Undoes the removal that LoseTarget makes with removeNpc. Everybody else is told, at whatever
    // distance, but no target is set again.
    for (CBaseNpc* const other : GetNpcs()) {
        if (other != &npc) {
            other->Sight().AddRangeNpc(npc);
        }
    }
}

} // namespace game
