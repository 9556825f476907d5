/*
 * Runs one day of the sign-in calendar, from its marks to handing out its reward. A tap counts in
 * the CanSign state alone; it records the sign-in, then passes the first two numbers of the reward
 * to Give, which derived classes define.
 */
#include "game/screens/days/BaseSign.hpp"

#include "game/core/Common.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/progress/SignInCalendar.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"

namespace game {

BaseSign::BaseSign(CPanel& panel, eSignInState state, const SignInContent& day)
    : WidgetHolder(panel), m_state(state), m_day(day) {
    if (CLabel* const label = panel.Get<CLabel>("(Label)signdaytext")) {
        label->SetText(Common::GetTextS(Texts::Day, day.Key));
    }
    // A virtual call from a constructor does not reach a derived class, so one that overrides
    // UpdateState has to draw its own part itself.
    BaseSign::UpdateState();
}

void BaseSign::UpdateState() {
    spr_signed->SetActive(m_state == eSignInState::Signed);
    spr_canSign->SetActive(m_state == eSignInState::CanSign);
}

void BaseSign::OnClickSign() {
    if (m_state != eSignInState::CanSign || m_day.FirstAward.size() < 2) {
        return;
    }
    // The day is marked as taken before anything is given, so a second tap during Give is turned
    // away by the state check.
    SignInCalendar::Take();
    m_state = eSignInState::Signed;
    Give(Award(0), Award(1));
    UpdateState();
}

void BaseSign::GiveItems(int32_t itemID, int32_t count) {
    const ItemContent* const row = ItemRow(itemID);
    if (!row) {
        MyLog::LogError(engine::Concat("signin: there is no item ", itemID));
        return;
    }
    const int32_t all = WithBonus(count);
    ItemManager::GetInst().AddItem(itemID, all);
    HUDAwardMediator::GetInst().ShowAward(itemID, row->Quality, all);
}

int32_t BaseSign::WithBonus(int32_t count) {
    // The effect counts in ten-thousandths and the result is cut to a whole number: 2500 on a
    // count of 10 makes 12.5, so 12.
    return static_cast<int32_t>((FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::SignAwardAdd) / 10000.0 + 1) *
                                count);
}

int32_t BaseSign::Award(size_t index) const {
    return index < m_day.FirstAward.size() ? m_day.FirstAward[index] : 0;
}

} // namespace game
