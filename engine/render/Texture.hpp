// Pictures for drawing. Texture coordinate v = 0 is the bottom row.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/render/DeviceObject.hpp"
#include "engine/render/Image.hpp"

#include <cstdint>

namespace engine {

enum class Filter : uint8_t { Sharp, Smooth, SmoothSmaller }; // the last one keeps smaller copies for far things
enum class Wrap : uint8_t { Clamp, Repeat };

class Texture : public Asset {
public:
    explicit Texture(Image image, Filter filter = Filter::Smooth, Wrap wrap = Wrap::Clamp);

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    const Image& Picture() const { return m_image; }   // its pixels only until it has been drawn
    void Replace(Image image);                         // any size
    void ReplacePart(int x, int y, const Image& part); // inside the picture; what sticks out is left out

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Image& image, Filter filter, Wrap wrap);

    static const Ref<Texture>& White(); // one pixel

    const DeviceObject& OnDevice(); // for the render room only; uploads at first use

protected:
    Texture(int width, int height); // transparent black

private:
    friend class Device;
    int m_width = 0;
    int m_height = 0;
    DeviceObject m_onDevice;
    Image m_image; // its pixels only until they are uploaded
    Filter m_filter = Filter::Smooth;
    Wrap m_wrap = Wrap::Clamp;
};

} // namespace engine
