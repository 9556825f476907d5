/*
 * Effects that change a camera's finished picture. OnWake hooks Draw in after the camera has
 * drawn, and Draw gets the camera's target or else the painter's picture. The grey, tilt, depth
 * and bloom draws copy the picture first, because a pass cannot read what it writes, and then send
 * it through borrowed textures and back; the fog is drawn straight onto it. The pass enums are
 * numbers of shader passes, so their order counts.
 */
#include "game/effects/picture/PictureEffects.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Mesh.hpp"
#include "engine/render/Painter.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/effects/camera/CCamera.hpp"

namespace game {

REGISTER_COMPONENT(GrayEffect);
REGISTER_COMPONENT(TiltShiftHdrNew);
REGISTER_COMPONENT(DepthOfField);
REGISTER_COMPONENT(FogOfWarStatic);
REGISTER_COMPONENT(MobileBloonEffect);
REGISTER_COMPONENT(MobileBloom1);
REGISTER_COMPONENT(MobileBloom2);

using engine::DrawFullScreen;
using engine::Material;
using engine::Ref;
using engine::RenderTexture;
using engine::Vector3;
using engine::Vector4;

namespace {

// A smaller picture for the steps of one frame.
class WorkTexture {
public:
    // Whole numbers are divided, so a picture 3 pixels wide at 4 times smaller would get 0; at
    // least 1 is kept.
    WorkTexture(const RenderTexture& source, int smaller)
        : m_texture(
              RenderTexture::Borrow(std::max(source.Width() / smaller, 1), std::max(source.Height() / smaller, 1))) {}
    // A copy would give the same texture back twice.
    WorkTexture(const WorkTexture&) = delete;
    ~WorkTexture() { RenderTexture::GiveBack(std::move(m_texture)); }

    RenderTexture& operator*() const { return *m_texture; }
    RenderTexture* operator->() const { return m_texture.Get(); }
    RenderTexture* Get() const { return m_texture.Get(); }
    operator Ref<engine::Texture>() const { return m_texture; }

private:
    Ref<RenderTexture> m_texture;
};

// What the picture shows by now.
class Copied final : public WorkTexture {
public:
    Copied(RenderTexture& picture, int smaller) : WorkTexture(picture, smaller) { picture.CopyTo(**this); }
};

} // namespace

void PictureEffect::OnWake() {
    if (auto* const camera = GetObject().Get<engine::Camera>()) {
        const auto draw = [this](const engine::Camera& eye) {
            Draw(eye.settings.target ? *eye.settings.target : *engine::Painter::Picture());
        };
        camera->AddHook(engine::Camera::Moment::AfterDraw, *this, "picture", draw, true);
    }
}

// --- grey ---

void GrayEffect::Draw(RenderTexture& picture) {
    // At full size, so that the picture stays sharp.
    const Copied source(picture, 1);
    Material grey(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_GRAY_TRANSPARENT_FULLSCREEN));
    grey.SetFloat("_Gray", m_grayValue);
    DrawFullScreen(*source, &picture, grey);
}

void GrayEffect::WarmUp() {
    Material grey(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_GRAY_TRANSPARENT_FULLSCREEN));
    engine::Painter::WarmUpPicturePass(grey);
}

void GrayEffect::Describe(engine::Fields& fields) {
    fields.Add("grey", &GrayEffect::m_grayValue);
}

// --- soft above and below ---

void TiltShiftHdrNew::Draw(RenderTexture& picture) {
    enum Pass { Lay, Blur };
    Material tilt(DynamicShader::GetShader("VeZizivi/TiltShiftHdrLensBlur"));
    tilt.SetFloat("_Iteration", Iteration);
    const Copied half(picture, 2);
    const WorkTexture soft(picture, 4), other(picture, 4);
    half->CopyTo(*soft);
    tilt.SetVector("offsets", {0, 1, 0, 0});
    // One pass for each direction, and the second ends in soft again. For 1920 by 1080, half is
    // 960 by 540 and the other two are 480 by 270.
    DrawFullScreen(*soft, other.Get(), tilt, Blur);
    tilt.SetVector("offsets", {1, 0, 0, 0});
    DrawFullScreen(*other, soft.Get(), tilt, Blur);
    tilt.SetTexture("_Soft", soft);
    DrawFullScreen(*half, &picture, tilt, Lay);
}

void TiltShiftHdrNew::Describe(engine::Fields& fields) {
    fields.Add("iteration", &TiltShiftHdrNew::Iteration);
}

// --- sharp at one distance ---

