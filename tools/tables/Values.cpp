/*
 * Checks the cells of the loaded tables against two lists of rules: columns that may hold only
 * certain numbers, and columns whose arguments must have a certain form, often chosen by another
 * column of the same row. CheckValues picks the rules by the table's key and hands them to
 * CheckChoice or CheckArguments, which take the cells apart with GetNumbers and GetParts. Fits
 * then compares a pattern with a cell on two levels, first the entries and then the parts of each.
 * What does not fit goes through Blame into the shared list of faults, and the search goes on.
 */
#include "tools/tables/Check.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ScreenEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/StageEnums.hpp"
#include "tools/tables/Words.hpp"

#include <algorithm>

namespace tables {

using namespace game;
using engine::Concat;

namespace {

// --- columns that hold one of a few numbers ---

Words OrNone(Words words) {
    // For columns where 0 stands for no choice at all. The enumeration should have no 0 of its
    // own, or Explain would read out 0 twice. The list is taken by value, so the caller's stays as
    // it is.
    words.insert(words.begin(), {0, "none"});
    return words;
}

// One rule: the numbers in these columns must be among the words. Table and columns may each be
// several names with a space between them; then each of the columns is checked in each of the
// tables.
struct Choice {
    const char* table;
    const char* columns;
    Words words;
};

// These lists must stand before Choices. Globals of one file are built from top to bottom, and
// Choices copies them while it is built; a list further down would be copied before it exists.
const Words Races = WordsOf<ePhyleType::Value>();
const Words Qualities = WordsOf<eItemQuality::Value>();
const Words Affected = WordsOf<eAffectType::Value>();
const Words Signs = WordsOf<eAffectEffect::Value>();
const Words Locks = WordsOf<eLockType::Value>();
const Words Comparisons = WordsOf<eScriptSign::Value>();
const Words Flag = {{0, "no"}, {1, "yes"}};
const Words Offers = {{1, "an item"}, {2, "a piece of equipment"}};

// A table may stand in several rules, as CheckValues goes through the whole list for each table.
// Numbers after the type in WordsOf are the starts of blocks of 64: AttrType of "mapbuff" is
// looked up in 0 to 63, 100 to 163 and 200 to 263. When an enumeration gets a value outside its
// blocks, a new start must be added here, or cells with that value are blamed.
const Choice Choices[] = {
    {"guide", "GuideType", {{1, "walk to somebody"}, {2, "tap a widget"}}},
    {"panel", "UIType", WordsOf<eUICameraType::Value>()},
    {"panel", "AnchorDot", WordsOf<eUIAnchor::Value>()},

    {"item", "Quality", Qualities},
    {"item", "CanSave CanPressUse", Flag},
    {"item", "Sort", WordsOf<eItemType::Value>()},
    {"item", "ScriptID", WordsOf<eItemUseType::Value>()},
    {"equip", "EquipType", WordsOf<eEquipType::Value>()},
    {"equip", "AttrType", {{0, "none"}, {1, "defence"}, {2, "attack"}, {3, "speed"}, {4, "an extra skill"}}},
    {"equipspecial", "SpecialType", WordsOf<eEquipSpecialType::Value>()},
    {"xilian", "Quality", Qualities},
    {"fuwen", "EffectType", WordsOf<eFuwenType::Value>()},
    {"extraskill", "TriggerType", WordsOf<eTriggerType::Value>()},
    {"relice", "byFullType", WordsOf<eReliceFullType::Value>()},
    {"tarot", "EffectType", WordsOf<eTarotEffectType::Value, 0, 100>()},
    {"godroad", "Sort", {{1, "floor"}, {2, "button"}, {3, "only one of them"}}},
    {"godroad", "Extra", OrNone(WordsOf<eGodRoadExtraType::Value>())},

    {"player", "MainAttr", {{1, "strength"}, {2, "agility"}, {3, "intelligence"}}},
    {"player", "UnLockCondition", WordsOf<eUnlockHeroType::Value>()},
    {"monster", "PhyleType", Races},
    {"mercenary", "PhyleType", Races},
    {"mercenary", "Quality", Qualities},
    {"mercenary", "ShopType", WordsOf<eMercenaryShopType::Value>()},
    {"petskill", "PetSkillReq", WordsOf<ePetSkillType::Value>()},
    {"attribute", "AttrType", WordsOf<eAttrType::Value>()},
    {"aibase", "Behavior", WordsOf<eMonsterNature::Value>()},
    {"aiex", "Condition", WordsOf<eExtraAICondition::Value>()},
    {"aiex", "EventType", WordsOf<eExtraAIEvent::Value>()},

    {"skill", "SkillType", WordsOf<eSkillType::Value>()},
    {"skill", "MultiSkillType", WordsOf<eMultiSkillType::Value>()},
    {"skill", "MouseAction", WordsOf<eSkillMouseAction::Value>()},
    {"skill", "SkillRange", WordsOf<eSkillRange::Value>()},
    {"skill", "SkillAtkType", WordsOf<eSkillAtkType::Value>()},
    {"skill", "EffectByAttackSpeed", Flag},
    {"skill", "CostType", WordsOf<eCostType::Value>()},
    {"skill aura", "AffectType", Affected},
    {"skill aura", "AffectEffect", Signs},
    {"skill aura", "LockList", Locks},
    {"skillup", "SkillType", WordsOf<eSkillUpType::Value>()},
    {"skillup", "CostType", WordsOf<eSkillUpCostType::Value>()},
    {"skillup", "StunImmune ReflexImmune SecondDamageImmune DeadImmune MoveLimitImmune BingoImmune SuckBloodImmune",
     Flag},
    {"action", "BehitType", WordsOf<eActionType::Value>()},
    {"aura", "CostType", OrNone(WordsOf<eAuraCostType::Value>())},
    {"mapbuff", "ObjType", WordsOf<eMapObjectType::Value>()},
    {"mapbuff", "AttrType", WordsOf<eMapAttr::Value, 0, 100, 200>()},
    {"mapbuff", "BuffOrDebuff", {{1, "for the hero"}, {2, "for the monsters"}}},
    {"script", "ScriptType", WordsOf<eScriptCheckType::Value, 2000, 5000, 6000, 9990>()},
    {"script", "Sign1 Sign2", Comparisons},
    {"script", "Relation", {{0, "the first test"}, {1, "both"}, {2, "either"}}},
    {"script", "TrueAction FalseAction", OrNone(WordsOf<eScriptAction::Value, 2000, 2100, 3000, 4000, 5000, 9000>())},
    {"dropobject", "AdsorbMode", WordsOf<eDropObjectAdsorbMode::Value>()},
    {"pixiemodelres", "Sort", WordsOf<eParticleType::Value>()},
    {"pixiemodelres", "TowardType", WordsOf<eNonChaseToward::Value>()},
    {"camera", "CameraType", WordsOf<eCAMERATYPE::Value>()},

    {"map", "WinCondition", OrNone(WordsOf<eBattleWinCondition::Value>())},
    {"map", "LoseConditions", WordsOf<eBattleLoseCondition::Value>()},
    {"trigger", "Conditions", WordsOf<eTriggerCondition::Value>()},
    {"trigger", "Relation", WordsOf<eTriggerRelation::Value>()},
    {"trigger", "MonsterType", WordsOf<eCreateMonsterType::Value>()},
    {"trigger", "ActiveDynamicType", {{0, "nothing"}, {1, "on"}, {2, "off"}}},
    {"gamestory", "StoryType", WordsOf<eCameraStoryType::Value>()},
    {"homenpc", "ShowHuddle ClickEvent SnowJoke", Flag},
    {"mainstory", "Condition", {{0, "none"}, {1, "own an item"}, {2, "know somebody"}, {3, "a harder endless road"}}},
    {"dialogue", "NameType", WordsOf<eNpcNameType::Value>()},
    {"challenge", "BattleType", WordsOf<eBattleType::Value>()},
    {"challenge", "Phyple", Races},
    {"challenge", "UnlockType", {{0, "open"}, {1, "after another one"}}},

    {"achieve", "UnLockCondition", WordsOf<eAchieveType::Value>()},
    {"mission", "CompleteCondition", WordsOf<eMissionType::Value>()},
    {"shop", "ShopType", WordsOf<eDiamondShopType::Value>()},
    {"secretshop sponsorshop", "ItemType", Offers},
    {"signin", "SignType", {{1, "items"}, {2, "equipment"}, {3, "a hero"}}},
    {"randomevent", "EventType", WordsOf<eRandomEventType::Value>()},
    {"collect collectlock", "Race", Races},
};

// --- columns whose arguments depend on another one ---

// What they hold, by that other column's values; where it is a list, both go entry by entry. Without one it is always
// the same, or 0 alone. "$" or ";" stand between arguments, "~" or "," inside one; [this may be missing], "…" is more
// of the last. Names are texts, "this or that" stands as it is, all else is numbers.
struct Arguments {
    // A single key, compared as a whole; a list of names as in Choice would match no table.
    const char* table;
    const char* columns; // "*": all lists of whole numbers
    // The column that chooses the pattern. With nullptr the pattern is looked up under 0, so takes
    // must then have an entry for 0.
    const char* kind;
    // Pairs of a value of the kind column and the pattern for it. A value without a pair is not
    // checked at all, so a new kind passes with whatever arguments until it gets a pattern.
    std::vector<std::pair<int32_t, const char*>> takes;
};

// Shared by the true and the false action of a script, and copied into AllArguments, so it must
// stand before that. As an example, "item~count$…" against the cell "1001~3$1002~1": the pattern
// splits at "$" into "item~count" and "…", so both entries of the cell are held against
// "item~count", and there 1001 and 1002 are the item, 3 and 1 the count.
const std::vector<std::pair<int32_t, const char*>> ScriptArguments = {
    {eScriptAction::NPC_DropItem, "item~count$…"},
    {eScriptAction::NPC_AddAura, "aura"},
    {eScriptAction::NPC_AddAlly, "monster$seconds"},
    {eScriptAction::NPC_UseSkill, "skill$[skill before]"},
    {eScriptAction::NPC_ChangeMaterial, "material$seconds"},
    {eScriptAction::NPC_AddBuff, "buff"},
    {eScriptAction::NPC_DelBuff, "buff"},
    {eScriptAction::NPC_SkillHit, "skill"},
    {eScriptAction::NPC_PlayEffectAtMouse, "effect"},
    {eScriptAction::NPC_IgoneCollider, "seconds"},
    {eScriptAction::NPC_Stealth, "delay$seconds$more seconds$fade"},
    {eScriptAction::NPC_AttriDamage, "attribute"},
    {eScriptAction::NPC_SkillHitResult, "kind$[least distance]$[largest distance]"},
    {eScriptAction::NPC_SkillHitWithoutTarget, "kind$place$[skill]$[seconds]"},
    {eScriptAction::NPC_CreateSkillNpc, "skill$seconds$place"},
    {eScriptAction::NPC_BeHitBySkill, "skill"},
    {eScriptAction::NPC_ChangePhyple, "race"},
    {eScriptAction::NPC_DropObject, "item$least~most$times"},
    {eScriptAction::NPC_AddHP_Percent, "percent$[effect]"},
    {eScriptAction::NPC_AddHP_Value, "amount$[effect]"},
    {eScriptAction::NPC_AddHP_Current_Percent, "percent$[effect]"},
    {eScriptAction::NPC_AddMP_Value, "amount"},
    {eScriptAction::NPC_AddMP_Percent, "percent"},
    {eScriptAction::CreateGhost, "strength$seconds$side"},
    {eScriptAction::RandomSkill, "skill$…"},
    {eScriptAction::AddBuffToNpc, "monster~buff"},
    {eScriptAction::DelBuffToNpc, "monster~buff"},
    {eScriptAction::ChangeHpToNpc, "monster~kind~amount"},
    {eScriptAction::Trigger_ActiveTrigger, "trigger"},
    {eScriptAction::Trigger_CloseTrigger, "trigger"},
    {eScriptAction::EnterChallengeID, "challenge"},
    {eScriptAction::ForverDifficultyChange, "steps"},
    {eScriptAction::Other_DelayDoScript, "seconds$script"},
    {eScriptAction::Other_ProbabilityDoScript, "percent$script"},
    {eScriptAction::Other_CountDoScript, "times$seconds$script"},
};

// The words in the patterns are also what the author of a table reads in the fault, so they should
// tell what the argument means. For the check only their form counts: "item" and "seconds" both
// take a number, and whether such an item exists is not looked up here. A word with " or " lists
// the only texts allowed, and one that ends with "name" takes a text.
const Arguments AllArguments[] = {
    {"extraskill", "TriggerEffect", nullptr, {{0, "1 or 2;script"}}},
    {"weaponattr", "EffectList", nullptr, {{0, "1 or 2,skillup,[skillup];…"}}},
    {"player", "Strength Agility Intelligence", nullptr, {{0, "at level 1;more a level"}}},
    {"monster", "Hp Attack Defence", nullptr, {{0, "at level 1;more a level"}}},
    {"mercenary", "Hp Attack Defence", nullptr, {{0, "base;growth"}}},
    {"attribute", "*", nullptr, {{0, "0 or 1 or 2;amount;…"}}},
    {"tech", "*", nullptr, {{0, "0 or 1 or 2;amount"}}},
    {"aibase", "DefaultTargetTag", nullptr, {{0, "0 or Avatar or ProtectNpc~[0 or 1]"}}},
    {"skill", "JudgeArgs", nullptr, {{0, "full angle;distance"}}},
    {"script", "TrueValue", "TrueAction", ScriptArguments},
    {"script", "FalseValue", "FalseAction", ScriptArguments},
    {"skill",
     "RangeArgs",
     "SkillRange",
     {{eSkillRange::Arc, "full angle;distance"},
      {eSkillRange::FlyParticleAoe, "radius"},
      {eSkillRange::MagicCircle, "ahead;left;radius"},
      {eSkillRange::Rect, "length;width;[left];[ahead]"},
      {eSkillRange::RandomCircle, "ahead;left;scatter;radius"},
      {eSkillRange::ComplexArc, "side;largest angle;least angle;largest distance;least distance"},
      {eSkillRange::TargetCircle, "radius"},
      {eSkillRange::SingleTaget, "ahead;left;radius"},
      {eSkillRange::RandomRect, "scatter;least turn;largest turn;length;width"},
      {eSkillRange::RandomPoint, "radius;[left];[ahead];[scatter]"}}},
    {"camera",
     "ExtraArgToSingleList",
     "CameraType",
     {{eCAMERATYPE::CAMERA_TYPE_FOLLOW, "aside;field of view;height;distance;look up;speed"},
      {eCAMERATYPE::CAMERA_TYPE_BULLET_TIME, "speed"},
      {eCAMERATYPE::CAMERA_TYPE_SHELTER, "0;seconds there;seconds back;darkness"},
      {eCAMERATYPE::CAMERA_TYPE_DRAG, "seconds;from;to"},
      {eCAMERATYPE::CAMERA_TYPR_SHAKE, "seconds;x;y;z"},
      {eCAMERATYPE::CAMERA_TYPE_DRAG_BACK, "seconds;from;to"},
      {eCAMERATYPE::CAMERA_TYPE_SPECIAL_DESRIBE, "0 or 1"}}},
    {"skill", "ExtraArgs", "SkillType", {{eSkillType::CreateNpc, "skill;seconds;flag;place"}}},
    {"aiex",
     "Arg",
     "Condition",
     {{eExtraAICondition::Hp, "ten-thousandths"},
      {eExtraAICondition::AppointSkillAttack, "skill~ten-thousandths"},
      {eExtraAICondition::TotalDamage, "damage"}}},
    {"aiex",
     "EventArg",
     "EventType",
     {{eExtraAIEvent::UseSkill, "skill"},
      {eExtraAIEvent::Talk, "text"},
      {eExtraAIEvent::Shapeshift, "monster~action"},
      {eExtraAIEvent::Trigger, "trigger"},
      {eExtraAIEvent::AddBuff, "buff"},
      {eExtraAIEvent::BossRamble, "seconds"},
      {eExtraAIEvent::DelBuff, "buff"},
      {eExtraAIEvent::UseScript, "script$…"}}},
    {"item",
     "ScriptArg",
     "ScriptID",
     {{eItemUseType::AddExp, "amount"},
      {eItemUseType::DropItem, "dropitem"},
      {eItemUseType::CallScriptBattleAll, "script$…"},
      {eItemUseType::CallScriptBattleRandom, "script$…"},
      {eItemUseType::LearnSkill, "skillup"},
      {eItemUseType::PhypleMap, "challenge"},
      {eItemUseType::GetAllItem, "item~quality~count$…"},
      {eItemUseType::RandomAttr, "attribute~amount$…"},
      {eItemUseType::RamdomInItemDict, "item$…"},
      {eItemUseType::RandomMercenary, "mercenary~weight$…"},
      {eItemUseType::CallAllScript, "script$…"}}},

    {"map",
     "WinArg",
     "WinCondition",
     {{eBattleWinCondition::AppointMonsterNum, "how many"},
      {eBattleWinCondition::KillNpc, "monster;[0]"},
      {eBattleWinCondition::SurvivalTimeLimit, "seconds"},
      {eBattleWinCondition::ProtectNpc, "monster;wave"},
      {eBattleWinCondition::ComboNum, "blows"},
      {eBattleWinCondition::DamagePerHit, "damage"}}},
    {"map",
     "LoseArgs",
     "LoseConditions",
     {{eBattleLoseCondition::TimeLimit, "seconds"},
      {eBattleLoseCondition::BehitLimit, "blows"},
      {eBattleLoseCondition::NpcDead, "monster"},
      {eBattleLoseCondition::AvatarHp, "ten-thousandths"},
      {eBattleLoseCondition::MonsterNum, "monsters"},
      {eBattleLoseCondition::KillInterval, "seconds"}}},
    {"trigger",
     "ArgList",
     "Conditions",
     {{eTriggerCondition::EnterRegion, "region's name,Avatar or ProtectNpc"},
      {eTriggerCondition::ExitRegion, "region's name,Avatar or ProtectNpc"},
      {eTriggerCondition::CountDown, "seconds"},
      {eTriggerCondition::LeftMonster, "monsters"},
      {eTriggerCondition::NpcDead, "monster"},
      {eTriggerCondition::AllTriggerClosed, "trigger"},
      {eTriggerCondition::AppointClosed, "trigger"},
      {eTriggerCondition::NpcHPLessThan, "monster,health"},
      {eTriggerCondition::AvatarHPLessThen, "ten-thousandths"}}},
    {"gamestory",
     "ExtraArgToSingleList",
     "StoryType",
     {{eCameraStoryType::TALK, "first dialogue;last dialogue;[style]"},
      {eCameraStoryType::PLAY_ANIMATUIN, "homenpc;clip's name;[1 stands again]"},
      {eCameraStoryType::PLAY_PARTICLE, "homenpc;effect"},
      {eCameraStoryType::NPC_MOVE, "homenpc;metres a second"}}},

    {"equipspecial",
     "SpecialArgs",
     "SpecialType",
     {{eEquipSpecialType::SkillLevel, "levels"},
      {eEquipSpecialType::SkillReplace, "skillup;skillup"},
      {eEquipSpecialType::DropNum, "how many"},
      {eEquipSpecialType::ExtraSkillUp, "skillup"}}},
    {"mission",
     "CompleteArg",
     "CompleteCondition",
     {{eMissionType::ClearMode, "challenge"},
      {eMissionType::KillMonsterNum, "how many"},
      {eMissionType::KillElite, "how many"},
      {eMissionType::KillLeader, "how many"},
      {eMissionType::KillBoss, "monster"},
      {eMissionType::LuckyLottery, "how many"},
      {eMissionType::JinglianEquip, "how many"},
      {eMissionType::XilianEquip, "how many"},
      {eMissionType::KillMonster, "monster;how many"},
      {eMissionType::Collect, "item;how many"}}},
    {"randomevent",
     "EventArgs",
     "EventType",
     {{eRandomEventType::GetGold, "least,most"},
      {eRandomEventType::RandomItem, "item,…;least;most"},
      {eRandomEventType::GetEquip, "quality"},
      {eRandomEventType::GetDiamond, "least,most"},
      {eRandomEventType::Tanxian, "tanxian"}}},
};

// Splits at one of the signs only: the first if the text has it anywhere, else the second. "1 or
// 2,skillup,[skillup];…" has no "$" and so splits at ";" into two words; the commas stay inside
// the first one until FitsEntry splits it again.
std::vector<std::string_view> SplitAtAny(std::string_view text, char first, char second) {
    return engine::Split(text, text.find(first) != text.npos ? first : second);
}

// Whether the parts are what the words say, one by one.
template <class Part, class Test>
bool Fits(const std::vector<std::string_view>& words, const std::vector<Part>& parts, const Test& test) {
    // The pattern must have at least one word, and "…" needs a word before it: without one, named
    // - 1 below would wrap round.
    const bool goesOn = words.back() == "…";
    const size_t named = words.size() - goesOn;
    // Words in brackets may be missing, so they count as named but not as needed.
    // "length;width;[left];[ahead]" has 4 named and 2 needed words and takes 2 to 4 parts;
    // "skill$…" has 1 of each and takes one part or more.
    const auto needed = std::count_if(words.begin(), words.begin() + static_cast<ptrdiff_t>(named),
                                      [](std::string_view word) { return !word.starts_with('['); });
    // needed is a signed count and the size is not; cmp_less compares them by value, without a
    // conversion. With "…" there is no upper limit.
    if (std::cmp_less(parts.size(), needed) || (!goesOn && parts.size() > named)) {
        return false;
    }
    for (size_t i = 0; i < parts.size(); ++i) {
        // Parts beyond the last named word are tested against that word. For "0 or 1 or
        // 2;amount;…" and five parts the words are number 0, 1, 1, 1 and 1. As parts go by their
        // position, optional ones can be left out only from the end: to give [ahead], a cell must
        // also give [left].
        std::string_view word = words[std::min(i, named - 1)];
        if (word.starts_with('[')) {
            // Takes off both brackets, so the closing one must be the last sign of the word.
            word = word.substr(1, word.size() - 2);
        }
        // The test is FitsEntry when the parts are whole entries of a cell, and FitsPart when they
        // are the parts of one entry.
        if (!test(word, parts[i])) {
            return false;
        }
    }
    return true;
}

bool FitsPart(std::string_view word, const std::string& part) {
    constexpr std::string_view Or = " or ";
    if (word.find(Or) != word.npos) {
        // The signs around both sides make sure that a whole alternative matches and not a piece
        // of one. "0 or 1 or 2" becomes " or 0 or 1 or 2 or ", in which " or 1 or " is found. For
        // "Avatar or ProtectNpc" the part "Avat" gives " or Avat or ", which is not found, and an
        // empty part is not found either.
        return Concat(Or, word, Or).find(Concat(Or, part, Or)) != std::string::npos;
    }
    // An empty cell and "0" both count as no name. Other words take a number, also one with a
    // fraction, as seconds or distances may have.
    return word.ends_with("name") ? !part.empty() && part != "0" : engine::ParseDouble(part).has_value();
}
// The second level of a pattern. "region's name,Avatar or ProtectNpc" has no "~" and splits at ","
// into two words, so an entry with the parts "gate" and "Avatar" fits, while "gate" alone is too
// short and "gate" with "Boss" fails at the second word.
bool FitsEntry(std::string_view words, const std::vector<std::string>& parts) {
    return Fits(SplitAtAny(words, '~', ','), parts, FitsPart);
}

// --- looking through the rows ---

std::string Explain(int32_t wrong, const Words& words) {
    // Up to this many words the fault lists them all: a 9 in a column of Flag gives "there is no
    // 9: 0 no, 1 yes". Longer lists would bury the message, so there Guess offers at most one
    // number, whose digits are nearly the same.
    constexpr size_t MostToRead = 40;
    Names names;
    std::string all;
    for (const auto& [value, name] : words) {
        names.insert(engine::ToText(value));
        all += Concat(all.empty() ? ": " : ", ", value, " ", name);
    }
    return words.size() <= MostToRead ? all : Guess(engine::ToText(wrong), names);
}

void CheckChoice(const Choice& choice, const SourceTable& table, Faults& faults) {
    for (const std::string_view column : engine::Split(choice.columns, ' ')) {
        for (size_t row = 0; row < table.rows->content.size(); ++row) {
            for (const Entry& entry : GetNumbers(table, row, column)) {
                // Only the first part of an entry is compared. Each item of a plain list is an
                // entry of its own, so there all items are checked. An empty entry passes. A text
                // that is no number comes as NoNumber, which is in none of the lists, and is
                // blamed; an empty text comes as 0 and passes only where 0 is among the words.
                if (!entry.empty() && std::ranges::find(choice.words, entry[0], &Word::value) == choice.words.end()) {
                    Blame(table, row, column, Concat("there is no ", entry[0], Explain(entry[0], choice.words)),
                          faults);
                }
            }
        }
    }
}

// The views refer to the texts of the rule or of the table's columns, so they must not outlive the
// table.
std::vector<std::string_view> ColumnsOf(const Arguments& arguments, const SourceTable& table) {
    if (arguments.columns != std::string_view("*")) {
        return engine::Split(arguments.columns, ' ');
    }
    // For "*" the columns come from the table itself, so a new list of whole numbers in such a
    // table is checked without a change to the rules.
    std::vector<std::string_view> lists;
    for (const Column& column : table.columns) {
        if (column.type == ColumnType::IntList) {
            lists.push_back(column.name);
        }
    }
    return lists;
}

void CheckArguments(const Arguments& arguments, const SourceTable& table, size_t row, std::string_view column,
                    Faults& faults) {
    // Without a kind column, one made-up entry of 0 stands in for it, so that the loop runs once
    // and finds the pattern under 0.
    const auto kinds = arguments.kind ? GetNumbers(table, row, arguments.kind) : std::vector<Entry>{{0}};
    const auto cell = GetParts(table, row, column);
    for (size_t i = 0; i < kinds.size(); ++i) {
        const auto found = std::ranges::find(arguments.takes, kinds[i][0], &std::pair<int32_t, const char*>::first);
        // No pattern, no check. That a number is no kind at all is found by CheckChoice, since the
        // kind columns used in AllArguments also stand in Choices.
        if (found == arguments.takes.end()) {
            continue;
        }
        // A lone 0 means that the row has no such arguments. This holds only for rules without a
        // kind; where there is one, the kind tells whether arguments are needed, and a 0 is
        // compared with its pattern like other cells.
        if (!arguments.kind && cell == std::vector<std::vector<std::string>>{{"0"}}) {
            continue;
        }
        const std::string_view words = found->second;
        // With several kinds, entry i of the cell belongs to kind i and its parts are the
        // arguments; a kind without an entry does not fit. With a single kind the whole cell
        // belongs to it and each entry is one argument. So for Conditions of EnterRegion and
        // CountDown, the entries {gate, Avatar} and {30} are compared with one pattern each, while
        // for a lone "monster;how many" the entries {7} and {20} are the two arguments of the same
        // pattern.
        const bool fits = kinds.size() > 1 ? i < cell.size() && FitsEntry(words, cell[i])
                                           : Fits(SplitAtAny(words, '$', ';'), cell, FitsEntry);
        if (!fits) {
            // Names the kind and its value, as a cell with several kinds can be blamed once for
            // each of them. Without a kind column the 0 is made up and would only confuse, so it
            // is left out.
            const std::string when = arguments.kind ? Concat(" where ", arguments.kind, " is ", kinds[i][0]) : "";
            Blame(table, row, column, Concat("takes ", words, when), faults);
        }
    }
}

} // namespace

// Rules are found by the key and not by the name: the triggers of each stage are a table of their
// own with its own name, but share the key "trigger" and so the same rules. A rule whose table was
// not loaded does nothing.
void CheckValues(const std::vector<SourceTable>& tables, Faults& faults) {
    for (const SourceTable& table : tables) {
        for (const Choice& choice : Choices) {
            const auto names = engine::Split(choice.table, ' ');
            if (std::ranges::find(names, table.key) != names.end()) {
                CheckChoice(choice, table, faults);
            }
        }
        for (const Arguments& arguments : AllArguments) {
            // The comparison of the keys stands in the condition of the loop, so a rule for
            // another table ends before its first row. ColumnsOf runs again for each row, which
            // gives the same columns each time.
            for (size_t row = 0; arguments.table == table.key && row < table.rows->content.size(); ++row) {
                for (const std::string_view column : ColumnsOf(arguments, table)) {
                    CheckArguments(arguments, table, row, column, faults);
                }
            }
        }
    }
}

} // namespace tables
