/*
 * Gathers the renderers and materials below its object once, at the start, and then sets one queue
 * on the materials or switches the renderers on and off. A queue set before the start is just
 * remembered, and OnStart applies it. Renderers added later are not in the lists.
 */
#include "game/effects/particles/UIEffectRendererQueueManage.hpp"

#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

REGISTER_COMPONENT(UIEffectRendererQueueManage);

void UIEffectRendererQueueManage::OnStart() {
    for (engine::Renderer* const renderer : GetObject().GetAllBelow<engine::Renderer>()) {
        m_renderers.emplace_back(renderer);
        const std::vector<engine::Ref<engine::Material>>& own = renderer->GetMaterials();
        m_materials.insert(m_materials.end(), own.begin(), own.end());
    }
    if (m_materials.empty()) {
        SetEnabled(false);
        return;
    }
    SetRendererQueue(m_rendererQueue);
}

void UIEffectRendererQueueManage::SetRendererQueue(int32_t queue) {
    m_rendererQueue = queue;
    for (const engine::Ref<engine::Material>& material : m_materials) {
        // A missing material is reported and does not keep the others from their queue.
        if (material) {
            material->SetQueue(queue);
        } else {
            MyLog::LogError("UIEffectRendererQueueManage material is null:" + GetObject().Name());
        }
    }
}

bool UIEffectRendererQueueManage::SetRendererVisable(bool visable) {
    for (const engine::Ref<engine::Renderer>& renderer : m_renderers) {
        // A renderer may have gone since the start.
        if (renderer) {
            renderer->SetEnabled(visable);
        }
    }
    // Before OnStart the list is empty, so the answer is false.
    return !m_renderers.empty();
}

void UIEffectRendererQueueManage::Describe(engine::Fields& fields) {
    fields.Add("queue", &UIEffectRendererQueueManage::m_rendererQueue);
    fields.Add("forward", &UIEffectRendererQueueManage::m_forward);
}

} // namespace game
