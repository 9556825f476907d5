// Reads one packaged file beside the frames.
#pragma once

#include "engine/assets/Bundle.hpp"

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
    // Starts at once. The address must lie below the packaged-files folder; anything else ends with an error.
    explicit FileRequest(std::string address);
    ~FileRequest(); // ends it
    FileRequest(FileRequest&&) noexcept;
    FileRequest& operator=(FileRequest&&) noexcept;

    bool Done() const;
    float Progress() const; // 0 to 1
    const std::string& Error() const; // empty while it runs and when it went well
    const Bytes& GetBytes() const;
    Bytes TakeBytes();

    static int Outstanding(); // a clock that runs faster than real time waits for these

private:
    struct Request;
    std::shared_ptr<Request> m_request;
};

} // namespace engine
