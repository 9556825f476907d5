/*
 * Sets the positions of the children in a grid of equal cells, at the start and whenever
 * Reposition is called. It gathers and sorts the children, works out where the first cell must lie
 * for the pivot, and places the others from there. A scroll view above and then the listener are
 * told last, when the new positions stand.
 */
#include "engine/ui/Grid.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/ScrollView.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(Grid);

void Grid::Reposition() {
    std::vector<Object*> children;
    for (const auto& child : GetObject().Children()) {
        if (child->Active() || !skipInactive) {
            children.push_back(child.get());
        }
    }
    // Stable, so children of the same name keep their order in the tree.
    if (sorted) {
        std::ranges::stable_sort(children, {}, [](const Object* child) -> const std::string& { return child->Name(); });
    }

    const int count = static_cast<int>(children.size());
    // Never below 1, so the divisions further down also hold for a grid without children.
    const int line = perLine > 0 ? perLine : std::max(count, 1);
    const bool rows = arrangement == Arrangement::Rows;
    const auto place = [&](int along, int lines) {
        return Vector2(rows ? along : lines, rows ? lines : along) * Vector2(cellWidth, -cellHeight);
    };
    // From the first cell to the last, so that the pivot's part of it can be taken back.
    const Vector2 span = place(std::clamp(count - 1, 0, line - 1), std::max(count - 1, 0) / line);
    const Vector2 part = PivotPart(pivot);
    // Five children, two in a row and cells of 200 span (200, -400); a pivot part of (0.5, 0.5)
    // puts the first cell at (-100, 200).
    const Vector2 first = -span * Vector2(part.x, 1 - part.y);
    for (int i = 0; i < count; ++i) {
        Transform& transform = children[static_cast<size_t>(i)]->GetTransform();
        transform.SetLocalPosition({first + place(i % line, i / line), transform.LocalPosition().z});
    }
    if (ScrollView* const view = GetObject().GetAbove<ScrollView>()) {
        view->ContentChanged();
    }
    if (const std::function<void()> told = onReposition) { // it may set another one
        Guarded(told);
    }
}

void Grid::OnStart() {
    Reposition();
}

void Grid::Describe(Fields& fields) {
    fields.Add("arrangement", &Grid::arrangement, {"rows", "columns"});
    fields.Add("cell width", &Grid::cellWidth);
    fields.Add("cell height", &Grid::cellHeight);
    fields.Add("per line", &Grid::perLine);
    fields.Add("sorted", &Grid::sorted);
    fields.Add("skip inactive", &Grid::skipInactive);
    fields.Add("pivot", &Grid::pivot, PivotNames);
}

} // namespace engine
