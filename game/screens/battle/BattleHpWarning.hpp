// A red rim round the whole screen while the hero has little health left.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class BattleHpWarning : public BaseMediator, public SingletonObject<BattleHpWarning> {
public:
    BattleHpWarning() : BaseMediator("panel_ui_hpwarning") {}

    void Warn(bool warn); // only in a fight
    void UpdatePanel() override;

private:
    Bound<CUITexture> hpWarning{this, "(Texture)hpwarning"};
};

} // namespace game
