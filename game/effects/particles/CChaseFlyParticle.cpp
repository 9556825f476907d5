/*
 * Flies a shot after a target along a bow and can send it on to further ones. The skill sets the
 * state and the target; FlyOn then flies straight on and reports in CheckState, or calls Chase in
 * ChaseState. Chase steers and hands over to Arrive on a hit, which notes the target and reports
 * it. UpdatePopUpInfo gives the shot its next target, as often as the row allows.
 */
#include "game/effects/particles/CChaseFlyParticle.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/effects/EffectTarget.hpp"
#include "game/effects/EffectsPort.hpp"
#include "game/effects/particles/Actors.hpp"

#include <algorithm>

namespace game {

using engine::Object;
using engine::Transform;
using engine::Vector3;

namespace {

constexpr float Near = 0.5f; // metres, at which it hits

} // namespace

CChaseFlyParticle::CChaseFlyParticle(uint32_t index, const ParticleContent& row, Object& source,
                                     const CParticleHitInfo* hitInfo)
    : CFlyParticle(index, row, source, hitInfo, false), m_srcPosition(source.GetTransform().Position()) {}

// --- for the skill ---

void CChaseFlyParticle::SetChaseState(eChaseState state) {
    m_chaseState = state;
    RestartFlight();
}

void CChaseFlyParticle::SetDestinationTrans(Object& target) {
    m_dstTrans = &target;
    const auto* const body = target.GetBelow<engine::SkinnedRenderer>();
    // Aims half the height of the body above the target's position, or at the position itself when
    // there is no skinned body.
    m_offsetDesposition = {0, body ? body->GetBounds().extents.y : 0, 0};
}

bool CChaseFlyParticle::CheckPopUp() {
    // With a first argument of 3, the shot goes on at counts 1 and 2 and ends at 3.
    const bool again = m_count < engine::ToInt32(Argument(GetParticleInfo().FlyArgs, 0));
    if (!again) {
        Remove();
    }
    return again;
}

// Counts first, so the call that reaches the limit already ends the shot. Having no target or no
// object ends it too.
void CChaseFlyParticle::UpdatePopUpInfo(Object* target) {
    ++m_count;
    if (!target || !GetGameObj() || !CheckPopUp()) {
        Remove();
        return;
    }
    RestartFlight();
    // The new way is measured from here, so the bow opens fully again for the next target.
    m_srcPosition = GetGameObj()->GetTransform().Position();
    m_dstTrans = target;
}

bool CChaseFlyParticle::ContainNpc(const Object& npc) const {
    return std::ranges::any_of(m_dstTransList, [&](const engine::Ref<Object>& hit) { return hit.Get() == &npc; });
}

// --- its way ---

void CChaseFlyParticle::FlyOn(float seconds) {
    if (m_chaseState == eChaseState::CheckState) {
        Fly(GetGameObj()->GetTransform().Forward(), seconds);
        // Reported after each step, with 0 in place of an index because nobody has been hit.
        Report(0, eChaseState::CheckState);
    } else if (m_chaseState == eChaseState::ChaseState) {
        m_dstTrans ? Chase(seconds) : Remove();
    }
}

// The nearer it comes, the less it turns aside: so its way becomes a bow that ends at the target.
void CChaseFlyParticle::Chase(float seconds) {
    const Vector3 aim = m_dstTrans->GetTransform().Position() + m_offsetDesposition;
    Transform& place = GetGameObj()->GetTransform();
    const float whole = glm::distance(m_srcPosition, aim);
    // The share of the way still to go: 1 at the start, 0 at the aim. It is capped at 1 when the
    // target runs away, and a way without length counts as done.
    const float left = whole > 0 ? std::min(glm::distance(place.Position(), aim) / whole, 1.0f) : 0;
    const FloatList& orbit = GetParticleInfo().FlyOrbitList;
    place.LookAt(aim);
    // Turns aside from the straight line that LookAt has just set. With orbit values -40 and -20
    // it is 40 degrees sideways and 20 in pitch at the start, and 20 and 10 at half the way. A
    // positive second value gives no pitch, as that is clamped at 0.
    place.SetRotation(place.Rotation() * engine::FromEuler({std::clamp(-left * Argument(orbit, 1), 0.0f, 30.0f),
                                                            std::clamp(-left * Argument(orbit, 0), -45.0f, 45.0f), 0}));
    Fly(place.Forward(), seconds);
    const Vector3 rest = aim - place.Position();
    // At most 45 and 30 degrees aside, the heading still points towards the aim before the step
    // (the cosine is about 0.61), so a negative product means that the step went past it.
    if (glm::length(rest) <= Near || glm::dot(rest, place.Forward()) < 0) { // a fast one flies past within a frame
        Arrive();
    }
}

void CChaseFlyParticle::Arrive() {
    const engine::Ref<Object> target = m_dstTrans;
    // A target that is switched off gets no index, and the shot ends without a report.
    const std::optional<uint32_t> index = target->ActiveInScene() ? Actors::IndexOf(*target) : std::nullopt;
    const EffectTarget* const actor = index ? effectsPort.BattleScene.GetNpc(*index) : nullptr;
    // Only an actor known to be dead is passed over; an index for which the scene has nobody is
    // still reported.
    if (!m_hitResultInfo || !m_hitResultInfo->hitCallback || !index || (actor && actor->IsDead())) {
        Remove();
        return;
    }
    // Noted before the report, so ContainNpc already knows this target if it is asked during it.
    m_dstTransList.push_back(target);
    Report(*index, eChaseState::ChaseState);
}

} // namespace game
