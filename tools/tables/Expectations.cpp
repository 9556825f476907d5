/*
 * Holds the imported tables against what the program takes for granted: rows asked for by number,
 * screens, slots in texts, pools for random draws, and values that would spoil a fight or a stage.
 * CheckExpectations builds an ExpectationCheck for one call, and Run goes through the groups of
 * checks one after another. Some checks read rows through typed holders from Bind; those that need
 * a row's position or a column by name work on the SourceTable itself. A fault does not end the
 * run: Miss, BlameRow and Blame hand it to the caller's list, and the next check goes on.
 */
#include "tools/tables/Check.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "tools/tables/Words.hpp"

#include <algorithm>
#include <set>

namespace tables {

using namespace game;
using engine::Concat;

namespace {

// --- rows that the program asks for by number ---

struct Expected {
    const char* table;
    const char* ids; // "7" or "7-9"
};
// Spans include both ends, and single spaces part the entries. Neighbouring literals are joined by
// the language, so one that is continued must end in a space, or the last id of one line and the
// first of the next become a single number.
const Expected ExpectedRows[] = {
    {"sound", "402 404 801 803 1002 1003 1041 1065 1081 1142 1181-1183 1241 1281 1303 2954"},
    {"uieffect", "10000603 10000703 10001101 10001201 10001203 10001501-10001503 10001601 10001702-10001704 "
                 "10002301-10002303 10002701 10002703 10002710 10003701 10003801-10003803 10004201"},
    {"uiscene", "100004"},
    {"item", "41900101-41900105 43000017 43000018 43000020 43000023 44000001-44000024 44000031 44000032 45010001 "
             "45010008 48000001-48000003 48000007 48000008 49000007-49000010 49000012-49000015 49000018"},
    {"equip", "31610001-31610006"},
    {"godroad", "1001-1049"},
    {"player", "10101-10106"},
    {"aibase", "1008 1036 1038"},
    {"skill", "51990101"},
    {"skillup", "700005 900002 900005 900008 900011 900016 7500001"},
    {"buff", "1030 1031 2007 2009 9001 9002 9008 9009 9020-9024 15001"},
    {"dropobject", "2001 2003"},
    {"pixiemodelres", "14001 16000021 16000231 16000311 11010103 19010051 19011501 70000102 70000104 70000107 "
                      "70000114-70000116"},
    {"camera", "2901 6001-6003 6005"},
    {"map", "1000 1001"},
    {"mainstory", "1001"},
    {"challenge", "1001-1003 2001 3001 5001"},
    {"shop", "4001-4005"},
    {"signin", "1-7"},
    {"open", "1001-1012 1017"},
};

// For tables where the program relies on there being enough rows, whatever their ids are.
struct FewestRows {
    const char* table;
    // The least that passes: with 10, nine rows are a fault and ten are not.
    size_t count;
};
const FewestRows RowCounts[] = {{"tips", 10},       {"guide", 1},    {"forverfight", 1}, {"secretshop", 1},
                                {"sponsorshop", 1}, {"lottery", 12}, {"collectlock", 1}};

// Screens, without "panel_ui_". The splash and the loading screen have no row.
constexpr std::string_view Panels =
    "achieve attrtips battle battlepickinformation battleresult_lose battleresult_win challenge changelanguage "
    "chat_case collect collectinfo depot equipstrength fightblood firstrecharge flyword forceguide fuwen fuwenshop "
    "getnewachievement gift godroad godroadtips herogift hole home hpwarning itemtips itemtips_left itemtips_right "
    "jewel levelup loading_circle lottery mercenary mercenarygift mercenaryname mercenaryshop messagebox mission "
    "multisell npcname pause playerinfo protectup publicaward recharge relicsuplevel rule secretshop selectrole shop "
    "signin skill skilltips specialherogift sponsorshop systemnotice systemopen systip tanxian tarot task transform "
    "waiting xilian";

// --- texts with slots ---

struct Slots {
    const char* table;
    // Name of the column that holds the id of a row in guitext, not the text itself.
    const char* text;
    const char* arguments; // nullptr: nobody fills any
};
// A table that gets a text with slots needs an entry here, or its arguments go unchecked.
const Slots SlotsOfTexts[] = {
    {"jewel", "Describe", "DesArg"},
    {"extraskill", "CurrentDesc", "CurrentDescArg"},
    {"weaponattr", "ChallengeDescribeID", "ChallengeDescribeArg"},
    {"relice", "nFullDescribeID", "FullDescribeArgs"},
    {"relicetech", "nDescribeID", "DescribeArgs"},
    {"godroad", "Describe", "DescribeArgs"},
    {"skillup", "Des", "DesArg"},
    {"achieve", "Describe", nullptr},
};

// Each "%s" is two characters, so half of what the text loses without them is their number: "%s
// and %s" shrinks from 9 characters to 5, which makes 2 slots. Other placeholders, such as "%d",
// are not counted.
size_t CountSlots(const std::string& text) {
    return (text.size() - engine::Replaced(text, "%s", "").size()) / 2;
}

// Keeps references to the tables and to the list of faults, so both must outlive it. The groups of
// checks share nothing but these; their order decides only the order of the faults.
class ExpectationCheck {
public:
    // The folder is taken from the first row of the first table, so that a table without a source
    // can still be named by a likely path. Without such a row the folder stays empty and the path
    // is just the file name.
    ExpectationCheck(const std::vector<SourceTable>& tables, Faults& faults) : m_tables(tables), m_faults(faults) {
        if (!tables.empty() && !tables[0].places.empty()) {
            m_folder = content::Path(tables[0].places[0].file).parent_path();
        }
    }

