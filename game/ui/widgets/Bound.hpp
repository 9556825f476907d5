// Widgets as members of whoever uses them, found by their keys:
//
//     class HoleMediator : public BaseMediator {
//         Bound<CButton> btn_back{this, "(Button)back"};
//
// Screens have them from AddEvent on, components from their constructor on.
#pragma once

#include "game/ui/panels/CPanel.hpp"

#include <memory>
#include <string>
#include <vector>

namespace game {

class AnyBound;
class AnyRows;
class AnyShown;

// The base of those who have such members.
class WidgetHolder {
public:
    WidgetHolder() = default; // the panel comes later, by Bind
    explicit WidgetHolder(CPanel& panel) : m_boundPanel(&panel) {}
    virtual ~WidgetHolder() = default;
    WidgetHolder(const WidgetHolder&) = delete;

protected:
    void Bind(CPanel& panel);
    void ClearShown();
    const std::vector<AnyRows*>& AllRows() const { return m_rows; }

private:
    friend class AnyBound;
    friend class AnyRows;
    friend class AnyShown;
    engine::Ref<CPanel> m_boundPanel;
    std::vector<AnyBound*> m_bounds; // wait for the panel
    std::vector<AnyShown*> m_shown;
    std::vector<AnyRows*> m_rows; // those of them that are lists
};

// Members that a screen fills each time it opens. They empty themselves when it has gone.
class AnyShown {
public:
    explicit AnyShown(WidgetHolder* holder) {
        if (holder) { // else somebody else does that
            holder->m_shown.push_back(this);
        }
    }
    AnyShown(const AnyShown&) = delete;
    virtual ~AnyShown() = default;
    virtual void Clear() = 0;
};

// What holders know of their lists (lists/Rows.hpp).
class AnyRows : public AnyShown {
public:
    AnyRows(WidgetHolder* holder, std::string component) : AnyShown(holder), Component(std::move(component)) {
        holder->m_rows.push_back(this);
    }

    const std::string Component; // whose layout the rows are made of
};

class AnyBound {
public:
    AnyBound(const AnyBound&) = delete;
    virtual ~AnyBound() = default;

protected:
    AnyBound(WidgetHolder* holder, std::string key, bool bError) : m_key(std::move(key)), m_error(bError) {
        holder->m_bounds.push_back(this);
    }
    static CPanel* PanelOf(const WidgetHolder& holder) { return holder.m_boundPanel.Get(); }

    std::string m_key;
    bool m_error; // a missing widget is a fault of the layout

private:
    friend class WidgetHolder;
    virtual void Find(const CPanel& panel) = 0;
};

// Reads like a pointer that is never null: a missing widget is one that does nothing.
template <class T>
class Bound final : public AnyBound {
public:
    Bound(WidgetHolder* holder, std::string key, bool bError = true) : AnyBound(holder, std::move(key), bError) {
        if (const CPanel* const panel = PanelOf(*holder)) {
            Find(*panel);
        }
    }

    explicit operator bool() const { return bool(m_widget); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* const widget = m_widget.Get()) {
            return *widget;
        }
        if (!m_missing) {
            m_missing = std::make_unique<T>();
        }
        return *m_missing;
    }

private:
    void Find(const CPanel& panel) override { m_widget = panel.Get<T>(m_key, m_error); }

    engine::Ref<T> m_widget;
    mutable std::unique_ptr<T> m_missing;
};

} // namespace game
