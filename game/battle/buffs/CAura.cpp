/*
 * Gives a buff to those near an owner and takes it back when they leave, when the upkeep fails or
 * when the aura ends. An aura decides each frame who is in reach and tells that actor's own
 * manager, which records the aura and adds or drops the buff. So each manager has two sides: the
 * auras it owns by id, and references to those it stands in, which may belong to others. Ended
 * auras are only marked, and go at the end of the manager's update.
 */
#include "game/battle/buffs/CAura.hpp"

#include "engine/base/Clock.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"

namespace game {

CAura::CAura(const AuraContent& row, CBaseNpc& npc, SkillupInfoPtr skillupInfo)
    : m_pAuraLoader(row), m_pNpc(npc), m_pSkillUpInfo(std::move(skillupInfo)) {
    if (row.SponsorParticleID != 0) {
        m_particleIndex = npc.Signs().CreateParticle(static_cast<uint32_t>(row.SponsorParticleID));
    }
    if (row.Duration > 0) {
        m_pDurationTimer.SetTimer(row.Duration);
    }
}

uint32_t CAura::BuffID() const {
    return static_cast<uint32_t>(m_pAuraLoader.BuffID);
}

// When the upkeep cannot be paid, everyone in the sight list leaves, but the aura itself lives on
// and takes them in again once it can be paid. Somebody in range whom AffectResult refuses is
// neither entered nor removed.
bool CAura::Update() {
    const bool works = PayUpkeep();
    for (CBaseNpc* const npc : m_pNpc.Sight().GetRangeNpcList()) {
        const bool isNear = works && Common::GetHorizontalDis(m_pNpc.Body().GetPosition(), npc->Body().GetPosition()) <=
                                         m_pAuraLoader.AuraRange;
        if (!isNear) {
            npc->Auras().LeaverAura(*this);
        } else if (AffectResult(m_pAuraLoader.AffectType, m_pAuraLoader.AffectEffect, m_pNpc, *npc,
                                eEffectRangeType::HurtType, &m_pAuraLoader.LockList)) {
            npc->Auras().EnterAura(*this);
        }
    }
    return !m_pDurationTimer.IsExpired(false);
}

bool CAura::PayUpkeep() {
    const int32_t cost = m_pAuraLoader.CostValue;
    const bool inHp = m_pAuraLoader.CostType == eAuraCostType::Hp;
    if (!inHp && m_pAuraLoader.CostType != eAuraCostType::Mp) {
        return true;
    }
    // The owner needs the whole CostValue, not just what is due this frame. The fraction saved up
    // so far is dropped when he has less.
    if ((inHp ? m_pNpc.Health().GetHp() : m_pNpc.Health().GetMp()) < cost) {
        m_totalCostValue = 0;
        return false;
    }
    // Points are whole numbers while a frame costs a fraction, so the rest is carried over. With a
    // cost of 6 and a delta of 0.25, the sum is 1.5: 1 is paid and 0.5 stays; the next frame makes
    // 2.0 and pays 2.
    m_totalCostValue += engine::Clock::Delta() * static_cast<float>(cost);
    const auto due = static_cast<int32_t>(m_totalCostValue);
    if (due >= 1) {
        m_totalCostValue -= static_cast<float>(due);
        inHp ? m_pNpc.Health().AddHp(-due) : m_pNpc.Health().AddMp(-due);
    }
    return true;
}

void CAura::Release() {
    // Goes through the whole scene and not the sight list, since a holder may have left the
    // owner's sight. For those who do not stand in it, LeaverAura returns at once.
    for (CBaseNpc* const npc : m_pNpc.CurrBattleScene()->GetNpcs()) {
        npc->Auras().LeaverAura(*this);
    }
    CParticleManager::GetInst().AddDestroyParticle(m_particleIndex);
}

// --- all that an actor gives out ---

void CAuraManger::Clear() {
    m_auraDict.Clear();
    m_delList.clear();
    m_auraList.clear();
}

void CAuraManger::AddAura(uint32_t uiAuraID, SkillupInfoPtr skillupInfo) {
    // An aura that is already there stays as it is; its time is not renewed.
    if (!m_pNpc.InBattle() || GetAura(uiAuraID)) {
        return;
    }
    if (const AuraContent* const row = HolderManager::m_AuraHolder.GetStaticInfo(static_cast<int32_t>(uiAuraID))) {
        m_auraDict.Add(uiAuraID, std::make_unique<CAura>(*row, m_pNpc, std::move(skillupInfo)));
    } else {
        MyLog::LogError(engine::Concat(" Error ! can not find auraID : ", uiAuraID, " in AuraContent."));
    }
}

void CAuraManger::DelAura(uint32_t uiAuraID) {
    // An id may be listed twice: Update looks each one up again and skips those already gone.
    m_delList.push_back(uiAuraID);
}

CAura* CAuraManger::GetAura(uint32_t uiAuraID) const {
    const std::unique_ptr<CAura>* const found = m_auraDict.Find(uiAuraID);
    return found ? found->get() : nullptr;
}

void CAuraManger::Update() {
    if (!m_pNpc.IsDead()) {
        for (const uint32_t id : m_auraDict.Keys()) {
            if (CAura* const aura = GetAura(id); aura && !aura->Update()) {
                DelAura(id);
            }
        }
    }
    // Runs for a dead owner too, so that his marked auras still go. Release has to come before
    // Remove, which destroys the aura that the others must be told to leave.
    for (const uint32_t id : std::exchange(m_delList, {})) {
        if (CAura* const aura = GetAura(id)) {
            aura->Release();
            m_auraDict.Remove(id);
        }
    }
}

void CAuraManger::ForceLoseEffect(CBaseNpc& npc) {
    for (const auto& [id, aura] : m_auraDict) {
        npc.Auras().LeaverAura(*aura);
    }
}

void CAuraManger::Release() {
    for (const auto& [id, aura] : m_auraDict) {
        aura->Release();
        // Only marks the id, so the dictionary does not change under the loop.
        DelAura(id);
    }
}

// --- in which it stands ---

void CAuraManger::EnterAura(CAura& aura) {
    // CAura::Update calls this every frame for everybody in reach. Without this test the buff
    // would be renewed, and could gain a stack, each time.
    if (std::ranges::find(m_auraList, engine::Ref(&aura)) == m_auraList.end()) {
        m_auraList.emplace_back(&aura);
        m_pNpc.Buffs().AddBuff(aura.BuffID(), &aura.Owner(), aura.SkillupInfo(), false);
    }
}

void CAuraManger::LeaverAura(CAura& aura) {
    if (std::erase(m_auraList, engine::Ref(&aura)) == 0) {
        return;
    }
    // Two auras may give the same buff. If one ends while the other still holds the actor, the
    // buff passes to the other's owner with one stack less, instead of going: 2 stacks become 1,
    // and 1 stays 1.
    const auto other =
        std::ranges::find_if(m_auraList, [&](const auto& left) { return left && left->BuffID() == aura.BuffID(); });
    CBuff* const buff = m_pNpc.Buffs().FindBuff(aura.BuffID());
    if (buff && other != m_auraList.end()) {
        buff->PassOn((*other)->Owner(), (*other)->SkillupInfo());
        m_pNpc.Numbers().UpdateCharacterCard();
    } else {
        m_pNpc.Buffs().AddDestroyBuff(aura.BuffID());
    }
}

void CAuraManger::ClearAllAura() {
    // His own auras come first: their Release can still find this actor in m_auraList and hand its
    // buff on properly. Only then is the list emptied and the remaining buffs marked.
    Release();
    for (const engine::Ref<CAura>& aura : std::exchange(m_auraList, {})) {
        if (aura) {
            m_pNpc.Buffs().AddDestroyBuff(aura->BuffID());
        }
    }
}

} // namespace game
