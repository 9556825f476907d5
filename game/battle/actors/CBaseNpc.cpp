/*
 * Runs the life of every actor in battle by calling its parts in a fixed order. Init resets all
 * parts and orders the model; Update waits until the model has come, calls LoadNpcCompleted once
 * for it, and from then on drives skills, states, AI, buffs and the rest each frame. NpcDead and
 * Resurrect are the way into death and back, and RemoveNpc takes the actor out of the scene.
 * Release gives everything back so that the same object can be started with Init again. Derived
 * actors extend these steps and call them from their own.
 */
#include "game/battle/actors/CBaseNpc.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/buffs/CAura.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorHits.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/CStateManager.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/states/LifeStates.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/features/progress/EnterChallenge.hpp"

namespace game {

// The parts get the actor while it is still being built, so they may keep the reference but not
// use it yet.
CBaseNpc::CBaseNpc() : ActorParts(*this) {}

CBaseNpc::~CBaseNpc() {
    // Called here because members would otherwise be destroyed in their own order, when parts that
    // these managers look at may be gone.
    DropManagers();
}

// They look at the rest of the actor while they go.
void CBaseNpc::DropManagers() {
    // The AI goes first and the state machine last, so auras and buffs that end can still find a
    // state machine.
    m_pAI = nullptr;
    Auras().Clear();
    Buffs().Clear();
    m_stateMgr = nullptr;
}

// --- birth ---

bool CBaseNpc::Init(const NpcBirth& birth) {
    // The object may have lived before, so what is left of its last life goes before the new
    // values are set.
    DropManagers();
    m_pBattleScene = birth.scene;
    m_npcGroup = birth.group;
    m_npcSort = birth.sort;
    m_uiNpcType = birth.npcType;
    // A level is at least 1: a birth with level 0 counts as 1.
    m_wLevel = std::max(birth.level, 1);
    m_uiIndex = birth.index;
    m_sTag = birth.tag;
    m_bDied = false;
    SelfDestruction = false;
    m_pGrabNpc = nullptr;
    Holds().Begin();
    DropObjectScriptNum = 0;
    Sight().Begin();
    Numbers().Begin();
    Health().Begin();

    // AI and state machine are made before InitNpc, because the model it orders leads to steps
    // that use both.
    m_pAI = std::make_unique<NpcAI>(*this);
    m_pAI->AddAI(birth.extraAI);
    for (const auto& [skillUpID, level] : birth.extraPassive) {
        Passives().AddUnActiveSkill(static_cast<uint32_t>(skillUpID), level);
    }
    m_stateMgr = std::make_unique<CStateManager>(*this);
    m_secondTimer.SetTimer(1);
    Skills().Begin();
    InitNpc(birth.npcType, birth.position, birth.rotation);
    Signs().CreateHpComponent();
    return true;
}

void CBaseNpc::InitNpc(uint32_t npcType, engine::Vector3 position, engine::Quaternion rotation) {
    m_uiNpcType = npcType;
    // Movement is reset first, then the numbers are filled, and only then is the model ordered.
    // Shapeshift_after comes through here, too, with the level it had.
    Moving().Begin();
    InitCharacterCard(m_wLevel);
    CreateNpc(position, rotation);
}

void CBaseNpc::LoadNpcCompleted(engine::Object& object) {
    Body().InitModel();
    // The skills must be known to the AI before it is told below that the actor is born.
    LoadAI();
    Sight().AddRangeTrigger();
    m_bLoadComplete = true;
    Moving().FixPosition();
    Weapons().TakeWeapon();
    if (m_pAI) {
        m_pAI->UpdateCondition(eExtraAICondition::Born);
    }
    // With no tag of its own the actor keeps whatever tag the model brought.
    if (!m_sTag.empty() && m_sTag != DEFINE::UNTAGGED_OBJECT_TAG) {
        object.SetTag(m_sTag);
    }
    // A boss is not shown here; its entrance is left to others.
    if (!IsBoss()) {
        Body().ShowNpc(true);
    }
    // Buffs may have been added while there was still no model to show their effects on.
    Buffs().ShowEffects();
    if (m_pBattleScene && m_npcGroup == eNpcGroup::Justice) {
        m_pBattleScene->LetPassProtectNpc();
    }
}

void CBaseNpc::BuildAnimator() {
    // Only an actor without a state is put into Idle; one that is already doing something goes on
    // with it.
    if (GetCurrActState() == eActionState::None) {
        EnterState(eActionState::Idle);
    }
}

// --- each frame ---

void CBaseNpc::Update() {
    // Loading takes its time, so the model is asked for each frame and finished here, inside the
    // actor's own turn.
    if (Body().HasCome()) {
        LoadNpcCompleted(*Body().Model());
    }
    Looks().Update();
    // Looks have been updated above even so, but an actor held from living or without a model does
    // nothing further.
    if (Holds().Forbid(&Hold::living) || !Body().Model()) {
        return;
    }
    Skills().Update();
    if (m_stateMgr) {
        m_stateMgr->Update();
    }
    Clips().Update();
    if (m_pAI) {
        m_pAI->Update();
    }
    Auras().Update();
    Buffs().Update();
    Weapons().Update();
    Body().Update();
    Signs().Update();
    Moving().CheckGoThroughAirWall();
    // Recovery and the passives' regular script run once per turn of the timer, and not for the
    // dead, who would otherwise heal back to life.
    if (m_secondTimer.IsExpired(true) && !IsDead()) {
        Health().Recover();
        Passives().SecondScript();
    }
    Numbers().Update();
}

// --- death ---

bool CBaseNpc::IsDead() const {
    // Health alone decides, not m_bDied, so an actor counts as dead from the moment it reaches 0,
    // even before NpcDead has run.
    return Health().GetHp() <= 0;
}

void CBaseNpc::NpcDead(bool bNatural, CBaseNpc* attacker) {
    if (std::exchange(m_bDied, true)) {
        return; // loot, missions and conditions count once
    }
    EntryPrice::Take(); // grabs kill without a blow
    m_bNaturalDeath = bNatural;
    Health().SetHp(0);
    ReleaseGrabbed(*this); // nobody would notice him or bump into him: he would be taken for a part of the dead
    Body().SetDead(true);
    // The dead state is told of the attacker before it is entered, so that it can use him from its
    // first moment. He is null when nobody struck the blow.
    if (auto* const dead = dynamic_cast<CDeadState*>(GetState(eActionState::Dead))) {
        dead->SetAttacker(attacker);
    }
    if (attacker) {
        attacker->Passives().DeadScript();
    }
    // From here the order matters: the scene lets go of the target and the AI hears of the death
    // while buffs and auras still exist; they are released after that.
    EnterState(eActionState::Dead, true);
    m_pBattleScene->LoseTarget(*this, true);
    Signs().RemoveHpPanel();
    if (m_pAI) {
        m_pAI->UpdateCondition(eExtraAICondition::Dead);
    }
    Looks().RestoreMaterials();
    Buffs().Release(true, false);
    Auras().ForgetOthers();
    Body().SetFootEffect(false);
    // The hero keeps his controller, since he may rise on the spot; all others stop being in the
    // way.
    if (m_npcSort != eNpcSort::Avatar) {
        Body().SetApplyCharacterCtrl(false);
    }
    // This script may raise the actor again, so HasDied comes last and has to ask IsDead itself.
    Passives().DyingScript();
    HasDied(bNatural);
}

void CBaseNpc::RemoveNpc() {
    // Everyone's sight forgets the actor while he is still in the scene; otherwise they would keep
    // a pointer to someone who has left.
    for (CBaseNpc* const npc : m_pBattleScene->GetNpcs()) {
        npc->Sight().NpcLeaveRange(*this);
    }
    m_pBattleScene->RemoveNpc(m_uiIndex);
    // The model is only hidden; Release is what gives it back.
    if (engine::Object* const model = Body().Model()) {
        model->SetActive(false);
    }
}

void CBaseNpc::Resurrect(bool /*direct*/) {
    BreakFree(*this);
    // Without this the next death would be taken for a repeated one, and NpcDead would return at
    // once.
    m_bDied = false;
    m_stateMgr->Reuse();
    Body().SetApplyRagdoll(false);
    // Health is filled before the scene, the health bar and Idle come into play, as IsDead would
    // still be true for them.
    Health().SetHp(Health().GetMaxHp());
    Health().SetMp(Health().GetMaxMp());
    m_pBattleScene->ResurrectNpc(*this);
    Signs().CreateHpComponent();
    Aim().SetCurrTarget(nullptr);
    Body().SetApplyCharacterCtrl(true);
    Looks().ForgetHiding();
    Looks().ShowAtOnce();
    Body().ScaleTo(1, 0);
    Body().SetDead(false);
    if (Body().Model()) {
        Sight().AddRangeTrigger(); // whoever comes later notices it, too
    }
    EnterState(eActionState::Idle);
    // The argument tells the passives that this is a return; at first loading players pass false.
    Passives().BornScript(true);
}

void CBaseNpc::Release(eObjectDestroyType type) {
    // Whoever he holds is freed first, while states and model are still there.
    ReleaseGrabbed(*this);
    if (engine::Object* const model = Body().Model()) {
        CParticleManager::GetInst().DestoryEffectOnNpcDead(*model);
        // The model may be used again, so it must not be found under this actor's tag.
        model->SetTag(DEFINE::UNTAGGED_OBJECT_TAG);
    }
    Moving().Release();
    // Auras are released before DropManagers clears them along with buffs, AI and states.
    Auras().Release();
    DropManagers();
    Skills().Clear();
    Passives().Forget();
    Hits().Clear();
    Aim().Clear();
    Sight().Clear();
    AllyList.clear();
    m_bLoadComplete = false;
    Clips().Release();
    Weapons().RemoveWeapon();
    Signs().RemoveHpPanel();
    Looks().Release();
    Health().LockHP = false;
    // Last of all, since the steps above still work on the model.
    Body().Release(type);
}

// --- into something else ---

void CBaseNpc::Shapeshift_before() {
    // Unlike Release, this keeps AI, states, buffs and auras: the actor stays the same one and
    // only changes his body. What hangs on the old model or belongs to its skills is dropped.
    if (engine::Object* const model = Body().Model()) {
        CParticleManager::GetInst().DestoryEffectOnNpcDead(*model);
    }
    Weapons().RemoveWeapon();
    Signs().RemoveHpPanel();
    Clips().Release();
    Looks().LetGoOfBody();
    Skills().Clear();
    Passives().Clear();
    Sight().Clear();
    // Stays false until the new model has come and LoadNpcCompleted has run for it.
    m_bLoadComplete = false;
    Body().Release(eObjectDestroyType::Memory);
}

void CBaseNpc::Shapeshift_after(uint32_t uiNpcType, engine::Vector3 position, engine::Quaternion rotation) {
    // Needs Shapeshift_before to have run. The state machine starts afresh, while index, group and
    // level stay as they were.
    m_stateMgr->Reuse();
    InitNpc(uiNpcType, position, rotation);
    Moving().SetChanged();
    Signs().CreateHpComponent();
}

// --- signs and looks ---

void CBaseNpc::RrefeshHPComponent() {
    // The base only refreshes the actor's own bar; the hero's override adds the battle screen and
    // the warning.
    Signs().RefreshHp();
}

engine::Ref<engine::Material> CBaseNpc::ChangeToMaterial(const engine::Ref<engine::Material>& material) {
    return Looks().ReplaceBy(material);
}

engine::Ref<engine::Material> CBaseNpc::ChangeToShader(const engine::Ref<engine::Shader>& shader) {
    return Looks().ReplaceShader(shader);
}

void CBaseNpc::RestoreChangeMaterialParticleMaterial() {
    // NpcDead asks Looks for the same, so a borrowed material does not outlast death.
    Looks().RestoreMaterials();
}

} // namespace game
