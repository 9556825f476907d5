// Rows and holders of the tables of scripts and of loot.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One script: a test and the action taken when it holds or fails.
struct ScriptContent : BaseContent {
    COLUMN(int32_t, ScriptType);     // what is tested, eScriptCheckType
    COLUMN(uint8_t, Sign1);          // first comparison, eScriptSign
    COLUMN(int32_t, Value1);         // first value to compare with (percent tests take it in hundredths)
    COLUMN(uint8_t, Relation);       // 0: the first test alone; 1: both tests; 2: either test
    COLUMN(uint8_t, Sign2);          // second comparison, eScriptSign
    COLUMN(int32_t, Value2);         // second value to compare with
    COLUMN(int32_t, TrueAction);     // action when the test holds, eScriptAction
    COLUMN(std::string, TrueValue);  // argument of that action as text
    COLUMN(int32_t, FalseAction);    // action when the test fails, eScriptAction
    COLUMN(std::string, FalseValue); // argument of that action as text
};
class ScriptHolder : public BaseHolder<ScriptContent> {};

// The drops of a monster by battle type; other battle types drop nothing. An entry is [item or equipment id, chance in
// millionths] or [id, chance, extra], extra being the count of an item (1 when missing) or the quality of equipment.
// Every entry is rolled, and one of those that succeed is given. Boxes give all that succeed in ProtectDrop.
struct DropItemContent : BaseContent {
    COLUMN(IntListList, ProtectDrop); // entries for eBattleType Protect battles
    COLUMN(IntListList, ForverDrop);  // entries for eBattleType Forver battles
    COLUMN(IntListList, MapDrop);     // entries for eBattleType PhypleMap battles
};
class DropItemHolder : public BaseHolder<DropItemContent> {};

// How loot lying on the ground behaves; row 2001 serves equipment and row 2003 items.
struct DropObjectContent : BaseContent {
    // Key: loot kind: 2001 equipment, 2003 items
    COLUMN(float, Radius);       // horizontal distance at which loot starts flying to the hero
    COLUMN(uint8_t, AdsorbMode); // how the loot flies to the hero, eDropObjectAdsorbMode
    COLUMN(int32_t, DeadScript); // script id (ScriptContent) run when the loot is picked up
};
class DropObjectHolder : public BaseHolder<DropObjectContent> {};

} // namespace game
