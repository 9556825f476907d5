/*
 * Loads a body's model, clips and weapon files in one batch, then makes the body, animates it and
 * puts the weapons on it. Load keeps the description in m_body, because PreloadCompleted and
 * Animate read it later, once the files have come. BodyStands runs after the weapons are taken and
 * before LoadAllComplete, so a derived class can add its part before completion is told.
 */
#include "game/world/previews/BodyLoading.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/body/CAnimator.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

using engine::Object;

void BodyLoading::Load(stBody body) {
    m_body = std::move(body);
    // Release is called here because Preload, which otherwise lets go of the last model, is not
    // reached.
    if (LoadHelp::IsNone(m_body.model)) {
        Release();
        MyLog::LogError("path is null.");
        return;
    }
    std::vector<std::string> files = HeldWeapons::PathsOf(m_body.weapon);
    files.insert(files.end(), {m_body.model, m_body.animator});
    Preload(files);
}

void BodyLoading::Release() {
    // The weapons go first, while the base class still holds the body that they were given to.
    m_weapons.Release();
    BaseRenderAvatar::Release();
}

void BodyLoading::PreloadCompleted() {
    Make(m_body.model, m_body.type, [this](Object& body) {
        body.SetName(m_body.name);
        // What others have left on it.
        if (auto* const controller = body.Get<engine::CharacterController>()) {
            controller->SetEnabled(true);
        }
        if (auto* const agent = body.Get<engine::NavigationAgent>()) {
            agent->SetEnabled(false);
        }
        Stand(body);
        // Animate also fails for a path of none, so a Monster without an animator path is hidden,
        // too; other types stay visible.
        if (!Animate(body) && m_body.type == eObjectType::Monster) {
            body.SetActive(false); // nobody stands there with his arms stretched out
        }
        m_weapons.Take(body, m_body.weapon);
        BodyStands(body);
        LoadAllComplete();
    });
}

bool BodyLoading::Animate(Object& body) const {
    if (LoadHelp::IsNone(m_body.animator)) {
        return false; // a stone that speaks is seen in the town
    }
    engine::Animator* const animator = TakeClips(body, File(m_body.animator), m_body.animator);
    if (animator) {
        animator->rootMotion = false;
        animator->speed = 1;
        animator->Play("idle");
    }
    return animator != nullptr;
}

} // namespace game
