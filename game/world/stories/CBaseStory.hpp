// One kind of step of a story. There is one object of each kind, which plays one row (SceneStoryContent) after another:
// it waits for the row's delay, enters, runs until the row's time has passed or until it ends by itself, and leaves.
// Each of these changes takes a frame.
#pragma once

#include "engine/base/Text.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"

#include <memory>

namespace game {

enum class eBaseEffectState { NONE, WAIT, ENTER, UPDATE, LEAVE }; // NONE: it rests

class CBaseStory : public engine::Referable {
public:
    eCameraStoryType::Value GetStoryType() const { return m_type; }
    bool IsRunning() const { return m_state != eBaseEffectState::NONE; }

    virtual void Init(const SceneStoryContent& info); // instead of the row that it plays
    void Update();                                    // once a frame
    virtual void Reset();                             // the story is over, whatever it was doing

protected:
    explicit CBaseStory(eCameraStoryType::Value type) : m_type(type) {}

    virtual bool IsReady() const { return true; } // to enter, once the delay has passed
    virtual void Enter() {}
    virtual void ForUpdate() {}
    virtual void Leave() {}

    void End();        // by itself: leaves with the next frame
    void EndIfOpen() { // the same, if the row leaves its length to it
        if (IsOpenEnded()) {
            End();
        }
    }

    // --- the row ---

    const SceneStoryContent& Row() const { return *m_info; }
    int32_t Number(size_t place) const { return engine::ParseInt32(Argument(place)).value_or(0); }
    std::string Argument(size_t place) const; // empty when there is none
    bool IsDirect() const { return m_info->LastTime == 0; }
    bool IsOpenEnded() const { return m_info->LastTime < 0; }
    float AnimationTime() const; // of what moves in it: a little shorter than the step

    // --- whom stories are about ---

    static engine::Object* Hero();      // in the town, or in battle; nullptr while it is not there
    static engine::Object* CameraObj(); // hangs in the rig that follows the hero
    static engine::Object* Rig();
    static const void* LockObject(); // names the stories to the camera
    static void FollowHero(eCAMERAFOLLOW follow);

private:
    void SetState(eBaseEffectState state);

    const eCameraStoryType::Value m_type;
    std::shared_ptr<const SceneStoryContent> m_info;
    eBaseEffectState m_state = eBaseEffectState::NONE;
    double m_startTime = 0; // of the present state
};

} // namespace game
