/*
 * Builds the card that the rules of battle read, as the sum of three: the actor's own card, what
 * its buffs add, and what passive skills add for lost health. Update recounts the third part and
 * asks for a new sum when it has changed; UpdateCharacterCard adds all up, applies the lower
 * limits, sets the moving speed and adjusts health to the new maximum. Shares are taken of the
 * actor's own card and not of the running sum, so buffs do not multiply one another.
 * CheckUnActiveSkillTech writes into the own card itself, so a second call on the same card would
 * add on top of the first.
 */
#include "game/battle/rules/ActorNumbers.hpp"

#include "engine/base/Numbers.hpp"
#include "game/battle/actors/BaseBattlePlayer.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

using enum EnumAttr::Value;

void Add(stCharacterCard& card, int32_t attribute, double more) {
    card.SetAttr(attribute, card.GetAttr(attribute) + more);
}

// What is added has limits of its own.
stCharacterCard NewBuffCard() {
    stCharacterCard card;
    constexpr std::pair<int32_t, double> Caps[] = {
        {ATTR_MAX_DODGE, 1},     {ATTR_MAX_BINGO, 1},       {ATTR_MAX_DAMAGE_REDUCE, 1}, {ATTR_MAX_SUCK_BLOOD, 10},
        {ATTR_MAX_CD_REDUCE, 1}, {ATTR_MAX_MOVE_SPEED, 10}, {ATTR_MAX_DAMAGE_BACK, 10},  {ATTR_MAX_ATTACK_SPEED, 10},
    };
    for (const auto& [attribute, most] : Caps) {
        card.SetAttr(attribute, most);
    }
    return card;
}

// The second entry counts in ten-thousandths, so 2500 gives 0.25. The first entry, the mode, is
// not looked at here. A list with one entry gives 0 like an empty one, but without a message.
float CountBuffPowerPercent(const IntList& list) {
    if (list.empty()) {
        MyLog::Log(" CountBuffPowerPercent error , count less than 1. ");
    }
    return list.size() < 2 ? 0 : static_cast<float>(list[1]) / 10000;
}

} // namespace

void ActorNumbers::Begin() {
    m_pAttrByHpCard = {};
    m_pCard = {};
}

// --- all together ---

void ActorNumbers::UpdateCharacterCard() {
    // The dead must stay out: KeepHpShare gives at least 1 when the maximum changes, and that
    // would put health back into a fallen actor.
    if (m_npc.IsDead() || !m_npc.InBattle()) {
        return;
    }
    const stCharacterCard buffs = SumOfBuffs();

    // Read before m_pCard is replaced, because GetMaxHp looks into that very card; afterwards the
    // old maximum is lost and the share could not be kept.
    const int64_t maxBefore = m_npc.Health().GetMaxHp();
    m_pCard = m_pOriginCard + buffs + m_pAttrByHpCard;
    // Debuffs leave at least a fifth of its own defense: with 500 of its own and 450 taken away,
    // 50 would remain, and it gets 100.
    const double leastDefense = 0.2 * m_pOriginCard.GetAttr(ATTR_DEFENSE);
    if (m_pCard.GetAttr(ATTR_DEFENSE) < leastDefense) {
        m_pCard.SetAttr(ATTR_DEFENSE, leastDefense);
    }
    // Whoever swings ever slower still strikes some time.
    m_pCard.SetAttr(ATTR_ATTACKSPEED, std::max(m_pCard.GetAttr(ATTR_ATTACKSPEED), 0.1));

    float speed = static_cast<float>(m_pCard.GetAttr(ATTR_SPEED)) * m_npc.Moving().OrigionRunSpeed();
    if (m_npc.NpcSort() == eNpcSort::Monster && m_npc.NpcGroup() == eNpcGroup::Evil) {
        speed = ApplyTarot(speed);
    }
    m_npc.Moving().SetMoveSpeed(speed);
    // Comes last, when the maximum in the card is final.
    KeepHpShare(maxBefore);
}

