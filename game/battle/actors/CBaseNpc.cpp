#include "game/battle/actors/CBaseNpc.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/body/HpBar.hpp"
#include "game/battle/buffs/CAura.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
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

CBaseNpc::CBaseNpc()
    : m_numbers(std::make_unique<ActorNumbers>(*this)), m_health(std::make_unique<ActorHealth>(*this)),
      m_guard(std::make_unique<ActorGuard>(*this)), m_holds(std::make_unique<ActorHolds>(*this)),
      m_body(std::make_unique<ActorBody>(*this)), m_clips(std::make_unique<ActorClips>(*this)),
      m_moving(std::make_unique<ActorMoving>(*this)), m_looks(std::make_unique<ActorLooks>(*this)),
      m_signs(std::make_unique<ActorSigns>(*this)), m_sight(std::make_unique<ActorSight>(*this)),
      m_weapons(std::make_unique<ActorWeapons>(*this)), m_skills(std::make_unique<ActorSkills>(*this)),
      m_passives(std::make_unique<ActorPassives>(*this)), m_hits(std::make_unique<ActorHits>(*this)),
      m_aim(std::make_unique<ActorAim>(*this)), m_buffMgr(std::make_unique<CBuffManager>(*this)),
      m_pAuraMgr(std::make_unique<CAuraManger>(*this)) {}

CBaseNpc::~CBaseNpc() {
    DropManagers();
}

// They look at the rest of the actor while they go.
void CBaseNpc::DropManagers() {
    m_pAI = nullptr;
    m_pAuraMgr->Clear();
    m_buffMgr->Clear();
    m_stateMgr = nullptr;
}

// --- birth ---

bool CBaseNpc::Init(const NpcBirth& birth) {
    DropManagers();
    m_pBattleScene = birth.scene;
    m_npcGroup = birth.group;
    m_npcSort = birth.sort;
    m_uiNpcType = birth.npcType;
    m_wLevel = std::max(birth.level, 1);
    m_uiIndex = birth.index;
    m_sTag = birth.tag;
    m_bDied = false;
    SelfDestruction = false;
    m_pGrabNpc = nullptr;
    m_holds->Begin();
    DropObjectScriptNum = 0;
    m_sight->Begin();
    m_numbers->Begin();
    m_health->Begin();

    m_pAI = std::make_unique<NpcAI>(*this);
    m_pAI->AddAI(birth.extraAI);
    for (const auto& [skillUpID, level] : birth.extraPassive) {
        m_passives->AddUnActiveSkill(static_cast<uint32_t>(skillUpID), level);
    }
    m_stateMgr = std::make_unique<CStateManager>(*this);
    m_secondTimer.SetTimer(1);
    m_skills->Begin();
    InitNpc(birth.npcType, birth.position, birth.rotation);
    m_signs->CreateHpComponent();
    return true;
}

void CBaseNpc::InitNpc(uint32_t npcType, engine::Vector3 position, engine::Quaternion rotation) {
    m_uiNpcType = npcType;
    m_moving->Begin();
    InitCharacterCard(m_wLevel);
    CreateNpc(position, rotation);
}

void CBaseNpc::LoadNpcCompleted(engine::Object& object) {
    m_body->InitModel();
    LoadAI();
    m_sight->AddRangeTrigger();
    m_bLoadComplete = true;
    m_moving->FixPosition();
    m_weapons->TakeWeapon();
    if (m_pAI) {
        m_pAI->UpdateCondition(eExtraAICondition::Born);
    }
    if (!m_sTag.empty() && m_sTag != DEFINE::UNTAGGED_OBJECT_TAG) {
        object.SetTag(m_sTag);
    }
    if (!IsBoss()) {
        m_body->ShowNpc(true);
    }
    m_buffMgr->ShowEffects();
    if (m_pBattleScene && m_npcGroup == eNpcGroup::Justice) {
        m_pBattleScene->LetPassProtectNpc();
    }
}

void CBaseNpc::BuildAnimator() {
    if (GetCurrActState() == eActionState::None) {
        EnterState(eActionState::Idle);
    }
}

// --- each frame ---

void CBaseNpc::Update() {
    if (m_body->HasCome()) {
        LoadNpcCompleted(*m_body->Model());
    }
    m_looks->Update();
    if (m_holds->Forbid(&Hold::living) || !m_body->Model()) {
        return;
    }
    m_skills->Update();
    if (m_stateMgr) {
        m_stateMgr->Update();
    }
    m_clips->Update();
    if (m_pAI) {
        m_pAI->Update();
    }
    m_pAuraMgr->Update();
    m_buffMgr->Update();
    m_weapons->Update();
    m_body->Update();
    m_signs->Update();
    m_moving->CheckGoThroughAirWall();
    if (m_secondTimer.IsExpired(true) && !IsDead()) {
        m_health->Recover();
        m_passives->SecondScript();
    }
    m_numbers->Update();
}

