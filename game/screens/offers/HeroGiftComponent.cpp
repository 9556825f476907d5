#include "game/screens/offers/HeroGiftComponent.hpp"

#include "game/core/Common.hpp"
#include "game/screens/offers/MoneyPrice.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/Texts.hpp"

namespace game {

HeroGiftComponent::HeroGiftComponent(CPanel& panel, int32_t playerID) : WidgetHolder(panel) {
    if (const PlayerContent* const hero = HolderManager::m_PlayerHolder.GetStaticInfo(playerID)) {
        avatarLoad.CreatPartner(playerID);
        lab_name->SetText(Common::GetText(hero->NpcName));
        lab_price->SetText(Common::GetTextS(Texts::UsualPrice, MoneyPrice(hero->OrigionPrice)));
        lab_describe->SetText(Common::GetText(hero->HeroPosition));
    }
}

} // namespace game
