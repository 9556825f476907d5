// The store with a file of its own.
#pragma once

#include "engine/store/Store.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gtest/gtest.h>

namespace engine {

class StoreFixture : public testing::Test {
protected:
    ~StoreFixture() override { Store::Close(); }

    // What the next start of the program would find.
    void Reopen() {
        Store::Close();
        ASSERT_TRUE(Store::Open(m_path));
    }

    const TestFolder m_folder;
    const std::string m_path = m_folder / "save";
};

} // namespace engine
