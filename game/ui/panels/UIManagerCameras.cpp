// The cameras that draw the screens, and where below them a screen hangs.
#include "engine/base/Text.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/render/Painter.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/UiRoot.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/panels/AnchorCamera.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/panels/MyUIAnchor.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

using engine::Camera;
using engine::Concat;
using engine::Object;
using engine::Vector2;
using engine::Vector3;

namespace {

constexpr float PerspectiveDistance = 1730; // at which a unit is as large as on the flat cameras

bool NeedsNoRow(const std::string& panel) {
    return panel == "panel_ui_loading" || panel == "panel_ui_splash"; // they come before the tables
}

} // namespace

void UIManager::CreateCameras() {
    m_uiCameraDict = {
        {},
        MakeCamera(eUICameraType::OrthographicOne, true, DEFINE::WISK_DEPTH_2D_ONE, DEFINE::WISK_LAYER_ONE),
        MakeCamera(eUICameraType::OrthographicTwo, true, DEFINE::WISK_DEPTH_2D_TWO, DEFINE::WISK_LAYER_TWO),
        MakeCamera(eUICameraType::PerspectiveOne, false, DEFINE::WISK_DEPTH_3D_ONE, DEFINE::WISK3D_LAYER),
        MakeCamera(eUICameraType::PerspectiveTwo, false, DEFINE::WISK_DEPTH_3D_TWO, DEFINE::WISK3D_LAYER_TWO),
        MakeCamera(eUICameraType::OrthographicThree, true, DEFINE::WISK_DEPTH_2D_THREE, DEFINE::WISK_LAYER_THREE),
        MakeCamera(eUICameraType::PerspectiveThree, false, DEFINE::WISK_DEPTH_3D_THREE, DEFINE::WISK3D_LAYER_THREE),
    };
    // A perspective camera has no screen edges of its own.
    const auto edges = [this](int32_t of, int32_t from) {
        m_uiCameraDict[of].m_anchorCamera = m_uiCameraDict[from].m_anchorCamera;
    };
    edges(eUICameraType::PerspectiveOne, eUICameraType::OrthographicTwo);
    edges(eUICameraType::PerspectiveTwo, eUICameraType::OrthographicTwo);
    edges(eUICameraType::PerspectiveThree, eUICameraType::OrthographicThree);
    m_bLockUI = false;
}

CUICameraAtr UIManager::MakeCamera(int32_t index, bool flat, float depth, int layer) {
    Object& root = Object::Make(Concat("UIRoot(", flat ? "2D" : "3D", ")(", index, ")"));
    root.SurviveSceneChanges();
    root.SetLayer(layer);
    root.GetTransform().SetLocalPosition({index * 1000, 0, 0}); // far enough never to see each other
    root.Add<engine::UiRoot>();

    Object& object = Object::Make("UICamera", &root);
    object.SetLayer(layer);
    object.GetTransform().SetLocalPosition(Vector3(0));
    object.GetTransform().SetLocalScale(Vector3(1));
    Camera& camera = object.Add<Camera>();
    camera.settings.depth = depth;
    camera.settings.clear = Camera::Clear::DepthOnly;
    camera.settings.layers = 1u << layer;
    camera.settings.orthographic = flat;
    camera.settings.size = 1;
    camera.settings.nearest = flat ? -2 : 0.1f;
    camera.settings.farthest = flat ? 2 : 1000;
    camera.settings.fieldOfView = 25;

    engine::EventCamera& touches = object.Add<engine::EventCamera>();
    touches.layers = 1u << layer;
    engine::Layers::SetOnlyTouched(layer);
    if (!flat) {
        Object& centre = Object::Make(MyUIAnchor::NameOf(eUIAnchor::Center), &object);
        centre.SetLayer(layer);
        centre.GetTransform().SetLocalPosition({0, 0, PerspectiveDistance});
        centre.GetTransform().SetLocalScale(Vector3(1));
    }
    return {index, &touches, &camera, flat ? &object.Add<AnchorCamera>() : nullptr, &root, layer};
}

