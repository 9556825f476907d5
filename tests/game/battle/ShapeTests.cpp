/*
 * Checks how a fighter's body and identity change: bones scaled to another size, and a monster
 * that takes on another row of the monster table. Both tests run on BattleTest; the second fills
 * the static holders before it builds the monster, since the rows have to be there when it is set
 * up and changed.
 */
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "tests/game/battle/BattleTest.hpp"

namespace game {

namespace {

class ShapeTest : public BattleTest {};

// What an elite shows must not reach farther than he does.
TEST_F(ShapeTest, GrowsWithoutReachingFarther) {
    engine::Object& body = engine::Object::Make("body");
    engine::Object& head = engine::Object::Make("head", &engine::Object::Make("Bip01", &body));
    head.GetTransform().SetLocalPosition({0, 2, 0});
    // The sizes shrink so that a scale heaped on the last one would show: after 1.5 the head must
    // be at 2.4 for 1.2, not at 3.6.
    for (const float size : {1.5f, 1.2f, 1.0f}) {
        BodyLook::ScaleBones(body, size, 0);
        EXPECT_FLOAT_EQ(head.GetTransform().Position().y, 2 * size);
        EXPECT_EQ(body.GetTransform().LocalScale(), engine::Vector3(1));
    }
    body.Destroy();
}

TEST_F(ShapeTest, BecomesAnotherWithRaceAndPowers) {
    constexpr int32_t Power = 760214;
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", Power}, {"MaxLevel", 1}})});
    HolderManager::m_MonsterHolder.Init(
        {Row<MonsterHolder>({{"Key", 1}, {"PhyleType", 4}}),
         Row<MonsterHolder>({{"Key", 2}, {"PhyleType", 9}, {"UnactiveSkillList", IntList{Power}}})});
    Monster monster;
    ASSERT_TRUE(monster.Init({.scene = &BattleScene::GetInst(),
                              .index = 1,
                              .npcType = 1,
                              .group = eNpcGroup::Evil,
                              .sort = eNpcSort::Monster}));
    monster.Shapeshift_before();
    monster.Shapeshift_after(2, engine::Vector3(0), engine::NoRotation);
    // Row 2 gives 9, where the monster began with the 4 of row 1.
    EXPECT_EQ(monster.GetPhyle(), 9);
    ASSERT_EQ(monster.Passives().UnActiveSkillList().size(), 1);
    EXPECT_EQ(monster.Passives().UnActiveSkillList()[0]->GetSkillUpID(), Power);
}

} // namespace

} // namespace game
