/*
 * Loads the model of a relic, hangs it beside a hero and starts its effects. ReloadRelice only
 * orders the model; Carry and the effects follow in the callback, once there is an object to work
 * on.
 */
#include "game/effects/relics/ReliceLoad.hpp"

#include "engine/render/Renderer.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/effects/relics/RelicsSpinWithMouse.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

void ReliceLoad::ReloadRelice(int32_t reliceID, Object& hero) {
    // Comes before the lookup, so an id without a row still takes the last relic away.
    Release();
    const ReliceContent* const row = HolderManager::m_ReliceHolder.GetStaticInfo(reliceID);
    if (!row) {
        return;
    }
    const IntList& effects = ReliceManager::GetInst().IsAllFull() ? row->nActiveEffect : row->nUnActiveEffect;
    m_pReliceObj = std::make_unique<CObject>(row->path);
    m_pReliceObj->ObjectType = eObjectType::Relice;
    m_pReliceObj->IsMemoryFactory = true;
    m_pReliceObj->Layer = hero.Layer();
    // The hero is held by a Ref and tested again, as he may be gone when the model arrives. The
    // effects are copied into the callback, which outlasts this call.
    m_pReliceObj->CallBack = [this, hero = engine::Ref<Object>(&hero), effects](Object* relic) { // ends with the object
        if (relic && hero) {
            Carry(*relic, *hero);
            m_effects.Play(*relic, effects);
        }
    };
    m_pReliceObj->LoadObject();
}

void ReliceLoad::Carry(Object& relic, Object& hero) {
    constexpr Vector3 BesideShoulder{-0.6f, 1.68f, 0};
    constexpr float Height = 0.7f; // metres, however large it is on its own screen
    const auto* const shape = relic.GetBelow<engine::Renderer>();
    // Extents are half the size: a model 1.4 high has 0.7 and is scaled by 0.7 / 1.4 = 0.5. The
    // lower bound of 0.1 keeps a flat model from growing beyond 7 times.
    const float size = shape ? Height / std::max(2 * shape->GetBounds().extents.y, 0.1f) : 1;
    relic.SetParent(Common::GetBone(hero, "BP_Step"), Object::Keep::LocalPose);
    relic.GetTransform().SetLocalPosition(BesideShoulder);
    relic.GetTransform().SetLocalRotation(engine::NoRotation);
    relic.GetTransform().SetLocalScale(Vector3(size));
    relic.GetOrAdd<RelicsSpinWithMouse>().time = 5;
}

void ReliceLoad::Release() {
    // The effects are bound to the relic, so they are given back before it goes.
    m_effects.Release();
    m_pReliceObj = nullptr;
}

} // namespace game
