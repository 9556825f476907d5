// What the save asks of floors above it, by the manager or screen that answers. Whoever owns an operation fills its
// slot; until then nothing happens, and a hero has only what its record and its row give.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace game {

class BaseMediator;
class ItemData;
class stCharacterCard;
struct MercenaryData;

// Answers every call with 0, false or nothing.
struct Nothing {
    template <class T>
    operator T() const {
        return T();
    }
};
constexpr auto Unconnected = [](auto&&...) { return Nothing(); };

struct SavePort {
    // The managers below are there. Without them no hero can be entered: it would miss its first goods for ever.
    bool FeaturesConnected = false;

    struct {
        // Worn equipment: the sum of its attributes (eEquipAttr).
        std::function<std::map<int32_t, double>()> GetEquipAttrValue = Unconnected;
        std::function<int32_t()> EquipSpecialAddLevel = Unconnected; // to every skill
        std::function<int32_t()> EquipSpecialAddDrop = Unconnected;
        std::function<std::vector<int32_t>()> EquipSpecialSkillList = Unconnected; // SkillUpContent

        std::function<void(int32_t itemID, int32_t count)> AddItem = Unconnected;
        std::function<void(bool automatic)> RefreshShop = Unconnected;
    } ItemManager;

    struct {
        // Learned skills and jewels: the sum of their attributes (eTechAttr). The second adds what grows with the
        // primary ones.
        std::function<std::map<int32_t, int32_t>()> GetTechAttrDict = Unconnected;
        std::function<void(std::map<int32_t, int32_t>& sum, double strength, double agility, double intelligence)>
            CountTechByAttr = Unconnected;
        std::function<std::vector<int32_t>()> JewelSkillUpList = Unconnected; // SkillUpContent

        std::function<void(bool automatic)> RefreshShop = Unconnected;
        std::function<void(int32_t seconds)> SetLeftTime = Unconnected; // of the shop
    } SkillManager;

    struct {
        // Turned cards with the effect (eTarotEffectType): the amounts, or the percentages of the base.
        std::function<double(double base, int32_t effect, bool amounts)> GetTarotAttr = Unconnected;
        std::function<void(bool automatic)> CreateTarot = Unconnected;
    } TarotManager;

    struct {
        std::function<int32_t(int32_t effect)> CheckFuwenEffect = Unconnected; // eFuwenType
    } FuwenManager;
    struct {
        std::function<int32_t(int32_t kind)> GetExtraArg = Unconnected; // eGodRoadExtraType
    } GodRoadManager;
    struct {
        std::function<int32_t(int32_t kind)> GetExtraArg = Unconnected; // eReliceFullType
    } ReliceManager;

    struct {
        std::function<bool(bool automatic)> RefreshMercenary = Unconnected;
        std::function<engine::Ref<MercenaryData>(int32_t mercenaryID, int32_t pos, bool special)> CreateMercenary =
            Unconnected;
        std::function<bool(const engine::Ref<MercenaryData>& mercenary, bool fromShop)> EmployMercenary = Unconnected;
    } MercenaryManager;

    struct {
        std::function<void()> ClearLottery = Unconnected;
        std::function<void()> InitLotteryEveryday = Unconnected;
    } LotteryManager;
    struct {
        std::function<void()> RefreshMissionEveryday = Unconnected;
    } MissionManager;
    struct {
        std::function<bool(int32_t openID)> IsOpen = Unconnected; // eOpenType
        std::function<void(bool newPlayer)> InitOpenDict = Unconnected;
    } OpenManager;
    struct {
        std::function<void(int32_t kind, int32_t progress)> UpdateAchieve = Unconnected; // eAchieveType
    } AchieveManager;

    // Countdowns, in seconds.
    struct {
        std::function<void(int32_t seconds)> SetTowerTime = Unconnected;
        std::function<void(int32_t seconds)> SetForverTime = Unconnected;
        std::function<void(int32_t seconds)> SetTarotLeftTime = Unconnected;
        std::function<void(int32_t seconds)> SetLotteryTime = Unconnected;
        std::function<void(int32_t seconds)> SetShopLeftTime = Unconnected;
        std::function<void(int32_t seconds)> SetMercenaryShopLeftTime = Unconnected;
        std::function<void(int32_t seconds)> SerSecretShopLeftTime = Unconnected;
        std::function<void(int32_t seconds)> SerSponsorShopLeftTime = Unconnected;
    } CTimerManager;

    // --- screens ---

    // Every open screen shows the new value, and shops check what can be paid.
    struct {
        std::function<void(int32_t gold)> SetCommonGold = Unconnected;
        std::function<void(int32_t diamonds)> SetCommonDiamond = Unconnected;
        std::function<void()> UpdateExp = Unconnected;
    } UIManager;
    struct {
        std::function<void(int32_t itemID, uint8_t quality, int32_t count)> ShowAward = Unconnected;
    } HUDAwardMediator;
    struct {
        std::function<void(const std::string& text, engine::Color color)> ShowTextTip = Unconnected;
    } HUDTextMediator;
    struct {
        // A question with OK and Cancel; a tap anywhere else cancels.
        std::function<void(const std::string& text, std::function<void()> onOk)> SetPopFrameText = Unconnected;
    } PopFrameMediator;
    struct {
        std::function<void()> ShowLevelUp = Unconnected;
    } LevelUpMediator;
    struct {
        std::function<bool()> IsOpen = Unconnected;
        std::function<void(BaseMediator* from, bool close)> OpenFromMediator = Unconnected;
    } RechargeMediator;

    // --- the hero in the world ---

    struct {
        std::function<int32_t()> BattleType = Unconnected;       // eBattleType; None when no battle runs
        std::function<void()> UpdateMercenaryCard = Unconnected; // of the one that fights, if any
    } BattleScene;
    // In a battle.
    struct {
        std::function<int64_t()> GetHp = Unconnected;
        std::function<int64_t()> GetMaxHp = Unconnected;
        std::function<void(int64_t hp)> SetHp = Unconnected;
        std::function<void(int64_t hp)> AddHp = Unconnected;
        std::function<int32_t()> GetMp = Unconnected;
        std::function<int32_t()> GetMaxMp = Unconnected;
        std::function<void(int32_t mp)> SetMp = Unconnected;
        std::function<void(int32_t mp)> AddMp = Unconnected;
        std::function<void(const stCharacterCard& card)> UpdateOriginCard = Unconnected;
        std::function<void(const std::vector<int32_t>& skills)> ResetJewelSkillList = Unconnected;
        std::function<void(const std::vector<int32_t>& skills)> ResetEquipSkillList = Unconnected;
        std::function<void()> ResetPhypleMapBuff = Unconnected;
    } Avatar;
    // In the town.
    struct {
        std::function<void()> UpdatePlayerSpeed = Unconnected;
        std::function<void()> UpdataMercenarySpeed = Unconnected;
    } CPlayer;
};

inline SavePort savePort;

} // namespace game
