// What buttons, check boxes, tabs and pictures have in common: fingers.
#pragma once

#include "game/ui/widgets/CElementBase.hpp"

namespace engine {
class BoxCollider;
}

namespace game {

class ButtonEvent;
class UIDragDropItemExtend;
class UIPressingItem;

class CTouchable : public CElementBase {
public:
    // Shows something while the widget is held, such as an item's description. That is no click any more.
    void HoldForTip(Handler<> show, Handler<> hide);
    // The first notice after `pressTime` seconds, the next ones every `intervalTime`. Set before the handler is needed.
    void SetPressTime(float pressTime, float intervalTime);

    void EnabledEvent(bool click); // whether it can be touched at all; if not, what lies below is

    // --- dragging: the widget itself, or a copy if the drag component is set so. `state`: pressed, or switched on ---

    void SetDragDropStart(Handler<bool, engine::Object*> start); // the copy, if there is one
    void SetDragDropMove(Handler<bool, engine::Vector3> move);
    void SetDragDropRelease(Handler<bool, engine::Object*> release); // what it was dropped on, if anything
    UIDragDropItemExtend* GetDragComponent() const;                  // logs when nobody has bound a drag

    // Added when missing; nullptr only without an object.
    UIPressingItem* MyPressing();
    ButtonEvent* Event();
    engine::BoxCollider* MyCollider();

protected:
    void BindLongPress(Handler<bool> pressed);
    virtual bool DragState(bool pressed) const { return pressed; }

private:
    template <class T>
    T* GetOrAdd();
    UIDragDropItemExtend* Drag();
};

} // namespace game
