/*
 * Keeps health and energy within their limits and settles what follows when they change. Recover
 * gathers what comes back and pays it out through AddHp and AddMp. AddHp runs through Change,
 * which bounds the new value, tells the triggers, decides about death, stores the result and then
 * informs the AI. The maxima are read from the actor's card, so they move with its buffs.
 */
#include "game/battle/rules/ActorHealth.hpp"

#include "engine/base/Numbers.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/tables/CharacterEnums.hpp"

namespace game {

void ActorHealth::Begin() {
    m_secondHpCount = 0;
    m_secondMpCount = 0;
}

void ActorHealth::Recover() {
    // Rates are cut to whole numbers first, so 0.9 a second gives nothing. A count of exactly 1
    // still waits: at 1 a second, 2 points come every other second. While healing is forbidden the
    // count grows on, and it is paid in one go afterwards.
    m_secondHpCount += std::trunc(m_npc.Numbers().GetAttr(EnumAttr::ATTR_HPRECOVER_VALUE));
    m_secondMpCount += std::trunc(m_npc.Numbers().GetAttr(EnumAttr::ATTR_MPRECOVER_VALUE));
    if (m_secondHpCount > 1 && !m_npc.Buffs().IsForbidHeal()) {
        const auto heal = static_cast<int64_t>(std::ceil(m_secondHpCount));
        m_secondHpCount -= static_cast<double>(heal);
        if (m_npc.NpcGroup() == eNpcGroup::Justice && m_npc.Signs().ShowAddHpFlyWord(heal)) {
            m_npc.Signs().FlyNumber(heal, false);
        }
        AddHp(heal);
    }
    if (m_secondMpCount > 1) {
        const int32_t gain = engine::ToInt32(std::ceil(m_secondMpCount));
        m_secondMpCount -= gain;
        AddMp(gain);
    }
}

// --- health ---

int64_t ActorHealth::GetMaxHp() const {
    return engine::Saturate<int64_t>(m_npc.Numbers().GetAttr(EnumAttr::ATTR_MAXHP));
}

double ActorHealth::Share() const {
    return static_cast<double>(m_nHp) / static_cast<double>(std::max<int64_t>(GetMaxHp(), 1));
}

void ActorHealth::AddHp(int64_t change, CBaseNpc* source) {
    Change(change, source);
    m_npc.HpAdded();
}

void ActorHealth::Change(int64_t change, CBaseNpc* source) {
    const bool hasToStand = m_npc.NpcSort() == eNpcSort::Avatar || m_npc.NpcTag() == DEFINE::PROTECTNPC_OBJECT_TAG;
    const bool allLook = m_npc.CurrBattleScene()->IsGameOver() || m_npc.Holds().Forbid(&Hold::striking);
    if (m_npc.IsDead() || (allLook && hasToStand && change < 0)) {
        return; // the fallen only rise by Resurrect, and poison waits while a boss, a story or the end is told
    }
    if (change < 0) {
        EntryPrice::Take();
    }
    const int64_t old = m_nHp;
    const int64_t max = GetMaxHp();
    // Compared with the room that is left, so that a huge heal cannot overflow the sum: at 900 of
    // 1000, a heal of 300 exceeds the room of 100 and gives 1000.
    int64_t now = change >= max - old ? std::max(old, max) : old + change;
    now = std::min(now, max);
    if (LockHP) {
        now = std::max<int64_t>(now, LockHPValue);
    }
    if (m_npc.NpcSort() == eNpcSort::Monster) {
        // m_nHp still holds the old value here, and the number passed on may be 0 or less, since
        // death is decided below.
        TriggerManager::GetInst().NpcHPLessThan(m_npc.NpcType(), now);
    }
    if (now <= 0) {
        // Who becomes another creature first cannot be killed before: its stage is won with the other's fall.
        if (m_npc.IsKill() && !(m_npc.AI() && m_npc.AI()->WillShapeshift())) {
            m_npc.NpcDead(true, source);
            // What NpcDead leaves in m_nHp stands; without this the store below would overwrite
            // it.
            now = m_nHp;
        } else {
            now = 1;
        }
    }
    m_nHp = now;
    if (now != old) {
        m_npc.RrefeshHPComponent();
    }
    if (m_npc.AI()) {
        m_npc.AI()->UpdateCondition(eExtraAICondition::Hp, Share());
        if (change < 0) {
            // The whole blow counts, not what was really lost: 200 against the last 50 reports
            // 200.
            m_npc.AI()->UpdateCondition(eExtraAICondition::TotalDamage, static_cast<double>(-change));
        }
    }
}

// --- energy ---

int32_t ActorHealth::GetMaxMp() const {
    return engine::ToInt32(m_npc.Numbers().GetAttr(EnumAttr::ATTR_MAXMP));
}

void ActorHealth::SetMp(int32_t mp) {
    m_nMp = mp;
    m_npc.MpChanged();
}

void ActorHealth::AddMp(int32_t change) {
    if (!m_npc.CurrBattleScene()->IsGameOver()) {
        // Added in 64 bits so that the sum cannot overflow, then bounded by the maximum and by 0.
        SetMp(std::max(engine::ToInt32(std::min(int64_t{m_nMp} + change, int64_t{GetMaxMp()})), 0));
    }
}

} // namespace game
