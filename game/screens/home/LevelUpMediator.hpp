// The hero's new level, in large figures over whatever is open. It goes by itself.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <array>

namespace game {

class LevelUpMediator : public BaseMediator, public SingletonObject<LevelUpMediator> {
public:
    LevelUpMediator() : BaseMediator("panel_ui_levelup") {}

    void UpdatePanel() override;
    void Close(CButton* source = nullptr) override;

private:
    void ShowFigures(const std::string& level);
    void ShowCaption(bool show);

    std::array<Bound<CSprite>, 3> mLevel{Bound<CSprite>(this, "(Sprite)num1"), {this, "(Sprite)num2"}, {this, "(Sprite)num3"}};
    uint32_t m_captionCall = 0;
    uint32_t m_closeCall = 0;
};

} // namespace game
