// Shows a hero, with its weapons and the relic that the player carries.
#pragma once

#include "game/world/previews/BodyLoading.hpp"
#include "game/world/previews/ReliceLoad.hpp"

namespace game {

class AvatarLoading final : public BodyLoading {
public:
    using BodyLoading::BodyLoading;

    void CreatPartner(int32_t heroID); // PlayerContent
    void Release() override;

private:
    void BodyStands(engine::Object& body) override;

    ReliceLoad m_pReliceLoad;
};

} // namespace game
