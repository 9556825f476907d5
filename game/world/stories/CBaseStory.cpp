/*
 * Drives a step of a story through its states and gives the steps their common tools: the row's
 * arguments, the hero, the camera and its rig. Init puts the step into WAIT, and from then on each
 * Update looks at one state, does its work and moves on when it is time. The start time is set
 * anew with each change of state, so delay and length are counted apart. A step that has left
 * hands its row to CStoryManage, which starts what follows.
 */
#include "game/world/stories/CBaseStory.hpp"

#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/GameState.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/CPlayer.hpp"

namespace game {

using engine::Object;

void CBaseStory::Init(const SceneStoryContent& info) {
    m_info = HolderManager::m_SceneStoryHolder.Keep(&info);
    SetState(eBaseEffectState::WAIT);
}

void CBaseStory::Update() {
    const double elapsed = engine::Clock::GameTime() - m_startTime;
    switch (m_state) {
    case eBaseEffectState::NONE:
        break;
    case eBaseEffectState::WAIT:
        if (elapsed >= m_info->DelayTime && IsReady()) {
            SetState(eBaseEffectState::ENTER);
        }
        break;
    case eBaseEffectState::ENTER:
        // The state changes before Enter is called, so that a step which calls End in its Enter
        // stays in LEAVE.
        SetState(eBaseEffectState::UPDATE);
        TriggerManager::GetInst().ActiveTriggers(m_info->Triggers);
        Enter();
        break;
    case eBaseEffectState::UPDATE:
        ForUpdate();
        if (!IsOpenEnded() && elapsed >= m_info->LastTime) {
            End();
        }
        break;
    case eBaseEffectState::LEAVE: {
        Leave();
        // The step must rest before StepOver, which looks for steps still running and may call
        // Init on this very object.
        SetState(eBaseEffectState::NONE);
        const std::shared_ptr<const SceneStoryContent> row = m_info; // it may start with the next one at once
        CStoryManage::GetInst().StepOver(*row);
        break;
    }
    }
}

void CBaseStory::Reset() {
    SetState(eBaseEffectState::NONE);
}

void CBaseStory::End() {
    // Without this test a late call, say from an animation's callback, would make a resting step
    // leave once more.
    if (IsRunning()) {
        SetState(eBaseEffectState::LEAVE);
    }
}

void CBaseStory::SetState(eBaseEffectState state) {
    m_state = state;
    m_startTime = engine::Clock::GameTime();
}

// --- the row ---

std::string CBaseStory::Argument(size_t place) const {
    const StringList& arguments = m_info->ExtraArgToSingleList;
    return place < arguments.size() ? arguments[place] : "";
}

float CBaseStory::AnimationTime() const {
    // The rest lets a movement finish before its step does: a LastTime of 2 gives 1.9. One of 0.05
    // gives 0.001, so the result can be divided by. A negative one gives its size: -3 gives 3.
    constexpr float Rest = 0.1f, Shortest = 0.001f;
    return IsOpenEnded() ? -m_info->LastTime : std::max(m_info->LastTime - Rest, Shortest);
}

// --- whom stories are about ---

Object* CBaseStory::Hero() {
    return GetCurrentState() == eGameState::Battle ? Avatar::GetInst().Body().Model() : CPlayer::GetInst().Model();
}

Object* CBaseStory::CameraObj() {
    return CCamera::GetInst().GetCameraObj();
}

Object* CBaseStory::Rig() {
    const Object* const camera = CameraObj();
    return camera ? camera->Parent() : nullptr;
}

const void* CBaseStory::LockObject() {
    return &CStoryManage::GetInst();
}

void CBaseStory::FollowHero(eCAMERAFOLLOW follow) {
    CCamera& camera = CCamera::GetInst();
    Object* const target = GetCurrentState() == eGameState::Battle ? Hero() : CPlayer::GetInst().InSight();
    camera.SetCameraEffect(camera.CameraID(), LockObject(), {},
                           {.target = target, .follow = follow, .effectTimeScale = false, .setFOV = false});
}

} // namespace game
