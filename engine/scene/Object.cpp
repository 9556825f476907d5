/*
 * Keeps the object tree: who owns whom, which objects are in the scene and active, and when
 * component hooks run. Each structural change follows one order: Leave and Place move the
 * ownership, the transform is told, and UpdateActiveInScene then settles the flags and runs the
 * hooks. Hooks may change the tree themselves, so they are called from lists of raw pointers
 * gathered beforehand. Those pointers stay valid because destroyed objects are handed to SceneWork
 * instead of being freed on the spot.
 */
#include "engine/scene/Object.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/scene/SceneWork.hpp"

#include <algorithm>

namespace engine {

namespace {

// Self first, depth first.
template <class Function>
void ForEach(Object& object, const Function& function) {
    function(object);
    // Walks the live list, so the function must not add or remove children.
    for (const auto& child : object.Children()) {
        ForEach(*child, function);
    }
}

std::vector<Component*> ComponentsBelow(Object& top) {
    std::vector<Component*> components;
    ForEach(top, [&](Object& object) {
        for (const auto& component : object.Components()) {
            components.push_back(component.get());
        }
    });
    return components;
}

} // namespace

Object& Object::Make(std::string name, Object* parent) {
    return Enter(MakeOutside(std::move(name)), parent);
}

std::unique_ptr<Object> Object::MakeOutside(std::string name) {
    return std::unique_ptr<Object>(new Object(std::move(name)));
}

Object& Object::Enter(std::unique_ptr<Object> object, Object* parent) {
    // Taken before the move, which leaves the pointer empty. Placing comes first because the
    // active flag depends on the parent.
    Object& entered = *object;
    entered.Place(std::move(object), parent);
    entered.m_transform.Changed();
    entered.UpdateActiveInScene();
    return entered;
}

Object::~Object() = default;

void Object::Destroy() {
    SceneWork::DestroyLater(*this);
}

void Object::DestroyNow() {
    if (m_dead) {
        return;
    }
    // The whole tree is marked before any hook runs, so a hook sees its neighbours as dead too,
    // and a repeated DestroyNow on any of them returns at once.
    ForEach(*this, [](Object& object) { object.m_dead = true; });
    UpdateActiveInScene(); // the dead are not active: OnDisable runs
    for (Component* const component : ComponentsBelow(*this)) {
        // Clearing m_woken in the same step keeps OnDestroyed from running twice, and components
        // that never woke do not get it. If a hook destroys an ancestor, that inner call finishes
        // these components and marks them dead, so they are skipped here.
        if (!component->m_dead && std::exchange(component->m_woken, false)) { // the hook may destroy what is above
            Guarded([&] { component->OnDestroyed(); });
        }
    }
    ForEach(*this, [](Object& object) {
        object.m_dead = true; // also what a hook has put below meanwhile
        for (const auto& component : object.m_components) {
            component->m_dead = true;
            // Only after all OnDestroyed hooks, so references within the tree can still be
            // followed while they run.
            component->Expire();
        }
        object.Expire();
    });
    SceneWork::Bury(Leave());
}

void Object::SurviveSceneChanges() {
    SetParent(nullptr);
    m_survives = true;
}

void Object::SetLayer(int layer) {
    // Values outside the range go to the nearest end: 40 becomes 31 and -3 becomes 0.
    m_layer = std::clamp(layer, 0, 31);
}

void Object::SetActive(bool active) {
    if (active != m_active) {
        m_active = active;
        UpdateActiveInScene();
    }
}

// First the flags of the whole tree, so that hooks see it as it will be, then the hooks of those that changed. Raw
// pointers stay good until the end of the frame: what dies meanwhile is buried, not freed.
void Object::UpdateActiveInScene() {
    std::vector<Component*> changed;
    const auto update = [&changed](const auto& self, Object& object) -> void {
        // Relies on the parent's stored flag, so parents must be updated before their children, as
        // the recursion below does.
        const bool active = object.m_inScene && object.m_active && !object.m_dead &&
                            (!object.m_parent || object.m_parent->m_activeInScene);
        if (std::exchange(object.m_activeInScene, active) == active) {
            return; // then nothing changes below either
        }
        for (const auto& component : object.m_components) {
            changed.push_back(component.get());
        }
        for (const auto& child : object.m_children) {
            self(self, *child);
        }
    };
    update(update, *this);
    for (Component* const component : changed) {
        component->UpdateRunning();
    }
}

Object& Object::Root() {
    return m_parent ? m_parent->Root() : *this;
}

void Object::SetParent(Object* parent, Keep keep) {
    const bool belongsToSomebody = !m_parent && !m_inScene; // who owns it as a unique_ptr
    // IsBelow is true for the object itself as well. Without this test a branch could end up
    // owning itself, cut off from the scene.
    if (parent == m_parent || m_dead || belongsToSomebody || (parent && (parent->IsBelow(*this) || parent->m_dead))) {
        return;
    }
    // The world pose has to be read before the move, while the old parent still determines it.
    const Vector3 position = m_transform.Position();
    const Quaternion rotation = m_transform.Rotation();
    const Vector3 scale = m_transform.Scale();
    Place(Leave(), parent);
    m_transform.Changed();
    if (keep == Keep::WorldPose) {
        m_transform.SetPosition(position);
        m_transform.SetRotation(rotation);
        const Vector3 above = parent ? parent->m_transform.Scale() : Vector3(1);
        // World scale 6 below a parent of scale 2 needs local scale 3. A parent scale of 0 cannot
        // be divided by, so the world value is used as it is.
        const auto part = [](float whole, float divisor) { return divisor == 0 ? whole : whole / divisor; };
        m_transform.SetLocalScale({part(scale.x, above.x), part(scale.y, above.y), part(scale.z, above.z)});
    }
    // May run hooks, for instance when the new parent is inactive or lies outside the scene.
    UpdateActiveInScene();
}

bool Object::IsBelow(const Object& other) const {
    for (const Object* object = this; object; object = object->m_parent) {
        if (object == &other) {
            return true;
        }
    }
    return false;
}

std::unique_ptr<Object> Object::Leave() {
    List& brothers = m_parent ? m_parent->m_children : SceneWork::Roots();
    const auto self =
        std::find_if(brothers.begin(), brothers.end(), [&](const auto& object) { return object.get() == this; });
    if (self == brothers.end()) {
        return nullptr; // an outside tree has no list; its owner frees it
    }
    std::unique_ptr<Object> left = std::move(*self);
    brothers.erase(self);
    // m_inScene keeps its old value here; Place corrects it if the object goes on to a new parent.
    m_parent = nullptr;
    return left;
}

void Object::Place(std::unique_ptr<Object> object, Object* parent) {
    // The pointer passed in must own this very object. No hooks run here, so callers follow up
    // with UpdateActiveInScene.
    m_parent = parent;
    if (const bool inScene = !parent || parent->m_inScene; inScene != m_inScene) {
        // The flag is the same throughout a tree, so a difference at the top means that everything
        // below needs the change.
        ForEach(*this, [&](Object& below) { below.m_inScene = inScene; });
    }
    (parent ? parent->m_children : SceneWork::Roots()).push_back(std::move(object));
}

Object* Object::Child(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    for (const auto& child : m_children) {
        if (child->m_name == name) {
            // For "a/b/c" the name is "a" and the rest "b/c". Siblings may share a name: if the
            // first "a" has no such path below it, the next one is tried.
            Object* const found = slash == path.npos ? child.get() : child->Child(path.substr(slash + 1));
            if (found) {
                return found;
            }
        }
    }
    return nullptr;
}

Object* Object::Descendant(std::string_view name) const {
    for (const auto& child : m_children) {
        if (child->m_name == name) {
            return child.get();
        }
        // A child's whole branch is searched before its next sibling, so a deep match in an
        // earlier branch wins over a later direct child.
        if (Object* const found = child->Descendant(name)) {
            return found;
        }
    }
    return nullptr;
}

Component& Object::Add(std::unique_ptr<Component> component, const ComponentKind& kind) {
    Component& added = *component;
    added.m_object = this;
    added.m_kind = &kind;
    m_components.push_back(std::move(component));
    // Comes last because this may run hooks, which need the component's object and kind to be set.
    added.UpdateRunning();
    return added;
}

void Object::Tell(const std::string& message, const Value& argument) {
    // A receiver may add components and so move the vector's storage. Those added during the call
    // do not get this message.
    std::vector<Component*> receivers;
    for (const auto& component : m_components) {
        receivers.push_back(component.get());
    }
    for (Component* const receiver : receivers) {
        if (!receiver->m_dead) {
            Guarded([&] { receiver->OnMessage(message, argument); });
        }
    }
}

} // namespace engine
