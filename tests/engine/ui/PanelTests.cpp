/*
 * Draws small scenes of coloured sprites and reads pixels back to check order, clipping, alpha,
 * sprite types and blurring; draw queues and atlas files are checked by value. Points given to
 * Seen are units from the middle of the screen, while At takes pixels, with the middle at (683,
 * 384). Changes to widgets and panels are followed by Picture() before the result is looked at,
 * since that draws the frame in which they take effect.
 */
#include "tests/engine/ui/WidgetTest.hpp"

using namespace engine;

namespace {

class PanelTests : public WidgetTest {
protected:
    // Sprites made here share one atlas, so neighbours in depth can go into one draw call. Between
    // equal depths the order of the calls decides which sprite is on top.
    Sprite& AddColor(Panel& panel, const char* color, Vector2 place, int size, int depth = 0) {
        Sprite& sprite = AddWidget<Sprite>(panel, place, size, size, depth);
        sprite.SetAtlas(m_colors);
        sprite.SetPictureName(color);
        return sprite;
    }
    const Ref<Atlas> m_colors = Colors();
};

// Has no behaviour; it lends its lifetime to the hooks and picture passes that are registered
// under it.
struct Owner : Component {};

} // namespace

TEST_F(PanelTests, HigherPanelsThenHigherWidgetsThenNewerOnesAreOnTop) {
    Panel& inner = AddPanel("inner", m_panel->GetObject());
    Sprite& high = AddColor(*m_panel, "red", {0, 0}, 100, 50);
    AddColor(inner, "green", {0, 0}, 50, -5); // a newer panel draws as a whole over the older one
    AddColor(*m_panel, "blue", {100, 0}, 100, 10);
    AddColor(*m_panel, "red", {100, 0}, 50, 10);
    Image picture = Picture();
    EXPECT_TRUE(Seen(picture, {0, 0}, "00ff00ff"));
    // Green reaches 25 units from the middle and red 50, so red shows here beside the inner panel.
    EXPECT_TRUE(Seen(picture, {40, 0}, "ff0000ff"));
    EXPECT_TRUE(Seen(picture, {100, 0}, "ff0000ff"));

    m_panel->SetDepth(3);
    EXPECT_TRUE(Seen(Picture(), {0, 0}, "ff0000ff"));

    // Moving into another panel needs no word to anybody.
    high.GetObject().SetParent(&inner.GetObject());
    picture = Picture();
    EXPECT_EQ(high.GetPanel(), &inner);
    EXPECT_TRUE(Seen(picture, {0, 0}, "ff0000ff"));
    // With its panel disabled a widget falls back to the next panel above it, here m_panel, and is
    // still drawn.
    inner.SetEnabled(false);
    Picture();
    EXPECT_EQ(high.GetPanel(), m_panel.Get());
    high.GetObject().DestroyNow();
    EXPECT_TRUE(Seen(Picture(), {0, 0}, "00ff00ff"));
}

TEST_F(PanelTests, DrawCallsLieFourApartAndHooksHearTheirQueue) {
    // Three draw calls: the middle widget has another texture.
    Sprite& low = AddColor(*m_panel, "red", {0, 0}, 10, 0);
    Sprite& middle = AddColor(*m_panel, "red", {0, 0}, 10, 1);
    // Colors() makes a new atlas, and the different texture splits the batch although the pictures
    // look the same.
    middle.SetAtlas(Colors());
    Sprite& high = AddColor(*m_panel, "red", {0, 0}, 10, 2);
    Panel& next = AddPanel("next", *m_camera, 1);
    Sprite& other = AddColor(next, "red", {20, 0}, 10);

    std::vector<int> heard;
    Owner& owner = high.GetObject().Add<Owner>();
    for (int i = 0; i < 2; ++i) { // the second one replaces the first
        high.AddQueueHook(owner, [&] { heard.push_back(high.RenderQueue() + 1); });
    }
    Picture();
    EXPECT_EQ(low.RenderQueue(), 3000);
    EXPECT_EQ(middle.RenderQueue(), 3004);
    EXPECT_EQ(high.RenderQueue(), 3008);
    EXPECT_EQ(other.RenderQueue(), 3012);
    // One entry, although two hooks were added for the same owner; 3009 is the queue of 3008 plus
    // one.
    EXPECT_EQ(heard, std::vector{3009});

    // The three sprites now fit into one draw call at 3000, so the next panel moves up from 3012
    // to 3004.
    middle.SetAtlas(m_colors); // now all share one, and the other two are not seen any more
    high.SetPictureName("blue");
    EXPECT_TRUE(Seen(Picture(), {0, 0}, "0000ffff"));
    EXPECT_EQ(high.RenderQueue(), 3000);
    EXPECT_EQ(other.RenderQueue(), 3004);
    // The picture before this brought the second entry; with the owner gone, a further picture
    // must add none.
    owner.DestroyNow();
    Picture();
    EXPECT_EQ(heard.size(), 2u);
}

