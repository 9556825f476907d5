// Skills that scripts use, and the hits that they listen to.
#include "engine/base/Random.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/Camera.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/SkillNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/rules/Damage.hpp"
#include "game/battle/scripts/ScriptCall.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorHits.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/states/SkillStates.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

using engine::Ref;

// True while GrabNpc() names somebody; UseSkill and UseRandomSkill then give up, and the log tells
// why.
bool Holds(const CBaseNpc& npc) {
    if (npc.GrabNpc()) {
        MyLog::LogError(" Can not UsesSkill during the GrabState !.");
    }
    return npc.GrabNpc();
}

void UseSkill(const ScriptCall& call) {
    if (Holds(call.npc)) {
        return;
    }
    const uint32_t before = call.fields.ID(1); // this one goes on from that one
    // Goes on only while the earlier skill still runs. In a skill state its Key must match; in
    // another state a plain attack with that ID must be under way. With fields 300 and 200, skill
    // 300 starts while 200 is in use and is dropped otherwise.
    if (before != 0) {
        const auto* const state = dynamic_cast<const CSkillState*>(call.npc.GetCurrState());
        const bool uses =
            state ? state->GetSkillInfo() && static_cast<uint32_t>(state->GetSkillInfo()->Key) == before
                  : call.npc.GetCurrActState() == eActionState::Attack && call.npc.Skills().AttackID() == before;
        if (!uses) {
            return;
        }
    }
    // The targets are those that the last GetTargets call found and who still exist. A follow-up
    // step passes bByScript as false, a skill started on its own as true.
    call.npc.Command(UseSkillCommandArg{
        .uSkillid = call.fields.ID(0), .targetList = call.npc.Aim().TargetList(), .bByScript = before == 0});
}

void UseRandomSkill(const ScriptCall& call) {
    // A SkillNpc is turned away, so this action can't make one of them call up another. Without
    // fields there is nothing to draw from.
    if (!Holds(call.npc) && call.npc.NpcSort() != eNpcSort::SkillNpc && call.fields.Size() > 0) {
        const auto which = static_cast<size_t>(engine::Random::Below(static_cast<int32_t>(call.fields.Size())));
        game::AddSkillNpc(call.npc, call.fields.ID(which), 2, eSkillNpcPos::PartnerPos);
    }
}

void PlayEffectAtMouse(const ScriptCall& call) {
    const ParticleContent* const effect = HolderManager::m_ParticleHolder.GetStaticInfo(call.fields.Int(0));
    const engine::Camera* const camera = CCamera::GetInst().GetCamera();
    if (!effect || effect->Sort != eParticleType::GroundSpecified || !camera) {
        return;
    }
    // The ray reaches 1000 units and meets the terrain layer alone, so actors on other layers
    // don't stop it. Where it finds no ground, neither the turn nor the effect happens.
    const auto ground =
        engine::Physics::Cast(camera->RayThrough(engine::Input::PointerPosition()), 1000, 1u << DEFINE::TERRAINLAYER);
    if (ground) {
        call.npc.Moving().UpdateTurn(ground->point - call.npc.Body().GetPosition(), true);
        CParticleManager::GetInst().CreateGroundEffect(call.fields.ID(0), ground->point, engine::Vector3(0));
    }
}

void SkillBreak(const ScriptCall& call) {
    // A null or different state fails the cast, so the flag is set just on a skill state of the
    // Avatar sort.
    if (auto* const state = dynamic_cast<CSkillState*>(call.npc.GetCurrState());
        state && call.npc.NpcSort() == eNpcSort::Avatar) {
        state->SkillCanBreak = true;
    }
}

// Strikes the actor with the skill's DefenceID in the name of srcNpc; a request without a source
// has no striker and does nothing.
void BeHitBySkill(const ScriptCall& call) {
    const SkillContent* const skill = FindSkill(call.fields.ID(0));
    if (skill && call.request.srcNpc) {
        call.npc.Hits().BeHit(static_cast<uint32_t>(skill->DefenceID), *call.request.srcNpc, skill, false, true);
    }
}

