// A barrier that closes a way until an arena is won.
#pragma once

#include "engine/physics/Collider.hpp"

namespace game {

class CGuangmuBehaviour final : public engine::Component {
public:
    void Active(bool bActive); // closed, or broken

    void OnWake() override;

private:
    engine::Ref<engine::Object> m_guangmu;    // what shows while it is closed…
    engine::Ref<engine::Object> m_guangmu_po; // …and how it breaks
    engine::Ref<engine::BoxCollider> m_boxCollider;
    bool m_closed = true;
};

} // namespace game
