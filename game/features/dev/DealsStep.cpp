// "deals 2000" in a journey: so many deals with the people of the town, drawn by lot, each a step of a journey itself.
// Most are refused. Whatever comes of them, nothing may lie in two places or be nothing, and the hero must be found in
// the save as he is.
#include "engine/app/Journey.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Text.hpp"
#include "game/features/dev/Steps.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"

#include <set>
#include <stdexcept>

namespace game {

using namespace Steps;
namespace Random = engine::Random;

namespace {

int32_t AnyRow(const auto& table) {
    std::vector<int32_t> ids;
    for (const auto& [id, row] : table.GetDict()) {
        ids.push_back(id);
    }
    return Random::Pick(ids);
}

// What each mark of a deal stands for.
int32_t Draw(char mark) {
    std::vector<int32_t> bag;
    std::vector<int32_t> goods{0}; // without equipment
    for (const auto& item : TheHero().ItemData()) {
        bag.push_back(item->ItemID());
        if (IsItemID(item->ItemID())) {
            goods.push_back(item->ItemID());
        }
    }
    switch (mark) {
    case 'i':
        return bag.empty() ? 0 : Random::Pick(bag);
    case 'g':
        return Random::Pick(goods);
    case 'p': // a place
        return Random::Below(4);
    case 'n': // how many, or how good
        return Random::Between(1, 8);
    case 'c':
        return AnyRow(HolderManager::m_CollectHolder);
    case 'e':
        return AnyRow(HolderManager::m_RandomEventHolder);
    case 'r':
        return AnyRow(HolderManager::m_FuwenHolder);
    case 'w':
        return AnyRow(HolderManager::m_GodRoadHolder);
    default: // any item, equipment included
        return Random::Below(2) == 0 ? AnyRow(HolderManager::m_ItemHolder) : AnyRow(HolderManager::m_EquipHolder);
    }
}

std::string DrawDeal() {
    static const auto deals = engine::Split(
        "buy %p;learn %p;hire %p;sell %i;use %g 1;store %i;fetch %p;reforge;enchant;split;wear;spin;evolve;turn;"
        "transmute %i %i %i;collect %c;fate %e;rune %r;road %w;forget %w;feed %n;train %p 90000;promote %p;"
        "errands;claim;loot 5;gold 100000;take %a %n;take %g 90",
        ';');
    std::string deal;
    bool isMark = false;
    for (const char letter : Random::Pick(deals)) {
        deal += isMark ? engine::ToText(Draw(letter)) : letter == '%' ? std::string() : std::string(1, letter);
        isMark = letter == '%';
    }
    return deal;
}

void Try(const std::string& step) {
    const auto isDone = engine::Journey::Begin(step);
    while (!isDone()) {
    }
}

void CheckThings() {
    std::set<std::string> records;
    for (const auto* const things : {&Hero().ItemData(), &Hero().EquipData(), &Account().DepotList()}) {
        for (const auto& thing : *things) {
            Require(thing->Num() > 0, "he has nothing of something");
            Require(!thing->gameDataStr.empty(), "what he has is not saved");
            Require(records.insert(thing->gameDataStr).second, "he has something twice");
        }
    }
}

// They are those that all he has gives him.
void CheckNumbers() {
    const stCharacterCard before = Player().CurrCharacterCard();
    Player().UpdateAvatarCard();
    for (int32_t attribute = 0; attribute <= EnumAttr::ATTR_TOTAL_SKILL_LEVEL; ++attribute) {
        Require(before.GetAttr(attribute) == Player().CurrCharacterCard().GetAttr(attribute), "his numbers are old");
    }
}

// As a new start would.
void CheckSave() {
    Try("remember");
    Player().InitNewPlayerData(Hero().PlayerID());
    Try("unchanged");
}

void Deal(const std::string& count) {
    constexpr int32_t Between = 20; // deals from one look at the save to the next
    for (int32_t left = Number(count); left > 0; --left) {
        const std::string deal = DrawDeal();
        try {
            Try(deal);
        } catch (const std::runtime_error&) { // refused
        }
        try {
            CheckThings();
            CheckNumbers();
            if (left % Between == 0) {
                CheckSave();
            }
        } catch (const std::runtime_error& fault) {
            throw std::runtime_error(engine::Concat("after \"", deal, "\": ", fault.what()));
        }
    }
}

[[maybe_unused]] const bool added = [] {
    Add("deals", Deal);
    return true;
}();

} // namespace

} // namespace game
