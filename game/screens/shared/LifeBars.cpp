/*
 * Shows health and energy, each as a bar and as text. UpdateHpAndMp chooses the source, the
 * fighting hero or the current character card, and both go through the same two setters, which can
 * also be called directly with other numbers.
 */
#include "game/screens/shared/LifeBars.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/core/GameState.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterEnums.hpp"

namespace game {

LifeBars::LifeBars(WidgetHolder* holder)
    : hpProgessBar(holder, "(ProgressBar)avatarblood"), mpProgessBar(holder, "(ProgressBar)avatarvigor"),
      lab_avatarHp(holder, "(Label)avatarhp"), lab_avatarMp(holder, "(Label)avatarmp") {}

void LifeBars::UpdateHpAndMp() {
    if (GetCurrentState() == eGameState::Battle) {
        const Avatar& hero = Avatar::GetInst();
        SetHPValue(hero.Health().GetHp(), hero.Health().GetMaxHp());
        SetEnergyValue(hero.Health().GetMp(), hero.Health().GetMaxMp());
        return;
    }
    const stCharacterCard& card = Player().CurrCharacterCard();
    const auto health = engine::Saturate<int64_t>(card.GetAttr(EnumAttr::ATTR_MAXHP));
    const auto energy = engine::ToInt32(card.GetAttr(EnumAttr::ATTR_MAXMP));
    // Only the maximum is read from the card, so it serves as both numbers and the bar is full.
    SetHPValue(health, health);
    SetEnergyValue(energy, energy);
}

void LifeBars::SetHPValue(int64_t curHP, int64_t maxHP) {
    // Converted before dividing, since whole numbers would give 0 for anything below full: 30 of
    // 120 is 0.25. The divisor is at least 1, so 0 of 0 gives an empty bar.
    hpProgessBar->SetValue(static_cast<float>(curHP) / static_cast<float>(std::max<int64_t>(maxHP, 1)));
    lab_avatarHp->SetText(engine::Concat(curHP, " / ", maxHP));
}

void LifeBars::SetEnergyValue(int32_t curEnergy, int32_t maxEnergy) {
    // The ratio isn't limited here: 50 of 40 passes on 1.25.
    mpProgessBar->SetValue(static_cast<float>(curEnergy) / static_cast<float>(std::max(maxEnergy, 1)));
    lab_avatarMp->SetText(engine::Concat(curEnergy, " / ", maxEnergy));
}

} // namespace game
