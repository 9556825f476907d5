// What the player is promised comes true: boxes hold something, somebody answers the letter, numbers are those that
// count.
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "tools/tables/Check.hpp"

#include <algorithm>
#include <optional>
#include <set>

namespace tables {

using namespace game;
using engine::Concat;

namespace {

// Holds the tables against each other to find rows that are well formed but let the player down.
// The checks share only the tables and the list of faults, and none uses what another has found,
// so their order decides no more than the order of the faults.
class PromiseCheck {
public:
    PromiseCheck(const std::vector<SourceTable>& tables, Faults& faults) : m_tables(tables), m_faults(faults) {}

    void Run() {
        CheckPresents();
        CheckFate();
        CheckStory();
        CheckAlbum();
        CheckEnemies();
        CheckNumbers("jewel", "DesArg", "SkillupId");
        CheckNumbers("godroad", "DescribeArgs", "SkillUpID");
        CheckNumbers("relicetech", "DescribeArgs", "nSkillupID");
    }

private:
    template <class Holder>
    Holder Bind(std::string_view key) const {
        // The namespace has to be named, since the member hides the free function of the same name
        // and would call itself.
        return tables::Bind<Holder>(m_tables, key);
    }
    template <class... Parts>
    void BlameRow(const char* table, int32_t id, std::string_view column, const Parts&... parts) {
        tables::BlameRow(m_tables, table, id, column, Concat(parts...), m_faults);
    }

    // --- presents ---

    void CheckPresents() {
        const auto boxes = Bind<DropItemHolder>("dropitem");
        const SourceTable* const items = FindTable(m_tables, "item");
        for (size_t row = 0; items && row < items->rows->content.size(); ++row) {
            const int32_t use = GetNumbers(*items, row, "ScriptID").at(0).at(0);
            const std::vector<Entry> gifts = GetNumbers(*items, row, "ScriptArg");
            // The first number of the first gift, or 0 when there is none. For a box it is the id
            // in dropitem.
            const int32_t first = gifts.empty() || gifts[0].empty() ? 0 : gifts[0][0];
            if (use == eItemUseType::DropItem && boxes.Contains(first) && MayBeEmpty(*boxes.GetStaticInfo(first))) {
                // The fault is put on the box and not on the item, as the odds are in the row of
                // the box.
                BlameRow("dropitem", first, "ProtectDrop", "the box may be empty: one thing needs odds of 1000000");
            }
            // Odds of 5000, 3000 and 1000 make 9000, which leaves 1000 in 10000 for nobody. More
            // than 10000 is not blamed here.
            if (use == eItemUseType::RandomMercenary && SumOfOdds(gifts) < 10'000) {
                Blame(*items, row, "ScriptArg", "with bad luck nobody comes: the odds make less than 10000", m_faults);
            }
        }
        for (const auto& [key, challenge] : Bind<ChallengeHolder>("challenge").GetDict()) {
            for (const auto& award : challenge.FirstAward) {
                // An award is an item and its count, so a lone number lacks the count. A lone 0
                // means no award.
                if (award.list.size() == 1 && award.list[0] != 0) {
                    BlameRow("challenge", key, "FirstAward", "does not say how many of ", award.list[0]);
                }
            }
        }
    }

    // The second number of a drop is its odds, and 1000000 is certain. Odds are not added up: two
    // drops of 500000 each may both fail, so one drop has to be certain by itself. A box without
    // such drops may be empty too.
    static bool MayBeEmpty(const DropItemContent& box) {
        return std::ranges::none_of(box.ProtectDrop,
                                    [](const auto& drop) { return drop.list.size() > 1 && drop.list[1] >= 1'000'000; });
    }

    static int64_t SumOfOdds(const std::vector<Entry>& entries) {
        int64_t sum = 0;
        for (const Entry& entry : entries) {
            // An entry without a second number has no odds and adds nothing.
            sum += entry.size() > 1 ? entry[1] : 0;
        }
        return sum;
    }

    void CheckFate() {
        int64_t sum = 0;
        int32_t last = 0;
        for (const auto& [key, event] : Bind<RandomEventHolder>("randomevent").GetDict()) {
            sum += event.odds;
            // The sum belongs to no single row, so the last one read takes the blame. While it is
            // 0 no event was read, and an empty table is not blamed.
            last = key;
        }
        if (last != 0 && sum != 10'000) {
            BlameRow("randomevent", last, "odds", "all odds make ", sum, " and not 10000");
        }
    }

