/*
 * Carries one buff from its first tick to its end: particles, remaining time, stacks, periodic
 * healing or harm, and the holder's size. The manager owns it, calls Update each frame and removes
 * it later when that returns true; the buff never removes itself. Each period Tick lets BuffEffect
 * change the health by TickAmount, and may then send the holder a skill command. The attacker is a
 * reference that can become empty, so it is tested wherever it is read.
 */
#include "game/battle/buffs/CBuff.hpp"

#include "engine/base/Numbers.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// A list of mode and value, taken of a base.
int64_t Part(const IntList& power, double base, int64_t factor) {
    // The factor carries the sign and, for some callers, the stacks. The product is made as a
    // double and then saturated, so huge values stop at the limits of int64_t.
    return engine::Saturate<int64_t>(ActorNumbers::CountBuffPower(base, power) * static_cast<double>(factor));
}

} // namespace

CBuff::CBuff(const BuffContent& row, CBaseNpc& npc, CBaseNpc* attacker, SkillupInfoPtr skillupInfo, bool special)
    : m_pBuffInfo(row), m_pAttrInfo(HolderManager::m_AttrHolder.GetStaticInfo(row.AttrID)), m_bSpecial(special),
      m_pNpc(npc), m_pAttacker(attacker), m_pSkillupInfo(std::move(skillupInfo)) {
    ShowEffects();
    SetLeftTime(row.LastTime);
    if (row.Period > 0) {
        m_pPeriodTimer.SetTimer(row.Period);
        // The first tick comes at once, from the constructor, before the manager has this buff in
        // its dictionary. It can kill the holder, which AddBuff checks for afterwards.
        Tick();
    }
}

CBuff::~CBuff() {
    if (m_pBuffInfo.SizeChange != 0 && !m_pNpc.IsDead()) { // who falls does not shrink
        m_pNpc.Body().ScaleTo(1);
    }
    RemoveEffects();
}

void CBuff::ShowEffects() {
    // The old particles go first, so a second call for a new body does not double them.
    RemoveEffects();
    for (const int32_t effect : m_pBuffInfo.LastEffect) {
        if (effect != 0) {
            m_particleIndex.push_back(m_pNpc.Signs().CreateParticle(static_cast<uint32_t>(effect)));
        }
    }
    if (m_pNpc.Looks().Hides()) {
        SetParticleEnabled(false);
    }
}

void CBuff::RemoveEffects() {
    for (const uint32_t index : std::exchange(m_particleIndex, {})) {
        CParticleManager::GetInst().AddDestroyParticle(index);
    }
}

bool CBuff::IsHelpfulBuff() const {
    return m_pBuffInfo.BuffType == 1;
}

float CBuff::AttrPromotion() const {
    const SkillUpContent* const skill = m_pSkillupInfo ? m_pSkillupInfo->SkillUpLoader() : nullptr;
    return skill && skill->SkillType == eSkillUpType::Active ? m_pSkillupInfo->GetAttrPromotion() : 0;
}

void CBuff::SetParticleEnabled(bool enabled) {
    for (const uint32_t index : m_particleIndex) {
        if (CParticle* const effect = CParticleManager::GetInst().GetParticle(index)) {
            effect->SetParticleEnabled(enabled);
        }
    }
}

// --- time ---

float CBuff::LeftTime() const {
    return m_pTimer.IsStart() ? m_pTimer.GetLeftTime() : -1;
}

