/*
 * Shows a model inside a widget: it stands far from the world before a camera of its own, whose
 * texture appears in a picture box under the widget. Stand puts the model into this rig, and
 * MyUIViewport calls Aim in its late updates, which sets the camera's distance, makes the picture
 * and turns the camera off while the widget is not seen. ReleaseRig takes it all down; Release
 * also forgets the preloaded files.
 */
#include "game/world/previews/BaseRenderAvatar.hpp"

#include "engine/render/Camera.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/ui/DragDrop.hpp"
#include "engine/ui/UiRoot.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/shaders/DynamicShader.hpp"

namespace game {

using engine::Camera;
using engine::Object;
using engine::Ref;
using engine::Vector2;
using engine::Vector3;

namespace {

constexpr uint32_t SeenLayers = 1u << DEFINE::EFFECT_LAYER | 1u << DEFINE::AVATAR_LAYER | 1u << DEFINE::RELICE_LAYER;
constexpr float Apart = 20;             // metres from one model to the next, so that no camera sees another one's
constexpr int Places = 500;             // far out, bodies tremble; so many models never stand there at once
constexpr float FarFromTheWorld = 1000; // where no place has its light
constexpr int DrawnFirst = -100;        // before the cameras of the screens, which show the picture
constexpr float PixelsAPixel = 2;       // of the picture for one on the screen, so that its edges are smooth…
constexpr float MostPixels = 1024;      // …on either side
constexpr float Rim = 1.04f;            // of the widget, around the model
constexpr Vector2 ReachOut{2, 1.4f};    // how much larger than the widget the picture is of what may reach out of it

int s_positionIndex = 0;

// As it stands there now. What a body holds counts only when asked for.
std::optional<engine::Bounds> BoundsOf(const Object& model, bool withWeapons) {
    const bool isBody = model.GetBelow<engine::SkinnedRenderer>();
    std::optional<engine::Bounds> all;
    for (const engine::Renderer* const renderer : model.GetAllBelow<engine::Renderer>(Object::Find::Active)) {
        // In a model with a skinned renderer, whatever is not skinned counts as held. A model
        // without one, such as a weapon shown alone, is measured whole.
        const bool isHeld = isBody && !dynamic_cast<const engine::SkinnedRenderer*>(renderer);
        const bool counts = renderer->Running() && !renderer->FacesCameras() && (withWeapons || !isHeld);
        const Ref<engine::Mesh> mesh = counts ? renderer->GetMesh() : nullptr;
        if (!mesh) {
            continue;
        }
        for (const Vector3 corner : mesh->GetContent().positions) {
            // Each vertex goes in as a box without extent. If nothing counts, the result stays
            // empty and the camera is not moved.
            Include(all, {renderer->GetTransform().ToWorld(corner), Vector3(0)});
        }
    }
    return all;
}

} // namespace

// Draws only while somebody sees it.
class BaseRenderAvatar::MyUIViewport final : public engine::Component {
public:
    Ref<BaseRenderAvatar> avatar;
    // Goes on while the camera beside it is switched off, so that Aim can switch it on again.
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

// Without a widget there is no rig: Stand only notes the model, and where it stands is left to
// others.
BaseRenderAvatar::BaseRenderAvatar() : AnyShown(nullptr) {}

BaseRenderAvatar::~BaseRenderAvatar() {
    ReleaseRig();
}

// --- loading ---

void BaseRenderAvatar::Preload(const std::vector<std::string>& paths) {
    Release();
    const auto missing = std::make_shared<size_t>(std::ranges::count_if(paths, std::not_fn(LoadHelp::IsNone)));
    // Each request remembers the value of m_loading. If it was 3 and another Release has made it
    // 4, a late answer is dropped and cannot mix with the new files. The count is shared by all
    // answers, and the last one completes the preload.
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
    // The object is owned and fully set up before LoadObject runs, so an answer that comes at once
    // finds everything in place.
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
    // A gray that was set before the model stood found no renderers then, so it is applied now.
    ShowGray();
    // Calls a copy, so that the handler may replace loadComplete while it runs.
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
    // These looks were made from renderers of the objects below, so they go first.
    m_grayLooks.clear();
    while (!m_objects.empty()) { // weapons before who holds them
        m_objects.pop_back();
    }
    m_model = nullptr;
    // The next model has to be measured anew.
    m_placed = false;
    if (m_rootObj) {
        m_rootObj->SetActive(false); // it goes at the end of the frame, and must not aim at the next model until then
        m_rootObj->Destroy();
        m_rootObj = nullptr;
    }
    if (m_picture) {
        m_picture->GetObject().Destroy();
        m_picture = nullptr;
    }
    const Object* const widget = Widget() ? Widget()->ElementObj() : nullptr;
    if (auto* const spin = widget ? widget->Get<engine::SpinWithDrag>() : nullptr) {
        spin->DestroyNow(); // the next model may come at once, and take what is there
    }
}

// --- the rig ---

Object& BaseRenderAvatar::Rig() {
    // Made on first need, so a stage and a model share one rig whichever of them comes first.
    if (!m_rootObj) {
        m_rootObj = &Object::Make("RenderAvatar");
        // Runs from 1 to 500 and then starts over: the first rig stands at x = 20, the 500th at
        // 10000 and the one after it at 20 again.
        s_positionIndex = s_positionIndex % Places + 1;
        m_rootObj->GetTransform().SetPosition({Apart * static_cast<float>(s_positionIndex), 0, FarFromTheWorld});
        Object& eye = Object::Make("Camera", m_rootObj.Get());
        auto& camera = eye.Add<Camera>();
        camera.settings.depth = DrawnFirst;
        camera.settings.clear = Camera::Clear::Color;
        camera.settings.layers = SeenLayers;
        camera.settings.farthest = Apart;
        // Off until Aim finds both a model and a visible widget.
        camera.SetEnabled(false);
        eye.Add<MyUIViewport>().avatar = this;
    }
    return *m_rootObj;
}

void BaseRenderAvatar::Stand(Object& model) {
    m_model = &model;
    if (!m_widget) {
        return;
    }
    model.SetParent(&Rig(), Object::Keep::LocalPose);
    model.GetTransform().SetLocalPosition(Vector3(0));
    // Half a turn, to face the camera, which looks forward from behind the origin.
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
    if (m_rootObj) {
        // With the camera at the origin of the rig, the given position is the place as seen from
        // it. Setting m_placed keeps Aim from stepping back and undoing this.
        m_rootObj->GetBelow<Camera>()->GetTransform().SetLocalPosition(Vector3(0));
        m_placed = true;
    }
}

void BaseRenderAvatar::AddSpinMouse(Object& model) {
    engine::PictureBox* const box = Widget()->MyTexture();
    // In the Picture look the model is gone after the first drawing, so there would be nothing to
    // turn.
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
    if (m_look == eLook::Picture) { // which may have been taken long ago
        if (m_picture) {
            // A picture is either gray or not: each amount above 0 gives the same colour.
            m_picture->SetColor({m_gray > 0 ? 0.0f : 1.0f, 1, 1, 1});
        }
        return;
    }
    // Starts afresh each time, so that repeated calls do not pile up looks and an amount of 0
    // leaves none.
    m_grayLooks.clear();
    if (!m_model || m_gray <= 0) {
        return;
    }
    for (engine::Renderer* const renderer : m_model->GetAllBelow<engine::Renderer>()) {
        m_grayLooks.push_back(std::make_unique<BodyLook>(*renderer));
        if (const auto material =
                m_grayLooks.back()->ReplaceShader(DynamicShader::GetShader("VeZizivi/Gray/Diffuse"))) {
            material->SetFloat("_Gray", m_gray);
        }
    }
}

// --- the camera ---

void BaseRenderAvatar::Aim(Camera& camera) {
    engine::PictureBox* const widget = Widget()->MyTexture();
    const bool seen = m_model && widget && widget->Running() && widget->Width() > 0 && widget->Height() > 0;
    camera.SetEnabled(seen);
    if (!seen) {
        return;
    }
    // Happens once for each model, in the first frame in which it is seen. The check above has
    // made sure that the height is not 0, by which this divides.
    if (!std::exchange(m_placed, true)) {
        StepBack(camera, static_cast<float>(widget->Width()) / static_cast<float>(widget->Height()));
    }
    if (!m_picture) {
        ShowIn(*widget, camera);
    }
}

// So far that the whole model is seen.
void BaseRenderAvatar::StepBack(Camera& camera, float aspect) {
    if (const std::optional<engine::Bounds> all = BoundsOf(*m_model, m_look != eLook::Free)) {
        // The tighter side decides. With extents of 1 in height and 0.6 in width and an aspect of
        // 0.5, the width needs 0.6 / 0.5 = 1.2, and the rim makes it 1.248.
        const float half = std::max(all->extents.y, all->extents.x / aspect) * Rim;
        // At a field of view of 90 degrees the tangent is 1, so a half of 1.248 needs 1.248 metres
        // at m_size 1, and half of that at m_size 2. The depth is added because the front of the
        // model is nearer than its centre.
        const float distance = half / std::tan(glm::radians(m_fieldOfView / 2)) / m_size + all->extents.z;
        camera.GetTransform().SetPosition(all->centre - engine::Forward * distance);
    }
}

void BaseRenderAvatar::ShowIn(engine::PictureBox& widget, Camera& camera) {
    const Vector2 larger = m_look == eLook::Free ? ReachOut : Vector2(1);
    const Vector2 size = Vector2(widget.Width(), widget.Height()) * larger;
    // A Free widget of 300 by 400 has a picture of 600 by 560. At one pixel per unit that asks for
    // 1200 by 1120, which is scaled by 1024 / 1200 to 1024 by about 956, so the proportions stay.
    const Vector2 wanted = size * engine::UiRoot::PixelsPerUnit() * PixelsAPixel;
    const Vector2 pixels = wanted * std::min(1.0f, MostPixels / std::max(wanted.x, wanted.y));
    // Widens the view as much as the picture is taller than the widget, so that the model keeps
    // the size that StepBack reckoned with. For Free, 90 degrees become about 109, as the tangent
    // grows from 1 to 1.4.
    camera.settings.fieldOfView = 2 * glm::degrees(std::atan(std::tan(glm::radians(m_fieldOfView / 2)) * larger.y));
    camera.settings.target =
        engine::MakeShared<engine::RenderTexture>(engine::ToInt32(pixels.x), engine::ToInt32(pixels.y));

    Object& object = Object::Make("model", &widget.GetObject());
    object.SetLayer(widget.GetObject().Layer());
    m_picture = &object.Add<engine::PictureBox>();
    m_picture->SetSize(engine::ToInt32(size.x), engine::ToInt32(size.y));
    m_picture->SetDepth(widget.Depth());
    m_picture->SetTexture(camera.settings.target);
    const engine::Rect place = widget.LocalRect();
    // The centre of the widget's rectangle, wherever its origin lies, so that a larger picture
    // reaches out evenly on all sides.
    object.GetTransform().SetLocalPosition({place.x + place.width / 2, place.y + place.height / 2, 0});

    if (m_look == eLook::Picture) {
        // SetGray may have been called before there was a picture to tint.
        ShowGray();
        camera.AddHook(Camera::Moment::AfterDraw, camera, "picture", [self = Ref(this)](Camera&) {
            if (self) {
                // ReleaseRig destroys the picture it finds in m_picture, so it is taken out first
                // and put back afterwards. The next release then removes it.
                const Ref<engine::PictureBox> picture = std::exchange(self->m_picture, nullptr);
                self->ReleaseRig(); // neither model nor camera is needed any more
                self->m_picture = picture;
            }
        });
    }
}

} // namespace game