    // --- what the story opens ---

    // Its steps need not be in the order of their numbers.
    void CheckStory() {
        constexpr int32_t First = 1001;
        constexpr uint8_t ByStory = 4;
        const auto story = Bind<MainStoryHolder>("mainstory");
        for (const auto& [key, feature] : Bind<OpenHolder>("open").GetDict()) {
            std::set<int32_t> told;
            int32_t closed = 0; // the step at which it did
            bool isOpen = false;
            // The walk ends at a step that does not exist, or at one already told, so a story that
            // runs in a circle ends as well. Features with another condition get no round.
            for (int32_t step = First; feature.Condition == ByStory && story.Contains(step) && told.insert(step).second;
                 step = story.GetStaticInfo(step)->NextStory) {
                // Say it is open at 1002, shut at 1003 and open at 1004. At 1003 closed becomes
                // 1003, and at 1004 the fault names both steps. The first opening passes because
                // closed is still 0.
                const bool wasOpen = std::exchange(isOpen, feature.IsOpenAt(step));
                closed = wasOpen && !isOpen ? step : closed;
                if (isOpen && !wasOpen && closed != 0) {
                    BlameRow("open", key, "Arg", "closes at step ", closed, " of the story and opens again at ", step);
                }
            }
        }
    }

    // --- the album ---

    void CheckAlbum() {
        const auto stages = Bind<SceneHolder>("map");
        const auto monsters = Bind<MonsterHolder>("monster");
        const auto drops = Bind<DropItemHolder>("dropitem");
        // Filled by going from land to stage, from the stage's triggers to monsters, and from
        // their drops to items. Ids that lead nowhere add nothing and are not blamed here.
        std::set<std::pair<int32_t, int32_t>> found; // race of the lands and item
        for (const auto& [key, land] : Bind<ChallengeHolder>("challenge").GetDict()) {
            if (land.BattleType != eBattleType::PhypleMap || !stages.Contains(land.MapID)) {
                continue;
            }
            for (const int32_t monster : MonstersOf(stages.GetStaticInfo(land.MapID)->ConfigName)) {
                for (const int32_t id :
                     monsters.Contains(monster) ? monsters.GetStaticInfo(monster)->DropList : IntList()) {
                    for (const auto& drop : drops.Contains(id) ? drops.GetStaticInfo(id)->MapDrop : IntListList()) {
                        found.emplace(land.Phyple, drop.list.empty() ? 0 : drop.list[0]);
                    }
                }
            }
        }
        for (const auto& [key, page] : Bind<CollectHolder>("collect").GetDict()) {
            // Only pages with Place 0 have to be found in the lands, and the race must match as
            // well as the item.
            if (page.Place == 0 && !found.contains({page.Race, page.ItemID})) {
                BlameRow("collect", key, "Place", "item ", page.ItemID, " is not found in the lands of race ",
                         int32_t{page.Race});
            }
        }
    }

    std::set<int32_t> MonstersOf(const std::string& stage) const {
        std::set<int32_t> monsters;
        for (const SourceTable& table : m_tables) {
            for (size_t row = 0; table.key == "trigger" && table.name == stage && row < table.rows->content.size();
                 ++row) {
                // A group begins with the id of its monster. The set keeps each id once, however
                // many triggers create it.
                for (const Entry& group : GetNumbers(table, row, "CreateMonsterList")) {
                    monsters.insert(group.empty() ? 0 : group[0]);
                }
            }
        }
        return monsters;
    }

    // --- stages ---

    // Who has to defeat so many meets so many, also when none of them calls others.
    void CheckEnemies() {
        for (const auto& [key, stage] : Bind<SceneHolder>("map").GetDict()) {
            const bool isCounted = stage.WinCondition == eBattleWinCondition::AppointMonsterNum;
            // Stages that are won in another way want 0, which any known number of enemies
            // satisfies.
            const int32_t wanted = isCounted && !stage.WinArg.empty() ? stage.WinArg[0] : 0;
            if (const std::optional<int32_t> come = EnemiesOf(stage.ConfigName); come && *come < wanted) {
                BlameRow("map", key, "WinArg", "only ", *come, " enemies come");
            }
        }
    }

