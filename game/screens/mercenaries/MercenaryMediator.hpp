// The hired companions: the roster, and one of them with model, numbers and skills. In a fight only the one who fights
// is shown; the hire shop shows who can be hired.
#pragma once

#include "game/screens/mercenaries/MercenaryProfile.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CProgressBar.hpp"

namespace game {

struct MercenaryContent;

// One of the roster.
class MercenaryComponent : public WidgetHolder {
public:
    MercenaryComponent(CPanel& panel, const engine::Ref<MercenaryData>& data, const engine::Ref<MercenaryData>& chosen);

private:
    Bound<CCheckbox> checkbox_select{this, "(Toggle)select"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CSprite> spr_state{this, "(Sprite)state"}; // fights
};

class MercenaryStarComponent : public WidgetHolder {
public:
    MercenaryStarComponent(CPanel& panel, bool isFull, bool isNew); // a new one bursts into light

private:
    Bound<CSprite> spr_star{this, "(Sprite)star"};
};

class MercenaryBeidongSkill : public WidgetHolder {
public:
    MercenaryBeidongSkill(CPanel& panel, int32_t skillUpID); // SkillUpContent

private:
    Bound<CButton> btn_skill{this, "(Button)beidong"};
    Bound<CUITexture> m_skillTexture{this, "(Texture)beidong"};
};

class MercenaryMediator : public ResourceMediator, public SingletonObject<MercenaryMediator> {
public:
    using Mercenary = engine::Ref<MercenaryData>;
    MercenaryMediator() : ResourceMediator("panel_ui_mercenary", true, false) {}

    void OpenFromShop(const Mercenary& offer);                            // and goes back there
    void InitMercenaryInfo(const Mercenary& data, bool isEvolve = false); // it has just got a star

    void AddEvent() override;
    void ResetLabelLanguage() override;
    void UpdatePanel() override;
    void Update() override;
    void Close(CButton* source = nullptr) override;
    void GoBack() override;

private:
    void InitData();
    void ShowButtons(const MercenaryContent& row);

    // What its buttons do (MercenaryActions.cpp).
    void OnClickEvolve();
    void OnClickPromotion();
    void OnClickFight();
    void OnClickFire();
    void OnClickRefreshSkill();

    Bound<CButton> btn_evolve{this, "(Button)evolve"};
    Bound<CButton> btn_promotion{this, "(Button)promotion"};
    Bound<CButton> btn_fight{this, "(Button)fight"};
    Bound<CButton> btn_fire{this, "(Button)fire"};
    Bound<CButton> btn_refreshskill{this, "(Button)refreshskill"};
    Bound<CButton> btn_gold{this, "(Button)goldresouce"};
    Bound<CLabel> lab_mercenaryNum{this, "(Label)mercenarynum"};
    Bound<CLabel> lab_level{this, "(Label)level"};
    Bound<CLabel> lab_exp{this, "(Label)exp"};
    Bound<CProgressBar> progress_exp{this, "(ProgressBar)exp"};
    Rows<MercenaryComponent> m_mercenaryList{this, "(DynamicComponent)mercenarycomponent",
                                             "component_mercenary_select"};
    Rows<MercenaryStarComponent> m_stars{this, "(DynamicComponent)mercenarystar", "component_mercenary_star"};
    Rows<MercenaryBeidongSkill> m_passive{this, "(DynamicComponent)beidongskill", "component_mercenary_beidong"};
    MercenaryProfile m_profile{this};

    Mercenary m_offer; // of the shop, while it is shown
    Mercenary m_currData;
    bool m_hasRoster = true;
};

} // namespace game
