/*
 * Checks what depends on where fighters stand: whom a blow, an aura or a grab reaches, how far a
 * push carries, where somebody lands when he is let go, and how he walks round a wall. The fixture
 * fills small tables for skills, actions, buffs and auras, which point to each other by key. A
 * test adds fighters, places them with Stand and then lets time pass with Turn. Walls are
 * colliders, while the ways come from a navigation mesh baked for the test, and the two may
 * disagree. The last tests turn to what must wait while the fight is held.
 */
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/scene/Scene.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/buffs/CAura.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/skills/ActorHits.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/stage/BaseTrigger.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "tests/game/battle/BattleTest.hpp"

namespace game {

namespace {

using engine::Vector3;
using enum EnumAttr::Value;

class PlaceTest : public BattleTest {
protected:
    // Keys of the rows below. Chill names two of them, an aura and the buff that it gives, which
    // lie in different tables.
    static constexpr int32_t Sweep = 51, Push = 52, Shield = 53, Chill = 54, Seize = 55, Daze = 56;

    // The rows work as a chain: Sweep leads through DefenceID to the action Push, and the aura
    // Chill through BuffID to the buff Chill. A key changed in one place has to be changed in the
    // other.
    PlaceTest() {
        HolderManager::m_SkillHolder.Init({Row<SkillHolder>({{"Key", Sweep},
                                                             {"SkillType", eSkillType::AttackType},
                                                             {"AffectType", eAffectType::AffectEnemy},
                                                             {"LockList", IntList{eLockType::None}},
                                                             {"AffectEffect", eAffectEffect::NegativeEffect},
                                                             {"SkillRange", eSkillRange::Arc},
                                                             {"RangeArgs", FloatList{180, 2}},
                                                             {"AttrID", static_cast<int32_t>(Blow)},
                                                             {"DefenceID", Push}}),
                                           Row<SkillHolder>({{"Key", Seize},
                                                             {"SkillType", eSkillType::GrabType},
                                                             {"AffectType", eAffectType::AffectEnemy},
                                                             {"LockList", IntList{eLockType::None}},
                                                             {"AffectEffect", eAffectEffect::NegativeEffect},
                                                             {"SkillRange", eSkillRange::Arc},
                                                             {"RangeArgs", FloatList{360, 5}},
                                                             {"LastTime", 2}})});
        // The struck one is moved 2 away at a speed of 5, which takes 0.4 seconds. The blow test
        // waits 0.5 before it measures.
        HolderManager::m_ActionHolder.Init({Row<ActionHolder>({{"Key", Push},
                                                               {"BehitType", eActionType::Behit},
                                                               {"ActionName", std::string("hit")},
                                                               {"Displacement", -2},
                                                               {"HorSpeed", 5}})});
        HolderManager::m_BuffHolder.Init(
            {Row<BuffHolder>(
                 {{"Key", Shield}, {"LastTime", 10}, {"SpliceNum", 1}, {"DamageAbsorb", 5000}, {"OnlyAhead", true}}),
             Row<BuffHolder>({{"Key", Chill}, {"LastTime", 10}, {"SpliceNum", 1}}),
             Row<BuffHolder>({{"Key", Daze}, {"LastTime", 1}, {"IsStun", true}})});
        HolderManager::m_AuraHolder.Init({Row<AuraHolder>({{"Key", Chill},
                                                           {"AuraRange", 4},
                                                           {"AffectType", eAffectType::AffectEnemy},
                                                           {"LockList", IntList{eLockType::None}},
                                                           {"BuffID", Chill}})});
    }