void CBuff::SetLeftTime(float seconds) {
    // -1 means no time limit: the timer is not touched, and LeftTime gives -1 while it is not
    // started.
    if (seconds == -1) {
        return;
    }
    // The holder's god road counts if he is an avatar; otherwise an avatar attacker's counts, and
    // only for harmful buffs. The holder's passives are added up and multiplied in afterwards.
    // With 10 seconds, a road bonus of 20 and one passive of 1000, a helpful buff lasts 10 * 1.2 *
    // 1.1 = 13.2 seconds.
    if (m_pBuffInfo.PromotionBySkill) {
        const bool helps = IsHelpfulBuff();
        const auto road = [](int32_t kind) {
            return 1 + static_cast<float>(GodRoadManager::GetInst().GetExtraArg(kind)) / 100;
        };
        if (m_pNpc.NpcSort() == eNpcSort::Avatar) {
            seconds *= road(helps ? eGodRoadExtraType::SelfBuffTime : eGodRoadExtraType::SelfDebuffTime);
        } else if (!helps && m_pAttacker && m_pAttacker->NpcSort() == eNpcSort::Avatar) {
            seconds *= road(eGodRoadExtraType::EnemyDebuffTime);
        }
        float more = 1;
        for (const auto& passive : m_pNpc.Passives().UnActiveSkillList()) {
            if (const SkillUpContent* const row = passive->GetSkillUpInfo()->SkillUpLoader()) {
                more += static_cast<float>(helps ? row->SelfBuffTime : row->SelfDebuffTime) / 10000;
            }
        }
        seconds *= more;
    }
    // Passives and roads may shorten the time below zero, so it stops at 0.
    m_pTimer.SetRealTimer(std::max(seconds, 0.0f));
}

void CBuff::Renew() {
    // Compares with the plain LastTime, not the lengthened one. If 10 seconds were lengthened to
    // 12, a buff with 11 left keeps them, and one with 9 left goes back to 12.
    if (m_pTimer.IsStart() && m_pTimer.GetLeftTime() < m_pBuffInfo.LastTime) {
        SetLeftTime(m_pBuffInfo.LastTime);
    }
    // SpliceNum 0 means it never stacks, -1 that only the range of int16_t limits it, and 3 that a
    // fourth giving adds nothing.
    const int32_t most = m_pBuffInfo.SpliceNum;
    if (most == 0) {
        m_nAmount = 1;
    } else if (most == -1 || m_nAmount < most) {
        m_nAmount = static_cast<int16_t>(std::min(m_nAmount + 1, 0x7FFF));
    }
}

void CBuff::Restart(CBaseNpc* attacker, SkillupInfoPtr skillupInfo) {
    // Revives the same object, so its particles and its period timer go on as they were.
    IsDeleted = false;
    m_nAmount = 1;
    m_pAttacker = attacker;
    m_pSkillupInfo = std::move(skillupInfo);
    SetLeftTime(m_pBuffInfo.LastTime);
}

void CBuff::PassOn(CBaseNpc& attacker, SkillupInfoPtr skillupInfo) {
    m_pAttacker = &attacker;
    m_pSkillupInfo = std::move(skillupInfo);
    // The stack of the one who left goes, but at least one stays, because the new giver still
    // holds the buff up.
    m_nAmount = std::max<int16_t>(static_cast<int16_t>(m_nAmount - 1), 1);
    Refresh();
}

bool CBuff::Update() {
    if (m_pNpc.IsDead()) {
        return false;
    }
    const bool over = m_pTimer.IsExpired(false);
    if (over) {
        m_pTimer.Release();
    }
    // A harmful buff whose giver is gone does not tick any more; a helpful one does. The tick is
    // done even in the frame in which the time runs out.
    if (m_pPeriodTimer.IsExpired(true) && (IsHelpfulBuff() || m_pAttacker)) {
        Tick();
    }
    return over;
}

// --- ticks ---

void CBuff::Tick() {
    if (BuffEffect() && m_pBuffInfo.SkillID != 0) {
        // The command waits a moment instead of running inside the tick, which may itself be
        // inside the constructor. The holder is kept as a Ref because he may be gone by then.
        BrioCallBackManager::GetInst().AddCallBack(
            0.01f, [npc = engine::Ref<CBaseNpc>(&m_pNpc), skill = static_cast<uint32_t>(m_pBuffInfo.SkillID)] {
                if (npc) {
                    npc->Command(UseSkillCommandArg{.uSkillid = skill, .bByScript = true});
                }
            });
    }
    for (const int32_t effect : m_pBuffInfo.IntervalEffect) {
        if (effect != 0) {
            // These join the lasting particles, so they are removed with the buff as well.
            m_particleIndex.push_back(m_pNpc.Signs().CreateParticle(static_cast<uint32_t>(effect)));
        }
    }
}

