/*
 * Answers small questions about skill rows, so that callers need not know which range kinds fly or
 * where in the argument lists a number stands.
 */
#include "game/battle/skills/SkillRows.hpp"

#include "engine/base/Numbers.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

const SkillContent* FindSkill(uint32_t skillID) {
    return HolderManager::m_SkillHolder.GetStaticInfo(static_cast<int32_t>(skillID));
}

bool IsProjectile(const SkillContent& skill) {
    return skill.SkillRange == eSkillRange::FlyParticleSingle || skill.SkillRange == eSkillRange::FlyParticleAoe ||
           skill.SkillRange == eSkillRange::RandomPoint;
}

bool IsAimed(const SkillContent& skill) {
    return IsProjectile(skill) || skill.SkillRange == eSkillRange::TargetCircle;
}

// The second judge argument is the distance; a shorter list gives 0.
float ReachOf(const SkillContent& skill) {
    return skill.JudgeArgs.size() > 1 ? skill.JudgeArgs[1] : 0;
}

// A place beyond the end and a text that is no number both give missing, so a caller cannot tell
// the two apart.
float ArgOf(const StringList& args, size_t place, float missing) {
    return place < args.size() ? engine::ParseFloat(args[place]).value_or(missing) : missing;
}

} // namespace game
