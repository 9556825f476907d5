/*
 * Runs one trigger of a stage: it waits until its conditions hold, then brings monsters and
 * carries out its effects, in one run or several. Events arrive through TriggerBehaviour or the
 * reporting methods, Check marks the conditions, and UpdateState decides whether they suffice.
 * Starting merely moves m_state; the work is done in Update, where TriggerEvent calls
 * CreateMonsterOver, does the other effects once a run and lets EndRun choose what follows.
 * m_triggerNum holds the runs that are left, and m_bOtherEffectTriggered remembers that this run's
 * effects are done.
 */
#include "game/battle/stage/BaseTrigger.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/Mesh.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Pet.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/camera/WeatherCommon.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

using namespace eTriggerCondition;

// Hears who enters and leaves a region.
class TriggerBehaviour final : public engine::Component {
public:
    void Listen(BaseTrigger& trigger) { m_triggers.emplace_back(&trigger); }

    void OnTriggerEnter(engine::Collider& other) override { Tell(other, &BaseTrigger::TriggerEnter); }
    void OnTriggerExit(engine::Collider& other) override { Tell(other, &BaseTrigger::TriggerExit); }

private:
    void Tell(const engine::Collider& other, void (BaseTrigger::*event)(const engine::Object&)) const {
        // The walk goes over a copy, so it stays valid if an answer makes another trigger listen
        // here. Triggers that are gone are skipped, as are colliders that are triggers themselves.
        for (const engine::Ref<BaseTrigger>& trigger : std::vector(m_triggers)) {
            if (trigger && !other.IsTrigger()) {
                (trigger.Get()->*event)(other.GetObject());
            }
        }
    }

    std::vector<engine::Ref<BaseTrigger>> m_triggers;
};

int64_t BaseTrigger::Condition::Number(size_t place) const {
    // A missing argument and a text that is no number both count as 0.
    return engine::ParseInt64(Text(place)).value_or(0);
}

const std::string& BaseTrigger::Condition::Text(size_t place) const {
    // It is static because a reference is returned, which must outlive the call.
    static const std::string none;
    return place < args.size() ? args[place] : none;
}

// --- coming into being ---

BaseTrigger::BaseTrigger(std::shared_ptr<const TriggerContent> row)
    : m_triggerInfo(std::move(row)), m_triggerNum(m_triggerInfo->Num) {
    const BattleScene& scene = BattleScene::GetInst();
    for (size_t i = 0; i < m_triggerInfo->Conditions.size(); ++i) {
        const int32_t code = m_triggerInfo->Conditions[i];
        // Code 0 asks for nothing and is completed from the start. A condition beyond the end of
        // ArgList gets no arguments.
        m_conditionList.push_back(
            {code, i < m_triggerInfo->ArgList.size() ? m_triggerInfo->ArgList[i].list : StringList(), code == 0});
    }
    // Needs the conditions to be filled, since it looks for the region among them.
    BindRegion();
    for (const std::string& name : m_triggerInfo->MonsterAreas) {
        if (engine::Object* const point = scene.FindTrigger(name)) {
            m_monsterTransforms.emplace_back(point);
        }
    }
    SetTransfornActive(true);
    // A trigger whose conditions all have code 0 starts here, and so does one with Relation And
    // and no conditions, as 0 of 0 are done. Even then the constructor changes just the state;
    // events wait for Update.
    UpdateState();
}

// The first region that is named is the one that counts.
void BaseTrigger::BindRegion() {
    const auto found = std::ranges::find_if(m_conditionList, [](const Condition& condition) {
        return (condition.code == EnterRegion || condition.code == ExitRegion) && !condition.args.empty();
    });
    if (found != m_conditionList.end()) {
        m_RegionTransform = BattleScene::GetInst().FindTrigger(found->Text(0));
        if (m_RegionTransform) {
            m_RegionTransform->GetOrAdd<TriggerBehaviour>().Listen(*this);
        }
    }
}

