// Lets a body fall by its own weight, pushed for a moment. Without a push it stays in the hands of its clips.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "engine/physics/RigidBody.hpp"

#include <string>
#include <vector>

namespace game {

class CRagdoll {
public:
    explicit CRagdoll(engine::Object& model);
    ~CRagdoll(); // the body stands again
    CRagdoll(const CRagdoll&) = delete;

    bool ApplyRagdoll() const { return m_bRagdoll; }
    void SetApplyRagdoll(bool on);
    void AddForce(const std::string& boneName, engine::Vector3 force); // and switches it on
    void Update();                                                     // once a frame

private:
    std::vector<engine::Ref<engine::RigidBody>> Parts();

    engine::Ref<engine::Object> m_ragdollTrans;
    bool m_bRagdoll = false;
    engine::Vector3 m_force{0};
    double m_fStartTime = -1; // real time; negative while nothing pushes
};

} // namespace game
