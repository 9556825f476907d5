/*
 * Lets the hero learn and forget the nodes of a road in which some nodes require others.
 * LearnNewRoad and ForgetRoad work on a copy of the learned nodes, test the change there and hand
 * it to Save only when it is allowed and paid for. AreMet judges the conditions for both
 * directions. GetExtraArg reads the stored nodes and combines the effects of one type.
 */
#include "game/features/growth/GodRoadManager.hpp"

#include "engine/base/Numbers.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

using Nodes = AvatarData::GodRoad;

namespace {

constexpr uint8_t OnlyOne = 3; // the Sort of those of which only one can be learned

const GodRoadContent* RowOf(int32_t roadID) {
    return HolderManager::m_GodRoadHolder.GetStaticInfo(roadID);
}

// A node that was forgotten stays in the data with false, so finding an entry is not enough.
bool IsLearned(const Nodes& nodes, int32_t roadID) {
    const bool* const learned = nodes.Find(roadID);
    return learned && *learned;
}

// Of each group that comes before a node, one must be learned.
bool AreMet(const IntListList& groups, const Nodes& nodes) {
    // With the groups {4, 5} and {0}, learning 4 or 5 is enough, since a group that is empty or
    // holds only zeros asks for nothing. Without groups the conditions are met.
    return std::ranges::all_of(groups, [&](const BaseIntContent& group) {
        const auto isLearned = [&](int32_t roadID) { return IsLearned(nodes, roadID); };
        const auto isNone = [](int32_t roadID) { return roadID == 0; };
        return std::ranges::all_of(group.list, isNone) || std::ranges::any_of(group.list, isLearned);
    });
}

// Calls back for every learned node that has a row, in the order in which they were reached.
void ForEachLearned(const Nodes& nodes, const auto& callback) {
    for (const auto& [roadID, learned] : nodes) {
        if (const GodRoadContent* const row = learned ? RowOf(roadID) : nullptr) {
            callback(*row);
        }
    }
}

void Save(const Nodes& nodes, const GodRoadContent& changed) {
    // Must come first, because GetExtraArg below reads the nodes from the hero and would otherwise
    // reload the old state.
    Hero().SaveGodRoadData(nodes);
    if (changed.Extra == eGodRoadExtraType::Relice) {
        featuresPort.CPlayer.ReloadRelice(GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::Relice));
    }
    Player().UpdateAvatarCard();
}

} // namespace

bool GodRoadManager::IsRoadActive(int32_t roadID) const {
    return IsLearned(Hero().GetGodRoadData(), roadID);
}

bool GodRoadManager::IsRoadConditionCan(int32_t roadID) const {
    const GodRoadContent* const row = RowOf(roadID);
    return row && AreMet(row->Conditions, Hero().GetGodRoadData());
}

GodRoadManager::Learning GodRoadManager::LearnNewRoad(int32_t roadID) {
    const GodRoadContent* const row = RowOf(roadID);
    if (!row) {
        return Learning::Impossible;
    }
    Nodes nodes = Hero().GetGodRoadData();
    bool hasOnlyOne = false;
    ForEachLearned(nodes, [&](const GodRoadContent& learned) { hasOnlyOne |= learned.Sort == OnlyOne; });
    // Tested before IsLearned, so a learned node of this Sort is answered with OnlyOne, not
    // Impossible.
    if (row->Sort == OnlyOne && hasOnlyOne) {
        return Learning::OnlyOne;
    }
    if (IsLearned(nodes, roadID)) {
        return Learning::Impossible;
    }
    if (ItemManager::GetInst().GetItemNum(DEFINE::GOD_ROAD_ITEM_ID) < row->CostItemNUm) {
        return Learning::TooFewStones;
    }
    if (!AreMet(row->Conditions, nodes)) {
        return Learning::OthersFirst;
    }
    // All refusals lie above this line, so no stones are lost on a node that cannot be learned.
    ItemManager::GetInst().PayItem(DEFINE::GOD_ROAD_ITEM_ID, row->CostItemNUm);
    nodes[roadID] = true;
    if (row->Extra == eGodRoadExtraType::Relice) {
        ReliceManager::GetInst().SetRelice(row->ExtraArgs);
    }
    Save(nodes, *row);
    return Learning::Done;
}

GodRoadManager::Forgetting GodRoadManager::ForgetRoad(int32_t roadID) {
    if (roadID == DEFINE::GOD_ROAD_START_ID) {
        return Forgetting::Needed;
    }
    const GodRoadContent* const row = RowOf(roadID);
    Nodes nodes = Hero().GetGodRoadData();
    if (!row || !IsLearned(nodes, roadID)) {
        return Forgetting::NotLearned;
    }
    // Forgets the node on the copy first, then checks whether the remaining learned nodes still
    // stand. If a learned node needs 4 or 5 and both are learned, 4 may go; if only 4 is learned,
    // it is Needed and the copy is dropped.
    nodes[roadID] = false;
    bool isNeeded = false;
    ForEachLearned(nodes, [&](const GodRoadContent& other) { isNeeded |= !AreMet(other.Conditions, nodes); });
    if (isNeeded) {
        return Forgetting::Needed;
    }
    // The last step that can refuse; the stones come back only after the diamonds are paid.
    if (!Player().AddDiamond(-ForgetCost(*row), true)) {
        return Forgetting::TooFewDiamonds;
    }
    ItemManager::GetInst().AddItem(DEFINE::GOD_ROAD_ITEM_ID, row->CostItemNUm);
    Save(nodes, *row);
    return Forgetting::Done;
}

int32_t GodRoadManager::ForgetCost(const GodRoadContent& content) {
    // Each Sort other than 1 and 2 costs 200, that of OnlyOne included.
    return content.Sort == 1 ? 20 : content.Sort == 2 ? 50 : 200;
}

int32_t GodRoadManager::GetExtraArg(int32_t type) const {
    if (!Player().MyAvatarData) {
        return 0;
    }
    int64_t sum = 0;
    ForEachLearned(Hero().GetGodRoadData(), [&](const GodRoadContent& row) {
        if (row.Extra != type) {
            return;
        }
        // Two learned nodes with 5 and 10, in that order, give 15 for an ordinary type, 10 for
        // Relice and 1 for DoubleMiss, which only says that there is one.
        switch (type) {
        case eGodRoadExtraType::DoubleMiss:
            sum = 1;
            break;
        case eGodRoadExtraType::Relice:
            sum = row.ExtraArgs; // the last one
            break;
        default:
            sum += row.ExtraArgs;
        }
    });
    return engine::ToInt32(sum);
}

} // namespace game
