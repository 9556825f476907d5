// The stage of a battle: it loads the place, owns everybody who fights there, gives each his turn every frame, and
// knows when the fight is won or lost.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/SkillRecords.hpp"
#include "game/core/Singleton.hpp"
#include "game/places/CBaseScene.hpp"
#include "game/tables/StageEnums.hpp"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game {

class Avatar;
class Mercenary;
class Monster;
class Pet;
struct MercenaryData;

// What a monster is born with beside its row.
struct MonsterBirth {
    uint32_t npcType = 0;
    eNpcGroup group = eNpcGroup::Evil;
    int32_t level = 1;
    engine::Vector3 position{0};
    engine::Quaternion rotation = engine::NoRotation;
    std::string bornArea;
    CBaseNpc* summoner = nullptr;
    SkillupInfoPtr skillupInfo; // of the skill that called it
    std::string tag = "Untagged";
    std::vector<int32_t> extraAI;
    std::map<int32_t, int32_t> extraSkills; // SkillUpContent and level
};

class BattleScene : public CBaseScene, public SingletonObject<BattleScene> {
public:
    // --- its life ---

    void Init(uint32_t uiSceneID) override; // SceneContent
    void Reuse() override;
    void LoadSceneCompleted(engine::Object* root) override;
    void Update() override; // once a frame: triggers, actors, then who leaves and who comes
    void Release() override;

    // --- who comes and goes; new ones are registered with the next update ---

    Avatar* CreateAvatar(); // nullptr without the point "born"
    void CreateGhost(float factor, float seconds, eNpcGroup group, engine::Vector3 position,
                     engine::Quaternion rotation);
    Monster* CreateMonster(const MonsterBirth& birth); // nullptr without such a row
    Mercenary* CreateMercenary(const engine::Ref<MercenaryData>& data, CBaseNpc& summoner);
    Pet* CreateGameStoryPet(uint32_t petID, engine::Vector3 position); // nullptr without such a row (PetContent)
    uint32_t GetEmptyIndex() { return ++m_nIndex; }
    void AddNpc(std::unique_ptr<CBaseNpc> npc); // that was made elsewhere
    void RemoveNpc(uint32_t index);             // released with the next update

    // --- who is there ---

    CBaseNpc* GetNpc(uint32_t index) const; // those that wait and those of stories as well
    CBaseNpc* GetNpcTrans(uint32_t npcType) const;
    std::vector<CBaseNpc*> GetNpcsByID(uint32_t npcType) const;
    std::vector<CBaseNpc*> GetNpcs() const; // a copy of the registry, in its order
    Mercenary* GetMercenary() const;
    int32_t GetMonsterNum() const; // enemies that live
    void UpdateMonsterNum();
    void PlayMusic() const; // a boss's while one of them lives, else that of the place

    std::vector<CBaseNpc*> GetSouLinkNpcs() const; // who share their damage

    // --- looking around (stage/BattleSceneSearch.cpp) ---

    CBaseNpc* GetNearestNpc(CBaseNpc& source, eCheckNpcType side, float radius, float degrees, bool hiddenToo = false,
                            bool invincibleToo = false, const std::string& tag = {}) const;
    struct Footprint {
        float radius = 0;
        bool ignoreNpcs = false;
        const CBaseNpc* except = nullptr; // normally who shall stand there
        float step = 1;
        bool recountHeight = false;
    };
    engine::Vector3 SummonPosition(engine::Vector3 wanted, const Footprint& footprint) const; // the nearest free place
    void GroupAttack(CBaseNpc& leader, CBaseNpc& target, float radius);
    void LoseTarget(CBaseNpc& dead, bool removeNpc);
    void ResurrectNpc(CBaseNpc& npc);
    void GatherCompanions() const; // those whom a barrier has cut off from the hero come to his side

    // --- standing still, also those who come meanwhile; each who asks for it ends only his own ---

    void Pause(bool pause, const void* who);                        // a screen lies over the fight: everything waits
    void PauseAllNpc(bool pause, const void* who);                  // all look at something: who leads them waits
    void StopAllNpcSimpleMove(bool stop, const void* who);          // they do all but leave their place
    const std::vector<GivenHold>& Holds() const { return m_holds; } // of everybody
    bool HidesNpc() const { return m_hideNpc; }
    void HideNpcExceptBoss(bool hide);
    void ShowBoss(CBaseNpc& boss, uint32_t cameraEffect); // a look at him alone, then the fight goes on
    bool ChangeBattleSpeed = false;                       // at double speed

    // --- won and lost (stage/BattleSceneEnd.cpp) ---

    void UpdateWinProcess(int32_t condition, const std::string& arg);  // eBattleWinCondition
    void UpdateLoseProcess(int32_t condition, const std::string& arg); // eBattleLoseCondition
    void GameOver(bool over, bool success);                            // not over: it goes on
    bool IsGameOver() const { return m_bGameOver; }
    bool IsBattleWin() const { return m_bBattleWin; } // once at least
    int32_t LostBy() const { return m_lostBy; }       // eBattleLoseCondition of the last defeat
    bool MayGoOn() const;                             // whoever rises now is not beaten at once
    void SetBootyShow(bool shown) { m_bBootyShow = shown; }
    void GiveLoot() const; // that is on its way; he leaves the battle or closes the game

    // --- what kinds of battle have besides (stage/BattleSceneKinds.cpp) ---

    int32_t BattleType = eBattleType::None;
    bool IsForbidSummon() const;

    // Somebody who is escorted.
    Monster* CreateProtectNpc();
    bool HasLostProtectNpc() const;  // false in battles without one
    double ProtectNpcHealth() const; // the part that he has left
    void LetPassProtectNpc() const;  // he stands in the way of nobody on his side

    // The floors of the endless tower.
    void InitForver();
    const std::vector<int32_t>& ForverMonsterList() const { return m_forverMonsterList; }
    const std::vector<int32_t>& ForverSkillList() const { return m_forverSkillList; }
    uint32_t ForverBossID = 0;
    uint32_t ForverBuffID = 0;

private:
    // Who was discarded goes, the hero stays.
    struct Discard {
        void operator()(CBaseNpc* npc) const { npc->Discard(); }
    };
    using NpcPtr = std::unique_ptr<CBaseNpc, Discard>;

    // Everybody, also who waits and who belongs to a story.
    template <class Function>
    void ForEachNpc(const Function& function) const;
    void HoldAll(bool held, const Hold& hold, const void* who);
    void ReleaseLeaving();
    void RegisterComing();

    void Win();
    void GrantWin();
    void ShowKilledBoss(CBaseNpc& boss);
    void Lose();
    void BootyShow();
    bool LoseConditionMet(int32_t condition, int32_t limit, const std::string& arg) const;

    engine::OrderedMap<uint32_t, NpcPtr> m_npcDict;
    engine::OrderedMap<uint32_t, NpcPtr> m_gameStoryNpc;
    std::vector<NpcPtr> m_npcAddList;
    std::vector<uint32_t> m_npcDeleteList;
    uint32_t m_nIndex = 0;

    std::vector<GivenHold> m_holds;
    bool m_hideNpc = false;        // all but bosses
    bool m_wantsNoSummons = false; // the player, when this battle began
    bool m_bGameOver = false;
    bool m_bSuccess = false;
    bool m_bBattleWin = false;
    bool m_isWinGranted = false;
    int32_t m_lostBy = 0;
    bool m_bBootyShow = false;
    engine::Ref<CBaseNpc> m_protectNpc;
    std::vector<int32_t> m_forverMonsterList;
    std::vector<int32_t> m_forverSkillList;
};

} // namespace game
