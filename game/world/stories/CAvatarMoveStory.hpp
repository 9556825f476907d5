// The hero runs to a point (PointDirect), or turns to face it. Without a time he is there at once. The second argument
// says which.
#pragma once

#include "game/world/stories/CBaseStory.hpp"

namespace game {

class CAvatarMoveStory final : public CBaseStory {
public:
    CAvatarMoveStory() : CBaseStory(eCameraStoryType::AVATAR_MOVE) {}
    void Init(const SceneStoryContent& info) override;

private:
    void Enter() override;
    void ForUpdate() override;
    void Leave() override;

    enum Behave : int32_t { Run = 1, Turn = 2 };
    bool Shall(Behave behave) const { return Number(1) == behave; }
    void RunThere() const;
    void PutThere() const;
    static void Play(const char* action);

    engine::Quaternion m_rotation = engine::NoRotation; // that he turns to
    float m_rotationSpeed = 0;                          // degrees a second
};

} // namespace game