// Switches the region and the monster points together: on at the beginning and in Reset, off when
// the trigger has ended. Either may be absent.
void BaseTrigger::SetTransfornActive(bool active) {
    if (m_RegionTransform) {
        m_RegionTransform->SetActive(active);
    }
    for (const engine::Ref<engine::Object>& point : m_monsterTransforms) {
        if (point) {
            point->SetActive(active);
        }
    }
}

// --- starting ---

void BaseTrigger::UpdateState() {
    const auto done = std::ranges::count_if(m_conditionList, &Condition::completed);
    // And needs every condition, Or a single one. With another relation nothing starts from here.
    const bool holds = m_triggerInfo->Relation == eTriggerRelation::And  ? done == std::ssize(m_conditionList)
                       : m_triggerInfo->Relation == eTriggerRelation::Or ? done > 0
                                                                         : false;
    if (holds) {
        StartTrigger();
    }
}

void BaseTrigger::StartTrigger() {
    // Conditions can be reported again while a run is waiting or going on. Without this check each
    // report would start it anew.
    if (m_state != eTriggerState::NotStarted) {
        return;
    }
    m_state = eTriggerState::WaitForStart;
    if (m_triggerInfo->Delay > 0) {
        m_pStartTimer.SetTimer(m_triggerInfo->Delay);
    } else {
        // Without a delay the state reaches DoEvent within this call, and the event itself comes
        // with the next Update.
        OnTrigger();
    }
}

void BaseTrigger::OnTrigger() {
    if (m_state == eTriggerState::WaitForStart || m_state == eTriggerState::Loop) {
        m_state = eTriggerState::DoEvent;
    }
}

void BaseTrigger::ForceStartTrigger() {
    m_state = eTriggerState::NotStarted;
    m_triggerNum = m_triggerInfo->Num;
    for (Condition& condition : m_conditionList) {
        // Conditions are completed one by one with a check after each: Or starts at the first, And
        // at the last, and StartTrigger ignores the checks after that. A delay in the row is still
        // waited for.
        condition.completed = true;
        UpdateState();
    }
}

void BaseTrigger::ForceCloseTrigger() {
    // Update does nothing in the state Closed, so no further monsters or effects come. The report
    // to TriggerManager belongs to the state End and is not made on this way.
    m_triggerNum = 0;
    m_state = eTriggerState::Closed;
}

void BaseTrigger::Reset() {
    m_state = eTriggerState::NotStarted;
    m_triggerNum = m_triggerInfo->Num;
    SetTransfornActive(true);
    for (Condition& condition : m_conditionList) {
        condition.completed = false;
    }
}

// --- each frame ---

void BaseTrigger::Update() {
    switch (m_state) {
    case eTriggerState::WaitForStart:
        if (m_pStartTimer.IsExpired(false)) {
            m_pStartTimer.Release();
            OnTrigger();
        }
        break;
    case eTriggerState::Loop:
        if (m_pIntervalTimer.IsExpired(false)) {
            OnTrigger();
        }
        break;
    case eTriggerState::DoEvent:
        // Set before TriggerEvent, because EndRun may replace it with Loop or NotStarted. Set
        // afterwards, it would overwrite that choice.
        m_state = eTriggerState::End; // unless something else follows
        if (!TriggerEvent()) {
            // The run is not over, so TriggerEvent is tried again from WaitDoEvent after a second.
            m_state = eTriggerState::WaitDoEvent;
            m_pEventTimer.SetTimer(1);
        }
        break;
    case eTriggerState::WaitDoEvent:
        // The result is not needed: as long as CreateMonsterOver says no the state stays, and
        // EndRun sets the next one itself.
        if (m_pEventTimer.IsExpired(true)) {
            TriggerEvent();
        }
        break;
    case eTriggerState::End:
        // The report is made once, one Update after the last run, because the state then moves on
        // to Closed.
        TriggerManager::GetInst().TriggerClosed(*this);
        SetTransfornActive(false);
        m_state = eTriggerState::Closed;
        break;
    default:
        break;
    }
}

