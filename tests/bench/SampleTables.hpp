// The tables of the sample game, as the builder has packed them.
#pragma once

#include "engine/assets/Bundle.hpp"
#include "game/tables/BaseHolder.hpp"
#include "game/tables/HolderManager.hpp"

#include <benchmark/benchmark.h>

#include <fstream>
#include <iterator>

namespace game {

using SampleTables = std::vector<std::pair<AnyHolder*, engine::Ref<FileStreamHolder>>>;

// Empty, and the bench is skipped, when one is missing.
inline SampleTables ReadSampleTables(benchmark::State& state) {
    SampleTables tables;
    for (const auto& [key, holder, table] : HolderManager::AssetDict()) {
        std::ifstream file("build/play/packaged/resources/staticdata/" + key + ".brio3d.android", std::ios::binary);
        const auto bundle = engine::Bundle::FromBytes({std::istreambuf_iterator<char>(file), {}});
        tables.emplace_back(table, bundle ? bundle->Load<FileStreamHolder>(key) : nullptr);
        if (!tables.back().second) {
            state.SkipWithError(("there is no table " + key).c_str());
            return {};
        }
    }
    return tables;
}

} // namespace game
