/*
 * Wraps a name in colour tags, with the colour Common gives for its quality.
 */
#include "game/ui/TextColors.hpp"

#include "game/core/Common.hpp"
#include "game/ui/UITool.hpp"

namespace game {

std::string InQualityColor(const std::string& name, uint8_t quality) {
    return UITool::GetColorString(name, Common::GetQualityColor(quality));
}

} // namespace game
