/*
 * Gives the hero and his ghosts what they share on top of CBaseNpc: the row with their model,
 * weapon and speeds, the shards and relic they carry, and their way of moving and rising again.
 * Init must find the row first, because the base's Init already creates the model from it. Once
 * the model has come, LoadNpcCompleted binds shards and relic to it. Blows given and taken are
 * passed on to the shards. Release gives these extras back before the base clears the actor.
 */
#include "game/battle/actors/BaseBattlePlayer.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Dragonshard.hpp"
#include "game/battle/actors/Pet.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/PlaySound.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

// Defined here, where Dragonshard and Pet are complete types; the header only declares them.
BaseBattlePlayer::BaseBattlePlayer() = default;
BaseBattlePlayer::~BaseBattlePlayer() = default;

// --- coming into being ---

bool BaseBattlePlayer::Init(const NpcBirth& birth) {
    // Looked up before the base's Init, which reaches CreateNpc and reads the model path from this
    // row. Without a row nothing else is started, and the getters below answer with empty values.
    m_pPlayerLoader = HolderManager::m_PlayerHolder.GetStaticInfo(birth.npcType);
    if (!m_pPlayerLoader) {
        MyLog::LogError(engine::Concat("can't find Player:", birth.npcType, " in player.txt"));
        return false;
    }
    NextPosition = engine::Vector3(0);
    Weapons().SetWeaponID(static_cast<uint32_t>(m_pPlayerLoader->Weapon));
    const FloatList speeds = GetAniMoveSpeed();
    // The second entry of the animation speeds is the one used; a row with fewer than two gives 0.
    Moving().SetOrigionSpeed(speeds.size() > 1 ? speeds[1] : 0, m_pPlayerLoader->m_moveSpeed);
    return CBaseNpc::Init(birth);
}

void BaseBattlePlayer::InitCharacterCard(int32_t /*level*/) {
    // Walking is derived from running speed: 6 becomes 4. The level plays no part, as the value
    // comes from the card already set.
    Numbers().SetOriginAttr(EnumAttr::ATTR_WALKSPEED, Numbers().OriginCard().GetAttr(EnumAttr::ATTR_SPEED) / 1.5);
}

void BaseBattlePlayer::UpdateOriginCard(const stCharacterCard& card) {
    Numbers().SetOriginCard(card);
    // The old additions are forgotten before the sum is made again, so that they do not end up on
    // top of the new card.
    Numbers().ForgetAdditions();
    Numbers().UpdateCharacterCard();
}

void BaseBattlePlayer::CreateNpc(engine::Vector3 position, engine::Quaternion rotation) {
    Body().LoadModel({.model = m_pPlayerLoader->ModelPath,
                      .type = eObjectType::Partner,
                      .layer = NpcSort() == eNpcSort::Avatar ? DEFINE::AVATAR_LAYER : DEFINE::MONSTER_LAYER,
                      .position = ActorBody::OnGround(position, 0.5f),
                      .rotation = rotation});
}

void BaseBattlePlayer::LoadNpcCompleted(engine::Object& object) {
    // The base prepares the body first; clothes, animator, shards and relic all need the finished
    // model.
    CBaseNpc::LoadNpcCompleted(object);
    Common::ShowAvatarClothes(&object, false);
    Clips().LoadAcnimatorCtrl(LoadHelp::AnimatorPath(m_pPlayerLoader->ModelPath));
    // Shards may have been made before there was a model to hang on, so they are bound now.
    for (const engine::Ref<Dragonshard>& shard : m_DragonshardList) {
        if (shard) {
            shard->BindParentTransfrom();
        }
    }
    Passives().BornScript(false);
    const ReliceContent* const relic = ReliceManager::GetInst().GetRelice();
    // A key of 0 stands for wearing no relic.
    m_reliceLoad.ReloadRelice(relic ? relic->Key : 0, object);
}

void BaseBattlePlayer::BuildAnimator() {
    CBaseNpc::BuildAnimator();
    Body().Model()->GetOrAdd<PlaySound>().StepHandle =
        [this](int32_t step) { // the model is given back before the actor goes
            if (NpcSort() == eNpcSort::Avatar) {
                // The sound is picked by job and step: job 2 with step 1 plays 521. Ghosts walk
                // without a sound.
                Signs().CreateSound(static_cast<uint32_t>(500 + 10 * JobType() + step));
            }
        };
    // Read after the base, which enters Idle if there was no state yet, so a new actor starts with
    // root motion on.
    Clips().SetApplyRootMotion(GetCurrActState() == eActionState::Idle);
}

void BaseBattlePlayer::TakeStageBuff() {
    // A stage without a row or with a buff of 0 adds nothing.
    if (const SceneContent* const stage = CurrBattleScene()->GetSceneLoader(); stage && stage->AvatarBuff != 0) {
        Buffs().AddBuff(static_cast<uint32_t>(stage->AvatarBuff), nullptr, nullptr, false);
    }
}

