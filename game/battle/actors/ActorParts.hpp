// The parts of an actor. Each owns what it needs, has a page of its own, and is asked directly:
//
//     npc.Health().AddHp(100);
#pragma once

#include <memory>

namespace game {

class ActorAim;
class ActorBody;
class ActorClips;
class ActorGuard;
class ActorHealth;
class ActorHits;
class ActorHolds;
class ActorLooks;
class ActorMoving;
class ActorNumbers;
class ActorPassives;
class ActorSight;
class ActorSigns;
class ActorSkills;
class ActorWeapons;
class CAuraManger;
class CBaseNpc;
class CBuffManager;

class ActorParts {
public:
    // --- rules/ ---

    ActorNumbers& Numbers() const { return *m_numbers; } // attributes
    ActorHealth& Health() const { return *m_health; }    // and energy
    ActorGuard& Guard() const { return *m_guard; }       // what cannot happen to it
    ActorHolds& Holds() const { return *m_holds; }       // who keeps it from acting

    // --- buffs/ ---

    CBuffManager& Buffs() const { return *m_buffs; }
    CAuraManger& Auras() const { return *m_auras; }

    // --- body/ ---

    ActorBody& Body() const { return *m_body; }          // model, place and size
    ActorClips& Clips() const { return *m_clips; }       // that the body plays
    ActorMoving& Moving() const { return *m_moving; }    // where it goes, and how fast
    ActorLooks& Looks() const { return *m_looks; }       // how it is seen: fades, rim, materials
    ActorSigns& Signs() const { return *m_signs; }       // health bar, name, effects, sounds
    ActorSight& Sight() const { return *m_sight; }       // who is near
    ActorWeapons& Weapons() const { return *m_weapons; } // in its hands

    // --- skills/ ---

    ActorSkills& Skills() const { return *m_skills; }       // that it uses
    ActorPassives& Passives() const { return *m_passives; } // that work by themselves
    ActorHits& Hits() const { return *m_hits; }             // what its skills do, and blows to it
    ActorAim& Aim() const { return *m_aim; }                // whom it aims at

protected:
    explicit ActorParts(CBaseNpc& npc);
    ~ActorParts();

private:
    const std::unique_ptr<ActorNumbers> m_numbers;
    const std::unique_ptr<ActorHealth> m_health;
    const std::unique_ptr<ActorGuard> m_guard;
    const std::unique_ptr<ActorHolds> m_holds;
    const std::unique_ptr<ActorBody> m_body;
    const std::unique_ptr<ActorClips> m_clips;
    const std::unique_ptr<ActorMoving> m_moving;
    const std::unique_ptr<ActorLooks> m_looks;
    const std::unique_ptr<ActorSigns> m_signs;
    const std::unique_ptr<ActorSight> m_sight;
    const std::unique_ptr<ActorWeapons> m_weapons;
    const std::unique_ptr<ActorSkills> m_skills;
    const std::unique_ptr<ActorPassives> m_passives;
    const std::unique_ptr<ActorHits> m_hits;
    const std::unique_ptr<ActorAim> m_aim;
    const std::unique_ptr<CBuffManager> m_buffs;
    const std::unique_ptr<CAuraManger> m_auras;
};

} // namespace game
