// Acts out one skill of its parent where it stands, then goes: a rain of arrows, a fire that burns on.
#pragma once

#include "game/battle/actors/UnseenNpc.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

class SkillNpc final : public UnseenNpc {
public:
    SkillNpc(CBaseNpc& parent, uint32_t skillID);

    CBaseNpc* ParentNpc() const { return m_parentNpc.Get(); }
    uint32_t SkillID() const { return m_skillID; }

    void InitCharacterCard(int32_t level) override; // the parent's, as it is now
    void Update() override;
    CBaseNpc* ActsFor() override { return ParentNpc(); } // who has its buffs, too
    bool IsCanStun() const override { return false; }

protected:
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
