// Rows and holders of the tables of what is seen: particles, the camera, ranges of skills.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One particle effect or projectile.
struct ParticleContent : BaseContent {
    COLUMN(uint8_t, Sort);           // kind, eParticleType
    COLUMN(std::string, Path);       // asset path of the effect (for material kinds, of the material)
    COLUMN(std::string, BindPoint);  // bone the effect is bound to
    COLUMN(float, DelayTime);        // seconds before the effect starts
    COLUMN(float, LastTime);         // seconds the effect lasts
    COLUMN(float, OriginTime);       // length of the effect's animation in seconds
    COLUMN(float, OffsetAngel);      // angle offset
    COLUMN(engine::Vector3, Offset); // position offset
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

// A range indicator shown while a skill is aimed.
struct SkillEffectContent : BaseContent {
    COLUMN(uint8_t, EffectType);              // kind of range indicator; one indicator of a kind exists at a time
    COLUMN(StringList, ExtraArgToSingleList); // arguments of the indicator as text
    COLUMN(float, DelayTime);                 // seconds before the indicator shows
    COLUMN(float, LastTime);                  // seconds the indicator stays
    COLUMN(std::string, Path);                // asset path of the indicator
};
class SkillEffectHolder : public BaseHolder<SkillEffectContent> {};

} // namespace game
