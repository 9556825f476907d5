/*
 * Holds the fight still while the settings are open and shows one of three pages: sound and ways
 * out, battle settings, gift codes. AddEvent binds the controls, and ChangeToState shows a page
 * and fills it from the stored values. The switches store their changes at once, so closing has
 * nothing left to save. UpdatePanel takes the pause and Close gives it back, which is why the ways
 * out go through Close.
 */
#include "game/screens/settings/PauseGameMediator.hpp"

#include "engine/base/Text.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/screens/battle/BattleExits.hpp"
#include "game/screens/settings/GiftCodes.hpp"
#include "game/screens/shared/PauseFight.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/PopFrameMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/world/town/HomeScene.hpp"

namespace game {

namespace {

// The boxes of the eight qualities, from the lowest.
constexpr const char* Qualities[] = {"normal", "green", "blue", "purple", "gold", "darkgold", "red", "fruit"};
// The place of a name in Qualities is also its bit in AutoSellQuality, so the order of the names
// must not change: blue is bit 2, with the value 4.
constexpr int QualityCount = std::size(Qualities);

} // namespace

// --- opening and closing ---

void PauseGameMediator::Open(bool bShowExit) {
    // The flag is captured by value, so the callback does not depend on this call still running.
    BaseMediator::Open([this, bShowExit] { existBtn->SetActive(bShowExit); });
}

void PauseGameMediator::AddEvent() {
    closeBtn->SetClickDelegate([this] { OnCloseClick(); }, 0, true);
    backBtn->SetClickDelegate([this] { ChangeToState(ePauseGameState::Main); });
    BindMain();
    BindBattleSetting();
    btn_exchange->SetClickDelegate([this] { OnClickExchange(); });
    // Submitting the text field does the same as tapping the button.
    input_cdk->SetSubmitDelegate([this](CInput&) { OnClickExchange(); });
}

void PauseGameMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    // A fight that has ended needs no settings, so the screen shuts before it takes a pause. The
    // base Close is called because the one below would end a rest that this screen did not begin.
    if (IsFightOver()) {
        SetImmediateClose();
        BaseMediator::Close(); // the fight rests already
        return;
    }
    PauseFight(true, *this);
    ChangeToState(ePauseGameState::Main);
}

void PauseGameMediator::Close(CButton* source) {
    // Read before the base class closes the screen, so that a Close on a shut screen does not lift
    // a pause.
    const bool wasOpen = IsOpen();
    BaseMediator::Close(source);
    if (wasOpen) {
        PauseFight(false, *this);
    }
}

void PauseGameMediator::ResetLabelLanguage() {
    settingBtn->SetText(Common::GetText(Texts::BattleSettings));
    btn_exchange->SetText(Common::GetText(Texts::Redeem));
    // The array has the same name as the texts themselves. Before :: the language looks only for
    // namespaces and types, so Texts::FirstQuality below still finds the text.
    constexpr std::pair<const char*, int32_t> Texts[] = {{"(Label)autoskill", Texts::UseSkillsAutomatically},
                                                         {"(Label)showflyword", Texts::ShowDamageNumbers},
                                                         {"(Label)alllowsummon", Texts::NoSummons},
                                                         {"(Label)autocontinue", Texts::ContinueAutomatically},
                                                         {"(Label)autosell", Texts::SellAutomatically},
                                                         {"(Label)autosplit", Texts::SalvageAutomatically},
                                                         {"(Label)cdktip", Texts::EnterGiftCode}};
    for (const auto& [key, text] : Texts) {
        SetStaticLabel(key, text);
    }
    for (int bit = 0; bit < QualityCount; ++bit) {
        const std::string key = engine::Concat("(Label)", Qualities[bit]);
        SetStaticLabel(key, Texts::FirstQuality + bit);
        if (CLabel* const label = Panel()->Get<CLabel>(key)) {
            // Qualities count from 1 and bits from 0: blue, bit 2, takes the text FirstQuality + 2
            // and the colour of quality 3.
            label->SetColor(Common::GetQualityColor(static_cast<uint8_t>(bit + 1)));
        }
    }
}

// --- pages ---

