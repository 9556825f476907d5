// What scripts give to the player.
#include "engine/base/Random.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/loot/CDropObjectManager.hpp"
#include "game/battle/scripts/ScriptCall.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

namespace {

void DropItem(const ScriptCall& call) {
    const int32_t battle = call.npc.CurrBattleScene()->BattleType;
    // These battle types give no items through scripts, whatever the fields say.
    if (battle == eBattleType::Tower || battle == eBattleType::Challenge || battle == eBattleType::Destiny ||
        call.fields.Size() == 0) {
        return;
    }
    // One field is drawn by its place, so an item listed twice is twice as likely. From
    // "101~2$102~1" the player gets either two of 101 or one of 102, never both.
    const ScriptFields drop =
        call.fields.Inner(static_cast<size_t>(engine::Random::Below(static_cast<int32_t>(call.fields.Size()))));
    const int32_t itemID = drop.Int(0);
    const int32_t count = drop.Int(1);
    // Gold, experience and diamonds go straight to the player's totals; other IDs must have a row
    // in the item table, or nothing is given.
    if (itemID == DEFINE::ITEM_GOLD) {
        Player().AddGold(count, false);
    } else if (itemID == DEFINE::ITEM_EXP) {
        Player().AddExp(count, false);
    } else if (itemID == DEFINE::ITEM_DIAM) {
        Player().AddDiamond(count, true);
    } else if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        if (const engine::Ref<ItemData> item = ItemManager::GetInst().AddItem(itemID, count)) {
            FlywordMediator::GetInst().CreateDropItem(call.npc.Body().GetPosition(), item);
        }
        // Uses the callback manager directly instead of Later, so the notice comes even if the
        // actor is gone by then. The lambda copies the ID, quality and count and so needs neither
        // the row nor the call.
        BrioCallBackManager::GetInst().AddCallBack(2.6f, [itemID, quality = row->Quality, count] {
            battlePort.BattleGetItemMediiator.AddItemList(itemID, quality, count);
        });
    }
}

void DropObject(const ScriptCall& call) {
    const ScriptFields amounts = call.fields.Inner(1);
    // The count is kept on the actor and shared by all its scripts of this action. With a limit of
    // 3, the fourth attempt gives nothing.
    if (call.fields.Size() < 3 || amounts.Size() < 2 || call.npc.DropObjectScriptNum >= call.fields.Int(2)) {
        return;
    }
    // Counted before the kind is looked at, so an ID that is neither diamonds nor gold still uses
    // up one time.
    ++call.npc.DropObjectScriptNum;
    const int32_t amount = engine::Random::Between(amounts.Int(0), amounts.Int(1));
    if (call.fields.Int(0) == DEFINE::ITEM_DIAM) {
        Player().AddDiamond(amount, true);
    } else if (call.fields.Int(0) == DEFINE::ITEM_GOLD) {
        // The hero's gold bonus is a fraction added to 1: with 0.25, a draw of 100 drops 125.
        const double more = 1 + Player().CurrCharacterCard().GetAttr(EnumAttr::ATTR_GETGOLD);
        // Halved below, this scatters the gold up to 2 units from the actor along x and z; the
        // height stays the actor's own. Diamonds are credited directly and leave no object on the
        // ground.
        const engine::Vector3 aside(engine::Random::Between(-4, 4), 0, engine::Random::Between(-4, 4));
        CDropObjectManager::GetInst().CreateDropObject(DEFINE::ITEM_GOLD, engine::ToInt32(amount * more),
                                                       call.npc.Body().GetPosition() + aside * 0.5f);
    }
}

} // namespace

ScriptActions GoodsActions() {
    using enum eScriptAction::Value;
    return {
        {NPC_DropItem, DropItem},
        {NPC_DropObject, DropObject},
    };
}

} // namespace game
