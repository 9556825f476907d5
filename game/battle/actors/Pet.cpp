/*
 * Lets a companion stroll near its master, run after him, jump to him when he is far off, and cast
 * skills for him. A state machine chooses among these; Wander and Follow only pick a direction
 * through TurnTo, and Steer turns it into a height and a destination. The master's own changes of
 * state come in through an event and are queued for the machine. Init has to find the table rows
 * before the body is loaded, and nothing moves until SetMyMaster has been called and the clips
 * have come.
 */
#include "game/battle/actors/Pet.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/effects/placed/PetParticleRoot.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/HolderManager.hpp"

namespace game {

namespace {

using engine::Vector3;

// Measured over the ground, as FromMaster gives it. With a PetFollowRadius of 3, a pet 10 away
// runs after him, and one 25 away jumps to him instead.
constexpr float Edge = 20; // farther away it does not run
constexpr const char* SkillToCast = "skill";

} // namespace

Pet::Pet() {
    SetUpFSM();
}

void Pet::SetUpFSM() {
    using State = ePetState;
    using enum ePetEvent;
    // Skills and jumps start only from these two states; Skill and Blink have no transition for
    // USE_SKILL or LEAVE_EDGE.
    for (const State state : {State::Wander, State::Follow}) {
        m_petFSM.AddTransistion(state, USE_SKILL, State::Skill);
        m_petFSM.AddTransistion(state, LEAVE_EDGE, State::Blink);
        // A finished countdown makes the new state choose its own direction in its first update,
        // rather than complete a turn which the last state began.
        m_petFSM.AddEntry(state, [this](State) { m_timeCountDown = 0; });
    }
    m_petFSM.AddTransistion(State::Wander, LEAVE_WANDER_CIRCLE, State::Follow);
    m_petFSM.AddTransistion(State::Follow, ENTER_WANDER_CIRCLE, State::Wander);
    m_petFSM.AddTransistion(State::Skill, USE_SKILL_DONE, State::Wander);
    m_petFSM.AddTransistion(State::Blink, BLINK_DONE, State::Wander);

    m_petFSM.AddEntry(State::Skill, [this](State) { UseSkill(); });
    m_petFSM.AddUpdate(State::Wander, [this](State) { Wander(); });
    m_petFSM.AddUpdate(State::Follow, [this](State) { Follow(); });
    m_petFSM.AddUpdate(State::Blink, [this](State) { Blink(); });
    // UseSkill runs on entry and this only watches for the end. If no skill was started, the
    // action state is not Skill either, so the pet returns to Wander and cannot get stuck here.
    m_petFSM.AddUpdate(State::Skill, [this](State) {
        if (GetCurrActState() != eActionState::Skill) {
            m_petFSM.TriggerEventQueued(USE_SKILL_DONE);
        }
    });
    // Belongs to no single state: height and destination are kept up whichever one is active.
    m_petFSM.AddLateUpdate([this](State) { Steer(); });
    m_petFSM.Init(State::Wander);
}

// --- coming into being ---

bool Pet::Init(const NpcBirth& birth) {
    constexpr float RunSpeed = 6; // no hero is faster
    // Both rows are looked up before CBaseNpc::Init, because CreateNpc and the speed getters use
    // m_model without a check. When either is missing, Init stops here with nothing else set up.
    m_pPetLoader = HolderManager::m_PetHolder.GetStaticInfo(static_cast<int32_t>(birth.npcType));
    m_model = m_pPetLoader ? m_pPetLoader->ModelLoader() : nullptr;
    if (!m_model) {
        return false;
    }
    m_currentHeight = birth.position.y + m_model->PetFlyHeight;
    // Entry 1 of the list is taken, so a list with fewer than two entries gives 0.
    Moving().SetOrigionSpeed(m_model->AniMoveSpeed.size() > 1 ? m_model->AniMoveSpeed[1] : 0, RunSpeed);
    CBaseNpc::Init(birth);
    for (const int32_t id : m_model->PetSkills) {
        if (const PetSkillContent* const skill = HolderManager::m_PetSkillHolder.GetStaticInfo(id)) {
            Skills().AddSkill(static_cast<uint32_t>(skill->PetSkillIndex));
        }
    }
    Buffs().AddBuff(DEFINE::FOREVER_INVINCIBILITY_BUFF_ID, nullptr, nullptr, false);
    return true;
}

// The level plays no part. The attack value is filled in later, from the master, by SetMyMaster.
void Pet::InitCharacterCard(int32_t /*level*/) {
    for (const int32_t attribute : {EnumAttr::ATTR_MAX_MOVE_SPEED, EnumAttr::ATTR_SPEED, EnumAttr::ATTR_WALKSPEED}) {
        Numbers().SetOriginAttr(attribute, 1);
    }
}

void Pet::CreateNpc(Vector3 position, engine::Quaternion rotation) {
    Body().LoadModel({.model = m_model->Path,
                      .type = eObjectType::Pet,
                      .layer = DEFINE::PET_LAYER,
                      .position = position,
                      .rotation = rotation});
}

// The clips are asked for last and arrive on their own time; Update keeps the state machine
// waiting until they are there.
void Pet::LoadNpcCompleted(engine::Object& object) {
    CBaseNpc::LoadNpcCompleted(object);
    object.GetTransform().SetLocalScale(Vector3(m_model->ModleScale));
    Body().SetApplyCharacterCtrl(false); // it is in nobody's way
    Aim().CountAttackRange();
    PetParticleRoot::SetPetParticals(object, Hero().Level());
    Clips().LoadAcnimatorCtrl(LoadHelp::AnimatorPath(m_model->Path));
}

std::string Pet::GetName() const {
    return Common::GetText(m_pPetLoader->PetName);
}

// --- its master ---

void Pet::SetMyMaster(BaseBattlePlayer& master) {
    m_masterNpc = &master;
    const double strength = master.Numbers().GetAttr(EnumAttr::ATTR_ATTACK);
    Numbers().SetOriginAttr(EnumAttr::ATTR_ATTACK, strength); // its skills are as strong
    Numbers().UpdateCharacterCard();
    Sight().AddRangeNpc(master);
    master.NpcEnterStateEvent = [self = engine::Ref<Pet>(this)](const CBaseNpc&, eActionState state) {
        if (self) {
            self->OnMasterEnterState(state);
        }
    };
}

// Each fitting skill rolls for itself, so one moment may let several through or none. The skill's
// number travels as a parameter of the state machine, and UseSkill picks it up on entering Skill.
// The event is only queued, because this runs inside the master's change of state and not in the
// pet's own update.
void Pet::OnMasterEnterState(eActionState state) {
    const int32_t moment = state == eActionState::Attack  ? ePetSkillType::Atttack
                           : state == eActionState::Behit ? ePetSkillType::Behit
                           : state == eActionState::Roll  ? ePetSkillType::Roll
                                                          : ePetSkillType::None;
    if (moment == ePetSkillType::None) {
        return;
    }
    for (const int32_t id : m_model->PetSkills) {
        const PetSkillContent* const skill = HolderManager::m_PetSkillHolder.GetStaticInfo(id);
        if (skill && skill->PetSkillReq == moment &&
            engine::Random::Between(0.0f, 1.0f) <= skill->PetSkillPro / 10000) {
            m_petFSM.StoreParam(SkillToCast, static_cast<uint32_t>(skill->PetSkillIndex));
            m_petFSM.TriggerEventQueued(ePetEvent::USE_SKILL);
        }
    }
}

// Drops the height, as the pet flies above him: an offset of (3, 2, 4) becomes (3, 0, 4), which is
// 5 long. Needs a master whose body is loaded.
Vector3 Pet::FromMaster() const {
    return (Body().GetPosition() - m_masterNpc->Body().GetPosition()) * Vector3(1, 0, 1);
}

// --- each frame ---

void Pet::Update() {
    CBaseNpc::Update();
    // The states and Steer use the master and his body without asking, so this test has to stand
    // before them. While it fails the countdown rests too, and a turn goes on later where it
    // stopped.
    if (Clips().Have() && m_masterNpc && m_masterNpc->Body().Model() && !Holds().Forbid(&Hold::living)) {
        m_timeCountDown -= engine::Clock::Delta();
        m_petFSM.Update();
    }
}

// Wander and Follow call this every frame; the test keeps them from entering the same action state
// again and again.
void Pet::Go(eActionState state) {
    if (GetCurrActState() != state) {
        EnterState(state);
        Clips().SetApplyRootMotion(false); // its clips stay in place
        Moving().EnablePathFinding(false);
    }
}

// Starts from where the body looks now, so a new turn can cut off an old one without a jerk. The
// seconds must be above 0, because Steer divides by them.
void Pet::TurnTo(Vector3 direction, float seconds) {
    m_originFaceDirection = Body().Forward();
    m_targetFaceDirection = direction;
    m_timeToCount = m_timeCountDown = seconds;
}

void Pet::Wander() {
    Go(eActionState::Walk);
    const Vector3 out = FromMaster();
    if (const float distance = glm::length(out); distance > m_model->PetFollowRadius) {
        m_petFSM.TriggerEventQueued(distance <= Edge ? ePetEvent::LEAVE_WANDER_CIRCLE : ePetEvent::LEAVE_EDGE);
    } else if (m_timeCountDown <= 0) {
        // One axis points away from the master and the other lies at a right angle to it on the
        // ground: (1, 0, 0) gives (0, 0, 1). Random shares of both can point anywhere around the
        // pet.
        const Vector3 along = engine::Normalized(out);
        const Vector3 around(-along.z, 0, along.x);
        const Vector3 somewhere =
            along * engine::Random::Between(-1.0f, 1.0f) + around * engine::Random::Between(-1.0f, 1.0f);
        // Half of the present forward bends the choice towards the old heading. Straight back
        // still wins, with 1 - 0.5 = 0.5 left over.
        TurnTo(engine::Normalized(somewhere) + Body().Forward() / 2.0f, engine::Random::Between(0.5f, 1.5f));
    }
}

void Pet::Follow() {
    Go(eActionState::Run);
    const Vector3 out = FromMaster();
    if (const float distance = glm::length(out); distance <= m_model->PetFollowRadius) {
        m_petFSM.TriggerEventQueued(ePetEvent::ENTER_WANDER_CIRCLE);
    } else if (distance > Edge) {
        m_petFSM.TriggerEventQueued(ePetEvent::LEAVE_EDGE);
    } else if (m_timeCountDown <= 0) {
        // Aims at the master anew each time the half second is over, so the pet corrects its
        // course in steps while he moves.
        TurnTo(-out, 0.5f);
    }
}

void Pet::UseSkill() {
    if (const auto skill = m_petFSM.GetParam<uint32_t>(SkillToCast)) {
        // Taken out once read, so that a later entry into Skill cannot cast the same request
        // again.
        m_petFSM.RemoveParam(SkillToCast);
        Command(UseSkillCommandArg{.uSkillid = *skill, .targetList = {m_masterNpc.Get()}});
    }
}

void Pet::Blink() {
    // The height is set at once as well; otherwise Steer would put the pet back at its old height
    // and let it climb slowly from there.
    m_currentHeight = m_masterNpc->Body().GetPosition().y + m_model->PetFlyHeight;
    Moving().SetPosition(m_masterNpc->Body().GetPosition());
    m_petFSM.TriggerEventQueued(ePetEvent::BLINK_DONE);
}

void Pet::Steer() {
    constexpr float Climb = 1.6f; // metres a second
    const float height = m_masterNpc->Body().GetPosition().y + m_model->PetFlyHeight;
    // Follows the master's height at a limited pace: a step of 0.8 metres takes half a second.
    m_currentHeight = engine::MoveTowards(m_currentHeight, height, Climb * engine::Clock::Delta());
    const Vector3 here = Body().GetPosition();
    Body().GetTransform()->SetPosition({here.x, m_currentHeight, here.z});
    const engine::Quaternion face =
        engine::Slerp(engine::LookRotation(m_originFaceDirection), engine::LookRotation(m_targetFaceDirection),
                      1 - m_timeCountDown / m_timeToCount);
    // The destination is set anew each frame, one follow radius ahead of the body, so the pet
    // moves along a curve while it turns.
    Moving().SetDestPosition(Body().GetPosition() + face * engine::Forward * m_model->PetFollowRadius, false);
}

// Writes the transform directly, past the character controller, which is switched off when the
// body arrives. Only the direction of the vector counts, not its length.
void Pet::SimpleMove(Vector3 direction, float speed) {
    Body().GetTransform()->SetPosition(Body().GetPosition() +
                                       engine::Normalized(direction) * speed * engine::Clock::Delta());
}

void Pet::Release(eObjectDestroyType type) {
    if (m_masterNpc) {
        // The slot lives in the master and would otherwise keep a callback for a pet that is gone.
        m_masterNpc->NpcEnterStateEvent = nullptr;
    }
    m_petFSM.Clear();
    CBaseNpc::Release(type);
}

} // namespace game
