// The pad in the lower right corner of the fight: the normal attack, three skills and the roll. Keys: J, K, L, I and
// the space bar.
#pragma once

#include "game/screens/battle/SkillButtons.hpp"

#include <array>

namespace game {

class SkillBarMediator : public WidgetHolder {
public:
    explicit SkillBarMediator(CPanel& panel);

    void UpdatePanel();                                                 // the screen opens
    void UpdateSkill();                                                 // every frame
    void BindSkill(const std::vector<const CInitiativeSkill*>& skills); // of the hero
    void SetSkillCD(uint32_t skillID, int32_t seconds);
    void SetRollCD(int32_t seconds);

private:
    void OnClickAttack();

    std::array<std::unique_ptr<SkillButtonComponent>, 3> skillButton;
    RollComponent rollBurron;
    Bound<CButton> btn_attack{this, "(Button)joystick_normalattack"};
    FightTimer m_attackTimer; // how long a target is remembered
};

} // namespace game
