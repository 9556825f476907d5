// Stories: people talk, walk and turn, the camera moves, screens wait. A story is a chain of steps (SceneStoryContent).
// Each names those that start when it ends, several at once if it likes. The first one is of the kind INIT; the story
// is over with a step that says so, or when none is left.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/world/stories/CBaseStory.hpp"

#include <functional>
#include <memory>
#include <vector>

namespace game {

class CInitStory;

class CStoryManage : public SingletonObject<CStoryManage> {
public:
    CStoryManage();

    // Answers whether the story begins: one at a time does. Only then `over` is called when it ends.
    bool SetInitStoryEffect(int32_t initStoryID, std::function<void()> over);
    bool IsInStory() const { return m_isInGameStory; }
    void Update();   // once a frame
    void BreakOff(); // its place goes: nobody is told

    void StepOver(const SceneStoryContent& step); // told by one that has left

private:
    bool NextStory(int32_t effectID);
    void End();

    std::vector<std::unique_ptr<CBaseStory>> m_CameraStoryDict; // one of each kind, in the order of their turns
    CInitStory* m_init = nullptr;                               // the first of them
    bool m_isInGameStory = false;
    std::function<void()> m_callback;
};

} // namespace game