TEST_F(PanelTests, ClippingCutsWithASoftEdgeAndHoldsForPanelsInside) {
    m_panel->SetClips(true);
    m_panel->SetClipRegion({{0, 0}, {200, 200}});
    m_panel->SetClipSoftness({40, 0});
    AddColor(*m_panel, "red", {0, 0}, 400);
    Panel& inner = AddPanel("inner", m_panel->GetObject(), 1);
    inner.GetTransform().SetLocalPosition({50, 0, 0});
    inner.SetClips(true);
    // Relative to the inner panel, which stands at x 50: on the screen this window covers x from
    // -150 to 250 and y from 30 to 70. The outer one ends at 100 on each side, so (120, 50) is
    // inside the inner window and still empty.
    inner.SetClipRegion({{0, 50}, {400, 40}});
    AddColor(inner, "green", {0, 0}, 400);

    Image picture = Picture();
    EXPECT_TRUE(Seen(picture, {0, 0}, "ff0000ff"));
    EXPECT_TRUE(Seen(picture, {0, 50}, "00ff00ff"));
    EXPECT_TRUE(Seen(picture, {120, 50}, "00000000")); // outside the outer window
    EXPECT_TRUE(Seen(picture, {0, 110}, "00000000"));
    // The soft edge of 40 runs from x = 60 to x = 100, so alpha is one half at 80.
    const Color edge = picture.At(683 + 80, 384);
    EXPECT_NEAR(edge.a, 0.5f, 0.05f);
    EXPECT_FALSE(m_panel->Shows(m_panel->GetTransform().ToWorld({0, 110, 0})));

    // Scrolling: the panel moves, its window stays.
    m_panel->GetTransform().SetLocalPosition({0, 150, 0});
    // The offset cancels the panel's movement, so the window still ends at y = 100 while the red
    // sprite now covers y from -50 to 350.
    m_panel->SetClipOffset({0, -150});
    inner.GetObject().SetActive(false);
    picture = Picture();
    EXPECT_TRUE(Seen(picture, {0, 90}, "ff0000ff"));
    EXPECT_TRUE(Seen(picture, {0, 110}, "00000000"));
}

TEST_F(PanelTests, AlphaCountsForEverythingBelow) {
    Panel& inner = AddPanel("inner", m_panel->GetObject());
    Sprite& outer = AddColor(inner, "red", {0, 0}, 100);
    Sprite& child = AddColor(inner, "blue", {0, 0}, 40, 1);
    child.GetObject().SetParent(&outer.GetObject());
    m_panel->SetAlpha(0.5f);
    // The pixels hold colour already multiplied by alpha: half of ff is 80 in red as well as in
    // alpha.
    EXPECT_TRUE(Seen(Picture(), {40, 0}, "80000080"));
    m_panel->SetAlpha(1);
    outer.SetAlpha(0.5f);
    // The child inherits the sprite's alpha of 0.5. Blue at half over red at half leaves red 80 ×
    // 0.5 = 40, blue 80, and alpha 0.5 + 0.5 × 0.5 = 0.75, which is bf.
    EXPECT_TRUE(Seen(Picture(), {0, 0}, "400080bf"));
}

TEST_F(PanelTests, SpritesStretchCutAndRepeat) {
    // Four columns: red, green, green, blue; one unit each, borders of one.
    Image image = Image::Plain(4, 1, Color::FromText("00ff00"));
    image.Put(0, 0, Image::Plain(1, 1, Color::FromText("ff0000")));
    image.Put(3, 0, Image::Plain(1, 1, Color::FromText("0000ff")));
    Atlas::Content content;
    content.pixelsPerUnit = 1;
    content.pictures = {{"bar", {0, 0, 4, 1}, {1, 0, 1, 0}, {}}};
    const Ref<Atlas> atlas = MakeShared<Atlas>(content, MakeShared<Texture>(image, Filter::Sharp));

    Sprite& sprite = AddWidget<Sprite>(*m_panel, {0, 0}, 100, 20);
    sprite.SetPictureName("bar");
    EXPECT_TRUE(Seen(Picture(), {0, 0}, "00000000")); // no atlas yet
    sprite.SetAtlas(atlas);

    struct Case {
        Sprite::Type type;
        float amount;
        Vector2 point;
        const char* seen;
    };
    // The sprite covers x from -50 to 50. Simple stretches each column to 25 units, so red ends at
    // -25. Sliced keeps the border one unit wide, so red ends at -49. Tiled repeats the whole
    // picture every 4 units, so red is back from -46 to -45.
    const Case cases[] = {
        {Sprite::Type::Simple, 1, {-30, 0}, "ff0000ff"}, // a quarter is red
        {Sprite::Type::Sliced, 1, {-30, 0}, "00ff00ff"}, // only the border is
        {Sprite::Type::Sliced, 1, {-49.5f, 0}, "ff0000ff"},
        {Sprite::Type::Tiled, 1, {-45.5f, 0}, "ff0000ff"}, // starts again
        {Sprite::Type::Filled, 0.5f, {-10, 0}, "00ff00ff"},
        {Sprite::Type::Filled, 0.5f, {10, 0}, "00000000"},
        {Sprite::Type::Filled, 1, {49.5f, 0}, "0000ffff"},
    };
    for (const Case& it : cases) {
        sprite.SetType(it.type);
        sprite.SetFillAmount(it.amount);
        EXPECT_TRUE(Seen(Picture(), it.point, it.seen)) << static_cast<int>(it.type) << " " << it.point.x;
    }
    // The type is still Filled from the last case of the table. The fill runs clockwise from the
    // top, so the last quarter is the upper left one.
    sprite.SetFillDirection(Sprite::FillDirection::Radial360);
    sprite.SetFillAmount(0.75f); // the upper left quarter is missing
    const Image clock = Picture();
    EXPECT_TRUE(Seen(clock, {-20, 5}, "00000000"));
    EXPECT_TRUE(Seen(clock, {-20, -5}, "00ff00ff"));
    EXPECT_TRUE(Seen(clock, {20, 5}, "00ff00ff"));

    sprite.SetType(Sprite::Type::Simple);
    sprite.SetMirror(Sprite::Mirror::Horizontal);
    EXPECT_TRUE(Seen(Picture(), {45, 0}, "ff0000ff"));
    sprite.MakePixelPerfect();
    // Four pixels at one pixel per unit.
    EXPECT_EQ(sprite.Width(), 4);
}

