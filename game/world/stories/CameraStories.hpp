// Steps that move the camera. Without a time they do so at once.
#pragma once

#include "game/world/stories/CBaseStory.hpp"

namespace game {

// To a point (PointDirect), or back to the hero. Argument: 1 goes back.
class CMoveStory final : public CBaseStory {
public:
    CMoveStory() : CBaseStory(eCameraStoryType::MOVE) {}
    void Init(const SceneStoryContent& info) override;
    void Reset() override;

private:
    void Enter() override;
    void Leave() override;
    static void Stop();
    bool GoesBack() const { return Number(0) != 0; }
};

// By PointDirect along each axis, less and less.
class CShakeStory final : public CBaseStory {
public:
    CShakeStory() : CBaseStory(eCameraStoryType::SHAKE) {}

private:
    void Enter() override;
};

// To angles in the world (PointDirect), or back to where its rig looks. Argument: 1 turns back.
class CRotationStory final : public CBaseStory {
public:
    CRotationStory() : CBaseStory(eCameraStoryType::ROTATE) {}
    void Init(const SceneStoryContent& info) override;

private:
    void ForUpdate() override;
    void Leave() override;

    engine::Quaternion m_rotation = engine::NoRotation; // that it turns to
    float m_rotatMax = 0;                               // degrees a second
};

} // namespace game
