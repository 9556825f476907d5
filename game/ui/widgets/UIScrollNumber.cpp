/*
 * Rolls the numbers in a label from what it shows to new ones. StartScroll reads the text back
 * into one Number for each part between slashes and sets the speeds; OnUpdate then steps them and
 * rewrites the whole text until all have arrived. An m_count of 0 means that nothing rolls.
 */
#include "game/ui/widgets/UIScrollNumber.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Label.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

int32_t UIScrollNumber::Number::Shown() const {
    return engine::ToInt32(std::round(value));
}

bool UIScrollNumber::Number::Step(float seconds) {
    const double step = speed * seconds;
    // Clamped to the target, so that value meets it exactly and the comparison below can end the
    // roll.
    value = value < target ? std::min(value + step, target) : std::max(value - step, target);
    return value != target;
}

namespace {

// 128,400
std::string Grouped(int32_t number) {
    std::string text = engine::ToText(number);
    // The limit of 1 leaves room for a minus: -123 starts at place 1 and stays as it is, -1234
    // starts at 2 and becomes -1,234.
    for (std::ptrdiff_t place = std::ssize(text) - 3; place > (number < 0 ? 1 : 0); place -= 3) {
        text.insert(static_cast<size_t>(place), 1, ',');
    }
    return text;
}

int32_t Read(std::string_view text) {
    std::string digits(text);
    std::erase(digits, ',');
    return engine::ParseInt32(digits).value_or(0);
}

} // namespace

void UIScrollNumber::StartScroll(int32_t fristnumber, int32_t secondnumer) {
    m_label = GetObject().Get<engine::Label>();
    // Whatever returns early below also stops a roll that was under way.
    m_count = 0;
    if (!m_label) {
        return;
    }
    if (m_label->Text().empty()) {
        MyLog::LogError("current label's text is null!");
        return;
    }
    const std::vector<std::string_view> shown = engine::Split(m_label->Text(), '/');
    if (shown.size() > m_numbers.size()) {
        return;
    }
    const int32_t targets[] = {fristnumber, secondnumer};
    for (const std::string_view text : shown) {
        Number& number = m_numbers[m_count];
        number.value = Read(text);
        number.target = targets[m_count];
        // Both numbers arrive together, however far each has to go: from 100 to 400 in 2 seconds
        // is 150 a second. The lower bound avoids a division by 0.
        number.speed = std::abs(number.target - number.value) / std::max(time, 0.001f);
        ++m_count;
    }
}

void UIScrollNumber::OnUpdate() {
    if (m_count == 0 || !m_label) {
        return;
    }
    bool rolls = false;
    std::string text;
    for (size_t i = 0; i < m_count; ++i) {
        rolls |= m_numbers[i].Step(engine::Clock::Delta());
        text += engine::Concat(i > 0 ? "/" : "", Grouped(m_numbers[i].Shown()));
    }
    m_label->SetText(text);
    if (!rolls) {
        m_count = 0;
    }
}

} // namespace game
