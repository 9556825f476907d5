/*
 * Fills one reward cell from an item ID, whose kind decides what arg means. For equipment arg is
 * the quality, shown with a question mark and no number; for other items it is the count, and the
 * quality comes from the item's row.
 */
#include "game/screens/challenges/ChallengeAward.hpp"

#include "engine/base/Numbers.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/ui/UITool.hpp"

namespace game {

ChallengeAward::ChallengeAward(CPanel& panel, int32_t itemID, int32_t arg, int32_t battleType, Handler<> onClick)
    : WidgetHolder(panel) {
    btn_award->SetClickDelegate(std::move(onClick));
    ItemTipMediator::ShowWhileHeld(*btn_award, itemID, arg);
    UITool::LoadIconTexture(*tex_icon, UITool::IconOf(itemID), eResType::ItemOrEquip);
    const bool isEquip = IsEquipID(itemID);
    spr_question->SetActive(isEquip);
    if (isEquip) {
        lab_num->SetText("");
        UITool::ShowQuality(*spr_quality, *tex_qualityBg, arg);
    } else if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        const double more =
            battleType == eBattleType::Tower ? FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::TowerItemNum) : 0;
        // The bonus is in ten-thousandths, and a part of a piece is rounded up: 2500 on 3 pieces
        // is 1.25 * 3 = 3.75, so 4 are shown.
        lab_num->SetText(engine::Saturate<int64_t>(std::ceil((more / 10000 + 1) * arg)));
        UITool::ShowQuality(*spr_quality, *tex_qualityBg, row->Quality);
    }
}

} // namespace game
