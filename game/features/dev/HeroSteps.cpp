// What journeys can do with a hero between its battles, besides the steps in engine/app/Journey.hpp. What the rules
// refuse fails the journey.
//
//   hero 10101       enters it, new the first time; the log tells what it has. It knows the tutorial, and has the
//                    starter's packs
//   beginner         it has not, and is offered them
//   loot 20          what so many monsters of its level pay, every tenth of them an elite one
//   grow 12          fights on until that level, wears the best, learns skills that it uses by itself, and pays half
//                    its gold for protection
//   gold 345         is given to it
//   take 43000017 3  so many of an item, or a piece of equipment of that quality
//   wear             the best pieces of the bag
//   turn             the next tarot card
//   rune 5           out of three stones of the bag
//   remember         how the hero is …
//   unchanged        … and still is, also after a restart
#include "engine/app/Journey.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Random.hpp"
#include "game/core/GameState.hpp"
#include "game/core/texts/MobileTextStream.hpp"
#include "game/features/dev/Chores.hpp"
#include "game/features/dev/Steps.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

#include <stdexcept>

namespace game {

using namespace Steps;
using engine::Concat;

namespace {

// --- what the hero has ---

std::string Describe(const ItemData& item) {
    std::string text = Concat(item.Num(), " of ", item.ItemID(), ", quality ", int32_t{item.Quality()});
    std::multimap<int32_t, double> attributes; // whoever looks at an item sorts them, which is not saved
    for (int32_t i = 0; i < item.ItemAttrCount(); ++i) {
        attributes.emplace(item.GetItemAttr(i)->Key(), item.GetItemAttr(i)->Value());
    }
    for (const auto& [key, value] : attributes) {
        text += Concat(", ", key, " is ", value);
    }
    return text;
}

std::vector<std::string> DescribeHero() {
    const AvatarData& hero = TheHero();
    const ForverData& account = Account();
    std::vector<std::string> lines = {
        Concat("level ", hero.Level(), " and ", hero.Exp(), " experience"),
        Concat("has ", account.Gold(), " gold, ", account.Diamond(), " diamonds, ", account.LotteryMoney(), " tickets"),
    };
    for (const auto& item : hero.EquipData()) {
        lines.push_back(Concat("wears ", Describe(*item)));
    }
    for (const auto& item : hero.ItemData()) {
        lines.push_back(Concat("carries ", Describe(*item)));
    }
    for (const auto& skill : hero.SkillData()) {
        lines.push_back(Concat("knows ", skill->SkillUpID(), " at level ", skill->Level()));
    }
    for (const auto& mercenary : hero.MyMercenaryData()) {
        lines.push_back(Concat("hired ", mercenary->MercenaryID(), " at level ", mercenary->Level(), ", ",
                               mercenary->MaxHp(), " health, ", mercenary->Attack(), " attack"));
    }
    for (const int32_t rune : hero.FuwenList()) {
        lines.push_back(Concat("rune ", rune));
    }
    for (const auto& [node, isLearned] : hero.GetGodRoadData()) {
        lines.push_back(Concat(isLearned ? "learned" : "reached", " the road's step ", node));
    }
    for (const auto& monster : hero.CollectData()) {
        lines.push_back(Concat("collected ", monster->CollectID(), " at grade ", monster->Quality()));
    }
    lines.push_back(
        Concat("weapon of quality ", int32_t{hero.WeaponQuality()}, " and ", hero.WeaponExp(), " experience"));
    lines.push_back(Concat("relic at ", hero.ReliceRedLevel(), " ", hero.ReliceGreenLevel(), " ",
                           hero.ReliceYellowLevel(), ", fed ", hero.ReliceRedExp(), " ", hero.ReliceGreenExp(), " ",
                           hero.ReliceYellowExp()));
    lines.push_back(Concat("story at ", hero.MainStoryID()));
    for (const auto& entry : hero.TanxianData()) {
        lines.push_back(Concat("explores ", entry->TanxianID(), ", tries ", entry->Times()));
    }
    for (const auto& achievement : account.AchieveList()) {
        lines.push_back(Concat("achievement ", achievement->AchieveID(), ", done ", achievement->Process()));
    }
    for (const auto& card : account.TarotData()) {
        lines.push_back(Concat(card->IsOpen() == 1 ? "turned card " : "card ", card->TarotID(), ": ", card->TarotType(),
                               " by ", card->TarotValue(), " times ", card->Multiple()));
    }
    for (const auto& mission : account.MissionList()) {
        lines.push_back(Concat("errand ", mission->MissionID(), " of quality ", int32_t{mission->Quality()}, ", done ",
                               mission->Process()));
    }
    for (const auto& item : hero.ShopData()) {
        lines.push_back(Concat("is offered ", Describe(*item)));
    }
    for (const auto& skill : hero.SkillShopData()) {
        lines.push_back(Concat("is offered skill ", skill->SkillUpID(), " at level ", skill->Level()));
    }
    for (const auto& mercenary : hero.MercenaryShopData()) {
        lines.push_back(Concat("is offered mercenary ", mercenary->MercenaryID()));
    }
    std::string numbers = "numbers";
    for (int32_t attribute = 0; attribute <= EnumAttr::ATTR_TOTAL_SKILL_LEVEL; ++attribute) {
        numbers += Concat(" ", Player().CurrCharacterCard().GetAttr(attribute));
    }
    lines.push_back(numbers);
    return lines;
}

bool Enter(const std::string& arguments) {
    if (IsStarting()) {
        return false;
    }
    const int32_t playerID = Number(arguments);
    Account().AddUnlockHero(playerID);
    Player().InitNewPlayerData(playerID);
    Account().IsGuideFished = 1; // the journey knows its way…
    Account().BuyGift = 1;       // …and is not stopped by offers
    for (const std::string& line : DescribeHero()) {
        engine::Log::Info("Hero: ", line);
    }
    return true;
}

constexpr const char* Memory = "hero.txt"; // beside the save

void Remember(const std::string&) {
    MobileTextStream::CreateFile(engine::Folders::Persistent(), Memory, DescribeHero());
}

void Unchanged(const std::string&) {
    const auto then = MobileTextStream::LoadFile(engine::Folders::Persistent(), Memory);
    const auto now = DescribeHero();
    for (size_t i = 0; i < std::max(then.size(), now.size()); ++i) {
        const std::string before = i < then.size() ? then[i] : "nothing";
        const std::string after = i < now.size() ? now[i] : "nothing";
        if (before != after) {
            throw std::runtime_error(Concat("it was \"", before, "\" and is \"", after, "\""));
        }
    }
}

// --- growing ---

void GiveGold(const std::string& gold) {
    Player().AddGold(Number(gold), false);
}

void Take(const std::string& arguments) {
    const std::vector<int32_t> numbers = Numbers(arguments);
    Require(numbers.size() == 2, "an item is an id and a number");
    ItemManager& items = ItemManager::GetInst();
    if (IsEquipID(numbers[0])) {
        items.AddEquip(items.CreateEquip(static_cast<uint8_t>(numbers[1]), numbers[0], TheHero().Level()));
    } else {
        items.AddItem(numbers[0], numbers[1]);
    }
}

void LootOne(int32_t kill) {
    ItemManager& items = ItemManager::GetInst();
    const int32_t level = TheHero().Level();
    const bool isElite = kill % 10 == 0;
    Player().AddGold(engine::Random::Between(2 * level + 2, 5 * level + 5), false);
    Player().AddExp(20 * level * (isElite ? 3 : 1), false);
    if (isElite && !items.IsBagFull(0)) {
        items.AddEquip(items.CreateEquipExtra(level, 0, 0, eDropBattleType::NormalBattle));
    }
}

void Loot(const std::string& arguments) {
    const int32_t kills = Number(arguments);
    for (int32_t kill = 1; kill <= kills; ++kill) {
        LootOne(kill);
    }
    engine::Log::Info("Hero: level ", TheHero().Level(), ", ", Account().Gold(), " gold");
}

void Grow(const std::string& level) {
    const int32_t wanted = Number(level);
    Require(wanted <= Player().GetMaxLevel(), "no hero comes so far");
    int64_t goldBefore = Account().Gold();
    for (int32_t kill = 1; TheHero().Level() < wanted; ++kill) {
        const int32_t before = TheHero().Level();
        LootOne(kill);
        if (TheHero().Level() > before) {
            Chores::WearBest();
            Chores::SellUnworn();
            Chores::SpendSkillPoints();
            Chores::BuyProtection((Account().Gold() - goldBefore) / 2);
            goldBefore = Account().Gold();
        }
    }
    Account().AutoSkill = uint8_t{1};
    Player().UpdateAvatarCard();
    engine::Log::Info("Hero: level ", TheHero().Level(), ", ", Account().Gold(), " gold");
}

void TurnCard(const std::string&) {
    const auto& cards = Account().TarotData();
    const auto next = std::ranges::find_if(cards, [](const auto& card) { return card->IsOpen() != 1; });
    Require(next != cards.end(), "all cards are turned");
    TarotManager::GetInst().TurnCard((*next)->TarotID());
}

void MakeRune(const std::string& fuwenID) {
    Require(FuwenManager::GetInst().ActiveFuwen(Number(fuwenID)), "it cannot be made");
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("hero", Enter);
    Add("gold", GiveGold);
    Add("beginner", [](const std::string&) { Account().BuyGift = 0; });
    Add("take", Take);
    Add("loot", Loot);
    Add("grow", Grow);
    Add("wear", [](const std::string&) { Chores::WearBest(); });
    Add("turn", TurnCard);
    Add("rune", MakeRune);
    Add("remember", Remember);
    Add("unchanged", Unchanged);
    return true;
}();

} // namespace

} // namespace game
