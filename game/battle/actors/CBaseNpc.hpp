// Whoever fights in a battle: the hero, his ghost, monsters, mercenaries, pets, and what skills leave behind to fight
// on. Everybody else meets an actor through this class; kinds of actors derive from it. Its rules stand in one source
// file each, in the room that its heading here names.
//
// A battle's scene owns its actors. Hold others by Ref: they go while you look away.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/battle/BattleEnums.hpp"
#include "game/battle/body/CAnimator.hpp"
#include "game/battle/buffs/CAura.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/Areas.hpp"
#include "game/battle/skills/Commands.hpp"
#include "game/battle/skills/SkillRecords.hpp"
#include "game/battle/states/CStateManager.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/EffectTarget.hpp"
#include "game/tables/Columns.hpp"

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Animator;
class CharacterController;
class NavigationAgent;
class Transform;
} // namespace engine

namespace game {

class ActorHealth;
class ActorHolds;
class ActorLooks;
class ActorMoving;
class ActorNumbers;
class ActorPassives;
class ActorSight;
class ActorSigns;
class ActorWeapons;
class BattleScene;
class CRagdoll;
struct ActionContent;
struct CParticleHitInfo;
struct ParticleContent;
struct ScriptContent;

// How an actor enters a battle.
struct NpcBirth {
    BattleScene* scene = nullptr;
    uint32_t index = 0;   // unique in the battle; its model is named so
    uint32_t npcType = 0; // row of its kind's table
    eNpcGroup group = eNpcGroup::Evil;
    int32_t level = 1; // below 1 counts as 1
    eNpcSort sort = eNpcSort::None;
    std::string tag;
    engine::Vector3 position{0};
    engine::Quaternion rotation = engine::NoRotation;
    std::vector<int32_t> extraAI;            // ExtraAIContent
    std::map<int32_t, int32_t> extraPassive; // SkillUpContent and level
};

class CBaseNpc : public EffectTarget {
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
    BattleScene* CurrBattleScene() const { return m_pBattleScene; }
    bool IsBoss() const { return GetNpcSortType() == eNpcSortType::ChapterBoss; }

    // What its kind's table says.
    virtual eNpcSortType GetNpcSortType() const = 0;
    virtual std::vector<float> GetAniMoveSpeed() const = 0; // at which its run and walk clips do not slide
    virtual float GetMaxMoveSpeed() const = 0;
    virtual bool IsKill() const = 0; // it can die
    virtual bool IsHitDown() const = 0;
    virtual bool IsBeatFly() const = 0;
    virtual uint32_t GetDeadActID() const = 0; // ActionContent
    virtual std::string GetName() const = 0;

    // --- life (actors/CBaseNpcLife.cpp) ---

    virtual bool Init(const NpcBirth& birth); // false without its row
    virtual uint32_t PlayBirthAction(uint32_t /*actionID*/) { return 0; }
    bool LoadComplete() const { return m_bLoadComplete; } // it has its body

    virtual void Update();                                                             // once a frame
    virtual void NpcDead(bool bNatural, CBaseNpc* attacker, bool fromMessage = false); // once a life
    virtual void Resurrect(bool direct);
    void RemoveNpc();                                   // others forget it; the scene releases it with its next update
    virtual void Release(eObjectDestroyType type);      // body and weapons go back to their pools
    virtual void Shapeshift_before(uint32_t uiNpcType); // into another row of its table: lets the old body go…
    virtual void Shapeshift_after(uint32_t uiNpcType, engine::Vector3 position, engine::Quaternion rotation); // …takes
                                                                                                              // the new
    bool IsDead() const override;
    bool IsNaturalDeath() const { return m_bNaturalDeath; } // it lost its health, and was not taken away
    bool SelfDestruction = false;                           // killed by its own skill: no dying action

    std::vector<uint32_t>& AllyList() { return m_allyList; } // monsters that it has summoned and that live
    void ChildDead(uint32_t index);                          // one of them is gone
    void DelayRemoveNpc(CBaseNpc& summoned);                 // its time is over

    // Told after every entry, also when it was refused, and with the attacker when it is hit.
    std::function<void(CBaseNpc& npc, eActionState state)> NpcEnterStateEvent;

