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

struct BaseTrigger::Spawning {
    std::map<int32_t, int32_t> skills; // that everybody gets, and their levels
    // The next cell of the grid around the points; they share it.
    int x = 0, z = 0, ring = 0;
};

bool BaseTrigger::CreateMonsterOver() {
    using namespace eCreateMonsterType;
    BattleScene& scene = BattleScene::GetInst();
    const ForverData& account = Account();
    const IntListList& groups = m_triggerInfo->CreateMonsterList;
    if (!entrySettings.BrushMonster) {
        return true;
    }
    if (scene.GetSceneLoader() && scene.GetMonsterNum() >= scene.GetSceneLoader()->MaxExistMonster) {
        return false; // there is no room; later
    }
    Spawning step;
    for (const int32_t skill : m_triggerInfo->ExtraSkill) {
        step.skills.emplace(skill, 1);
    }
    const int32_t kind = m_triggerInfo->MonsterType;
    if (kind == Forver) {
        for (const int32_t skill : scene.ForverSkillList()) {
            step.skills.emplace(skill, 1);
        }
    }
    if ((kind == Forver || kind == Destiny) && account.ForverDifficulty() > 0) {
        step.skills.emplace(DEFINE::FORVER_DIFFICULTY_SKILLUP_ID, account.ForverDifficulty());
    }

    // A map may bring its bosses twice. It stays known after its battle, but counts there alone.
    const bool doublesBosses = scene.BattleType == eBattleType::PhypleMap && Player().CurrPhypleDoubleBoss;
    const auto create = [&](const IntList& group) {
        const MonsterContent* const row =
            doublesBosses && !group.empty() ? HolderManager::m_MonsterHolder.GetStaticInfo(group[0]) : nullptr;
        CreateMonster(group, step);
        if (row && row->IsBoss) {
            CreateMonster(group, step);
        }
    };
    switch (kind) {
    case All:
    case Destiny:
        for (const BaseIntContent& group : groups) {
            create(group.list);
        }
        return true;
    case Along:
        if (m_createMonsterIndex >= groups.size()) {
            m_createMonsterIndex = 0;
            return true;
        }
        CreateMonster(groups[m_createMonsterIndex++].list, step);
        return false;
    case Random:
        if (!groups.empty()) {
            CreateMonster(engine::Random::Pick(groups).list, step);
        }
        return true;
    case Forver: {
        const int32_t floor = account.ForverFloor();
        if (!scene.ForverMonsterList().empty()) {
            CreateMonster({engine::Random::Pick(scene.ForverMonsterList()), 1, floor + 50}, step, scene.ForverBuffID);
        }
        if ((floor + 1) % 5 == 0 && scene.ForverBossID != 0) {
            CreateMonster({static_cast<int32_t>(std::exchange(scene.ForverBossID, 0)), 1, floor + 50}, step,
                          scene.ForverBuffID);
        }
        return true;
    }
    case Tanxian_Monster:
        for (const BaseIntContent& group : groups) {
            if (!group.list.empty()) {
                create({group.list[0], 1, Hero().Level()});
            }
        }
        return true;
    case Tanxian_Ghost:
        if (!m_monsterTransforms.empty() && m_monsterTransforms[0] && !groups.empty() && !groups[0].list.empty()) {
            const engine::Transform& point = m_monsterTransforms[0]->GetTransform();
            scene.CreateGhost(static_cast<float>(groups[0].list[0]) / 10000, -1, eNpcGroup::Evil, point.Position(),
                              point.Rotation());
        }
        return true;
    default:
        return true;
    }
}

// `group`: which monster, how many at each point, and their level.
void BaseTrigger::CreateMonster(const IntList& group, Spawning& step, uint32_t buff) {
    if (group.size() != 3) {
        return;
    }
    for (const engine::Ref<engine::Object>& point : m_monsterTransforms) {
        for (uint8_t i = 0; point && i < static_cast<uint8_t>(group[1]); ++i) {
            Monster* const monster = BattleScene::GetInst().CreateMonster({.npcType = static_cast<uint32_t>(group[0]),
                                                                           .level = group[2],
                                                                           .position = PlaceAround(*point, step),
                                                                           .rotation = point->GetTransform().Rotation(),
                                                                           .bornArea = point->Name(),
                                                                           .extraSkills = step.skills});
            if (!monster) {
                continue;
            }
            for (const BaseStringContent& entry : m_triggerInfo->BuffList) {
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
        Common::GetNextOffset(step.x, step.z, step.ring);
        const float way = glm::distance(place, centre);
        constexpr uint32_t Walls = 1u << DEFINE::AIR_WALL;
        if (way == 0 || (engine::Physics::Overlap(place + engine::Up, Slimmest, Walls).empty() &&
                         !engine::Physics::Cast({place, (centre - place) / way}, way, Walls))) {
            return place;
        }
    }
    return centre;
}

} // namespace game
