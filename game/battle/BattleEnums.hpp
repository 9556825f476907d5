// What actors of a battle are, and what they do.
#pragma once

#include <cstdint>

namespace game {

// Which class an actor is of.
enum class eNpcSort {
    None = 0,
    Avatar = 1, // the player's hero
    Monster = 2,
    Pet = 3,
    SkillNpc = 4,    // acts out one skill where it stands
    Dragonshard = 5, // a piece of worn equipment that fights
    Mercenary = 6,
    Ghost = 7, // a copy of the hero for some time
};

// On whose side.
enum class eNpcGroup {
    Justice = 0, // the player's
    Evil = 1,
    Neutral = 2,
    GameStory = 3, // belongs to a story, not to the fight
};

// Rank: decides the health bar and who counts as a boss.
enum class eNpcSortType {
    None = 0,
    NormalMonster = 1,
    LeaderMonster = 2,
    EliteMonster = 3,
    ChapterBoss = 4, // rare monsters as well
    Mercenary = 10,
    Pet = 11,
    Ghost = 12,
};

enum class eLiveState { NONE = 0, Fade = 1, Grow = 2 }; // of the body's opacity

// The states of an actor. Of those that last (see CStateManager) the one with the highest value wins.
enum class eActionState {
    None = 0,
    Idle = 1,
    Wait = 2,
    Turning = 3,
    Walk = 4,
    BossRamble = 5,
    SmoothMove = 6,
    RandomMove = 7,
    Run = 8,
    Scaunter = 9,
    Roll = 10,
    Charge = 11,
    BossSneer = 12,
    Attack = 13,
    Behit = 14,
    Down = 15,
    BeatFly = 16,
    Attract = 17,
    Floating = 18,
    GrabHit = 19,
    Grab = 20,
    Hook = 21,
    Ragdoll = 22,
    BossWeakness = 23,
    Assault = 24,
    Skill = 25,
    Frost = 26,
    Stun = 27,
    Variation = 28,
    Shapeshift = 29,
    BeTauntState = 30,
    Dead = 31,
    Resurrect = 32,
    SwitchPartner = 33,
    RideJump = 34,
    BeginRide = 35,
    EndRide = 36,
    BeginFly = 37,
    EndFly = 38,
    PetBeginFly = 39,
    PetFlyFight = 40,
    Birth = 41,
    Inactive = 42,
    IdelInHome = 43,
    RunInHome = 44,
    Scared = 45,
};

// What an actor has decided to do.
enum class eNpcBehaviour { None = 0, Attack = 1, Chase = 2, Stay = 3, GameStory = 4, Scaunter = 5, RunTo = 6 };

enum class eDoActionType { Normal = 0, Behit = 1, BehitMute = 2 }; // its own action, or its answer to a hit

enum class eEffectRangeType { JudgeType = 0, HurtType = 1 }; // may the skill start on somebody, does it strike him

enum class eCheckNpcType { Ally = 0, Emeny = 1, Neutrality = 2 }; // whom an actor looks for

enum class eSkillNpcPos { PartnerPos = 0, TargetPos = 1, SpecifiedPoint = 2 }; // where a skill is acted out

enum class SummonerType { None = 0, Normal = 1, BeActivated = 2 }; // created by its summoner, or woken by his action

} // namespace game
