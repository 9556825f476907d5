// All effects in the world: bound to bodies, on the ground, in flight. An effect is a row of the table
// (ParticleContent) at play; whoever has made it keeps its index, never the effect itself.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/core/Singleton.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/effects/particles/ParticleHit.hpp"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace game {

class CBindParticle;
class CParticle;
class EffectTarget;
struct ParticleContent;

// Who a chain of lightning has reached already, and how many links that took.
struct stLineInfo {
    int32_t count = 1;                                                    // this link's number
    std::shared_ptr<std::vector<engine::Ref<engine::Object>>> targetlist; // shared by all links; made by the first one
};

struct BindOptions {
    bool pushCongener = false; // once it is there, others of the same row on the same parent go
    bool ignorePause = false;
    bool ignoreActive = false;                          // shown even while effects are switched off
    std::function<void(engine::Object& effect)> loaded; // with its own object
};

class CParticleManager : public SingletonObject<CParticleManager> {
public:
    CParticleManager();
    ~CParticleManager();

    // --- making: each answers with the new effect's index, or 0 when the table has no such row ---

    // At the bone that the row names.
    uint32_t CreateBindEffect(uint32_t id, engine::Object& parent, const BindOptions& options = {});
    // A zero `toward` leaves it as it is.
    uint32_t CreateGroundEffect(uint32_t id, engine::Vector3 position, engine::Vector3 toward,
                                bool ignorePause = false);
    uint32_t CreateGroundEffect(uint32_t id, engine::Object& followed, bool ignorePause = false);

    // Projectiles; they start from `source`, and tell `hitInfo` what they reach.
    uint32_t CreateChaseParticle(uint32_t id, engine::Object& source, const CParticleHitInfo* hitInfo);
    // Towards a point; a zero one lets them fly straight ahead.
    uint32_t CreateNonChaselParticle(uint32_t id, engine::Object& source, engine::Vector3 destination,
                                     const CParticleHitInfo* hitInfo);
    uint32_t CreateNonChaseExplosionParticle(uint32_t id, engine::Object& source, engine::Vector3 destination,
                                             const CParticleHitInfo* hitInfo);

    // One link of a chain.
    uint32_t CreateLineParticle(uint32_t id, engine::Object& source, engine::Object& target, const stLineInfo& lineInfo,
                                const CParticleHitInfo* hitInfo, bool ignorePause = false);
    // `ready` gets its index when the hook is there.
    uint32_t CreateHookEffect(uint32_t id, engine::Object& thrower, std::function<void(uint32_t index)> ready);
    uint32_t CreateCameraEffect(uint32_t id);

    // On a body; nothing else is shown.
    uint32_t CreateChangeMaterial(uint32_t id, EffectTarget& npc);
    uint32_t CreateChangeColorMaterial(uint32_t id, EffectTarget& npc);

    // --- what there is ---

    static bool IsAvailableEffect(uint32_t id);   // for whoever checks a table
    CParticle* GetParticle(uint32_t index) const; // nullptr when it has gone

    // With the next update.
    void AddDestroyParticle(uint32_t index);
    void DestoryEffectOnNpcDead(const engine::Object& npcObject); // all that are bound to this model
    void DestroySameBindEffect(const CBindParticle& self);        // the others of its row on its parent

    void Update();          // once a frame
    void Pause(bool pause); // those that play now
    void Release();         // with their scene: everything that plays, and its files

private:
    template <class Kind, class... Arguments>
    uint32_t Create(uint32_t id, Arguments&&... arguments);
    template <class Kind>
    uint32_t CreateOnBody(uint32_t id, EffectTarget& npc);
    std::vector<CBindParticle*> BoundTo(const engine::Object& parent) const;

    engine::OrderedMap<uint32_t, std::unique_ptr<CParticle>> m_ParticleDict;
    std::vector<std::unique_ptr<CParticle>> m_CreateList;
    std::vector<uint32_t> m_DestroyList;
    std::vector<std::unique_ptr<CParticle>> m_released; // one of them may be at work still
    uint32_t m_nIndex = 0;                              // the last one; they are never used again
};

} // namespace game
