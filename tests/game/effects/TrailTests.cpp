/*
 * Plays one trail on a moving blade and measures the mesh that it draws. The trail is built from
 * data through a template, so the names of its settings are checked along with its behaviour. The
 * stages share one running time and depend on their order: waiting, full length, shrinking,
 * switched off.
 */
#include "engine/scene/Template.hpp"
#include "game/effects/particles/TrailManange.hpp"
#include "tests/game/effects/EffectsTest.hpp"

using namespace game;
using namespace engine;

namespace {

struct BladeMaterial : AssetLinks {
    // Answers every name with the same material, so the trail's "blade" is found without an asset
    // behind it.
    Ref<Asset> Find(const std::string&) override { return material; }
    Ref<Material> material = MakeShared<Material>();
};

} // namespace

TEST_F(EffectsTest, ATrailFollowsItsBladeAndShrinks) {
    BladeMaterial links;
    std::vector<std::string> faults;
    const Data trail = engine::Data::Map{{"kind", "TrailManange"},
                                         {"material", "blade"},
                                         {"startWidth", 0.8},
                                         {"vertexDesiredTime", 0.2},
                                         {"fadeOutTime", 0.2}};
    const Ref<Template> sword =
        Template::FromData(engine::Data::Map{{"components", engine::Data::List{trail}}}, links, faults);
    EXPECT_THAT(faults, testing::IsEmpty());
    Object& blade = Copy(sword->Root());
    TrailManange& ribbon = *blade.Get<TrailManange>();
    const auto swing = [&](float seconds) {
        // Stopping at half a frame rounds to whole frames and ignores what subtraction leaves
        // over. One frame is 0.3 / 9 = 1/30 second, so 0.2 gives 6 frames and 0.24 gives 7.
        for (float left = seconds; left > FrameLength / 2; left -= FrameLength) {
            blade.GetTransform().Move({0.3f, 0, 0}); // 9 metres a second
            Turn();
        }
        // There may be no renderer as long as nothing is drawn; that counts as size zero.
        const auto* const renderer = blade.Get<MeshRenderer>();
        return renderer ? renderer->GetBounds().extents * 2.0f : Vector3(0);
    };
    ribbon.Play(0.2f, 0.5f, nullptr);
    EXPECT_EQ(swing(0.2f).x, 0); // it waits
    const Vector3 whole = swing(0.4f);
    // A point of the ribbon lasts 0.2 seconds, so at 9 a second the ribbon is about 1.8 long.
    EXPECT_NEAR(whole.x, 0.2f * 9, 0.4f);
    EXPECT_NEAR(whole.y, 0.8f, 0.01f); // along the blade
    // By now some 0.63 seconds have passed since the wait, 0.13 more than the 0.5 given to Play.
    // That lies within the fade of 0.2, so the ribbon is shorter but not yet gone.
    const Vector3 shrinking = swing(0.24f);
    EXPECT_TRUE(shrinking.x > 0 && shrinking.x < whole.x * 0.8f);
    swing(0.4f);
    EXPECT_FALSE(ribbon.Enabled()); // until it is wanted again
}
