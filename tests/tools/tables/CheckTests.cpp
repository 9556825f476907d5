/*
 * Gives small tables with planted mistakes to the table checks and compares the faults that they
 * report. SmallWorld writes tables from the few cells that a test names, lists them as a source,
 * runs a check over them and returns the faults as lines. Good rows stand beside the bad ones, so
 * that a check which names too much fails too. The tests of references, skills and promises
 * compare complete lists; the others look for single faults.
 */
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "tools/tables/Check.hpp"

#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/tools/content/FaultLines.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

using namespace tables;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;
using testing::UnorderedElementsAre;

namespace {

// A folder of tables with the columns that a test names; all others are 0, and an id 1.
class SmallWorld {
public:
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
                const char* const otherwise = column.index > 0 ? "0" : "1";
                stream << (column.index > 0 ? "\t" : "") << (cell == row.end() ? otherwise : cell->second);
            }
        }
        m_files.push_back(file);
    }

    // The file lies in the folder but is not listed in m_files, so it is not loaded as a table.
    void Write(const std::string& file, const std::string& text) { m_folder.Write(file, text); }

    // What the check says of the tables: "file:line: text".
    std::vector<std::string> Check(void (*check)(const std::vector<SourceTable>&, Faults&)) {
        // Loading and checking report into one list, so a test sees the faults of both.
        Faults faults;
        content::Source source = GetSource();
        check(LoadSources(source, faults), faults);
        return content::LinesOf(faults);
    }
    std::vector<std::string> CheckNames() {
        Faults faults;
        content::Source source = GetSource();
        // The member hides the free function of the same name, so the call has to name the
        // namespace.
        tables::CheckNames(LoadSources(source, faults), source, faults);
        return content::LinesOf(faults);
    }
    content::Source GetSource() {
        std::ranges::sort(m_files);
        return {m_folder.path, "", m_files, "", {}};
    }

private:
    const engine::TestFolder m_folder;
    std::vector<std::string> m_files;
};

// A .glb file with a clip and nothing that it moves.
std::string MakeModel(const std::string& clip) {
    const std::string json = "{\"animations\": [{\"name\": \"" + clip + "\"}]}";
    std::string file = "glTF";
    // Each number goes out as one byte and three zeros, lowest byte first, so it must stay below
    // 256. The 20 bytes are 12 for the first three words and 8 for the size and kind of the text.
    // With attack1 the text has 37 bytes and the file 57.
    for (const size_t number : {size_t{2}, json.size() + 20, json.size()}) {
        file += {static_cast<char>(number), 0, 0, 0};
    }
    return file + "JSON" + json;
}

} // namespace

