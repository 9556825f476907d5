// A slider that a finger can set. No key of a layout makes one.
#pragma once

#include "engine/ui/ProgressBar.hpp"
#include "game/ui/widgets/CElementBase.hpp"

namespace game {

class CSlider final : public CElementBase {
public:
    void SetValueChange(Handler<CSlider&, float> onValueChange);
    void ForceUpdate(); // redraws it at once
    engine::Slider* MySlider() const { return Component(m_uiSlider); }

private:
    mutable engine::Ref<engine::Slider> m_uiSlider;
};

} // namespace game
