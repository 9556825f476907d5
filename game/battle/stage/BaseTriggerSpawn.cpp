// The monsters that a trigger brings, around its points.
#include "engine/base/Random.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/stage/BaseTrigger.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

namespace {

// That everybody gets, and their levels.
std::map<int32_t, int32_t> SkillsOf(const TriggerContent& row) {
    using namespace eCreateMonsterType;
    // Maps a skill to its level. emplace keeps an entry that is already there, so a skill named
    // twice, or by both lists, stays at level 1.
    std::map<int32_t, int32_t> skills;
    for (const int32_t skill : row.ExtraSkill) {
        skills.emplace(skill, 1);
    }
    if (row.MonsterType == Forver) {
        for (const int32_t skill : BattleScene::GetInst().ForverSkillList()) {
            skills.emplace(skill, 1);
        }
    }
    const int32_t difficulty = Account().ForverDifficulty();
    if ((row.MonsterType == Forver || row.MonsterType == Destiny) && difficulty > 0) {
        // The difficulty is itself the level: 3 gives this skill at level 3, while 0 adds nothing.
        skills.emplace(DEFINE::FORVER_DIFFICULTY_SKILLUP_ID, difficulty);
    }
    return skills;
}

// A map may bring its bosses twice. It stays known after its battle, but counts there alone.
bool ComesTwice(const IntList& group) {
    const bool doublesBosses =
        BattleScene::GetInst().BattleType == eBattleType::PhypleMap && Player().CurrPhypleDoubleBoss;
    // The table is asked only when bosses are doubled and the group names a monster. Otherwise,
    // and for an id without a row, the pointer is null and the group comes once.
    const MonsterContent* const row =
        doublesBosses && !group.empty() ? HolderManager::m_MonsterHolder.GetStaticInfo(group[0]) : nullptr;
    return row && row->IsBoss;
}

} // namespace

// Made anew by each call of CreateMonsterOver and handed on by reference, so the groups of one
// call go on along the same grid instead of starting again on cells already used. The next call
// begins at the first cell.
struct BaseTrigger::Spawning {
    std::map<int32_t, int32_t> skills;
    // The next cell of the grid around the points; they share it.
    int x = 0, z = 0, ring = 0;
};

// False asks the caller to come again, either because the stage is full or because Along has just
// brought a group. With BrushMonster off it answers true at once, so that a run can end without
// monsters.
bool BaseTrigger::CreateMonsterOver() {
    using namespace eCreateMonsterType;
    const BattleScene& scene = BattleScene::GetInst();
    if (!entrySettings.BrushMonster) {
        return true;
    }
    // Looked at once, before anybody is created: the groups of this step then come whole, even if
    // they pass the maximum.
    if (scene.GetSceneLoader() && scene.GetMonsterNum() >= scene.GetSceneLoader()->MaxExistMonster) {
        return false; // there is no room; later
    }
    const IntListList& groups = m_triggerInfo->CreateMonsterList;
    Spawning step{SkillsOf(*m_triggerInfo)};
    const auto create = [&](const IntList& group) {
        CreateMonster(group, step);
        if (ComesTwice(group)) {
            CreateMonster(group, step);
        }
    };
    switch (m_triggerInfo->MonsterType) {
    case All:
    case Destiny:
        for (const BaseIntContent& group : groups) {
            create(group.list);
        }
        break;
    case Along: // one after the other
        if (m_createMonsterIndex < groups.size()) {
            // One group a call, and always false after it: three groups take four calls, the last
            // of which only finds the list used up, sets the index back for the next run and
            // answers true.
            CreateMonster(groups[m_createMonsterIndex++].list, step);
            return false;
        }
        m_createMonsterIndex = 0;
        break;
    case Random:
        if (!groups.empty()) {
            CreateMonster(engine::Random::Pick(groups).list, step);
        }
        break;
    case Forver:
        CreateForRoad(step);
        break;
    case Tanxian_Monster:
        for (const BaseIntContent& group : groups) {
            if (!group.list.empty()) {
                // Only the id is taken from the row; the count is 1 for each point and the level
                // is the hero's at this moment.
                create({group.list[0], 1, Hero().Level()});
            }
        }
        break;
    case Tanxian_Ghost:
        CreateGhost();
        break;
    default:
        break;
    }
    return true;
}

