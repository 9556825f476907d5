// Puts its children into rows or columns of equal cells.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/ui/Widget.hpp"

namespace engine {

class Grid final : public Component {
public:
    enum class Arrangement : uint8_t { Rows, Columns }; // fills a row (to the right) or a column (downwards) first
    Arrangement arrangement = Arrangement::Rows;
    float cellWidth = 200;
    float cellHeight = 200;
    int perLine = 0; // cells before the next row or column starts; 0: one line
    enum class Sorting : uint8_t { None, Name, Horizontal, Vertical };
    Sorting sorting = Sorting::None;
    bool sorted = false; // by name, as the flag that screens know
    bool skipInactive = true;
    bool smooth = false;                // they glide to their places
    Pivot pivot = Pivot::TopLeft;       // the point of the whole that lies on the grid's position
    std::function<void()> onReposition; // after each layout

    void Reposition();
    // At the end of this frame, so that several changes cost one layout.
    void RepositionLater(bool later = true);

    void OnStart() override;
    static void Describe(Fields& fields);

private:
    friend class WidgetWork;
    bool m_later = false;
};

} // namespace engine
