// Using items.
#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/items/ItemScripts.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace {

// Tells the player why not.
bool MayUse(const ItemScript& script) {
    const bool inBattle = GetCurrentState() == eGameState::Battle;
    // Health is read in battle alone, so outside one the hero does not count as dead and items
    // marked Alive pass.
    const bool isDead = inBattle && featuresPort.Avatar.GetHp() <= 0;
    if (script.where == ItemScript::Battle && !inBattle) {
        return Refuse(Texts::SaveItForBattle);
    }
    // This refusal comes without a message, unlike the one for Alive items below.
    if (script.where == ItemScript::Battle && isDead) {
        return false;
    }
    if (script.where == ItemScript::Alive && isDead) {
        return Refuse(Texts::NotWhileDown);
    }
    if (script.where == ItemScript::Town && inBattle) {
        return Refuse(Texts::NotInBattle);
    }
    return !script.needsCell || ItemManager::GetInst().HasRoom(0);
}

} // namespace

bool ItemManager::UseItem(const Item& item, int32_t num) {
    const ItemContent* const row = item ? HolderManager::m_ItemHolder.GetStaticInfo(item->ItemID()) : nullptr;
    if (!row || row->ScriptID == eItemUseType::None) {
        return false;
    }
    if (Hero().Level() < row->Level) {
        return Refuse(Common::GetTextS(Texts::LevelTooLow, int32_t{row->Level}));
    }
    if (item->Num() < num) {
        return Refuse(Texts::NotThatMany);
    }
    const ItemScript* const script = FindItemScript(row->ScriptID);
    const ItemUse use{*row, item, num};
    if (script && !MayUse(*script)) {
        return false;
    }
    // Asked before run, so that an effect such as AddRandomAttr can count on having something left
    // to give.
    if (const int32_t reason = WhyInVain(use); reason != 0) {
        return Refuse(reason);
    }
    // False means refused or, for maps, that the cost is taken later, so nothing is taken here. An
    // item whose ScriptID has no script skips both the place check and the effect but is still
    // used up.
    if (script && !script->run(use)) {
        return false;
    }
    CostItem(item, num);
    return true;
}

} // namespace game
