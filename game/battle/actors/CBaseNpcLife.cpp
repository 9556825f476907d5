// The life of an actor: born from the tables, given a body, acting each frame, dying, rising or leaving.
#include "engine/base/Numbers.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/body/CRagdoll.hpp"
#include "game/battle/body/HpBar.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/states/LifeStates.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/features/progress/EnterChallenge.hpp"

namespace game {

using engine::Ref;

// The parts get *this while the derived kind is not built yet, so their constructors cannot rely
// on its virtual answers. What must be fresh for each life is set by their Begin(), called from
// Init() and InitNpc().
CBaseNpc::CBaseNpc()
    : m_numbers(std::make_unique<ActorNumbers>(*this)), m_health(std::make_unique<ActorHealth>(*this)),
      m_holds(std::make_unique<ActorHolds>(*this)), m_moving(std::make_unique<ActorMoving>(*this)),
      m_looks(std::make_unique<ActorLooks>(*this)), m_signs(std::make_unique<ActorSigns>(*this)),
      m_sight(std::make_unique<ActorSight>(*this)), m_weapons(std::make_unique<ActorWeapons>(*this)),
      m_passives(std::make_unique<ActorPassives>(*this)) {}

CBaseNpc::~CBaseNpc() {
    // Done in the body of the destructor, while all members still stand. Left to the members' own
    // destruction, the order would follow their declarations instead.
    DropManagers();
}

// They look at the rest of the actor while they go.
void CBaseNpc::DropManagers() {
    // The AI goes first and the states last. Setting an empty pointer to null does nothing, so
    // Init(), Release() and the destructor may each call this without asking who did it before.
    m_pAI = nullptr;
    m_pAuraMgr = nullptr;
    m_buffMgr = nullptr;
    m_stateMgr = nullptr;
}

// --- birth ---

bool CBaseNpc::Init(const NpcBirth& birth) {
    // The same actor can be born again: managers of an earlier life go before the fields and parts
    // they look at are set anew.
    DropManagers();
    m_pBattleScene = birth.scene;
    m_npcGroup = birth.group;
    m_npcSort = birth.sort;
    m_uiNpcType = birth.npcType;
    // Levels below 1 are raised: 0 and -3 both become 1.
    m_wLevel = std::max(birth.level, 1);
    m_uiIndex = birth.index;
    m_sTag = birth.tag;
    m_bDied = false;
    SelfDestruction = false;
    m_pGrabNpc = nullptr;
    m_holds->Begin();
    m_modelSize = 1;
    DropObjectScriptNum = 0;
    m_sight->Begin();
    m_numbers->Begin();
    m_health->Begin();

    m_pAI = std::make_unique<NpcAI>(*this);
    m_pAI->AddAI(birth.extraAI);
    for (const auto& [skillUpID, level] : birth.extraPassive) {
        Passives().AddUnActiveSkill(static_cast<uint32_t>(skillUpID), level);
    }
    m_stateMgr = std::make_unique<CStateManager>(*this);
    m_buffMgr = std::make_unique<CBuffManager>(*this);
    m_pAuraMgr = std::make_unique<CAuraManger>(*this);
    // Paces Recover() and SecondScript() in Update(), once a second.
    m_secondTimer.SetTimer(1);
    m_comboTimer.Release();
    // Comes after the managers are made, so the card and the model's request already find AI,
    // states and buffs in place. The body itself is only taken up later, in Update().
    InitNpc(birth.npcType, m_wLevel, birth.position, birth.rotation);
    Signs().CreateHpComponent();
    return true;
}

// Shared by birth and shapeshift, which is why it sets the type again. A shapeshift passes the
// level it already has, so the new row starts at the old level.
void CBaseNpc::InitNpc(uint32_t npcType, int32_t level, engine::Vector3 position, engine::Quaternion rotation) {
    m_uiNpcType = npcType;
    m_moving->Begin();
    InitCharacterCard(level);
    CreateNpc(position, rotation);
}

// The model's answer comes with the scene's next update at the earliest, so that first and later battles are alike.
// It is asked for once its clips are there, where they lie in an asset of their own.
void CBaseNpc::LoadModel(std::unique_ptr<CObject> model, const std::string& clips) {
    m_pNpcObj = std::move(model);
    m_pNpcObj->Name = engine::ToText(m_uiIndex);
    m_pNpcObj->IsMemoryFactory = true;
    // Only leaves a note; Update() does the work. A failed load sets the flag as well, and
    // Update() then clears it without a body.
    m_pNpcObj->CallBack = [this](engine::Object* object) { // the handle ends with the actor
        m_bodyArrived = true;
        if (!object) {
            MyLog::LogError("加载资源失败");
        }
    };
    // Cleared before anything is asked for: an answer for an earlier body is forgotten, and a
    // quick one for this body is not wiped out.
    m_bodyArrived = false;
    // Clips named "0" count as none, like an empty name, and the model is asked for at once.
    if (clips.empty() || clips == "0") {
        m_pNpcObj->LoadObject();
        return;
    }
    LoadHelp::LoadObject(
        "", clips, LoadPriority::Normal,
        [body = engine::Ref<CObject>(m_pNpcObj.get())](const std::string&, const auto&) {
            // The clips may come after the actor has let go of this body. The Ref is empty then,
            // and nothing is loaded for nobody.
            if (body) {
                body->LoadObject();
            }
        },
        false, true);
}

// Runs for every body and not just the first: after a shapeshift the new model comes this way too,
// so the AI hears Born again and the weapon is taken anew.
void CBaseNpc::LoadNpcCompleted(engine::Object& object) {
    InitModel(object);
    LoadAI();
    Sight().AddRangeTrigger();
    m_bLoadComplete = true;
    Moving().FixPosition();
    m_weapons->TakeWeapon();
    // Told after LoadAI(), so that what the kind has just given its AI can answer to the birth.
    if (m_pAI) {
        m_pAI->UpdateCondition(eExtraAICondition::Born, "");
    }
    if (!m_sTag.empty() && m_sTag != DEFINE::UNTAGGED_OBJECT_TAG) {
        object.SetTag(m_sTag);
    }
    // A boss is not shown here; whoever brings him on has to do it.
    if (!IsBoss()) {
        ShowNpc(true);
    }
    // The buff manager lives since Init(), longer than any body, so buffs can be there before the
    // model that shows them.
    if (m_buffMgr) {
        m_buffMgr->ShowEffects();
    }
    if (m_pBattleScene && m_npcGroup == eNpcGroup::Justice) {
        m_pBattleScene->LetPassProtectNpc();
    }
}

void CBaseNpc::RrefeshHPComponent() {
    m_signs->RefreshHp();
}

// --- each frame ---

void CBaseNpc::Update() {
    // The flag is taken back even if there is no model, so one answer is handled once. When the
    // body has come, the rest of this frame already runs with it.
    if (std::exchange(m_bodyArrived, false) && Model()) {
        LoadNpcCompleted(*Model());
    }
    // Stands before the return below, so looks go on changing while the actor is held or has no
    // body. Everything after it waits.
    m_looks->Update();
    if (m_holds->Forbid(&Hold::living) || !Model()) {
        return;
    }
    if (m_comboTimer.IsExpired(false)) {
        BreakNormalSkill(DefaultSkillID());
    }
    if (m_stateMgr) {
        m_stateMgr->Update();
    }
    if (m_pAnimator) {
        m_pAnimator->Update();
    }
    if (m_pAI) {
        m_pAI->Update();
    }
    if (m_pAuraMgr) {
        m_pAuraMgr->Update();
    }
    if (m_buffMgr) {
        m_buffMgr->Update();
    }
    m_weapons->Update();
    if (m_pRagdoll) {
        m_pRagdoll->Update();
    }
    m_signs->Update();
    Moving().CheckGoThroughAirWall();
    // The dead are left out because IsDead() asks for health alone: any health gained here would
    // make it false without Resurrect(), while m_bDied stayed set and the next death was ignored.
    if (m_secondTimer.IsExpired(true) && !IsDead()) {
        m_health->Recover();
        Passives().SecondScript();
    }
    m_numbers->Update();
}

// --- states ---

void CBaseNpc::EnterState(eActionState state, bool force) {
    if (!m_stateMgr) {
        return;
    }
    m_stateMgr->EnterState(state, force);
    if (NpcEnterStateEvent) {
        NpcEnterStateEvent(*this, state);
    }
    Weapons().ResetWeaponAnimtor();
}

// Unlike an entry, leaving is not told to NpcEnterStateEvent and does not touch the weapons.
void CBaseNpc::LeaveState(eActionState state) {
    if (m_stateMgr) {
        m_stateMgr->LeaveState(state);
    }
}

eActionState CBaseNpc::GetCurrActState() const {
    return m_stateMgr ? m_stateMgr->GetCurrActState() : eActionState::None;
}

CBaseState* CBaseNpc::GetCurrState() const {
    return m_stateMgr ? m_stateMgr->GetCurrState() : nullptr;
}

CBaseState* CBaseNpc::GetState(eActionState state) const {
    return m_stateMgr ? m_stateMgr->GetState(state) : nullptr;
}

bool CBaseNpc::NotInAction() {
    const CBaseState* const state = GetCurrState();
    // While the timer runs the state's own check is not asked at all. With SetActionTimer(2) the
    // actor is busy for two seconds, even if its state would already be done.
    return state && (m_ActionTimer.IsStart() ? m_ActionTimer.IsExpired(false)
                                             : state->CheckActState() != eCheckActState::StartCheck);
}

void CBaseNpc::SetActionTimer(float seconds) {
    if (seconds != 0) {
        m_ActionTimer.SetTimer(static_cast<double>(seconds));
    }
}

void CBaseNpc::SetTrusteeship(bool trusteeship) {
    if (m_bTrusteeship && !trusteeship) {
        SetCurrTarget(nullptr);
        if (CanActManully()) { // else it has begun something, or lies there
            EnterState(eActionState::Idle);
        }
    }
    m_bTrusteeship = trusteeship;
}

// --- death ---

bool CBaseNpc::IsDead() const {
    // Health alone decides. m_bDied is another matter: it says that NpcDead() has run, and health
    // can reach 0 before that.
    return m_health->GetHp() <= 0;
}

// Health, layer and the attacker are set before the Dead state is entered, the scene, the AI and
// the buffs are told after it, and the actor's own dying script comes last. Resurrect() undoes
// much of this, so a step added here may need its counterpart there.
void CBaseNpc::NpcDead(bool bNatural, CBaseNpc* attacker, bool /*fromMessage*/) {
    if (std::exchange(m_bDied, true)) {
        return; // loot, missions and conditions count once
    }
    EntryPrice::Take(); // grabs kill without a blow
    m_bNaturalDeath = bNatural;
    // Death need not come from a blow: DelayRemoveNpc() kills with health left. From here on
    // IsDead() is true for everybody who is told below.
    Health().SetHp(0);
    if (engine::Object* const model = Model()) {
        Common::SetObjectAlllayer(*model, DEFINE::DEAD_LAYER);
    }
    if (auto* const dead = dynamic_cast<CDeadState*>(GetState(eActionState::Dead))) {
        // Must come before the entry below, which starts the state. Null is passed on too, so an
        // attacker from an earlier death does not remain.
        dead->SetAttacker(attacker);
    }
    if (attacker) {
        attacker->Passives().DeadScript();
    }
    EnterState(eActionState::Dead, true);
    m_pBattleScene->LoseTarget(*this, true);
    Signs().RemoveHpPanel();
    if (m_pAI) {
        m_pAI->UpdateCondition(eExtraAICondition::Dead, "");
    }
    m_looks->RestoreMaterials();
    if (m_buffMgr) {
        m_buffMgr->Release(true, false);
    }
    m_auraList.clear(); // who rises in one has its buff again
    SetFootEffect(false);
    ReleaseGrabbed(*this);
    // The hero keeps his controller when he dies. Others get theirs back in Resurrect().
    if (m_npcSort != eNpcSort::Avatar) {
        SetApplyCharacterCtrl(false);
    }
    // Last, because a script may raise the actor again: done earlier, the steps above would take
    // away what Resurrect() had just given back.
    Passives().DyingScript();
}

void CBaseNpc::RemoveNpc() {
    // Done while the scene still lists everybody, before the actor is taken out below.
    for (CBaseNpc* const npc : m_pBattleScene->GetNpcs()) {
        npc->Sight().NpcLeaveRange(*this);
    }
    m_pBattleScene->RemoveNpc(m_uiIndex);
    // The body stays with the actor until Release(), and is hidden for that time.
    if (engine::Object* const model = Model()) {
        model->SetActive(false);
    }
}

// Needs a battle: the scene and the state manager are used without asking. Health is filled before
// Idle is entered and BornScript() runs, so both find a living actor.
void CBaseNpc::Resurrect(bool /*direct*/) {
    BreakFree(*this);
    // Without this the next NpcDead() would return at once, and the actor could not die a second
    // time.
    m_bDied = false;
    m_stateMgr->Reuse();
    SetApplyRagdoll(false);
    Health().SetHp(Health().GetMaxHp());
    Health().SetMp(Health().GetMaxMp());
    m_pBattleScene->ResurrectNpc(*this);
    Signs().CreateHpComponent();
    SetCurrTarget(nullptr);
    SetApplyCharacterCtrl(true);
    m_looks->ForgetHiding();
    m_looks->ShowAtOnce();
    ScaleTo(1, 0);
    if (engine::Object* const model = Model()) {
        // Takes the model back from the layer of the dead, where NpcDead() has put it.
        Common::SetObjectAlllayer(*model, m_nLayer);
        Sight().AddRangeTrigger(); // whoever comes later notices it, too
    }
    EnterState(eActionState::Idle);
    Passives().BornScript(true);
}

// Whatever touches the model comes before the end, where the body is given away. A second call
// finds no model and no managers and does little more than clear empty lists.
void CBaseNpc::Release(eObjectDestroyType type) {
    ReleaseGrabbed(*this);
    if (engine::Object* const model = Model()) {
        CParticleManager::GetInst().DestoryEffectOnNpcDead(*model);
        // The tag was set in LoadNpcCompleted(); without this it would go to the body's next owner
        // through the pool.
        model->SetTag(DEFINE::UNTAGGED_OBJECT_TAG);
    }
    m_moving->Release();
    // The auras are released by themselves first, while buffs and states still exist;
    // DropManagers() only destroys them.
    if (m_pAuraMgr) {
        m_pAuraMgr->Release();
    }
    DropManagers();
    m_skillList.clear();
    m_passives->Forget();
    m_DefaultSkill = nullptr;
    m_sight->Clear();
    m_auraList.clear();
    m_targetList.clear();
    m_allyList.clear();
    SkillResultList.clear();
    ScriptSkillHitList.clear();
    m_bLoadComplete = false;
    m_uiCurrUseSkillType = 0;
    m_pRagdoll = nullptr;
    m_pAnimator = nullptr;
    Weapons().RemoveWeapon();
    Signs().RemoveHpPanel();
    m_looks->Release();
    m_health->LockHP = false;
    ScaleTo(1, 0); // for the body's next owner
    if (m_pNpcObj) {
        m_pNpcObj->DestroyGameObject(type);
        m_pNpcObj = nullptr;
    }
}

// --- into something else ---

void CBaseNpc::Shapeshift_before(uint32_t /*uiNpcType*/) {
    if (m_pNpcObj) {
        CParticleManager::GetInst().DestoryEffectOnNpcDead(*Model());
    }
    Weapons().RemoveWeapon();
    Signs().RemoveHpPanel();
    m_pRagdoll = nullptr;
    m_pAnimator = nullptr;
    m_looks->LetGoOfBody();
    m_skillList.clear();
    m_DefaultSkill = nullptr;
    m_passives->Clear();
    m_sight->Clear();
    m_bLoadComplete = false;
    ScaleTo(1, 0);
    m_pNpcObj = nullptr; // back to its pool
}

// To be called after Shapeshift_before(), which has emptied the actor. Health is not set here. The
// new body comes with a later Update(), and until then LoadComplete() stays false.
void CBaseNpc::Shapeshift_after(uint32_t uiNpcType, engine::Vector3 position, engine::Quaternion rotation) {
    m_stateMgr->Reuse();
    InitNpc(uiNpcType, m_wLevel, position, rotation);
    Moving().SetChanged();
    Signs().CreateHpComponent();
}

// --- summoned ones ---

void CBaseNpc::ChildDead(uint32_t index) {
    // An index that is not in the list changes nothing, so telling it twice does no harm.
    std::erase(m_allyList, index);
}

void CBaseNpc::DelayRemoveNpc(CBaseNpc& summoned) {
    // One without a body, or already dead, is only struck off the list. The others die naturally
    // without an attacker, so nobody's DeadScript() runs for them.
    if (summoned.Model() && !summoned.IsDead()) {
        summoned.NpcDead(true, nullptr);
        summoned.RemoveNpc();
    }
    // The summoned one can still be asked after RemoveNpc(), because the scene releases it only
    // with its next update.
    ChildDead(summoned.Index());
}

} // namespace game
