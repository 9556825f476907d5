// Common's geometry: places and distances in the world, free spots, things in the scene, tips beside the pointer.
#pragma once

#include "engine/base/Math.hpp"

#include <optional>
#include <string>

namespace engine {
class Collider;
class Object;
class Panel;
} // namespace engine

namespace game::Common {

// --- on the ground: heights do not count ---

float GetHorizontalDis(engine::Vector3 from, engine::Vector3 to);
engine::Vector3 PointRotate(engine::Vector3 centre, engine::Vector3 point, double radians); // as high as the centre
engine::Vector3 RandomOnCircle(float radius);                                               // about the origin

// Cells of a square grid, ring after ring about the middle one, each once: start with three times 0.
void GetNextOffset(int& xoffset, int& zoffset, int& ring);
engine::Vector3 GetJiugongPosition(int xoffset, int zoffset, engine::Vector3 centre, float cell);

// --- in space ---

engine::Vector3 GetRayPosition(engine::Vector3 from, engine::Vector3 towards, float distance);
bool IsInLine(engine::Vector3 point, engine::Vector3 start, engine::Vector3 end); // between them, and not far beside
float GetCameraDistance(float fieldOfView, float height);                         // from which it fills the view

// --- what stands there ---

std::optional<engine::Vector3> GroundPosition(engine::Vector3 above, int terrainLayer); // up to 5 m above it as well
// A place for somebody who is called to a position, so far from it and on the same side of all air walls; it lies a
// metre above the ground. Nothing when none was found at the 22nd try.
std::optional<engine::Vector3> SummonRandomPosition(float minRadius, float maxRadius, engine::Vector3 position);

engine::Vector3 NavSamplePosition(engine::Vector3 position); // the nearest one where people can walk
// Whether two things pass through each other. Nothing changes unless both are there and solid.
void IgnoreCollision(engine::Collider* one, engine::Collider* other, bool ignore);

// By its name, at any depth; nullptr also for "" and "0", which tables use for "none".
engine::Object* GetBone(engine::Object& body, const std::string& boneName);

// Shows only the clothes that a hero wears in town, or the body without them, with its shadow.
void ShowAvatarClothes(engine::Object* avatar, bool bShowClothes);

// --- on the screen ---

// The upper left corner of a tip of that size, beside the pointer and towards the middle of the screen; several of the
// same width stand side by side.
engine::Vector3 GetTipsPos(float width, float height, int posIndex);
void SetPanelClip(engine::Panel& panel, engine::Vector3 position); // moves it, but not what it shows

} // namespace game::Common