void PauseGameMediator::ChangeToState(ePauseGameState state) {
    // The state is used as an index here, so the pages must stand in the order of ePauseGameState.
    constexpr const char* Pages[] = {"gamesetting", "battlesetting", "cdk"};
    m_state = state;
    for (size_t i = 0; i < std::size(Pages); ++i) {
        ShowChild(Pages[i], i == static_cast<size_t>(state));
    }
    backBtn->SetActive(state != ePauseGameState::Main);
    if (state == ePauseGameState::Main) {
        ShowMain();
    } else if (state == ePauseGameState::BattleSetting) {
        ShowBattleSetting();
    } else {
        input_cdk->SetText("");
    }
}

void PauseGameMediator::OnCloseClick() {
    // On the other two pages this button does nothing; the way out leads over the back button to
    // the main page.
    if (m_state == ePauseGameState::Main) {
        Close();
    }
}

// --- sound and ways out ---

void PauseGameMediator::BindMain() {
    musicBtn->SetStateChange([this](auto&, bool on) {
        CMusicManager::GetInst().SetMusicState(on);
        ShowSound(*musicLabel, Texts::Music, on);
    });
    soundBtn->SetStateChange([this](auto&, bool on) {
        CMusicManager::GetInst().SetSoundState(on);
        ShowSound(*soundLabel, Texts::Sound, on);
    });
    settingBtn->SetClickDelegate([this] { ChangeToState(ePauseGameState::BattleSetting); });
    btn_cdk->SetClickDelegate([this] { ChangeToState(ePauseGameState::CDK); });
    existBtn->SetClickDelegate([this] { OnExitClick(); });
}

void PauseGameMediator::ShowSound(CLabel& label, int32_t textID, bool on) {
    label.SetText(Common::GetText(textID) + Common::GetText(on ? Texts::On : Texts::Off));
}

void PauseGameMediator::ShowMain() {
    const bool music = CMusicManager::GetInst().GetMusicState();
    const bool sound = CMusicManager::GetInst().GetSoundState();
    musicBtn->SetToggleValue(music);
    soundBtn->SetToggleValue(sound);
    // Written here as well, so the labels are right whether or not setting the switches calls
    // their handlers.
    ShowSound(*musicLabel, Texts::Music, music);
    ShowSound(*soundLabel, Texts::Sound, sound);

    const eGameState state = GetCurrentState();
    // In other states the exit button keeps the text it had, and the button for gift codes is
    // hidden.
    if (state == eGameState::Battle || state == eGameState::Home) {
        existBtn->SetText(Common::GetText(state == eGameState::Battle ? Texts::BackToTown : Texts::BackToTitle));
    }
    btn_cdk->SetActive(state == eGameState::Battle || state == eGameState::Home);
}

void PauseGameMediator::OnExitClick() {
    if (GetCurrentState() == eGameState::Battle) {
        BattleExits::AskToLeave([this] { // the fight stands still until the player has answered
            // Only a yes gets here. Closing lifts the pause before the battle is left.
            Close();
            BattleExits::Leave();
        });
        return;
    }
    Close();
    // Outside a battle no question is asked. From the town the way leads to the login, once the
    // town has been released; in other states the button just closes the screen.
    if (GetCurrentState() == eGameState::Home) {
        HomeScene::GetInst().Release();
        corePort.ClientMain.SetGameState(eGameState::Login);
    }
}

// --- what battles do by themselves ---

