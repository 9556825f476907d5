#include "game/features/progress/TanxianManager.hpp"

namespace game {

std::string TanxianManager::GetTanxianName(int32_t) {
    return {};
}
void TanxianManager::AddTanxianData(int32_t) {}
void TanxianManager::EnterBattle(const engine::Ref<TanxianData>&) {}

} // namespace game
