// Shows a relic with its effects: it grows out of nothing while it glides into its place.
#pragma once

#include "game/effects/relics/RelicEffects.hpp"
#include "game/world/previews/BaseRenderAvatar.hpp"

namespace game {

class RelicsLoading final : public BaseRenderAvatar {
public:
    using BaseRenderAvatar::BaseRenderAvatar;

    void InitRelics(int32_t reliceID, bool active); // ReliceContent
    void UpdataRelice(bool active);                 // awake, or asleep; each has effects of its own
    void PlayParticle(int32_t effectID);            // one more (ParticleContent), until the others change
    void Release() override;

private:
    void PreloadCompleted() override;
    void PlayEffects();

    int32_t m_reliceID = 0;
    bool bActive = false;
    RelicEffects m_effects;
};

} // namespace game
