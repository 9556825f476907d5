// Reads one packaged file beside the frames.
#pragma once

#include "engine/assets/MappedFile.hpp"
#include "engine/base/Bytes.hpp"

#include <memory>
#include <string>

namespace engine {

// Where the game's packaged files lie, and the player's own data. Set once at the start.
namespace Folders {
const std::string& Packaged();
const std::string& Persistent();
void Set(std::string packaged, std::string persistent);
} // namespace Folders

class FileRequest {
public:
    // Starts at once. The address is Folders::Packaged() + "/" + a path below it; whatever leads elsewhere, also
    // through a link, ends with an error.
    explicit FileRequest(std::string address);
    ~FileRequest(); // ends it
    FileRequest(FileRequest&&) noexcept;
    FileRequest& operator=(FileRequest&&) noexcept;

    bool Done() const;
    float Progress() const;           // 0 to 1
    const std::string& Error() const; // empty while it runs and when it went well
    MappedFile TakeFile();            // empty until it is done
    Bytes TakeBytes();                // the same as a copy

    // For the few files that the first frame needs: waits for it. Empty, with a line in the log, when it fails.
    static Bytes ReadNow(std::string address);

    static int Outstanding(); // a clock that runs faster than real time waits for these, and for bundles being made

private:
    struct Request;
    std::shared_ptr<Request> m_request;
};

} // namespace engine
