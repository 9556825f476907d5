// Pictures as people's tools write them: PNG and JPEG are taken as they are, SVG is drawn.
#pragma once

#include "engine/render/Image.hpp"
#include "tools/content/SourceKind.hpp"

#include <span>

namespace content {

constexpr float PixelsPerUnit = 2; // a unit is 1/768 of the screen's height, so pictures are crisp at 1536 pixels

bool IsPicture(const std::string& file);
// `scale`: pixels a unit of an SVG. Throws a Fault when it cannot be read.
engine::Image ReadPicture(Source& source, const std::string& file, float scale);
engine::Image DecodePicture(const std::string& file, std::span<const uint8_t> bytes); // PNG or JPEG
engine::Image DrawSvg(Source& source, const std::string& file, const std::string& svg, float scale);

} // namespace content
