// What shows and sounds on an actor: its health bar with its name, numbers that rise, effects and sounds.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"

#include <cstdint>
#include <memory>
#include <vector>

namespace game {

class CBaseNpc;
class CSound;
class HpBar;
struct CParticleHitInfo;
struct ParticleContent;
struct UseSkillInfo;

class ActorSigns {
public:
    explicit ActorSigns(CBaseNpc& npc);
    ~ActorSigns();

    void Update(); // once a frame: the bar goes along

    void CreateHpComponent(); // asks the screen with the bars
    void HpComponentEnable(bool enable);
    void RefreshHp();
    void RefreshName();
    void RemoveHpPanel();
    bool ShowAddHpFlyWord(int64_t change) const; // whether a number shall rise for it
    void FlyNumber(int64_t change, bool critical = false) const;

    // An effect of the table, as its kind asks: bound to the body, on the ground, in flight… 0 when there is none.
    uint32_t CreateParticle(uint32_t particleID, const UseSkillInfo* info = nullptr,
                            const CParticleHitInfo* hitInfo = nullptr, bool byAttackSpeed = false);

    void StartChangeMaterial(); // the body, if an effect has changed it, takes on its own colours again

    CSound* CreateSound(uint32_t soundID);
    void SoundBreak(); // all that may be cut short

private:
    uint32_t MakeEffect(const ParticleContent& row, const UseSkillInfo* info, const CParticleHitInfo* hitInfo);
    engine::Vector3 AimOf(const ParticleContent& row, const UseSkillInfo* info) const;

    CBaseNpc& m_npc;
    std::unique_ptr<HpBar> m_hpBar; // once the screen has answered
    uint32_t m_hpBarsAsked = 0;
    uint32_t m_changeMaterialParticleIndex = 0;
    std::vector<engine::Ref<CSound>> m_soundList;
};

} // namespace game