    // Unlike a helper that lets time pass, this one returns before any frame has run, so the
    // caller can place the fighter first.
    static Fighter& Add(eNpcGroup side) {
        auto fighter = std::make_unique<Fighter>(Fighter::Attributes{{ATTR_MAXHP, 1000}, {ATTR_ATTACK, 100}}, side);
        Fighter& added = *fighter;
        BattleScene::GetInst().AddNpc(std::move(fighter));
        return added;
    }
    // Runs frames of a thirtieth of a second, about six for 0.2: clock, then physics, then scene.
    // Sight, auras and skills show their results only after such turns.
    static void Turn(float seconds) {
        for (float left = seconds; left > 0; left -= 1.0f / 30) {
            engine::Clock::Advance(1.0f / 30);
            engine::PhysicsWork::Update();
            BattleScene::GetInst().Update();
        }
    }
};

} // namespace

TEST_F(PlaceTest, DecidesWhomABlowReachesAndWhatItDoes) {
    // Sight, cold and blow have different reaches, and the places lie between them. At 3.5 he is
    // within the aura's 4 but the blow misses; at 5 he is still seen but not chilled; at 15 he is
    // not even seen. The place beside the middle is about 2.2 away and is still hit.
    const struct {
        const char* where;
        Vector3 place, looks; // seen by the striker, who looks along z
        bool noticed, chilled;
        int64_t lost;
        float pushed;
    } cases[] = {
        {"face to face", {0, 0, 2}, {0, 0, -1}, true, true, 50, 2}, // a shield counts twice
        {"his back turned", {1, 0, 2}, {0, 0, 1}, true, true, 200, 2},
        {"behind him", {0, 0, -2}, {0, 0, 1}, true, true, 0, 0},
        {"a step too far", {0, 0, 3.5f}, {0, 0, 1}, true, true, 0, 0},
        {"outside the cold", {0, 0, 5}, {0, 0, 1}, true, false, 0, 0},
        {"out of sight", {0, 0, 15}, {0, 0, 1}, false, false, 0, 0},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.where);
        Fighter& striker = Add(eNpcGroup::Justice);
        Fighter& other = Add(eNpcGroup::Evil);
        // The striker stands away from the origin and looks along x, so his own view differs from
        // the world's: {0, 0, 2} seen by him is {12, 0, -5}. Code that mixes the two up does not
        // pass.
        striker.Stand({10, 0, -5}, {1, 0, 0});
        const engine::Transform& from = *striker.Body().GetTransform();
        const Vector3 place = from.ToWorld(expected.place);
        other.Stand(place, from.DirectionToWorld(expected.looks));
        other.Buffs().AddBuff(Shield, nullptr, nullptr, false);
        striker.Auras().AddAura(Chill, nullptr);
        // Sight and aura need some frames to find the other one. Without them both would still be
        // empty here.
        Turn(0.2f);
        EXPECT_EQ(!striker.Sight().GetRangeNpcList().empty(), expected.noticed);
        EXPECT_EQ(other.Buffs().FindBuff(Chill) != nullptr, expected.chilled);

        // The result of the blow is asked for directly, with no skill played before it, so no
        // animation or timing has a part in the numbers.
        striker.Hits().AttackResult({.skill = HolderManager::m_SkillHolder.GetStaticInfo(Sweep), .bByScript = true});
        EXPECT_EQ(1000 - other.Health().GetHp(), expected.lost);
        Turn(0.5f);
        // Measured from the place he was given, not from where he is now, because he has already
        // been pushed.
        const float before = Common::GetHorizontalDis(from.Position(), place);
        EXPECT_NEAR(Common::GetHorizontalDis(from.Position(), other.Body().GetPosition()) - before, expected.pushed,
                    0.2f);
        // Both leave, and a turn lets the scene carry it out, so that nobody from this case is
        // seen or struck in the next.
        striker.RemoveNpc();
        other.RemoveNpc();
        Turn(0.1f);
    }
}

// Two give the same cold: it stays as long as one of them is near.
TEST_F(PlaceTest, KeepsWhatAnotherStillGives) {
    Fighter& chilled = Add(eNpcGroup::Evil);
    Fighter* const givers[] = {&Add(eNpcGroup::Justice), &Add(eNpcGroup::Justice)};
    for (Fighter* const giver : givers) {
        giver->Auras().AddAura(Chill, nullptr);
    }
    const auto isChilled = [&] { return chilled.Buffs().FindBuff(Chill) != nullptr; };
    Turn(0.2f);
    EXPECT_TRUE(isChilled());
    // The first giver goes altogether, the second only walks off beyond the range of 4. Either way
    // only his own share of the cold may end.
    givers[0]->RemoveNpc();
    Turn(0.2f);
    EXPECT_TRUE(isChilled());
    givers[1]->Stand({20, 0, 0}, {0, 0, 1});
    Turn(0.2f);
    // Barely 0.6 seconds have passed and the buff's own time is 10, so it has not run out; the
    // aura has taken it back.
    EXPECT_FALSE(isChilled());
}

