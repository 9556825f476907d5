// A save on the disk, with a look at what is stored.
#pragma once

#include "engine/store/Store.hpp"
#include "game/save/GameDataManager.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gtest/gtest.h>

namespace game {

class SaveFixture : public testing::Test {
protected:
    SaveFixture() { engine::Store::Open(m_path); }
    ~SaveFixture() override {
        Restart();
        engine::Store::Close();
    }

    // What the next start of the program finds.
    void Restart() {
        GameDataManager::SaveAll();
        engine::Store::Close();
        engine::Store::Open(m_path);
    }

    const engine::TestFolder m_folder;
    const std::string m_path = m_folder / "save";
};

} // namespace game
