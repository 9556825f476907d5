/*
 * Loads one particle effect by its path, hangs it under a parent object and gives it up again on
 * release. LoadUIEffect starts a CObject whose callback leads to LoadUIEffectCompleted; an empty
 * path goes there directly with nullptr, so the listener hears of a failure in the same way as of
 * a success. m_effectObj is set from completion until release, and outside that time SetDepth and
 * SetActive do nothing.
 */
#include "game/ui/panels/CUIEffectLoading.hpp"

#include "engine/ui/Widget.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/panels/UIBaseDrawCall.hpp"

namespace game {

using engine::Object;

// An effectID without a row leaves the path empty and the time at 0: loading then reports failure,
// and PlayOverRelease does nothing.
CUIEffectLoading::CUIEffectLoading(uint32_t effectID, Object* parent, Handler<> loadComplete)
    : CUIEffectLoading(std::string(), parent, std::move(loadComplete)) {
    if (const UIEffectContent* const row = HolderManager::m_UIEffectHolder.GetStaticInfo(effectID)) {
        m_effectPath = row->EffectPath;
        m_playTime = row->Time;
    }
}

CUIEffectLoading::CUIEffectLoading(const std::string& effectpath, Object* parent, Handler<> loadComplete)
    : OnEffectLoadComplete(std::move(loadComplete)), m_parentObj(parent), m_effectPath(effectpath) {}

CUIEffectLoading::~CUIEffectLoading() {
    // The delayed call holds this, so it must not outlive the object.
    BrioCallBackManager::GetInst().RemoveCallBack(m_releaseCall);
}

void CUIEffectLoading::LoadUIEffect() {
    m_effectState = EffectType::Loading;
    m_failed = false;
    if (m_effectPath.empty()) {
        LoadUIEffectCompleted(nullptr);
        return;
    }
    m_ParticleObj = std::make_unique<CObject>(m_effectPath);
    m_ParticleObj->ObjectType = eObjectType::UIParticle;
    m_ParticleObj->IsMemoryFactory = true;
    m_ParticleObj->Name = m_effectPath;
    m_ParticleObj->Layer = m_parentObj ? m_parentObj->Layer() : 0;
    m_ParticleObj->CallBack = [this](Object* effect) { LoadUIEffectCompleted(effect); };
    m_ParticleObj->LoadObject();
}

void CUIEffectLoading::LoadUIEffectCompleted(Object* effect) {
    m_effectObj = effect;
    if (effect) {
        m_effectState = EffectType::LoadComplete;
        effect->SetParent(m_parentObj.Get(), Object::Keep::LocalPose);
        engine::Transform& place = effect->GetTransform();
        // The pose that the effect brought along is reset, so it sits exactly at the parent's
        // origin.
        place.SetLocalPosition(engine::Vector3(0));
        place.SetLocalRotation(engine::NoRotation);
        place.SetLocalScale(engine::Vector3(1));
        effect->SetActive(true);
        const auto* const widget = effect->GetAbove<engine::Widget>();
        // Over a widget of depth 5 the effect gets 6, which FollowWidget takes as in front of it.
        SetDepth(widget ? widget->Depth() + 1 : 0);
    } else {
        m_effectState = EffectType::UnLoad;
        m_failed = true;
    }
    OnEffectLoadComplete();
}

void CUIEffectLoading::Release(eObjectDestroyType destroyType) {
    BrioCallBackManager::GetInst().RemoveCallBack(m_releaseCall);
    SetActive(false);
    m_effectState = EffectType::UnLoad;
    m_effectObj = nullptr;
    // The listener is dropped too: whoever loads the effect again must set it again to be told.
    OnEffectLoadComplete = {};
    // Moved into a local first, so m_ParticleObj is already empty while the object is being
    // destroyed.
    if (const std::unique_ptr<CObject> ended = std::move(m_ParticleObj)) {
        ended->DestroyGameObject(destroyType);
    }
}

void CUIEffectLoading::PlayOverRelease() {
    if (m_playTime > 0) {
        // A second call starts the countdown anew instead of leaving two releases waiting.
        BrioCallBackManager::GetInst().RemoveCallBack(m_releaseCall);
        m_releaseCall = BrioCallBackManager::GetInst().AddCallBack(m_playTime, [this] { Release(); });
    }
}

void CUIEffectLoading::SetDepth(int depth) {
    if (!m_effectObj) {
        return;
    }
    if (auto* const parts = m_effectObj->GetBelow<UIParticleRenderQuquqMulit>()) { // they have an order of their own
        parts->Depth = depth;
    } else {
        m_effectObj->GetOrAdd<UIParticleRenderQuquq>().Depth = depth;
    }
}

void CUIEffectLoading::SetActive(bool active) {
    if (m_effectObj) {
        m_effectObj->SetActive(active);
    }
}

} // namespace game
