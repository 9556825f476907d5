// Money, experience and levels.
#include "engine/base/Numbers.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/save/SavePort.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressEnums.hpp"

namespace game {

namespace {

// Spending comes through here too, as a negative amount, and shows nothing.
void ShowGain(int32_t itemID, int64_t amount, bool show) {
    if (show && amount > 0) {
        savePort.HUDAwardMediator.ShowAward(itemID, 0, engine::ToInt32(amount));
    }
}

// Callers add in 64 bits, so a sum beyond int32_t is seen here instead of wrapping round. Zero
// passes: the whole balance may be spent.
bool IsAmount(int64_t sum) {
    return sum >= 0 && sum <= std::numeric_limits<int32_t>::max();
}

// Screens are never destroyed: the answer may come at any time.
void OfferRecharge(int32_t textID, BaseMediator* screen, bool closeScreen) {
    // The callback can run after this function has returned, so it captures copies, not
    // references.
    savePort.PopFrameMediator.SetPopFrameText(Common::GetText(textID),
                                              [=] { savePort.RechargeMediator.OpenFromMediator(screen, closeScreen); });
}

} // namespace

// --- money ---

bool AvatarDataManager::AddGold(int64_t amount, bool showAward) {
    // Cutting the amount before the addition keeps the 64-bit sum from overflowing. With 300 gold,
    // -500 makes -200 and is refused with nothing changed; with 1,999,999,990 gold, 50 more ends
    // at 2,000,000,000.
    constexpr int64_t Most = 2'000'000'000;
    const int64_t sum = ForverData.Gold() + std::min(amount, Most);
    if (amount == 0 || sum < 0) {
        return false;
    }
    ForverData.Gold = engine::ToInt32(std::min(sum, Most));
    ShowGain(DEFINE::ITEM_GOLD, amount, showAward);
    savePort.UIManager.SetCommonGold(ForverData.Gold());
    return true;
}

// A sum beyond int32_t is refused as a whole, not cut to a limit as with gold, and an amount of 0
// succeeds.
bool AvatarDataManager::AddDiamond(int32_t amount, bool showAward) {
    const int64_t sum = int64_t{ForverData.Diamond()} + amount;
    if (!IsAmount(sum)) {
        return false;
    }
    ForverData.Diamond = engine::ToInt32(sum);
    ShowGain(DEFINE::ITEM_DIAM, amount, showAward);
    savePort.UIManager.SetCommonDiamond(ForverData.Diamond());
    return true;
}

// Only asks: a price comes in as a negative amount, and taking it is left to AddGold. With 300
// gold, -300 passes and -301 fails.
bool AvatarDataManager::CheckGold(int32_t amount, BaseMediator* screen) {
    if (IsAmount(int64_t{ForverData.Gold()} + amount)) {
        return true;
    }
    if (!savePort.RechargeMediator.IsOpen()) {
        OfferRecharge(2920001, screen, true);
    }
    return false;
}

bool AvatarDataManager::CheckDiamond(int32_t amount, BaseMediator* screen, bool closeScreen) {
    if (IsAmount(int64_t{ForverData.Diamond()} + amount)) {
        return true;
    }
    // The recharge screen is open already, so a tip replaces the offer to open it.
    if (savePort.RechargeMediator.IsOpen()) {
        savePort.HUDTextMediator.ShowTextTip(Common::GetText(2920003), {1, 0, 0});
    } else {
        OfferRecharge(2920002, screen, closeScreen);
    }
    return false;
}

// --- experience ---

int32_t AvatarDataManager::GetMaxExp(int32_t level) {
    // Level 49 needs 250 * 49 * 49 = 600,250, level 50 needs 1,250,000 and level 100 needs
    // 6,000,000. The cubic part meets the limit from level 694 on.
    constexpr int64_t Most = 2'000'000'000;
    const int64_t l = std::clamp(level, 0, 1000); // far above, the limit holds anyway
    return engine::ToInt32(l < 50 ? 250 * l * l : l < 100 ? 500 * l * l : std::min(6 * l * l * l, Most));
}

int32_t AvatarDataManager::GetMaxLevel() const {
    return 100 + savePort.FuwenManager.CheckFuwenEffect(eFuwenType::MaxLevel) + 10 * ForverData.ForverDifficulty() +
           (MyAvatarData ? MyAvatarData->ExtraLevel() : 0);
}

void AvatarDataManager::AddExp(int32_t exp, bool showAward) {
    if (!MyAvatarData || MyAvatarData->Level() >= GetMaxLevel()) {
        return;
    }
    // Levels above the highest one are counted too: what they take is used up.
    int32_t level = MyAvatarData->Level();
    int64_t total = int64_t{MyAvatarData->Exp()} + exp;
    // One gain may cross several levels. Level 10 with 20,000 and 40,000 more: 60,000 - 25,000 -
    // 30,250 leaves 4,750 at level 12.
    while (total >= GetMaxExp(level)) {
        total -= GetMaxExp(level++);
    }
    MyAvatarData->Exp = engine::ToInt32(total);
    if (level > MyAvatarData->Level()) {
        LevelUp(level);
    }
    ShowGain(DEFINE::ITEM_EXP, exp, showAward);
    savePort.UIManager.UpdateExp();
}

// Takes the level to reach, not a number of steps. With a highest level of 100, a hero of 98 sent
// to 103 stops at 100 and gets 2 skill points.
void AvatarDataManager::LevelUp(int32_t level) {
    if (!MyAvatarData) {
        return;
    }
    AvatarData& hero = *MyAvatarData;
    // The highest level may have sunk below the hero's own, which stays.
    const int32_t next = std::min(level, std::max(GetMaxLevel(), hero.Level()));
    // Must come before the new level is stored, as the points are the difference to the old one.
    hero.LeftSkillPoint += next - hero.Level();
    hero.Level = next;
    // The account keeps its own copy of the level, which has to follow the hero's.
    if (const auto unlocked = ForverData.GetUnlockHeroData(hero.PlayerID())) {
        unlocked->HeroLevel = next;
    }
    savePort.LevelUpMediator.ShowLevelUp();
    UpdateAvatarCard();
    if (GetCurrentState() == eGameState::Battle) {
        savePort.Avatar.AddHp(99999);
        savePort.Avatar.AddMp(99999);
    }
    savePort.UIManager.UpdateExp();
    savePort.AchieveManager.UpdateAchieve(eAchieveType::Level, next);
}

// A hero must be loaded before any of these three is called.
void AvatarDataManager::AddStrength(int32_t count) {
    MyAvatarData->StrengthBookNum += count;
    UpdateAvatarCard();
}

void AvatarDataManager::AddAgility(int32_t count) {
    MyAvatarData->AgilityBookNum += count;
    UpdateAvatarCard();
}

void AvatarDataManager::AddIntelligence(int32_t count) {
    MyAvatarData->IntelligenceBookNum += count;
    UpdateAvatarCard();
}

} // namespace game
