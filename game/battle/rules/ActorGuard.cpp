/*
 * Decides what can be done to an actor. The members of ActorGuard read its sort, buffs, holds and
 * passive skills and change nothing; the checks for being hit, beaten down and beaten into the air
 * build on one another, and IsOverlord lies beneath them. AffectResult answers the wider question
 * whether an effect of one actor applies to another: first the state of the target, then its
 * relation to the source, last the list of kinds. With the range JudgeType it asks the source's
 * aim and leaves the list aside.
 */
#include "game/battle/rules/ActorGuard.hpp"

#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

// --- its kind and its buffs ---

bool ActorGuard::IsOverlord() const {
    // A monster whose AI cannot move counts as an overlord without any buff, so it cannot be hit,
    // beaten down or taunted in the sense of the checks below. A monster without AI is not rooted
    // by this.
    const bool isRooted = m_npc.NpcSort() == eNpcSort::Monster && m_npc.AI() && !m_npc.AI()->CanMove();
    return isRooted || m_npc.Buffs().IsOverold();
}
bool ActorGuard::CanBeHit() const {
    return !IsOverlord() && !m_npc.Buffs().IsInvincible() && !m_npc.Holds().KeepIn(eActionState::Frost);
}
bool ActorGuard::CanBeatDown() const {
    return CanBeHit() && m_npc.IsHitDown();
}
bool ActorGuard::CanBeatFly() const {
    return CanBeHit() && m_npc.IsBeatFly();
}
bool ActorGuard::CanBeAttract() const {
    // For monsters the rank alone decides; neither the overlord state nor invincibility is looked
    // at.
    if (m_npc.NpcSort() == eNpcSort::Monster) {
        const eNpcSortType rank = m_npc.GetNpcSortType();
        return rank == eNpcSortType::NormalMonster || rank == eNpcSortType::LeaderMonster;
    }
    return !IsOverlord() && !m_npc.Buffs().IsInvincible();
}
bool ActorGuard::CanBeStun() const {
    // ImmuneAs() names the actor whose passive skills count, which need not be this one.
    // IsImmediateDead and IsCanbeBingo ask the actor's own skills instead.
    return !m_npc.Buffs().IsInvincible() && m_npc.IsCanStun() &&
           !m_npc.ImmuneAs().Passives().Has(&SkillUpContent::StunImmune);
}
bool ActorGuard::CanBeTaunt() const {
    return !IsOverlord() && !m_npc.Buffs().IsInvincible();
}
bool ActorGuard::CanBeGrab() const {
    // Being an overlord does not protect from a grab, unlike from a hit or a taunt.
    return !m_npc.Buffs().IsInvincible() && !m_npc.Holds().Forbid(&Hold::seized);
}

// --- its passive skills ---

bool ActorGuard::IsImmediateDead() const {
    // True means that it can happen. The checks below whose names end in Immune answer the other
    // way round.
    return !m_npc.Passives().Has(&SkillUpContent::DeadImmune);
}
bool ActorGuard::IsCanbeBingo() const {
    return !m_npc.Passives().Has(&SkillUpContent::BingoImmune);
}
bool ActorGuard::IsSecondDamageImmune() const {
    return m_npc.ImmuneAs().Passives().Has(&SkillUpContent::SecondDamageImmune);
}
bool ActorGuard::IsMoveLimitImmune() const {
    return m_npc.ImmuneAs().Passives().Has(&SkillUpContent::MoveLimitImmune);
}
bool ActorGuard::IsDamageReflexImmune() const {
    return m_npc.ImmuneAs().Passives().Has(&SkillUpContent::ReflexImmune);
}
bool ActorGuard::IsSuckBloodImmune() const {
    return m_npc.ImmuneAs().Passives().Has(&SkillUpContent::SuckBloodImmune);
}

// --- from whom ---

namespace {

// The list decides by its first entry that has something to say about the target.
bool IsListed(const IntList& lockList, const CBaseNpc& target) {
    const auto* const player = dynamic_cast<const BaseBattlePlayer*>(&target);
    for (const int32_t entry : lockList) {
        switch (entry) {
        case eLockType::None:
            return true;
        case eLockType::Assassin:
        case eLockType::Warrior:
        case eLockType::Wizard:
        case eLockType::HolyKnight:
        case eLockType::Hunter:
            // A job entry settles the matter for anyone who is not a player, with no. A player of
            // another job goes on to the next entry. So Warrior before Inactive shuts monsters
            // out, while Inactive before Warrior admits them and shuts every player out.
            if (!player || player->JobType() == entry) {
                return player != nullptr;
            }
            break;
        case eLockType::Inactive:
            return target.NpcSort() == eNpcSort::Monster;
        default:
            break;
        }
    }
    // An empty list admits nobody, whereas AffectResult takes a null list as no restriction.
    return false;
}

} // namespace

bool AffectResult(int32_t affectType, int32_t affectEffect, const CBaseNpc& source, const CBaseNpc& target,
                  eEffectRangeType range, const IntList* lockList) {
    const bool judges = range == eEffectRangeType::JudgeType;
    if (target.IsDead() || target.GetCurrActState() == eActionState::Shapeshift || !target.LoadComplete() ||
        target.NpcSort() == eNpcSort::Pet || target.NpcSort() == eNpcSort::SkillNpc ||
        target.NpcGroup() == eNpcGroup::GameStory) {
        return false;
    }
    if (judges && !source.Aim().CheckLockTarget(target)) {
        return false;
    }
    if (affectEffect == eAffectEffect::NegativeEffect &&
        ((!judges && target.Buffs().IsInvincible()) || target.Buffs().IsHide())) {
        return false;
    }
    // Friendship is being of the same group, so an actor is its own friend and AffectFriends
    // includes the source.
    const bool friends = source.NpcGroup() == target.NpcGroup();
    switch (affectType) {
    case eAffectType::AffectEnemy:
        if (friends) {
            return false;
        }
        if (judges) {
            // Monsters do not pick neutral targets when judging, though others may.
            return target.NpcGroup() != eNpcGroup::Neutral || source.NpcSort() != eNpcSort::Monster;
        }
        break;
    case eAffectType::AffectFriends:
        if (!friends) {
            return false;
        }
        break;
    case eAffectType::AffectSelf:
        if (source.Index() != target.Index()) {
            return false;
        }
        break;
    case eAffectType::ExceptSelf: // friend and foe
        if (&source == &target) {
            return false;
        }
        break;
    case eAffectType::Boss:
        if (!target.IsBoss()) {
            return false;
        }
        break;
    case eAffectType::AffectFriendExceptSelf:
        if (!friends || &source == &target) {
            return false;
        }
        break;
    // A type not named above sets no condition on the relation, and the list below still applies.
    default:
        break;
    }
    return judges || !lockList || IsListed(*lockList, target);
}

} // namespace game
