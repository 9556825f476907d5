/*
 * Watches for taps into the corners of the screen and starts a developer's tool when a whole
 * sequence was right. OnUpdate turns a press into a corner, Tap compares it with the next one
 * expected, and the last right tap calls Complete of the derived class. The two components keep
 * separate counts over the same taps, so one sequence does not hold up the other.
 */
#include "game/ui/dev/CornerTaps.hpp"

#include "engine/base/Clock.hpp"
#include "engine/input/Input.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Object.hpp"
#include "engine/store/Store.hpp"
#include "game/core/time/Fps.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

REGISTER_COMPONENT(TriggerSrvMediator);
REGISTER_COMPONENT(TriggerLogMediator);

using engine::Vector2;

namespace {

constexpr const char* InSave = "developer";

using enum CornerTaps::Corner;
constexpr CornerTaps::Corner ToPanel[] = {topLeft,    topRight,    topRight,    bottomLeft,  bottomLeft,
                                          bottomLeft, bottomRight, bottomRight, bottomRight, bottomRight};
// Sequences have to begin with topLeft and may not contain it again, because Tap starts over at
// that corner.
constexpr CornerTaps::Corner ToRate[] = {topLeft, topRight, bottomLeft, bottomRight};

} // namespace

bool Developers::Allowed() {
    return engine::Store::GetInt(InSave, 0) == 1;
}

void Developers::Allow(bool allowed) {
    engine::Store::SetInt(InSave, allowed ? 1 : 0);
}

// --- the taps ---

CornerTaps::Corner CornerTaps::CornerAt(Vector2 place, Vector2 screen) {
    // As parts of the screen, with y growing upwards: (100, 900) on 1000 by 1000 is (0.1, 0.9), so
    // topLeft. The bottom right corner is smaller than the others; (750, 100) is Nowhere.
    const Vector2 part = place / screen;
    if (part.y >= 0.7f) {
        return part.x <= 0.3f ? topLeft : part.x >= 0.7f ? topRight : Nowhere;
    }
    return part.x <= 0.3f && part.y <= 0.3f ? bottomLeft : part.x >= 0.8f && part.y <= 0.2f ? bottomRight : Nowhere;
}

void CornerTaps::Tap(Corner corner) {
    constexpr double LimitTime = 10;
    const double now = engine::Clock::GameTime();
    if (corner == Nowhere) {
        return;
    }
    if (corner == topLeft) { // always begins anew
        m_curTime = now;
        // The count is also the index of the next corner expected: after this tap, m_sequence[1].
        m_clickTimes = 1;
    } else if (m_clickTimes > 0 && m_clickTimes < m_sequence.size() && corner == m_sequence[m_clickTimes] &&
               now - m_curTime < LimitTime) {
        // The time runs from the first tap, not from the one before. Once complete, the count
        // stays at the full length, which blocks further steps until topLeft is tapped again.
        if (++m_clickTimes == m_sequence.size()) {
            Complete();
        }
    } else {
        // A wrong corner or a late tap loses all progress, while taps in the middle of the screen
        // are ignored above.
        m_clickTimes = 0;
    }
}

void CornerTaps::OnUpdate() {
    if (engine::Input::PointerWentDown() && Developers::Allowed()) {
        Tap(CornerAt(engine::Input::PointerPosition(), {engine::Painter::Width(), engine::Painter::Height()}));
    }
}

// --- what they lead to ---

TriggerSrvMediator::TriggerSrvMediator() : CornerTaps(ToPanel) {}

void TriggerSrvMediator::Complete() {
    UIManager::GetInst().OpenMediator("panel_dev_tools");
}

TriggerLogMediator::TriggerLogMediator() : CornerTaps(ToRate) {}

void TriggerLogMediator::OnStart() {
    m_log = &GetObject().GetOrAdd<MyLog>();
    if (Developers::Allowed()) {
        MyLog::bDebug = false; // lines are remembered, not only written to the console
    }
}

void TriggerLogMediator::Complete() {
    // Works as a switch: the same taps that bring the display remove it again, together with its
    // object.
    if (Fps* const shown = Fps::GetInst()) {
        shown->GetObject().Destroy();
    } else {
        engine::Object::Make("Fps").Add<Fps>();
    }
}

} // namespace game
