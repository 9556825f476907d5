/*
 * Decides what a skill's particle does when it reports back, be it in search of a target or on
 * reaching one. HitInfo ties the owner, the skill and the scripted flag to the particle; the
 * callback then looks up particle, skill and target afresh by number and passes them to the homing
 * check, an area burst or a single hit. A single hit strikes first, and the particle's type then
 * decides whether it leaps on, adds a link, flies through or disappears. A new link carries its
 * own HitInfo, so it returns by the same path.
 */
#include "game/battle/skills/CParticleCallback.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/skills/ActorHits.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/effects/particles/CChaseFlyParticle.hpp"
#include "game/effects/particles/CLineParticle.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game::CParticleCallback {

namespace {

using engine::Vector3;

// The model is checked first because the homing, bouncing and chaining code dereferences it for
// whoever passes this test.
bool MayHit(const CBaseNpc& owner, const CBaseNpc& npc, const SkillContent& skill) {
    return npc.Body().Model() &&
           AffectResult(skill.AffectType, skill.AffectEffect, owner, npc, eEffectRangeType::HurtType, &skill.LockList);
}

float FlyArg(const CParticle& effect, size_t place) {
    const FloatList& args = effect.GetParticleInfo().FlyArgs;
    // With -1 for a missing argument no distance or angle is small enough, so a particle without
    // that argument finds nobody instead of everybody.
    return place < args.size() ? args[place] : -1;
}

// Nearest to a point, within a distance.
template <class Test>
CBaseNpc* Nearest(const CBaseNpc& owner, Vector3 from, float within, const Test& test) {
    CBaseNpc* nearest = nullptr;
    for (CBaseNpc* const npc : owner.CurrBattleScene()->GetNpcs()) {
        const float distance = Common::GetHorizontalDis(from, npc->Body().GetPosition());
        // The limit shrinks with each find, so the last one kept is the nearest. At equal
        // distances the later actor in the scene's list wins.
        if (distance <= within && test(*npc)) {
            nearest = npc;
            within = distance;
        }
    }
    return nearest;
}

// A homing one looks for somebody before it.
void ChaseChecking(const CBaseNpc& owner, CChaseFlyParticle& effect, const SkillContent& skill) {
    if (!effect.GetGameObj()) {
        return;
    }
    const engine::Transform& here = effect.GetGameObj()->GetTransform();
    for (CBaseNpc* const npc : owner.CurrBattleScene()->GetNpcs()) {
        Vector3 way = npc->Body().GetPosition() - here.Position();
        way.y = 0;
        const Vector3 ahead(here.Forward().x, 0, here.Forward().z);
        // Takes the first actor in the scene's order that fits, not the nearest. The angle is
        // measured to either side of the flight direction, so 30 covers a cone of 60 degrees, with
        // height ignored.
        if (glm::length(way) <= effect.GetParticleInfo().ChaseRadius &&
            engine::Angle(ahead, way) <= FlyArg(effect, 2) && MayHit(owner, *npc, skill)) {
            effect.SetDestinationTrans(*npc->Body().Model());
            // From here on the particle has a destination. Nobody is hurt yet; that waits for a
            // later callback that isn't in CheckState.
            effect.SetChaseState(eChaseState::ChaseState);
            return;
        }
    }
}

// A bouncing one leaps on.
void PopUpChecking(const CBaseNpc& owner, const CBaseNpc& hit, CChaseFlyParticle& effect, const SkillContent& skill) {
    if (!effect.CheckPopUp()) {
        return;
    }
    const bool neverBack = effect.ParticleType() == eParticleType::Chase_PopUp_NoRepeat;
    // The distance is measured from the actor just hit, not from the owner. The NoRepeat type
    // excludes everybody it has already struck; the other excludes only the last one, so it may
    // bounce back and forth between two.
    CBaseNpc* const next = Nearest(owner, hit.Body().GetPosition(), FlyArg(effect, 1), [&](const CBaseNpc& npc) {
        return MayHit(owner, npc, skill) && (neverBack ? !effect.ContainNpc(*npc.Body().Model()) : &npc != &hit);
    });
    // Null tells the particle that there is nobody left to leap to.
    effect.UpdatePopUpInfo(next ? next->Body().Model() : nullptr);
}

// Chain lightning goes on to the nearest who is not in it.
void LineChecking(CBaseNpc& owner, const CBaseNpc& hit, const CLineParticle& effect, const SkillContent& skill,
                  bool byScript) {
    // The chain ends when its count is used up, when the link has lost its target, or when nobody
    // alive and new to it is near enough.
    CBaseNpc* const next =
        !effect.CheckLineCount() || !effect.TargetTrans()
            ? nullptr
            : Nearest(owner, hit.Body().GetPosition(), FlyArg(effect, 1), [&](const CBaseNpc& npc) {
                  return !npc.IsDead() && MayHit(owner, npc, skill) && !effect.Contain(*npc.Body().Model());
              });
    if (next) {
        // The new link gets a copy of the chain's record with the count raised by one, which is
        // how CheckLineCount can stop it. It runs from the end of this link to the next actor.
        stLineInfo chain = effect.LineInfo();
        ++chain.count;
        const CParticleHitInfo info = HitInfo(owner, static_cast<uint32_t>(skill.Key), byScript);
        CParticleManager::GetInst().CreateLineParticle(static_cast<uint32_t>(effect.GetParticleInfo().Key),
                                                       *effect.TargetTrans(), *next->Body().Model(), chain, &info);
    }
}

void HitOne(CBaseNpc& owner, CBaseNpc& target, CParticle& effect, const SkillContent& skill, bool byScript) {
    // The hit comes before the switch because several branches remove the particle.
    owner.Hits().HitResult(skill, target);
    switch (effect.ParticleType()) {
    case eParticleType::Chase_PopUp:
    case eParticleType::Chase_PopUp_NoRepeat:
        // The casts here and below rely on the particle's type matching its class; a type added to
        // these branches must belong to the same class.
        PopUpChecking(owner, target, static_cast<CChaseFlyParticle&>(effect), skill);
        break;
    case eParticleType::LineParticle:
        LineChecking(owner, target, static_cast<CLineParticle&>(effect), skill, byScript);
        break;
    case eParticleType::NonChase_Penetration:
        break; // through everybody
    case eParticleType::NonChase_Archery:
        // Stops at the first actor of another group but flies on through those of the owner's own,
        // even if it has just affected them.
        if (owner.NpcGroup() != target.NpcGroup()) {
            effect.Remove();
        }
        break;
    default:
        effect.Remove();
        break;
    }
}

void Burst(CBaseNpc& owner, const CBaseNpc* target, CParticle& effect, const SkillContent& skill) {
    const bool onGround = effect.ParticleType() == eParticleType::NonChase_Explosion;
    // An explosion on the ground needs no target. The other types burst only on somebody the skill
    // may affect, and until then the particle is left flying.
    if ((!onGround && (!target || !MayHit(owner, *target, skill))) || !effect.GetGameObj()) {
        return;
    }
    // Taken before the particle is removed, since both the effect and the area of harm are placed
    // there.
    const Vector3 place = effect.GetGameObj()->GetTransform().Position();
    CParticleManager::GetInst().CreateGroundEffect(static_cast<uint32_t>(effect.GetParticleInfo().ExlposionID), place,
                                                   Vector3(0));
    const UseSkillInfo there{place, Vector3(0)};
    owner.Hits().HitResultWithoutTarget(skill, &there);
    effect.Remove();
}

void ParticleCallbak(CBaseNpc& owner, uint32_t index, uint32_t targetIndex, uint32_t skillID, eChaseState chase,
                     bool byScript) {
    CParticle* const effect = CParticleManager::GetInst().GetParticle(index);
    const SkillContent* const skill = FindSkill(skillID);
    // Particle, skill and scene are looked up at the time of the call, because each may have gone
    // while the particle was in flight.
    if (!effect || !skill || !owner.CurrBattleScene()) {
        return;
    }
    if (chase == eChaseState::CheckState) {
        // Only homing particles may report CheckState, as the cast doesn't test the class.
        ChaseChecking(owner, static_cast<CChaseFlyParticle&>(*effect), *skill);
        return;
    }
    // Index 0 means that nothing was reached. A burst may still go off on the ground, while a
    // single-target particle is removed.
    CBaseNpc* const target = targetIndex != 0 ? owner.CurrBattleScene()->GetNpc(targetIndex) : nullptr;
    if (skill->SkillRange == eSkillRange::FlyParticleAoe || skill->SkillRange == eSkillRange::RandomPoint) {
        Burst(owner, target, *effect, *skill);
    } else if (skill->SkillRange == eSkillRange::FlyParticleSingle) {
        target ? HitOne(owner, *target, *effect, *skill, byScript) : effect->Remove();
    }
}

} // namespace

// The owner is held by a Ref and not by the bare reference, because the particle may outlive it.
// Skill and flag are stored in the record and come back as arguments of the callback.
CParticleHitInfo HitInfo(CBaseNpc& npc, uint32_t skillID, bool byScript) {
    return {skillID,
            [self = engine::Ref<CBaseNpc>(&npc)](uint32_t index, uint32_t target, uint32_t skill, eChaseState chase,
                                                 bool scripted) {
                if (self) {
                    ParticleCallbak(*self, index, target, skill, chase, scripted);
                } else if (CParticle* const effect = CParticleManager::GetInst().GetParticle(index)) {
                    effect->Remove(); // it would stick to whom it has reached
                }
            },
            byScript};
}

} // namespace game::CParticleCallback
