// A drawbridge of a place, which one clip lets down. While a fight is paused it hangs still. Colliders below it keep
// everybody away until it lies.
#pragma once

#include "engine/scene/Component.hpp"

namespace game {

class Drawbridge final : public engine::Component {
public:
    float DelayTime() const { return m_delayTime; } // until it is down, in seconds

    // For people of the place who cross it: lets everybody who finds his way by himself, at or below the object, walk
    // on the deck, or no more.
    static void SetNavMeshAgent(const engine::Object& object, bool active);

    void OnStart() override;
    void OnUpdate() override;

private:
    float m_delayTime = 0;
};

} // namespace game
