/*
 * Tests the hero preview on a screen, and the controls that move a view. The fixture fills the
 * tables, writes small model trees and opens the panel; a test then asks for a model and lets time
 * run with Turn, because models arrive later. Finished hero models are noted by name, which tells
 * a completed request from a dropped one. The second test puts the controls on one object and
 * feeds them input.
 */
#include "engine/animation/Animator.hpp"
#include "engine/ui/DragDrop.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/world/previews/AvatarLoading.hpp"
#include "game/world/previews/NpcLoading.hpp"
#include "game/world/previews/ViewControls.hpp"
#include "tests/game/ui/ScreenTest.hpp"

#include <gmock/gmock.h>

using namespace game;
using engine::Data;
using engine::Object;
using engine::Vector3;

namespace {

class HeroScreen : public BaseMediator {
public:
    HeroScreen() : BaseMediator("panel_ui_hero") {}
    AvatarLoading hero{this, "(Texture)hero"};
    NpcLoading monster{this, "(Texture)monster", BaseRenderAvatar::eLook::Picture};
};

class PreviewTest : public ScreenTest {
protected:
    PreviewTest() {
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_hero")});
        HolderManager::m_PlayerHolder.Init({
            Row<PlayerHolder>({{"Key", 1}, {"ModelPath", "knight_model.x"}, {"Weapon", 30000001}}),
            Row<PlayerHolder>({{"Key", 2}, {"ModelPath", "mage_model.x"}}),
            Row<PlayerHolder>({{"Key", 3}, {"ModelPath", "rogue_model.x"}}),
        });
        // Weapon 30000001 of player 1 leads here to loader key 7, and row 7 lists shield.x and
        // sword.x. One weapon number thus brings two models, which the first test counts under the
        // hand.
        HolderManager::m_EquipHolder.Init({Row<EquipHolder>({{"Key", 30000001}, {"ModelLoaderKey", 7}})});
        HolderManager::m_EquipModelHolder.Init(
            {Row<EquipModelHolder>({{"Key", 7}, {"ModelPath", StringList{"shield.x", "sword.x"}}})});
        const Data clips = Data::Map{{"components", Data::List{Part("Animator")}}};
        for (const char* const clip : {"knight_ctrl.x", "mage_ctrl.x", "rogue_ctrl.x"}) {
            WriteTree(clip, clips);
        }
        // Only the knight gets a node to hang weapons on; the other two rows name no weapon, so
        // empty trees are enough.
        WriteTree("knight_model.x", Data::Map{{"children", Data::List{Data::Map{{"name", "Bip01 Prop1"}}}}});
        for (const char* const other : {"mage_model.x", "rogue_model.x", "shield.x", "sword.x"}) {
            WriteTree(other, Data::Map{});
        }
        WritePanel("panel_ui_hero",
                   {{"(Texture)hero", {Part("PictureBox")}}, {"(Texture)monster", {Part("PictureBox")}}});
        m_screen.Open();
        Turn(0.3f);
        // The name is read from hero itself, so Model() must already give the new model when
        // loadComplete is called.
        m_screen.hero.loadComplete = [this] { m_completed.push_back(m_screen.hero.Model()->Name()); };
    }
    ~PreviewTest() override {
        HolderManager::m_PlayerHolder.Init({});
        HolderManager::m_EquipHolder.Init({});
        HolderManager::m_EquipModelHolder.Init({});
    }
    void WriteTree(const char* path, const Data& tree) {
        engine::ByteWriter bytes;
        WriteData(bytes, tree);
        Write(path, "template", bytes.Take());
    }
    const Object* Picture() const { return m_screen.FindChild("(Texture)hero/model"); }

    HeroScreen m_screen;
    std::vector<std::string> m_completed;
};

} // namespace

TEST_F(PreviewTest, AModelComesWholeAndGoesWithItsScreen) {
    m_screen.hero.CreatPartner(2);
    m_screen.hero.CreatPartner(1); // the first one is no longer wanted
    EXPECT_FALSE(m_screen.hero.Model());
    Turn(0.5f);
    EXPECT_THAT(m_completed, testing::ElementsAre("1"));
    const engine::Ref<Object> knight = m_screen.hero.Model();
    ASSERT_TRUE(knight);
    EXPECT_EQ(knight->Child("Bip01 Prop1")->Children().size(), 2u) << "both weapons, though it has one hand";
    EXPECT_TRUE(Picture());

    m_screen.hero.CreatPartner(2); // all of it is in memory
    Turn(0.5f);
    EXPECT_THAT(m_completed, testing::ElementsAre("1", "2"));
    EXPECT_FALSE(knight->ActiveInScene()) << "back in its pool";
    const auto* const turns = m_screen.FindChild("(Texture)hero")->Get<engine::SpinWithDrag>();
    EXPECT_TRUE(turns && turns->target.Get() == m_screen.hero.Model()) << "a finger turns this one, too";

    m_screen.hero.CreatPartner(3);
    m_screen.Close();
    Turn(0.5f);
    EXPECT_EQ(m_completed.size(), 2u) << "nobody waits for it any more";
    EXPECT_FALSE(m_screen.hero.Model() || Picture());
}

TEST_F(PreviewTest, ViewsCanBeDraggedZoomedAndSteered) {
    class Hears : public engine::Component {
    public:
        std::vector<std::string> messages;
        void OnMessage(const std::string& name, const engine::Value& argument) override {
            messages.push_back(name + " " + argument.AsText());
        }
    };
    Object& object = Object::Make("view");
    auto& heard = object.Add<Hears>();
    object.Add<SimulateGamepad>();
    // Each key is down for one frame and up for the next. A control that reports both changes
    // sends two messages, one that reports only the press sends one: 2 + 1 + 2 = 5, in the order
    // of the keys.
    for (const char* const key : {"Up", "Keypad 3", "2"}) {
        engine::Input::Key(key, true);
        Frame();
        engine::Input::Key(key, false);
        Frame();
    }
    EXPECT_THAT(heard.messages, testing::ElementsAre("ReceiveLeftStickMessage 0,1", "ReceiveLeftStickMessage 0,0",
                                                     "ReceiveButtomDownMessage 96", "ReceivePressureMessage 105,1",
                                                     "ReceivePressureMessage 105,0"));

    auto& map = object.Add<EasyDragCamera>();
    map.dragTrans = &object;
    // The rectangle is x, y, width, height: x may run from -300 to 300 and y from -1200 to 0. The
    // drag by (1000, 1000) from (100, -50) would reach (1100, 950) and is held at (300, 0).
    map.rect = {-300, -1200, 600, 1200};
    map.OnDrag({100, -50});
    EXPECT_EQ(object.GetTransform().LocalPosition(), Vector3(100, -50, 0));
    map.OnDrag({1000, 1000});
    EXPECT_EQ(object.GetTransform().LocalPosition(), Vector3(300, 0, 0));
    map.OnWheel(2); // to what lies above
    EXPECT_EQ(object.GetTransform().LocalPosition(), Vector3(300, -200, 0));

    object.Add<ZoomControl>();
    // Two fingers start 100 apart. The loop's last x is 1190, so they end 590 apart after 50
    // frames, the first of which moves nothing. The scale is checked between bounds, not for one
    // value.
    engine::Input::Pointer(0, true, {600, 300});
    engine::Input::Pointer(1, true, {700, 300});
    for (float x = 700; x < 1200; x += 10) {
        engine::Input::Pointer(1, true, {x, 300});
        Frame();
    }
    EXPECT_GT(object.GetTransform().LocalScale().x, 2.5f);
    EXPECT_LT(object.GetTransform().LocalScale().x, 2.8f);
}
