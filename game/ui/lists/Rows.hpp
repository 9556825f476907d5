// The rows of a list or the cells of a grid, as one member of the screen or component that shows them:
//
//     class ShopMediator : public ResourceMediator {
//         Rows<OfferCard> m_cards{this, "(DynamicComponent)list", "component_offer"};
//
//     m_cards.Show(Offers()); // an OfferCard(CPanel&, const Offer&) for each
//
// A long list uses a few rows again and again (CUIScrollView), with CBaseComponent::InitData(int):
//
//     m_runes.ShowLong(total, 8); // two more than can be seen
//
// It empties itself when its screen has gone. Old rows live until the frame ends: a row's own button may refresh its
// list.
#pragma once

#include "game/ui/lists/CDynamicComponent.hpp"
#include "game/ui/lists/CUIScrollView.hpp"
#include "game/ui/lists/ComponentFactory.hpp"
#include "game/ui/widgets/Bound.hpp"

#include <memory>
#include <string>
#include <vector>

namespace game {

enum class ScrollTo { Start, Nowhere }; // where the list stands after it was filled

template <class Row>
class Rows final : public AnyRows {
public:
    // The component's layout is loaded with the screen.
    Rows(WidgetHolder* holder, const std::string& key, std::string component)
        : AnyRows(holder, component), m_list(holder, key), m_component(std::move(component)) {}
    ~Rows() override { Clear(); }

    // What stands behind the entry goes to each row as well.
    template <class Entries, class... Arguments>
    void Show(const Entries& entries, const Arguments&... arguments) {
        Clear();
        for (const auto& entry : entries) {
            Add(entry, arguments...);
        }
        Done();
    }
    // One by one: Clear, Add…, Done.
    void Clear() override {
        if (!m_rows.empty()) {
            ComponentFactory::GetInst().KeepUntilFrameEnds(
                std::make_shared<std::vector<std::unique_ptr<Row>>>(std::exchange(m_rows, {})));
        }
        m_list->ClearItem();
    }
    template <class... Arguments>
    Row& Add(const Arguments&... arguments) {
        return *m_rows.emplace_back(std::make_unique<Row>(m_list->AddItem(m_component), arguments...));
    }
    void Done(ScrollTo place = ScrollTo::Start) {
        m_list->RepositionNow();
        if (place == ScrollTo::Start) {
            m_list->ScrollToStart();
        }
    }

    template <class... Arguments>
    void ShowLong(int total, int rows, ScrollLook look, const Arguments&... arguments) {
        Clear();
        for (int i = 0; i < std::min(total, rows); ++i) {
            Add(arguments...).InitData(i);
        }
        if (m_list) {
            CUIScrollView::Around(*m_list).Init(m_rows, total, look);
        }
    }
    void ShowLong(int total, int rows) { ShowLong(total, rows, {}); }

    CDynamicComponent& List() const { return *m_list; }

    bool empty() const { return m_rows.empty(); }
    size_t size() const { return m_rows.size(); }
    Row& operator[](size_t place) const { return *m_rows[place]; }
    auto begin() const { return m_rows.begin(); } // of std::unique_ptr<Row>
    auto end() const { return m_rows.end(); }

private:
    Bound<CDynamicComponent> m_list;
    std::string m_component;
    std::vector<std::unique_ptr<Row>> m_rows;
};

} // namespace game
