/*
 * Makes a panel out of an object: builds its widgets from the recorded list, fetches the atlases
 * its pictures name, and shows or hides it at once or with a fade. SetActive prepares the widgets,
 * requests the atlases and then tries to show; each atlas that arrives tries again through
 * ShowWhenComplete. The wish to be shown is kept in m_bWaitForOpen, which the showing or a hiding
 * clears, so a late atlas cannot bring back a closed panel. When a hiding is done, ReleaseCallback
 * tells the owner.
 */
#include "game/ui/panels/CPanel.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/PopupList.hpp"
#include "engine/ui/RecordTransform.hpp"
#include "engine/ui/Sprite.hpp"
#include "game/core/Common.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Concat;

namespace {

constexpr float FadeTime = 0.3f;

// Made on first use, so that Register can fill it during static initialisation, whatever the order
// of the source files.
std::map<engine::eElementType, CPanel::MakeElement>& Makers() {
    static std::map<engine::eElementType, CPanel::MakeElement> makers;
    return makers;
}

} // namespace

bool CPanel::Register(engine::eElementType type, MakeElement make) {
    return Makers().emplace(type, make).second;
}

CPanel::CPanel(bool bRoot, std::string name, engine::Object* object) : m_bRootPanel(bRoot) {
    m_name = std::move(name);
    m_Obj = object;
}

CPanel::~CPanel() = default;

// --- widgets ---

CElementBase* CPanel::GetElementBase(const std::string& elementName, bool bError) const {
    const auto found = m_elementBaseDict.find(elementName);
    if (found != m_elementBaseDict.end()) {
        return found->second.get();
    }
    if (bError) {
        ReportMissing(elementName);
    }
    return nullptr;
}

void CPanel::SetStaticLabel(const std::string& key, int32_t textID) {
    if (CLabel* const label = Get<CLabel>(key)) {
        label->SetText(Common::GetText(textID));
    }
}

void CPanel::ReportMissing(const std::string& elementName) const {
    MyLog::LogError(Concat("panel:", m_name, " Can't find elementBase:", elementName));
}

void CPanel::PreloadUI() {
    if (!m_bInit) {
        m_bInit = true;
        Ergodic();
        InitAtlas();
    }
}

void CPanel::Ergodic() {
    const auto* const recorded = m_Obj ? m_Obj->Get<engine::RecordTransform>() : nullptr;
    if (recorded) {
        for (const engine::RecordTransformInfo& info : recorded->TransList) {
            AddElementBase(info);
        }
    }
}

void CPanel::AddElementBase(const engine::RecordTransformInfo& info) {
    const auto maker = Makers().find(info.type);
    // A recorded type without a maker is passed over without a message.
    if (maker == Makers().end()) {
        return;
    }
    // The name is claimed before the widget is made, so of two with the same name the first stays
    // and the second is only logged.
    const auto [entry, added] = m_elementBaseDict.try_emplace(info.Name);
    if (!added) {
        MyLog::LogError(Concat("AddElementBase error,panel:", m_name, " has the same key:", info.Name));
        return;
    }
    entry->second = maker->second();
    CElementBase& element = *entry->second;
    element.m_parentPanel = this;
    element.m_name = info.Name;
    element.m_Obj = info.trans;
    element.Init();
}

// --- pictures ---

void CPanel::InitAtlas() {
    if (!m_Obj) {
        return;
    }
    // Gathers each atlas once: three sprites on two atlases give two names.
    const auto use = [this](const std::string& name) {
        if (!name.empty() && name != "null" && std::ranges::find(m_panelUseAtlas, name) == m_panelUseAtlas.end()) {
            m_panelUseAtlas.push_back(name);
        }
    };
    for (engine::Sprite* const sprite : m_Obj->GetAllBelow<engine::Sprite>()) {
        m_uiSprites.emplace_back(sprite);
        use(sprite->AtlasName());
    }
    for (engine::PopupList* const list : m_Obj->GetAllBelow<engine::PopupList>()) {
        m_popupLists.emplace_back(list);
        use(list->AtlasName());
    }
}

void CPanel::LoadAtlas() {
    // The names all go in before the first request. Added one by one, an answer inside LoadObject
    // could leave the set empty and show a PopUP panel too early.
    m_missingAtlas = {m_panelUseAtlas.begin(), m_panelUseAtlas.end()};
    const engine::Ref<CPanel> self = this;
    for (const std::string& name : m_panelUseAtlas) {
        const auto arrived = [self](const std::string& atlas, const engine::Ref<engine::Referable>& asset) {
            if (self) {
                self->LoadAtlasCompleted(atlas, asset.As<engine::Atlas>());
            }
        };
        LoadHelp::LoadObject(name, UITool::GetAtlasUIRelativePath(name), LoadPriority::Normal, arrived, false, true);
    }
}

