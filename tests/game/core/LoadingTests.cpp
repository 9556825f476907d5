/*
 * Checks what is loaded ahead of play and how the game moves on once it is there: preloads of
 * skills, avatars and monsters, the first loading, jumps between game states, and shaders and
 * materials found by name. The preload tests fill the static tables of HolderManager with a few
 * rows, call CLoadingCommon and collect the paths that were reported as missing. The other tests
 * replace callbacks of corePort and drive CLoadingManager by hand, calling Update and Pump in
 * turn. Tables, callbacks and managers are shared by the whole process, so what one test leaves in
 * them can reach the next.
 */
#include "game/core/loading/CClientInitLoading.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/core/shaders/ShaderConfigManager.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "tests/game/core/PackagedFiles.hpp"

#include <gmock/gmock.h>

#include <variant>

using namespace game;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

using Cell = std::variant<int32_t, std::string, IntList, StringList>;

// Replaces the table. The first cell is the id; columns that a row does not name are empty.
template <class Holder>
void SetRows(Holder& holder, const std::vector<std::vector<std::pair<std::string, Cell>>>& rows) {
    const std::vector<Column> columns = holder.Columns();
    std::vector<FileStreamElement> elements;
    for (const auto& cells : rows) {
        FileStreamElement& row = elements.emplace_back();
        const size_t enough = columns.size();
        // A row has one list for each type of cell. The number of all columns is always enough,
        // since a cell's place counts just the columns of its own type.
        row.boolList.resize(enough);
        row.byteList.resize(enough);
        row.intList.resize(enough);
        row.floatList.resize(enough);
        row.stringList.resize(enough);
        row.stringContentList.resize(enough);
        row.intContentList.resize(enough);
        row.floatContentList.resize(enough);
        row.vector2List.resize(enough);
        row.vector3List.resize(enough);
        for (const auto& [name, value] : cells) {
            const auto column = std::ranges::find(columns, name, &Column::name);
            // A failed assertion leaves this function only: the table keeps its former rows and
            // the test goes on.
            ASSERT_NE(column, columns.end()) << name;
            // The place of a cell is the number of columns of the same type before it. With
            // columns Int, String, Int the last one is intList[1], not intList[2].
            const auto place = static_cast<size_t>(std::count_if(
                columns.begin(), column, [&](const Column& before) { return before.type == column->type; }));
            if (column->type == ColumnType::Byte) {
                row.byteList[place] = static_cast<uint8_t>(std::get<int32_t>(value));
            } else if (column->type == ColumnType::Int) {
                row.intList[place] = std::get<int32_t>(value);
            } else if (column->type == ColumnType::String) {
                row.stringList[place] = std::get<std::string>(value);
            } else if (column->type == ColumnType::IntList) {
                row.intContentList[place].list = std::get<IntList>(value);
            } else {
                // All remaining column types land here, so their cell must hold a StringList;
                // std::get throws for anything else.
                row.stringContentList[place].list = std::get<StringList>(value);
            }
        }
    }
    holder.Init(elements);
}

// There are no files: every path that was asked for is reported as missing.
class Preloads : public PackagedFiles {
protected:
    Preloads() {
        SetRows(HolderManager::m_ParticleHolder, {{{"Key", 1}, {"Path", "slash"}}, {{"Key", 2}, {"Path", "blood"}}});
        SetRows(HolderManager::m_AudioHolder, {{{"Key", 1}, {"Path", "hit"}}});
        // Action 1 leads to the particle "slash" and the sound "hit". Action 2 has nothing of its
        // own but names action 3 in its third argument, which leads to "blood".
        SetRows(HolderManager::m_ActionHolder,
                {
                    {{"Key", 1}, {"FixedEffects", IntList{1}}, {"Sounds", StringList{"1"}}},
                    {{"Key", 2}, {"ExtraArgs", StringList{"0", "0", "3"}}},
                    {{"Key", 3}, {"FixedEffects", IntList{2}}},
                });
        // 1 → 2 → 3 → 1, and 4 follows itself.
        SetRows(HolderManager::m_SkillHolder, {
                                                  {{"Key", 1}, {"NextSkill", IntList{2}}},
                                                  {{"Key", 2}, {"NextSkill", IntList{3}}},
                                                  {{"Key", 3}, {"NextSkill", IntList{1}}, {"AttackID", 1}},
                                                  {{"Key", 4}, {"NextSkill", IntList{4}}, {"DefenceID", 2}},
                                              });
        SetRows(HolderManager::m_EquipModelHolder, {{{"Key", 1}, {"ModelPath", StringList{"claw", "0"}}}});
        SetRows(HolderManager::m_EquipHolder, {{{"Key", 1}, {"ModelLoaderKey", 1}}});
        // The player reaches the other tables by several ways: a skill, the action for dying, and
        // a weapon, whose row in the equipment table names the model "claw".
        SetRows(HolderManager::m_PlayerHolder,
                {{{"Key", 1}, {"ModelPath", "hero_model"}, {"NormalSkill", 1}, {"m_DeadActID", 3}, {"Weapon", 1}}});
    }
    ~Preloads() override {
        // The tables outlive the fixture. The list also holds those that only the monster test
        // fills, so that no test starts with rows of another.
        for (AnyHolder* const table : std::initializer_list<AnyHolder*>{
                 &HolderManager::m_ParticleHolder, &HolderManager::m_AudioHolder, &HolderManager::m_ActionHolder,
                 &HolderManager::m_SkillHolder, &HolderManager::m_EquipModelHolder, &HolderManager::m_EquipHolder,
                 &HolderManager::m_PlayerHolder, &HolderManager::m_MonsterModelHolder, &HolderManager::m_MonsterHolder,
                 &HolderManager::m_ExtraAIHolder}) {
            table->Init({});
        }
    }

