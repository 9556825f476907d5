// A picture in memory: red, green, blue and alpha bytes, the bottom row first.
#pragma once

#include "engine/base/Bytes.hpp"
#include "engine/base/Math.hpp"

#include <string>

namespace engine {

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

} // namespace engine
