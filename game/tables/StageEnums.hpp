// Values that the tables of stages, stories and the town hold.
//
// Columns are plain numbers and compare with these as they are: row->BattleType == eBattleType::Tower.
#pragma once

#include <cstdint>

namespace game {

namespace eCreateMonsterType {
// Unscoped inside its own namespace, so a value keeps its prefix yet converts to a plain integer;
// a scoped enum would need a cast to compare with the MonsterType column.
enum Value : int32_t {
    All = 0, Along = 1, Random = 2, Forver = 3, Tanxian_Monster = 4, Tanxian_Ghost = 5, Destiny = 6
};
}

namespace eTriggerCondition {
// Number 9 is unassigned. Conditions is a list of bytes, so a new value has to fit into 0 to 255.
enum Value : int32_t {
    EnterRegion = 1, ExitRegion = 2, CountDown = 3, LeftMonster = 4, AvatarDead = 5, NpcDead = 6, AllTriggerClosed = 7,
    AppointClosed = 8, NoActive = 10, NpcHPLessThan = 11, AvatarHPLessThen = 12
};
}

namespace eTriggerRelation {
enum Value : int32_t { And = 0, Or = 1 };
}

namespace eBattleLoseCondition {
// Paired by position with LoseArgs: 1 in LoseConditions beside 90 in LoseArgs loses the stage
// after 90 seconds.
enum Value : int32_t {
    TimeLimit = 1, BehitLimit = 2, AvatarDead = 3, NpcDead = 4, AvatarHp = 5, MonsterNum = 6, KillInterval = 7
};
}

namespace eBattleType {
enum Value : int32_t { None = 0, Protect = 1, Tower = 2, Forver = 3, Challenge = 4, Destiny = 5, PhypleMap = 6 };
}

namespace eBattleWinCondition {
enum Value : int32_t {
    Wave = 1, AppointMonsterNum = 2, KillNpc = 3, SurvivalTimeLimit = 4, ProtectNpc = 5, ComboNum = 6,
    KillAllMonster = 7, DamagePerHit = 8
};
}

namespace eCameraStoryType {
// Table rows store these numbers, so closing the gaps would turn existing steps into other kinds.
enum Value : int32_t {
    NONE = 0, INIT = 1, MOVE = 2, SHAKE = 3, ROTATE = 4, ANIMATION = 5, TALK = 12, AVATAR_MOVE = 13, MONSTER_MOVE = 14,
    MONSTER_SKILL = 16, NPC_LOAD = 17, NPC_UNLOAD = 18, PLAY_ANIMATUIN = 21, PLAY_PARTICLE = 22, PAUSE_NPC = 28,
    FISH_EYE = 30, NPC_MOVE = 31
};
}

namespace eNpcNameType {
enum Value : int32_t { None = 0, Left = 1, Right = 2, Middle = 3 };
}

} // namespace game
