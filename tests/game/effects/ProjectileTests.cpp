/*
 * Plays projectiles through whole flights, frame by frame, and compares whom they hit and where
 * they end. A test writes a row with SetRows, creates the particle and lets Turn pass the time;
 * the particle calls hitCallback, which first asks the test's m_answer and then writes the hit
 * into m_heard. The answer steers the particle: it names a target, leaps on, starts the next line
 * or removes the shot. The hook at the end needs no row and reports through its own HookEvent.
 */
#include "engine/animation/ClipPlayer.hpp"
#include "engine/physics/RigidBody.hpp"
#include "game/effects/particles/CChaseFlyParticle.hpp"
#include "game/effects/particles/CHook.hpp"
#include "game/effects/particles/CLineParticle.hpp"
#include "tests/game/effects/EffectsTest.hpp"

using namespace game;
using engine::Concat;
using engine::Object;
using engine::Vector3;
using testing::ElementsAre;

namespace {

class ProjectileTests : public EffectsTest {
protected:
    ProjectileTests() {
        m_hits.skillLoaderKey = 30;
        // The lambda looks m_answer up at each call, so a test may create its particle first and
        // set the answer afterwards, as the first chasing test does. It captures the fixture, so
        // m_hits must not be used beyond the fixture's life.
        m_hits.hitCallback = [this](uint32_t index, uint32_t target, uint32_t skill, eChaseState state, bool) {
            if (m_answer) {
                m_answer(index, state);
            }
            // In CheckState a chaser asks for a target and has hit nobody yet, so that call must
            // not enter the log.
            if (state != eChaseState::CheckState) {
                m_heard.push_back(Concat(target, " by ", skill));
            }
        };
    }

    CParticleHitInfo m_hits;
    std::function<void(uint32_t index, eChaseState state)> m_answer; // what the skill does
    std::vector<std::string> m_heard;
    Object& m_archer = AddActor("1", Vector3(0), DEFINE::AVATAR_LAYER);
};

// The key is 1, the number that the tests pass on when they create a particle. The offset of 1 in
// y is the height at which the arrow is later seen to fly.
std::vector<std::pair<std::string, Cell>> Shot(int32_t kind, FloatList speed, FloatList args) {
    return {{"Key", 1},          {"Sort", kind},    {"Path", "resources/effect/arrow.x"},
            {"LastTime", -1},    {"OriginTime", 1}, {"Offset", Vector3(0, 1, 0)},
            {"FlySpeed", speed}, {"FlyArgs", args}, {"FlyOrbitList", FloatList{0, 0}}};
}

} // namespace

TEST_F(ProjectileTests, ArrowsHitWhomTheyTouchAndEndWithTheirRange) {
    SetRows({Shot(eParticleType::NonChase_Penetration, {18, 0}, {10})});
    AddActor("7", {0, 0, 4});
    AddActor("8", {3, 0, 6});
    AddActor("9", {0, 0, 8});
    const uint32_t arrow = m_effects.CreateNonChaselParticle(1, m_archer, Vector3(0), &m_hits);
    CParticle* const effect = m_effects.GetParticle(arrow);
    int ends = 0;
    effect->SetDestoryHandle([&](uint32_t) { ++ends; });
    // In 0.3 seconds at 18 a second it covers 5.4, so it is past the actor at 4 and short of the
    // one at 8.
    Turn(0.3f);
    ASSERT_TRUE(ObjectOf(arrow));
    EXPECT_EQ(ObjectOf(arrow)->GetTransform().Position().y, 1);
    // The count is tested first: effect is a plain pointer and must not be asked for its state
    // once the end has been reported.
    while (ends == 0 && effect->State() == eParticleState::Update) {
        Turn();
    }
    // Actor 8 stands 3 beside the path and is missed. The hit at 4 does not stop the arrow, so it
    // also reaches the one at 8.
    EXPECT_THAT(m_heard, ElementsAre("7 by 30", "9 by 30"));
    EXPECT_NEAR(ObjectOf(arrow)->GetTransform().Position().z, 10, 0.7f);

    // Its head goes at once, the rest fades; whatever happens meanwhile, it ends once.
    EXPECT_FALSE(ObjectOf(arrow)->Child("head")->Active());
    // The second call comes 0.2 seconds after the first. It must neither bring the end forward nor
    // cause a second report.
    effect->Remove();
    Turn(0.2f);
    effect->Remove();
    EXPECT_EQ(ends, 0);
    Turn(0.2f);
    EXPECT_FALSE(m_effects.GetParticle(arrow));
    EXPECT_EQ(ends, 1);
}

