// Acts out one skill of its parent where it stands, then goes: a rain of arrows, a fire that burns on. Nobody can see
// or strike it.
#pragma once

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

class SkillNpc final : public CBaseNpc {
public:
    SkillNpc(CBaseNpc& parent, uint32_t skillID);

    CBaseNpc* ParentNpc() const { return m_parentNpc.Get(); }
    uint32_t SkillID() const { return m_skillID; }

    void InitCharacterCard(int32_t level) override; // the parent's, as it is now
    void Update() override;
    CBaseNpc* ActsFor() override { return m_parentNpc.Get(); } // who has its buffs, too

    eNpcSortType GetNpcSortType() const override { return eNpcSortType::Pet; }
    std::vector<float> GetAniMoveSpeed() const override { return {}; }
    float GetMaxMoveSpeed() const override { return 0; }
    bool IsKill() const override { return false; }
    bool IsHitDown() const override { return false; }
    bool IsBeatFly() const override { return false; }
    bool IsCanStun() const override { return false; }
    uint32_t GetDeadActID() const override { return 0; }
    std::string GetName() const override { return {}; }

protected:
    void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) override;
    void LoadNpcCompleted(engine::Object& object) override;

private:
    void CheckRangeNpc();

    engine::Ref<CBaseNpc> m_parentNpc;
    uint32_t m_skillID;
    bool m_begins = false; // its body has come, and it has not used its skill yet
    FightTimer m_checkTimer;
};

// Acts a skill out there, as its parent would; answers with the index.
uint32_t CreateSkillNpc(CBaseNpc& parent, uint32_t skillID, engine::Vector3 position);
void AddSkillNpc(CBaseNpc& parent, uint32_t skillID, float seconds, eSkillNpcPos place); // and a second longer

} // namespace game
