// Whom an actor sees, whom it aims at, and whom the area of a skill holds.
#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/BaseNpcTargetTrigger.hpp"
#include "game/battle/skills/Areas.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

using engine::Vector3;

const SkillContent* FindSkill(uint32_t skillID) {
    return HolderManager::m_SkillHolder.GetStaticInfo(static_cast<int32_t>(skillID));
}

// The square root spreads the points evenly over the area instead of crowding them at the centre:
// a draw of 0.25 gives half the radius, and that inner disc holds a quarter of the area.
Vector3 OnDisc(float radius) {
    const Vector3 way = Common::RandomOnCircle(1);
    return way * radius * std::sqrt(engine::Random::Between(0.0f, 1.0f));
}

} // namespace

// --- the current target ---

void CBaseNpc::SetCurrTarget(CBaseNpc* target) {
    // Null or a target without a model clears the aim. A target that CheckLockTarget refuses is
    // merely ignored, and the earlier one stays.
    if (!target || !target->Model()) {
        m_currTarget = nullptr;
    } else if (CheckLockTarget(*target)) {
        m_currTarget = target;
        // The target is made to see whoever aims at it, even from beyond its own sight, so it can
        // answer the attack.
        target->Sight().AddRangeNpc(*this);
    }
}

bool CBaseNpc::CheckLockTarget(const CBaseNpc& target) const {
    const std::string tag = m_pAI ? m_pAI->DefaultTag() : "";
    // An empty tag lets every target through. Any other demands a model with exactly that tag.
    return tag.empty() || (target.Model() && target.Model()->Tag() == tag);
}

bool CBaseNpc::TargetIsAlly() const {
    return m_currTarget && m_currTarget->m_npcGroup == m_npcGroup;
}

// Tells whether a new target may be chosen. A living target that is still among the candidates is
// kept, so aim doesn't jump between enemies at each blow; actors of the Monster sort choose anew
// every time.
bool CBaseNpc::CanLockTarget(const std::vector<CBaseNpc*>& candidates) const {
    return !m_currTarget || m_currTarget->IsDead() || m_npcSort == eNpcSort::Monster ||
           std::ranges::find(candidates, m_currTarget.Get()) == candidates.end();
}

void CBaseNpc::SetSkillTarget(const SkillContent& skill, const UseSkillCommandArg& arg) {
    if (IsProjectile(skill)) {
        // Projectiles ignore both the candidates and the lock. If nobody fits, the current target
        // remains.
        if (CBaseNpc* const nearest = FindNpcBySkill(skill)) {
            SetCurrTarget(nearest);
        }
        return;
    }
    if (arg.targetList.empty() || !CanLockTarget(arg.targetList)) {
        return;
    }
    // Picks whoever is nearest to the line of sight, with height left out. For angles of 40, 10
    // and 25 degrees it takes the first, then the second, and passes over the third. Somebody at
    // exactly 180 isn't below the starting value and isn't chosen.
    float best = 180;
    for (CBaseNpc* const candidate : arg.targetList) {
        Vector3 way = candidate->GetPosition() - GetPosition();
        way.y = 0;
        const float angle = engine::Angle(Forward(), way);
        if (angle < best) {
            SetCurrTarget(candidate);
            best = angle;
        }
    }
}

// --- whom a skill holds ---

