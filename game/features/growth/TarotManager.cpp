/*
 * Deals tarot cards, turns them, and sums what the turned ones add to a value or a price. A card
 * has no record of its own: CreateTarot stores one TarotData in the account for each of its
 * effects, all with the card's id. TurnCard opens the records of a card and raises their Multiple
 * when suits meet. GetTarotAttr then reads type, unit, value and Multiple from the open records,
 * and CorrectPrice calls it twice.
 */
#include "game/features/growth/TarotManager.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"

#include <set>

namespace game {

namespace Random = engine::Random;

namespace {

constexpr int32_t CardsDealt = 3;
constexpr int32_t TimeBetweenDeals = 28800; // seconds

// How an effect's value counts (TarotKey).
enum Unit : int32_t { Hundredths = 1, Percent = 2, Wholes = 3 };

// Groups below exclude each other in a deal, the others are suits.
constexpr int32_t FirstSuit = 100;

// A card excludes itself too, which is what takes a drawn card out of the rest and lets the loop
// in Draw come to an end. Two cards of group 7 cannot be dealt together, two of group 100 can.
bool Excludes(const TarotContent& one, const TarotContent& other) {
    return &one == &other || (one.CardGroup == other.CardGroup && one.CardGroup < FirstSuit);
}

std::vector<const TarotContent*> Draw() {
    std::vector<const TarotContent*> left;
    for (const auto& [id, card] : HolderManager::m_TarotHolder.GetDict()) {
        left.push_back(&card);
    }
    std::vector<const TarotContent*> drawn;
    // Fewer cards come out when the exclusions empty the list first.
    while (!left.empty() && drawn.size() < CardsDealt) {
        const TarotContent& card = *Random::Pick(left);
        drawn.push_back(&card);
        std::erase_if(left, [&](const TarotContent* other) { return Excludes(card, *other); });
    }
    return drawn;
}

struct Effect {
    int32_t type, unit, value;
};

// A fixed effect has its type in EffectType, and its unit and value in the argument list at the
// same index. A random one picks any of the lists, which then holds type, unit and bound. Missing
// numbers count as 0.
Effect RollEffect(const TarotContent& card, size_t index) {
    const auto number = [&](size_t list, size_t place) {
        const bool isThere = list < card.EffectArgs.size() && place < card.EffectArgs[list].list.size();
        return isThere ? card.EffectArgs[list].list[place] : 0;
    };
    if (card.EffectType[index] != eTarotEffectType::Random) {
        return {card.EffectType[index], number(index, 0), number(index, 1)};
    }
    const auto any = static_cast<size_t>(Random::Below(engine::ToInt32(card.EffectArgs.size())));
    const int32_t bound = number(any, 2);
    // The sign of the bound decides the direction: a negative one rolls between itself and 0, so
    // the effect lowers what it is applied to.
    return {number(any, 0), number(any, 1), bound > 0 ? Random::Below(bound) : Random::Between(bound, 0)};
}

} // namespace

void TarotManager::CreateTarot() {
    // The old records go first, since the new ones are added to the same list.
    Account().ClearTarotData();
    for (const TarotContent* const card : Draw()) {
        for (size_t i = 0; i < card->EffectType.size(); ++i) {
            const Effect effect = RollEffect(*card, i);
            const auto record = Account().MakeRecord<TarotData>();
            record->TarotID = card->Key;
            record->TarotType = effect.type;
            record->TarotKey = effect.unit;
            record->TarotValue = effect.value;
            record->Multiple = 1;
            Account().AddTarotData(record, true);
        }
    }
    Player().UpdateAvatarCard();
    Account().LeftTarotTime = TimeBetweenDeals;
    CTimerManager::GetInst().SetTarotLeftTime(TimeBetweenDeals);
}

void TarotManager::TurnCard(int32_t tarotID) {
    const TarotContent* const turned = HolderManager::m_TarotHolder.GetStaticInfo(tarotID);
    if (!turned) {
        return;
    }
    // A set of card ids, because a card with two effects has two records but counts once for its
    // suit.
    std::set<int32_t> suit;
    std::vector<engine::Ref<TarotData>> effects;
    for (const auto& effect : Account().TarotData()) {
        if (effect->TarotID() == tarotID) {
            // Opened before the check below, so that the card being turned is counted with those
            // turned earlier.
            effect->IsOpen = 1;
        }
        const TarotContent* const card = HolderManager::m_TarotHolder.GetStaticInfo(effect->TarotID());
        if (effect->IsOpen() == 1 && card && card->CardGroup == turned->CardGroup) {
            suit.insert(effect->TarotID());
            effects.push_back(effect);
        }
    }
    if (turned->CardGroup >= FirstSuit && suit.size() > 1) {
        for (const auto& effect : effects) {
            // The earlier cards are raised as well: with the second card both count twice, with
            // the third all three count three times.
            effect->Multiple = static_cast<int32_t>(suit.size());
        }
    }
    Player().UpdateAvatarCard();
}

// The flag selects the units: true sums Hundredths and Wholes and ignores the base, false sums
// only Percent. A value of 150 in Hundredths adds 1.5, and 10 Percent of a base of 200 adds 20.
double TarotManager::GetTarotAttr(double baseAttr, int32_t type, bool bValue) const {
    double sum = 0;
    for (const auto& card : Account().TarotData()) {
        if (card->TarotType() != type || card->IsOpen() != 1) {
            continue;
        }
        const double value = double(card->TarotValue()) * card->Multiple();
        switch (card->TarotKey()) {
        case Hundredths:
            sum += bValue ? static_cast<float>(value) / 100 : 0;
            break;
        case Percent:
            sum += bValue ? 0 : value * baseAttr / 100;
            break;
        case Wholes:
            sum += bValue ? value : 0;
            break;
        default:
            break;
        }
    }
    return sum;
}

int32_t TarotManager::CorrectPrice(int64_t price, int32_t type) const {
    // The order matters. A price of 100 with -10 in Wholes and -20 Percent becomes 90, then 90 -
    // 18 = 72; the other way round it would be 70.
    for (const bool amounts : {true, false}) {
        price += engine::Saturate<int64_t>(GetTarotAttr(static_cast<double>(price), type, amounts));
    }
    return engine::ToInt32(std::max<int64_t>(price, 0));
}

bool TarotManager::IsAnyOpen() const {
    return std::ranges::any_of(Account().TarotData(), [](const auto& card) { return card->IsOpen() == 1; });
}

} // namespace game
