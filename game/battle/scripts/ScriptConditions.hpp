// What scripts ask of an actor before they act.
#pragma once

namespace game {

class CBaseNpc;
struct ScriptContent;

bool isCheckScriptValue(const CBaseNpc& npc, const ScriptContent& script);

} // namespace game
