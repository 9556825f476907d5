// Learning and forgetting.
#include "game/features/skills/SkillManager.hpp"

namespace game {

engine::Ref<SkillData> SkillManager::GetSkill(int32_t /*skillUpID*/) const {
    return {};
}
int32_t SkillManager::GetEmptyPos() const {
    return {};
}
bool SkillManager::LearnSkill(int32_t /*skillUpID*/) {
    return {};
}
bool SkillManager::ForgetSkill(int32_t /*pos*/) {
    return {};
}
void SkillManager::ReplaceSkill(int32_t /*before*/, int32_t /*after*/) {}
bool SkillManager::IsFirstSkill(const SkillContent& /*content*/) {
    return {};
}
bool SkillManager::IsContinuous(const SkillContent& /*content*/) {
    return {};
}
uint32_t SkillManager::GetRandomNextSkill(const SkillContent& /*content*/) {
    return {};
}
float SkillManager::GetAttrPromotion(int32_t /*level*/) {
    return {};
}
bool SkillManager::IsMpEnough(const SkillUpContent& /*content*/, int32_t /*cost*/, int32_t /*mp*/, int64_t /*hp*/) {
    return {};
}
std::string SkillManager::GetSkillDesArgs(const SkillUpContent& /*content*/, int32_t /*level*/) {
    return {};
}

} // namespace game
