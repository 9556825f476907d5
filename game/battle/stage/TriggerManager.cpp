/*
 * Builds a battle's triggers from its table, walks them each frame and passes on to them what
 * happens in the fight. EnterWorld empties the list and starts the loading; LoadConfigCompleted
 * fills it and sets m_loaded; StartBattle then sets the moment from which time is counted. Most
 * events go two ways: to the triggers through ForEach, and to BattleScene as progress of a win or
 * lose condition, written as text. Kills, waves and the tick of each second are measured on the
 * stage's clock, so they stand still with it.
 */
#include "game/battle/stage/TriggerManager.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/objects/Factories.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressEnums.hpp"

namespace game {

namespace Clock = engine::Clock;
using engine::ToText;

// A trigger may start others, but none comes or goes while they are walked.
template <class Function>
void TriggerManager::ForEach(const Function& function) {
    for (const auto& trigger : m_triggerList) {
        function(*trigger);
    }
}

// --- a battle ---

void TriggerManager::EnterWorld(const std::string& configName) {
    m_triggerList.clear();
    // Stays false until the table has arrived. Update counts an empty list as all closed, and
    // without this flag an endless battle would climb a floor while it is still loading.
    m_loaded = false;
    m_byCurrWave = 0;
    m_behitNum = 0;
    m_lastKill = std::nullopt;
    m_nLastDamage = 0;
    // A pause left from the battle before would otherwise stop Update and the timer set next.
    StageClock::Pause(false);
    m_pUpdateTimer.SetTimer(1);
    // Leaving here keeps m_loaded false, so a stage without triggers never reaches ClimbTower.
    if (configName.empty() || configName == "0") {
        return;
    }
    LoadHelp::LoadObject("", "resources/staticdata/" + configName + ".brio3d", LoadPriority::Normal,
                         [this](const std::string& /*interim*/, const engine::Ref<engine::Referable>& asset) {
                             if (const auto table = asset.As<FileStreamHolder>()) {
                                 LoadConfigCompleted(table->content);
                             } else {
                                 MyLog::LogError("加载资源失败");
                             }
                         });
}

// A challenge goes on at the wave that the player has reached: all steps before it are closed.
void TriggerManager::LoadConfigCompleted(const std::vector<FileStreamElement>& rows) {
    TriggerHolder& table = HolderManager::m_TriggerHolder;
    table.Init(rows);
    const int32_t wave = Account().GetBattleData(Player().CurrChallengeID)->Wave();
    const BaseTrigger* resumed = nullptr;
    for (const auto& [key, row] : table.GetDict()) {
        // The list owns its triggers through pointers, so resumed stays valid while the list
        // grows.
        m_triggerList.push_back(std::make_unique<BaseTrigger>(table.Keep(&row)));
        // Only the first row of that wave is started; later rows of the same wave wait for their
        // own conditions.
        if (!resumed && row.Wave == wave) {
            resumed = m_triggerList.back().get();
            m_triggerList.back()->ForceStartTrigger();
        }
    }
    // A second walk, because closing needs the ID of the resumed trigger, which is known only
    // after the rows are through. If the wave is 3 and its first row has ID 7, trigger 7 is
    // started and those with IDs below 7 are closed. When no row has the wave, nothing is closed.
    ForEach([&](BaseTrigger& trigger) {
        if (resumed && trigger.TriggerID() < resumed->TriggerID()) {
            trigger.ForceCloseTrigger();
        }
    });
    m_loaded = true;
}

void TriggerManager::StartBattle() {
    m_fStartBattleTime = StageClock::Now();
    m_killMonsterNum = 0;
    m_byCurrWave = 0;
}

void TriggerManager::Release() {
    m_triggerList.clear();
    m_loaded = false;
}

double TriggerManager::GetRemainingTime() const {
    return StageClock::Now() - m_fStartBattleTime;
}

void TriggerManager::Update() {
    if (IsPause()) {
        return;
    }
    BattleScene& scene = BattleScene::GetInst();
    const auto time = static_cast<float>(GetRemainingTime());
    // Asked once and kept, so that all triggers and both time conditions below share the same
    // tick.
    const bool tick = m_pUpdateTimer.IsExpired(true);
    bool allClosed = true;
    ForEach([&](BaseTrigger& trigger) {
        trigger.Update();
        if (tick) {
            trigger.UpdateBattleTime(time);
        }
        // Read after the trigger's own update, so one that closes in this frame already counts.
        allClosed &= trigger.State() == eTriggerState::Closed;
    });
    if (m_loaded && allClosed) {
        ClimbTower();
    }
    if (tick) {
        scene.UpdateWinProcess(eBattleWinCondition::SurvivalTimeLimit, ToText(time));
        scene.UpdateLoseProcess(eBattleLoseCondition::TimeLimit, ToText(time));
    }
    // Before the first kill there is no interval, and the lose condition isn't told of one.
    if (m_lastKill) {
        scene.UpdateLoseProcess(eBattleLoseCondition::KillInterval, ToText(KillInterval()));
    }
}

// The endless tower: the next floor has other monsters.
void TriggerManager::ClimbTower() {
    constexpr int32_t Top = 1000;
    if (BattleScene::GetInst().BattleType != eBattleType::Forver) {
        return;
    }
    const bool isTrial = MercenaryManager::GetInst().IsInTrial(); // one floor is enough, and it is no climb
    // The floor is checked before it is raised: clearing 999 leads on to 1000, and clearing 1000
    // ends the battle as a trial does after its first floor.
    if (isTrial || Account().ForverFloor() >= Top) {
        BattleScene::GetInst().GameOver(true, true);
        return;
    }
    // Raised before the rest, since the achievement below reads the new floor.
    Account().ForverFloor = Account().ForverFloor() + 1;
    Account().PaidRevival = 0;
    // The same triggers serve each floor, so they are reset and not loaded again.
    ForEach([](BaseTrigger& trigger) { trigger.Reset(); });
    ParticleSystemFactory::GetInst().ClearAllMemory(false);
    NpcFactory::GetInst().ClearAllMemory(false);
    WeaponFactory::GetInst().ClearAllMemory(false);
    battlePort.BattleInfoMediator.ShowStartTween();
    battlePort.BattleInfoMediator.ClearSpecialList();
    BattleScene::GetInst().InitForver();
    AchieveManager::GetInst().UpdateAchieve(eAchieveType::Forver, Account().ForverFloor());
}

bool TriggerManager::IsPause() const {
    return StageClock::IsPaused() || FightClock::IsPaused();
}

void TriggerManager::PauseAlltrigger(bool pause) {
    StageClock::Pause(pause);
}

// --- triggers ---

BaseTrigger* TriggerManager::GetTrigger(int32_t triggerID) const {
    // A linear search; if two triggers had the same ID, the first in the list would be found.
    const auto found = std::ranges::find(m_triggerList, triggerID, [](const auto& each) { return each->TriggerID(); });
    return found == m_triggerList.end() ? nullptr : found->get();
}

void TriggerManager::ActiveTrigger(int32_t triggerID) {
    if (BaseTrigger* const trigger = GetTrigger(triggerID)) {
        trigger->ForceStartTrigger();
    }
}

void TriggerManager::ActiveTriggers(const IntList& triggerIDs) {
    ForEach([&](BaseTrigger& trigger) {
        if (std::ranges::find(triggerIDs, trigger.TriggerID()) != triggerIDs.end()) {
            trigger.ForceStartTrigger();
        }
    });
}

void TriggerManager::CloseTrigger(int32_t triggerID) {
    if (BaseTrigger* const trigger = GetTrigger(triggerID)) {
        trigger->Close();
    }
}

void TriggerManager::TriggerClosed(const BaseTrigger& closed) {
    ForEach([&](BaseTrigger& trigger) {
        // The one that closes isn't told of its own end. The others may react by starting, which
        // is allowed during the walk because the list itself stays the same.
        if (&trigger != &closed) {
            trigger.TriggerClosed(closed.TriggerID());
        }
    });
}

void TriggerManager::UpdateWave(uint8_t wave) {
    constexpr int32_t Horn = 3041; // AudioContent
    // The exchange stores the new wave and yields the old one, so the horn sounds only on a
    // change. From 1 to 2 it is heard; a second call with 2 is silent but still reports the
    // progress below.
    if (std::exchange(m_byCurrWave, wave) != wave) {
        CMusicManager::GetInst().CreateUISound(Horn);
    }
    BattleScene& scene = BattleScene::GetInst();
    scene.UpdateWinProcess(eBattleWinCondition::Wave, ToText(wave));
    scene.UpdateWinProcess(eBattleWinCondition::ProtectNpc, ToText(wave));
}

// --- what happens ---

void TriggerManager::UpdateMonsterNum(int32_t count) {
    ForEach([&](BaseTrigger& trigger) { trigger.UpdateMonsterNum(count); });
}

void TriggerManager::NpcDead(uint32_t npcType, bool isEnemy) {
    // Triggers hear of the death before the kill is counted, so one that asks for KillMonsterNum
    // here gets the number without it.
    ForEach([&](BaseTrigger& trigger) { trigger.NpcDead(npcType); });
    BattleScene& scene = BattleScene::GetInst();
    if (isEnemy) {
        // Raised before the conditions are told, so the first kill is reported as 1.
        ++m_killMonsterNum;
        m_lastKill = StageClock::Now();
        scene.UpdateMonsterNum();
        // The type is followed by a fixed ending: type 12 is sent as "12$0".
        scene.UpdateWinProcess(eBattleWinCondition::KillNpc, engine::Concat(npcType, "$0"));
        scene.UpdateWinProcess(eBattleWinCondition::AppointMonsterNum, ToText(m_killMonsterNum));
        scene.UpdateWinProcess(eBattleWinCondition::KillAllMonster, "");
    }
    scene.UpdateLoseProcess(eBattleLoseCondition::NpcDead, ToText(npcType));
}

void TriggerManager::NpcHPLessThan(uint32_t npcType, int64_t& hp) {
    // The health goes by reference from trigger to trigger in list order. If one changes it, the
    // next ones and the caller see the changed value.
    ForEach([&](BaseTrigger& trigger) { trigger.NpcHPLessThan(npcType, hp); });
}

void TriggerManager::AvatarDead() {
    ForEach([](BaseTrigger& trigger) { trigger.AvatarDead(); });
    BattleScene::GetInst().UpdateLoseProcess(eBattleLoseCondition::AvatarDead, "0");
}

void TriggerManager::AvatarIsBack() {
    // Without a kill no interval is running, so there is nothing to restart.
    if (m_lastKill) {
        m_lastKill = StageClock::Now();
    }
}

double TriggerManager::KillInterval() const {
    // With the last kill at 40 and the clock at 52.5 this gives 12.5. A pause of the stage adds
    // nothing to it.
    return m_lastKill ? StageClock::Now() - *m_lastKill : 0;
}

void TriggerManager::AvatarBehit() {
    // Counted first and then reported, so the first hit sends 1.
    BattleScene::GetInst().UpdateLoseProcess(eBattleLoseCondition::BehitLimit, ToText(++m_behitNum));
}

void TriggerManager::AvatarHPLessThen(int64_t tenThousandths) {
    // The share is in ten-thousandths: 2500 stands for a quarter.
    ForEach([&](BaseTrigger& trigger) { trigger.AvatarHPLessThan(tenThousandths); });
}

void TriggerManager::SetLastDamage(int32_t damage) {
    m_nLastDamage = damage;
    BattleScene::GetInst().UpdateWinProcess(eBattleWinCondition::DamagePerHit, ToText(damage));
}

} // namespace game
