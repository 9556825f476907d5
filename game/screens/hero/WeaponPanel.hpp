// The hero's special weapon, as a page of its screen: how far it has grown, what its next grade asks for, and what the
// grades give.
#pragma once

#include "game/screens/hero/BaseAttrComponent.hpp"
#include "game/screens/shared/RemakeMaterial.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CProgressBar.hpp"
#include "game/world/previews/EquipLoading.hpp"

namespace game {

struct WeaponAttrContent;

class WeaponPanel {
public:
    explicit WeaponPanel(BaseMediator* screen);

    void AddEvent();
    void UpdatePanel();
    void Close() { m_equipLoading.Release(); } // another page is shown

private:
    void InitData();
    void ShowEvolution(const WeaponAttrContent& next);
    void ShowBonuses(bool show); // instead of how it grows
    void OnClickEvolve();

    using Bonuses = Rows<BaseAttrComponent>;
    static void SetAttr(Bonuses& list, const WeaponAttrContent* grade, bool bNext);

    BaseMediator& m_screen;
    bool m_showsBonuses = false;
    EquipLoading m_equipLoading;

    Bound<CLabel> lab_name;
    Bound<CProgressBar> bar_exp;
    Bound<CLabel> lab_exp;
    Bound<CLabel> lab_weaponSoulCollect;
    Bound<CLabel> lab_weaponTip;       // while it grows
    Bound<CLabel> lab_weaponCondition; // once it can evolve
    Rows<RemakeMaterial> m_materials;
    Bonuses m_currAttr;
    Bound<CLabel> lab_nextAttr;
    Bonuses m_nextAttr;
    Bound<CButton> btn_evolve;
    Bound<CButton> btn_switch;
};

} // namespace game
