// What check boxes and tabs have in common: a toggle, and the objects that the layout shows and hides with it.
#pragma once

#include "engine/ui/Toggle.hpp"
#include "game/ui/widgets/CTouchable.hpp"

namespace game {

// Those of one group exclude each other.
enum class eToggleGroup {
    None = 0,
    Hole = 1,
    Jewel = 2,
    JewelQuality = 3,
    Mercenary = 4,
    MercenarySelect = 5,
    Item = 6,
    PlayerInfo = 7,
    TanxianSelect = 8,
    EquipRemake = 9,
    CollectSelect = 10,
    AutoSellOrSplit = 11,
};

class CToggle : public CTouchable {
public:
    std::string Text() const override; // of the first label below
    void SetText(const std::string& text) override;

    // A disabled one keeps its look and its linked objects.
    bool Enable() const;
    void SetEnable(bool enable);
    bool EnalbeCollider() const;
    void SetEnalbeCollider(bool enable) { EnabledEvent(enable); }

    void ToggleObj(); // shows the linked objects as its value says
    // Shows or hides those that belong to "on", and switches it accordingly if there are any.
    void ToggleObj(bool bShow);

    engine::Toggle* MyCheckBox() const { return Component(m_uiCheckbox); }

protected:
    bool Value() const;
    void SetValue(bool value); // with the linked objects
    void BindClick(Handler<> click, uint32_t uisoundid);
    void BindChange(Handler<bool> change);
    bool DragState(bool /*pressed*/) const override { return Value(); }

private:
    engine::ToggledObjects* MyToggleObj() const { return Component(m_toggledObj); }
    mutable engine::Ref<engine::Toggle> m_uiCheckbox;
    mutable engine::Ref<engine::ToggledObjects> m_toggledObj;
};

} // namespace game
