// Hits in a row: shown from the third on, for as long as the row holds.
#pragma once

#include "game/core/time/FightClock.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <array>

namespace game {

class ComboCounter : public WidgetHolder {
public:
    explicit ComboCounter(CPanel& panel);

    void CreateComboWord(int32_t combo);
    void OnComboBreakFinish(); // it fades
    void Hide();
    void Update(); // every frame

private:
    engine::Object* Block() const;

    Bound<CSprite> comboTitle{this, "(Sprite)combotitle"};
    Bound<CSprite> m_csComFloor{this, "(Sprite)combfloor"};
    std::array<std::unique_ptr<Bound<CSprite>>, 4> comboSprites; // digits, the highest first
    FightTimer m_tCombo_Timer;
};

} // namespace game
