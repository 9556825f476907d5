/*
 * Maps a regular file read-only into memory and unmaps it when the object goes. An empty span
 * stands for no mapping, whether the file was missing, empty or moved to another object, and the
 * destructor then has nothing to release.
 */
#include "engine/assets/MappedFile.hpp"

#include <algorithm>
#include <cerrno>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

MappedFile::MappedFile(const std::string& file) {
    const int descriptor = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat facts {};
    if (descriptor >= 0 && fstat(descriptor, &facts) == 0 && S_ISREG(facts.st_mode) && facts.st_size > 0) {
        const size_t size = static_cast<size_t>(facts.st_size);
        void* const place = mmap(nullptr, size, PROT_READ, MAP_PRIVATE, descriptor, 0);
        if (place != MAP_FAILED) {
            m_bytes = {static_cast<uint8_t*>(place), size};
        }
    }
    // The mapping outlives the descriptor.
    if (descriptor >= 0) {
        close(descriptor);
    }
}

MappedFile& MappedFile::operator=(MappedFile&& other) noexcept {
    std::swap(m_bytes, other.m_bytes);
    return *this;
}

MappedFile::~MappedFile() {
    if (!m_bytes.empty()) {
        munmap(m_bytes.data(), m_bytes.size());
    }
}

bool MappedFile::Fetch(size_t place, size_t size) const {
    const size_t page = static_cast<size_t>(sysconf(_SC_PAGESIZE));
    // madvise wants a start on a page border: with pages of 4096, place 5000 becomes 4096. The end
    // is cut at the file's, and an empty range counts as fetched.
    const size_t start = place / page * page, end = std::min(place + size, m_bytes.size());
    // Older systems do not know this, and fetch each page when it is looked at.
    return start >= end || madvise(&m_bytes[start], end - start, MADV_POPULATE_READ) == 0 || errno == EINVAL;
}

void MappedFile::Forget() const {
    if (!m_bytes.empty()) {
        madvise(m_bytes.data(), m_bytes.size(), MADV_DONTNEED);
    }
}

} // namespace engine
