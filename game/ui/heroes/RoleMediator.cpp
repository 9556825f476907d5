/*
 * Shows the hero's state on a portrait. Show reads name, picture and experience from the hero's
 * save data, while health and energy are handed in by the caller and need calls of their own.
 */
#include "game/ui/heroes/RoleMediator.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/ui/framework/UITool.hpp"

namespace game {

RoleMediator::RoleMediator(CPanel& panel, Handler<> onTap) : WidgetHolder(panel) {
    btn_playerInfo->SetClickDelegate(std::move(onTap));
}

void RoleMediator::Show() {
    const AvatarData& hero = *AvatarDataManager::GetInst().MyAvatarData;
    // Without a table row the name and picture stay as they are; level and experience are still
    // updated.
    if (const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(hero.PlayerID())) {
        lab_name->SetText(Common::GetText(row->NpcName));
        UITool::LoadIconTexture(*tex_icon, row->Icon, eResType::HeadIcon, true);
    }
    UpdateExp();
}

void RoleMediator::SetHPValue(int64_t curHP, int64_t maxHP) {
    // Converted before dividing, since 50 / 200 in integers would be 0 and not 0.25. A maximum of
    // 0 counts as 1 for the bar, but the text shows it as given.
    hpProgessBar->SetValue(static_cast<float>(curHP) / static_cast<float>(std::max<int64_t>(maxHP, 1)));
    lab_avatarHp->SetText(engine::Concat(curHP, " / ", maxHP));
}

void RoleMediator::SetEnergyValue(int32_t curEnergy, int32_t maxEnergy) {
    mpProgessBar->SetValue(static_cast<float>(curEnergy) / static_cast<float>(std::max(maxEnergy, 1)));
    lab_avatarMp->SetText(engine::Concat(curEnergy, " / ", maxEnergy));
}

void RoleMediator::UpdateExp() {
    const AvatarData& hero = *AvatarDataManager::GetInst().MyAvatarData;
    // At least 1, so that a level without a required amount does not divide by zero.
    const int32_t needed = std::max(AvatarDataManager::GetMaxExp(hero.Level()), 1);
    tex_exp->SetFillAmount(static_cast<float>(hero.Exp()) / static_cast<float>(needed));
    lab_level->SetText(hero.Level());
}

} // namespace game
