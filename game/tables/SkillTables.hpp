// Rows and holders of the tables of skills, what they teach, and the actions that they play.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One skill an actor can use.
struct SkillContent : BaseContent {
    COLUMN(int32_t, SkillName);            // text id of the name
    COLUMN(uint8_t, SkillType);            // kind, eSkillType
    COLUMN(IntList, NextSkill);            // follow-up skill ids of a combo; one is drawn at random when the skill ends
    COLUMN(int32_t, FirstSkillID);         // first skill of the combo the skill belongs to; 0 for a single skill
    COLUMN(uint8_t, MultiSkillType);       // combo kind, eMultiSkillType
    COLUMN(uint8_t, MouseAction);          // what the user may do while casting, eSkillMouseAction
    COLUMN(bool, CanBlink);                // the hero may break the skill off with a roll
    COLUMN(uint8_t, SkillRange);           // area shape, eSkillRange
    // Metres and degrees, seen from the user. Arc: full angle, distance. MagicCircle and SingleTaget: how far ahead, to
    // the left, radius. Rect: length (below 0 backwards), width, to the left, ahead. FlyParticleAoe and TargetCircle:
    // radius. RandomPoint: radius, to the left, ahead, scatter. RandomCircle: ahead, to the left, scatter, radius.
    // RandomRect: scatter, least and largest turn, length, width. ComplexArc: side (0 all round), largest and least
    // angle, largest and least distance. Too few strike nobody
    COLUMN(FloatList, RangeArgs);
    COLUMN(FloatList, JudgeArgs);          // a target is sought within this full angle and distance
    COLUMN(uint8_t, SkillAtkType);         // on the ground or in the air, eSkillAtkType; read by nobody
    COLUMN(uint8_t, AffectType);           // who is affected, eAffectType
    // kinds of target a hit may affect, eLockType taken in order: None 0 affects any target; Assassin 1, Warrior 2,
    // Wizard 3, HolyKnight 4, Hunter 6 affect a hero of that job, refuse a target that is not a hero and pass on for a
    // hero of another job; Inactive 9 affects monsters and refuses all else; other values (Traveler 5, Man 7, Female 8)
    // pass on; a list that ends without a decision, or is empty, affects no target. So 1;0 means every hero, and no one
    // else
    COLUMN(IntList, LockList);
    COLUMN(uint8_t, AffectEffect);         // effect sign, eAffectEffect
    COLUMN(uint8_t, Priority);             // order in which the AI prefers skills
    COLUMN(float, CD);                     // cooldown in seconds
    COLUMN(bool, IsInitCD);                // the cooldown runs from the moment the skill is given
    COLUMN(float, Interval);               // seconds between two damage ticks while the skill lasts; 0 for a single hit
    COLUMN(float, LastTime);               // duration of the skill in seconds
    COLUMN(uint8_t, CostType);             // cost, eCostType
    COLUMN(int32_t, CostValue);            // amount of the cost
    COLUMN(uint8_t, EffectByAttackSpeed);  // 1: the skill's timing scales with attack speed
    COLUMN(int32_t, AttrID);               // attribute set id (AttrContent): the damage or healing of a hit
    COLUMN(bool, IgnoreCollider);          // the user passes through colliders while casting
    COLUMN(IntList, TargetScripts);        // script ids run on each target that was hit
    COLUMN(IntList, SelfScripts);          // script ids (ScriptContent) run on the user when the skill is used
    COLUMN(std::string, Icon);             // icon name
    COLUMN(int32_t, AttackID);             // action id (ActionContent) the user plays
    COLUMN(int32_t, DefenceID);            // action id a hit target plays
    COLUMN(int32_t, DullKnifeProbability); // read by nobody
    // arguments of the skill kind as text; for CreateNpc: skill NPC id, seconds until removal, a flag and a position
    // kind
    COLUMN(StringList, ExtraArgs);
    COLUMN(int32_t, Describe);             // text id of the description
};
class SkillHolder : public BaseHolder<SkillContent> {};

