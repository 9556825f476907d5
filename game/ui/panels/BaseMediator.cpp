/*
 * Carries a screen from the request to open it to its hiding. Open starts a round of loading; once
 * the last resource has answered, GoOn loads the panel or, if it is there, hands over to
 * DirectOpen, which shows it, sets it up and runs the callback. Close hides the panel but keeps
 * it, and the panel calls back for Release when the hiding is done. Answers come late, so the
 * later steps look at the state to see whether the screen is still Loading or was closed
 * meanwhile.
 */
#include "game/ui/panels/BaseMediator.hpp"

#include "engine/base/Log.hpp"
#include "engine/host/Platform.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Touch.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/UIPort.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/Layouts.hpp"
#include "game/ui/widgets/ButtonEvent.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

using engine::Object;
using engine::Ref;
using engine::Referable;
using engine::Vector2;
using engine::Vector3;

namespace {

// A later BlurBehind puts its own screen here, so the closing of an earlier one leaves the new
// blur alone.
engine::Ref<const BaseMediator> s_blurring; // the screen before the present backdrop

std::vector<BaseMediator*>& AllScreens() {
    static std::vector<BaseMediator*> screens;
    return screens;
}

// They come before their table does. Without them there is no game.
struct FirstScreen {
    std::string_view panel;
    int depth;
};
constexpr FirstScreen FirstScreens[] = {
    {"panel_ui_splash", 100}, {"panel_ui_loading", 1}, {"panel_ui_loadasset", 800}, {"panel_ui_loadassetmsb", 999}};

} // namespace

BaseMediator::BaseMediator(std::string name, std::vector<std::string> components)
    : m_panelName(std::move(name)), m_components(std::move(components)) {
    AllScreens().push_back(this);
}

BaseMediator::~BaseMediator() {
    std::erase(AllScreens(), this);
}

// --- opening ---

void BaseMediator::Open(Handler<> callback) {
    if (IsOpen()) {
        callback();
        return;
    }
    m_callback = std::move(callback);
    // A second request during loading only swaps the callback; the round under way goes on and
    // will run the new one.
    if (m_mediatorState == eBaseMediatorState::Loading) {
        return;
    }
    m_mediatorState = eBaseMediatorState::Loading;
    StartLoading();
}

void BaseMediator::Open(float xpercentage, float ypercentage, Handler<> callback) {
    m_xPercentage = xpercentage;
    m_yPercentage = ypercentage;
    Open(std::move(callback));
}

void BaseMediator::Return() {
    m_isReturning = true;
    // Named with its class, the call goes past an Open that a screen overrides. The flag stays set
    // until Close.
    BaseMediator::Open();
}

void BaseMediator::StartLoading() {
    m_loadResourceList.clear();
    m_loadCount = 0;
    // Closed and opened again while loading, a screen gets answers of two rounds. Those of round 1
    // carry 1 and no longer count once this is 2.
    const uint32_t opening = ++m_opening;
    for (const std::string& name : ComponentNames()) {
        PreloadResources(UITool::GetComponentRelativePath(name));
    }
    Loading();

    const Ref<BaseMediator> self = this;
    // A copy, because an answer inside LoadObject could open the screen, and its handlers could
    // close it or open it again, which changes the member list during the loop.
    const std::vector<std::string> resources = m_loadResourceList;
    for (const std::string& path : resources) {
        const auto completed = [self, opening](auto&&...) {
            if (self) {
                self->LoadResourceCompleted(opening);
            }
        };
        LoadHelp::LoadObject(path, path, LoadPriority::Normal, completed, false, true);
    }
    if (resources.empty()) {
        GoOn();
    }
}

std::vector<std::string> BaseMediator::ComponentNames() const {
    std::vector<std::string> names = m_components;
    for (const AnyRows* const rows : AllRows()) {
        names.push_back(rows->Component);
    }
    return names;
}

