/*
 * Checks what widgets do beyond plain showing: effects on buttons, dragging, rolling money and
 * names that follow points in the world. The tests share the panel name panel_test but write their
 * own layout for it, and Show brings the screen up before its widgets are fetched. Callbacks write
 * to m_heard, so that the kind and order of calls can be compared as text. Money and its recharge
 * screen are supplied through uiPort.
 */
#include "engine/ui/DragDrop.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/ui/UIPort.hpp"
#include "game/ui/panels/BillboardMediator.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/UIDragDropItemExtend.hpp"
#include "tests/game/ui/ScreenTest.hpp"

using namespace engine;
using namespace game;

namespace {

class EffectTests : public ScreenTest {
protected:
    EffectTests() { HolderManager::m_PanelHolder.Init({PanelRow("panel_test")}); }

    // Opening takes some frames, so they are run until the screen is there, at most 100. The
    // assertion needs a function that returns nothing.
    static void Show(BaseMediator& screen) {
        screen.Open();
        for (int i = 0; i < 100 && !screen.IsOpen(); ++i) {
            Frame();
        }
        ASSERT_TRUE(screen.IsOpen());
    }
    static Data::List Tappable() {
        return {Data::Map{{"kind", "Sprite"}, {"width", 100}, {"height", 60}}, Area(100, 60), Part("Button")};
    }
    std::string m_heard;
};

} // namespace

TEST_F(EffectTests, AWidgetHasOneEffectAtATime) {
    WriteLayout("resources/effect/glow.x", {});
    WriteLayout("resources/effect/spark.x", {});
    // Effect 7 has a time of 2 and effect 9 has none. The file of effect 11 is not written, so its
    // load fails.
    HolderManager::m_UIEffectHolder.Init({
        Row<UIEffectHolder>({{"Key", 7}, {"EffectPath", "resources/effect/glow.x"}, {"Time", 2}}),
        Row<UIEffectHolder>({{"Key", 9}, {"EffectPath", "resources/effect/spark.x"}}),
        Row<UIEffectHolder>({{"Key", 11}, {"EffectPath", "resources/effect/none.x"}}),
    });
    WritePanel("panel_test", {{"(Button)a", Tappable()}});
    BaseMediator screen("panel_test");
    Show(screen);
    CButton& button = *screen.Panel()->Get<CButton>("(Button)a");
    // Waits 0.3 seconds, then names the effect only if it is active and hangs below the button.
    // These waits count towards the time of the effect.
    const auto shown = [&] {
        Turn(0.3f);
        const Object* const effect = button.EffectObj() ? button.EffectObj()->EffectObj() : nullptr;
        return effect && effect->ActiveInScene() && effect->IsBelow(*button.ElementObj()) ? effect->Name() : "";
    };
    const auto create = [&](uint32_t id) { button.CreateParticle(id, [this, id] { m_heard += Concat(id, " "); }); };
    create(7);
    create(9); // dropped
    EXPECT_EQ(shown(), "resources/effect/glow.x");
    // Only 7 was heard: the callback of the dropped effect does not run.
    EXPECT_EQ(m_heard, "7 ");

    // From here the effect is still seen after 1.8 seconds and gone after 2.6, on either side of
    // its time of 2.
    button.EffectObj()->PlayOverRelease();
    Turn(1.5f);
    EXPECT_NE(shown(), "");
    Turn(0.5f);
    EXPECT_EQ(shown(), "");
    // The button keeps its finished effect and plays that again, whatever id is asked for. Another
    // effect needs ReleaceParticle first.
    create(9); // the same one once more
    EXPECT_EQ(shown(), "resources/effect/glow.x");

    button.ReleaceParticle();
    create(11);
    EXPECT_EQ(shown(), "");
    create(9); // the failed one is no hindrance
    EXPECT_EQ(shown(), "resources/effect/spark.x");
    screen.Close();
    EXPECT_FALSE(button.EffectObj());
}

