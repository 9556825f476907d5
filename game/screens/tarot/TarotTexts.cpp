#include "game/screens/tarot/TarotTexts.hpp"

#include "game/core/Common.hpp"
#include "game/save/AccountRecords.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/TextColors.hpp"

#include <map>

namespace game {

using engine::Concat;

namespace {

// What an effect changes.
const std::map<int32_t, int32_t>& Subjects() {
    using namespace eTarotEffectType;
    static const std::map<int32_t, int32_t> texts = {
        {GetGold, 2500026},         {GetExp, 2500027},         {Attack, 2000053},
        {Defence, 2000054},         {Binggo, 2000055},         {BinggoDamage, 2000056},
        {HurtReduce, 2000062},      {HurtAdd, 2000063},        {Dodge, 2000057},
        {HpRecover, 2000060},       {MpRecover, 2000061},      {SuckBlood, 2000065},
        {DamageReturn, 2000064},    {CdReduce, 2500029},       {Strength, 2000048},
        {Agility, 2000049},         {Intelligence, 2000050},   {Lucky, 2000067},
        {AttackSpeed, 2000059},     {MoveSpeed, 2000058},      {AddSkillLevel, 1500007},
        {RefreshPrice, 2500013},    {DropNum, 2500014},        {MonsterMoveSpeed, 2500030},
        {MonsterAttack, 2500031},   {MonsterDefence, 2500032}, {MonsterAttackSpeed, 2500025},
        {ItemDropRate, 2500040},    {MonsterPoison, 2500015},  {MonsterHP, 2500016},
        {MonsterAddHP, 2500024},    {JewelOdds, 2500033},      {EquipStrengthPrice, 2500034},
        {SkillLearnPrice, 2500035}, {ShopItemPrice, 2500036},  {SoldierPrice, 2500037},
        {LotteryPrice, 2500038},
    };
    return texts;
}

// " up 15%", in the colour of the card.
std::string Value(const TarotData& effect) {
    const TarotContent* const card = HolderManager::m_TarotHolder.GetStaticInfo(effect.TarotID());
    const struct {
        int32_t more, less; // texts
        const char* unit;
    } kinds[] = {{2500018, 2500019, "%"}, {2500007, 2500010, "%"}, {2500018, 2500019, ""}}; // by TarotKey, from 1 on
    const int32_t key = effect.TarotKey();
    if (!card || key < 1 || key > std::ssize(kinds)) {
        return {};
    }
    const auto& [more, less, unit] = kinds[key - 1];
    const int64_t value = int64_t{effect.TarotValue()} * effect.Multiple();
    return Concat(" ", GreenOrRed(!card->Isinvert, " ", Common::GetText(value > 0 ? more : less), " "), " ",
                  std::abs(value), unit);
}

// " + 1", by what it means for the hero.
std::string Signed(const TarotData& effect) {
    const int64_t value = int64_t{effect.TarotValue()} * effect.Multiple();
    return Concat(" ", GreenOrRed(value > 0, Common::GetText(value > 0 ? 2500007 : 2500010)), " ", std::abs(value));
}

} // namespace

std::string TarotTexts::Name(const TarotContent& card) {
    constexpr int32_t FirstSuit = 100; // cards of suits lie one way only
    const std::string name = Common::GetText(card.Name);
    return card.CardGroup >= FirstSuit
               ? name
               : Concat(name, "(", GreenOrRed(!card.Isinvert, Common::GetText(card.Isinvert ? 2500004 : 2500003)), ")");
}

std::string TarotTexts::Describe(const TarotData& effect) {
    const auto subject = Subjects().find(effect.TarotType());
    if (subject == Subjects().end()) {
        return {};
    }
    const std::string text = Common::GetText(subject->second);
    switch (effect.TarotType()) {
    case eTarotEffectType::MonsterPoison:
    case eTarotEffectType::MonsterAddHP:
        return text;
    case eTarotEffectType::AddSkillLevel:
        return text + Signed(effect) + Common::GetText(2500012);
    case eTarotEffectType::DropNum:
        return text + Signed(effect);
    default:
        return text + Value(effect);
    }
}

} // namespace game
