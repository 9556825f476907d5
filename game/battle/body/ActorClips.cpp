/*
 * Plays an actor's clips through an animator that arrives later than the body. LoadAcnimatorCtrl
 * fetches the clips, puts them on the model and creates the CAnimator. Until then, and again after
 * Release, the playing calls quietly do nothing, so callers need not ask first. Root motion is the
 * exception: it is set on the model's own animator and needs only the body.
 */
#include "game/battle/body/ActorClips.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/CAnimator.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"

#include <map>

namespace game {

// Several states share a clip, such as Run and Assault. States without an entry, Attack and Skill
// among them, get an empty name. Both strings are static, so the reference stays valid.
const std::string& GetActionName(eActionState state) {
    using enum eActionState;
    static const std::map<eActionState, std::string> names = {
        {None, "null"},          {Idle, "idle"},       {Turning, "idle"},      {SmoothMove, "run"},
        {Walk, "walk"},          {Run, "run"},         {Assault, "run"},       {Roll, "miss"},
        {Stun, "yun"},           {Behit, "hit"},       {Down, "down"},         {BeatFly, "fly"},
        {Dead, "die"},           {BossRamble, "walk"}, {BossSneer, "provoke"}, {BossWeakness, "yun"},
        {IdelInHome, "xiuxian"}, {RunInHome, "run"},
    };
    static const std::string none;
    const auto found = names.find(state);
    return found == names.end() ? none : found->second;
}

ActorClips::ActorClips(CBaseNpc& npc) : m_npc(npc) {}
ActorClips::~ActorClips() = default;

void ActorClips::LoadAcnimatorCtrl(const std::string& path) {
    LoadHelp::LoadObject(
        "", path, LoadPriority::Normal,
        [npc = engine::Ref<CBaseNpc>(&m_npc), path](const std::string&, const auto& asset) {
            // The actor or its model may have gone while the clips were loading; the path ends
            // here then, without an animator.
            engine::Object* const model = npc ? npc->Body().Model() : nullptr;
            if (engine::Animator* const animator = model ? TakeClips(*model, asset, path) : nullptr) {
                npc->Clips().m_pAnimator = std::make_unique<CAnimator>(animator);
                // Called after m_pAnimator is set, so that the actor can already use its clips
                // there.
                npc->BuildAnimator();
            }
        },
        false, true);
}

void ActorClips::Update() {
    if (m_pAnimator) {
        m_pAnimator->Update();
    }
}

void ActorClips::Release() {
    m_pAnimator = nullptr;
}

void ActorClips::PlayAction(eActionState state, float speed, bool repeat, float fade) {
    PlayAction(GetActionName(state), speed, repeat, {}, fade);
}

// Without an animator the finished callback is dropped and not called, so nothing may depend on it
// before the clips are there.
void ActorClips::PlayAction(const std::string& name, float speed, bool repeat, std::function<void()> finished,
                            float fade) {
    if (m_pAnimator) {
        m_pAnimator->PlayAction(name, speed, repeat, std::move(finished), fade);
    }
}

void ActorClips::SetAnimationSpeed(float speed) {
    if (m_pAnimator) {
        m_pAnimator->SetSpeed(speed);
    }
}

float ActorClips::PlayActionTime() const {
    // -1 means that there is no animator, which sets it apart from a time of 0.
    return m_pAnimator ? m_pAnimator->ActionTime() : -1;
}

void ActorClips::SetApplyAnimator(bool on) {
    if (m_pAnimator) {
        m_pAnimator->SetEnabled(on);
    }
}

void ActorClips::SetApplyRootMotion(bool on) {
    engine::Object* const model = m_npc.Body().Model();
    if (!model) {
        MyLog::LogError(engine::Concat(" ApplyRootMotion Error ! Npc Index : ", m_npc.Index(), " transform is null. "));
        return;
    }
    if (auto* const animator = model->Get<engine::Animator>()) {
        // A hold on moving wins over the request: asked for while held, the animator gets false.
        animator->rootMotion = on && !m_npc.Holds().Forbid(&Hold::moving);
    }
    // Keeps what was asked for, not what the animator got, so the two can differ during a hold.
    m_bApplyRootMotion = on;
}

} // namespace game
