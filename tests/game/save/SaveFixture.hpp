// A save on the disk, with a look at what is stored.
#pragma once

#include "engine/base/Text.hpp"
#include "engine/store/Store.hpp"
#include "game/save/GameDataManager.hpp"

#include <gtest/gtest.h>

#include <filesystem>
#include <unistd.h>

namespace game {

class SaveFixture : public testing::Test {
protected:
    SaveFixture() {
        std::filesystem::create_directories(m_folder);
        engine::Store::Open(m_path);
    }
    ~SaveFixture() override {
        Restart();
        engine::Store::Close();
        std::filesystem::remove_all(m_folder);
    }

    // What the next start of the program finds.
    void Restart() {
        GameDataManager::SaveAll();
        engine::Store::Close();
        engine::Store::Open(m_path);
    }

    const std::filesystem::path m_folder =
        std::filesystem::temp_directory_path() /
        engine::Concat("save-", getpid(), "-", testing::UnitTest::GetInstance()->current_test_info()->name());
    const std::string m_path = m_folder / "save";
};

} // namespace game
