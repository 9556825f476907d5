// Over the town: the hero's portrait, the stick, and a button for each feature that has opened. A red point on a button
// says that something waits there. Every screen of the town leads back here.
#pragma once

#include "game/screens/shared/RoleMediator.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class Joystick;
enum class eRechargeType;

class HomeMainMediator : public ResourceMediator, public SingletonObject<HomeMainMediator> {
public:
    HomeMainMediator() : ResourceMediator("panel_ui_home", true, true) {}

    void CheckOpen(); // which buttons there are; after a feature has opened or something was bought
    CButton* GetButton(const std::string& key) const; // nullptr for one whose screen there is not

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    void Enter(const std::string& panel); // its screen instead of this one
    void EnterThanks(eRechargeType type);
    void CheckRedPoint();
    void OnClickAdvertising();

    std::unique_ptr<RoleMediator> m_roleInfo;
    engine::Ref<Joystick> m_joyStick;
    Bound<CButton> pauseButton{this, "(Button)pause"};
    Bound<CButton> giftButton{this, "(Button)gift"};
    Bound<CButton> firstRechargeButton{this, "(Button)firstrecharge"};
    Bound<CButton> extraDropButton{this, "(Button)extradrop"};
    Bound<CButton> advertisingButton{this, "(Button)advertising"};
    Bound<CSprite> spr_advertisingNew{this, "(Sprite)advertisingnew"};
};

} // namespace game
