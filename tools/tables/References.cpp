/*
 * Finds two kinds of fault in the ids of the tables: rows of one table that share an id, and cells
 * that name a row no fitting table has. The rules are data: References says which column points to
 * which table, and ScriptArguments does the same for scripts, whose arguments change their meaning
 * with the action. CheckReferences looks for repeated ids, then builds one ReferenceCheck, which
 * gathers the ids of all tables before it tests a cell, so tables may refer to each other in any
 * order. Cells are read through GetNumbers as entries made of parts, and faults go out through
 * Blame.
 */
#include "tools/tables/Check.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>
#include <map>
#include <unordered_set>

namespace tables {

using engine::Concat;

namespace {

// Where in a cell ids stand, in terms of GetNumbers.
struct Where {
    // An entry that the cell does not have matches nothing, so Second on a cell with one entry
    // tests no id and adds no fault.
    int entry = -1; // -1: in every entry
    int part = -1;  // -1: in every part
    // ToNext includes the second id, BeforeNext leaves it out.
    enum { Single, ToNext, BeforeNext } range = Single; // entries 0 and 1 are the ends of a range of ids
};
// With the entries {5, 2} and {7, 1} in a cell, All tests 5, 2, 7 and 1, First tests 5 and 2,
// EachFirst tests 5 and 7, and EachSecond tests 2 and 1.
constexpr Where All{};
constexpr Where First{0};
constexpr Where Second{1};
constexpr Where Third{2};
constexpr Where EachFirst{-1, 0};
constexpr Where EachSecond{-1, 1};
constexpr Where EachThird{-1, 2};
// Entry and part stay at -1 here, so a cell with a single entry, which makes no range, still has
// its numbers tested one by one.
constexpr Where FromTo{.range = Where::ToNext};
constexpr Where FromToBefore{.range = Where::BeforeNext};

// One rule: the ids that `where` picks from the named columns must exist in the target tables. The
// rules below fill it by position, so the order of the fields matters, and a rule that sets `none`
// has to write out `when` and `is` before it.
struct Reference {
    // Compared with the key of a table, not its name, so a rule for "trigger" runs over the
    // triggers of every stage.
    const char* table;
    // Column names parted by a space, each tested in the same way. A name the table lacks yields
    // no entries and so no fault, hence the spelling must match the column exactly.
    const char* columns;
    Where where;
    const char* to; // the tables of which one must have the id; 0 always means none
    // Only where another column has one of the values. Where that column is a list, it goes entry by entry with this.
    const char* when = nullptr;
    // Compared with the first number of an entry of `when`; not looked at when there is no `when`.
    std::vector<int32_t> is = {};
    int32_t none = 0; // another value that means none
};

// An id is good if either of the two tables has it.
constexpr const char* Goods = "equip item";

// Several rules may share a column, each for other values of the condition. With an EventType of
// 4, the aiex EventArg entry {12, 30} meets two rules: 12 must be a monster and 30 an action,
// while the rules for other event types stay out. Where two rules apply to the same number, both
// must hold, so alternatives belong in one `to`, as in "player item".
const Reference References[] = {
    {"tips", "Loadtips", All, "guitext"},
    {"guide", "NextID", All, "guide"},
    {"guide", "GudeiArg", All, "homenpc", "GuideType", {1}},
    {"guide", "EffectID", All, "uieffect"},
    {"guide", "Tip", All, "guitext"},

    {"item", "Name DescribeID", All, "guitext"},
    {"item", "ScriptArg", All, "dropitem", "ScriptID", {9}},
    {"item", "ScriptArg", All, "script", "ScriptID", {18, 19, 27}},
    {"item", "ScriptArg", All, "skillup", "ScriptID", {20}},
    {"item", "ScriptArg", All, "challenge", "ScriptID", {22}},
    {"item", "ScriptArg", EachFirst, Goods, "ScriptID", {23, 25}},
    {"item", "ScriptArg", EachFirst, "mercenary", "ScriptID", {26}},
    {"item", "ExtraArg", All, "skillup", "Sort", {10}},
    {"equip", "Name", All, "guitext"},
    {"equip", "EquipSpecialID EquipSpecialID2", FromTo, "equipspecial"},
    {"equip", "ModelLoaderKey", All, "equipmodel"},
    {"equip", "ExtraSkillList", All, "extraskill"},
    {"equipspecial", "SpecialArgs", All, "skillup", "SpecialType", {2}},
    {"equipspecial", "SpecialArgs", First, "skillup", "SpecialType", {9, 10}},
    {"equipspecial", "Desc", All, "guitext"},
    {"equipmodel", "Describe", All, "guitext"},
    {"suit", "SuitName DescribeID", All, "guitext"},
    {"suit", "SuitSpecialList", All, "equipspecial"},
    {"suit", "EquipList", All, "equip"},
    {"jewel", "Describe", All, "guitext"},
    {"jewel", "jewel1 jewel2 jewel3", All, "item"},
    {"jewel", "SkillupId", All, "skillup"},
    {"transform", "Materials1 Materials2 Materials3 GetLow GetNormal GetHigh", EachFirst, Goods, nullptr, {}, 3},
    {"xilian", "NeedItem ExtraItems", EachFirst, Goods},
    {"xilian", "SplitItem", First, Goods},
    {"fuwen", "RedItemID GreenItemID BlueItemID", All, "item"},
    {"extraskill", "Name CurrentDesc", All, "guitext"},
    {"extraskill", "TriggerEffect", Second, "script"},
    {"extraskill", "CrystalAndEnchantEffect", Second, "pixiemodelres"},
    {"weaponattr", "EffectList", EachSecond, "skillup"},
    {"weaponattr", "EffectList", EachThird, "skillup"},
    {"weaponattr", "MaterialList", EachFirst, Goods},
    {"weaponattr", "ChallengeID", All, "challenge"},
    {"weaponattr", "ChallengeDescribeID ExtraDescribeList", All, "guitext"},
    {"specialweapon", "ModelID", All, "equipmodel"},
    {"specialweapon", "NameID", All, "guitext"},
    {"specialweapon", "WhiteID GreenID BlueID PurpleID GoldID OrangeID RedID", All, "weaponattr"},
    {"relice", "nFirstTechID nSecondTechID nThirdTechID", All, "relicetech"},
    {"relice", "nFirstCostItem nSecondCostItem nThirdCostItem", All, "item"},
    {"relice", "nFullArg", All, "skillup", "byFullType", {1}},
    {"relice", "nFullDescribeID nName", All, "guitext"},
    {"relice", "nUnActiveEffect nActiveEffect", All, "pixiemodelres"},
    {"relicetech", "nNextID", All, "relicetech"},
    {"relicetech", "nSkillupID", All, "skillup"},
    {"relicetech", "nDescribeID", All, "guitext"},
    {"tarot", "Name", All, "guitext"},
    {"godroad", "Conditions", All, "godroad"},
    {"godroad", "SkillUpID", All, "skillup"},
    {"godroad", "ExtraArgs", All, "relice", "Extra", {6}},
    {"godroad", "Name Describe", All, "guitext"},

    {"player", "NpcName Describe HeroPosition", All, "guitext"},
    {"player", "Tianfu SkillList GlobalSkillID", All, "skillup"},
    {"player", "NormalSkill RollSkill", All, "skill"},
    {"player", "Weapon", All, "equip"},
    {"player", "m_DeadActID", All, "action"},
    {"player", "BehitSoundID", All, "sound"},
    {"player", "UnLockArg", All, "achieve", "UnLockCondition", {1}},
    {"player", "UnLockArg", All, "shop", "UnLockCondition", {5}},
    {"player", "SpecialWeaponID", All, "specialweapon"},
    {"monster", "NpcName", All, "guitext"},
    {"monster", "BaseAI", All, "aibase"},
    {"monster", "AIex", All, "aiex"},
    {"monster", "Skilllist", All, "skill"},
    {"monster", "UnactiveSkillList", All, "skillup"},
    {"monster", "WeaponID", All, "equip"},
    {"monster", "ModelLoaderKey", All, "monstermodel"},
    {"monster", "DropList", All, "dropitem"},
    {"monstermodel", "BirthActID DeadActID", All, "action"},
    {"monstermodel", "BehitSoundID", All, "sound"},
    {"mercenary", "Name", All, "guitext"},
    {"mercenary", "Cost", First, Goods},
    {"mercenary", "PhyleSkill UnActiveSkillList", All, "skillup"},
    {"mercenary", "NormalAttack ActiveSkillList", All, "skill"},
    {"mercenary", "WeaponID", All, "equip"},
    {"mercenary", "ModelID", All, "monstermodel"},
    {"pet", "PetName", All, "guitext"},
    {"pet", "ModelLoaderKey", All, "petmodel"},
    {"pet", "OpenID", All, "open"},
    {"petmodel", "PetSkills", All, "petskill"},
    {"petmodel", "HomeWords", FromToBefore, "guitext"},
    {"petskill", "PetSkillIndex", All, "skill"},
    {"aiex", "Arg", EachFirst, "skill", "Condition", {5}},
    {"aiex", "EventArg", All, "skill", "EventType", {1}},
    {"aiex", "EventArg", All, "guitext", "EventType", {3}},
    {"aiex", "EventArg", EachFirst, "monster", "EventType", {4}},
    {"aiex", "EventArg", EachSecond, "action", "EventType", {4}},
    {"aiex", "EventArg", All, "trigger", "EventType", {5}},
    {"aiex", "EventArg", All, "buff", "EventType", {6, 11}},
    {"aiex", "EventArg", All, "script", "EventType", {12}},

    {"skill", "SkillName Describe", All, "guitext"},
    {"skill", "NextSkill FirstSkillID", All, "skill"},
    {"skill", "AttrID", All, "attribute"},
    {"skill", "TargetScripts SelfScripts", All, "script"},
    {"skill", "AttackID DefenceID", All, "action"},
    {"skill", "ExtraArgs", First, "skill", "SkillType", {5}},
    {"skillup", "SkillName Des", All, "guitext"},
    {"skillup", "SkillId", All, "skill", "SkillType", {1}},
    {"skillup", "SkillId", All, "tech", "SkillType", {0, 2}},
    {"skillup",
     "KillScriptID HitSelfScriptID BeHitSelfScriptID BeHitEnemyScriptID HitEnemyScriptID MissScriptID AppearScriptID "
     "BornScriptID DeadScriptID BingoSelfScriptID BingoTargetScriptID StunScriptID SkillScriptID SecondScriptID",
     All, "script"},
    {"skillup", "KillNumScriptID", Second, "script"},
    {"skillup", "StrengthPreAdd AgilityPreAdd IntelligencePreAdd", All, "tech"},
    {"skillup", "SummonSkillID", All, "skillup"},
    {"skillup", "AttrByHp", EachSecond, "attribute"},
    {"action", "SelfCameraIDs", All, "camera"},
    {"action", "Sounds", All, "sound"},
    {"action", "RandomEffects FixedEffects", All, "pixiemodelres"},
    {"buff", "AttrID", All, "attribute"},
    {"buff", "SkillID", All, "skill"},
    {"buff", "LastEffect IntervalEffect", All, "pixiemodelres"},
    {"buff", "DeadScript", All, "script"},
    {"aura", "BuffID", All, "buff"},
    {"aura", "SponsorParticleID", All, "pixiemodelres"},
    {"mapbuff", "AttrArgs", First, "skillup", "AttrType", {100}},
    {"dropitem", "ProtectDrop ForverDrop MapDrop", EachFirst, Goods},
    {"dropobject", "DeadScript", All, "script"},
    {"pixiemodelres", "ExlposionID", All, "pixiemodelres"},

    {"map", "WinArg", First, "monster", "WinCondition", {3, 5}},
    {"map", "LoseArgs", All, "monster", "LoseConditions", {4}},
    {"map", "MapInfo", All, "mapinfo"},
    {"map", "MapBuff AvatarBuff", All, "buff"},
    {"mapinfo", "MusicTypeID", All, "sound"},
    {"mapinfo", "CameraID", All, "camera"},
    {"gamestory", "NextStoryEffect", All, "gamestory"},
    {"gamestory", "Triggers", All, "trigger"},
    {"gamestory", "ExtraArgToSingleList", FromTo, "dialogue", "StoryType", {12}},
    {"gamestory", "ExtraArgToSingleList", First, "homenpc", "StoryType", {21, 22, 31}},
    {"gamestory", "ExtraArgToSingleList", Second, "pixiemodelres", "StoryType", {22}},
    {"dialogue", "NpcID", All, "homenpc monster", nullptr, {}, -1},
    {"dialogue", "Remark TalkText", All, "guitext"},
    {"homenpc", "Name", All, "guitext"},
    {"homenpc", "Sounds", All, "sound"},
    {"homenpc", "OpenID", All, "open"},
    {"homenpc", "StroyIDs Jokes", FromTo, "gamestory"},
    {"homenpc", "EventArg", First, Goods},
    {"trigger", "ArgList", EachFirst, "monster", "Conditions", {6, 11}},
    {"trigger", "ArgList", EachFirst, "trigger", "Conditions", {7, 8}},
    {"trigger", "CreateMonsterList", EachFirst, "monster", "MonsterType", {0, 1, 2, 4, 6}},
    {"trigger", "ExtraSkill", All, "skillup"},
    {"trigger", "BuffList", EachSecond, "buff"},
    {"trigger", "ScriptIDs", All, "script"},
    {"trigger", "CameraList", All, "camera"},
    {"trigger", "OtherTriggers", All, "trigger"},
    {"mainstory", "NextStory OtherCheckStory", All, "mainstory"},
    {"mainstory", "Arg", All, "item", "Condition", {1}},
    {"mainstory", "Arg", All, "homenpc", "Condition", {2}},
    {"mainstory", "HomeNpcID", All, "homenpc"},
    {"mainstory", "ScriptID", All, "script"},
    {"mainstory", "SuccessGameStoryID", All, "gamestory"},
    {"forverfight", "MonsterList BossList", All, "monster"},
    {"forverfight", "SkillList", All, "skillup"},
    {"forverfight", "BuffID", All, "buff"},
    {"challenge", "Name ExplainID", All, "guitext"},
    {"challenge", "UnlockArgs", All, "challenge", "UnlockType", {1}},
    {"challenge", "MapID", All, "map"},
    {"challenge", "FirstAward", EachFirst, Goods},

    {"achieve", "Name Describe", All, "guitext"},
    {"achieve", "UnLockArg", All, "challenge", "UnLockCondition", {1}},
    {"achieve", "UnLockArg", All, "monster", "UnLockCondition", {6}},
    {"mission", "Describe", All, "guitext"},
    {"mission", "CompleteArg", First, "challenge", "CompleteCondition", {1}},
    {"mission", "CompleteArg", First, "monster", "CompleteCondition", {5, 9}},
    {"mission", "CompleteArg", First, "item", "CompleteCondition", {10}},
    {"shop", "Name Describe", All, "guitext"},
    {"shop", "GetItem", EachFirst, Goods, "ShopType", {2, 5, 7}},
    {"shop", "GetItem", EachFirst, "skillup", "ShopType", {3}},
    {"shop", "GetItem", EachFirst, "player", "ShopType", {6, 8}},
    {"shop", "GetItem", EachFirst, "mercenary", "ShopType", {9}},
    {"shop", "GetItem", EachFirst, "player item", "ShopType", {10}},
    {"shop", "ExtraItem", First, Goods},
    {"secretshop", "ItemList", First, Goods, "ItemType", {1}},
    {"sponsorshop", "ItemList", First, Goods, "ItemType", {1}},
    {"gift", "ItemList", EachFirst, Goods},
    {"firstrecharge", "ItemList", EachFirst, Goods},
    {"lottery", "LotteryArgs", First, Goods},
    {"signin", "FirstAward", First, Goods, "SignType", {1, 2}},
    {"signin", "FirstAward", First, "player", "SignType", {3}},
    {"open", "Name Reason", All, "guitext"},
    {"open", "Arg", First, "challenge", "Condition", {1}},
    {"tanxian", "Name Target Describe", All, "guitext"},
    {"tanxian", "ChallengeID", All, "challenge"},
    {"randomevent", "EventArgs", First, "item", "EventType", {2}},
    {"randomevent", "EventArgs", First, "tanxian", "EventType", {9}},
    {"collect", "MonsterID", All, "monster"},
    {"collect", "ItemID", All, "item"},
    {"collect", "Place", All, "guitext"},
    {"collect", "WhiteAttr GreenAttr BlueAttr PurpleAttr GoldAttr OrangeAttr RedAttr", All, "tech"},
};

// The arguments of scripts, by their action; the same for the false action.
struct ScriptArgument {
    Where where;
    const char* to;
    // These become the `is` of a Reference whose `when` is the action column.
    std::vector<int32_t> actions;
};
// An action may stand in several rows, one for each of its arguments. For 2110 the entries {11, 3}
// and {12, 4} must name the monsters 11 and 12 and the buffs 3 and 4. 2111 stands only in the
// monster row, so its second parts go untested.
const ScriptArgument ScriptArguments[] = {
    {EachFirst, Goods, {2002}},          {First, "aura", {2003}},
    {First, "monster", {2004}},          {First, "skill", {2005, 2009, 2017, 2020}},
    {Second, "skill", {2005}},           {First, "buff", {2007, 2008}},
    {First, "pixiemodelres", {2010}},    {First, "attribute", {2014}},
    {First, "item", {2022}},             {Second, "pixiemodelres", {2101, 2102, 2106}},
    {All, "skill", {2109}},              {EachFirst, "monster", {2110, 2111, 2112}},
    {EachSecond, "buff", {2110, 2112}},  {First, "trigger", {3002, 3003}},
    {First, "challenge", {5002}},        {Second, "script", {9001, 9002}},
    {Third, "script", {9003}},
};

// Tests rules against an index of ids that the constructor fills once; rows changed later are not
// seen in it. It holds references to the tables and to the fault list, so both must outlive it.
class ReferenceCheck {
public:
    ReferenceCheck(const std::vector<SourceTable>& tables, Faults& faults)
        : m_tables(tables), m_faults(faults) {
        for (const SourceTable& table : tables) {
            for (const auto& row : table.rows->content) {
                // The first int of a row is its id. Tables that share a key add to the same set.
                m_ids[table.key].insert(row.intList.at(0));
                // The second set keeps the stages apart: trigger 5 of one stage goes into the
                // common "trigger" set and into that stage's own. Other tables get such a set too,
                // but no rule asks for it.
                m_ids[OwnTriggers(table)].insert(row.intList.at(0));
            }
        }
    }

