// Shows the hero's special weapon: it floats up and down, and slowly turns.
#pragma once

#include "game/world/previews/BaseRenderAvatar.hpp"

namespace game {

struct SpecialWeaponContent;

class EquipLoading final : public BaseRenderAvatar {
public:
    using BaseRenderAvatar::BaseRenderAvatar;

    void InitEquip(const SpecialWeaponContent& weapon); // its model, and how the pieces of it lie
    engine::Object* EquipBind();                        // what they hang on; effects can be bound to it

private:
    void PreloadCompleted() override;

    struct Piece {
        std::string path;
        engine::Vector3 position{0};
        engine::Vector3 degrees{0};
    };
    std::vector<Piece> m_pieces; // for the left hand, for the right one
    engine::Vector3 m_bindPosOffset{0};
};

} // namespace game
