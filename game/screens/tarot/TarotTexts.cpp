/*
 * Puts tarot cards and their effects into words. Describe looks up the subject of an effect and
 * adds the amount in one of two ways: Value colours it by how the card lies, Signed by whether it
 * is more or less. Both multiply the effect by its Multiple, so the text changes when the card
 * grows stronger. An effect of an unknown type yields an empty text.
 */
#include "game/screens/tarot/TarotTexts.hpp"

#include "game/core/Common.hpp"
#include "game/save/AccountRecords.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"

#include <map>

namespace game {

using engine::Concat;

namespace {

// What an effect changes.
const std::map<int32_t, int32_t>& Subjects() {
    using namespace eTarotEffectType;
    // Keyed by eTarotEffectType and built on the first call. A new type of effect stays without
    // words until it has a row here.
    static const std::map<int32_t, int32_t> texts = {
        {GetGold, Texts::GoldFound},
        {GetExp, Texts::ExperienceGained},
        {Attack, Texts::Attack},
        {Defence, Texts::Defence},
        {Binggo, Texts::CriticalChance},
        {BinggoDamage, Texts::CriticalDamage},
        {HurtReduce, Texts::DamageReduction},
        {HurtAdd, Texts::DamageBonus},
        {Dodge, Texts::Dodge},
        {HpRecover, Texts::HpRegeneration},
        {MpRecover, Texts::MpRegeneration},
        {SuckBlood, Texts::LifeSteal},
        {DamageReturn, Texts::DamageReflection},
        {CdReduce, Texts::CardCooldownReduction},
        {Strength, Texts::Strength},
        {Agility, Texts::Agility},
        {Intelligence, Texts::Intelligence},
        {Lucky, Texts::Luck},
        {AttackSpeed, Texts::AttackSpeed},
        {MoveSpeed, Texts::MovementSpeed},
        {AddSkillLevel, Texts::SkillLevel},
        {RefreshPrice, Texts::RefreshPrices},
        {DropNum, Texts::ExtraDrops},
        {MonsterMoveSpeed, Texts::EnemiesMovementSpeed},
        {MonsterAttack, Texts::EnemiesAttack},
        {MonsterDefence, Texts::EnemiesDefence},
        {MonsterAttackSpeed, Texts::EnemiesAttackSpeed},
        {ItemDropRate, Texts::ItemDropRate},
        {MonsterPoison, Texts::EnemiesArePoisoned},
        {MonsterHP, Texts::EnemiesStartingHp},
        {MonsterAddHP, Texts::EnemiesHeal},
        {JewelOdds, Texts::JewelMergingChance},
        {EquipStrengthPrice, Texts::ForgingPrices},
        {SkillLearnPrice, Texts::SkillPrices},
        {ShopItemPrice, Texts::ShopPrices},
        {SoldierPrice, Texts::MercenaryPrices},
        {LotteryPrice, Texts::WheelPrice},
    };
    return texts;
}

// " up 15%", in the colour of the card.
std::string Value(const TarotData& effect) {
    const TarotContent* const card = HolderManager::m_TarotHolder.GetStaticInfo(effect.TarotID());
    // The key decides both wording and unit: 1 is up or down in percent, 2 plus or minus in
    // percent, 3 up or down without a unit.
    const struct {
        int32_t more, less; // texts
        const char* unit;
    } kinds[] = {{Texts::Up, Texts::Down, "%"},
                 {Texts::Plus, Texts::Minus, "%"},
                 {Texts::Up, Texts::Down, ""}}; // by TarotKey, from 1 on
    const int32_t key = effect.TarotKey();
    // Checked before the lookup, since keys count from 1 and the table from 0. An unknown card or
    // key leaves only the subject standing.
    if (!card || key < 1 || key > std::ssize(kinds)) {
        return {};
    }
    const auto& [more, less, unit] = kinds[key - 1];
    // Widened before multiplying, so that the product can't overflow. A value of 15 with a
    // multiple of 2 and key 1 reads as up 30%.
    const int64_t value = int64_t{effect.TarotValue()} * effect.Multiple();
    // The word already tells the direction, so the number goes without its sign. Green means an
    // upright card, even where the value goes down, as a price may.
    return Concat(" ", GreenOrRed(!card->Isinvert, " ", Common::GetText(value > 0 ? more : less), " "), " ",
                  std::abs(value), unit);
}

// " + 1", by what it means for the hero.
std::string Signed(const TarotData& effect) {
    // Here the colour follows the sign: 1 gives a green plus and 1, -2 a red minus and 2.
    const int64_t value = int64_t{effect.TarotValue()} * effect.Multiple();
    return Concat(" ", GreenOrRed(value > 0, Common::GetText(value > 0 ? Texts::Plus : Texts::Minus)), " ",
                  std::abs(value));
}

} // namespace

std::string TarotTexts::Name(const TarotContent& card) {
    // Groups from 100 on show the bare name. The others add in brackets how the card lies, green
    // for upright and red for reversed.
    constexpr int32_t FirstSuit = 100; // cards of suits lie one way only
    const std::string name = Common::GetText(card.Name);
    return card.CardGroup >= FirstSuit
               ? name
               : Concat(name, "(",
                        GreenOrRed(!card.Isinvert, Common::GetText(card.Isinvert ? Texts::Reversed : Texts::Upright)),
                        ")");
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
        // The subject says it all, so the amount is left out.
        return text;
    case eTarotEffectType::AddSkillLevel:
        return text + Signed(effect) + Common::GetText(Texts::InLevels);
    case eTarotEffectType::DropNum:
        return text + Signed(effect);
    // Key 3 brings no unit of its own, so the percent sign is added here.
    case eTarotEffectType::JewelOdds: // counted in whole percent
        return text + Value(effect) + "%";
    default:
        return text + Value(effect);
    }
}

} // namespace game
