// What a component also derives from to hear of fingers on its object. The object needs a touch area (BoxCollider).
// Touch::Current() tells more during each notice. Only running components hear.
#pragma once

#include "engine/base/Math.hpp"

namespace engine {

class Object;

class TouchListener {
public:
    virtual void OnPress(bool /*down*/) {}      // up: told to the object that was pressed, wherever the finger is now
    virtual void OnClick() {}                   // pressed and let go on the same object, however long it took
    virtual void OnHover(bool /*over*/) {}      // by the pointer or a finger that is down
    virtual void OnSelect(bool /*selected*/) {} // the object that was pressed last
    virtual void OnDragStart() {}               // the finger has moved too far for a click
    virtual void OnDrag(Vector2 /*pixels*/) {}
    virtual void OnDragEnd() {}
    virtual void OnDrop(Object& /*dragged*/) {}             // told to the object under the finger
    virtual bool OnWheel(float /*lines*/) { return false; } // true: used; else the objects above are asked

protected:
    ~TouchListener() = default;
};

// Controls hear each notice before everybody else on their object: a toggle has flipped when its click is handled.
class Control : public TouchListener {
public:
    virtual bool Refuses() const { return false; } // no click for anybody on the object; what lies below stays hidden

protected:
    ~Control() = default;
};

} // namespace engine
