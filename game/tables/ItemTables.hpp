// Rows and holders of the tables of items, equipment and what the hero improves with them.
#pragma once

#include "game/tables/BaseHolder.hpp"

namespace game {

// One kind of item (consumables, jewels, runes, souls, maps, books and the currencies).
struct ItemContent : BaseContent {
    // Key: item id, 40000000 to 49999999
    COLUMN(int32_t, Name);       // text id of the name
    COLUMN(uint8_t, Level);      // lowest hero level at which the item can be used
    COLUMN(uint8_t, Quality);    // quality, eItemQuality; picks the name colour
    COLUMN(uint8_t, Sort);       // item kind, eItemType
    COLUMN(uint8_t, CanSave);    // 0: the item cannot be put into the warehouse
    // 1: the item may be used by holding the use button and shows a tip after a tap; otherwise each use locks the use
    // button for 1 second
    COLUMN(uint8_t, CanPressUse);
    COLUMN(int32_t, BasePrice);  // base buy price
    COLUMN(int32_t, MaxPileNum); // largest number of the item in one bag cell
    COLUMN(bool, IsCanUse);      // use flag; read by nobody
    COLUMN(int32_t, ScriptID);   // what using the item does, eItemUseType; 0: the item cannot be used
    // argument of the use, as text: a number, or values joined by "$", as the use kind needs
    COLUMN(std::string, ScriptArg);
    // maps: skill-upgrade id (SkillUpContent) of the map's special effect; rune stones: how often the Standing Stone
    // has them, in ten-thousandths, higher levels being drawn first
    COLUMN(int32_t, ExtraArg);
    COLUMN(std::string, m_icon); // icon name
    COLUMN(StringList, m_path);  // model paths; the first is the model of the item lying on the ground as loot
    COLUMN(int32_t, DescribeID); // text id of the description
};
class ItemHolder : public BaseHolder<ItemContent> {};

// One piece of equipment.
struct EquipContent : BaseContent {
    // Key: equipment id, 30000000 to 39999999
    COLUMN(int32_t, Name);           // text id of the name
    // hero level needed to wear it; also the equipment level of pieces that do not grow
    COLUMN(int32_t, UseLevel);
    COLUMN(int32_t, MaxLevel);       // highest equipment level of a growing piece
    COLUMN(uint8_t, EquipType);      // slot kind, eEquipType
    // special properties (EquipSpecialContent) for the first special slot, given to pieces above quality 5 that are not
    // Hallows: one id, or the first and last id of a range from which one id is drawn
    COLUMN(IntList, EquipSpecialID);
    // special properties for the second special slot, same form; drawn for every new piece
    COLUMN(IntList, EquipSpecialID2);
    COLUMN(int32_t, ModelLoaderKey); // equipment model id (EquipModelContent), joined as ModelLoader
    // fixed main attribute: 1 defence, 2 attack, 3 speed; 4: an extra skill from ExtraSkillList for pieces above
    // quality 5
    COLUMN(uint8_t, AttrType);
    COLUMN(IntList, ExtraSkillList); // extra skill ids (ExtraSkillContent) from which one is drawn when AttrType is 4
    // bit set of eDropBattleType (NormalBattle 1, PhypleBattle 2, Shop 4): where the piece can be generated
    COLUMN(uint8_t, DropType);
    COLUMN(bool, IsGrowUp);          // the piece's level follows the hero's level up to MaxLevel

