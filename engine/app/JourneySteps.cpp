// The steps of a journey that know window and widgets; Journey.hpp tells what they do.
#include "engine/app/Journey.hpp"
#include "engine/app/Window.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Label.hpp"
#include "engine/ui/PopupList.hpp"
#include "engine/ui/ProgressBar.hpp"
#include "engine/ui/TextInput.hpp"
#include "engine/ui/Toggle.hpp"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

namespace {

// Two words, the second one with all that follows.
std::pair<std::string, std::string> SplitAt(char separator, const std::string& text) {
    // Only the first separator counts: "(Label)title New game" gives "(Label)title" and "New
    // game". So the first part cannot contain one, but the second can.
    const size_t place = text.find(separator);
    if (place == text.npos) {
        throw std::runtime_error(Concat("\"", text, "\" lacks a second part"));
    }
    return {text.substr(0, place), std::string(Trimmed(text.substr(place + 1)))};
}

// The first kind that fits decides. Labels come last because other widgets may have one below
// them: a toggle answers "on" and not its caption.
std::string ValueOf(const Object& object) {
    if (const auto* const toggle = object.Get<Toggle>()) {
        return toggle->Value() ? "on" : "off";
    }
    if (const auto* const bar = object.Get<ProgressBar>()) {
        // Two decimals, so that a journey can name the value: 0.3333 is compared as 0.33.
        return Concat(std::round(bar->Value() * 100) / 100);
    }
    if (const auto* const input = object.Get<TextInput>()) {
        return input->Value();
    }
    if (const auto* const list = object.Get<PopupList>()) {
        return list->Value();
    }
    const auto* const label = object.GetBelow<Label>(Object::Find::Active);
    return label ? label->Text() : std::string();
}

bool Shows(const std::string& keyAndValue) {
    const auto [key, value] = SplitAt(' ', keyAndValue);
    for (const Component* const component : Scene::GetAll<Component>()) {
        if (IsCalled(component->GetObject(), key) && ValueOf(component->GetObject()) == value) {
            return true;
        }
    }
    return false;
}

// The whole text has to be equal; unlike "expect", a part of it is not enough.
bool Says(const std::string& text) {
    return std::ranges::any_of(Scene::GetAll<Label>(),
                               [&](const Label* label) { return label->Running() && label->Text() == text; });
}

bool Resize(const std::string& size) {
    const auto [width, height] = SplitAt('x', size);
    Window::Resize(ParseInt32(width).value_or(0), ParseInt32(height).value_or(0));
    return true;
}

bool ChangeWindow(const std::string& changes) {
    // In the order of Window::Change, since the place in this list is cast to it: "left" is number
    // 2, for which Pretend sends the loss of focus.
    constexpr std::string_view Known[] = {"minimised", "restored", "left", "entered"};
    for (const std::string_view change : Split(changes, ' ')) {
        const auto found = std::ranges::find(Known, change);
        if (found == std::end(Known)) {
            throw std::runtime_error(Concat("a window cannot be ", change));
        }
        Window::Pretend(static_cast<Window::Change>(found - Known));
    }
    return true;
}

// Runs before main, which works because the table of steps is made on first use. Nothing outside
// can refer to this file's names, so a linker may drop it from a static library unless told to
// keep it.
[[maybe_unused]] const bool added = [] {
    Journey::AddStep("shows", Shows);
    Journey::AddStep("says", Says);
    Journey::AddStep("resize", Resize);
    Journey::AddStep("window", ChangeWindow);
    return true;
}();

} // namespace

} // namespace engine