    void Run() {
        // Starts from the tables that the program knows, not from those that were found, as a
        // table that is absent altogether could not be noticed otherwise.
        for (const auto& table : HolderManager::AssetDict()) {
            if (!Find(table.key)) {
                Miss(table.key, "the table has no source");
            }
        }
        CheckRows();
        CheckScreens();
        CheckTexts();
        CheckDraws();
        CheckCards();
        CheckFighters();
        CheckPromises();
        CheckStages();
    }

private:
    // Null when there is no such table, which callers have to test. It gives a single table, so
    // CheckStages goes through m_tables itself for "trigger", a key that several tables share.
    const SourceTable* Find(std::string_view key) const { return FindTable(m_tables, key); }
    template <class Holder>
    Holder Bind(std::string_view key) const {
        // The namespace must be written out, since the member of the same name hides the free
        // function; without it the call would look for a member. The same goes for BlameRow below.
        return tables::Bind<Holder>(m_tables, key);
    }
    template <class... Parts>
    void Miss(const std::string& table, const Parts&... parts) {
        // For faults that belong to no row: something is missing, so there is no line to point to
        // and 0 is given. The file is that of the table's first row, or, where the table is absent
        // or empty, the table's name with .txt in the folder of the sources.
        const SourceTable* const source = Find(table);
        const bool hasRows = source && !source->places.empty();
        const std::string file = hasRows ? source->places[0].file : (m_folder / (table + ".txt")).string();
        m_faults.push_back({file, 0, Concat(parts...)});
    }
    template <class... Parts>
    void BlameRow(const char* table, int32_t id, std::string_view column, const Parts&... parts) {
        tables::BlameRow(m_tables, table, id, column, Concat(parts...), m_faults);
    }

    // Gathers the ids of a table once and then asks for each expected one. A table that is absent
    // leaves the set empty, so each of its expected rows is named as well as the table.
    void CheckRows() {
        for (const auto& [table, ids] : ExpectedRows) {
            const SourceTable* const source = Find(table);
            std::set<int32_t> there;
            for (size_t i = 0; source && i < source->rows->content.size(); ++i) {
                // The id is the first int of a row, because the import converts the cell of the id
                // before all others.
                there.insert(source->rows->content[i].intList[0]);
            }
            for (const std::string_view span : engine::Split(ids, ' ')) {
                // A lone "402" has no dash, so front and back are the same piece and the loop
                // below runs once; "1181-1183" runs for 1181, 1182 and 1183. ExpectedRows may hold
                // nothing but numbers and spans, as the parsed ends are dereferenced without a
                // test.
                const auto ends = engine::Split(span, '-');
                for (int32_t id = *engine::ParseInt32(ends.front()); id <= *engine::ParseInt32(ends.back()); ++id) {
                    if (!there.contains(id)) {
                        Miss(table, "the program needs the row ", id);
                    }
                }
            }
        }
        for (const auto& [table, count] : RowCounts) {
            const SourceTable* const source = Find(table);
            // An absent table counts as one with too few rows.
            if (!source || source->rows->content.size() < count) {
                Miss(table, "the program needs at least ", count, " rows");
            }
        }
        CheckIDs("equip", IsEquipID, "30000000 to 39999999");
        CheckIDs("item", IsItemID, "40000000 to 49999999");
    }

