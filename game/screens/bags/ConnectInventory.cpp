/*
 * Connects FlywordMediator's CreateDropItem callback to DropItem::Create, so a drop asked for
 * there appears once ConnectInventory has run.
 */
#include "game/screens/bags/ConnectInventory.hpp"

#include "game/effects/words/FlywordMediator.hpp"
#include "game/screens/shared/DropItem.hpp"

namespace game {

void ConnectInventory() {
    FlywordMediator::GetInst().CreateDropItem = [](engine::Vector3 place, const engine::Ref<ItemData>& item) {
        DropItem::Create(place, item);
    };
}

} // namespace game
