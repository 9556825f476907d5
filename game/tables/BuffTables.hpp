// Rows and holders of the tables of buffs, auras and what map items bring into a battle.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One buff or debuff.
struct BuffContent : BaseContent {
    COLUMN(float, LastTime);       // duration in seconds
    COLUMN(float, Period);         // seconds between two ticks
    COLUMN(int32_t, SpliceNum);    // largest number of stacks
    COLUMN(int32_t, AttrID);       // attribute set id (AttrContent) applied by the buff
    COLUMN(int32_t, SkillID);      // skill id (SkillContent) of the buff
    COLUMN(float, ChangeSpeed);    // movement speed change
    COLUMN(float, DamageAbsorb);   // share of damage absorbed
    COLUMN(float, DamageReflex);   // damage reflection added
    COLUMN(float, LifeStealblood); // life steal added
    COLUMN(bool, IsStun);          // stuns; refused by actors that cannot be stunned
    COLUMN(bool, IsInvincibility); // makes invincible
    COLUMN(bool, IsOverlord);      // makes the actor unstoppable
    COLUMN(bool, IsHide);          // hides the actor
    COLUMN(bool, IsFrost);         // freezes the actor
    COLUMN(bool, IsForbidHeal);
    COLUMN(int32_t, SizeChange);     // change of the model's size; 0 for none
    COLUMN(float, ChangeAtkSpeed);   // attack speed change
    COLUMN(FloatList, MagicShield);  // shield: [amount, …]; a shield needs at least two values
    COLUMN(int32_t, SoulLink);       // 1: the buff links the souls of the actors that carry it
    COLUMN(IntList, LastEffect);     // particle ids (ParticleContent) shown while the buff lasts
    COLUMN(IntList, IntervalEffect); // particle ids shown at each tick
    COLUMN(uint8_t, BuffType);       // 1: helpful buff; any other value: harmful
    COLUMN(int32_t, DeadScript);     // script id (ScriptContent) run on its holder when it ends
    COLUMN(bool, PromotionBySkill);  // the duration is changed by the owner's skill upgrades and the god road
    COLUMN(bool, OnlyAhead);         // DamageAbsorb holds for blows from the front alone, as a raised shield does
};
class BuffHolder : public BaseHolder<BuffContent> {};

// An aura around an actor that gives a buff to those inside it.
struct AuraContent : BaseContent {
    COLUMN(float, AuraRange);    // radius of the aura
    COLUMN(float, Duration);     // seconds the aura lasts
    COLUMN(uint8_t, AffectType); // who is affected, eAffectType
    // kinds of actor affected, eLockType with the same rule as the skill table's LockList
    COLUMN(IntList, LockList);
    COLUMN(uint8_t, AffectEffect); // effect sign, eAffectEffect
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

} // namespace game
