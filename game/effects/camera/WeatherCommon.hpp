// Plain shapes for weather, stories and covers: a cover lies close before a camera, over all that it sees.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/core/DEFINE.hpp"

#include <functional>
#include <string>

namespace engine {
class Camera;
class Material;
class Mesh;
class Object;
} // namespace engine

namespace game::WeatherCommon {

struct Place {
    engine::Vector3 position{0};
    engine::Quaternion rotation = engine::NoRotation;
    engine::Vector3 scale{1};
};

// Who makes a thing here destroys it.

// A quad, seen from -z, or a cube of engine::Mesh. nullptr without a material.
engine::Object* CreateBrioObject(const engine::Ref<engine::Mesh>& shape, const engine::Ref<engine::Material>& material,
                                 const Place& place, engine::Object* parent);

// A cover of one colour, black and clear at first, still hidden; before the game's camera when no parent is given.
// nullptr when there is no such shader, or no camera.
engine::Object* CreateCameraFadeObject(const engine::Ref<engine::Mesh>& shape, engine::Object* parent = nullptr,
                                       const std::string& shader = DEFINE::SHADER_VERTLIT_SCREEN_BLEND_LATE_3100);

engine::Vector2 ViewSize(const engine::Camera& camera, float distance); // width and height of what it sees there

// Shows an object and fades its colour; without a time it is black at once. Always calls back.
void AlphaFadeTo(engine::Object* object, float seconds, float alpha, bool followTimeScale,
                 std::function<void()> callback = {});

} // namespace game::WeatherCommon
