/*
 * Checks when particles are born, how they move and when they end, by turning the clock in frames
 * of 0.1 seconds and looking at each layer's list of particles. AddLayer makes a playing layer,
 * and Turn moves the clock and then advances all layers at once. The last test goes the whole way
 * instead: it builds an effect from data, draws it and compares pixels. Expected counts and places
 * follow from the frame length, so they change with it.
 */
#include "engine/render/ParticleSystem.hpp"

#include "engine/base/Data.hpp"
#include "engine/scene/Template.hpp"
#include "tests/engine/render/PictureTest.hpp"

#include <gmock/gmock.h>

using namespace engine;

namespace {

constexpr float FrameTime = 0.1f;

// A layer that has not had its first frame yet.
ParticleSystem& AddLayer(ParticleSettings settings, Object* parent = nullptr) {
    ParticleSystem& layer = Object::Make("layer", parent).Add<ParticleSystem>();
    layer.settings = std::move(settings);
    layer.Play();
    return layer;
}

// A layer's first frame has no length, so n frames after its start it is (n - 1) × 0.1 seconds
// old.
void Turn(int frames = 1) {
    for (int i = 0; i < frames; ++i) {
        Clock::Advance(FrameTime);
        ParticleSystem::AdvanceAll();
    }
}

struct ParticleTest : testing::Test {
    ParticleTest() { Clock::Reset(); }
    ~ParticleTest() override { SceneWork::Clear(); }
};

} // namespace

TEST_F(ParticleTest, AreBornAndLiveAsTheirLayerSays) {
    struct Case {
        const char* what;
        ParticleSettings settings;
        std::vector<size_t> alive; // frame by frame; the first one has no length
    };
    // Frames fall at 0, 0.1, 0.2 and so on. The burst with a life of 0.25 is seen at 0, 0.1 and
    // 0.2 and is gone at 0.3. The delayed one is born at 0.15, so it is seen at 0.2 and 0.3 and
    // has ended by 0.4. The loop of 0.25 bursts at 0, 0.25 and 0.5, and each particle lasts 0.12.
    // In the looping rate case the birth at 0.2 belongs to the next round, which makes 5 instead
    // of 4.
    const Case cases[] = {
        {"a burst shows in the first frame", {.burst = 3, .life = {0.25f, 0.25f}}, {3, 3, 3, 0, 0}},
        {"a delayed one later", {.delay = 0.15f, .burst = 2, .life = {0.2f, 0.2f}}, {0, 0, 2, 2, 0}},
        {"a loop bursts again", {.loop = true, .time = 0.25f, .burst = 1, .life = {0.12f, 0.12f}}, {1, 1, 0, 1, 0, 1}},
        {"what lives as long as the loop never ends",
         {.loop = true, .time = 0.2f, .burst = 4, .life = {0.2f, 0.2f}},
         {4, 4, 4, 4, 4, 4}},
        // at 0, 0.05, 0.1 and 0.15, but none at the layer's end
        {"by rate", {.time = 0.2f, .rate = 20, .life = {9, 9}}, {1, 3, 4, 4}},
        {"by rate in a loop", {.loop = true, .time = 0.2f, .rate = 20, .life = {9, 9}}, {1, 3, 5, 7}},
    };
    for (const Case& it : cases) {
        ParticleSystem& layer = AddLayer(it.settings);
        std::vector<size_t> alive;
        for (size_t i = 0; i < it.alive.size(); ++i) {
            Turn();
            alive.push_back(layer.Particles().size());
        }
        EXPECT_EQ(alive, it.alive) << it.what;
        // Without this the layers of earlier cases would be advanced along with the next one.
        layer.GetObject().DestroyNow();
    }
}

