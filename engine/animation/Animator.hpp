// Moves the bones of a body by the clips of a controller. The lengths of clips drive the rules of the game, so it works
// the same without a window and while nobody looks.
//
// Bones are the objects below this one with the names of the controller's bones. They follow the last pose; what a clip
// does not move rests. Animators advance after all updates of a frame and before the late ones, in game time.
#pragma once

#include "engine/animation/Controller.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"
#include "engine/scene/Object.hpp"

#include <vector>

namespace engine {

class Animator final : public Listed<Animator> {
public:
    const Ref<Controller>& GetController() const { return m_controller; }
    void SetController(Ref<Controller> controller); // begins with its first state

    float speed = 1;
    // Clips that have a way over the ground move the object along it, through its CharacterController if it has one.
    bool rootMotion = false;
    const Vector3& RootStep() const { return m_rootStep; } // how far in the last frame, in the world

    // Starts a state from its beginning, also the one that plays. Until the given part of its length has passed, the
    // old one stays the current one. The bones take at least 0.1 s, so that nobody snaps.
    void CrossFade(const std::string& state, float fraction);
    void Play(const std::string& state); // at once
    bool Has(const std::string& state) const { return m_controller && m_controller->Find(state) >= 0; }

    // The current state. Empty, false or 0 without a controller.
    const std::string& State() const;
    float Length() const; // seconds, at speed 1
    bool Loops() const;
    float Progress() const; // 1: played through once; it goes on beyond

    void OnEnable() override;
    static void Describe(Fields& fields);

private:
    friend class AnimationWork;
    struct Playing {
        size_t state = 0; // of the controller
        float time = 0;
    };
    struct Bone {
        Ref<Object> object; // absent when the body has none of the name
        Controller::Pose shown;
        Controller::Pose before; // as it was shown when the last state was started
    };
    bool Start(const std::string& state);
    const Motion* Current() const;
    void Advance(float seconds);
    void GoAlong(const Motion& motion, float from, float to);
    void ShowPose();

    Ref<Controller> m_controller;
    std::vector<Bone> m_bones; // in the controller's order
    Playing m_current;         // what the rules see
    Playing m_newest;          // what the eye sees; the same once the rules have followed
    float m_newestCounts = 0;  // from this second of it on
    float m_blended = 0;       // seconds since it was started
    Vector3 m_rootStep{0};
};

} // namespace engine