    // --- what it does (states/) ---

    void EnterState(eActionState state, bool force = false);
    void LeaveState(eActionState state);
    eActionState GetCurrActState() const;
    CBaseState* GetCurrState() const;
    CBaseState* GetState(eActionState state) const;
    bool NotInAction();
    void SetActionTimer(float seconds); // busy for so long; 0 is ignored
    void ReleaseActionTimer() { m_ActionTimer.Release(); }

    virtual bool Trusteeship() const { return m_bTrusteeship; } // led by its AI
    virtual void SetTrusteeship(bool trusteeship);

    // --- its parts: each owns what it needs, and callers ask it ---

    ActorNumbers& Numbers() const { return *m_numbers; }    // its attributes
    ActorHealth& Health() const { return *m_health; }       // and energy
    ActorHolds& Holds() const { return *m_holds; }          // who keeps it from doing what it likes
    ActorMoving& Moving() const { return *m_moving; }       // where it goes, and how fast
    ActorLooks& Looks() const { return *m_looks; }          // how it is seen: fades, rim, materials
    ActorSigns& Signs() const { return *m_signs; }          // health bar, name, effects, sounds
    ActorSight& Sight() const { return *m_sight; }          // who is near
    ActorWeapons& Weapons() const { return *m_weapons; }    // in its hands
    ActorPassives& Passives() const { return *m_passives; } // skills that work by themselves
    CBuffManager* GetBuffManager() const { return m_buffMgr.get(); }
    CAuraManger* AuraManager() const { return m_pAuraMgr.get(); }
    NpcAI* AI() const { return m_pAI.get(); }

    // What they tell it, or leave to its kind.
    virtual void SimpleMove(engine::Vector3 /*direction*/, float /*speed*/) {} // one step
    virtual void RrefeshHPComponent();                                         // shows its health
    virtual void HpAdded() {}                                                  // or taken, or refused
    virtual void MpChanged() {}

    // --- its body (body/CBaseNpcBody.cpp) ---

    CObject* GetObject() const { return m_pNpcObj.get(); }
    engine::Object* Model() const; // nullptr until it is loaded
    engine::Transform* GetTransform() const;
    virtual engine::Object* GetEffectBindObject() const { return Model(); }
    engine::Object* Bone(const std::string& name) const; // anywhere below the model
    engine::Vector3 GetPosition() const;                 // zero without a model
    engine::Vector3 Forward() const;
    float FBodyHeight() const { return m_fOrigionBodyHeight * m_modelSize * m_growth; }
    float ModelSize() const { return m_modelSize; }
    void ScaleTo(float size, float seconds = 1); // to be seen; its reach stays
    float CharacterRadius() const;
    engine::CharacterController* NpcCollider() const { return m_characterController.Get(); }
    int32_t Layer() const { return m_nLayer; }

    void ShowNpc(bool show);
    virtual void SetFootEffect(bool on); // the shadow at its feet
    bool ApplyCharacterCtrl() const;
    void SetApplyCharacterCtrl(bool on);
    bool ApplyRootMotion() const { return m_bApplyRootMotion; }
    void SetApplyRootMotion(bool on);
    void SetApplyAnimator(bool on); // else it keeps its pose; its holds decide
    bool ApplyRagdoll() const;
    void SetApplyRagdoll(bool on);
    void AddRagdollForce(const std::string& bone, engine::Vector3 force);

    void PlayAction(eActionState state, float speed, bool repeat, float fade);
    void PlayAction(const std::string& name, float speed, bool repeat, std::function<void()> finished, float fade);
    void SetAnimationSpeed(float speed);
    float PlayActionTime() const; // -1 until the clip has begun

    virtual bool Fades() const { return true; } // it appears and vanishes slowly
    engine::Ref<engine::Material> ChangeToMaterial(const engine::Ref<engine::Material>& material) override;
    engine::Ref<engine::Material> ChangeToShader(const engine::Ref<engine::Shader>& shader) override;
    void RestoreChangeMaterialParticleMaterial() override;

    virtual void BeHit(uint32_t defenceID, CBaseNpc& attacker, const SkillContent* skill, bool mute, bool bByScript);

    // --- what may happen to it (rules/CBaseNpcAdmission.cpp) ---