    void Check(const Reference& reference) {
        for (const SourceTable& table : m_tables) {
            // Goes on instead of stopping at the first match, since several tables can share a
            // key: the triggers of each stage are a table of their own.
            if (table.key != reference.table) {
                continue;
            }
            for (const std::string_view column : engine::Split(reference.columns, ' ')) {
                for (size_t row = 0; row < table.rows->content.size(); ++row) {
                    CheckCell(reference, table, row, column);
                }
            }
        }
    }

private:
    // Triggers know those of their own stage alone.
    static std::string OwnTriggers(const SourceTable& table) { return Concat("trigger.", table.name); }

    // Reads the cell and its condition as entries, then tests either a range of ids or the numbers
    // that `where` picks. A cell without entries passes.
    void CheckCell(const Reference& reference, const SourceTable& table, size_t row, std::string_view column) {
        const std::vector<Entry> cell = GetNumbers(table, row, column);
        const std::vector<Entry> when =
            reference.when ? GetNumbers(table, row, reference.when) : std::vector<Entry>();
        // Says whether the rule applies, judged by one entry of the condition. Without a condition
        // it applies everywhere. A condition that has no entry at that index turns the rule off.
        const auto holds = [&](size_t entry) {
            return !reference.when || (entry < when.size() && std::ranges::count(reference.is, when[entry].at(0)) > 0);
        };
        // A condition with a single entry governs the whole cell through its entry 0. Only with
        // two or more does entry n of the condition govern entry n of the cell: with the
        // conditions 6 and 7, a rule for 7 tests the second entry alone.
        const bool isParallel = when.size() > 1;
        // The search narrows to one stage only when a trigger names a trigger. Another table that
        // names one, such as gamestory, is content with a trigger of any stage.
        const bool isOwn = table.key == "trigger" && std::string_view(reference.to) == "trigger";
        const std::string tables = isOwn ? OwnTriggers(table) : reference.to;
        // Tests one id and blames the cell if it is missing. The result matters only to the range
        // loop, which stops on false.
        const auto test = [&](int32_t id) {
            // The values that mean none pass before any look-up. For most rules `none` is 0 as
            // well and adds nothing; for dialogue it lets -1 through.
            const bool good = id == 0 || id == reference.none || IsThere(tables, id);
            if (!good) {
                // The message shows `reference.to` rather than `tables`, so a missing trigger is
                // reported without the inner name of its stage's set. Text that could not be read
                // as a number arrives as NoNumber and is described in words.
                Blame(table, row, column,
                      Concat("there is no ", engine::Replaced(reference.to, " ", " or "), " ",
                             id == NoNumber ? "without a number" : std::to_string(id)),
                      m_faults);
            }
            return good;
        };
        // A range needs both ends. With one entry, or where the condition fails for entry 0,
        // control goes on to the walk over the entries.
        if (reference.where.range != Where::Single && holds(0) && cell.size() > 1) {
            // Ends the wrong way round are blamed here because the loop below would say nothing:
            // from 9 to 5, `end` is at most 6 and the loop never runs.
            if (cell[0].at(0) > cell[1].at(0)) {
                Blame(table, row, column, "ends before it begins", m_faults);
            }
            // Reckoned in 64 bits, since one more than the greatest int32_t would overflow. The
            // ends 10 and 12 give 13 with ToNext, which tests 10, 11 and 12, and give 12 with
            // BeforeNext, which tests 10 and 11.
            const int64_t end = int64_t{cell[1].at(0)} + (reference.where.range == Where::ToNext ? 1 : 0);
            // Stops at the first missing id, so a wrong range costs one fault and not one for each
            // id in it. The condition does all the work, hence the empty body.
            for (int64_t id = cell[0].at(0); id < end && test(static_cast<int32_t>(id)); ++id) {
            }
            // Without this the two ends would be tested again as ordinary entries.
            return;
        }
        for (size_t entry = 0; entry < cell.size(); ++entry) {
            // The sign is looked at before the cast, because -1 as a size_t would be a huge index
            // that matches no entry instead of every one.
            if ((reference.where.entry >= 0 && entry != static_cast<size_t>(reference.where.entry)) ||
                !holds(isParallel ? entry : 0)) {
                continue;
            }
            for (size_t part = 0; part < cell[entry].size(); ++part) {
                // A part beyond the end of the entry is never reached, so EachSecond passes over
                // an entry with one number.
                if (reference.where.part < 0 || part == static_cast<size_t>(reference.where.part)) {
                    test(cell[entry][part]);
                }
            }
        }
    }

