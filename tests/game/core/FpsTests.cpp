/*
 * Runs the frame rate display through invented frames and checks its text, colour and painted
 * pixels. The fixture packs a font into a bundle and points the engine's folder at it; Frames then
 * moves the clock before it runs updates and repeats, so each frame sees its own duration.
 */
#include "game/core/time/Fps.hpp"

#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/engine/ui/WidgetTest.hpp"

using namespace game;
using engine::Label;

namespace {

class FpsTest : public engine::WidgetTest {
protected:
    FpsTest() {
        const engine::Bytes font = engine::Font::Write("NotoSansCJK-Regular.ttc", 2);
        folder.Write("builtin.android", engine::PackBundle({{"DynamicFont/cross", "font", font}}));
        engine::Folders::Set(folder.path, "");
    }
    ~FpsTest() override { engine::Folders::Set("", ""); }
    static void Frames(float seconds, int count) {
        for (int i = 0; i < count; ++i) {
            engine::Clock::Advance(seconds);
            engine::SceneWork::Update();
            engine::SceneWork::RunRepeats();
        }
    }
    const engine::TestFolder folder;
};

} // namespace

TEST_F(FpsTest, ShowsTheRateOfRealTimeInTheCorner) {
    // Frames of 0.05 s must still read 20; a rate taken from scaled time would be 10.
    engine::Clock::SetTimeScale(2);
    Fps& fps = engine::Object::Make("fps").Add<Fps>();
    Frames(0.05f, 6);
    const Label& label = *fps.GetObject().GetBelow<Label>();
    EXPECT_EQ(label.Text(), "20.0 FPS");
    EXPECT_EQ(label.GetColor(), (engine::Color{1, 0.92f, 0.016f}));
    // 0.25 s a frame is 4 FPS, which turns the label red.
    Frames(0.25f, 6);
    EXPECT_EQ(label.GetColor(), (engine::Color{1, 0, 0}));
    Frames(0.025f, 20);
    EXPECT_EQ(label.Text(), "40.0 FPS");
    EXPECT_FLOAT_EQ(fps.CurrFPS(), 40);
    EXPECT_EQ(Fps::GetInst(), &fps);

    const engine::Image picture = Picture();
    // Counts pure green among the 100 x 40 pixels where the label stands at 40 FPS.
    int green = 0;
    for (int x = 10; x < 110; ++x) {
        for (int y = picture.height - 50; y < picture.height - 10; ++y) {
            green += static_cast<bool>(Shows(picture, x, y, "00ff00"));
        }
    }
    EXPECT_GT(green, 30);
}