    // The one test that every effect of one actor on another passes.
    static bool AffectResult(int32_t affectType, int32_t affectEffect, const CBaseNpc& source, const CBaseNpc& target,
                             eEffectRangeType range, const IntList* lockList);
    bool CanBeStun() const;
    bool CanBeTaunt() const;
    virtual bool CanBeGrab() const;
    bool IsStun() const;
    bool IsFrost() const;
    bool IsNotCtrl() const; // the player cannot lead it
    virtual bool IsOverlord() const;
    bool IsHide() const;
    bool IsInvincibility() const;
    bool IsForbidHeal() const;
    virtual bool IsCanStun() const;
    virtual bool IsImmediateDead() const;
    virtual bool IsCanbeBingo() const;
    virtual bool IsSecondDamageImmune() const;
    virtual bool IsMoveLimitImmune() const;
    virtual bool IsDamageReflexImmune() const;
    virtual bool IsSuckBloodImmune() const;

    virtual void AddBuff(uint32_t buffID, CBaseNpc* attacker, SkillupInfoPtr skillupInfo, bool special);
    virtual void DelBuff(uint32_t buffID);
    virtual void ClearAllBuff(bool saveHelpful);
    void EnterAura(CAura& aura); // it stands in it now, and has its buff
    void LeaverAura(CAura& aura);
    void ClearAllAura();

    bool CanActManully() const; // what the player may do with it now
    bool CanUseNormalAttackManully() const { return CanActManully(); }
    bool CanUseSkillManully(bool snugCheck) const;

    // --- skills (skills/CBaseNpcSkills.cpp) ---

    eCommandReply Command(const CommandArg& arg);
    virtual eCommandReply DoUseSkill(const UseSkillCommandArg& arg);
    virtual eCommandReply DoUseSkillEvent(const UseSkillCommandArg& arg);
    void TakeSkillBack();                               // the one that is broken now costs nothing, unless it has hit
    bool CanPay(const SkillContent& skill) const;       // has the energy or the health that it takes
    bool IsAffordable(const SkillContent& skill) const; // only heroes are asked to pay
    virtual eNpcBehaviour CheckNpcBehaviour();

    void AddSkill(uint32_t skillID, SkillupInfoPtr skillupInfo = nullptr);
    void RemoveSkill(uint32_t skillID);
    void SetSkillLevel(uint32_t skillID, int32_t level);
    CInitiativeSkill* FindInitiativeSkill(uint32_t skillID) const;
    CInitiativeSkill* DefaultSkill() const { return m_DefaultSkill.get(); } // the normal attack
    uint32_t DefaultSkillID() const;                                        // 0 without one
    void SetDefaultSkillID(uint32_t skillID);
    float DefaultSkillCD() const;
    const std::vector<std::unique_ptr<CInitiativeSkill>>& SkillList() const { return m_skillList; } // best first
    virtual SkillupInfoPtr GetSkillUpLoader(const SkillContent& skill) const;
    virtual bool SetSkillCD(uint32_t skillID, float seconds);
    void CountingNormalSkill();
    uint32_t CurUseSkill() const { return m_uiCurrUseSkillType; }
    uint32_t AttackID() const { return attackID; }    // the last normal attack
    double NormalAtkTime = 0;                         // game time of the last one
    float SkillTime(const SkillContent& skill) const; // how long it lasts, as fast as the actor is

    uint32_t CreateSkillNpc(uint32_t skillID, engine::Vector3 position); // acts it out there; its index
    void AddSkillNpc(uint32_t skillID, float seconds, eSkillNpcPos place);

    // --- hits (skills/CBaseNpcHits.cpp) ---

    void DoActionOnly(const ActionContent& action, bool repeat, std::function<void()> finished);
    struct HitFrame {
        const SkillContent* skill = nullptr;
        bool bByScript = false;
        std::optional<UseSkillInfo> info;
        HitResultCallback callback;
    };
    void AttackResult(const HitFrame& frame); // the moment at which a skill strikes
    void HitResultWithoutTarget(const SkillContent& skill, const UseSkillInfo* info, const HitResultCallback& callback,
                                bool bByScript);
    virtual bool HitResult(const SkillContent& skill, CBaseNpc& target, bool mute, bool bByScript); // it was taken

