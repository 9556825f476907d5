// Pictures for drawing. Texture coordinate v = 0 is the bottom row.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"
#include "engine/render/DeviceObject.hpp"

#include <cstdint>
#include <string>

namespace engine {

enum class Filter : uint8_t { Sharp, Smooth, SmoothSmaller }; // the last one keeps smaller copies for far things
enum class Wrap : uint8_t { Clamp, Repeat };

// Pixels as red, green, blue, alpha bytes, bottom row first.
struct Image {
    int width = 0;
    int height = 0;
    Bytes pixels;

    static Image Plain(int width, int height, Color color);
    Color At(int x, int y) const;                                  // outside the picture: all 0
    void Put(int x, int y, const Image& part);                     // what sticks out is left out
    Image Part(int x, int y, int partWidth, int partHeight) const; // cut off at the edges
    bool SavePng(const std::string& file) const;                   // without alpha, as a window shows it

private:
    size_t Place(int x, int y) const;
};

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
