/*
 * Checks the shared helpers of the game: texts in the player's language, names and colours, what
 * an action plays, layers of objects, and folders on disk. The text tests fill the static text
 * holder and the language through one fixture, which empties both again afterwards. The folder
 * tests work in a folder of their own, with a file outside the data folder that must survive every
 * one of their calls.
 */
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Random.hpp"
#include "engine/scene/SceneWork.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gmock/gmock.h>

#include <filesystem>

using namespace game;
using testing::ElementsAre;

namespace {

class Texts : public testing::Test {
protected:
    // Rows of id and English text; the Chinese one is the same behind "cn ".
    static void SetTexts(const std::vector<std::pair<int32_t, std::string>>& texts) {
        std::vector<FileStreamElement> rows;
        for (const auto& [id, text] : texts) {
            FileStreamElement row;
            row.intList = {id};
            // The place in the list decides the language: the first is Chinese, the third English.
            // The empty ones stand for languages without a translation.
            row.stringList = {"cn " + text, "", text, "", "", "", ""};
            rows.push_back(row);
        }
        HolderManager::m_GUITextHolder.Init(rows);
        CGameConfig::GetInst().SetLanguageType(eLanguageType::English);
    }
    void TearDown() override {
        // Holder and language outlive a test, so they are reset here lest the next one find these
        // texts.
        HolderManager::m_GUITextHolder.Init({});
        CGameConfig::GetInst().SetLanguageType(eLanguageType::None);
    }
};

} // namespace

TEST_F(Texts, ComeInThePlayersLanguage) {
    SetTexts({{7, "a@b"}});
    // An "@" in a table is a line break, or a space if the caller wants a single line.
    EXPECT_EQ(Common::GetText(7), "a\nb");
    EXPECT_EQ(Common::GetText(7, false), "a b");
    // Neither id has a row. Joined together they are empty only if both are.
    EXPECT_EQ(Common::GetText(0) + Common::GetText(8), "");
    const std::pair<eLanguageType, const char*> languages[] = {
        {eLanguageType::SimpleChinese, "cn a\nb"},
        {eLanguageType::Korean, "a\nb"}, // not translated yet
        {eLanguageType::Arab, ""},
    };
    // The rows stay as they are; only the language changes, so a text is chosen when it is asked
    // for.
    for (const auto& [language, text] : languages) {
        CGameConfig::GetInst().SetLanguageType(language);
        EXPECT_EQ(Common::GetText(7), text);
    }
}

TEST_F(Texts, FillTheirSlotsInOrderAndTrustNoFormat) {
    SetTexts({{1, "none"}, {2, "a@%s b"}, {3, "%s-%s"}, {4, "%d %n 100% %s"}});
    // A text without a slot takes nothing in.
    EXPECT_EQ(Common::GetTextS(1, 5), "none");
    EXPECT_EQ(Common::GetTextS(2, 5), "a\n5 b");
    // With one slot filled, the next value goes to the end of the text and further ones are lost.
    EXPECT_EQ(Common::GetTextS(2, 5, "last", "dropped"), "a\n5 blast");
    // A slot without a value becomes empty.
    EXPECT_EQ(Common::GetTextS(3, "x"), "x-");
    EXPECT_EQ(Common::GetTextS(3, "%s", 2.5f), "%s-2.5"); // what is filled in is not searched again
    // Only "%s" is a slot; other percent signs stay as they are.
    EXPECT_EQ(Common::GetTextS(4, std::vector<std::string>{"y"}), "%d %n 100% y");
}

TEST_F(Texts, NameQualitiesRacesAndAttributes) {
    SetTexts({{5200007, "copper"}, {2940008, "machine"}, {2000048, "Strength"}, {2000055, "Critical"}});
    // The place in this list is the quality.
    const char* const colors[] = {"ffffff", "ffffff", "6ddb4f", "6085ff", "af5ce7",
                                  "f1c12e", "ff9914", "ff1616", "00dce6", "ffffff"};
    for (uint8_t quality = 0; quality < std::size(colors); ++quality) {
        EXPECT_EQ(Common::GetColorString(Common::GetQualityColor(quality)), colors[quality]);
    }
    EXPECT_EQ(Common::GetColorName(1), "copper");
    EXPECT_EQ(Common::GetColorName(8), "");
    EXPECT_EQ(Common::GetPhyleString(ePhyleType::Jixie), "[ffa400]machine[-]");
    EXPECT_EQ(Common::GetPhyleString(14), "");
    // The percentage form of an attribute shares the name of the plain one.
    EXPECT_EQ(Common::GetAttrString(eTechAttr::TECH_ATTR_STRENGTH_PERCENT), "Strength");
    EXPECT_EQ(Common::GetAttrString(eTechAttr::TECH_ATTR_FINAL_ATTACK_PERCENT), "");
}

