/*
 * Runs rows of the script table against fighters and checks what they change. A row names a
 * condition, an action for those who meet it and sometimes another for those who do not;
 * RequestScript looks the row up by key and carries out one of them. Some tests ask for the script
 * directly, others let a hit, a death or the end of a buff set it off. Repeated scripts run
 * through BrioCallBackManager, which has to be updated along with the clock. Tables are filled
 * before the fighters use them.
 */
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/game/battle/BattleTest.hpp"

namespace game {

namespace {

using enum EnumAttr::Value;

class ScriptTest : public BattleTest {
protected:
    static constexpr uint32_t Script = 1;

    // Fills the table with one row. With the default of 100 percent the condition holds at any
    // health up to the full, so tests that care about the action alone can leave it out.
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
    // Fifteen percent of 10000 is 1500, and the sign includes the limit: 1500 is weak enough and
    // 1600 is not.
    Write(eScriptAction::NPC_Dead, "0", 15);
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", 5}, {"MaxLevel", 1}, {"DeadImmune", 1}})});
    // A leader who meets the condition loses half, 1500 to 750, and a boss one hundredth, which is
    // 15. For the immune one the condition holds as well, but his skill keeps the action from
    // doing anything.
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
        // Rank and immunity are settled before the script is asked for, because it judges him as
        // he is at that moment.
        fighter.Health().SetHp(expected.before);
        ScriptManager::RequestScript(Script, fighter);
        EXPECT_EQ(fighter.Health().GetHp(), expected.after) << expected.what;
    }
}

// Whoever it strikes down may bring its owner a level, and with it all his skills anew.
TEST_F(ScriptTest, RestsOnThoughItsOwnerLearnsMeanwhile) {
    constexpr uint32_t Curse = 5;
    // With odds of 10000 the script is certain to follow a hit, so the test does not hang on
    // chance.
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", static_cast<int32_t>(Curse)},
                                                             {"MaxLevel", 1},
                                                             {"ScriptOdds", 10000},
                                                             {"CD", 8},
                                                             {"HitEnemyScriptID", IntList{Script}}})});
    Write(eScriptAction::NPC_Dead, "0");
    Fighter striker({{ATTR_MAXHP, 100}}, eNpcGroup::Justice), struck({{ATTR_MAXHP, 100}}, eNpcGroup::Evil);
    ActorPassives& skills = striker.Passives();
    skills.AddUnActiveSkill(Curse, 1);
    // This runs in the middle of HitScript, when the struck one enters another state. The skill
    // that set off the script is gone from the list by the time the script returns, and a new one
    // with the same key is in its place.
    struck.NpcEnterStateEvent = [&](const CBaseNpc&, eActionState) {
        skills.Clear();
        skills.AddUnActiveSkill(Curse, 2);
    };
    skills.HitScript(struck, false);
    // Without his death the list would not have been changed, and the checks below would say
    // nothing about it.
    ASSERT_TRUE(struck.IsDead());
    EXPECT_EQ(skills.UnActiveSkillList().front()->GetSkillUpInfo()->SkillLevel(), 2);
    // The rest of 8 seconds has to fall on the skill that is in the list now. Kept by the old one
    // it would be lost, and the curse could strike again at once.
    EXPECT_TRUE(skills.UnActiveSkillList().front()->IsCD());
}

// The first find brings a diamond and the second request brings none, because the fighter has had
// what the row allows him. A new Init starts the count afresh.
TEST_F(ScriptTest, CountsItsFindsAnewInEachFight) {
    Write(eScriptAction::NPC_DropObject, "41900102$1~2$1");
    Fighter fighter({{ATTR_MAXHP, 100}}, eNpcGroup::Justice);
    // Measures the difference in the account, so it does not matter how much is there already.
    const auto found = [&] {
        const int64_t before = Account().Diamond();
        ScriptManager::RequestScript(Script, fighter);
        return Account().Diamond() - before;
    };
    EXPECT_EQ(found(), 1);
    EXPECT_EQ(found(), 0);
    fighter.Init({.scene = &BattleScene::GetInst(), .index = 100, .npcType = 1, .group = eNpcGroup::Justice});
    // Health and card are set up again after Init, so that he goes into the next fight alive and
    // with his numbers worked out.
    fighter.Health().SetHp(100);
    fighter.Numbers().UpdateCharacterCard();
    EXPECT_EQ(found(), 1);
}

