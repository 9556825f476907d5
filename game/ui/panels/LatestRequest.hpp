// Tells whether an answer that comes late is still wanted.
#pragma once

#include <cstdint>

namespace game {

class LatestRequest {
public:
    uint64_t Begin() { return ++m_number; } // earlier ones are no longer wanted
    void Cancel() { ++m_number; }
    bool IsLatest(uint64_t number) const { return number == m_number; }

private:
    uint64_t m_number = 0;
};

} // namespace game
