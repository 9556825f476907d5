// What an actor holds in its hands: two weapons at most, with clips and trails of their own.
#pragma once

#include "engine/base/Ref.hpp"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Object;
}

namespace game {

class BodyLook;
class CAnimator;
class CBaseNpc;
class CObject;
class TrailManange;
struct ActionContent;
struct ParticleContent;

class ActorWeapons {
public:
    explicit ActorWeapons(CBaseNpc& npc);
    ~ActorWeapons();

    void SetWeaponID(uint32_t equipID) { m_uiWeaponID = equipID; } // EquipContent; taken with the body
    void TakeWeapon();
    void RemoveWeapon();
    void Update();

    void HideWeapon(bool hide);
    void ShowWeapon(bool active);
    void ResetWeaponAnimtor();
    void PlayWeaponAction(const ActionContent& action, float speed);
    void PlayTrailParticle(const ParticleContent& row);
    std::vector<BodyLook*> Looks() const;

private:
    struct Weapon {
        std::unique_ptr<CObject> object;
        std::unique_ptr<CAnimator> animator;
        std::unique_ptr<BodyLook> look;
        engine::Ref<TrailManange> trail; // or of the hand
    };
    void EquipWeapon(Weapon& weapon, const std::string& path);
    void LoadWeaponCompleted(Weapon& weapon, engine::Object& object);

    CBaseNpc& m_npc;
    Weapon m_left;
    Weapon m_right;
    uint32_t m_uiWeaponID = 0;
};

} // namespace game
