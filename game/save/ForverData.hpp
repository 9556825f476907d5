// What belongs to the player and not to one hero: the account. There is one, AvatarDataManager::ForverData.
//
// Its prefix is "gd_fd", which many suffixes repeat: the tower floor lies under "gd_fdgd_fd_tower_floor".
#pragma once

#include "game/save/AccountRecords.hpp"

namespace game {

class ForverData : public BaseData {
    template <class T>
    using List = std::vector<engine::Ref<T>>;
    using Item = engine::Ref<game::ItemData>;
    using Tarot = engine::Ref<game::TarotData>;
    using Offer = engine::Ref<game::SponsorShopData>;

    BaseData m_elsewhere{"_f"}; // the prefix of two entries

public:
    ForverData() : BaseData("gd_fd") {}
    void Load(); // the lists, once at the start

    // --- money; AvatarDataManager adds and takes it ---

    Saved<int32_t> Gold{this, "_gold", Sane::Count};
    Saved<int32_t> Diamond{this, "_diamond", Sane::Count};
    Saved<int32_t> LotteryMoney{this, "gd_fd_lottery_money", Sane::Count};

    // --- purchases and rewards ---

    Saved<int32_t> TotalPay{this, "gd_fd_f_totalplay"};            // all payments, in diamonds
    Saved<uint8_t> TotalPayState{this, "gd_fd_f_totalplay_state"}; // reward for 1000: 1 to be had, 2 taken
    Saved<uint8_t> FirstRecharge{this, "gd_fd_f_firstrecharge"};   // reward: 1 to be had, 2 taken
    Saved<uint8_t> BuyGift{this, "_f_buygift"};                    // starter pack: 2 after shop row 4003, 1 after 4001
    Saved<int32_t> FateFruitNum{this, "gd_fd_f_fruitnum", Sane::Count}; // milestone rewards taken
    Saved<int32_t> ExtraDropRate{this, "gd_fd_f_ex_droprate"};          // bought, in ten-thousandths
    Saved<std::vector<std::string>> HeldGoods{this, "_f_held"}; // paid for but not handed over yet: "item~45010001~2"
    Saved<int32_t> PaidRevival{this, "_f_revival"}; // diamonds: they come back when the program ends before they helped
    Saved<int32_t> TotalAdvertisingSponsor{this, "_f_advertising_sponsor"};     // points for adverts watched
    Saved<int32_t> LeftAdvertisingNum{this, "_f_advertising_num", Sane::Count}; // adverts left today
    Saved<uint8_t> SignInDay{this, "gd_fd_f_signin_day"};                       // days reached
    Saved<uint8_t> HasSignIn{this, "gd_fd_f_has_signin"};                       // today's reward was taken
    Saved<uint8_t> SignDay{this, "gd_fd_f_last_signday"}; // when SignInDay last moved on: days counted from 1 to 255

    // --- tower and endless challenge ---

    Saved<int32_t> TowerFloor{this, "gd_fd_tower_floor"};                 // floors cleared
    Saved<int32_t> TowerNum{this, "gd_fd_tower_num", Sane::Count};        // entries left
    Saved<int32_t> TowerBuyNum{this, "gd_fd_tower_buy_num", Sane::Count}; // entries bought since the last reset
    Saved<int32_t> ForverFloor{this, "gd_fd_f_floor"};                    // floor reached
    Saved<int32_t> ForverDifficulty{this, "_f_difficulty"};
    Saved<uint8_t> ResetForver{this, "_reset_f"}; // resets used

    // --- upgrades of the person to escort; half of them help the hero ---

    Saved<int32_t> ProtectHpLevel{this, "gd_fd_protect_hp", Sane::Level};
    Saved<int32_t> ProtectDefenceLevel{this, "gd_fd_protect_defence", Sane::Level};
    Saved<int32_t> ProtectHpRateLevel{this, "gd_fd_protect_hprate", Sane::Level};

    // --- seconds left, saved now and then by the timers ---

    Saved<int32_t> LeftTarotTime{this, "_f_tarot_time"};
    Saved<int32_t> LeftLotteryTime{this, "_f_lottery_time"};
    Saved<int32_t> LeftTowerTime{this, "_f_tower_time"};
    Saved<int32_t> LeftForverTime{this, "_f_forver_time"};
    Saved<int32_t> LeftSponsorShopTime{this, "gd_fd_sponsor_time"};
    Saved<int32_t> LeftAdvertisingTime{this, "_f_advertising_time"};

    // --- this and that ---

    Saved<int32_t> LastChooseHero{this, "gd_fd_lastchoosehero"}; // PlayerContent; 0 for none
    Saved<int32_t> FirstLogined{this, "_f_firstlogin"};          // 1 once the first hero brought the first goods
    Saved<uint8_t> IsGuideFished{this, "_f_guide"};              // the tutorial
    Saved<uint8_t> AutoSkill{this, "gd_fd_f_autoskill"};         // in battles the hero uses skills by itself
    Saved<uint8_t> DepotPage{this, "gd_fd_depot_page"};          // pages opened
    Saved<uint8_t> MissionNum{this, "_f_missionnum"};            // missions done towards the next bonus

