// One particle effect on a widget. CElementBase keeps one for each widget; a few screens have more of their own.
#pragma once

#include "engine/scene/Object.hpp"
#include "game/ui/widgets/Handler.hpp"

#include <memory>
#include <string>

namespace game {

class CObject;
enum class eObjectDestroyType;

class CUIEffectLoading {
public:
    enum class EffectType { Loading, LoadComplete, UnLoad };

    CUIEffectLoading(uint32_t effectID, engine::Object* parent, Handler<> loadComplete = {}); // UIEffectContent
    CUIEffectLoading(const std::string& effectpath, engine::Object* parent, Handler<> loadComplete = {});
    ~CUIEffectLoading();

    void LoadUIEffect();
    void Release(eObjectDestroyType destroyType = {}); // into its pool; it can be loaded again
    void PlayOverRelease();                            // when it has played; only effects with a row know that

    EffectType EffectStage() const { return m_effectState; }
    bool HasFailed() const { return m_failed; }                     // there is no such effect
    engine::Object* EffectObj() const { return m_effectObj.Get(); } // nullptr until loaded
    void SetActive(bool active);
    // It lies just over its widget at first. With a depth below the widget's own it lies just under it.
    void SetDepth(int depth);

    Handler<> OnEffectLoadComplete; // also when there is no such effect

private:
    void LoadUIEffectCompleted(engine::Object* effect);

    std::unique_ptr<CObject> m_ParticleObj;
    engine::Ref<engine::Object> m_parentObj;
    engine::Ref<engine::Object> m_effectObj;
    EffectType m_effectState = EffectType::UnLoad;
    bool m_failed = false;
    std::string m_effectPath;
    float m_playTime = 0; // 0: unknown
    uint32_t m_releaseCall = 0;
};

} // namespace game