    // By its id the program knows what a thing is.
    void CheckIDs(const char* table, bool (*fits)(int32_t), const char* ids) {
        const SourceTable* const source = Find(table);
        for (size_t row = 0; source && row < source->rows->content.size(); ++row) {
            // The test is handed in as a function, so the range in the message is only text and
            // has to be kept in step with it by hand.
            if (!fits(source->rows->content[row].intList[0])) {
                Blame(*source, row, "Key", Concat("ids of this table go from ", ids), m_faults);
            }
        }
    }

    // The names of the panels are gathered first, because they serve twice: for the screens the
    // program opens by name and for those that people at home refer to.
    void CheckScreens() {
        Names names;
        for (const auto& [key, panel] : Bind<PanelHolder>("panel").GetDict()) {
            names.insert(panel.PanelName);
        }
        for (const std::string_view name : engine::Split(Panels, ' ')) {
            // Panels leaves the prefix out, so "shop" is looked up as panel_ui_shop.
            if (!names.contains(Concat("panel_ui_", name))) {
                Miss("panel", "the program needs a row for panel_ui_", name);
            }
        }
        for (const auto& [key, person] : Bind<HomeNPCHolder>("homenpc").GetDict()) {
            // "0" stands for a person without a screen.
            if (person.UiName != "0" && !names.contains(person.UiName)) {
                BlameRow("homenpc", key, "UiName", "there is no screen ", person.UiName, Guess(person.UiName, names));
            }
            // The first and the last story are two entries even if they are the same, so a list of
            // one is a fault. A single 0 means no story and passes.
            if (person.StroyIDs.size() == 1 && person.StroyIDs[0] != 0) {
                BlameRow("homenpc", key, "StroyIDs",
                         "takes the first and the last story, also where they are the same");
            }
        }
    }

    // First looks for texts that are empty in either language, then compares the slots of each
    // text with the arguments that the tables give for it.
    void CheckTexts() {
        const auto texts = Bind<GUITextHolder>("guitext");
        if (const SourceTable* const source = Find("guitext")) {
            for (size_t row = 0; row < source->rows->content.size(); ++row) {
                for (const char* const language : {"SimpleChinese", "English"}) {
                    const std::string text = GetTexts(*source, row, language).at(0);
                    // A text that is only "#" and its own id is a placeholder: "#12" in row 12
                    // counts as empty, while "#12" in another row does not.
                    if (text.empty() || text == Concat("#", source->rows->content[row].intList[0])) {
                        Blame(*source, row, language, "the text is empty", m_faults);
                    }
                }
            }
        }
        for (const auto& [table, text, arguments] : SlotsOfTexts) {
            const SourceTable* const source = Find(table);
            for (size_t row = 0; source && row < source->rows->content.size(); ++row) {
                const int32_t id = GetNumbers(*source, row, text).at(0).at(0);
                // Without a text there are no slots to compare, so an unknown id is passed over
                // here.
                if (!texts.Contains(id)) {
                    continue;
                }
                const GUITextContent& shown = *texts.GetStaticInfo(id);
                // Where nobody fills slots the list stays empty, so the comparison below then
                // demands texts without any.
                StringList given = arguments ? GetTexts(*source, row, arguments) : StringList();
                const size_t slots = CountSlots(shown.English);
                // An empty cell or a "0" still arrives as a list of one entry. It means "no
                // arguments" only if the text has no slots; with one slot, "0" is a real argument
                // and has to be counted.
                if (slots == 0 && (given == StringList{""} || given == StringList{"0"})) {
                    given.clear();
                }
                // Both languages must have as many slots as there are arguments. Two arguments fit
                // "%s of %s" in English, but the row is still a fault if the Chinese text has only
                // one slot.
                if (slots != given.size() || slots != CountSlots(shown.SimpleChinese)) {
                    Blame(*source, row, arguments ? arguments : text,
                          Concat(given.size(), " arguments for the slots of text ", id), m_faults);
                }
            }
        }
    }

    // Both ends are included, so the same value as first and last asks for just that one. Each
    // missing value becomes a fault of its own.
    void Need(const char* table, int first, int last, const std::set<int>& there, const char* what) {
        for (int value = first; value <= last; ++value) {
            if (!there.contains(value)) {
                Miss(table, "there is no ", what, " ", value);
            }
        }
    }

