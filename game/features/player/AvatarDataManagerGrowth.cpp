// Money, experience and levels.
#include "engine/base/Numbers.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/player/AvatarDataManager.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UIPort.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace {

// Spending passes through here as well with its negative amount, and shows no award.
void ShowGain(int32_t itemID, int64_t amount, bool show) {
    if (show && amount > 0) {
        HUDAwardMediator::GetInst().ShowAward(itemID, 0, engine::ToInt32(amount));
    }
}

// The sum comes in 64 bits, so that one beyond the 32-bit range is recognised instead of wrapping
// around.
bool IsAmount(int64_t sum) {
    return sum >= 0 && sum <= std::numeric_limits<int32_t>::max();
}

// Screens are never destroyed: the answer may come at any time.
void OfferRecharge(int32_t textID, BaseMediator* screen, bool closeScreen) {
    // The screen and the flag are captured by value, because this function has long returned when
    // the player answers.
    Ask(Common::GetText(textID), [=] { uiPort.RechargeMediator.OpenFromMediator(screen, closeScreen); });
}

} // namespace

// --- money ---

bool AvatarDataManager::AddGold(int64_t amount, bool showAward) {
    constexpr int64_t Most = 2'000'000'000;
    // A huge gain is cut before the addition, so the 64-bit sum cannot overflow. What goes beyond
    // the limit is lost but still counts as success: 1,999,999,000 and 5,000 more give
    // 2,000,000,000.
    const int64_t sum = ForverData.Gold() + std::min(amount, Most);
    if (amount == 0 || sum < 0) {
        return false;
    }
    ForverData.Gold = engine::ToInt32(std::min(sum, Most));
    ShowGain(DEFINE::ITEM_GOLD, amount, showAward);
    UIManager::GetInst().SetCommonGold(ForverData.Gold());
    return true;
}

bool AvatarDataManager::AddDiamond(int32_t amount, bool showAward) {
    // Unlike gold, diamonds are not cut at a limit: a gain that would leave the 32-bit range is
    // refused as a whole. An amount of 0 succeeds.
    const int64_t sum = int64_t{ForverData.Diamond()} + amount;
    if (!IsAmount(sum)) {
        return false;
    }
    ForverData.Diamond = engine::ToInt32(sum);
    ShowGain(DEFINE::ITEM_DIAM, amount, showAward);
    UIManager::GetInst().SetCommonDiamond(ForverData.Diamond());
    return true;
}

// The amount is negative for a price, as in AddGold: with 300 gold, -500 gives -200 and so false.
// Nothing is spent here; that takes a call of AddGold.
bool AvatarDataManager::CheckGold(int32_t amount, BaseMediator* screen) {
    if (IsAmount(int64_t{ForverData.Gold()} + amount)) {
        return true;
    }
    // When the recharge screen is already open, the player is not asked to go there again, and the
    // caller just gets false.
    if (!uiPort.RechargeMediator.IsOpen()) {
        OfferRecharge(Texts::AskToTradeForGold, screen, true);
    }
    return false;
}

bool AvatarDataManager::CheckDiamond(int32_t amount, BaseMediator* screen, bool closeScreen) {
    if (IsAmount(int64_t{ForverData.Diamond()} + amount)) {
        return true;
    }
    // An offer makes sense only if the screen is not open yet and has diamonds to sell. Otherwise
    // the player is merely told that there are too few.
    if (uiPort.RechargeMediator.IsOpen() || !uiPort.RechargeMediator.SellsDiamonds()) {
        Refuse(Texts::NotEnoughDiamonds);
    } else {
        OfferRecharge(Texts::AskToLookAtDiamonds, screen, closeScreen);
    }
    return false;
}

// --- experience ---

int32_t AvatarDataManager::GetMaxExp(int32_t level) {
    constexpr int64_t Most = 2'000'000'000;
    const int64_t l = std::clamp(level, 0, 1000); // far above, the limit holds anyway
    // The steps between the formulas are intended to be seen in the numbers: level 49 needs
    // 600,250, level 50 needs 1,250,000, level 99 needs 4,900,500 and level 100 needs 6,000,000.
    // From level 694 on the limit of 2,000,000,000 applies. The products are computed in 64 bits,
    // since the cube exceeds 32 bits before it is cut.
    return engine::ToInt32(l < 50 ? 250 * l * l : l < 100 ? 500 * l * l : std::min(6 * l * l * l, Most));
}

// Not a constant: it moves with the runes, the difficulty and the hero, so it is asked anew each
// time. A difficulty of 2 alone gives 120.
int32_t AvatarDataManager::GetMaxLevel() const {
    return 100 + FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::MaxLevel) + 10 * ForverData.ForverDifficulty() +
           (MyAvatarData ? MyAvatarData->ExtraLevel() : 0);
}

bool AvatarDataManager::AddExp(int32_t exp, bool showAward) {
    if (!MyAvatarData || MyAvatarData->Level() >= GetMaxLevel()) {
        return false;
    }
    // Levels above the highest one are counted too: what they take is used up.
    int32_t level = MyAvatarData->Level();
    int64_t total = int64_t{MyAvatarData->Exp()} + exp;
    // One gain can lift several levels. A hero of level 1 with 200 experience who gets 1,200 has
    // 1,400; 250 go for level 2 and 1,000 for level 3, and 150 remain, less than the 2,250 needed
    // next.
    while (total >= GetMaxExp(level)) {
        total -= GetMaxExp(level++);
    }
    // The rest is stored before LevelUp, which already tells the screens that the experience has
    // changed.
    MyAvatarData->Exp = engine::ToInt32(total);
    if (level > MyAvatarData->Level()) {
        LevelUp(level);
    }
    ShowGain(DEFINE::ITEM_EXP, exp, showAward);
    UIManager::GetInst().Tell(News::UpdateExp);
    return true;
}

void AvatarDataManager::LevelUp(int32_t level) {
    if (!MyAvatarData) {
        return;
    }
    AvatarData& hero = *MyAvatarData;
    // The highest level may have sunk below the hero's own, which stays.
    const int32_t next = std::min(level, std::max(GetMaxLevel(), hero.Level()));
    // One skill point for each level gained, counted before the old level is overwritten. If the
    // highest level holds the hero back, the difference is 0 and there is no point.
    hero.LeftSkillPoint += next - hero.Level();
    hero.Level = next;
    // The account keeps its own copy of the level for each unlocked hero, and the two have to
    // agree.
    if (const auto unlocked = ForverData.GetUnlockHeroData(hero.PlayerID())) {
        unlocked->HeroLevel = next;
    }
    featuresPort.LevelUpMediator.ShowLevelUp();
    // Must come after the new level is set, because the primary attributes grow with it, and
    // before the refill below, which asks for the new maxima.
    UpdateAvatarCard();
    if (GetCurrentState() == eGameState::Battle) {
        const auto& avatar = featuresPort.Avatar;
        avatar.AddHp(avatar.GetMaxHp());
        avatar.AddMp(avatar.GetMaxMp());
    }
    UIManager::GetInst().Tell(News::UpdateExp);
    AchieveManager::GetInst().UpdateAchieve(eAchieveType::Level, next);
}

// A hero must have been entered. The same holds for the other two kinds of books. Each book
// changes a primary attribute and with it the numbers derived from that, hence the whole card is
// filled anew.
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
