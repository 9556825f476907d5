/*
 * Leads screens through opening, loading, closing and fading, and checks which hooks run and in
 * what order. A recording screen appends a word per hook, and reading its notes empties them, so
 * each comparison covers just what happened since the last one. The fixture writes the layouts and
 * the rows of the panel table, whose columns decide how a screen fades, stacks and stands. Tests
 * open a screen, turn frames until it has stopped loading, and then look at its state, its panel
 * object and the notes. UIManager is shared by all screens and carries news, locks and closing
 * them together.
 */
#include "engine/physics/Collider.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Sprite.hpp"
#include "game/ui/UIPort.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "tests/game/ui/ScreenTest.hpp"

using namespace engine;
using namespace game;

namespace {

// Writes down which hooks are called.
class Shop : public BaseMediator {
public:
    explicit Shop(std::string name = "panel_shop", std::vector<std::string> components = {})
        : BaseMediator(std::move(name), std::move(components)) {}

    void Loading() override {
        Note("loading");
        // A picture named here is one more thing that the opening screen has to wait for.
        if (!picture.empty()) {
            PreloadResources(picture);
        }
    }
    // Tells whether the label was found before this hook ran. The layout of "panel_fading" has no
    // price, so there the note is "unbound".
    void AddEvent() override { Note(price ? "bound" : "unbound"); }
    void FirstOpen() override { Note("first"); }
    void UpdatePanel() override {
        BaseMediator::UpdatePanel();
        Note("shown");
    }
    void ResetLabelLanguage() override { Note("language"); }
    void Release() override {
        BaseMediator::Release();
        Note("released");
    }
    void Update() override { ++updates; }
    // Joins the name and its first number: "gold" with 7 is noted as "gold7".
    void OnNews(const std::string& what, const Args& args) override { Note(Concat(what, ArgAt(args, 0).AsInt())); }

    void Note(const std::string& what) { notes += what + " "; }
    std::string Notes() { return std::exchange(notes, {}); }
    // The handler keeps this screen's address and the bare pointer to the name, so both must
    // outlive it; string literals do.
    Handler<> Callback(const char* name = "callback") {
        return [this, name] { Note(name); };
    }
    using BaseMediator::BlurBehind;
    using BaseMediator::StartTweenAnim;
    using Growth = BaseMediator::Growth;

    Bound<CLabel> price{this, "(Label)price", false};
    std::string picture;
    std::string notes;
    int updates = 0;
};

class ScreenTests : public ScreenTest {
protected:
    ScreenTests() {
        const Widget buy{"(Button)buy", {Part("Sprite"), Part("Button"), Area(100, 50)}};
        WritePanel("panel_shop", {{"(Label)price", {Text("5")}}, buy});
        WritePanel("panel_fading", {buy});
        WritePanel("panel_rowless");
        // "panel_rowless" has a layout but no row, so it can be loaded but not placed. The tip,
        // the pop-up and the corner have rows here, and their layouts are written by the tests
        // that use them.
        HolderManager::m_PanelHolder.Init({
            PanelRow("panel_shop", {{"UIType", 2}, {"IsFixed", 1}, {"Depth", 20}}),
            PanelRow("panel_fading", {{"IsFade", 1}, {"AddCollider", 1}}),
            PanelRow("panel_ui_systip", {{"UIType", 6}}),
            PanelRow("panel_popup", {{"PopWindow", 1}, {"IsFade", 1}}),
            Row<PanelHolder>(
                {{"Key", 900}, {"PanelName", "panel_corner"}, {"UIType", 2}, {"AnchorDot", eUIAnchor::TopRight}}),
        });
    }
    // Gives up after 100 frames without failing, so the caller has to check the state. A screen
    // that is not loading costs no frame.
    void WaitFor(BaseMediator& screen) {
        for (int i = 0; i < 100 && screen.State() == BaseMediator::eBaseMediatorState::Loading; ++i) {
            Frame();
        }
    }
};

} // namespace

