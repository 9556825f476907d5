/*
 * Turns rows of the stage tables into sentences for the player. Win, Lose and Special pick texts
 * by condition or flag and fill in the argument; they keep no state between calls and look names
 * up in the tables each time. A condition without words gives an empty string, and callers build
 * on that: StageTexts looks for another goal when Win is empty.
 */
#include "game/screens/battle/StageRules.hpp"

#include "game/core/Common.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"

namespace game::StageRules {

std::string MonsterName(int32_t monsterID) {
    const MonsterContent* const row = HolderManager::m_MonsterHolder.GetStaticInfo(monsterID);
    return row ? Common::GetText(row->NpcName) : "";
}

// The texts of the three modes follow each other right after BeforeModes, so mode 2 is BeforeModes
// + 2. Outside 1 to 3 the sum could hit an unrelated text, hence the range check.
std::string ModeName(int32_t mode) {
    return mode >= 1 && mode <= 3 ? Common::GetText(Texts::BeforeModes + mode) : "";
}

std::string Win(const SceneContent& stage) {
    // A stage without arguments counts as 0: KillAllMonster, for one, needs none, and reading the
    // first element of an empty list is undefined.
    const int32_t arg = stage.WinArg.empty() ? 0 : stage.WinArg[0];
    switch (stage.WinCondition) {
    case eBattleWinCondition::Wave:
        return Common::GetTextS(Texts::WinByWave, arg);
    case eBattleWinCondition::AppointMonsterNum:
        return Common::GetTextS(Texts::WinByNumber, arg);
    case eBattleWinCondition::KillNpc:
        return Common::GetTextS(Texts::WinByDefeating, MonsterName(arg));
    case eBattleWinCondition::SurvivalTimeLimit:
        return Common::GetTextS(Texts::WinBySurviving, arg);
    case eBattleWinCondition::ComboNum:
        return Common::GetTextS(Texts::WinByCombo, arg);
    case eBattleWinCondition::KillAllMonster:
        return Common::GetText(Texts::WinByDefeatingAll);
    case eBattleWinCondition::DamagePerHit:
        return Common::GetTextS(Texts::WinByOneBlow, arg);
    default:
        return "";
    }
}

std::string Lose(int32_t condition, int32_t limit) {
    switch (condition) {
    case eBattleLoseCondition::TimeLimit:
        return Common::GetTextS(Texts::LoseByTime, limit);
    case eBattleLoseCondition::BehitLimit:
        return Common::GetTextS(Texts::LoseByHits, limit);
    case eBattleLoseCondition::AvatarDead:
        return Common::GetText(Texts::LoseWithHero);
    case eBattleLoseCondition::NpcDead:
        return Common::GetTextS(Texts::LoseWithSomebody, MonsterName(limit));
    case eBattleLoseCondition::AvatarHp:
        // The limit is in hundredths of a percent and the division drops the rest: 3000 becomes
        // 30%, and so does 3050.
        return Common::GetTextS(Texts::LoseByHealth, engine::Concat(limit / 100, "%"));
    case eBattleLoseCondition::MonsterNum:
        return Common::GetTextS(Texts::LoseByCrowd, limit);
    case eBattleLoseCondition::KillInterval:
        return Common::GetTextS(Texts::LoseByWaiting, limit);
    default:
        return "";
    }
}

std::string Special(const SceneContent& stage) {
    // Takes the place of a missing buff, so that the rules below can read its fields without a
    // test for null. It is static because its address is handed out.
    static const BuffContent nothing;
    const auto buff = [](int32_t id) {
        const BuffContent* const row = HolderManager::m_BuffHolder.GetStaticInfo(id);
        return row ? row : &nothing;
    };
    const BuffContent& hero = *buff(stage.AvatarBuff);
    const BuffContent& enemies = *buff(stage.MapBuff);
    const AttrContent* const change = HolderManager::m_AttrHolder.GetStaticInfo(hero.AttrID);
    // One attribute row gives one of two rules: ReduceValue burns the hero, any other type counts
    // as striking harder. Without a row neither holds.
    const bool burns = change && change->AttrType == eAttrType::ReduceValue;
    const std::pair<bool, int32_t> rules[] = {
        {stage.ForbiddenSummon, Texts::NoSummonsHere},         {hero.IsForbidHeal, Texts::NothingHealsHere},
        {hero.ChangeSpeed < 0, Texts::YouAreSlowerHere},       {burns, Texts::GroundBurnsYou},
        {change && !burns, Texts::YouStrikeHarderHere},        {enemies.ChangeSpeed > 0, Texts::EnemiesAreFaster},
        {enemies.LifeStealblood > 0, Texts::EnemiesDrinkLife}, {enemies.DamageReflex > 0, Texts::EnemiesThrowBlowsBack},
    };
    std::string text;
    for (const auto& [holds, textID] : rules) {
        // The separator comes only when a text is already there: two rules that hold give "A. B",
        // one gives "A".
        text += holds ? (text.empty() ? "" : ". ") + Common::GetText(textID) : "";
    }
    return text;
}

} // namespace game::StageRules
