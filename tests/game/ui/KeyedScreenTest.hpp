// Tests of single screens: a layout is the list of its keys, and every text says its own id.
#pragma once

#include "game/core/CorePort.hpp"
#include "game/screens/ScreensPort.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "tests/game/ui/ScreenTest.hpp"

namespace game {

// Lets a screen ask for things without the rest of the game: the constructor puts a recording hook
// into corePort, and the destructor resets the ports, the texts and the state, so that nothing set
// up by one test reaches the next.
class KeyedScreenTest : public ScreenTest {
protected:
    KeyedScreenTest() {
        corePort.ClientMain.SetGameState = [this](eGameState state) { m_asked.push_back(state); };
    }
    // The SetGameState hook holds this object's address, so corePort must be replaced before
    // m_asked is gone.
    ~KeyedScreenTest() override {
        // The message box lives on, but its panel goes with the test: the next one gets a new box.
        std::destroy_at(&PopFrameMediator::GetInst());
        // The new box is built at the address of the old one, so references from GetInst stay
        // usable.
        std::construct_at(&PopFrameMediator::GetInst());
        SetCurrentState(eGameState::None);
        corePort = CorePort();
        screensPort = ScreensPort();
        HolderManager::m_GUITextHolder.Init({});
    }

    // Widgets that can be touched stand side by side.
    static std::vector<Widget> Keyed(const std::vector<const char*>& keys) {
        std::vector<Widget> widgets;
        for (const char* const key : keys) {
            // Each key must begin with its kind: "(Button)msg_ok" has its bracket at 7, so six
            // characters from 1 give "Button".
            const std::string kind = std::string(key).substr(1, std::string(key).find(')') - 1);
            // A button or toggle falls through to "Sprite" and so has a picture under its touch
            // area.
            Data::List parts = {Part(kind == "Label" ? "Label" : kind == "Texture" ? "PictureBox" : "Sprite")};
            if (kind == "Button" || kind == "Toggle" || kind == "TabButton") {
                parts.push_back(Area(40, 40));
                parts.push_back(kind == "Button" ? Part("Button")
                                                 : Data::Map{{"kind", "Toggle"}, {"may be none", true}});
            }
            const auto place = static_cast<float>(widgets.size());
            // Twelve to a row, 50 apart: the widget with index 13 stands at (-250, 50). Areas are
            // 40 wide, so neighbours never overlap and a press meets one widget only.
            widgets.push_back({key, parts, {std::fmod(place, 12.0f) * 50 - 300, std::floor(place / 12) * 50}});
        }
        return widgets;
    }
    static void WriteTexts(const std::vector<int32_t>& ids) {
        std::vector<FileStreamElement> rows;
        for (const int32_t id : ids) {
            // Only the SimpleChinese column is filled, the language that ScreenTest sets.
            rows.push_back(Row<GUITextHolder>({{"Key", id}, {"SimpleChinese", std::to_string(id)}}));
        }
        HolderManager::m_GUITextHolder.Init(rows);
    }

    void WriteMessageBox() {
        WritePanel("panel_ui_messagebox",
                   {{"box",
                     {},
                     {0, -150},
                     {{"msg",
                       {},
                       {0, 0},
                       Keyed({"(Button)msg_ok", "(Button)msg_cancel", "(Label)msg_text", "(Sprite)itemicon1",
                              "(Sprite)itemicon2"})},
                      {"tip", {}, {0, 0}, Keyed({"(Button)tip_ok", "(Label)tip_title", "(Label)tip_text"})}}},
                    {"(Button)Close", {Part("Button")}}});
    }
    static void Answer(bool ok) {
        Turn(0.6f); // the box pops in
        Press(ok ? "(Button)msg_ok" : "(Button)msg_cancel");
        Turn(0.2f);
    }

    // The screen must have its panel and the layout this key, for neither is checked.
    static std::string Text(const BaseMediator& screen, const char* label) {
        return screen.Panel()->Get<CLabel>(label)->Text();
    }
    static bool Shown(const BaseMediator& screen, const char* key) {
        return screen.Panel()->GetElementBase(key)->IsActive();
    }

    std::vector<eGameState> m_asked; // switches that screens wanted
};

} // namespace game
