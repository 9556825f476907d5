// The shop with three skills.
#include "game/features/skills/SkillManager.hpp"

namespace game {

SkillManager::SkillManager() {
    m_pSaveTimer.SetTimer(10);
}

void SkillManager::RefreshShop(bool /*automatic*/) {}
bool SkillManager::LearnSkillFromShop(int32_t /*pos*/) {
    return {};
}
void SkillManager::SetLeftTime(float /*seconds*/) {}
int32_t SkillManager::GetSkillShopLeftTime() const {
    return {};
}
void SkillManager::Update() {}

} // namespace game
