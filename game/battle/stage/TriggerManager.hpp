// Drives the triggers of the present battle, counts what happens in it, and tells the stage how far it has come.
#pragma once

#include "game/battle/stage/BaseTrigger.hpp"
#include "game/core/Singleton.hpp"

#include <optional>

namespace game {

class TriggerManager : public SingletonObject<TriggerManager> {
public:
    // --- a battle ---

    void EnterWorld(const std::string& configName); // loads the stage's triggers; "0" and empty: it has none
    void StartBattle();                             // its clock begins
    void Update();                                  // once a frame
    void Release();

    void PauseAlltrigger(bool pause); // what happens meanwhile is known afterwards
    bool IsPause() const;             // for whatever reason

    // --- triggers ---

    BaseTrigger* GetTrigger(int32_t triggerID) const; // nullptr when there is none
    void ActiveTrigger(int32_t triggerID);            // starts it, whatever it waits for
    void ActiveTriggers(const IntList& triggerIDs);
    void CloseTrigger(int32_t triggerID);
    void TriggerClosed(const BaseTrigger& trigger); // told by one that ends
    void UpdateWave(uint8_t wave);

    // --- what happens ---

    void UpdateMonsterNum(int32_t count);              // that live
    void NpcDead(uint32_t npcType, bool isEnemy);      // only enemies count as killed
    void NpcHPLessThan(uint32_t npcType, int64_t& hp); // about to be set
    void AvatarDead();
    void AvatarIsBack(); // whoever must strike somebody down in time has the whole time again
    void AvatarBehit();
    void AvatarHPLessThen(int64_t tenThousandths);
    void SetLastDamage(int32_t damage); // of the hero's last hit

    // --- for the screens ---

    uint8_t CurrWave() const { return m_byCurrWave; }
    int32_t KillMonsterNum() const { return m_killMonsterNum; }
    int32_t BeHitNum() const { return m_behitNum; }
    double KillInterval() const; // seconds since the last kill; 0 before the first
    int32_t LastDamage() const { return m_nLastDamage; }
    double GetRemainingTime() const; // seconds since the battle began, without pauses

private:
    void LoadConfigCompleted(const std::vector<FileStreamElement>& rows);
    void ClimbTower();
    template <class Function>
    void ForEach(const Function& function);

    std::vector<std::unique_ptr<BaseTrigger>> m_triggerList;
    bool m_loaded = false;
    uint8_t m_byCurrWave = 0;
    int32_t m_killMonsterNum = 0;
    int32_t m_behitNum = 0;
    std::optional<double> m_lastKill; // on the stage's clock
    int32_t m_nLastDamage = 0;

    double m_fStartBattleTime = 0; // on the stage's clock
    StageTimer m_pUpdateTimer;
};

} // namespace game
