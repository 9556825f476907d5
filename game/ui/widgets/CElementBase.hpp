// What screens have in hand instead of the toolkit's components: one wrapper for every widget that a layout records. On
// a widget that is not there every operation does nothing, or answers with nothing.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "engine/scene/Object.hpp"
#include "game/ui/widgets/Handler.hpp"

#include <memory>
#include <string>

namespace engine {
class TweenAlpha;
class TweenColor;
class TweenHeight;
class TweenPosition;
class TweenRotation;
class TweenScale;
class TweenWidth;
} // namespace engine

namespace game {

class CPanel;
class CUIEffectLoading;
template <class T>
class UITweenControl;
enum class eObjectDestroyType;

class CElementBase : public engine::Referable {
public:
    CElementBase();
    ~CElementBase() override;
    CElementBase(const CElementBase&) = delete;

    const std::string& ElementName() const { return m_name; } // its key: "(Button)back"
    engine::Object* ElementObj() const { return m_Obj.Get(); }
    CPanel* ParentPanel() const;

    std::string Index;                // for its user: lists keep the id here of what the widget shows
    Handler<CElementBase&> OnceClick; // hears one click, before everybody else; only of buttons

    virtual std::string Text() const { return {}; }
    virtual void SetText(const std::string& /*text*/) {}

    bool IsActive() const; // its own switch, whatever those above say
    virtual void SetActive(bool bActive);
    void ShowGroup(bool show); // the object that it stands in, with all that is there
    void InitLabelText();      // puts the language's font on its texts; showing does it

    engine::Object* FindChild(const std::string& path) const;
    void ShowChild(const std::string& path, bool show); // or hides it

    // --- place ---

    engine::Vector3 LocalPosition() const;
    void SetLocalPosition(engine::Vector3 position);
    engine::Quaternion LocalRotation() const;
    void SetLocalRotation(engine::Quaternion rotation);
    engine::Vector3 LocalScale() const;
    void SetLocalScale(engine::Vector3 scale);
    // In a design space of 1024 × 768 that is stretched over the whole screen: from the top left, y downwards, or from
    // the centre, y upwards.
    void SetPosition(engine::Vector2 point);
    void SetCenterPosition(engine::Vector2 point);

    // --- one particle effect; a second one is refused until the first is released. `loadComplete` gets it as soon as
    // --- it is there ---

    void CreateParticle(uint32_t id, Handler<CUIEffectLoading&> loadComplete = {}); // UIEffectContent
    void CreateParticle(const std::string& path, Handler<CUIEffectLoading&> loadComplete = {});
    void ReleaceParticle(eObjectDestroyType destroyType = {}); // into its pool
    CUIEffectLoading* EffectObj() const { return m_effectLoad.get(); }

    // --- motion; each is made when first asked for and then stays ---

    UITweenControl<engine::TweenAlpha>& GetTweenAlpha();
    UITweenControl<engine::TweenWidth>& GetTweenWidth();
    UITweenControl<engine::TweenHeight>& GetTweenHeight();
    UITweenControl<engine::TweenPosition>& GetTweenPosition();
    UITweenControl<engine::TweenScale>& GetTweenScale();
    UITweenControl<engine::TweenRotation>& GetTweenRotation();
    UITweenControl<engine::TweenColor>& GetTweenTweenColor();

protected:
    friend class CPanel;
    virtual void Init() {} // once, when panel, key and object are known

    // The toolkit's component on the widget's object, looked for once.
    template <class T>
    T* Component(engine::Ref<T>& found) const {
        if (!found && m_Obj) {
            found = m_Obj->template Get<T>();
        }
        return found.Get();
    }

    engine::Ref<engine::Object> m_Obj;
    std::string m_name;
    engine::Ref<CPanel> m_parentPanel;

private:
    template <class Make>
    void CreateParticle(const Make& make, Handler<CUIEffectLoading&> loadComplete);

    struct Tweens;
    Tweens& GetTweens();
    std::unique_ptr<Tweens> m_tweens;
    std::unique_ptr<CUIEffectLoading> m_effectLoad;
};

} // namespace game
