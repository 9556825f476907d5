// The base of every screen. docs/screens.md shows how to write one.
//
// A screen is made at its first mention and lives as long as the program, and so does its panel once it has been
// loaded; opening and closing only shows and hides it.
#pragma once

#include "engine/base/Value.hpp"
#include "game/core/Singleton.hpp"
#include "game/core/curves/AnimationCurveTool.hpp"
#include "game/ui/panels/UIManager.hpp"
#include "game/ui/widgets/Bound.hpp"

#include <string>
#include <vector>

namespace game {

class CButton;

class BaseMediator : public engine::Referable, public WidgetHolder {
public:
    enum class eBaseMediatorState { None, Open, Close, Loading };

    // Names the panel, and components that rows of the screen repeat inside themselves (those of its own Rows are
    // known).
    explicit BaseMediator(std::string name, std::vector<std::string> components = {});
    ~BaseMediator() override;

    // The callback runs once the screen is open: maybe inside the call, maybe frames later. While it loads, only the
    // last one asked for is kept. An open screen only runs it.
    virtual void Open(Handler<> callback = {});
    // From a place on the screen, in parts of its width and height.
    virtual void Open(float xpercentage, float ypercentage, Handler<> callback = {});
    // After a screen that had taken its place: without its entrance, or what stands before it the first time.
    void Return();
    // The source is the button that was clicked, if it was one.
    virtual void Close(CButton* source = nullptr);
    void PreloadUI();        // loads the panel without showing it, so that the first opening is quick
    bool TapWayBack() const; // as a finger would; false where none can be reached now
    static std::vector<engine::Ref<BaseMediator>> OnTheirWay(); // that load

    eBaseMediatorState State() const { return m_mediatorState; }
    bool IsOpen() const { return m_mediatorState == eBaseMediatorState::Open; }
    const std::string& PanelName() const { return m_panelName; }

    // --- what a screen fills in, in the order of the calls ---

    virtual void Loading() {}            // each opening; PreloadResources adds to what it waits for
    virtual void AddEvent() {}           // once: widgets are bound, hand them their handlers
    virtual void FirstOpen() {}          // once, behind it
    virtual void UpdatePanel();          // at the end of each opening: show what there is now. Call the base first
    virtual void ResetLabelLanguage() {} // when the language is another than last time
    virtual void OpenEffect() {}         // for UpdatePanel to call
    virtual void Update() {}             // every frame while open
    virtual void LateUpdate() {}         // the same, after all updates
    virtual void GoBack();               // out of it: to the town or the fight; a box over screens only closes
    virtual void Release();              // after it has gone from the screen. Call the base as well
    virtual bool ComesBack() const { return true; } // with the others, when what all screens made way for is over

    // While open.
    virtual void OnNews(const std::string& /*news*/, const engine::Args& /*args*/) {}
    virtual void SetGold(int32_t /*goldNum*/) {}
    virtual void SetDiamond(int32_t /*diamondNum*/) {}

    // For the tutorial: the widget of the component at the index.
    virtual CElementBase* GetComponent(const std::string& /*component*/, const std::string& /*index*/,
                                       const std::string& /*elementName*/) {
        return nullptr;
    }

    // --- the panel; absent until it has been loaded ---

    CPanel* Panel() const { return m_panel.get(); }
    engine::Object* Panelobj() const;
    engine::Object* FindChild(const std::string& path) const; // below the panel's root
    void ShowChild(const std::string& path, bool show);       // or hides it
    int Depth() const;
    void SetDepth(int depth); // of all its panels but the components'; only for fixed screens
    engine::Vector2 Position() const;
    void SetPosition(engine::Vector2 position); // of the left edge of its touch area, if it has one
    bool IsPointMe() const;                     // the pointer is over it, but over none of its widgets
    void ReleaseParticle();

    bool Fixed = false;
    bool IsConflict = false;
    void SetImmediateClose(); // without fading, the next time

