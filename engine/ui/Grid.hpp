// Puts its children into rows or columns of equal cells, in their order.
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
    int perLine = 0;              // cells before the next row or column starts; 0: one line
    bool sorted = false;          // by name
    bool skipInactive = true;     // they take no cell
    Pivot pivot = Pivot::TopLeft; // which of the cells lies on the grid's position: the first, the middle one…

    void Reposition();
    std::function<void()> onReposition;      // after each layout

    void OnStart() override;
    static void Describe(Fields& fields);
};

} // namespace engine
