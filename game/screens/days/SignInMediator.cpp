/*
 * Lays out the sign-in calendar and hands out the extra fruit. InitData redraws it when the panel
 * opens and when News::NewDay arrives: it clears the old cards, walks the sign-in table, works out
 * each day's state from the account and lets MakeSign build the card for the day's SignType.
 * m_signList owns the cards and m_filled remembers their places, so that ClearDays can empty both.
 */
#include "game/screens/days/SignInMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/days/SignComponents.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/lists/ComponentFactory.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"

namespace game {

REGISTER_SCREEN(SignInMediator);

namespace {

// Only the day reached depends on HasSignIn(). With day 3 reached, day 2 is Signed, day 4 is
// NotSign, and day 3 is Signed if HasSignIn() is 1 and CanSign otherwise.
eSignInState StateOf(int32_t day) {
    const ForverData& account = Account();
    const int32_t reached = account.SignInDay();
    if (day == reached) {
        return account.HasSignIn() == 1 ? eSignInState::Signed : eSignInState::CanSign;
    }
    return day < reached ? eSignInState::Signed : eSignInState::NotSign;
}

// Both must hold: the attribute is not above zero and the bag has no such item, so a fruit still
// held bars a second one.
bool MayHaveFruit() {
    return Hero().GetExtraAttr(eTechAttr::TECH_ATTR_MAX_BOOK_NUM) <= 0 &&
           ItemManager::GetInst().GetItemNum(DEFINE::ITEM_FRUIT_STONE_ID) == 0;
}

} // namespace

SignInMediator::SignInMediator()
    : BaseMediator("panel_ui_signin", {ItemSignComponent::Component, ChallengeAward::Component,
                                       EquipSignComponent::Component, HeroSignComponent::Component}) {}

void SignInMediator::AddEvent() {
    btn_fillup->SetClickDelegate([this] { OnClickFillUp(); });
}

void SignInMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    BlurBehind();
    InitData();
}

void SignInMediator::OnNews(const std::string& news, const engine::Args& args) {
    BaseMediator::OnNews(news, args);
    if (news == News::NewDay) {
        InitData();
    }
}

void SignInMediator::InitData() {
    constexpr int32_t FruitDay = 6;
    const ForverData& account = Account();
    lab_day->SetText(Common::GetTextS(Texts::Day, int32_t{account.SignInDay()}));
    btn_fillup->SetActive(account.SignInDay() >= FruitDay && MayHaveFruit());

    ClearDays();
    int place = 0;
    for (const auto& [day, row] : HolderManager::m_SignInHolder.GetDict()) {
        // Places are numbered in the order in which the table yields its rows, not by day. The
        // number also moves on where the panel has no such place, and that row is left out.
        const std::string key = engine::Concat("(DynamicComponent)signin", ++place);
        if (CDynamicComponent* const list = Panel()->Get<CDynamicComponent>(key)) {
            m_signList.push_back(MakeSign(*list, StateOf(day), row));
            m_filled.push_back(list);
            list->RepositionNow();
        }
    }
}

std::unique_ptr<BaseSign> SignInMediator::MakeSign(CDynamicComponent& place, eSignInState state,
                                                   const SignInContent& day) {
    switch (day.SignType) {
    case 1:
        return std::make_unique<ItemSignComponent>(place.AddItem(ItemSignComponent::Component), state, day);
    case 2:
        return std::make_unique<EquipSignComponent>(place.AddItem(EquipSignComponent::Component), state, day);
    case 3:
        return std::make_unique<HeroSignComponent>(place.AddItem(HeroSignComponent::Component), state, day);
    // An unknown SignType puts a null card in m_signList, so code that walks the list must test
    // for it.
    default:
        return nullptr;
    }
}

void SignInMediator::OnClickFillUp() {
    const ItemContent* const fruit = HolderManager::m_ItemHolder.GetStaticInfo(DEFINE::ITEM_FRUIT_STONE_ID);
    // Tested again on the tap, since the bag may have changed after the button was drawn.
    if (fruit && MayHaveFruit()) {
        ItemManager::GetInst().AddItem(fruit->Key, 1);
        HUDAwardMediator::GetInst().ShowAward(fruit->Key, fruit->Quality, 1);
        btn_fillup->SetActive(false);
    }
}

void SignInMediator::ClearDays() {
    // The cards go before their places are emptied, as their widgets are bound inside them.
    m_signList.clear();
    for (CDynamicComponent* const place : m_filled) {
        place->ClearItem();
    }
    m_filled.clear();
}

void SignInMediator::Release() {
    BaseMediator::Release();
    ClearDays();
}

} // namespace game
