#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "tests/game/battle/BattleTest.hpp"

namespace game {

namespace {

using enum EnumAttr::Value;

class ScriptTest : public BattleTest {
protected:
    static constexpr uint32_t Script = 1;

    static void Write(int32_t action, const std::string& value, int32_t below = 100) {
        HolderManager::m_ScriptHolder.Init({Row<ScriptHolder>({{"Key", static_cast<int32_t>(Script)},
                                                               {"ScriptType", eScriptCheckType::NPC_HP_PERCENT},
                                                               {"Sign1", eScriptSign::LessAndEqual},
                                                               {"Value1", below},
                                                               {"TrueAction", action},
                                                               {"TrueValue", value}})});
    }
};

// Whoever is weak enough falls; the great ones only lose a part.
TEST_F(ScriptTest, EndsWhoIsWeak) {
    Write(eScriptAction::NPC_Dead, "0", 15);
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", 5}, {"MaxLevel", 1}, {"DeadImmune", 1}})});
    const struct {
        const char* what;
        eNpcSortType rank;
        bool immune;
        int64_t before, after;
    } cases[] = {
        {"weak", eNpcSortType::NormalMonster, false, 1500, 0},
        {"too strong", eNpcSortType::NormalMonster, false, 1600, 1600},
        {"immune", eNpcSortType::NormalMonster, true, 1500, 1500},
        {"leader", eNpcSortType::LeaderMonster, false, 1500, 750},
        {"boss", eNpcSortType::ChapterBoss, false, 1500, 1485},
    };
    for (const auto& expected : cases) {
        Fighter fighter({{ATTR_MAXHP, 10000}}, eNpcGroup::Evil);
        fighter.sortType = expected.rank;
        if (expected.immune) {
            fighter.Passives().AddUnActiveSkill(5, 1);
        }
        fighter.SetHp(expected.before);
        ScriptManager::RequestScript(Script, fighter);
        EXPECT_EQ(fighter.GetHp(), expected.after) << expected.what;
    }
}

TEST_F(ScriptTest, CountsItsFindsAnewInEachFight) {
    Write(eScriptAction::NPC_DropObject, "41900102$1~2$1");
    Fighter fighter({{ATTR_MAXHP, 100}}, eNpcGroup::Justice);
    const auto found = [&] {
        const int64_t before = AvatarDataManager::GetInst().ForverData.Diamond();
        ScriptManager::RequestScript(Script, fighter);
        return AvatarDataManager::GetInst().ForverData.Diamond() - before;
    };
    EXPECT_EQ(found(), 1);
    EXPECT_EQ(found(), 0);
    fighter.Init({.scene = &BattleScene::GetInst(), .index = 100, .npcType = 1, .group = eNpcGroup::Justice});
    fighter.SetHp(100);
    fighter.UpdateCharacterCard();
    EXPECT_EQ(found(), 1);
}

} // namespace

} // namespace game
