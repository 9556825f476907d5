#pragma once

#include <fcntl.h>
#include <unistd.h>

namespace engine {

// While it lives, libraries write nothing on the console. Where there is no sound card or no display they have a dozen
// alarming lines to tell, and drivers tell of settings that are ours; one line of our own is enough.
class QuietLibraries {
public:
    QuietLibraries() : m_errors(dup(STDERR_FILENO)) {
        if (const int nowhere = open("/dev/null", O_WRONLY | O_CLOEXEC); nowhere >= 0) {
            dup2(nowhere, STDERR_FILENO);
            close(nowhere);
        }
    }
    ~QuietLibraries() {
        if (m_errors >= 0) {
            dup2(m_errors, STDERR_FILENO);
            close(m_errors);
        }
    }
    QuietLibraries(const QuietLibraries&) = delete;

private:
    const int m_errors;
};

} // namespace engine
