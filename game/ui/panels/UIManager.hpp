// Everything that puts screens on the display: six cameras, one over the other, and the screens that hang below them.
#pragma once

#include "engine/base/Value.hpp"
#include "engine/render/Camera.hpp"
#include "engine/ui/Font.hpp"
#include "game/core/Singleton.hpp"
#include "game/tables/ScreenEnums.hpp"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class EventCamera;
}

namespace game {

class AnchorCamera;
class BaseMediator;
class CLabel;
class CPanel;
enum class eLanguageType;
struct PanelContent;

struct CUICameraAtr {
    int32_t m_depthIndex = eUICameraType::None;
    engine::Ref<engine::EventCamera> m_uiCamera;
    engine::Ref<engine::Camera> m_camera;
    engine::Ref<AnchorCamera> m_anchorCamera; // whose screen edges its panels hold on to
    engine::Ref<engine::Object> root;
    int layer = 0;
};

class UIManager : public SingletonObject<UIManager> {
public:
    void Init(); // once at the start: the cameras, and the panels that the start needs
    void CreateCameras();

    // Once a frame, the second after all updates: every open screen's own, in the order of opening.
    void Update();
    void LateUpdate();

    // --- screens ---

    // One that tables can name, by its panel (REGISTER_SCREEN), or nullptr. It may never have been opened.
    BaseMediator* GetMediator(const std::string& winName) const;
    void OpenMediator(const std::string& winName) const; // nothing when there is no such screen
    // At once, also those that are on their way. Unless all are meant, the spinner, level-up, award and tip stay.
    void CloseAllWnd(bool bCloseAll);
    void OpenCurrentWnd(); // those that the last CloseAllWnd closed
    // For a screen that stands beside no other one of its kind (IsConflict): closes those.
    void CloseConflictWindow(const BaseMediator& bm);
    bool IsOpen(const std::string& winName) const;
    bool IsTopDepth(const BaseMediator& bm) const; // no open screen lies higher
    // Of the last opened screen that has one within reach, or waits for the one that comes; false where there is none.
    bool TapWayBack() const;

    // Calls OnNews of every open screen. A manager tells what has changed, and whoever shows it refreshes.
    void Tell(const std::string& news, const engine::Args& args = {});
    void SetCommonGold(int32_t goldNum);
    void SetCommonDiamond(int32_t diamondNum);

    // --- touch ---

    // Locks or unlocks; one unlock ends any number of locks. A lock for a screen ends with it at the latest.
    void IsLockWiskEvent(bool flag, const BaseMediator* screen = nullptr);
    bool IsLocked() const { return m_bLockUI; }
    static bool MouseInWisk(); // the pointer is over a widget

    // --- cameras (eUICameraType) and sizes ---

    engine::Camera* GetCamera(int32_t cameraType) const;
    const CUICameraAtr* GetCameraAtr(int32_t index) const;
    static float GetUIWidthScale();        // screen width / 1024
    static float GetUIScale();             // screen height / 768
    engine::Vector2 GetScreenSize() const; // of the whole screen, in the units of camera 1

    // --- fonts ---

    engine::Ref<engine::Font> GetFont(); // of the player's language
    void ResetFont(eLanguageType currlanguage, eLanguageType nextlanguage);
    static void SetLabelColorTo(CLabel& cLabel); // one second between white and red

    bool CanShowScene = true;

    // --- for the screens themselves ---

    static const PanelContent* GetPanelInfo(const std::string& name);
    // Puts a new layout below the camera and anchor of its table row. Nothing without such a row.
    std::unique_ptr<CPanel> AddPanel(BaseMediator& baseMediator, engine::Object& obj);
    void OpenWnd(BaseMediator& bm);
    void CloseWnd(BaseMediator& bm);
    void EndLockOf(const BaseMediator& screen);

    using GetScreen = BaseMediator& (*)();
    static bool Register(GetScreen screen);

private:
    CUICameraAtr MakeCamera(int32_t index, bool flat, float depth, int layer);
    engine::Object* FindAnchor(const CUICameraAtr& camera, eUIAnchor::Value side);

    std::vector<CUICameraAtr> m_uiCameraDict; // by eUICameraType
    std::vector<engine::Ref<BaseMediator>> m_openMediatorList;
    std::vector<engine::Ref<BaseMediator>> m_newMediatorList;         // of them, since the last update began
    std::vector<engine::Ref<BaseMediator>> m_currentOpenMediatorDict; // closed by the last CloseAllWnd
    engine::Ref<engine::Font> m_font;
    eLanguageType m_textLanguage{}; // of the captions that layouts bring along
    bool m_bLockUI = false;
    engine::Ref<const BaseMediator> m_lockingScreen;
};

} // namespace game