    // Whatever is drawn at random needs something to draw from.
    void CheckDraws() {
        // Each set holds the values for which at least one row can be drawn; Need then names the
        // gaps.
        std::set<int> missions, mercenaries, pieces, reforged, pages, cardGroups;
        for (const auto& [key, mission] : Bind<MissionHolder>("mission").GetDict()) {
            // Mode holds the lowest and the highest quality of a mission. Missions of the kind
            // ClearMode are left out, so they cannot hide that a quality has no other.
            if (mission.CompleteCondition != eMissionType::ClearMode && mission.Mode.size() == 2) {
                // The cap keeps qualities above 7, which nobody asks for here, out of the loop: a
                // Mode of 3 and 9 adds 3 to 7.
                for (int quality = mission.Mode[0]; quality <= std::min(mission.Mode[1], 7); ++quality) {
                    missions.insert(quality);
                }
            }
        }
        Need("mission", 1, 7, missions, "mission, other than ClearMode, for quality");

        for (const auto& [key, mercenary] : Bind<MercenaryHolder>("mercenary").GetDict()) {
            if (mercenary.ShopType == eMercenaryShopType::Shop) {
                mercenaries.insert(mercenary.Quality);
            }
        }
        Need("mercenary", eItemQuality::Normal, eItemQuality::DarkGold, mercenaries, "mercenary for hire of quality");

        for (const auto& [key, piece] : Bind<EquipHolder>("equip").GetDict()) {
            // DropType is a set of bits, so a piece may drop elsewhere too and still count for
            // shops. The limit on UseLevel keeps out pieces that a new hero could not wear yet.
            if ((piece.DropType & eDropBattleType::Shop) && piece.UseLevel <= 1) {
                pieces.insert(piece.EquipType);
            }
        }
        Need("equip", eEquipType::Head, eEquipType::Hallows, pieces, "piece that shops have for a new hero, of type");

        for (const auto& [key, row] : Bind<XilianHolder>("xilian").GetDict()) {
            if (row.Level <= 1) {
                reforged.insert(row.Quality);
            }
        }
        Need("xilian", eItemQuality::Normal, eItemQuality::Cyan, reforged, "row of level 1 for quality");

        for (const auto& [key, page] : Bind<CollectLockHolder>("collectlock").GetDict()) {
            pages.insert(page.Race);
        }
        for (const auto& [key, entry] : Bind<CollectHolder>("collect").GetDict()) {
            // Asks for the one race of this entry, so a missing page is named once for each entry
            // of that race.
            Need("collectlock", entry.Race, entry.Race, pages, "page for race");
        }

        for (const auto& [key, card] : Bind<TarotHolder>("tarot").GetDict()) {
            // Cards of one group below 100 exclude each other and count once, while each card from
            // 100 on gets a number of its own. Groups 5, 5, 100 and 100 with keys 1 to 4 become 5,
            // 103 and 104: just the three that are needed.
            cardGroups.insert(card.CardGroup < 100 ? card.CardGroup : 100 + key); // from 100 on all go together
        }
        if (cardGroups.size() < 3) {
            Miss("tarot", "there are no three cards that may be dealt together");
        }
    }

    // Enemies begin with all their health at most, so a card can only take some of it.
    void CheckCards() {
        for (const auto& [key, card] : Bind<TarotHolder>("tarot").GetDict()) {
            // EffectType and EffectArgs belong together by position; the shorter one sets the end,
            // so neither is read past its last entry.
            for (size_t i = 0; i < std::min(card.EffectType.size(), card.EffectArgs.size()); ++i) {
                const IntList& args = card.EffectArgs[i].list;
                // The second argument is the change of health: above 0 it would add to a full bar,
                // while 0 or less passes.
                if (card.EffectType[i] == eTarotEffectType::MonsterHP && args.size() > 1 && args[1] > 0) {
                    BlameRow("tarot", key, "EffectArgs", "enemies cannot begin with more than all their health");
                }
            }
        }
    }