    // One table with the id is enough. A table that was not loaded has no set and counts as
    // lacking the id, so the ids that point to it are blamed unless they mean none.
    bool IsThere(std::string_view tables, int32_t id) const {
        return std::ranges::any_of(engine::Split(tables, ' '), [&](std::string_view key) {
            const auto ids = m_ids.find(key);
            return ids != m_ids.end() && ids->second.contains(id);
        });
    }

    const std::vector<SourceTable>& m_tables;
    Faults& m_faults;
    // The ids by table key, and once more by table name behind "trigger.". With std::less<> a
    // string_view can be looked up without building a string.
    std::map<std::string, std::unordered_set<int32_t>, std::less<>> m_ids;
};

// Of rows with the same id the game knows the first alone.
void CheckIDs(const SourceTable& table, Faults& faults) {
    // The set serves one table only, so two stages may both have a trigger 5.
    std::unordered_set<int32_t> ids;
    for (size_t row = 0; row < table.rows->content.size(); ++row) {
        // insert gives false for an id that is already there, so the first row goes unblamed and
        // each later one is named: the ids 5, 7, 5 blame the third row.
        if (!ids.insert(table.rows->content[row].intList.at(0)).second) {
            Blame(table, row, "Key", "another row has this id", faults);
        }
    }
}

} // namespace

void CheckReferences(const std::vector<SourceTable>& tables, Faults& faults) {
    for (const SourceTable& table : tables) {
        CheckIDs(table, faults);
    }
    ReferenceCheck check(tables, faults);
    for (const Reference& reference : References) {
        check.Check(reference);
    }
    // Each row becomes two rules for the script table, one for each pair of value and action
    // columns. The temporary Reference lives until Check returns, and Check keeps nothing of it.
    for (const auto& [where, to, actions] : ScriptArguments) {
        check.Check({"script", "TrueValue", where, to, "TrueAction", actions});
        check.Check({"script", "FalseValue", where, to, "FalseAction", actions});
    }
}

} // namespace tables
