// Secret taps into the corners of the screen, for developers alone: each corner in its turn, within ten seconds. Saves
// allow them once the game was started with "--developer on".
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"
#include "game/core/logging/MyLog.hpp"

#include <span>

namespace game {

namespace Developers {
bool Allowed();
void Allow(bool allowed); // this save, for good
} // namespace Developers

class CornerTaps : public engine::Component {
public:
    enum Corner { topLeft, topRight, bottomLeft, bottomRight, Nowhere };
    static Corner CornerAt(engine::Vector2 place, engine::Vector2 screen); // pixels from the bottom left

    size_t ClickTimes() const { return m_clickTimes; } // so many taps were right
    void Tap(Corner corner);

    void OnUpdate() override;

protected:
    explicit CornerTaps(std::span<const Corner> sequence) : m_sequence(sequence) {}

private:
    virtual void Complete() = 0;

    std::span<const Corner> m_sequence;
    size_t m_clickTimes = 0;
    double m_curTime = 0; // of the first tap, in game time
};

// One tap top left, two top right, three bottom left, four bottom right: the developer's panel.
class TriggerSrvMediator final : public CornerTaps {
public:
    TriggerSrvMediator();

private:
    void Complete() override;
};

// One tap into each corner: the frame rate, over everything. It also lets the log remember its lines for the panel.
class TriggerLogMediator final : public CornerTaps {
public:
    TriggerLogMediator();
    void OnStart() override;

private:
    void Complete() override;
    engine::Ref<MyLog> m_log;
};

} // namespace game
