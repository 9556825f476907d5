// What journeys can do in a battle, besides "battle 1001" (game/app/dev/BattleStart.hpp) and what a finger can do:
//
//   fighters             the log tells who is there, how he is and what he does
//   monsters 0           waits until no more enemies live than so many
//   monster 20002 10     so many of a kind come, in a ring around the hero …
//   ally 20002 2         … or on his side; a third number is their level
//   duel 20006 5 20      nobody comes any more but so many of that kind and level; the log tells how long they stood
//   wave 3, floor 2      waits until the fight, or the endless tower, has come so far
//   over won, over lost  waits for the end of the fight; "over" alone takes both and tells the log
//   aim 2                shows where a skill will go (SkillEffectContent)
//   end won, end lost    ends it at once: the stage is won, or the hero falls …
//   end late             … or its time has run out, if it has a limit
//   guarded 20           whoever the hero guards has so much of his health left, in percent; 0: he falls
#include "engine/app/Journey.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/dev/StuckWatch.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/EffectTables.hpp"

#include <sstream>
#include <stdexcept>

namespace game {

namespace {

using engine::Journey;

BattleScene& Fight() {
    return BattleScene::GetInst();
}

bool TellFighters(const std::string&) {
    for (const CBaseNpc* const npc : Fight().GetNpcs()) {
        const engine::Vector3 place = npc->Body().GetPosition();
        engine::Log::Info("Fight: ", npc->GetName(), " (", npc->NpcType(), ", side ", static_cast<int>(npc->NpcGroup()),
                          ", level ", npc->Level(), ") has ", npc->Health().GetHp(), " of ", npc->Health().GetMaxHp(),
                          " at ", place.x, " ", place.y, " ", place.z, ", does ",
                          static_cast<int>(npc->GetCurrActState()));
    }
    return true;
}

bool WaitForMonsters(const std::string& most) {
    return Fight().GetMonsterNum() <= engine::ParseInt32(most).value_or(0);
}

bool Call(const std::string& arguments, eNpcGroup side) {
    if (GetCurrentState() != eGameState::Battle) {
        return false; // whoever came now would be gone when the fight begins
    }
    constexpr float Apart = 1.5f;
    std::istringstream text(arguments);
    uint32_t npcType = 0;
    int32_t count = 1, level = 1;
    text >> npcType >> count >> level;
    const float radius = side == eNpcGroup::Evil ? 6 : 3;
    for (int32_t i = 0; i < count; ++i) {
        const float angle = static_cast<float>(i) * Apart / radius;
        const engine::Vector3 aside(std::sin(angle) * radius, 0, std::cos(angle) * radius);
        const engine::Vector3 place = Common::NavSamplePosition(Avatar::GetInst().Body().GetPosition() + aside);
        if (!Fight().CreateMonster({.npcType = npcType, .group = side, .level = level, .position = place})) {
            throw std::runtime_error("there is no such monster");
        }
    }
    return true;
}

// Asked every frame until one side has fallen.
bool Duel(const std::string& arguments) {
    static std::optional<double> begin;
    const Avatar& hero = Avatar::GetInst();
    if (!begin) {
        TriggerManager::GetInst().Release();
        for (CBaseNpc* const npc : Fight().GetNpcs()) {
            if (npc->NpcGroup() == eNpcGroup::Evil) {
                npc->NpcDead(false, nullptr);
                npc->RemoveNpc();
            }
        }
        Call(arguments, eNpcGroup::Evil);
        begin = FightClock::Now();
        return false;
    }
    const double seconds = FightClock::Now() - *begin;
    if (seconds < 1 || (Fight().GetMonsterNum() > 0 && !hero.IsDead())) {
        return false;
    }
    engine::Log::Info("Duel: ", hero.IsDead() ? "lost" : "won", " against ", arguments, " after ", seconds,
                      " seconds, the hero has ",
                      100 * hero.Health().GetHp() / std::max<int64_t>(hero.Health().GetMaxHp(), 1), "%");
    begin.reset();
    return true;
}

void StillFighting() {
    if (Fight().IsGameOver()) {
        throw std::runtime_error("the fight is over");
    }
}

bool WaitForWave(const std::string& wave) {
    StillFighting();
    return TriggerManager::GetInst().CurrWave() >= engine::ParseInt32(wave).value_or(0);
}

bool WaitForFloor(const std::string& floor) {
    StillFighting();
    return Account().ForverFloor() >= engine::ParseInt32(floor).value_or(0);
}

bool WaitForEnd(const std::string& how) {
    static StuckWatch watch;
    if (!Fight().IsGameOver()) {
        watch.Update();
        return false;
    }
    watch = {};
    const TriggerManager& stage = TriggerManager::GetInst();
    engine::Log::Info("Fight: ", Fight().IsBattleWin() ? "won" : "lost", " after ",
                      engine::ToInt32(stage.GetRemainingTime()), " seconds, ", stage.KillMonsterNum(), " fell, wave ",
                      int32_t{stage.CurrWave()}, ", the hero has ", Avatar::GetInst().Health().GetHp(), " of ",
                      Avatar::GetInst().Health().GetMaxHp());
    if (!how.empty() && Fight().IsBattleWin() != (how == "won")) {
        throw std::runtime_error(Fight().IsBattleWin() ? "the fight was won" : "the fight was lost");
    }
    return true;
}

bool End(const std::string& how) {
    if (how == "won") {
        Fight().GameOver(true, true);
    } else if (how == "late") {
        Fight().UpdateLoseProcess(eBattleLoseCondition::TimeLimit, "100000");
    } else {
        Avatar& hero = Avatar::GetInst();
        hero.Health().AddHp(-hero.Health().GetMaxHp());
    }
    return true;
}

bool HurtGuarded(const std::string& percent) {
    for (CBaseNpc* const npc : Fight().GetNpcs()) {
        if (npc->NpcTag() == DEFINE::PROTECTNPC_OBJECT_TAG) {
            ActorHealth& health = npc->Health();
            health.AddHp(health.GetMaxHp() * engine::ParseInt32(percent).value_or(0) / 100 - health.GetHp());
        }
    }
    return true;
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("aim", [](const std::string& effect) {
        Avatar::GetInst().SetSkillEffect(static_cast<uint32_t>(engine::ParseInt32(effect).value_or(0)));
        return true;
    });
    Journey::AddStep("duel", Duel);
    Journey::AddStep("end", End);
    Journey::AddStep("fighters", TellFighters);
    Journey::AddStep("guarded", HurtGuarded);
    Journey::AddStep("monsters", WaitForMonsters);
    Journey::AddStep("monster", [](const std::string& arguments) { return Call(arguments, eNpcGroup::Evil); });
    Journey::AddStep("ally", [](const std::string& arguments) { return Call(arguments, eNpcGroup::Justice); });
    Journey::AddStep("wave", WaitForWave);
    Journey::AddStep("floor", WaitForFloor);
    Journey::AddStep("over", WaitForEnd);
    return true;
}();

} // namespace

} // namespace game
