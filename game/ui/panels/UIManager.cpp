/*
 * Keeps the list of open screens and passes frames, news, amounts and back taps on to them; it
 * also looks after the touch lock and the shared font. OpenWnd and CloseWnd maintain
 * m_openMediatorList, and Update and LateUpdate walk it each frame. What a screen does in such a
 * walk may open or close others, so walks that close screens or tell them something go over a
 * copy. Screens register a getter at the start, by which they can be found by name even when
 * closed.
 */
#include "game/ui/panels/UIManager.hpp"

#include "engine/assets/BuiltIn.hpp"
#include "engine/base/Barrier.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/UIPort.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/lists/ComponentFactory.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/panels/WindowLayoutManager.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

#include <set>

namespace game {

using engine::Ref;

namespace {

constexpr float UsualFontSize = 22;

// Those that stay when screens are closed because the game goes on elsewhere.
const std::set<std::string> Lasting = {"panel_ui_loading_circle", "panel_ui_levelup", "panel_ui_publicaward",
                                       "panel_ui_systip"};

// Made on first use, so Register also works while static objects of other source files are still
// being set up.
std::vector<UIManager::GetScreen>& NamedScreens() {
    static std::vector<UIManager::GetScreen> screens;
    return screens;
}

// For a walk during which screens open and close.
template <class Function>
void ForEach(const std::vector<Ref<BaseMediator>>& screens, const Function& function) {
    // Goes by index and reads the size at each step, because the function may add to this very
    // list and move its elements. For the same reason the Ref is copied out before the call.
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
    // Only fetched ahead. The two loads below each act in their own callback: the splash screen
    // opens, and the download starts, once the respective load has answered.
    load("panel_ui_systemnotice", {});
    UITool::PreloadIconTexture("title_ration", eResType::Public);
    load("panel_ui_splash", [](auto&&...) { uiPort.SplashMediator.Open(); });
    load("panel_ui_loading", [](auto&&...) { uiPort.ResourceManager.StartDownload(); });
}

// --- frame ---

void UIManager::Update() {
    const eLanguageType language = CGameConfig::GetInst().LanguageType();
    // Stores the current language while comparing it with the last one, so captions are reloaded
    // only in the frame after a change.
    if (std::exchange(m_textLanguage, language) != language) {
        engine::Label::ReloadCaptions();
    }
    // From here on it gathers the screens that open during this frame, for LateUpdate.
    m_newMediatorList.clear();
    ForEach(m_openMediatorList, [](BaseMediator& screen) { screen.Update(); });
    BannerMediator::ShowNext();
}

void UIManager::LateUpdate() {
    // The list is taken out first, so a screen that opens during this walk goes into a fresh one.
    ForEach(std::exchange(m_newMediatorList, {}), [](BaseMediator& screen) {
        if (screen.IsOpen()) { // it came after the others' update, and is seen already
            screen.Update();
        }
    });
    ForEach(m_openMediatorList, [](BaseMediator& screen) { screen.LateUpdate(); });
    ComponentFactory::GetInst().FrameEnds();
}

// --- screens ---

bool UIManager::Register(GetScreen screen) {
    NamedScreens().push_back(screen);
    return true;
}

// The first registered screen of that name wins; an unknown name gives nullptr.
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

void UIManager::OpenWnd(BaseMediator& bm) {
    // Opening a screen that is already listed changes nothing: it keeps its position, and the
    // exclusion rules are not applied again.
    if (std::ranges::find(m_openMediatorList, Ref(&bm)) == m_openMediatorList.end()) {
        m_openMediatorList.emplace_back(&bm);
        m_newMediatorList.emplace_back(&bm);
        if (!bm.Fixed) {
            WindowLayoutManager::GetInst().ExclusionGroup(bm);
        }
    }
}

void UIManager::CloseWnd(BaseMediator& bm) {
    std::erase(m_openMediatorList, Ref(&bm));
}

// First closes the screens that are still on their way, so they do not turn up afterwards, then
// the open ones. Those that say they come back are noted for OpenCurrentWnd. With bCloseAll false,
// a screen such as panel_ui_systip stays.
void UIManager::CloseAllWnd(bool bCloseAll) {
    const auto goes = [&](const BaseMediator& screen) { return bCloseAll || !Lasting.contains(screen.PanelName()); };
    const std::vector<Ref<BaseMediator>> open = m_openMediatorList;
    ForEach(BaseMediator::OnTheirWay(), [&](BaseMediator& screen) {
        if (goes(screen)) {
            screen.Close();
        }
    });
    // Only the screens closed by the latest call can be brought back.
    m_currentOpenMediatorDict.clear();
    ForEach(open, [&](BaseMediator& screen) {
        // Asked again for each, as closing an earlier screen may have closed this one too.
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
    // A copy, since opening a screen may lead to CloseAllWnd, which clears the list.
    const std::vector<Ref<BaseMediator>> closed = m_currentOpenMediatorDict;
    ForEach(closed, [](BaseMediator& screen) {
        if (!screen.IsOpen()) {
            screen.Open();
        }
    });
}

// Both sides must be marked IsConflict: a screen without the mark closes nothing and is not closed
// here.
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

// A screen on its way whose row has AddCollider off answers the tap before any open one is asked.
// Otherwise the open screens are asked from the last opened to the first, and the first that
// returns true ends the search.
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

// Equal depths do not count against it: of two screens at 30 both are on top, until one at 40
// opens.
bool UIManager::IsTopDepth(const BaseMediator& bm) const {
    return std::ranges::none_of(
        m_openMediatorList, [&](const Ref<BaseMediator>& screen) { return screen && screen->Depth() > bm.Depth(); });
}

void UIManager::Tell(const std::string& news, const engine::Args& args) {
    // A screen that opens in answer to the news is not in the copy and does not get this news.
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
    // A lock set without a screen belongs to nobody, and a screen that locks on top of it does not
    // take it over, so EndLockOf cannot end it. When A locks and then B, the lock is B's:
    // EndLockOf(A) does nothing, EndLockOf(B) unlocks. A call with flag false ends any lock.
    const bool elsesLock = m_bLockUI && !m_lockingScreen;
    m_lockingScreen = flag && !elsesLock ? screen : nullptr; // the last one that moves ends it
    m_bLockUI = flag;
    for (const CUICameraAtr& camera : m_uiCameraDict) {
        if (camera.m_uiCamera && camera.m_depthIndex != eUICameraType::PerspectiveThree) {
            // A mask of 0 leaves the camera no layer at all. Unlocking gives back its own one:
            // layer 5 becomes 1u << 5 = 32.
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

// --- fonts ---

namespace {

// The known languages share one font; a value outside their range has none, which both callers
// check.
const char* FontOf(eLanguageType language) {
    const bool known = language >= eLanguageType::SimpleChinese && language <= eLanguageType::YueNan;
    return known ? "DynamicFont/cross" : "";
}

} // namespace

// The font is fetched on the first call that has a known language, and kept from then on.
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
        // At a UI scale of 1.5 the letters are prepared at size 22 * 1.5 = 33.
        m_font->Prepare(letters->text, static_cast<int>(std::lround(UsualFontSize * GetUIScale())));
    }
    return m_font;
}

void UIManager::ResetFont(eLanguageType currlanguage, eLanguageType nextlanguage) {
    const std::string current = FontOf(currlanguage);
    const std::string next = FontOf(nextlanguage);
    // Compares font names, not languages: going from SimpleChinese to YueNan keeps the font, as
    // both have the same one. Before GetFont has fetched a font there is nothing to exchange.
    if (m_font && !next.empty() && next != current) {
        engine::BuiltIn::LetGo(current);
        m_font = engine::BuiltIn::Get<engine::Font>(next);
    }
}

void UIManager::SetLabelColorTo(CLabel& cLabel) {
    // The curve goes 0, 1, 0, 1, 0, so in a single run the label turns from white to red twice and
    // ends white.
    const engine::Curve pulse({{0, 0}, {0.25f, 1}, {0.5f, 0}, {0.8f, 1}, {1, 0}});
    cLabel.GetTweenTweenColor().Begin(cLabel.ElementObj(), {1, 1, 1, 1}, {1, 0, 0, 1}, 1, 0,
                                      AnimationCurveTool::CurveBaseType::VariableCurve, engine::Tween::Easing::Linear,
                                      engine::Tween::Style::Once, 0, pulse);
}

} // namespace game
