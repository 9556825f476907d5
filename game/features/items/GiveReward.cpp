/*
 * Sorts a reward by its id and hands it to the place that keeps it: equipment and plain items to
 * the bag, experience, diamonds and gold to the player. The answer tells the caller whether
 * anything was given.
 */
#include "game/features/items/GiveReward.hpp"

#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"

namespace game {

using Item = engine::Ref<ItemData>;

Item GiveEquipReward(int32_t equipID, int32_t quality, int32_t level, bool tell) {
    // Clamped before it is narrowed, or a quality of 257 would wrap round to 1.
    const auto possible = static_cast<uint8_t>(std::clamp<int32_t>(quality, eItemQuality::Null, eItemQuality::Cyan));
    const Item equip = ItemManager::GetInst().CreateEquip(possible, equipID, level);
    if (equip) {
        if (tell) {
            HUDAwardMediator::GetInst().ShowAward(equipID, equip->Quality(), 1);
        }
        ItemManager::GetInst().AddEquip(equip);
    }
    return equip;
}

Item GiveReward(int32_t id, int32_t number, bool tell) {
    if (IsEquipID(id)) {
        // Without a hero there is no level to take, so the equipment is made for level 1.
        return GiveEquipReward(id, number, Player().MyAvatarData ? Hero().Level() : 1, tell);
    }
    if (!IsItemID(id)) {
        return {};
    }
    switch (static_cast<uint32_t>(id)) {
    case DEFINE::ITEM_EXP:
        if (!Player().AddExp(number, tell)) {
            return {};
        }
        break;
    case DEFINE::ITEM_DIAM:
        Player().AddDiamond(number, tell);
        break;
    case DEFINE::ITEM_GOLD:
        Player().AddGold(number, tell);
        break;
    default:
        if (tell) {
            HUDAwardMediator::GetInst().ShowAward(id, 0, number);
        }
        ItemManager::GetInst().AddItem(id, number);
    }
    // A record made for showing only. It is not the stack in the bag, so changing it does not
    // change what the hero owns.
    const Item card = engine::MakeShared<ItemData>();
    card->ItemID = id;
    card->Num = number;
    return card;
}

} // namespace game
