// A gem on its way into the relic, where it bursts. It moves once a frame, so a slow machine sees the same flight.
#pragma once

#include "game/core/curves/Bezier.hpp"
#include "game/core/sound/CBaseAudio.hpp"
#include "game/core/time/Timer.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/ui/lists/CDynamicComponent.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class GemComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_gem";
    static inline float mSpeed = 0; // of all gems: what they fly faster, in parts of the way a frame

    GemComponent(CDynamicComponent& grid, const CUITexture& icon, EnumGemHoleType type); // starts where the icon is
    ~GemComponent() override;
    bool Update(); // true when it is over

private:
    enum class State { fly, bomb, Release };
    void Burst();

    static inline Bezier mBezier; // of all gems: each one shows the others its way

    CDynamicComponent& mCDynamicComponent;
    CPanel& mPanel;
    Bound<CUITexture> m_gem{this, "(Texture)gem"};
    State m_state = State::fly;
    float mIndex = 0; // how far it has come, 0 to 1
    Timer mTimer;     // of the burst
    engine::Ref<CSound> mSound;
};

} // namespace game
