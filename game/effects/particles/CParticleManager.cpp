/*
 * Makes effects, hands out their indexes and runs them once a frame. Most new ones wait in
 * m_CreateList until the next Update moves them into m_ParticleDict; those that work on a body go
 * there at once. Ending is put off in the same way: AddDestroyParticle only notes the index, and
 * Update releases the effect later. Released effects stay in m_released until the following
 * Update, so that one which brings about its own end is not deleted under its own feet.
 */
#include "game/effects/particles/CParticleManager.hpp"

#include "game/effects/particles/CBindParticle.hpp"
#include "game/effects/particles/CCameraParticle.hpp"
#include "game/effects/particles/CChangeColorParticle.hpp"
#include "game/effects/particles/CChangeMaterialParticle.hpp"
#include "game/effects/particles/CChaseFlyParticle.hpp"
#include "game/effects/particles/CGroundParticle.hpp"
#include "game/effects/particles/CHookParticle.hpp"
#include "game/effects/particles/CLineParticle.hpp"
#include "game/effects/particles/CNonChaseExplosionParticle.hpp"
#include "game/effects/particles/CNonChaseFlyParticle.hpp"
#include "game/tables/HolderManager.hpp"

#include <algorithm>

namespace game {

using engine::Object;
using engine::Vector3;

namespace {

const ParticleContent* RowOf(uint32_t id) { // a missing one is logged
    return HolderManager::m_ParticleHolder.GetStaticInfo(static_cast<int32_t>(id));
}

} // namespace

CParticleManager::CParticleManager() = default;
CParticleManager::~CParticleManager() = default;

// --- making ---

template <class Kind, class... Arguments>
uint32_t CParticleManager::Create(uint32_t id, Arguments&&... arguments) {
    // Looked up first, so that an unknown row uses up no index.
    const ParticleContent* const row = RowOf(id);
    if (!row) {
        return 0;
    }
    // Counted up before use: the first effect gets 1, and 0 stays free to mean that there is none.
    const uint32_t index = ++m_nIndex;
    // Not into the dictionary, which Update may be going through at this moment. The effect gets
    // its first Update in the same call that moves it there.
    m_CreateList.push_back(std::make_unique<Kind>(index, *row, std::forward<Arguments>(arguments)...));
    return index;
}

// It works on the body from this moment on.
template <class Kind>
uint32_t CParticleManager::CreateOnBody(uint32_t id, EffectTarget& npc) {
    const ParticleContent* const row = RowOf(id);
    if (!row) {
        return 0;
    }
    const uint32_t index = ++m_nIndex;
    // The effect is built before it is added. If it ends itself while it is being built, its index
    // waits in m_DestroyList, and by the next Update the dictionary knows it.
    m_ParticleDict.Add(index, std::make_unique<Kind>(index, *row, npc));
    return index;
}

uint32_t CParticleManager::CreateBindEffect(uint32_t id, Object& parent, const BindOptions& options) {
    return Create<CBindParticle>(id, parent, options);
}

uint32_t CParticleManager::CreateGroundEffect(uint32_t id, Vector3 position, Vector3 toward, bool ignorePause) {
    return Create<CGroundParticle>(id, position, toward, ignorePause);
}

uint32_t CParticleManager::CreateGroundEffect(uint32_t id, Object& followed, bool ignorePause) {
    return Create<CGroundParticle>(id, followed, ignorePause);
}

uint32_t CParticleManager::CreateChaseParticle(uint32_t id, Object& source, const CParticleHitInfo* hitInfo) {
    return Create<CChaseFlyParticle>(id, source, hitInfo);
}

uint32_t CParticleManager::CreateNonChaselParticle(uint32_t id, Object& source, Vector3 destination,
                                                   const CParticleHitInfo* hitInfo) {
    return Create<CNonChaseFlyParticle>(id, source, destination, hitInfo);
}

uint32_t CParticleManager::CreateNonChaseExplosionParticle(uint32_t id, Object& source, Vector3 destination,
                                                           const CParticleHitInfo* hitInfo) {
    return Create<CNonChaseExplosionParticle>(id, source, destination, hitInfo);
}

uint32_t CParticleManager::CreateLineParticle(uint32_t id, Object& source, Object& target, const stLineInfo& lineInfo,
                                              const CParticleHitInfo* hitInfo, bool ignorePause) {
    return Create<CLineParticle>(id, source, target, lineInfo, hitInfo, ignorePause);
}

uint32_t CParticleManager::CreateHookEffect(uint32_t id, Object& thrower, std::function<void(uint32_t index)> ready) {
    return Create<CHookParticle>(id, thrower, std::move(ready));
}

uint32_t CParticleManager::CreateCameraEffect(uint32_t id) {
    return Create<CCameraParticle>(id);
}

uint32_t CParticleManager::CreateChangeMaterial(uint32_t id, EffectTarget& npc) {
    return CreateOnBody<CChangeMaterialParticle>(id, npc);
}

uint32_t CParticleManager::CreateChangeColorMaterial(uint32_t id, EffectTarget& npc) {
    return CreateOnBody<CChangeColorParticle>(id, npc);
}

// --- what there is ---

bool CParticleManager::IsAvailableEffect(uint32_t id) {
    return RowOf(id) != nullptr;
}

// Both places are searched, so an index works from the moment it is handed out, even before the
// first Update.
CParticle* CParticleManager::GetParticle(uint32_t index) const {
    if (const auto* const playing = m_ParticleDict.Find(index)) {
        return playing->get();
    }
    const auto waiting = std::ranges::find(m_CreateList, index, &CParticle::GetParticleIndex);
    return waiting == m_CreateList.end() ? nullptr : waiting->get();
}

// Looks only at the dictionary: an effect made since the last Update is not found yet. The
// pointers are for use at once, as the manager still owns the effects.
std::vector<CBindParticle*> CParticleManager::BoundTo(const Object& parent) const {
    std::vector<CBindParticle*> bound;
    for (const auto& [index, effect] : m_ParticleDict) {
        auto* const candidate = dynamic_cast<CBindParticle*>(effect.get());
        if (candidate && candidate->Parent() == &parent) {
            bound.push_back(candidate);
        }
    }
    return bound;
}

void CParticleManager::AddDestroyParticle(uint32_t index) {
    // Each index is noted once, though both the effect itself and others may ask for its end in
    // the same frame.
    if (std::ranges::find(m_DestroyList, index) == m_DestroyList.end()) {
        m_DestroyList.push_back(index);
    }
}

void CParticleManager::DestoryEffectOnNpcDead(const Object& npcObject) {
    // They are only queued here, so the dictionary does not change and the effects stay until the
    // next Update.
    for (const CBindParticle* const effect : BoundTo(npcObject)) {
        AddDestroyParticle(effect->GetParticleIndex());
    }
}

void CParticleManager::DestroySameBindEffect(const CBindParticle& self) {
    if (!self.Parent()) {
        return;
    }
    for (const CBindParticle* const other : BoundTo(*self.Parent())) {
        // Each effect keeps a reference to its row in the table, so equal addresses mean the same
        // row.
        const bool same = &other->GetParticleInfo() == &self.GetParticleInfo();
        // Those that still wait or load are spared, as they have nothing to show yet.
        if (other != &self && same && other->State() >= eParticleState::Update) {
            AddDestroyParticle(other->GetParticleIndex());
        }
    }
}

// --- a frame ---

void CParticleManager::Update() {
    // What was released before this call is deleted only here, when no effect's Update should be
    // running any more.
    m_released.clear();
    // New effects move in before the list of endings is worked off, so one that was made and ended
    // between two updates is found there and released without ever being updated.
    for (std::unique_ptr<CParticle>& effect : std::exchange(m_CreateList, {})) {
        const uint32_t index = effect->GetParticleIndex();
        m_ParticleDict.Add(index, std::move(effect));
    }
    // The list is emptied first: an index added during a Release waits for the next frame. One
    // that has gone already finds nothing, and as indexes are not used again it cannot hit a newer
    // effect.
    for (const uint32_t index : std::exchange(m_DestroyList, {})) {
        if (std::unique_ptr<CParticle>* const effect = m_ParticleDict.Find(index)) {
            (*effect)->Release(eObjectDestroyType::Memory);
            m_released.push_back(std::move(*effect));
            m_ParticleDict.Remove(index);
        }
    }
    for (const uint32_t index : m_ParticleDict.Keys()) { // a hit may make new ones, or end the scene
        // Looked up anew for each key, because Release, called from an earlier effect's Update,
        // may have emptied the dictionary meanwhile.
        if (const std::unique_ptr<CParticle>* const effect = m_ParticleDict.Find(index)) {
            (*effect)->Update();
        }
    }
}

void CParticleManager::Pause(bool pause) {
    for (const auto& [index, effect] : m_ParticleDict) {
        effect->Pause(pause);
    }
    for (const auto& effect : m_CreateList) { // an arrow that has just left the bow would fly on
        effect->Pause(pause);
    }
}

void CParticleManager::Release() {
    for (auto& [index, effect] : m_ParticleDict) {
        effect->Release(eObjectDestroyType::UnloadAll);
        // Kept and not deleted, since the call may come from the Update of one of these effects,
        // which still has to return.
        m_released.push_back(std::move(effect));
    }
    m_ParticleDict.Clear();
}

} // namespace game
