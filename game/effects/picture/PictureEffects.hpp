// What can happen to the whole picture of a camera. Each is a component on the camera's object: a scene names them
// under "lens", code adds them. One that is switched off costs nothing.
#pragma once

#include "engine/render/Camera.hpp"
#include "engine/scene/Object.hpp"

namespace game {

class PictureEffect : public engine::Component {
public:
    void OnWake() override;

protected:
    // `target` shows the source as well, when nothing is drawn into it.
    virtual void Draw(engine::RenderTexture& source, engine::RenderTexture& target) = 0;
    const engine::Camera& Eye() const { return *GetObject().Get<engine::Camera>(); }
};

class GrayEffect final : public PictureEffect {
public:
    float m_grayValue = 1; // 0: as it is
    static void Describe(engine::Fields& fields);

private:
    void Draw(engine::RenderTexture& source, engine::RenderTexture& target) override;
};

// Soft above and below, like a picture of a small model.
class TiltShiftHdrNew final : public PictureEffect {
public:
    float Iteration = 0.5f; // how soft
    static void Describe(engine::Fields& fields);

private:
    void Draw(engine::RenderTexture& source, engine::RenderTexture& target) override;
};

// Sharp at one distance. The game looks down on level ground, so a height in the picture stands for a distance.
class DepthOfField final : public PictureEffect {
public:
    engine::Ref<engine::Object> objectFocus; // what is sharp; without it the ground…
    float focalPoint = 10;                   // …so many metres ahead
    float smoothness = 0.5f;                 // how much around it is sharp as well, of half the picture
    float maxBlurSpread = 1.75f;
    static void Describe(engine::Fields& fields);

private:
    float FocusHeight() const;
    void Draw(engine::RenderTexture& source, engine::RenderTexture& target) override;
};

// Clouds over the ground that a map does not show yet. Maps are 300 metres wide; four share a picture, a channel each.
class FogOfWarStatic final : public PictureEffect {
public:
    int map = 1;
    engine::Vector3 m_positionWorld{0}; // its middle
    float m_alpha = 0.9f;
    float m_startH = 1; // at this height of the camera nothing is left of the fog…
    float m_lenght = 1; // …and so much lower all of it is there
    static void Describe(engine::Fields& fields);

    void OnEnable() override;

private:
    void Draw(engine::RenderTexture& source, engine::RenderTexture& target) override;

    engine::Ref<engine::Texture> m_textureFog;
    engine::Ref<engine::Texture> m_texturePass;
};

// What is bright shines over its rim.
class MobileBloonEffect : public PictureEffect {
public:
    float intensity = 0.5f;              // what is darker than 1 minus this does not shine
    engine::Color colorMix;              // mixed into the shine…
    float colorMixBlend = 0.25f;         // …by a quarter of this
    void OnDamage() { m_agonyTint = 1; } // for a moment everything shines red
    static void Describe(engine::Fields& fields);

private:
    void Draw(engine::RenderTexture& source, engine::RenderTexture& target) override;
    float m_agonyTint = 0;
};
class MobileBloom1 final : public MobileBloonEffect {}; // by its older name

// The same with a sharp limit and a wider shine.
class MobileBloom2 final : public PictureEffect {
public:
    float intensity = 0.7f;
    float threshhold = 0.75f; // below 1
    float blurWidth = 1;
    bool extraBlurry = false;
    static void Describe(engine::Fields& fields);

private:
    void Draw(engine::RenderTexture& source, engine::RenderTexture& target) override;
};

} // namespace game
