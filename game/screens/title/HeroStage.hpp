// The small lit stage behind the hero choice: a box springs open, and a hero stands on the platform before it.
#pragma once

#include "game/core/objects/CObject.hpp"
#include "game/ui/widgets/UITweenControl.hpp"
#include "game/world/previews/AvatarLoading.hpp"

namespace game {

class HeroStage : public engine::Referable {
public:
    HeroStage();

    // Answers when it stands there, or when there is none. What is asked while it loads is passed over.
    void Load(std::function<void()> ready);
    bool IsThere() const; // loaded, and not let go
    void Release();

    void OpenBox(std::function<void()> opened); // and let the hero come then
    void CreateAvatar(int32_t heroID);          // PlayerContent; instead of the last one

private:
    void SetUp(engine::Object& stage);
    void ShowEffect(uint32_t particleID, engine::Object* parent, engine::Vector3 position, engine::Vector3 degrees,
                    engine::Vector3 scale);
    void AvatarLoadComplete();

    engine::Ref<engine::Object> cubeObject; // the box
    std::vector<std::unique_ptr<CObject>> m_effects;
    AvatarLoading avatarLoad;

    UITweenControl<engine::TweenPosition> twPosition;
    UITweenControl<engine::TweenScale> twScale;
    UITweenControl<engine::TweenRotation> twRotation;
};

} // namespace game
