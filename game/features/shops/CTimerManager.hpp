// The long countdowns: until shops, tarot cards and the lottery have something new, and until tries come back.
//
// They run on game time and stand still while the game is closed. What is left of them is saved every 10 seconds;
// AvatarDataManager starts them again from there.
#pragma once

#include "engine/base/Numbers.hpp"
#include "game/core/Singleton.hpp"
#include "game/core/time/Timer.hpp"

namespace game {

class CTimerManager : public SingletonObject<CTimerManager> {
public:
    CTimerManager();
    void Update(); // once a frame, in the town and in battles

    // Whole seconds left; 0 when it is due or was never started. The secret shop closes then.
    int32_t GetShopLeftTime() const { return engine::ToInt32(m_pShopTimer.GetLeftTime()); }
    int32_t GetSecretShopLeftTime() const { return engine::ToInt32(m_pSecretShopTimer.GetLeftTime()); }
    int32_t GetLeftMercenaryLeftTime() const { return engine::ToInt32(m_pMercenaryShopTimer.GetLeftTime()); }
    int32_t GetSponsorTime() const { return engine::ToInt32(m_sponsorTimer.GetLeftTime()); }
    int32_t GetTarotLeftTime() const { return engine::ToInt32(m_pTarotTimer.GetLeftTime()); }
    int32_t GetLotteryLeftTime() const { return engine::ToInt32(m_pLotteryTimer.GetLeftTime()); }
    int32_t GetTowerLeftTime() const { return engine::ToInt32(m_pTowerTimer.GetLeftTime()); }
    int32_t GetForverLeftTime() const { return engine::ToInt32(m_pForverTimer.GetLeftTime()); }
    int32_t GetAdTime() const { return engine::ToInt32(m_pAdTimer.GetLeftTime()); } // until the next advert

    // Start the countdown anew.
    void SetShopLeftTime(float seconds) { m_pShopTimer.SetTimer(seconds); }
    void SerSecretShopLeftTime(float seconds) { m_pSecretShopTimer.SetTimer(seconds); }
    void SetMercenaryShopLeftTime(float seconds) { m_pMercenaryShopTimer.SetTimer(seconds); }
    void SerSponsorShopLeftTime(float seconds) { m_sponsorTimer.SetTimer(seconds); }
    void SetTarotLeftTime(float seconds) { m_pTarotTimer.SetTimer(seconds); }
    void SetLotteryTime(float seconds) { m_pLotteryTimer.SetTimer(seconds); }
    void SetTowerTime(float seconds) { m_pTowerTimer.SetTimer(seconds); }
    void SetForverTime(float seconds) { m_pForverTimer.SetTimer(seconds); }
    void SetAdTime(float seconds) { m_pAdTimer.SetTimer(seconds); }

private:
    void SaveLeftTimes() const;
    void UpdateShops();
    void UpdateLuck();  // tarot and lottery
    void UpdateTries(); // of the tower and the endless challenge
    void CloseSecretShop();

    Timer m_pShopTimer;
    Timer m_pSecretShopTimer;
    Timer m_pMercenaryShopTimer;
    Timer m_sponsorTimer;
    Timer m_pTarotTimer;
    Timer m_pLotteryTimer;
    Timer m_pTowerTimer;
    Timer m_pForverTimer;
    Timer m_pAdTimer;
    Timer m_pSaveTimer;
};

} // namespace game
