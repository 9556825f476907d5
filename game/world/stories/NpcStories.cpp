/*
 * Lets somebody of the town play a clip, rise or carry an effect. The steps look him up by number
 * whenever they need him and keep no pointer, so he may come or go while they run.
 */
#include "game/world/stories/NpcStories.hpp"

#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/world/town/CHomeNpc.hpp"

namespace game {

CHomeBaseNpc* NpcStory::Npc() const {
    return CHomeNpc::GetInst().GetNpcTrans(Number(0));
}

engine::Object* NpcStory::NpcObject() const {
    const CHomeBaseNpc* const npc = Npc();
    return npc ? npc->gameObject() : nullptr;
}

// --- a clip ---

void NpcAnimationStory::Enter() {
    Play(Argument(1));
}

void NpcAnimationStory::Leave() {
    if (Number(2) == 1) {
        Play("idle");
    }
}

void NpcAnimationStory::Play(const std::string& action) const {
    constexpr float Fade = 0.05f;
    CHomeBaseNpc* const npc = Npc();
    if (CAnimator* const animator = npc ? npc->npcAnimator() : nullptr) {
        animator->PlayAction(action, 1, false, {}, Fade);
    }
}

// --- rising ---

void NpcMoveStory::ForUpdate() {
    engine::Object* const npc = NpcObject();
    if (!npc) {
        return;
    }
    const float step = engine::ParseFloat(Argument(1)).value_or(0) * engine::Clock::Delta();
    npc->GetTransform().SetPosition(npc->GetTransform().Position() + engine::Up * step);
    m_risen += step;
    // Rising 0.5 metres a second to a PointDirect.y of 1 takes 2 seconds, and the last frame may
    // go a little beyond it. While he is not there, m_risen stands still.
    if (m_risen >= Row().PointDirect.y) {
        End();
    }
}

// --- an effect ---

void NpcParticleStory::Enter() {
    if (engine::Object* const npc = NpcObject()) {
        m_particleIndex = CParticleManager::GetInst().CreateBindEffect(static_cast<uint32_t>(Number(1)), *npc);
    }
}

void NpcParticleStory::Leave() {
    // The index becomes 0 as it is handed over, so a Reset after Leave does not hand over the same
    // effect twice.
    CParticleManager::GetInst().AddDestroyParticle(std::exchange(m_particleIndex, 0));
}

void NpcParticleStory::Reset() {
    NpcStory::Reset();
    // The base class does not call Leave on Reset, and the effect would stay after a story that is
    // broken off.
    Leave();
}

} // namespace game
