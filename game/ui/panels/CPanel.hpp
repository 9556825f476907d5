// One layout that is on the screen, or ready for it: a screen's panel, or a component repeated inside one. It finds the
// layout's widgets by their keys, and fetches its pictures when it is shown.
#pragma once

#include "game/ui/widgets/CElementBase.hpp"

#include <map>
#include <set>
#include <vector>

namespace engine {
class Atlas;
class Panel;
class PopupList;
class Sprite;
struct RecordTransformInfo;
enum class eElementType;
} // namespace engine

namespace game {

// In the source file of a wrapper: the kind of recorded widget that it is made for.
#define REGISTER_ELEMENT(Type, Class)                                                                                  \
    [[maybe_unused]] static const bool registered##Type = game::CPanel::Register(                                      \
        engine::eElementType::Type, []() -> std::unique_ptr<game::CElementBase> { return std::make_unique<Class>(); })

class CPanel final : public CElementBase {
public:
    CPanel(bool bRoot, std::string name, engine::Object* object);
    ~CPanel() override;

    // Nothing for a key that is not recorded; with bError that is logged as well.
    CElementBase* GetElementBase(const std::string& elementName, bool bError = true) const;
    // One of another class counts as missing.
    template <class T>
    T* Get(const std::string& elementName, bool bError = true) const {
        CElementBase* const element = GetElementBase(elementName, bError);
        T* const found = dynamic_cast<T*>(element);
        if (element && !found && bError) {
            ReportMissing(elementName);
        }
        return found;
    }

    void SetStaticLabel(const std::string& key, int32_t textID);

    // --- showing and hiding ---

    // The first time it finds its widgets. A pop-up appears when all its pictures are there, others at once.
    void SetActive(bool bActive) override;
    void PreloadUI(); // only finds the widgets

    bool PopUP = false;
    bool Fade = false;           // a screen's panel appears and goes within 0.3 s
    bool ImmediateClose = false; // the next time it goes at once
    Handler<> ReleaseCallback;   // after it has gone, unless it was shown again meanwhile
    Handler<> OnShowUICallBack;  // each time it is shown

    void ReleaseAllParticle(eObjectDestroyType type = {}); // of its widgets

    // --- place ---

    // The layout keeps the place that it was made for, now seen from the parent.
    void SetParentObj(engine::Object* parent);
    engine::Object* ParentObj() const { return m_parentObj.Get(); }
    void SetLayer(int layer, bool includeChildren = true);
    int GetLayer() const { return m_layer; }

    engine::Panel* GetUIPanel() const; // on the layout's root
    int Depth() const;
    void SetDepth(int depth);
    float PanelAlpha() const;
    void SetPanelAlpha(float alpha);

    using MakeElement = std::unique_ptr<CElementBase> (*)();
    static bool Register(engine::eElementType type, MakeElement make);

private:
    void Ergodic();
    void AddElementBase(const engine::RecordTransformInfo& info);
    void InitAtlas();
    void LoadAtlas();
    void LoadAtlasCompleted(const std::string& name, const engine::Ref<engine::Atlas>& atlas);
    void ShowWhenComplete();
    void Show(bool bShow);
    void ShowAtOnce(bool bShow);
    void ShowFading(bool bShow);
    void OnCloseFinish();
    void ReportMissing(const std::string& elementName) const;

    std::map<std::string, std::unique_ptr<CElementBase>> m_elementBaseDict;
    engine::Ref<engine::Object> m_parentObj;
    bool m_bRootPanel;
    bool m_bInit = false;
    bool m_bWaitForOpen = false; // is to be shown, but is not yet
    int m_layer = 0;
    mutable engine::Ref<engine::Panel> m_panel;
    std::vector<std::string> m_panelUseAtlas; // by name: layouts do not hold their atlases
    std::set<std::string> m_missingAtlas;     // those that are still to come
    std::vector<engine::Ref<engine::Sprite>> m_uiSprites;
    std::vector<engine::Ref<engine::PopupList>> m_popupLists;
};

} // namespace game