TEST(References, AreLookedUpWhereTheColumnSays) {
    SmallWorld world;
    world.Write("skill.txt", game::SkillHolder(), {{{"Key", "51"}}});
    world.Write("tech.txt", game::TechHolder(), {{{"Key", "7"}}});
    // SkillType decides the table: with 1 SkillId is a skill, with 0 a row of tech.txt. Only
    // tech.txt has a 7, so row 2 is wrong and row 3 right. In 99;4 the second number is the
    // script; 99 raises no fault.
    world.Write("skillup.txt", game::SkillUpHolder(),
                {{{"Key", "1"}, {"SkillType", "1"}, {"SkillId", "51"}},
                 {{"Key", "2"}, {"SkillType", "1"}, {"SkillId", "7"}}, // a passive row under an active skill
                 {{"Key", "3"}, {"SkillType", "0"}, {"SkillId", "7"}, {"KillNumScriptID", "99;4"}}});
    // The action decides what its value means: 2005 wants skill 52, which is missing, and -10 for
    // 2101 is no id. In 2$7 for 9001 only the 7 is a script, since no fault is expected for the 2.
    world.Write("script.txt", game::ScriptHolder(),
                {{{"Key", "4"}, {"TrueAction", "2005"}, {"TrueValue", "51$52"}},
                 {{"Key", "5"}, {"TrueAction", "2101"}, {"TrueValue", "-10"}},
                 {{"Key", "6"}, {"FalseAction", "9001"}, {"FalseValue", "2$7"}}});
    world.Write("gamestory.txt", game::SceneStoryHolder(), {{{"Key", "31"}}, {{"Key", "33"}}});
    // The two numbers are the first and the last story and mean those between them too, so 32 is
    // missed though no cell names it.
    world.Write("homenpc.txt", game::HomeNPCHolder(), {{{"Key", "1"}, {"StroyIDs", "31;33"}}});
    world.Write("monster.one.txt", game::MonsterHolder(), {{{"Key", "100"}}});
    // Both monster files make one table, so the second 100 is a duplicate and is named where it
    // comes later.
    world.Write("monster.two.txt", game::MonsterHolder(), {{{"Key", "101"}, {"Skilllist", "51;x"}}, {{"Key", "100"}}});
    // Conditions and ArgList go together by their place: 6 takes a monster, 8 a trigger of the
    // same file. Row 1 asks for monster 101 and trigger 2, which are there. Row 2 turns the
    // conditions round and asks for trigger 101 and monster 2, which are not.
    world.Write("trigger.cave.txt", game::TriggerHolder(),
                {{{"Key", "1"}, {"Conditions", "6;8"}, {"ArgList", "101;2"}, {"CreateMonsterList", "100,3,1;102,3,1"}},
                 {{"Key", "2"}, {"Conditions", "8;6"}, {"ArgList", "101;2"}}});
    world.Write("trigger.hall.txt", game::TriggerHolder(), {{{"Key", "101"}}}); // another stage's

    EXPECT_THAT(world.Check(&CheckReferences),
                UnorderedElementsAre("skillup.txt:3: row 2, SkillId: there is no skill 7",
                                     "script.txt:2: row 4, TrueValue: there is no skill 52",
                                     "script.txt:4: row 6, FalseValue: there is no script 7",
                                     "homenpc.txt:2: row 1, StroyIDs: there is no gamestory 32",
                                     "monster.two.txt:2: row 101, Skilllist: \"51;x\" is no intlist, as 1;2",
                                     "monster.two.txt:3: row 100, Key: another row has this id",
                                     "trigger.cave.txt:2: row 1, CreateMonsterList: there is no monster 102",
                                     "trigger.cave.txt:3: row 2, ArgList: there is no trigger 101",
                                     "trigger.cave.txt:3: row 2, ArgList: there is no monster 2"));
}

