/*
 * Joins clips to bones and answers how a bone stands at a time of a state. The constructor looks
 * up the track for each pair of state and bone once, so that PoseOf, which Animator calls for its
 * bones whenever it shows a pose, needs only an index. Read and Write must keep the same order of
 * fields.
 */
#include "engine/animation/Controller.hpp"

#include <algorithm>

namespace engine {

namespace {

const AssetKind controllers("controller", &Controller::Read);

} // namespace

Controller::Controller(std::vector<Bone> bones, std::vector<Ref<Motion>> states)
    : m_bones(std::move(bones)), m_states(std::move(states)) {
    // Comes before the tracks are gathered, since the rows of m_tracks must match the indices of
    // m_states.
    std::erase(m_states, nullptr);
    for (const Ref<Motion>& state : m_states) {
        const std::vector<Motion::Track>& tracks = state->GetContent().tracks;
        for (const Bone& bone : m_bones) {
            const auto found = std::ranges::find(tracks, bone.name, &Motion::Track::object);
            // The pointers lead into the clips' own track lists, which m_states keeps alive. Of
            // two tracks with the same name the first counts.
            m_tracks.push_back(found == tracks.end() ? nullptr : &*found);
        }
    }
}

int Controller::Find(const std::string& state) const {
    for (size_t i = 0; i < m_states.size(); ++i) {
        if (m_states[i]->Name() == state) {
            return static_cast<int>(i);
        }
    }
    return -1;
}

Controller::Pose Controller::PoseOf(size_t bone, size_t state, float time) const {
    Pose pose = m_bones[bone].rest;
    // One row a state: with 3 bones, bone 2 of state 1 is at 1 * 3 + 2 = 5. Both indices must be
    // in range.
    if (const Motion::Track* const track = m_tracks[state * m_bones.size() + bone]) {
        pose.position = track->position.Empty() ? pose.position : track->position.At(time);
        pose.rotation = track->rotation.Empty() ? pose.rotation : track->rotation.At(time);
        pose.scale = track->scale.Empty() ? pose.scale : track->scale.At(time);
    }
    return pose;
}

Ref<Asset> Controller::Read(ByteReader& bytes, AssetLinks& links) {
    std::vector<Bone> bones(bytes.GetCount(sizeof(uint32_t) + sizeof(Pose)));
    for (Bone& bone : bones) {
        bone.name = bytes.GetText();
        bone.rest = bytes.Get<Pose>();
    }
    std::vector<Ref<Motion>> states(bytes.GetCount(sizeof(uint32_t)));
    for (Ref<Motion>& state : states) {
        state = links.Find<Motion>(bytes.GetText());
    }
    return bytes.Failed() ? nullptr : MakeShared<Controller>(std::move(bones), std::move(states));
}

Bytes Controller::Write(const std::vector<Bone>& bones, const std::vector<std::string>& motions) {
    ByteWriter writer;
    writer.Put(static_cast<uint32_t>(bones.size()));
    for (const Bone& bone : bones) {
        writer.PutText(bone.name);
        // Put as a whole, so a change to the fields of Pose changes the format for Read as well.
        writer.Put(bone.rest);
    }
    writer.Put(static_cast<uint32_t>(motions.size()));
    for (const std::string& motion : motions) {
        writer.PutText(motion);
    }
    return writer.Take();
}

} // namespace engine
