/*
 * Loads the town by filling in the steps of its base class, and keeps no state of its own between
 * visits.
 */
#pragma once

#include "game/core/Singleton.hpp"
#include "game/places/CBaseSceneLoading.hpp"

namespace game {

class CHomeLoading : public CBaseSceneLoading, public SingletonObject<CHomeLoading> {
public:
    std::string Name() const override { return "CHomeLoading"; }

protected:
    CBaseScene& InitScene(uint32_t uiSceneID) override;
    void OtherLoadings() override;
    void LoadSceneCompleted() override;
};

} // namespace game