TEST(Expectations, NameWhatTheProgramWouldStumbleOver) {
    SmallWorld world;
    world.Write("sound.txt", game::AudioHolder(), {{{"Key", "801"}}});
    world.Write("panel.txt", game::PanelHolder(), {{{"Key", "1"}, {"PanelName", "panel_ui_home"}}});
    // A single story has to be written as 4;4, as in row 1; the lone 4 in row 3 is a fault.
    world.Write("homenpc.txt", game::HomeNPCHolder(),
                {{{"Key", "1"}, {"UiName", "panel_ui_home"}, {"StroyIDs", "4;4"}},
                 {{"Key", "2"}, {"UiName", "panel_ui_attic"}},
                 {{"Key", "3"}, {"UiName", "panel_ui_home"}, {"StroyIDs", "4"}}});
    // The second number of Mode is the quality. For 6 there is a mission with condition 4; for 7
    // only one with condition 1, which is ClearMode and does not count.
    world.Write("mission.txt", game::MissionHolder(),
                {{{"Key", "1"}, {"Mode", "1;6"}, {"CompleteCondition", "4"}},
                 {{"Key", "2"}, {"Mode", "1;7"}, {"CompleteCondition", "1"}}});
    // Cards 1 and 2 share group 5 and cannot be dealt together, so three cards are not enough for
    // a deal of three. In EffectArgs -5 is allowed, while 5 would lift health above its whole.
    world.Write("tarot.txt", game::TarotHolder(),
                {{{"Key", "1"}, {"CardGroup", "5"}, {"EffectType", "101"}, {"EffectArgs", "2,-5"}},
                 {{"Key", "2"}, {"CardGroup", "5"}, {"EffectType", "101"}, {"EffectArgs", "2,5"}},
                 {{"Key", "3"}, {"CardGroup", "100"}}});
    // Text 1 has two slots. Jewel 7 fills both, jewel 8 only one and achieve 1 none.
    world.Write(
        "guitext.txt", game::GUITextHolder(),
        {{{"Key", "1"}, {"SimpleChinese", "%s + %s"}, {"English", "%s + %s"}}, {{"Key", "2"}, {"English", ""}}});
    world.Write(
        "jewel.txt", game::JewelHolder(),
        {{{"Key", "7"}, {"Describe", "1"}, {"DesArg", "5;6"}}, {{"Key", "8"}, {"Describe", "1"}, {"DesArg", "5"}}});
    world.Write("achieve.txt", game::AchieveHolder(), {{{"Key", "1"}, {"Describe", "1"}}});
    world.Write("equip.txt", game::EquipHolder(), {{{"Key", "31000001"}}, {{"Key", "51000001"}}});
    world.Write("map.txt", game::SceneHolder(), {{{"Key", "1000"}, {"ConfigName", "cave"}}});
    world.Write("trigger.hall.txt", game::TriggerHolder(),
                {{{"Key", "1"}, {"CreateMonsterList", "7,2,1"}}, {{"Key", "2"}, {"CreateMonsterList", "7,2"}}});
    // Both events have condition 1 at 5000. Monster 6 has one of them and is right; monster 7 has
    // both, and the second would not happen.
    world.Write("aiex.txt", game::ExtraAIHolder(),
                {{{"Key", "1"}, {"Condition", "1"}, {"Arg", "5000"}, {"EventType", "5"}, {"EventArg", "2"}},
                 {{"Key", "2"}, {"Condition", "1"}, {"Arg", "5000"}, {"EventType", "8"}}});
    world.Write(
        "monster.txt", game::MonsterHolder(),
        {{{"Key", "6"}, {"Defence", "2;1"}, {"AIex", "1"}}, {{"Key", "7"}, {"Defence", "2;1"}, {"AIex", "1;2"}}});

    const std::vector<std::string> faults = world.Check(&CheckExpectations);
    for (const char* const fault : {
             "item.txt:0: the table has no source",
             "sound.txt:0: the program needs the row 803",
             "panel.txt:0: the program needs a row for panel_ui_battle",
             "homenpc.txt:3: row 2, UiName: there is no screen panel_ui_attic",
             "homenpc.txt:4: row 3, StroyIDs: takes the first and the last story, also where they are the same",
             "achieve.txt:2: row 1, Describe: 0 arguments for the slots of text 1",
             "equip.txt:3: row 51000001, Key: ids of this table go from 30000000 to 39999999",
             "mission.txt:0: there is no mission, other than ClearMode, for quality 7",
             "tarot.txt:0: there are no three cards that may be dealt together",
             "tarot.txt:3: row 2, EffectArgs: enemies cannot begin with more than all their health",
             "guitext.txt:3: row 2, English: the text is empty",
             "jewel.txt:3: row 8, DesArg: 1 arguments for the slots of text 1",
             "map.txt:2: row 1000, ConfigName: there is no trigger.cave.txt",
             "trigger.hall.txt:3: row 2, CreateMonsterList: takes monster, count and level",
             "trigger.hall.txt:3: row 2, Conditions: monsters call for this one: it waits for nothing else",
             "monster.txt:3: row 7, AIex: of two events at the same health only the first happens: 2",
         }) {
        EXPECT_THAT(faults, Contains(fault));
    }
    // These pieces belong to good rows and cells, so they must not turn up in the text of a fault.
    for (const char* const good : {"row 801", "panel_ui_home", "homenpc.txt:2", "ClearMode, for quality 6",
                                   "equip.txt:2", "jewel.txt:2", "tarot.txt:2", "hall.txt:2", "monster.txt:2"}) {
        EXPECT_THAT(faults, Not(Contains(HasSubstr(good))));
    }
}

