// A creature of the monster table: the enemies of a stage, what skills summon, people in stories, who is escorted.
//
// An ordinary enemy may turn out to be an elite, a leader or a rare one. These and bosses have an outline, and fade in
// and out.
#pragma once

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/skills/SkillRecords.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

struct MonsterContent;

class Monster final : public CBaseNpc {
public:
    // --- before Init ---

    void SetSummonerNpc(CBaseNpc* summoner, SummonerType type);
    SkillupInfoPtr AllySkillupInfo;     // of the skill that called it
    std::string BornArea;               // a region of the stage
    std::vector<float> AttrInheritList; // shares of the summoner's health, attack and defence that it takes over

    bool Init(const NpcBirth& birth) override; // false without its row

    // --- what it is ---

    const MonsterContent& Row() const { return *m_pMonsterLoader; }
    CBaseNpc* SummonerNpc() const { return m_pSummoner.Get(); }
    bool IsLeaderMonster() const { return m_rank == Rank::Leader; }
    bool IsEliteMonster() const { return m_rank == Rank::Elite; }
    bool IsRareMonster() const { return m_rank == Rank::Rare; }
    int32_t GetPhyle() const { return m_currPhyple; } // ePhyleType
    void ForceChangePhyple(int32_t race);
    bool MoveBehaviour() const;
    uint32_t GetBirthActID() const;
    bool JudgeGuide() const; // an arrow may show where it is

    void AddProtectAttr(int32_t attribute, int32_t amount); // of who is escorted
    void SetAttrInherit();

    eNpcSortType GetNpcSortType() const override;
    std::vector<float> GetAniMoveSpeed() const override;
    float GetMaxMoveSpeed() const override { return 10; }
    bool IsKill() const override;
    bool IsHitDown() const override;
    bool IsBeatFly() const override;
    uint32_t GetDeadActID() const override;
    std::string GetName() const override;

    // --- its life ---

    void InitCharacterCard(int32_t level) override;
    void LoadAI() override;
    uint32_t PlayBirthAction(uint32_t actionID) override;
    void Update() override;
    void HpAdded() override;
    void HasDied(bool bNatural) override;
    void PayLoot(); // a moment after its death, or before the battle is left; once
    void Shapeshift_after(uint32_t uiNpcType, engine::Vector3 position, engine::Quaternion rotation) override;
    eNpcBehaviour CheckNpcBehaviour() override;

    void SimpleMove(engine::Vector3 direction, float speed) override;

    // --- its looks ---

    void WasStruck(CBaseNpc& attacker, const SkillContent* skill) override;
    void PlayBehitSound() override;
    bool Fades() const override; // and flashes

protected:
    void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) override;
    void LoadNpcCompleted(engine::Object& object) override;
    void BuildAnimator() override;

private:
    enum class Rank { Ordinary, Leader, Elite, Rare };
    Rank RollRank(const NpcBirth& birth) const;
    struct Kind;
    const Kind& GetKind() const;
    CBaseNpc* Owner() const; // who stands behind its summoner
    void InheritSkills(const CBaseNpc& owner);
    bool IsInBemused(); // once, a moment after it has come

    bool HasSpecialLook() const { return GetNpcSortType() != eNpcSortType::NormalMonster; }
    void ApplyLook();
    void MonsterBeHitChangeColor(); // one frame of a flash

    // What its death brings (loot/MonsterRewards.cpp).
    void TellProgress(bool bNatural) const;
    void CheckDropItem();
    void GiveExp(float factor) const;
    void DropGold(int32_t piles) const;

    const MonsterContent* m_pMonsterLoader = nullptr;
    Rank m_rank = Rank::Ordinary;
    int32_t m_currPhyple = 0;
    engine::Ref<CBaseNpc> m_pSummoner;
    SummonerType m_eSummonerType = SummonerType::None;
    bool m_owesLoot = false;
    FightTimer m_bemusedTimer;
    float m_hitColor = 0; // of a flash that fades
};

} // namespace game
