/*
 * Writes one effect as JSON, builds it and checks either the template that comes out or the faults
 * that are told. Faults both writes and builds, so the package can be read once it has returned.
 * The constructor supplies what effects refer to by name: pictures and a table of colours.
 */
#include "engine/assets/Bundle.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/Template.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/tools/content/FaultLines.hpp"
#include "tools/content/Builder.hpp"

#include <gmock/gmock.h>

using namespace content;
using namespace engine;

namespace {

class EffectTest : public testing::Test {
protected:
    EffectTest() {
        // Pictures make no package of their own. The star carries the folder along, so
        // effects/ui/test.json becomes effect/ui/test.x.
        m_root.Write("content/places.txt", "pictures/ -\neffects/*.json effect effect/*.x\n");
        m_root.Write("content/pictures/effects/colours.json", R"({"fire": "#FF8000"})");
        // An empty file is enough, as the 4 columns and 2 rows are read from its name.
        m_root.Write("content/pictures/effects/flame_4x2.png", "");
        m_root.Write("content/pictures/effects/trail.png", "");
    }
    std::vector<std::string> Faults(const std::string& effect) const {
        m_root.Write("content/effects/ui/test.json", effect);
        return LinesOf(Build(m_root / "content", m_root / "packaged", [](const std::string&) {}).faults);
    }

    const TestFolder m_root;
};

} // namespace

TEST_F(EffectTest, EachLayerBecomesAChild) {
    EXPECT_THAT(Faults(R"({
        "time": 2, "loop": true, "box": [0.5, 1, 0.8], // a projectile
        "layers": [
            {"picture": "trail", "trail": 0.3, "size": 0.2},
            {"picture": "flame_4x2", "head": true, "frames": "one", "life": [0.5, 1], "at": [0, 1, 0],
             "grow": [[0, 0.5], [1, 1, 2]], "colour": [[0, "fire"], [1, "#0000ff"]], "fade": 0.5}
        ]})"),
                testing::IsEmpty());
    const Ref<Template> effect =
        Bundle::FromBytes(m_root.Read("packaged/effect/ui/test.x.android"))->Load<Template>("test");
    ASSERT_TRUE(effect);
    EXPECT_EQ(effect->Root().Get<BoxCollider>()->Size(), Vector3(0.5f, 1, 0.8f));
    const auto layers = effect->Root().GetAllBelow<ParticleSystem>();
    ASSERT_EQ(layers.size(), 2u);

    const ParticleSettings& trail = layers[0]->settings;
    EXPECT_EQ(trail.face, ParticleSettings::Face::Trail);
    EXPECT_EQ(trail.burst, 0);
    EXPECT_EQ(trail.size, Vector2(0.2f));

    const ParticleSettings& flame = layers[1]->settings;
    EXPECT_EQ(layers[1]->GetObject().Tag(), "FlyingObject");
    // Loop and time stand beside the layers in the text and are handed down to the layer.
    EXPECT_TRUE(flame.loop);
    EXPECT_EQ(flame.time, 2);
    EXPECT_EQ(flame.burst, 1);
    EXPECT_EQ(flame.columns * 10 + flame.rows, 42);
    EXPECT_LT(flame.frames, 0);
    EXPECT_EQ(flame.life, Vector2(0.5f, 1));
    EXPECT_EQ(flame.at, Vector3(0, 1, 0));
    // A key is a time, then one number for both axes or one for each: [0, 0.5] gives (0.5, 0.5)
    // and [1, 1, 2] gives (1, 2).
    EXPECT_EQ(flame.grow[0].value, Vector2(0.5f));
    EXPECT_EQ(flame.grow[1].value, Vector2(1, 2));
    EXPECT_EQ(flame.fade[0].value, Vector2(0.5f));
    EXPECT_EQ(flame.color[0].color, Color::FromText("ff8000"));
}

TEST_F(EffectTest, WhatIsWrongIsSaid) {
    struct Case {
        const char* effect;
        const char* fault;
    };
    // Layers are counted from 1, and a fault outside them has no layer in front. The grow case is
    // wrong because its times run backwards, from 0.5 to 0.
    const Case cases[] = {
        {R"({"layers": [{"picture": "smoke"}]})", "layer 1: there is no picture \"smoke\""},
        {R"({"layers": [{"picture": "trail"}, {"picture": "trail", "sped": 1}]})", "layer 2: no such key: sped"},
        {R"({"layers": [{"picture": "trail", "life": [1, 2, 3]}]})", "layer 1: life has a wrong value"},
        {R"({"layers": [{"picture": "trail", "grow": [[0.5, 1], [0, 1]]}]})", "layer 1: grow has a wrong value"},
        {R"({"layers": [{"picture": "trail", "colour": "ember"}]})", "layer 1: there is no colour \"ember\""},
        {R"({"time": 0, "layers": [{"picture": "trail"}]})", "its time must be above 0"},
        {R"({"loops": true})", "no such key: loops"},
    };
    for (const Case& it : cases) {
        // Looks for a part of the line, since file and line number stand in front of the text.
        EXPECT_THAT(Faults(it.effect), testing::Contains(testing::HasSubstr(it.fault)));
    }
}
