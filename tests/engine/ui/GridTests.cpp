/*
 * Runs one grid with three visible children through a table of layouts and compares their local
 * positions, then checks that the grid also lays itself out on a scene update. The grid and its
 * children are reused from case to case, so each case sets all four layout fields again.
 */
#include "engine/ui/Grid.hpp"

#include "engine/scene/Object.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gtest/gtest.h>

using namespace engine;

TEST(GridTests, CellsFillLines) {
    using enum Grid::Arrangement;
    struct Case {
        Grid::Arrangement arrangement;
        int perLine;
        bool sorted;
        Pivot pivot;
        std::vector<Vector2> places; // of c, a, b
    };
    // Cells are 100 by 50 and y grows upwards. With Center, three cells at 0, 100 and 200 shift by
    // -100; with BottomLeft, heights 0, -50 and -100 shift by +100.
    const Case cases[] = {
        {Rows, 0, false, Pivot::TopLeft, {{0, 0}, {100, 0}, {200, 0}}},
        {Rows, 2, false, Pivot::TopLeft, {{0, 0}, {100, 0}, {0, -50}}},
        {Columns, 2, false, Pivot::TopLeft, {{0, 0}, {0, -50}, {100, 0}}},
        {Rows, 0, true, Pivot::TopLeft, {{200, 0}, {0, 0}, {100, 0}}},
        {Rows, 0, false, Pivot::Center, {{-100, 0}, {0, 0}, {100, 0}}},
        {Columns, 0, false, Pivot::BottomLeft, {{0, 100}, {0, 50}, {0, 0}}},
    };
    Object& object = Object::Make("grid");
    Grid& grid = object.Add<Grid>();
    grid.cellWidth = 100;
    grid.cellHeight = 50;
    std::vector<Object*> children;
    for (const char* name : {"c", "a", "hidden", "b"}) {
        Object& child = Object::Make(name, &object);
        child.SetActive(child.Name() != "hidden");
        // An inactive child takes no cell, so b is expected right after a.
        if (child.Active()) {
            children.push_back(&child);
        }
    }
    int told = 0;
    grid.onReposition = [&] { ++told; };
    for (const Case& each : cases) {
        grid.arrangement = each.arrangement;
        grid.perLine = each.perLine;
        grid.sorted = each.sorted;
        grid.pivot = each.pivot;
        grid.Reposition();
        for (size_t i = 0; i < children.size(); ++i) {
            EXPECT_EQ(Vector2(children[i]->GetTransform().LocalPosition()), each.places[i])
                << "case " << &each - cases << ", child " << i;
        }
    }
    EXPECT_EQ(told, 6);

    SceneWork::Update(); // the first layout of its own
    EXPECT_EQ(told, 7);
    SceneWork::Clear();
}
