// Everything in the world and on the screen is an object: a name, a place and what its components make of it. Objects
// form trees; a parent owns its children.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Transform.hpp"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Object final : public Referable {
public:
    using List = std::vector<std::unique_ptr<Object>>;

    // A new object in the scene, last below its parent or at the top.
    static Object& Make(std::string name, Object* parent = nullptr);
    // One outside any scene: no hook runs until it enters one. Templates are such trees.
    static std::unique_ptr<Object> MakeOutside(std::string name);
    static Object& Enter(std::unique_ptr<Object> object, Object* parent = nullptr);
    ~Object() override;

    void Destroy();    // at the end of the frame
    void DestroyNow(); // every Ref reads absent at once, the memory goes at the end of the frame
    bool Dead() const { return m_dead; }
    void SurviveSceneChanges(); // moves it to the top of the tree

    const std::string& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    const std::string& Tag() const { return m_tag; } // "Untagged" at first
    void SetTag(std::string tag) { m_tag = std::move(tag); }
    int Layer() const { return m_layer; } // 0 to 31
    void SetLayer(int layer);

    bool Active() const { return m_active; }               // its own switch
    bool ActiveInScene() const { return m_activeInScene; } // in the scene, and all above are active too
    void SetActive(bool active);

    Transform& GetTransform() { return m_transform; }
    const Transform& GetTransform() const { return m_transform; }

    // --- the tree ---

    Object* Parent() const { return m_parent; }
    Object& Root();
    const List& Children() const { return m_children; }
    enum class Keep { WorldPose, LocalPose };
    // Last below the new parent, or at the top of the scene. Nothing happens below itself.
    void SetParent(Object* parent, Keep keep = Keep::WorldPose);
    bool IsBelow(const Object& other) const; // true for itself as well

    // Look-ups find inactive objects too, depth first. Nothing found gives nullptr.
    Object* Child(std::string_view path) const; // "a/b/c", from here
    Object* Descendant(std::string_view name) const;

    // --- components ---

    template <class T, class... Arguments>
    T& Add(Arguments&&... arguments) {
        auto component = std::make_unique<T>(std::forward<Arguments>(arguments)...);
        T& added = *component;
        Add(std::move(component), KindOf<T>());
        return added;
    }
    Component& Add(std::unique_ptr<Component> component, const ComponentKind& kind);
    const std::vector<std::unique_ptr<Component>>& Components() const { return m_components; }

    template <class T>
    T* Get() const { // the first of this kind
        for (const auto& component : m_components) {
            if (T* const found = dynamic_cast<T*>(component.get())) {
                return found;
            }
        }
        return nullptr;
    }
    template <class T>
    T& GetOrAdd() {
        T* const found = Get<T>();
        return found ? *found : Add<T>();
    }
    // On this object or on the nearest one above.
    template <class T>
    T* GetAbove() const {
        for (const Object* object = this; object; object = object->m_parent) {
            if (T* const found = object->Get<T>()) {
                return found;
            }
        }
        return nullptr;
    }
    // On this object and all below, self first, depth first.
    enum class Find { Active, All };
    template <class T>
    std::vector<T*> GetAllBelow(Find which = Find::All) const {
        std::vector<T*> found;
        Collect(found, which);
        return found;
    }
    template <class T>
    T* GetBelow(Find which = Find::All) const {
        if (which == Find::Active && !m_activeInScene) {
            return nullptr;
        }
        T* found = Get<T>();
        for (size_t i = 0; !found && i < m_children.size(); ++i) {
            found = m_children[i]->GetBelow<T>(which);
        }
        return found;
    }

    // Calls OnMessage of its components; nobody needs to listen.
    void Tell(const std::string& message, const Value& argument = {});

private:
    friend class Component;
    friend class SceneWork;
    friend class Twins;

    explicit Object(std::string name) : m_name(std::move(name)), m_transform(*this) {}
    std::unique_ptr<Object> Leave(); // its place in the tree
    void Place(std::unique_ptr<Object> object, Object* parent);
    void UpdateActiveInScene();

    template <class T>
    void Collect(std::vector<T*>& found, Find which) const {
        if (which == Find::Active && !m_activeInScene) {
            return;
        }
        for (const auto& component : m_components) {
            if (T* const wanted = dynamic_cast<T*>(component.get())) {
                found.push_back(wanted);
            }
        }
        for (const auto& child : m_children) {
            child->Collect(found, which);
        }
    }

    std::string m_name;
    std::string m_tag = "Untagged";
    Object* m_parent = nullptr;
    List m_children;
    std::vector<std::unique_ptr<Component>> m_components;
    Transform m_transform;
    mutable Object* m_twin = nullptr; // while it is being copied
    int m_layer = 0;
    bool m_active = true;
    bool m_inScene = false;
    bool m_activeInScene = false;
    bool m_survives = false;
    bool m_dead = false;
};

} // namespace engine
