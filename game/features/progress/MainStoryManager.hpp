// The main story: a chain of steps (MainStoryContent), each played at somebody of the town, or when the hero enters it.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>
#include <functional>

namespace game {

class MainStoryManager : public SingletonObject<MainStoryManager> {
public:
    // Plays the hero's next step if it belongs there and its conditions hold. True when a story began: `over` is called
    // when it ends. Otherwise it never is.
    bool CheckMainStory(int32_t homeNpcID, std::function<void()> over); // HomeNPCContent; 0: the town itself
    bool CheckStory(int32_t storyID, int32_t homeNpcID, std::function<void()> over);
    // Whether the hero's step is told there now. Whoever would only say again what he waits for does not count.
    bool GoesOnAt(int32_t homeNpcID) const;
};

} // namespace game
