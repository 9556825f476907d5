// The hero's new level, in large figures over whatever is open. It goes by itself.
#pragma once

#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <array>

namespace game {

class LevelUpMediator : public BannerMediator, public SingletonObject<LevelUpMediator> {
public:
    LevelUpMediator() : BannerMediator("panel_ui_levelup", Turn::Level) {}

    void ShowLevelUp();                // nothing more while it is there
    void Forget() { m_isNew = false; } // the hero has left

    void UpdatePanel() override;
    void Close(CButton* source = nullptr) override;

private:
    bool HasNews() const override { return m_isNew; }
    float Covers() const override { return 136; }
    void ShowFigures(const std::string& level);
    void ShowCaption(bool show);

    std::array<Bound<CSprite>, 3> mLevel{
        Bound<CSprite>(this, "(Sprite)num1"), {this, "(Sprite)num2"}, {this, "(Sprite)num3"}};
    Bound<CLabel> lab_points{this, "(Label)points"};
    bool m_isNew = false;
    uint32_t m_captionCall = 0;
    uint32_t m_closeCall = 0;
};

} // namespace game
