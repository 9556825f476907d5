/*
 * Decides whom an actor aims at and whom a skill reaches. SetSkillTarget chooses the current
 * target, GetTargets collects those a skill affects and keeps them for TargetList, and
 * GetUseSkillInfo derives the point for skills that are aimed at a place. The current target feeds
 * back into the other two. IsInSkillRange measures by JudgeArgs or by the hurt area, depending on
 * the range type. CountAttackRange sets the sight radius from the skills, and the searches draw
 * largely on the list of those in sight.
 */
#include "game/battle/skills/ActorAim.hpp"

#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/Areas.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

using engine::Vector3;

// The square root spreads the points evenly over the area; without it they would crowd at the
// centre. With radius 4 a draw of 0.25 lands at distance 2, so a quarter of the points fall on the
// inner quarter of the disc.
Vector3 OnDisc(float radius) {
    const Vector3 way = Common::RandomOnCircle(1);
    return way * radius * std::sqrt(engine::Random::Between(0.0f, 1.0f));
}

Areas::Place PlaceOf(const CBaseNpc& npc) {
    return {npc.Body().GetPosition(), npc.Body().Forward(), npc.Body().CharacterRadius()};
}

} // namespace

void ActorAim::Clear() {
    m_targetList.clear();
}

// --- the current target ---

void ActorAim::SetCurrTarget(CBaseNpc* target) {
    // No target, or one without a model, clears the aim. One with the wrong tag changes nothing,
    // so the earlier target stays.
    if (!target || !target->Body().Model()) {
        m_currTarget = nullptr;
    } else if (CheckLockTarget(*target)) {
        m_currTarget = target;
        target->Sight().AddRangeNpc(m_npc);
    }
}

// Without an AI, or with an empty default tag, everybody passes; otherwise a target without a
// model fails.
bool ActorAim::CheckLockTarget(const CBaseNpc& target) const {
    const std::string tag = m_npc.AI() ? m_npc.AI()->DefaultTag() : "";
    return tag.empty() || (target.Body().Model() && target.Body().Model()->Tag() == tag);
}

bool ActorAim::TargetIsAlly() const {
    return m_currTarget && m_currTarget->NpcGroup() == m_npc.NpcGroup();
}

bool ActorAim::CanBeAttacked(const CBaseNpc& npc) {
    return npc.NpcSort() != eNpcSort::Pet && npc.NpcSort() != eNpcSort::SkillNpc;
}

// Tells whether a new target may be chosen. A living target still among the candidates is kept,
// except by a Monster, which is free to choose anew.
bool ActorAim::CanLockTarget(const std::vector<CBaseNpc*>& candidates) const {
    return !m_currTarget || m_currTarget->IsDead() || m_npc.NpcSort() == eNpcSort::Monster ||
           std::ranges::find(candidates, m_currTarget.Get()) == candidates.end();
}

void ActorAim::SetSkillTarget(const SkillContent& skill, const std::vector<CBaseNpc*>& candidates) {
    // A projectile takes the nearest by FindNpcBySkill and ignores the candidates; if nobody is
    // found, the old target stays.
    if (IsProjectile(skill)) {
        if (CBaseNpc* const nearest = FindNpcBySkill(skill)) {
            SetCurrTarget(nearest);
        }
        return;
    }
    if (candidates.empty() || !CanLockTarget(candidates)) {
        return;
    }
    // Looks for the smallest angle to the actor's forward direction, with height left out. Of
    // candidates at 30, 10 and 50 degrees the second wins; one at exactly 180 is not taken.
    float best = 180;
    for (CBaseNpc* const candidate : candidates) {
        Vector3 way = candidate->Body().GetPosition() - m_npc.Body().GetPosition();
        way.y = 0;
        const float angle = engine::Angle(m_npc.Body().Forward(), way);
        if (angle < best) {
            SetCurrTarget(candidate);
            best = angle;
        }
    }
}

// What is thrown reaches a little further than where the actor would throw it himself.
CBaseNpc* ActorAim::NearestAround(const SkillContent& skill) const {
    constexpr float Further = 3;
    return m_npc.CurrBattleScene()->GetNearestNpc(m_npc, eCheckNpcType::Emeny, ReachOf(skill) + Further, 360, false,
                                                  true);
}

