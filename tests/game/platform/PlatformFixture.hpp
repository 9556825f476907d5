// A small shop, an account on the disk, and the box that asks the player.
#pragma once

#include "engine/assets/FileRequest.hpp"
#include "engine/host/Host.hpp"
#include "engine/host/Platform.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/features/player/Player.hpp"
#include "game/platform/PlatformPort.hpp"
#include "game/platform/PlatformSettings.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/ScreensPort.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/Texts.hpp"
#include "tests/game/save/SaveFixture.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

namespace game {

// Gives platform tests a shop with two rows, a message box and an account. Tables, settings and
// the attached host are global, so the destructor resets what would disturb the next test.
class PlatformFixture : public KeyedScreenTest {
protected:
    static constexpr int32_t Diamonds = 1001; // 60 of them for 6
    static constexpr int32_t Gift = 4003;     // two of item 45010001

    PlatformFixture() {
        engine::Platform::Reset();
        CGameConfig::GetInst().SetLanguageType(eLanguageType::English);
        // The name contains "~", which also separates the fields of a payment text. This shows
        // that names reach the host unchanged.
        HolderManager::m_GUITextHolder.Init(
            {Row<GUITextHolder>({{"Key", 5}, {"English", "Big~Bag"}}),
             Row<GUITextHolder>({{"Key", Texts::AskToLeaveGame}, {"English", "Quit?"}})});
        HolderManager::m_ShopHolder.Init({
            Row<ShopHolder>({{"Key", Diamonds},
                             {"Name", 5},
                             {"Price", IntList{6, 1}},
                             {"ShopType", 1},
                             {"GetItem", std::vector<IntList>{{60, 1}}},
                             {"SamsangPayarg", "s {id}"},
                             {"LianxiangPayarg", "l~1"}}),
            Row<ShopHolder>({{"Key", Gift},
                             {"Name", 5},
                             {"Price", IntList{30, 5}},
                             {"ShopType", 7},
                             {"GetItem", std::vector<IntList>{{45010001, 2}}}}),
        });
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_messagebox")});
        WriteMessageBox();
    }
    ~PlatformFixture() override {
        // An attached host may refer to members of the test that made it, so it must not outlive
        // that test.
        engine::Host::Attach(nullptr);
        HolderManager::m_ShopHolder.Init({});
        HolderManager::m_GUITextHolder.Init({});
        entrySettings = {};
        platformPort = {};
        platformSettings = {};
    }

    // The game starts on a channel and reaches the title.
    static void Start(eSDKType type) {
        // Init takes its channel from entrySettings, so the type has to be set first. Calling
        // Start again in one test acts as a new start of the game.
        entrySettings.SdkType = type;
        SDKManager::GetInst().Init();
        SDKManager::GetInst().Login();
        DeliverAnswers();
    }
    static void DeliverAnswers() {
        // Several rounds, because handling one answer can cause the next call: a login leads to an
        // order check, whose result then has to be delivered too.
        for (int frame = 0; frame < 5; ++frame) {
            engine::Host::DeliverMessages();
        }
    }

    // Built after the base class, which provides m_folder, and before the constructor's body runs.
    const TestSave m_save{m_folder / "save"};
};

} // namespace game
