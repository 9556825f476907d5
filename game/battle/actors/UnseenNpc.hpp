// An actor whom nobody can see or strike: a skill that burns on, the power of a relic.
#pragma once

#include "game/battle/actors/CBaseNpc.hpp"

namespace game {

class UnseenNpc : public CBaseNpc {
public:
    eNpcSortType GetNpcSortType() const override { return eNpcSortType::Pet; }
    std::string GetName() const override { return {}; }
    std::vector<float> GetAniMoveSpeed() const override { return {}; }
    float GetMaxMoveSpeed() const override { return 0; }
    bool IsKill() const override { return false; }

protected:
    void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) override;
};

} // namespace game
