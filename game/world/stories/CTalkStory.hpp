// People talk: each touch of the screen, Space or Return shows the next line, and ends the talk after the last one.
// Arguments: first and last line (TalkContent), and how they are shown (eDialogType).
#pragma once

#include "game/world/stories/CBaseStory.hpp"

namespace game {

class CTalkStory final : public CBaseStory {
public:
    CTalkStory() : CBaseStory(eCameraStoryType::TALK) {}

private:
    bool IsReady() const override; // when the dialogue box is there
    void Enter() override;
    void ForUpdate() override;
    void Leave() override;
    void ShowText(int32_t id);
    bool IsAnswered() const; // the player has read the line

    int32_t m_currentID = 0;
    double m_shownAt = 0;
};

} // namespace game