TEST_F(Texts, ListWhatPassiveAttributesGive) {
    SetTexts({{2000048, "Strength"}, {2000055, "Critical"}, {2000067, "Luck"}, {2000051, "Life"}});
    FileStreamElement row;
    row.intList = {9};
    const std::vector<Column> columns = HolderManager::m_TechHolder.Columns();
    // The key stands in intList and is the first column, so the other columns are one place
    // further forward here than in Columns().
    row.intContentList.resize(columns.size() - 1);
    // Puts values where their column lies, so the order of the calls below does not matter. The
    // name has to be that of a column.
    const auto set = [&](std::string_view name, IntList values) {
        const auto found = std::ranges::find(columns, name, &Column::name);
        row.intContentList[static_cast<size_t>(found - columns.begin()) - 1].list = std::move(values);
    };
    set("Livevaluemax", {1});
    set("FinalAttackvaluemax", {2, 500});
    set("Baojilv", {2, 150});
    set("Strength", {1, 30});
    set("Luck", {1, -4});
    set("GetGold", {3, 1});
    HolderManager::m_TechHolder.Init({row});
    // The first number tells how to show the second: with 1 it is plain, with 2 it counts
    // hundredths of a percent, so 150 becomes 1.5%. A minus sign replaces the plus. An attribute
    // without a name still gets its line, while a lone number and the kind 3 give none.
    EXPECT_THAT(Common::GetTechStr(9), ElementsAre(" + 5%", "Critical + 1.5%", "Strength + 30", "Luck -4"));
    EXPECT_THAT(Common::GetTechStr(10), ElementsAre());
    // The fixture empties only the texts, so this holder is emptied by hand.
    HolderManager::m_TechHolder.Init({});
}

TEST(Actions, DrawOneSoundOfEachGroupAndOneOfTheRandomEffects) {
    // A fixed seed makes the draws the same on every run.
    engine::Random::Seed(1);
    ActionContent action;
    EXPECT_THAT(Common::GetPlayEffects(action), ElementsAre());
    EXPECT_EQ(Common::GetRandomEffect(action), 0);
    // Each string is a group of which one number is drawn; an empty group or one without a number
    // adds nothing.
    action.Sounds = {"1$2$3", "", "no number", "9"};
    action.RandomEffects = {4, 5};
    action.FixedEffects = {6, 7};
    std::set<int32_t> sounds;
    std::set<int32_t> effects;
    // A hundred draws let every choice turn up, while each single draw must keep its form: one
    // drawn at random, then the fixed ones.
    for (int i = 0; i < 100; ++i) {
        const std::vector<int32_t> drawn = Common::GetSounds(action);
        ASSERT_THAT(drawn, ElementsAre(testing::_, 9));
        sounds.insert(drawn[0]);
        const std::vector<int32_t> played = Common::GetPlayEffects(action);
        ASSERT_THAT(played, ElementsAre(testing::_, 6, 7));
        effects.insert(played[0]);
    }
    EXPECT_THAT(sounds, ElementsAre(1, 2, 3));
    EXPECT_THAT(effects, ElementsAre(4, 5));
    PlayerContent hero;
    hero.Key = 10103;
    EXPECT_EQ(Common::GetJobType(hero), 3);
}

TEST(SceneObjects, TakeALayerWithAllBelow) {
    engine::Object& root = engine::Object::Make("root");
    engine::Object& child = engine::Object::Make("child", &root);
    engine::Object& leaf = engine::Object::Make("leaf", &child);
    // The child is switched off to show that it and the leaf below it are reached all the same.
    child.SetActive(false);
    Common::SetObjectAlllayer(root, 12);
    // Three objects on layer 12 make 36.
    EXPECT_EQ(root.Layer() + child.Layer() + leaf.Layer(), 36);
    engine::SceneWork::Clear();
}

namespace {

class DataFolders : public testing::Test {
protected:
    void SetUp() override {
        engine::Folders::Set("", base / "data");
        base.Write("data/logs/old/file", "x");
        base.Write("outside/kept/file", "x");
    }
    void TearDown() override { engine::Folders::Set("", ""); }
    bool Kept() const { return std::filesystem::exists(base / "outside/kept/file"); }
    const engine::TestFolder base;
};

} // namespace

TEST_F(DataFolders, AreMadeWholeButNotForTheFileAtTheEnd) {
    // Backslashes part folders too. The dot in "a.b" does not make it a file: only the last name
    // is left out.
    Common::CreatePath((base / "data").string() + "\\a.b\\c\\file.txt");
    EXPECT_TRUE(std::filesystem::is_directory(base / "data/a.b/c"));
    EXPECT_FALSE(std::filesystem::exists(base / "data/a.b/c/file.txt"));
}

TEST_F(DataFolders, AreClearedOnlyBelowThePlayersData) {
    std::filesystem::create_directory_symlink(base / "outside", base / "data/link");
    // This link lies inside a folder that is cleared later; following it would delete the file
    // outside.
    std::filesystem::create_directory_symlink(base / "outside", base / "data/logs/link");
    // Refused are the data folder itself however it is written, whatever lies outside it, even
    // when reached through ".." or a link, and a neighbour whose name merely begins the same.
    const std::string refused[] = {"",
                                   "/",
                                   ".",
                                   base / "data",
                                   base / "data/",
                                   base / "data/logs/..",
                                   base / "outside",
                                   base / "data/../outside/kept",
                                   base / "data/link/kept",
                                   (base / "data").string() + "-other"};
    for (const std::string& path : refused) {
        EXPECT_FALSE(Common::ClearDirectory(path)) << path;
    }
    EXPECT_TRUE(Common::ClearDirectory(base / "data/logs/"));
    EXPECT_FALSE(std::filesystem::exists(base / "data/logs"));
    // A folder that is already gone counts as cleared.
    EXPECT_TRUE(Common::ClearDirectory(base / "data/logs"));
    // A link may itself be removed, but what it points to must stay, as the last check shows.
    EXPECT_TRUE(Common::ClearDirectory(base / "data/link"));
    EXPECT_TRUE(Kept());
}
