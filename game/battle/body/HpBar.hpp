// The bar over an actor's head: its health, and behind it what it has just lost.
#pragma once

#include "engine/base/Math.hpp"
#include "game/battle/BattleEnums.hpp"
#include "game/ui/panels/CPanel.hpp"

#include <string>

namespace game {

class HpBar {
public:
    HpBar(CPanel& panel, eNpcSortType rank, eNpcGroup group, const std::string& name);
    ~HpBar(); // back to the screen with the bars
    HpBar(const HpBar&) = delete;

    void SetName(const std::string& name);
    void Aim(bool aimedAt);     // ordinary ones tell their name only while the hero aims at them
    void SetValue(float share); // 0 to 1
    void SetShown(bool shown);
    void Follow(engine::Vector3 point);
    void GoOutOfSight(); // until it follows again

private:
    engine::Ref<CPanel> m_panel;
    eNpcSortType m_rank;
    float m_value = 1;
    bool m_special = false; // its name has a colour of its own
    bool m_named = true;
};

} // namespace game