    // Nothing when they come again and again, or nobody can tell.
    std::optional<int32_t> EnemiesOf(const std::string& stage) const {
        // Stays empty when the stage has no triggers, so that an unknown stage is not taken for
        // one with 0 enemies.
        std::optional<int32_t> all;
        for (const SourceTable& table : m_tables) {
            for (size_t row = 0; table.key == "trigger" && table.name == stage && row < table.rows->content.size();
                 ++row) {
                const int32_t kind = GetNumbers(table, row, "MonsterType").at(0).at(0);
                const int32_t times = GetNumbers(table, row, "Num").at(0).at(0);
                // Less than 0 times means without end. The comparison leans on the order of the
                // enum: the kinds up to Random can be counted, and so can Destiny, but with any
                // other the whole stage counts as unknown.
                if (times < 0 || (kind > eCreateMonsterType::Random && kind != eCreateMonsterType::Destiny)) {
                    return {};
                }
                // Groups {101, 2, 5} and {102, 3, 5} give a sum of 5 and a most of 3. Coming
                // twice, at points "a", "b" and "0", they make 5 * 2 * 2 = 20 enemies, or 3 * 2 *
                // 2 = 12 when one group is drawn at random.
                int32_t sum = 0, most = 0; // at each point
                for (const Entry& group : GetNumbers(table, row, "CreateMonsterList")) {
                    const int32_t count = group.size() == 3 ? group[1] : 0;
                    sum += count;
                    most = std::max(most, count);
                }
                const std::vector<std::string> points = GetTexts(table, row, "MonsterAreas");
                // Empty and "0" name no point, so nobody comes there.
                const auto none = std::ranges::count(points, "0") + std::ranges::count(points, "");
                all = all.value_or(0) + (kind == eCreateMonsterType::Random ? most : sum) * times *
                                            static_cast<int32_t>(std::ssize(points) - none);
            }
        }
        return all;
    }

    // --- numbers ---

    void CheckNumbers(const char* key, std::string_view numbers, std::string_view skill) {
        const auto skills = Bind<SkillUpHolder>("skillup");
        const SourceTable* const table = FindTable(m_tables, key);
        for (size_t row = 0; table && row < table->rows->content.size(); ++row) {
            const int32_t id = GetNumbers(*table, row, skill).at(0).at(0);
            const SkillUpContent* const gives = skills.Contains(id) ? skills.GetStaticInfo(id) : nullptr;
            // For an active skill SkillId leads to a skill, not to a row of tech, so there are no
            // numbers to compare.
            if (!gives || gives->SkillType == eSkillUpType::Active) {
                continue;
            }
            const auto said = GetParts(*table, row, numbers);
            for (const std::string& number : NumbersOfTech(gives->SkillId)) {
                // Compared as text and as an entry of one part, so "2.50%" does not pass for
                // "2.5%".
                if (std::ranges::find(said, std::vector{number}) == said.end()) {
                    Blame(*table, row, numbers, Concat("skill ", id, " gives ", number), m_faults);
                }
            }
        }
    }

    // As texts have them: "12" or "2.5%".
    std::vector<std::string> NumbersOfTech(int32_t id) const {
        constexpr int32_t Share = 2; // in ten-thousandths
        std::vector<std::string> numbers;
        const SourceTable* const tech = FindTable(m_tables, "tech");
        // The rows are not unique by id: each row whose first number is the id adds its own
        // numbers.
        for (const FileStreamElement& row : tech ? tech->rows->content : std::vector<FileStreamElement>()) {
            for (const auto& [value] : row.intList[0] == id ? row.intContentList : decltype(row.intContentList)()) {
                // A value of 0 changes nothing, so the text need not mention it.
                if (value.size() >= 2 && value[1] != 0) {
                    // The first number tells how to read the second: {2, 250} is 250
                    // ten-thousandths and becomes "2.5%", while with any other kind 250 stays
                    // "250".
                    numbers.push_back(value[0] == Share ? Concat(value[1] / 100.0, "%") : engine::ToText(value[1]));
                }
            }
        }
        return numbers;
    }

    const std::vector<SourceTable>& m_tables;
    Faults& m_faults;
};

} // namespace

void CheckPromises(const std::vector<SourceTable>& tables, Faults& faults) {
    PromiseCheck(tables, faults).Run();
}

} // namespace tables