std::vector<CBaseNpc*> CBaseNpc::GetTargets(uint32_t skillID, eNpcBehaviour& behaviour, eEffectRangeType range,
                                            const UseSkillInfo* info) {
    // Cleared before the checks, so TargetList never returns the targets of an earlier skill after
    // a failed call. On such an early return behaviour keeps the caller's value.
    m_targetList.clear();
    const SkillContent* const skill = FindSkill(skillID);
    if (!skill || Holds().Forbid(&Hold::striking)) {
        return {};
    }
    std::vector<CBaseNpc*> targets;
    if (skill->SkillRange == eSkillRange::RemoveBind || skill->SkillRange == eSkillRange::CurrentTarget) {
        // These two kinds involve one known actor, so neither sight nor distance is checked.
        CBaseNpc* const only = skill->SkillRange == eSkillRange::RemoveBind ? GrabNpc() : CurrTarget();
        // Who has just helped a friend still aims at him.
        const bool betrays = skill->SkillRange == eSkillRange::CurrentTarget && TargetIsAlly() &&
                             skill->AffectEffect != eAffectEffect::PositiveEffect;
        if (only && !betrays) {
            targets.push_back(only);
        }
    } else {
        // When such a skill does its harm, its particle may be far from the actor, so the whole
        // scene is searched. While judging whether to begin, the actor still goes by its sight.
        const bool anywhere =
            range == eEffectRangeType::HurtType &&
            (skill->SkillRange == eSkillRange::FlyParticleAoe || skill->SkillRange == eSkillRange::RandomPoint);
        for (CBaseNpc* const npc : anywhere ? m_pBattleScene->GetNpcs() : Sight().GetRangeNpcList()) {
            if (AffectResult(skill->AffectType, skill->AffectEffect, *this, *npc, range, &skill->LockList) &&
                IsInSkillRange(*skill, *npc, range, info)) {
                targets.push_back(npc);
            }
        }
        // The choice is random among all who fit, not the nearest, so two calls may give different
        // targets.
        if (skill->SkillRange == eSkillRange::SingleTaget && targets.size() > 1) {
            targets = {engine::Random::Pick(targets)};
        }
    }
    for (CBaseNpc* const target : targets) {
        // Kept as Refs because actors may vanish before the list is read again; TargetList drops
        // those that have.
        m_targetList.emplace_back(target);
    }
    behaviour = targets.empty() ? eNpcBehaviour::None : eNpcBehaviour::Attack;
    return targets;
}

std::vector<CBaseNpc*> CBaseNpc::TargetList() const {
    std::vector<CBaseNpc*> targets;
    for (const engine::Ref<CBaseNpc>& target : m_targetList) {
        if (target) {
            targets.push_back(target.Get());
        }
    }
    return targets;
}

bool CBaseNpc::IsInSkillRange(const SkillContent& skill, const CBaseNpc& target, eEffectRangeType range,
                              const UseSkillInfo* info) const {
    if (!Model() || !target.Model()) {
        return false;
    }
    const Areas::Spot who{target.GetPosition(), target.CharacterRadius()};
    // Judging asks whether a use is worth beginning and looks only at the arc in JudgeArgs; the
    // actor itself always passes. Harm goes by the skill's real area, where the actor is added for
    // arcs alone. AffectResult still has its say on both in GetTargets.
    if (range == eEffectRangeType::JudgeType) {
        return &target == this ||
               (skill.JudgeArgs.size() >= 2 && Areas::IsInArc(Here(), skill.JudgeArgs[0], skill.JudgeArgs[1], who));
    }
    return Areas::IsHurt(skill, Here(), who, info) || (skill.SkillRange == eSkillRange::Arc && &target == this);
}

Areas::Place CBaseNpc::Here() const {
    return {GetPosition(), Forward(), CharacterRadius()};
}

CBaseNpc* CBaseNpc::FindNpcBySkill(const SkillContent& skill) const {
    CBaseNpc* nearest = nullptr;
    // Nobody at a distance of 100 or more is considered. The limit shrinks to the best distance so
    // far, which spares farther actors the costlier tests. The lock list isn't consulted here.
    float best = 100;
    for (CBaseNpc* const npc : Sight().GetRangeNpcList()) {
        const float distance = Common::GetHorizontalDis(GetPosition(), npc->GetPosition());
        if (distance < best &&
            AffectResult(skill.AffectType, skill.AffectEffect, *this, *npc, eEffectRangeType::JudgeType, nullptr) &&
            IsInSkillRange(skill, *npc, eEffectRangeType::JudgeType)) {
            nearest = npc;
            best = distance;
        }
    }
    return nearest;
}

// --- where a skill is aimed ---

