// What a stage asks for, and what makes it special, as lines at the left edge of the fight.
#pragma once

#include "game/ui/lists/CDynamicComponent.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <map>
#include <set>

namespace game {

struct SceneContent;

class StageTexts : public WidgetHolder {
public:
    explicit StageTexts(CPanel& panel) : WidgetHolder(panel) {}

    void Clear(); // a battle begins
    void ShowMode(const std::string& mode);
    void SetWave(int32_t wave);  // of an escort; 0: none yet
    void UpdateTowerCondition(); // every frame: what wins and loses a stage without waves, and how far it is
    void UpdatePhypleSpecial();  // the attributes of the map that is used

    // A monster with skills of its own has come.
    void SetSpecialSkill(uint32_t monsterID, const std::map<int32_t, int32_t>& skills);
    void ClearSpecialList();

private:
    void SetSpecialTip(const std::string& text);
    void Arrange(); // one below the other
    void ShowDusk(engine::Vector2 words);

    Bound<CSprite> spr_dusk{this, "(Sprite)dusk"}; // behind them, so that they are read on bright ground
    Bound<CLabel> lab_battleMode{this, "(Label)currmode"};
    Bound<CLabel> lab_battle_wave{this, "(Label)currwave"};
    Bound<CLabel> lab_monsterSpecialSkill{this, "(Label)currmonster"};
    Bound<CDynamicComponent> m_specialComponent{this, "(DynamicComponent)specialcomponent"};
    std::set<uint32_t> m_extraSkillList; // monsters that were announced
};

std::string WhatLoses(const SceneContent& stage, int32_t introduction); // and how far it is

// What the hero finds beside the usual: more pieces, and how much more often.
struct DropBonus {
    double num = 0;
    double rate = 0; // 0.5: half as often again
};
DropBonus CheckDropNumAndRate();

} // namespace game
