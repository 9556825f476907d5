/*
 * Computes all the numbers of a hero's card from level and books, equipment, tech, tarot cards,
 * runes and the account's upgrades. Tables of rules say which entries of these sources feed which
 * attribute, and a short-lived object applies them to the card it was given. The order matters:
 * the primary attributes come first, then the tech that depends on them, and then everything
 * derived from both. The same table of rates also serves to find out whether a skill would add to
 * something already at its limit.
 */
#include "game/features/player/HeroCard.hpp"

#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/save/AvatarData.hpp"
#include "game/save/ForverData.hpp"
#include "game/save/stCharacterCard.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/ItemEnums.hpp"

namespace game {

namespace {

using namespace EnumAttr;
using namespace eTechAttr;
namespace Equip = eEquipAttr;
namespace Tarot = eTarotEffectType;

// Stands for a source that an attribute does not have. The lookups in equipment and tech find no
// entry under it and give 0, so the formulas need no special case.
constexpr int32_t None = -1;

// --- what adds to a number: equipment, tech (learned skills and jewels) and tarot cards ---

// Whole numbers: each source gives an amount, and then a share of the sum.
struct AmountRule {
    int32_t attribute;
    // The share is a plain fraction: 0.2 adds a fifth of the sum.
    int32_t equip, equipShare;
    // The share counts in ten-thousandths, unlike that of the equipment: 2000 adds a fifth of the
    // sum.
    int32_t tech, techShare;
    // One effect for both kinds: the last argument of GetTarotAttr tells the amount from the
    // share.
    int32_t tarot;
};

// clang-format off
constexpr AmountRule Strength =
    {ATTR_STRENGTH,     Equip::ATTR_STRENGTH,     Equip::ATTR_STRENGTH_PERCENT,
     TECH_ATTR_STRENGTH_VALUE,     TECH_ATTR_STRENGTH_PERCENT,     Tarot::Strength};
constexpr AmountRule Agility =
    {ATTR_AGILITY,      Equip::ATTR_AGILITY,      Equip::ATTR_AGILITY_PERCENT,
     TECH_ATTR_AGILITY_VALUE,      TECH_ATTR_AGILITY_PERCENT,      Tarot::Agility};
constexpr AmountRule Intelligence =
    {ATTR_INTELLIGENCE, Equip::ATTR_INTELLIGENCE, Equip::ATTR_INTELLIGENCE_PERCENT,
     TECH_ATTR_INTELLIGENCE_VALUE, TECH_ATTR_INTELLIGENCE_PERCENT, Tarot::Intelligence};
constexpr AmountRule Attack =
    {ATTR_ATTACK,       Equip::ATTR_ATTACK,       Equip::ATTR_ATTACK_PERCENT,
     TECH_ATTR_ATTACK_VALUE,       TECH_ATTR_ATTACK_PERCENT,       Tarot::Attack};
constexpr AmountRule Defence =
    {ATTR_DEFENSE,      Equip::ATTR_DEFENSE,      Equip::ATTR_DEFENCE_PERCENT,
     TECH_ATTR_DEFENCE_VALUE,      TECH_ATTR_DEFENCE_PERCENT,      Tarot::Defence};
constexpr AmountRule Luck =
    {ATTR_LUCK,         Equip::ATTR_LUCK,         None,
     TECH_ATTR_LUCK_VALUE,         TECH_ATTR_LUCK_PERCENT,         Tarot::Lucky};

// Fractions: each source gives a fraction, and most cards a share of the sum too.
struct RateRule {
    int32_t attribute;
    // What a hero has without any source, such as a critical rate of 0.05 or a speed of 1.
    double base;
    int32_t equip;
    int32_t tech;
    int32_t tarot;
    // Where this is false, the card's amount still counts and just its share is left out.
    bool tarotShare;
    int32_t finalTech = None; // raises the whole
};

// Attack speed is not among them, because its base depends on agility; Fill sets it by a rule of
// its own. Example: a critical rate of 0.05, with 0.1 from equipment and 500 from tech, comes to
// 0.2 before the tarot cards.
constexpr RateRule Rates[] = {
    {ATTR_HITRATE,      0,    None,                      TECH_ATTR_HITRATE_PERCENT,       None,                false},
    {ATTR_CRITRATE,     0.05, Equip::ATTR_CRITRATE,      TECH_ATTR_BINGO_PERCENT,         Tarot::Binggo,       true},
    {ATTR_CRITHURT,     0.5,  Equip::ATTR_CRITHURT,      TECH_ATTR_BINGO_DAMAGE_PERCENT,  Tarot::BinggoDamage, true,
                              TECH_ATTR_FINALE_BINGO_DAMAGE_PERCENT},
    {ATTR_DODGERATE,    0,    Equip::ATTR_DODGERATE,     TECH_ATTR_DODGE_PERCENT,         Tarot::Dodge,        true},
    {ATTR_SPEED,        1,    Equip::ATTR_SPEED,         TECH_ATTR_MOVESPEED_PERCENT,     Tarot::MoveSpeed,    false},
    {ATTR_HURTREDUCE,   0,    Equip::ATTR_HURTREDUCE,    TECH_ATTR_DAMAGE_REDUCE_PERCENT, Tarot::HurtReduce,   true},
    {ATTR_HURTADD,      0,    Equip::ATTR_HURTADD,       TECH_ATTR_DAMAGE_ADD_PERCENT,    Tarot::HurtAdd,      true,
                              TECH_ATTR_FINAL_DAMAGE_ADD_PERCENT},
    {ATTR_DAMAGERETURN, 0,    Equip::ATTR_DAMAGERETURN,  TECH_ATTR_DAMAGE_BACK_PERCENT,   Tarot::DamageReturn, true},
    {ATTR_SUCKBLOOD,    0,    Equip::ATTR_SUCKBLOOD,     TECH_ATTR_SUCK_BLOOD_PERCENT,    Tarot::SuckBlood,    false},
    {ATTR_CD_REDUCE,    0,    Equip::ATTR_CD_REDUCE,     TECH_ATTR_CD_REDUCE_PERCENT,     Tarot::CdReduce,     true},
    {ATTR_GETGOLD,      0,    Equip::ATTR_GETGOLD,       TECH_ATTR_GETGOLD,               Tarot::GetGold,      false},
    {ATTR_GETEXP,       0,    Equip::ATTR_GETEXP,        TECH_ATTR_GETEXP,                Tarot::GetExp,       false},
};

// What the rates cannot exceed. Only tech raises it.
constexpr struct {
    int32_t attribute;
    // Tech is added to it, not multiplied: a dodge limit of 0.3 with 500 from tech becomes 0.35.
    double base;
    int32_t tech;
} Limits[] = {
    {ATTR_MAX_DODGE,         0.3,  TECH_ATTR_MAX_DODGE_PERCENT},
    {ATTR_MAX_BINGO,         0.3,  TECH_ATTR_MAX_BINGO_PERCENT},
    {ATTR_MAX_DAMAGE_REDUCE, 0.25, TECH_ATTR_MAX_DAMAGE_REDUCE_PERCENT},
    {ATTR_MAX_SUCK_BLOOD,    0.05, TECH_ATTR_MAX_SUCK_BLOOD_PERCENT},
    {ATTR_MAX_CD_REDUCE,     0.3,  TECH_ATTR_MAX_CD_REDUCE_PERCENT},
    {ATTR_MAX_MOVE_SPEED,    2,    TECH_ATTR_MAX_MOVE_SPEED_PERCENT},
    {ATTR_MAX_DAMAGE_BACK,   1,    TECH_ATTR_MAX_DAMAGE_BACK_PERCENT},
    {ATTR_MAX_ATTACK_SPEED,  2.5,  TECH_ATTR_MAX_ATTACK_SPEED_PERCENT},
};
// clang-format on

class HeroCard {
public:
    // Keeps references, so the arguments must outlive the object. The tech is a copy of its own,
    // because CountTechByAttr gets it to work on. It is read here already, so the card's total
    // skill level has to be set before.
    HeroCard(stCharacterCard& card, const std::map<int32_t, double>& equipment, const PlayerContent& row,
             const AvatarData& hero, const ForverData& account)
        : m_card(card), m_equipment(equipment), m_tech(SkillManager::GetInst().GetTechAttrDict()), m_row(row),
          m_hero(hero), m_account(account) {}