    // A defence of 0 doubles all damage.
    void CheckFighters() {
        // Heroes, monsters and mercenaries keep their defence in different forms, so each has its
        // own test for the same limit of 1.
        for (const auto& [key, hero] : Bind<PlayerHolder>("player").GetDict()) {
            if (hero.Defence < 1) {
                BlameRow("player", key, "Defence", "is below 1");
            }
            if (hero.SkillList.empty()) {
                BlameRow("player", key, "SkillList", "a hero needs skills");
            }
            if (hero.Tianfu == 0) {
                BlameRow("player", key, "Tianfu", "a hero needs a talent");
            }
        }
        const auto events = Bind<ExtraAIHolder>("aiex");
        for (const auto& [key, monster] : Bind<MonsterHolder>("monster").GetDict()) {
            // The two numbers are judged by their sum, so 0 and 1 pass and 0 and 0 do not.
            if (monster.Defence.size() != 2 || monster.Defence[0] + monster.Defence[1] < 1) {
                BlameRow("monster", key, "Defence", "is below 1");
            }
            // Begins anew for each monster, as only events of the same monster compete. Insert
            // reports false for a value that is there already, which is how the second event at
            // one health is found. The values are compared as text.
            std::set<std::string> wounds;
            for (const int32_t id : monster.AIex) {
                const ExtraAIContent* const event = events.Contains(id) ? events.GetStaticInfo(id) : nullptr;
                if (event && event->Condition == eExtraAICondition::Hp && !wounds.insert(event->Arg).second) {
                    BlameRow("monster", key, "AIex", "of two events at the same health only the first happens: ", id);
                }
            }
        }
        for (const auto& [key, mercenary] : Bind<MercenaryHolder>("mercenary").GetDict()) {
            // Four fifths of the first number must still reach 1: a defence of 1 gives 0.8 and is
            // a fault, 2 gives 1.6 and passes.
            if (mercenary.Defence.size() != 2 || mercenary.Defence[0] * 0.8f < 1) {
                BlameRow("mercenary", key, "Defence", "can be below 1");
            }
        }
    }

    // Skills are paid for by what their texts say.
    void CheckPromises() {
        // Odds are counted in ten-thousandths, so 10'000 happens each time and more than that
        // gains nothing.
        constexpr int32_t Always = 10'000, FirstForHeroes = 900'000;
        const auto buffs = Bind<BuffHolder>("buff");
        const auto skills = Bind<SkillHolder>("skill");
        for (const auto& [key, buff] : buffs.GetDict()) {
            if (buff.MagicShield.size() >= 2 && buff.AttrID != 0) {
                BlameRow("buff", key, "AttrID", "counts once for each blow that the shield still takes");
            }
        }
        for (const auto& [key, row] : Bind<AttrHolder>("attribute").GetDict()) {
            if (row.AttrType == eAttrType::AddValue && row.DamageList.size() >= 2 && row.DamageList[1] != 0) {
                BlameRow("attribute", key, "DamageList", "heals less the better the other's defence; let a buff heal");
            }
        }
        for (const auto& [key, row] : Bind<SkillUpHolder>("skillup").GetDict()) {
            // Only active skills have a row in the skill table to look at. For the others this
            // stays null, and the tests below go by tech, summons and odds instead.
            const SkillContent* const skill =
                row.SkillType == eSkillUpType::Active ? skills.GetStaticInfo(row.SkillId) : nullptr;
            const bool grows = skill ? Grows(*skill, buffs) : IsTechSet(row.SkillId) || row.SummonSkillID != 0;
            // Odds can make up for levels only while they lie between never and always; at 0 or at
            // 10'000 another level changes nothing.
            const bool comesMoreOften = !skill && row.ScriptOdds > 0 && row.ScriptOdds < Always;
            if (row.SkillMostLevel > 1 && !grows && !comesMoreOften) {
                BlameRow("skillup", key, "SkillMostLevel", "nothing grows with the levels of this skill");
            }
            // The product is taken in 64 bits, as two large 32-bit values could overflow. Odds of
            // 2500 over 5 levels give 12'500, which is past 10'000, and 10'000 / 2500 names level
            // 4 as the one where growth ends. The division cannot meet a 0, since the product
            // would then be 0 too.
            if (key >= FirstForHeroes && !grows && int64_t{row.ScriptOdds} * row.MaxLevel > Always) {
                BlameRow("skillup", key, "MaxLevel", "from level ", Always / row.ScriptOdds, " on nothing grows");
            }
            // Compares what the skill asks for before it starts with what its first level takes.
            // The fault goes to the row in the skill table, although it was found from skillup.
            if (skill && skill->CostType == eCostType::JudgeMp && !row.CostValue.empty() &&
                skill->CostValue > row.CostValue[0]) {
                BlameRow("skill", skill->Key, "CostValue", "asks for more energy than it costs at first");
            }
        }
        CheckBuffsOfNobody(buffs);
    }

