/*
 * Wraps one layout object and forwards visibility, fonts, place, one particle effect and tweens to
 * it. Positions pass from SetPosition through SetCenterPosition into SetLocalPosition. Both public
 * forms of CreateParticle hand a maker to the private template, which decides whether to make,
 * keep or refuse an effect, and ReleaceParticle empties the slot for the next one. The tween
 * getters share one block that is made on first use.
 */
#include "game/ui/widgets/CElementBase.hpp"

#include "engine/base/Text.hpp"
#include "engine/render/Painter.hpp"
#include "engine/ui/Label.hpp"
#include "engine/ui/PopupList.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/panels/CPanel.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/panels/UIManager.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Vector2;
using engine::Vector3;

// Kept behind a pointer, so that the header can do with forward declarations of the tween types
// and a widget without motion carries a null pointer instead of seven controls.
struct CElementBase::Tweens {
    UITweenControl<engine::TweenAlpha> alpha;
    UITweenControl<engine::TweenWidth> width;
    UITweenControl<engine::TweenHeight> height;
    UITweenControl<engine::TweenPosition> position;
    UITweenControl<engine::TweenScale> scale;
    UITweenControl<engine::TweenRotation> rotation;
    UITweenControl<engine::TweenColor> color;
};

CElementBase::CElementBase() = default;
// Defined here because deleting m_tweens and m_effectLoad needs their complete types, which the
// header does not have.
CElementBase::~CElementBase() = default;

CPanel* CElementBase::ParentPanel() const {
    return m_parentPanel.Get();
}

bool CElementBase::IsActive() const {
    return m_Obj && m_Obj->Active();
}

void CElementBase::SetActive(bool bActive) {
    // A call that changes nothing ends here, so showing a widget that is already shown does not
    // put the font on again.
    if (!m_Obj || IsActive() == bActive) {
        return;
    }
    m_Obj->SetActive(bActive);
    if (bActive) {
        InitLabelText();
    }
}

void CElementBase::ShowGroup(bool show) {
    if (engine::Object* const group = m_Obj ? m_Obj->Parent() : nullptr) {
        group->SetActive(show);
    }
}

void CElementBase::InitLabelText() {
    if (!m_Obj) {
        return;
    }
    const engine::Ref<engine::Font> font = UIManager::GetInst().GetFont();
    for (engine::Label* const label : m_Obj->GetAllBelow<engine::Label>()) {
        // A text that is switched off keeps its old font; it gets the new one when this method
        // runs again after it is on.
        if (label->Enabled()) {
            label->SetFont(font);
        }
    }
    for (engine::PopupList* const list : m_Obj->GetAllBelow<engine::PopupList>()) {
        if (list->Enabled()) {
            list->SetFont(font);
        }
    }
}

engine::Object* CElementBase::FindChild(const std::string& path) const {
    engine::Object* const child = m_Obj ? m_Obj->Child(path) : nullptr;
    // A missing widget stays silent. The warning is for a path that a present widget lacks.
    if (m_Obj && !child) {
        MyLog::LogWarning(engine::Concat("elementbase", m_name, "can't find child:", path));
    }
    return child;
}

void CElementBase::ShowChild(const std::string& path, bool show) {
    if (engine::Object* const child = FindChild(path)) {
        child->SetActive(show);
    }
}

// --- place ---

Vector3 CElementBase::LocalPosition() const {
    return m_Obj ? m_Obj->GetTransform().LocalPosition() : Vector3(0);
}

void CElementBase::SetLocalPosition(Vector3 position) {
    if (m_Obj) {
        m_Obj->GetTransform().SetLocalPosition(position);
    }
}

engine::Quaternion CElementBase::LocalRotation() const {
    return m_Obj ? m_Obj->GetTransform().LocalRotation() : engine::NoRotation;
}

void CElementBase::SetLocalRotation(engine::Quaternion rotation) {
    if (m_Obj) {
        m_Obj->GetTransform().SetLocalRotation(rotation);
    }
}

Vector3 CElementBase::LocalScale() const {
    return m_Obj ? m_Obj->GetTransform().LocalScale() : Vector3(0);
}

void CElementBase::SetLocalScale(Vector3 scale) {
    if (m_Obj) {
        m_Obj->GetTransform().SetLocalScale(scale);
    }
}

