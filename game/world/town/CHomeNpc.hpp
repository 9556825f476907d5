// The people of the town: those rows of HomeNPCContent whose feature is open. Some are things; one that gives something
// away is gone once it has done so.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/world/town/CHomeBaseNpc.hpp"

namespace game {

class CHomeNpc : public SingletonObject<CHomeNpc> {
public:
    void CreateHomeNpc(); // anew: somebody may have come or gone
    void InitNpcName();   // over their heads, once the screen for it is there
    void Update();        // once a frame
    void ReleaseHomeNpc();

    const auto& All() const { return m_npcs; }
    CHomeBaseNpc* GetNpcTrans(int32_t npcID) const; // nullptr when nobody is called so
    void PlayAction(int32_t npcID, const std::string& name);
    void Show(bool show);

private:
    std::vector<std::unique_ptr<CHomeBaseNpc>> m_npcs;
};

} // namespace game
