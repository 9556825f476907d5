/*
 * Hands FlywordMediator the function that creates dropped items, so that it can call the
 * inventory's code through CreateDropItem.
 */
#include "game/ui/inventory/ConnectInventory.hpp"

#include "game/effects/words/FlywordMediator.hpp"
#include "game/ui/inventory/cells/DropItem.hpp"

namespace game {

void ConnectInventory() {
    FlywordMediator::GetInst().CreateDropItem = [](engine::Vector3 place, const engine::Ref<ItemData>& item) {
        DropItem::Create(place, item);
    };
}

} // namespace game