float DepthOfField::FocalDistance() const {
    // An object to focus on goes before the fixed distance; z is its distance from the camera.
    return objectFocus ? Eye().WorldToViewport(objectFocus->GetTransform().Position()).z : focalPoint;
}

void DepthOfField::Draw(RenderTexture& picture) {
    enum Focus { Lay, Distance, Shrink, Add, Spots };
    enum Soft { Low, Gather, Medium };
    constexpr float Step = 1.0f / 512;
    constexpr float ExtraBlur = 2; // below the discs
    const engine::Camera::Settings& eye = Eye().settings;
    Material focus(DynamicShader::GetShader("VeZizivi/DOF/DepthOfField"));
    Material soft(DynamicShader::GetShader("VeZizivi/DOF/SeparableWeightedBlurDepthOfField"));
    const Copied half(picture, 2);
    const WorkTexture medium(picture, 4), low(picture, 8), defocus(picture, 4);
    const WorkTexture spots(picture, 4 * std::max(bokehDownsample, 1));
    const float aspect = static_cast<float>(picture.Width()) / static_cast<float>(picture.Height());
    const auto blur = [&](RenderTexture& sharp, Soft pass, float spread) {
        const WorkTexture other(sharp, 1);
        soft.SetVector("offsets", {0, spread * Step, 0, 0});
        DrawFullScreen(sharp, other.Get(), soft, pass);
        // Texture coordinates run from 0 to 1 in both directions, so the step across is divided by
        // the aspect to cover as many pixels as the one along: on a picture of 2 to 1 it is half.
        soft.SetVector("offsets", {spread * Step / aspect, 0, 0, 0});
        DrawFullScreen(*other, &sharp, soft, pass);
    };

    const float distance = FocalDistance() / eye.farthest; // this and the next two in parts of what it sees
    // A distance of 50 with the far plane at 1000 is 0.05; a smoothness of 0.5 makes the curve
    // 0.025, so 40 goes to the shader. The lower bound keeps the division from 0, also for an
    // object behind the camera.
    const float curve = std::max(distance * std::max(smoothness, 0.1f), 1e-6f);
    const float size = focalSize / (eye.farthest - eye.nearest) * 0.5f;
    focus.SetVector("_CurveParams", {1 / curve, 1 / curve, size, distance});
    focus.SetVector("_Range", {eye.nearest, eye.farthest, 0, 0});
    focus.SetTexture("_Depth", picture.TakeDepth());
    DrawFullScreen(*half, medium.Get(), focus, Distance);
    // The spots are taken before the blur, which overwrites medium.
    if (bokeh) {
        DrawFullScreen(*medium, spots.Get(), focus, Spots);
    }
    blur(*medium, Medium, maxBlurSpread);
    // Starts from the medium picture that is already blurred, so the low one becomes softer still.
    DrawFullScreen(*medium, low.Get(), focus, Shrink);
    blur(*low, Low, maxBlurSpread * (bokeh ? ExtraBlur : 1));
    soft.SetTexture("_TapMedium", medium);
    soft.SetTexture("_TapLow", low);
    DrawFullScreen(*medium, defocus.Get(), soft, Gather);
    if (bokeh) {
        AddBokeh(*spots, *defocus);
    }
    DrawFullScreen(*defocus, &picture, focus, Lay);
}

void DepthOfField::AddBokeh(RenderTexture& spots, RenderTexture& picture) {
    const engine::Vector2 count(spots.Width(), spots.Height());
    // There is a square for each pixel of the spots, so the mesh is kept until their size changes.
    if (!m_quads || count != m_spots) {
        m_spots = count;
        engine::Mesh::Content squares;
        squares.parts.resize(1);
        for (int y = 0; y < spots.Height(); ++y) {
            for (int x = 0; x < spots.Width(); ++x) {
                const engine::Vector2 place = (engine::Vector2(x, y) + 0.5f) / count;
                // Spots of 480 by 270 make 129600 squares with 518400 corners, more than 16 bits
                // can count.
                const auto first = static_cast<uint32_t>(squares.positions.size());
                for (const engine::Vector2 corner : {engine::Vector2(0, 0), {0, 1}, {1, 1}, {1, 0}}) {
                    // All four corners lie on the middle of their pixel, in a range from -1 to 1:
                    // with 100 pixels across, the first x is -0.99. The corner in uvs tells them
                    // apart, so the shader can spread them, and uvs2 tells which pixel they belong
                    // to.
                    squares.positions.emplace_back(place * 2.0f - 1.0f, 0);
                    squares.uvs.push_back(corner);
                    squares.uvs2.push_back(place);
                }
                for (const uint32_t i : {0, 1, 2, 0, 2, 3}) {
                    squares.parts[0].push_back(first + i);
                }
            }
        }
        m_quads = engine::MakeShared<engine::Mesh>(std::move(squares));
    }
    Material discs(DynamicShader::GetShader("VeZizivi/DOF/Bokeh"));
    discs.SetTexture("_MainTex", &spots);
    // One pixel is 2 / count wide in the range from -1 to 1, so the scale counts in pixels of the
    // spots.
    discs.SetVector("_Size", Vector4(bokehScale * 2.0f / count, 0, 0));
    engine::DrawMesh(*m_quads, picture, discs);
}

