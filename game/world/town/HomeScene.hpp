// The town between battles.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/places/CBaseScene.hpp"

#include <optional>

namespace game {

class HomeScene : public CBaseScene, public SingletonObject<HomeScene> {
public:
    engine::Vector3 GetBornPosition() const; // where the player comes in

    // The player's hero comes: to where it stood when it left for a battle, else to whoever leads to fights. One who is
    // new in town comes in by the gate.
    void CreatePlayerMode();
    void RecordPlayerPosition();
    void ResetLastPosition() { m_lastPlayerPosition.reset(); }

    void Update() override;
    void Release() override;

private:
    static engine::Vector3 BesideHerald();

    std::optional<engine::Vector3> m_lastPlayerPosition;
};

} // namespace game
