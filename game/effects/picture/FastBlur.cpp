/*
 * Takes one blurred picture of what a camera shows and fades it in on a quad before that camera.
 * The constructor builds the hidden quad and adds a picture pass, which takes the picture when the
 * camera draws next. After that Fade puts the picture on the quad and changes its strength. The
 * pass holds a pointer to this object, so the destructor removes it.
 */
#include "game/effects/picture/FastBlur.hpp"

#include "engine/render/Painter.hpp"
#include "engine/render/Renderer.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/effects/camera/WeatherCommon.hpp"

namespace game {

namespace {

constexpr const char* Name = "FastBlur";
constexpr int Smaller = 4; // the picture, in each direction

// Passes of the shader.
enum Pass { Shrink, Across, Along };

} // namespace

FastBlur::FastBlur(engine::Camera& camera, int layer) : m_camera(&camera) {
    Cover(layer);
    if (!m_cover) {
        MyLog::LogError("FastBlur: nothing can be blurred");
        return;
    }
    camera.AddPicturePass(camera, Name, [this](engine::RenderTexture& source, engine::RenderTexture& target) {
        // The camera's picture goes on unchanged. The exchange lets just the first call take it,
        // as the pass may run again before Fade removes it.
        engine::CopyTexture(source, target);
        if (!std::exchange(m_taken, true)) {
            m_picture = Blurred(source);
        }
    });
}

FastBlur::~FastBlur() {
    if (m_camera) {
        m_camera->RemoveHook(*m_camera, Name);
    }
    if (m_cover) {
        m_cover->Destroy();
    }
}

void FastBlur::Cover(int layer) {
    constexpr int OverEverything = 3500; // its queue
    m_material = engine::MakeShared<engine::Material>(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_FULL_SCREEN_TWO));
    // Without the shader m_cover stays empty, which makes IsThere false.
    if (!m_material->GetShader()) {
        return;
    }
    m_material->SetQueue(OverEverything);
    m_material->SetFloat("_AlphaCon", 0);

    m_cover = WeatherCommon::CreateBrioObject(engine::Mesh::Quad(), m_material, {}, &m_camera->GetObject());
    m_cover->SetName("FastBlurQuad");
    m_cover->SetLayer(layer);
    m_cover->SetActive(false);
}

// Before the camera and as large as what it sees, also after the window, and with it the camera's scale, has changed.
void FastBlur::Fit() {
    // One unit beyond the near plane, so that the quad is not cut off.
    const float distance = m_camera->settings.nearest + 1;
    const engine::Transform& eye = m_camera->GetTransform();
    const engine::Vector2 pixels = m_camera->PixelSize();
    const engine::Vector3 size = m_camera->ScreenToWorld(engine::Vector3(pixels, distance)) -
                                 m_camera->ScreenToWorld(engine::Vector3(0, 0, distance));
    m_cover->GetTransform().SetPosition(eye.Position() + eye.Forward() * distance);
    // The local scale is relative to the camera's: a width of 8 in the world at a camera scale of
    // 2 needs 4.
    m_cover->GetTransform().SetLocalScale({size.x / eye.Scale().x, size.y / eye.Scale().y, 1});
}

engine::Ref<engine::RenderTexture> FastBlur::Blurred(engine::RenderTexture& source) {
    engine::Material blur(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_EFFECT_BLUR));
    const int width = std::max(source.Width() / Smaller, 1);
    const int height = std::max(source.Height() / Smaller, 1);
    engine::Ref<engine::RenderTexture> picture = engine::MakeShared<engine::RenderTexture>(width, height);
    // A pass cannot read the texture it writes, so the two take turns. Both rounds end in the
    // first, which the caller keeps; this one is just borrowed. A source of 1920 by 1080 gives 480
    // by 270.
    engine::Ref<engine::RenderTexture> other = engine::RenderTexture::Borrow(width, height);
    engine::DrawFullScreen(source, picture.Get(), blur, Shrink);
    for (const float step : {1.5f, 2.5f}) {
        blur.SetFloat("_Parameter", step);
        engine::DrawFullScreen(*picture, other.Get(), blur, Across);
        engine::DrawFullScreen(*other, picture.Get(), blur, Along);
    }
    engine::RenderTexture::GiveBack(std::move(other));
    return picture;
}

// Goes through the blur and hands the painter a quad with the cover's shader, so both shaders have
// been used before a screen needs them.
void FastBlur::WarmUp() {
    engine::Ref<engine::RenderTexture> seen =
        engine::RenderTexture::Borrow(engine::Painter::Width(), engine::Painter::Height());
    engine::CopyTexture(*engine::Painter::Picture(), *seen);
    const auto cover =
        engine::MakeShared<engine::Material>(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_FULL_SCREEN_TWO));
    cover->SetTexture("_MainTex", Blurred(*seen));
    engine::RenderTexture::GiveBack(std::move(seen));
    engine::Object& object = engine::Object::Make("blur");
    engine::MeshRenderer& renderer = object.Add<engine::MeshRenderer>();
    renderer.SetMesh(engine::Mesh::Quad());
    renderer.SetSharedMaterials({cover});
    engine::Painter::WarmUp(object);
    object.DestroyNow();
}

bool FastBlur::LiesOver(const FastBlur& other) const {
    // Cameras of equal depth do not lie over each other.
    return IsThere() && other.IsThere() && m_camera->settings.depth > other.m_camera->settings.depth;
}

// Callers check IsThere and IsTaken first, as the quad and the picture are used here without a
// test. A negative step fades out.
void FastBlur::Fade(float step) {
    if (!m_cover->Active()) {
        m_camera->RemoveHook(*m_camera, Name);
        m_material->SetTexture("_MainTex", m_picture);
        m_cover->SetActive(true);
    }
    Fit();
    m_shown = std::clamp(m_shown + step, 0.0f, 1.0f);
    m_material->SetFloat("_AlphaCon", m_shown);
    // Clamping gives exactly 1, so the comparison holds. Below 1 the view behind still shows
    // through, and the quad does not count as a cover.
    engine::Painter::SetCover(*m_camera, m_shown == 1 ? m_cover->Get<engine::MeshRenderer>() : nullptr);
}

} // namespace game
