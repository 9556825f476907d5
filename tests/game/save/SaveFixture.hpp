// A save on the disk, with a look at what is stored.
#pragma once

#include "engine/store/Store.hpp"
#include "game/save/GameDataManager.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gtest/gtest.h>

namespace game {

class TestSave {
public:
    explicit TestSave(std::string path) : m_path(std::move(path)) { engine::Store::Open(m_path); }
    ~TestSave() {
        Restart();
        engine::Store::Close();
    }
    void Restart() const {
        GameDataManager::SaveAll();
        engine::Store::Close();
        engine::Store::Open(m_path);
    }

private:
    const std::string m_path;
};

class SaveFixture : public testing::Test {
protected:
    void Restart() const { m_save.Restart(); } // what the next start of the program finds

    const engine::TestFolder m_folder;
    const std::string m_path = m_folder / "save";

private:
    const TestSave m_save{m_path};
};

} // namespace game
