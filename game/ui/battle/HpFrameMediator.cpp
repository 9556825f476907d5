/*
 * Hands out the bars shown for fighters, choosing the component by rank. A request made before the
 * panel exists waits in a list and opens the panel; UpdatePanel then fulfils the waiting ones in
 * the order they came.
 */
#include "game/ui/battle/HpFrameMediator.hpp"

#include "game/battle/BattleEnums.hpp"

namespace game {

namespace {

constexpr const char* Common = "component_ui_fightblood";
constexpr const char* Boss = "component_ui_bossblood";
constexpr const char* Companion = "component_mercenaryname";

const char* BarOf(eNpcSortType rank) {
    switch (rank) {
    case eNpcSortType::NormalMonster:
    case eNpcSortType::Ghost:
        return Common;
    case eNpcSortType::LeaderMonster:
    case eNpcSortType::EliteMonster:
    case eNpcSortType::ChapterBoss:
        return Boss;
    case eNpcSortType::Mercenary:
        return Companion;
    default:
        return nullptr;
    }
}

} // namespace

HpFrameMediator::HpFrameMediator()
    : BillboardMediator("panel_ui_fightblood", "(DynamicComponent)fightblood", {Common, Boss, Companion}) {}

void HpFrameMediator::AddHpFrame(eNpcSortType rank, std::function<void(CPanel*)> answer) {
    if (Panel()) {
        Fulfil({rank, std::move(answer)});
    } else {
        m_waiting.push_back({rank, std::move(answer)});
        Open();
    }
}

void HpFrameMediator::UpdatePanel() {
    BillboardMediator::UpdatePanel();
    // The list is emptied before the callbacks run, so one that asks for another bar does not
    // disturb this loop.
    for (const Wish& wish : std::exchange(m_waiting, {})) {
        Fulfil(wish);
    }
}

void HpFrameMediator::Fulfil(const Wish& wish) {
    const char* const bar = BarOf(wish.rank);
    // Ranks without a bar are answered too, with nullptr, so callbacks must check what they get.
    wish.answer(bar ? &m_pDymComponent->AddItem(bar, wish.rank == eNpcSortType::Mercenary) : nullptr);
}

} // namespace game
