// What the whole game may ask about the running program: its state, and how this build was set up.
#pragma once

#include <string>

namespace game {

enum class eGameState {
    None = 0,    // before the first switch
    LOADING = 1, // behind a loading picture
    Login = 2,   // the title
    Home = 3,
    Battle = 4,
    ChooseRole = 5,
};

eGameState GetCurrentState();
void SetCurrentState(eGameState state); // only notes it: to switch, ask ClientMain
inline bool IsStarting() {              // the title has yet to come, and with it the tables and the save
    return GetCurrentState() == eGameState::None;
}

// The channel that the game is sold through.
enum class eSDKType {
    None = 0,
    Appstore = 1,
    Yijie = 2,
    Oppo = 3,
    Jinli = 4,
    vivo = 5,
    qihu360 = 6,
    Meizu = 7,
    Huawei = 8,
    Xiaomi = 9,
    QQ = 10,
    M4399 = 11,
    Sougou = 12,
    Ali = 13,
    Samsung = 14,
    Lianxiang = 15,
    MM = 16,
    GooglePlay = 17,
};

struct EntrySettings {
    std::string Version = "0.0.1";
    eSDKType SdkType = eSDKType::Appstore;

    // For developers.
    bool BrushMonster = true;   // off: stages spawn no monsters
    bool QuickReliceUp = false; // relic upgrades play 100 times faster
    bool QuickUse = false;      // the bag's use button uses an item 10 times
};

inline EntrySettings entrySettings;

} // namespace game
