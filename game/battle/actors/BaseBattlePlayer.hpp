// What the hero and his ghosts share: the row of a hero, and the powers of what he wears.
#pragma once

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/effects/relics/ReliceLoad.hpp"

namespace game {

class Dragonshard;
class Pet;
class stCharacterCard;
struct EquipSpecialContent;
struct PlayerContent;

class BaseBattlePlayer : public CBaseNpc {
public:
    BaseBattlePlayer();
    ~BaseBattlePlayer() override;
    bool Init(const NpcBirth& birth) override; // false without its row

    const PlayerContent* Row() const { return m_pPlayerLoader; }
    int32_t JobType() const; // eJobType
    void UpdateOriginCard(const stCharacterCard& card);

    engine::Vector3 NextPosition{0}; // where it runs when its action is over; zero: nowhere
    void CheckRotateOrRun(engine::Vector3 destination, bool turn, bool usePath);

    Pet* MyPet() const { return m_myPet.Get(); }
    void BindPet(Pet& pet); // it goes along from now on

    // Skills of what the hero wears and of complete suits, as they are now (skills/HeroEquipSkills.cpp).
    void UpdateEquipExtraSkill();
    const std::vector<engine::Ref<Dragonshard>>& DragonshardList() const { return m_DragonshardList; }

    eNpcSortType GetNpcSortType() const override { return eNpcSortType::None; }
    std::vector<float> GetAniMoveSpeed() const override;
    float GetMaxMoveSpeed() const override;
    bool IsKill() const override { return true; }
    bool IsHitDown() const override { return true; }
    bool IsBeatFly() const override { return true; }
    uint32_t GetDeadActID() const override;
    std::string GetName() const override;

    void InitCharacterCard(int32_t level) override;
    void Resurrect(bool direct) override;
    void Release(eObjectDestroyType type) override;
    void SimpleMove(engine::Vector3 direction, float speed) override;
    void PlayBehitSound() override;
    void HasStruck() override;
    void WasStruck(CBaseNpc& attacker, const SkillContent* skill) override;

protected:
    void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) override;
    void LoadNpcCompleted(engine::Object& object) override;
    void BuildAnimator() override;
    void TakeStageBuff(); // what the stage does to whoever plays it
    void AddShard(const struct ExtraSkillContent& row);
    void RemoveShards();

    std::vector<int32_t> m_extraSkill2List; // SkillUpContent, of worn things and suits
    std::vector<engine::Ref<Dragonshard>> m_DragonshardList;

private:
    void TriggerShards(int32_t moment) const; // eTriggerType
    void ResetEquipUnactiveSkill(const EquipSpecialContent& special, std::vector<int32_t>& granted, int32_t level);

    const PlayerContent* m_pPlayerLoader = nullptr;
    engine::Ref<Pet> m_myPet;
    ReliceLoad m_reliceLoad;
};

} // namespace game