void BaseBattlePlayer::BindPet(Pet& pet) {
    // Both sides are tied here, so that each can find the other.
    m_myPet = &pet;
    pet.SetMyMaster(*this);
}

// --- what its row says ---

int32_t BaseBattlePlayer::JobType() const {
    // Common needs a row to read, so without one the answer is the Error job.
    return m_pPlayerLoader ? Common::GetJobType(*m_pPlayerLoader) : int32_t{eJobType::Error};
}

std::vector<float> BaseBattlePlayer::GetAniMoveSpeed() const {
    return m_pPlayerLoader ? m_pPlayerLoader->m_AniMoveSpeed : FloatList();
}

float BaseBattlePlayer::GetMaxMoveSpeed() const {
    return m_pPlayerLoader ? m_pPlayerLoader->m_MaxMoveSpeed : 0;
}

uint32_t BaseBattlePlayer::GetDeadActID() const {
    return m_pPlayerLoader ? static_cast<uint32_t>(m_pPlayerLoader->m_DeadActID) : 0;
}

std::string BaseBattlePlayer::GetName() const {
    return m_pPlayerLoader ? Common::GetText(m_pPlayerLoader->NpcName) : "";
}

// --- moving ---

void BaseBattlePlayer::CheckRotateOrRun(engine::Vector3 destination, bool turn, bool usePath) {
    // Running is asked for as a command, so it goes through the same gate as other orders and may
    // be refused.
    Command(RunToCommandArg{destination, turn, usePath});
}

void BaseBattlePlayer::SimpleMove(engine::Vector3 direction, float speed) {
    constexpr float Pull = 0.5f; // metres a call
    engine::CharacterController* const controller = Body().NpcCollider();
    // The model is only touched after this check; an actor without a working controller or hidden
    // in the scene stays where he is.
    if (!Body().ApplyCharacterCtrl() || !Body().Model()->ActiveInScene()) {
        return;
    }
    const engine::Vector3 before = Body().GetPosition();
    const engine::Vector3 velocity = engine::Normalized(direction) * speed;
    // The way ahead depends on the frame time, the pull down does not: at speed 6 and a frame of
    // 0.02 he goes 0.12 forward and is pressed 0.5 down, which keeps him on the ground over steps
    // and slopes.
    controller->Move(velocity * engine::Clock::Delta() - engine::Up * Pull);
    if (velocity == engine::Vector3(0)) { // it only settles
        // When standing, only the new height is kept, so that the collision cannot push him
        // sideways frame by frame.
        Body().GetTransform()->SetPosition({before.x, Body().GetPosition().y, before.z});
    }
}

// --- blows ---

void BaseBattlePlayer::HasStruck() {
    TriggerShards(eTriggerType::attack);
}

void BaseBattlePlayer::WasStruck(CBaseNpc& /*attacker*/, const SkillContent* /*skill*/) {
    TriggerShards(eTriggerType::defence);
}

void BaseBattlePlayer::TriggerShards(int32_t moment) const {
    // Goes through a copy, because a shard's event may change the list while the loop is running.
    for (const engine::Ref<Dragonshard>& shard : std::vector(m_DragonshardList)) {
        if (shard) {
            shard->TriggerEvent(moment);
        }
    }
}

void BaseBattlePlayer::PlayBehitSound() {
    // The list must not be empty, as one of its sounds is picked by chance.
    if (m_pPlayerLoader && !m_pPlayerLoader->BehitSoundID.empty()) {
        Signs().CreateSound(static_cast<uint32_t>(engine::Random::Pick(m_pPlayerLoader->BehitSoundID)));
    }
}

// --- its end ---

void BaseBattlePlayer::Resurrect(bool direct) {
    constexpr uint32_t ReliveBuff = 2009;
    // The base has to come first: it fills health and makes the state machine usable again, ending
    // in Idle, from where the Resurrect state is entered.
    CBaseNpc::Resurrect(false);
    EnterState(eActionState::Resurrect);
    if (direct) {
        // A direct return skips the rising: the state is left at once. Otherwise the resurrection
        // skill is played, ordered by script.
        LeaveState(eActionState::Resurrect);
    } else {
        Command(UseSkillCommandArg{
            .uSkillid = DEFINE::AVATAR_RESURRECT_SKILL, .targetList = Aim().TargetList(), .bByScript = true});
    }
    Buffs().AddBuff(ReliveBuff, nullptr, nullptr, false);
    Looks().Appear(0);
}

void BaseBattlePlayer::RemoveShards() {
    // The list is emptied before the first shard goes, so anything that looks at it during the
    // removal finds none.
    for (const engine::Ref<Dragonshard>& shard : std::exchange(m_DragonshardList, {})) {
        if (shard) {
            CurrBattleScene()->RemoveNpc(shard->Index());
        }
    }
}

void BaseBattlePlayer::Release(eObjectDestroyType type) {
    // Shards and relic go while the actor still has his scene and model; the base takes both apart
    // afterwards.
    RemoveShards();
    m_extraSkill2List.clear();
    m_reliceLoad.Release();
    CBaseNpc::Release(type);
}

} // namespace game