TEST_F(ScreenTests, OpensBindsOnceAndRefreshesEachTime) {
    Shop shop;
    shop.price->SetText("nobody hears"); // harmless before there is a panel
    shop.Open(shop.Callback("lost"));
    shop.Open(shop.Callback()); // while it loads only the last asker is kept
    EXPECT_FALSE(shop.IsOpen());
    WaitFor(shop);
    // The full order of a first opening: "loading" comes with the call, the rest once the panel is
    // there, and the callback last, when everything is shown.
    EXPECT_EQ(shop.Notes(), "loading bound first language shown callback ");
    EXPECT_EQ(shop.price->Text(), "5");

    shop.Open(shop.Callback());
    EXPECT_EQ(shop.Notes(), "callback "); // no refresh
    Frame();
    EXPECT_GT(shop.updates, 0);
    UIManager::GetInst().Tell("gold", {7});
    EXPECT_EQ(shop.Notes(), "gold7 ");

    shop.Close();
    EXPECT_FALSE(shop.Panelobj()->Active());
    EXPECT_EQ(shop.Notes(), "released ");
    // The same news as before, but a closed screen no longer hears it.
    UIManager::GetInst().Tell("gold", {8});
    EXPECT_EQ(shop.Notes(), "");
    // The change of language is why "language" is noted again on reopening; without one, a
    // reopened screen goes from "loading" straight to "shown".
    CGameConfig::GetInst().SetLanguageType(eLanguageType::English);
    shop.Open(shop.Callback());
    EXPECT_EQ(shop.Notes(), "loading language shown callback "); // all inside the call
    shop.updates = 0;
    // Having opened after Update, the screen gets its missed update in the first LateUpdate. The
    // second must not add another, hence exactly 1.
    UIManager::GetInst().LateUpdate(); // the others have been updated, and a picture follows
    UIManager::GetInst().LateUpdate();
    EXPECT_EQ(shop.updates, 1);
}

TEST_F(ScreenTests, WaitsForWhatItNamesAndOpensOnce) {
    WriteComponent("component_offer");
    WriteComponent("component_picture");
    Shop shop("panel_shop", {"component_offer"});
    shop.picture = UITool::GetComponentRelativePath("component_picture");
    shop.Open();
    Frame();
    shop.Close(); // its resources are still on their way, and come twice now
    shop.Open(shop.Callback());
    WaitFor(shop);
    // Time for the second set of resources to arrive. If it were taken for a new panel, "bound"
    // and "first" would be noted twice.
    Turn(0.3f);
    EXPECT_EQ(shop.Notes(), "loading loading bound first language shown callback ");

    // What never comes does not hold it up.
    Shop poor("panel_shop", {"component_missing"});
    // No bundle was written for this component, yet the screen opens without it.
    poor.Open();
    WaitFor(poor);
    EXPECT_TRUE(poor.IsOpen());
}

TEST_F(ScreenTests, ClosedWhileItsPanelLoadsItArrivesHidden) {
    Shop shop;
    shop.Open(shop.Callback());
    shop.Close();
    Turn(0.5f);
    ASSERT_TRUE(shop.Panelobj());
    EXPECT_FALSE(shop.Panelobj()->Active());
    // The panel is bound on arrival, but the first opening is put off and the callback of the
    // withdrawn call is dropped.
    EXPECT_EQ(shop.Notes(), "loading bound ");
    shop.Open();
    // The panel is there already, so everything happens inside Open and no frame is needed.
    EXPECT_EQ(shop.Notes(), "loading first language shown ");

    Shop preloaded;
    preloaded.PreloadUI();
    Turn(0.5f);
    // Preloading fetches and binds the panel without running Loading or showing anything.
    EXPECT_EQ(preloaded.Notes(), "bound ");
    preloaded.Open();
    EXPECT_TRUE(preloaded.IsOpen());
}

TEST_F(ScreenTests, WithoutAPanelOrARowItIsClosedAgain) {
    for (const char* const name : {"panel_missing", "panel_rowless"}) {
        Shop shop(name);
        // The second attempt shows that a failed one leaves the screen closed and able to try
        // again, not stuck in loading. The callback is not called in either.
        for (int attempt = 0; attempt < 2; ++attempt) {
            shop.Open(shop.Callback());
            WaitFor(shop);
            EXPECT_EQ(shop.State(), BaseMediator::eBaseMediatorState::Close) << name;
            EXPECT_EQ(shop.Notes(), "loading ") << name;
        }
        Frame();
        // The rowless panel does have a layout, so its object could have been left behind in the
        // scene.
        EXPECT_FALSE(Scene::Find(name));
    }
}

