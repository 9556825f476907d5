// What the core asks of floors above it. Whoever owns an operation fills its slot; until then nothing happens.
#pragma once

#include <functional>

namespace game {

enum class eLanguageType;

struct CorePort {
    // UIManager: the fonts, when the two languages are written with different ones.
    std::function<void(eLanguageType current, eLanguageType next)> ResetFont = [](eLanguageType, eLanguageType) {};
};

inline CorePort corePort;

} // namespace game
