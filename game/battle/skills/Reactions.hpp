// The state in which an actor answers what an action does to it.
#pragma once

#include <string>

namespace game {

class CBaseNpc;
class CBaseState;
struct ActionContent;
struct SkillContent;

// Enters it. nullptr when the actor does not answer.
CBaseState* React(CBaseNpc& npc, const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill);

// The clip that belongs to it. Rows say NoClip where there is none.
inline constexpr const char* NoClip = "0";
const std::string& ClipOf(const ActionContent& action);

} // namespace game
