// Makes an object, or a copy of it, follow the finger and be dropped on a surface.
#pragma once

#include "engine/scene/Object.hpp"
#include "engine/ui/TouchListener.hpp"
#include "game/ui/widgets/Handler.hpp"

namespace game {

class UIDragDropItemExtend final : public engine::Component, public engine::TouchListener {
public:
    enum class Restriction { None, Horizontal, Vertical, PressAndHold };
    Restriction restriction = Restriction::None; // to begin that way, or after a second of holding
    bool cloneOnDrag = false;

    Handler<engine::Object*> DragDropStartCallBack; // the copy, if there is one
    Handler<engine::Vector3> DragDropMoveCallBack;
    Handler<engine::Object*> DragDropReleaseCallBack; // what it was dropped on, if anything

    // Leave the object where it is in that phase; only the callbacks run.
    bool notUseWiskStart = false;
    bool notUseWiskMove = false;
    bool notUseWiskReleace = false;
    bool notDestroyImmediate = false; // a copy stays when it is let go

    bool PressValue() const { return m_pressed; }

    void OnPress(bool down) override;
    void OnDragStart() override;
    void OnDrag(engine::Vector2 pixels) override;
    void OnDragEnd() override;
    void OnDisable() override;

private:
    bool MayStart() const;
    void Drop(engine::Object& object, engine::Object* surface);

    bool m_pressed = false;
    double m_pressTime = 0;
    engine::Ref<engine::Object> m_moving; // itself or the copy, while it is dragged
    engine::Ref<engine::Object> m_oldParent;
};

// Marks what things can be dropped on.
class UIDragDropSurfaceExtend final : public engine::Component {
public:
    bool rotatePlacedObject = false;
};

} // namespace game