TEST(Expectations, NameWhatBreaksTheWordOfASkill) {
    SmallWorld world;
    // Buff 1 has BuffType 0 and buff 2 has 1. The stage below uses both, and only buff 1 is wrong
    // for it.
    world.Write("buff.txt", game::BuffHolder(),
                {{{"Key", "1"}, {"Period", "2"}},
                 {{"Key", "2"}, {"Period", "2"}, {"BuffType", "1"}},
                 {{"Key", "3"}, {"AttrID", "7"}, {"MagicShield", "3;5000"}}});
    world.Write("map.txt", game::SceneHolder(), {{{"Key", "6"}, {"MapBuff", "1"}, {"AvatarBuff", "2"}}});
    // The skill asks for 9, but its row 3 in skillup.txt begins with a cost of 6.
    world.Write("skill.txt", game::SkillHolder(),
                {{{"Key", "51"}, {"AttrID", "7"}, {"CostType", "2"}, {"CostValue", "9"}}});
    // ScriptOdds grow with the level and end at 10000. Row 1 starts there, so its levels change
    // nothing, while 100 in row 2 has room to grow. 400 * 25 = 10000, so a MaxLevel of 25 is right
    // and 26 is one too many.
    world.Write("skillup.txt", game::SkillUpHolder(),
                {{{"Key", "1"}, {"SkillMostLevel", "9"}, {"ScriptOdds", "10000"}},
                 {{"Key", "2"}, {"SkillMostLevel", "9"}, {"ScriptOdds", "100"}},
                 {{"Key", "3"}, {"SkillMostLevel", "9"}, {"SkillType", "1"}, {"SkillId", "51"}, {"CostValue", "6;1"}},
                 {{"Key", "900001"}, {"SkillMostLevel", "9"}, {"ScriptOdds", "400"}, {"MaxLevel", "25"}},
                 {{"Key", "900002"}, {"SkillMostLevel", "9"}, {"ScriptOdds", "400"}, {"MaxLevel", "26"}}});

    std::vector<std::string> faults = world.Check(&CheckExpectations);
    // Drops faults that name no row, such as those for tables without a source, so that the list
    // below can be complete.
    std::erase_if(faults, [](const std::string& fault) { return fault.find(": row ") == fault.npos; });
    EXPECT_THAT(faults, UnorderedElementsAre(
                            "map.txt:2: row 6, MapBuff: buff 1 works only once here, as its BuffType is not 1",
                            "buff.txt:4: row 3, AttrID: counts once for each blow that the shield still takes",
                            "skill.txt:2: row 51, CostValue: asks for more energy than it costs at first",
                            "skillup.txt:2: row 1, SkillMostLevel: nothing grows with the levels of this skill",
                            "skillup.txt:6: row 900002, MaxLevel: from level 25 on nothing grows"));
}