bool CBuff::BuffEffect() {
    if (!m_pAttrInfo) {
        // The result tells Tick whether the skill may follow. Without an attribute row there is no
        // health to change, but the skill still runs; the same holds when healing is forbidden.
        // Immunity, or another kind of attribute, stops the skill too.
        return true;
    }
    const bool hurts = m_pAttrInfo->AttrType == eAttrType::ReduceValue;
    if (!hurts && m_pAttrInfo->AttrType != eAttrType::AddValue) {
        return false;
    }
    if (hurts && (m_pNpc.Guard().IsSecondDamageImmune() || m_pNpc.Buffs().IsInvincible())) {
        return false;
    }
    const int64_t amount = TickAmount();
    if (amount > 0 && m_pNpc.Buffs().IsForbidHeal()) {
        return true;
    }
    if (m_pNpc.Signs().ShowAddHpFlyWord(amount)) {
        m_pNpc.Signs().FlyNumber(amount, false);
    }
    m_pNpc.Health().AddHp(amount, m_pAttacker.Get());
    return true;
}

int64_t CBuff::TickAmount() const {
    const AttrContent& row = *m_pAttrInfo;
    const bool hurts = row.AttrType == eAttrType::ReduceValue;
    // With Target 1 the values are read from the attacker, otherwise from the holder. If the
    // attacker is gone, each base is 0.
    const CBaseNpc* const source = row.Target == 1 ? m_pAttacker.Get() : &m_pNpc;
    const auto base = [&](auto read) { return source ? static_cast<double>(read(*source)) : 0.0; };
    const int64_t sign = hurts ? -1 : 1;

    int64_t hp = Part(row.HpList, base([](const CBaseNpc& npc) { return npc.Health().GetHp(); }), sign * m_nAmount);
    int64_t maxHp = Part(row.MaxHpList, base([](const CBaseNpc& npc) { return npc.Health().GetMaxHp(); }), sign);
    const int64_t attack =
        Part(row.AttackList, base([](const CBaseNpc& npc) { return npc.Numbers().GetAttr(EnumAttr::ATTR_ATTACK); }),
             sign * m_nAmount);
    if (hurts && m_pNpc.IsBoss() && !row.BossAllDamage) { // a boss has too much of it
        const auto isShare = [](const IntList& list) { return !list.empty() && list[0] == eAttrMode::Percent; };
        // Whole division drops the rest, and maxHp gets its stacks only in the sum below. With 250
        // and 3 stacks, maxHp gives 2 * 3 = 6, while hp, already multiplied, gives 750 / 100 = 7.
        maxHp /= isShare(row.MaxHpList) ? 100 : 1;
        hp /= isShare(row.HpList) ? 100 : 1;
    }
    int64_t amount = engine::Saturate<int64_t>(static_cast<double>(maxHp) * m_nAmount + static_cast<double>(hp) +
                                               static_cast<double>(attack));
    if (m_pSkillupInfo && m_pBuffInfo.PromotionBySkill) {
        // The floor rounds downwards for both signs: with a promotion of 0.5, a heal of 15 becomes
        // 22 and a harm of -15 becomes -23.
        amount = engine::Saturate<int64_t>(
            std::floor((1 + static_cast<double>(m_pSkillupInfo->GetAttrPromotion())) * static_cast<double>(amount)));
    }
    // A hurting tick takes at least 1, even if the shares were divided down to 0.
    return hurts && amount == 0 ? -1 : amount;
}

// --- size ---

void CBuff::Refresh() {
    if (m_pBuffInfo.SizeChange != 0) {
        // SizeChange counts in ten-thousandths per stack: 2000 with 2 stacks scales the body to
        // 1.4.
        m_pNpc.Body().ScaleTo(1 + static_cast<float>(m_pBuffInfo.SizeChange) * static_cast<float>(m_nAmount) / 10000);
    }
}

} // namespace game
