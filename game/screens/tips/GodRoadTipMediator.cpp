/*
 * Fills the panel that describes one lamp: icon, name, effect, conditions and cost. ShowWhileHeld
 * ties it to a widget, and SetRoadInfo fills it from the table row once the panel opens, then
 * places it by the pointer. The conditions are put together on each showing, so their colours
 * follow which lamps are active at that moment.
 */
#include "game/screens/tips/GodRoadTipMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"

namespace game {

namespace {

// "Needs:  Lamp of Courage and Lamp of Shelter or Lamp of Endurance", green where they burn.
std::string DescribeConditions(const GodRoadContent& road) {
    const std::string both = engine::Concat(Common::GetText(Texts::And), " ");
    const std::string either = engine::Concat(Common::GetText(Texts::Or), " ");
    std::string text;
    // Groups are joined by "and", the lamps within a group by "or". An id without a row is
    // skipped, and a group left empty adds no joining word. If nothing remains, the text for none
    // stands there.
    for (const auto& [group] : road.Conditions) {
        std::string lamps;
        for (const int32_t roadID : group) {
            if (const GodRoadContent* const lamp = HolderManager::m_GodRoadHolder.GetStaticInfo(roadID)) {
                const bool isLit = GodRoadManager::GetInst().IsRoadActive(roadID);
                lamps += engine::Concat(lamps.empty() ? "" : either,
                                        GreenOrRed(isLit, " ", Common::GetText(lamp->Name), " "), " ");
            }
        }
        if (!lamps.empty()) {
            text += (text.empty() ? "" : both) + lamps;
        }
    }
    return engine::Concat(Common::GetText(Texts::Needs), ":  ", text.empty() ? Common::GetText(Texts::None) : text);
}

} // namespace

void GodRoadTipMediator::ShowWhileHeld(CTouchable& widget, const GodRoadContent& road) {
    // The row is captured by reference, so it has to outlive the widget's callbacks; a temporary
    // copy must not be passed.
    widget.HoldForTip([&road] { GetInst().SetRoadInfo(road); }, [] { GetInst().Close(); });
}

void GodRoadTipMediator::SetRoadInfo(const GodRoadContent& road) {
    Open([this, &road] {
        // The text "0" stands for no icon of its own: a common sprite takes its place, with its
        // own smaller size.
        const bool hasIcon = road.Icon != "0";
        spr_icon->SetSprite(hasIcon ? road.Icon : "btn_dragonspirit1");
        spr_icon->SetSpriteSize(hasIcon ? engine::Vector2(105, 105) : engine::Vector2(76, 85));
        lab_name->SetText(Common::GetText(road.Name));
        // Each argument is coloured before it is put into the sentence, so only the values turn
        // green.
        std::vector<std::string> values;
        for (const std::string& value : road.DescribeArgs) {
            values.push_back(InGreen(" ", value, " "));
        }
        lab_describe->SetText(Common::GetTextS(road.Describe, values));
        lab_condition->SetText(DescribeConditions(road));
        ShowCost(road.CostItemNUm);
        const engine::Vector2 size = spr_tipsBg->GetSpriteSize();
        Panel()->SetLocalPosition(Common::GetTipsPos(size.x, size.y, 0));
    });
}

// A count of 0 or less empties both labels and hides the item's picture.
void GodRoadTipMediator::ShowCost(int32_t count) {
    lab_cost->SetText(count > 0 ? Common::GetText(Texts::Costs) : "");
    lab_costNum->SetText(count > 0 ? engine::Concat("X ", count) : "");
    tex_costItem->SetActive(count > 0);
    UITool::LoadIconTexture(*tex_costItem, UITool::IconOf(DEFINE::GOD_ROAD_ITEM_ID), eResType::ItemOrEquip);
}

} // namespace game
