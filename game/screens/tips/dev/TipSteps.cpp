// What journeys can do with tips, beside the pointer:
//
//   explain item 31610001 5     an item, or equipment of a quality
//   explain skill 610101 12     SkillUpContent and a level
//   explain attribute 9 35%     EnumAttr and its cap, if it has one
//   explain lamp 1013           of the God Road
//   explain nothing             closes them
#include "engine/app/Journey.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/screens/tips/AttrTipMediator.hpp"
#include "game/screens/tips/GodRoadTipMediator.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/screens/tips/SkillTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillTables.hpp"

#include <sstream>

namespace game {

namespace {

void ExplainItem(int32_t id, int32_t quality) {
    engine::Ref<ItemData> item = engine::MakeShared<ItemData>();
    item->ItemID = id;
    ItemManager::GetInst().RandomMap(item);
    if (IsEquipID(id)) {
        item = ItemManager::GetInst().CreateEquip(static_cast<uint8_t>(quality), id, 1);
    }
    ItemTipMediator::GetInst().SetItemInfo(item, true);
}

bool Explain(const std::string& arguments) {
    std::istringstream words(arguments);
    std::string what, more;
    int32_t id = 0;
    words >> what >> id >> more;
    const int32_t number = std::atoi(more.c_str());
    if (what == "item") {
        ExplainItem(id, number);
    } else if (what == "skill") {
        SkillTipMediator::GetInst().SetSkillInfo(HolderManager::m_SkillUpHolder.GetStaticInfo(id), number,
                                                 SkillTipMediator::Kind::Skill);
    } else if (what == "attribute") {
        AttrTipMediator::GetInst().SetAttrInfo(id, more);
    } else if (what == "lamp") {
        GodRoadTipMediator::GetInst().SetRoadInfo(*HolderManager::m_GodRoadHolder.GetStaticInfo(id));
    } else {
        ItemTipMediator::CloseAll();
        SkillTipMediator::GetInst().Close();
        AttrTipMediator::GetInst().Close();
        GodRoadTipMediator::GetInst().Close();
    }
    return true;
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("explain", Explain);
    return true;
}();

} // namespace

} // namespace game
