#include "game/screens/days/BaseSign.hpp"

#include "game/core/Common.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/progress/SignInCalendar.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"

namespace game {

BaseSign::BaseSign(CPanel& panel, eSignInState state, const SignInContent& day)
    : WidgetHolder(panel), m_state(state), m_day(day) {
    if (CLabel* const label = panel.Get<CLabel>("(Label)signdaytext")) {
        label->SetText(Common::GetTextS(Texts::Day, day.Key));
    }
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
    SignInCalendar::Take();
    m_state = eSignInState::Signed;
    Give(Award(0), Award(1));
    UpdateState();
}

int32_t BaseSign::WithBonus(int32_t count) {
    return static_cast<int32_t>((FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::SignAwardAdd) / 10000.0 + 1) *
                                count);
}

int32_t BaseSign::Award(size_t index) const {
    return index < m_day.FirstAward.size() ? m_day.FirstAward[index] : 0;
}

} // namespace game
