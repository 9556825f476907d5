// Whoever fights in a battle: the hero, his ghost, monsters, mercenaries, pets, and what skills leave behind to fight
// on. This is an actor's life. What else belongs to it stands in its parts (ActorParts), which everybody asks directly.
// Kinds of actors derive from it, and answer what the parts leave to them.
//
// A battle's scene owns its actors. Hold others by Ref: they go while you look away.
#pragma once

#include "game/battle/actors/ActorParts.hpp"
#include "game/battle/actors/NpcBirth.hpp"
#include "game/battle/skills/Commands.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/EffectTarget.hpp"

#include <functional>

namespace engine {
class Object;
}

namespace game {

class CBaseState;
class CStateManager;
class NpcAI;
enum class eObjectDestroyType;
struct SkillContent;

class CBaseNpc : public EffectTarget, public ActorParts {
public:
    CBaseNpc();
    ~CBaseNpc() override;
    CBaseNpc(const CBaseNpc&) = delete;
    virtual void Discard() { delete this; } // called by the scene after Release; the hero lives on

    // --- who it is ---

    uint32_t Index() const { return m_uiIndex; }
    uint32_t NpcType() const { return m_uiNpcType; }
    eNpcSort NpcSort() const { return m_npcSort; }
    eNpcGroup NpcGroup() const { return m_npcGroup; }
    int32_t Level() const { return m_wLevel; }
    const std::string& NpcTag() const { return m_sTag; }
    BattleScene* CurrBattleScene() const { return m_pBattleScene; }
    bool IsBoss() const { return GetNpcSortType() == eNpcSortType::ChapterBoss; }
    NpcAI* AI() const { return m_pAI.get(); } // in a battle

    // --- its life ---

    virtual bool Init(const NpcBirth& birth); // false without its row
    bool InBattle() const { return m_stateMgr != nullptr; }
    bool LoadComplete() const { return m_bLoadComplete; } // it has its body, and can be met
    virtual void Update();                                // once a frame
    void NpcDead(bool bNatural, CBaseNpc* attacker);      // once a life
    bool IsDead() const override;
    bool IsNaturalDeath() const { return m_bNaturalDeath; } // it lost its health, and was not taken away
    bool SelfDestruction = false;                           // killed by its own skill: no dying action
    virtual void Resurrect(bool direct);
    // Into another row of its table: lets the old body go, and takes the new one.
    void Shapeshift_before();
    virtual void Shapeshift_after(uint32_t uiNpcType, engine::Vector3 position, engine::Quaternion rotation);
    void RemoveNpc();                              // others forget it; the scene releases it with its next update
    virtual void Release(eObjectDestroyType type); // body and weapons go back to their pools

    // --- what it does (actors/CBaseNpcActs.cpp) ---

    eCommandReply Command(const CommandArg& arg);
    virtual eNpcBehaviour CheckNpcBehaviour(); // decides by itself, and carries it out as far as it commands the actor
    bool Trusteeship() const { return m_bTrusteeship; } // led by its AI
    void SetTrusteeship(bool trusteeship);

    void EnterState(eActionState state, bool force = false);
    void LeaveState(eActionState state);
    eActionState GetCurrActState() const;
    CBaseState* GetCurrState() const;
    CBaseState* GetState(eActionState state) const;
    // Told after every entry, also when it was refused, and with the attacker when it is hit.
    std::function<void(CBaseNpc& npc, eActionState state)> NpcEnterStateEvent;

    // Asking counts its action's time: that goes on only in frames that ask, and of those who ask in one frame only the
    // first hears that it is over.
    bool NotInAction();
    void SetActionTimer(float seconds); // busy for so long; 0 is ignored
    void ReleaseActionTimer() { m_ActionTimer.Release(); }
    bool CanActManully() const; // the player may begin something now

    std::vector<uint32_t> AllyList;                        // monsters that it has summoned and that live
    CBaseNpc* GrabNpc() const { return m_pGrabNpc.Get(); } // whom it holds
    void SetGrabNpc(CBaseNpc* npc) { m_pGrabNpc = npc; }
    int32_t DropObjectScriptNum = 0; // what scripts have found at it

    // --- what its kind says ---

    virtual eNpcSortType GetNpcSortType() const = 0;
    virtual std::string GetName() const = 0;
    virtual std::vector<float> GetAniMoveSpeed() const = 0; // at which its run and walk clips do not slide
    virtual float GetMaxMoveSpeed() const = 0;
    virtual bool IsKill() const = 0;                    // it can die
    virtual uint32_t GetDeadActID() const { return 0; } // ActionContent
    virtual bool IsHitDown() const { return false; }    // blows throw it to the ground
    virtual bool IsBeatFly() const { return false; }    // or into the air
    virtual bool IsCanStun() const { return true; }
    virtual bool Fades() const { return true; }                // it appears and vanishes slowly
    virtual CBaseNpc* ActsFor() { return this; }               // whose skill it acts out; he may have gone
    virtual const CBaseNpc& ImmuneAs() const { return *this; } // whose passive skills guard it
    virtual uint32_t PlayBirthAction(uint32_t /*actionID*/) { return 0; }
    virtual void SimpleMove(engine::Vector3 /*direction*/, float /*speed*/) {} // one step
    virtual void PlayBehitSound() {}

    // --- what its parts tell it ---

    virtual void RrefeshHPComponent(); // its health is another
    virtual void HpAdded() {}          // or taken, or refused
    virtual void MpChanged() {}
    virtual void HasStruck() {} // somebody, by itself
    virtual void WasStruck(CBaseNpc& /*attacker*/, const SkillContent* /*skill*/) {}
    virtual void BuildAnimator(); // its clips have come

    engine::Ref<engine::Material> ChangeToMaterial(const engine::Ref<engine::Material>& material) override;
    engine::Ref<engine::Material> ChangeToShader(const engine::Ref<engine::Shader>& shader) override;
    void RestoreChangeMaterialParticleMaterial() override;

protected:
    // Steps of a birth, in this order; each kind calls its base.
    virtual void InitCharacterCard(int32_t /*level*/) {}
    virtual void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) = 0; // asks for its model
    virtual void LoadNpcCompleted(engine::Object& object);
    virtual void LoadAI() {}

    virtual void HasDied(bool /*bNatural*/) {}

private:
    void InitNpc(uint32_t npcType, engine::Vector3 position, engine::Quaternion rotation);
    void DropManagers();

    BattleScene* m_pBattleScene = nullptr;
    uint32_t m_uiIndex = 0;
    uint32_t m_uiNpcType = 0;
    eNpcSort m_npcSort = eNpcSort::None;
    eNpcGroup m_npcGroup = eNpcGroup::Justice;
    int32_t m_wLevel = 1;
    std::string m_sTag;
    bool m_bLoadComplete = false;
    bool m_bTrusteeship = false;
    bool m_bDied = false; // since its birth or resurrection
    bool m_bNaturalDeath = false;
    FightTimer m_secondTimer;
    TimerEx m_ActionTimer;
    engine::Ref<CBaseNpc> m_pGrabNpc;
    std::unique_ptr<CStateManager> m_stateMgr; // only in a battle, as the next
    std::unique_ptr<NpcAI> m_pAI;
};

} // namespace game