    const struct EquipModelContent* ModelLoader() const; // the row ModelLoaderKey, or nullptr
};
class EquipHolder : public BaseHolder<EquipContent> {};

// One special property of a piece of equipment or of a suit step.
struct EquipSpecialContent : BaseContent {
    COLUMN(uint8_t, SpecialType); // kind, eEquipSpecialType
    // arguments of the kind: SkillLevel: skill levels added; SkillReplace: skill-upgrade id replaced, skill-upgrade id
    // put in its place; DropNum: number of extra drops (of all worn pieces the largest counts); ExtraSkillUp:
    // skill-upgrade id (SkillUpContent) added as a passive skill
    COLUMN(IntList, SpecialArgs);
    COLUMN(int32_t, Desc);        // text id of the description
};
class EquipSpecialHolder : public BaseHolder<EquipSpecialContent> {};

// The look of a piece of equipment.
struct EquipModelContent : BaseContent {
    COLUMN(std::string, Icon); // icon name
    // model paths: left-hand model, right-hand model ("0" for none); the first is also the model of the piece lying on
    // the ground as loot
    COLUMN(StringList, ModelPath);
    COLUMN(StringList, TexturePath); // read by nobody
    COLUMN(int32_t, Describe);       // text id of a description; read by nobody
};
class EquipModelHolder : public BaseHolder<EquipModelContent> {};

// One bonus step of a suit.
struct SuitContent : BaseContent {
    COLUMN(uint8_t, SuitType);        // suit number; all rows with the same number are the bonus steps of one suit
    COLUMN(int32_t, SuitName);        // text id of the suit's name
    COLUMN(IntList, SuitSpecialList); // special properties (EquipSpecialContent) granted by this step
    COLUMN(uint8_t, NeedNum);         // number of the suit's pieces that must be worn for this step
    COLUMN(IntList, EquipList);       // equipment ids (EquipContent) of the suit's pieces (the tip shows up to six)
    COLUMN(int32_t, DescribeID);      // text id of the step's description
};
class SuitHolder : public BaseHolder<SuitContent> {};

// A combination of three jewels that grants a bonus while all three are inlaid.
struct JewelContent : BaseContent {
    COLUMN(int32_t, Describe);  // text id of the description, with DesArg as its arguments
    COLUMN(StringList, DesArg); // arguments of the description text
    COLUMN(int32_t, jewel1);    // item id of the first jewel of the combination
    COLUMN(int32_t, jewel2);    // item id of the second jewel
    COLUMN(int32_t, jewel3);    // item id of the third jewel
    // skill-upgrade id (SkillUpContent) granted while all three jewels are inlaid in the hero's equipment (three of one
    // jewel when all three ids are equal)
    COLUMN(int32_t, SkillupId);
};
class JewelHolder : public BaseHolder<JewelContent> {};

// A recipe of the three-into-one transform: an equipment recipe when the first list of Materials1 begins with 3, else
// an item recipe.
struct TransformContent : BaseContent {
    // first material: an equipment recipe has one list [3, quality] (three pieces of the same equipment, the first of
    // this quality); an item recipe lists the accepted item ids, one list per id, the id first
    COLUMN(IntListList, Materials1);
    // second material, same form (for an equipment recipe: the quality of the second piece)
    COLUMN(IntListList, Materials2);
    COLUMN(IntListList, Materials3); // third material, same form
    // result of the first outcome: [3, quality] remakes the first piece at that quality; otherwise lists whose first
    // value is an item id, one of which is given
    COLUMN(IntListList, GetLow);
    COLUMN(IntListList, GetNormal);  // result of the second outcome, same form
    COLUMN(IntListList, GetHigh);    // result of the third outcome, same form
};
class TransformHolder : public BaseHolder<TransformContent> {};

// The cost of reforging a piece of equipment and what splitting it gives, chosen by the piece's quality and level.
struct XilianContent : BaseContent {
    COLUMN(uint8_t, Quality);        // equipment quality the row applies to
    // lowest equipment level the row applies to; of the rows of a quality, the one with the highest Level not above the
    // piece's level is used
    COLUMN(uint8_t, Level);
    COLUMN(IntListList, NeedItem);   // materials of one reforge: lists [item id, count]
    COLUMN(IntList, SplitItem);      // [item id, count] given when a piece is split
    // chance of the extra items on a split, in ten-thousandths, raised by the hero's luck
    COLUMN(int32_t, ExtraOdds);
    COLUMN(IntListList, ExtraItems); // extra items on a split: lists [item id, count]
};
class XilianHolder : public BaseHolder<XilianContent> {};

// One rune, activated by spending one stone of each colour.
struct FuwenContent : BaseContent {
    COLUMN(int32_t, RedItemID);   // item id of the red rune stone spent to activate the rune
    COLUMN(int32_t, GreenItemID); // item id of the green rune stone
    COLUMN(int32_t, BlueItemID);  // item id of the blue rune stone
    COLUMN(uint8_t, EffectType);  // effect of the rune, eFuwenType
    COLUMN(int32_t, EffectArg);   // amount of the effect (summed over active runes of the same effect)
};
class FuwenHolder : public BaseHolder<FuwenContent> {};

// The extra skill of a Hallows piece (equipment type 6): while it is worn, a shard fights beside the hero and fires the
// skill.
struct ExtraSkillContent : BaseContent {
    COLUMN(int32_t, Name);              // text id of the name
    COLUMN(uint8_t, TriggerType);       // event that can fire the skill, eTriggerType
    COLUMN(int32_t, TriggerOdds);       // chance to fire on that event, in ten-thousandths (compared in whole percent)
    // [target, script id]: target 1 the wearer, 2 the wearer's current target; the script (ScriptContent) is run on the
    // target
    COLUMN(IntList, TriggerEffect);
    // effect values; the second is a particle id (ParticleContent) played on the shard when the skill fires
    COLUMN(IntList, CrystalAndEnchantEffect);
    COLUMN(int32_t, BuilInCD);          // seconds between two firings
    COLUMN(int32_t, CurrentDesc);       // text id of the description, with CurrentDescArg as its arguments
    COLUMN(StringList, CurrentDescArg); // arguments of the description text
};
class ExtraSkillHolder : public BaseHolder<ExtraSkillContent> {};

// One grade of a hero's special weapon.
struct WeaponAttrContent : BaseContent {
    COLUMN(uint8_t, Quality);                  // grade number; read by nobody
    // effects of the grade, each an int list led by its kind: [1, skill-upgrade id] adds that upgrade's attributes; [2,
    // skill-upgrade id, skill-upgrade id] replaces the first active skill upgrade by the second
    COLUMN(IntListList, EffectList);
    COLUMN(int32_t, NeedExp);                  // weapon experience needed to evolve to the next grade
    COLUMN(IntListList, MaterialList);         // materials of the evolution: lists [item id, count]
    COLUMN(int32_t, ChallengeID);              // challenge (ChallengeContent) that must be won before the evolution
    // text id describing that challenge, with ChallengeDescribeArg as its argument
    COLUMN(int32_t, ChallengeDescribeID);
    COLUMN(std::string, ChallengeDescribeArg); // argument of that text
    COLUMN(IntList, ExtraDescribeList);        // text ids of the grade's effect lines
};
class WeaponAttrHolder : public BaseHolder<WeaponAttrContent> {};

// The special weapon of a hero (the hero table's SpecialWeaponID), with one grade row per weapon quality.
struct SpecialWeaponContent : BaseContent {
    COLUMN(int32_t, ModelID);                  // equipment model id (EquipModelContent) shown in the weapon screen
    COLUMN(int32_t, NameID);                   // text id of the name
    COLUMN(int32_t, WhiteID);                  // weapon grade (WeaponAttrContent) at weapon quality 1
    COLUMN(int32_t, GreenID);                  // weapon grade at quality 2
    COLUMN(int32_t, BlueID);                   // weapon grade at quality 3
    COLUMN(int32_t, PurpleID);                 // weapon grade at quality 4
    COLUMN(int32_t, GoldID);                   // weapon grade at quality 5
    COLUMN(int32_t, OrangeID);                 // weapon grade at quality 6
    COLUMN(int32_t, RedID);                    // weapon grade at quality 7
    COLUMN(engine::Vector3, bindOffset);       // bind offset of the weapon model
    // model positions in the weapon screen: first list x, y, z; an optional second list x, y, z
    COLUMN(FloatListList, weaponPosOffset);
    COLUMN(FloatListList, weaponRotateOffset); // model rotations in the weapon screen, same form
};
class SpecialWeaponHolder : public BaseHolder<SpecialWeaponContent> {};

// One relic with its three gem sockets.
struct ReliceContent : BaseContent {
    COLUMN(int32_t, nFirstTechID);        // first relic level row (ReliceTechContent) of the red socket
    COLUMN(int32_t, nFirstCostItem);      // item id of the gem fed into the red socket
    COLUMN(int32_t, nSecondTechID);       // first relic level row of the green socket
    COLUMN(int32_t, nSecondCostItem);     // item id of the gem fed into the green socket
    COLUMN(int32_t, nThirdTechID);        // first relic level row of the yellow socket
    COLUMN(int32_t, nThirdCostItem);      // item id of the gem fed into the yellow socket
    COLUMN(uint8_t, byFullType);          // bonus when all three sockets are at their last level, eReliceFullType
    COLUMN(int32_t, nFullArg);            // argument of that bonus
    COLUMN(int32_t, nFullDescribeID);     // text id describing that bonus, with FullDescribeArgs as its arguments
    COLUMN(StringList, FullDescribeArgs); // arguments of that text
    COLUMN(IntList, nUnActiveEffect);     // particle ids (ParticleContent) on the relic model while it is not active
    COLUMN(IntList, nActiveEffect);       // particle ids on the relic model while it is active
    COLUMN(std::string, path);            // model path of the relic
    COLUMN(engine::Vector3, OrigionPos);  // start position of the model in the relic screen
    COLUMN(engine::Vector3, FinalPos);    // end position of the model in the relic screen
    COLUMN(engine::Vector3, Rotation);    // rotation of the model (Euler angles)
    COLUMN(int32_t, nName);               // text id of the name
};
class ReliceHolder : public BaseHolder<ReliceContent> {};

// One level of a relic socket; the rows of a socket form a chain through nNextID.
struct ReliceTechContent : BaseContent {
    // Key: relic level id; id mod 100 is the level, shown out of 10; the level rows of one socket have consecutive ids,
    // starting at the relic's first level row
    COLUMN(int32_t, nNextID);         // next level (a row of this table); 0 at the last level
    COLUMN(int32_t, nNeedExp);        // gem experience needed to reach the next level
    COLUMN(int32_t, nSkillupID);      // skill-upgrade id (SkillUpContent) of this level's bonus
    COLUMN(int32_t, nDescribeID);     // text id of the level's description, with DescribeArgs as its arguments
    COLUMN(StringList, DescribeArgs); // arguments of that text
};
class ReliceTechHolder : public BaseHolder<ReliceTechContent> {};

// One tarot card.
struct TarotContent : BaseContent {
    COLUMN(int32_t, Name);       // text id of the name
    COLUMN(int32_t, CardGroup);  // group; two cards of one group below 100 are never drawn together
    COLUMN(bool, Isinvert);      // the card is reversed (its values are shown as harmful)
    COLUMN(IntList, EffectType); // the card's effects, eTarotEffectType, one per effect
    // per effect one list [key, value]; for Random (29) one list [effect type, key, bound] is drawn from all of them
    // and the value is drawn up to the bound
    COLUMN(IntListList, EffectArgs);
    COLUMN(std::string, Icon);   // card picture name
};
class TarotHolder : public BaseHolder<TarotContent> {};

// One node of the god road.
struct GodRoadContent : BaseContent {
    // prerequisites, node ids of this table: a list with one id must be learned; a list with several ids needs one of
    // them; empty: none
    COLUMN(IntListList, Conditions);
    COLUMN(StringListList, Suolians); // per prerequisite list, names of the chain widgets drawn for it
    COLUMN(int32_t, SkillUpID);       // skill-upgrade id (SkillUpContent) the node grants
    // node kind: 1 floor node; 2 and 3 button nodes; only one node of kind 3 can be learned at a time
    COLUMN(uint8_t, Sort);
    COLUMN(std::string, Icon);        // sprite name; "0" for none
    // number of god road tokens (item 49000007) spent to learn the node, given back when it is forgotten
    COLUMN(uint8_t, CostItemNUm);
    COLUMN(uint8_t, Extra);           // extra effect, eGodRoadExtraType
    COLUMN(int32_t, ExtraArgs);       // argument of the extra effect; for Relice (6) a relic id (ReliceContent)
    COLUMN(int32_t, Name);            // text id of the name
    COLUMN(int32_t, Describe);        // text id of the description, with DescribeArgs as its arguments
    COLUMN(StringList, DescribeArgs); // arguments of that text
};
class GodRoadHolder : public BaseHolder<GodRoadContent> {};

} // namespace game
