#include "game/features/progress/OpenManager.hpp"

namespace game {

bool OpenManager::IsOpen(int32_t) const {
    return {};
}
void OpenManager::CheckOpen() {}
void OpenManager::InitOpenDict(bool) {}

} // namespace game
