// The sign-in calendar: a gift for each of seven days. From the sixth on there is a fruit besides.
#pragma once

#include "game/screens/days/BaseSign.hpp"
#include "game/ui/lists/CDynamicComponent.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

class SignInMediator : public BaseMediator, public SingletonObject<SignInMediator> {
public:
    SignInMediator();

    void AddEvent() override;
    void UpdatePanel() override;
    void OnNews(const std::string& news, const engine::Args& args) override;
    void Release() override;

private:
    void InitData();
    std::unique_ptr<BaseSign> MakeSign(CDynamicComponent& place, eSignInState state, const SignInContent& day);
    void OnClickFillUp();
    void ClearDays();

    std::vector<std::unique_ptr<BaseSign>> m_signList;
    std::vector<CDynamicComponent*> m_filled; // the places where they stand
    Bound<CButton> btn_fillup{this, "(Button)fillup"};
    Bound<CLabel> lab_day{this, "(Label)choiceequip"};
};

} // namespace game
