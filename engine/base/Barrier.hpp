// The one place where exceptions end: every hook, callback and repeat runs behind the barrier. What escapes is logged
// with its trace, and the frame goes on.
#pragma once

#include <string>
#include <utility>

namespace engine {

namespace Barrier {
void ReportEscaped() noexcept; // called in a catch block
} // namespace Barrier

// False when something escaped.
template <class Function>
bool Guarded(Function&& function) {
    try {
        std::forward<Function>(function)();
        return true;
    } catch (...) {
        Barrier::ReportEscaped();
        return false;
    }
}

} // namespace engine