stCharacterCard ActorNumbers::SumOfBuffs() const {
    stCharacterCard card = NewBuffCard();
    float speed = 0;
    for (const auto& [id, buff] : m_npc.Buffs().GetBuffDict()) {
        // A buff marked as deleted may still be in the dictionary, but it no longer counts.
        if (buff->IsDeleted) {
            continue;
        }
        const BuffContent& row = buff->BuffLoader();
        const float promotion = buff->AttrPromotion();
        // Immunity drops the slowing rows alone; those that speed the actor up still count. The
        // speed of a row is taken once, whatever the buff's amount and promotion.
        if (row.ChangeSpeed >= 0 || !m_npc.Guard().IsMoveLimitImmune()) {
            speed += row.ChangeSpeed / 10000;
        }
        // Divided last, so that round numbers of a row stay round.
        const auto addShare = [&](int32_t attribute, float value) {
            // With a promotion of 0.5, a value of 1000 and an amount of 2 this is 1.5 * 1000 * 2 /
            // 10000 = 0.3.
            const float share = (1 + promotion) * value * static_cast<float>(buff->Amount()) / 10000;
            Add(card, attribute, static_cast<double>(share));
        };
        addShare(ATTR_HURTREDUCE, row.DamageAbsorb);
        addShare(ATTR_DAMAGERETURN, row.DamageReflex);
        addShare(ATTR_SUCKBLOOD, row.LifeStealblood);
        addShare(ATTR_ATTACKSPEED, row.ChangeAtkSpeed);
        UpdateAttribute(buff->Amount(), static_cast<uint32_t>(row.AttrID), card, promotion);
    }
    // The shares of all buffs are summed first and then taken of its own speeds: 0.3 in all on an
    // own speed of 2 adds 0.6.
    for (const int32_t attribute : {ATTR_SPEED, ATTR_WALKSPEED}) {
        card.SetAttr(attribute, static_cast<double>(speed) * m_pOriginCard.GetAttr(attribute));
    }
    return card;
}

// What the player's cards change in his enemies.
float ActorNumbers::ApplyTarot(float speed) {
    const TarotManager& cards = TarotManager::GetInst();
    if (speed > 0) { // a lantern stands where it is, and so does who is bound to his place
        speed += static_cast<float>(
            cards.GetTarotAttr(static_cast<double>(speed), eTarotEffectType::MonsterMoveSpeed, true));
    }
    m_pCard.SetAttr(ATTR_SPEED, static_cast<double>(speed));
    // Two steps in a fixed order: the second call is given the result of the first, so what it
    // takes a share of already includes that.
    const auto change = [&](int32_t attribute, int32_t kind) {
        const double before = m_pCard.GetAttr(attribute);
        const double more = before + cards.GetTarotAttr(before, kind, true);
        m_pCard.SetAttr(attribute, more + cards.GetTarotAttr(more, kind, false));
    };
    change(ATTR_ATTACK, eTarotEffectType::MonsterAttack);
    change(ATTR_DEFENSE, eTarotEffectType::MonsterDefence);
    Add(m_pCard, ATTR_ATTACKSPEED,
        cards.GetTarotAttr(m_pCard.GetAttr(ATTR_ATTACKSPEED), eTarotEffectType::MonsterAttackSpeed, true));
    return speed;
}

// The same share of another maximum, and at least 1 while it lives.
void ActorNumbers::KeepHpShare(int64_t maxBefore) {
    ActorHealth& health = m_npc.Health();
    const int64_t max = health.GetMaxHp();
    // With the same maximum nothing is scaled, and health is merely kept from lying above it.
    if (maxBefore == max) {
        health.SetHp(std::min(health.GetHp(), max));
        return;
    }
    // Without an earlier maximum its own one serves as the measure, and if that is 0 too, the
    // actor counts as full. Example: 500 of 1000 becomes 750 of 1500. With 3 of 1000 and a new
    // maximum of 100 the result would round to 0, so it becomes 1.
    const double before = maxBefore > 0 ? static_cast<double>(maxBefore) : m_pOriginCard.GetAttr(ATTR_MAXHP);
    const double share = before > 0 ? static_cast<double>(health.GetHp()) / before : 1;
    health.SetHp(std::max<int64_t>(std::llround(static_cast<double>(max) * std::min(share, 1.0)), 1));
}

// --- rows of attributes ---

