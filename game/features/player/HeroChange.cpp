#include "game/features/player/HeroChange.hpp"

#include "game/core/CGameConfig.hpp"
#include "game/features/player/Player.hpp"

namespace game {

namespace {

// Of the hero whose prefix it has.
struct OwnThings : BaseData {
    using BaseData::BaseData;

    Saved<std::vector<int32_t>> Waves{this, "_own_waves"}; // ChallengeContent and BattleData::Wave, in turn
    Saved<int32_t> Mile{this, "_own_mile", Sane::Count};   // ForverData::ForverFloor
    Saved<uint8_t> AutoSell{this, "_own_autosell"};        // CGameConfig's
    Saved<int32_t> AutoSellQuality{this, "_own_autosell_quality"};
    Saved<bool> ForbidSummon{this, "_own_forbid_summon"};
    Saved<bool> AreThere{this, "_own"}; // heroes of old saves shared theirs
};

void PutAway(OwnThings& own) {
    const CGameConfig& wishes = CGameConfig::GetInst();
    std::vector<int32_t> waves;
    for (const auto& battle : Account().BattleDataList()) {
        if (battle->Wave() != 0) {
            waves.insert(waves.end(), {battle->ChallengeID(), battle->Wave()});
        }
    }
    own.Waves = waves;
    own.Mile = Account().ForverFloor();
    own.AutoSell = wishes.AutoSell();
    own.AutoSellQuality = wishes.AutoSellQuality();
    own.ForbidSummon = wishes.ForbidSummon();
    own.AreThere = true;
}

void TakeUp(const OwnThings& own) {
    CGameConfig& wishes = CGameConfig::GetInst();
    for (const auto& battle : Account().BattleDataList()) {
        if (battle->Wave() != 0) {
            battle->Wave = 0;
        }
    }
    const std::vector<int32_t> waves = own.Waves();
    for (size_t i = 0; i + 1 < waves.size(); i += 2) {
        Account().UpdateWave(waves[i], waves[i + 1]);
    }
    Account().ForverFloor = own.Mile();
    wishes.SetAutoSell(own.AutoSell());
    wishes.SetAutoSellQuality(own.AutoSellQuality());
    wishes.SetForbidSummon(own.ForbidSummon());
}

} // namespace

void ChangeHero(int32_t before, bool isNew) {
    const auto last = Account().GetUnlockHeroData(before);
    if (!last || last->IsNewPlayer() == 1 || before == Hero().PlayerID()) {
        return;
    }
    OwnThings others(last->HeroGameDataString());
    PutAway(others);
    if (const OwnThings own(Hero().gameDataStr); own.AreThere() || isNew) {
        TakeUp(own);
    }
}

} // namespace game
