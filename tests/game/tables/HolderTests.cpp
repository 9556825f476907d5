/*
 * Checks how table rows travel from a file into typed holders and how they are found there. Rows
 * are built by hand as FileStreamElement, whose values lie in one list per type, and Init turns
 * them into a dictionary by key. Log lines are captured to tell a reported problem from a silent
 * one. The last test writes a whole table to bytes, reads it back through a bundle, and then feeds
 * the reader cut and altered bytes.
 */
#include "engine/assets/Bundle.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/engine/base/LogLines.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace game;
using testing::ElementsAre;

namespace {

// A main story row needs six ints, the key first and the next story second. With one int fewer the
// holder leaves it out.
FileStreamElement MainStoryRow(int32_t key, int32_t next) {
    FileStreamElement row;
    row.intList = {key, next, 0, 0, 0, 0};
    row.intContentList.resize(2);
    return row;
}

// Collects the keys in the holder's own order, and checks on the way that a row carries the key
// under which it is filed.
std::vector<int32_t> Keys(const auto& holder) {
    std::vector<int32_t> keys;
    for (const auto& [key, row] : holder.GetDict()) {
        EXPECT_EQ(row.Key, key);
        keys.push_back(key);
    }
    return keys;
}

} // namespace

TEST(Holders, RowsReadTheirColumnsByTypeAndPosition) {
    FileStreamElement element;
    element.intList = {1001, 7, 11, 99, 4};
    element.byteList = {5};
    element.boolList = {true, false, true};
    element.floatList = {0.5f, 1.5f, 2.5f, 3.5f, 4.5f, 5.5f, 6.5f};
    element.floatContentList = {{{1, 2}}};
    element.intContentList = {{{10}}, {{20, 21}}};
    // The remaining columns are padded with false and 0, because a row that is short of values may
    // be left out. Resizing comes after filling, so the values above keep their positions.
    element.boolList.resize(8);
    element.intList.resize(7);
    BuffHolder buffs;
    buffs.Init({element});
    const BuffContent* const row = buffs.GetStaticInfo(1001);
    ASSERT_TRUE(row);
    EXPECT_EQ(row->SpliceNum, 7);
    EXPECT_EQ(row->AttrID, 11);
    EXPECT_EQ(row->SkillID, 99);
    EXPECT_EQ(row->SizeChange, 4);
    // Floats are counted on their own: Period is the second of them and ChangeAtkSpeed the
    // seventh, wherever the ints and bools stand.
    EXPECT_EQ(row->Period, 1.5f);
    EXPECT_EQ(row->ChangeAtkSpeed, 6.5f);
    EXPECT_TRUE(row->IsStun);
    EXPECT_FALSE(row->IsInvincibility);
    EXPECT_TRUE(row->IsOverlord);
    EXPECT_THAT(row->MagicShield, ElementsAre(1, 2));
    EXPECT_THAT(row->IntervalEffect, ElementsAre(20, 21));
    EXPECT_EQ(row->BuffType, 5);
}

TEST(Holders, KeepTableOrderAndTheFirstRowOfAnId) {
    MainStoryHolder stories;
    const engine::LogLines log;
    FileStreamElement tooShort = MainStoryRow(6, 0);
    tooShort.intList.pop_back();
    stories.Init({MainStoryRow(7, 1), MainStoryRow(5, 2), tooShort, MainStoryRow(7, 3), MainStoryRow(0, 4)});
    EXPECT_THAT(Keys(stories), ElementsAre(7, 5, 0));
    EXPECT_EQ(stories.GetStaticInfo(7)->NextStory, 1);
    // Rows are counted from one here: the short row is the third in the list. Of the two rows with
    // key 7 the earlier one stays, so its next story is 1 and not 3.
    EXPECT_THAT(log.lines, ElementsAre("MainStoryHolder: row 3 has too few values and is left out",
                                       "MainStoryHolderhas the same key:7"));
}

