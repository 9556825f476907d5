// Pictures for drawing. Texture coordinate v = 0 is the bottom row.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"

#include <cstdint>
#include <vector>

namespace engine {

enum class Filter : uint8_t { Sharp, Smooth, SmoothSmaller }; // the last one keeps smaller copies for far things
enum class Wrap : uint8_t { Clamp, Repeat };

// Pixels as red, green, blue, alpha bytes, bottom row first.
struct Image {
    int width = 0;
    int height = 0;
    Bytes pixels;
};

class Texture : public Asset {
public:
    explicit Texture(Image image, Filter filter = Filter::Smooth, Wrap wrap = Wrap::Clamp);
    ~Texture() override;

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    void Replace(Image image);                       // any size
    void ReplacePart(int x, int y, const Image& part); // inside the picture; what sticks out is left out

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Image& image, Filter filter, Wrap wrap);

    static const Ref<Texture>& White();

    uint32_t DeviceId(); // for the render room only; uploads at first use

protected:
    Texture() = default;
    int m_width = 0;
    int m_height = 0;
    uint32_t m_deviceId = 0;

private:
    Image m_image; // until it is uploaded
    Filter m_filter = Filter::Smooth;
    Wrap m_wrap = Wrap::Clamp;
};

} // namespace engine