    void Fill() {
        // The primary attributes use the tech as it is before CountTechByAttr; the numbers below
        // use it as it is afterwards.
        const double strength = SetAmount(Strength, Grown(m_row.Strength, m_hero.StrengthBookNum()));
        const double agility = SetAmount(Agility, Grown(m_row.Agility, m_hero.AgilityBookNum()));
        const double intelligence = SetAmount(Intelligence, Grown(m_row.Intelligence, m_hero.IntelligenceBookNum()));
        // Must stand between the primary attributes, which it needs, and the first use of tech for
        // the other numbers. Moved down, it would leave those above it without what depends on the
        // attributes.
        SkillManager::GetInst().CountTechByAttr(m_tech, strength, agility, intelligence);

        for (const auto& limit : Limits) {
            m_card.SetAttr(limit.attribute, limit.base + TechRate(limit.tech));
        }
        m_card.SetAttr(ATTR_MAX_EXTRA_LEVEL, 100);
        m_card.SetAttr(ATTR_MAX_EXTRA_SKILL_LEVEL, 50);
        m_card.SetAttr(ATTR_MAX_BOOK_NUM, 1000 + Tech(TECH_ATTR_MAX_BOOK_NUM));

        SetHp(strength);
        SetMp(intelligence);
        const double main[] = {0, strength, agility, intelligence};
        // Position 0 of the list is a filler, so valid values are 1 to 3. Testing the lower bound
        // first keeps a negative value from being compared with an unsigned size. Any other value
        // gives a base of 0, without the row's own attack.
        const bool hasMain = m_row.MainAttr >= 1 && m_row.MainAttr < std::size(main);
        SetAmount(Attack, hasMain ? main[m_row.MainAttr] + m_row.Attack : 0, TECH_ATTR_FINAL_ATTACK_PERCENT);
        // With 500 agility, 20 from the row and an account level of 10 the base is 100 + 20 + 30 =
        // 150.
        SetAmount(Defence, 0.2 * agility + m_row.Defence + 3.0 * m_account.ProtectDefenceLevel(),
                  TECH_ATTR_FINAL_DEFENCE_PERCENT);
        SetAmount(Luck, 0);

        for (const RateRule& rate : Rates) {
            SetRate(rate);
        }
        // 500 agility give a base of 1.05. The missing last field leaves the final raise at None.
        SetRate({ATTR_ATTACKSPEED, 1 + agility / 10000, Equip::ATTR_ATTACKSPEED, TECH_ATTR_ATTACKSPEED_PERCENT,
                 Tarot::AttackSpeed, false});
        SetRaces();
        m_card.SetAttr(ATTR_EXTRA_LEVEL, m_hero.ExtraLevel());
        m_card.SetAttr(ATTR_EXTRA_SKILL_LEVEL, m_hero.ExtraSkillLevel());
    }

private:
    double Worn(int32_t attribute) const {
        const auto found = m_equipment.find(attribute);
        return found == m_equipment.end() ? 0 : found->second;
    }
    double Tech(int32_t attribute) const {
        const auto found = m_tech.find(attribute);
        return found == m_tech.end() ? 0 : found->second;
    }
    // Ten-thousandths to a fraction: 500 becomes 0.05.
    double TechRate(int32_t attribute) const { return static_cast<float>(Tech(attribute)) / 10000.0f; }
    static double TarotAmount(int32_t effect) { return TarotManager::GetInst().GetTarotAttr(0, effect, true); }
    static double TarotShare(int32_t effect, double of) {
        return TarotManager::GetInst().GetTarotAttr(of, effect, false);
    }

