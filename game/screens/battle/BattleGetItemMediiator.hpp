// What the hero has just found, one after the other: a strip that comes from the right, rests and leaves to the left.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <deque>

namespace game {

class BattleGetItemMediiator : public BaseMediator, public SingletonObject<BattleGetItemMediiator> {
public:
    BattleGetItemMediiator() : BaseMediator("panel_ui_battlepickinformation") {}

    void AddItemList(int32_t itemID, uint8_t byQuality, int32_t num);
    void Clear() { getItemList.clear(); }

private:
    struct BattleGetItem {
        int32_t itemID;
        uint8_t quality;
        int32_t num;
    };
    void PlayAnimationCurve(); // the next one
    void Slide(float from, float to, float delay, Handler<> then);
    float Aside() const; // just beyond the edge

    Bound<CLabel> pickText{this, "(Label)pick"};
    Bound<CSprite> backgroundSprite{this, "(Sprite)pickinfoframe"};
    std::deque<BattleGetItem> getItemList;
};

} // namespace game
