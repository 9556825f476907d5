// Aims: the first login, with some 300 new entries in one frame, less than 2 ms; reading a long game's save of some
// 10,000 entries less than 10 ms.
#include "engine/store/Store.hpp"
#include "game/save/AvatarData.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <benchmark/benchmark.h>

using namespace game;
namespace Store = engine::Store;

namespace {

// Keeps one store open for the length of a benchmark. The destructor's body runs before the
// members are destroyed, so the store is closed while its folder object still exists. path is
// built from folder and has to be declared after it.
struct SaveFile {
    const engine::TestFolder folder;
    std::string path = folder / "save";

    SaveFile() { Store::Open(path); }
    ~SaveFile() { Store::Close(); }
};

// Equipment with two attributes: 10 entries each.
void FillBag(AvatarData& hero, int32_t count) {
    for (int32_t i = 1; i <= count; ++i) {
        const auto item = hero.MakeRecord<ItemData>();
        item->ItemID = 30000000 + i;
        item->Num = 1;
        item->Quality = 3;
        item->EquipLevel = i;
        item->ExtraSkill = i;
        for (const int32_t key : {1, 2}) {
            const auto attribute = item->MakeRecord<ItemAttr>();
            attribute->Key = key;
            attribute->Value = i;
            item->AddItemAttr(attribute, false);
        }
        // One save follows both attributes, and likewise one SaveItem follows the whole loop,
        // instead of a save for each addition.
        item->SaveItemAttr();
        hero.AddItem(item, false);
    }
    hero.SaveItem();
}

void SaveFirstLogin(benchmark::State& state) {
    const SaveFile file;
    for (auto _ : state) {
        AvatarData hero("gd_fd_herodata_1");
        // 30 items of 10 entries each make the 300 entries of this frame.
        FillBag(hero, 30);
        Store::CommitFrame();
    }
}
BENCHMARK(SaveFirstLogin)->Unit(benchmark::kMillisecond)->Iterations(100);

void SaveLoadOfALongGame(benchmark::State& state) {
    const SaveFile file;
    AvatarData hero("gd_fd_herodata_1");
    FillBag(hero, 1000);
    Store::Flush();
    for (auto _ : state) {
        // Opening the path again inside the loop makes the reading of the file part of the
        // measured time, beside Load. The 1,000 items above make the 10,000 entries, flushed
        // before the first turn.
        Store::Open(file.path);
        AvatarData loaded(hero.gameDataStr);
        loaded.Load();
    }
}
BENCHMARK(SaveLoadOfALongGame)->Unit(benchmark::kMillisecond);

} // namespace