void DepthOfField::Describe(engine::Fields& fields) {
    fields.Add("focus", &DepthOfField::objectFocus);
    fields.Add("focalPoint", &DepthOfField::focalPoint);
    fields.Add("focalSize", &DepthOfField::focalSize);
    fields.Add("smoothness", &DepthOfField::smoothness);
    fields.Add("spread", &DepthOfField::maxBlurSpread);
    fields.Add("bokeh", &DepthOfField::bokeh);
    fields.Add("bokehScale", &DepthOfField::bokehScale);
    fields.Add("bokehDownsample", &DepthOfField::bokehDownsample);
}

// --- clouds over what is not open yet ---

FogOfWarStatic* FogOfWarStatic::OfScene() {
    const engine::Object* const camera = CCamera::GetInst().GetCameraObj();
    return camera ? camera->Get<FogOfWarStatic>() : nullptr;
}

void FogOfWarStatic::Discover(int steps) {
    constexpr int Channels = 4;
    // A smaller number does not take steps back, and the last channel of the map's texture is the
    // end: map 2 allows 2 steps, map 4 none. std::clamp needs a lower bound that is not above the
    // upper one, so map should not move on once steps are made.
    m_steps = std::clamp(steps, m_steps, Channels - 1 - (map - 1) % Channels);
}

void FogOfWarStatic::OnEnable() {
    // Zero makes the next drawn frame take its channel at once instead of fading to it.
    m_pass = Vector4(0);
    const auto load = [this](const std::string& name, Ref<engine::Texture> FogOfWarStatic::*texture) {
        LoadHelp::LoadObject("", engine::Concat(DEFINE::ASSETBUNDLE_PATH_FOG_PASS, name, ".tex"), LoadPriority::Normal,
                             [self = Ref<FogOfWarStatic>(this), texture](const std::string&, const auto& asset) {
                                 if (self) {
                                     self.Get()->*texture = asset.template As<engine::Texture>();
                                 }
                             });
    };
    load("fow", &FogOfWarStatic::m_textureFog);
    // Four maps share a texture, one to a channel: maps 1 to 4 use number 0, maps 5 to 8 number 1.
    load(engine::Concat("worldmapfogpass_", (map - 1) / 4), &FogOfWarStatic::m_texturePass);
}

void FogOfWarStatic::Draw(RenderTexture& picture) {
    constexpr float Width = 300;
    const Vector3 eye = GetTransform().Position();
    // The clouds appear as the camera comes down: with m_startH 100 and m_lenght 20, a height of
    // 90 gives half of m_alpha, and 80 or less gives all of it.
    const float shown = std::clamp((m_startH - eye.y) / std::max(m_lenght, 0.001f), 0.0f, 1.0f) * m_alpha;
    if (shown == 0 || !m_textureFog || !m_texturePass) {
        return;
    }
    constexpr float Clearing = 0.6f; // of it in a second
    Vector4 channel(0);
    // The same as (map - 1 + m_steps) % 4: map 6 after one step uses channel 2.
    channel[(map + 3 + m_steps) % 4] = 1;
    const Vector4 step(m_pass == Vector4(0) ? 1 : Clearing * engine::Clock::Delta());
    // The old channel falls as fast as the new one rises, so their sum stays 1; a whole change
    // takes about 1.7 s.
    m_pass += glm::clamp(channel - m_pass, -step, step);
    const Vector3 corner = m_positionWorld - Vector3(Width / 2);
    Material fog(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_EFFECT_FOW));
    fog.SetTexture("_PassTex", m_texturePass);
    fog.SetVector("_Pass", m_pass);
    fog.SetMatrix("_Inverse", glm::inverse(Eye().Projection() * Eye().View()));
    // Shift and scale that turn a world x or z into 0 to 1 across the map: with the middle at 0,
    // -150 becomes 0 and 150 becomes 1.
    fog.SetVector("_Params", {-corner.x / Width, -corner.z / Width, 1 / Width, 0});
    fog.SetVector("_Pos", Vector4(eye, 0));
    fog.SetFloat("_AlphaCon", shown);
    DrawFullScreen(*m_textureFog, &picture, fog);
}