void PauseGameMediator::BindBattleSetting() {
    checkBox_autoSkill->SetStateChange([](auto&, bool on) {
        Account().AutoSkill = on;
        // The setting is stored for later battles too, but a hero who is fighting now has to be
        // switched directly.
        if (GetCurrentState() == eGameState::Battle) {
            Avatar::GetInst().ChangeAI(on);
        }
    });
    checkBox_showFlyword->SetStateChange([](auto&, bool on) { CGameConfig::GetInst().SetShowFlyWord(on); });
    checkBox_forbidSummon->SetStateChange([](auto&, bool on) { CGameConfig::GetInst().SetForbidSummon(on); });
    // The handler above stores the choice; a tap during a battle also tells the player that it
    // counts from the next one.
    checkBox_forbidSummon->SetClickDelegate([] {
        if (GetCurrentState() == eGameState::Battle) {
            PopFrameMediator::GetInst().SetPopFrameText(PopFrameType::singleOkButton,
                                                        Common::GetText(Texts::FromNextBattle));
        }
    });
    checkbox_failContinue->SetStateChange([](auto&, bool on) { CGameConfig::GetInst().SetFailContinue(on); });

    // The two boxes share a group, so one going on puts the other out, and both may be off.
    for (CCheckbox* const box : {&*checkBox_autoSell, &*checkbox_autoSplit}) {
        box->SetStateChange([this] { OnAutoSellChange(); }, eToggleGroup::AutoSellOrSplit);
        box->SetMayBeNone(true);
    }
    for (int bit = 0; bit < QualityCount; ++bit) {
        if (CCheckbox* const box = QualityBox(bit)) {
            box->SetStateChange([bit](auto&, bool on) {
                // Takes out this bit and keeps the rest, then puts it back if the box is on. With
                // 5 stored (bits 0 and 2), switching bit 1 on gives 5 | 2 = 7, and switching bit 2
                // off gives 1.
                const int32_t others = CGameConfig::GetInst().AutoSellQuality() & ~(1 << bit);
                CGameConfig::GetInst().SetAutoSellQuality(others | (on ? 1 << bit : 0));
            });
        }
    }
}

void PauseGameMediator::OnAutoSellChange() {
    // 1 stands for selling, 2 for salvaging, 0 for neither; ShowBattleSetting reads the same
    // numbers back.
    CGameConfig::GetInst().SetAutoSell(checkBox_autoSell->IsChecked() ? 1 : checkbox_autoSplit->IsChecked() ? 2 : 0);
}

void PauseGameMediator::ShowBattleSetting() {
    const CGameConfig& config = CGameConfig::GetInst();
    checkBox_autoSkill->SetIsChecked(Account().AutoSkill() == 1);
    checkBox_showFlyword->SetIsChecked(config.ShowFlyWord());
    checkBox_forbidSummon->SetIsChecked(config.ForbidSummon());
    checkbox_failContinue->SetIsChecked(config.FailContinue());

    // Switching a box stores what both say then.
    const uint8_t way = config.AutoSell();
    // Hidden until OpenManager reports Tiejiang as open. The box is still set below, so a stored 2
    // is kept.
    checkbox_autoSplit->SetActive(OpenManager::GetInst().IsOpen(eOpenType::Tiejiang));
    // Both boxes are set from the copy, not from the config: with 2 stored, a change to the first
    // box could store 0 before the second is reached.
    checkBox_autoSell->SetIsChecked(way == 1);
    checkbox_autoSplit->SetIsChecked(way == 2);
    // Read once before the loop, because a box that changes rewrites the stored bits.
    const int32_t qualities = config.AutoSellQuality();
    for (int bit = 0; bit < QualityCount; ++bit) {
        if (CCheckbox* const box = QualityBox(bit)) {
            // The shift binds tighter than &, so this tests a single bit: 5 checks the boxes of
            // bits 0 and 2.
            box->SetIsChecked(qualities & 1 << bit);
        }
    }
}

// Can give null if the panel has no box for a quality, so both callers test the result.
CCheckbox* PauseGameMediator::QualityBox(int bit) const {
    return Panel()->Get<CCheckbox>(engine::Concat("(Toggle)", Qualities[bit]));
}

// --- gift codes ---

void PauseGameMediator::OnClickExchange() {
    using enum GiftCodes::Answer;
    const GiftCodes::Answer answer = GiftCodes::Redeem(input_cdk->Text());
    const int32_t text = answer == Empty        ? Texts::EnterGiftCodeFirst
                         : answer == Unknown    ? Texts::NoSuchCode
                         : answer == UsedBefore ? Texts::CodeUsedAlready
                                                : Texts::Redeemed;
    // Only a granted code is cleared from the field; after the other answers the text stays, so
    // the player can correct it.
    if (answer == Granted) {
        Succeed(text);
        input_cdk->SetText("");
    } else {
        Say(text);
    }
}

} // namespace game
