// Draws everything below its object in one queue of its own, for effects that lie over whole screens.
#pragma once

#include "engine/render/Material.hpp"
#include "engine/scene/ComponentKind.hpp"

#include <vector>

namespace engine {
class Renderer;
}

namespace game {

class UIEffectRendererQueueManage final : public engine::Component {
public:
    int32_t RendererQueue() const { return m_rendererQueue; }
    void SetRendererQueue(int32_t queue);
    bool Forward() const { return m_forward; }
    // For a screen that hides its effect for a while: false when there is nothing to show.
    bool SetRendererVisable(bool visable);

    void OnStart() override;
    static void Describe(engine::Fields& fields);

private:
    int32_t m_rendererQueue = 3000;
    bool m_forward = true;
    std::vector<engine::Ref<engine::Renderer>> m_renderers; // from its start on
    std::vector<engine::Ref<engine::Material>> m_materials;
};

} // namespace game
