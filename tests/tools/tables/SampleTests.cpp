// The tables of the sample game, built as for the game.
#include "engine/base/Numbers.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/engine/base/LogLines.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/tools/content/FaultLines.hpp"
#include "tools/content/Builder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace game;
using testing::IsEmpty;
namespace fs = std::filesystem;

namespace {

// Builds the tables once for the suite, into a temporary folder that the tests share. A row that
// one test appends therefore stays for the tests that run after it.
class SampleTables : public testing::Test {
protected:
    static void SetUpTestSuite() {
        s_root.emplace();
        s_root->Write("content/places.txt", "tables/ table resources/staticdata/*.brio3d");
        // The copy lets a test change a table without touching the sources. Without options
        // fs::copy takes the files directly in the folder and leaves out subfolders.
        fs::copy("content/tables", *s_root / "content/tables");
        Build();
    }
    static void TearDownTestSuite() { s_root.reset(); }

    static void Build() {
        const content::Report report =
            content::Build(*s_root / "content", *s_root / "packaged", [](const std::string& line) {
                EXPECT_EQ(line.find("traditional"), line.npos) << line;
            });
        EXPECT_THAT(content::LinesOf(report.faults), IsEmpty());
    }
    // A failed ASSERT_TRUE leaves only Bind, not the test that called it: Init is then not reached
    // and the test runs on.
    static void Bind(AnyHolder& holder, const std::string& name) {
        const auto bundle =
            engine::Bundle::FromBytes(s_root->Read("packaged/resources/staticdata/" + name + ".brio3d.android"));
        const auto table = bundle ? bundle->Load<FileStreamHolder>(name) : nullptr;
        ASSERT_TRUE(table) << name;
        holder.Init(table->content);
    }

    static inline std::optional<engine::TestFolder> s_root;
    const engine::LogLines m_log;
};

// Collects the numbers that are a word of exactly seven characters. "f(1000016)" gives 1000016,
// while 1'000'000 is one word of nine characters and Tip1000016 begins with a letter, so neither
// counts.
std::vector<int32_t> SevenDigitNumbers(std::string_view code) {
    constexpr std::string_view Digits = "0123456789";
    constexpr std::string_view Names = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz_.'";
    std::vector<int32_t> numbers;
    for (size_t start = 0; (start = code.find_first_of(Digits, start)) != code.npos;) {
        const size_t end = std::min(code.find_first_not_of(Names, start), code.size());
        // The search stops at a digit, which may lie inside a name, so the character before it
        // decides. At 0 there is none to look at.
        const bool isWhole = start == 0 || Names.find(code[start - 1]) == Names.npos;
        const auto number = engine::ParseInt32(code.substr(start, end - start));
        if (isWhole && number && end - start == 7) {
            numbers.push_back(*number);
        }
        start = end;
    }
    return numbers;
}

} // namespace

TEST_F(SampleTables, BindWithoutAnError) {
    for (const auto& [key, holder, table] : HolderManager::AssetDict()) {
        Bind(*table, key);
    }
    for (const auto& [key, stage] : HolderManager::m_SceneHolder.GetDict()) {
        if (!stage.ConfigName.empty() && stage.ConfigName != "0") {
            // One trigger holder serves the stages in turn, so its rows must be checked before the
            // next Bind.
            Bind(HolderManager::m_TriggerHolder, stage.ConfigName);
            EXPECT_FALSE(HolderManager::m_TriggerHolder.GetDict().Empty());
        }
    }
    EXPECT_THAT(m_log.lines, IsEmpty());
}

TEST_F(SampleTables, ShowAChangedCellAfterTheNextBuild) {
    const fs::path file = *s_root / "content/tables/tips.txt";
    // The leading line break keeps the new row apart even if the file ends without one. The
    // unnamed stream closes at the end of this statement, so Build reads the finished file.
    std::ofstream(file, std::ios::app) << "\n999\t1000016\n";
    Build();
    TipsHolder tips;
    Bind(tips, "tips");
    ASSERT_TRUE(tips.GetStaticInfo(999));
    EXPECT_EQ(tips.GetStaticInfo(999)->Loadtips, 1000016);
}

// Numbers of seven digits in the game's code are ids, nearly always of texts (Texts.hpp). Mere amounts are written
// 1'000'000.
TEST_F(SampleTables, HaveEveryRowThatTheProgramNames) {
    std::vector<const AnyHolder*> tables;
    for (const auto& [key, holder, table] : HolderManager::AssetDict()) {
        Bind(*table, key);
        tables.push_back(table);
    }
    for (const auto& entry : fs::recursive_directory_iterator("game")) {
        if (!entry.is_regular_file()) {
            continue;
        }
        std::ifstream file(entry.path());
        const std::string code((std::istreambuf_iterator<char>(file)), {});
        for (const int32_t id : SevenDigitNumbers(code)) {
            // One table with this id is enough; which one is not asked.
            const auto hasIt = [&](const AnyHolder* table) { return table->Contains(id); };
            EXPECT_TRUE(std::ranges::any_of(tables, hasIt)) << entry.path() << ": " << id;
        }
    }
}