// --- death ---

bool CBaseNpc::IsDead() const {
    return m_health->GetHp() <= 0;
}

void CBaseNpc::NpcDead(bool bNatural, CBaseNpc* attacker) {
    if (std::exchange(m_bDied, true)) {
        return; // loot, missions and conditions count once
    }
    EntryPrice::Take(); // grabs kill without a blow
    m_bNaturalDeath = bNatural;
    m_health->SetHp(0);
    m_body->SetDead(true);
    if (auto* const dead = dynamic_cast<CDeadState*>(GetState(eActionState::Dead))) {
        dead->SetAttacker(attacker);
    }
    if (attacker) {
        attacker->Passives().DeadScript();
    }
    EnterState(eActionState::Dead, true);
    m_pBattleScene->LoseTarget(*this, true);
    m_signs->RemoveHpPanel();
    if (m_pAI) {
        m_pAI->UpdateCondition(eExtraAICondition::Dead);
    }
    m_looks->RestoreMaterials();
    m_buffMgr->Release(true, false);
    m_pAuraMgr->ForgetOthers();
    m_body->SetFootEffect(false);
    ReleaseGrabbed(*this);
    if (m_npcSort != eNpcSort::Avatar) {
        m_body->SetApplyCharacterCtrl(false);
    }
    m_passives->DyingScript();
    HasDied(bNatural);
}

void CBaseNpc::RemoveNpc() {
    for (CBaseNpc* const npc : m_pBattleScene->GetNpcs()) {
        npc->Sight().NpcLeaveRange(*this);
    }
    m_pBattleScene->RemoveNpc(m_uiIndex);
    if (engine::Object* const model = m_body->Model()) {
        model->SetActive(false);
    }
}

void CBaseNpc::Resurrect(bool /*direct*/) {
    BreakFree(*this);
    m_bDied = false;
    m_stateMgr->Reuse();
    m_body->SetApplyRagdoll(false);
    m_health->SetHp(m_health->GetMaxHp());
    m_health->SetMp(m_health->GetMaxMp());
    m_pBattleScene->ResurrectNpc(*this);
    m_signs->CreateHpComponent();
    m_aim->SetCurrTarget(nullptr);
    m_body->SetApplyCharacterCtrl(true);
    m_looks->ForgetHiding();
    m_looks->ShowAtOnce();
    m_body->ScaleTo(1, 0);
    m_body->SetDead(false);
    if (m_body->Model()) {
        m_sight->AddRangeTrigger(); // whoever comes later notices it, too
    }
    EnterState(eActionState::Idle);
    m_passives->BornScript(true);
}

void CBaseNpc::Release(eObjectDestroyType type) {
    ReleaseGrabbed(*this);
    if (engine::Object* const model = m_body->Model()) {
        CParticleManager::GetInst().DestoryEffectOnNpcDead(*model);
        model->SetTag(DEFINE::UNTAGGED_OBJECT_TAG);
    }
    m_moving->Release();
    m_pAuraMgr->Release();
    DropManagers();
    m_skills->Clear();
    m_passives->Forget();
    m_hits->Clear();
    m_aim->Clear();
    m_sight->Clear();
    AllyList.clear();
    m_bLoadComplete = false;
    m_clips->Release();
    m_weapons->RemoveWeapon();
    m_signs->RemoveHpPanel();
    m_looks->Release();
    m_health->LockHP = false;
    m_body->Release(type);
}

// --- into something else ---

void CBaseNpc::Shapeshift_before() {
    if (engine::Object* const model = m_body->Model()) {
        CParticleManager::GetInst().DestoryEffectOnNpcDead(*model);
    }
    m_weapons->RemoveWeapon();
    m_signs->RemoveHpPanel();
    m_clips->Release();
    m_looks->LetGoOfBody();
    m_skills->Clear();
    m_passives->Clear();
    m_sight->Clear();
    m_bLoadComplete = false;
    m_body->Release(eObjectDestroyType::Memory);
}

void CBaseNpc::Shapeshift_after(uint32_t uiNpcType, engine::Vector3 position, engine::Quaternion rotation) {
    m_stateMgr->Reuse();
    InitNpc(uiNpcType, position, rotation);
    m_moving->SetChanged();
    m_signs->CreateHpComponent();
}

// --- signs and looks ---

void CBaseNpc::RrefeshHPComponent() {
    m_signs->RefreshHp();
}

engine::Ref<engine::Material> CBaseNpc::ChangeToMaterial(const engine::Ref<engine::Material>& material) {
    return m_looks->ReplaceBy(material);
}

engine::Ref<engine::Material> CBaseNpc::ChangeToShader(const engine::Ref<engine::Shader>& shader) {
    return m_looks->ReplaceShader(shader);
}

void CBaseNpc::RestoreChangeMaterialParticleMaterial() {
    m_looks->RestoreMaterials();
}

} // namespace game
