// The shop with three mercenaries.
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/features/Luck.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"

namespace game {

namespace {

constexpr int32_t OfferCount = 3;
// Seconds: three hours.
constexpr int32_t RefreshInterval = 10800;

// By luck; legendary ones only with a rune.
uint8_t DrawQuality(bool legends) {
    constexpr struct {
        float most;
        uint8_t quality;
    } Chances[] = {{10, 6}, {100, 5}, {500, 4}, {2000, 3}, {4000, 2}};

    // Luck divides the draw, and lower is better. A draw of 150 gives quality 4 at a factor of 1,
    // but at a factor of 2 it becomes 75 and gives quality 5.
    const float draw = static_cast<float>(engine::Random::Below(10000)) / LuckFactor(1000);
    if (legends && draw < 1) {
        return 7;
    }
    // The first limit that holds decides, so the limits must rise. Above 4000 the quality is 1.
    const auto* const chance = std::ranges::find_if(Chances, [&](const auto& each) { return draw <= each.most; });
    return chance == std::end(Chances) ? 1 : chance->quality;
}

} // namespace

bool MercenaryManager::RefreshMercenary(bool automatic) {
    if (!Player().MyAvatarData) {
        return false;
    }
    AvatarData& hero = Hero();
    if (automatic) {
        // The automatic refresh is free, brings the price of paid ones back to its start and
        // restarts the countdown. A paid one leaves the countdown alone.
        hero.RefreshMercenaryNum = 0;
        hero.LeftMercenaryRefreshTime = RefreshInterval;
        CTimerManager::GetInst().SetMercenaryShopLeftTime(RefreshInterval);
    } else {
        // Asked before the counter goes up, since GetRefreshGold already counts the coming
        // refresh. Too little gold ends it here, with the old offers still in place.
        const int32_t price = GetRefreshGold();
        if (Account().Gold() < price) {
            return false;
        }
        Player().AddGold(-price, false);
        hero.RefreshMercenaryNum += 1;
    }

    const bool legends = FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::MercenaryShopLegend) != 0;
    hero.ClearMercenaryShop();
    for (int32_t pos = 0; pos < OfferCount; ++pos) {
        const uint8_t quality = DrawQuality(legends);
        std::vector<int32_t> candidates;
        for (const auto& [id, row] : HolderManager::m_MercenaryHolder.GetDict()) {
            const bool isSold =
                row.ShopType == eMercenaryShopType::Shop || (legends && row.ShopType == eMercenaryShopType::ByFuwen);
            if (row.Quality == quality && isSold) {
                candidates.push_back(id);
            }
        }
        // If the table has nobody of the drawn quality, this place stays empty and the others keep
        // their numbers.
        if (!candidates.empty()) {
            hero.AddMercenaryShop(CreateMercenary(engine::Random::Pick(candidates), pos, false), false);
        }
    }
    hero.SaveMercenaryShop();
    return true;
}

int32_t MercenaryManager::GetRefreshGold() const {
    const int32_t paidOnes = Hero().RefreshMercenaryNum();
    // Before the tarot correction the first paid refresh costs 1000, the second 2000, the third
    // 3000, until an automatic one resets the counter.
    return TarotManager::GetInst().CorrectPrice(1000 * (int64_t{paidOnes} + 1), eTarotEffectType::RefreshPrice);
}

int32_t MercenaryManager::GetEmployPrice(const Mercenary& data) const {
    constexpr int32_t Prices[] = {0, 500, 2000, 5000, 10000, 20000, 300'000, 5'000'000}; // by quality
    const MercenaryContent* const row =
        data ? HolderManager::m_MercenaryHolder.GetStaticInfo(data->MercenaryID()) : nullptr;
    // Quality is the index into Prices, so it must be from 0 to 7.
    if (!row || row->Quality >= std::size(Prices)) {
        return 0;
    }
    // How much better than its row it grows, as an average. Above average it soon gets dear.
    const auto growth = [](double rate, const IntList& rowValues) {
        // A row without a second value, or with 0 there, counts as average, which also avoids
        // dividing by zero.
        return rowValues.size() < 2 || rowValues[1] == 0 ? 1 : rate / rowValues[1];
    };
    const double average = (growth(data->HpRate(), row->Hp) + growth(data->AttackRate(), row->Attack) +
                            growth(data->DefenceRate(), row->Defence)) /
                           3;
    // For quality 3 with its 5000: below average the factor is 2 and the price 10000. At exactly 1
    // it is 1.1 to the tenth plus 1, about 3.59, so nearly 18000. At 1.2 it is about 14.8, so
    // nearly 74000.
    const double factor = average < 1 ? 2 : std::pow(static_cast<float>(average + 0.1), 10.0f) + 1;
    const auto price = engine::Saturate<int64_t>(factor * Prices[row->Quality]);
    return TarotManager::GetInst().CorrectPrice(price, eTarotEffectType::SoldierPrice);
}

} // namespace game
