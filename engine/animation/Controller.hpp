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

    Controller(std::vector<Bone> bones, std::vector<Ref<Motion>> states);
    const std::vector<Bone>& Bones() const { return m_bones; }
    const std::vector<Ref<Motion>>& States() const { return m_states; } // none is absent
    int Find(const std::string& state) const;                           // -1 when there is none

    Pose PoseOf(size_t bone, size_t state, float time) const;

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const std::vector<Bone>& bones, const std::vector<std::string>& motions); // in the same bundle

private:
    std::vector<Bone> m_bones;
    std::vector<Ref<Motion>> m_states;
    std::vector<int> m_tracks; // of each state for each bone; -1: it rests
};

} // namespace engine
