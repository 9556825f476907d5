/*
 * Loads a relic together with the effects of the wanted state, then moves it from its first table
 * position to its final one while it grows from 0 to full size. InitRelics keeps the id and the
 * state, from which PlayEffects picks the effects once the relic stands and at each change of
 * state.
 */
#include "game/world/previews/RelicsLoading.hpp"

#include "engine/ui/Tween.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

namespace {

const ReliceContent* RowOf(int32_t reliceID) {
    return HolderManager::m_ReliceHolder.GetStaticInfo(reliceID);
}

// An unknown relic gives an empty list, so callers need no check of their own.
IntList EffectsOf(int32_t reliceID, bool active) {
    const ReliceContent* const row = RowOf(reliceID);
    return !row ? IntList() : active ? row->nActiveEffect : row->nUnActiveEffect;
}

} // namespace

void RelicsLoading::InitRelics(int32_t reliceID, bool active) {
    m_reliceID = reliceID;
    bActive = active;
    const ReliceContent* const relic = RowOf(reliceID);
    std::vector<std::string> files{relic ? relic->path : std::string()};
    // Only the effects of the state asked for are loaded ahead, not those that UpdataRelice may
    // switch to.
    for (const int32_t effect : EffectsOf(reliceID, active)) {
        if (const ParticleContent* const row = HolderManager::m_ParticleHolder.GetStaticInfo(effect)) {
            files.push_back(row->Path);
        }
    }
    Preload(files);
}

void RelicsLoading::PreloadCompleted() {
    const ReliceContent* const row = RowOf(m_reliceID);
    if (!row) {
        return;
    }
    Make(row->path, eObjectType::Relice,
         [this, from = row->OrigionPos, to = row->FinalPos, turned = row->Rotation](Object& relic) {
             constexpr float Seconds = 0.5f;
             m_fieldOfView = 40;
             Stand(relic);
             // Has to come before the tweens, which start from the place and the scale of 0 that
             // it leaves.
             Place(from, turned, 0);
             engine::TweenPosition::Begin(relic, Seconds, to);
             engine::TweenScale::Begin(relic, Seconds, Vector3(1));
             PlayEffects();
             LoadAllComplete();
         });
}

void RelicsLoading::UpdataRelice(bool active) {
    // Nothing restarts when the state is the same. Before the relic stands, only bActive changes,
    // and the load callback then plays by the new value.
    if (std::exchange(bActive, active) != active) {
        PlayEffects();
    }
}

void RelicsLoading::PlayEffects() {
    m_effects.Release();
    if (Model()) {
        m_effects.Play(*Model(), EffectsOf(m_reliceID, bActive));
    }
}

void RelicsLoading::PlayParticle(int32_t effectID) {
    if (Model()) {
        // The effects already playing are not released here, so this one joins them; the next
        // PlayEffects ends it with the rest.
        m_effects.Play(*Model(), {effectID});
    }
}

void RelicsLoading::Release() {
    // Effects go before the model that they were played on.
    m_effects.Release();
    BaseRenderAvatar::Release();
}

} // namespace game
