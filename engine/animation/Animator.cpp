/*
 * Runs up to two states at once: the newest one drives the bones, root motion and events, while
 * the current one answers State, Length, Loops and Progress until the newest counts. SetController
 * pairs bones with objects, Start notes the shown pose, and ShowPose blends away from it. Each
 * frame Advance moves the times on, then the bones, then the object, and tells events at the end.
 */
#include "engine/animation/Animator.hpp"

#include "engine/physics/CharacterController.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(Animator);

namespace {

constexpr float ShortestBlend = 0.1f; // seconds

// Part 0 gives `from`, part 1 gives `to`. A rotation and its negative look the same, so `to` is
// negated when the dot product is below 0; otherwise the blend would turn the long way round. A
// weighted sum of rotations is no longer of length 1, hence Normalized.
Controller::Pose Mixed(const Controller::Pose& from, const Controller::Pose& to, float part) {
    const float side = glm::dot(from.rotation, to.rotation) < 0 ? -1.0f : 1.0f;
    return {from.position + (to.position - from.position) * part,
            Normalized(from.rotation * (1 - part) + to.rotation * (part * side)),
            from.scale + (to.scale - from.scale) * part};
}

} // namespace

void Animator::Describe(Fields& fields) {
    fields.Add("controller", &Animator::m_controller);
    fields.Add("speed", &Animator::speed);
    fields.Add("rootMotion", &Animator::rootMotion);
}

void Animator::SetController(Ref<Controller> controller) {
    m_controller = std::move(controller);
    m_bones.clear();
    m_current = m_newest = {};
    m_newestCounts = 0;
    // Counts as fully blended, so the first pose appears at once instead of growing out of the
    // rest pose.
    m_blended = ShortestBlend;
    if (!Current()) {
        return;
    }
    for (const Controller::Bone& bone : m_controller->Bones()) {
        // A bone without an object keeps its entry, because ShowPose uses the same index for the
        // controller's bones.
        m_bones.push_back({GetObject().Descendant(bone.name), bone.rest, bone.rest});
    }
    ShowPose();
}

void Animator::OnEnable() {
    Listed::OnEnable();
    if (m_bones.empty()) { // the controller came with the template
        SetController(m_controller);
    }
}

// --- states ---

bool Animator::Start(const std::string& state) {
    const int found = m_controller ? m_controller->Find(state) : -1;
    if (found < 0) {
        return false;
    }
    m_newest = {static_cast<size_t>(found), 0};
    m_blended = 0;
    // What is shown now may itself be half blended; starting from it keeps the bones from jumping
    // when one fade interrupts another.
    for (Bone& bone : m_bones) {
        bone.before = bone.shown;
    }
    return true;
}

void Animator::CrossFade(const std::string& state, float fraction) {
    if (!Start(state)) {
        return;
    }
    // With a clip of 2 s and a fraction of 0.25, State() names the old state until 0.5 s. With 0
    // the new state is current at once, yet the bones still blend for 0.1 s.
    m_newestCounts = m_controller->States()[m_newest.state]->Length() * fraction;
    if (m_newestCounts <= 0) {
        m_current = m_newest;
    }
}

void Animator::Play(const std::string& state) {
    if (Start(state)) {
        m_current = m_newest;
        m_newestCounts = 0;
        m_blended = ShortestBlend;
        ShowPose();
    }
}

const Motion* Animator::Current() const {
    return m_controller && !m_controller->States().empty() ? m_controller->States()[m_current.state].Get() : nullptr;
}

const std::string& Animator::State() const {
    static const std::string none;
    return Current() ? Current()->Name() : none;
}

float Animator::Length() const {
    return Current() ? Current()->Length() : 0;
}

bool Animator::Loops() const {
    return Current() && Current()->Loops();
}

float Animator::Progress() const {
    return Length() > 0 ? m_current.time / Length() : 0;
}

// --- each frame ---

void Animator::Advance(float seconds) {
    m_rootStep = Vector3(0);
    if (!Current()) {
        return;
    }
    // Held by its own Ref, since whoever hears an event may set another controller while
    // TellEvents still reads this clip.
    const Ref<Motion> motion = m_controller->States()[m_newest.state];
    const float before = motion->InHours(m_newest.time);
    m_newest.time = before + seconds * speed;
    m_blended += seconds;
    if (m_newest.time >= m_newestCounts) {
        m_current = m_newest;
    } else {
        m_current.time += seconds * speed;
    }
    ShowPose();
    if (rootMotion) {
        GoAlong(*motion, before, m_newest.time);
    }
    motion->TellEvents(GetObject(), before, m_newest.time); // last: who hears them may end this
}

void Animator::GoAlong(const Motion& motion, float from, float to) {
    Transform& transform = GetTransform();
    // The 3x3 part leaves out the object's position: the step turns and scales with the object,
    // but is not shifted.
    m_rootStep = glm::mat3(transform.LocalToWorld()) * (motion.WayAt(to) - motion.WayAt(from));
    if (m_rootStep == Vector3(0)) {
        return;
    }
    CharacterController* const walker = GetObject().Get<CharacterController>();
    walker && walker->Running() ? walker->Move(m_rootStep) : transform.Move(m_rootStep);
}

void Animator::ShowPose() {
    const float time = m_controller->States()[m_newest.state]->TimeWithin(m_newest.time);
    const float faded = m_newest.time < m_newestCounts ? m_newest.time / m_newestCounts : 1;
    // The slower of two blends wins. At speed 1, 0.2 s into a state that counts from 0.5 s, min(2,
    // 0.4) gives 0.4, which smoothstep turns into 0.352.
    const float part = glm::smoothstep(0.0f, 1.0f, std::min(m_blended / ShortestBlend, faded));
    for (size_t i = 0; i < m_bones.size(); ++i) {
        Bone& bone = m_bones[i];
        bone.shown = m_controller->PoseOf(i, m_newest.state, time);
        if (part < 1) {
            bone.shown = Mixed(bone.before, bone.shown, part);
        }
        if (bone.object) {
            Transform& transform = bone.object->GetTransform();
            transform.SetLocalPosition(bone.shown.position);
            transform.SetLocalRotation(bone.shown.rotation);
            transform.SetLocalScale(bone.shown.scale);
        }
    }
}

} // namespace engine
