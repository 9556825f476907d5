/*
 * Fills the hero's attribute page from a character card chosen by the state of the game, and from
 * counts kept in the hero's own data. Rows are added in a fixed order: the card's attributes, the
 * books used, then what was eaten. The list is built anew on each update, so Clear has to come
 * before the first row and Done after the last.
 */
#include "game/screens/hero/PlayerDetailPanel.hpp"

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"

namespace game {

namespace {

using namespace EnumAttr;

struct Row {
    int32_t attribute;
    // Another attribute, whose value on the same card is the limit; -1 stands for no limit.
    int32_t cap = -1;
};
// The order here is the order in which the rows are added to the page.
constexpr Row OfCard[] = {
    {ATTR_STRENGTH},
    {ATTR_AGILITY},
    {ATTR_INTELLIGENCE},
    {ATTR_MAXHP},
    {ATTR_MAXMP},
    {ATTR_ATTACK},
    {ATTR_DEFENSE},
    {ATTR_CRITRATE, ATTR_MAX_BINGO},
    {ATTR_CRITHURT},
    {ATTR_DODGERATE, ATTR_MAX_DODGE},
    {ATTR_SPEED, ATTR_MAX_MOVE_SPEED},
    {ATTR_ATTACKSPEED, ATTR_MAX_ATTACK_SPEED},
    {ATTR_HPRECOVER_VALUE},
    {ATTR_MPRECOVER_VALUE},
    {ATTR_HURTREDUCE, ATTR_MAX_DAMAGE_REDUCE},
    {ATTR_HURTADD},
    {ATTR_DAMAGERETURN, ATTR_MAX_DAMAGE_BACK},
    {ATTR_SUCKBLOOD, ATTR_MAX_SUCK_BLOOD},
    {ATTR_CD_REDUCE, ATTR_MAX_CD_REDUCE},
    {ATTR_LUCK},
    {ATTR_GETEXP},
    {ATTR_GETGOLD},
    {ATTR_EXTRA_LEVEL, ATTR_MAX_EXTRA_LEVEL},
    {ATTR_EXTRA_SKILL_LEVEL, ATTR_MAX_EXTRA_SKILL_LEVEL},
};

// What the hero has eaten and drunk; only shown once it has.
struct Meal {
    int32_t attribute;
    int32_t bonus; // eTechAttr
    // The limit itself, unlike the cap of a Row, which names an attribute to look up.
    double cap;
};
constexpr Meal Meals[] = {
    {ATTR_CHICKEN_STRENGTH, eTechAttr::TECH_ATTR_STRENGTH_VALUE, 10'000},
    {ATTR_CHICKEN_AGILITY, eTechAttr::TECH_ATTR_AGILITY_VALUE, 10'000},
    {ATTR_CHICKEN_INTELLIGENCE, eTechAttr::TECH_ATTR_INTELLIGENCE_VALUE, 10'000},
    {ATTR_DROGRAN_BLOOD, eTechAttr::TECH_ATTR_MAXHP_VALUE, 100'000},
    {ATTR_LUCKY_FRUIT, eTechAttr::TECH_ATTR_LUCK_VALUE, 5'000},
};

// In a fight the numbers are the fighter's, at home the player's. Other states get a default card,
// so the page can still be filled.
stCharacterCard Card() {
    switch (GetCurrentState()) {
    case eGameState::Battle: {
        stCharacterCard card = Avatar::GetInst().Numbers().CharacterCard();
        // Copied over from the player's card, or the two level rows, their limits and the limit
        // for books would be read from a card that does not carry them.
        for (const int32_t attribute : {ATTR_EXTRA_LEVEL, ATTR_EXTRA_SKILL_LEVEL, ATTR_MAX_EXTRA_LEVEL,
                                        ATTR_MAX_EXTRA_SKILL_LEVEL, ATTR_MAX_BOOK_NUM}) { // no fighter has these
            card.SetAttr(attribute, Player().CurrCharacterCard().GetAttr(attribute));
        }
        return card;
    }
    case eGameState::Home:
        return Player().CurrCharacterCard();
    default:
        return {};
    }
}

} // namespace

void PlayerDetailPanel::UpdatePanel() {
    const AvatarData& hero = Hero();
    if (const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(hero.PlayerID())) {
        lab_describe->SetText("        " + Common::GetText(row->Describe));
    }
    m_detailList.Clear();
    const stCharacterCard card = Card();
    // The critical rate row passes the card's ATTR_MAX_BINGO value as its limit, while strength,
    // with a cap of -1, passes 0.0.
    for (const auto& [attribute, cap] : OfCard) {
        m_detailList.Add(attribute, card.GetAttr(attribute), cap < 0 ? 0.0 : card.GetAttr(cap));
    }
    const double books = card.GetAttr(ATTR_MAX_BOOK_NUM);
    m_detailList.Add(ATTR_STRENGTH_USE_NUM, hero.StrengthBookNum(), books);
    m_detailList.Add(ATTR_AGILITY_USE_NUM, hero.AgilityBookNum(), books);
    m_detailList.Add(ATTR_INTELLIGENCE_USE_NUM, hero.IntelligenceBookNum(), books);
    for (const auto& [attribute, bonus, cap] : Meals) {
        // With 3 under the strength bonus the row reads 3 against 10000; with 0 there is no row.
        if (const int32_t eaten = hero.GetExtraAttr(bonus); eaten > 0) {
            m_detailList.Add(attribute, eaten, cap);
        }
    }
    m_detailList.Done();
}

} // namespace game