// The list holds a path once and none that stays unanswered, since GoOn waits until the answers
// are as many as the entries.
void BaseMediator::PreloadResources(const std::string& path) {
    const bool isKnown = std::ranges::find(m_loadResourceList, path) != m_loadResourceList.end();
    if (!isKnown && !LoadHelp::IsNone(path)) { // nobody would answer
        m_loadResourceList.push_back(path);
    }
}

void BaseMediator::LoadResourceCompleted(uint32_t opening) {
    // With three resources the count goes 1, 2, 3 and the third answer goes on. An answer of an
    // earlier round stops at the first test and leaves the count alone.
    if (opening == m_opening && ++m_loadCount == m_loadResourceList.size()) {
        GoOn();
    }
}

void BaseMediator::GoOn() {
    if (m_panel && !m_panel->ElementObj()) { // gone with everything else: it begins anew
        m_panel = nullptr;
        m_isInited = false;
    }
    if (!m_panel) {
        LoadPanel();
    } else if (m_mediatorState == eBaseMediatorState::Loading) { // else it was closed meanwhile
        DirectOpen();
    }
}

void BaseMediator::LoadPanel() {
    // PreloadUI and an opening can both come here; one request serves both, and LoadPanelComplete
    // looks at the state to see whether the panel is to be shown.
    if (std::exchange(m_loadingPanel, true)) {
        return;
    }
    const Ref<BaseMediator> self = this;
    const auto completed = [self](const std::string&, const Ref<Referable>& asset) {
        if (self) {
            self->LoadPanelComplete(asset);
        }
    };
    LoadHelp::LoadObject(m_panelName, UITool::GetPanelRelativePath(m_panelName), LoadPriority::Normal, completed);
}

void BaseMediator::LoadPanelComplete(const Ref<Referable>& asset) {
    m_loadingPanel = false;
    Object* const instance = Instantiate(asset, m_panelName);
    m_panel = instance ? UIManager::GetInst().AddPanel(*this, *instance) : nullptr;
    if (!m_panel) {
        if (instance) {
            instance->Destroy();
        }
        // In this state the next Open starts the loading afresh; the callback that waited is not
        // run.
        m_mediatorState = eBaseMediatorState::Close;
        if (std::ranges::find(FirstScreens, m_panelName, &FirstScreen::panel) != std::end(FirstScreens)) {
            engine::Log::Error("The game's files are damaged; ./play makes them anew. (", m_panelName, ")");
            engine::Platform::RequestQuit(1);
        }
        return;
    }
    InitArg();
    // Preloaded, or closed while it loaded: the panel is made ready but stays hidden, and the next
    // opening finds it in GoOn.
    if (m_mediatorState == eBaseMediatorState::Close) {
        m_panel->PreloadUI();
        SetUp();
    } else if (m_loadCount == m_loadResourceList.size()) {
        // A preloaded panel can arrive before the resources of an Open that came after it. At two
        // of three nothing happens here; the third answer then finds the panel in GoOn and opens
        // it.
        DirectOpen();
    }
}

void BaseMediator::DirectOpen() {
    m_mediatorState = eBaseMediatorState::Open;
    if (const PanelContent* const row = Fixed ? UIManager::GetPanelInfo(m_panelName) : nullptr) {
        SetDepth(row->Depth);
    }
    UIManager::GetInst().OpenWnd(*this);
    // This builds the widgets, if PreloadUI has not done so yet. SetUp looks them up, so it has to
    // come after.
    m_panel->SetActive(true);
    SetUp();
    if (std::exchange(m_isFirstOpen, false)) {
        FirstOpen();
    }
    UpdatePanel();
    // Emptied before it runs, so that a callback which closes and opens this screen again does not
    // lose the new one.
    std::exchange(m_callback, {})();
}

