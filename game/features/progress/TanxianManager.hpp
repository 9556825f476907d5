// Explorations (TanxianContent): challenges that an event of the town lets the hero try a few times.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/HeroRecords.hpp"

namespace game {

class TanxianManager : public SingletonObject<TanxianManager> {
public:
    static std::string GetTanxianName(int32_t tanxianID); // in the colour of its quality

    void AddTanxianData(int32_t tanxianID);                        // unless the hero has it
    void EnterBattle(const engine::Ref<TanxianData>& tanxianData); // which costs one of its tries

    // The one for which the battle of the moment is fought: who wins has done with it. Absent in other battles.
    const engine::Ref<TanxianData>& CurrTanxianData() const { return m_currTanxianData; }
    void LeaveBattle() { m_currTanxianData = nullptr; } // back in town

private:
    engine::Ref<TanxianData> m_currTanxianData;
};

} // namespace game
