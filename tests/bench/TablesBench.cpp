// Aims: all tables of the sample game bind in less than 10 ms; 100,000 rows take at most three times as long as copying
// them and hashing their ids.
#include "SampleTables.hpp"
#include "game/tables/ItemTables.hpp"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

// The rows differ in nothing but the id in intList[0], which runs from 1 to 100,000.
std::vector<FileStreamElement> ManyItems() {
    FileStreamElement row;
    row.boolList = {true};
    row.byteList = {1, 2, 3, 4, 5};
    row.intList = {0, 1, 2, 3, 4, 5, 6};
    row.stringList = {"an argument like 41900101~3000$1~2", "icon"};
    row.stringContentList = {{{"resources/item/model.x"}}};
    std::vector<FileStreamElement> rows(100'000, row);
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i].intList[0] = static_cast<int32_t>(i + 1);
    }
    return rows;
}

void TablesBind100000Rows(benchmark::State& state) {
    const std::vector<FileStreamElement> rows = ManyItems();
    for (auto _ : state) {
        // A new holder in each turn, so that Init starts from an empty one. The rows are made
        // once, outside the measured time.
        ItemHolder items;
        items.Init(rows);
    }
}
BENCHMARK(TablesBind100000Rows)->Unit(benchmark::kMillisecond);

// The yardstick for TablesBind100000Rows: the least work that a table with a lookup by id could
// do.
void TablesCopy100000RowsAndHash(benchmark::State& state) {
    const std::vector<FileStreamElement> rows = ManyItems();
    for (auto _ : state) {
        const std::vector<FileStreamElement> copy = rows;
        // The map points into copy. Being declared later, it is destroyed first, so its pointers
        // do not outlive the rows.
        std::unordered_map<int32_t, const FileStreamElement*> byId;
        for (const FileStreamElement& row : copy) {
            byId.emplace(row.intList[0], &row);
        }
    }
}
BENCHMARK(TablesCopy100000RowsAndHash)->Unit(benchmark::kMillisecond);

void TablesLookUp(benchmark::State& state) {
    ItemHolder items;
    items.Init(ManyItems());
    int32_t id = 0;
    for (auto _ : state) {
        // 7919 has no factor in common with 100,000, so the steps visit all ids before one comes
        // again, and neighbours in time are far apart in the table. id runs from 0, hence the + 1
        // below: the first lookup is for 7920.
        id = (id + 7919) % 100'000;
        benchmark::DoNotOptimize(items.GetStaticInfo(id + 1));
    }
}
BENCHMARK(TablesLookUp);

void TablesBindTheSampleGame(benchmark::State& state) {
    const SampleTables sample;
    for (auto _ : state) {
        sample.Bind();
    }
}
BENCHMARK(TablesBindTheSampleGame)->Unit(benchmark::kMillisecond);

} // namespace