TEST_F(ScreenTests, FadesAndIsReleasedWhenItHasGone) {
    Shop shop("panel_fading");
    shop.Open();
    WaitFor(shop);
    Turn(0.15f);
    // After 0.15 s the fade is still under way; after 0.45 s in all it is complete.
    EXPECT_LT(shop.Panel()->PanelAlpha(), 0.9f);
    Turn(0.3f);
    EXPECT_FLOAT_EQ(shop.Panel()->PanelAlpha(), 1);
    shop.Panel()->Get<CButton>("(Button)buy")->SetClickDelegate([&] { shop.Note("bought"); });
    shop.Notes();
    Press("(Button)buy");
    EXPECT_EQ(shop.Notes(), "bought ");

    shop.Close();
    Turn(0.1f);
    EXPECT_TRUE(shop.Panelobj()->Active());
    // Press still finds the button while the screen fades out, but the notes below hold no
    // "bought": a closing screen ignores the tap.
    Press("(Button)buy"); // one tap too many
    shop.Open();          // back before it has gone: nothing is released
    Turn(0.5f);
    EXPECT_EQ(shop.Notes(), "loading shown ");
    EXPECT_FLOAT_EQ(shop.Panel()->PanelAlpha(), 1);

    shop.Close();
    Turn(0.5f);
    // Release waits for the end of the fade, so "released" comes with the panel going inactive and
    // not with Close.
    EXPECT_EQ(shop.Notes(), "released ");
    EXPECT_FALSE(shop.Panelobj()->Active());

    shop.Open();
    Turn(0.5f);
    UIManager::GetInst().CloseAllWnd(false);
    EXPECT_FALSE(shop.Panelobj()->Active()); // at once
}

TEST_F(ScreenTests, APopUpWaitsForItsPictures) {
    WriteLayout(UITool::GetPanelRelativePath("panel_popup"),
                {{"frame", {Picture("atlas_a")}}, {"mark", {Picture("null")}}});
    Shop shop("panel_popup");
    shop.Open();
    WaitFor(shop);
    EXPECT_TRUE(shop.IsOpen());
    // Open and visible are two things here: the state is open while the panel stays hidden until
    // its atlases have answered.
    EXPECT_FALSE(shop.Panelobj()->Active());
    shop.Notes();
    shop.Close(); // before anybody has seen it
    // The row asks for a fade, but a panel that was never visible has nothing to fade and is
    // released inside Close.
    EXPECT_EQ(shop.Notes(), "released ");
    shop.Open();
    EXPECT_FALSE(shop.Panelobj()->Active());
    Turn(0.5f); // there is no such atlas: it counts as answered
    EXPECT_TRUE(shop.Panelobj()->Active());
}

TEST_F(ScreenTests, AllAreClosedForAStoryAndComeBack) {
    WritePanel("panel_ui_systip");
    Shop shop, tip("panel_ui_systip"), other("panel_fading");
    for (Shop* const screen : {&shop, &tip, &other}) {
        screen->Open();
        WaitFor(*screen);
    }
    // Closed by itself before the story, so OpenCurrentWnd must not bring it back.
    other.Close();
    Shop late("panel_corner"); // is on its way for the first time
    WritePanel("panel_corner");
    late.Open();
    UIManager& manager = UIManager::GetInst();
    manager.CloseAllWnd(false);
    EXPECT_FALSE(shop.IsOpen());
    // The tip has UIType 6 and survives CloseAllWnd(false); only the call with true closes it as
    // well.
    EXPECT_TRUE(tip.IsOpen());
    Turn(0.5f);
    EXPECT_TRUE(late.Panel());
    // It was still loading when all were closed, so its panel arrives but stays shut.
    EXPECT_FALSE(late.IsOpen());
    manager.OpenCurrentWnd();
    EXPECT_TRUE(shop.IsOpen());
    EXPECT_FALSE(other.IsOpen());
    manager.CloseAllWnd(true);
    EXPECT_FALSE(tip.IsOpen());
}

