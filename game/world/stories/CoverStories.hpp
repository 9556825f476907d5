// Steps that lay something over the whole picture. The first argument says whether it comes (1) or goes (0). What has
// come stays until a later step lets it go, or the story is over.
#pragma once

#include "game/world/stories/CBaseStory.hpp"

namespace engine {
class Material;
}

namespace game {

class CObject;

// A colour: PointDirect, with red, green and blue of 0 to 1.
class CAnimatonStory final : public CBaseStory {
public:
    CAnimatonStory() : CBaseStory(eCameraStoryType::ANIMATION) {}
    void Reset() override;

private:
    void Enter() override;
    void ForUpdate() override;
    void Leave() override;
    void Show(float alpha);
    bool Comes() const { return Number(0) != 0; }

    engine::Ref<engine::Object> m_alphaObj; // made when it is needed first; goes with its camera
    float m_alpha = 0;
};

// Night clouds. The second argument is how much of the world they let through, 0 to 1.
class CFishEyeStory final : public CBaseStory {
public:
    CFishEyeStory();
    ~CFishEyeStory() override;
    void Init(const SceneStoryContent& info) override;
    void Reset() override;

private:
    bool IsReady() const override; // when the clouds are there, or there are none
    void Enter() override;
    void ForUpdate() override;
    void Leave() override;
    void Show(float subtract);
    bool Comes() const { return Number(0) != 0; }
    float Target() const { return engine::ParseFloat(Argument(1)).value_or(0); }

    std::unique_ptr<CObject> m_fisheyeObject;
    bool m_loading = false;
    float m_currentVal = 1; // 1: nothing is covered
};

} // namespace game
