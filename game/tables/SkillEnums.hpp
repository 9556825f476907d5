// Values that the tables of skills, actions, buffs, scripts, drops, particles and camera effects hold.
//
// Columns are plain numbers and compare with these as they are: row->SkillType == eSkillType::GrabType.
#pragma once

#include <cstdint>

namespace game {

namespace eMapAttr {
// Plain enums wrapped in namespaces let a value compare with an integer column without a cast, and
// let a name recur: MaxHp is 0 here and 4 in eSkillUpCostType. Table data holds the bare numbers,
// so renumbering an entry changes the meaning of existing rows. Zero is a real attribute here, not
// "none".
enum Value : int32_t {
    MaxHp = 0, MaxMp = 1, Attack = 2, Armor = 3, HitRate = 7, DodgeRate = 8, BingoRate = 9, MoveSpeed = 10,
    MpRecover = 11, BingoDamage = 12, DamageReduce = 13, DamageAdd = 14, SuckBlood = 15, DamageReflex = 16,
    CDReduce = 17, HpRecover = 18, AttackSpeed = 25, Luck = 26, SkillUpID = 100, DoubleBoss = 101, DropItemRate = 201,
    DropItemNum = 202, DropSoulRate = 203, DropSoulNum = 204
};
}

namespace eMapObjectType {
enum Value : int32_t { AllMonster = 1, Boss = 2, Hero = 3, Drop = 4 };
}

namespace eSkillUpType {
// Decides which table SkillUpContent::SkillId points into, so changing a row's kind means changing
// its SkillId too.
enum Value : int32_t { UnActive = 0, Active = 1, TianFu = 2 };
}

namespace eActionType {
enum Value : int32_t { Behit = 0, Down = 1, Fly = 2, Other = 3, Ragdoll = 4, GrabHit = 5, Attract = 6, Shapeshift = 7 };
}

namespace eAffectEffect {
enum Value : int32_t { None = 0, NegativeEffect = 1, PositiveEffect = 2 };
}

namespace eAffectType {
// Boss is 5 here but 2 in eMapObjectType, so the two must not be mixed.
enum Value : int32_t {
    AffectAll = 0, AffectEnemy = 1, AffectFriends = 2, AffectSelf = 3, ExceptSelf = 4, Boss = 5,
    AffectFriendExceptSelf = 6
};
}

namespace eCostType {
// The three cost enums number their resources differently: 1 means MP here and in
// eSkillUpCostType, but HP in eAuraCostType.
enum Value : int32_t { None = 0, CostMp = 1, JudgeMp = 2, CostHp = 3 };
}

namespace eLockType {
// The order within a LockList matters, because the first deciding entry ends the search. With 1;2
// an assassin is taken at 1, a warrior passes 1 and is taken at 2, and a monster is already
// refused at 1. Entries after 0 or 9 are never reached.
enum Value : int32_t {
    None = 0, Assassin = 1, Warrior = 2, Wizard = 3, HolyKnight = 4, Traveler = 5, Hunter = 6, Man = 7, Female = 8,
    Inactive = 9
};
}

namespace eMultiSkillType {
enum Value : int32_t { None = 0, NormalAtk = 1, SkillAtk = 2 };
}

namespace eSkillAtkType {
enum Value : int32_t { GroundAtk = 1, GroundAirAtk = 2, AirAtk = 3 };
}

namespace eSkillMouseAction {
// MoveAndTurn is a value of its own: a row holding 3 does not equal CanTurn or CanMove, so a test
// for either ability must also accept 3.
enum Value : int32_t { None = 0, CanTurn = 1, CanMove = 2, MoveAndTurn = 3, CanBlink = 4 };
}

namespace eSkillRange {
// The shape fixes how RangeArgs is read, so both change together. The list 90;5 is a 90 degree arc
// reaching 5 metres, but as a MagicCircle it lacks the radius and strikes nobody.
enum Value : int32_t {
    None = 0, Arc = 1, FlyParticleSingle = 2, FlyParticleAoe = 3, MagicCircle = 4, Rect = 5, RandomCircle = 6,
    ComplexArc = 8, RemoveBind = 9, TargetCircle = 10, SingleTaget = 11, CurrentTarget = 12, RandomRect = 13,
    RandomPoint = 14
};
}

namespace eSkillType {
// SkillUpContent has a SkillType column as well, but that one holds eSkillUpType, where 1 means
// Active.
enum Value : int32_t {
    None = 0, AttackType = 1, SkillType = 2, HookType = 3, GrabType = 4, CreateNpc = 5, Charge = 6, RandomMove = 7
};
}

namespace eSkillUpCostType {
// Picks what CostValue is charged against. With CostValue 20;5, total level 3 costs 20 + 5 × 2 =
// 30.
enum Value : int32_t { MpValue = 1, MaxMp = 2, HpValue = 3, MaxHp = 4 };
}

namespace eAuraCostType {
enum Value : int32_t { Hp = 1, Mp = 2 };
}

namespace eDropObjectAdsorbMode {
enum Value : int32_t { LineChase = 1, LineChaseAndCircle = 2 };
}

namespace eScriptAction {
// Serves both TrueAction and FalseAction; the values exceed 255, so those columns need more than a
// uint8_t.
enum Value : int32_t {
    NPC_DropItem = 2002, NPC_AddAura = 2003, NPC_AddAlly = 2004, NPC_UseSkill = 2005, NPC_ChangeMaterial = 2006,
    NPC_AddBuff = 2007, NPC_DelBuff = 2008, NPC_SkillHit = 2009, NPC_PlayEffectAtMouse = 2010, NPC_SkillBreak = 2011,
    NPC_IgoneCollider = 2012, NPC_Stealth = 2013, NPC_AttriDamage = 2014, NPC_SkillHitResult = 2015,
    NPC_SkillHitWithoutTarget = 2016, NPC_CreateSkillNpc = 2017, NPC_BeTaunt = 2018, NPC_Dead = 2019,
    NPC_BeHitBySkill = 2020, NPC_ChangePhyple = 2021, NPC_DropObject = 2022, ClearAllBenefitBuff = 2023,
    NPC_AddHP_Percent = 2101, NPC_AddHP_Value = 2102, NPC_AddMP_Value = 2103, NPC_AddMP_Percent = 2104,
    BATTLE_WAVE_LEFT_TIME = 2105, NPC_AddHP_Current_Percent = 2106, CreateGhost = 2107, Resurrect = 2108,
    RandomSkill = 2109, AddBuffToNpc = 2110, ChangeHpToNpc = 2111, DelBuffToNpc = 2112, Trigger_ActiveTrigger = 3002,
    Trigger_CloseTrigger = 3003, Trigger_Success = 4001, Trigger_Failed = 4002, Other_DelayDoScript = 9001,
    Other_ProbabilityDoScript = 9002, Other_CountDoScript = 9003, Trigger_battleGuide = 5001, EnterChallengeID = 5002,
    ForverDifficultyChange = 5003
};
}

namespace eScriptCheckType {
enum Value : int32_t {
    NPC_HP_PERCENT = 2001, NPC_HP = 2002, NPC_ENEMY_AREA = 5001, NPC_ENEMY_DIRECTION = 5002, RANDOMRANGE_1_100 = 6000,
    NOT_CHECKED = 9999
};
}

namespace eScriptSign {
// Sign1 and Sign2 combine through Relation: MoreAndEqual 20 with Less 50 holds from 20 to 49 for
// whole numbers under Relation 1, but for every number under Relation 2.
enum Value : int32_t { NotFind = 0, Equal = 1, Less = 2, More = 3, LessAndEqual = 4, MoreAndEqual = 5, UnEqual = 6 };
}

namespace eCAMERATYPE {
enum Value : int32_t {
    CAMERA_TYPE_NONE = 0, CAMERA_TYPE_FOLLOW = 1, CAMERA_TYPE_PAUSE_FOLLOW = 2, CAMERA_TYPE_BULLET_TIME = 4,
    CAMERA_TYPE_SHELTER = 5, CAMERA_TYPE_LIGHTING = 6, CAMERA_TYPE_DRAG = 7, CAMERA_TYPR_SHAKE = 8,
    CAMERA_TYPE_DRAG_BACK = 9, CAMERA_TYPE_SPECIAL_DESRIBE = 10
};
}

namespace eNonChaseToward {
enum Value : int32_t { TowardTarget = 0, TowardForward = 1, TowardAppoint = 2 };
}

namespace eParticleType {
enum Value : int32_t {
    BodyBind = 1, GroundSpecified = 2, Chase_Normal = 3, Chase_PopUp = 4, Chase_PopUp_NoRepeat = 5,
    NonChase_Penetration = 6, NonChase_Explosion = 7, NonChase_Archery = 8, Hook = 9, Camera = 10, GroundChase = 11,
    Trail = 12, ChangeMaterial = 13, LineParticle = 14, GroundTerrainLayer = 15, ChangeColorMaterial = 16
};
}

} // namespace game
