/*
 * Keeps an actor's buffs by id and works out what they cause together. Giving a buff creates,
 * revives or renews it; taking one away only marks it, and Update removes it after the ticks.
 * After such changes CheckState derives the flags and the holds anew from the buffs that are not
 * marked, so nobody counts stuns up and down. The damage shares and the shield are read from the
 * dictionary when asked.
 */
#include "game/battle/buffs/CBuffManager.hpp"

#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/core/DEFINE.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"

namespace game {

void CBuffManager::Clear() {
    // Destroys the buffs right away, so no DeadScript runs for them.
    m_BuffDict.Clear();
    m_deleteList.clear();
    m_isOverold = m_isHide = m_isInvincible = m_isForbidHeal = false;
}

void CBuffManager::AddBuff(uint32_t uiBuffType, CBaseNpc* pAttacker, SkillupInfoPtr pSkillupInfo, bool special) {
    // An actor may stand in for another, who then bears the buff. When ActsFor gives null, there
    // is nobody to bear it and it is dropped.
    if (CBaseNpc* const bearer = m_pNpc.ActsFor(); bearer != &m_pNpc) {
        if (bearer) {
            bearer->Buffs().AddBuff(uiBuffType, pAttacker, std::move(pSkillupInfo), special);
        }
        return;
    }
    const BuffContent* const row = HolderManager::m_BuffHolder.GetStaticInfo(static_cast<int32_t>(uiBuffType));
    if (!row || !m_pNpc.InBattle() || m_pNpc.IsDead() || (row->IsStun && !m_pNpc.Guard().CanBeStun())) {
        return;
    }
    CBuff* buff = FindBuff(uiBuffType);
    if (!buff) {
        m_BuffDict.Add(uiBuffType, std::make_unique<CBuff>(*row, m_pNpc, pAttacker, std::move(pSkillupInfo), special));
        buff = FindBuff(uiBuffType);
        if (m_pNpc.IsDead()) { // of its first tick: whoever rises is free of it
            AddDestroyBuff(uiBuffType);
            return;
        }
    } else if (buff->IsDeleted) {
        // The id has to leave the delete list, or the next Update would remove the buff that was
        // just revived. The erase takes out repeated entries too.
        std::erase(m_deleteList, uiBuffType);
        buff->Restart(pAttacker, std::move(pSkillupInfo));
    } else {
        buff->Renew();
    }
    if (row->MagicShield.size() >= 2) {
        // For a shield the amount is its number of blocks, not stacks. Each new giving fills it up
        // again, whatever Renew or Restart has set before.
        buff->SetAmount(static_cast<int16_t>(row->MagicShield[0]));
    }
    // Comes after the amount is final, since the size depends on it.
    buff->Refresh();
    m_pNpc.Numbers().UpdateCharacterCard();
    CheckState();
    if (row->IsStun) {
        m_pNpc.Passives().StunScript();
    }
}

void CBuffManager::AddDestroyBuff(uint32_t uiBuffType) {
    if (CBaseNpc* const bearer = m_pNpc.ActsFor(); bearer && bearer != &m_pNpc) {
        bearer->Buffs().AddDestroyBuff(uiBuffType);
    } else if (CBuff* const buff = FindBuff(uiBuffType)) {
        // From here on the buff no longer counts for the states, but it stays in the dictionary
        // until Update. So a loop over the dictionary may call this, and marking it twice does no
        // harm.
        buff->IsDeleted = true;
        m_deleteList.push_back(uiBuffType);
    }
}

CBuff* CBuffManager::FindBuff(uint32_t uiBuffType) const {
    const std::unique_ptr<CBuff>* const found = m_BuffDict.Find(uiBuffType);
    return found ? found->get() : nullptr;
}

void CBuffManager::Release(bool force, bool saveHelpful) {
    const bool isPlayer = dynamic_cast<const BaseBattlePlayer*>(&m_pNpc) != nullptr;
    for (const auto& [id, buff] : m_BuffDict) {
        // Special buffs, and the endure buff of a player, stay unless forced. With saveHelpful the
        // helpful ones stay even when forced.
        const bool stays = (!force && (buff->Speical() || (isPlayer && id == DEFINE::FOREVER_ENDURE_BUFF_ID))) ||
                           (saveHelpful && buff->IsHelpfulBuff());
        if (!stays) {
            AddDestroyBuff(id);
        }
    }
    CheckState(); // whoever rises at once is not stunned any more
}

void CBuffManager::ClearAllBenefitBuff() {
    for (const auto& [id, buff] : m_BuffDict) {
        if (buff->IsHelpfulBuff()) {
            AddDestroyBuff(id);
        }
    }
}

void CBuffManager::Update() {
    for (const uint32_t id : m_BuffDict.Keys()) { // a tick may give another one
        if (CBuff* const buff = FindBuff(id); buff && buff->Update()) {
            AddDestroyBuff(id);
        }
    }
    if (m_deleteList.empty()) {
        return;
    }
    std::vector<int32_t> scripts;
    // The list is emptied first, so whatever is marked meanwhile waits for the next update. The
    // script id is read before Remove, which destroys the buff.
    for (const uint32_t id : std::exchange(m_deleteList, {})) {
        if (const CBuff* const buff = FindBuff(id)) {
            scripts.push_back(buff->BuffLoader().DeadScript);
            m_BuffDict.Remove(id);
        }
    }
    m_pNpc.Numbers().UpdateCharacterCard();
    CheckState();
    // Scripts run last, when the states are already right, because a script may act on the holder
    // or give him new buffs. Death is tested for each one, as an earlier script may have killed
    // him.
    for (const int32_t script : scripts) {
        if (script != 0 && !m_pNpc.IsDead()) {
            ScriptManager::RequestScript(static_cast<uint32_t>(script), m_pNpc);
        }
    }
}

// --- what they cause together ---

template <class Test>
bool CBuffManager::Any(const Test& test) const {
    for (const auto& [id, buff] : m_BuffDict) {
        // Skipping the marked ones lets a stun end as soon as its buff is marked and CheckState
        // runs, without waiting for Update.
        if (!buff->IsDeleted && test(buff->BuffLoader())) {
            return true;
        }
    }
    return false;
}

void CBuffManager::CheckState() {
    const auto any = [this](bool BuffContent::*column) {
        return Any([column](const BuffContent& row) { return row.*column; });
    };
    // The manager names itself as the giver in both calls, so what it takes back is the hold it
    // gave. One stun buff among several is enough to keep it.
    const auto holdIf = [this](bool held, const Hold& hold) {
        held ? m_pNpc.Holds().Give(hold, this) : m_pNpc.Holds().TakeBack(hold, this);
    };
    holdIf(any(&BuffContent::IsStun), HeldBy::Stun);
    holdIf(any(&BuffContent::IsFrost), HeldBy::Frost);
    m_isOverold = any(&BuffContent::IsOverlord);
    m_isHide = any(&BuffContent::IsHide);
    m_isInvincible = any(&BuffContent::IsInvincibility);
    m_isForbidHeal = any(&BuffContent::IsForbidHeal);
}

bool CBuffManager::IsSoulLink() const {
    return Any([](const BuffContent& row) { return row.SoulLink == 1; });
}

float CBuffManager::GetResultDamage(float damage, bool fromBehind) const {
    float more = 0;
    for (const auto& [id, buff] : m_BuffDict) {
        const BuffContent& row = buff->BuffLoader();
        // DamageAbsorb counts in ten-thousandths per stack: 2000 with 2 stacks turns 100 damage
        // into 60, and a negative value raises it. From behind, buffs that work only ahead add
        // nothing.
        more -= fromBehind && row.OnlyAhead ? 0 : row.DamageAbsorb * static_cast<float>(buff->Amount());
    }
    return damage * (more / 10000 + 1);
}

float CBuffManager::AbsorbedOnlyAhead() const {
    float share = 0;
    for (const auto& [key, buff] : m_BuffDict) {
        const BuffContent& row = buff->BuffLoader();
        // Adds up just the part that GetResultDamage leaves out for a hit from behind, as a share
        // and not in ten-thousandths.
        share += row.OnlyAhead ? row.DamageAbsorb / 10000 * static_cast<float>(buff->Amount()) : 0;
    }
    return share;
}

CBuff* CBuffManager::FindMagicShield() const {
    CBuff* last = nullptr;
    for (const auto& [id, buff] : m_BuffDict) {
        if (buff->BuffLoader().MagicShield.size() >= 2) {
            // With several shields, the last in the dictionary's order is the one returned; null
            // means there is none.
            last = buff.get();
        }
    }
    return last;
}

void CBuffManager::ShowEffects() {
    for (const auto& [id, buff] : m_BuffDict) {
        // For a body that has changed: the particles are made anew on it, and Refresh gives it the
        // size that the stacks ask for.
        buff->ShowEffects();
        buff->Refresh();
    }
}

void CBuffManager::SetAllParticleEnabled(bool enabled) {
    for (const auto& [id, buff] : m_BuffDict) {
        buff->SetParticleEnabled(enabled);
    }
}

} // namespace game