    // --- targets (skills/CBaseNpcTargets.cpp) ---

    virtual CBaseNpc* CurrTarget() const { return m_currTarget.Get(); }
    virtual void SetCurrTarget(CBaseNpc* target); // one that it may not lock on to is ignored
    bool TargetIsAlly() const;
    // Whom the skill may choose, or strikes.
    std::vector<CBaseNpc*> GetTargets(uint32_t skillID, eNpcBehaviour& behaviour, eEffectRangeType range,
                                      const UseSkillInfo* info = nullptr);
    std::vector<CBaseNpc*> TargetList() const; // those of the last time that live
    bool IsInSkillRange(const SkillContent& skill, const CBaseNpc& target, eEffectRangeType range,
                        const UseSkillInfo* info = nullptr) const;
    std::optional<UseSkillInfo> GetUseSkillInfo(const SkillContent& skill);
    bool CanBeAttacked(const CBaseNpc& npc) const;

    void CountAttackRange(); // over all its skills
    void CheckAttackRange(const SkillContent& skill);
    float MinAttackRange() const { return m_minAttackRange; }
    float MaxAttackRange() const { return m_maxAttackRange; }

    CBaseNpc* GrabNpc() const { return m_pGrabNpc.Get(); } // whom it holds
    void SetGrabNpc(CBaseNpc* npc) { m_pGrabNpc = npc; }

    // --- thinking and scripts ---

    bool isCheckScriptValue(const ScriptContent& script) const;                                 // scripts/
    void DoScriptResult(const ScriptContent& script, bool holds, const ScriptRequest& request); // scripts/
    void ListenToHit(uint32_t skillID, const std::string& text);                                // whoever it hits next
    void ListenToHitPoint(uint32_t skillID, const std::string& text);                           // and where
    int32_t DropObjectScriptNum = 0;

protected:
    // Steps of a birth, in this order; each kind calls its base.
    virtual void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) = 0; // asks for its model
    void LoadModel(std::unique_ptr<CObject> model, const std::string& clips = {});     // AniPath of its row
    virtual void LoadNpcCompleted(engine::Object& object);
    virtual void InitModel(engine::Object& object);
    virtual void BuildAnimator(engine::Animator* animator);
    void InitNpc(uint32_t npcType, int32_t level, engine::Vector3 position, engine::Quaternion rotation);
    void LoadAcnimatorCtrl(const std::string& path); // and builds the animator with it
    void DropManagers();
    static engine::Vector3 OnGround(engine::Vector3 position, float above); // so much above it, if there is ground
    Areas::Place Here() const;

    // What kinds say or need besides.
    virtual void LoadAI() {}
    virtual void InitCharacterCard(int32_t /*level*/) {}
    void BreakNormalSkill(uint32_t skillID); // its next blow is the first of the chain again
    virtual void PlayBehitSound() {}
    virtual bool CanBeAttract() const;

private:
    void SetCollider(engine::CharacterController* controller);

    void Dodge(bool bByScript);

    bool CanBeHit() const;
    bool CanBeatDown() const;
    bool CanBeatFly() const;
    CBaseNpc* IsSnuglyNpc(float deviationPercent) const;
    bool IsSnugly(const CBaseNpc& target, float percent) const; // both stand close

    CInitiativeSkill* SkillOrBlow(uint32_t skillID) const;
    void Pay(const SkillContent& skill, const SkillupInfoPtr& info);
    void Remember(const SkillContent& skill, int32_t mp, int64_t hp);
    void EnterSkillState(const SkillContent& skill, const UseSkillCommandArg& arg);
    void Strike(const SkillContent& skill, const UseSkillCommandArg& arg);
    bool CanUseSkill(const UseSkillCommandArg& arg); // starts the cooldown of a normal attack
    bool IsSkillCD(uint32_t skillID, float seconds); // it may be used now
    void UseSkillCompleted(const SkillContent& skill);
    void UseSkillNotHit(uint32_t skillID);
    bool CheckLockTarget(const CBaseNpc& target) const;
    bool CanLockTarget(const std::vector<CBaseNpc*>& candidates) const;
    void SetSkillTarget(const SkillContent& skill, const UseSkillCommandArg& arg);
    CBaseNpc* FindNpcBySkill(const SkillContent& skill) const;