    static std::vector<std::string> Asked() {
        std::vector<std::string> paths;
        // Refers to the local list, so it must be replaced before this function returns.
        corePort.ClientMain.AddDownLoadError = [&](const std::string& url) {
            paths.push_back(std::filesystem::path(url).stem()); // without ".android"
        };
        // Failures are reported while the requests are being worked on, so the list is complete
        // only when all of them are answered.
        PumpUntilAllIsAnswered();
        corePort.ClientMain.AddDownLoadError = [](const std::string&) {};
        return paths;
    }
};

} // namespace

TEST_F(Preloads, FollowSkillsRoundTheirCircles) {
    // The walk goes 1, 2, 3 and ends where it would come back to 1. Only skill 3 has an action,
    // and its two files are asked for once.
    CLoadingCommon::PreloadSkill(1);
    EXPECT_THAT(Asked(), ElementsAre("slash", "hit"));
    CLoadingCommon::PreloadSkill(4); // an action may name another one as its third argument
    EXPECT_THAT(Asked(), ElementsAre("blood"));
    // Without the full preload only the controller and the weapon are asked for. The controller's
    // name is made from the model's: "hero_model" becomes "hero_ctrl". The "0" beside "claw"
    // stands for no model.
    CLoadingCommon::PreloadAvatar(1, false);
    EXPECT_THAT(Asked(), ElementsAre("hero_ctrl", "claw"));
    CLoadingCommon::PreloadAvatar(1, true);
    // The full preload adds the model, the files of the normal skill, and "blood" from the action
    // for dying.
    EXPECT_THAT(Asked(), ElementsAre("hero_ctrl", "hero_model", "slash", "hit", "blood", "claw"));
    // There is no player 2, and a missing row asks for nothing.
    CLoadingCommon::PreloadAvatar(2, true);
    EXPECT_THAT(Asked(), ElementsAre());
}

TEST_F(Preloads, FollowMonstersThatChangeIntoEachOther) {
    SetRows(HolderManager::m_MonsterModelHolder, {{{"Key", 1}, {"Path", "wolf_model"}, {"AniPath", "wolf_ctrl"}},
                                                  {{"Key", 2}, {"Path", "man_model"}, {"AniPath", "man_ctrl"}},
                                                  {{"Key", 3}, {"Path", "bat_model"}, {"AniPath", "bat_ctrl"}}});
    // Monster 1 changes into 2 by event 2, monster 2 into 3 by event 3, and event 1 leads from
    // both 2 and 3 back to 1. Monster 4 names model 9, which has no row.
    SetRows(HolderManager::m_MonsterHolder,
            {{{"Key", 1}, {"ModelLoaderKey", 1}, {"AIex", IntList{2, 9}}, {"WeaponID", 1}},
             {{"Key", 2}, {"ModelLoaderKey", 2}, {"AIex", IntList{3, 1}}, {"Skilllist", IntList{1}}},
             {{"Key", 3}, {"ModelLoaderKey", 3}, {"AIex", IntList{1}}},
             {{"Key", 4}, {"ModelLoaderKey", 9}}});
    const int32_t change = eExtraAIEvent::Shapeshift;
    // The number before the tilde is the monster to change into.
    SetRows(HolderManager::m_ExtraAIHolder, {{{"Key", 1}, {"EventType", change}, {"EventArg", "1~0"}},
                                             {{"Key", 2}, {"EventType", change}, {"EventArg", "2~0"}},
                                             {{"Key", 3}, {"EventType", change}, {"EventArg", "3~0"}},
                                             {{"Key", 9}, {"EventType", 1}, {"EventArg", "4~0"}}});
    CLoadingCommon::PreloadMonster(1);
    // Each monster of the circle adds its model and controller once; "claw" is the weapon of
    // monster 1, and "slash" and "hit" come from the skill of monster 2. The order is left open.
    EXPECT_THAT(Asked(), UnorderedElementsAre("wolf_model", "wolf_ctrl", "claw", "man_model", "man_ctrl", "slash",
                                              "hit", "bat_model", "bat_ctrl"));
    CLoadingCommon::PreloadMonster(4);
    EXPECT_THAT(Asked(), ElementsAre());
}

using Start = PackagedFiles;

