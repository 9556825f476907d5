/*
 * Fills the card of one hero from his table row, with a model, a name, and texts that depend on
 * whether the player has him already.
 */
#include "game/screens/offers/HeroGiftComponent.hpp"

#include "game/core/Common.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/MoneyPrice.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/Texts.hpp"

namespace game {

HeroGiftComponent::HeroGiftComponent(CPanel& panel, int32_t playerID) : WidgetHolder(panel) {
    if (const PlayerContent* const hero = HolderManager::m_PlayerHolder.GetStaticInfo(playerID)) {
        avatarLoad.CreatPartner(playerID);
        lab_name->SetText(Common::GetText(hero->NpcName));
        const bool isLocked = Player().IsHeroLocked(playerID);
        // A locked hero who comes by signing in gets a note about that instead of his usual
        // description; once unlocked, he is described like the others.
        const bool comesAnyway = isLocked && hero->UnLockCondition == eUnlockHeroType::Signin;
        // The usual price is told only while he is locked.
        lab_price->SetText(isLocked ? Common::GetTextS(Texts::UsualPrice, MoneyPrice(hero->OrigionPrice))
                                    : Common::GetText(Texts::WithYouAlready));
        lab_describe->SetText(Common::GetText(comesAnyway ? Texts::JoinsAtSeventhCheckIn : hero->HeroPosition));
    }
}

} // namespace game
