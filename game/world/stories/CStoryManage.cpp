/*
 * Starts, links and ends stories. SetInitStoryEffect checks the first row and hands it to
 * NextStory, which finds the step of its kind and gives it the row. Update then drives the steps;
 * one that has left calls StepOver from within that loop, which starts its followers or ends the
 * story. End restores the scene, resets the steps and only then calls back.
 */
#include "game/world/stories/CStoryManage.hpp"

#include "engine/base/Text.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/world/stories/CAvatarMoveStory.hpp"
#include "game/world/stories/CInitStory.hpp"
#include "game/world/stories/CTalkStory.hpp"
#include "game/world/stories/CameraStories.hpp"
#include "game/world/stories/CoverStories.hpp"
#include "game/world/stories/NpcStories.hpp"

namespace game {

CStoryManage::CStoryManage() {
    auto init = std::make_unique<CInitStory>();
    // The list owns the step for as long as this object lives, so the plain pointer stays valid.
    m_init = init.get();
    m_CameraStoryDict.push_back(std::move(init));
    m_CameraStoryDict.push_back(std::make_unique<CMoveStory>());
    m_CameraStoryDict.push_back(std::make_unique<CShakeStory>());
    m_CameraStoryDict.push_back(std::make_unique<CRotationStory>());
    m_CameraStoryDict.push_back(std::make_unique<CAnimatonStory>());
    m_CameraStoryDict.push_back(std::make_unique<CTalkStory>());
    m_CameraStoryDict.push_back(std::make_unique<CAvatarMoveStory>());
    m_CameraStoryDict.push_back(std::make_unique<CFishEyeStory>());
    m_CameraStoryDict.push_back(std::make_unique<NpcAnimationStory>());
    m_CameraStoryDict.push_back(std::make_unique<NpcMoveStory>());
    m_CameraStoryDict.push_back(std::make_unique<NpcParticleStory>());
}

bool CStoryManage::SetInitStoryEffect(int32_t initStoryID, std::function<void()> over) {
    if (initStoryID == 0) {
        return false;
    }
    if (IsInStory()) {
        MyLog::LogError(
            engine::Concat("CStoryManage SetInitStoryEffect fail : story is runing. Be in story is : ", initStoryID));
        return false;
    }
    const SceneStoryContent* const first = HolderManager::m_SceneStoryHolder.GetStaticInfo(initStoryID);
    // A missing row passes here, since NextStory logs it and refuses.
    if (first && first->StoryType != eCameraStoryType::INIT) {
        MyLog::LogError(engine::Concat("CStoryManage SetInitStoryEffect: no story begins with ", initStoryID));
        return false;
    }
    if (!CCamera::GetInst().GetCameraObj() || !NextStory(initStoryID)) {
        return false;
    }
    m_isInGameStory = true;
    m_callback = std::move(over);
    return true;
}

bool CStoryManage::NextStory(int32_t effectID) {
    const SceneStoryContent* const row = HolderManager::m_SceneStoryHolder.GetStaticInfo(effectID);
    if (!row) {
        MyLog::LogError(
            engine::Concat("CStoryManage NextStory SceneStoryContent is null , current loading story ID = ", effectID));
        return false;
    }
    const auto step = std::ranges::find(m_CameraStoryDict, eCameraStoryType::Value(row->StoryType),
                                        [](const auto& each) { return each->GetStoryType(); });
    if (step == m_CameraStoryDict.end()) {
        MyLog::LogError(engine::Concat(
            "CStoryManage NextStory can not find CBaseStory in registe list. current loading story ID = ", effectID));
        return false;
    }
    (*step)->Init(*row);
    return true;
}

void CStoryManage::Update() {
    for (const auto& step : m_CameraStoryDict) {
        // A follower further down the list has its first Update in this same frame, one higher up
        // in the next.
        step->Update();
    }
}

void CStoryManage::StepOver(const SceneStoryContent& step) {
    if (!step.EndStory) {
        for (const int32_t next : step.NextStoryEffect) {
            if (next != 0) {
                NextStory(next);
            }
        }
    }
    // Steps that still wait for their delay count as running, so of two branches the longer one
    // ends the story. If no follower can be started and nothing else runs, the story ends here as
    // well and does not hang.
    if (step.EndStory || std::ranges::none_of(m_CameraStoryDict, &CBaseStory::IsRunning)) {
        End();
    }
}

void CStoryManage::End() {
    // Taken out first, because BreakOff clears m_callback. By the time it is called the story is
    // over, so it may start another one.
    const std::function<void()> over = std::exchange(m_callback, {});
    m_init->Undo();
    BreakOff();
    if (over) {
        over();
    }
}

void CStoryManage::BreakOff() {
    // Without a story nothing is touched, the camera's lock included, so a second call does no
    // harm to it.
    if (!std::exchange(m_isInGameStory, false)) {
        return;
    }
    m_callback = {};
    for (const auto& step : m_CameraStoryDict) {
        step->Reset();
    }
    CCamera::GetInst().Unlock();
}

} // namespace game
