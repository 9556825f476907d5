/*
 * Runs the game from frame to frame and switches it between title, town, battle and loading.
 * OnStart() sets the services up, OnUpdate() drives them in a fixed order and then the world of
 * the present state. SetGameState() clears up what the old state left, saves, and then enters the
 * new one through its Enter method. Leaving the window, pausing and quitting are handled here as
 * well, since they concern saving and a running fight.
 */
#include "game/app/ClientMain.hpp"

#include "engine/app/Window.hpp"
#include "engine/base/Clock.hpp"
#include "engine/input/Input.hpp"
#include "engine/store/Store.hpp"
#include "engine/ui/PopupList.hpp"
#include "game/app/LoginInit.hpp"
#include "game/app/dev/BattleStart.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/CLoadingCommon.hpp"
#include "game/core/loading/CLoadingManager.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/core/time/Timer.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/picture/ImageEffectManager.hpp"
#include "game/effects/picture/TouchEffect2.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/player/HeroChange.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/features/progress/MainStoryManager.hpp"
#include "game/features/progress/SignInCalendar.hpp"
#include "game/features/progress/TanxianManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/platform/CDNData.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/platform/SocialSDK.hpp"
#include "game/save/GameDataManager.hpp"
#include "game/screens/battle/BattleInfoMediator.hpp"
#include "game/screens/battle/HpFrameMediator.hpp"
#include "game/screens/guide/GuideManager.hpp"
#include "game/screens/guide/SystemOpenMediator.hpp"
#include "game/screens/home/LevelUpMediator.hpp"
#include "game/screens/title/MainMediator.hpp"
#include "game/screens/title/SelectRoleMediator.hpp"
#include "game/screens/title/SystemNoticeMediator.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"
#include "game/world/town/HomeScene.hpp"

