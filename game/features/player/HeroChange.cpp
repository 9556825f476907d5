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
};

void PutAway(OwnThings& own) {
    std::vector<int32_t> waves;
    for (const auto& battle : Account().BattleDataList()) {
        if (battle->Wave() != 0) {
            waves.insert(waves.end(), {battle->ChallengeID(), battle->Wave()});
            battle->Wave = 0;
        }
    }
    own.Waves = waves;
    own.Mile = Account().ForverFloor();
    own.AutoSell = CGameConfig::GetInst().AutoSell();
    own.AutoSellQuality = CGameConfig::GetInst().AutoSellQuality();
}

// A new hero has none of it yet.
void TakeUp(const OwnThings& own) {
    const std::vector<int32_t> waves = own.Waves();
    for (size_t i = 0; i + 1 < waves.size(); i += 2) {
        Account().UpdateWave(waves[i], waves[i + 1]);
    }
    Account().ForverFloor = own.Mile();
    CGameConfig::GetInst().SetAutoSell(own.AutoSell());
    CGameConfig::GetInst().SetAutoSellQuality(own.AutoSellQuality());
}

} // namespace

void ChangeHero(int32_t before) {
    const auto last = Account().GetUnlockHeroData(before);
    if (last && last->IsNewPlayer() == 0 && before != Hero().PlayerID()) {
        OwnThings others(last->HeroGameDataString());
        PutAway(others);
        TakeUp(OwnThings(Hero().gameDataStr));
    }
}

} // namespace game
