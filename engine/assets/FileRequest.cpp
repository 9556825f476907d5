#include "engine/assets/FileRequest.hpp"

#include "engine/assets/Workers.hpp"
#include "engine/base/Log.hpp"

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr size_t Piece = 256 * 1024; // between two looks at whether anybody still waits

std::string packagedFolder = "packaged";
std::string persistentFolder = "persistent";

// Links are followed first, so only the place where the file really lies counts.
bool LiesBelow(const std::string& address, const std::string& folder, fs::path& file) {
    std::error_code error;
    const fs::path root = fs::canonical(folder, error);
    file = error ? fs::path() : fs::canonical(address, error);
    return !error && std::mismatch(root.begin(), root.end(), file.begin(), file.end()).first == root.end();
}

} // namespace

const std::string& Folders::Packaged() {
    return packagedFolder;
}

const std::string& Folders::Persistent() {
    return persistentFolder;
}

void Folders::Set(std::string packaged, std::string persistent) {
    packagedFolder = std::move(packaged);
    persistentFolder = std::move(persistent);
}

// The thread that reads fills it and then says "done"; until then only the atomic parts may be looked at.
struct FileRequest::Request {
    std::string address;
    std::string folder = packagedFolder;
    std::string error;
    Bytes bytes;
    std::atomic<float> progress = 0;
    std::atomic<bool> dropped = false;
    std::atomic<bool> done = false;

    void Read() {
        fs::path file;
        if (!LiesBelow(address, folder, file)) {
            error = Concat("no packaged file: ", address);
            return;
        }
        std::error_code failed;
        const size_t size = fs::is_regular_file(file) ? fs::file_size(file, failed) : 0;
        std::ifstream stream(file, std::ios::binary);
        try {
            bytes.resize(size);
        } catch (const std::exception&) {
            error = Concat(address, " does not fit into memory");
            return;
        }
        for (size_t place = 0; place < size && stream && !dropped; place += Piece) {
            stream.read(reinterpret_cast<char*>(bytes.data() + place), std::min(Piece, size - place));
            progress = static_cast<float>(place) / static_cast<float>(size);
        }
        if (!stream || size == 0) {
            error = Concat("cannot read ", address);
            bytes.clear();
        }
    }
};

FileRequest::FileRequest(std::string address) : m_request(std::make_shared<Request>()) {
    m_request->address = std::move(address);
    Workers::Run([request = m_request] {
        request->Read();
        request->progress = 1;
        request->done = true;
    });
}

FileRequest::~FileRequest() {
    if (m_request) {
        m_request->dropped = true;
    }
}

FileRequest::FileRequest(FileRequest&&) noexcept = default;

FileRequest& FileRequest::operator=(FileRequest&& other) noexcept {
    std::swap(m_request, other.m_request);
    return *this;
}

bool FileRequest::Done() const {
    return m_request->done;
}

float FileRequest::Progress() const {
    return m_request->progress;
}

const std::string& FileRequest::Error() const {
    static const std::string none;
    return Done() ? m_request->error : none;
}

const Bytes& FileRequest::GetBytes() const {
    static const Bytes none;
    return Done() ? m_request->bytes : none;
}

Bytes FileRequest::TakeBytes() {
    return Done() ? std::move(m_request->bytes) : Bytes();
}

int FileRequest::Outstanding() {
    return Workers::Outstanding();
}

Bytes FileRequest::ReadNow(std::string address) {
    Request request;
    request.address = std::move(address);
    request.Read();
    if (!request.error.empty()) {
        Log::Error("FileRequest.ReadNow: ", request.error);
    }
    return std::move(request.bytes);
}

} // namespace engine
