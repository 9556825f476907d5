/*
 * Follows effects from their creation to their removal: waiting, playing, hanging on bones,
 * standing on the ground and colouring a monster. An effect is known by its index from the moment
 * it is created, but its object comes only after the delay and the loading, so the tests turn
 * frames before they look at it. Removal also waits for a frame. One test covers the component
 * that delays the children of an object by itself.
 */
#include "game/effects/particles/AnimationDelay.hpp"
#include "tests/game/effects/EffectsTest.hpp"

using namespace game;
using engine::Object;
using engine::Vector3;
using testing::ElementsAre;

TEST_F(EffectsTest, AnEffectWaitsPlaysForItsTimeAndGoes) {
    // The speed is OriginTime over LastTime, 2 / 1 = 2 for the first row. The second has no end,
    // with a LastTime of -1, and plays at 1.
    SetRows({{{"Key", 1}, {"Sort", 2}, {"Path", Glow}, {"DelayTime", 1}, {"LastTime", 1}, {"OriginTime", 2}},
             {{"Key", 2}, {"Sort", 2}, {"Path", Glow}, {"LastTime", -1}, {"OriginTime", 1}}});
    // A key without a row creates nothing and gives 0, so 0 is not the index of an effect.
    EXPECT_EQ(m_effects.CreateGroundEffect(77, Vector3(0), Vector3(0)), 0u);
    const uint32_t brief = m_effects.CreateGroundEffect(1, {1, 0, 2}, Vector3(0));
    const uint32_t endless = m_effects.CreateGroundEffect(2, Vector3(0), Vector3(0));
    EXPECT_EQ(endless, brief + 1);
    CParticle* const effect = m_effects.GetParticle(brief); // it is found although it does not play yet
    ASSERT_TRUE(effect);
    EXPECT_EQ(effect->Speed(), 2);
    EXPECT_EQ(m_effects.GetParticle(endless)->Speed(), 1);
    std::vector<uint32_t> gone;
    effect->SetDestoryHandle([&](uint32_t index) { gone.push_back(index); });

    Turn(0.4f);
    EXPECT_FALSE(ObjectOf(brief)); // at twice the speed it waits half as long
    // The two seconds must not count for the delay: 0.4 s have passed of the 0.5 that a delay of 1
    // takes at speed 2. The 0.2 s after the pause bring it to 0.6, and the object is there.
    m_effects.Pause(true);
    Turn(2);
    m_effects.Pause(false);
    EXPECT_FALSE(ObjectOf(brief));
    Turn(0.2f);
    ASSERT_TRUE(ObjectOf(brief));
    EXPECT_EQ(ObjectOf(brief)->GetTransform().Position(), Vector3(1, 0, 2));
    EXPECT_EQ(ObjectOf(brief)->Child("light")->Layer(), DEFINE::EFFECT_LAYER);
    EXPECT_EQ(ObjectOf(brief)->GetBelow<engine::ParticleSystem>()->pace, 2);
    m_effects.Pause(true);
    Turn(2);
    m_effects.Pause(false);
    EXPECT_TRUE(ObjectOf(brief));
    Turn(1.2f);
    EXPECT_FALSE(m_effects.GetParticle(brief));
    EXPECT_THAT(gone, ElementsAre(brief));
    EXPECT_TRUE(ObjectOf(endless));

    m_effects.GetParticle(endless)->SetParticleEnabled(false);
    EXPECT_FALSE(ObjectOf(endless)->Active());
    m_effects.AddDestroyParticle(endless);
    const uint32_t unseen = m_effects.CreateGroundEffect(2, Vector3(0), Vector3(0));
    // Removed before its first frame, while it has no object yet; this has to work as well as
    // removing one that plays.
    m_effects.AddDestroyParticle(unseen);
    Turn();
    EXPECT_FALSE(m_effects.GetParticle(endless) || m_effects.GetParticle(unseen));
}

