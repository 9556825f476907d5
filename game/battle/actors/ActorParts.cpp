/*
 * Creates and destroys the parts of an actor. It is the place that includes all their headers, so
 * that users of ActorParts.hpp need only those of the parts they ask.
 */
#include "game/battle/actors/ActorParts.hpp"

#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/buffs/CAura.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorHits.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/ActorSkills.hpp"

namespace game {

// Parts are made in the order in which the class declares them, from the numbers to the auras, and
// each gets the same npc. While one is being made, those after it are still null, so its
// constructor must not ask the npc for them.
ActorParts::ActorParts(CBaseNpc& npc)
    : m_numbers(std::make_unique<ActorNumbers>(npc)), m_health(std::make_unique<ActorHealth>(npc)),
      m_guard(std::make_unique<ActorGuard>(npc)), m_holds(std::make_unique<ActorHolds>(npc)),
      m_body(std::make_unique<ActorBody>(npc)), m_clips(std::make_unique<ActorClips>(npc)),
      m_moving(std::make_unique<ActorMoving>(npc)), m_looks(std::make_unique<ActorLooks>(npc)),
      m_signs(std::make_unique<ActorSigns>(npc)), m_sight(std::make_unique<ActorSight>(npc)),
      m_weapons(std::make_unique<ActorWeapons>(npc)), m_skills(std::make_unique<ActorSkills>(npc)),
      m_passives(std::make_unique<ActorPassives>(npc)), m_hits(std::make_unique<ActorHits>(npc)),
      m_aim(std::make_unique<ActorAim>(npc)), m_buffs(std::make_unique<CBuffManager>(npc)),
      m_auras(std::make_unique<CAuraManger>(npc)) {}

// Defined here because unique_ptr needs the complete types to delete the parts, and the header
// only declares them. They go in reverse order, auras first and numbers last.
ActorParts::~ActorParts() = default;

} // namespace game
