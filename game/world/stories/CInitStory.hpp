// How every story begins: the camera listens to nobody else and tilts its lens, if it has one; fighters stand still,
// screens make way for the dialogue box. Argument: the story's music, or 0.
#pragma once

#include "game/world/stories/CBaseStory.hpp"

namespace game {

class CInitStory final : public CBaseStory {
public:
    CInitStory() : CBaseStory(eCameraStoryType::INIT) {}
    void Init(const SceneStoryContent& info) override;
    void Undo(); // all of it, at the story's end

private:
    void Enter() override;
    void PauseBattle(bool pause) const;

    int32_t m_oldMusicID = 0; // that the story's own has taken the place of
};

} // namespace game