// A blow that stuns whoever is held sets him free neither early nor when he is let go.
TEST_F(PlaceTest, StunsAlsoWhoIsHeld) {
    Fighter& holder = Add(eNpcGroup::Evil);
    Fighter& other = Add(eNpcGroup::Evil);
    Fighter& held = Add(eNpcGroup::Justice);
    const auto isStunned = [&] { return held.GetCurrActState() == eActionState::Stun; };
    // The grab needs an object of this name on the monster as the place of its hand.
    for (const Fighter* const monster : {&holder, &other}) {
        engine::Object::Make("BP_Grab", monster->Body().Model());
    }
    held.Stand({0, 0, 2}, {0, 0, -1});
    Turn(0.2f);
    holder.Skills().DoUseSkillEvent({.uSkillid = Seize});
    Turn(0.2f);
    // The second monster reaches for somebody who is already held. It must come away empty and
    // must not take him from the first.
    other.Skills().DoUseSkillEvent({.uSkillid = Seize});
    held.Buffs().AddBuff(Daze, nullptr, nullptr, false);
    // Seized at 0.2 for 2 seconds and dazed at 0.4 for 1, he is looked at about 1.6. The daze has
    // run out and the grab has not, so he has to be stunned still.
    Turn(1.2f);
    EXPECT_EQ(holder.GrabNpc(), &held);
    EXPECT_FALSE(other.GrabNpc());
    EXPECT_TRUE(isStunned());
    other.EnterState(eActionState::Idle);
    // The second daze starts at about 1.6 and lasts until 2.6, past the end of the grab at 2.2. At
    // 2.4 the hand is gone and the daze keeps him; by 3.2 both are over.
    held.Buffs().AddBuff(Daze, nullptr, nullptr, false);
    Turn(0.8f);
    EXPECT_FALSE(holder.GrabNpc());
    EXPECT_TRUE(isStunned());
    Turn(0.8f);
    EXPECT_FALSE(isStunned());
}

// Whoever is set free stands where ways lead, however far the hand that held him reached.
TEST_F(PlaceTest, NobodyIsSetFreeBehindWalls) {
    const struct {
        const char* between;
        // Two sorts of barrier: the wall is also baked into the mesh, while the gate stands only
        // as a collider and the mesh has ways on both its sides.
        bool isWall, opens;
        // The hand reaches 5 ahead from -2, to -7, which is 3 behind the wall's middle. With
        // nothing between he stays there; otherwise he has to be on the near side, close to the
        // wall, and not back at his old place 5 away from it.
        float least, most; // where he stands, seen from the middle of the wall
    } cases[] = {
        {"nothing", false, false, -4, -2},
        {"a wall", true, false, 0.5f, 2},
        {"a closed gate", true, true, 0.5f, 3},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.between);
        engine::Object& wall = engine::Object::Make("wall");
        wall.SetLayer(DEFINE::AIR_WALL);
        wall.GetTransform().SetPosition({0, 2, -4});
        // The wall is 200 wide and stands from the ground up to 4, so nobody gets round it within
        // the test. Its faces lie 0.2 from the middle.
        wall.Add<engine::BoxCollider>().SetSize({200, 4, 0.4f});
        wall.SetActive(expected.isWall);
        engine::Object& place = engine::Object::Make("place");
        // A gate is kept out of the bake, so the mesh alone would call the ground behind it
        // reachable. In the first case the wall is handed over but switched off.
        place.Add<engine::NavigationMesh>().Bake({engine::Scene::Find("ground"), expected.opens ? nullptr : &wall},
                                                 1u << DEFINE::TERRAINLAYER);
        Fighter& holder = Add(eNpcGroup::Evil);
        Fighter& held = Add(eNpcGroup::Justice);
        engine::Object::Make("BP_Grab", holder.Body().Model()).GetTransform().SetLocalPosition({0, 1, 5});
        holder.Stand({0, 0, -2}, -engine::Forward);
        held.Stand({0, 0, 1}, -engine::Forward);
        Turn(0.2f);
        holder.Skills().DoUseSkillEvent({.uSkillid = Seize});
        Turn(0.2f);
        EXPECT_EQ(holder.GrabNpc(), &held);
        // The grab's 2 seconds run out on their own here. Nobody releases him by hand, so this is
        // the ordinary end of the skill.
        Turn(2.5f);
        EXPECT_FALSE(holder.GrabNpc());
        EXPECT_GT(held.Body().GetPosition().z + 4, expected.least);
        EXPECT_LT(held.Body().GetPosition().z + 4, expected.most);
        holder.RemoveNpc();
        held.RemoveNpc();
        Turn(0.1f);
        // Both go at once and not at the end of a frame, since the next case builds its own under
        // the same names.
        wall.DestroyNow();
        place.DestroyNow();
    }
}

