#include "game/effects/picture/PictureEffects.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Material.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/shaders/DynamicShader.hpp"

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
    WorkTexture(const RenderTexture& source, int smaller)
        : m_texture(
              RenderTexture::Borrow(std::max(source.Width() / smaller, 1), std::max(source.Height() / smaller, 1))) {}
    WorkTexture(const WorkTexture&) = delete;
    ~WorkTexture() { RenderTexture::GiveBack(std::move(m_texture)); }

    RenderTexture& operator*() const { return *m_texture; }
    RenderTexture* Get() const { return m_texture.Get(); }
    operator Ref<engine::Texture>() const { return m_texture; }

private:
    Ref<RenderTexture> m_texture;
};

} // namespace

void PictureEffect::OnWake() {
    if (auto* const camera = GetObject().Get<engine::Camera>()) {
        camera->AddPicturePass(*this, "picture",
                               [this](RenderTexture& source, RenderTexture& target) { Draw(source, target); });
    }
}

// --- grey ---

void GrayEffect::Draw(RenderTexture& source, RenderTexture& target) {
    Material grey(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_GRAY_TRANSPARENT_FULLSCREEN));
    grey.SetFloat("_Gray", m_grayValue);
    target.Clear({0, 0, 0, 0});
    DrawFullScreen(source, &target, grey);
}

void GrayEffect::Describe(engine::Fields& fields) {
    fields.Add("grey", &GrayEffect::m_grayValue);
}

// --- soft above and below ---

void TiltShiftHdrNew::Draw(RenderTexture& source, RenderTexture& target) {
    Material tilt(DynamicShader::GetShader("VeZizivi/TiltShiftHdrLensBlur"));
    tilt.SetFloat("_Iteration", Iteration);
    DrawFullScreen(source, &target, tilt);
}

void TiltShiftHdrNew::Describe(engine::Fields& fields) {
    fields.Add("iteration", &TiltShiftHdrNew::Iteration);
}

// --- sharp at one distance ---

float DepthOfField::FocusHeight() const {
    const engine::Transform& eye = GetTransform();
    const Vector3 ahead = engine::Normalized(eye.Forward() * Vector3(1, 0, 1)) * focalPoint;
    const Vector3 focus =
        objectFocus ? objectFocus->GetTransform().Position() : eye.Position() * Vector3(1, 0, 1) + ahead;
    return Eye().WorldToViewport(focus).y;
}

void DepthOfField::Draw(RenderTexture& source, RenderTexture& target) {
    enum Focus { Sharpen, Same, Shrink };
    enum Soft { Line, Gather };
    constexpr float Step = 1.0f / 512;
    Material focus(DynamicShader::GetShader("VeZizivi/DOF/DepthOfField"));
    Material soft(DynamicShader::GetShader("VeZizivi/DOF/SeparableWeightedBlurDepthOfField"));
    const WorkTexture medium(source, 2), low(source, 4), whole(source, 2);
    const float aspect = static_cast<float>(source.Width()) / static_cast<float>(source.Height());
    const auto blur = [&](RenderTexture& picture) {
        const WorkTexture other(picture, 1);
        soft.SetVector("offsets", {0, maxBlurSpread * Step, 0, 0});
        DrawFullScreen(picture, other.Get(), soft, Line);
        soft.SetVector("offsets", {maxBlurSpread * Step / aspect, 0, 0, 0});
        DrawFullScreen(*other, &picture, soft, Line);
    };
    DrawFullScreen(source, medium.Get(), focus, Shrink);
    blur(*medium);
    DrawFullScreen(*medium, low.Get(), focus, Shrink);
    blur(*low);

    const Vector4 sharp{0, 0, std::max(smoothness, 0.1f), FocusHeight()};
    soft.SetVector("_CurveParams", sharp);
    soft.SetTexture("_TapMedium", medium);
    soft.SetTexture("_TapLow", low);
    DrawFullScreen(*medium, whole.Get(), soft, Gather);
    focus.SetVector("_CurveParams", sharp);
    focus.SetTexture("_TapLowBackground", whole);
    DrawFullScreen(source, &target, focus, Sharpen);
}

void DepthOfField::Describe(engine::Fields& fields) {
    fields.Add("focus", &DepthOfField::objectFocus);
    fields.Add("focalPoint", &DepthOfField::focalPoint);
    fields.Add("smoothness", &DepthOfField::smoothness);
    fields.Add("spread", &DepthOfField::maxBlurSpread);
}

// --- clouds over what is not open yet ---

void FogOfWarStatic::OnEnable() {
    const auto load = [this](const std::string& name, Ref<engine::Texture> FogOfWarStatic::*texture) {
        LoadHelp::LoadObject("", engine::Concat(DEFINE::ASSETBUNDLE_PATH_FOG_PASS, name, ".tex"), LoadPriority::Normal,
                             [self = Ref<FogOfWarStatic>(this), texture](const std::string&, const auto& asset) {
                                 if (self) {
                                     self.Get()->*texture = asset.template As<engine::Texture>();
                                 }
                             });
    };
    load("fow", &FogOfWarStatic::m_textureFog);
    load(engine::Concat("worldmapfogpass_", (map - 1) / 4), &FogOfWarStatic::m_texturePass);
}

