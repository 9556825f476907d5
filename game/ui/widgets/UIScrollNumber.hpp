// On a label: rolls its number, or two with a "/" between them, to new ones within about a second of game time.
#pragma once

#include "engine/scene/Component.hpp"

#include <array>

namespace engine {
class Label;
}

namespace game {

class UIScrollNumber final : public engine::Component {
public:
    float time = 1; // seconds

    // From what the label shows now.
    void StartScroll(int32_t fristnumber, int32_t secondnumer = 0);

    void OnUpdate() override;

private:
    struct Number {
        double value = 0; // on its way
        double target = 0;
        double speed = 0; // a second
        int32_t Shown() const;
        bool Step(float seconds); // false once it has arrived
    };
    engine::Ref<engine::Label> m_label;
    std::array<Number, 2> m_numbers;
    size_t m_count = 0; // of those that roll
};

} // namespace game