void FogOfWarStatic::Describe(engine::Fields& fields) {
    fields.Add("map", &FogOfWarStatic::map);
    fields.Add("middle", &FogOfWarStatic::m_positionWorld);
    fields.Add("alpha", &FogOfWarStatic::m_alpha);
    fields.Add("gone", &FogOfWarStatic::m_startH);
    fields.Add("fade", &FogOfWarStatic::m_lenght);
}

// --- shine ---

void MobileBloonEffect::Draw(RenderTexture& picture) {
    enum Pass { Glow, Bright, Across, Along, GlowWell, Pain };
    constexpr float Decay = 2.75f; // a second
    // A full tint of 1 is gone after about 0.36 s. The Pain pass is used while it is at least 0.5,
    // so for about half of that time.
    m_agonyTint = std::clamp(m_agonyTint - Decay * engine::Clock::Delta(), 0.0f, 1.0f);
    Material apply(DynamicShader::GetShader("VeZizivi/Bloom"));
    apply.SetColor("_ColorMix", colorMix);
    apply.SetVector("_Parameter", {colorMixBlend / 4, 0, 0, 1 - intensity - m_agonyTint});
    const Copied half(picture, 2);
    const WorkTexture a(picture, 4), b(picture, 4);
    DrawFullScreen(*half, a.Get(), apply, m_agonyTint < 0.5f ? Bright : Pain);
    DrawFullScreen(*a, b.Get(), apply, Across);
    DrawFullScreen(*b, a.Get(), apply, Along);
    DrawFullScreen(*a, &picture, apply, QualityHight ? GlowWell : Glow);
}

void MobileBloonEffect::OnMessage(const std::string& name, const engine::Value& /*argument*/) {
    if (name == "OnDamage") {
        OnDamage();
    }
}

void MobileBloonEffect::Describe(engine::Fields& fields) {
    fields.Add("intensity", &MobileBloonEffect::intensity);
    fields.Add("color", &MobileBloonEffect::colorMix);
    fields.Add("blend", &MobileBloonEffect::colorMixBlend);
    fields.Add("quality", &MobileBloonEffect::QualityHight);
}

void MobileBloom2::Draw(RenderTexture& picture) {
    enum Pass { Glow, Bright, Line };
    Material apply(DynamicShader::GetShader("Hidden/MobileBloom2"));
    const Copied half(picture, 2);
    const WorkTexture a(picture, 4), b(picture, 4);
    const float w = 1.5f / static_cast<float>(picture.Width()), h = 1.5f / static_cast<float>(picture.Height());
    const auto draw = [&](RenderTexture& from, RenderTexture& to, Pass pass, Vector4 offsetsA, Vector4 offsetsB) {
        apply.SetVector("_OffsetsA", offsetsA);
        apply.SetVector("_OffsetsB", offsetsB);
        DrawFullScreen(from, &to, apply, pass);
    };
    // The higher the threshold, the less brightness is left above it, so the factor grows: 0.75 at
    // a threshold of 0.25 makes 1. The lower bound keeps a threshold of 1 from dividing by zero.
    apply.SetVector("_Parameter", {0, 0, threshhold, intensity / std::max(1 - threshhold, 0.001f)});
    draw(*half, *b, Bright, {w, h, -w, h}, {-w, -h, w, -h});
    // At a blurWidth of 1 the outer offsets are 6 pixels of the full picture and the inner ones 2.
    const float across = w * blurWidth * 4, along = h * blurWidth * 4;
    // A round goes from b to a and back, so the result lies in b after one round or two.
    for (int i = 0; i < (extraBlurry ? 2 : 1); ++i) {
        draw(*b, *a, Line, {across, 0, -across, 0}, {across / 3, 0, -across / 3, 0});
        draw(*a, *b, Line, {0, along, 0, -along}, {0, along / 3, 0, -along / 3});
    }
    DrawFullScreen(*b, &picture, apply, Glow);
}

void MobileBloom2::Describe(engine::Fields& fields) {
    fields.Add("intensity", &MobileBloom2::intensity);
    fields.Add("threshold", &MobileBloom2::threshhold);
    fields.Add("width", &MobileBloom2::blurWidth);
    fields.Add("extra", &MobileBloom2::extraBlurry);
}

} // namespace game