// --- a run ---

bool BaseTrigger::TriggerEvent() {
    // The list is emptied for each call, and CreateMonsterOver comes before DoOnce, because buffs
    // and camera are meant for the monsters in it.
    m_monsterList.clear();
    const bool over = CreateMonsterOver();
    // Reads the flag and sets it in one step. EndRun clears it, so the effects come once a run
    // even if the monsters take several calls.
    if (!std::exchange(m_bOtherEffectTriggered, true)) {
        DoOnce();
    }
    // EndRun counts a run as done, so it may be reached only when CreateMonsterOver has said yes.
    return over && EndRun();
}

// A look at somebody is one at the boss who has just come.
void BaseTrigger::StartCamera(uint32_t effectID) const {
    const CameraContent* const row = HolderManager::m_CameraHolder.GetStaticInfo(effectID);
    // Effects without a row or of another type go to the camera at once, boss or no boss.
    if (!row || row->CameraType != eCAMERATYPE::CAMERA_TYPE_SPECIAL_DESRIBE) {
        CCamera::GetInst().SetCameraEffect(effectID);
        return;
    }
    constexpr float Coming = 0.3f; // seconds: then his body is there
    const auto boss = std::ranges::find_if(m_monsterList, [](const auto& monster) { return monster->IsBoss(); });
    if (boss != m_monsterList.end()) {
        // The boss may vanish during the wait, so his reference and his model are looked at again.
        // Without a boss in the list nothing is shown.
        BrioCallBackManager::GetInst().AddCallBack(Coming, [boss = *boss, effectID] {
            if (boss && boss->Body().Model()) {
                BattleScene::GetInst().ShowBoss(*boss, effectID);
            }
        });
    }
}

void BaseTrigger::DoOnce() {
    const TriggerContent& row = *m_triggerInfo;
    BattleScene& scene = BattleScene::GetInst();
    for (const int32_t script : row.ScriptIDs) {
        ScriptManager::RequestScript(static_cast<uint32_t>(script), *this);
    }
    if (row.Wave != 0) {
        TriggerManager::GetInst().UpdateWave(row.Wave);
    }
    for (const BaseStringContent& entry : row.BuffList) {
        // An entry has three texts: the second is the buff, and a third of "0" sends it to
        // AddDestroyBuff, anything else to AddBuff. So "1", "205", "0" calls AddDestroyBuff with
        // 205. Entries of another length are skipped.
        if (entry.list.size() != 3) {
            continue;
        }
        const auto buff = static_cast<uint32_t>(engine::ParseInt32(entry.list[1]).value_or(0));
        for (const engine::Ref<CBaseNpc>& monster : m_monsterList) {
            entry.list[2] == "0" ? monster->Buffs().AddDestroyBuff(buff)
                                 : monster->Buffs().AddBuff(buff, nullptr, nullptr, false);
        }
    }
    TriggerManager::GetInst().ActiveTriggers(row.OtherTriggers);
    for (const int32_t effect : row.CameraList) {
        if (!scene.IsGameOver()) {
            StartCamera(static_cast<uint32_t>(effect));
        }
    }
    if (engine::Object* const portal = scene.FindTrigger(row.PortalName)) {
        Swoop(*portal);
    }
    // Names and types belong together by their place, so with unequal lengths none is switched.
    // Scripts, buffs, cameras and the portal have had their turn by then.
    if (row.ActiveDynamicType.size() != row.DynamicNames.size()) {
        MyLog::LogError(engine::Concat("Trigger:", row.Key, " ActiveDynamicTypes.Count != dynamicNames.Count"));
        return;
    }
    constexpr uint8_t On = 1;
    constexpr uint8_t Off = 2;
    for (size_t i = 0; i < row.DynamicNames.size(); ++i) {
        // Another value than these two leaves the object as it is.
        if (row.ActiveDynamicType[i] == On || row.ActiveDynamicType[i] == Off) {
            scene.ActiveDynamic(row.DynamicNames[i], row.ActiveDynamicType[i] == On);
        }
    }
    if (std::ranges::find(row.ActiveDynamicType, On) != row.ActiveDynamicType.end()) {
        scene.GatherCompanions();
    }
}