    // A primary attribute by level and books.
    double Grown(const FloatList& growth, int32_t books) const {
        // The rune raises what comes from the level, not the books. With growth of 10 and 2, level
        // 5 gives 18; a rune of 1000 makes it 19.8; five books add 10, or 20 when doubled. Level 1
        // gives the first number alone, and a list with fewer than two gives 0.
        const auto rune = static_cast<float>(FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::GrowAttr));
        const bool doubled = ReliceManager::GetInst().GetExtraArg(eReliceFullType::BooksDouble) == 1;
        const float byLevel = growth.size() < 2 ? 0 : growth[0] + growth[1] * static_cast<float>(m_hero.Level() - 1);
        return double{byLevel} * (1 + rune / 10000) + double(books) * (doubled ? 4 : 2);
    }

    // Returns the number with its fraction, which the card cuts off.
    double SetAmount(const AmountRule& rule, double base, int32_t finalTech = None) {
        // The shares are all taken of this sum, so they add up and do not multiply each other.
        // Base 100, 20 worn and 30 from tech give 150; a tech share of 1000 adds 15 and a worn
        // share of 0.2 adds 30, in all 195 without tarot cards.
        const double sum = base + Worn(rule.equip) + Tech(rule.tech) + TarotAmount(rule.tarot);
        const double value =
            sum + Tech(rule.techShare) * sum / 10000 + TarotShare(rule.tarot, sum) + Worn(rule.equipShare) * sum;
        // The final raise goes to the card and is not in the returned value. With None the factor
        // is 1.
        m_card.SetAttr(rule.attribute, value * (1 + TechRate(finalTech)));
        return value;
    }

    void SetRate(const RateRule& rule) {
        // Equipment and tarot give fractions here, so only tech has to be converted before they
        // are added.
        const double sum = rule.base + Worn(rule.equip) + TechRate(rule.tech) + TarotAmount(rule.tarot);
        const double value = rule.tarotShare ? sum + TarotShare(rule.tarot, sum) : sum;
        m_card.SetAttr(rule.attribute, value * (1 + TechRate(rule.finalTech)));
    }

    // Hit points and mana recover by shares of themselves; what tech adds to them does not count there.

