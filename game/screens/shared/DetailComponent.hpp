// An attribute in a list: its name and value, "(max)" once it is capped. A finger on it reads what it does.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

class DetailComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "(Button)detailattr";

    // EnumAttr; a cap of 0 is none.
    DetailComponent(CPanel& panel, int32_t attribute, double value, double maxValue = 0);
    void SetScale(float scale);

private:
    Bound<CButton> btn_detail{this, "(Button)detailattr"};
    Bound<CLabel> m_attr_key{this, "(Label)attr_key"};
    Bound<CLabel> m_attr_value{this, "(Label)attr_value"};
    CPanel& m_panel;
};

} // namespace game
