// What monsters leave on the ground. It springs up, waits, and flies to the hero when he comes near; then it is his.
// What he never comes near to is lost with the battle, unless it is won. Monsters leave only gold there; whatever else
// they pay is his at once.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/battle/loot/CBaseDropObject.hpp"
#include "game/battle/loot/DropGoldEx.hpp"
#include "game/core/Singleton.hpp"

#include <cstdint>
#include <memory>
#include <vector>

namespace game {

class CDropObjectManager : public SingletonObject<CDropObjectManager> {
public:
    void Init();      // a battle begins
    void Update();    // once a frame
    void ComeToHim(); // the battle is won: all gold flies at once…
    void GiveRest();  // …and now the hero gets what has not arrived; of a battle that he leaves, what lies near him
    void Release();

    // Nothing for an id that is neither equipment nor an item.
    void CreateDropObject(int32_t itemID, int32_t count, engine::Vector3 position);
    void CreateDropObject(const engine::Ref<ItemData>& item, engine::Vector3 position);

    void AddDeleteList(int32_t nIndex) { m_deleteList.push_back(nIndex); } // gone with the next update
    static void AddBooty(const engine::Ref<ItemData>& item);               // the hero gets it
    static void ShowGold(int32_t count);                                   // that he has got

private:
    engine::OrderedMap<int32_t, std::unique_ptr<CBaseDropObject>> m_Dict;
    std::vector<int32_t> m_deleteList;
    std::unique_ptr<DropGoldEx> m_dropGoldEx; // from the first gold on, where gold comes as a burst
    int32_t m_nIndex = 0;                     // the last one given
    bool m_allCome = false;
};

} // namespace game
