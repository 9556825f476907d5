// Finds its way on the navigation mesh: it answers with paths, and can walk its object to a destination. Characters
// that stand in the way bend the first leg of a path around them.
#pragma once

#include "engine/navigation/NavigationMesh.hpp"

namespace engine {

class CharacterController;

class NavigationAgent final : public Component {
public:
    float speed = 3.5f;                        // metres a second
    float acceleration = 8;                    // metres a second, each second
    float angularSpeed = 120;                  // degrees a second: it looks where it goes
    float radius = 0.5f;                       // of one without a CharacterController on its object or above
    uint32_t areas = NavigationMesh::AllAreas; // where it may walk, one bit each

    NavigationPath FindPath(Vector3 to) const; // from where it is

    // Goes there, or as near as it can come, and walks through nobody who stands there.
    void SetDestination(Vector3 destination);
    void Stop();
    bool Walking() const { return m_walking; }

    void OnDisable() override { Stop(); }
    void OnUpdate() override;
    static void Describe(Fields& fields);

private:
    const CharacterController* Body() const; // nullptr for one without
    float Girth() const;
    Vector3 KeepOutOfOthers(Vector3 at) const;

    Vector3 m_destination{0};
    bool m_walking = false;
    float m_currentSpeed = 0;
};

} // namespace engine
