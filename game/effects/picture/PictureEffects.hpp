// What can happen to the whole picture of a camera. Each is a component on the camera's object: a scene names them
// under "lens", code adds them. One that is switched off costs nothing. Without a graphics card a full-screen pass
// costs as much as a place does, so they work on smaller copies of the picture and lay over it what they change.
#pragma once

#include "engine/render/Camera.hpp"
#include "engine/scene/Object.hpp"

namespace game {

class PictureEffect : public engine::Component {
public:
    void OnWake() override;

protected:
    virtual void Draw(engine::RenderTexture& picture) = 0; // over what it shows by now
    const engine::Camera& Eye() const { return *GetObject().Get<engine::Camera>(); }
};

class GrayEffect final : public PictureEffect {
public:
    float m_grayValue = 1; // 0: as it is
    static void Describe(engine::Fields& fields);
    static void WarmUp(); // draws it once where nobody sees it

private:
    void Draw(engine::RenderTexture& picture) override;
};

// Soft above and below, like a picture of a small model.
class TiltShiftHdrNew final : public PictureEffect {
public:
    float Iteration = 0.5f; // how soft
    static void Describe(engine::Fields& fields);

private:
    void Draw(engine::RenderTexture& picture) override;
};

// Sharp at one distance, softer before and behind it, as a lens sees.
class DepthOfField final : public PictureEffect {
public:
    engine::Ref<engine::Object> objectFocus; // what is sharp; without it all…
    float focalPoint = 10;                   // …so many metres ahead
    float focalSize = 0;                     // and so many metres around it
    float smoothness = 0.5f;                 // the way from sharp to soft, in parts of that distance
    float maxBlurSpread = 1.75f;
    bool bokeh = false; // bright spots that are not sharp become discs…
    float bokehScale = 1.6f;
    int bokehDownsample = 3; // …one for so many pixels of a quarter of the picture; few cost less
    static void Describe(engine::Fields& fields);

private:
    float FocalDistance() const;
    void Draw(engine::RenderTexture& picture) override;
    void AddBokeh(engine::RenderTexture& soft, engine::RenderTexture& picture);
    engine::Ref<engine::Mesh> m_quads; // a square for each spot there can be
    engine::Vector2 m_spots{0};        // across and up
};

// Clouds over the ground that a map does not show yet. Maps are 300 metres wide; four share a picture, a channel each.
// Who explores a place goes from map to map in the same picture.
class FogOfWarStatic final : public PictureEffect {
public:
    int map = 1;
    engine::Vector3 m_positionWorld{0}; // its middle
    float m_alpha = 0.9f;
    float m_startH = 1; // at this height of the camera nothing is left of the fog…
    float m_lenght = 1; // …and so much lower all of it is there
    static void Describe(engine::Fields& fields);

    static FogOfWarStatic* OfScene(); // nullptr where all is seen

    void Discover(int steps); // beyond the first map; never back. It clears slowly

    void OnEnable() override;

private:
    void Draw(engine::RenderTexture& picture) override;

    int m_steps = 0;
    engine::Vector4 m_pass{0}; // how much of each channel is seen
    engine::Ref<engine::Texture> m_textureFog;
    engine::Ref<engine::Texture> m_texturePass;
};

// What is bright shines over its rim.
class MobileBloonEffect : public PictureEffect {
public:
    float intensity = 0.5f;              // what is darker than 1 minus this does not shine
    engine::Color colorMix;              // mixed into the shine…
    float colorMixBlend = 0.25f;         // …by a quarter of this
    bool QualityHight = true;            // combined by the better shader pass
    void OnDamage() { m_agonyTint = 1; } // for a moment everything shines red
    void OnMessage(const std::string& name, const engine::Value& argument) override; // "OnDamage"
    static void Describe(engine::Fields& fields);

private:
    void Draw(engine::RenderTexture& picture) override;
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
    void Draw(engine::RenderTexture& picture) override;
};

} // namespace game