void BaseMediator::SetUp() {
    if (std::exchange(m_isInited, true)) {
        return;
    }
    Bind(*m_panel);
    if (auto* const title = m_panel->Get<CUITexture>("(Texture)texttipsbg", false)) {
        UITool::LoadIconTexture(*title, "title_ration", eResType::Public);
    }
    for (const char* const key : {"(Button)back", "(Button)close"}) {
        if (auto* const button = m_panel->Get<CButton>(key, false)) {
            SetWayBack(*button);
        }
    }
    AddEvent();
    m_panel->ReleaseCallback = [this] {
        // A fading panel calls this some time after Close. If the screen is Loading again by then,
        // Release would empty the new list of resources, and the count could no longer match it.
        if (m_mediatorState == eBaseMediatorState::Close) { // it may be on its way back
            Release();
        }
    };
}

void BaseMediator::InitArg() {
    for (const auto& [panel, depth] : FirstScreens) {
        if (m_panelName == panel) {
            // Comes before SetDepth, which leaves a screen that is not fixed alone.
            Fixed = true;
            SetDepth(depth);
            m_panel->PopUP = true;
            AddBoxCollider();
            return;
        }
    }
    if (const PanelContent* const row = UIManager::GetPanelInfo(m_panelName)) {
        Fixed = row->IsFixed;
        IsConflict = row->IsConflict;
        m_panel->PopUP = row->PopWindow;
        m_panel->Fade = row->IsFade;
        if (!row->AddCollider) { // the column says who goes without
            AddBoxCollider();
        }
    }
}

void BaseMediator::AddBoxCollider() {
    auto& collider = Panelobj()->GetOrAdd<engine::BoxCollider>();
    collider.SetCentre(Vector3(0));
    collider.SetSize({3000, 3000, 0});
    collider.SetTrigger(true);
}

void BaseMediator::PreloadUI() {
    if (m_panel || m_mediatorState == eBaseMediatorState::Loading) {
        return;
    }
    // With None the panel would arrive at 0 of 0 resources, which LoadPanelComplete takes for a
    // finished opening, and would be shown.
    m_mediatorState = eBaseMediatorState::Close;
    for (const std::string& name : ComponentNames()) {
        LoadHelp::LoadObject("", UITool::GetComponentRelativePath(name), LoadPriority::Normal, {}, false, true);
    }
    LoadPanel();
}

void BaseMediator::UpdatePanel() {
    const eLanguageType language = CGameConfig::GetInst().LanguageType();
    if (std::exchange(m_currLanguageType, language) != language) {
        ResetLabelLanguage();
    }
}

// --- closing ---

void BaseMediator::Close(CButton* /*source*/) {
    const bool wasOpen = IsOpen();
    m_isReturning = false;
    // For a screen that still loads it ends with this: the answers still come and the panel is
    // still made, but it stays hidden.
    m_mediatorState = eBaseMediatorState::Close;
    if (!wasOpen) {
        return;
    }
    UIManager::GetInst().CloseWnd(*this);
    UIManager::GetInst().EndLockOf(*this);
    if (const Object* const panel = Panelobj()) {
        engine::Touch::LetGo(*panel); // it may come back with something else under the finger
    }
    if (s_blurring.Get() == this) {
        s_blurring = nullptr;
        uiPort.ImageEffectManager.CloseFastBlur();
    }
    m_panel->SetActive(false);
    ReleaseParticle();
}

void BaseMediator::Release() {
    ClearShown();
    for (const std::string& path : std::exchange(m_loadResourceList, {})) {
        if (path.find("uiresources/component") == std::string::npos) {
            LoadHelp::RemoveObject(path, true);
        }
    }
}

// --- the panel ---

Object* BaseMediator::Panelobj() const {
    return m_panel ? m_panel->ElementObj() : nullptr;
}

Object* BaseMediator::FindChild(const std::string& path) const {
    return m_panel ? m_panel->FindChild(path) : nullptr;
}