    // Damage and healing grow with a skill's level, and so do the attributes of buffs that it gives.
    bool Grows(const SkillContent& skill, const BuffHolder& buffs) const {
        const auto scripts = Bind<ScriptHolder>("script");
        const auto gives = [&](int32_t id) {
            const BuffContent* const buff = GivenBuff(scripts.GetStaticInfo(id), buffs);
            // A buff without an attribute has nothing that could grow. One that works again and
            // again counts only if PromotionBySkill is set; one without a period counts either
            // way.
            return buff && buff->AttrID != 0 && (buff->Period <= 0 || buff->PromotionBySkill);
        };
        return skill.AttrID != 0 || std::ranges::any_of(skill.TargetScripts, gives) ||
               std::ranges::any_of(skill.SelfScripts, gives);
    }

    // Follows a script to the buff it adds. Null stands for no script, another action or an
    // unknown buff, so callers test only the result. A value that is no number is looked up as 0.
    static const BuffContent* GivenBuff(const ScriptContent* script, const BuffHolder& buffs) {
        return script && script->TrueAction == eScriptAction::NPC_AddBuff
                   ? buffs.GetStaticInfo(engine::ParseInt32(script->TrueValue).value_or(0))
                   : nullptr;
    }

    // True if a row with this id has, in one of its lists of ints, a second entry other than 0: a
    // list of 5 and 3 counts, one of 5 and 0 does not. It goes through the raw lists, so it need
    // not know the columns by name.
    bool IsTechSet(int32_t id) const {
        const SourceTable* const source = Find("tech");
        return source && std::ranges::any_of(source->rows->content, [id](const FileStreamElement& row) {
                   return row.intList[0] == id && std::ranges::any_of(row.intContentList, [](const auto& column) {
                              return column.list.size() >= 2 && column.list[1] != 0;
                          });
               });
    }

    // Harmful ones hurt again and again only as long as whoever gave them is there. Nobody has given those of stages,
    // cards and shards.
    void CheckBuffsOfNobody(const BuffHolder& buffs) {
        // A null buff passes, so the callers below can hand over the result of a lookup as it is.
        // Only buffs with a period matter, as the others do not work repeatedly anyway.
        const auto check = [&](const char* table, int32_t id, const char* column, const BuffContent* buff) {
            if (buff && buff->Period > 0 && buff->BuffType != 1) {
                BlameRow(table, id, column, "buff ", buff->Key, " works only once here, as its BuffType is not 1");
            }
        };
        for (const auto& [key, stage] : Bind<SceneHolder>("map").GetDict()) {
            check("map", key, "MapBuff", buffs.GetStaticInfo(stage.MapBuff));
            check("map", key, "AvatarBuff", buffs.GetStaticInfo(stage.AvatarBuff));
        }
        for (const auto& [key, card] : Bind<TarotHolder>("tarot").GetDict()) {
            for (size_t i = 0; i < std::min(card.EffectType.size(), card.EffectArgs.size()); ++i) {
                // For these two effects the first argument is the id of a buff; for others it
                // means something else and must not be looked up.
                const bool isBuff = card.EffectType[i] == eTarotEffectType::MonsterPoison ||
                                    card.EffectType[i] == eTarotEffectType::MonsterAddHP;
                if (isBuff && !card.EffectArgs[i].list.empty()) {
                    check("tarot", key, "EffectArgs", buffs.GetStaticInfo(card.EffectArgs[i].list[0]));
                }
            }
        }
        const auto scripts = Bind<ScriptHolder>("script");
        for (const auto& [key, power] : Bind<ExtraSkillHolder>("extraskill").GetDict()) {
            // The second entry is the id of a script, and only through that script is the buff
            // found.
            if (power.TriggerEffect.size() >= 2) {
                check("extraskill", key, "TriggerEffect",
                      GivenBuff(scripts.GetStaticInfo(power.TriggerEffect[1]), buffs));
            }
        }
    }