void ActorNumbers::UpdateAttribute(int32_t amount, uint32_t attrID, stCharacterCard& card, float promotion) const {
    // Rows that are unknown or of another type than the two buff types change nothing. The amount
    // is the count of a buff or, when Update calls, the number of steps of lost health.
    const AttrContent* const row = HolderManager::m_AttrHolder.GetStaticInfo(static_cast<int32_t>(attrID));
    const bool isBuff = row && (row->AttrType == eAttrType::HelpfulBuff || row->AttrType == eAttrType::DownsideBuff);
    if (!isBuff || row->Target == 2) {
        return;
    }
    // Downside rows turn the sign, so their positive values are taken away: an amount of 2 with a
    // promotion of 0.5 gives a factor of -3.
    const double factor = (row->AttrType == eAttrType::DownsideBuff ? -1 : 1) * amount * (1 + double{promotion});
    const auto amountOf = [&](int32_t attribute, const IntList& list) {
        return CountBuffPower(m_pOriginCard.GetAttr(attribute), list) * factor;
    };
    const auto addRate = [&](int32_t attribute, const IntList& power) {
        Add(card, attribute, static_cast<double>(CountBuffPowerPercent(power)) * factor);
    };
    Add(card, ATTR_MAXHP, amountOf(ATTR_MAXHP, row->MaxHpList));
    // Cut one by one, so that it does not matter which buff came first.
    Add(card, ATTR_ATTACK, std::trunc(amountOf(ATTR_ATTACK, row->AttackList)));
    Add(card, ATTR_DEFENSE, std::trunc(amountOf(ATTR_DEFENSE, row->DefenceList)));
    addRate(ATTR_HITRATE, row->HitRatePercentList);
    addRate(ATTR_DODGERATE, row->DodgePercentList);
    addRate(ATTR_CRITRATE, row->BingoPercentList);
    addRate(ATTR_CRITHURT, row->BingoDamagePercentList);
    // The signed factor is not used here, so the type of the row makes no difference, and a result
    // below 0 counts as 0. The base is 1, so a Percent value of 2000 adds 0.2 for an amount of 1
    // without promotion.
    Add(card, ATTR_HURTADD, std::max(0.0, CountBuffPower(1, row->DamageList) * amount * (1 + double{promotion})));
}

// A list counts only with exactly four entries, of which the first two are read here. Percent is
// in ten-thousandths of the base: 1500 of 400 gives 60, while Flat 1500 gives 1500 whatever the
// base. Other modes give 0.
double ActorNumbers::CountBuffPower(double base, const IntList& list) {
    if (list.size() != 4) {
        return 0;
    }
    switch (static_cast<uint8_t>(list[0])) {
    case eAttrMode::Percent:
        return list[1] * base / 10000;
    case eAttrMode::Flat:
        return list[1];
    default:
        return 0;
    }
}

// What passive skills add for each part of its health that it has lost.
void ActorNumbers::Update() {
    const double share = m_npc.Health().Share();
    std::optional<stCharacterCard> card;
    for (const auto& passive : m_npc.Passives().UnActiveSkillList()) {
        const SkillUpContent* const row = passive->GetSkillUpInfo()->SkillUpLoader();
        if (!row) {
            continue;
        }
        for (const auto& entry : row->AttrByHp) {
            // The first entry is the size of one step and a divisor below, so 0 must not get
            // through.
            if (entry.list.size() >= 2 && entry.list[0] > 0) {
                // Only full steps count, in ten-thousandths of the maximum: with 35 percent lost
                // and a step of 1000, 3500 / 1000 is cut to 3, and the row is added three times
                // over.
                const auto steps =
                    static_cast<int32_t>(static_cast<float>(1 - share) * 10000 / static_cast<float>(entry.list[0]));
                card = card ? card : NewBuffCard();
                UpdateAttribute(steps, static_cast<uint32_t>(entry.list[1]), *card, 0);
            }
        }
    }
    const stCharacterCard now = card.value_or(stCharacterCard()); // the last skill that gave it may have gone
    // This runs in each frame, so the whole card is summed anew only when a step has been crossed
    // or a skill has come or gone.
    if (!(now == m_pAttrByHpCard)) {
        m_pAttrByHpCard = now;
        UpdateCharacterCard();
    }
}

// --- its own ---

