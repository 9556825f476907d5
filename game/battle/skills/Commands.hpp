// The one way in which the player, the AI, scripts and stories ask an actor to run, to turn or to use a skill:
//
//     npc.Command(UseSkillCommandArg{.uSkillid = 11010101, .targetList = targets});
#pragma once

#include "engine/base/Math.hpp"

#include <functional>
#include <variant>
#include <vector>

namespace game {

class CBaseNpc;

enum class eCommandReply {
    YesSir = 0,
    ICantDoThatYet = 1, // refused, and nothing has changed
};

struct RunToCommandArg {
    engine::Vector3 dstPosition{0};
    bool bDirectionTurn = false;  // faces it at once, also when it may not run
    bool bUsePathFinding = false; // around walls
};

struct TurningCommandArg {
    engine::Vector3 dstPosition{0};
};

using HitResultCallback = std::function<void()>;

struct UseSkillCommandArg {
    uint32_t uSkillid = 0;
    std::vector<CBaseNpc*> targetList; // in the range that the skill judges by; the actor chooses among them
    // Not the actor's own doing: a script, a buff or a revival lets it happen beside what he does. It need not have
    // rested and does not rest, he enters no state for it (but to hook or grab), it strikes whatever becomes of him
    // meanwhile, and passive skills answer neither it nor its hits. Only what flies strikes as if he had thrown it.
    bool bByScript = false;
    HitResultCallback callback; // once its hits are settled
};

using CommandArg = std::variant<RunToCommandArg, TurningCommandArg, UseSkillCommandArg>;

// Where one use of a skill is aimed, for skills that strike a place.
struct UseSkillInfo {
    engine::Vector3 specifiedPoint{0};
    engine::Vector3 toward{0}; // zero where the skill has no direction
};

} // namespace game