std::optional<UseSkillInfo> CBaseNpc::GetUseSkillInfo(const SkillContent& skill) {
    const FloatList& args = skill.RangeArgs;
    // A missing argument counts as 0, so a short row shifts the point less instead of reading past
    // the end.
    const auto arg = [&](size_t place) { return place < args.size() ? args[place] : 0; };
    const Vector3 here = GetPosition();
    const Vector3 ahead = Forward();
    // The forward direction turned by a quarter on the ground: facing (0, 0, 1), left is (-1, 0,
    // 0).
    const Vector3 left{-ahead.z, 0, ahead.x};
    UseSkillInfo info;
    switch (skill.SkillRange) {
    case eSkillRange::RandomCircle:
        if (args.size() == 4) {
            // From (10, 0, 10), facing (0, 0, 1), with the arguments 4, 1 and a radius of 0, the
            // point is (9, 0, 14): 4 ahead and 1 to the left. A larger radius scatters it around
            // there.
            info.specifiedPoint = here + ahead * arg(0) + left * arg(1) + OnDisc(arg(2));
        }
        break;
    case eSkillRange::TargetCircle: {
        // A living current target comes first, then the nearest fitting actor, and last a point 5
        // ahead, so this kind still gets a place with nobody around.
        const CBaseNpc* const target =
            m_currTarget && !m_currTarget->IsDead() ? m_currTarget.Get() : FindNpcBySkill(skill);
        info.specifiedPoint = target ? target->GetPosition() : here + ahead * 5.0f;
        break;
    }
    case eSkillRange::RandomRect:
        if (args.size() >= 5) {
            info.specifiedPoint = here + OnDisc(arg(0));
            // The direction is drawn too: forward, turned about the vertical by an angle between
            // the second and third arguments.
            info.toward = engine::AngleAxis(engine::Random::Between(arg(1), arg(2)), engine::Up) * ahead;
        }
        break;
    case eSkillRange::RandomPoint:
        info.specifiedPoint = m_currTarget
                                  ? m_currTarget->GetPosition() + ahead * arg(2) + left * arg(1) + OnDisc(arg(3))
                                  : here + ahead * 5.0f;
        break;
    default:
        break;
    }
    // The zero vector stands for "no point", so kinds that set none, or rows with the wrong number
    // of arguments, return nothing.
    return info.specifiedPoint == Vector3(0) ? std::nullopt : std::optional(info);
}

// --- how near it has to come ---

void CBaseNpc::CountAttackRange() {
    // Starting values that the first real range replaces. Without a usable skill they remain, and
    // the sight radius becomes 0.
    m_minAttackRange = 1000;
    m_maxAttackRange = 0;
    m_sight->SeeAllies();
    for (const auto& skill : m_skillList) {
        CheckAttackRange(*skill->GetSkillInfo());
    }
    if (m_DefaultSkill && m_DefaultSkill->GetSkillInfo()) {
        CheckAttackRange(*m_DefaultSkill->GetSkillInfo());
    }
    Sight().AddRangeNpc(*this);
    // The actor sees as far as its longest skill reaches. AddSkill and RemoveSkill don't call this
    // method, so after a change of skills the ranges stay as they were until it runs again.
    m_sight->SetRadius(m_maxAttackRange);
}

void CBaseNpc::CheckAttackRange(const SkillContent& skill) {
    std::vector<const SkillContent*> seen; // a chain may lead back to itself
    for (const SkillContent* step = &skill;
         step && step->JudgeArgs.size() == 2 && std::ranges::find(seen, step) == seen.end();
         step = step->NextSkill.empty() || step->NextSkill[0] == 0
                    ? nullptr
                    : FindSkill(static_cast<uint32_t>(step->NextSkill[0]))) {
        seen.push_back(step);
        // The reach is at least half a unit beyond the actor's own body: with a radius of 1, a
        // reach of 1.2 becomes 1.5.
        const float range = std::max(step->JudgeArgs[1], CharacterRadius() + 0.5f);
        m_minAttackRange = std::min(m_minAttackRange, range);
        m_maxAttackRange = std::max(m_maxAttackRange, range);
    }
}

bool CBaseNpc::IsSnugly(const CBaseNpc& target, float percent) const {
    const float distance = Common::GetHorizontalDis(GetPosition(), target.GetPosition());
    // The percentage widens the distance at which the two bodies touch: radii of 0.5 and 0.7 with
    // 25 percent allow 1.2 * 1.25 = 1.5.
    return distance <= (CharacterRadius() + target.CharacterRadius()) * (1 + percent / 100);
}

bool CBaseNpc::CanBeAttacked(const CBaseNpc& npc) const {
    return npc.m_npcSort != eNpcSort::Pet && npc.m_npcSort != eNpcSort::SkillNpc;
}

} // namespace game