void CElementBase::SetPosition(Vector2 point) {
    // Moves the origin from the top left to the centre and turns y over: (0, 0) becomes (-512,
    // 384), and (612, 284) becomes (100, 100).
    SetCenterPosition({point.x - 512, 384 - point.y});
}

void CElementBase::SetCenterPosition(Vector2 point) {
    // Stretches x alone. With a width scale of 1.5 and a UI scale of 1.2 the factor is 1.25, so an
    // x of 100 lands at 125. The y goes through unchanged, and z keeps its present value.
    const float stretch = UIManager::GetUIWidthScale() / UIManager::GetUIScale();
    SetLocalPosition({point.x * stretch, point.y, LocalPosition().z});
}

// --- effect ---

void CElementBase::CreateParticle(uint32_t id, Handler<CUIEffectLoading&> loadComplete) {
    if (id != 0) {
        // The maker captures by reference, which holds because the template calls it, if at all,
        // before it returns.
        CreateParticle([&] { return std::make_unique<CUIEffectLoading>(id, m_Obj.Get()); }, std::move(loadComplete));
    }
}

void CElementBase::CreateParticle(const std::string& path, Handler<CUIEffectLoading&> loadComplete) {
    if (!path.empty()) {
        CreateParticle([&] { return std::make_unique<CUIEffectLoading>(path, m_Obj.Get()); }, std::move(loadComplete));
    }
}

template <class Make>
void CElementBase::CreateParticle(const Make& make, Handler<CUIEffectLoading&> loadComplete) {
    // An effect in a stage other than UnLoad occupies the slot; the new request is then dropped
    // together with its `loadComplete`.
    if (!m_Obj || (m_effectLoad && m_effectLoad->EffectStage() != CUIEffectLoading::EffectType::UnLoad)) {
        return;
    }
    // An effect that is in UnLoad and has not failed is kept and loaded as it is. `make` is not
    // called then, so it keeps the id or path it was made with.
    if (!m_effectLoad || m_effectLoad->HasFailed()) {
        m_effectLoad = make();
    }
    if (loadComplete) {
        // The effect owns this callback, so the raw pointer to it stays valid as long as the
        // callback is stored. It is set before LoadUIEffect, so that a load which ends within that
        // call is reported too. If no effect object came of it, `loadComplete` is not called.
        m_effectLoad->OnEffectLoadComplete = [effect = m_effectLoad.get(), loadComplete = std::move(loadComplete)] {
            if (effect->EffectObj()) {
                loadComplete(*effect);
            }
        };
    }
    m_effectLoad->LoadUIEffect();
}

void CElementBase::ReleaceParticle(eObjectDestroyType destroyType) {
    if (m_effectLoad && m_effectLoad->EffectStage() != CUIEffectLoading::EffectType::UnLoad) {
        // The member is emptied before Release runs, so code called from there finds the slot
        // free. The effect is deleted at the end of this statement.
        std::exchange(m_effectLoad, nullptr)->Release(destroyType);
    }
}

// --- motion ---

CElementBase::Tweens& CElementBase::GetTweens() {
    // The first getter to be called makes all seven controls at once. The block is not replaced
    // afterwards, so references handed out stay valid as long as the widget lives.
    if (!m_tweens) {
        m_tweens = std::make_unique<Tweens>();
    }
    return *m_tweens;
}

UITweenControl<engine::TweenAlpha>& CElementBase::GetTweenAlpha() {
    return GetTweens().alpha;
}
UITweenControl<engine::TweenWidth>& CElementBase::GetTweenWidth() {
    return GetTweens().width;
}
UITweenControl<engine::TweenHeight>& CElementBase::GetTweenHeight() {
    return GetTweens().height;
}
UITweenControl<engine::TweenPosition>& CElementBase::GetTweenPosition() {
    return GetTweens().position;
}
UITweenControl<engine::TweenScale>& CElementBase::GetTweenScale() {
    return GetTweens().scale;
}
UITweenControl<engine::TweenRotation>& CElementBase::GetTweenRotation() {
    return GetTweens().rotation;
}
UITweenControl<engine::TweenColor>& CElementBase::GetTweenTweenColor() {
    return GetTweens().color;
}

} // namespace game
