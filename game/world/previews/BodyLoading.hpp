// Shows somebody: a body that breathes, with its weapons in its hands.
#pragma once

#include "game/battle/body/HeldWeapons.hpp"
#include "game/world/previews/BaseRenderAvatar.hpp"

namespace game {

class BodyLoading : public BaseRenderAvatar {
public:
    void Release() override;

protected:
    using BaseRenderAvatar::BaseRenderAvatar;

    struct stBody {
        std::string name; // of its object
        std::string model;
        std::string animator;
        eObjectType type = eObjectType::Monster; // whose pool it is of
        int32_t weapon = 0;                      // EquipContent
    };
    void Load(stBody body); // without a model nothing comes

    virtual void BodyStands(engine::Object& /*body*/) {}

private:
    void PreloadCompleted() override;
    bool Animate(engine::Object& body) const;

    stBody m_body;
    HeldWeapons m_weapons;
};

} // namespace game