// False: it never is, and more monsters come every second.
bool BaseTrigger::EndRun() {
    constexpr int32_t Endless = -1;
    // With Num -1 the counter stays at -1, because it is counted down only above 0, and the runs
    // go on without end.
    if (m_triggerNum <= 0 && m_triggerInfo->Num != Endless) {
        return false;
    }
    m_bOtherEffectTriggered = false;
    m_createMonsterIndex = 0;
    // With Num 2 the first run leaves 1 and goes on, the second leaves 0 and ends the trigger.
    if (m_triggerNum > 0 && --m_triggerNum == 0) {
        m_state = eTriggerState::End;
        return true;
    }
    // Must come before the choice of a loop: a trigger that waits for somebody to enter goes back
    // to NotStarted, and no interval may start it instead.
    AskForEntryAgain();
    const bool loops = m_triggerInfo->Interval != 0 || m_triggerInfo->Num == Endless;
    if (loops && m_state != eTriggerState::NotStarted) {
        m_pIntervalTimer.SetTimer(m_triggerInfo->Interval);
        m_state = eTriggerState::Loop;
    }
    return true;
}

void BaseTrigger::AskForEntryAgain() {
    for (Condition& condition : m_conditionList) {
        // Other conditions stay completed, so with And a new entry is enough to start the next
        // run.
        if (condition.code == EnterRegion) {
            condition.completed = false;
            m_state = eTriggerState::NotStarted;
        }
    }
}

// Takes the hero through a portal behind a dark screen. The cover closes in 0.5 seconds, then he
// is moved, the screen stays dark for another 0.5 and clears in 0.5, so the windows are back after
// about 1.5 seconds.
void BaseTrigger::Swoop(engine::Object& portal) const {
    constexpr int32_t Whirl = 3025; // AudioContent
    CMusicManager::GetInst().CreateUISound(Whirl);
    constexpr float Fade = 0.5f;
    constexpr float Wait = 0.5f;
    static engine::Ref<engine::Object> last;
    if (!last) { // else the screens are closed already, and come back as they were
        UIManager::GetInst().CloseAllWnd(false);
    }
    const engine::Ref<engine::Object> cover = WeatherCommon::CreateCameraFadeObject(engine::Mesh::Quad());
    last = cover;
    // Holds the hero until arrive takes it back. Both calls must name the same reason and the same
    // holder, which is why this is carried along as who.
    Avatar::GetInst().Holds().Give(HeldBy::Gate, this);
    // The place is copied now, so the portal object is not needed when the hero arrives.
    const auto arrive = [cover, who = this, place = portal.GetTransform().Position()] {
        Avatar& hero = Avatar::GetInst();
        hero.Holds().TakeBack(HeldBy::Gate, who);
        BreakFree(hero);
        hero.Moving().SetPosition(place, true);
        hero.Aim().SetCurrTarget(nullptr); // who stays behind
        if (Pet* const pet = hero.MyPet()) {
            pet->Moving().SetPosition(place);
        }
        BattleScene::GetInst().GatherCompanions();
        BrioCallBackManager::GetInst().AddCallBack(Wait, [cover] {
            WeatherCommon::AlphaFadeTo(cover.Get(), Fade, 0, false, [cover] {
                if (cover) {
                    cover->Destroy();
                }
                if (!BattleScene::GetInst().IsGameOver()) { // else the defeat is told meanwhile
                    UIManager::GetInst().OpenCurrentWnd();
                }
            });
        });
    };
    WeatherCommon::AlphaFadeTo(cover.Get(), Fade, 1, false, [] {});
    BrioCallBackManager::GetInst().AddCallBack(Fade, arrive); // whoever pauses now stands where he stood until then
}

// --- conditions ---

