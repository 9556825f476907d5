#include "game/world/previews/BaseRenderAvatar.hpp"

#include "engine/render/Camera.hpp"
#include "engine/render/GroundLight.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/ui/DragDrop.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/ui/framework/screens/UIManager.hpp"

namespace game {

using engine::Camera;
using engine::Matrix;
using engine::Object;
using engine::Rect;
using engine::Ref;
using engine::Vector2;
using engine::Vector3;

namespace {

constexpr uint32_t SeenLayers =
    1u << DEFINE::EFFECT_LAYER | 1u << DEFINE::AVATAR_LAYER | 1u << DEFINE::RELICE_LAYER;
constexpr float Apart = 20; // metres from one model to the next, so that no camera sees another one's
constexpr float BelowTheWorld = 1000;
constexpr float FieldOfView = 30;
constexpr float Rim = 1.04f; // how much of the widget stays free around it
constexpr int PictureDetail = 2; // pixels of a picture for each on the screen, so that its edges are smooth

int s_positionIndex = 0;

const Camera* CameraThatSees(int layer) {
    for (int32_t type = eUICameraType::OrthographicOne; type <= eUICameraType::PerspectiveThree; ++type) {
        const CUICameraAtr* const camera = UIManager::GetInst().GetCameraAtr(type);
        if (camera && camera->layer == layer) {
            return camera->m_camera.Get();
        }
    }
    return nullptr;
}

Vector2 Middle(const Rect& rect) {
    return {rect.x + rect.width / 2, rect.y + rect.height / 2};
}

Rect Overlap(const Rect& one, const Rect& other) {
    const Vector2 from = glm::max(Vector2(one.x, one.y), Vector2(other.x, other.y));
    const Vector2 to = glm::min(Vector2(one.x + one.width, one.y + one.height),
                                Vector2(other.x + other.width, other.y + other.height));
    const Vector2 size = glm::max(to - from, Vector2(0));
    return {from.x, from.y, size.x, size.y};
}

} // namespace

// Follows the widget.
class BaseRenderAvatar::MyUIViewport final : public engine::Component {
public:
    Ref<BaseRenderAvatar> avatar;
    void OnLateUpdate() override {
        if (avatar) {
            avatar->Aim(*GetObject().Get<Camera>());
        }
    }
};

BaseRenderAvatar::BaseRenderAvatar(WidgetHolder* holder, const std::string& key, eLook look)
    : AnyShown(holder), m_look(look) {
    m_widget.emplace(holder, key);
}

BaseRenderAvatar::BaseRenderAvatar() : AnyShown(nullptr) {}

BaseRenderAvatar::~BaseRenderAvatar() {
    ReleaseRig();
}

// --- loading ---

void BaseRenderAvatar::Preload(const std::vector<std::string>& paths) {
    Release();
    const auto missing = std::make_shared<size_t>(std::ranges::count_if(paths, std::not_fn(LoadHelp::IsNone)));
    const auto loaded = [self = Ref(this), loading = m_loading, missing](const std::string& path, const auto& asset) {
        if (self && self->m_loading == loading) {
            self->m_files[path] = asset;
            if (--*missing == 0) {
                self->PreloadCompleted();
            }
        }
    };
    for (const std::string& path : paths) {
        LoadHelp::LoadObject(path, path, LoadPriority::Normal, loaded, false, true);
    }
}

Ref<engine::Referable> BaseRenderAvatar::File(const std::string& path) const {
    const auto found = m_files.find(path);
    return found == m_files.end() ? nullptr : found->second;
}

void BaseRenderAvatar::Make(const std::string& path, eObjectType type, std::function<void(Object&)> loaded) {
    if (LoadHelp::IsNone(path)) {
        return;
    }
    CObject& object = *m_objects.emplace_back(std::make_unique<CObject>(path));
    object.ObjectType = type;
    object.IsMemoryFactory = true;
    object.Layer = DEFINE::AVATAR_LAYER;
    object.CallBack = [loaded = std::move(loaded)](Object* made) {
        if (made) {
            loaded(*made);
        }
    };
    object.LoadObject();
}

void BaseRenderAvatar::LoadAllComplete() {
    ShowGray();
    if (const std::function<void()> complete = loadComplete) {
        complete();
    }
}

void BaseRenderAvatar::CreateStage(const std::string& path, Vector3 position, Vector3 degrees) {
    Make(path, eObjectType::Stage, [self = Ref(this), position, degrees](Object& stage) {
        stage.SetParent(self->m_widget ? &self->Rig() : nullptr, Object::Keep::LocalPose);
        stage.GetTransform().SetLocalPosition(position);
        stage.GetTransform().SetLocalAngles(degrees);
    });
}

void BaseRenderAvatar::Release() {
    ++m_loading;
    m_files.clear();
    ReleaseRig();
}

void BaseRenderAvatar::ReleaseRig() {
    m_grayLooks.clear();
    while (!m_objects.empty()) { // weapons before who holds them
        m_objects.pop_back();
    }
    m_model = nullptr;
    m_placed = false;
    if (m_rootObj) {
        m_rootObj->Destroy();
        m_rootObj = nullptr;
    }
    if (m_picture && Widget()->GetTexture() == m_picture) {
        Widget()->ResetTexture();
    }
    m_picture = nullptr;
    const Object* const widget = Widget() ? Widget()->ElementObj() : nullptr;
    if (auto* const spin = widget ? widget->Get<engine::SpinWithDrag>() : nullptr) {
        spin->Destroy();
    }
}

// --- the rig ---

Object& BaseRenderAvatar::Rig() {
    if (!m_rootObj) {
        m_rootObj = &Object::Make("RenderAvatar");
        m_rootObj->GetTransform().SetPosition(
            {Apart * static_cast<float>(++s_positionIndex), -BelowTheWorld, 0});
        m_rootObj->Add<engine::GroundLight>().ShineWithin(Apart / 2, {1, 1, 1, 1});
        Object& eye = Object::Make("Camera", m_rootObj.Get());
        auto& camera = eye.Add<Camera>();
        camera.settings.clear = m_look == eLook::Picture ? Camera::Clear::Color : Camera::Clear::DepthOnly;
        camera.settings.layers = 0; // until it knows where to look
        camera.settings.fieldOfView = FieldOfView;
        camera.settings.farthest = Apart;
        eye.Add<MyUIViewport>().avatar = this;
    }
    return *m_rootObj;
}

Camera* BaseRenderAvatar::GetCamera() const {
    return m_rootObj ? m_rootObj->GetBelow<Camera>() : nullptr;
}

void BaseRenderAvatar::Stand(Object& model) {
    m_model = &model;
    if (!m_widget) {
        return;
    }
    model.SetParent(&Rig(), Object::Keep::LocalPose);
    model.GetTransform().SetLocalPosition(Vector3(0));
    model.GetTransform().SetLocalAngles({0, 180, 0});
    AddSpinMouse(model);
}

void BaseRenderAvatar::Place(Vector3 position, Vector3 degrees, float scale) {
    if (!m_model) {
        return;
    }
    m_model->GetTransform().SetLocalPosition(position);
    m_model->GetTransform().SetLocalAngles(degrees);
    m_model->GetTransform().SetLocalScale(Vector3(scale));
    if (Camera* const camera = GetCamera()) {
        camera->GetTransform().SetLocalPosition(Vector3(0));
        m_placed = true;
    }
}

void BaseRenderAvatar::AddSpinMouse(Object& model) {
    engine::PictureBox* const box = Widget()->MyTexture();
    if (box && bSpinMouse && m_look != eLook::Picture) {
        box->FitCollider();
        box->GetObject().GetOrAdd<engine::SpinWithDrag>().target = &model;
    }
}

void BaseRenderAvatar::SetGray(float gray) {
    m_gray = gray;
    ShowGray();
}

void BaseRenderAvatar::ShowGray() {
    m_grayLooks.clear();
    if (!m_model || m_gray <= 0) {
        return;
    }
    for (engine::Renderer* const renderer : m_model->GetAllBelow<engine::Renderer>()) {
        m_grayLooks.push_back(std::make_unique<BodyLook>(*renderer));
        if (const auto material = m_grayLooks.back()->ReplaceShader(DynamicShader::GetShader("VeZizivi/Gray/Diffuse"))) {
            material->SetFloat("_Gray", m_gray);
        }
    }
}

// --- the camera ---

// In pixels. Nothing while the widget is not shown.
std::optional<Rect> BaseRenderAvatar::PlaceOnScreen() const {
    const engine::PictureBox* const box = Widget()->MyTexture();
    const Camera* const screen = box && box->Running() ? CameraThatSees(box->GetObject().Layer()) : nullptr;
    if (!screen) {
        return {};
    }
    const Rect rect = box->LocalRect();
    const auto onScreen = [&](float x, float y) {
        return Vector2(screen->WorldToScreen(box->GetTransform().ToWorld({x, y, 0})));
    };
    const Vector2 from = onScreen(rect.x, rect.y);
    const Vector2 size = onScreen(rect.x + rect.width, rect.y + rect.height) - from;
    return size.x >= 1 && size.y >= 1 ? std::optional(Rect{from.x, from.y, size.x, size.y}) : std::nullopt;
}

// The picture that a camera in the widget would have, wherever the widget lies: the model is not seen askance.
void BaseRenderAvatar::Aim(Camera& camera) {
    const std::optional<Rect> place = m_model ? PlaceOnScreen() : std::nullopt;
    camera.settings.layers = place ? SeenLayers : 0;
    if (!place) {
        return;
    }
    const float aspect = place->width / place->height;
    if (!std::exchange(m_placed, true)) {
        StepBack(camera, aspect);
    }
    camera.settings.projection.reset();
    camera.settings.aspect = aspect;
    if (m_look == eLook::Picture) {
        TakePicture(camera, {place->width, place->height});
        return;
    }
    const Rect window{0, 0, static_cast<float>(engine::Painter::Width()), static_cast<float>(engine::Painter::Height())};
    const Rect seen = m_look == eLook::Limited ? Overlap(*place, window) : window;
    camera.settings.viewport = {seen.x / window.width, seen.y / window.height, seen.width / window.width,
                                seen.height / window.height};
    const Vector2 half = glm::max(Vector2(seen.width, seen.height) / 2.0f, Vector2(1));
    const Vector2 beside = (Middle(*place) - Middle(seen)) / half;
    Matrix part(1);
    part[0][0] = place->width / 2 / half.x;
    part[1][1] = place->height / 2 / half.y;
    part[3] = {beside, 0, 1};
    camera.settings.projection = part * camera.Projection();
    if (const Camera* const screen = CameraThatSees(Widget()->ElementObj()->Layer())) {
        camera.settings.depth = static_cast<float>(m_depth.value_or(static_cast<int>(screen->settings.depth) - 1));
    }
}

void BaseRenderAvatar::StepBack(Camera& camera, float aspect) {
    std::optional<engine::Bounds> all;
    for (const engine::Renderer* const renderer : m_model->GetAllBelow<engine::Renderer>(Object::Find::Active)) {
        if (renderer->Running() && !renderer->FacesCameras()) {
            const engine::Bounds bounds = renderer->GetBounds();
            all ? all->Include(bounds) : void(all = bounds);
        }
    }
    if (all) {
        const float half = std::max(all->extents.y, all->extents.x / aspect) * Rim;
        const float distance = half / std::tan(glm::radians(camera.settings.fieldOfView / 2)) + all->extents.z;
        camera.GetTransform().SetPosition(all->centre - engine::Forward * distance);
    }
}

// Once; then neither model nor camera is needed any more.
void BaseRenderAvatar::TakePicture(Camera& camera, Vector2 size) {
    if (m_picture) {
        return;
    }
    const auto pixels = [](float length) { return engine::ToInt32(length) * PictureDetail; };
    m_picture = engine::MakeShared<engine::RenderTexture>(pixels(size.x), pixels(size.y));
    camera.settings.target = m_picture;
    camera.AddHook(Camera::Moment::AfterDraw, camera, "picture", [self = Ref(this)](Camera&) {
        if (self) {
            const Ref<engine::RenderTexture> picture = std::exchange(self->m_picture, nullptr);
            self->ReleaseRig();
            self->Widget()->SetRenderTarget(picture);
            self->m_picture = picture;
        }
    });
}

} // namespace game
