/*
 * Puts fighters into a running battle and checks that a hold stays on somebody until its giver
 * takes it back or is gone, or until a fall ends it. A hold is a set of flags, handed over with
 * Give and returned with TakeBack under the same pointer; scene pauses, buffs, a grab and a thrown
 * hook lead to the same flags by other ways. The tests read them through Forbid, or through
 * IsFree, which also asks for the idle state. The scene owns the fighters and moves on with Turn,
 * so what comes with an update is checked after a turn.
 */
#include "engine/animation/ClipPlayer.hpp"
#include "engine/physics/CharacterController.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/effects/particles/CHook.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "tests/game/battle/BattleTest.hpp"

namespace game {

namespace {

class HoldTest : public BattleTest {
protected:
    static constexpr int32_t Daze = 1, Ice = 2;

    // One row stuns and the other freezes, so two different buffs can forbid the same thing at
    // once. The test that uses them ends both itself with AddDestroyBuff and does not wait for
    // LastTime.
    HoldTest() {
        HolderManager::m_BuffHolder.Init({Row<BuffHolder>({{"Key", Daze}, {"LastTime", -1}, {"IsStun", true}}),
                                          Row<BuffHolder>({{"Key", Ice}, {"LastTime", -1}, {"IsFrost", true}})});
    }

