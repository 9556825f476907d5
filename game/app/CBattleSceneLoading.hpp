#pragma once

#include "game/core/Singleton.hpp"
#include "game/places/CBaseSceneLoading.hpp"

namespace game {

// Loads a stage. The battle begins two frames after its place is there, and the hero with it.
class CBattleSceneLoading : public CBaseSceneLoading, public SingletonObject<CBattleSceneLoading> {
public:
    std::string Name() const override { return "CBattleSceneLoading"; }
    void EnterScene(uint32_t uiSceneID, bool bEnterLoading) override;

protected:
    CBaseScene& InitScene(uint32_t uiSceneID) override;
    void OtherLoadings() override;
    void LoadSceneCompleted() override;
    void Update() override;

private:
    static void CreatePet();

    enum class eBattleSceneLoadingState { None, CreateAvatar, CreatePet, EnterBattle };
    eBattleSceneLoadingState m_battleLoadingState = eBattleSceneLoadingState::None;
};

} // namespace game
