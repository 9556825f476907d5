#include "game/ui/panels/UIManager.hpp"

#include "engine/assets/BuiltIn.hpp"
#include "engine/base/Barrier.hpp"
#include "engine/base/Text.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/render/Painter.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/UiRoot.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/UIPort.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/lists/ComponentFactory.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/panels/AnchorCamera.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/panels/MyUIAnchor.hpp"
#include "game/ui/panels/WindowLayoutManager.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

#include <set>

namespace game {

using engine::Camera;
using engine::Concat;
using engine::Object;
using engine::Ref;
using engine::Vector2;
using engine::Vector3;

namespace {

constexpr float UsualFontSize = 22;
constexpr float PerspectiveDistance = 1730; // at which a unit is as large as on the flat cameras

// Those that stay when screens are closed because the game goes on elsewhere.
const std::set<std::string> Lasting = {"panel_ui_loading_circle", "panel_ui_levelup", "panel_ui_publicaward",
                                       "panel_ui_systip"};

std::vector<UIManager::GetScreen>& NamedScreens() {
    static std::vector<UIManager::GetScreen> screens;
    return screens;
}

bool NeedsNoRow(const std::string& panel) {
    return panel == "panel_ui_loading" || panel == "panel_ui_splash"; // they come before the tables
}

// For a walk during which screens open and close.
template <class Function>
void ForEach(const std::vector<Ref<BaseMediator>>& screens, const Function& function) {
    for (size_t i = 0; i < screens.size(); ++i) {
        if (const Ref<BaseMediator> screen = screens[i]) {
            engine::Guarded([&] { function(*screen); });
        }
    }
}

} // namespace

// --- start ---

void UIManager::Init() {
    CreateCameras();
    const auto load = [](const std::string& panel, LoadDelegate loaded) {
        LoadHelp::LoadObject(panel, UITool::GetPanelRelativePath(panel), LoadPriority::Normal, std::move(loaded), false,
                             true);
    };
    load("panel_ui_systemnotice", {});
    UITool::PreloadIconTexture("title_ration", eResType::Public);
    load("panel_ui_splash", [](auto&&...) { uiPort.SplashMediator.Open(); });
    load("panel_ui_loading", [](auto&&...) { uiPort.ResourceManager.StartDownload(); });
}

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

void UIManager::OpenWnd(BaseMediator& bm) {
    if (std::ranges::find(m_openMediatorList, Ref(&bm)) == m_openMediatorList.end()) {
        m_openMediatorList.emplace_back(&bm);
        if (!bm.Fixed) {
            WindowLayoutManager::GetInst().ExclusionGroup(bm);
        }
    }
}

void UIManager::CloseWnd(BaseMediator& bm) {
    std::erase(m_openMediatorList, Ref(&bm));
}

// --- frame ---

void UIManager::Update() {
    const eLanguageType language = CGameConfig::GetInst().LanguageType();
    if (std::exchange(m_textLanguage, language) != language) {
        engine::Label::ReloadCaptions();
    }
    ForEach(m_openMediatorList, [](BaseMediator& screen) { screen.Update(); });
    BannerMediator::ShowNext();
}

void UIManager::LateUpdate() {
    ForEach(m_openMediatorList, [](BaseMediator& screen) { screen.LateUpdate(); });
    ComponentFactory::GetInst().FrameEnds();
}

// --- screens ---

bool UIManager::Register(GetScreen screen) {
    NamedScreens().push_back(screen);
    return true;
}

BaseMediator* UIManager::GetMediator(const std::string& winName) const {
    for (const GetScreen screen : NamedScreens()) {
        if (screen().PanelName() == winName) {
            return &screen();
        }
    }
    return nullptr;
}

void UIManager::OpenMediator(const std::string& winName) const {
    if (BaseMediator* const screen = GetMediator(winName)) {
        screen->Open();
    }
}

void UIManager::CloseAllWnd(bool bCloseAll) {
    const auto goes = [&](const BaseMediator& screen) { return bCloseAll || !Lasting.contains(screen.PanelName()); };
    const std::vector<Ref<BaseMediator>> open = m_openMediatorList;
    ForEach(BaseMediator::OnTheirWay(), [&](BaseMediator& screen) {
        if (goes(screen)) {
            screen.Close();
        }
    });
    m_currentOpenMediatorDict.clear();
    ForEach(open, [&](BaseMediator& screen) {
        if (screen.IsOpen() && goes(screen)) {
            if (screen.ComesBack()) {
                m_currentOpenMediatorDict.emplace_back(&screen);
            }
            screen.SetImmediateClose();
            screen.Close();
        }
    });
}

void UIManager::OpenCurrentWnd() {
    const std::vector<Ref<BaseMediator>> closed = m_currentOpenMediatorDict;
    ForEach(closed, [](BaseMediator& screen) {
        if (!screen.IsOpen()) {
            screen.Open();
        }
    });
}

void UIManager::CloseConflictWindow(const BaseMediator& bm) {
    if (!bm.IsConflict) {
        return;
    }
    const std::vector<Ref<BaseMediator>> open = m_openMediatorList;
    ForEach(open, [&](BaseMediator& screen) {
        if (&screen != &bm && screen.IsConflict) {
            screen.Close();
        }
    });
}

bool UIManager::IsOpen(const std::string& winName) const {
    return std::ranges::any_of(m_openMediatorList,
                               [&](const auto& screen) { return screen && screen->PanelName() == winName; });
}

bool UIManager::TapWayBack() const {
    const std::vector<Ref<BaseMediator>> coming = BaseMediator::OnTheirWay();
    const bool bringsOne = std::ranges::any_of(coming, [](const auto& screen) {
        const PanelContent* const row = GetPanelInfo(screen->PanelName());
        return row && !row->AddCollider; // the column says who catches no touches
    });
    if (bringsOne) {
        return true;
    }
    const std::vector<Ref<BaseMediator>> open(m_openMediatorList.rbegin(), m_openMediatorList.rend());
    return std::ranges::any_of(open, [](const auto& screen) { return screen && screen->TapWayBack(); });
}

bool UIManager::IsTopDepth(const BaseMediator& bm) const {
    return std::ranges::none_of(
        m_openMediatorList, [&](const Ref<BaseMediator>& screen) { return screen && screen->Depth() > bm.Depth(); });
}

void UIManager::Tell(const std::string& news, const engine::Args& args) {
    const std::vector<Ref<BaseMediator>> open = m_openMediatorList;
    ForEach(open, [&](BaseMediator& screen) { screen.OnNews(news, args); });
}

void UIManager::SetCommonGold(int32_t goldNum) {
    const std::vector<Ref<BaseMediator>> open = m_openMediatorList;
    ForEach(open, [&](BaseMediator& screen) { screen.SetGold(goldNum); });
}

void UIManager::SetCommonDiamond(int32_t diamondNum) {
    const std::vector<Ref<BaseMediator>> open = m_openMediatorList;
    ForEach(open, [&](BaseMediator& screen) { screen.SetDiamond(diamondNum); });
}

// --- touch ---

void UIManager::IsLockWiskEvent(bool flag, const BaseMediator* screen) {
    const bool elsesLock = m_bLockUI && !m_lockingScreen;
    m_lockingScreen = flag && !elsesLock ? screen : nullptr; // the last one that moves ends it
    m_bLockUI = flag;
    for (const CUICameraAtr& camera : m_uiCameraDict) {
        if (camera.m_uiCamera && camera.m_depthIndex != eUICameraType::PerspectiveThree) {
            camera.m_uiCamera->layers = flag ? 0 : 1u << camera.layer;
        }
    }
}

void UIManager::EndLockOf(const BaseMediator& screen) {
    if (m_bLockUI && m_lockingScreen.Get() == &screen) {
        IsLockWiskEvent(false);
    }
}

bool UIManager::MouseInWisk() {
    return engine::EventCamera::Under(engine::Input::PointerPosition()).object;
}

// --- cameras and sizes ---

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

// --- fonts ---

namespace {

const char* FontOf(eLanguageType language) {
    const bool known = language >= eLanguageType::SimpleChinese && language <= eLanguageType::YueNan;
    return known ? "DynamicFont/cross" : "";
}

} // namespace

Ref<engine::Font> UIManager::GetFont() {
    const eLanguageType language = CGameConfig::GetInst().LanguageType();
    const std::string name = FontOf(language);
    if (m_font || name.empty()) {
        return m_font;
    }
    m_font = engine::BuiltIn::Get<engine::Font>(name);
    const bool manyLetters = language == eLanguageType::SimpleChinese || language == eLanguageType::TraditionalChinese;
    const auto letters = m_font && manyLetters ? engine::BuiltIn::Get<engine::TextAsset>("config") : nullptr;
    if (letters) {
        m_font->Prepare(letters->text, static_cast<int>(std::lround(UsualFontSize * GetUIScale())));
    }
    return m_font;
}

void UIManager::ResetFont(eLanguageType currlanguage, eLanguageType nextlanguage) {
    const std::string current = FontOf(currlanguage);
    const std::string next = FontOf(nextlanguage);
    if (m_font && !next.empty() && next != current) {
        engine::BuiltIn::LetGo(current);
        m_font = engine::BuiltIn::Get<engine::Font>(next);
    }
}

void UIManager::SetLabelColorTo(CLabel& cLabel) {
    const engine::Curve pulse({{0, 0}, {0.25f, 1}, {0.5f, 0}, {0.8f, 1}, {1, 0}});
    cLabel.GetTweenTweenColor().Begin(cLabel.ElementObj(), {1, 1, 1, 1}, {1, 0, 0, 1}, 1, 0,
                                      AnimationCurveTool::CurveBaseType::VariableCurve, engine::Tween::Easing::Linear,
                                      engine::Tween::Style::Once, 0, pulse);
}

} // namespace game