// --- whom a skill holds ---

std::vector<CBaseNpc*> ActorAim::GetTargets(uint32_t skillID, eNpcBehaviour& behaviour, eEffectRangeType range,
                                            const UseSkillInfo* info) {
    // Cleared before the checks, so a refused skill leaves no old targets for TargetList. On that
    // way out behaviour keeps what the caller put in.
    m_targetList.clear();
    const SkillContent* const skill = FindSkill(skillID);
    if (!skill || m_npc.Holds().Forbid(&Hold::striking)) {
        return {};
    }
    std::vector<CBaseNpc*> targets;
    if (skill->SkillRange == eSkillRange::RemoveBind || skill->SkillRange == eSkillRange::CurrentTarget) {
        CBaseNpc* const only = skill->SkillRange == eSkillRange::RemoveBind ? m_npc.GrabNpc() : CurrTarget();
        // Who has just helped a friend still aims at him.
        const bool betrays = skill->SkillRange == eSkillRange::CurrentTarget && TargetIsAlly() &&
                             skill->AffectEffect != eAffectEffect::PositiveEffect;
        if (only && !betrays) {
            targets.push_back(only);
        }
    } else {
        // Hurts of these two ranges may land away from the actor, so the whole scene is searched
        // instead of those in sight.
        const bool anywhere =
            range == eEffectRangeType::HurtType &&
            (skill->SkillRange == eSkillRange::FlyParticleAoe || skill->SkillRange == eSkillRange::RandomPoint);
        for (CBaseNpc* const npc : anywhere ? m_npc.CurrBattleScene()->GetNpcs() : m_npc.Sight().GetRangeNpcList()) {
            if (AffectResult(skill->AffectType, skill->AffectEffect, m_npc, *npc, range, &skill->LockList) &&
                IsInSkillRange(*skill, *npc, range, info)) {
                targets.push_back(npc);
            }
        }
        // One of those in reach is drawn at random, and he alone is remembered.
        if (skill->SkillRange == eSkillRange::SingleTaget && targets.size() > 1) {
            targets = {engine::Random::Pick(targets)};
        }
    }
    for (CBaseNpc* const target : targets) {
        m_targetList.emplace_back(target);
    }
    behaviour = targets.empty() ? eNpcBehaviour::None : eNpcBehaviour::Attack;
    return targets;
}

std::vector<CBaseNpc*> ActorAim::TargetList() const {
    std::vector<CBaseNpc*> targets;
    for (const engine::Ref<CBaseNpc>& target : m_targetList) {
        if (target) {
            targets.push_back(target.Get());
        }
    }
    return targets;
}

bool ActorAim::IsInSkillRange(const SkillContent& skill, const CBaseNpc& target, eEffectRangeType range,
                              const UseSkillInfo* info) const {
    if (!m_npc.Body().Model() || !target.Body().Model()) {
        return false;
    }
    const Areas::Spot who{target.Body().GetPosition(), target.Body().CharacterRadius()};
    // Judging measures the arc from the actor and needs two numbers; with fewer, he alone passes.
    // Hurting uses the skill's own area, and an arc skill takes in the actor himself in any case.
    if (range == eEffectRangeType::JudgeType) {
        return &target == &m_npc || (skill.JudgeArgs.size() >= 2 &&
                                     Areas::IsInArc(PlaceOf(m_npc), skill.JudgeArgs[0], skill.JudgeArgs[1], who));
    }
    return Areas::IsHurt(skill, PlaceOf(m_npc), who, info) ||
           (skill.SkillRange == eSkillRange::Arc && &target == &m_npc);
}

CBaseNpc* ActorAim::FindNpcBySkill(const SkillContent& skill) const {
    CBaseNpc* nearest = nullptr;
    // Nobody at 100 units or further, measured over the ground, is considered.
    float best = 100;
    for (CBaseNpc* const npc : m_npc.Sight().GetRangeNpcList()) {
        const float distance = Common::GetHorizontalDis(m_npc.Body().GetPosition(), npc->Body().GetPosition());
        if (distance < best &&
            AffectResult(skill.AffectType, skill.AffectEffect, m_npc, *npc, eEffectRangeType::JudgeType, nullptr) &&
            IsInSkillRange(skill, *npc, eEffectRangeType::JudgeType)) {
            nearest = npc;
            best = distance;
        }
    }
    return nearest;
}