// Each flies over four metres in a frame.
TEST_F(ProjectileTests, NobodyIsFlownPastOnSlowMachines) {
    m_frame = 0.25f;
    SetRows({Shot(eParticleType::NonChase_Penetration, {18, 0}, {12})});
    // The starts shift both actors along the step of 18 * 0.25 = 4.5, so that they lie at
    // different points between two frames. With 0.5 they stand at 1.5 and 5.5, with 3.5 at 4.5 and
    // 8.5.
    for (const float start : {0.5f, 1.5f, 2.5f, 3.5f}) {
        Object& near = AddActor("7", {0, 0, start + 1});
        Object& far = AddActor("8", {0, 0, start + 5});
        m_effects.CreateNonChaselParticle(1, m_archer, Vector3(0), &m_hits);
        Turn(3);
        EXPECT_THAT(m_heard, ElementsAre("7 by 30", "8 by 30")) << start;
        m_heard.clear();
        // Both must be gone before the next round, or its arrow would hit them as well and the log
        // would grow.
        near.DestroyNow();
        far.DestroyNow();
    }
}

TEST_F(ProjectileTests, WhatChasesFindsItsTargetsAndLeapsOn) {
    SetRows({Shot(eParticleType::Chase_PopUp_NoRepeat, {11, 0}, {2, 8, 120})});
    Object* const targets[] = {&AddActor("7", {2, 0, 5}), &AddActor("8", {-2, 0, 6}), &AddActor("9", {0, 0, 9})};
    const uint32_t spark = m_effects.CreateChaseParticle(1, m_archer, &m_hits);
    m_answer = [&](uint32_t index, eChaseState state) {
        auto& chaser = dynamic_cast<CChaseFlyParticle&>(*m_effects.GetParticle(index));
        if (state == eChaseState::CheckState) {
            chaser.SetDestinationTrans(*targets[0]);
            chaser.SetChaseState(eChaseState::ChaseState);
        } else if (chaser.CheckPopUp()) {
            // The first actor not yet hit is next: after 7 this is 8. The result is used
            // unchecked, so there must be more targets than hits; here three stand against two.
            Object** const next = std::find_if(const_cast<Object**>(targets), const_cast<Object**>(std::end(targets)),
                                               [&](const Object* one) { return !chaser.ContainNpc(*one); });
            chaser.UpdatePopUpInfo(*next);
        }
    };
    // At 11 a second this is about 6.6 of flight: enough for the first target, some 5.4 away, but
    // not for the second, about 4.1 further on.
    Turn(0.6f);
    ASSERT_TRUE(ObjectOf(spark));
    Turn(3);
    EXPECT_THAT(m_heard, ElementsAre("7 by 30", "8 by 30")); // twice at most
    EXPECT_FALSE(m_effects.GetParticle(spark));
}

// It leaps over two metres in a frame.
TEST_F(ProjectileTests, WhatChasesFastDoesNotCircleItsTarget) {
    SetRows({Shot(eParticleType::Chase_Normal, {60, 0}, {1, 8, 120})});
    // Steps of half a metre place the target at different points of a leap, so a hit cannot depend
    // on a frame that happens to end on it.
    for (const float distance : {5.0f, 5.5f, 6.0f, 6.5f}) {
        Object& target = AddActor("7", {0, 0, distance});
        // Set anew in each round, because the answer refers to the target of this round, which is
        // destroyed at the end of the loop.
        m_answer = [&](uint32_t index, eChaseState state) {
            auto& chaser = dynamic_cast<CChaseFlyParticle&>(*m_effects.GetParticle(index));
            if (state == eChaseState::CheckState) {
                chaser.SetDestinationTrans(target);
                chaser.SetChaseState(eChaseState::ChaseState);
            } else {
                chaser.Remove();
            }
        };
        m_effects.CreateChaseParticle(1, m_archer, &m_hits);
        Turn(1);
        EXPECT_THAT(m_heard, ElementsAre("7 by 30")) << distance;
        m_heard.clear();
        target.DestroyNow();
    }
}

TEST_F(ProjectileTests, ThrownBallsFlyThroughActorsAndBurstOnTheGround) {
    SetRows({Shot(eParticleType::NonChase_Explosion, {12, 0}, {10})});
    Object& ground = Object::Make("ground");
    ground.SetLayer(DEFINE::TERRAINLAYER);
    ground.Add<engine::BoxCollider>().SetSize({50, 1, 50});
    // The box is 1 high, so with its centre at -0.5 its top lies exactly at height 0.
    ground.GetTransform().SetPosition({0, -0.5f, 0});
    AddActor("7", {0, 0, 3});
    float place = 0;
    m_answer = [&](uint32_t index, eChaseState) {
        // The place is read before Remove, while the ball certainly still has its object.
        place = ObjectOf(index)->GetTransform().Position().z;
        m_effects.GetParticle(index)->Remove();
    };
    // The second frame is long: at a speed of 12 it stands for up to 3.6 of flight, yet the ball
    // must still burst within 0.8 of its goal.
    for (const float frame : {FrameLength, 0.3f}) {
        m_frame = frame;
        const uint32_t ball = m_effects.CreateNonChaseExplosionParticle(1, m_archer, {0, 0, 7}, &m_hits);
        Turn(3);
        // The ground is reported as target 0. Actor 7 stands in the way at 3 and must not appear.
        EXPECT_THAT(m_heard, ElementsAre("0 by 30")) << frame;
        EXPECT_NEAR(place, 7, 0.8f) << frame;
        EXPECT_FALSE(m_effects.GetParticle(ball));
        m_heard.clear();
    }
}

