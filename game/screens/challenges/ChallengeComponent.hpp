// A card of the challenge screen. What it shows depends on the kind of its battle; one that has not opened yet only
// says what it waits for.
#pragma once

#include "game/save/AccountRecords.hpp"
#include "game/screens/challenges/ChallengeAward.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/widgets/CPopupList.hpp"

namespace game {

class ChallengeMediator;
struct ChallengeContent;

class ChallengeComponent : public engine::Referable, public WidgetHolder {
public:
    ChallengeComponent(CPanel& panel, int32_t challengeID, ChallengeMediator* board); // ChallengeContent
    void ShowTime(); // every frame: how many tries are left, and until there are more
    CElementBase* GetElementBase(const std::string& key) const { return m_panel.GetElementBase(key); }

private:
    void SetChallengeInfo(int32_t challengeID);
    void ShowEscort();
    void ShowTower();
    void ShowForver();
    void ShowOpenCondition(const ChallengeContent& closed);
    void ShowAwards(const std::string& caption, bool awards);
    void ShowEntries();

    void Ask(const std::string& question, std::function<void()> onOk); // the card may be gone by then
    void OnSelectChange(const std::string& mode);
    void SetArrow(CButton& arrow, int32_t floors);
    void GoToFloor(int32_t challengeID);
    void OnClickReset();
    void OnClickResetForver();
    void OnClickEnter();

    CPanel& m_panel;
    ChallengeMediator& m_board;
    const ChallengeContent* m_challenge = nullptr;
    engine::Ref<BattleData> m_battleData;

    // --- all ---
    Bound<CButton> btn_explain{this, "(Button)explain"};
    Bound<CUITexture> tex_titleBg{this, "(Texture)titlebg"};
    Bound<CLabel> lab_title{this, "(Label)title"};
    Bound<CUITexture> tex_bg{this, "(Texture)bg"};
    Bound<CLabel> lab_openCondition{this, "(Label)condition"};
    Bound<CLabel> lab_award{this, "(Label)award"};
    Rows<ChallengeAward> m_awards{this, "(DynamicComponent2)awardlist", ChallengeAward::Component};
    Bound<CButton> btn_enter{this, "(Button)start"};

    // --- the escort, in three modes ---
    Bound<CPopupList> pop_selectMode{this, "(PopupList)selectmode"};
    Bound<CLabel> lab_currMode{this, "(Label)mode"};
    Bound<CLabel> lab_process{this, "(Label)process"};
    Bound<CLabel> lab_lock{this, "(Label)locked"};
    Bound<CButton> btn_reset{this, "(Button)reset"};

    // --- the tower, floor by floor ---
    Bound<CLabel> lab_towerFloor{this, "(Label)floor"};
    Bound<CButton> btn_last{this, "(Button)last"};
    Bound<CButton> btn_next{this, "(Button)next"};
    Bound<CLabel> lab_towerWinCondition{this, "(Label)wincondition"};
    Bound<CLabel> lab_towerLoseCondition{this, "(Label)losecondition"};
    Bound<CLabel> lab_forbidden{this, "(Label)forbidden"};
    Bound<CLabel> lab_towerNum{this, "(Label)towernum"};
    Bound<CLabel> lab_resetTowerTime{this, "(Label)resettowertime"};

    // --- the road without end ---
    Bound<CLabel> lab_forverFloor{this, "(Label)forver_floor"};
    Bound<CLabel> lab_forverDifficulty{this, "(Label)forver_difficulty"};
    Bound<CButton> btn_resetforver{this, "(Button)resetforver"};
    Bound<CLabel> lab_resetForverTime{this, "(Label)resetforvertime"};
};

} // namespace game
