// How an item or a piece of equipment looks, in whatever cell or card it is shown. UITool::IconOf knows its picture.
#pragma once

#include "game/save/ItemData.hpp"

namespace game {

class CSprite;
class CUITexture;

namespace ItemLook {

uint8_t Quality(const ItemData& item); // eItemQuality
int32_t Name(const ItemData& item);    // a text
// "Lv.20"; nothing for a shard that monsters leave, as it is beyond all levels.
std::string Level(const ItemData& equipment);
bool IsTooHigh(const ItemData& equipment); // for the hero to wear it

// The jewel of a piece of equipment, its empty hole, or neither.
void ShowHole(const ItemData& item, CUITexture& jewel, CSprite& hole);

} // namespace ItemLook
} // namespace game