template <class Test>
void BaseTrigger::Check(int32_t code, const Test& test) {
    for (Condition& condition : m_conditionList) {
        // The state is asked anew for each condition, because UpdateState may have started the
        // trigger in the meantime. The test gives the new value outright, so a condition that
        // should last must return its old completion as well.
        if (m_state == eTriggerState::NotStarted && condition.code == code) {
            condition.completed = test(condition);
            UpdateState();
        }
    }
}

void BaseTrigger::TriggerEnter(const engine::Object& object) {
    Check(EnterRegion, [&](const Condition& condition) {
        // Once entered, the condition stays met after the visitor has left. Name and tag must both
        // fit, and the name is that of the one region which BindRegion chose.
        return condition.completed ||
               (condition.Text(0) == m_RegionTransform->Name() && condition.Text(1) == object.Tag());
    });
}

void BaseTrigger::TriggerExit(const engine::Object& object) {
    Check(ExitRegion, [&](const Condition& condition) {
        return condition.completed ||
               (condition.Text(0) == m_RegionTransform->Name() && condition.Text(1) == object.Tag());
    });
}

void BaseTrigger::UpdateBattleTime(float seconds) {
    Check(CountDown, [&](const Condition& condition) {
        // A countdown of 30 is met by the first report of 30 seconds or more.
        return condition.completed || static_cast<float>(condition.Number(0)) <= seconds;
    });
}

void BaseTrigger::UpdateMonsterNum(int32_t count) {
    // This one can lapse: with a limit of 2, a count of 2 completes it and a later count of 5
    // undoes it, if the trigger has not started by then.
    Check(LeftMonster, [&](const Condition& condition) { return count <= condition.Number(0); });
}

void BaseTrigger::AvatarDead() {
    // The constant needs its full name here, because inside the class AvatarDead means this
    // method. The same goes for NpcDead and NpcHPLessThan.
    Check(eTriggerCondition::AvatarDead, [](const Condition&) { return true; });
}

void BaseTrigger::NpcDead(uint32_t npcType) {
    Check(eTriggerCondition::NpcDead,
          [&](const Condition& condition) { return condition.completed || condition.Number(0) == npcType; });
}

void BaseTrigger::TriggerClosed(int32_t triggerID) {
    Check(AppointClosed,
          [&](const Condition& condition) { return condition.completed || condition.Number(0) == triggerID; });
    Check(AllTriggerClosed, [](const Condition& condition) {
        const auto isClosed = [](int32_t id) {
            const BaseTrigger* const trigger = TriggerManager::GetInst().GetTrigger(id);
            // A trigger that the manager does not know counts as closed.
            return !trigger || !trigger->IsOpen();
        };
        const auto id = static_cast<int32_t>(condition.Number(0));
        const TriggerContent* const row = HolderManager::m_TriggerHolder.GetStaticInfo(id);
        // Asks for the named trigger and the ones that its row activates. An id without a row does
        // not complete the condition.
        return condition.completed || (row && isClosed(id) && std::ranges::all_of(row->OtherTriggers, isClosed));
    });
}

void BaseTrigger::NpcHPLessThan(uint32_t npcType, int64_t& hp) {
    Check(eTriggerCondition::NpcHPLessThan, [&](const Condition& condition) {
        const bool met = !condition.completed && condition.Number(0) == npcType && hp <= condition.Number(1);
        // The blow that first meets the condition leaves him at least 1 point: with a limit of
        // 500, -20 becomes 1 while 300 stays 300. Once the condition is completed, hp passes
        // through unchanged and the next blow can kill.
        hp = met ? std::max<int64_t>(hp, 1) : hp;
        return condition.completed || met;
    });
}

void BaseTrigger::AvatarHPLessThan(int64_t tenThousandths) {
    // The argument is a share in ten thousandths, so 3000 is met at 30 percent of his life or
    // less.
    Check(AvatarHPLessThen,
          [&](const Condition& condition) { return condition.completed || tenThousandths <= condition.Number(0); });
}

} // namespace game
