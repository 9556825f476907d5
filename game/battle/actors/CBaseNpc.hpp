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
#include "game/core/time/Timer.hpp"
#include "game/effects/EffectTarget.hpp"
#include "game/save/stCharacterCard.hpp"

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

class BaseNpcTargetTrigger;
class BattleScene;
class BodyLook;
class CPanel;
class CRagdoll;
class CSound;
class HpBar;
class TrailManange;
struct ActionContent;
struct CParticleHitInfo;
struct MapBuffContent;
struct ParticleContent;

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
    void SetIndex(uint32_t index); // renames its model as well
    uint32_t NpcType() const { return m_uiNpcType; }
    eNpcSort NpcSort() const { return m_npcSort; }
    eNpcGroup NpcGroup() const { return m_npcGroup; }
    void SetNpcGroup(eNpcGroup group) { m_npcGroup = group; }
    const std::string& NpcTag() const { return m_sTag; }
    int32_t Level() const { return m_wLevel; }
    void SetLevel(int32_t level) { m_wLevel = level; }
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
    virtual void LoadAI() {}
    virtual uint32_t PlayBirthAction(uint32_t /*actionID*/) { return 0; }
    bool LoadComplete() const { return m_bLoadComplete; } // it has its body
    bool HasBody() const { return !m_looks.empty(); }     // that falls and lies there

    virtual void Update();                                                             // once a frame
    virtual void NpcDead(bool bNatural, CBaseNpc* attacker, bool fromMessage = false); // once a life
    virtual void Resurrect(bool direct);
    void RemoveNpc();                                   // others forget it; the scene releases it with its next update
    virtual void Release(eObjectDestroyType type);      // body and weapons go back to their pools
    virtual void Shapeshift_before(uint32_t uiNpcType); // into another row of its table: lets the old body go…
    virtual void Shapeshift_after(uint32_t uiNpcType, engine::Vector3 position, engine::Quaternion rotation); // …takes
                                                                                                              // the new
    bool IsDead() const override { return m_nHp <= 0; }
    bool IsNaturalDeath() const { return m_bNaturalDeath; } // it lost its health, and was not taken away
    bool SelfDestruction = false;                           // killed by its own skill: no dying action

    std::vector<uint32_t>& AllyList() { return m_allyList; } // monsters that it has summoned and that live
    void ChildDead(uint32_t index);                          // one of them is gone
    void DelayRemoveNpc(CBaseNpc& summoned);                 // its time is over
    void FadeOut();                                          // invisible within 0.1 s
    void FadeIn(float seconds);
    void HideFor(float delay, float until, float fadeIn); // from the delay on, seconds from now
    void RemoveFadeCallback();
    bool HideModel() const { return m_bHideModel; }

    // Told after every entry, also when it was refused, and with the attacker when it is hit.
    std::function<void(CBaseNpc& npc, eActionState state)> NpcEnterStateEvent;

    // --- what it does (states/) ---

    CStateManager* GetStateMgr() const { return m_stateMgr.get(); }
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
    void Pause(bool pause); // it stands still in the middle of everything
    void PauseNpc(bool pause, bool immediately);
    bool IsStopped() const { return m_bStop; }
    bool IsPausedCheck() const { return m_bPausedCheck; }
    bool IsPauseMove() const { return m_bPausedMove; }
    void BreakNormalSkill(uint32_t skillID); // its next blow is the first of the chain again

    // --- its body (body/CBaseNpcBody.cpp) ---

    CObject* GetObject() const { return m_pNpcObj.get(); }
    engine::Object* Model() const; // nullptr until it is loaded
    engine::Transform* GetTransform() const;
    virtual engine::Object* GetEffectBindObject() const { return Model(); }
    engine::Object* Bone(const std::string& name) const; // anywhere below the model
    engine::Vector3 GetPosition() const;                 // zero without a model
    engine::Vector3 Forward() const;
    float FBodyHeight() const { return m_fOrigionBodyHeight * m_modelSize; }
    float ModelSize() const { return m_modelSize; }
    float CharacterRadius() const;
    engine::CharacterController* NpcCollider() const { return m_characterController.Get(); }
    int32_t Layer() const { return m_nLayer; }

    void ShowNpc(bool show);
    virtual void SetFootEffect(bool on); // the shadow at its feet
    bool ApplyCharacterCtrl() const;
    void SetApplyCharacterCtrl(bool on);
    bool ApplyRootMotion() const { return m_bApplyRootMotion; }
    void SetApplyRootMotion(bool on);
    void SetApplyAnimator(bool on); // a frozen one holds its pose
    bool ApplyRagdoll() const;
    void SetApplyRagdoll(bool on);
    void AddRagdollForce(const std::string& bone, engine::Vector3 force);

    CAnimator* GetCAnimator() const { return m_pAnimator.get(); }
    void PlayAction(eActionState state, float speed, bool repeat, float fade);
    void PlayAction(const std::string& name, float speed, bool repeat, std::function<void()> finished, float fade);
    void SetAnimationSpeed(float speed);
    std::string PlayActionName() const;
    float PlayActionTime() const; // -1 until the clip has begun

    void ChangeWeapon(uint32_t equipID); // EquipContent; 0 takes it away
    void RemoveWeapon();
    void HideWeapon(bool hide);
    void ShowWeapon(bool active);
    void ResetWeaponAnimtor();

    // --- looks (body/CBaseNpcLooks.cpp) ---

    // Fades, in real seconds.
    virtual void SetAlphaVertexColorOff(float seconds);
    virtual void SetAlphaVertexColorOn(float seconds);
    void ResetMaterial(); // to be seen at once
    // How much of it is seen besides its own fades: 1 all.
    float Veil() const { return m_veil; }
    void SetVeil(float veil);
    // Materials of effects (DynamicShader), over its own ones or instead of them.
    void AddMaterials(bool restore, int32_t index);
    void ChangeMaterials(bool restore, const std::string& name);
    engine::Ref<engine::Material> ChangeToMaterial(const engine::Ref<engine::Material>& material) override;
    engine::Ref<engine::Material> ChangeToShader(const engine::Ref<engine::Shader>& shader) override;
    void RestoreChangeMaterialParticleMaterial() override { AddMaterials(true, 0); }

    // --- health bar, effects, sounds (body/CBaseNpcSigns.cpp) ---

    void InitHpPanel(CPanel* panel); // the answer of the screen with the bars
    void HpComponentEnable(bool enable);
    virtual void RrefeshHPComponent();
    void RemoveHpPanel();
    bool ShowAddHpFlyWord(int64_t change) const; // whether a number shall rise for it
    void FlyNumber(int64_t change, bool critical = false) const;

    // An effect of the table, as its kind asks: bound to the body, on the ground, in flight… 0 when there is none.
    uint32_t CreateParticle(uint32_t particleID, const UseSkillInfo* info = nullptr,
                            const CParticleHitInfo* hitInfo = nullptr, bool byAttackSpeed = false);
    CSound* CreateSound(uint32_t soundID);
    void SoundBreak(); // all that may be cut short

    // --- numbers (rules/CBaseNpcAttributes.cpp) ---

    const stCharacterCard& CharacterCard() const { return m_pCard; } // what every rule reads
    const stCharacterCard& OriginCard() const { return m_pOriginCard; }
    double GetAttr(int32_t attribute) const { return m_pCard.GetAttr(attribute); } // EnumAttr
    int64_t GrowWithLevel(const FloatList& column, int32_t level) const; // as its kind grows
    virtual void InitCharacterCard(int32_t /*level*/) {}
    void UpdateCharacterCard() { UpdateBuffAttr(); }
    void UpdateBuffAttr();
    void UpdateAttribute(int32_t amount, uint32_t attrID, stCharacterCard& card, float promotion);
    static double CountBuffPower(double base, const IntList& list);
    static float CountBuffPowerPercent(const IntList& list);
    void CheckUnActiveSkillTech();
    void SetPhypleMapAttr(const MapBuffContent& row, int32_t attribute, double value, bool ratio, bool increase);

    // --- health and damage (rules/CBaseNpcDamage.cpp) ---

    int64_t GetHp() const { return m_nHp; }
    void SetHp(int64_t hp) { m_nHp = hp; }
    int64_t GetMaxHp() const;
    bool IsFullHp() const { return GetMaxHp() <= m_nHp; }
    virtual void AddHp(int64_t change, bool critical = false, CBaseNpc* source = nullptr, bool fromMessage = false);
    int32_t GetMp() const { return m_nMp; }
    int32_t GetMaxMp() const;
    virtual void SetMp(int32_t mp) { m_nMp = mp; }
    virtual void AddMp(int32_t change);
    bool LockHP = false; // its health does not fall below LockHPValue
    int32_t LockHPValue = 0;

    static bool IsDodge(const CBaseNpc& attacker, const CBaseNpc& defender);
    // One hit on somebody, with everything that follows from it.
    void AttrDamage(CBaseNpc& target, const SkillupInfoPtr& skillupInfo, uint32_t attrID, bool bByScript);
    virtual int32_t BeHitDamage(CBaseNpc& attacker, CBaseNpc& defender, uint32_t attrID, bool& critical);
    virtual void BeHit(uint32_t defenceID, CBaseNpc& attacker, const SkillContent* skill, bool mute, bool bByScript);
    virtual void Dodge(bool bByScript);
    virtual void PlayBehitSound() {}

    // --- what may happen to it (rules/CBaseNpcAdmission.cpp) ---

    // The one test that every effect of one actor on another passes.
    static bool AffectResult(int32_t affectType, int32_t affectEffect, const CBaseNpc& source, const CBaseNpc& target,
                             eEffectRangeType range, const IntList* lockList);
    bool CanBeHit() const;
    bool CanBeatDown() const;
    bool CanBeatFly() const;
    virtual bool CanBeAttract() const;
    bool CanBeStun() const;
    bool CanBeTaunt() const;
    virtual bool CanBeGrab() const;
    bool IsBeGrab() const { return m_bIsBeGrab; }
    void SetBeGrab(bool held) { m_bIsBeGrab = held; }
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

    CBuffManager* GetBuffManager() const { return m_buffMgr.get(); }
    CAuraManger* AuraManager() const { return m_pAuraMgr.get(); }
    virtual void AddBuff(uint32_t buffID, CBaseNpc* attacker, SkillupInfoPtr skillupInfo, bool special);
    virtual void DelBuff(uint32_t buffID);
    virtual void ClearAllBuff(bool saveHelpful);
    void EnterAura(CAura& aura); // it stands in it now, and has its buff
    void LeaverAura(CAura& aura);
    void ClearAllAura();

    // --- moving (body/CBaseNpcMoving.cpp) ---

    bool CanMove() const; // its state and its AI let it
    void SetCanMove(bool can) { m_bMove = can; }
    bool CanTurn() const;
    void SetCanTurn(bool can) { m_bTurn = can; }
    // One frame towards its destination.
    virtual void Move(float speed, bool forceController, bool turn, float angle = 0);
    virtual void SimpleMove(engine::Vector3 /*direction*/, float /*speed*/) {}
    virtual void UpdateTurn(engine::Vector3 direction, bool immediately, bool guide = false);
    void SetTurnSpeed(float radiansASecond) { m_turnSpeed = radiansASecond; }
    float TurningTime() const;

    void SetDestPosition(engine::Vector3 position, bool usePath);
    const engine::Vector3& GetDestPosition() const { return m_destPosition; }
    void UpdateDestPosition();
    void SetFollowTransform(engine::Transform* transform, bool usePath, bool setDestination);
    void FollowTarget();
    void ChaseTarget(CBaseNpc* target);
    void EnablePathFinding(bool enable) { m_bUsePathFinding = enable; }
    bool Chase = false;

    float MoveSpeed() const { return m_fCurrSpeed; }
    void SetMoveSpeed(float speed);
    float WalkSpeed() const;
    void SetMoveActionSpeed(float speed); // its feet keep to the ground
    void SetOrigionSpeed(float walk, float run);
    void SetDeceleratePercent(float percent) { m_fDeceleratePercent = percent; }

    void SetPosition(engine::Vector3 position, bool toIdle = false); // where it can stand
    void SetEulerY(float degrees);
    void FixPosition();
    void SetCollider(engine::CharacterController* controller);
    void CheckGoThroughAirWall();
    void StopSimpleMove(bool stop) { m_bStopSimpleMove = stop; }
    void PauseMoveBehave(bool pause, bool immediately);
    void IgnoreNpcCollsion(bool ignore); // counts its holders; all end with the actor
    static void ResetNpcCollision();     // a battle begins
    float GetGoThroughPartialExtent() const; // how far from a wall it stays
    bool IsInGround() const { return m_bInGround; }

    bool CanActManully() const; // what the player may do with it now
    bool CanUseNormalAttackManully() const { return CanActManully(); }
    bool CanUseSkillManully(bool snugCheck) const;
    CBaseNpc* IsSnuglyNpc(float deviationPercent) const;

    // --- skills (skills/CBaseNpcSkills.cpp) ---

    eCommandReply Command(const CommandArg& arg);
    virtual eCommandReply DoUseSkill(const UseSkillCommandArg& arg);
    virtual eCommandReply DoUseSkillEvent(const UseSkillCommandArg& arg);
    virtual eCommandReply DoRunto(const RunToCommandArg& arg);
    eCommandReply DoTurning(const TurningCommandArg& arg);
    bool CanUseSkill(const UseSkillCommandArg& arg); // starts the cooldown of a normal attack
    virtual eNpcBehaviour CheckNpcBehaviour();

    void AddSkill(uint32_t skillID, SkillupInfoPtr skillupInfo = nullptr);
    void RemoveSkill(uint32_t skillID);
    void ClearSkill();
    void SetSkillLevel(uint32_t skillID, int32_t level);
    CInitiativeSkill* FindInitiativeSkill(uint32_t skillID) const;
    CInitiativeSkill* DefaultSkill() const { return m_DefaultSkill.get(); } // the normal attack
    uint32_t DefaultSkillID() const;                                        // 0 without one
    void SetDefaultSkillID(uint32_t skillID);
    float DefaultSkillCD() const;
    void SetDefaultSkillCD(float seconds);
    const std::vector<std::unique_ptr<CInitiativeSkill>>& SkillList() const { return m_skillList; } // best first
    virtual SkillupInfoPtr GetSkillUpLoader(const SkillContent& skill) const;
    bool IsSkillCD(uint32_t skillID, float seconds); // it may be used now
    virtual bool SetSkillCD(uint32_t skillID, float seconds);
    std::map<uint32_t, float> GetSkillCD() const;
    void CountingNormalSkill();
    virtual void UseSkillCompleted(const SkillContent& skill);
    void UseSkillNotHit(uint32_t skillID);
    uint32_t CurUseSkill() const { return m_uiCurrUseSkillType; }
    uint32_t AttackID() const { return attackID; } // the last normal attack
    double NormalAtkTime = 0;                      // game time of the last one
    float SkillTime(const SkillContent& skill) const; // how long it lasts, as fast as the actor is

    uint32_t CreateSkillNpc(uint32_t skillID, engine::Vector3 position); // acts it out there; its index
    void AddSkillNpc(uint32_t skillID, float seconds, eSkillNpcPos place);

    void AddUnActiveSkill(const SkillUpContent& row, int32_t level);
    bool AddUnActiveSkill(uint32_t skillUpID, int32_t level); // false without such a row
    bool IsFindUnActiveSkill(uint32_t skillUpID) const;
    void RemoveUnActiveSkill(uint32_t skillUpID);
    const std::vector<std::unique_ptr<CUnActiveSkill>>& UnActiveSkillList() const { return m_unActiveSkillList; }

    // Moments at which passive skills work (skills/CBaseNpcPassives.cpp).
    void TriggerUnActiveSkill(CBaseNpc& target, CUnActiveSkill& skill, const IntList& scripts);
    void BornScript(bool resurrected);
    void DeadScript(); // it has killed somebody
    void DyingScript();
    void SecondScript();
    void HitScript(CBaseNpc& target, bool critical);
    void BeHitScript(CBaseNpc& attacker);
    void MissScript(); // it has dodged
    void SkillScript();
    void StunScript();

    // --- hits (skills/CBaseNpcHits.cpp) ---

    // Plays a row of the actions: clip, camera, sounds, effects, and how far it slides.
    virtual void DoAction(const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill,
                          eDoActionType type, const UseSkillInfo* info = nullptr, bool bByScript = false);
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
    std::vector<SkillHitResult> SkillResultList;
    std::vector<SkillHitWithoutTarget> ScriptSkillHitList;

    // --- targets (skills/CBaseNpcTargets.cpp) ---

    virtual CBaseNpc* CurrTarget() const { return m_currTarget.Get(); }
    virtual void SetCurrTarget(CBaseNpc* target); // one that it may not lock on to is ignored
    bool CheckLockTarget(const CBaseNpc& target) const;
    bool TargetIsAlly() const;
    virtual bool CanLockTarget(const std::vector<CBaseNpc*>& candidates) const;
    void SetSkillTarget(const SkillContent& skill, const UseSkillCommandArg& arg);
    // Whom the skill may choose, or strikes.
    std::vector<CBaseNpc*> GetTargets(uint32_t skillID, eNpcBehaviour& behaviour, eEffectRangeType range,
                                      const UseSkillInfo* info = nullptr);
    std::vector<CBaseNpc*> TargetList() const; // those of the last time that live
    bool IsInSkillRange(const SkillContent& skill, const CBaseNpc& target, eEffectRangeType range,
                        const UseSkillInfo* info = nullptr) const;
    std::optional<UseSkillInfo> GetUseSkillInfo(const SkillContent& skill);
    CBaseNpc* FindNpcBySkill(const SkillContent& skill) const;
    bool IsSnugly(const CBaseNpc& target, float percent) const; // both stand close
    bool CanBeAttacked(const CBaseNpc& npc) const;

    void CountAttackRange(); // over all its skills
    void CheckAttackRange(const SkillContent& skill);
    float MinAttackRange() const { return m_minAttackRange; }
    float MinNormalAtkRange() const { return m_minNormalAtkRange; }
    float MaxAttackRange() const { return m_maxAttackRange; }

    // Who is near enough to be seen, in the order of coming (body/BaseNpcTargetTrigger.hpp tells).
    static constexpr float RangeRadius = 12;
    std::vector<CBaseNpc*> GetRangeNpcList() const; // a copy: those that live
    void NpcEnterRange(CBaseNpc& npc);
    void NpcLeaveRange(CBaseNpc& npc);
    void AddRangeNpc(CBaseNpc& npc); // whoever it is
    void RemoveRangeNpc(CBaseNpc& npc);
    BaseNpcTargetTrigger* TargetTrigger() const { return m_pBaseNpcTargetTrigger.Get(); }

    CBaseNpc* GrabNpc() const { return m_pGrabNpc.Get(); } // whom it holds
    void SetGrabNpc(CBaseNpc* npc) { m_pGrabNpc = npc; }

    // --- thinking and scripts ---

    NpcAI* AI() const { return m_pAI.get(); }
    bool isCheckScriptValue(const ScriptContent& script) const;                                 // scripts/
    void DoScriptResult(const ScriptContent& script, bool holds, const ScriptRequest& request); // scripts/
    void ListenToHit(uint32_t skillID, const std::string& text);      // whoever it hits next
    void ListenToHitPoint(uint32_t skillID, const std::string& text); // and where
    int32_t DropObjectScriptNum = 0;

