// A row of a long list: CUIScrollView uses the same few rows again and again.
#pragma once

#include "engine/base/Math.hpp"
#include "game/ui/widgets/Bound.hpp"

namespace game {

class CBaseComponent : public engine::Referable, public WidgetHolder {
public:
    explicit CBaseComponent(CPanel& panel) : WidgetHolder(panel), m_panel(&panel) {}

    virtual void InitData(int index) = 0; // show this entry of the list

    CPanel* Panel() const { return m_panel.Get(); }
    engine::Vector3 LocalPosition() const;
    void SetLocalPosition(engine::Vector3 position);
    engine::Vector3 EulerAngles() const; // in the world
    void SetEulerAngles(engine::Vector3 angles);
    engine::Panel* UiPanel() const;
    engine::Object* UiObject() const; // nullptr when the layout is missing

private:
    engine::Ref<CPanel> m_panel;
};

} // namespace game
