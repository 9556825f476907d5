// Turns an Ogg Vorbis file into samples, piece by piece.
#pragma once

#include "engine/base/Bytes.hpp"

#include <memory>

namespace engine {

class OggReader {
public:
    explicit OggReader(const Bytes& file); // which must stay
    ~OggReader();

    bool Good() const; // false for a damaged file: it has no samples
    double Seconds() const;
    int Channels() const; // 1 or 2
    int Rate() const;     // samples a second and channel
    // The next ones, all channels in turn; fewer only at the end.
    std::vector<int16_t> Read(size_t samples);
    void Rewind();

private:
    struct File;
    std::unique_ptr<File> m_file;
};

} // namespace engine
