// Particle effects inside a screen: they are drawn just over or just under one of its widgets. Put the component on the
// effect, below the widget.
#pragma once

#include "engine/scene/Component.hpp"

#include <vector>

namespace engine {
class Fields;
class Material;
class Renderer;
class Widget;
} // namespace engine

namespace game {

class UIBaseDrawCall : public engine::Component {
public:
    int Depth = 0; // over its widget when greater than the widget's own
    int GetRenderQueue() const { return m_renderQueue; }

    void OnEnable() override; // looks for the nearest widget at or above its object
    void OnDisable() override;

protected:
    virtual void SetRenderQueue() = 0; // every frame
    bool FollowWidget();               // false while the widget is not drawn

private:
    engine::Ref<engine::Widget> m_widget;
    int m_renderQueue = 3000;
};

// One effect: everything below its object.
class UIParticleRenderQuquq final : public UIBaseDrawCall {
public:
    bool SetRendererVisable(bool visable); // false when there is nothing to show

    void OnEnable() override;
    void OnDisable() override;
    static void Describe(engine::Fields& fields);

protected:
    void SetRenderQueue() override;

private:
    std::vector<engine::Ref<engine::Renderer>> m_renderers;
    std::vector<engine::Ref<engine::Material>> m_materials;
};

// An effect of several parts with an order of their own.
class UIParticleRenderQuquqMulit final : public UIBaseDrawCall {
public:
    static void Describe(engine::Fields& fields);

protected:
    void SetRenderQueue() override;

private:
    friend class UIParticleRenderQuquqMulitDepth;
    std::vector<engine::Ref<class UIParticleRenderQuquqMulitDepth>> m_uis;
};

// One part, on the object of its renderer.
class UIParticleRenderQuquqMulitDepth final : public engine::Component {
public:
    int Depth = 0; // behind the group's place

    void OnEnable() override;
    void OnDisable() override;
    static void Describe(engine::Fields& fields);

private:
    friend class UIParticleRenderQuquqMulit;
    void ResetRendererQueue(int queue);

    engine::Ref<UIParticleRenderQuquqMulit> m_group;
    engine::Ref<engine::Material> m_material;
};

} // namespace game
