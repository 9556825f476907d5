// A screen of widgets in tests: a root, its camera and a panel, drawn into a picture of 1366 × 768 unless a test
// resizes it.
#pragma once

#include "engine/ui/Label.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Sprite.hpp"
#include "engine/ui/UiRoot.hpp"
#include "engine/ui/WidgetWork.hpp"
#include "tests/engine/render/PictureTest.hpp"

namespace engine {

// Tests derive from this and get m_camera and m_panel ready to hang objects on. The static helpers
// build further cameras, panels and widgets, and Picture() with Seen() turn the result into pixels
// that can be checked.
class WidgetTest : public PictureTest {
protected:
    // The fixture's camera sees only this layer, so an object made without AddObject() has to be
    // given it as well.
    static constexpr int Layer = 8;

    WidgetTest() {
        // Comes first, because AddCamera() works out its projection from the size of the picture.
        // The root needs its layer and UiRoot before that too, since the camera reads both.
        Resize(1366, 768);
        Object& root = Object::Make("root");
        root.SetLayer(Layer);
        root.Add<UiRoot>();
        m_camera = &AddCamera(root, 0).GetObject();
        m_panel = &AddPanel("panel", *m_camera);
    }
    // The font is static and would otherwise live on into the next test, whose painter no longer
    // has its letters.
    ~WidgetTest() override { s_font = nullptr; } // its letters go with the painter

    // Below the root; one unit is 1/768 of the picture's height.
    static Camera& AddCamera(Object& root, float depth) {
        Object& object = Object::Make("UICamera", &root);
        object.SetParent(&root, Object::Keep::LocalPose);
        object.SetLayer(root.Layer());
        Camera& camera = object.Add<Camera>();
        camera.settings = {.depth = depth,
                           .clear = Camera::Clear::DepthOnly,
                           .layers = 1u << root.Layer(),
                           .orthographic = true,
                           .size = 1,
                           .nearest = -2,
                           .farthest = 2};
        // Dividing by the root's scale takes out what the objects below it inherit. At 1366 × 768
        // this puts x = 683 and y = 384 at 1, the right and upper edge, and 0.5 brings depths of
        // -2 to 2 into -1 to 1.
        const float scale = UiRoot::PixelsPerUnit() / root.GetTransform().LocalScale().x;
        camera.settings.projection =
            glm::scale(Matrix(1), Vector3(2 * scale / static_cast<float>(Painter::Width()),
                                          2 * scale / static_cast<float>(Painter::Height()), 0.5f));
        return camera;
    }
    static void Resize(int width, int height) {
        // The painter has to know the new size before the widgets follow it.
        Painter::Resize(width, height);
        WidgetWork::FollowWindow();
    }

    static Object& AddObject(const char* name, Object& parent, Vector2 place = Vector2(0)) {
        Object& object = Object::Make(name);
        object.SetLayer(Layer);
        // The place is set after the parent and so counts in the parent's units. The layer does
        // not come from the parent: below a root on another layer it has to be set by hand.
        object.SetParent(&parent, Object::Keep::LocalPose);
        object.GetTransform().SetLocalPosition({place, 0});
        return object;
    }
    static Panel& AddPanel(const char* name, Object& parent, int depth = 0) {
        Panel& panel = AddObject(name, parent).Add<Panel>();
        panel.SetDepth(depth);
        return panel;
    }
    // T has to be a component with SetSize() and SetDepth(). Colliders are left to the caller, who
    // fits them once the size is set.
    template <class T>
    static T& AddWidget(Panel& panel, Vector2 place, int width, int height, int depth = 0) {
        T& widget = AddObject("widget", panel.GetObject(), place).template Add<T>();
        widget.SetSize(width, height);
        widget.SetDepth(depth);
        return widget;
    }
    // One colour for each name, a pixel each.
    static Ref<Atlas> Colors() {
        Image image = Image::Plain(3, 1, {});
        image.Put(0, 0, Image::Plain(1, 1, Color::FromText("ff0000")));
        image.Put(1, 0, Image::Plain(1, 1, Color::FromText("00ff00")));
        image.Put(2, 0, Image::Plain(1, 1, Color::FromText("0000ff")));
        Atlas::Content content;
        content.pixelsPerUnit = 1;
        content.pictures = {
            {"red", {0, 0, 1, 1}, {}, {}}, {"green", {1, 0, 1, 1}, {}, {}}, {"blue", {2, 0, 1, 1}, {}, {}}};
        // Sharp filtering keeps the three neighbouring pixels from mixing when a picture is
        // stretched.
        return MakeShared<Atlas>(content, MakeShared<Texture>(image, Filter::Sharp));
    }
    // Opened at the first call of a test and shared by the later ones.
    static const Ref<Font>& TestFont() {
        if (!s_font) {
            s_font = Font::Open("NotoSansCJK-Regular.ttc", 2);
        }
        return s_font;
    }

    // Runs one frame in order, so that what components change in their updates is in the picture.
    // The clock is not moved here.
    static Image Picture() {
        SceneWork::Update();
        SceneWork::LateUpdate();
        SceneWork::Sweep();
        WidgetWork::Draw();
        return Frame();
    }
    // What is seen at a point in units from the middle.
    static testing::AssertionResult Seen(const Image& image, Vector2 point, const char* color) {
        // The middle is taken from the image itself: {0, 0} in 1366 × 768 is pixel 683, 384.
        // Fractions are cut off, so points right on an edge may fall on either side.
        const Vector2 pixel = point * UiRoot::PixelsPerUnit() + Vector2(image.width, image.height) / 2.0f;
        return Shows(image, static_cast<int>(pixel.x), static_cast<int>(pixel.y), color);
    }

    static inline Ref<Font> s_font;
    Ref<Object> m_camera;
    Ref<Panel> m_panel;
};

} // namespace engine