// Two comparisons, joined by the row's relation; who does not meet them gets what the row has for the others.
TEST_F(ScriptTest, DoesOneThingOrTheOther) {
    const struct {
        int32_t relation;
        int64_t before, after;
    } cases[] = {
        {0, 100, 200}, {0, 500, 600}, {0, 501, 491}, // the first alone: no more than 500
        {1, 100, 90},  {1, 300, 400}, {1, 600, 590}, // both: no less than 200 either
        {2, 100, 200}, {2, 600, 700},                // one of them
    };
    // Meeting the row adds 100 and failing it takes 10. With relation 1, 100 is below 500 but not
    // at least 200, so it becomes 90; with relation 2, 600 fails the first comparison and meets
    // the second, so it becomes 700.
    for (const auto& expected : cases) {
        HolderManager::m_ScriptHolder.Init({Row<ScriptHolder>({{"Key", static_cast<int32_t>(Script)},
                                                               {"ScriptType", eScriptCheckType::NPC_HP},
                                                               {"Sign1", eScriptSign::LessAndEqual},
                                                               {"Value1", 500},
                                                               {"Relation", expected.relation},
                                                               {"Sign2", eScriptSign::MoreAndEqual},
                                                               {"Value2", 200},
                                                               {"TrueAction", eScriptAction::NPC_AddHP_Value},
                                                               {"TrueValue", "100"},
                                                               {"FalseAction", eScriptAction::NPC_AddHP_Value},
                                                               {"FalseValue", "-10"}})});
        Fighter fighter({{ATTR_MAXHP, 1000}}, eNpcGroup::Justice);
        fighter.Health().SetHp(expected.before);
        ScriptManager::RequestScript(Script, fighter);
        EXPECT_EQ(fighter.Health().GetHp(), expected.after)
            << "relation " << expected.relation << ", " << expected.before;
    }
}

// IsInVain answers before anything is done, so that a script without effect can be told from a
// useful one. Each action is asked about twice, once where it could do nothing and once where it
// could.
TEST_F(ScriptTest, KnowsWhatWouldDoNothing) {
    HolderManager::m_SceneHolder.Init({Row<SceneHolder>({{"Key", 1}, {"ForbiddenSummon", 1}})});
    BattleScene::GetInst().Init(1);
    BrioCallBackManager::GetInst().Update(); // what waited for the last place is gone
    Fighter fighter({{ATTR_MAXHP, 100}}, eNpcGroup::Justice);
    // Both actions get the same value, so the different answers come from the place and from his
    // health alone.
    const auto inVain = [&](int32_t action) {
        Write(action, "20$60");
        return ScriptManager::IsInVain(Script, fighter);
    };
    // The place forbids summoning, and he is at full health, so neither an ally nor healing could
    // come of it.
    EXPECT_TRUE(inVain(eScriptAction::NPC_AddAlly));
    EXPECT_TRUE(inVain(eScriptAction::NPC_AddHP_Percent));
    BattleScene::GetInst().Reuse(); // a place without rules
    // One point lost is enough to make healing worth something again.
    fighter.Health().SetHp(99);
    EXPECT_FALSE(inVain(eScriptAction::NPC_AddAlly));
    EXPECT_FALSE(inVain(eScriptAction::NPC_AddHP_Percent));
}

