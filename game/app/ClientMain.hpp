// Owns the running game: the main loop and the states it can be in. It sits on the one object that survives every
// scene.
//
// This floor stands on top and calls everybody directly. Screens that later work brings are opened by their panel's
// name as soon as they exist.
#pragma once

#include "engine/store/Store.hpp"
#include "game/core/GameState.hpp"
#include "game/core/Singleton.hpp"

#include <cstdint>

namespace game {

class ClientMain : public SingletonBehaviour<ClientMain> {
public:
    void SetGameState(eGameState state); // every call does the whole switch, also to the present state
    void SetNetTime(int64_t dateTime);   // keeps the latest

    // The town's story check has ended; a story may have been played.
    void StoryOver();

    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    void UpdateWorld();
    void FollowFocus();      // who turns to another window wants to find the fight as it was
    void TellHealthOfSave(); // once, when it changes
    void EnterLogin();
    void EnterHome();
    static void EnterBattle();
    static bool PauseBattle(); // with the screen that tells so; false where nobody fights
    void UpdateAdvertising();
    void OpenItemGiftDialog();

    bool m_focused = true;
    bool m_leavesFight = false; // which may still load, or wait for a story
    bool m_sdkLogin = false;    // the channel's login has been asked for
    int64_t m_netTime = 0;
    engine::Store::Health m_healthOfSave = engine::Store::Health::Good;
};

} // namespace game
