/*
 * Turns a stick's axis into a way in the world and hands it to the town's player or the fighting
 * hero, depending on the game state; in other states nothing moves. MoveEnd has to follow the last
 * SendStickLeft.
 */
#include "game/screens/shared/Move_JoyStick.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/core/GameState.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/world/town/CPlayer.hpp"

namespace game::Move_JoyStick {

engine::Vector3 GetDirection(engine::Vector2 axis) {
    const engine::Object* const camera = CCamera::GetInst().GetCameraObj();
    // Only the turn about the vertical axis counts, so a tilted camera still gives a level way.
    // Without a camera, up on the stick is +z.
    const float heading = camera ? camera->GetTransform().Angles().y : 0;
    return engine::Normalized(engine::AngleAxis(heading, engine::Up) * engine::Vector3(axis.x, 0, axis.y));
}

void SendStickLeft(engine::Vector2 axis) {
    constexpr float Ahead = 5;
    Avatar& hero = Avatar::GetInst();
    const engine::Vector3 way = GetDirection(axis);
    // An axis of 0 changes nothing; it doesn't stop the hero.
    if (way == engine::Vector3(0)) {
        return;
    }
    if (GetCurrentState() == eGameState::Home) {
        CPlayer::GetInst().Steer(way);
    } else if (GetCurrentState() == eGameState::Battle && !hero.Holds().IsNotCtrl()) {
        // The goal lies 5 ahead of where he is now, so each frame pushes it on.
        hero.Move(hero.Body().GetPosition() + way * Ahead);
    }
}

void MoveEnd() {
    if (GetCurrentState() == eGameState::Battle) {
        Avatar::GetInst().Stand();
    } else if (GetCurrentState() == eGameState::Home) {
        CPlayer::GetInst().Stand();
    }
}

} // namespace game::Move_JoyStick
