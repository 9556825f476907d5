/*
 * Checks the long countdowns each frame and sets off what is due: new wares, cards, prizes or
 * tries. What is left of a countdown exists twice, in a Timer and in a saved field of the hero or
 * the account. Update copies the timers into the fields at intervals, and whoever starts a
 * countdown anew writes both.
 */
#include "game/features/shops/CTimerManager.hpp"

#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/News.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/LotteryManager.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace {

constexpr float SaveInterval = 10;
// In seconds: four hours, and six for the next one.
constexpr int32_t TowerTime = 14400;
constexpr int32_t ForverTime = 21600;

} // namespace

CTimerManager::CTimerManager() {
    m_pSaveTimer.SetTimer(SaveInterval);
}

void CTimerManager::Update() {
    if (m_pSaveTimer.IsExpired(true)) {
        SaveLeftTimes();
    }
    UpdateShops();
    UpdateLuck();
    UpdateTries();
}

void CTimerManager::SaveLeftTimes() const {
    const auto save = [](const Timer& timer, Saved<int32_t>& leftTime) {
        // A timer that was not started leaves the saved value as it is.
        if (timer.IsStart()) {
            leftTime = engine::ToInt32(timer.GetLeftTime());
        }
    };
    // Without a hero only the countdowns of the account are saved.
    if (Player().MyAvatarData) {
        AvatarData& hero = Hero();
        hero.LeftShopRefreshTime = GetShopLeftTime();
        save(m_pSecretShopTimer, hero.LeftSecretShopTime);
        save(m_pMercenaryShopTimer, hero.LeftMercenaryRefreshTime);
    }
    ForverData& account = Account();
    save(m_pTarotTimer, account.LeftTarotTime);
    save(m_pLotteryTimer, account.LeftLotteryTime);
    save(m_pTowerTimer, account.LeftTowerTime);
    save(m_pForverTimer, account.LeftForverTime);
    save(m_sponsorTimer, account.LeftSponsorShopTime);
    save(m_pAdTimer, account.LeftAdvertisingTime);
}

void CTimerManager::UpdateShops() {
    if (m_pShopTimer.IsExpired(true)) {
        ItemManager::GetInst().RefreshShop(true);
        UIManager::GetInst().Tell(News::RefreshShop);
    }
    if (m_pSecretShopTimer.IsExpired(false)) {
        CloseSecretShop();
    }
    if (m_pMercenaryShopTimer.IsExpired(true)) {
        MercenaryManager::GetInst().RefreshMercenary(true);
        UIManager::GetInst().Tell(News::RefreshMercenary);
    }
    if (m_sponsorTimer.IsExpired(true)) {
        ItemManager::GetInst().RefreshSponsorShop(true);
        UIManager::GetInst().Tell(News::RefreshSponsorShop);
    }
}

// Its merchant leaves the town.
void CTimerManager::CloseSecretShop() {
    m_pSecretShopTimer.Release();
    if (Player().MyAvatarData) {
        // OpenManager takes a saved time above 0 as a sign that the shop is there, so the field
        // has to be cleared along with the timer.
        Hero().LeftSecretShopTime = 0;
    }
    if (GetCurrentState() == eGameState::Home) {
        featuresPort.CHomeNpc.CreateHomeNpc();
    }
    UIManager::GetInst().Tell(News::CloseSecretShop);
}

// What deals the cards and empties the wheel starts their countdowns anew.
void CTimerManager::UpdateLuck() {
    if (m_pTarotTimer.IsExpired(false)) {
        TarotManager::GetInst().CreateTarot();
        UIManager::GetInst().Tell(News::CreateTarot);
        UIManager::GetInst().SetCommonGold(Account().Gold()); // prices may be others
    }
    if (m_pLotteryTimer.IsExpired(false)) {
        // The order matters: InitLotteryEveryday does nothing while prizes are left on the wheel.
        // ClearLottery also restarts the countdown, without which this would run again in the next
        // frame.
        LotteryManager::GetInst().ClearLottery();
        LotteryManager::GetInst().InitLotteryEveryday();
        UIManager::GetInst().Tell(News::InitLotteryEveryday);
    }
}

void CTimerManager::UpdateTries() {
    ForverData& account = Account();
    if (m_pTowerTimer.IsExpired(false)) {
        // Set, not added to, so unused tries do not pile up.
        account.TowerNum = DEFINE::TOWER_NUM_EVERYDAY;
        account.TowerBuyNum = 0;
        account.LeftTowerTime = TowerTime;
        m_pTowerTimer.SetTimer(TowerTime);
    }
    if (m_pForverTimer.IsExpired(false)) {
        // Goes down by one every six hours. The check keeps the byte from wrapping from 0 to 255.
        if (account.ResetForver() != 0) {
            account.ResetForver = static_cast<uint8_t>(account.ResetForver() - 1);
        }
        account.LeftForverTime = ForverTime;
        m_pForverTimer.SetTimer(ForverTime);
    }
}

} // namespace game
