/*
 * Shows a growing part of m_text on the label, by the real clock. Type sets the start, OnUpdate
 * moves m_offset on, and ShowAll puts up the whole text and empties m_text, which ends the typing.
 */
#include "game/ui/widgets/TypeWriteEffectExtend.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Label.hpp"

namespace game {

void TypeWriteEffectExtend::Type(std::string text) {
    m_text = std::move(text);
    m_offset = 0;
    m_nextChar = engine::Clock::RealTime();
    m_label = GetObject().Get<engine::Label>();
    if (m_label) {
        m_label->SetText("");
    }
}

void TypeWriteEffectExtend::ShowAll() {
    if (m_label && IsTyping()) {
        m_label->SetText(std::exchange(m_text, {}));
    }
}

void TypeWriteEffectExtend::OnUpdate() {
    const double now = engine::Clock::RealTime();
    if (!IsTyping() || now < m_nextChar) {
        return;
    }
    // Catches up on all letters due since the last frame: at 120 a second and 30 frames, about
    // four.
    while (IsTyping() && now >= m_nextChar) {
        // Tags are passed over whole and take no time.
        while (engine::ReadTag(m_text, m_offset)) {
        }
        if (m_offset >= m_text.size()) {
            ShowAll();
            return;
        }
        const char32_t letter = engine::NextCharacter(m_text, m_offset);
        const bool rests = letter == '\n' || letter == '!' || letter == '.' || letter == '?';
        m_nextChar += (rests ? 4.0 : 1.0) / std::max(charsPerSecond, 1);
    }
    if (m_label) {
        m_label->SetText(m_text.substr(0, m_offset));
    }
}

} // namespace game
