/*
 * Turns an action row into what is seen and heard: a clip, sounds, camera effects, particles and,
 * in DoAction, weapon motion. DoAction is the path of real fighting: React first yields a state,
 * that state gets clip and push, and particles follow, some carrying hit information and some
 * bound to the actor's state. DoActionOnly and UseSkillNotHit play clips directly, without React
 * and without hit information; the second also runs the skill's own scripts and calls itself again
 * by timer for the next step.
 */
#include "game/battle/skills/Actions.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/physics/Physics.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/CParticleCallback.hpp"
#include "game/battle/skills/Reactions.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/CBaseState.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// The range test leans on the order of the enum: a sort placed between Chase_Normal and
// NonChase_Archery counts as flying, and DoAction then gives its particle hit information if there
// is a skill.
bool FliesToItsTarget(const ParticleContent& effect) {
    using enum eParticleType::Value;
    return (effect.Sort >= Chase_Normal && effect.Sort <= NonChase_Archery) || effect.Sort == LineParticle;
}

// Red light on the ground, which tells the player to step away. From his own side it would only send him off.
bool Warns(const ParticleContent& effect) {
    return effect.Path.starts_with("resources/effect/warn_");
}

// Towards the attacker or away from him, as far as the next wall.
void Slide(CBaseNpc& npc, const ActionContent& action, const CBaseNpc& attacker, CBaseState& state) {
    const engine::Vector3 from = npc.Body().GetPosition();
    const engine::Vector3 line = attacker.Body().GetPosition() - from;
    // Height is dropped, so the push stays level. A positive Displacement leads towards the
    // attacker, a negative one away; when both stand on the same spot there is no direction and
    // nothing moves.
    const engine::Vector3 way = engine::Normalized({line.x, 0, line.z}) * (action.Displacement < 0 ? -1.0f : 1.0f);
    float distance = std::abs(action.Displacement);
    if (way == engine::Vector3(0)) {
        return;
    }
    const engine::Ray ray{from + engine::Up * 0.5f, way};
    // With a Displacement of -3, a wall 2 units away and an extent of 0.5, the actor slides 1.5. A
    // wall nearer than the extent gives 0 rather than a slide backwards.
    if (const auto wall = engine::Physics::Cast(ray, distance, 1u << DEFINE::AIR_WALL)) {
        distance = std::max(glm::distance(ray.origin, wall->point) - npc.Moving().GetGoThroughPartialExtent(), 0.0f);
    }
    npc.Moving().SetDestPosition(from + way * distance, false);
    state.SetHorizontalInfo(distance, action.HorSpeed, action.HorDelayTime);
}

// Others than the hero only shake the camera.
void ShowInCamera(const CBaseNpc& npc, const ActionContent& action) {
    for (const int32_t id : action.SelfCameraIDs) {
        const CameraContent* const row = HolderManager::m_CameraHolder.GetStaticInfo(id);
        // An ID without a row is passed over, and nothing is shown once the battle is over.
        // Besides shakes, the shelter type also passes for other actors.
        if (row && !npc.CurrBattleScene()->IsGameOver() &&
            (npc.NpcSort() == eNpcSort::Avatar || row->CameraType == eCAMERATYPE::CAMERA_TYPE_SHELTER ||
             row->CameraType == eCAMERATYPE::CAMERA_TYPR_SHAKE)) {
            CCamera::GetInst().SetCameraEffect(static_cast<uint32_t>(id));
        }
    }
}

} // namespace