protected:
    // Steps of a birth, in this order; each kind calls its base.
    virtual void CreateNpc(engine::Vector3 position, engine::Quaternion rotation) = 0; // asks for its model
    void LoadModel(std::unique_ptr<CObject> model, const std::string& clips = {}); // AniPath of its row
    virtual void LoadNpcCompleted(engine::Object& object);
    virtual void InitModel(engine::Object& object);
    virtual void BuildAnimator(engine::Animator* animator);
    virtual void ChangeModel(std::unique_ptr<CObject> model, std::unique_ptr<CAnimator> animator);
    void InitNpc(uint32_t npcType, int32_t level, engine::Vector3 position, engine::Quaternion rotation);
    void LoadAcnimatorCtrl(const std::string& path); // and builds the animator with it
    void AddRangeTrigger();
    void CreateHpComponent();
    void DropManagers();
    static engine::Vector3 OnGround(engine::Vector3 position, float above); // so much above it, if there is ground
    void RefreshName();                                      // over its head
    void MoveWalking(engine::Vector3 direction, float speed); // one frame, kept on the ground
    void ApplyPhypleMap();                                    // the attributes of the map item that is used
    void SetOpacity(float opacity);
    void SetOutline(engine::Color colour);
    void SetFlash(float strength);
    Areas::Place Here() const;

