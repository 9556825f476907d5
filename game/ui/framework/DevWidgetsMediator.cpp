// Every kind of widget in one screen, to try them out: a journey reaches it with "open panel_dev_widgets".
#include "game/ui/framework/CButton.hpp"
#include "game/ui/framework/HUDTextMediator.hpp"

namespace game {

namespace {

class DevWidgetsMediator : public BaseMediator {
public:
    DevWidgetsMediator() : BaseMediator("panel_dev_widgets") {}

    void AddEvent() override {
        btn_back->SetClickDelegate([this] { Close(); });
        btn_cancel->SetClickDelegate([this] { Close(); });
        btn_ok->SetClickDelegate([](CButton& button) { HUDTextMediator::GetInst().ShowTextTip(button.Text()); });
    }

private:
    Bound<CButton> btn_back{this, "(Button)back"};
    Bound<CButton> btn_cancel{this, "(Button)cancel"};
    Bound<CButton> btn_ok{this, "(Button)ok"};
};

REGISTER_SCREEN(DevWidgetsMediator);

} // namespace

} // namespace game
