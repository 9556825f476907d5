// What an action does: clips, sounds, effects, shakes and pushes; and whom a skill strikes at the moment of its hit.
#include "engine/base/Numbers.hpp"
#include "engine/physics/Physics.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/actors/SkillNpc.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/rules/Damage.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/CParticleCallback.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/states/HitStates.hpp"
#include "game/battle/states/LifeStates.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"

#include <set>

namespace game {

namespace {

// Stands in the table where an action has no clip. A reaction that finds it as its clip name is
// not entered at all.
constexpr const char* NoClip = "0";

bool FliesToItsTarget(const ParticleContent& effect) {
    using enum eParticleType::Value;
    // Relies on the order of the enum: a new sort placed between these two would count as flying
    // as well.
    return (effect.Sort >= Chase_Normal && effect.Sort <= NonChase_Archery) || effect.Sort == LineParticle;
}

// Red light on the ground, which tells the player to step away. From his own side it would only send him off.
bool Warns(const ParticleContent& effect) {
    return effect.Path.starts_with("resources/effect/warn_");
}

} // namespace

// Gives `missing` both for a row that is too short and for text that is no number, so a caller
// can't tell the two apart.
float ArgOf(const StringList& args, size_t place, float missing) {
    return place < args.size() ? engine::ParseFloat(args[place]).value_or(missing) : missing;
}

// --- an action ---

void CBaseNpc::DoAction(const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill, eDoActionType type,
                        const UseSkillInfo* info, bool bByScript) {
    // The dead neither act nor react, unless the attacker is destroying himself. HitResult depends
    // on this check for the order of its steps.
    if (!attacker.SelfDestruction && (IsDead() || attacker.IsDead())) {
        return;
    }
    const bool isBlow = skill && skill->SkillType == eSkillType::AttackType;
    // Attack speed quickens blows alone: at 1.5 a blow with Speed 1 plays at 1.5, while another
    // skill stays at 1.
    const float speed = action.Speed * (isBlow ? static_cast<float>(Numbers().GetAttr(EnumAttr::ATTR_ATTACKSPEED)) : 1);
    std::string clip;
    // React comes first, since it may change the state that must receive the clip. Without an
    // answer there is neither clip nor slide, but the sounds, camera and effects below still
    // follow.
    if (CBaseState* const state = React(action, attacker, skill, clip); state && !clip.empty() && clip != NoClip) {
        state->SetActionInfo(clip, speed);
        if (action.Displacement != 0) {
            Slide(action, attacker, *state);
        }
    }
    if (type != eDoActionType::BehitMute) {
        for (const int32_t sound : Common::GetSounds(action)) {
            Signs().CreateSound(static_cast<uint32_t>(sound));
        }
    }
    ShowInCamera(action);
    // Taken after React, so that effects are tied to the state just entered and not to the one
    // left.
    CBaseState* const busyWith = GetCurrState();
    for (const int32_t id : Common::GetPlayEffects(action)) {
        const ParticleContent* const effect = HolderManager::m_ParticleHolder.GetStaticInfo(id);
        if (!effect || (Warns(*effect) && NpcGroup() == eNpcGroup::Justice)) {
            continue;
        }
        std::optional<CParticleHitInfo> hit;
        // Only a flying effect that belongs to a skill carries the data of a hit; without a skill
        // it is mere show.
        if (FliesToItsTarget(*effect) && skill) {
            hit = CParticleCallback::HitInfo(*this, static_cast<uint32_t>(skill->Key), bByScript);
        }
        const uint32_t index = Signs().CreateParticle(static_cast<uint32_t>(id), info, hit ? &*hit : nullptr, isBlow);
        const eActionState state = GetCurrActState();
        // Effects with hit data stay out of the state's list, so that the end of the swing does
        // not end them in flight. Those made by a reaction to a hit stay out too.
        if (type == eDoActionType::Normal && !hit && busyWith &&
            (state == eActionState::Attack || state == eActionState::Skill || state == eActionState::Grab)) {
            busyWith->AddParticle(index); // it ends with the state
        }
    }
    Weapons().PlayWeaponAction(action, speed);
}

// Enters the state in which the actor answers, and names the clip; nothing when it does not.
CBaseState* CBaseNpc::React(const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill,
                            std::string& clip) {
    // Shared by the three plain reactions. It gives back a state only if the actor really is in it
    // after EnterState; otherwise DoAction would set the clip on a state that has nothing to do
    // with it.
    const auto struck = [&](bool may, eActionState state, const std::string& name) -> CBaseState* {
        const eActionState now = GetCurrActState();
        const bool isHelpless = now == eActionState::Attract || now == eActionState::Ragdoll;
        // Who is being pulled or lies as a ragdoll is not torn out of it by a lighter hit.
        if (!GetCurrState() || isHelpless || !may || name == NoClip) {
            return nullptr;
        }
        clip = name;
        BreakNormalSkill(m_uiCurrUseSkillType);
        EnterState(state);
        return GetCurrActState() == state ? GetCurrState() : nullptr;
    };
    const StringList none;
    const StringList& args = skill ? skill->ExtraArgs : none;
    switch (action.BehitType) {
    case eActionType::Behit:
        return struck(CanBeHit(), eActionState::Behit, action.ActionName);
    case eActionType::Down:
        return struck(CanBeatDown(), eActionState::Down, action.BeatDownName);
    case eActionType::Fly:
        return struck(CanBeatFly(), eActionState::BeatFly, action.BeatFlyName);
    case eActionType::Other:
        // The actor's own action: the state stays as it is and merely gets the new clip.
        clip = action.ActionName;
        if (skill && IsBoss()) {
            TellWhenUsed(*skill);
        }
        return GetCurrState();
    case eActionType::Ragdoll: // who is too heavy for it would die of it as well
        if (!CanBeatFly()) {
            break;
        }
        if (auto* const state = dynamic_cast<CRagdollState*>(GetState(eActionState::Ragdoll))) {
            if (action.ExtraArgs.size() != 2) {
                MyLog::LogError(
                    engine::Concat(" Error ! ExtraArgs count  no equals to 2 with actionID : ", action.Key));
                break;
            }
            state->SetRagdollInfo(attacker, ArgOf(action.ExtraArgs, 0), ArgOf(action.ExtraArgs, 1));
            EnterState(eActionState::Ragdoll);
        }
        // Null even when the ragdoll was entered, so DoAction neither gives it a clip nor slides
        // it.
        break;
    case eActionType::GrabHit:
        // Unlike the reactions above, a grab does not ask whether the actor can be hit, beaten
        // down or thrown.
        if (auto* const state = dynamic_cast<CGrabHitState*>(GetState(eActionState::GrabHit));
            state && action.BeatFlyName != NoClip) {
            clip = action.BeatFlyName;
            BreakNormalSkill(m_uiCurrUseSkillType);
            state->SetGrabHitInfo(attacker);
            EnterState(eActionState::GrabHit);
            return state;
        }
        break;
    case eActionType::Attract:
        // A 1 as the skill's fourth argument pulls even those who otherwise can't be attracted.
        // The first three arguments are required.
        if (ArgOf(args, 3) == 1 || CanBeAttract()) {
            if (args.size() < 3) {
                MyLog::LogError(engine::Concat(" error ! skillid : ", skill ? skill->Key : 0, " rangArgs error !"));
                break;
            }
            auto* const state = dynamic_cast<CAttractState*>(GetState(eActionState::Attract));
            clip = action.ActionName;
            BreakNormalSkill(m_uiCurrUseSkillType);
            EnterState(eActionState::Attract);
            const engine::Vector3 ahead = attacker.Forward();
            const engine::Vector3 right{ahead.z, 0, -ahead.x};
            // The goal lies in front of the attacker and to his left: if he stands at the origin
            // facing (0, 0, 1), arguments 1 and 2 of 3 and 2 give (-2, 0, 3).
            state->SetAttracInfo(attacker.GetPosition() + ahead * ArgOf(args, 1) - right * ArgOf(args, 2),
                                 ArgOf(args, 0));
            return state;
        }
        break;
    case eActionType::Shapeshift:
        if (auto* const monster = dynamic_cast<Monster*>(this); monster && args.size() > 2) {
            // The shares are written in ten-thousandths: 5000 becomes 0.5. They and the summoner
            // are set before the state is entered.
            monster->AttrInheritList = {ArgOf(args, 0) / 10000, ArgOf(args, 1) / 10000, ArgOf(args, 2) / 10000};
            monster->SetSummonerNpc(&attacker, SummonerType::BeActivated);
            EnterState(eActionState::Shapeshift);
        }
        break;
    default:
        break;
    }
    return nullptr;
}

// Once a boss has used a skill, his AI may have something to add.
void CBaseNpc::TellWhenUsed(const SkillContent& skill) {
    // Skills of any other type get 0 seconds, and then the AI is not told.
    const float seconds = skill.SkillType == eSkillType::SkillType    ? SkillTime(skill)
                          : skill.SkillType == eSkillType::AttackType ? PlayActionTime()
                                                                      : 0;
    if (seconds > 0) {
        // The boss may be gone when the time is up, hence the Ref and its check. The row is held
        // by plain reference and must outlive the wait.
        BrioCallBackManager::GetInst().AddCallBack(seconds, [self = engine::Ref<CBaseNpc>(this), &skill] {
            if (self) {
                self->UseSkillCompleted(skill);
            }
        });
    }
}

// Towards the attacker or away from him, as far as the next wall.
void CBaseNpc::Slide(const ActionContent& action, const CBaseNpc& attacker, CBaseState& state) {
    const engine::Vector3 from = GetPosition();
    const engine::Vector3 line = attacker.GetPosition() - from;
    // Height is left out, so the slide stays level. A positive displacement leads to the attacker,
    // a negative one away from him.
    const engine::Vector3 way = engine::Normalized({line.x, 0, line.z}) * (action.Displacement < 0 ? -1.0f : 1.0f);
    float distance = std::abs(action.Displacement);
    // Attacker and actor stand on the same spot, so there is no direction to slide in.
    if (way == engine::Vector3(0)) {
        return;
    }
    // Raised by half a unit so that the ray does not run along the ground. Only the AIR_WALL layer
    // stops it.
    const engine::Ray ray{from + engine::Up * 0.5f, way};
    if (const auto wall = engine::Physics::Cast(ray, distance, 1u << DEFINE::AIR_WALL)) {
        // Room is kept for the body: a push of 3 with a wall at 2 and an extent of 0.5 ends after
        // 1.5. Who already touches the wall gets 0, not a step backwards.
        distance = std::max(glm::distance(ray.origin, wall->point) - Moving().GetGoThroughPartialExtent(), 0.0f);
    }
    Moving().SetDestPosition(from + way * distance, false);
    // Gets the shortened distance, so that the state agrees with the destination set above.
    state.SetHorizontalInfo(distance, action.HorSpeed, action.HorDelayTime);
}

// Others than the hero only shake the camera.
void CBaseNpc::ShowInCamera(const ActionContent& action) const {
    for (const int32_t id : action.SelfCameraIDs) {
        const CameraContent* const row = HolderManager::m_CameraHolder.GetStaticInfo(id);
        // Rows of the shelter type pass for everyone as well, not just shakes. After the end of
        // the game nothing moves the camera any more.
        if (row && !m_pBattleScene->IsGameOver() &&
            (m_npcSort == eNpcSort::Avatar || row->CameraType == eCAMERATYPE::CAMERA_TYPE_SHELTER ||
             row->CameraType == eCAMERATYPE::CAMERA_TYPR_SHAKE)) {
            CCamera::GetInst().SetCameraEffect(static_cast<uint32_t>(id));
        }
    }
}

// Shows an action without its consequences: no state is entered, nobody is struck and no effect is
// tied to a state. Unlike ShowInCamera it does not sort the camera rows by who acts.
void CBaseNpc::DoActionOnly(const ActionContent& action, bool repeat, std::function<void()> finished) {
    PlayAction(action.ActionName, 1, repeat, std::move(finished), 0.05f);
    for (const int32_t sound : Common::GetSounds(action)) {
        Signs().CreateSound(static_cast<uint32_t>(sound));
    }
    if (!m_pBattleScene->IsGameOver()) {
        for (const int32_t id : action.SelfCameraIDs) {
            CCamera::GetInst().SetCameraEffect(static_cast<uint32_t>(id));
        }
    }
    for (const int32_t effect : Common::GetPlayEffects(action)) {
        Signs().CreateParticle(static_cast<uint32_t>(effect));
    }
}

// --- the moment of a hit ---

// The actor may have been interrupted since the skill began, or be at its next blow.
bool CBaseNpc::StillStrikes(const HitFrame& frame) const {
    using enum eActionState;
    static const std::set<eActionState> striking = {RandomMove, Charge,    Attack,        Grab,        Hook,
                                                    Skill,      Resurrect, SwitchPartner, BeTauntState};
    // A hit from a script, or of a skill whose AttackID has no action, is not bound to a state and
    // so can't be interrupted.
    if (frame.bByScript || !HolderManager::m_ActionHolder.GetStaticInfo(frame.skill->AttackID)) {
        return true;
    }
    // For blows the skill must still be the one in use: if blow 102 has begun when the hit of 101
    // comes due, that hit is dropped.
    return striking.contains(GetCurrActState()) && (frame.skill->SkillType != eSkillType::AttackType ||
                                                    m_uiCurrUseSkillType == static_cast<uint32_t>(frame.skill->Key));
}

void CBaseNpc::AttackResult(const HitFrame& frame) {
    // A script's hit still lands after its owner's death; an ordinary one does not.
    if (!frame.skill || (!frame.bByScript && IsDead())) {
        return;
    }
    // Marked before StillStrikes is asked, so an interrupted attack counts as done too and whoever
    // waits for it is not left waiting.
    if (static_cast<uint32_t>(frame.skill->Key) == attackID) {
        attackDone = true;
    }
    if (const auto* const self = dynamic_cast<const SkillNpc*>(this);
        self && self->ParentNpc() && self->ParentNpc()->GetCurrActState() == eActionState::Attack) {
        self->ParentNpc()->attackDone = true;
    }
    // Projectiles strike nobody at this moment; DoAction gives flying effects the data for their
    // own hit.
    if (StillStrikes(frame) && !IsProjectile(*frame.skill)) {
        HitResultWithoutTarget(*frame.skill, frame.info ? &*frame.info : nullptr, frame.callback, frame.bByScript);
    }
}

void CBaseNpc::HitResultWithoutTarget(const SkillContent& skill, const UseSkillInfo* info,
                                      const HitResultCallback& callback, bool bByScript) {
    // Called before the targets are sought, so it runs even if nobody is struck.
    if (callback) {
        callback();
    }
    // The list is emptied before the hooks run, so one that registers another leaves it for the
    // next hit. Hooks for other skills leave the list as well, uncalled.
    for (const SkillHitWithoutTarget& hook : std::exchange(ScriptSkillHitList, {})) {
        if (hook.loaderKey == static_cast<uint32_t>(skill.Key)) {
            hook.callback(info ? info->specifiedPoint : engine::Vector3(0));
        }
    }
    m_lastAttackTarget = m_currTarget;
    eNpcBehaviour found{};
    // Held as Refs and checked again below, because striking one target may remove another.
    std::vector<engine::Ref<CBaseNpc>> targets;
    for (CBaseNpc* const target :
         GetTargets(static_cast<uint32_t>(skill.Key), found, eEffectRangeType::HurtType, info)) {
        targets.emplace_back(target);
    }
    bool mute = false; // only the first one is heard
    for (const engine::Ref<CBaseNpc>& target : targets) {
        if (target) {
            // With three targets `mute` is false, true, true. A first target who dodges uses up
            // the sound all the same.
            HitResult(skill, *target, std::exchange(mute, true), bByScript);
        }
    }
}

// False means that the skill does not apply to this target at all. A dodge still gives true.
bool CBaseNpc::HitResult(const SkillContent& skill, CBaseNpc& target, bool mute, bool bByScript) {
    const bool positive = skill.AffectEffect == eAffectEffect::PositiveEffect;
    bool dodged = false;
    if (skill.SkillRange == eSkillRange::RemoveBind) {
        ReleaseGrabbed(*this);
    } else if (skill.SkillRange != eSkillRange::CurrentTarget) {
        if (!AffectResult(skill.AffectType, skill.AffectEffect, *this, target, eEffectRangeType::HurtType,
                          &skill.LockList)) {
            return false;
        }
        // Helpful effects are never dodged.
        dodged = !positive && IsDodge(*this, target);
        if (dodged) {
            target.Dodge(bByScript);
        }
    }
    // A dodged strike counts as a hit here too; one from a script does not.
    m_skillInUse.hasHit |= !bByScript;
    if (!dodged) {
        const SkillupInfoPtr info = GetSkillUpLoader(skill);
        // The reaction comes before the damage: for a target that the damage has already killed,
        // DoAction would turn back at once.
        target.BeHit(static_cast<uint32_t>(skill.DefenceID), *this, &skill, mute, bByScript);
        AttrDamage(*this, target, info, static_cast<uint32_t>(skill.AttrID), bByScript);
        if (target.Trusteeship() && target.m_pAI && !positive) {
            target.m_pAI->Behit(*this);
        }
        if (auto* const hero = dynamic_cast<Avatar*>(this); hero && !positive) {
            hero->AddCombo();
        }
        for (const int32_t script : skill.TargetScripts) {
            ScriptManager::RequestScript(static_cast<uint32_t>(script), target, {.pSkillupInfo = info, .srcNpc = this});
        }
    }
    // Hooks hear of dodges too. The list is emptied at the first target reached, so with several
    // targets a hook is called for the first one alone unless it registers again.
    for (const SkillHitResult& hook : std::exchange(SkillResultList, {})) {
        if (hook.loaderKey == static_cast<uint32_t>(skill.Key)) {
            hook.callback(target, dodged);
        }
    }
    return true;
}

// --- its answer ---

void CBaseNpc::BeHit(uint32_t defenceID, CBaseNpc& attacker, const SkillContent* skill, bool mute, bool bByScript) {
    // Raised even if the defence action does not exist, and before the actor's state changes.
    if (NpcEnterStateEvent) {
        NpcEnterStateEvent(attacker, eActionState::Behit);
    }
    if (const ActionContent* const action =
            HolderManager::m_ActionHolder.GetStaticInfo(static_cast<int32_t>(defenceID))) {
        PlayBehitSound();
        // `mute` silences the action's own sounds, not PlayBehitSound above. No aim is passed on,
        // since the struck actor aims at nothing.
        DoAction(*action, attacker, skill, mute ? eDoActionType::BehitMute : eDoActionType::Behit, nullptr, bByScript);
    }
}

void CBaseNpc::Dodge(bool bByScript) {
    const bool ours = m_npcGroup == eNpcGroup::Justice;
    FlywordMediator::GetInst().CreateWordType({GetPosition(), FBodyHeight(), ours},
                                              ours ? FlyWordType::RoleDodgeWord : FlyWordType::MonsterDodgeWord);
    // A dodge of a script's hit shows the word but does not roll the passive skills.
    if (!bByScript) {
        Passives().MissScript();
    }
}

} // namespace game
