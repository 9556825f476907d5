// Rows and holders of the tables of skills, actions, buffs, scripts, drops, particles and camera effects.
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
    COLUMN(FloatList, RangeArgs);          // arguments of the area shape (sizes, angles, counts)
    // arguments of the targeting check; the second value is the distance within which a target is sought
    COLUMN(FloatList, JudgeArgs);
    COLUMN(uint8_t, SkillAtkType);         // which targets can be hit, eSkillAtkType
    COLUMN(uint8_t, AffectType);           // who is affected, eAffectType
    // kinds of target a hit may affect, eLockType taken in order: None 0 affects any target; Assassin 1, Warrior 2,
    // Wizard 3, HolyKnight 4, Hunter 6 affect a hero of that job, refuse a target that is not a hero and pass on for a
    // hero of another job; Inactive 9 affects monsters and refuses all else; other values (Traveler 5, Man 7, Female 8)
    // pass on; a list that ends without a decision, or is empty, affects no target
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
    COLUMN(int32_t, MaxLevel);            // highest total level, bonus levels included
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
    // chance in ten-thousandths, per total level, that KillScriptID runs on a kill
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
    // script ids run on the owner from its update whenever the passive is off cooldown (not for active upgrades)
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
    COLUMN(bool, EquipQualityUp);         // equipment drops come one quality higher
    COLUMN(bool, CanSkillNpcUse);         // the owner's skill NPCs get this passive too
};
class SkillUpHolder : public BaseHolder<SkillUpContent> {};

// A range indicator shown while a skill is aimed.
struct SkillEffectContent : BaseContent {
    COLUMN(uint8_t, EffectType);              // kind of range indicator; one indicator of a kind exists at a time
    COLUMN(StringList, ExtraArgToSingleList); // arguments of the indicator as text
    COLUMN(float, DelayTime);                 // seconds before the indicator shows
    COLUMN(float, LastTime);                  // seconds the indicator stays
    COLUMN(std::string, Path);                // asset path of the indicator
};
class SkillEffectHolder : public BaseHolder<SkillEffectContent> {};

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

// One buff or debuff.
struct BuffContent : BaseContent {
    COLUMN(float, LastTime);         // duration in seconds
    COLUMN(float, Period);           // seconds between two ticks
    COLUMN(int32_t, SpliceNum);      // largest number of stacks
    COLUMN(int32_t, AttrID);         // attribute set id (AttrContent) applied by the buff
    COLUMN(int32_t, SkillID);        // skill id (SkillContent) of the buff
    COLUMN(float, ChangeSpeed);      // movement speed change
    COLUMN(float, DamageAbsorb);     // share of damage absorbed
    COLUMN(float, DamageReflex);     // damage reflection added
    COLUMN(float, LifeStealblood);   // life steal added
    COLUMN(bool, IsStun);            // stuns; refused by actors that cannot be stunned
    COLUMN(bool, IsInvincibility);   // makes invincible
    COLUMN(bool, IsOverlord);        // makes the actor unstoppable
    COLUMN(bool, IsHide);            // hides the actor
    COLUMN(bool, IsFrost);           // freezes the actor
    COLUMN(bool, IsForbidHeal);
    COLUMN(int32_t, SizeChange);     // change of the model's size; 0 for none
    COLUMN(float, ChangeAtkSpeed);   // attack speed change
    COLUMN(FloatList, MagicShield);  // shield: [amount, …]; a shield needs at least two values
    COLUMN(int32_t, SoulLink);       // 1: the buff links the souls of the actors that carry it
    COLUMN(IntList, LastEffect);     // particle ids (ParticleContent) shown while the buff lasts
    COLUMN(IntList, IntervalEffect); // particle ids shown at each tick
    COLUMN(uint8_t, BuffType);       // 1: helpful buff; any other value: harmful
    COLUMN(int32_t, DeadScript);     // script id (ScriptContent) run when the buff ends
    COLUMN(bool, PromotionBySkill);  // the duration is changed by the owner's skill upgrades and the god road
};
class BuffHolder : public BaseHolder<BuffContent> {};

// An aura around an actor that gives a buff to those inside it.
struct AuraContent : BaseContent {
    COLUMN(float, AuraRange);           // radius of the aura
    COLUMN(float, Duration);            // seconds the aura lasts
    COLUMN(uint8_t, AffectType);        // who is affected, eAffectType
    // kinds of actor affected, eLockType with the same rule as the skill table's LockList
    COLUMN(IntList, LockList);
    COLUMN(uint8_t, AffectEffect);      // effect sign, eAffectEffect
    // buff id (BuffContent) given to actors inside the aura and taken away when they leave
    COLUMN(int32_t, BuffID);
    COLUMN(int32_t, SponsorParticleID); // particle id (ParticleContent) on the aura's owner
    COLUMN(uint8_t, CostType);          // upkeep, eAuraCostType
    COLUMN(int32_t, CostValue);         // amount of the upkeep
};
class AuraHolder : public BaseHolder<AuraContent> {};

