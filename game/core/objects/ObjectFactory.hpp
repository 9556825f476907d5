// Pools of scene objects that are made often and live briefly: what comes back is hidden and handed out again.
// Factories.hpp names them all.
#pragma once

#include "engine/base/Ref.hpp"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class Object;
}

namespace game {

// A pool's node in the scene, below "MemoryPoolFactory". Both survive scene changes.
class BaseFactory {
protected:
    explicit BaseFactory(std::string name) : m_name(std::move(name)) {}
    engine::Object& Group();

private:
    std::string m_name;
    engine::Ref<engine::Object> m_group;
};

// One object of a pool.
struct FactoryObject {
    std::string path; // of its asset
    engine::Ref<engine::Object> obj;
    bool bUsing = true;
};

class ObjectFactory : public BaseFactory {
public:
    explicit ObjectFactory(std::string name) : BaseFactory(std::move(name)) {}
    virtual ~ObjectFactory() = default;

    // Hands out an object of the asset, named after the path, at the top of the scene. Exactly one answer, inside the
    // call when a parked one is free; nullptr when there is no such asset. Objects in use may be destroyed by anyone.
    using Answer = std::function<void(engine::Object* object, bool reused)>;
    void GetMemoryObj(const std::string& path, Answer answer);

    // Takes an object back. It keeps its children, their layers and colliders. Nothing happens to one of another pool.
    void RemoveMemoryObj(engine::Object& object);

    // Destroys the parked objects, and those in use when asked to, and lets go of their assets.
    void ClearAllMemory(bool includeUsing);

protected:
    // Makes a parked object ready for its next use. False when it is no longer fit for one; then it is destroyed.
    virtual bool Reuse(engine::Object&) { return true; }
    virtual void ReleaseAssets(const std::string& path);

private:
    FactoryObject* Find(const engine::Object& object);
    engine::Object* TakeParked(const std::string& path);

    std::vector<FactoryObject> m_memoryList; // in the order in which they were made
};

} // namespace game
