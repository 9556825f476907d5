/*
 * Keeps a copy of some progress and settings for each hero and swaps them when another hero is
 * entered. ReachTitle notes the settings as they stand at that moment; ChangeHero uses up the
 * note, writes the present values under the heroes that need a copy and then, if the hero is a
 * different one, loads his copy into Account and CGameConfig. Writing has to come first, because
 * loading overwrites the very values that are written.
 */
#include "game/features/player/HeroChange.hpp"

#include "game/core/CGameConfig.hpp"
#include "game/features/player/Player.hpp"

#include <optional>
#include <utility>

namespace game {

namespace {

struct Wishes {
    uint8_t autoSell = CGameConfig::GetInst().AutoSell();
    int32_t qualities = CGameConfig::GetInst().AutoSellQuality();
    bool forbidSummon = CGameConfig::GetInst().ForbidSummon();
};
std::optional<Wishes> onTitle; // when it was reached

// Of the hero whose prefix it has.
struct OwnThings : BaseData {
    using BaseData::BaseData;

    Saved<std::vector<int32_t>> Waves{this, "_own_waves"}; // ChallengeContent and BattleData::Wave, in turn
    Saved<int32_t> Mile{this, "_own_mile", Sane::Count};   // ForverData::ForverFloor
    Saved<uint8_t> AutoSell{this, "_own_autosell"};        // CGameConfig's
    Saved<int32_t> AutoSellQuality{this, "_own_autosell_quality"};
    Saved<bool> ForbidSummon{this, "_own_forbid_summon"};
    Saved<bool> AreThere{this, "_own"}; // heroes of old saves shared theirs, until the first of them is entered
};

void PutAway(OwnThings& own) {
    std::vector<int32_t> waves;
    for (const auto& battle : Account().BattleDataList()) {
        if (battle->Wave() != 0) {
            waves.insert(waves.end(), {battle->ChallengeID(), battle->Wave()});
        }
    }
    own.Waves = waves;
    own.Mile = Account().ForverFloor();
    const Wishes wishes;
    own.AutoSell = wishes.autoSell;
    own.AutoSellQuality = wishes.qualities;
    own.ForbidSummon = wishes.forbidSummon;
    own.AreThere = true;
}

// What was changed since `before` stays. Whoever chose what becomes of his finds saw which ones that are: only those.
void TakeUpWishes(const OwnThings& own, const Wishes& before) {
    CGameConfig& config = CGameConfig::GetInst();
    const Wishes now;
    const bool isChosen = now.autoSell != before.autoSell;
    // A set bit marks a quality whose choice differs from `before`. With before 0011, now 0111 and
    // own 1000 only 0100 changed, so the result is 1100. When autoSell itself was changed the mask
    // is full, and all of `now` is taken.
    const int32_t changed = isChosen ? ~0 : now.qualities ^ before.qualities;
    config.SetAutoSell(isChosen ? now.autoSell : own.AutoSell());
    config.SetAutoSellQuality((own.AutoSellQuality() & ~changed) | (now.qualities & changed));
    config.SetForbidSummon(now.forbidSummon == before.forbidSummon ? own.ForbidSummon() : now.forbidSummon);
}

void TakeUpProgress(const OwnThings& own) {
    // PutAway leaves out battles at wave 0, so the old hero's waves must be cleared before the
    // pairs are applied.
    for (const auto& battle : Account().BattleDataList()) {
        if (battle->Wave() != 0) {
            battle->Wave = 0;
        }
    }
    const std::vector<int32_t> waves = own.Waves();
    // Stops before a last number without a partner, and at once on an empty list.
    for (size_t i = 0; i + 1 < waves.size(); i += 2) {
        Account().UpdateWave(waves[i], waves[i + 1]);
    }
    Account().ForverFloor = own.Mile();
}

} // namespace

void ReachTitle() {
    onTitle.emplace();
}

void ChangeHero(int32_t before, bool isNew) {
    // Without a note the present settings are compared with themselves: nothing counts as changed,
    // and the hero's own are taken.
    const Wishes wishes = std::exchange(onTitle, {}).value_or(Wishes());
    const int32_t now = Hero().PlayerID();
    const bool isOther = before != 0 && before != now;
    for (const auto& hero : Account().UnlockHeroList()) {
        // A hero just made must not inherit the numbers of the one played before.
        if (hero->IsNewPlayer() == 1 || (isNew && hero->PlayerID() == now)) {
            continue;
        }
        OwnThings things(hero->HeroGameDataString());
        if (!things.AreThere() || (isOther && hero->PlayerID() == before)) {
            PutAway(things);
        }
    }
    if (isOther) {
        const OwnThings own(Hero().gameDataStr);
        TakeUpProgress(own);
        TakeUpWishes(own, wishes);
    }
}

} // namespace game
