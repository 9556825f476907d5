/*
 * Fills in the hero's portrait. Show writes everything, while UpdateExp can be called alone to
 * renew level, experience bar and red point.
 */
#include "game/screens/shared/RoleMediator.hpp"

#include "game/core/Common.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/ui/UITool.hpp"

namespace game {

RoleMediator::RoleMediator(CPanel& panel, Handler<> onTap) : WidgetHolder(panel), LifeBars(this) {
    btn_playerInfo->SetClickDelegate(std::move(onTap));
}

void RoleMediator::Show() {
    const auto& hero = Player().MyAvatarData;
    if (!hero) {
        return;
    }
    // Without a row in the table, name and picture stay as they were, but the numbers below are
    // still renewed.
    if (const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(hero->PlayerID())) {
        lab_name->SetText(Common::GetText(row->NpcName));
        UITool::LoadIconTexture(*tex_icon, row->Icon, eResType::HeadIcon, true);
    }
    UpdateExp();
    UpdateHpAndMp();
}

void RoleMediator::UpdateExp() {
    const AvatarData& hero = Hero();
    // At least 1, so that the division below never has a zero under it. 50 of 200 fills a quarter
    // of the bar.
    const int32_t needed = std::max(AvatarDataManager::GetMaxExp(hero.Level()), 1);
    tex_exp->SetFillAmount(static_cast<float>(hero.Exp()) / static_cast<float>(needed));
    lab_level->SetText(hero.Level());
    spr_new->SetActive(SkillManager::GetInst().CanSpendPoint() || ItemManager::GetInst().HasBetter());
}

} // namespace game
