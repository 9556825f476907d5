// What may happen to an actor, and from whom.
#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/actors/Monster.hpp"

namespace game {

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
    if (target.IsDead() || target.GetCurrActState() == eActionState::Shapeshift || !target.LoadComplete() ||
        target.NpcSort() == eNpcSort::Pet || target.NpcSort() == eNpcSort::SkillNpc ||
        target.NpcGroup() == eNpcGroup::GameStory) {
        return false;
    }
    if (judges && !source.CheckLockTarget(target)) {
        return false;
    }
    if (affectEffect == eAffectEffect::NegativeEffect && ((!judges && target.IsInvincibility()) || target.IsHide())) {
        return false;
    }
    const bool friends = source.NpcGroup() == target.NpcGroup();
    switch (affectType) {
    case eAffectType::AffectEnemy:
        if (friends) {
            return false;
        }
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
        if (source.Index() != target.Index()) {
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
    return judges || !lockList || IsListed(*lockList, target);
}

// --- immunities that passive skills give ---

bool CBaseNpc::HasPassive(uint8_t SkillUpContent::*flag) const {
    return std::ranges::any_of(m_unActiveSkillList, [flag](const auto& passive) {
        const SkillUpContent* const row = passive->GetSkillUpInfo()->SkillUpLoader();
        return row && row->*flag == 1;
    });
}

bool CBaseNpc::IsCanStun() const {
    return !HasPassive(&SkillUpContent::StunImmune);
}
bool CBaseNpc::IsImmediateDead() const {
    return !HasPassive(&SkillUpContent::DeadImmune);
}
bool CBaseNpc::IsCanbeBingo() const {
    return !HasPassive(&SkillUpContent::BingoImmune);
}
bool CBaseNpc::IsSecondDamageImmune() const {
    return HasPassive(&SkillUpContent::SecondDamageImmune);
}
bool CBaseNpc::IsMoveLimitImmune() const {
    return HasPassive(&SkillUpContent::MoveLimitImmune);
}
bool CBaseNpc::IsDamageReflexImmune() const {
    return HasPassive(&SkillUpContent::ReflexImmune);
}
bool CBaseNpc::IsSuckBloodImmune() const {
    return HasPassive(&SkillUpContent::SuckBloodImmune);
}

// --- states that buffs cause ---

bool CBaseNpc::IsHide() const {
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
    return GetCurrActState() == eActionState::Stun || (m_buffMgr && m_buffMgr->IsStun());
}
bool CBaseNpc::IsFrost() const {
    return GetCurrActState() == eActionState::Frost || (m_buffMgr && m_buffMgr->IsFrost());
}
bool CBaseNpc::IsNotCtrl() const {
    return GetCurrActState() == eActionState::Stun || GetCurrActState() == eActionState::Frost;
}

bool CBaseNpc::CanBeHit() const {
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
    return !IsInvincibility() && IsCanStun();
}
bool CBaseNpc::CanBeGrab() const {
    return !IsInvincibility();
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
    if (std::ranges::find(m_auraList, engine::Ref(&aura)) == m_auraList.end()) {
        m_auraList.emplace_back(&aura);
        AddBuff(aura.BuffID(), &aura.Owner(), aura.SkillupInfo(), false);
    }
}

void CBaseNpc::LeaverAura(CAura& aura) {
    if (std::erase(m_auraList, engine::Ref(&aura)) > 0) {
        DelBuff(aura.BuffID());
    }
}

void CBaseNpc::ClearAllAura() {
    if (m_pAuraMgr) {
        m_pAuraMgr->Release();
    }
    for (const engine::Ref<CAura>& aura : std::exchange(m_auraList, {})) {
        if (aura) {
            DelBuff(aura->BuffID());
        }
    }
}

} // namespace game
