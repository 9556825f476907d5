/*
 * Gathers the bonuses on what monsters leave. FindDropOdds starts from what holds in every battle
 * and adds the map's own entries for a PhypleMap battle, while DropLuck is kept apart as a factor
 * of its own. Shares are counted in ten-thousandths and add up instead of multiplying.
 */
#include "game/battle/loot/DropOdds.hpp"

#include "engine/base/Numbers.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/StageEnums.hpp"

namespace game {

DropOdds FindDropOdds(int32_t battleType) {
    DropOdds odds;
    odds.count = Player().ExtraDropItem();
    // The rate starts at 1: a rune effect of 2,500 and an account bonus of 5,000 make it 1 + 0.25
    // + 0.5 = 1.75, before the cards.
    odds.rate += TarotManager::GetInst().GetTarotAttr(1, eTarotEffectType::ItemDropRate, true) +
                 FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::ItemDropRate) / 10000.0 +
                 Account().ExtraDropRate() / 10000.0;
    if (battleType != eBattleType::PhypleMap) {
        return odds;
    }
    for (const auto& [id, value] : Player().CurrPhypleMapData) {
        const MapBuffContent* const row = HolderManager::m_MapBuffHolder.GetStaticInfo(id);
        // An id without a row counts as kind 0, so a missing table entry does not stop the others.
        switch (row ? row->AttrType : 0) {
        case eMapAttr::DropItemRate:
            odds.rate += value / 10000;
            break;
        case eMapAttr::DropItemNum:
            odds.count += value;
            break;
        case eMapAttr::DropSoulRate:
            odds.soulRate += value / 10000;
            break;
        case eMapAttr::DropSoulNum:
            odds.soulCount += value;
            break;
        default:
            break;
        }
    }
    return odds;
}

float DropLuck() {
    // No luck gives a factor of 1, a luck of 250 gives 1.25.
    return static_cast<float>(engine::ToInt32(Avatar::GetInst().Numbers().GetAttr(EnumAttr::ATTR_LUCK))) / 1000 + 1;
}

} // namespace game
