// The tables of the sample game, as ./check --bench has built them.
#pragma once

#include "engine/assets/Bundle.hpp"
#include "game/tables/BaseHolder.hpp"
#include "game/tables/HolderManager.hpp"

#include <fstream>
#include <iterator>
#include <stdexcept>

namespace game {

// Reads each table that HolderManager lists from its packaged file, and fills the game's holders
// from them on Bind. The rows are kept here in between, so Bind reads no files. A table that
// cannot be loaded ends the constructor with an exception.
struct SampleTables {
    std::vector<std::pair<AnyHolder*, engine::Ref<FileStreamHolder>>> tables;

    SampleTables() {
        for (const auto& [key, holder, table] : HolderManager::AssetDict()) {
            std::ifstream file("build/play/packaged/resources/staticdata/" + key + ".brio3d.android", std::ios::binary);
            const auto bundle = engine::Bundle::FromBytes({std::istreambuf_iterator<char>(file), {}});
            tables.emplace_back(table, bundle ? bundle->Load<FileStreamHolder>(key) : nullptr);
            // Checked here, so that Bind can use the rows without a test for null.
            if (!tables.back().second) {
                throw std::runtime_error("there is no table " + key);
            }
        }
    }
    void Bind() const {
        for (const auto& [holder, rows] : tables) {
            holder->Init(rows->content);
        }
    }
};

} // namespace game
