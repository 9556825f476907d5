// A day of the sign-in calendar. Its reward can be taken once, on the day that has been reached.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

namespace game {

struct SignInContent;

enum class eSignInState { NotSign, CanSign, Signed };

class BaseSign : public engine::Referable, public WidgetHolder {
public:
    virtual void UpdateState();

protected:
    BaseSign(CPanel& panel, eSignInState state, const SignInContent& day);

    void OnClickSign();
    virtual void Give(int32_t id, int32_t arg) = 0; // the second number of the table's reward
    static void GiveItems(int32_t itemID, int32_t count);
    static int32_t WithBonus(int32_t count); // as many as a rune makes of them

    eSignInState State() const { return m_state; }
    int32_t Award(size_t index) const; // the table's numbers; 0 for those that it lacks

private:
    eSignInState m_state;
    const SignInContent& m_day;
    Bound<CSprite> spr_signed{this, "(Sprite)hadsignin"};
    Bound<CSprite> spr_canSign{this, "(Sprite)backframe_td"};
};

} // namespace game
