// On a label: types a text out, letter by letter, resting at the ends of sentences. In real time.
#pragma once

#include "engine/scene/Component.hpp"

#include <string>

namespace engine {
class Label;
}

namespace game {

class TypeWriteEffectExtend final : public engine::Component {
public:
    int charsPerSecond = 120;

    void Type(std::string text);
    bool IsTyping() const { return !m_text.empty(); }
    void ShowAll();

    void OnUpdate() override;

private:
    engine::Ref<engine::Label> m_label;
    std::string m_text; // empty when all of it is shown
    size_t m_offset = 0;
    double m_nextChar = 0;
};

} // namespace game
