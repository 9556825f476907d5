/*
 * Drives skills, hits, buffs and costs step by step, without a running game. A typical test puts
 * rows into the static holders, builds fighters from attributes and a side, and uses a skill by
 * its key. It then advances engine::Clock by thirtieths of a second and, after each step, updates
 * the callback manager, the fighters or the scene. Rows must be in the holders before a skill is
 * used or looked up. The tests of areas and costs need no clock and no holders: they hand a
 * SkillContent filled on the spot straight to the rule.
 */
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/SkillNpc.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorHits.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/Areas.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "tests/game/battle/BattleTest.hpp"

namespace game {

namespace {

// Whoever stands half a metre wide before the striker, who looks along z and is as wide.
TEST(AreaTest, StrikesWhoStandsInThem) {
    // He stands at the origin, looks along z and is half a metre from middle to edge.
    const Areas::Place striker{{0, 0, 0}, {0, 0, 1}, 0.5f};
    // Only the shape and its numbers are filled in; what the numbers mean depends on the shape.
    const auto skill = [](int32_t range, const FloatList& args) {
        SkillContent row;
        row.SkillRange = static_cast<uint8_t>(range);
        row.RangeArgs = args;
        return row;
    };
    // Both half widths add to the reach of an arc: 2 + 0.5 + 0.5 = 3, so 2.9 is struck and 3.1 is
    // not. The circle lies 3 ahead with radius 1, and only the target's width adds to it: it
    // strikes from 1.5 to 4.5. The rectangle ends at 5 + 0.5 and reaches 1 + 0.5 to either side.
    // Width does not open the arc's angle: of 90 degrees 45 lie on each side, so about 42 is
    // within and about 56 is not. Height does not count, and a row with too few numbers strikes
    // nobody.
    const struct {
        const char* what;
        SkillContent skill;
        engine::Vector3 place;
        bool struck;
    } cases[] = {
        {"the edge of an arc", skill(eSkillRange::Arc, {90, 2}), {0, 0, 2.9f}, true},
        {"too far", skill(eSkillRange::Arc, {90, 2}), {0, 0, 3.1f}, false},
        {"beside an arc", skill(eSkillRange::Arc, {90, 2}), {1.5f, 0, 1}, false},
        {"within it, on a hill", skill(eSkillRange::Arc, {90, 2}), {0.9f, 5, 1}, true},
        {"a circle ahead", skill(eSkillRange::MagicCircle, {3, 0, 1}), {0, 0, 4.4f}, true},
        {"before it", skill(eSkillRange::MagicCircle, {3, 0, 1}), {0, 0, 1.4f}, false},
        {"along a rectangle", skill(eSkillRange::Rect, {5, 2}), {1.4f, 0, 5.4f}, true},
        {"beside it", skill(eSkillRange::Rect, {5, 2}), {1.6f, 0, 3}, false},
        {"behind it", skill(eSkillRange::Rect, {5, 2}), {0, 0, -0.1f}, false},
        {"the ring of a storm", skill(eSkillRange::ComplexArc, {0, 180, 0, 7.5f, 3.2f}), {0, 0, -5}, true},
        {"its eye", skill(eSkillRange::ComplexArc, {0, 180, 0, 7.5f, 3.2f}), {0, 0, -3}, false},
        {"its row is too short", skill(eSkillRange::Arc, {90}), {0, 0, 1}, false},
    };
    for (const auto& expected : cases) {
        EXPECT_EQ(Areas::IsHurt(expected.skill, striker, {expected.place, 0.5f}, nullptr), expected.struck)
            << expected.what;
    }
}

class SkillTest : public BattleTest {};

// Fire that breaks out of somebody burns friend and foe, but not him.
TEST_F(SkillTest, MayStrikeAllButItsUser) {
    // The user and his friend have the same side and the same health, so only being the very same
    // fighter can tell them apart.
    const Fighter user({{EnumAttr::ATTR_MAXHP, 100}}, eNpcGroup::Evil);
    const Fighter friendly({{EnumAttr::ATTR_MAXHP, 100}}, eNpcGroup::Evil);
    const Fighter foe({{EnumAttr::ATTR_MAXHP, 100}}, eNpcGroup::Justice);
    const auto affects = [&](const Fighter& target) {
        return AffectResult(eAffectType::ExceptSelf, eAffectEffect::NegativeEffect, user, target,
                            eEffectRangeType::HurtType, nullptr);
    };
    EXPECT_TRUE(affects(friendly));
    EXPECT_TRUE(affects(foe));
    EXPECT_FALSE(affects(user));
}

// Hits are named in frames, thirty a second; who is twice as fast strikes in half the time.
TEST_F(SkillTest, StrikesAtTheMomentsOfItsAction) {
    // Frames 15 and 30 are 0.5 and 1 second at speed 1, and 0.25 and 0.5 at speed 2.
    constexpr int32_t Skill = 51, Action = 52;
    HolderManager::m_ActionHolder.Init(
        {Row<ActionHolder>({{"Key", Action}, {"BehitPointDelay", FloatList{15, 30}}, {"Speed", 1}})});
    HolderManager::m_SkillHolder.Init({Row<SkillHolder>({{"Key", Skill},
                                                         {"SkillType", eSkillType::AttackType},
                                                         {"SkillRange", eSkillRange::Arc},
                                                         {"RangeArgs", FloatList{360, 2}},
                                                         {"AttackID", Action},
                                                         {"LastTime", 2}})});
    for (const double speed : {1.0, 2.0}) {
        Fighter striker({{EnumAttr::ATTR_MAXHP, 100}, {EnumAttr::ATTR_ATTACKSPEED, speed}}, eNpcGroup::Justice);
        std::vector<double> moments;
        // The clock runs on from one speed to the next, so moments are measured from the start of
        // each use.
        const double start = engine::Clock::GameTime();
        const eCommandReply reply =
            striker.Skills().DoUseSkillEvent({.uSkillid = Skill, .bByScript = true, .callback = [&](auto&&...) {
                                                  moments.push_back(engine::Clock::GameTime() - start);
                                              }});
        // 45 frames make 1.5 seconds, enough for the later blow at 1 second. Only the callbacks
        // are updated, not the striker, so the blows have to come from there.
        for (int frame = 0; frame < 45; ++frame) {
            engine::Clock::Advance(1.0f / 30);
            BrioCallBackManager::GetInst().Update();
        }
        // These two must stop the test when they fail, because the lines below read both moments.
        ASSERT_EQ(reply, eCommandReply::YesSir);
        ASSERT_EQ(moments.size(), 2) << speed;
        // A blow can only be noticed on a whole frame, about 0.033 seconds long; the tolerance is
        // a little wider than that.
        EXPECT_NEAR(moments[0], 0.5 / speed, 0.04);
        EXPECT_NEAR(moments[1], 1 / speed, 0.04);
    }
}

// A storm around him strikes by itself every second: his blow lands none the less, and his whirl whirls on.
TEST_F(SkillTest, GoesOnWhileAScriptUsesAnother) {
    // The cut has a single blow due after 15 frames, the whirl repeats by its interval of 0.5
    // seconds, and the storm lasts 0.1 seconds, so one storm is over before the next is called.
    constexpr int32_t Cut = 61, Whirl = 62, Storm = 63, Action = 64;
    HolderManager::m_ActionHolder.Init({Row<ActionHolder>(
        {{"Key", Action}, {"BehitType", eActionType::Other}, {"BehitPointDelay", FloatList{15}}, {"Speed", 1}})});
    const auto skill = [=](int32_t key, int32_t kind, float interval) {
        return Row<SkillHolder>({{"Key", key},
                                 {"SkillType", kind},
                                 {"SkillRange", eSkillRange::Arc},
                                 {"RangeArgs", FloatList{360, 2}},
                                 {"AttackID", Action},
                                 {"Interval", interval},
                                 {"LastTime", key == Storm ? 0.1f : 2.0f}});
    };
    HolderManager::m_SkillHolder.Init({skill(Cut, eSkillType::AttackType, 0), skill(Whirl, eSkillType::SkillType, 0.5f),
                                       skill(Storm, eSkillType::SkillType, 0)});
    // Pairs of the skill in use and how often it must strike within the loop. Each pass takes a
    // new striker, so nothing of the cut is left when the whirl begins.
    for (const auto& [used, hits] : {std::pair(Cut, 1), std::pair(Whirl, 4)}) {
        Fighter striker({{EnumAttr::ATTR_MAXHP, 100}, {EnumAttr::ATTR_ATTACKSPEED, 1}}, eNpcGroup::Justice);
        int struck = 0;
        striker.Skills().DoUseSkillEvent(
            {.uSkillid = static_cast<uint32_t>(used), .callback = [&](auto&&...) { ++struck; }});
        // 54 frames are 1.8 seconds, a little less than the 2 seconds that both skills last, so
        // their use is not yet over when the hits are counted.
        for (int frame = 0; frame < 54; ++frame) {
            // The storm comes on frames 5, 15, 25, 35 and 45. The first comes before the cut's
            // blow is due, so a storm that ended the skill under way would cost that blow. It has
            // no callback, and its own hits are not counted.
            if (frame % 10 == 5) {
                striker.Skills().DoUseSkillEvent({.uSkillid = Storm, .bByScript = true});
            }
            engine::Clock::Advance(1.0f / 30);
            BrioCallBackManager::GetInst().Update();
            striker.Update();
        }
        EXPECT_EQ(struck, hits) << used;
    }
}

// A look at another boss holds everybody just then. Whoever is not let go hangs there for the rest of the fight.
TEST_F(SkillTest, LetsGoWhenTheThrowHasMissedItsMoment) {
    // The throw's moment is at frame 15, half a second after its use, and the skill lasts one
    // second.
    constexpr int32_t Throw = 54, Action = 55;
    HolderManager::m_ActionHolder.Init(
        {Row<ActionHolder>({{"Key", Action}, {"BehitPointDelay", FloatList{15}}, {"Speed", 1}})});
    HolderManager::m_SkillHolder.Init({Row<SkillHolder>({{"Key", Throw},
                                                         {"SkillType", eSkillType::SkillType},
                                                         {"SkillRange", eSkillRange::RemoveBind},
                                                         {"AttackID", Action},
                                                         {"LastTime", 1}})});
    Fighter boss({{EnumAttr::ATTR_MAXHP, 100}}, eNpcGroup::Evil);
    Fighter victim({{EnumAttr::ATTR_MAXHP, 100}}, eNpcGroup::Justice);
    boss.SetGrabNpc(&victim);
    boss.Skills().DoUseSkillEvent({.uSkillid = Throw});
    // The hold must come after the skill has begun and before any time has passed, so that it
    // already lies on the boss when the moment of the throw arrives.
    boss.Holds().Give(HeldBy::Story, this);
    // 45 frames lead past both the missed moment and the end of the skill, so it may let go at
    // either.
    for (int frame = 0; frame < 45; ++frame) {
        engine::Clock::Advance(1.0f / 30);
        BrioCallBackManager::GetInst().Update();
        boss.Update();
    }
    EXPECT_FALSE(boss.GrabNpc());
}

// Fire that burns on after its skill is nobody himself: what it is given, and how strong it is, are its user's.
TEST_F(SkillTest, ActsForWhoeverHasUsedIt) {
    constexpr int32_t Fire = 56, Rage = 8;
    HolderManager::m_BuffHolder.Init({Row<BuffHolder>({{"Key", Rage}, {"LastTime", 10}})});
    HolderManager::m_SkillHolder.Init(
        {Row<SkillHolder>({{"Key", 10000000 + Fire}, {"SkillType", eSkillType::SkillType}})});
    const SkillContent& skill = *FindSkill(10000000 + Fire);
    Fighter user({{EnumAttr::ATTR_MAXHP, 100}, {EnumAttr::ATTR_ATTACK, 70}}, eNpcGroup::Justice);
    // The skill info gets only the address of this row, so the row has to outlive its use.
    const SkillUpContent row;
    user.Skills().AddSkill(10000000 + Fire, std::make_shared<CSkillupInfo>(3, &row, &user));
    // CreateSkillNpc gives back an id, by which the scene finds the new body.
    CBaseNpc& fire = *BattleScene::GetInst().GetNpc(CreateSkillNpc(user, 10000000 + Fire, {}));

    EXPECT_EQ(fire.Numbers().GetAttr(EnumAttr::ATTR_ATTACK), 70);
    // Both must name the very same upgrade: the fire itself was never given one, only its user
    // was.
    EXPECT_EQ(fire.Skills().GetSkillUpLoader(skill), user.Skills().GetSkillUpLoader(skill));
    // The buff is handed to the fire and looked for on the user.
    fire.Buffs().AddBuff(Rage, nullptr, nullptr, false);
    EXPECT_TRUE(user.Buffs().FindBuff(Rage));
    fire.Buffs().AddDestroyBuff(Rage);
    // The buff is only marked for removal through the fire; the user's own update is run before it
    // is looked for again. The clock has not moved meanwhile, so its 10 seconds cannot have run
    // out by themselves.
    user.Buffs().Update();
    EXPECT_FALSE(user.Buffs().FindBuff(Rage));
}

// Rain that was called just before a pause falls after it.
TEST_F(SkillTest, BeginsWhenTheFightGoesOn) {
    constexpr uint32_t Rain = 10000057;
    constexpr const char* Body = "resources/npc/npc/skillnpc_model.x";
    HolderManager::m_SkillHolder.Init({Row<SkillHolder>(
        {{"Key", static_cast<int32_t>(Rain)}, {"SkillType", eSkillType::SkillType}, {"LastTime", 5.0f}})});
    // The body is written and loaded beforehand, so that the pause is what keeps the rain waiting
    // and not a model that is still on its way.
    WriteTemplate(m_folder, Body, engine::Data::Map{});
    LoadHelp::LoadObject("", Body, LoadPriority::Normal, {}, false, true);
    // Loading needs both calls in turn: the messages of the host are delivered first, then
    // LoadHelp goes on with them, until nothing is left.
    while (LoadHelp::IsSomethingInLoading()) {
        engine::Host::DeliverMessages();
        LoadHelp::Update();
    }
    Fighter user({{EnumAttr::ATTR_MAXHP, 100}}, eNpcGroup::Justice);
    BattleScene& scene = BattleScene::GetInst();
    // It has to be made before the pause, as that is the case in question.
    const CBaseNpc& rain = *scene.GetNpc(CreateSkillNpc(user, Rain, {}));
    // The first pass holds the scene for three frames, the second lets it go with the same holder
    // and gives it three more.
    for (const bool stands : {true, false}) {
        scene.Pause(stands, this);
        for (int frame = 0; frame < 3; ++frame) {
            engine::Clock::Advance(1.0f / 30);
            scene.Update();
        }
        // The body must be there in both passes; otherwise the first would hold for the wrong
        // reason.
        ASSERT_TRUE(rain.Body().Model());
        // While the scene stands the rain must not be in its skill, and once it goes on it must
        // be.
        EXPECT_EQ(rain.GetCurrActState() == eActionState::Skill, !stands);
    }
}

// A stick that is let go before his blow is over leads him nowhere afterwards.
TEST_F(SkillTest, StaysWhereTheStickIsLetGo) {
    Avatar& hero = Avatar::GetInst();
    // A goal and the mark of steering are set by hand, as if the stick were still held; Stand()
    // has to wipe both.
    hero.NextPosition = {5, 0, 0};
    hero.InMouseControl = true;
    hero.Stand();
    EXPECT_EQ(hero.NextPosition, engine::Vector3(0));
    EXPECT_FALSE(hero.InMouseControl);
}

// Who draws back has his enemy behind him. Lightning that he calls then falls on that one, not on the ground ahead, nor
// on whom he struck before and has left far away, nor on himself.
TEST_F(SkillTest, ReachesWhoStandsBehindTheHero) {
    HolderManager::m_SkillHolder.Init({Row<SkillHolder>({{"Key", 10000059},
                                                         {"SkillType", eSkillType::SkillType},
                                                         {"SkillRange", eSkillRange::TargetCircle},
                                                         {"AffectType", eAffectType::AffectEnemy},
                                                         {"LockList", IntList{0}},
                                                         {"RangeArgs", FloatList{2}},
                                                         {"JudgeArgs", FloatList{160, 9}}})});
    // The scene takes over the fighter, so the reference is taken before the pointer is moved
    // away. It stays good because the fighter himself does not move in memory.
    const auto stand = [](eNpcGroup side, eNpcSort kind, float ahead) -> Fighter& {
        auto fighter = std::make_unique<Fighter>(Fighter::Attributes{{EnumAttr::ATTR_MAXHP, 100}}, side, kind);
        fighter->Stand({0, 0, ahead}, engine::Forward);
        Fighter& there = *fighter;
        BattleScene::GetInst().AddNpc(std::move(fighter));
        return there;
    };
    // All three stand on the z axis: the enemy to be struck 4 behind the hero, the other 30 ahead.
    Fighter& hero = stand(eNpcGroup::Justice, eNpcSort::Avatar, 0);
    Fighter& behind = stand(eNpcGroup::Evil, eNpcSort::Monster, -4);
    Fighter& far = stand(eNpcGroup::Evil, eNpcSort::Monster, 30);
    BattleScene::GetInst().Update(); // they are met from now on

    // He starts once with the far enemy as his target and once with himself; both must give way to
    // the one behind.
    for (Fighter* const before : {&far, &hero}) {
        // The pass before has left him in a skill and turned round. Idle and facing ahead again,
        // he has to find the enemy anew.
        hero.EnterState(eActionState::Idle);
        hero.Stand({}, engine::Forward);
        hero.Aim().SetCurrTarget(before);
        hero.Skills().DoUseSkillEvent({.uSkillid = 10000059});
        EXPECT_EQ(hero.Aim().CurrTarget(), &behind);
        // Facing ahead is z = 1, so he must have turned almost wholly round.
        EXPECT_LT(hero.Body().Forward().z, -0.9f);
        // The point of the strike must lie near the enemy at -4, beyond -3 on his side.
        EXPECT_LT(hero.Aim().GetUseSkillInfo(*FindSkill(10000059))->specifiedPoint.z, -3);
    }
}

// Energy counts in points, health as a share of all that somebody can have.
TEST_F(SkillTest, TakesEnergyOrHealth) {
    Fighter user({{EnumAttr::ATTR_MAXHP, 1000}, {EnumAttr::ATTR_MAXMP, 100}}, eNpcGroup::Justice);
    user.Health().SetMp(30);
    // Energy stays at 30 throughout, while health is set anew for each question.
    const auto canPay = [&](int32_t kind, int32_t cost, int64_t health) {
        user.Health().SetHp(health);
        SkillContent skill;
        skill.CostType = static_cast<uint8_t>(kind);
        skill.CostValue = cost;
        return user.Skills().CanPay(skill);
    };
    // Exactly enough is enough: 30 points pay for 30 even with 1 health, and 31 cannot be made up
    // from 1000 health.
    EXPECT_TRUE(canPay(eCostType::CostMp, 30, 1));
    EXPECT_FALSE(canPay(eCostType::CostMp, 31, 1000));
    // The share is counted in ten-thousandths of the maximum: 2000 of them are a fifth of 1000, so
    // 200 health pays and 199 does not.
    EXPECT_TRUE(canPay(eCostType::CostHp, 2000, 200));
    EXPECT_FALSE(canPay(eCostType::CostHp, 2000, 199));
}

// Such a blow is the end of whoever it flings away.
TEST_F(SkillTest, FlingsAwayWhoIsLightEnough) {
    // He differs from the light one only in that he cannot be flung.
    struct Giant final : Fighter {
        using Fighter::Fighter;
        bool IsBeatFly() const override { return false; }
    };
    constexpr int32_t Flung = 53;
    HolderManager::m_ActionHolder.Init({Row<ActionHolder>(
        {{"Key", Flung}, {"BehitType", eActionType::Ragdoll}, {"ExtraArgs", StringList{"30", "3"}}})});
    const Fighter::Attributes healthy{{EnumAttr::ATTR_MAXHP, 100}};
    Fighter striker(healthy, eNpcGroup::Justice), light(healthy, eNpcGroup::Evil);
    Giant giant(healthy, eNpcGroup::Evil);
    // Both get the same blow at the same health, so any difference in the outcome comes from
    // IsBeatFly. The casts give the list one common type.
    for (CBaseNpc* const struck : {static_cast<CBaseNpc*>(&light), static_cast<CBaseNpc*>(&giant)}) {
        struck->Hits().BeHit(Flung, striker, nullptr, true, true);
    }
    EXPECT_TRUE(light.IsDead());
    EXPECT_FALSE(giant.IsDead());
}

} // namespace

} // namespace game