TEST(Holders, TellOnlyOfIdsThatShouldBeThere) {
    MainStoryHolder stories;
    const engine::LogLines log;
    EXPECT_EQ(stories.GetStaticInfo(9), nullptr); // never bound
    EXPECT_TRUE(stories.GetDict().Empty());
    stories.Init({MainStoryRow(-1, 3), MainStoryRow(0, 4)});
    // Id 0 means no row: the lookup gives null without a log line, although a row with key 0 is in
    // the table.
    EXPECT_EQ(stories.GetStaticInfo(0), nullptr);
    // Large unsigned ids wrap to the signed key: 4294967295 finds the row with key -1. 4294967294
    // would be -2, which is missing, and the log names it as it was passed.
    EXPECT_EQ(stories.GetStaticInfo(4294967295u)->NextStory, 3);
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(stories.GetStaticInfo(-9), nullptr);
    EXPECT_EQ(stories.GetStaticInfo(4294967294u), nullptr);
    EXPECT_THAT(log.lines, ElementsAre("can't fing id:-9 in staticdata:MainStoryHolder",
                                       "can't fing id:4294967294 in staticdata:MainStoryHolder"));
}

TEST(Holders, ReplaceAllRowsButLeaveThoseThatSomebodyKept) {
    MainStoryHolder stories;
    stories.Init({MainStoryRow(1, 10), MainStoryRow(2, 20)});
    // Keep must be called before the next Init. The handle then holds the old row, while the table
    // itself has only the new one.
    const auto kept = stories.Keep(stories.GetStaticInfo(2));
    stories.Init({MainStoryRow(3, 30)});
    EXPECT_THAT(Keys(stories), ElementsAre(3));
    EXPECT_EQ(kept->NextStory, 20);
}

TEST(HolderManager, FindsEveryStartUpTableByItsHolder) {
    const auto& tables = HolderManager::AssetDict();
    EXPECT_EQ(tables.front().key, "guitext");
    EXPECT_EQ(tables.back().key, "guide");
    // Lookup by holder name must lead to the same table object, and the key must be the first
    // column of each.
    for (const auto& table : tables) {
        EXPECT_EQ(HolderManager::Find(table.holder), table.table);
        EXPECT_EQ(table.table->Columns().front().name, "Key");
    }
    EXPECT_EQ(HolderManager::Find("ItemHolder"), &HolderManager::m_ItemHolder);
    EXPECT_EQ(HolderManager::Find("TriggerHolder"), nullptr);
}

TEST(FileStream, ReadsWhatWasWrittenAndRefusesDamage) {
    FileStreamHolder table;
    // The first row stays empty, so that empty lists are written and read too.
    table.content.resize(2);
    FileStreamElement& row = table.content[1];
    row.boolList = {true, false};
    row.byteList = {1, 255};
    row.intList = {-1, 2147483647};
    row.floatList = {0.1f};
    // An empty string, one whose length does not fit into a single byte, and one with bytes beyond
    // ASCII.
    row.stringList = {"", std::string(300, 'x'), "\xE4\xB8\xAD"};
    row.stringContentList = {{{"a", "b"}}, {}};
    row.intContentList = {{{1, 2, 3}}};
    row.floatContentList = {{{1.5f}}};
    row.byteContentList = {{{9}}};
    row.stringContentListList = {{{{{"x"}}, {}}}};
    row.intContentListList = {{{{{1}}, {{2, 3}}}}};
    row.floatContentListList = {{{{{0.5f}}}}};
    row.vector2List = {{1, 2}};
    row.vector3List = {{1, 2, 3}};
    row.colorList = {{0.5f, 0.25f, 0, 1}};
    const engine::Bytes file = engine::PackBundle({{"item", "table", table.Write()}});
    const auto back = engine::Bundle::FromBytes(file)->Load<FileStreamHolder>("item");
    ASSERT_TRUE(back);
    EXPECT_EQ(back->content, table.content);

    // Damage that the bundle's checksum does not see: no table, or one within the bytes, and never a crash.
    const engine::Bytes bytes = table.Write();
    // The reader asks for a resolver of links to other assets; this one finds nothing.
    struct NoLinks : engine::AssetLinks {
        engine::Ref<engine::Asset> Find(const std::string&) override { return {}; }
    } links;
    // A table cut at any length short of the whole must be refused, including no bytes at all.
    for (size_t size = 0; size < bytes.size(); ++size) {
        engine::ByteReader cut{std::span(bytes).first(size)};
        EXPECT_FALSE(FileStreamHolder::Read(cut, links)) << size;
    }
    for (size_t i = 0; i < bytes.size(); ++i) {
        engine::Bytes damaged = bytes;
        // Flips all eight bits of one byte in a fresh copy. The result is not compared, since a
        // changed value can still make a readable table.
        damaged[i] ^= 0xFF;
        engine::ByteReader reader(damaged);
        FileStreamHolder::Read(reader, links);
    }
}