void FogOfWarStatic::Draw(RenderTexture& source, RenderTexture& target) {
    constexpr float Width = 300;
    const Vector3 eye = GetTransform().Position();
    const float shown = std::clamp((m_startH - eye.y) / std::max(m_lenght, 0.001f), 0.0f, 1.0f) * m_alpha;
    if (shown == 0 || !m_textureFog || !m_texturePass) {
        return engine::CopyTexture(source, target);
    }
    Vector4 channel(0);
    channel[(map + 3) % 4] = 1;
    const Vector3 corner = m_positionWorld - Vector3(Width / 2);
    Material fog(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_EFFECT_FOW));
    fog.SetTexture("_FogTex", m_textureFog);
    fog.SetTexture("_PassTex", m_texturePass);
    fog.SetVector("_Pass", channel);
    fog.SetMatrix("_Inverse", glm::inverse(Eye().Projection() * Eye().View()));
    fog.SetVector("_Params", {-corner.x / Width, -corner.z / Width, 1 / Width, 0});
    fog.SetVector("_Pos", Vector4(eye, 0));
    fog.SetFloat("_AlphaCon", shown);
    DrawFullScreen(source, &target, fog);
}

void FogOfWarStatic::Describe(engine::Fields& fields) {
    fields.Add("map", &FogOfWarStatic::map);
    fields.Add("middle", &FogOfWarStatic::m_positionWorld);
    fields.Add("alpha", &FogOfWarStatic::m_alpha);
    fields.Add("gone", &FogOfWarStatic::m_startH);
    fields.Add("fade", &FogOfWarStatic::m_lenght);
}

// --- shine ---

void MobileBloonEffect::Draw(RenderTexture& source, RenderTexture& target) {
    enum Pass { Glow, Bright, Across, Along, GlowWell, Pain };
    constexpr float Decay = 2.75f; // a second
    m_agonyTint = std::clamp(m_agonyTint - Decay * engine::Clock::Delta(), 0.0f, 1.0f);
    Material apply(DynamicShader::GetShader("VeZizivi/Bloom"));
    apply.SetColor("_ColorMix", colorMix);
    apply.SetVector("_Parameter", {colorMixBlend / 4, 0, 0, 1 - intensity - m_agonyTint});
    const WorkTexture a(source, 4), b(source, 4);
    DrawFullScreen(source, a.Get(), apply, m_agonyTint < 0.5f ? Bright : Pain);
    DrawFullScreen(*a, b.Get(), apply, Across);
    DrawFullScreen(*b, a.Get(), apply, Along);
    apply.SetTexture("_Bloom", a);
    DrawFullScreen(source, &target, apply, GlowWell);
}

void MobileBloonEffect::Describe(engine::Fields& fields) {
    fields.Add("intensity", &MobileBloonEffect::intensity);
    fields.Add("color", &MobileBloonEffect::colorMix);
    fields.Add("blend", &MobileBloonEffect::colorMixBlend);
}

void MobileBloom2::Draw(RenderTexture& source, RenderTexture& target) {
    enum Pass { Glow, Bright, Line };
    Material apply(DynamicShader::GetShader("Hidden/MobileBloom2"));
    const WorkTexture a(source, 4), b(source, 4);
    const float w = 1.5f / static_cast<float>(source.Width()), h = 1.5f / static_cast<float>(source.Height());
    const auto draw = [&](RenderTexture& from, RenderTexture& to, Pass pass, Vector4 offsetsA, Vector4 offsetsB) {
        apply.SetVector("_OffsetsA", offsetsA);
        apply.SetVector("_OffsetsB", offsetsB);
        DrawFullScreen(from, &to, apply, pass);
    };
    apply.SetVector("_Parameter", {0, 0, threshhold, intensity / std::max(1 - threshhold, 0.001f)});
    draw(source, *b, Bright, {w, h, -w, h}, {-w, -h, w, -h});
    const float across = w * blurWidth * 4, along = h * blurWidth * 4;
    for (int i = 0; i < (extraBlurry ? 2 : 1); ++i) {
        draw(*b, *a, Line, {across, 0, -across, 0}, {across / 3, 0, -across / 3, 0});
        draw(*a, *b, Line, {0, along, 0, -along}, {0, along / 3, 0, -along / 3});
    }
    apply.SetTexture("_Bloom", b);
    DrawFullScreen(source, &target, apply, Glow);
}

void MobileBloom2::Describe(engine::Fields& fields) {
    fields.Add("intensity", &MobileBloom2::intensity);
    fields.Add("threshold", &MobileBloom2::threshhold);
    fields.Add("width", &MobileBloom2::blurWidth);
    fields.Add("extra", &MobileBloom2::extraBlurry);
}

} // namespace game
