// What lies over every fight: the hero's portrait, stick and pad, potions, pause, automatic battle and double speed,
// what the stage asks for, hits in a row. Automatic battle and speed are switched on again in the next fight.
#pragma once

#include "game/screens/battle/CUseItem.hpp"
#include "game/screens/battle/ComboCounter.hpp"
#include "game/screens/battle/SkillBarMediator.hpp"
#include "game/screens/battle/StageBanner.hpp"
#include "game/screens/battle/StageTexts.hpp"
#include "game/screens/shared/RoleMediator.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class Joystick;

class BattleInfoMediator : public ResourceMediator, public SingletonObject<BattleInfoMediator> {
public:
    BattleInfoMediator();

    bool IsInit = false; // a battle begins with the next opening

    // --- told by the fight; they may come while the screen is closed ---

    SkillBarMediator* SkillBar() const { return skillBarInfo.get(); } // absent until the panel is there
    RoleMediator* Role() const { return roleBattleInfo.get(); }
    ComboCounter* Combo() const { return m_combo.get(); }
    void SetWave(int32_t wave);
    void SetCityHp(int64_t hp, int64_t maxHp); // of who is guarded
    void SetMercenaryHp(float value) { mercenaryHpBar->SetValue(value); }
    void SetMercenaryLevel(int32_t level);
    void SetLeftTimeText(int32_t seconds); // counts down
    void SetSpecialSkill(uint32_t monsterID, const std::map<int32_t, int32_t>& skills);
    void ClearSpecialList();
    void UpdateUseItem(); // potions were found or drunk
    void ShowStartTween();

    bool MayLeave() const; // for another screen: one at a time, and none once the fight is over

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void Close(CButton* source = nullptr) override;
    void GoBack() override;
    void ResetLabelLanguage() override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    // Opens another screen; the fight waits until this one is back.
    void GoTo(BaseMediator& screen);
    void OnClickGold() override;
    void ShowKind();
    void SlideIn();
    void ShowDrops();
    void WarnOfCity(bool inDanger);
    void SetAuto(bool on);
    void SetSpeed(bool on);

    std::unique_ptr<RoleMediator> roleBattleInfo;
    std::unique_ptr<SkillBarMediator> skillBarInfo;
    std::unique_ptr<ComboCounter> m_combo;
    std::unique_ptr<StageTexts> m_texts;
    std::unique_ptr<StageBanner> m_banner;
    engine::Ref<Joystick> m_joyStick;

    Bound<CButton> pauseButton{this, "(Button)pause"};
    Bound<CButton> autoButton{this, "(Button)auto"};
    Bound<CButton> speedButton{this, "(Button)speed"};
    Bound<CSprite> spr_speed{this, "(Sprite)speed"};
    bool m_bUseAuto = false; // the player's last choices
    bool m_bSpeed = false;
    const BaseMediator* m_next = nullptr; // the screen that was opened last

    Bound<CButton> mercenaryButton{this, "(Button)mercenary"};
    Bound<CLabel> mercenaryLevel{this, "(Label)mercenarylevel"};
    Bound<CProgressBar> mercenaryHpBar{this, "(ProgressBar)mercenaryblood"};

    Bound<CProgressBar> cityHpBar{this, "(ProgressBar)cityblood"};
    Bound<CLabel> cityHpLabel{this, "(Label)cityhp"};
    Bound<CUITexture> cityIconTex{this, "(Texture)cityicon"};
    std::pair<int64_t, int64_t> m_cityHp{0, 0}; // and the most
    bool m_cityInDanger = false;

    Rows<CUseItem> m_useItemList{this, "(DynamicComponent)useitem", "component_useitem"};
    Bound<CButton> btn_dropNum{this, "(Button)dropnum"};
    Bound<CButton> btn_dropRate{this, "(Button)droprate"};
    Bound<CUITexture> tex_dropNum{this, "(Texture)dropnum"};
    Bound<CUITexture> tex_dropRate{this, "(Texture)droprate"};
};

} // namespace game
