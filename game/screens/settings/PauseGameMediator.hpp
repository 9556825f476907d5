// The game's settings, and a battle's pause: it stands still while they are open. Three pages: sound and ways out, what
// battles do by themselves, and gift codes.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CCheckbox.hpp"
#include "game/ui/widgets/CInput.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CTabButton.hpp"

namespace game {

class PauseGameMediator : public BaseMediator, public SingletonObject<PauseGameMediator> {
public:
    PauseGameMediator() : BaseMediator("panel_ui_pause") {}

    void Open(bool bShowExit); // the way out of battle or town
    using BaseMediator::Open;

    void Close(CButton* source = nullptr) override;
    void UpdatePanel() override;
    void ResetLabelLanguage() override;
    void AddEvent() override;

private:
    enum class ePauseGameState { Main = 0, BattleSetting = 1, CDK = 2 };
    void ChangeToState(ePauseGameState state);
    void ShowMain();
    void ShowBattleSetting();

    // --- sound and ways out ---

    void BindMain();
    static void ShowSound(CLabel& label, int32_t textID, bool on);
    void OnCloseClick();
    void OnExitClick();

    Bound<CTabButton> musicBtn{this, "(TabButton)01music"};
    Bound<CLabel> musicLabel{this, "(Label)music"};
    Bound<CTabButton> soundBtn{this, "(TabButton)02musicXX"};
    Bound<CLabel> soundLabel{this, "(Label)sound"};
    Bound<CButton> settingBtn{this, "(Button)battlesetting"};
    Bound<CButton> btn_cdk{this, "(Button)cdk"};
    Bound<CButton> existBtn{this, "(Button)09exit"};
    Bound<CButton> closeBtn{this, "(Button)screenClick"};
    Bound<CButton> backBtn{this, "(Button)back"};

    // --- what battles do by themselves ---

    void BindBattleSetting();
    void OnAutoSellChange();
    CCheckbox* QualityBox(int bit) const;

    Bound<CCheckbox> checkBox_autoSkill{this, "(Toggle)autoskill"};
    Bound<CCheckbox> checkBox_showFlyword{this, "(Toggle)showflyword"};
    Bound<CCheckbox> checkBox_forbidSummon{this, "(Toggle)alllowsummon"};
    Bound<CCheckbox> checkbox_failContinue{this, "(Toggle)autocontinue"};
    Bound<CCheckbox> checkBox_autoSell{this, "(Toggle)autosell"};
    Bound<CCheckbox> checkbox_autoSplit{this, "(Toggle)autosplit"};

    // --- gift codes ---

    void OnClickExchange();

    Bound<CButton> btn_exchange{this, "(Button)duihuan"};
    Bound<CInput> input_cdk{this, "(Input)cdkey"};

    ePauseGameState m_state = ePauseGameState::Main;
};

} // namespace game
