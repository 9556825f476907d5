/*
 * Puts small SVG files and broken files into a folder, builds them and checks the atlases and the
 * faults. Faults runs the whole build again at each call, so a test writes first, builds next and
 * only then opens a package. The test on covered layers needs no build: it calls FindPieces itself
 * with pictures made in memory.
 */
#include "engine/assets/Bundle.hpp"
#include "engine/render/Atlas.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/tools/content/FaultLines.hpp"
#include "tools/content/Builder.hpp"
#include "tools/content/LayerPieces.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace content;
using namespace engine;

namespace {

// The desc gives the borders as left, top, right, bottom, with other words after them; Edges takes
// them as left, bottom, right, top, so 4, 3, 2, 1 comes back as 4, 1, 2, 3.
constexpr const char* Framed = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 10">
  <desc>slice left=4 top=3 right=2 bottom=1; and more words</desc>
  <path fill="#FF0000" d="M0 0H20V10H0Z"/></svg>)";
constexpr const char* Layered = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" width="40" height="20">
  <defs><g id="dot"><path fill="#00FF00" d="M0 0H4V2H0Z"/></g></defs>
  <g id="back"><path fill="#0000FF" d="M0 0H40V20H0Z"/></g>
  <g id="front"><use href="#dot" x="10" y="5"/></g></svg>)";

class PictureTest : public testing::Test {
protected:
    void Write(const std::string& file, const std::string& text) const { m_root.Write("content/" + file, text); }
    std::vector<std::string> Faults() const {
        return LinesOf(Build(m_root / "content", m_root / "packaged", [](const std::string&) {}).faults);
    }
    Ref<Bundle> Open(const std::string& file) const {
        return Bundle::FromBytes(m_root.Read("packaged/" + file + ".android"));
    }

    const TestFolder m_root;
};

} // namespace

TEST_F(PictureTest, AtlasesHoldEverySpriteWithBordersAndNames) {
    Write("places.txt", "sprites/ atlas all.x\n");
    Write("sprites/one/frame.svg", Framed);
    Write("sprites/two/frame.svg", Framed);
    Write("sprites/two/other.svg", Framed);
    // Both files would give a sprite called frame. The later one is reported, and names.txt
    // settles it with a name for each.
    EXPECT_THAT(Faults(), testing::ElementsAre(testing::StartsWith("sprites/two/frame.svg:0: another picture")));
    Write("sprites/names.txt", "# which is meant\nframe two/frame\ncalled_so one/frame\n");
    EXPECT_THAT(Faults(), testing::ElementsAre());

    const Ref<Bundle> bundle = Open("all.x");
    const Ref<Atlas> atlas = bundle->Load<Atlas>("all");
    ASSERT_TRUE(atlas);
    EXPECT_EQ(atlas->Pictures().size(), 3u);
    const Atlas::Picture* const picture = atlas->Find("called_so");
    ASSERT_TRUE(picture);
    EXPECT_EQ(atlas->SizeOf(*picture), Vector2(20, 10));
    EXPECT_EQ(picture->border, (Edges{4, 1, 2, 3}));
    // Two pictures with the same pixels still get a place each; a different sum of x and y is
    // enough to show it.
    EXPECT_NE(picture->place.x + picture->place.y, atlas->Find("frame")->place.x + atlas->Find("frame")->place.y);
}

TEST_F(PictureTest, LayersAreSpritesAsLargeAsTheWhole) {
    Write("places.txt", "layered.svg atlas layers.x layers margin=5 scale=1\n");
    Write("layered.svg", Layered);
    EXPECT_THAT(Faults(), testing::ElementsAre());
    const Ref<Atlas> atlas = Open("layers.x")->Load<Atlas>("layers");
    ASSERT_TRUE(atlas && atlas->Find("back"));
    const Atlas::Picture* const front = atlas->Find("front");
    ASSERT_TRUE(front);
    // The margin of 5 is added left and right, 40 + 5 + 5, and the height stays 20. The dot covers
    // only 4 of that width, so the atlas holds just a part of the layer.
    EXPECT_EQ(atlas->SizeOf(*front), Vector2(50, 20));
    EXPECT_LT(front->place.width, 50) << "its right half is empty";
}

TEST_F(PictureTest, NearerLayersCoverWhatIsNeverSeen) {
    engine::Image front = engine::Image::Plain(128, 64, {0, 0, 0, 0});
    front.Put(0, 0, engine::Image::Plain(96, 64, {}));
    const engine::Image layers[] = {engine::Image::Plain(128, 64, {}), front};
    const auto leftEdges = [&](int sway) {
        const auto pieces = FindPieces(layers, sway);
        EXPECT_EQ(pieces[1].size(), 1u);
        EXPECT_EQ(pieces[1][0].width, 96);
        EXPECT_EQ(pieces[0].size(), 1u);
        EXPECT_EQ(pieces[0][0].height, 64);
        return pieces[0][0].x;
    };
    // The front layer hides the back one up to x = 96. A sway of 4 may bare it from 92 on, a sway
    // of 40 from 56 on; rounded down to whole steps that is 64 and 32.
    EXPECT_EQ(leftEdges(4), 64); // in steps of 32
    EXPECT_EQ(leftEdges(40), 32);
}

TEST_F(PictureTest, WhatCannotBeReadIsNamed) {
    Write("places.txt", "*.svg texture *.tex\n*.png texture *.tex\n*.ogg clip *.ogg\n*.json material *.x\n"
                        "shaders/*.shader shader *.x\nshaders/*.glsl -\n");
    Write("torn.svg", "<svg");
    Write("ragged.png", "no picture");
    Write("torn.ogg", "no sound");
    Write("plain.json", "{\"queue\": 3000}");
    Write("shaders/inner/glow.shader", "shader Glow\npass\nblend sideways\n");
    Write("shaders/inner/fine.shader", "shader Fine\npass\nprogram shared.glsl\n");
    Write("shaders/shared.glsl", "void main() {}\n");
    EXPECT_THAT(Faults(), testing::ElementsAre("plain.json:0: names no shader", testing::StartsWith("ragged.png:0: cannot be read"),
                                               testing::StartsWith("shaders/inner/glow.shader:3: "),
                                               "torn.ogg:0: is no Ogg file",
                                               "torn.svg:0: rsvg-convert cannot draw it"));
    // Faults in other files do not stop this one from being built. Its program lies in shaders/
    // and not beside it.
    EXPECT_TRUE(Open("inner/fine.x"));
}
