// The save of a long game holds about 10,000 entries. Aims: 300 writes cost a frame less than 3 ms, a start less
// than 10 ms.
#include "engine/store/Store.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

constexpr int Entries = 10'000;
constexpr int WritesOfFrame = 300;

std::string Key(int number) {
    return Concat("a record's prefix, which is quite long in practice, and a suffix_", number);
}

struct FilledStore {
    const TestFolder folder;
    std::string path = folder / "save";

    FilledStore() {
        Store::Open(path);
        for (int i = 0; i < Entries; ++i) {
            Store::SetInt(Key(i), i);
        }
        Store::Flush();
    }
    ~FilledStore() { Store::Close(); }
};

void StoreFrameOf300Writes(benchmark::State& state) {
    const FilledStore store;
    int entry = 0;
    int value = Entries;
    for (auto _ : state) {
        for (int i = 0; i < WritesOfFrame; ++i) {
            entry = (entry + 7919) % Entries; // all over the table
            Store::SetInt(Key(entry), ++value);
        }
        Store::CommitFrame();
    }
}
BENCHMARK(StoreFrameOf300Writes)->Unit(benchmark::kMillisecond);

void StoreLoadOf10000Entries(benchmark::State& state) {
    const FilledStore store;
    for (auto _ : state) {
        Store::Open(store.path);
    }
}
BENCHMARK(StoreLoadOf10000Entries)->Unit(benchmark::kMillisecond);

} // namespace
