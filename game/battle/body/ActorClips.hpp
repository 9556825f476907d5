// The clips that an actor's body plays.
#pragma once

#include "game/battle/BattleEnums.hpp"

#include <functional>
#include <memory>
#include <string>

namespace game {

class CAnimator;
class CBaseNpc;

// The clip that belongs to a state by itself; empty where its action tells.
const std::string& GetActionName(eActionState state);

class ActorClips {
public:
    explicit ActorClips(CBaseNpc& npc);
    ~ActorClips();

    void LoadAcnimatorCtrl(const std::string& path); // asks for them, and tells the actor when they are there
    bool Have() const { return m_pAnimator != nullptr; }
    void Update(); // once a frame
    void Release();

    void PlayAction(eActionState state, float speed, bool repeat, float fade);
    void PlayAction(const std::string& name, float speed, bool repeat, std::function<void()> finished, float fade);
    void SetAnimationSpeed(float speed);
    float PlayActionTime() const;   // -1 until the clip has begun
    void SetApplyAnimator(bool on); // else it keeps its pose; its holds decide

    bool ApplyRootMotion() const { return m_bApplyRootMotion; } // they carry the body along
    void SetApplyRootMotion(bool on);

private:
    CBaseNpc& m_npc;
    std::unique_ptr<CAnimator> m_pAnimator;
    bool m_bApplyRootMotion = false;
};

} // namespace game
