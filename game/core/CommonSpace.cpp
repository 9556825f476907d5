/*
 * Finds places and distances in the world and adjusts scene objects and panels. Up is y, and the
 * ground lies in x and z. No function here keeps state between calls: GetNextOffset leaves its
 * place on the grid with the caller, who passes the same three numbers back each time and can turn
 * them into a position with GetJiugongPosition. Failed searches differ: GroundPosition and
 * SummonRandomPosition return an empty optional, NavSamplePosition the position it was given.
 */
#include "game/core/CommonSpace.hpp"

#include "engine/base/Random.hpp"
#include "engine/input/Input.hpp"
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/GroundShadow.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Panel.hpp"
#include "game/core/DEFINE.hpp"

namespace game::Common {

using engine::Vector2;
using engine::Vector3;

float GetHorizontalDis(Vector3 from, Vector3 to) {
    return glm::distance(Vector2(from.x, from.z), Vector2(to.x, to.z));
}

// A quarter turn, pi / 2, takes the offset (1, 0) in x and z to (0, -1).
Vector3 PointRotate(Vector3 centre, Vector3 point, double radians) {
    const double x = static_cast<double>(point.x) - static_cast<double>(centre.x);
    const double z = static_cast<double>(point.z) - static_cast<double>(centre.z);
    const double cosine = std::cos(radians);
    const double sine = std::sin(radians);
    return {static_cast<float>(static_cast<double>(centre.x) + cosine * x + sine * z), centre.y,
            static_cast<float>(static_cast<double>(centre.z) + cosine * z - sine * x)};
}

Vector3 RandomOnCircle(float radius) {
    return engine::AngleAxis(engine::Random::Between(0.0f, 360.0f), engine::Up) * engine::Forward * radius;
}

// From 0, 0, 0 the first call opens ring 1 at (-1, -1); then z climbs, x grows, z falls and x
// shrinks to (0, -1). After these eight cells ring 2 opens at (-2, -2).
void GetNextOffset(int& xoffset, int& zoffset, int& ring) {
    if (xoffset == -ring && zoffset < ring) {
        ++zoffset;
    } else if (zoffset == ring && xoffset < ring) {
        ++xoffset;
    } else if (xoffset == ring && zoffset > -ring) {
        --zoffset;
    } else if (zoffset == -ring && xoffset > -ring + 1) {
        // Stops one cell short of the corner, because the ring began there.
        --xoffset;
    } else {
        ++ring;
        xoffset = -ring;
        zoffset = -ring;
    }
}

Vector3 GetJiugongPosition(int xoffset, int zoffset, Vector3 centre, float cell) {
    return centre + Vector3(xoffset, 0, zoffset) * cell;
}

Vector3 GetRayPosition(Vector3 from, Vector3 towards, float distance) {
    return from + engine::Normalized(towards - from) * distance;
}

bool IsInLine(Vector3 point, Vector3 start, Vector3 end) {
    // Negative inside the sphere whose diameter runs from start to end. Between (0, 0, 0) and (10,
    // 0, 0), the point (5, 0, 4) gives -9 and passes, (5, 0, 6) gives 11 and does not.
    return glm::dot(point - start, point - end) < 0;
}

float GetCameraDistance(float fieldOfView, float height) {
    // The angle is in degrees: a height of 2 at 90 degrees gives a distance of 1.
    return height / 2 * std::tan(glm::radians(90 - fieldOfView / 2));
}

std::optional<Vector3> GroundPosition(Vector3 above, int terrainLayer) {
    constexpr float Above = 5;
    // Measured from the raised start, so the ray ends 95 below the given point.
    constexpr float Deepest = 100;
    const engine::Ray down{above + engine::Up * Above, -engine::Up};
    const std::optional<engine::RayHit> hit = engine::Physics::Cast(down, Deepest, 1u << terrainLayer);
    return hit ? std::optional(hit->point) : std::nullopt;
}

std::optional<Vector3> SummonRandomPosition(float minRadius, float maxRadius, Vector3 position) {
    constexpr int MostTries = 22;
    const Vector3 centre = position + engine::Up;
    for (int i = 0; i < MostTries; ++i) {
        const float radius = engine::Random::Between(minRadius, maxRadius);
        const Vector3 spot = centre + RandomOnCircle(radius);
        const engine::Ray there{centre, engine::Normalized(spot - centre)}; // back it would leave a wall unseen
        // The ray is as long as the way to the spot, so a wall behind it does not count.
        if (!engine::Physics::Cast(there, radius, 1u << DEFINE::AIR_WALL)) {
            return spot;
        }
    }
    return std::nullopt;
}

Vector3 NavSamplePosition(Vector3 position) {
    using engine::NavigationMesh;
    constexpr float Farthest = 100;
    return NavigationMesh::Nearest(position, Farthest, NavigationMesh::Areas("Walkable")).value_or(position);
}

void IgnoreCollision(engine::Collider* one, engine::Collider* other, bool ignore) {
    if (one && other && one->Running() && other->Running()) {
        one->Ignore(*other, ignore);
    }
}

engine::Object* GetBone(engine::Object& body, const std::string& boneName) {
    if (boneName.empty() || boneName == "0") {
        return nullptr;
    }
    return body.Name() == boneName ? &body : body.Descendant(boneName);
}

void ShowAvatarClothes(engine::Object* avatar, bool bShowClothes) {
    if (!avatar) {
        return;
    }
    const engine::Object* const clothes = avatar->Child("clothes");
    for (engine::GroundShadow* const shadow : avatar->GetAllBelow<engine::GroundShadow>()) {
        shadow->SetEnabled(!bShowClothes);
    }
    for (engine::SkinnedRenderer* const body : avatar->GetAllBelow<engine::SkinnedRenderer>()) {
        // Enabled when being the clothes and wanting the clothes agree: the clothes alone for
        // true, all the others for false.
        body->SetEnabled((&body->GetObject() == clothes) == bShowClothes);
    }
}

Vector3 GetTipsPos(float width, float height, int posIndex) {
    constexpr float Edge = DEFINE::STANDARD_HEIGHT / 2;
    const Vector2 screen(engine::Painter::Width(), engine::Painter::Height());
    // From the middle of the screen, in interface units: on 1920 x 1080 a pointer 270 pixels off
    // the middle is 192 units off.
    const Vector2 pointer = (engine::Input::PointerPosition() - screen / 2.0f) * DEFINE::STANDARD_HEIGHT / screen.y;
    const float x = pointer.x > 0 ? pointer.x - width : pointer.x;
    const float y = std::min(pointer.y > 0 ? pointer.y : pointer.y + height, Edge);
    // The lower limit is applied last, so a tip taller than the screen keeps its bottom edge in
    // view and loses its top.
    return {static_cast<float>(posIndex) * width + x, std::max(y, height - Edge), 0};
}

void SetPanelClip(engine::Panel& panel, Vector3 position) {
    // Has to be taken before the panel moves; afterwards the difference would be zero and the clip
    // area would travel along.
    const Vector3 step = position - panel.GetTransform().LocalPosition();
    panel.GetTransform().SetLocalPosition(position);
    panel.SetClipOffset(panel.ClipOffset() - Vector2(step));
}

} // namespace game::Common