TEST_F(ScreenTests, LocksAndBackdropsEndWithTheirScreen) {
    int blurred = 0;
    // The hooks only count, up for each blur created and down for each closed. They refer to a
    // local variable, which is why uiPort is replaced at the end of the test.
    uiPort.ImageEffectManager.CreateFastBlur = [&](Camera&, int) { ++blurred; };
    uiPort.ImageEffectManager.CloseFastBlur = [&] { --blurred; };
    Shop shop, other("panel_fading");
    shop.Open();
    other.Open();
    WaitFor(shop);
    WaitFor(other);
    UIManager& manager = UIManager::GetInst();
    EXPECT_TRUE(EventCamera::Find("(Button)buy"));

    shop.StartTweenAnim(shop.Panelobj(), {100, 0, 0}, {0, 0, 0}, Shop::Growth::FromZero, shop.Callback("moved"));
    EXPECT_TRUE(manager.IsLocked());
    // While the manager is locked no widget can be found for touching, not even one on another
    // screen.
    EXPECT_FALSE(EventCamera::Find("(Button)buy"));
    shop.Notes();
    Turn(0.5f);
    EXPECT_EQ(shop.Notes(), "moved ");
    EXPECT_FALSE(manager.IsLocked());

    shop.StartTweenAnim(shop.Panelobj(), {100, 0, 0}, {0, 0, 0}, Shop::Growth::FromZero, {});
    shop.BlurBehind();
    other.BlurBehind(); // takes its place
    shop.Close();
    // The movement was cut short by closing, and its lock went with it.
    EXPECT_FALSE(manager.IsLocked());
    // Two blurs were created. The first screen no longer owns the backdrop, so closing it takes
    // none away; closing the second brings the count to 1.
    EXPECT_EQ(blurred, 2);
    other.Close();
    EXPECT_EQ(blurred, 1);

    // Of two that move the later one ends the lock.
    shop.Open();
    other.Open();
    shop.StartTweenAnim(shop.Panelobj(), {100, 0, 0}, {0, 0, 0}, Shop::Growth::None, {});
    Turn(0.1f);
    other.StartTweenAnim(other.Panelobj(), {100, 0, 0}, {0, 0, 0}, Shop::Growth::None, {});
    Turn(0.25f);
    // The second movement is 0.25 s old here and still holds the lock; 0.2 s later it is over and
    // the lock is gone.
    EXPECT_TRUE(manager.IsLocked());
    Turn(0.2f);
    EXPECT_FALSE(manager.IsLocked());

    // Somebody else's lock is none of its business.
    shop.Open();
    manager.IsLockWiskEvent(true);
    // The lock is a switch and not a count: after two calls with true a single false opens it.
    manager.IsLockWiskEvent(true);
    shop.Close();
    EXPECT_TRUE(manager.IsLocked());
    manager.IsLockWiskEvent(false);
    EXPECT_FALSE(manager.IsLocked());
    uiPort = UIPort();
}

TEST_F(ScreenTests, StandsWhereItsRowSaysAtAnySize) {
    WritePanel("panel_corner");
    Shop shop, corner("panel_corner"), open("panel_fading");
    for (Shop* const screen : {&shop, &corner, &open}) {
        screen->Open();
        WaitFor(*screen);
    }
    EXPECT_EQ(shop.Panel()->Depth(), 20);
    // The screen whose row sets AddCollider to 1 is the one without a collider; the one that
    // leaves the column out gets it.
    EXPECT_TRUE(shop.Panelobj()->Get<BoxCollider>()); // covers what lies below
    EXPECT_FALSE(open.Panelobj()->Get<BoxCollider>());

    for (const Vector2 size : {Vector2(1024, 768), {1366, 768}, {1920, 1080}, {1600, 720}}) {
        Resize(static_cast<int>(size.x), static_cast<int>(size.y));
        Frame();
        // Screen places count from the bottom left, so the top right corner is the size itself.
        const Vector3 seen = corner.MyCamera()->WorldToScreen(corner.Panelobj()->GetTransform().Position());
        EXPECT_NEAR(seen.x, size.x, 0.1f);
        EXPECT_NEAR(seen.y, size.y, 0.1f);
        const Vector2 whole = UIManager::GetInst().GetScreenSize();
        // The UI is 768 units high at any size and only its width changes: 1920 by 1080 gives 768
        // * 1920 / 1080, about 1365.3.
        EXPECT_NEAR(whole.x, 768 * size.x / size.y, 0.1f);
        EXPECT_NEAR(whole.y, 768, 0.1f);
    }
}
