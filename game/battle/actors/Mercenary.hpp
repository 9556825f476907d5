// The hired companion that fights beside the hero.
#pragma once

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/save/HeroRecords.hpp"

namespace game {

struct MercenaryContent;
struct MonsterModelContent;

// Its numbers come from its MercenaryData, its row and its summoner, not from the level that
// InitCharacterCard is given. Init must have returned true before a method that reads the rows is
// called.
class Mercenary final : public CBaseNpc {
public:
    Mercenary(engine::Ref<MercenaryData> data, CBaseNpc& summoner);
    bool Init(const NpcBirth& birth) override; // false without its row

    CBaseNpc* SummonerNpc() const { return m_pSummoner.Get(); }
    const engine::Ref<MercenaryData>& MyMercenaryData() const { return m_pMercenaryData; }
    // Drops the passives it has and collects them anew, so it can be called repeatedly.
    void UpdateMercenaryCard(); // it, or the hero, has changed
    // Fills up the health of a living mercenary; a dead one stays dead.
    void UpdateLevel();         // it has grown in the middle of the battle

    eNpcSortType GetNpcSortType() const override { return eNpcSortType::Mercenary; }
    std::vector<float> GetAniMoveSpeed() const override;
    float GetMaxMoveSpeed() const override { return 100; }
    bool IsKill() const override { return true; }
    std::string GetName() const override;

    void InitCharacterCard(int32_t level) override;
    void LoadAI() override;
    void RrefeshHPComponent() override;
    void Resurrect(bool direct) override;
    void HasDied(bool natural) override;
    void SimpleMove(engine::Vector3 direction, float speed) override;

protected:
    void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) override;
    void LoadNpcCompleted(engine::Object& object) override;
    void BuildAnimator() override;

private:
    engine::Ref<MercenaryData> m_pMercenaryData;
    // Set from a reference, yet tested for null wherever Mercenary.cpp uses it.
    engine::Ref<CBaseNpc> m_pSummoner;
    // Both rows are looked up in the tables of HolderManager and not freed here; they are null
    // until Init finds them.
    const MercenaryContent* m_mercenaryContent = nullptr;
    const MonsterModelContent* m_monsterModelContent = nullptr;
};

} // namespace game