TEST(Promises, AreNamedWhenTheyWouldNotComeTrue) {
    SmallWorld world;
    // The middle number is the odds out of 1000000. Neither 800000 nor 900000 makes a thing
    // certain, so row 1 may give nothing; row 2 has one thing that is certain.
    world.Write("dropitem.txt", game::DropItemHolder(),
                {{{"Key", "1"}, {"ProtectDrop", "71,800000,5;72,900000,1"}},
                 {{"Key", "2"}, {"ProtectDrop", "71,1000000,5"}},
                 {{"Key", "3"}, {"MapDrop", "81,5000"}}});
    // The odds after each ~ must make 10000 together: row 73 has 5000 + 4000 = 9000, row 74 has it
    // all in one.
    world.Write("item.txt", game::ItemHolder(),
                {{{"Key", "71"}, {"ScriptID", "9"}, {"ScriptArg", "1"}},
                 {{"Key", "72"}, {"ScriptID", "9"}, {"ScriptArg", "2"}},
                 {{"Key", "73"}, {"ScriptID", "26"}, {"ScriptArg", "401~5000$402~4000"}},
                 {{"Key", "74"}, {"ScriptID", "26"}, {"ScriptArg", "401~10000"}}});
    world.Write("randomevent.txt", game::RandomEventHolder(),
                {{{"Key", "1"}, {"odds", "6000"}}, {{"Key", "2"}, {"odds", "3000"}}});
    // The story follows NextStory and not the ids: 1001, 1004, 1002, 1003, and 0 ends it.
    world.Write("mainstory.txt", game::MainStoryHolder(),
                {{{"Key", "1001"}, {"NextStory", "1004"}},
                 {{"Key", "1002"}, {"NextStory", "1003"}},
                 {{"Key", "1003"}, {"NextStory", "0"}},
                 {{"Key", "1004"}, {"NextStory", "1002"}}});
    // Arg holds pairs of a first and a last id. 1003 to 9999 takes in 1004 but not 1002, so along
    // the story the feature opens, closes and opens again at 1003. Row 2 leaves 1004 out and so
    // opens only once.
    world.Write("open.txt", game::OpenHolder(),
                {{{"Key", "1"}, {"Condition", "4"}, {"Arg", "1003;9999"}},
                 {{"Key", "2"}, {"Condition", "4"}, {"Arg", "1003;1003;1005;9999"}}});
    world.Write("challenge.txt", game::ChallengeHolder(),
                {{{"Key", "1"}, {"BattleType", "6"}, {"Phyple", "4"}, {"MapID", "11"}, {"FirstAward", "71,5;72"}}});
    world.Write("map.txt", game::SceneHolder(),
                {{{"Key", "11"}, {"ConfigName", "trail"}, {"WinCondition", "2"}, {"WinArg", "4"}},
                 {{"Key", "12"}, {"ConfigName", "trail"}, {"WinCondition", "2"}, {"WinArg", "5"}}});
    // Two monsters in each of two areas make 4. Stage 11 wants 4 and can be won; stage 12 wants 5.
    world.Write("trigger.trail.txt", game::TriggerHolder(),
                {{{"Key", "1"}, {"CreateMonsterList", "21,2,1"}, {"MonsterAreas", "gate;bridge"}, {"Num", "1"}},
                 {{"Key", "2"}}});
    world.Write("monster.txt", game::MonsterHolder(), {{{"Key", "21"}, {"DropList", "3"}}, {{"Key", "0"}}});
    // Item 81 is in dropitem row 3, the DropList of monster 21, which the trail creates; nothing
    // here drops 82. Row 3 asks for 82 too but has a Place, and is not named.
    world.Write("collect.txt", game::CollectHolder(),
                {{{"Key", "1"}, {"Race", "4"}, {"ItemID", "81"}},
                 {{"Key", "2"}, {"Race", "4"}, {"ItemID", "82"}},
                 {{"Key", "3"}, {"Race", "4"}, {"ItemID", "82"}, {"Place", "9"}}});
    // Skillup 6 leads to this row, which gives 12 and, from 250, 2.5%. Luck gives nothing and
    // needs no argument. A jewel's DesArg must say the same, so 12;2.5% is right and 12;2% wrong.
    world.Write("tech.txt", game::TechHolder(),
                {{{"Key", "5"}, {"Strength", "1;12"}, {"Luck", "0;0"}, {"Attackvaluemax", "2;250"}}});
    world.Write("skillup.txt", game::SkillUpHolder(), {{{"Key", "6"}, {"SkillId", "5"}}});
    world.Write("jewel.txt", game::JewelHolder(),
                {{{"Key", "1"}, {"DesArg", "12;2.5%"}, {"SkillupId", "6"}},
                 {{"Key", "2"}, {"DesArg", "12;2%"}, {"SkillupId", "6"}}});

    EXPECT_THAT(world.Check(&CheckPromises),
                UnorderedElementsAre(
                    "monster.txt:3: a row needs an id", "map.txt:3: row 12, WinArg: only 4 enemies come",
                    "challenge.txt:2: row 1, FirstAward: does not say how many of 72",
                    "dropitem.txt:2: row 1, ProtectDrop: the box may be empty: one thing needs odds of 1000000",
                    "item.txt:4: row 73, ScriptArg: with bad luck nobody comes: the odds make less than 10000",
                    "randomevent.txt:3: row 2, odds: all odds make 9000 and not 10000",
                    "open.txt:2: row 1, Arg: closes at step 1002 of the story and opens again at 1003",
                    "collect.txt:3: row 2, Place: item 82 is not found in the lands of race 4",
                    "jewel.txt:3: row 2, DesArg: skill 6 gives 2.5%"));
}

