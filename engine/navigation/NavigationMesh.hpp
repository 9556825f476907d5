// Where people can walk in a place. A component of the place's root, so it goes with the place. Questions are answered
// by the one that began to run last.
#pragma once

#include "engine/navigation/NavigationPath.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

#include <initializer_list>
#include <memory>
#include <optional>
#include <string_view>

namespace engine {

class NavigationMesh final : public Listed<NavigationMesh> {
public:
    NavigationMesh();
    ~NavigationMesh() override;

    // Made from the solid colliders of these objects and below them (nullptr is none): those on the ground layers carry
    // people, all others are walls that never move. What opens and closes stays out of it. Takes some 15 ms: it belongs
    // behind a loading picture.
    void Bake(std::initializer_list<const Object*> places, uint32_t groundLayers);

    // One bit an area. All ground is "Walkable"; any other name gives 0.
    static uint32_t Areas(std::string_view name);
    static constexpr uint32_t AllAreas = 0xFFFFFFFF;

    // The nearest point where one can stand; none without a mesh, or when it is farther away.
    static std::optional<Vector3> Nearest(Vector3 point, float within, uint32_t areas = AllAreas);
    // Both ends may lie up to 2 m beside the mesh, or high above it.
    static NavigationPath FindPath(Vector3 from, Vector3 to, uint32_t areas = AllAreas);
    // Whether one can walk from one point to another without a turn.
    static bool Straight(Vector3 from, Vector3 to, uint32_t areas = AllAreas);

private:
    struct Baked;
    static const Baked* Current();
    std::unique_ptr<Baked> m_baked;
};

} // namespace engine