    // Plays a row of the actions: clip, camera, sounds, effects, and how far it slides.
    void DoAction(const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill, eDoActionType type,
                  const UseSkillInfo* info = nullptr, bool bByScript = false);
    bool StillStrikes(const HitFrame& frame) const;
    CBaseState* React(const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill, std::string& clip);
    void TellWhenUsed(const SkillContent& skill);
    void Slide(const ActionContent& action, const CBaseNpc& attacker, CBaseState& state);
    void ShowInCamera(const ActionContent& action) const;

protected:
    BattleScene* m_pBattleScene = nullptr;
    uint32_t m_uiIndex = 0;
    uint32_t m_uiNpcType = 0;
    eNpcSort m_npcSort = eNpcSort::None;
    eNpcGroup m_npcGroup = eNpcGroup::Justice;
    std::string m_sTag;
    int32_t m_wLevel = 1;

    const std::unique_ptr<ActorNumbers> m_numbers;
    const std::unique_ptr<ActorHealth> m_health;
    const std::unique_ptr<ActorHolds> m_holds;
    const std::unique_ptr<ActorMoving> m_moving;
    const std::unique_ptr<ActorLooks> m_looks;
    const std::unique_ptr<ActorSigns> m_signs;
    const std::unique_ptr<ActorSight> m_sight;
    const std::unique_ptr<ActorWeapons> m_weapons;
    const std::unique_ptr<ActorPassives> m_passives;
    std::unique_ptr<CStateManager> m_stateMgr;
    std::unique_ptr<CBuffManager> m_buffMgr;
    std::unique_ptr<CAuraManger> m_pAuraMgr;
    std::vector<engine::Ref<CAura>> m_auraList; // in which it stands
    std::unique_ptr<NpcAI> m_pAI;
    bool m_bTrusteeship = false;
    bool m_bNaturalDeath = false;
    bool m_bDied = false; // since its birth or resurrection
    TimerEx m_ActionTimer;
    FightTimer m_secondTimer;
    std::vector<uint32_t> m_allyList;

    // Body.
    std::unique_ptr<CObject> m_pNpcObj;
    bool m_bodyArrived = false; // and is not looked at yet
    bool m_bLoadComplete = false;
    int32_t m_nLayer = -1;
    float m_modelSize = 1;
    float m_growth = 1; // by its buffs
    float m_fOrigionBodyHeight = 0;
    float m_ColliderRadius = 0;
    float m_ColliderHeight = 0;
    engine::Ref<engine::CharacterController> m_characterController;
    std::unique_ptr<CAnimator> m_pAnimator;
    std::unique_ptr<CRagdoll> m_pRagdoll;
    bool m_bApplyRootMotion = false;
    engine::Ref<engine::Object> m_shadow;
    uint32_t m_birthActID = 0;

    // Skills and targets.
    std::unique_ptr<CInitiativeSkill> m_DefaultSkill;
    std::vector<std::unique_ptr<CInitiativeSkill>> m_skillList;
    uint32_t m_uiCurrUseSkillType = 0;
    struct {
        uint32_t first = 0; // of its steps
        int32_t mp = 0;     // what it took
        int64_t hp = 0;
        bool hasHit = false;
    } m_skillInUse;
    uint32_t attackID = 0; // the last normal attack, and whether it has struck
    bool attackDone = false;
    FightTimer m_comboTimer;
    engine::Ref<CBaseNpc> m_currTarget;
    std::vector<engine::Ref<CBaseNpc>> m_targetList;
    engine::Ref<CBaseNpc> m_lastAttackTarget;
    engine::Ref<CBaseNpc> m_pGrabNpc;
    std::vector<SkillHitResult> SkillResultList; // who waits for a hit, with a target or without
    std::vector<SkillHitWithoutTarget> ScriptSkillHitList;
    float m_minAttackRange = 0;
    float m_maxAttackRange = 0;
};

bool IsProjectile(const SkillContent& skill);                         // it strikes with what flies
float ArgOf(const StringList& args, size_t place, float missing = 0); // a number among texts

} // namespace game
