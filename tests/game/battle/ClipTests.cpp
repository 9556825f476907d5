#include "engine/animation/Animator.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/SceneWork.hpp"
#include "game/battle/body/CAnimator.hpp"

#include <gtest/gtest.h>

namespace game {

// A story may begin behind another screen, and he stops for it. He would stand there running when the screen is closed.
TEST(ClipTest, PlaysWhatItWasToldWhileItStood) {
    using engine::Motion, engine::MakeShared;
    const auto clip = [](const char* name) {
        const engine::Ref<Motion> motion = MakeShared<Motion>(Motion::Content{.length = 1, .loops = true});
        motion->SetName(name);
        return motion;
    };
    auto& animator = engine::Object::Make("body").Add<engine::Animator>();
    animator.SetController(MakeShared<engine::Controller>(std::vector<engine::Controller::Bone>{},
                                                          std::vector<engine::Ref<Motion>>{clip("run"), clip("idle")}));
    CAnimator clips(&animator);
    clips.PlayAction("run", 1, false, {}, 0);
    clips.SetEnabled(false);
    clips.PlayAction("idle", 1, false, {}, 0);
    EXPECT_EQ(animator.State(), "run");
    clips.SetEnabled(true);
    EXPECT_EQ(animator.State(), "idle");
    engine::SceneWork::Clear();
}

} // namespace game