// --- a screen's place ---

const PanelContent* UIManager::GetPanelInfo(const std::string& name) {
    const PanelContent* found = nullptr;
    for (const auto& [id, row] : HolderManager::m_PanelHolder.GetDict()) {
        if (row.PanelName == name && found) {
            MyLog::LogError(Concat("panel has the same key:", name));
        } else if (row.PanelName == name) {
            found = &row;
        }
    }
    return found;
}

std::unique_ptr<CPanel> UIManager::AddPanel(BaseMediator& baseMediator, Object& obj) {
    const std::string name = obj.Name();
    int32_t cameraType = eUICameraType::OrthographicOne;
    auto side = eUIAnchor::Center;
    if (!NeedsNoRow(name)) {
        const PanelContent* const row = GetPanelInfo(name);
        if (!row) {
            MyLog::LogError(Concat("the PanelContent name : ", name, " is null"));
            return nullptr;
        }
        cameraType = row->UIType;
        const bool alwaysCentred =
            cameraType == eUICameraType::PerspectiveOne || cameraType == eUICameraType::PerspectiveTwo;
        side = alwaysCentred ? eUIAnchor::Center : static_cast<eUIAnchor::Value>(row->AnchorDot);
    }
    auto panel = std::make_unique<CPanel>(true, name, &obj);
    if (const CUICameraAtr* const camera = GetCameraAtr(cameraType)) {
        panel->SetLayer(camera->layer);
        panel->SetParentObj(FindAnchor(*camera, side));
        for (MyUIAnchor* const anchor : obj.GetAllBelow<MyUIAnchor>()) {
            anchor->SetMyAnchorCamera(camera->m_anchorCamera.Get());
        }
        baseMediator.SetCamera(*camera);
    }
    return panel;
}

Object* UIManager::FindAnchor(const CUICameraAtr& camera, eUIAnchor::Value side) {
    Object& parent = camera.m_camera->GetObject();
    const char* const name = MyUIAnchor::NameOf(side);
    if (Object* const found = parent.Child(name)) {
        return found;
    }
    if (!camera.m_camera->settings.orthographic) {
        MyLog::LogError(Concat("A panel at the ", name, " of camera ", camera.m_depthIndex, " cannot be seen"));
    }
    Object& anchor = Object::Make(name, &parent);
    anchor.SetLayer(camera.layer);
    anchor.GetTransform().SetLocalPosition(Vector3(0));
    anchor.GetTransform().SetLocalScale(Vector3(1));
    MyUIAnchor& place = anchor.Add<MyUIAnchor>();
    place.anchor = side;
    place.SetMyAnchorCamera(camera.m_anchorCamera.Get());
    return &anchor;
}

// --- asked by others ---

const CUICameraAtr* UIManager::GetCameraAtr(int32_t index) const {
    const bool exists = index > 0 && index < std::ssize(m_uiCameraDict) && m_uiCameraDict[index].m_camera;
    return exists ? &m_uiCameraDict[index] : nullptr;
}

Camera* UIManager::GetCamera(int32_t cameraType) const {
    const CUICameraAtr* const camera = GetCameraAtr(cameraType);
    return camera ? camera->m_camera.Get() : nullptr;
}

float UIManager::GetUIWidthScale() {
    return static_cast<float>(engine::Painter::Width()) / DEFINE::STANDARD_WIDTH;
}

float UIManager::GetUIScale() {
    return engine::UiRoot::PixelsPerUnit();
}

Vector2 UIManager::GetScreenSize() const {
    const CUICameraAtr* const camera = GetCameraAtr(eUICameraType::OrthographicOne);
    const AnchorCamera* const anchor = camera ? camera->m_anchorCamera.Get() : nullptr;
    return anchor ? Vector2(AnchorCamera::WorldScaleToLoaclScale(anchor->GetTransform(), anchor->GetFullScreenScale()))
                  : Vector2(0);
}

} // namespace game
