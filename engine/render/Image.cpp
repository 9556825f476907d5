/*
 * Handles pictures as plain rows of four bytes a pixel. Place turns a column and row into a byte
 * offset without checking them, so the methods that call it keep to the picture first, and Part
 * and Put then copy whole rows at once. Put relies on Part for its cutting, and SavePng turns the
 * rows over for the file.
 */
#include "engine/render/Image.hpp"

#include <cstring>

#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace engine {

namespace {
constexpr int PixelBytes = 4;
}

Image Image::Plain(int width, int height, Color color) {
    Image image{width, height, Bytes(static_cast<size_t>(width) * static_cast<size_t>(height) * PixelBytes)};
    const uint32_t pixel = color.ToBytes();
    // A pixel of 0 needs no loop: this counts on new Bytes being 0 already.
    for (size_t i = 0; pixel != 0 && i < image.pixels.size(); i += PixelBytes) {
        std::memcpy(&image.pixels[i], &pixel, PixelBytes);
    }
    return image;
}

size_t Image::Place(int x, int y) const {
    return (static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)) * PixelBytes;
}

Color Image::At(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) {
        return {0, 0, 0, 0};
    }
    const uint8_t* const pixel = &pixels[Place(x, y)];
    return Color::FromBytes(pixel[0], pixel[1], pixel[2], pixel[3]);
}

Image Image::Part(int x, int y, int partWidth, int partHeight) const {
    // In a picture 10 wide, x = -2 and a width of 5 give the columns 0 to 2: the part comes out 3
    // wide, not padded to 5.
    const int left = std::max(x, 0), bottom = std::max(y, 0);
    const int right = std::min(x + partWidth, width), top = std::min(y + partHeight, height);
    if (left >= right || bottom >= top) {
        return {};
    }
    Image part = Plain(right - left, top - bottom, {0, 0, 0, 0});
    for (int row = 0; row < part.height; ++row) {
        std::memcpy(&part.pixels[part.Place(0, row)], &pixels[Place(left, bottom + row)],
                    static_cast<size_t>(part.width) * PixelBytes);
    }
    return part;
}

void Image::Put(int x, int y, const Image& part) {
    // Seen from the part, this picture begins at (-x, -y). In a picture 10 wide, x = -3 keeps
    // columns 3 and 4 of a part 5 wide, and they land at column 0. Without overlap the height is 0
    // and the loop does nothing.
    const Image inside = part.Part(-x, -y, width, height);
    for (int row = 0; row < inside.height; ++row) {
        std::memcpy(&pixels[Place(std::max(x, 0), std::max(y, 0) + row)], &inside.pixels[inside.Place(0, row)],
                    static_cast<size_t>(inside.width) * PixelBytes);
    }
}

bool Image::SavePng(const std::string& file) const {
    Bytes rows; // red, green and blue, top row first
    rows.reserve(pixels.size() / PixelBytes * 3);
    for (int y = height - 1; y >= 0; --y) {
        for (int x = 0; x < width; ++x) {
            const uint8_t* const pixel = &pixels[Place(x, y)];
            rows.insert(rows.end(), pixel, pixel + 3);
        }
    }
    return width > 0 && height > 0 && stbi_write_png(file.c_str(), width, height, 3, rows.data(), width * 3) != 0;
}

} // namespace engine
