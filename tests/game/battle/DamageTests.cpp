/*
 * Checks how blows, buffs and skills change a fighter's health and numbers, and when he dies. Most
 * tests write the table rows they need, make fighters with a few attributes and compare health
 * before and after. An unguarded blow with an attack of 100 takes 200, and many expected values
 * start from that number. The clock is not moved here, so buffs end by being used up or by death,
 * not by time. Where an effect is carried out later, the test calls Update itself.
 */
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/rules/Damage.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "tests/game/battle/BattleTest.hpp"

namespace game {

namespace {

using enum EnumAttr::Value;

// Builds on the Blow row of BattleTest. A test that writes the same table anew must not count on
// that row afterwards.
class DamageTest : public BattleTest {
protected:
    // What one blow takes from the second fighter.
    static int64_t Lost(Fighter& striker, Fighter& struck, uint32_t blow = Blow) {
        // Measured as a difference, so it shows what was really taken from the struck one. What
        // falls back on the striker has to be read from his own health.
        const int64_t before = struck.Health().GetHp();
        AttrDamage(striker, struck, nullptr, blow, true);
        return before - struck.Health().GetHp();
    }
};

TEST_F(DamageTest, FollowsAttackAndDefence) {
    // Defence d takes away 0.03d / (1 + 0.03d) of the attack. For 50 that is 1.5 / 2.5 = 0.6,
    // which leaves 40 of 100, or 39 once rounding has put it just below. For 100 it is 3 / 4. No
    // defence at all is a case of its own, which doubles the attack instead of leaving it at 100.
    const struct {
        double attack, defence;
        int64_t lost;
    } cases[] = {
        {100, 0, 200},  // nothing guards him
        {100, 1, 97},   // 1 - 0.03 / 1.03
        {100, 50, 39},  // cut off, in single precision: not 40
        {100, 100, 25}, // a quarter
        {1000, 50, 399},
    };
    for (const auto& expected : cases) {
        // Both are made anew for each case, so losses do not add up, and 5000 health is more than
        // the hardest blow takes.
        Fighter striker({{ATTR_MAXHP, 100}, {ATTR_ATTACK, expected.attack}}, eNpcGroup::Justice);
        Fighter struck({{ATTR_MAXHP, 5000}, {ATTR_DEFENSE, expected.defence}}, eNpcGroup::Evil);
        EXPECT_EQ(Lost(striker, struck), expected.lost) << expected.attack << " against " << expected.defence;
    }
}

TEST_F(DamageTest, AddsAndTakesWhatBothSidesHave) {
    // All start from the unguarded 200. Half more makes 300, a quarter less 150, and a tenth
    // thrown back 20. A reduction of 2 stops at nothing taken and does not heal. A critical rate
    // of 2 is above certainty, so chance plays no part, and the extra half gives 300 again.
    const struct {
        const char* what;
        Fighter::Attributes striker, struck;
        int64_t lost, striken; // by the second and the first
    } cases[] = {
        {"more damage", {{ATTR_HURTADD, 0.5}}, {}, 300, 0},
        {"less taken", {}, {{ATTR_HURTREDUCE, 0.25}}, 150, 0},
        {"all taken off", {}, {{ATTR_HURTREDUCE, 2}}, 0, 0},
        {"falls back", {}, {{ATTR_DAMAGERETURN, 0.1}}, 200, 20},
        {"surely critical", {{ATTR_CRITRATE, 2}, {ATTR_CRITHURT, 0.5}}, {}, 300, 0},
    };
    for (const auto& expected : cases) {
        Fighter::Attributes first{{ATTR_MAXHP, 5000}, {ATTR_ATTACK, 100}};
        // The case's own attributes come after the common ones. A Fighter writes them in order, so
        // the later value would win if both named the same one.
        first.insert(first.end(), expected.striker.begin(), expected.striker.end());
        Fighter::Attributes second{{ATTR_MAXHP, 5000}};
        second.insert(second.end(), expected.struck.begin(), expected.struck.end());
        Fighter striker(first, eNpcGroup::Evil);
        Fighter struck(second, eNpcGroup::Justice);
        EXPECT_EQ(Lost(striker, struck), expected.lost) << expected.what;
        EXPECT_EQ(5000 - striker.Health().GetHp(), expected.striken) << expected.what;
    }
}

TEST_F(DamageTest, HealsWhoStealsLife) {
    Fighter striker({{ATTR_MAXHP, 5000}, {ATTR_ATTACK, 100}, {ATTR_SUCKBLOOD, 0.1}}, eNpcGroup::Justice);
    Fighter struck({{ATTR_MAXHP, 5000}}, eNpcGroup::Evil);
    // Lowered first to leave room for healing. A tenth of the 200 taken comes back, so 1000
    // becomes 1020.
    striker.Health().SetHp(1000);
    Lost(striker, struck);
    EXPECT_EQ(striker.Health().GetHp(), 1020);
}

TEST_F(DamageTest, IsHalvedByAShieldUntilItBreaks) {
    HolderManager::m_BuffHolder.Init(
        {Row<BuffHolder>({{"Key", 8}, {"LastTime", 10}, {"MagicShield", FloatList{2, 5000}}})});
    Fighter striker({{ATTR_MAXHP, 100}, {ATTR_ATTACK, 100}}, eNpcGroup::Justice);
    Fighter struck({{ATTR_MAXHP, 5000}}, eNpcGroup::Evil);
    struck.Buffs().AddBuff(8, nullptr, nullptr, false);
    // Two blows are halved from 200 to 100 and the third goes through whole. Time stands still in
    // this loop, so it is the blows that end the shield and not its LastTime.
    for (const int64_t lost : {100, 100, 200}) {
        EXPECT_EQ(Lost(striker, struck), lost);
        struck.Buffs().Update();
    }
}

TEST_F(DamageTest, WhatBuffsAddKeepsTheLimits) {
    HolderManager::m_BuffHolder.Init(
        {Row<BuffHolder>({{"Key", 9}, {"LastTime", 10}, {"SpliceNum", 5}, {"DamageAbsorb", 4000}})});
    Fighter fighter({{ATTR_MAXHP, 100}, {ATTR_MAX_DAMAGE_REDUCE, 0.7}, {ATTR_HURTREDUCE, 0.1}}, eNpcGroup::Justice);
    // One buff adds 4000 ten thousandths: 0.1 + 0.4 = 0.5. The second would make 0.9 and is cut to
    // the fighter's own limit of 0.7, and the third changes nothing. SpliceNum allows five, so the
    // limit is what stops it.
    for (const double reduced : {0.5, 0.7, 0.7}) {
        fighter.Buffs().AddBuff(9, nullptr, nullptr, false);
        EXPECT_NEAR(fighter.Numbers().GetAttr(ATTR_HURTREDUCE), reduced, 1e-6);
    }
}

TEST_F(DamageTest, KillsOnce) {
    Fighter striker({{ATTR_MAXHP, 100}, {ATTR_ATTACK, 100}}, eNpcGroup::Justice);
    Fighter struck({{ATTR_MAXHP, 150}}, eNpcGroup::Evil);
    int deaths = 0;
    // Counts how often the state Dead is entered. The first blow takes 200 from 150 and kills.
    // Another blow, a direct call of NpcDead and added health must neither tell of the death again
    // nor undo it.
    struck.NpcEnterStateEvent = [&](const CBaseNpc&, eActionState state) { deaths += state == eActionState::Dead; };
    Lost(striker, struck);
    Lost(striker, struck);
    struck.NpcDead(true, &striker);
    struck.Health().AddHp(1000); // a new level
    EXPECT_TRUE(struck.IsDead());
    EXPECT_EQ(deaths, 1);
}

// He has fallen stunned, while everybody was held.
TEST_F(DamageTest, RisesFree) {
    HolderManager::m_AttrHolder.Init(
        {Row<AttrHolder>({{"Key", 1}, {"AttrType", eAttrType::ReduceValue}, {"MaxHpList", IntList{1, 10000, 0, 0}}})});
    HolderManager::m_BuffHolder.Init({Row<BuffHolder>({{"Key", 7}, {"LastTime", 10}, {"Period", 1}, {"AttrID", 1}}),
                                      Row<BuffHolder>({{"Key", 8}, {"LastTime", 10}, {"IsStun", true}}),
                                      Row<BuffHolder>({{"Key", 9}, {"LastTime", 10}})});
    Fighter fighter({{ATTR_MAXHP, 1000}}, eNpcGroup::Justice);
    fighter.Buffs().AddBuff(8, nullptr, nullptr, false);
    fighter.Buffs().AddBuff(9, nullptr, nullptr, false);
    fighter.Holds().Give(HeldBy::Story, this);
    fighter.NpcDead(true, nullptr);
    // The hold is given back after death, with the same reason and owner as it was given. Neither
    // it nor the stun may outlast the rising.
    fighter.Holds().TakeBack(HeldBy::Story, this);
    fighter.Resurrect(true);
    EXPECT_FALSE(fighter.Holds().KeepIn(eActionState::Stun));
    EXPECT_FALSE(fighter.Holds().Forbid(&Hold::deciding));

    // The old buff 9 is still waiting to be removed. The Update below must sweep out that one and
    // keep the new one, while buff 8, which nobody gave again, has to go.
    fighter.Buffs().AddBuff(9, nullptr, nullptr, false); // again, before the old one has gone
    fighter.Buffs().Update();
    EXPECT_FALSE(fighter.Buffs().FindBuff(8));
    EXPECT_TRUE(fighter.Buffs().FindBuff(9));

    fighter.Buffs().AddBuff(7, nullptr, nullptr, false);
    // No Update lies between, so the poison has already taken the whole maximum health while it
    // was being added.
    ASSERT_TRUE(fighter.IsDead());
    fighter.Resurrect(true);
    fighter.Buffs().Update();
    EXPECT_FALSE(fighter.Buffs().FindBuff(7)) << "the poison that struck him down goes on";
}

// Its stage is won when the other creature falls.
TEST_F(DamageTest, NobodyDiesWhoBecomesAnotherFirst) {
    HolderManager::m_ExtraAIHolder.Init({Row<ExtraAIHolder>({{"Key", 1},
                                                             {"Condition", eExtraAICondition::Hp},
                                                             {"Arg", "3000"},
                                                             {"EventType", eExtraAIEvent::Shapeshift},
                                                             {"EventArg", "2~1"}})});
    Fighter boss({{ATTR_MAXHP, 1000}}, eNpcGroup::Evil);
    boss.AI()->AddAI({1});
    // Five times its health, and still it lives: the change it owes comes first. Once
    // AI()->Update() has carried that out, the same blow kills.
    boss.Health().AddHp(-5000);
    EXPECT_FALSE(boss.IsDead());
    boss.AI()->Update(); // now it becomes the other
    boss.Health().AddHp(-5000);
    EXPECT_TRUE(boss.IsDead());

    Fighter monster({{ATTR_MAXHP, 1000}}, eNpcGroup::Evil, eNpcSort::Monster); // it takes its time
    monster.AI()->AddAI({1});
    monster.Health().AddHp(-5000);
    monster.AI()->Update();
    // Here the change is still going on. Neither another state nor a deadly blow may break it off,
    // or the creature would die in between.
    monster.EnterState(eActionState::Frost);
    monster.Health().AddHp(-5000);
    EXPECT_EQ(monster.GetCurrActState(), eActionState::Shapeshift);
    EXPECT_FALSE(monster.IsDead());
}

TEST_F(DamageTest, HealthKeepsItsShareOfAnotherMaximum) {
    HolderManager::m_BuffHolder.Init(
        {Row<BuffHolder>({{"Key", 7}, {"LastTime", 10}, {"SpliceNum", 1}, {"AttrID", 2}})});
    HolderManager::m_AttrHolder.Init({Row<AttrHolder>(
        {{"Key", 2}, {"Target", 1}, {"AttrType", eAttrType::HelpfulBuff}, {"MaxHpList", IntList{1, 5000, 0, 0}}})});
    Fighter fighter({{ATTR_MAXHP, 1000}}, eNpcGroup::Justice);
    fighter.Health().SetHp(500);
    fighter.Buffs().AddBuff(7, nullptr, nullptr, false);
    // 5000 ten thousandths add half, so the maximum goes from 1000 to 1500. He had 500 of 1000,
    // and keeps that half as 750.
    EXPECT_EQ(fighter.Health().GetMaxHp(), 1500);
    EXPECT_EQ(fighter.Health().GetHp(), 750);
    // Reckoning again with the same maximum must not raise health a second time, which would give
    // 1125.
    fighter.Numbers().UpdateCharacterCard(); // nothing has changed
    EXPECT_EQ(fighter.Health().GetHp(), 750);
}

// Every tenth of his health that he has lost makes him stronger, as long as he has the skill.
TEST_F(DamageTest, LostHealthAddsWhatASkillSays) {
    constexpr uint32_t Rage = 3;
    HolderManager::m_AttrHolder.Init({Row<AttrHolder>(
        {{"Key", 2}, {"Target", 1}, {"AttrType", eAttrType::HelpfulBuff}, {"AttackList", IntList{1, 1000, 0, 0}}})});
    // For each 1000 ten thousandths of health lost, attribute row 2 counts once, and that row adds
    // a tenth of the attack. With 500 of 1000 gone it counts five times: 100 + 5 * 10 = 150.
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>(
        {{"Key", static_cast<int32_t>(Rage)}, {"MaxLevel", 1}, {"AttrByHp", std::vector<IntList>{{1000, 2}}}})});
    Fighter fighter({{ATTR_MAXHP, 1000}, {ATTR_ATTACK, 100}}, eNpcGroup::Justice);
    fighter.Health().SetHp(500);
    // Runs an Update before reading, so that a skill just given or taken away has had its effect.
    const auto attack = [&] {
        fighter.Update();
        return fighter.Numbers().GetAttr(ATTR_ATTACK);
    };
    EXPECT_EQ(attack(), 100);
    fighter.Passives().AddUnActiveSkill(Rage, 1);
    EXPECT_EQ(attack(), 150);
    fighter.Passives().RemoveUnActiveSkill(Rage);
    EXPECT_EQ(attack(), 100);
}

} // namespace

} // namespace game
