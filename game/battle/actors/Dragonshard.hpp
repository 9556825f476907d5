// The power of a worn relic of the hallows: it floats at its hero and strikes back or along, by luck.
#pragma once

#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/actors/UnseenNpc.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

class Dragonshard final : public UnseenNpc {
public:
    Dragonshard(const ExtraSkillContent& row, BaseBattlePlayer& hero);

    const ExtraSkillContent& Row() const { return m_pDragonContent; }
    void BindParentTransfrom();      // to the hero's body, a moment later
    void TriggerEvent(int32_t type); // the hero has struck, or was struck

protected:
    void LoadNpcCompleted(engine::Object& object) override;

private:
    void Fire();

    const ExtraSkillContent& m_pDragonContent;
    engine::Ref<BaseBattlePlayer> m_pParentNpc;
    FightTimer m_cooldown;
};

} // namespace game
