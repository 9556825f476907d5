// The people of the town: those rows of HomeNPCContent whose feature is open. Some are things; one that gives something
// away is gone once it has done so.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/world/town/CHomeBaseNpc.hpp"

namespace game {

class CHomeNpc : public SingletonObject<CHomeNpc> {
public:
    static void Preload(); // whom CreateHomeNpc would bring, in a loading step
    void CreateHomeNpc();  // anew, at the beginning of a visit
    void Welcome();        // those whose feature has opened since
    void SeeOff();         // those who have left since
    void InitNpcName();    // over their heads, once the screen for it is there
    void Update();         // once a frame
    void ReleaseHomeNpc();

    const auto& All() const { return m_npcs; }
    CHomeBaseNpc* GetNpcTrans(int32_t npcID) const;   // nullptr when nobody is called so
    static const HomeNPCContent* Herald();            // who leads to fights
    static bool IsEmptied(const HomeNPCContent& row); // it has given away what it had

private:
    static std::vector<const HomeNPCContent*> WhoIsThere();
    void AddComing();

    std::vector<std::unique_ptr<CHomeBaseNpc>> m_npcs;
};

} // namespace game
