// What screens give to a widget to hear of its events. It may leave out arguments that it has no use for:
// SetClickDelegate([this] { Close(); }).
#pragma once

#include <functional>
#include <type_traits>
#include <utility>

namespace game {

template <class... Arguments>
class Handler {
public:
    Handler() = default;
    Handler(std::nullptr_t) {}
    template <class Function>
    requires(!std::is_same_v<std::decay_t<Function>, Handler>) Handler(Function function) {
        if constexpr (std::is_invocable_v<Function&, Arguments...>) {
            m_function = std::move(function);
        } else {
            m_function = [function = std::move(function)](Arguments...) mutable { function(); };
        }
    }

    explicit operator bool() const { return bool(m_function); }
    // Nothing happens without a function. It may be replaced while it runs.
    void operator()(Arguments... arguments) const {
        if (const std::function<void(Arguments...)> running = m_function) {
            running(arguments...);
        }
    }

private:
    std::function<void(Arguments...)> m_function;
};

} // namespace game
