/*
 * Gets an object from one of three places: TextureFactory for textures, the pool of its kind when
 * IsMemoryFactory is set, or else the load queue, whose asset is copied. Whatever is an object
 * passes through InitObject, which places it, sets it up and calls back last. DestroyGameObject
 * ends the handle and sets m_bDeleted, which the waiting answers check, so one that comes late
 * changes nothing here.
 */
#include "game/core/objects/CObject.hpp"

#include "engine/render/Texture.hpp"
#include "engine/scene/Template.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/objects/Factories.hpp"

namespace game {

using engine::Object;
using engine::Ref;

namespace {

ObjectFactory* PoolOf(eObjectType type) {
    switch (type) {
    case eObjectType::Monster:
        return &NpcFactory::GetInst();
    case eObjectType::DropObject:
        return &DropObjectFactory::GetInst();
    case eObjectType::Weapon:
        return &WeaponFactory::GetInst();
    case eObjectType::Pet:
        return &PetFactory::GetInst();
    case eObjectType::Stage:
        return &StageFactory::GetInst();
    case eObjectType::Partner:
        return &PartnerFactory::GetInst();
    case eObjectType::Particle:
        return &ParticleSystemFactory::GetInst();
    case eObjectType::UIParticle:
        return &UIParticleSystemFactory::GetInst();
    case eObjectType::CameraEffect:
        return &CameraEffectFactory::GetInst();
    case eObjectType::UiScene:
        return &UiSceneFactory::GetInst();
    case eObjectType::Guide:
        return &GuideFactory::GetInst();
    case eObjectType::Relice:
        return &ReliceFactory::GetInst();
    // Without a pool, LoadObject answers with nullptr when IsMemoryFactory is set, and
    // DestroyGameObject with Memory leaves the object alone.
    case eObjectType::None:
    case eObjectType::Component:
    case eObjectType::Scene:
    case eObjectType::Texture:
        break;
    }
    return nullptr;
}

// A scene is there already; of everything else the game shows copies.
Object* MakeObject(eObjectType type, const Ref<engine::Referable>& asset) {
    if (type == eObjectType::Scene) {
        return asset.As<Object>().Get();
    }
    const Ref<engine::Template> source = asset.As<engine::Template>();
    return source ? &engine::Copy(source->Root()) : nullptr;
}

} // namespace

CObject::~CObject() {
    // A handle that was ended explicitly has given up its object already, so nothing is returned
    // twice.
    if (!m_bDeleted) {
        DestroyGameObject(eObjectDestroyType::Memory);
    }
}

// Whoever answers may find the handle ended, or gone.
void CObject::LoadObject() {
    const Ref<CObject> self = this;
    if (ObjectType == eObjectType::Texture) {
        TextureFactory::GetInst().GetMemoryTexture(m_path, [self](const Ref<engine::Texture>& texture) {
            if (self && !self->m_bDeleted) {
                self->m_pTexture2D = texture;
                self->m_bCreateObjCompleted = true;
                // Called from a copy, because DestroyGameObject clears CallBack and would destroy
                // the function while it runs.
                if (const ObjectCallback callback = self->CallBack) {
                    callback(nullptr);
                }
            }
        });
    } else if (!IsMemoryFactory) {
        const auto loaded = [self](const std::string&, const Ref<engine::Referable>& asset) {
            if (self && !self->m_bDeleted) {
                self->InitObject(MakeObject(self->ObjectType, asset));
            }
        };
        // The last argument keeps the asset in memory after the copy is made, so a later handle
        // for the same path finds it there. UnloadAll is what lets go of it from here.
        LoadHelp::LoadObject("", m_path, LoadPriority::Normal, loaded, false, true);
    } else if (ObjectFactory* const pool = PoolOf(ObjectType)) {
        LoadPooled(*pool);
    } else {
        InitObject(nullptr);
    }
}

void CObject::LoadPooled(ObjectFactory& pool) {
    pool.GetMemoryObj(m_path, [self = Ref<CObject>(this), &pool](Object* object, bool reused) {
        if (self && !self->m_bDeleted) {
            self->m_formMemory = reused;
            self->InitObject(object);
        } else if (object) {
            // The handle ended while the object was on its way. Without this the pool would go on
            // counting it as used, and nobody would be left to return it.
            pool.RemoveMemoryObj(*object);
        }
    });
}

void CObject::InitObject(Object* object) {
    // The callback may end the handle: it runs last, and from a copy.
    const ObjectCallback callback = CallBack;
    // m_bCreateObjCompleted stays false here, which is how IsLoadCompleted tells a failure.
    if (!object) {
        if (callback) {
            MyLog::Log("  m_pCallback null  : " + m_path);
            callback(nullptr);
        }
        return;
    }
    m_pObject = object;
    corePort.CleanTrails(*object);
    // A reused object still has the transform its last user gave it, so position, rotation and
    // scale are all set anew.
    object->GetTransform().SetPosition(BornPosition);
    object->GetTransform().SetRotation(BornRotation);
    object->GetTransform().SetLocalScale(engine::Vector3(1));
    if (!Name.empty()) {
        object->SetName(Name);
    }
    if (Layer != 0) {
        Common::SetObjectAlllayer(*object, Layer);
    }
    // The pool parks its objects inactive, so a reused one has to be switched on again. With
    // IsShow off the object is left as it came, not switched off.
    if (IsShow && ObjectType != eObjectType::UIParticle) {
        object->SetActive(true);
    }
    // Set before the callback, which may already ask IsLoadCompleted or end the handle.
    m_bCreateObjCompleted = true;
    if (callback) {
        callback(object);
    }
}

void CObject::DestroyGameObject(eObjectDestroyType type) {
    // The flag and the emptied members come first, because returning or destroying the object
    // below can run code that looks at this handle.
    m_bDeleted = true;
    CallBack = nullptr;
    m_pTexture2D = nullptr;
    const Ref<Object> object = std::exchange(m_pObject, nullptr);
    // Kept for UnloadAll below; from here on Path() is empty.
    const std::string path = std::exchange(m_path, {});
    if (type == eObjectDestroyType::Memory) {
        ObjectFactory* const pool = IsMemoryFactory ? PoolOf(ObjectType) : nullptr;
        if (object && pool) {
            pool->RemoveMemoryObj(*object);
        }
        return;
    }
    if (object) {
        // If the object came from a pool, its entry there is left without an object, and
        // TakeParked erases it at the next request.
        object->Destroy();
    }
    if (type == eObjectDestroyType::UnloadAll) {
        LoadHelp::RemoveObject(path, false);
    }
}

} // namespace game
