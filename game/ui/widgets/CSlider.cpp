/*
 * Passes a slider's value changes to a handler, along with the widget itself, and redraws the
 * slider on request; without a slider component nothing happens.
 */
#include "game/ui/widgets/CSlider.hpp"

namespace game {

void CSlider::SetValueChange(Handler<CSlider&, float> onValueChange) {
    if (engine::Slider* const slider = MySlider()) {
        slider->onChange.Add(*this, "",
                             [this, handler = std::move(onValueChange)] { handler(*this, MySlider()->Value()); });
    }
}

void CSlider::ForceUpdate() {
    if (engine::Slider* const slider = MySlider()) {
        slider->Redraw();
    }
}

} // namespace game
