// A card for everything that the player gets: icon, quality and count, rising and fading.
#pragma once

#include "game/ui/notices/HUDGameObject.hpp"
#include "game/ui/panels/BaseMediator.hpp"

namespace game {

class HUDAwardMediator : public BaseMediator, public SingletonObject<HUDAwardMediator> {
public:
    HUDAwardMediator() : BaseMediator("panel_ui_publicaward", {"component_publicaward"}) {}

    // An equipment's own quality; 0 for money. While the overlay loads, at its very first use, only the last is kept.
    void ShowAward(int32_t itemID, uint8_t quality, int64_t number);
    bool IsEmpty() const;

    void AddEvent() override;
    void Release() override;

private:
    Bound<CDynamicComponent> m_cards{this, "(DynamicComponent)publicaward"};
    engine::Ref<HUDGameObject> m_hudAward;
};

} // namespace game
