#include "game/battle/stage/HeroInSight.hpp"

#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/effects/camera/CCamera.hpp"

namespace game {

namespace {

using engine::Vector3;

// Whether his body, taken as an upright post, lies on the way from the eye to the hero's chest.
bool Hides(const CBaseNpc& npc, Vector3 eye, Vector3 chest) {
    constexpr float Slim = 0.2f; // of the height: arms and weapons reach farther than the collider
    constexpr int Steps = 12;
    const Vector3 feet = npc.Body().GetPosition();
    const float height = npc.Body().FBodyHeight();
    const float girth = std::max(npc.Body().CharacterRadius(), height * Slim) + 0.15f;
    for (int i = 1; i < Steps; ++i) {
        const Vector3 point = glm::mix(chest, eye, static_cast<float>(i) / (2 * Steps)); // nobody is as high as the eye
        const float above = point.y - feet.y;
        if (above > 0 && above < height && glm::distance(engine::Vector2(point.x, point.z), {feet.x, feet.z}) < girth) {
            return true;
        }
    }
    return false;
}

} // namespace

void KeepHeroInSight(const BattleScene& scene) {
    constexpr float Veiled = 0.35f, Pace = 4; // a second
    const Avatar& hero = Avatar::GetInst();
    const engine::Object* const camera = CCamera::GetInst().GetCameraObj();
    if (!camera || !hero.Body().Model()) {
        return;
    }
    const Vector3 eye = camera->GetTransform().Position();
    const Vector3 chest = hero.Body().GetPosition() + engine::Up * (hero.Body().FBodyHeight() / 2);
    const float step = Pace * engine::Clock::Delta();
    for (CBaseNpc* const npc : scene.GetNpcs()) {
        if (npc != &hero && npc->Body().Model()) {
            const bool veils = !scene.HidesNpc() && !npc->IsDead() && Hides(*npc, eye, chest);
            const float wanted = veils ? Veiled : 1;
            ActorLooks& looks = npc->Looks();
            looks.SetVeil(looks.Veil() + std::clamp(wanted - looks.Veil(), -step, step));
        }
    }
}

} // namespace game