// A hero who leaves a battle in somebody's hand is the same one in the next. Whoever throws him about there does not
// throw him back to where he was seized.
TEST_F(PlaceTest, NobodyIsSetFreeWhereAnotherBattleHeldHim) {
    engine::Object& gate = engine::Object::Make("gate");
    gate.SetLayer(DEFINE::AIR_WALL);
    gate.GetTransform().SetPosition({0, 2, -4});
    gate.Add<engine::BoxCollider>().SetSize({200, 4, 0.4f});
    engine::Object& place = engine::Object::Make("place");
    // The gate is not baked in, so ways lead on both sides, and only its collider parts the place
    // of the grab at -10 from the ground where he stands later.
    place.Add<engine::NavigationMesh>().Bake({engine::Scene::Find("ground")}, 1u << DEFINE::TERRAINLAYER);
    Fighter& holder = Add(eNpcGroup::Evil);
    Fighter& hero = Add(eNpcGroup::Justice);
    engine::Object::Make("BP_Grab", holder.Body().Model());
    holder.Stand({0, 0, -8}, engine::Forward);
    hero.Stand({0, 0, -10}, engine::Forward);
    Turn(0.2f);
    holder.Skills().DoUseSkillEvent({.uSkillid = Seize});
    Turn(0.2f);
    ASSERT_EQ(holder.GrabNpc(), &hero);

    for (Fighter* const leaving : {&hero, &holder}) {
        // The held one leaves first, while the monster still has him in its hand, so nothing has
        // let go of him in the usual way.
        leaving->Release(eObjectDestroyType::Memory);
    }
    // The same object begins again. What it remembers of the grab has to be forgotten here, or
    // setting him down would weigh the new place against the old one beyond the gate.
    hero.Init({.scene = &BattleScene::GetInst(), .index = 1000, .group = eNpcGroup::Justice});
    hero.Update();
    hero.Stand({0, 0, 1}, engine::Forward);
    hero.Moving().SetDown({0, 0, 2});
    EXPECT_NEAR(hero.Body().GetPosition().z, 2, 0.1f);
}

// A pause is given to the whole scene, so it has to reach those who are added while it lasts, and
// be lifted from them too. Whoever comes after its end gets nothing of it.
TEST_F(PlaceTest, HoldsAlsoWhoComesMeanwhile) {
    BattleScene::GetInst().PauseAllNpc(true, this);
    const Fighter& late = Add(eNpcGroup::Evil);
    EXPECT_TRUE(late.Holds().Forbid(&Hold::deciding));
    BattleScene::GetInst().PauseAllNpc(false, this);
    EXPECT_FALSE(late.Holds().Forbid(&Hold::deciding));
    EXPECT_FALSE(Add(eNpcGroup::Evil).Holds().Forbid(&Hold::deciding));

    BattleScene::GetInst().Pause(true, this); // a scroll is read in the bag
    const Fighter& called = Add(eNpcGroup::Justice);
    EXPECT_TRUE(called.Holds().Forbid(&Hold::living));
    BattleScene::GetInst().Pause(false, this);
    EXPECT_FALSE(called.Holds().Forbid(&Hold::living));
}

// Whoever comes still hangs in the air, and sees the walls around him nevertheless.
TEST_F(PlaceTest, IsFreeOnThisSideOfAWall) {
    engine::Object& wall = engine::Object::Make("wall");
    wall.SetLayer(DEFINE::AIR_WALL);
    wall.GetTransform().SetPosition({-3, 3, 0});
    // The wall reaches from -5 to -1 along x. The place asked for is the middle, where the first
    // fighter stands, so another has to be found close by.
    wall.Add<engine::BoxCollider>().SetSize({4, 6, 40});
    const Fighter& first = Add(eNpcGroup::Justice);
    first.Stand({0, 0, 0}, engine::Forward);
    Turn(0.1f);
    const Vector3 place = BattleScene::GetInst().SummonPosition({0, 1.5f, 0}, {.radius = 0.3f});
    // The wall's near face is at -1, and a body of radius 0.3 in front of it has its middle at
    // -0.7 or further out.
    EXPECT_GT(place.x, -0.7f);
    EXPECT_GT(glm::length(place), 1); // nor in somebody
}

