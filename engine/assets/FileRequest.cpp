/*
 * Loads a packaged file on a worker thread while its owner polls. Both share one Request: the
 * worker checks where the file lies, maps it, fetches it piece by piece and finally sets done,
 * which hands error and content over to the owner. Destroying the owner only raises a flag that
 * the worker looks at between pieces. ReadNow does the same reading on the calling thread.
 */
#include "engine/assets/FileRequest.hpp"

#include "engine/assets/Workers.hpp"
#include "engine/base/Log.hpp"

#include <algorithm>
#include <atomic>
#include <filesystem>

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
    // Compared part by part, not as text: /game/packaged2/a is not below /game/packaged, since the
    // third parts differ.
    return !error && std::mismatch(root.begin(), root.end(), file.begin(), file.end()).first == root.end();
}

Bytes CopyOf(const MappedFile& file) {
    return {file.Bytes().begin(), file.Bytes().end()};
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
    // Copied while the request is made, so the worker does not read the shared folder name.
    std::string folder = packagedFolder;
    std::string error;
    MappedFile content;
    std::atomic<float> progress = 0;
    std::atomic<bool> dropped = false;
    std::atomic<bool> done = false;

    void Read() {
        fs::path file;
        if (!LiesBelow(address, folder, file)) {
            error = Concat("no packaged file: ", address);
            return;
        }
        content = MappedFile(file);
        const size_t size = content.Bytes().size();
        bool isReadable = size > 0;
        // A file of 1 MiB takes four rounds, with progress 0, 0.25, 0.5 and 0.75; the final 1 is
        // set by the work that called Read.
        for (size_t place = 0; place < size && isReadable && !dropped; place += Piece) {
            isReadable = content.Fetch(place, Piece);
            progress = static_cast<float>(place) / static_cast<float>(size);
        }
        if (!isReadable) {
            error = Concat("cannot read ", address);
            content = MappedFile();
        }
    }
};

FileRequest::FileRequest(std::string address) : m_request(std::make_shared<Request>()) {
    m_request->address = std::move(address);
    // The work holds the request too, so it stays valid when the FileRequest goes first.
    Workers::Run([request = m_request] {
        request->Read();
        request->progress = 1;
        // Last: whoever sees it true also sees the finished error and content.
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

MappedFile FileRequest::TakeFile() {
    // Moving empties the content, so a second call gives an empty file.
    return Done() ? std::move(m_request->content) : MappedFile();
}

Bytes FileRequest::TakeBytes() {
    return CopyOf(TakeFile());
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
    return CopyOf(request.content);
}

} // namespace engine
