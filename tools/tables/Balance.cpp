/*
 * Estimates how fights between one fixed hero and the monsters of a stage go, and gives a line of
 * text for each trigger table that creates known monsters. The lowest level of each monster is
 * taken from that table, and hero and monster are both brought to it. Both become a Fighter, so
 * that the same damage formula serves either direction. Health divided by damage then gives the
 * two numbers printed for each monster.
 */
#include "game/tables/SkillTables.hpp"
#include "tools/tables/Check.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/StageTables.hpp"

#include <algorithm>
#include <map>
#include <set>

namespace tables {

using namespace game;

namespace {

// Row id in the player table. Without this row DescribeBalance returns no lines at all.
constexpr int32_t FirstHero = 10101;

struct Fighter {
    int64_t hp = 0;
    int32_t attack = 0;
    int32_t defence = 0;
};

// Without equipment, learned skills and anything else that grows.
Fighter BareHero(const PlayerContent& hero, int32_t level) {
    // A list holds the value at level 1 and the gain per level: {10, 2} gives 10 + 2 * 4 = 18 at
    // level 5. A shorter list counts as 0.
    const auto grown = [&](const FloatList& list) {
        return list.size() < 2 ? 0 : list[0] + list[1] * static_cast<float>(level - 1);
    };
    const float attributes[] = {grown(hero.Strength), grown(hero.Agility), grown(hero.Intelligence)};
    // MainAttr counts from 1 in the order of the array above; any other value adds nothing to the
    // attack.
    const float main = hero.MainAttr >= 1 && hero.MainAttr <= 3 ? attributes[hero.MainAttr - 1] : 0;
    return {engine::ToInt32(4 * attributes[0]) + hero.Hp, engine::ToInt32(main) + hero.Attack,
            engine::ToInt32(0.2f * attributes[1]) + hero.Defence};
}

Fighter Grown(const MonsterContent& monster, int32_t level) {
    const auto grown = [&](const FloatList& list) {
        return list.size() < 2 ? 0 : engine::ToInt32(list[0] + list[1] * static_cast<float>(level - 1));
    };
    return {grown(monster.Hp), grown(monster.Attack), grown(monster.Defence)};
}

// The first number picks the meaning of the second: 1 is a share of base in ten-thousandths, 2 a
// fixed amount. {1, 15000} with a base of 200 gives 300, {2, 50} gives 50. Other kinds and short
// lists give 0.
int32_t Power(const IntList& list, double base) {
    if (list.size() < 2) {
        return 0;
    }
    return list[0] == 1 ? engine::ToInt32(list[1] / 10000.0 * base) : list[0] == 2 ? list[1] : 0;
}

// What one hit takes, without critical hits and luck.
int32_t Damage(const AttrContent& row, const Fighter& attacker, const Fighter& defender) {
    if (row.AttrType != eAttrType::ReduceValue) {
        return 0;
    }
    // Decides whose attack and health the lists of the row refer to. The base damage below still
    // uses the attacker's attack and the defender's defence.
    const Fighter& side = row.Target == 1 ? attacker : defender;
    const float defence = static_cast<float>(defender.defence);
    // Positive defence has diminishing effect: 100 gives 1 - 3 / 4, so about a quarter of the
    // attack gets through.
    const float factor = defender.defence > 0 ? 1 - 0.03f * defence / (0.03f * defence + 1)
                                              : 3 - std::pow(0.94f, -defence * 0.5f);
    const int32_t base = engine::ToInt32(factor * static_cast<float>(attacker.attack));
    const int32_t hit = Power(row.DamageList, base + Power(row.AttackList, side.attack));
    const auto hp = static_cast<double>(side.hp);
    // Both health lists work on the same number, as a Fighter is taken to be unhurt. A row that
    // reduces something takes at least 2.
    return std::max(hit + Power(row.HpList, hp) + Power(row.MaxHpList, hp), 2);
}

} // namespace

std::vector<std::string> DescribeBalance(const std::vector<SourceTable>& tables) {
    const auto heroes = Bind<PlayerHolder>(tables, "player");
    const auto monsters = Bind<MonsterHolder>(tables, "monster");
    const auto skills = Bind<SkillHolder>(tables, "skill");
    const auto damages = Bind<AttrHolder>(tables, "attribute");
    const auto texts = Bind<GUITextHolder>(tables, "guitext");
    const PlayerContent* const hero = heroes.GetStaticInfo(FirstHero);
    std::vector<std::string> lines;
    if (!hero) {
        return lines;
    }
    // Gives 0 when the skill or its attribute row is missing, which the divisions below have to
    // guard against.
    const auto blow = [&](int32_t skill, const Fighter& attacker, const Fighter& defender) {
        const SkillContent* const row = skills.GetStaticInfo(skill);
        const AttrContent* const damage = row ? damages.GetStaticInfo(row->AttrID) : nullptr;
        return damage ? Damage(*damage, attacker, defender) : 0;
    };
    for (const SourceTable& table : tables) {
        std::map<int32_t, int32_t> lowest; // level of each monster
        // The key is tested in the loop condition, so other tables leave lowest empty and add no
        // line.
        for (size_t row = 0; table.key == "trigger" && row < table.rows->content.size(); ++row) {
            for (const Entry& group : GetNumbers(table, row, "CreateMonsterList")) {
                if (group.size() == 3 && monsters.Contains(group[0])) {
                    // emplace keeps an entry that is there already, and min then lowers it: levels
                    // 5 and 3 for one id leave 3.
                    int32_t& level = lowest.emplace(group[0], group[2]).first->second;
                    level = std::min(level, group[2]);
                }
            }
        }
        // Turned round to sort by level first, so that monsters of one level share a heading.
        std::set<std::pair<int32_t, int32_t>> byLevel;
        for (const auto& [id, level] : lowest) {
            byLevel.emplace(level, id);
        }
        std::string line;
        int32_t lastLevel = -1;
        for (const auto& [level, id] : byLevel) {
            // Needs no null check: only ids that monsters contains were collected.
            const MonsterContent& monster = *monsters.GetStaticInfo(id);
            const Fighter evil = Grown(monster, level), good = BareHero(*hero, level);
            const int32_t given = blow(hero->NormalSkill, good, evil);
            int32_t taken = 0; // by its hardest skill
            for (const int32_t skill : monster.Skilllist) {
                taken = std::max(taken, blow(skill, evil, good));
            }
            const GUITextContent* const name = texts.GetStaticInfo(monster.NpcName);
            line += level == lastLevel ? ", " : engine::Concat(line.empty() ? "" : "; ", "level ", level, ": ");
            // Blows needed are rounded up and blows taken rounded down: 100 health against 30
            // damage gives 4 for the monster, but 3 for the hero. A 0 stands for blows that do no
            // damage.
            line += engine::Concat(name ? name->English : std::to_string(id), " ",
                                   given > 0 ? (evil.hp + given - 1) / given : 0, "/", taken > 0 ? good.hp / taken : 0);
            lastLevel = level;
        }
        if (!line.empty()) {
            lines.push_back(engine::Concat("Stage ", table.name, ", ", line));
        }
    }
    return lines;
}

} // namespace tables
