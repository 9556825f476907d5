// A red rim round the whole screen while the hero has little health left.
#pragma once

#include "game/core/sound/CBaseAudio.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class BattleHpWarning : public BaseMediator, public SingletonObject<BattleHpWarning> {
public:
    BattleHpWarning() : BaseMediator("panel_ui_hpwarning") {}

    void Warn(bool warn); // only in a fight
    void UpdatePanel() override;
    void Update() override;
    void Release() override;

private:
    engine::Ref<CSound> m_heart; // beats as long as it is shown and the fight goes on
    Bound<CUITexture> hpWarning{this, "(Texture)hpwarning"};
};

} // namespace game