TEST(Typos, AreNamedWithWhatWouldBeRight) {
    using Row = std::map<std::string, std::string>;
    // The cases hold references to these holders, so they must live as long as the list.
    const game::TriggerHolder triggers;
    const game::ScriptHolder scripts;
    const game::SkillHolder skills;
    const game::SceneHolder stages;
    const game::ActionHolder actions;
    const game::ItemHolder items;
    const game::HomeNPCHolder people;
    const game::MonsterModelHolder bodies;
    const game::OpenHolder features;
    // A fault offers a similar name where there is one, as spawn1 for spwan1 or 2007 for 2070;
    // zone1 is like nothing and gets no offer. For a value of the wrong form the fault tells the
    // form that the deciding column asks for.
    const struct {
        const char* file;
        const game::AnyHolder& holder;
        Row row;
        const char* fault;
    } cases[] = {
        {"trigger.cave.txt", triggers, {{"MonsterAreas", "spwan1"}}, "hall has no point spwan1; do you mean spawn1?"},
        {"trigger.cave.txt", triggers, {{"Conditions", "1"}, {"ArgList", "zone1,Avatar"}}, "hall has no point zone1"},
        {"trigger.cave.txt",
         triggers,
         {{"Conditions", "1"}, {"ArgList", "spawn1,Avtar"}},
         "ArgList: takes region's name,Avatar or ProtectNpc where Conditions is 1"},
        {"script.txt", scripts, {{"TrueAction", "2070"}}, "TrueAction: there is no 2070; do you mean 2007?"},
        {"script.txt",
         scripts,
         {{"TrueAction", "2004"}, {"TrueValue", "20302"}},
         "TrueValue: takes monster$seconds where TrueAction is 2004"},
        {"skill.txt", skills, {{"MouseAction", "5"}}, "MouseAction: there is no 5: 0 None, 1 CanTurn, 2 CanMove"},
        {"skill.txt",
         skills,
         {{"SkillRange", "1"}, {"RangeArgs", "90"}},
         "RangeArgs: takes full angle;distance where SkillRange is 1"},
        {"map.txt",
         stages,
         {{"WinCondition", "4"}, {"WinArg", "60;2"}},
         "WinArg: takes seconds where WinCondition is 4"},
        {"action.txt", actions, {{"ActionName", "atack1"}}, "nobody has a clip atack1; do you mean attack1?"},
        {"homenpc.txt",
         people,
         {{"AnimatorPath", "resources/npc/wolf_ctrl.x"}, {"EventAction", "win"}},
         "EventAction: wolf_ctrl has no clip win"},
        {"monstermodel.txt", bodies, {{"AniPath", "resources/npc/wolf_ctrl.x"}}, "AniPath: wolf_ctrl has no clip run"},
        {"item.txt", items, {{"m_icon", "aex"}}, "m_icon: there is no picture aex; do you mean axe?"},
        {"open.txt",
         features,
         {{"HomeButton", "(Button)bagg"}},
         "has no widget (Button)bagg; do you mean (Button)bag?"},
    };
    for (const auto& [file, holder, row, fault] : cases) {
        SmallWorld world;
        // These rules turn sources into the names that tables use: models/wolf.glb stands for
        // resources/npc/wolf_ctrl.x. Nothing is built here, so an empty file will do where only
        // its name counts.
        world.Write("places.txt", "icons/* text resources/uiresources/texture/itemicon/*.tex\n"
                                  "models/* text resources/npc/*_ctrl.x\n"
                                  "scenes/* text resources/scenes/scene/*.scene\n"
                                  "screens/* text resources/uiresources/panel/*.x\n");
        world.Write("icons/axe.svg", "");
        // The wolf has this one clip, so win and run are missing, and attack1 is what atack1 comes
        // close to.
        world.Write("models/wolf.glb", MakeModel("attack1"));
        world.Write("scenes/hall", "{\"points\": {\"spawn1\": {}}}");
        world.Write("screens/pieces.txt", "");
        world.Write("screens/panel_ui_home.txt", "screen\n  Button bag plain\n");
        // Leads from a trigger to its points: trigger.cave.txt belongs to the stage with
        // ConfigName cave, whose MapInfo 3 has the path hall, and hall has only spawn1.
        world.Write("mapinfo.txt", game::SceneInfoHolder(), {{{"Key", "3"}, {"Path", "hall"}}});
        // The case for map.txt writes that table itself; a second Write would list it twice.
        if (std::string_view(file) != "map.txt") {
            world.Write("map.txt", stages, {{{"Key", "1"}, {"ConfigName", "cave"}, {"MapInfo", "3"}}});
        }
        world.Write(file, holder, {row});
        std::vector<std::string> faults = world.Check(&CheckValues);
        std::ranges::copy(world.CheckNames(), std::back_inserter(faults));
        EXPECT_THAT(faults, Contains(AllOf(StartsWith(engine::Concat(file, ":2: row 1, ")), HasSubstr(fault))));
    }
}
