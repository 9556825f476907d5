// One step of a stage: it waits until its conditions hold, then brings monsters, opens ways, starts others… once, some
// times or for ever. A row of the stage's trigger table.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/battle/stage/StageClock.hpp"
#include "game/tables/StageTables.hpp"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Object;
}

namespace game {

class CBaseNpc;
struct MonsterBirth;

enum class eTriggerState {
    NotStarted = 0,
    WaitForStart = 1,
    Loop = 2,        // between two runs
    DoEvent = 3,     // a run is due
    WaitDoEvent = 4, // and could not be finished yet
    End = 5,
    Closed = 7,
};

class BaseTrigger : public engine::Referable {
public:
    explicit BaseTrigger(std::shared_ptr<const TriggerContent> row); // starts at once if nothing holds it

    int32_t TriggerID() const { return m_triggerInfo->Key; }
    eTriggerState State() const { return m_state; }
    bool IsOpen() const { return m_state != eTriggerState::End && m_state != eTriggerState::Closed; }
    void Close() { m_state = eTriggerState::End; }

    void Update(); // once a frame
    void ForceStartTrigger();
    void ForceCloseTrigger(); // tells nobody
    void Reset();             // as at the beginning

    // --- what happens on the stage; only a trigger that has not started listens ---

    void TriggerEnter(const engine::Object& object);
    void TriggerExit(const engine::Object& object);
    void UpdateBattleTime(float seconds);
    void UpdateMonsterNum(int32_t count);
    void AvatarDead();
    void NpcDead(uint32_t npcType);
    void TriggerClosed(int32_t triggerID);
    void NpcHPLessThan(uint32_t npcType, int64_t& hp); // a dying one is kept alive for what it starts
    void AvatarHPLessThan(int64_t tenThousandths);

private:
    struct Condition {
        int32_t code; // eTriggerCondition
        StringList args;
        bool completed;
        int64_t Number(size_t place) const;
        const std::string& Text(size_t place) const;
    };
    // Lets conditions of a kind see what has happened: each answers whether it is complete now.
    template <class Test>
    void Check(int32_t code, const Test& test);
    void BindRegion();
    void SetTransfornActive(bool active);
    void UpdateState();
    void StartTrigger();
    void OnTrigger();

    bool TriggerEvent(); // one step of a run; true when it is finished
    void DoOnce();
    void StartCamera(uint32_t effectID) const;
    bool EndRun();
    void AskForEntryAgain();
    void Swoop(engine::Object& portal) const; // the hero, behind a black picture

    // Monsters (stage/BaseTriggerSpawn.cpp).
    struct Spawning;
    bool CreateMonsterOver(); // one step; true when nobody else is to come
    void CreateForRoad(Spawning& step);
    void CreateGhost() const;
    void CreateMonster(const IntList& group, Spawning& step, uint32_t buff = 0);
    engine::Vector3 PlaceAround(const engine::Object& point, Spawning& step) const;

    std::shared_ptr<const TriggerContent> m_triggerInfo;
    int32_t m_triggerNum; // runs left
    eTriggerState m_state = eTriggerState::NotStarted;
    StageTimer m_pStartTimer;
    StageTimer m_pIntervalTimer;
    StageTimer m_pEventTimer;
    engine::Ref<engine::Object> m_RegionTransform;
    std::vector<engine::Ref<engine::Object>> m_monsterTransforms;
    std::vector<Condition> m_conditionList;
    std::vector<engine::Ref<CBaseNpc>> m_monsterList; // that came in this step
    size_t m_createMonsterIndex = 0;
    bool m_bOtherEffectTriggered = false; // all but the monsters
};

} // namespace game
