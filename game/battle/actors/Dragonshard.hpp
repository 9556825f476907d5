// The power of a worn relic of the hallows: it floats at its hero and strikes back or along, by luck.
#pragma once

#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

class Dragonshard final : public CBaseNpc {
public:
    Dragonshard(const ExtraSkillContent& row, BaseBattlePlayer& hero);

    const ExtraSkillContent& Row() const { return m_pDragonContent; }
    void BindParentTransfrom();      // to the hero's body, a moment later
    void TriggerEvent(int32_t type); // the hero has struck, or was struck

    eNpcSortType GetNpcSortType() const override { return eNpcSortType::Pet; }
    std::vector<float> GetAniMoveSpeed() const override { return {}; }
    float GetMaxMoveSpeed() const override { return 0; }
    bool IsKill() const override { return false; }
    bool IsHitDown() const override { return false; }
    bool IsBeatFly() const override { return false; }
    uint32_t GetDeadActID() const override { return 0; }
    std::string GetName() const override { return {}; }

protected:
    void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) override;
    void LoadNpcCompleted(engine::Object& object) override;

private:
    void Fire();

    const ExtraSkillContent& m_pDragonContent;
    engine::Ref<BaseBattlePlayer> m_pParentNpc;
    FightTimer m_cooldown;
};

} // namespace game