TEST_F(ProjectileTests, OneThatCannotLoadIsGoneAsWell) {
    SetRows(
        {{{"Key", 1}, {"Sort", eParticleType::Chase_Normal}, {"Path", "resources/effect/none.x"}, {"LastTime", -1}}});
    // There is no hit info here, so no answer can remove the shot; it has to go by itself.
    const uint32_t shot = m_effects.CreateChaseParticle(1, m_archer, nullptr);
    Turn(3);
    EXPECT_FALSE(m_effects.GetParticle(shot));
}

TEST_F(ProjectileTests, LightningReachesFromOneToTheNext) {
    SetRows({{{"Key", 1},
              {"Sort", eParticleType::LineParticle},
              {"Path", "resources/effect/line.x"},
              {"BindPoint", "Bip01 Spine"},
              {"LastTime", 0.5f},
              {"FlyArgs", FloatList{2, 6}}}});
    WriteTemplate("resources/effect/line.x",
                  Data::Map{{"children", Data::List{Data::Map{{"name", "Bone001"}}, Data::Map{{"name", "Bone002"}}}}});
    Object& target = AddActor("7", {0, 0, 4});
    Object& next = AddActor("8", {3, 0, 4});
    m_answer = [&](uint32_t index, eChaseState) {
        auto& line = dynamic_cast<CLineParticle&>(*m_effects.GetParticle(index));
        EXPECT_TRUE(line.Contain(target));
        if (line.CheckLineCount()) {
            stLineInfo link = line.LineInfo();
            // The link is a copy, so the first line keeps its own count. Without this step the
            // second line would find room for another link too, and the chain would not stop after
            // two hits.
            ++link.count;
            m_effects.CreateLineParticle(1, *line.TargetTrans(), next, link, &m_hits);
        }
    };
    const uint32_t line = m_effects.CreateLineParticle(1, m_archer, target, {}, &m_hits);
    // 0.4 seconds is less than the row's LastTime of 0.5, so the first line can still be looked
    // at.
    Turn(0.4f);
    ASSERT_TRUE(ObjectOf(line));
    EXPECT_EQ(ObjectOf(line)->Child("Bone001")->GetTransform().Position(), Vector3(0, 1, 0));
    EXPECT_EQ(ObjectOf(line)->Child("Bone002")->GetTransform().Position(), Vector3(0, 1, 4));
    Turn(1.5f);
    EXPECT_THAT(m_heard, ElementsAre("7 by 30", "8 by 30"));
    EXPECT_FALSE(m_effects.GetParticle(line));
}

TEST_F(ProjectileTests, AHookBringsWhomItCatches) {
    // It hangs below a hand and flies ahead with the clip of the object above it.
    Object& holder = Object::Make("holder", &Object::Make("hand", &m_archer));
    Object& hook = Object::Make("hook", &holder);
    hook.Add<engine::SphereCollider>().SetRadius(0.4f);
    // The clip carries the hook from 0.6 to 8 within half a second, at height 1, and so past the
    // actor at 5.
    engine::Motion::Track way{.object = "hook"};
    way.position.times = {0, 0.5f};
    way.position.values = {{0, 1, 0.6f}, {0, 1, 8}};
    holder.Add<engine::ClipPlayer>().Add(
        engine::MakeShared<engine::Motion>(engine::Motion::Content{.length = 0.5f, .tracks = {way}}));
    holder.Get<engine::ClipPlayer>()->Find()->SetName("Take 001");
    Object& caught = AddActor("7", {0, 0, 5});

    auto& flying = hook.Add<CHook>();
    flying.Init();
    flying.HookEvent = [&](CHook& sender, Object* touched) {
        m_heard.push_back(Concat(static_cast<int>(sender.HookState()), " ", touched ? touched->Name() : "nobody"));
        // The hook only reports the touch; the listener decides that the actor is taken along. An
        // empty touched must not be passed on.
        if (sender.HookState() == eHookState::Put && touched) {
            sender.EnterHookBody(*touched);
        }
    };
    Turn(2);
    EXPECT_THAT(m_heard, ElementsAre("1 7", "6 7")); // caught, and brought
    EXPECT_LT(caught.GetTransform().Position().z, 2.6f);
    EXPECT_FALSE(holder.Active());

    caught.SetActive(false); // nobody in its way
    // The first throw ended with the holder switched off, so the second needs it on again.
    holder.SetActive(true);
    m_heard.clear();
    // The listener is set aside and put back after Init, in the same order as for the first throw,
    // so it holds whatever Init does to the event.
    const auto listener = flying.HookEvent;
    flying.Init();
    flying.HookEvent = listener;
    Turn(2);
    EXPECT_THAT(m_heard, ElementsAre("2 nobody", "6 nobody"));
}