    Saved<std::string> LastNetTime{&m_elsewhere, "_net_time"};       // ticks, in decimal; empty for never
    Saved<std::vector<int32_t>> GiftList{&m_elsewhere, "_giftlist"}; // gift codes used, GiftContent
    void AddGift(int32_t id);                                        // once

    // --- lists ---
    // What changes a list saves it too, where it does not ask. Whoever changes much leaves `save` out and calls Save…()
    // at the end.

    const List<UnLockheroData>& UnlockHeroList() const { return m_unlockHeros.records; }
    engine::Ref<UnLockheroData> GetUnlockHeroData(int32_t playerID) const; // absent while it is locked
    bool IsHeroLocked(int32_t playerID) const { return !GetUnlockHeroData(playerID); }
    void AddUnlockHero(int32_t playerID); // it may be played from now on

    const List<AchieveData>& AchieveList() const { return m_achieveList.records; }
    // One that is there already only takes over the progress.
    void AddUnlockAchieve(const engine::Ref<AchieveData>& achievement, bool save);

    const List<MissionData>& MissionList() const { return m_missionList.records; }
    void AddMission(const engine::Ref<MissionData>& mission, bool save);
    void RemoveMission(const engine::Ref<MissionData>& mission, bool save);
    void ClearMission(bool save) { m_missionList.Clear(save); }
    void SaveMission() { m_missionList.Save(); }

    const List<game::TarotData>& TarotData() const { return m_tarotList.records; }
    void AddTarotData(const Tarot& card, bool save) { m_tarotList.Add(card, save); }
    void ClearTarotData() { m_tarotList.Clear(); }
    void SaveTarot() { m_tarotList.Save(); }

    // The warehouse. What is taken out goes back to a bag.
    const List<game::ItemData>& DepotList() const { return m_depotList.records; }
    Item GetDepotItem(int32_t pos) const;       // absent when nothing lies there
    void AddDepot(const Item& item, bool save); // unless its place is taken
    void RemoveDepot(int32_t pos) { m_depotList.Remove(GetDepotItem(pos), Entries::Stay); }
    void SaveDepot() { m_depotList.Save(); }

    const List<game::ItemData>& LotteryList() const { return m_lotteryList.records; }
    void AddLotteryData(const Item& prize, bool save) { m_lotteryList.Add(prize, save); }
    void RemoveLotteryData(const Item& prize) { m_lotteryList.Remove(prize, Entries::Go); }
    void ClearLottery(bool save) { m_lotteryList.Clear(save); }
    void SaveLottery() { m_lotteryList.Save(); }

    // What is bought goes to a bag.
    const List<game::SponsorShopData>& SponsorShopData() const { return m_sponsorList.records; }
    void AddSponsorShopItem(const Offer& offer, bool save) { m_sponsorList.Add(offer, save); }
    void RemoveSponsorShopItem(const Offer& offer) { m_sponsorList.Remove(offer, Entries::GoAlone); }
    void ClearSponsorShopItem() { m_sponsorList.Clear(); }
    void SaveSponsorShopItem() { m_sponsorList.Save(); }

    bool HasGetEgg(int32_t homeNpcID) const;
    void AddEgg(int32_t homeNpcID); // the player has met that person

    // --- challenges ---

    const List<BattleData>& BattleDataList() const { return m_battleDataList.records; }
    engine::Ref<BattleData> GetBattleData(int32_t challengeID); // made when the player comes to it first
    bool IsContainChallengeID(int32_t challengeID) const;
    bool IsLocked(int32_t challengeID) const;      // false for one the player never came to
    void SetChallengeSuccess(int32_t challengeID); // opens those that wait for it
    int32_t NextNight() const; // the first difficulty of the escort that was never won, from 0; else the hardest one
    void ClimbWonFloors();     // brings TowerFloor up to the first one that was never won, or the last
    void UpdateWave(int32_t challengeID, int32_t wave);
    void AddBattleData(const engine::Ref<BattleData>& battle, bool save) { m_battleDataList.Add(battle, save); }

    void deleteKey() override {}

private:
    engine::Ref<BattleData> FindBattleData(int32_t challengeID) const;
    engine::Ref<BattleData> NewBattleData(int32_t challengeID, bool won);

    RecordList<UnLockheroData> m_unlockHeros{this, "_unlockhero"};
    RecordList<AchieveData> m_achieveList{this, "_achieve"};
    RecordList<MissionData> m_missionList{this, "_mission"};
    RecordList<game::TarotData> m_tarotList{this, "_tarot"};
    RecordList<game::ItemData> m_depotList{this, "_depot"};
    RecordList<game::SponsorShopData> m_sponsorList{this, "_sponsor"};
    RecordList<BattleData> m_battleDataList{this, "_battledata"};
    RecordList<game::ItemData> m_lotteryList{this, "_lottery_list"};
    RecordList<EggData> m_eggData{this, "_egg"};
};

} // namespace game