void DoAction(CBaseNpc& npc, const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill,
              eDoActionType type, const UseSkillInfo* info, bool bByScript) {
    // A death on either side stops the action, except when the attacker destroys himself: then it
    // goes through even if one of them is dead.
    if (!attacker.SelfDestruction && (npc.IsDead() || attacker.IsDead())) {
        return;
    }
    const bool isBlow = skill && skill->SkillType == eSkillType::AttackType;
    // Attack speed quickens blows but not other skills: a Speed of 1.2 with an attack speed of 1.5
    // plays at 1.8.
    const float speed =
        action.Speed * (isBlow ? static_cast<float>(npc.Numbers().GetAttr(EnumAttr::ATTR_ATTACKSPEED)) : 1);
    const std::string& clip = ClipOf(action);
    // React runs whatever the clip is; an empty clip or NoClip merely leaves its state without
    // clip and push.
    if (CBaseState* const state = React(npc, action, attacker, skill); state && !clip.empty() && clip != NoClip) {
        state->SetActionInfo(clip, speed);
        if (action.Displacement != 0) {
            Slide(npc, action, attacker, *state);
        }
    }
    if (type != eDoActionType::BehitMute) {
        for (const int32_t sound : Common::GetSounds(action)) {
            npc.Signs().CreateSound(static_cast<uint32_t>(sound));
        }
    }
    ShowInCamera(npc, action);
    // Read after React, so particles are bound to the state the reaction left, not to the one
    // before it.
    CBaseState* const busyWith = npc.GetCurrState();
    for (const int32_t id : Common::GetPlayEffects(action)) {
        const ParticleContent* const effect = HolderManager::m_ParticleHolder.GetStaticInfo(id);
        if (!effect || (Warns(*effect) && npc.NpcGroup() == eNpcGroup::Justice)) {
            continue;
        }
        std::optional<CParticleHitInfo> hit;
        if (FliesToItsTarget(*effect) && skill) {
            hit = CParticleCallback::HitInfo(npc, static_cast<uint32_t>(skill->Key), bByScript);
        }
        const uint32_t index =
            npc.Signs().CreateParticle(static_cast<uint32_t>(id), info, hit ? &*hit : nullptr, isBlow);
        const eActionState state = npc.GetCurrActState();
        // A particle with hit information isn't bound, so the end of the state doesn't take it
        // away in flight.
        if (type == eDoActionType::Normal && !hit && busyWith &&
            (state == eActionState::Attack || state == eActionState::Skill || state == eActionState::Grab)) {
            busyWith->AddParticle(index); // it ends with the state
        }
    }
    npc.Weapons().PlayWeaponAction(action, speed);
}

// --- for show ---

void DoActionOnly(CBaseNpc& npc, const ActionContent& action, bool repeat, std::function<void()> finished) {
    npc.Clips().PlayAction(action.ActionName, 1, repeat, std::move(finished), 0.05f);
    for (const int32_t sound : Common::GetSounds(action)) {
        npc.Signs().CreateSound(static_cast<uint32_t>(sound));
    }
    // Camera rows are not told apart by type as in ShowInCamera: whoever the actor is, his effects
    // are set off as long as the battle runs.
    if (!npc.CurrBattleScene()->IsGameOver()) {
        for (const int32_t id : action.SelfCameraIDs) {
            CCamera::GetInst().SetCameraEffect(static_cast<uint32_t>(id));
        }
    }
    for (const int32_t effect : Common::GetPlayEffects(action)) {
        npc.Signs().CreateParticle(static_cast<uint32_t>(effect));
    }
}

void UseSkillNotHit(CBaseNpc& npc, uint32_t skillID) {
    const SkillContent* const skill = FindSkill(skillID);
    if (!skill) {
        MyLog::LogError(engine::Concat("CMonsterSkillStory cam not find skill ID : ", skillID));
        return;
    }
    const ActionContent* const action = HolderManager::m_ActionHolder.GetStaticInfo(skill->AttackID);
    if (!action) {
        MyLog::LogError(engine::Concat("CMonsterSkillStory cam not find Action ID : ", skill->AttackID));
        return;
    }
    npc.Clips().PlayAction(action->ActionName, 1, true, {}, 0.05f);
    const std::vector<int32_t> sounds = Common::GetSounds(*action);
    // Of several sounds the first alone is played, unlike in DoActionOnly.
    if (!sounds.empty()) {
        npc.Signs().CreateSound(static_cast<uint32_t>(sounds.front()));
    }
    for (const int32_t effect : Common::GetPlayEffects(*action)) {
        npc.Signs().CreateParticle(static_cast<uint32_t>(effect));
    }
    for (const int32_t script : skill->SelfScripts) {
        ScriptManager::RequestScript(static_cast<uint32_t>(script), npc,
                                     {.pSkillupInfo = npc.Skills().GetSkillUpLoader(*skill), .srcNpc = &npc});
    }
    const float seconds = npc.Skills().SkillTime(*skill);
    const uint32_t next = skill->NextSkill.empty() ? 0 : static_cast<uint32_t>(skill->NextSkill.front());
    // A chain that leads back to itself goes on while the actor exists, one step per timer. A step
    // of no length ends it, so the calls can't follow each other at once.
    if (seconds > 0 && next != 0) {
        BrioCallBackManager::GetInst().AddCallBack(seconds, [self = engine::Ref<CBaseNpc>(&npc), next] {
            if (self) {
                UseSkillNotHit(*self, next);
            }
        });
    }
}

} // namespace game
