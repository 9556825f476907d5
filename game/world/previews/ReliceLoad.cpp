/*
 * Loads one relic, hangs it on the BP_Step bone of a hero and binds its effects to it.
 * ReloadRelice drops the last relic first, and Carry runs from the callback once the new one has
 * come. The relic is owned through m_pReliceObj, but the effects are known only by their numbers,
 * so Release has to give back both.
 */
#include "game/world/previews/ReliceLoad.hpp"

#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/world/previews/RelicsSpinWithMouse.hpp"

namespace game {

using engine::Object;

void ReliceLoad::ReloadRelice(int32_t reliceID, Object& hero) {
    // Comes before the lookup, so an id without a row takes the relic away.
    Release();
    const ReliceContent* const row = HolderManager::m_ReliceHolder.GetStaticInfo(reliceID);
    if (!row) {
        return;
    }
    // Chosen when the relic is asked for: if IsAllFull changes later, the effects stay as they are
    // until the next ReloadRelice.
    const std::vector<int32_t>& effects =
        ReliceManager::GetInst().IsAllFull() ? row->nActiveEffect : row->nUnActiveEffect;
    m_pReliceObj = std::make_unique<CObject>(row->path);
    m_pReliceObj->ObjectType = eObjectType::Relice;
    m_pReliceObj->IsMemoryFactory = true;
    m_pReliceObj->Layer = hero.Layer();
    // The hero is held by a Ref and checked again, because he may be gone by the time the relic
    // comes.
    m_pReliceObj->CallBack = [this, hero = engine::Ref<Object>(&hero), effects](Object* relic) {
        if (relic && hero) {
            Carry(*relic, *hero, effects);
        }
    };
    m_pReliceObj->LoadObject();
}

void ReliceLoad::Carry(Object& relic, Object& hero, const std::vector<int32_t>& effects) {
    constexpr engine::Vector3 BesideShoulder{-0.6f, 1.68f, 0};
    constexpr float Size = 0.7f;
    relic.SetParent(Common::GetBone(hero, "BP_Step"), Object::Keep::LocalPose);
    relic.GetTransform().SetLocalPosition(BesideShoulder);
    relic.GetTransform().SetLocalRotation(engine::NoRotation);
    relic.GetTransform().SetLocalScale(engine::Vector3(Size));
    // GetOrAdd keeps it at one spinning component when the relic already has one.
    relic.GetOrAdd<RelicsSpinWithMouse>().time = 5;
    for (const int32_t effect : effects) {
        // An effect that comes later is put on the layer that the relic has now, so that cameras
        // which draw the one draw the other.
        const auto onItsLayer = [layer = relic.Layer()](Object& shown) { Common::SetObjectAlllayer(shown, layer); };
        m_effects.push_back(CParticleManager::GetInst().CreateBindEffect(static_cast<uint32_t>(effect), relic,
                                                                         {.ignoreActive = true, .loaded = onItsLayer}));
    }
}

void ReliceLoad::Release() {
    // The list is emptied before the loop, so each number is handed back once, even when the
    // destructor calls Release again.
    for (const uint32_t effect : std::exchange(m_effects, {})) {
        CParticleManager::GetInst().AddDestroyParticle(effect);
    }
    m_pReliceObj = nullptr;
}

} // namespace game
