// A texture from one picture. Options: scale=2 (pixels a unit of an SVG), repeat, sharp, far (with smaller copies for
// things seen from afar).
#include "engine/render/Texture.hpp"
#include "tools/content/Picture.hpp"

namespace content {

namespace {

const SourceKind textures("texture", [](Source& source) {
    using engine::Filter;
    const engine::Image image = ReadPicture(source, source.GetPath(), source.Number("scale", PixelsPerUnit));
    const Filter filter = source.Has("sharp") ? Filter::Sharp : source.Has("far") ? Filter::SmoothSmaller : Filter::Smooth;
    const engine::Wrap wrap = source.Has("repeat") ? engine::Wrap::Repeat : engine::Wrap::Clamp;
    source.Add("texture", engine::Texture::Write(image, filter, wrap));
});

} // namespace

} // namespace content
