// The handle through which the game shows one object out of its files: a model, a weapon, an effect, a scene.
//
//     m_weapon = std::make_unique<CObject>(path);
//     m_weapon->ObjectType = eObjectType::Weapon;
//     m_weapon->IsMemoryFactory = true;
//     m_weapon->CallBack = [this](engine::Object* weapon) { … };
//     m_weapon->LoadObject();
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"

#include <functional>
#include <string>

namespace engine {
class Object;
class Texture;
} // namespace engine

namespace game {

class ObjectFactory;

// What kind of thing it is; most have a pool (Factories.hpp).
enum class eObjectType {
    None = 0,
    Component = 1,
    Monster = 2, // also mercenaries and people of the town
    DropObject = 3,
    Scene = 4, // the loaded scene's own root, never a copy
    Weapon = 5,
    Pet = 6,
    Stage = 7,   // on which screens show their models
    Partner = 8, // heroes
    Particle = 9,
    UIParticle = 10, // an effect inside a screen; its owner shows it
    CameraEffect = 11,
    UiScene = 12, // behind a screen
    Guide = 13,   // an arrow towards a monster
    Texture = 14, // no object: read PTexture2D
    Relice = 15,
};

enum class eObjectDestroyType {
    Memory = 0,    // back to its pool; an object without one stays where it is
    Normal = 1,    // destroyed
    UnloadAll = 2, // destroyed, and its asset is let go
};

// Gets nullptr when there is no such asset, and for textures.
using ObjectCallback = std::function<void(engine::Object* object)>;

class CObject : public engine::Referable {
public:
    explicit CObject(std::string path) : m_path(std::move(path)) {}
    CObject(const CObject&) = delete;
    ~CObject() override; // ends it with Memory, unless it was ended before

    // --- set before LoadObject ---

    eObjectType ObjectType = eObjectType::None;
    bool IsMemoryFactory = false; // from the pool of its kind
    ObjectCallback CallBack;
    engine::Vector3 BornPosition{0};
    engine::Quaternion BornRotation = engine::NoRotation;
    int Layer = 0;      // of the object and all below it; 0 leaves them as they are
    std::string Name;   // empty: it keeps the one it has
    bool IsShow = true; // activates it

    // Once. Calls back once, maybe inside the call; never after the handle was ended, nor for the paths "" and "0".
    void LoadObject();
    void DestroyGameObject(eObjectDestroyType type);

    engine::Object* GetObj() const { return m_pObject.Get(); } // nullptr until it is there, and when it was destroyed
    const engine::Ref<engine::Texture>& PTexture2D() const { return m_pTexture2D; }
    const std::string& Path() const { return m_path; }
    bool FormMemory() const { return m_formMemory; }               // it had been used before
    bool IsLoadCompleted() const { return m_bCreateObjCompleted; } // and it went well

private:
    void LoadPooled(ObjectFactory& pool);
    void InitObject(engine::Object* object);

    std::string m_path;
    engine::Ref<engine::Object> m_pObject;
    engine::Ref<engine::Texture> m_pTexture2D;
    bool m_formMemory = false;
    bool m_bCreateObjCompleted = false;
    bool m_bDeleted = false;
};

} // namespace game
