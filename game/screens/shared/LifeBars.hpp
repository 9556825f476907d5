// How much health and energy the hero has, on every screen that shows it.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CProgressBar.hpp"

namespace game {

class LifeBars {
public:
    explicit LifeBars(WidgetHolder* holder);

    void UpdateHpAndMp(); // as it is now; outside a fight it has all of both
    void SetHPValue(int64_t curHP, int64_t maxHP);
    void SetEnergyValue(int32_t curEnergy, int32_t maxEnergy);

private:
    Bound<CProgressBar> hpProgessBar;
    Bound<CProgressBar> mpProgessBar;
    Bound<CLabel> lab_avatarHp;
    Bound<CLabel> lab_avatarMp;
};

} // namespace game