// Nobody stays at a corner because he has come a little beside it.
TEST_F(PlaceTest, ComesRoundCorners) {
    engine::Object& wall = engine::Object::Make("wall");
    wall.GetTransform().SetPosition({-5.9f, 2, 2.5f});
    // The wall covers x from -8 to -3.8 and z from 1.4 to 3.6. All four starts are within that
    // width and the goal is behind it, so none of them has a straight way along z.
    wall.Add<engine::BoxCollider>().SetSize({4.2f, 4, 2.2f});
    engine::Object& place = engine::Object::Make("place");
    place.Add<engine::NavigationMesh>().Bake({engine::Scene::Find("ground"), &wall}, 1u << DEFINE::TERRAINLAYER);
    Fighter& slime = Add(eNpcGroup::Evil);
    slime.Moving().SetOrigionSpeed(1.2f, 2.8f);
    slime.Numbers().SetOriginAttr(ATTR_MAX_MOVE_SPEED, 1);
    slime.Numbers().SetOriginAttr(ATTR_SPEED, 1);
    // The attributes set above count only once the card is worked out again.
    slime.Numbers().UpdateCharacterCard();
    for (const float x : {-7.13f, -5.65f, -4.54f, -4.17f}) {
        slime.Stand({x, 0, 6.8f}, -engine::Forward);
        // The same slime is used for each start and gets a new command each time. At 2.8 a second
        // it could go 28 in ten seconds, more than the way of about 20.
        slime.Command(RunToCommandArg{{-2.3f, 0, -12}, true, true});
        Turn(10);
        EXPECT_LT(slime.Body().GetPosition().z, -11) << x;
    }
}

// Nobody burns to death while he reads. Whoever he fights may.
TEST_F(PlaceTest, TheHeroLosesNothingWhileAllLookAtSomething) {
    const struct {
        eNpcSort kind;
        int64_t lost;
    } cases[] = {{eNpcSort::Avatar, 0}, {eNpcSort::Monster, 10}};
    for (const auto& expected : cases) {
        Fighter fighter({{ATTR_MAXHP, 1000}}, eNpcGroup::Justice, expected.kind);
        // The fighter is not in the scene, so the hold is given to him directly. An avatar loses
        // nothing under it and 10 afterwards; a monster loses 10 both times, 20 in all.
        fighter.Holds().Give(HeldBy::Story, this);
        fighter.Health().AddHp(-10);
        EXPECT_EQ(1000 - fighter.Health().GetHp(), expected.lost);
        fighter.Holds().TakeBack(HeldBy::Story, this);
        fighter.Health().AddHp(-10);
        EXPECT_EQ(1000 - fighter.Health().GetHp(), expected.lost + 10);
    }
}

// The last enemy may burn to death while all look at a boss, or at the result of a defeat. The next wave still comes,
// and not before they look away.
TEST_F(PlaceTest, WavesWaitWhileAllLookAtSomething) {
    const auto row = std::make_shared<TriggerContent>();
    row->Num = 1;
    row->Delay = 2;
    row->Conditions = {eTriggerCondition::LeftMonster};
    row->ArgList = {{{"0"}}};
    BaseTrigger wave(row);
    BattleScene::GetInst().PauseAllNpc(true, this);
    // The condition is met while the fight is held: no monster is left, and the row asks for 0.
    wave.UpdateMonsterNum(0);
    const auto stateAfter = [&](float seconds) {
        engine::Clock::Advance(seconds);
        wave.Update();
        return wave.State();
    };
    // Five seconds are more than the delay of 2, but none of them count. After the pause the first
    // second still leaves one to wait, and the second starts the event.
    EXPECT_EQ(stateAfter(5), eTriggerState::WaitForStart);
    BattleScene::GetInst().PauseAllNpc(false, this);
    EXPECT_EQ(stateAfter(1), eTriggerState::WaitForStart);
    EXPECT_EQ(stateAfter(1), eTriggerState::DoEvent);
}

} // namespace game
