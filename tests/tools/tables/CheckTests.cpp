#include "tools/tables/Check.hpp"

#include "game/tables/CharacterTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageTables.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>

using namespace tables;
using testing::UnorderedElementsAre;

namespace {

// A folder of tables with the columns that a test names; all others are 0.
class SmallWorld {
public:
    SmallWorld() { std::filesystem::create_directories(m_folder); }
    ~SmallWorld() { std::filesystem::remove_all(m_folder); }

    void Write(const std::string& file, const game::AnyHolder& holder,
               const std::vector<std::map<std::string, std::string>>& rows) {
        std::ofstream stream(m_folder / file);
        const Schema schema = SchemaOf(holder);
        for (const XmlData& column : schema) {
            stream << (column.index > 0 ? "\t" : "") << column.name;
        }
        for (const auto& row : rows) {
            stream << "\n";
            for (const XmlData& column : schema) {
                const auto cell = row.find(column.name);
                stream << (column.index > 0 ? "\t" : "") << (cell == row.end() ? "0" : cell->second);
            }
        }
        m_files.push_back(file);
    }

    std::vector<std::string> DanglingIds() {
        std::ranges::sort(m_files);
        content::Source source(m_folder, "", m_files, "", {});
        Faults faults;
        CheckReferences(LoadSources(source, faults), faults);
        std::vector<std::string> texts;
        for (const content::Fault& fault : faults) {
            texts.push_back(fault.file + ":" + std::to_string(fault.line) + ": " + fault.text);
        }
        return texts;
    }

private:
    const std::filesystem::path m_folder = testing::TempDir() + "/small_world";
    std::vector<std::string> m_files;
};

} // namespace

TEST(References, AreLookedUpWhereTheColumnSays) {
    SmallWorld world;
    world.Write("skill.txt", game::SkillHolder(), {{{"Key", "51"}}});
    world.Write("tech.txt", game::TechHolder(), {{{"Key", "7"}}});
    world.Write("skillup.txt", game::SkillUpHolder(),
                {{{"Key", "1"}, {"SkillType", "1"}, {"SkillId", "51"}},
                 {{"Key", "2"}, {"SkillType", "1"}, {"SkillId", "7"}}, // a passive row under an active skill
                 {{"Key", "3"}, {"SkillType", "0"}, {"SkillId", "7"}, {"KillNumScriptID", "99;4"}}});
    world.Write("script.txt", game::ScriptHolder(),
                {{{"Key", "4"}, {"TrueAction", "2005"}, {"TrueValue", "51$52"}},
                 {{"Key", "5"}, {"TrueAction", "2101"}, {"TrueValue", "-10"}, {"FalseAction", "9001"}, {"FalseValue", "2$6"}}});
    world.Write("gamestory.txt", game::SceneStoryHolder(), {{{"Key", "31"}}, {{"Key", "33"}}});
    world.Write("homenpc.txt", game::HomeNPCHolder(), {{{"Key", "1"}, {"StroyIDs", "31;33"}}});
    world.Write("monster.one.txt", game::MonsterHolder(), {{{"Key", "100"}}});
    world.Write("monster.two.txt", game::MonsterHolder(), {{{"Key", "101"}, {"Skilllist", "51;x"}}});
    world.Write("trigger.cave.txt", game::TriggerHolder(),
                {{{"Key", "1"}, {"Conditions", "6;8"}, {"ArgList", "101;2"}, {"CreateMonsterList", "100,3,1;102,3,1"}},
                 {{"Key", "2"}, {"Conditions", "8;6"}, {"ArgList", "101;2"}}});

    EXPECT_THAT(world.DanglingIds(),
                UnorderedElementsAre("skillup.txt:3: row 2, SkillId: there is no skill 7",
                                     "script.txt:2: row 4, TrueValue: there is no skill 52",
                                     "script.txt:3: row 5, FalseValue: there is no script 6",
                                     "homenpc.txt:2: row 1, StroyIDs: there is no gamestory 32",
                                     "monster.two.txt:2: row 101, Skilllist: \"51;x\" is no intlist",
                                     "trigger.cave.txt:2: row 1, CreateMonsterList: there is no monster 102",
                                     "trigger.cave.txt:3: row 2, ArgList: there is no trigger 101",
                                     "trigger.cave.txt:3: row 2, ArgList: there is no monster 2"));
}