TEST_F(EffectTests, ThingsAreDraggedAndDropped) {
    WritePanel("panel_test", {{"(Button)item", Tappable(), {-200, 0}}, {"(Button)slot", Tappable(), {200, 0}}});
    BaseMediator screen("panel_test");
    Show(screen);
    CButton& item = *screen.Panel()->Get<CButton>("(Button)item");
    Object& slot = *screen.Panel()->Get<CButton>("(Button)slot")->ElementObj();
    // The container lets the slot take what is dropped on it.
    slot.Add<DragDropContainer>();
    item.SetClickDelegate([this] { m_heard += "click "; });
    // There is a clone only when a copy is dragged; otherwise the pointer is null and the item
    // itself moves.
    item.SetDragDropStart([this](bool, Object* clone) { m_heard += clone ? "copy " : "item "; });
    item.SetDragDropRelease([this](bool, Object* surface) { m_heard += surface ? surface->Name() : "nothing"; });

    const auto drag = [this](Vector2 from, Vector2 to) {
        m_heard.clear();
        // The middle of the screen, from which the positions in the panel are counted.
        const Vector2 middle(683, 384);
        // The pointer moves in ten steps with a frame for each, so the drag is seen as a movement
        // and not as a jump.
        for (int i = 0; i <= 10; ++i) {
            Input::Pointer(0, true, middle + from + (to - from) * (static_cast<float>(i) / 10));
            Frame();
        }
        Input::Pointer(0, false, middle + to);
        Turn(0.1f);
        return m_heard;
    };
    EXPECT_EQ(drag({-200, 0}, {200, 0}), ""); // only up or down, at first
    item.GetDragComponent()->restriction = UIDragDropItemExtend::Restriction::None;
    item.GetDragComponent()->cloneOnDrag = true;
    EXPECT_EQ(drag({-200, 0}, {200, 0}), "copy (Button)slot");
    // Dragging a copy leaves the item where it was; in the next drag the item itself becomes a
    // child of the slot.
    EXPECT_EQ(item.LocalPosition(), Vector3(-200, 0, 0));
    EXPECT_EQ(slot.Parent()->Children().size(), 2u); // the copy has gone

    item.GetDragComponent()->cloneOnDrag = false;
    EXPECT_EQ(drag({-200, 0}, {200, 0}), "item (Button)slot");
    EXPECT_EQ(item.ElementObj()->Parent(), &slot);
}

TEST_F(EffectTests, MoneyRollsInTheCorner) {
    WritePanel("panel_test", {{"(Button)goldresouce", Tappable(), {}, {{"number", {Text()}}}}});
    uiPort.ForverData.Gold = [] { return 1200; };
    ResourceMediator shop("panel_test", true, false);
    Show(shop);
    CButton& gold = *shop.Panel()->Get<CButton>("(Button)goldresouce");
    Turn(0.5f);
    // The number rolls up from 0 to 1200 in about a second, so half of it is due now, give or take
    // 60. Below 1000 there is no comma to disturb the parsing.
    EXPECT_NEAR(ParseInt32(gold.Text()).value_or(0), 600, 60);
    Turn(0.7f);
    EXPECT_EQ(gold.Text(), "1,200");
    // The diamonds must not change the gold, which rolls down to 200.
    UIManager::GetInst().SetCommonDiamond(5);
    UIManager::GetInst().SetCommonGold(200);
    Turn(1.1f);
    EXPECT_EQ(gold.Text(), "200");

    uiPort.RechargeMediator.OpenFromMediator = [&](BaseMediator* from, bool close) {
        EXPECT_TRUE(from == &shop && close);
        m_heard = "recharge";
    };
    Press("(Button)goldresouce");
    EXPECT_EQ(m_heard, "recharge");
    // The function above refers to the local shop, so it must not stay in the global port.
    uiPort = {};
}

TEST_F(EffectTests, BillboardsHangOverTheWorld) {
    WritePanel("panel_test", {{"(DynamicComponent)names", {Part("Grid")}}});
    WriteComponent("component_name");
    BillboardMediator names("panel_test", "(DynamicComponent)names", {"component_name"});
    Show(names);
    CPanel& name = names.Panel()->Get<CDynamicComponent>("(DynamicComponent)names")->AddItem("component_name");
    name.SetLocalPosition({1, 2, 3});
    names.UpdatePosition(name, {0, 0, 0}); // nobody sees the world yet
    EXPECT_EQ(name.LocalPosition(), Vector3(1, 2, 3));

    names.SetCamera(&AddCamera()); // sees 2 units up and down
    names.UpdatePosition(name, {0, 0, 0});
    // The position now follows the camera in x and y, while the depth of 3 set above is kept.
    EXPECT_NEAR(glm::length(name.LocalPosition() - Vector3(0, 0, 3)), 0, 1e-3);
    names.UpdatePosition(name, {0, 0.5f, 0});
    // Half a unit out of the 2 in view is a quarter, and a quarter of 768 is 192.
    EXPECT_NEAR(name.LocalPosition().y, 192, 0.1f); // a quarter of the screen
    // Removing switches the name off but leaves the object, which is still read below.
    names.RemoveItem(&name);
    EXPECT_FALSE(name.IsActive());
}
