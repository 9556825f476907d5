// An effect before the camera, as wide as the view.
#pragma once

#include "game/effects/particles/CParticle.hpp"

namespace game {

class CCameraParticle final : public CParticle {
public:
    using CParticle::CParticle;

protected:
    bool Place(engine::Object& object) override;
};

} // namespace game
