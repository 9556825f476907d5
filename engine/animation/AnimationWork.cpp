#include "engine/animation/AnimationWork.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/animation/ClipPlayer.hpp"

namespace engine {

namespace {

// Clips tell events, and who hears them may end or begin others.
template <class T, class Function>
void ForEachRunning(const Function& function) {
    const std::vector<Ref<T>> all(T::AllRunning().begin(), T::AllRunning().end());
    for (const Ref<T>& one : all) {
        if (one && one->Running()) {
            function(*one);
        }
    }
}

} // namespace

void AnimationWork::Advance(float seconds) {
    ForEachRunning<Animator>([&](Animator& animator) { animator.Advance(seconds); });
    ForEachRunning<ClipPlayer>([&](ClipPlayer& player) { player.Advance(seconds); });
}

} // namespace engine