int64_t ActorNumbers::GrowWithLevel(const FloatList& column, int32_t level) const {
    if (column.size() < 2) {
        return 0;
    }
    const auto steps = static_cast<uint16_t>(level);
    // The player grows along a curve, monsters and pets along a line, and others get 0. With a
    // column of 100 and 10 at level 10, the player gets 100 + 14.25 * 10, cut to 242, and a
    // monster 200.
    if (dynamic_cast<const BaseBattlePlayer*>(&m_npc)) {
        return static_cast<int64_t>(static_cast<double>(column[0]) +
                                    std::pow(steps / 1.202, 1.254) * static_cast<double>(column[1]));
    }
    const bool grows = m_npc.NpcSort() == eNpcSort::Monster || m_npc.NpcSort() == eNpcSort::Pet;
    return grows ? static_cast<int64_t>(column[0] + column[1] * static_cast<float>(steps)) : 0;
}

void ActorNumbers::CheckUnActiveSkillTech() {
    const auto& passives = m_npc.Passives().UnActiveSkillList();
    if (passives.empty()) {
        return;
    }
    // What all passives give is gathered before any of it is applied, so their order does not
    // change the base of the percentages.
    SkillManager::TechAttrs sums;
    for (const auto& passive : passives) {
        const SkillupInfoPtr& info = passive->GetSkillUpInfo();
        if (const SkillUpContent* const row = info->SkillUpLoader()) {
            SkillManager::InsertTechAttr(sums, row->SkillId, info->TotalSkillLevel());
        }
    }
    // The amount goes in first, and the percentage is then taken of the increased value.
    const auto amountAndShare = [&](int32_t attribute, int32_t amount, int32_t percent) {
        const double before = m_pOriginCard.GetAttr(attribute);
        const double more = before + SkillManager::AddtechAttr(before, sums, amount, false, false);
        m_pOriginCard.SetAttr(attribute, more + SkillManager::AddtechAttr(more, sums, percent, true, false));
    };
    amountAndShare(ATTR_MAXHP, eTechAttr::TECH_ATTR_MAXHP_VALUE, eTechAttr::TECH_ATTR_MAXHP_PERCENT);
    amountAndShare(ATTR_ATTACK, eTechAttr::TECH_ATTR_ATTACK_VALUE, eTechAttr::TECH_ATTR_ATTACK_PERCENT);
    amountAndShare(ATTR_DEFENSE, eTechAttr::TECH_ATTR_DEFENCE_VALUE, eTechAttr::TECH_ATTR_DEFENCE_PERCENT);
    // Read after the maximum has grown above, so that recovery by percentage follows the new
    // maximum.
    const double maxHp = m_pOriginCard.GetAttr(ATTR_MAXHP);
    Add(m_pOriginCard, ATTR_HPRECOVER_VALUE,
        SkillManager::AddtechAttr(0, sums, eTechAttr::TECH_ATTR_HPSECONDRATE_VALUE, false, false) +
            SkillManager::AddtechAttr(maxHp, sums, eTechAttr::TECH_ATTR_HPSECONDRATE_PERCENT, true, false));
    constexpr std::pair<int32_t, int32_t> Rates[] = {
        {ATTR_HITRATE, eTechAttr::TECH_ATTR_HITRATE_PERCENT},
        {ATTR_DODGERATE, eTechAttr::TECH_ATTR_DODGE_PERCENT},
        {ATTR_CRITRATE, eTechAttr::TECH_ATTR_BINGO_PERCENT},
        {ATTR_SPEED, eTechAttr::TECH_ATTR_MOVESPEED_PERCENT},
        {ATTR_CRITHURT, eTechAttr::TECH_ATTR_BINGO_DAMAGE_PERCENT},
        {ATTR_HURTREDUCE, eTechAttr::TECH_ATTR_DAMAGE_REDUCE_PERCENT},
        {ATTR_SUCKBLOOD, eTechAttr::TECH_ATTR_SUCK_BLOOD_PERCENT},
        {ATTR_DAMAGERETURN, eTechAttr::TECH_ATTR_DAMAGE_BACK_PERCENT},
        {ATTR_ATTACKSPEED, eTechAttr::TECH_ATTR_ATTACKSPEED_PERCENT},
    };
    for (const auto& [attribute, tech] : Rates) {
        Add(m_pOriginCard, attribute, SkillManager::AddtechAttr(0, sums, tech, true, true));
    }
}

} // namespace game