// --- where a skill is aimed ---

std::optional<UseSkillInfo> ActorAim::GetUseSkillInfo(const SkillContent& skill) const {
    const FloatList& args = skill.RangeArgs;
    const auto arg = [&](size_t place) { return place < args.size() ? args[place] : 0; };
    const Vector3 here = m_npc.Body().GetPosition();
    const Vector3 ahead = m_npc.Body().Forward();
    // Ahead turned a quarter in the ground plane: (0, 0, 1) gives (-1, 0, 0).
    const Vector3 left{-ahead.z, 0, ahead.x};
    UseSkillInfo info;
    switch (skill.SkillRange) {
    case eSkillRange::RandomCircle:
        if (args.size() == 4) {
            info.specifiedPoint = here + ahead * arg(0) + left * arg(1) + OnDisc(arg(2));
        }
        break;
    case eSkillRange::TargetCircle: {
        // A dead target is replaced by the nearest one that passes the skill's judging; failing
        // that, the point lies 5 units ahead.
        const CBaseNpc* const target =
            m_currTarget && !m_currTarget->IsDead() ? m_currTarget.Get() : FindNpcBySkill(skill);
        info.specifiedPoint = target ? target->Body().GetPosition() : here + ahead * 5.0f;
        break;
    }
    case eSkillRange::RandomRect:
        if (args.size() >= 5) {
            info.specifiedPoint = here + OnDisc(arg(0));
            info.toward = engine::AngleAxis(engine::Random::Between(arg(1), arg(2)), engine::Up) * ahead;
        }
        break;
    case eSkillRange::RandomPoint:
        // Arguments 1, 2 and 3 are the shift to the side, the shift ahead and the radius of
        // scatter: 2, 3 and 1 give a point 3 ahead of the target and 2 aside, off by up to 1.
        // Ahead is the actor's direction, not the target's.
        info.specifiedPoint = m_currTarget
                                  ? m_currTarget->Body().GetPosition() + ahead * arg(2) + left * arg(1) + OnDisc(arg(3))
                                  : here + ahead * 5.0f;
        break;
    default:
        break;
    }
    // The zero point stands for no aim, which is also the answer if a computed point falls exactly
    // there.
    return info.specifiedPoint == Vector3(0) ? std::nullopt : std::optional(info);
}

// --- how near it has to come ---

void ActorAim::CountAttackRange() {
    // The start values lie at the wrong ends so that an ordinary range replaces both; ranges 2 and
    // 6 leave 2 and 6. Without a usable skill they stay 1000 and 0.
    m_minAttackRange = 1000;
    m_maxAttackRange = 0;
    m_npc.Sight().SeeAllies();
    for (const auto& skill : m_npc.Skills().SkillList()) {
        CheckAttackRange(*skill->GetSkillInfo());
    }
    if (const CInitiativeSkill* const blow = m_npc.Skills().DefaultSkill(); blow && blow->GetSkillInfo()) {
        CheckAttackRange(*blow->GetSkillInfo());
    }
    m_npc.Sight().AddRangeNpc(m_npc);
    m_npc.Sight().SetRadius(m_maxAttackRange);
}

void ActorAim::CheckAttackRange(const SkillContent& skill) {
    std::vector<const SkillContent*> seen; // a chain may lead back to itself
    // The walk ends at a missing row, at one without exactly two JudgeArgs, at a step seen before,
    // or where no next skill is named.
    for (const SkillContent* step = &skill;
         step && step->JudgeArgs.size() == 2 && std::ranges::find(seen, step) == seen.end();
         step = step->NextSkill.empty() || step->NextSkill[0] == 0
                    ? nullptr
                    : FindSkill(static_cast<uint32_t>(step->NextSkill[0]))) {
        seen.push_back(step);
        // With a character radius of 1, a judged range of 1 is raised to 1.5, while one of 4 stays
        // 4.
        const float range = std::max(step->JudgeArgs[1], m_npc.Body().CharacterRadius() + 0.5f);
        m_minAttackRange = std::min(m_minAttackRange, range);
        m_maxAttackRange = std::max(m_maxAttackRange, range);
    }
}

} // namespace game