void CPanel::LoadAtlasCompleted(const std::string& name, const engine::Ref<engine::Atlas>& atlas) {
    for (const engine::Ref<engine::Sprite>& sprite : m_uiSprites) {
        // Only a sprite that still lacks its atlas is filled, so the answers to a repeated showing
        // leave the others as they are.
        if (atlas && sprite && !sprite->GetAtlas() && sprite->AtlasName() == name) {
            sprite->SetAtlas(atlas);
        }
    }
    for (const engine::Ref<engine::PopupList>& list : m_popupLists) {
        if (atlas && list && !list->GetAtlas() && list->AtlasName() == name) {
            list->SetAtlas(atlas);
        }
    }
    // A name left behind after a failed load would keep a PopUP panel hidden.
    m_missingAtlas.erase(name); // also when there is none
    ShowWhenComplete();
}

// --- showing and hiding ---

void CPanel::SetActive(bool bActive) {
    m_bWaitForOpen = bActive;
    if (!bActive) {
        Show(false);
        return;
    }
    PreloadUI();
    LoadAtlas();
    // Needed where no atlas is awaited or the panel does not wait for them. If an answer has
    // already shown it, this does nothing.
    ShowWhenComplete();
}

void CPanel::ShowWhenComplete() {
    // A PopUP panel with two atlases missing stays hidden after the first answer and appears with
    // the second; others appear at once and their pictures follow.
    if (m_bWaitForOpen && (!PopUP || m_missingAtlas.empty())) {
        m_bWaitForOpen = false;
        Show(true);
    }
}

void CPanel::Show(bool bShow) {
    // ImmediateClose matters to hiding alone, and a panel that is not active has nothing to fade
    // out.
    if (m_bRootPanel && Fade && (bShow || (IsActive() && !ImmediateClose))) {
        ShowFading(bShow);
    } else {
        ShowAtOnce(bShow);
    }
}

void CPanel::ShowAtOnce(bool bShow) {
    if (m_bRootPanel && Fade) {
        GetTweenAlpha().RemoveEventDelegate(); // a fade that may still run
    }
    if (bShow && IsActive()) {
        InitLabelText();
    }
    CElementBase::SetActive(bShow);
    if (!bShow) {
        ReleaseCallback();
        return;
    }
    ImmediateClose = false;
    OnShowUICallBack();
}

void CPanel::ShowFading(bool bShow) {
    if (!GetUIPanel()) {
        MyLog::LogError(Concat("panel:", m_name, " has not uipanel"));
        return;
    }
    UITweenControl<engine::TweenAlpha>& fade = GetTweenAlpha();
    // A closing fade still under way would otherwise reach OnCloseFinish and hide the panel that
    // has just been shown again.
    fade.RemoveEventDelegate();
    // Comes before the object is activated, so that it does not flash at full strength.
    SetPanelAlpha(bShow ? 0 : 1);
    if (bShow) {
        InitLabelText();
        m_Obj->SetActive(true);
    }
    fade.Begin(m_Obj.Get(), bShow ? 0 : 1, bShow ? 1 : 0, FadeTime, 0);
    if (bShow) {
        ImmediateClose = false;
        OnShowUICallBack();
    } else {
        // The object stays active for the 0.3 seconds of the fade; only then is it hidden and the
        // owner told.
        fade.SetFinishDelegate([this] { OnCloseFinish(); });
    }
}

void CPanel::OnCloseFinish() {
    if (m_Obj) {
        m_Obj->SetActive(false);
    }
    ReleaseCallback();
}

void CPanel::ReleaseAllParticle(eObjectDestroyType type) {
    for (const auto& [key, element] : m_elementBaseDict) {
        element->ReleaceParticle(type);
    }
}

// --- place ---

void CPanel::SetParentObj(engine::Object* parent) {
    m_parentObj = parent;
    if (!parent || !m_Obj) {
        return;
    }
    engine::Transform& place = m_Obj->GetTransform();
    // Taken before the change of parent and set as the local position after it: what stood at 10,
    // 20 stands at 10, 20 from the new parent.
    const engine::Vector3 position = place.Position();
    m_Obj->SetParent(parent, engine::Object::Keep::LocalPose);
    m_Obj->SetLayer(parent->Layer());
    place.SetLocalPosition(position);
    place.SetLocalRotation(engine::NoRotation);
    place.SetLocalScale(engine::Vector3(1));
}

void CPanel::SetLayer(int layer, bool includeChildren) {
    // Without includeChildren the number is only noted; no object changes its layer here.
    m_layer = layer;
    if (includeChildren && m_Obj) {
        Common::SetObjectAlllayer(*m_Obj, layer);
    }
}

engine::Panel* CPanel::GetUIPanel() const {
    return Component(m_panel);
}

int CPanel::Depth() const {
    const engine::Panel* const panel = GetUIPanel();
    return panel ? panel->Depth() : 0;
}

void CPanel::SetDepth(int depth) {
    if (engine::Panel* const panel = GetUIPanel()) {
        panel->SetDepth(depth);
    }
}

float CPanel::PanelAlpha() const {
    const engine::Panel* const panel = GetUIPanel();
    return panel ? panel->Alpha() : 0;
}

void CPanel::SetPanelAlpha(float alpha) {
    if (engine::Panel* const panel = GetUIPanel()) {
        panel->SetAlpha(alpha);
    }
}

} // namespace game