// One attribute that a map item can carry into a battle.
struct MapBuffContent : BaseContent {
    COLUMN(int32_t, Odds);         // weight of the row when a map's attributes are drawn
    COLUMN(int32_t, AddWeights);   // weight the attribute adds to the map's total
    COLUMN(int32_t, NeedWeights);  // for drop-count attributes: the value is the map's total weight divided by this
    COLUMN(int32_t, ObjType);      // what the attribute works on, eMapObjectType
    COLUMN(uint8_t, BuffOrDebuff); // 1: strengthens the hero; 2: strengthens the monsters
    COLUMN(uint8_t, AttrType);     // attribute, eMapAttr
    COLUMN(uint8_t, AdditionType); // how the value is added
    COLUMN(IntList, AttrArgs);     // arguments of the attribute; for SkillUpID the first value is a skill-upgrade id
    COLUMN(uint8_t, MinQuality);   // lowest map item quality that can carry the attribute
    COLUMN(uint8_t, Group);        // group; a map carries at most one attribute of each group
};
class MapBuffHolder : public BaseHolder<MapBuffContent> {};

// One script: a test and the action taken when it holds or fails.
struct ScriptContent : BaseContent {
    COLUMN(int32_t, ScriptType);     // what is tested, eScriptCheckType
    COLUMN(uint8_t, Sign1);          // first comparison, eScriptSign
    COLUMN(int32_t, Value1);         // first value to compare with (percent tests take it in hundredths)
    COLUMN(uint8_t, Relation);       // 0: the first test alone; 1: both tests; 2: either test
    COLUMN(uint8_t, Sign2);          // second comparison, eScriptSign
    COLUMN(int32_t, Value2);         // second value to compare with
    COLUMN(int32_t, TrueAction);     // action when the test holds, eScriptAction
    COLUMN(std::string, TrueValue);  // argument of that action as text
    COLUMN(int32_t, FalseAction);    // action when the test fails, eScriptAction
    COLUMN(std::string, FalseValue); // argument of that action as text
};
class ScriptHolder : public BaseHolder<ScriptContent> {};

// The drops of a monster by battle type; other battle types drop nothing. An entry is [item or equipment id, chance in
// millionths] or [id, chance, extra], extra being the count of an item (1 when missing) or a quality bonus of
// equipment. Every entry is rolled, and one of those that succeed is given.
struct DropItemContent : BaseContent {
    COLUMN(IntListList, ProtectDrop); // entries for eBattleType Protect battles
    COLUMN(IntListList, ForverDrop);  // entries for eBattleType Forver battles
    COLUMN(IntListList, MapDrop);     // entries for eBattleType PhypleMap battles
};
class DropItemHolder : public BaseHolder<DropItemContent> {};

// How loot lying on the ground behaves; row 2001 serves equipment and row 2003 items.
struct DropObjectContent : BaseContent {
    // Key: loot kind: 2001 equipment, 2003 items
    COLUMN(float, Radius);       // horizontal distance at which loot starts flying to the hero
    COLUMN(uint8_t, AdsorbMode); // how the loot flies to the hero, eDropObjectAdsorbMode
    COLUMN(int32_t, DeadScript); // script id (ScriptContent) run when the loot is picked up
};
class DropObjectHolder : public BaseHolder<DropObjectContent> {};

// One particle effect or projectile.
struct ParticleContent : BaseContent {
    COLUMN(uint8_t, Sort);             // kind, eParticleType
    COLUMN(std::string, Path);         // asset path of the effect (for material kinds, of the material)
    COLUMN(std::string, BindPoint);    // bone the effect is bound to
    COLUMN(float, DelayTime);          // seconds before the effect starts
    COLUMN(float, LastTime);           // seconds the effect lasts
    COLUMN(float, OriginTime);         // length of the effect's animation in seconds
    COLUMN(float, OffsetAngel);        // angle offset
    COLUMN(engine::Vector3, Offset);   // position offset
    COLUMN(engine::Vector2, Scale);
    COLUMN(FloatList, FlyOrbitList);   // orbit arguments of exploding projectiles
    COLUMN(FloatList, FlySpeed);       // flight speeds of projectiles
    COLUMN(FloatList, FlyArgs);        // flight arguments of projectiles
    COLUMN(uint8_t, TowardType);       // direction of a non-chasing projectile, eNonChaseToward
    COLUMN(float, ChaseRadius);        // radius within which a chasing projectile finds its target
    COLUMN(int32_t, ExlposionID);      // particle id of the explosion on hit
    COLUMN(bool, AffectedByTimeScale); // the effect follows the game's time scale
};
class ParticleHolder : public BaseHolder<ParticleContent> {};

// One camera effect.
struct CameraContent : BaseContent {
    COLUMN(uint8_t, CameraType);              // kind, eCAMERATYPE
    COLUMN(StringList, ExtraArgToSingleList); // arguments of the kind as text
    COLUMN(float, DelayTime);                 // seconds before the effect starts
    COLUMN(float, LastTime);                  // seconds the effect lasts
};
class CameraHolder : public BaseHolder<CameraContent> {};

} // namespace game