void SkillHit(const ScriptCall& call) {
    if (const SkillContent* const skill = FindSkill(call.fields.ID(0))) {
        call.npc.Hits().HitResultWithoutTarget(*skill, nullptr);
    }
}

// --- at the next hit of the skill that has started the script ---

// Leaps to whoever is hit, or near him.
void FollowHit(const ScriptCall& call) {
    // Runs at a later hit, when the call may be long over, hence the copied fields and the Ref
    // that is tested first.
    const auto leap = [self = Ref<CBaseNpc>(&call.npc), fields = call.fields](CBaseNpc& target, bool dodged) {
        constexpr int32_t ToTheTarget = 1;
        constexpr int32_t Near = 2;
        if (!self) {
            return;
        }
        const engine::Vector3 there = target.Body().GetPosition();
        // A dodge prevents the leap onto the target, but not the one near him.
        if (fields.Int(0) == ToTheTarget && !dodged) {
            self->Moving().SetPosition(there);
        } else if (fields.Int(0) == Near && fields.Size() >= 3) {
            // Without a random place the target's own position is used. SummonPosition then gets
            // the actor's collider radius, with himself as the exception, and the result is raised
            // by 0.2.
            const engine::Vector3 place =
                Common::SummonRandomPosition(fields.Float(1), fields.Float(2), there).value_or(there);
            self->Moving().SetPosition(self->CurrBattleScene()->SummonPosition(
                                           place, {.radius = self->Body().ColliderRadius(), .except = self.Get()}) +
                                       engine::Up * 0.2f);
        }
    };
    call.npc.Hits().Listen(SkillHitResult{call.request.uiSkillLoaderKey, leap});
}

// Leaves a skill at the place, or ends itself, whether or not anybody is hit.
void AnswerHit(const ScriptCall& call) {
    const auto answer = [self = Ref<CBaseNpc>(&call.npc), fields = call.fields](engine::Vector3 point) {
        constexpr int32_t SkillNpcThere = 1;
        constexpr int32_t EndItself = 2;
        if (!self) {
            return;
        }
        if (fields.Int(0) == EndItself) {
            // DoAction turns away a dead attacker unless this flag is set, so it has to stand
            // before NpcDead runs if an action at his death is to go through.
            Later(*self, fields.Float(1), [](CBaseNpc& npc) {
                npc.SelfDestruction = true;
                npc.NpcDead(false, nullptr);
            });
        } else if (fields.Int(0) == SkillNpcThere && fields.Size() >= 4) {
            const int32_t place = fields.Int(1);
            // Place 1 is where the actor stands, 2 the point of the hit, and any other number the
            // zero position.
            const uint32_t index = CreateSkillNpc(*self, fields.ID(2),
                                                  place == 1   ? self->Body().GetPosition()
                                                  : place == 2 ? point
                                                               : engine::Vector3(0));
            // The new NPC is remembered by its index, and field 3 gives the seconds until it is
            // removed.
            BrioCallBackManager::GetInst().AddCallBack( // also when its user has gone by then
                fields.Float(3), [scene = self->CurrBattleScene(), index] { scene->RemoveNpc(index); });
        }
    };
    call.npc.Hits().Listen(SkillHitWithoutTarget{call.request.uiSkillLoaderKey, answer});
}

} // namespace

ScriptActions SkillActions() {
    using enum eScriptAction::Value;
    return {
        {NPC_UseSkill, UseSkill},
        {RandomSkill, UseRandomSkill},
        {NPC_SkillHit, SkillHit},
        {NPC_PlayEffectAtMouse, PlayEffectAtMouse},
        {NPC_SkillBreak, SkillBreak},
        {NPC_AttriDamage,
         [](const ScriptCall& call) {
             // ActsFor may name nobody, and then, as without a source, no damage is dealt.
             CBaseNpc* const target = call.npc.ActsFor();
             if (call.request.srcNpc && target) {
                 AttrDamage(*call.request.srcNpc, *target, nullptr, call.fields.ID(0), true);
             }
         }},
        {NPC_SkillHitResult, FollowHit},
        {NPC_SkillHitWithoutTarget, AnswerHit},
        {NPC_BeHitBySkill, BeHitBySkill},
    };
}

} // namespace game