void BaseMediator::ShowChild(const std::string& path, bool show) {
    if (m_panel) {
        m_panel->ShowChild(path, show);
    }
}

int BaseMediator::Depth() const {
    return m_panel ? m_panel->Depth() : 0;
}

void BaseMediator::SetDepth(int depth) {
    Object* const root = Panelobj();
    if (!Fixed || !root) {
        return;
    }
    for (engine::Panel* const panel : root->GetAllBelow<engine::Panel>()) {
        const std::string& name = panel->GetObject().Name();
        // Only the name of the panel itself counts: one inside a component but named otherwise
        // gets the depth too.
        if (!name.starts_with("component") && !name.starts_with("(component")) {
            panel->SetDepth(depth);
        }
    }
}

Vector2 BaseMediator::Position() const {
    return m_panel ? Vector2(m_panel->LocalPosition()) : Vector2(0);
}

void BaseMediator::SetPosition(Vector2 position) {
    const Object* const root = Panelobj();
    if (const auto* const area = root ? root->Get<engine::BoxCollider>() : nullptr) {
        // With a touch area 400 wide, x 100 puts the origin at 300, and an area centred on it
        // begins at 100.
        m_panel->SetLocalPosition({position.x + area->Size().x / 2, position.y, m_panel->LocalPosition().z});
    }
}

bool BaseMediator::IsPointMe() const {
    const Object* const under = engine::EventCamera::Under(engine::Input::PointerPosition()).object;
    return under && under == Panelobj();
}

void BaseMediator::ReleaseParticle() {
    if (m_panel) {
        m_panel->ReleaseAllParticle();
    }
}

void BaseMediator::SetImmediateClose() {
    if (m_panel) {
        // The panel clears this whenever it is shown, so it has no effect if set before an
        // opening.
        m_panel->ImmediateClose = true;
    }
}

// --- what many screens do ---

void BaseMediator::BlurBehind(int32_t camera) {
    if (const CUICameraAtr* const behind = UIManager::GetInst().GetCameraAtr(camera)) {
        s_blurring = this;
        uiPort.ImageEffectManager.CreateFastBlur(*behind->m_camera, behind->layer);
    }
}

void BaseMediator::BackTo(BaseMediator& other) {
    Close();
    other.Open();
}

void BaseMediator::BackToHub() {
    Close();
    if (GetCurrentState() == eGameState::Battle) {
        UIManager::GetInst().OpenMediator("panel_ui_battle");
    } else if (GetCurrentState() == eGameState::Home) { // before that the title or the choice of the hero is still there
        UIManager::GetInst().OpenMediator("panel_ui_home");
    }
}

void BaseMediator::GoBack() {
    const bool liesOverScreens = DepthIndex() >= eUICameraType::OrthographicThree;
    liesOverScreens ? Close() : BackToHub();
}

// The order matters to TapWayBack, which takes the first that can be reached: back, then close,
// then what AddEvent adds.
void BaseMediator::SetWayBack(CButton& button) {
    button.SetClickDelegate([this] { GoBack(); });
    m_waysBack.push_back(&button);
}

bool BaseMediator::TapWayBack() const {
    const auto isReached = [](const CButton* button) { return engine::EventCamera::Reaches(button->ElementObj()); };
    const auto button = std::ranges::find_if(m_waysBack, isReached);
    if (button == m_waysBack.end()) {
        return false;
    }
    (*button)->Event()->SendToClick();
    return true;
}

std::vector<Ref<BaseMediator>> BaseMediator::OnTheirWay() {
    std::vector<Ref<BaseMediator>> screens(AllScreens().begin(), AllScreens().end());
    std::erase_if(screens, [](const auto& screen) { return screen->State() != eBaseMediatorState::Loading; });
    return screens;
}

void BaseMediator::SetStaticLabel(const std::string& key, int32_t textID) {
    if (m_panel) {
        m_panel->SetStaticLabel(key, textID);
    }
}

} // namespace game
