// The hero's small companion: it strolls around him, keeps up with him, and helps now and then when he strikes, is
// struck or rolls. Nobody can hurt it.
#pragma once

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/thinking/CSimpleFSM.hpp"
#include "game/tables/CharacterTables.hpp"

namespace game {

class BaseBattlePlayer;

enum class ePetState { Wander = 1, Follow = 2, Skill = 3, Blink = 4 };
enum class ePetEvent {
    LEAVE_WANDER_CIRCLE = 1,
    ENTER_WANDER_CIRCLE = 2,
    USE_SKILL = 3,
    USE_SKILL_DONE = 4,
    LEAVE_EDGE = 5, // its master is too far to run after him
    BLINK_DONE = 6,
};

class Pet final : public CBaseNpc {
public:
    Pet();
    bool Init(const NpcBirth& birth) override; // false without its row

    void SetMyMaster(BaseBattlePlayer& master);

    eNpcSortType GetNpcSortType() const override { return eNpcSortType::Pet; }
    std::vector<float> GetAniMoveSpeed() const override { return m_model->AniMoveSpeed; }
    float GetMaxMoveSpeed() const override { return m_model->MaxMoveSpeed; }
    bool IsDead() const override { return false; }
    bool IsKill() const override { return false; }
    bool IsCanStun() const override { return false; }
    std::string GetName() const override;

    void InitCharacterCard(int32_t level) override;
    void Update() override;
    void Release(eObjectDestroyType type) override;
    void SimpleMove(engine::Vector3 direction, float speed) override;

protected:
    void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) override;
    void LoadNpcCompleted(engine::Object& object) override;

private:
    void SetUpFSM();
    void OnMasterEnterState(eActionState state);
    engine::Vector3 FromMaster() const; // over the ground
    void Go(eActionState state);
    void TurnTo(engine::Vector3 direction, float seconds);
    void Wander();
    void Follow();
    void UseSkill();
    void Blink();
    void Steer();

    const PetContent* m_pPetLoader = nullptr;
    const PetModelContent* m_model = nullptr;
    engine::Ref<BaseBattlePlayer> m_masterNpc;
    CSimpleFSM<ePetState, ePetEvent> m_petFSM;

    // It turns from one direction to another for some time, and goes where it looks.
    engine::Vector3 m_originFaceDirection = engine::Forward;
    engine::Vector3 m_targetFaceDirection = engine::Forward;
    float m_timeToCount = 1;
    float m_timeCountDown = 0;
    float m_currentHeight = 0;
};

} // namespace game
