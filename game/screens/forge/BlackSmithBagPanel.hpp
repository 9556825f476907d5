// The equipment beside the bench for reforging. What is no good can be salvaged here, one piece or many at once.
#pragma once

#include "game/screens/bags/BaseBag.hpp"
#include "game/ui/widgets/CButton.hpp"

namespace game {

class BlackSmithBagPanel final : public BaseBag {
public:
    BlackSmithBagPanel(WidgetHolder* screen, Handler<const Item&> selected);

    void AddEvent();
    void ResetLabelLanguage();

private:
    void OnClickSplit();

    Bound<CButton> btn_split;
    Bound<CButton> btn_multisplit;
};

} // namespace game