// One skill upgrade: a learnable active skill, a passive skill or a hero's talent, with the scripts it hooks into the
// owner's events.
struct SkillUpContent : BaseContent {
    // Key: skill-upgrade id
    // text id of the name; a hero's skill record is matched to an upgrade by this name, so rows with the same name
    // count as one skill
    COLUMN(int32_t, SkillName);
    COLUMN(int32_t, NeedLevel);           // hero level from which the skill can be used
    // highest total level, bonus levels included; no more can be learned either
    COLUMN(int32_t, MaxLevel);
    COLUMN(uint8_t, LimitType);           // read by nobody
    COLUMN(uint8_t, SkillType);           // kind, eSkillUpType
    // active upgrades: the skill id (SkillContent) used; passive upgrades: the passive attribute row (TechContent)
    COLUMN(int32_t, SkillId);
    COLUMN(uint8_t, CostType);            // cost, eSkillUpCostType
    COLUMN(IntList, CostValue);           // [base, gain per level]; cost = first + second × (total level − 1)
    COLUMN(int32_t, SkillMostLevel);      // highest level the player can learn
    COLUMN(std::string, SkillIcon);       // icon name
    COLUMN(int32_t, Des);                 // text id of the description, with DesArg as its arguments
    COLUMN(StringList, DesArg);           // arguments of that text
    // chance in ten-thousandths, per total level, that the scripts of a moment run; KillNumScriptID needs no luck
    COLUMN(int32_t, ScriptOdds);
    COLUMN(IntList, KillScriptID);        // script ids (ScriptContent) run on the owner when it kills
    COLUMN(IntList, HitSelfScriptID);     // script ids run on the owner when it hits
    COLUMN(IntList, BeHitSelfScriptID);   // script ids run on the owner when it is hit
    COLUMN(IntList, BeHitEnemyScriptID);  // script ids run on the attacker when the owner is hit
    COLUMN(IntList, HitEnemyScriptID);    // script ids run on the target when the owner hits
    // [kills, script id]: the script runs after that many kills, then the cooldown starts
    COLUMN(IntList, KillNumScriptID);
    COLUMN(IntList, MissScriptID);        // script ids run on the owner when it dodges
    // script ids run on the owner when it enters the battle (not when it is revived)
    COLUMN(IntList, AppearScriptID);
    COLUMN(IntList, BornScriptID);        // script ids run on the owner at birth
    COLUMN(IntList, DeadScriptID);        // script ids run on the owner at death
    COLUMN(IntList, BingoSelfScriptID);   // script ids run on the owner when it lands a critical hit
    COLUMN(IntList, BingoTargetScriptID); // script ids run on the target of a critical hit
    COLUMN(IntList, StunScriptID);        // script ids run on the owner when it is stunned
    COLUMN(IntList, SkillScriptID);       // script ids run on the owner when it uses a skill
    // script ids run on the owner each second in which the passive does not rest (not for active upgrades)
    COLUMN(IntList, SecondScriptID);
    COLUMN(int32_t, StrengthPreAdd);      // passive attribute row (TechContent) applied once per 100 points of strength
    COLUMN(int32_t, AgilityPreAdd);       // passive attribute row applied once per 100 points of agility
    COLUMN(int32_t, IntelligencePreAdd);  // passive attribute row applied once per 100 points of intelligence
    COLUMN(int32_t, LeaderOdds);          // extra chance of leader monsters, in ten-thousandths
    COLUMN(int32_t, SummonSkillID);       // skill-upgrade id whose attributes the owner's summoned monsters get
    COLUMN(uint8_t, StunImmune);          // 1: the owner cannot be stunned
    COLUMN(uint8_t, ReflexImmune);        // 1: immune to damage reflection
    COLUMN(uint8_t, SecondDamageImmune);  // 1: immune to damage over time
    COLUMN(uint8_t, DeadImmune);          // 1: immune to instant death
    COLUMN(uint8_t, MoveLimitImmune);     // 1: immune to movement limits
    COLUMN(uint8_t, BingoImmune);         // 1: cannot take critical hits
    COLUMN(uint8_t, SuckBloodImmune);     // 1: immune to life steal
    COLUMN(int32_t, CD);                  // cooldown of the passive's scripts, in seconds
    COLUMN(int32_t, SelfBuffTime);        // change of the owner's helpful buff durations, in ten-thousandths
    COLUMN(int32_t, SelfDebuffTime);      // change of the owner's harmful buff durations, in ten-thousandths
    // lists [step, attribute set id (AttrContent)]: the set applies once per step (in ten-thousandths of maximum HP) of
    // HP lost
    COLUMN(IntListList, AttrByHp);
    COLUMN(bool, EquipQualityUp);         // equipment drops come one quality higher, as often as ScriptOdds says
    COLUMN(bool, CanSkillNpcUse);         // the owner's skill NPCs get this passive too
};
class SkillUpHolder : public BaseHolder<SkillUpContent> {};

// One action of an actor: the animation, its hit timing, sounds, effects and the push it gives.
struct ActionContent : BaseContent {
    COLUMN(std::string, ActionName);    // animation name played for the action
    COLUMN(uint8_t, BehitType);         // reaction kind, eActionType
    COLUMN(std::string, BeatDownName);  // animation played instead when the target is knocked down
    COLUMN(std::string, BeatFlyName);   // animation played instead when the target is knocked into the air
    COLUMN(FloatList, BehitPointDelay); // frames, 30 a second, from the start of the action to each hit
    COLUMN(float, Speed);               // animation speed factor
    COLUMN(IntList, SelfCameraIDs);     // camera effect ids (CameraContent) played for the actor
    // sound entries; each entry is sound ids joined by "$", and one id of each entry is drawn at random
    COLUMN(StringList, Sounds);
    COLUMN(IntList, RandomEffects);     // particle ids (ParticleContent); one is drawn at random
    COLUMN(IntList, FixedEffects);      // particle ids that always play
    COLUMN(float, AnkylosisTime);       // read by nobody
    COLUMN(float, HorDelayTime);        // seconds before the horizontal push starts
    COLUMN(float, Displacement);        // distance of the horizontal push
    COLUMN(float, HorSpeed);            // speed of the horizontal push
    COLUMN(StringList, ExtraArgs);      // arguments of the action as text
    COLUMN(StringList, WeaponAction);   // animation names played by the weapon
    COLUMN(StringList, Rotation);       // read by nobody
};
class ActionHolder : public BaseHolder<ActionContent> {};

} // namespace game