// Once more each second, as long as it still holds for him. Soup is eaten while the fight waits, and helps afterwards.
TEST_F(ScriptTest, RepeatsWhatItCounts) {
    constexpr int32_t Sip = 2;
    HolderManager::m_ScriptHolder.Init({Row<ScriptHolder>({{"Key", static_cast<int32_t>(Script)},
                                                           {"ScriptType", eScriptCheckType::NOT_CHECKED},
                                                           {"TrueAction", eScriptAction::Other_CountDoScript},
                                                           {"TrueValue", "3$1$2"}}),
                                        Row<ScriptHolder>({{"Key", Sip},
                                                           {"ScriptType", eScriptCheckType::NOT_CHECKED},
                                                           {"TrueAction", eScriptAction::NPC_AddHP_Value},
                                                           {"TrueValue", "10"}})});
    const auto waitASecond = [] {
        // Thirty-three frames are 1.1 seconds, a little more than one, so that rounding does not
        // push a sip into the next check. Over five rounds the surplus stays at half a second, too
        // little for a sip to come early.
        for (int frame = 0; frame < 33; ++frame) {
            engine::Clock::Advance(1.0f / 30);
            BrioCallBackManager::GetInst().Update();
        }
    };
    for (const bool paused : {false, true}) {
        Fighter fighter({{ATTR_MAXHP, 1000}}, eNpcGroup::Justice);
        fighter.Health().SetHp(100);
        // The clock of the fight and the fighter's own hold are set together, as in a real pause,
        // and both are lifted together before counting begins.
        FightClock::Pause(paused);
        if (paused) {
            fighter.Holds().Give(HeldBy::Pause, this);
        }
        ScriptManager::RequestScript(Script, fighter);
        if (paused) {
            // These 2.2 seconds must bring no sip and use none up. All three are still due after
            // the pause, which is why both rounds expect the same numbers.
            waitASecond();
            waitASecond();
            FightClock::Pause(false);
            fighter.Holds().TakeBack(HeldBy::Pause, this);
        }
        std::vector<int64_t> healths;
        for (int second = 0; second < 5; ++second) {
            waitASecond();
            healths.push_back(fighter.Health().GetHp());
        }
        // The last two seconds show that it stops after the third sip.
        EXPECT_EQ(healths, (std::vector<int64_t>{110, 120, 130, 130, 130})) << paused;
    }
}

// The buff lasts one second and its end sets off the script. The three updates come at 0, 1 and 2
// seconds: it is still there, it has just ended, and it does not bring the 10 a second time.
TEST_F(ScriptTest, FollowsABuffThatEnds) {
    constexpr int32_t Blessing = 8;
    HolderManager::m_BuffHolder.Init(
        {Row<BuffHolder>({{"Key", Blessing}, {"LastTime", 1}, {"DeadScript", static_cast<int32_t>(Script)}})});
    Write(eScriptAction::NPC_AddHP_Value, "10");
    Fighter fighter({{ATTR_MAXHP, 1000}}, eNpcGroup::Justice);
    fighter.Health().SetHp(100);
    fighter.Buffs().AddBuff(Blessing, nullptr, nullptr, false);
    for (const int64_t health : {100, 110, 110}) {
        fighter.Update();
        EXPECT_EQ(fighter.Health().GetHp(), health);
        engine::Clock::Advance(1);
    }
}

// When the first of a pack falls, the others lose what he gave them.
TEST_F(ScriptTest, TakesItsGiftFromAllOfAKind) {
    constexpr int32_t Frenzy = 8, Leads = 5;
    HolderManager::m_BuffHolder.Init({Row<BuffHolder>({{"Key", Frenzy}, {"LastTime", 100}})});
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>(
        {{"Key", Leads}, {"MaxLevel", 1}, {"ScriptOdds", 10000}, {"DeadScriptID", IntList{Script}}})});
    // The 8 in the value is the key of Frenzy, so the two have to be changed together.
    Write(eScriptAction::DelBuffToNpc, "1~8");
    std::vector<Fighter*> pack;
    for (int i = 0; i < 3; ++i) {
        auto wolf = std::make_unique<Fighter>(Fighter::Attributes{{ATTR_MAXHP, 100}}, eNpcGroup::Evil);
        // The scene owns the wolves; the pack keeps plain pointers to them for the checks.
        pack.push_back(wolf.get());
        BattleScene::GetInst().AddNpc(std::move(wolf));
        pack.back()->Buffs().AddBuff(Frenzy, nullptr, nullptr, false);
        ASSERT_TRUE(pack.back()->Buffs().FindBuff(Frenzy));
    }
    // Only the first wolf has the skill whose script runs at death, so what the others lose comes
    // from his fall and not from their own.
    pack[0]->Passives().AddUnActiveSkill(Leads, 1);
    pack[0]->NpcDead(true, nullptr);
    for (const size_t other : {1, 2}) {
        // The loss shows after the buffs have been updated. No turn of the scene runs here, so
        // each wolf's buffs are updated by hand before the check.
        pack[other]->Buffs().Update();
        EXPECT_FALSE(pack[other]->Buffs().FindBuff(Frenzy));
    }
}

} // namespace

} // namespace game
