// What the monsters of a level pay until the hero leaves it, and what things cost then, in gold. Aims: at each level
// some of them can be paid, and never all.
#include "engine/base/Random.hpp"
#include "engine/store/Store.hpp"
#include "game/features/ConnectFeatures.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "tests/bench/SampleTables.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

constexpr int32_t Hero = 10101;
constexpr int Tries = 100; // prices are drawn

// A new hero in the town of the sample game.
struct Town {
    const engine::TestFolder folder;

    Town() {
        engine::Random::Seed(1);
        engine::Store::Open(folder / "save");
        SampleTables().Bind();
        ConnectFeatures();
        Player().LoadForverData();
        Account().AddUnlockHero(Hero);
        Player().InitNewPlayerData(Hero);
    }
    ~Town() {
        Player().MyAvatarData = nullptr;
        engine::Store::Close();
    }
};

double Average(const std::function<double()>& draw) {
    double sum = 0;
    for (int i = 0; i < Tries; ++i) {
        sum += draw();
    }
    return sum / Tries;
}

void EconomyOfLevel(benchmark::State& state) {
    const Town town;
    AvatarData& hero = *Player().MyAvatarData;
    const auto level = static_cast<int32_t>(state.range(0));
    hero.Level = level;
    ItemManager& items = ItemManager::GetInst();
    MercenaryManager& mercenaries = MercenaryManager::GetInst();

    for (auto _ : state) {
        // As the step "loot" of journeys: one monster in ten is an elite one, with a piece of equipment.
        const double kills = AvatarDataManager::GetMaxExp(level) / (1.2 * 20 * level);
        const double sold = Average(
            [&] { return items.SellPrice(items.CreateEquipExtra(level, 0, 0, eDropBattleType::NormalBattle)); });
        state.counters["gives"] = kills * (3.5 * level + 3 + sold / 10);

        state.counters["ware"] = Average([&] {
            items.RefreshShop(false);
            return hero.ShopData().empty() ? 0 : items.BuyPrice(hero.ShopData()[0]);
        });
        const auto skill = hero.MakeRecord<SkillData>();
        skill->SkillUpID = hero.SkillData()[0]->SkillUpID();
        skill->Level = level;
        state.counters["skill"] = SkillManager::GetLearnPrice(*skill);
        state.counters["mercenary"] = Average([&] {
            mercenaries.RefreshMercenary(true);
            return mercenaries.GetEmployPrice(hero.MercenaryShopData()[0]);
        });
        state.counters["hole"] =
            items.GetHolePrice(items.CreateEquip(eEquipType::Ring, 3, level, eDropBattleType::Shop));
        state.counters["new offers"] = items.GetRefreshGold();
    }
}
BENCHMARK(EconomyOfLevel)->DenseRange(1, 10)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