TEST_F(ParticleTest, PlayPauseStopAndClearReachAllLayersBelow) {
    Object& effect = Object::Make("effect");
    ParticleSystem& above = effect.Add<ParticleSystem>();
    // The loop is as long as a particle's life, so the count stays at 4 until something stops it.
    ParticleSystem& layer = AddLayer({.loop = true, .time = 0.2f, .burst = 4, .life = {0.2f, 0.2f}}, &effect);
    Turn(2);
    above.Pause();
    const float age = layer.Particles()[0].age;
    Turn(3);
    // The clock went on for three frames, but a paused layer does not age.
    EXPECT_EQ(layer.Particles()[0].age, age);
    above.Play();
    above.Stop(); // what lives runs out, also what would never end
    EXPECT_EQ(layer.Particles().size(), 4u);
    // Two frames are 0.2 seconds, a whole life, and no new burst follows after Stop.
    Turn(2);
    EXPECT_FALSE(layer.Alive());
    above.Play();
    Turn();
    EXPECT_EQ(layer.Particles().size(), 4u);
    above.Clear();
    EXPECT_FALSE(layer.Alive());
    effect.SetActive(false);
    // Switching the object on starts the layers again without a call to Play.
    effect.SetActive(true); // from the beginning
    Turn();
    EXPECT_EQ(layer.Particles().size(), 4u);
}

TEST_F(ParticleTest, StayInTheWorldWhereTheirEffectWasAtTheirBirth) {
    ParticleSystem& smoke = AddLayer({.at = {0, 1, 0}, .time = 9, .rate = 20, .life = {9, 9}, .stay = true});
    ParticleSystem& glow = AddLayer({.at = {0, 1, 0}, .time = 9, .burst = 1, .life = {9, 9}});
    // Moved before their first frame, so that nothing is born at the old place. The scale of 2
    // turns the height of 1 in the settings into 2 in the world.
    for (ParticleSystem* const layer : {&smoke, &glow}) {
        layer->GetTransform().SetPosition({10, 0, 0});
        layer->GetTransform().SetLocalScale(Vector3(2));
    }
    Turn();
    // With a rate of 20 two more are born in the next frame, at 0.05 and 0.1 seconds. They are
    // placed along the way from 10 to 14, at 12 and 14, and not both at its end.
    smoke.GetTransform().SetPosition({14, 0, 0});
    glow.GetTransform().SetPosition({14, 0, 0});
    Turn();
    std::vector<float> places;
    for (const ParticleSystem::Particle& particle : smoke.Particles()) {
        places.push_back(particle.place.x);
        EXPECT_EQ(particle.place.y, 2);
    }
    EXPECT_THAT(places, testing::ElementsAre(10, testing::FloatNear(12, 0.01f), testing::FloatNear(14, 0.01f)));
    // Without stay a particle's place is relative to its layer, so the move does not show in it.
    // The bounds are in the world: around x = 14, not stretched back to where the layer came from.
    EXPECT_EQ(glow.Particles()[0].place, Vector3(0, 1, 0));
    const Bounds seen = glow.GetBounds();
    EXPECT_TRUE(seen.Min().x < 13 && seen.Max().x > 15 && seen.Min().x > 5);
}

TEST_F(ParticleTest, FallSlowDownAndCircle) {
    ParticleSystem& stone = AddLayer({.time = 9, .burst = 1, .life = {9, 9}, .speed = {4, 4}, .gravity = 10});
    ParticleSystem& spark = AddLayer({.time = 9, .burst = 1, .life = {9, 9}, .out = {1, 1}, .drag = 2});
    ParticleSystem& star = AddLayer({.time = 9, .burst = 4, .life = {9, 9}, .radius = {2, 2}, .orbit = 90});
    // Eleven frames make one second. The stone's speed goes from 4 to 4 - 10 = -6, and the spark's
    // falls to e^-2, about 0.14.
    Turn(11);
    EXPECT_NEAR(stone.Particles()[0].speed.y, 4 - 10, 1e-3);
    EXPECT_NEAR(glm::length(spark.Particles()[0].speed), std::exp(-2.0f), 1e-3);
    // a quarter of a turn, from ahead to the right
    EXPECT_NEAR(glm::distance(star.Particles()[0].place, {2, 0, 0}), 0, 1e-3);
    // The four are spread evenly over the circle, so the second starts at the right and ends
    // behind.
    EXPECT_NEAR(glm::distance(star.Particles()[1].place, {0, 0, -2}), 0, 1e-3);
}

