/*
 * Checks the developer tools: the secret order of corner taps, the choice of files to build, and
 * the editing of property lists. Time comes from the engine's clock, which the test moves on by
 * itself.
 */
#include "engine/base/Clock.hpp"
#include "game/ui/dev/BuildFiles.hpp"
#include "game/ui/dev/CornerTaps.hpp"

#include <filesystem>
#include <fstream>
#include <sstream>

#include <gtest/gtest.h>

namespace game {

namespace {

class FourCorners final : public CornerTaps {
public:
    FourCorners() : CornerTaps(Sequence) {}
    int completed = 0;

private:
    // The repeated corner shows that two equal taps in a row count as two steps.
    static constexpr Corner Sequence[] = {topLeft, topRight, topRight, bottomLeft};
    void Complete() override { ++completed; }
};

TEST(DeveloperTest, CornersCountInTheirOrderWithinTenSeconds) {
    using enum CornerTaps::Corner;
    FourCorners taps;
    const auto tap = [&](std::initializer_list<CornerTaps::Corner> corners) {
        for (const CornerTaps::Corner corner : corners) {
            taps.Tap(corner);
        }
        return taps.ClickTimes();
    };
    // A tap in no corner neither counts nor breaks the order, so five taps make 4.
    EXPECT_EQ(tap({topLeft, topRight, Nowhere, topRight, bottomLeft}), 4u);
    EXPECT_EQ(taps.completed, 1);
    // The third tap is wrong here but is also the first corner of the sequence, so the count is 1
    // and not 0.
    EXPECT_EQ(tap({topLeft, topRight, topLeft}), 1u); // begins anew
    EXPECT_EQ(tap({bottomLeft}), 0u);
    EXPECT_EQ(tap({topRight}), 0u);
    tap({topLeft, topRight, topRight});
    engine::Clock::Advance(10);
    EXPECT_EQ(tap({bottomLeft}), 0u);
    EXPECT_EQ(taps.completed, 1);
}

TEST(DeveloperTest, CornersArePartsOfTheScreen) {
    using enum CornerTaps::Corner;
    // The height counts from the bottom: y 490 of 500 is at the top. The corners differ in width,
    // as x 750 is within the top right one but outside the bottom right one.
    const auto at = [](float x, float y) { return CornerTaps::CornerAt({x, y}, {1000, 500}); };
    EXPECT_EQ(at(10, 490), topLeft);
    EXPECT_EQ(at(750, 400), topRight);
    EXPECT_EQ(at(290, 10), bottomLeft);
    EXPECT_EQ(at(810, 90), bottomRight);
    EXPECT_EQ(at(750, 90), Nowhere);
    EXPECT_EQ(at(500, 250), Nowhere);
}

TEST(DeveloperTest, BuildListsTellWhatIsToBeBuilt) {
    FileData picture(ProjectType::Project_Effect);
    picture.Init({{"file", "fire/Spark.PNG"}, {"buildType", "Texture"}});
    EXPECT_TRUE(picture.needBuild);
    // A second Init decides anew, and a sound file is no texture.
    picture.Init({{"file", "fire/spark.wav"}, {"buildType", "Texture"}});
    EXPECT_FALSE(picture.needBuild);
    EXPECT_TRUE(FileData::GetBuildState("anything", ProjectType::Project_Sound, ResourcesType::Start));
    EXPECT_FALSE(FileData::GetBuildState("a.png", ProjectType::Start, ResourcesType::Texture));

    // The type stands before the $, then the path, then each accepted ending after a ~. Without a
    // type no file matches, as the last check shows.
    const PathData icons("Texture$pictures/icons~.png~.jpg");
    EXPECT_EQ(icons.path, "pictures/icons");
    EXPECT_TRUE(icons.CheckFile("sword.old.png"));
    EXPECT_FALSE(icons.CheckFile("sword.ogg"));
    EXPECT_FALSE(PathData("pictures/icons~.png").CheckFile("sword.png"));
}

TEST(DeveloperTest, PropertyListsTakeKeysBeforeTheirEnd) {
    const std::string path = std::filesystem::temp_directory_path() / "emberroad-test.plist";
    // The temporary stream closes at the end of this statement, so the file is complete before
    // Plist reads it.
    std::ofstream(path) << "<dict>\n<old/>\n</dict>\n</plist>\n";
    Plist list(path);
    list.AddKey("<old/><new/>");
    // Replacing comes after adding, so both the old line and the added one change.
    list.RePlaceKey("old", "older");
    ASSERT_TRUE(list.Save());
    std::stringstream text;
    text << std::ifstream(path).rdbuf();
    EXPECT_EQ(text.str(), "<dict>\n<older/>\n<older/><new/>\n</dict>\n</plist>\n");
    std::filesystem::remove(path);
}

} // namespace

} // namespace game
