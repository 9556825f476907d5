#include "game/screens/battle/StageRules.hpp"

#include "game/core/Common.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"

namespace game::StageRules {

std::string MonsterName(int32_t monsterID) {
    const MonsterContent* const row = HolderManager::m_MonsterHolder.GetStaticInfo(monsterID);
    return row ? Common::GetText(row->NpcName) : "";
}

std::string Win(const SceneContent& stage) {
    const int32_t arg = stage.WinArg.empty() ? 0 : stage.WinArg[0];
    switch (stage.WinCondition) {
    case eBattleWinCondition::Wave:
        return Common::GetTextS(1820002, arg);
    case eBattleWinCondition::AppointMonsterNum:
        return Common::GetTextS(1820003, arg);
    case eBattleWinCondition::KillNpc:
        return Common::GetTextS(1820001, MonsterName(arg));
    case eBattleWinCondition::SurvivalTimeLimit:
        return Common::GetTextS(1820004, arg);
    case eBattleWinCondition::ComboNum:
        return Common::GetTextS(1820005, arg);
    case eBattleWinCondition::KillAllMonster:
        return Common::GetText(1820006);
    case eBattleWinCondition::DamagePerHit:
        return Common::GetTextS(1820007, arg);
    default:
        return "";
    }
}

std::string Lose(int32_t condition, int32_t limit) {
    switch (condition) {
    case eBattleLoseCondition::TimeLimit:
        return Common::GetTextS(1830001, limit);
    case eBattleLoseCondition::BehitLimit:
        return Common::GetTextS(1830002, limit);
    case eBattleLoseCondition::AvatarDead:
        return Common::GetText(1830003);
    case eBattleLoseCondition::NpcDead:
        return Common::GetTextS(1830004, MonsterName(limit));
    case eBattleLoseCondition::AvatarHp:
        return Common::GetTextS(1830005, engine::Concat(limit / 100, "%"));
    case eBattleLoseCondition::MonsterNum:
        return Common::GetTextS(1830006, limit);
    case eBattleLoseCondition::KillInterval:
        return Common::GetTextS(1830007, limit);
    default:
        return "";
    }
}

std::string Special(const SceneContent& stage) {
    static const BuffContent nothing;
    const auto buff = [](int32_t id) {
        const BuffContent* const row = HolderManager::m_BuffHolder.GetStaticInfo(id);
        return row ? row : &nothing;
    };
    const BuffContent& hero = *buff(stage.AvatarBuff);
    const BuffContent& enemies = *buff(stage.MapBuff);
    const bool isHelp = hero.BuffType == 1;
    const std::pair<bool, int32_t> rules[] = {
        {stage.ForbiddenSummon, 1810016},
        {hero.IsForbidHeal, 1810031},
        {hero.ChangeSpeed < 0, 1810032},
        {hero.AttrID != 0 && !isHelp, 1810033},
        {hero.AttrID != 0 && isHelp, 1810034},
        {enemies.ChangeSpeed > 0, 1810035},
        {enemies.LifeStealblood > 0, 1810036},
        {enemies.DamageReflex > 0, 1810037},
    };
    std::string text;
    for (const auto& [holds, textID] : rules) {
        text += holds ? (text.empty() ? "" : ". ") + Common::GetText(textID) : "";
    }
    return text;
}

} // namespace game::StageRules
