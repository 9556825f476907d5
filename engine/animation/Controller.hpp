// All that a body can do: one state for each of its clips, named like it, and the pose in which its bones rest.
#pragma once

#include "engine/animation/Motion.hpp"

namespace engine {

class Controller final : public Asset {
public:
    struct Pose { // relative to the parent
        Vector3 position{0};
        Quaternion rotation = NoRotation;
        Vector3 scale{1};
    };
    struct Bone {
        std::string name;
        Pose rest;
    };

    Controller(std::vector<Bone> bones, std::vector<Ref<Motion>> states); // absent ones are left out
    const std::vector<Bone>& Bones() const { return m_bones; }
    const std::vector<Ref<Motion>>& States() const { return m_states; }
    int Find(const std::string& state) const; // -1 when there is none

    Pose PoseOf(size_t bone, size_t state, float time) const; // rotations are not normalised

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const std::vector<Bone>& bones, const std::vector<std::string>& motions); // of the same bundle

private:
    std::vector<Bone> m_bones;
    std::vector<Ref<Motion>> m_states;
    std::vector<const Motion::Track*> m_tracks; // for each state and bone; nullptr where it rests
};

} // namespace engine