namespace {

// The left half of its texture is white, the right half is half as bright and covers half.
Ref<Atlas> TwoPictures() {
    Image image = Image::Plain(8, 4, Color{1, 1, 1, 1});
    image.Put(4, 0, Image::Plain(4, 4, Color{0.5f, 0.5f, 0.5f, 0.5f}));
    const Atlas::Content content{.texture = "",
                                 .pixelsPerUnit = 1,
                                 .pictures = {{"white", {0, 0, 4, 4}, {}, {}}, {"mist", {4, 0, 4, 4}, {}, {}}}};
    return MakeShared<Atlas>(content, MakeShared<Texture>(image, Filter::Sharp));
}

// Answers the two names that the effect's data uses, and null for others. The material draws with
// the atlas's own texture, since the pictures are cut out of that.
struct Links : AssetLinks {
    Ref<Atlas> atlas = TwoPictures();
    Ref<Material> material = MakeShared<Material>(Shader::Find("Unlit/Particles"));
    Links() { material->SetTexture("_MainTex", atlas->GetTexture()); }
    Ref<Asset> Find(const std::string& reference) override {
        return reference == "atlas" ? Ref<Asset>(atlas) : reference == "material" ? Ref<Asset>(material) : nullptr;
    }
};

} // namespace

TEST_F(PictureTest, ParticlesAddLightAndCoverInOneDrawCall) {
    AddCamera(0, Color::FromText("404040"));
    Links links;
    std::vector<std::string> faults;
    // One layer with a single particle. In the checks below, glow scales the light it adds, and
    // solid scales how much it hides of what lies behind.
    const auto layer = [](const char* picture, float x, const char* color, float glow, float solid) {
        const Data settings = Data::Map{{"picture", picture}, {"at", Data::List{x, 0, 0}},
                                        {"burst", 1},         {"colour", Data::List{Data::Map{{"color", color}}}},
                                        {"glow", glow},       {"solid", solid}};
        const Data component = Data::Map{{"kind", "ParticleSystem"},
                                         {"atlas", "atlas"},
                                         {"materials", Data::List{"material"}},
                                         {"settings", settings}};
        return Data::Map{{"components", Data::List{component}}};
    };
    // The order counts: the mist must come after the green one to cover it. Its coverage of 0.5 ×
    // solid 0.5 hides a quarter, which leaves 0x30 of the green 0x40. With 0x80 of light added
    // that is 0xb0.
    const Data effect =
        Data::Map{{"children", Data::List{layer("white", -0.5f, "#400000", 2, 0), layer("white", 0.5f, "#004000", 1, 1),
                                          layer("mist", 0.5f, "#ffffff", 2, 0.5f)}}};
    Copy(Template::FromData(effect, links, faults)->Root());
    EXPECT_THAT(faults, testing::IsEmpty());
    // One frame is enough, as a burst already shows in the first.
    Clock::Advance(FrameTime);
    ParticleSystem::AdvanceAll();
    const Image image = Frame();
    EXPECT_TRUE(Shows(image, 16, 32, "c04040ff")); // 0x40 + 2 × 0x40
    // first 0x004000 alone, then 3/4 of it and half of white
    EXPECT_TRUE(Shows(image, 48, 32, "80b080ff"));
    // Above the particles, where the background must be untouched.
    EXPECT_TRUE(Shows(image, 16, 60, "404040ff"));
    // Three layers with different glow and solid still go out together, as they share material and
    // texture.
    EXPECT_EQ(Painter::DrawCalls(), 1);
}