private:
    struct Weapon {
        std::unique_ptr<CObject> object;
        std::unique_ptr<CAnimator> animator;
        std::unique_ptr<BodyLook> look;
        engine::Ref<TrailManange> trail; // or of the hand
    };
    void EquipWeapon(Weapon& weapon, const std::string& path);
    void LoadWeaponCompleted(Weapon& weapon, engine::Object& object);
    void PlayWeaponAction(const ActionContent& action, float speed);
    void StartFade(eLiveState state, float seconds);
    void ChangeAlphaVertexColor(bool add); // one frame of it
    template <class Function>
    void ForAllLooks(const Function& function) const;
    void Recover();
    uint32_t MakeEffect(const ParticleContent& row, const UseSkillInfo* info, const CParticleHitInfo* hitInfo);
    engine::Vector3 AimOf(const ParticleContent& row, const UseSkillInfo* info) const;
    void PlayTrailParticle(const ParticleContent& row);

    void StayIn(eActionState state, std::optional<float> seconds);
    float ApplyTarot(float speed);
    void KeepHpShare(int64_t maxBefore);
    void UpdateAttrByHp();
    bool HasPassive(uint8_t SkillUpContent::*flag) const;
    int32_t ReduceDamage(CBaseNpc& target, int32_t raw);
    void ReflectDamage(CBaseNpc& target, int32_t damage);

    CInitiativeSkill* SkillOrBlow(uint32_t skillID) const;
    bool CanPay(const SkillContent& skill) const;
    void Pay(const SkillContent& skill, const SkillupInfoPtr& info);
    void EnterSkillState(const SkillContent& skill, const UseSkillCommandArg& arg);
    void Strike(const SkillContent& skill, const UseSkillCommandArg& arg);
    template <class Counts, class Fires>
    void Roll(const Counts& counts, const Fires& fires);
    void Moment(IntList SkillUpContent::*scripts);

    bool StillStrikes(const HitFrame& frame) const;
    CBaseState* React(const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill, std::string& clip);
    void TellWhenUsed(const SkillContent& skill);
    void Slide(const ActionContent& action, const CBaseNpc& attacker, CBaseState& state);
    void ShowInCamera(const ActionContent& action) const;

    void GoOn(float speed, bool forceController, bool turn, float angle);
    engine::Vector3 NextCorner();

