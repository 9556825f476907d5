// One effect of the table at play: it waits for its delay, loads its object, shows it for its time and ends. Each kind
// has a class of its own, which says where the object goes and what it does there. CParticleManager makes and owns
// them; everybody else holds their index.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/SkillEnums.hpp"

#include <functional>
#include <memory>
#include <vector>

namespace engine {
class Animator;
class ClipPlayer;
class ParticleSystem;
} // namespace engine

namespace game {

class SpriteSheet;

enum class eParticleState {
    Wait = 0, // for its delay
    Create = 1,
    Update = 2, // its object is there
    WaitToDelete = 3,
};

class CParticle : public engine::Referable {
public:
    CParticle(uint32_t index, const ParticleContent& row, bool ignorePause = false);
    CParticle(const CParticle&) = delete;

    uint32_t GetParticleIndex() const { return m_uiParticleIndex; }
    const ParticleContent& GetParticleInfo() const { return m_pParticleInfo; }
    uint8_t ParticleType() const { return m_pParticleInfo.Sort; } // eParticleType
    eParticleState State() const { return m_state; }
    engine::Object* GetGameObj() const; // nullptr until it is loaded

    float Speed() const { return m_fSpeed; } // 1: as it was made. It also shortens the delay
    void SetSpeed(float speed) { m_fSpeed = speed; }
    void SetParticleEnabled(bool enabled); // hidden while it is not
    void SetDestoryHandle(std::function<void(uint32_t index)> handle) { m_destoryCallback = std::move(handle); }

    virtual void Update(); // once a frame
    virtual void Pause(bool pause);
    virtual void Remove(); // ends it, once; the manager lets it go with its next update
    virtual void Release(eObjectDestroyType type);

    // The switch for effects, for a setting that slow machines may want. Off, only those are shown that a fight cannot
    // do without: what flies, and a few more.
    static void SetParticleActive(bool open) { s_open = open; }
    static bool BOpen() { return s_open; }

protected:
    virtual bool Place(engine::Object&) { return true; } // before it is seen; false ends the effect
    virtual void Shown(engine::Object&) {}
    bool Playing() const { return m_state == eParticleState::Update && !m_bPause && GetGameObj(); }
    bool Paused() const { return m_bPause; }
    void End();             // at once, whatever Remove does first
    void TellOwner() const; // that he need not remember it any longer

    eParticleState m_state = eParticleState::Wait;
    float m_fLastTime; // seconds it is shown; below 0 for ever
    bool m_ignoreActive = false;

private:
    void Load();
    void LoadParticleCompleted(engine::Object* object);
    void Show(engine::Object& object) const;
    void SetPace() const;

    const ParticleContent& m_pParticleInfo;
    const uint32_t m_uiParticleIndex;
    const bool m_bIgonrePause;
    const bool m_isSpecial;
    bool m_bPause = false;
    bool m_bParticleEnabled = true;
    float m_fSpeed;
    double m_fStartTime;       // game time at which it began to wait
    double m_continueTime = 0; // for which it has been shown
    std::unique_ptr<CObject> m_ParticleObj;
    std::vector<engine::Ref<engine::ParticleSystem>> m_layers; // what moves in it
    std::vector<engine::Ref<engine::ClipPlayer>> m_anis;
    std::vector<engine::Ref<engine::Animator>> m_animators;
    std::vector<engine::Ref<SpriteSheet>> m_sheets;
    std::function<void(uint32_t index)> m_destoryCallback;

    static inline bool s_open = true;
};

} // namespace game
