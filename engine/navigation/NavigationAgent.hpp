// Finds its way on the navigation mesh: it answers with paths, and can walk its object to a destination. Characters
// that stand in the way bend the first leg of a path around them.
#pragma once

#include "engine/navigation/NavigationMesh.hpp"

namespace engine {

class NavigationAgent final : public Component {
public:
    float speed = 3.5f;                        // metres a second
    float acceleration = 8;                    // metres a second, each second
    float angularSpeed = 120;                  // degrees a second: it looks where it goes
    float radius = 0.5f;                       // of one without a CharacterController on its object or above
    uint32_t areas = NavigationMesh::AllAreas; // where it may walk, one bit each

    NavigationPath FindPath(Vector3 to) const; // from where it is

    void SetDestination(Vector3 destination); // goes there, or as near as it can come
    void Stop();
    bool Walking() const { return m_walking; }

    void OnDisable() override { Stop(); }
    void OnUpdate() override;
    static void Describe(Fields& fields);

private:
    Vector3 m_destination{0};
    bool m_walking = false;
    float m_currentSpeed = 0;
};

} // namespace engine