namespace game {

namespace {

// Seconds between two calls of LoadHelp::Update(), so at most about 50 in a second.
constexpr float LoadPumpInterval = 0.02f;

void OpenMain(bool showMenu) {
    // The menu is set in the callback because it can be shown only once the panel is open.
    MainMediator::GetInst().Open([showMenu] { MainMediator::GetInst().ShowMainMenu(showMenu); });
}

} // namespace

void ClientMain::OnStart() {
    CGameConfig::GetInst().InitLanguage();
    SDKManager::GetInst().Init();
    GetObject().Add<LoginInit>();
    UIManager::GetInst().Init();
    CMusicManager::GetInst().Init();
    CCamera::GetInst().Init();
    CDNData::GetInst().RequestNotice();
    GetObject().SurviveSceneChanges();
    Repeat([] {
        LoadHelp::Update();
        // The value returned is the wait until the next call, which keeps the loading going in
        // every state.
        return std::optional(LoadPumpInterval);
    });
}

void ClientMain::OnUpdate() {
    TimerEx::UpdateTimeFrame();
    ImageEffectManager::GetInst().Update();
    TouchEffect2::GetInst().ForUpdate();
    UIManager::GetInst().Update();
    CLoadingManager::GetInst().Update();
    CMusicManager::GetInst().Update();
    CParticleManager::GetInst().Update();
    BrioCallBackManager::GetInst().Update();
    SkillManager::GetInst().Update();
    CStoryManage::GetInst().Update();
    UpdateWorld();
    FollowFocus();
    TellHealthOfSave();
    // The order matters, as the first part that uses the key ends the chain: an open list closes,
    // then a pop-up, then the screen with a way back. Only when none of them took it, nothing is
    // locked or loading, and no fight could be paused, does the key ask to quit. In a battle that
    // cannot be paused just now, the last condition makes it do nothing.
    if (GetCurrentState() != eGameState::None && engine::Input::KeyWentDown("Escape") &&
        !engine::PopupList::CloseOpened() && !PopFrameMediator::GetInst().TapBeside() &&
        !UIManager::GetInst().TapWayBack() &&
        !UIManager::GetInst().IsLocked() && // its buttons may still be on their way
        !CLoadingManager::GetInst().IsUnderWay() && !PauseBattle() &&
        GetCurrentState() != eGameState::Battle) { // which would go on behind the question
        SDKManager::GetInst().QuitGame();
    }
    if (engine::Input::KeyWentDown("Return")) {
        PopFrameMediator::GetInst().TapOk();
    }
}

void ClientMain::TellHealthOfSave() {
    using engine::Store::Health;
    const Health health = engine::Store::GetHealth();
    // While the state is None the exchange is not reached, so a change found that early is kept
    // and told once the title is there.
    if (GetCurrentState() == eGameState::None || std::exchange(m_healthOfSave, health) == health) {
        return; // the texts are there from the title on
    }
    const std::map<Health, int32_t> texts = {{Health::Repaired, Texts::SaveRepaired},
                                             {Health::Incomplete, Texts::SaveIncomplete},
                                             {Health::Unwritten, Texts::DiskIsFull}};
    // Good has no text, so a save that recovers is noted without a message.
    if (const auto text = texts.find(health); text != texts.end()) {
        Announce(Common::GetText(text->second));
    }
}

void ClientMain::UpdateWorld() {
    // Only the town and the battle have a world to move; in the other states the camera and these
    // timers stand still.
    if (GetCurrentState() == eGameState::Home) {
        HomeScene::GetInst().Update(); // who is tapped is where the last picture showed him
        CCamera::GetInst().Update();
        CTimerManager::GetInst().Update();
        UpdateAdvertising(); // midnight may pass while the game is open
        SignInCalendar::Update();
        GuideManager::GetInst().Update();
    } else if (GetCurrentState() == eGameState::Battle) {
        BattleScene::GetInst().Update();
        CCamera::GetInst().Update();
        CTimerManager::GetInst().Update();
    }
}

void ClientMain::OnLateUpdate() {
    UIManager::GetInst().LateUpdate();
}

void ClientMain::SetGameState(eGameState state) {
    UIManager::GetInst().CloseAllWnd(state == eGameState::LOADING);
    // This needs the old state, so it must come before SetCurrentState(). Going from LOADING to
    // LOADING releases nothing.
    if (state != eGameState::LOADING && GetCurrentState() == eGameState::LOADING) {
        CLoadingManager::GetInst().Release();
    }
    SetCurrentState(state);
    // Saving comes before the new state is entered, as EnterLogin() drops the hero.
    GameDataManager::SaveAll();
    // A battle may end while time is slowed or stopped; without this the next state would go on at
    // that speed.
    Common::BaseTimeScale = 1;
    Common::SetTimeScale(1);
    UIManager::GetInst().IsLockWiskEvent(false);

    switch (state) {
    case eGameState::LOADING:
        OpenMain(false);
        break;
    case eGameState::Login:
        EnterLogin();
        break;
    case eGameState::Home:
        EnterHome();
        break;
    case eGameState::ChooseRole:
        SelectRoleMediator::GetInst().Open();
        break;
    case eGameState::Battle:
        EnterBattle();
        break;
    case eGameState::None:
        break;
    }
}

void ClientMain::EnterLogin() {
    HomeScene::GetInst().ResetLastPosition();
    CStoryManage::GetInst().BreakOff(); // it would end in the town, where there is no hero any more
    OpenMain(true);
    CMusicManager::GetInst().CreateMusic(DEFINE::LOGIN_BACKGROUND_SOUNDID);
    // The title can be entered many times in one run, but the login is asked for only the first
    // time.
    if (!m_sdkLogin) {
        SDKManager::GetInst().Login();
        m_sdkLogin = true;
    }
    CGameConfig::GetInst().Init();
    ReachTitle();
    // From here on no hero is chosen; code that runs at the title has to expect null.
    Player().MyAvatarData = nullptr;
    LevelUpMediator::GetInst().Forget();
    SystemOpenMediator::GetInst().Forget();
    SystemNoticeMediator::GetInst().UpdateNotice(CDNData::GetInst().GetNotice());
    CLoadingCommon::PreloadUIScene(DEFINE::UI_SCENE_CREATE_ROLE);
    BattleStart::TitleIsThere();
}

void ClientMain::EnterHome() {
    SDKManager::GetInst().ShowAd();
    CHomeNpc::GetInst().CreateHomeNpc();
    UpdateAdvertising();
    SignInCalendar::Update();
    TanxianManager::GetInst().LeaveBattle();
    MercenaryManager::GetInst().LeaveTrial();
    EntryPrice::Forget();
    // When a story is played, its end calls StoryOver(); when there is none, it is called at once.
    // So it follows in both cases, and must not be called a second time here.
    if (!MainStoryManager::GetInst().CheckMainStory(0, [] { GetInst()->StoryOver(); })) {
        StoryOver();
    }
    if (SocialSDK::IsEnabled) {
        SocialSDK::RewardsDispatched = OnHuddleRewards;
    }
}

void ClientMain::EnterBattle() {
    FlywordMediator::GetInst().Open();
    HpFrameMediator::GetInst().Open();
    // Set before Open(), so that the screen finds it when it opens.
    BattleInfoMediator::GetInst().IsInit = true;
    BattleInfoMediator::GetInst().Open();
    TriggerManager::GetInst().StartBattle();
    GuideManager::TellHowToFight();
}

void ClientMain::StoryOver() {
    CPlayer::StoryOver();
    Player().GiveHeldGoods();
    // While the guide is unfinished it has the screen to itself.
    if (Account().IsGuideFished() == 0) {
        GuideManager::GetInst().CheckGuide();
        return; // the offer can wait
    }
    OpenItemGiftDialog();
}

void ClientMain::OpenItemGiftDialog() {
    // The offer is made only to those who have not bought it yet and where paying is possible.
    if (Account().BuyGift() == 1 || !SDKManager::GetInst().CanPay()) {
        return;
    }
    const eSDKType channel = SDKManager::GetInst().SDKType();
    const bool offersLate = channel == eSDKType::Huawei || channel == eSDKType::Oppo;
    // On the two late channels the offer waits until the game has run for HUAWEI_GIFT_WAIT_TIME;
    // elsewhere it comes at once. Nothing tries again by itself: the next chance is the next call
    // of StoryOver().
    if (!offersLate || engine::Clock::RealTime() >= DEFINE::HUAWEI_GIFT_WAIT_TIME) {
        UIManager::GetInst().OpenMediator("panel_ui_gift");
    }
}

void ClientMain::SetNetTime(int64_t dateTime) {
    // An older answer that arrives late cannot turn the time back. 0 means that no server has told
    // it yet.
    m_netTime = std::max(m_netTime, dateTime);
}

// Of the day that a server tells, or else this computer.
void ClientMain::UpdateAdvertising() {
    using engine::Clock::TicksPerDay;
    ForverData& account = Account();
    const int64_t now = m_netTime != 0 ? m_netTime : engine::Clock::LocalTicks();
    // A text that is no number counts as 0, which is another day than today and so fills the
    // number up.
    const int64_t last = engine::ParseInt64(account.LastNetTime()).value_or(0);
    // The division leaves whole days: 10.9 and 11.1 days become 10 and 11, so the number is filled
    // up although only 0.2 days have passed. Unequal instead of later means that a clock set back
    // also counts as a new day.
    if (now / TicksPerDay != last / TicksPerDay) { // the clock may have been wrong
        account.LeftAdvertisingNum = DEFINE::MAX_ADVERTISING_NUM;
        account.LastNetTime = std::to_string(now);
    }
}

void ClientMain::OnPause(bool paused) {
    if (!paused) {
        UIManager::GetInst().IsLockWiskEvent(false);
        return;
    }
    GameDataManager::SaveAll();
    // When the player is already being asked whether to leave, the pause screen is not opened as
    // well.
    if (!SDKManager::GetInst().CheckPressExit()) {
        PauseBattle();
    }
}

void ClientMain::FollowFocus() {
    const bool focused = engine::Window::HasFocus();
    // True only in the frame in which the focus changes. Coming back clears the wish to pause,
    // even if it was never carried out.
    if (std::exchange(m_focused, focused) != focused) {
        m_leavesFight = !focused;
    }
    if (m_leavesFight && BattleInfoMediator::GetInst().IsOpen()) {
        const bool goesOn = Avatar::GetInst().Trusteeship(); // an automatic fight may be watched from elsewhere
        // The wish stays until PauseBattle() succeeds, so a fight that is loading or held up by a
        // story is paused in a later frame. An automatic fight drops it.
        m_leavesFight = !goesOn && !PauseBattle();
    }
}

bool ClientMain::PauseBattle() {
    const bool stands = TriggerManager::GetInst().IsPause(); // for a story or another screen, which also ends it
    // A battle that already stands still is not paused again, and false tells the caller that
    // nothing was done.
    if (GetCurrentState() != eGameState::Battle || !BattleInfoMediator::GetInst().MayLeave() || stands) {
        return false;
    }
    UIManager::GetInst().IsLockWiskEvent(false);
    BattleInfoMediator::GetInst().GoBack();
    return true;
}

void ClientMain::OnQuit() {
    // The loot has to be given before saving, or it would be missing from the save.
    BattleScene::GetInst().GiveLoot();
    GameDataManager::SaveAll();
    MyLog::Log("------------------------OnApplicationQuit()");
}

} // namespace game