protected:

    BattleScene* m_pBattleScene = nullptr;
    uint32_t m_uiIndex = 0;
    uint32_t m_uiNpcType = 0;
    eNpcSort m_npcSort = eNpcSort::None;
    eNpcGroup m_npcGroup = eNpcGroup::Justice;
    std::string m_sTag;
    int32_t m_wLevel = 1;

    std::unique_ptr<CStateManager> m_stateMgr;
    std::unique_ptr<CBuffManager> m_buffMgr;
    std::unique_ptr<CAuraManger> m_pAuraMgr;
    std::vector<engine::Ref<CAura>> m_auraList; // in which it stands
    std::unique_ptr<NpcAI> m_pAI;
    bool m_bTrusteeship = false;
    bool m_bStop = false;
    bool m_bPausedCheck = false;
    bool m_bPausedMove = false;
    bool m_bNaturalDeath = false;
    bool m_bDied = false; // since its birth or resurrection
    bool m_stunnedByBuff = false;
    bool m_frozenByBuff = false;
    TimerEx m_ActionTimer;
    std::vector<uint32_t> m_allyList;

    // Numbers: final = origin + buffs + what lost health adds.
    stCharacterCard m_pCard;
    stCharacterCard m_pOriginCard;
    stCharacterCard m_pBuffCard;
    stCharacterCard m_pAttrByHpCard;
    int64_t m_nHp = 0;
    int32_t m_nMp = 0;
    Timer m_secondTimer;
    double m_secondHpCount = 0; // recovered and not yet given
    double m_secondMpCount = 0;

    // Body.
    std::unique_ptr<CObject> m_pNpcObj;
    bool m_bodyArrived = false; // and is not looked at yet
    bool m_bLoadComplete = false;
    int32_t m_nLayer = -1;
    float m_modelSize = 1;
    float m_fOrigionBodyHeight = 0;
    float m_ColliderRadius = 0;
    float m_ColliderHeight = 0;
    engine::Ref<engine::CharacterController> m_characterController;
    std::unique_ptr<CAnimator> m_pAnimator;
    std::unique_ptr<CRagdoll> m_pRagdoll;
    bool m_bApplyRootMotion = false;
    std::vector<std::unique_ptr<BodyLook>> m_looks; // of the body alone
    std::optional<engine::Color> m_outline;
    engine::Ref<engine::Object> m_shadow;
    eLiveState m_liveState = eLiveState::NONE;
    float m_alphaVertexSpeed = 1;
    float m_alphaVertexAlpha = 1;
    float m_veil = 1;
    bool m_bHideModel = false;
    uint32_t m_fadeOnCallbackIndex = 0;
    uint32_t m_fadeOffCallbackIndex = 0;
    uint32_t m_birthActID = 0;

    Weapon m_left;
    Weapon m_right;
    uint32_t m_uiWeaponID = 0;

    // Signs.
    std::unique_ptr<HpBar> m_hpBar; // once the screen has answered
    uint32_t m_hpBarsAsked = 0;
    uint32_t m_changeMaterialParticleIndex = 0;
    std::vector<engine::Ref<CSound>> m_soundList;

    // Moving.
    bool m_bMove = true;
    bool m_bTurn = true;
    bool m_bStopSimpleMove = false;
    bool m_bInGround = false;
    bool m_bUsePathFinding = false;
    engine::Vector3 m_destPosition{0};
    engine::Ref<engine::Object> m_followTrans;
    std::vector<float> m_AniMoveSpeed;
    float m_maxMoveSpeed = 0;
    float m_origionWalkSpeed = 0;
    float m_origionRunSpeed = 0;
    float m_fCurrSpeed = 0;
    float m_turnSpeed = 0;
    float m_fDeceleratePercent = 0;
    Timer m_moveTimer;
    engine::Vector3 m_lastMovePosition{0};
    engine::Vector3 m_lastUpdatePosition{0};
    engine::Ref<engine::NavigationAgent> m_nma;
    struct Path { // that it follows
        engine::Vector3 from{0};
        engine::Vector3 to{0};
        double askedAt = 0;
        bool reaches = true;
        engine::Vector3 next{0};
    };
    Path m_path;
    int m_collisionsIgnored = 0;
    static inline int s_collisionsIgnored = 0; // by all actors

    // Skills and targets.
    std::unique_ptr<CInitiativeSkill> m_DefaultSkill;
    std::vector<std::unique_ptr<CInitiativeSkill>> m_skillList;
    std::vector<std::unique_ptr<CUnActiveSkill>> m_unActiveSkillList;
    uint32_t m_uiCurrUseSkillType = 0;
    uint32_t attackID = 0; // the last normal attack, and whether it has struck
    bool attackDone = false;
    Timer m_comboTimer;
    engine::Ref<CBaseNpc> m_currTarget;
    std::vector<engine::Ref<CBaseNpc>> m_targetList;
    engine::Ref<CBaseNpc> m_lastAttackTarget;
    engine::Ref<CBaseNpc> m_pGrabNpc;
    bool m_bIsBeGrab = false;
    float m_minAttackRange = 0;
    float m_minNormalAtkRange = 0;
    float m_maxAttackRange = 0;
    std::vector<engine::Ref<CBaseNpc>> m_rangeNpcList;
    bool m_rangeNpcIncludeAlly = false;
    engine::Ref<BaseNpcTargetTrigger> m_pBaseNpcTargetTrigger;
};

bool IsProjectile(const SkillContent& skill);                    // it strikes with what flies
float ArgOf(const StringList& args, size_t place, float missing = 0); // a number among texts

} // namespace game