    // In the fight, where the scene finds him.
    static Fighter& Add(eNpcGroup side) {
        auto fighter = std::make_unique<Fighter>(Fighter::Attributes{{EnumAttr::ATTR_MAXHP, 1000}}, side);
        // The reference is taken before the move. The fighter stays at his address while the scene
        // becomes his owner, so it is good for as long as the scene keeps him.
        Fighter& added = *fighter;
        BattleScene::GetInst().AddNpc(std::move(fighter));
        Turn(0.1f);
        return added;
    }
    static void Turn(float seconds) {
        // Time passes in frames of a thirtieth of a second, so 0.1 makes about three. A rest
        // shorter than a frame still costs a whole one. The clock moves first, then physics, then
        // the scene, which so works with the time and the physics of the same frame.
        for (float left = seconds; left > 0; left -= 1.0f / 30) {
            engine::Clock::Advance(1.0f / 30);
            engine::PhysicsWork::Update();
            BattleScene::GetInst().Update();
        }
    }
    // Clear flags are not enough: somebody whose holds are all gone but who was left standing in
    // the stunned state is not free.
    static bool IsFree(const Fighter& fighter) {
        const ActorHolds& holds = fighter.Holds();
        return !holds.Forbid(&Hold::living) && !holds.Forbid(&Hold::deciding) && !holds.Forbid(&Hold::skills) &&
               !holds.Forbid(&Hold::seized) && fighter.GetCurrActState() == eActionState::Idle;
    }
};

} // namespace

// Whoever is held by two is free when both have let go, and what a fall ends ends for him alone.
TEST_F(HoldTest, EachTakesBackOnlyHisOwn) {
    BattleScene& scene = BattleScene::GetInst();
    Fighter& fighter = Add(eNpcGroup::Justice);
    Fighter& monster = Add(eNpcGroup::Evil);
    // Their values mean nothing. Each address is the name under which one holder gives and takes
    // back, so two pauses of the same sort can be told apart.
    int bag = 0, shop = 0, boss = 0, story = 0, gate = 0, cart = 0;
    // No turn runs between a hold and its check, so the buffs are updated by hand to bring the
    // change into force.
    const auto buff = [&](uint32_t id, bool held) {
        held ? fighter.Buffs().AddBuff(id, &monster, nullptr, false) : fighter.Buffs().AddDestroyBuff(id);
        fighter.Buffs().Update();
    };
    const auto carry = [&](const void* who, bool held) {
        held ? fighter.Holds().Give(HeldBy::Gate, who) : fighter.Holds().TakeBack(HeldBy::Gate, who);
    };
    // Each way names the flag it must keep forbidden while it lasts, and says whether it is still
    // there after a death and a resurrection. Stun, ice and hand end with the fall; pauses, gate
    // and cart do not.
    const struct {
        const char* what;
        bool Hold::*forbidden;
        bool outlivesAFall;
        std::function<void(bool held)> hold;
    } ways[] = {
        {"his bag", &Hold::living, true, [&](bool held) { scene.Pause(held, &bag); }},
        {"a shop", &Hold::living, true, [&](bool held) { scene.Pause(held, &shop); }},
        {"a boss", &Hold::striking, true, [&](bool held) { scene.PauseAllNpc(held, &boss); }},
        {"a story", &Hold::striking, true, [&](bool held) { scene.PauseAllNpc(held, &story); }},
        {"a gate", &Hold::deciding, true, [&](bool held) { carry(&gate, held); }},
        {"a cart", &Hold::deciding, true, [&](bool held) { carry(&cart, held); }},
        {"a stun", &Hold::skills, false, [&](bool held) { buff(Daze, held); }},
        {"ice", &Hold::skills, false, [&](bool held) { buff(Ice, held); }},
        {"a hand", &Hold::seized, false,
         [&](bool held) {
             // A grab has two halves: the monster knows whom it holds, and the held one bears the
             // flag under the monster's pointer. ReleaseGrabbed starts from the monster and must
             // undo both.
             if (held) {
                 monster.SetGrabNpc(&fighter);
                 fighter.Holds().Give(HeldBy::Grab, &monster);
             } else {
                 ReleaseGrabbed(monster);
             }
         }},
    };
    const struct {
        const char* what;
        bool isAFall;
        std::function<void()> happens;
    } meanwhile[] = {
        {"", false, [] {}},
        {", and he falls", true,
         [&] {
             fighter.NpcDead(true, nullptr);
             fighter.Resurrect(true);
         }},
        {", and he is led for a moment", false,
         [&] {
             // Trusteeship comes and goes at once. Ending it must not sweep away holds that others
             // gave before.
             fighter.SetTrusteeship(true);
             fighter.SetTrusteeship(false);
         }},
    };
    for (const auto& event : meanwhile) {
        for (const auto& first : ways) {
            for (const auto& second : ways) {
                // A way is not paired with itself, since both would use the same pointer. Nine
                // ways make 72 ordered pairs, and three events make 216 rounds on the same two
                // fighters, so each round has to leave them as it found them.
                if (&first == &second) {
                    continue;
                }
                SCOPED_TRACE(engine::Concat(first.what, " and ", second.what, event.what));
                first.hold(true);
                second.hold(true);
                event.happens();
                first.hold(false);
                // With a gate first and a stun second, a fall ends the stun, so skills are allowed
                // again here. The other way round the gate outlives the fall, and deciding stays
                // forbidden although the stun has been taken back.
                EXPECT_EQ(fighter.Holds().Forbid(second.forbidden), !event.isAFall || second.outlivesAFall);
                // After a fall this may take back something that has already ended, which must do
                // no harm.
                second.hold(false);
                EXPECT_TRUE(IsFree(fighter));
            }
        }
    }
    // The bag and the shop paused the scene by turns, and each lifted its own pause, so the
    // fight's clock has to run again.
    EXPECT_FALSE(FightClock::IsPaused());
}

// A likeness of the hero vanishes when its time is over, whatever it has in its hands.
TEST_F(HoldTest, NobodyIsHeldByWhoHasGone) {
    Fighter& fighter = Add(eNpcGroup::Justice);
    Fighter& monster = Add(eNpcGroup::Evil);
    monster.SetGrabNpc(&fighter);
    fighter.Holds().Give(HeldBy::Grab, &monster);
    // The hold must last through ordinary turns; otherwise being free at the end would prove
    // nothing about the removal.
    Turn(0.1f);
    EXPECT_FALSE(IsFree(fighter));
    monster.RemoveNpc();
    // The scene carries out the removal during its turn. The monster belongs to it, so the
    // reference is not used after this.
    Turn(0.1f);
    EXPECT_TRUE(IsFree(fighter));
}

// He hung on his arm, and is neither a part of the dead nor as large as that one had become.
TEST_F(HoldTest, WhoeverIsHeldOutlivesHisHolder) {
    Fighter& fighter = Add(eNpcGroup::Justice);
    Fighter& monster = Add(eNpcGroup::Evil);
    engine::Object& body = *fighter.Body().Model();
    monster.SetGrabNpc(&fighter);
    fighter.Holds().Give(HeldBy::Grab, &monster);
    // He is hung on the monster before it grows, so he is beneath it when the scale of 2 comes,
    // and has to be back at 1 once he is free.
    body.SetParent(monster.Body().Model());
    monster.Body().GetTransform()->SetLocalScale(engine::Vector3(2));
    monster.NpcDead(true, nullptr);
    Turn(0.1f);
    EXPECT_TRUE(IsFree(fighter));
    // His trigger is still in its own layer, so what death does to the monster's body has not
    // spread to him.
    EXPECT_EQ(body.Child("TriggerObject")->Layer(), DEFINE::NPC_TRIGGER_LAYER);
    EXPECT_EQ(body.GetTransform().Scale(), engine::Vector3(1));
}

// Monsters come in bodies of others that have fallen, which were there before them. Whoever stands near feels their
// area blows as well.
TEST_F(HoldTest, UsedBodiesSeeWhoIsThere) {
    Fighter& there = Add(eNpcGroup::Justice);
    Fighter& comer = Add(eNpcGroup::Evil);
    // The trigger is set up anew around somebody who already stands inside it. He makes no step
    // into it, and must be found all the same.
    comer.Sight().Clear();
    comer.Sight().AddRangeTrigger();
    Turn(0.1f);
    // The list has to match exactly: comer must not find himself in it either.
    EXPECT_EQ(comer.Sight().GetRangeNpcList(), std::vector<CBaseNpc*>{&there});
}

// A hand would take him off the cart that he rides, and nobody would let him get off it.
TEST_F(HoldTest, NobodySeizesWhoIsOnHisWay) {
    const Fighter& fighter = Add(eNpcGroup::Justice);
    fighter.Holds().Give(HeldBy::Gate, this);
    EXPECT_FALSE(fighter.Guard().CanBeGrab());
    fighter.Holds().TakeBack(HeldBy::Gate, this);
    EXPECT_TRUE(fighter.Guard().CanBeGrab());
}

// A companion is in nobody's way, also after one of them has lain there.
TEST_F(HoldTest, CompanionsWalkThroughEachOther) {
    Fighter& hero = Add(eNpcGroup::Justice);
    Fighter& companion = Add(eNpcGroup::Justice);
    const auto meet = [&] { return hero.Body().NpcCollider()->Meets(*companion.Body().NpcCollider()); };
    EXPECT_TRUE(meet());
    // This is said once, by the companion about the hero. It has to hold whichever of the two dies
    // and rises afterwards, so the loop lets both fall in turn.
    companion.Body().LetPass(hero);
    EXPECT_FALSE(meet());
    for (Fighter* const fallen : {&hero, &companion}) {
        fallen->NpcDead(true, nullptr);
        fallen->Resurrect(true);
        EXPECT_FALSE(meet());
    }
}

// His ghost may know how to rise, too. Then the hero still lies there, and the defeat has to be told.
TEST_F(HoldTest, RisingGhostsEndNoDefeat) {
    BattleScene& scene = BattleScene::GetInst();
    scene.CreateGhost(1, -1, eNpcGroup::Justice, {}, engine::NoRotation);
    Turn(0.1f);
    // Nobody else was added in this test, so the first in the list is the ghost.
    CBaseNpc& ghost = *scene.GetNpcs().front();
    scene.GameOver(true, false);
    ghost.NpcDead(true, nullptr);
    ghost.Resurrect(false);
    EXPECT_TRUE(scene.IsGameOver());
}

// All that another way of holding somebody takes.
TEST_F(HoldTest, RootsKeepHimInHisPlace) {
    // A new hold needs no more than its flags; those not named keep their defaults. Give and
    // TakeBack treat it like the ones in HeldBy.
    constexpr Hold Roots{.moving = true};
    Fighter& fighter = Add(eNpcGroup::Justice);
    fighter.Moving().SetMoveSpeed(5);
    // The goal is far enough: at a speed of 5, the two seconds in which he may run cover about 10
    // of the 20, so he does not stand still merely because he has arrived.
    fighter.Command(RunToCommandArg{.dstPosition = {20, 0, 0}});
    const auto wayOfASecond = [&] {
        const float before = fighter.Body().GetPosition().x;
        Turn(1);
        return fighter.Body().GetPosition().x - before;
    };
    EXPECT_GT(wayOfASecond(), 1);
    fighter.Holds().Give(Roots, this);
    EXPECT_EQ(wayOfASecond(), 0);
    fighter.Holds().TakeBack(Roots, this);
    // No second command is given. The first one has outlasted the roots, and he goes on with it.
    EXPECT_GT(wayOfASecond(), 1);
}

// A blow interrupts how he stands there, and not what keeps him.
TEST_F(HoldTest, WhoIsStruckMeanwhileIsNotFree) {
    constexpr int32_t Skill = 51;
    // The skill has a row, so that a refusal is not owed to an unknown key.
    HolderManager::m_SkillHolder.Init({Row<SkillHolder>({{"Key", Skill}, {"SkillType", eSkillType::SkillType}})});
    Fighter& fighter = Add(eNpcGroup::Evil);
    for (const Hold& hold : {HeldBy::Stun, HeldBy::Grab}) {
        fighter.Holds().Give(hold, this);
        fighter.EnterState(eActionState::Behit);
        EXPECT_NE(fighter.Command(UseSkillCommandArg{.uSkillid = Skill}), eCommandReply::YesSir);
        EXPECT_EQ(fighter.CheckNpcBehaviour(), eNpcBehaviour::GameStory);
        fighter.LeaveState(eActionState::Behit);
        // Leaving the blow leads back to the stun and not to idle, because the hold is still
        // there. Only taking it back sets him free.
        EXPECT_EQ(fighter.GetCurrActState(), eActionState::Stun);
        fighter.Holds().TakeBack(hold, this);
        EXPECT_TRUE(IsFree(fighter));
    }
}

// His hook catches nobody for him any more, and who hangs on it is free.
TEST_F(HoldTest, WhoIsInterruptedLetsGoOfHisHook) {
    SkillContent skill;
    skill.AffectType = eAffectType::AffectEnemy;
    skill.LockList = {eLockType::None};
    const struct {
        const char* what;
        std::function<void(Fighter& thrower)> interrupt;
    } ways[] = {
        {"a blow", [](Fighter& thrower) { thrower.EnterState(eActionState::Behit); }},
        {"his death", [](Fighter& thrower) { thrower.NpcDead(true, nullptr); }},
        {"being taken away", [](Fighter& thrower) { thrower.Release(eObjectDestroyType::Memory); }},
    };
    for (const bool caught : {false, true}) {
        for (const auto& way : ways) {
            SCOPED_TRACE(engine::Concat(way.what, caught ? " after the catch" : " before it"));
            Fighter& thrower = Add(eNpcGroup::Evil);
            const Fighter& victim = Add(eNpcGroup::Justice);
            // The hook hangs on the holder, and the holder on the thrower's model. Clip player and
            // collider are in place before the hook's Init runs.
            engine::Object& holder = engine::Object::Make("holder", thrower.Body().Model());
            holder.Add<engine::ClipPlayer>();
            engine::Object& end = engine::Object::Make("hook", &holder);
            end.Add<engine::SphereCollider>();
            auto& hook = end.Add<CHook>();
            hook.Init();

            auto* const state = dynamic_cast<CHookState*>(thrower.GetState(eActionState::Hook));
            // The state gets its skill before it is entered, and the particle index afterwards.
            // From then on the hook must have a listener; without one, the check that it is gone
            // later would pass for nothing.
            state->SetSkillLoader(skill);
            thrower.EnterState(eActionState::Hook);
            state->SetParticleIndex(1);
            ASSERT_TRUE(hook.HookEvent);
            if (caught) {
                // The call goes through a copy, so the listener may clear HookEvent while it is
                // still running.
                const auto listener = hook.HookEvent;
                listener(hook, victim.Body().Model());
                ASSERT_TRUE(victim.Holds().Forbid(&Hold::seized));
            }
            way.interrupt(thrower);
            // Both checks hold for all six cases. Before a catch the victim was free anyway, and
            // there the lost listener is what counts.
            EXPECT_FALSE(hook.HookEvent);
            EXPECT_FALSE(victim.Holds().Forbid(&Hold::seized));
            end.Destroy();
        }
    }
}

} // namespace game
