/*
 * Keeps a picture in memory until the device first needs it, then uploads it and lets the pixels
 * go. Whether pixels are left therefore decides where ReplacePart writes. Replace starts the cycle
 * again with a new picture and an empty device object.
 */
#include "engine/render/Texture.hpp"

#include "engine/render/Device.hpp"
#include "engine/render/Painter.hpp"

namespace engine {

namespace {

// Also keeps the byte count in Read within an int: 8192 * 8192 * 4 is 268435456.
constexpr int LargestSide = 8192;

const AssetKind textures("texture", &Texture::Read);

} // namespace

Texture::Texture(int width, int height) : m_width(width), m_height(height), m_image{width, height, {}} {}

Texture::Texture(Image image, Filter filter, Wrap wrap) : m_filter(filter), m_wrap(wrap) {
    Replace(std::move(image));
}

void Texture::Replace(Image image) {
    m_width = image.width;
    m_height = image.height;
    m_image = std::move(image);
    m_onDevice = DeviceObject();
}

void Texture::ReplacePart(int x, int y, const Image& part) {
    if (!m_image.pixels.empty()) {
        m_image.Put(x, y, part);
    } else {
        // The texture's corner lies at (-x, -y) in the part. With x = -3 the part is cut from its
        // column 3 on and written from column 0.
        Device::WritePart(m_onDevice, std::max(x, 0), std::max(y, 0), part.Part(-x, -y, m_width, m_height), m_filter);
    }
}

const DeviceObject& Texture::OnDevice() {
    // Without a running device the pixels stay, and a later call tries again.
    if (!m_onDevice && Device::Running()) {
        m_onDevice = Device::MakeTexture(m_image, m_filter, m_wrap);
        // Only the pixels go; the image keeps its width and height.
        m_image.pixels = Bytes();
    }
    return m_onDevice;
}

Ref<Asset> Texture::Read(ByteReader& bytes, AssetLinks&) {
    const Filter filter = bytes.Get<Filter>();
    const Wrap wrap = bytes.Get<Wrap>();
    Image image;
    image.width = bytes.Get<uint16_t>();
    image.height = bytes.Get<uint16_t>();
    const std::span<const uint8_t> pixels = bytes.GetRaw(bytes.GetCount());
    // The enums come as raw bytes and may hold any number. Four bytes a pixel: 2 by 2 needs
    // exactly 16.
    const bool whole = image.width > 0 && image.height > 0 && image.width <= LargestSide &&
                       image.height <= LargestSide && filter <= Filter::SmoothSmaller && wrap <= Wrap::Repeat &&
                       pixels.size() == static_cast<size_t>(image.width * image.height * 4);
    // When nothing is shown, the pixels are checked but not kept; the texture still knows its
    // size.
    if (whole && Painter::GetMode() != Painter::Mode::Unseen) {
        image.pixels.assign(pixels.begin(), pixels.end());
    }
    return whole ? MakeShared<Texture>(std::move(image), filter, wrap) : Ref<Texture>();
}

Bytes Texture::Write(const Image& image, Filter filter, Wrap wrap) {
    ByteWriter writer;
    writer.Put(filter);
    writer.Put(wrap);
    writer.Put(static_cast<uint16_t>(image.width));
    writer.Put(static_cast<uint16_t>(image.height));
    writer.PutList(image.pixels);
    return writer.Take();
}

const Ref<Texture>& Texture::White() {
    static const Ref<Texture> white = MakeShared<Texture>(Image::Plain(1, 1, {}));
    return white;
}

} // namespace engine
