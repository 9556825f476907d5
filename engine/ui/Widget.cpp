/*
 * Holds what a widget looks like and tells its panel's picture when that has to be drawn again.
 * Each setter compares first, so that setting the same value costs nothing. Changed() passes the
 * news on, and does so only while a panel holds the widget and has not been told yet. OnEnable()
 * and OnDisable() enter the widget in the picture and take it out.
 */
#include "engine/ui/Widget.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/PanelPicture.hpp"

namespace engine {

Vector2 PivotPart(Pivot pivot) {
    const int place = static_cast<int>(pivot);
    // The column gives x and the row, counted from the top, gives y: TopCenter is 1, so x = 1 / 2
    // = 0.5 and y = (2 - 0) / 2 = 1.
    return {static_cast<float>(place % 3) / 2, static_cast<float>(2 - place / 3) / 2};
}

int Widget::Width() const {
    Settle();
    return m_width;
}

int Widget::Height() const {
    Settle();
    return m_height;
}

void Widget::SetSize(int width, int height) {
    width = std::max(width, 0);
    height = std::max(height, 0);
    if (width != m_width || height != m_height) {
        m_width = width;
        m_height = height;
        Changed();
    }
}

Rect Widget::LocalRect() const {
    const Vector2 size(Width(), Height());
    // For 100 by 40 with TopLeft, whose part is (0, 1), the corner is (0, -40): the widget hangs
    // below its object.
    const Vector2 corner = -size * PivotPart(m_pivot);
    return {corner.x, corner.y, size.x, size.y};
}

void Widget::SetDepth(int depth) {
    if (depth != m_depth) {
        m_depth = depth;
        if (m_panel) {
            // Depth changes only the order within the picture, so sorting again is enough.
            m_panel->GetPicture().Resort();
        }
    }
}

void Widget::SetColor(Color color) {
    if (color != m_color) {
        const bool alphaChanged = color.a != m_color.a;
        m_color = color;
        // Alpha counts for the widgets below too, so they have to be drawn anew with this one.
        alphaChanged ? ChangedBelow() : Changed();
    }
}

void Widget::SetAlpha(float alpha) {
    SetColor({m_color.r, m_color.g, m_color.b, alpha});
}

void Widget::SetPivot(Pivot pivot) {
    if (pivot != m_pivot) {
        m_pivot = pivot;
        Changed();
    }
}

void Widget::FitCollider(float rim) {
    BoxCollider& collider = GetObject().GetOrAdd<BoxCollider>();
    const Rect rect = LocalRect();
    collider.SetCentre({rect.x + rect.width / 2, rect.y + rect.height / 2, 0});
    // The rim counts on both sides: a width of 100 with a rim of 5 makes 110.
    collider.SetSize({rect.width + 2 * rim, rect.height + 2 * rim, 0});
}

int Widget::RenderQueue() const {
    return m_panel ? m_panel->GetPicture().QueueOf(*this) : 0;
}

void Widget::AddQueueHook(Component& owner, std::function<void()> hook) {
    PanelPicture::AddQueueHook(*this, owner, std::move(hook));
}

void Widget::RemoveQueueHook(const Component& owner) {
    PanelPicture::RemoveQueueHook(*this, owner);
}

void Widget::OnEnable() {
    if (Panel* const panel = Panel::Above(GetObject())) {
        panel->GetPicture().Add(*this);
    }
}

void Widget::OnDisable() {
    if (m_panel) {
        m_panel->GetPicture().Remove(*this);
    }
}

void Widget::Changed() const {
    if (m_panel && !m_changed) {
        m_panel->GetPicture().Changed(*this);
    }
}

void Widget::ChangedBelow() const {
    if (!m_panel) {
        return;
    }
    for (const Widget* const widget : GetObject().GetAllBelow<Widget>(Object::Find::Active)) {
        widget->Changed();
    }
}

void Widget::DescribeWidget(Fields& fields) {
    fields.Add("width", &Widget::m_width);
    fields.Add("height", &Widget::m_height);
    fields.Add("depth", &Widget::m_depth);
    fields.Add("color", &Widget::m_color);
    fields.Add("pivot", &Widget::m_pivot, PivotNames);
}

} // namespace engine
