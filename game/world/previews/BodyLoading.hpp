// Shows somebody: a body that breathes, with its weapons in its hands.
#pragma once

#include "game/world/previews/BaseRenderAvatar.hpp"

namespace game {

class BodyLoading : public BaseRenderAvatar {
protected:
    using BaseRenderAvatar::BaseRenderAvatar;

    struct stBody {
        std::string name; // of its object
        std::string model;
        std::string animator;
        eObjectType type = eObjectType::Monster; // whose pool it is of
        std::vector<std::string> weapons;        // left, right; "0" for none
    };
    void Load(stBody body); // without a model nothing comes
    static std::vector<std::string> WeaponsOf(int32_t equipID);

    virtual void BodyStands(engine::Object& /*body*/) {}

private:
    void PreloadCompleted() override;
    bool Animate(engine::Object& body) const;
    void TakeWeapon(engine::Object& body, size_t hand);

    stBody m_body;
};

} // namespace game
