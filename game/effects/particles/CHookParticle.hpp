// A hook that somebody throws.
#pragma once

#include "game/effects/particles/CParticle.hpp"

namespace game {

// Holds its thrower by reference and looks for his bone only when placed; if he has gone by then,
// Place returns false.
class CHookParticle final : public CParticle {
public:
    CHookParticle(uint32_t index, const ParticleContent& row, engine::Object& thrower,
                  std::function<void(uint32_t index)> ready);

protected:
    bool Place(engine::Object& object) override;
    void Shown(engine::Object& object) override;

private:
    engine::Ref<engine::Object> m_Parent;
    std::function<void(uint32_t index)> m_callback;
};

} // namespace game
