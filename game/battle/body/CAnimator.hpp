// Plays the clips of one body or weapon, and knows how long they take.
#pragma once

#include "engine/base/Ref.hpp"

#include <functional>
#include <string>

namespace engine {
class Animator;
class Object;
} // namespace engine

namespace game {

class CAnimator {
public:
    explicit CAnimator(engine::Animator* animator);

    bool Enabled() const;
    void SetEnabled(bool enabled); // a disabled one holds its pose, and then plays what it was last told meanwhile
    float Speed() const;           // 0 while disabled
    void SetSpeed(float speed);

    // `finished` is called once, when a clip that does not loop has played its length. `fade` is a share of the new
    // clip's length. With `repeat` the clip starts anew though it plays already. An empty name or "0" plays nothing.
    void PlayAction(const std::string& name, float speed, bool repeat, std::function<void()> finished, float fade);
    float ActionTime() const; // of the last request, at its speed; 0 when it was empty, -1 until its clip has begun

    void Update(); // once a frame

private:
    engine::Ref<engine::Animator> m_pAnimator;
    std::string m_szAniName;
    std::function<void()> m_playFinished;
    std::function<void()> m_missed; // what it was told while it was disabled
    bool m_bEmptyAction = false;
    float m_speed = 1;

    // The last request.
    double m_startTime = 0; // -1 once its callback has run
    bool m_bStartPlay = false;
    float m_originalLength = 0;
};

// Gives a body the clips of its file, as the load queue brought it. nullptr, and a line in the log, when there are
// none.
engine::Animator* TakeClips(engine::Object& body, const engine::Ref<engine::Referable>& file, const std::string& path);

} // namespace game
