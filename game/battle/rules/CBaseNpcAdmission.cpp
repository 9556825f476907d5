// What may happen to an actor, and from whom.
#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// The list decides by its first entry that has something to say about the target.
bool IsListed(const IntList& lockList, const CBaseNpc& target) {
    // An entry for a job settles the matter for whoever is not a player: with Warrior before
    // Inactive, a monster is refused at Warrior and Inactive is not reached. A wizard passes over
    // Warrior and is accepted by a later Wizard entry. An empty list accepts nobody, unlike a null
    // list in AffectResult, which sets no condition.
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
    return false;
}

} // namespace

bool CBaseNpc::AffectResult(int32_t affectType, int32_t affectEffect, const CBaseNpc& source, const CBaseNpc& target,
                            eEffectRangeType range, const IntList* lockList) {
    const bool judges = range == eEffectRangeType::JudgeType;
    // These are out of reach for effects of whatever type, helpful ones and those on oneself
    // included.
    if (target.IsDead() || target.GetCurrActState() == eActionState::Shapeshift || !target.LoadComplete() ||
        target.NpcSort() == eNpcSort::Pet || target.NpcSort() == eNpcSort::SkillNpc ||
        target.NpcGroup() == eNpcGroup::GameStory) {
        return false;
    }
    if (judges && !source.CheckLockTarget(target)) {
        return false;
    }
    // Hiding keeps off negative effects in both cases, but invincibility does not count while
    // merely judging, so an invincible enemy can still be judged a target.
    if (affectEffect == eAffectEffect::NegativeEffect && ((!judges && target.IsInvincibility()) || target.IsHide())) {
        return false;
    }
    const bool friends = source.NpcGroup() == target.NpcGroup();
    switch (affectType) {
    case eAffectType::AffectEnemy:
        if (friends) {
            return false;
        }
        // While judging, monsters leave neutral actors alone, though others may pick them. Outside
        // of judging, a neutral target counts as an enemy for a monster too.
        if (judges) {
            return target.NpcGroup() != eNpcGroup::Neutral || source.NpcSort() != eNpcSort::Monster;
        }
        break;
    case eAffectType::AffectFriends:
        if (!friends) {
            return false;
        }
        break;
    case eAffectType::AffectSelf:
        // Compares the index, while the cases that except the source compare the objects
        // themselves.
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
    default:
        break;
    }
    // The lock list matters only outside of judging, and a target must have passed the checks
    // above before it is asked.
    return judges || !lockList || IsListed(*lockList, target);
}

// --- what the player may do with it ---

bool CBaseNpc::CanActManully() const {
    using enum eActionState;
    const eActionState state = GetCurrActState();
    return state == Idle || state == Walk || state == Run || state == Scaunter || state == Attack;
}

bool CBaseNpc::CanUseSkillManully(bool snugCheck) const {
    // Being hit does not keep the player from using a skill, though CanActManully refuses that
    // state. With snugCheck, somebody standing too close forbids it whatever the state.
    return !(snugCheck && IsSnuglyNpc(-20)) && (CanActManully() || GetCurrActState() == eActionState::Behit);
}

CBaseNpc* CBaseNpc::IsSnuglyNpc(float deviationPercent) const {
    // Gives the first match in the order of the list, which need not be the nearest. The actor
    // itself, the dead and those without character control do not count as being in the way.
    for (CBaseNpc* const npc : Sight().GetRangeNpcList()) {
        if (npc != this && npc->ApplyCharacterCtrl() && !npc->IsDead() && IsSnugly(*npc, deviationPercent)) {
            return npc;
        }
    }
    return nullptr;
}

// --- immunities that passive skills give ---

bool CBaseNpc::IsCanStun() const {
    // Mind the sense: this one and the next two answer whether something may happen, so the
    // passive turns them to false. Those named Immune further down turn true with it.
    return !Passives().Has(&SkillUpContent::StunImmune);
}
bool CBaseNpc::IsImmediateDead() const {
    return !Passives().Has(&SkillUpContent::DeadImmune);
}
bool CBaseNpc::IsCanbeBingo() const {
    return !Passives().Has(&SkillUpContent::BingoImmune);
}
bool CBaseNpc::IsSecondDamageImmune() const {
    return Passives().Has(&SkillUpContent::SecondDamageImmune);
}
bool CBaseNpc::IsMoveLimitImmune() const {
    return Passives().Has(&SkillUpContent::MoveLimitImmune);
}
bool CBaseNpc::IsDamageReflexImmune() const {
    return Passives().Has(&SkillUpContent::ReflexImmune);
}
bool CBaseNpc::IsSuckBloodImmune() const {
    return Passives().Has(&SkillUpContent::SuckBloodImmune);
}

// --- states that buffs cause ---

