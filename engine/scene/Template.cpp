#include "engine/scene/Template.hpp"

namespace engine {

Object* TwinOf(const Object& object) {
    return object.m_twin;
}

Component* TwinOf(const Component& component) {
    return component.m_twin;
}

} // namespace engine
