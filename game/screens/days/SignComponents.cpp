/*
 * Draws and pays out the cards of the sign-in calendar. Each constructor fills its widgets from
 * the day's award and sends taps to the inherited OnClickSign. The payment lies in each card's
 * Give, where the two numbers mean different things: item and count, equipment and quality, or a
 * hero with the second number unused.
 */
#include "game/screens/days/SignComponents.hpp"

#include "game/core/Common.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

// --- so many of an item ---

ItemSignComponent::ItemSignComponent(CPanel& panel, eSignInState state, const SignInContent& day)
    : BaseSign(panel, state, day) {
    btn_sign->SetClickDelegate([this] { OnClickSign(); });
    // The award has a tap handler of its own, so it gets the same one as the button.
    m_awardComponent.Add(Award(0), WithBonus(Award(1)), 0, [this] { OnClickSign(); });
    m_awardComponent.Done(ScrollTo::Nowhere);
    btn_sign->SetGrayscale(state == eSignInState::Signed);
}

void ItemSignComponent::UpdateState() {
    // The base goes first, so that the greying follows the state it leaves behind.
    BaseSign::UpdateState();
    btn_sign->SetGrayscale(State() == eSignInState::Signed);
}

void ItemSignComponent::Give(int32_t itemID, int32_t count) {
    GiveItems(itemID, count);
}

// --- equipment ---

EquipSignComponent::EquipSignComponent(CPanel& panel, eSignInState state, const SignInContent& day)
    : BaseSign(panel, state, day) {
    btn_item->SetClickDelegate([this] { OnClickSign(); });
    const EquipContent* const row = EquipRow(Award(0));
    // Without a row the card keeps only its tap handler; frame, icon, name and count stay unset.
    if (!row) {
        return;
    }
    // This piece serves the tip shown while the button is held; nothing here puts it in the bag.
    const auto shown = engine::MakeShared<ItemData>();
    shown->ItemID = row->Key;
    shown->Num = 1;
    shown->Quality = static_cast<uint8_t>(Award(1));
    ItemTipMediator::ShowWhileHeld(*btn_item, shown);
    UITool::ShowQuality(*spr_frame, *tex_bg, Award(1), UITool::QualityFrame::Card);
    UITool::LoadIconTexture(*tex_icon, UITool::IconOf(row->Key), eResType::ItemOrEquip);
    lab_name->SetText(Common::GetText(row->Name));
    lab_count->SetText(engine::Concat("X ", WithBonus(1)));
}

void EquipSignComponent::Give(int32_t equipID, int32_t quality) {
    const int32_t level = Hero().Level();
    // Award(1) is the quality, so the count starts from one and goes through the bonus: where
    // WithBonus(1) is 2, the card says X 2 and this loop makes two separate pieces.
    for (int32_t left = WithBonus(1); left > 0; --left) {
        const auto equip = ItemManager::GetInst().CreateEquip(static_cast<uint8_t>(quality), equipID, level);
        if (!equip) {
            MyLog::LogError(engine::Concat("signin: there is no equipment ", equipID));
            return;
        }
        HUDAwardMediator::GetInst().ShowAward(equipID, equip->Quality(), 1);
        ItemManager::GetInst().AddEquip(equip);
    }
}

// --- a hero ---

HeroSignComponent::HeroSignComponent(CPanel& panel, eSignInState state, const SignInContent& day)
    : BaseSign(panel, state, day) {
    btn_sign->SetClickDelegate([this] { OnClickSign(); });
    tex_icon->SetClickDelegate([this] { OnClickSign(); });
    if (const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(Award(0))) {
        lab_name->SetText(Common::GetText(row->NpcName));
        lab_describe->SetText(Common::GetText(row->HeroPosition));
        avatarLoad.CreatPartner(row->Key);
    }
}

void HeroSignComponent::Give(int32_t playerID, int32_t /*count*/) {
    const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(playerID);
    if (!row) {
        MyLog::LogError(engine::Concat("signin: there is no hero ", playerID));
        return;
    }
    ForverData& account = Account();
    if (account.IsHeroLocked(playerID)) {
        account.AddUnlockHero(playerID);
        Succeed(Common::GetTextS(Texts::HeroWalksWithYou, Common::GetText(row->NpcName)));
        return;
    }
    // He came with a pack: the present of the day before comes once more.
    Say(Texts::WithYouAlready);
    // SignInDay() must still stand on the hero's own day: on day 3 this reads row 2. That award is
    // taken as item and count, so {501, 10} becomes GiveItems(501, 10), and the row before a hero
    // has to be one of items. A missing or short row gives nothing.
    const SignInContent* const before = HolderManager::m_SignInHolder.GetStaticInfo(account.SignInDay() - 1);
    if (before && before->FirstAward.size() >= 2) {
        GiveItems(before->FirstAward[0], before->FirstAward[1]);
    }
}

} // namespace game
