// Shows a hero with its weapons, and the player's own one with the relic that he carries.
#pragma once

#include "game/effects/relics/ReliceLoad.hpp"
#include "game/world/previews/BodyLoading.hpp"

namespace game {

class AvatarLoading final : public BodyLoading {
public:
    using BodyLoading::BodyLoading;

    void CreatPartner(int32_t heroID); // PlayerContent
    void Release() override;

private:
    void BodyStands(engine::Object& body) override;

    ReliceLoad m_pReliceLoad;
    bool m_isPlayer = false;
};

} // namespace game
