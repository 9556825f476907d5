/*
 * Lets vorbisfile decode from bytes in memory: callbacks stand in for a file and move a place
 * within the caller's bytes, which are not copied. The constructor opens the stream; Good() must
 * be true before length, format or samples are asked for, since those calls go straight to the
 * decoder.
 */
#include "engine/audio/OggReader.hpp"

#include <vorbis/vorbisfile.h>

namespace engine {

struct OggReader::File {
    const Bytes& bytes;
    size_t place = 0;
    OggVorbis_File vorbis{};
    bool open = false;

    static size_t Read(void* to, size_t size, size_t count, void* self) {
        File& file = *static_cast<File*>(self);
        const size_t taken = std::min(size * count, file.bytes.size() - file.place);
        std::copy_n(file.bytes.data() + file.place, taken, static_cast<uint8_t*>(to));
        file.place += taken;
        return taken / size;
    }
    static int Seek(void* self, ogg_int64_t offset, int whence) {
        File& file = *static_cast<File*>(self);
        const int64_t size = static_cast<int64_t>(file.bytes.size());
        // As with fseek, the offset counts from the start, the present place or the end. A target
        // outside the bytes is refused and the place stays.
        const int64_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? static_cast<int64_t>(file.place) : size;
        if (from + offset < 0 || from + offset > size) {
            return -1;
        }
        file.place = static_cast<size_t>(from + offset);
        return 0;
    }
    static long Tell(void* self) { return static_cast<long>(static_cast<File*>(self)->place); }
};

OggReader::OggReader(const Bytes& file) : m_file(new File{file}) {
    // No close callback: the bytes belong to the caller.
    const ov_callbacks callbacks = {File::Read, File::Seek, nullptr, File::Tell};
    m_file->open = ov_open_callbacks(m_file.get(), &m_file->vorbis, nullptr, 0, callbacks) == 0;
}

OggReader::~OggReader() {
    if (m_file->open) {
        ov_clear(&m_file->vorbis);
    }
}

bool OggReader::Good() const {
    // open is asked first because the rest needs an opened decoder. Several chained streams are
    // refused, as rate and channels could change between them.
    return m_file->open && Seconds() > 0 && Channels() <= 2 && ov_streams(&m_file->vorbis) == 1;
}

double OggReader::Seconds() const {
    return ov_time_total(&m_file->vorbis, -1);
}

int OggReader::Channels() const {
    return ov_info(&m_file->vorbis, -1)->channels;
}

int OggReader::Rate() const {
    return static_cast<int>(ov_info(&m_file->vorbis, -1)->rate);
}

std::vector<int16_t> OggReader::Read(size_t samples) {
    std::vector<int16_t> read(samples);
    size_t filled = 0;
    // ov_read may give less than asked for, so it is called until enough is there: 4096 bytes
    // count as 2048 samples. Zero means the end.
    while (filled < samples) {
        const int left = static_cast<int>((samples - filled) * sizeof(int16_t));
        int stream = 0;
        const long bytes =
            ov_read(&m_file->vorbis, reinterpret_cast<char*>(&read[filled]), left, 0, sizeof(int16_t), 1, &stream);
        if (bytes == 0) {
            break;
        }
        filled += bytes > 0 ? static_cast<size_t>(bytes) / sizeof(int16_t) : 0; // negative: a gap in the file
    }
    read.resize(filled);
    return read;
}

void OggReader::Rewind() {
    ov_pcm_seek(&m_file->vorbis, 0);
}

} // namespace engine
