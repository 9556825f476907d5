// The pool of each kind of object.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/core/objects/ObjectFactory.hpp"

#include <set>

namespace engine {
class Texture;
}

namespace game {

// Of models with an animator controller beside them, which goes with the pool's objects.
class ModelFactory : public ObjectFactory {
protected:
    using ObjectFactory::ObjectFactory;
    void ReleaseAssets(const std::string& path) override;
};

// Monsters, mercenaries and people of the town. A body that has lost its meshes is not used again.
class NpcFactory : public ModelFactory, public SingletonObject<NpcFactory> {
public:
    NpcFactory() : ModelFactory("Npc") {}

protected:
    bool Reuse(engine::Object& object) override;
};

struct PartnerFactory : ModelFactory, SingletonObject<PartnerFactory> { // heroes
    PartnerFactory() : ModelFactory("Partner") {}
};
struct PetFactory : ModelFactory, SingletonObject<PetFactory> {
    PetFactory() : ModelFactory("Pet") {}
};
struct WeaponFactory : ObjectFactory, SingletonObject<WeaponFactory> {
    WeaponFactory() : ObjectFactory("Weapon") {}
};
struct ReliceFactory : ObjectFactory, SingletonObject<ReliceFactory> {
    ReliceFactory() : ObjectFactory("Relice") {}
};
struct DropObjectFactory : ObjectFactory, SingletonObject<DropObjectFactory> { // loot and gold on the ground
    DropObjectFactory() : ObjectFactory("DropObject") {}
};
struct ParticleSystemFactory : ObjectFactory, SingletonObject<ParticleSystemFactory> {
    ParticleSystemFactory() : ObjectFactory("Particle") {}
};
struct UIParticleSystemFactory : ObjectFactory, SingletonObject<UIParticleSystemFactory> { // effects inside screens
    UIParticleSystemFactory() : ObjectFactory("UIParticle") {}
};
struct CameraEffectFactory : ObjectFactory, SingletonObject<CameraEffectFactory> {
    CameraEffectFactory() : ObjectFactory("CameraEffect") {}
};
struct GuideFactory : ObjectFactory, SingletonObject<GuideFactory> { // arrows towards monsters
    GuideFactory() : ObjectFactory("Guide") {}
};
struct StageFactory : ObjectFactory, SingletonObject<StageFactory> { // on which screens show their models
    StageFactory() : ObjectFactory("Stage") {}
};
struct UiSceneFactory : ObjectFactory, SingletonObject<UiSceneFactory> { // behind screens
    UiSceneFactory() : ObjectFactory("uiscene") {}
};

// Remembers which textures it has asked the load queue to keep.
class TextureFactory : public SingletonObject<TextureFactory> {
public:
    // Exactly one answer, maybe inside the call; absent when there is no such texture.
    void GetMemoryTexture(const std::string& path, std::function<void(const engine::Ref<engine::Texture>&)> answer);
    void ClearAllMemory(); // whoever shows a texture keeps it

private:
    std::set<std::string> m_paths;
};

} // namespace game
