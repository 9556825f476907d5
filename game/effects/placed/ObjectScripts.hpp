// Small helpers that stand on objects of places and effects, and need nobody to call them.
#pragma once

#include "engine/render/ParticleSystem.hpp"
#include "engine/ui/Tween.hpp"
#include "game/effects/placed/Way.hpp"

namespace game {

// Looks at a camera.
class LookCamera final : public engine::Component {
public:
    engine::Ref<engine::Object> targetCameraObj; // absent: "Main Camera"
    bool m_parallel = true;                      // never leans
    void OnUpdate() override;
    static void Describe(engine::Fields& fields);
};

// Goes after some seconds, or only what is below it.
class HideMyself final : public engine::Component {
public:
    enum class eHideMySelfState : uint8_t { OnlyChildren, MeAndChildren };
    eHideMySelfState _state = eHideMySelfState::MeAndChildren;
    float DelayTime = -1; // never
    void OnStart() override;
    void OnUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    double _startTime = 0;
};

// Keeps the place for effects over a head, "BP_Buff", upright above the feet.
class FixingBP_Buff final : public engine::Component {
public:
    void OnStart() override;
    void OnLateUpdate() override;

private:
    engine::Ref<engine::Object> BP_Buff;
};

// Particles are born turned as somebody looks.
class ParticleRotateControl final : public engine::Component {
public:
    engine::Ref<engine::Object> m_go;         // absent: this object
    engine::Ref<engine::ParticleSystem> m_ps; // likewise
    void OnStart() override;
    void OnUpdate() override;
    static void Describe(engine::Fields& fields);
};

// Flies through the places of an object's children, looking ahead.
class CreateSwoop final : public engine::Tween {
public:
    CreateSwoop();
    engine::Ref<engine::Object> m_path;
    std::string m_pathName; // instead, anywhere in the scene
    void OnStart() override;
    static void Describe(engine::Fields& fields);

private:
    void Apply(float part) override;
    Way m_way{{}};
};

// Draws its object as light, a little earlier or later than other light.
class CreateShaderParticleAdd final : public engine::Component {
public:
    int m_depth = 0; // -10 to 10; may change at any time
    engine::Color m_alpha{0.5f, 0.5f, 0.5f, 0.5f};
    engine::Color m_color;
    engine::Ref<engine::Texture> m_particleTexture, m_mask;
    void OnStart() override;
    void OnUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    engine::Ref<engine::Material> m_material;
};

// Makes one mesh a material out of all below it, so that they are drawn at once. They never move again.
class CombineChildren final : public engine::Component {
public:
    void OnStart() override;
    void Clear(); // nothing is left of them
};

} // namespace game
