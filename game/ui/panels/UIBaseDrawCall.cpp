/*
 * Gives the materials of particle effects a render queue next to that of the widget they belong
 * to. The base class finds the widget on enabling and hooks SetRenderQueue to it; FollowWidget
 * works out the queue. A single effect writes it to the materials below its object, while a group
 * hands it to its parts, which join and leave the group as they are enabled and disabled.
 */
#include "game/ui/panels/UIBaseDrawCall.hpp"

#include "engine/base/Log.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Widget.hpp"

namespace game {

REGISTER_COMPONENT(UIParticleRenderQuquq);
REGISTER_COMPONENT(UIParticleRenderQuquqMulit);
REGISTER_COMPONENT(UIParticleRenderQuquqMulitDepth);

// --- following a widget ---

void UIBaseDrawCall::OnEnable() {
    m_widget = GetObject().GetAbove<engine::Widget>();
    if (m_widget) {
        m_widget->AddQueueHook(*this, [this] { SetRenderQueue(); });
    }
}

void UIBaseDrawCall::OnDisable() {
    if (m_widget) {
        // The hook holds this, so it is taken off before the widget is forgotten.
        m_widget->RemoveQueueHook(*this);
    }
    m_widget = nullptr;
}

bool UIBaseDrawCall::FollowWidget() {
    // Having no widget counts as queue 0 too, so m_widget is set whenever the code gets past the
    // check. m_renderQueue then keeps its last value.
    const int queue = m_widget ? m_widget->RenderQueue() : 0;
    if (queue == 0) {
        return false;
    }
    // With the widget at queue 3010 and depth 5, a Depth of 6 gives 3011, and 5 or less gives
    // 3009.
    m_renderQueue = Depth > m_widget->Depth() ? queue + 1 : queue - 1;
    return true;
}

// --- one effect ---

void UIParticleRenderQuquq::OnEnable() {
    // Collected anew each time, since the objects below may have changed while this was disabled.
    m_renderers.clear();
    m_materials.clear();
    for (engine::Renderer* const renderer : GetObject().GetAllBelow<engine::Renderer>()) {
        m_renderers.emplace_back(renderer);
        for (const engine::Ref<engine::Material>& material : renderer->GetMaterials()) {
            m_materials.push_back(material);
        }
    }
    if (m_renderers.empty()) {
        engine::Log::Info("GetRenderersAndMaterials m_renderers.Length <= 0");
        // Leaves before the base class looks for a widget, so an effect with nothing to draw sets
        // no hook.
        SetEnabled(false);
        return;
    }
    UIBaseDrawCall::OnEnable();
}

void UIParticleRenderQuquq::OnDisable() {
    UIBaseDrawCall::OnDisable();
    // The renderers stay listed, so SetRendererVisable can still reach them.
    m_materials.clear();
}

void UIParticleRenderQuquq::SetRenderQueue() {
    if (FollowWidget()) {
        for (const engine::Ref<engine::Material>& material : m_materials) {
            if (material) {
                material->SetQueue(GetRenderQueue());
            }
        }
    }
}

bool UIParticleRenderQuquq::SetRendererVisable(bool visable) {
    for (const engine::Ref<engine::Renderer>& renderer : m_renderers) {
        if (renderer) {
            renderer->SetEnabled(visable);
        }
    }
    return !m_renderers.empty();
}

void UIParticleRenderQuquq::Describe(engine::Fields& fields) {
    fields.Add("depth", &UIParticleRenderQuquq::Depth);
}

// --- an effect of several parts ---

void UIParticleRenderQuquqMulit::SetRenderQueue() {
    FollowWidget();
    for (const engine::Ref<UIParticleRenderQuquqMulitDepth>& part : m_uis) {
        if (part) {
            // Parts are placed relative to the group: at queue 3011 a part with Depth 2 gets 3013.
            part->ResetRendererQueue(GetRenderQueue() + part->Depth);
        }
    }
}

void UIParticleRenderQuquqMulit::Describe(engine::Fields& fields) {
    fields.Add("depth", &UIParticleRenderQuquqMulit::Depth);
}

void UIParticleRenderQuquqMulitDepth::OnEnable() {
    auto* const renderer = GetObject().Get<engine::Renderer>();
    m_material = renderer ? renderer->GetMaterial() : nullptr;
    m_group = GetObject().GetAbove<UIParticleRenderQuquqMulit>();
    if (m_group) {
        // The group must be at hand when the part is enabled; a part without one keeps its
        // material's queue.
        m_group->m_uis.emplace_back(this);
    }
}

void UIParticleRenderQuquqMulitDepth::OnDisable() {
    if (m_group) {
        // Without this the part would be listed twice after it is enabled again.
        std::erase(m_group->m_uis, engine::Ref(this));
    }
    m_group = nullptr;
    m_material = nullptr;
}

void UIParticleRenderQuquqMulitDepth::ResetRendererQueue(int queue) {
    if (m_material) {
        m_material->SetQueue(queue);
    }
}

void UIParticleRenderQuquqMulitDepth::Describe(engine::Fields& fields) {
    fields.Add("depth", &UIParticleRenderQuquqMulitDepth::Depth);
}

} // namespace game