bool CBaseNpc::IsHide() const {
    // Without a buff manager, this and the next three answer false.
    return m_buffMgr && m_buffMgr->IsHide();
}
bool CBaseNpc::IsInvincibility() const {
    return m_buffMgr && m_buffMgr->IsInvincible();
}
bool CBaseNpc::IsOverlord() const {
    return m_buffMgr && m_buffMgr->IsOverold();
}
bool CBaseNpc::IsForbidHeal() const {
    return m_buffMgr && m_buffMgr->IsForbidHeal();
}
bool CBaseNpc::IsStun() const {
    // Asks the holds and not the current state, so it stays true as long as somebody keeps the
    // actor stunned, whatever it does at the moment.
    return Holds().KeepIn(eActionState::Stun);
}
bool CBaseNpc::IsFrost() const {
    return Holds().KeepIn(eActionState::Frost);
}
bool CBaseNpc::IsNotCtrl() const {
    return IsStun() || IsFrost();
}

bool CBaseNpc::CanBeHit() const {
    // A frozen actor does not wince, and so it cannot be beaten down or sent flying either, since
    // both of those ask this first. Attracting and taunting do not ask about frost.
    return !IsOverlord() && !IsInvincibility() && !IsFrost();
}
bool CBaseNpc::CanBeatDown() const {
    return CanBeHit() && IsHitDown();
}
bool CBaseNpc::CanBeatFly() const {
    return CanBeHit() && IsBeatFly();
}
bool CBaseNpc::CanBeAttract() const {
    return !IsOverlord() && !IsInvincibility();
}
bool CBaseNpc::CanBeStun() const {
    // Being an overlord does not help against a stun; invincibility or a passive skill does.
    return !IsInvincibility() && IsCanStun();
}
bool CBaseNpc::CanBeTaunt() const {
    return !IsOverlord() && !IsInvincibility();
}
bool CBaseNpc::CanBeGrab() const {
    // Grab and Gate both forbid seizing, so whoever is already grabbed or taken through a gate
    // cannot be grabbed by a second one. An overlord can be.
    return !IsInvincibility() && !Holds().Forbid(&Hold::seized);
}

// --- buffs and auras ---

void CBaseNpc::AddBuff(uint32_t buffID, CBaseNpc* attacker, SkillupInfoPtr skillupInfo, bool special) {
    if (m_buffMgr) {
        m_buffMgr->AddBuff(buffID, attacker, std::move(skillupInfo), special);
    }
}

void CBaseNpc::DelBuff(uint32_t buffID) {
    if (m_buffMgr) {
        m_buffMgr->AddDestroyBuff(buffID);
    }
}

void CBaseNpc::ClearAllBuff(bool saveHelpful) {
    if (m_buffMgr) {
        m_buffMgr->Release(false, saveHelpful);
    }
}

void CBaseNpc::EnterAura(CAura& aura) {
    // Entering the same aura again adds nothing. Two auras with the same buff are both listed, and
    // LeaverAura relies on that to find a successor.
    if (std::ranges::find(m_auraList, engine::Ref(&aura)) == m_auraList.end()) {
        m_auraList.emplace_back(&aura);
        AddBuff(aura.BuffID(), &aura.Owner(), aura.SkillupInfo(), false);
    }
}

void CBaseNpc::LeaverAura(CAura& aura) {
    // An aura that it was not in must not take away a buff that came from elsewhere.
    if (std::erase(m_auraList, engine::Ref(&aura)) == 0) {
        return;
    }
    // Searched after the erasing, so a match is another aura with the same buff. If auras A and B
    // both give buff 7 and the actor leaves A, the buff stays and passes to the owner and skill of
    // B.
    const auto other =
        std::ranges::find_if(m_auraList, [&](const auto& left) { return left && left->BuffID() == aura.BuffID(); });
    CBuff* const buff = m_buffMgr ? m_buffMgr->FindBuff(aura.BuffID()) : nullptr;
    if (buff && other != m_auraList.end()) {
        buff->PassOn((*other)->Owner(), (*other)->SkillupInfo());
        // The buff now goes by another owner and skill, so what it adds is summed anew.
        Numbers().UpdateCharacterCard();
    } else {
        DelBuff(aura.BuffID());
    }
}

void CBaseNpc::ClearAllAura() {
    if (m_pAuraMgr) {
        m_pAuraMgr->Release();
    }
    // The list is emptied before the loop, so a call to LeaverAura from within finds nothing and
    // cannot disturb the iteration. Nothing is passed on here: the buffs of all its auras go.
    for (const engine::Ref<CAura>& aura : std::exchange(m_auraList, {})) {
        if (aura) {
            DelBuff(aura->BuffID());
        }
    }
}

} // namespace game