    // Set by UIManager with the panel's place.
    void SetCamera(const CUICameraAtr& camera) { m_camera = camera; }
    engine::EventCamera* MyUICamera() const { return m_camera.m_uiCamera.Get(); }
    engine::Camera* MyCamera() const { return m_camera.m_camera.Get(); }
    AnchorCamera* MyAnchorCamera() const { return m_camera.m_anchorCamera.Get(); }
    int32_t DepthIndex() const { return m_camera.m_depthIndex; }
    int Layer() const { return m_camera.layer; }

protected:
    void PreloadResources(const std::string& path); // in Loading; let go when the screen closes

    // --- what many screens do ---

    // Blurs what lies behind, until the screen closes.
    void BlurBehind(int32_t camera = eUICameraType::OrthographicOne);
    void BackTo(BaseMediator& other); // closes this one, opens the other
    void BackToHub();                 // the same with the town's home screen, or the fight's
    // Its buttons "back" and "close" call GoBack by themselves. So does this one, and Esc taps it.
    void SetWayBack(CButton& button);
    void SetStaticLabel(const std::string& key, int32_t textID);
    bool IsReturning() const { return m_isReturning; } // then UpdatePanel leaves what the player had chosen

    // --- an opening move; touches are locked until it ends ---

    using Curve = AnimationCurveTool::CurveBaseType;
    enum class Growth { None, FromZero, BeyondFull }; // BeyondFull ends at 1.2: NewTween brings it back
    void StartTweenAnim(engine::Object* obj, engine::Vector3 startpos, engine::Vector3 endpos, Growth growth,
                        Handler<> moveCallBack, Curve curve = Curve::SubCurve);
    void StartTweenPositionAnim(engine::Object* obj, Handler<> moveCallBack);    // the last move once more
    void EndTweenAnim(engine::Object* obj, bool bscale, Handler<> moveCallBack); // and back
    void NewTween(Handler<> moveCallBack);                                       // settles at full size

    float m_xPercentage = 0;
    float m_yPercentage = 0;
    engine::Ref<engine::Object> m_dragParent; // where dragged things hang

private:
    friend class UIManager;
    void StartLoading();
    std::vector<std::string> ComponentNames() const;
    void LoadResourceCompleted(uint32_t opening);
    void GoOn(); // once all resources are there
    void LoadPanel();
    void LoadPanelComplete(const engine::Ref<engine::Referable>& asset);
    void DirectOpen();
    void SetUp();
    void InitArg();
    void AddBoxCollider();
    void Move(engine::Vector3 from, engine::Vector3 to, float seconds, Curve curve, Handler<> moveCallBack);

    std::string m_panelName;
    std::vector<std::string> m_components;
    std::unique_ptr<CPanel> m_panel;
    std::vector<CButton*> m_waysBack; // the panel's
    CUICameraAtr m_camera;
    eBaseMediatorState m_mediatorState = eBaseMediatorState::None;
    bool m_isInited = false; // the panel is set up
    bool m_isFirstOpen = true;
    bool m_isReturning = false;
    bool m_loadingPanel = false;
    eLanguageType m_currLanguageType{};
    Handler<> m_callback; // of the opening that is under way

    uint32_t m_opening = 0; // counts them: answers to an earlier one come late
    std::vector<std::string> m_loadResourceList;
    size_t m_loadCount = 0; // of those that are there

    static constexpr engine::Vector3 BeyondFull{1.2f, 1.2f, 1};
    engine::Ref<engine::Object> m_TempObj; // what moved last, from where to where
    engine::Vector3 m_startPos{0};
    engine::Vector3 m_endPos{0};
};

// In the source file of a screen that tables can name: UIManager::GetMediator finds it by its panel.
#define REGISTER_SCREEN(Class)                                                                                         \
    [[maybe_unused]] static const bool registered##Class =                                                             \
        game::UIManager::Register([]() -> game::BaseMediator& { return game::SingletonObject<Class>::GetInst(); })

} // namespace game
