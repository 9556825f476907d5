// The hero's own screen, in the town and in a fight: what it wears, and pages about its bag, skills, attributes, runes
// and weapon. A fight waits while it is open.
#pragma once

#include "game/screens/bags/BagPanel.hpp"
#include "game/screens/hero/PlayerDetailPanel.hpp"
#include "game/screens/hero/SkillPanel.hpp"
#include "game/screens/hero/WeaponPanel.hpp"
#include "game/screens/runes/FuwenPanel.hpp"
#include "game/screens/shared/EquipComponent.hpp"
#include "game/screens/shared/LifeBars.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/world/previews/AvatarLoading.hpp"

namespace game {

class PlayerInfoMediator : public ResourceMediator, public SingletonObject<PlayerInfoMediator> {
public:
    PlayerInfoMediator() : ResourceMediator("panel_ui_playerinfo", true, true) {}

    void UpdateHpAndMp(); // nothing while it is closed

    void AddEvent() override;
    void UpdatePanel() override;
    void ResetLabelLanguage() override;
    void OpenEffect() override { BlurBehind(); }
    void Update() override;
    void OnNews(const std::string& news, const engine::Args& args) override;
    void Close(CButton* source = nullptr) override;

private:
    enum ePage { Items, Skills, Detail, Fuwen, Weapon };
    void ShowPage(ePage page);
    void UpdateEquip(bool glow); // whether what is new glows
    void UpdateExp();
    void CheckRedPoint();

    ePage m_page = Items;
    BagPanel m_itemInfoPanel{this};
    SkillPanel m_skillInfoPanel{this};
    PlayerDetailPanel m_detailPanel{this};
    FuwenPanel m_fuwenPanel{this};
    WeaponPanel m_weaponPanel{this};

    AvatarLoading avatarLoad{this, "(Texture)avatar"};
    LifeBars m_life{this};
    Rows<EquipComponent> m_equipComponent{this, "(DynamicComponent)equipitem", EquipComponent::Component};
    Bound<CLabel> lab_avatarName{this, "(Label)playername"};
    Bound<CLabel> lab_avatarLevel{this, "(Label)level"};
    Bound<CCheckbox> m_tabs[5]{{this, "(Toggle)items"},
                               {this, "(Toggle)skills"},
                               {this, "(Toggle)detailed"},
                               {this, "(Toggle)fuwen"},
                               {this, "(Toggle)weapon"}}; // by ePage
    Bound<CSprite> spr_itemsNew{this, "(Sprite)itemsnew"};
    Bound<CSprite> spr_skillsNew{this, "(Sprite)skillsnew"};
};

} // namespace game