    void CheckStages() {
        // There is one trigger table for each stage configuration, all with the key "trigger" and
        // told apart by name. A stage refers to that name.
        Names configs;
        for (const SourceTable& table : m_tables) {
            if (table.key == "trigger") {
                configs.insert(table.name);
            }
        }
        for (const auto& [key, stage] : Bind<SceneHolder>("map").GetDict()) {
            if (!stage.ConfigName.empty() && stage.ConfigName != "0" && !configs.contains(stage.ConfigName)) {
                BlameRow("map", key, "ConfigName", "there is no trigger.", stage.ConfigName, ".txt",
                         Guess(stage.ConfigName, configs));
            }
        }
        const auto scripts = Bind<ScriptHolder>("script");
        std::set<int32_t> called; // by monsters, on whatever stage they stand
        for (const auto& [key, event] : Bind<ExtraAIHolder>("aiex").GetDict()) {
            if (event.EventType == eExtraAIEvent::Trigger) {
                called.insert(engine::ParseInt32(event.EventArg).value_or(0));
            }
        }
        for (const SourceTable& table : m_tables) {
            for (size_t row = 0; table.key == "trigger" && row < table.rows->content.size(); ++row) {
                // Conditions must be exactly one entry with the single number NoActive; a further
                // condition beside it is a fault too.
                if (called.contains(table.rows->content[row].intList[0]) &&
                    GetNumbers(table, row, "Conditions") != std::vector<Entry>{{eTriggerCondition::NoActive}}) {
                    Blame(table, row, "Conditions", "monsters call for this one: it waits for nothing else", m_faults);
                }
                for (const Entry& id : GetNumbers(table, row, "ScriptIDs")) {
                    CheckStageScript(table, row, scripts.GetStaticInfo(id[0]));
                }
                // Types and names are matched by position, so the two lists must be equally long.
                if (GetNumbers(table, row, "ActiveDynamicType").size() !=
                    GetNumbers(table, row, "DynamicNames").size()) {
                    Blame(table, row, "ActiveDynamicType", "must have as many entries as DynamicNames", m_faults);
                }
                // Fewer arguments than conditions are a fault, while spare ones do no harm.
                if (GetNumbers(table, row, "ArgList").size() < GetNumbers(table, row, "Conditions").size()) {
                    Blame(table, row, "ArgList", "must have an entry for every condition", m_faults);
                }
                const int32_t kind = GetNumbers(table, row, "MonsterType").at(0).at(0);
                // Relies on the order of eCreateMonsterType: a kind put in before Random is taken
                // as one whose groups have a count.
                const bool isCounted = kind <= eCreateMonsterType::Random || kind == eCreateMonsterType::Destiny;
                for (const Entry& group : GetNumbers(table, row, "CreateMonsterList")) {
                    // An empty group or one that begins with 0 stands for no monsters and may have
                    // any length; the others need all three numbers.
                    if (isCounted && group.size() != 3 && !group.empty() && group[0] != 0) {
                        Blame(table, row, "CreateMonsterList", "takes monster, count and level", m_faults);
                    }
                }
            }
        }
        const auto floors = Bind<ForverFightHolder>("forverfight").GetDict();
        // An empty table is left to RowCounts, which asks for at least one row.
        if (!floors.Empty() && (*floors.begin()).second.Floor != 1) {
            Miss("forverfight", "the first row must begin with floor 1");
        }
    }

    // A script that starts or ends a trigger finds it in the stage that runs it.
    void CheckStageScript(const SourceTable& triggers, size_t row, const ScriptContent* script) {
        // Only these two actions name a trigger; an unknown script is passed over here as well.
        if (!script || (script->TrueAction != eScriptAction::Trigger_ActiveTrigger &&
                        script->TrueAction != eScriptAction::Trigger_CloseTrigger)) {
            return;
        }
        const auto& rows = triggers.rows->content;
        const int32_t id = engine::ParseInt32(script->TrueValue).value_or(0);
        // Searches only the table that the script was called from: a trigger with the same id in
        // another stage does not help.
        if (std::ranges::none_of(rows, [&](const auto& each) { return each.intList[0] == id; })) {
            Blame(triggers, row, "ScriptIDs", Concat("script ", script->Key, " needs a trigger ", id), m_faults);
        }
    }

    const std::vector<SourceTable>& m_tables;
    Faults& m_faults;
    content::Path m_folder; // of the sources
};

} // namespace

// Faults are added to those that the caller's list already holds.
void CheckExpectations(const std::vector<SourceTable>& tables, Faults& faults) {
    ExpectationCheck(tables, faults).Run();
}

} // namespace tables