TEST_F(Start, GoesOnWhenTheTablesAndTheSplashAreDone) {
    std::vector<std::string> steps;
    corePort.ClientMain.SetGameState = [&](eGameState state) {
        steps.push_back(state == eGameState::Login ? "login" : "?");
        CLoadingManager::GetInst().Release(); // as on leaving the loading picture, here in the middle of its update
    };
    corePort.HUDTextMediator.PreloadUI = [&] { steps.push_back("texts"); };
    corePort.TouchEffect2.Init = [&] { steps.push_back("touch"); };
    corePort.AvatarDataManager.LoadForverData = [&] { steps.push_back("data"); };
    // The splash may end before the tables are loaded or after them; whichever is last must set
    // off the same steps.
    for (const bool splashFirst : {true, false}) {
        steps.clear();
        CClientInitLoading loading;
        loading.StartLoading();
        EXPECT_EQ(LoadHelp::ConnectNum, 5);
        // Belongs to the loading because it is asked for between StartLoading and EndLoading. Its
        // file does not exist, and that failure must not hold up the start.
        LoadHelp::LoadObject("", "resources/staticdata/missing.brio3d", LoadPriority::High, nullptr);
        loading.EndLoading();
        if (splashFirst) {
            loading.SplashCompleted();
        }
        for (int i = 0; i < 12; ++i) {
            // Checked before each update: as long as a file is on its way, nothing may have gone
            // on, even if the splash is over.
            EXPECT_THAT(steps, ElementsAre());
            CLoadingManager::GetInst().Update();
            if (LoadHelp::IsSomethingInLoading()) {
                Pump();
            } else {
                break;
            }
        }
        // Gives the manager two more updates to notice that nothing is left to load and to end the
        // batch.
        CLoadingManager::GetInst().Update();
        CLoadingManager::GetInst().Update();
        if (!splashFirst) {
            EXPECT_THAT(steps, ElementsAre());
            // Here the tables have been ready for a while, so the steps have to run within this
            // call.
            loading.SplashCompleted();
        }
        EXPECT_THAT(steps, ElementsAre("login", "texts", "touch", "data"));
    }
}

TEST_F(Start, JumpsWaitForTheLoadingScreen) {
    CLoadingManager& manager = CLoadingManager::GetInst();
    std::function<void()> opened;
    // Keeps the callback instead of calling it, so that the test decides when the loading screen
    // counts as open.
    corePort.MainMediator.OpenLoadingScreen = [&](const std::function<void()>& callback) { opened = callback; };
    int jumps = 0;
    // The last argument asks for the loading screen. The jump is under way at once, but its action
    // waits for the screen, and the state ends with Release rather than with the action.
    manager.JumpTo(
        eGameState::Home, eGameState::Battle, [&] { ++jumps; }, true);
    EXPECT_EQ(jumps, 0);
    EXPECT_TRUE(manager.IsUnderWay());
    opened();
    EXPECT_EQ(jumps, 1);
    EXPECT_TRUE(manager.IsUnderWay());
    manager.Release();
    EXPECT_FALSE(manager.IsUnderWay());
    // Without the screen the action runs inside the call.
    manager.JumpTo(
        eGameState::None, eGameState::Login, [&] { ++jumps; }, false);
    EXPECT_EQ(jumps, 2);
}

using Shaders = PackagedFiles;

TEST_F(Shaders, AndEffectMaterialsAreFoundByNameOnceTheyAreLoaded) {
    constexpr const char* Frozen = "resources/effect/effectmaterials/materials_debuff_dongjie.x";
    // The shader is later found by the name written inside it, which differs from the name of its
    // file.
    Write("resources/effect/shader/vezizivi_rain.x", "shader",
          engine::Shader::Write({{.name = "VeZizivi/TestRain", .passes = {{}}}}));
    Write(Frozen, "material", engine::Material::Write({.shader = "VeZizivi/TestRain"}));
    EXPECT_FALSE(DynamicShader::GetShader("VeZizivi/TestRain"));
    EXPECT_FALSE(DynamicShader::GetMaterials(1));
    ShaderConfigManager::GetInst().LoadShader();
    DynamicShader::LoadAllMaterials();
    PumpUntilAllIsAnswered();
    // Shader and material have to stay available after the kept bundles are let go.
    LoadHelp::ClearDeterministicList();
    EXPECT_TRUE(DynamicShader::GetShader("VeZizivi/TestRain"));
    ASSERT_TRUE(DynamicShader::GetMaterials(1));
    // The number 1 and the path lead to the same material object.
    EXPECT_EQ(DynamicShader::GetMaterials(1), DynamicShader::GetMaterials(Frozen));
    // The material was written with the name of its shader only; once loaded it must share the
    // shader that GetShader finds.
    EXPECT_EQ(DynamicShader::GetMaterials(1)->GetShader(), DynamicShader::GetShader("VeZizivi/TestRain"));
    EXPECT_FALSE(DynamicShader::GetMaterials(0));
    EXPECT_FALSE(DynamicShader::GetMaterials(3));
}
