// Parts of a text in the colours that mean the same on every screen. All but the last join their parts.
#pragma once

#include "engine/base/Text.hpp"

#include <cstdint>

namespace game {

// Enough, won, better.
template <typename... Parts>
std::string InGreen(const Parts&... parts) {
    return engine::Concat("[22ff22]", parts..., "[-]");
}

inline std::string MaxMark() { // of what grows no more
    return InGreen("(max)");
}

// Too little, lost, worse.
template <typename... Parts>
std::string InRed(const Parts&... parts) {
    return engine::Concat("[ff2222]", parts..., "[-]");
}

template <typename... Parts>
std::string GreenOrRed(bool isGood, const Parts&... parts) {
    return isGood ? InGreen(parts...) : InRed(parts...);
}

std::string InQualityColor(const std::string& name, uint8_t quality); // eItemQuality

} // namespace game