// Any of the land's, and every five miles its boss.
void BaseTrigger::CreateForRoad(Spawning& step) {
    BattleScene& scene = BattleScene::GetInst();
    const int32_t floor = Account().ForverFloor();
    const int32_t level = floor + 50;
    if (!scene.ForverMonsterList().empty()) {
        // Picked once, so the same kind of monster comes at every point.
        CreateMonster({engine::Random::Pick(scene.ForverMonsterList()), 1, level}, step, scene.ForverBuffID);
    }
    // Floors 4, 9, 14 and so on pass: floor 4 gives (4 + 1) % 5 == 0 and a boss of level 54. The
    // exchange sets ForverBossID to 0, so a further run does not bring the boss again until
    // another id is set.
    if ((floor + 1) % 5 == 0 && scene.ForverBossID != 0) {
        CreateMonster({static_cast<int32_t>(std::exchange(scene.ForverBossID, 0)), 1, level}, step, scene.ForverBuffID);
    }
}

// The hero's own likeness, as strong as the row says.
void BaseTrigger::CreateGhost() const {
    const IntListList& groups = m_triggerInfo->CreateMonsterList;
    // Uses the first point and the first number of the first group alone. The point is a Ref and
    // may be empty, hence the check before it is followed.
    if (!m_monsterTransforms.empty() && m_monsterTransforms[0] && !groups.empty() && !groups[0].list.empty()) {
        const engine::Transform& point = m_monsterTransforms[0]->GetTransform();
        // The row counts in ten-thousandths: 5000 becomes a factor of 0.5.
        BattleScene::GetInst().CreateGhost(static_cast<float>(groups[0].list[0]) / 10000, -1, eNpcGroup::Evil,
                                           point.Position(), point.Rotation());
    }
}

// `group`: which monster, how many at each point, and their level.
void BaseTrigger::CreateMonster(const IntList& group, Spawning& step, uint32_t buff) {
    // The indices 0 to 2 are read below without further checks, so a group of another length
    // brings nobody.
    if (group.size() != 3) {
        return;
    }
    for (const engine::Ref<engine::Object>& point : m_monsterTransforms) {
        // The count is narrowed to eight bits and so holds for 0 to 255 at each point. An empty
        // point is skipped by the loop's condition.
        for (uint8_t i = 0; point && i < static_cast<uint8_t>(group[1]); ++i) {
            Monster* const monster = BattleScene::GetInst().CreateMonster({.npcType = static_cast<uint32_t>(group[0]),
                                                                           .level = group[2],
                                                                           .position = PlaceAround(*point, step),
                                                                           .rotation = point->GetTransform().Rotation(),
                                                                           .bornArea = point->Name(),
                                                                           .extraSkills = step.skills});
            // Init of the monster failed. Its cell is used up all the same, since PlaceAround ran
            // while the arguments were built.
            if (!monster) {
                continue;
            }
            for (const BaseStringContent& entry : m_triggerInfo->BuffList) {
                // An entry is the point's name, the buff's id and a third text that must not be
                // "0". It therefore reaches just the monsters born at the point of that name.
                if (entry.list.size() == 3 && entry.list[2] != "0" && entry.list[0] == point->Name()) {
                    monster->Buffs().AddBuff(static_cast<uint32_t>(engine::ParseInt32(entry.list[1]).value_or(0)),
                                             nullptr, nullptr, false);
                }
            }
            if (buff != 0) {
                monster->Buffs().AddBuff(buff, nullptr, nullptr, false);
            }
            m_monsterList.emplace_back(monster);
        }
    }
}

// The next cell that is free of walls and from which the point is seen; the point itself if it stands between walls.
engine::Vector3 BaseTrigger::PlaceAround(const engine::Object& point, Spawning& step) const {
    constexpr float Distance = 1.5f; // between neighbours
    constexpr float Slimmest = 0.3f; // a body's radius
    constexpr int MostTries = 400;
    const engine::Vector3 centre = point.GetTransform().Position();
    for (int i = 0; i < MostTries; ++i) {
        const engine::Vector3 place = Common::GetJiugongPosition(step.x, step.z, centre, Distance);
        // Moved on before the cell is tested, so a cell refused here is not offered to the next
        // monster either, even at another point.
        Common::GetNextOffset(step.x, step.z, step.ring);
        const float way = glm::distance(place, centre);
        constexpr uint32_t Walls = 1u << DEFINE::AIR_WALL;
        // A cell on the point itself is taken untested, which also keeps the division below from
        // dividing by zero. For other cells the ray goes from the cell back to the point: 3 to the
        // right gives way 3 and direction (-1, 0, 0).
        if (way == 0 || (engine::Physics::Overlap(place + engine::Up, Slimmest, Walls).empty() &&
                         !engine::Physics::Cast({place, (centre - place) / way}, way, Walls))) {
            return place;
        }
    }
    return centre;
}

} // namespace game