TEST_F(EffectsTest, BoundOnesHangOnTheirBone) {
    SetRows({{{"Key", 1},
              {"Sort", 1},
              {"Path", Glow},
              {"BindPoint", "hand"},
              {"LastTime", -1},
              {"Offset", Vector3(0, 1, 0)}},
             {{"Key", 2}, {"Sort", 1}, {"Path", Glow}, {"BindPoint", "tail"}, {"LastTime", -1}}});
    Object& body = Object::Make("5");
    Object& hand = Object::Make("hand", &body);
    hand.GetTransform().SetPosition({3, 0, 0});
    // The body has no child named "tail", so this effect gets an index but is dropped instead of
    // being shown in some other place.
    const uint32_t missing = m_effects.CreateBindEffect(2, body);
    int loaded = 0;
    // With pushCongener a new effect drives out the one with the same key on the same body; below,
    // the first is gone once the second plays.
    const BindOptions alone = {.pushCongener = true, .loaded = [&](Object&) { ++loaded; }};
    const uint32_t first = m_effects.CreateBindEffect(1, body, alone);
    Turn(0.3f);
    EXPECT_FALSE(m_effects.GetParticle(missing));
    ASSERT_TRUE(ObjectOf(first));
    EXPECT_EQ(ObjectOf(first)->Parent(), &hand);
    EXPECT_EQ(ObjectOf(first)->GetTransform().Position(), Vector3(3, 1, 0));
    const uint32_t second = m_effects.CreateBindEffect(1, body, alone);
    Turn(0.3f);
    EXPECT_FALSE(m_effects.GetParticle(first));
    EXPECT_TRUE(ObjectOf(second));
    EXPECT_EQ(loaded, 2);
    m_effects.DestoryEffectOnNpcDead(body);
    Turn();
    EXPECT_FALSE(m_effects.GetParticle(second));

    // Below an inactive bone the effect would be invisible. It hangs on an object that follows the
    // hand instead, so moving the hand to x = 7 still moves the effect.
    hand.SetActive(false); // something stands in for it
    const uint32_t hidden = m_effects.CreateBindEffect(1, body);
    Turn(0.3f);
    hand.GetTransform().SetPosition({7, 0, 0});
    Turn();
    ASSERT_TRUE(ObjectOf(hidden));
    EXPECT_TRUE(ObjectOf(hidden)->ActiveInScene());
    EXPECT_EQ(ObjectOf(hidden)->GetTransform().Position(), Vector3(7, 1, 0));
    m_effects.AddDestroyParticle(hidden);
    Turn();
    // Only the hand is left: the object that stood in for it goes together with the effect.
    EXPECT_EQ(body.Children().size(), 1u);
}

TEST_F(EffectsTest, OnTheGroundTheyLookAheadOrFollow) {
    SetRows(
        {{{"Key", 1}, {"Sort", 2}, {"Path", Glow}, {"LastTime", -1}, {"OffsetAngel", 90}, {"Offset", Vector3(2, 0, 1)}},
         {{"Key", 2}, {"Sort", 11}, {"Path", Glow}, {"LastTime", -1}},
         {{"Key", 3}, {"Sort", 15}, {"Path", Glow}, {"LastTime", -1}}});
    Object& ground = Object::Make("ground");
    ground.SetLayer(DEFINE::TERRAINLAYER);
    ground.Add<engine::BoxCollider>().SetSize({50, 1, 50});
    Object& body = Object::Make("5");
    const uint32_t there = m_effects.CreateGroundEffect(1, {1, 0, 1}, engine::Forward);
    const uint32_t follows = m_effects.CreateGroundEffect(2, body);
    const uint32_t below = m_effects.CreateGroundEffect(3, body);
    Turn(0.3f);
    body.GetTransform().SetPosition({4, 3, 0});
    Turn();
    ASSERT_TRUE(ObjectOf(there) && ObjectOf(follows) && ObjectOf(below));
    // turned to the right: 2 ahead, 1 to its left
    EXPECT_NEAR(glm::distance(ObjectOf(there)->GetTransform().Position(), {3, 0, 2}), 0, 1e-4);
    EXPECT_EQ(ObjectOf(follows)->GetTransform().Position(), Vector3(4, 3, 0));
    // The ground is 1 high around zero, so its top is at 0.5 and the effect lies 0.2 above it,
    // however high the body is.
    EXPECT_NEAR(glm::distance(ObjectOf(below)->GetTransform().Position(), {4, 0.7f, 0}), 0, 1e-4);
}

TEST_F(EffectsTest, ADelayHidesWhatHangsBelowIt) {
    Object& effect = Object::Make("effect");
    Object& part = Object::Make("part", &effect);
    auto& delay = effect.Add<AnimationDelay>();
    delay.DelayTime = 1;
    delay.Speed = 2;
    Turn(0.4f);
    // A delay of 1 at speed 2 takes 0.5 s: the part is still hidden after 0.4 and visible after
    // 0.6.
    EXPECT_FALSE(part.Active());
    Turn(0.2f);
    EXPECT_TRUE(part.Active());
    delay.ResetTime(); // used again
    EXPECT_FALSE(part.Active());
    Turn(0.6f);
    EXPECT_TRUE(part.Active());
}

TEST_F(EffectsTest, RageStaysUntilThreeSecondsAfterDeath) {
    struct : EffectTarget {
        bool dead = false;
        bool IsDead() const override { return dead; }
    } monster;
    SetRows({{{"Key", 1}, {"Sort", 16}, {"LastTime", -1}, {"OriginTime", 1}}});
    // The effect keeps asking the monster whether it is dead, so the monster has to outlive it;
    // the last check makes sure that it does.
    const uint32_t rage = m_effects.CreateChangeColorMaterial(1, monster);
    Turn(4);
    EXPECT_TRUE(m_effects.GetParticle(rage));
    monster.dead = true;
    // With no end of its own the effect outlasts the four seconds above. The three seconds count
    // from the death: it is there after 2.5 and gone after 3.5.
    Turn(2.5f);
    EXPECT_TRUE(m_effects.GetParticle(rage));
    Turn(1);
    EXPECT_FALSE(m_effects.GetParticle(rage));
}