TEST_F(PanelTests, AtlasSurvivesItsFile) {
    struct Links : AssetLinks {
        Ref<Texture> texture = MakeShared<Texture>(Image::Plain(8, 4, {}));
        Ref<Asset> Find(const std::string& reference) override { return reference == "t" ? texture : Ref<Texture>(); }
    } links;
    Atlas::Content content{"t", 2, {{"a", {0, 0, 4, 4}, {1, 2, 3, 4}, {1, 0, 0, 0}}}};
    Bytes bytes = Atlas::Write(content);
    ByteReader reader(bytes);
    const Ref<Atlas> atlas = static_cast<Atlas*>(Atlas::Read(reader, links).Get());
    ASSERT_TRUE(atlas);
    ASSERT_TRUE(atlas->Find("a"));
    EXPECT_EQ(atlas->Find("a")->border, (Edges{1, 2, 3, 4}));
    // 4 pixels at 2 per unit give 2 each way; the last edges of the picture, {1, 0, 0, 0}, count
    // too and bring the width to 3.
    EXPECT_EQ(atlas->SizeOf(*atlas->Find("a")), Vector2(3, 2));
    // Each shorter beginning of the file must be refused with a null result, wherever the cut
    // falls.
    for (size_t length = 0; length < bytes.size(); ++length) {
        ByteReader damaged(std::span<const uint8_t>(bytes).first(length));
        EXPECT_FALSE(Atlas::Read(damaged, links));
    }
}

TEST_F(PanelTests, AWindowStaysSharpOverABlurredScreen) {
    for (int x = -400; x < 400; x += 8) { // thin stripes
        AddColor(*m_panel, "red", {x, 0}, 400).SetWidth(4);
    }
    Camera& blurred = *m_camera->Get<Camera>();
    Owner& owner = m_camera->Add<Owner>();
    // Going down to an eighth of the size and up again smears stripes that repeat every 8 units.
    // The borrowed textures are given back before the pass ends.
    blurred.AddPicturePass(owner, "blur", [](Texture& source, RenderTexture& target) {
        Ref<RenderTexture> small = RenderTexture::Borrow(source.Width() / 2, source.Height() / 2);
        Ref<RenderTexture> smaller = RenderTexture::Borrow(source.Width() / 8, source.Height() / 8);
        CopyTexture(source, *small);
        CopyTexture(*small, *smaller);
        CopyTexture(*smaller, target);
        RenderTexture::GiveBack(small);
        RenderTexture::GiveBack(smaller);
    });
    // The window gets a root, a layer and a camera of its own, so the blur of the first camera
    // does not reach it.
    Object& root = Object::Make("second");
    root.SetLayer(24);
    root.Add<UiRoot>();
    Object& camera = AddCamera(root, 20).GetObject();
    Panel& window = AddPanel("window", camera);
    AddColor(window, "blue", {0, 0}, 101);
    window.GetObject().SetLayer(24);

    const Image picture = Picture();
    float least = 1, most = 0;
    // Measured beside the window, which ends at 50.5. The stripes fill half of their pitch, so
    // blurred red should lie near 0.5 instead of jumping between 0 and 1.
    for (int x = 100; x < 300; ++x) {
        const float red = picture.At(683 + x, 384).r;
        least = std::min(least, red);
        most = std::max(most, red);
    }
    EXPECT_GT(least, 0.1f) << "the stripes have run into each other";
    EXPECT_LT(most, 0.9f);
    EXPECT_TRUE(Seen(picture, {49, 0}, "0000ffff"));
    EXPECT_LT(Color(picture.At(683 + 52, 384)).b, 0.1f) << "the window's edge is sharp";
}
