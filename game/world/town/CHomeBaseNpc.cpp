/*
 * Gives one of the town's people a body and alternates between idling and doing something to pass
 * the time. The constructor begins the loading and the first wait. When the wait is over, Update
 * plays the action, whose end calls Rest, and Rest idles and draws the next wait.
 */
#include "game/world/town/CHomeBaseNpc.hpp"

#include "engine/base/Random.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/tables/HolderManager.hpp"

namespace game {

namespace {

constexpr float Fade = DEFINE::ANIMATOR_FADE_TIME;

// Things can be touched, and are walked round, like people.
void GiveBody(engine::Object& thing) {
    if (const auto* const look = thing.GetBelow<engine::Renderer>()) {
        const engine::Vector3 extents = look->GetBounds().extents;
        auto& body = thing.Add<engine::CharacterController>();
        // Extents are half sizes. Extents of 0.5, 1 and 0.3 give a radius of 0.5, a height of 2
        // and a centre 1 above the origin, so the body stands on the ground.
        body.SetRadius(std::max(extents.x, extents.z));
        body.SetHeight(extents.y * 2);
        body.SetCentre({0, extents.y, 0});
    }
}

} // namespace

// The row is set before the loading begins, so the callback can read Size even if it runs at once.
CHomeBaseNpc::CHomeBaseNpc(const HomeNPCContent& row) : m_pNpcLoader(HolderManager::m_HomeNPCHolder.Keep(&row)) {
    m_body.Load({.model = row.ResPath,
                 .animator = row.AnimatorPath,
                 .name = engine::ToText(row.Key),
                 .position = row.Position,
                 .rotation = engine::FromEuler(row.Direction)},
                [this](engine::Object* model) {
                    if (model) {
                        LoadNpcCompleted(*model);
                    }
                });
    Rest();
}

void CHomeBaseNpc::LoadNpcCompleted(engine::Object& model) const {
    if (auto* const body = model.Get<engine::CharacterController>()) {
        body->SetEnabled(true);
    } else {
        // Measured before Size is applied below.
        GiveBody(model);
    }
    model.GetTransform().SetLocalScale(engine::Vector3(m_pNpcLoader->Size));
    Common::SetObjectAlllayer(model, DEFINE::HOMENPC_LAYER);
}

void CHomeBaseNpc::Update() {
    m_body.Update();
    CAnimator* const animator = m_body.Animator();
    // While the model is hidden the expired timer waits, and the action begins once it shows
    // again.
    if (animator && gameObject() && gameObject()->ActiveInScene() && m_animationTimer.IsExpired(false)) {
        // Only Rest sets the timer again, so the action is not begun anew in the next frame.
        m_animationTimer.Release();
        animator->PlayAction(
            GetActionName(eActionState::IdelInHome), 1, false, [this] { Rest(); }, Fade);
    }
}

void CHomeBaseNpc::Rest() {
    constexpr float Shortest = 5, Longest = 10; // seconds
    m_body.Play(eActionState::Idle, 1, Fade);
    m_animationTimer.SetTimer(engine::Random::Between(Shortest, Longest));
}

void CHomeBaseNpc::PlayAction(const std::string& name) {
    // Dropped when there is no animator yet.
    if (CAnimator* const animator = m_body.Animator()) {
        animator->PlayAction(
            name, 1, true, [this] { Rest(); }, Fade);
    }
}

} // namespace game
