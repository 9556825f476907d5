/*
 * Checks how a drag-and-drop root and container are looked up through the object tree, and how a
 * finger's drag over a picture turns a separate model.
 */
#include "engine/ui/DragDrop.hpp"

#include "tests/engine/ui/FingerTest.hpp"

using namespace engine;

namespace {
using DragDropTest = FingerTest;
}

TEST_F(DragDropTest, DraggedThingsFindTheirPlaces) {
    EXPECT_EQ(DragDropRoot::Find(), nullptr);
    Object& root = AddObject("root", m_panel->GetObject());
    root.Add<DragDropRoot>();
    EXPECT_EQ(DragDropRoot::Find(), &root);

    Object& bag = AddObject("bag", m_panel->GetObject());
    Object& cell = AddObject("cell", bag);
    EXPECT_EQ(DragDropContainer::Above(cell), nullptr);
    DragDropContainer& container = bag.Add<DragDropContainer>();
    EXPECT_EQ(DragDropContainer::Above(cell), &bag);
    // Without a target the container's own object is the answer; a target takes its place.
    container.target = &root;
    EXPECT_EQ(DragDropContainer::Above(cell), &root);
}

TEST_F(DragDropTest, ADragTurnsTheModel) {
    PictureBox& picture = AddWidget<PictureBox>(*m_panel, {0, 0}, 200, 200);
    picture.FitCollider();
    Object& model = Object::Make("model");
    picture.GetObject().Add<SpinWithDrag>().target = &model;
    Finger(true, {-90, 0});
    Finger(true, {90, 0});
    Finger(false, {90, 0});
    // The finger travels 180 units, from -90 to 90, and the model's -z side must end up along +x,
    // a quarter turn.
    const Vector3 front = model.GetTransform().DirectionToWorld({0, 0, -1});
    EXPECT_NEAR(front.x, 1, 0.01f) << "the side towards the player follows the finger";
}