    void SetHp(double strength) {
        const double base = 4 * strength + m_row.Hp + 100.0 * m_account.ProtectHpLevel() + Worn(Equip::ATTR_MAXHP);
        // Kept apart from the maximum on the card, since the recovery below takes its shares of
        // this number.
        const double hp = base + Worn(Equip::ATTR_MAXHP_PERCENT) * base;
        // Tech takes its share of the base, not of the number already raised by equipment. Base
        // 1000, a worn share of 0.1, and tech with 50 and 2000 give 1100 + 50 + 200 = 1350, while
        // recovery goes by 1100.
        m_card.SetAttr(ATTR_MAXHP, hp + Tech(TECH_ATTR_MAXHP_VALUE) + Tech(TECH_ATTR_MAXHP_PERCENT) * base / 10000);

        const double recovery = 0.1 * strength + 1 + m_account.ProtectHpRateLevel() + Worn(Equip::ATTR_HPRECOVER) +
                                Tech(TECH_ATTR_HPSECONDRATE_VALUE) + Tech(TECH_ATTR_HPSECONDRATE_PERCENT) * hp / 10000 +
                                TarotAmount(Tarot::HpRecover) + Worn(Equip::ATTR_HPRECOVER_PERCENT) * hp;
        // The tarot share is taken of the whole recovery, including the parts that come from hit
        // points.
        m_card.SetAttr(ATTR_HPRECOVER_VALUE, recovery + TarotShare(Tarot::HpRecover, recovery));
    }

    // Built like SetHp, with 5 mana for each point of intelligence, but the account's upgrades
    // have no part in it.
    void SetMp(double intelligence) {
        const double base = 5 * intelligence + m_row.Mp + Worn(Equip::ATTR_MAXMP);
        const double mp = base + Worn(Equip::ATTR_MAXMP_PERCENT) * base;
        m_card.SetAttr(ATTR_MAXMP, mp + Tech(TECH_ATTR_MAXMP_VALUE) + Tech(TECH_ATTR_MAXMP_PERCENT) * base / 10000);

        const double recovery = 0.05 * intelligence + 1 + Worn(Equip::ATTR_MPRECOVER) +
                                Tech(TECH_ATTR_MPSECONDRATE_VALUE) + Tech(TECH_ATTR_MPSECONDRATE_PERCENT) * mp / 10000 +
                                TarotAmount(Tarot::MpRecover) + Worn(Equip::ATTR_MPRECOVER_PERCENT) * mp;
        m_card.SetAttr(ATTR_MPRECOVER_VALUE, recovery + TarotShare(Tarot::MpRecover, recovery));
    }

    void SetRaces() {
        // The distance between the two blocks gives the number of races. This relies on the block
        // of additions following directly on that of reductions, and on the equipment's blocks
        // having the same order and length.
        constexpr int32_t Races = ATTR_RENZU_ADD - ATTR_RENZU_REDUCE;
        for (int32_t race = 0; race < Races; ++race) {
            m_card.SetAttr(ATTR_RENZU_REDUCE + race, Worn(Equip::ATTR_RENZU_REDUCE + race));
            m_card.SetAttr(ATTR_RENZU_ADD + race, Worn(Equip::ATTR_RENZU_ADD + race));
        }
    }

    stCharacterCard& m_card;
    const std::map<int32_t, double>& m_equipment;
    std::map<int32_t, int32_t> m_tech;
    const PlayerContent& m_row;
    const AvatarData& m_hero;
    const ForverData& m_account;
};

} // namespace

// Overwrites the attributes it covers and leaves others alone, such as the total skill level that
// UpdateAvatarCard sets beforehand.
void FillHeroCard(stCharacterCard& card, const std::map<int32_t, double>& equipment, const PlayerContent& row,
                  const AvatarData& hero, const ForverData& account) {
    HeroCard(card, equipment, row, hero, account).Fill();
}

// Gives an attribute if all kinds of the tech feed rates that are at their limit, and -1 as soon
// as one does not, because the tech is then still of use. An empty tech gives -1 too. With several
// kinds, the attribute of the highest one is returned, as the map is sorted.
int32_t AttributeAtLimit(const stCharacterCard& card, const std::map<int32_t, int32_t>& tech) {
    int32_t atLimit = -1;
    for (const auto& [kind, amount] : tech) {
        // Looks at the ordinary tech of a rate, not at the final raise. Kinds outside the table,
        // such as amounts or attack speed, therefore end the search with -1.
        const RateRule* const rate = std::ranges::find(Rates, kind, &RateRule::tech);
        if (rate == std::end(Rates) || !card.IsAtLimit(rate->attribute)) {
            return -1;
        }
        atLimit = rate->attribute;
    }
    return atLimit;
}

} // namespace game
