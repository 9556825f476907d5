/*
 * Runs the life of a component: waking once, starting and stopping, and its end. UpdateRunning
 * compares what should be with m_running and calls the hooks for the difference. Destroy leaves
 * the end to SceneWork, while DestroyNow stops the component, calls its last hook and takes it out
 * of its object.
 */
#include "engine/scene/Component.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/scene/SceneWork.hpp"

namespace engine {

Transform& Component::GetTransform() const {
    return m_object->GetTransform();
}

void Component::SetEnabled(bool enabled) {
    m_enabled = enabled;
    UpdateRunning();
}

void Component::UpdateRunning() {
    const bool activeObject = m_object && m_object->ActiveInScene() && !m_dead;
    if (activeObject && !m_woken) {
        // Set before the hook, so that a hook that leads back here does not wake it twice.
        m_woken = true;
        Guarded([&] { OnWake(); });
    }
    // OnWake may have changed everything: ask again.
    const bool running = m_enabled && !m_dead && m_object && m_object->ActiveInScene();
    if (running == m_running) {
        return;
    }
    m_running = running;
    SceneWork::RunningChanged(*this);
    Guarded([&] { running ? OnEnable() : OnDisable(); });
}

void Component::Destroy() {
    SceneWork::DestroyLater(*this);
}

void Component::DestroyNow() {
    if (m_dead) {
        return;
    }
    // Set first, so that UpdateRunning can only stop it and a second call returns at once.
    m_dead = true;
    UpdateRunning();
    if (std::exchange(m_woken, false)) { // the hook may destroy what is above
        Guarded([&] { OnDestroyed(); });
    }
    Expire();
    auto& components = m_object->m_components;
    for (size_t i = 0; i < components.size(); ++i) {
        if (components[i].get() == this) {
            // Taken out before the erase, which would otherwise delete this component while its
            // own method runs.
            std::unique_ptr<Component> self = std::move(components[i]);
            components.erase(components.begin() + static_cast<ptrdiff_t>(i));
            SceneWork::Bury(std::move(self));
            return;
        }
    }
}

void Component::Repeat(std::function<std::optional<float>()> function) {
    SceneWork::AddRepeat(*this, std::move(function));
}

} // namespace engine
