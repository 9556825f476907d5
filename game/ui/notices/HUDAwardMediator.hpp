// A card for everything that the player gets: icon, quality and count, rising and fading. Of many at once one comes
// after the other, so that all are seen.
#pragma once

#include "game/ui/notices/HUDGameObject.hpp"
#include "game/ui/panels/BaseMediator.hpp"

#include <deque>

namespace game {

class HUDAwardMediator : public BaseMediator, public SingletonObject<HUDAwardMediator> {
public:
    HUDAwardMediator() : BaseMediator("panel_ui_publicaward", {"component_publicaward"}) {}

    // An equipment's own quality; 0 for money. More of what still waits for its turn joins it.
    void ShowAward(int32_t itemID, uint8_t quality, int64_t number);
    bool IsEmpty() const;

    void AddEvent() override;
    void Update() override;
    void Release() override;

private:
    struct Award {
        int32_t itemID;
        uint8_t quality;
        int64_t number;
    };
    void ShowNext();

    std::deque<Award> m_waiting;
    double m_nextTurn = 0; // real time
    Bound<CDynamicComponent> m_cards{this, "(DynamicComponent)publicaward"};
    engine::Ref<HUDGameObject> m_hudAward;
};

} // namespace game
