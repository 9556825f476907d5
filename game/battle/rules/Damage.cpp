/*
 * Works out what one row of attributes does to an actor and carries it through. BeHitDamage turns
 * the row into a signed change, below 0 for a loss. The skill's level scales that change, and a
 * loss then passes through ReduceDamage, which may also hurt or heal the striker. The result is
 * shown, answered by passive skills, and at last written to the target's health or shared among
 * linked actors. The sign matters throughout: losses stay negative until they are reflected or
 * reported.
 */
#include "game/battle/rules/Damage.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorGuard.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/Areas.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

using enum EnumAttr::Value;
using engine::ToInt32;

// What the hero's card holds against a monster's race, from the first attribute of the ten on; 0 for races without one.
int32_t RaceAttribute(int32_t race, int32_t first) {
    // The place in this list is the offset from the first attribute, so both blocks of race
    // attributes must keep this order. Airen stands at 2 and gives first + 2.
    constexpr int32_t Races[] = {ePhyleType::Renzu,    ePhyleType::Jingling, ePhyleType::Airen, ePhyleType::Shouren,
                                 ePhyleType::Wangling, ePhyleType::Chongzu,  ePhyleType::Emo,   ePhyleType::Longzu,
                                 ePhyleType::Bianyi,   ePhyleType::Kuilei};
    const auto found = std::ranges::find(Races, race);
    return found == std::end(Races) ? 0 : first + static_cast<int32_t>(found - Races);
}

// The cast is unchecked: callers make sure by NpcSort that the second actor is a monster. A
// negative attribute counts as 0.
double AgainstRace(const CBaseNpc& hero, const CBaseNpc& monster, int32_t first) {
    const int32_t attribute = RaceAttribute(static_cast<const Monster&>(monster).GetPhyle(), first);
    return attribute == 0 ? 0 : std::max(hero.Numbers().GetAttr(attribute), 0.0);
}

bool IsBehind(const CBaseNpc& attacker, const CBaseNpc& defender) {
    return Areas::IsBehind({defender.Body().GetPosition(), defender.Body().Forward()}, attacker.Body().GetPosition());
}

float DefenceFactor(int32_t defence) {
    // Each point adds 0.03 to the guard, and 1 / (1 + guard) of the attack gets through. A defence
    // of 100 gives a guard of 3 and lets a quarter through.
    if (defence >= 1) {
        const float guard = 0.03f * static_cast<float>(defence);
        return 1 - guard / (guard + 1);
    }
    return 2 - std::pow(0.94f, -static_cast<float>(defence) * 0.5f) + 1;
}

// A list of mode and value, taken of a base. Blows round otherwise than buffs (ActorNumbers::CountBuffPower), and take
// shorter lists.
int64_t CountDamagePower(const IntList& list, int64_t base) {
    if (list.size() < 2) {
        MyLog::LogError("CountDamagePower error,attrList.Count < 2");
        return 0;
    }
    switch (list[0]) {
    case eAttrMode::Percent:
        // The value is in ten-thousandths: 2500 of a base of 400 gives 100.
        return static_cast<int64_t>(static_cast<float>(list[1]) / 10000 * static_cast<float>(base));
    case eAttrMode::Flat:
        return list[1];
    default:
        return 0;
    }
}

// A result of 0 means that the row is no hit at all, and AttrDamage stops there.
int32_t BeHitDamage(CBaseNpc& attacker, CBaseNpc& defender, uint32_t attrID, bool& critical) {
    critical = false;
    const AttrContent* const row = HolderManager::m_AttrHolder.GetStaticInfo(static_cast<int32_t>(attrID));
    if (!row || row->AttrType == eAttrType::HelpfulBuff || row->AttrType == eAttrType::DownsideBuff) {
        return 0;
    }
    if (row->Target != 1 && row->Target != 2) {
        MyLog::LogError(engine::Concat("attribute error,Attr:", attrID, "has error target"));
        return 0;
    }
    const int32_t sign = row->AttrType == eAttrType::ReduceValue ? -1 : 1;
    // Attack, health and most health in the row's lists are taken from this side, while the
    // defence is still the defender's.
    const CBaseNpc& side = row->Target == 1 ? attacker : defender;

    const float factor = DefenceFactor(ToInt32(defender.Numbers().GetAttr(ATTR_DEFENSE)));
    const int32_t base = ToInt32(factor * static_cast<float>(ToInt32(attacker.Numbers().GetAttr(ATTR_ATTACK))));
    // This part is added after the defence factor and is not weakened by it. With an attack of 200
    // and a defence of 100 the base is 50, and 5000 ten-thousandths of the attacker's own attack
    // add 100.
    const int64_t more = CountDamagePower(row->AttackList, ToInt32(side.Numbers().GetAttr(ATTR_ATTACK)));
    int64_t damage = CountDamagePower(row->DamageList, base + more);
    // A critical blow strengthens just this part; the shares of health below are added later and
    // stay as they are.
    if (damage != 0 &&
        attacker.Numbers().GetAttr(ATTR_CRITRATE) > static_cast<double>(engine::Random::Between(0.0f, 1.0f)) &&
        defender.Guard().IsCanbeBingo()) {
        critical = true;
        damage =
            engine::Saturate<int64_t>(static_cast<double>(damage) * (attacker.Numbers().GetAttr(ATTR_CRITHURT) + 1));
    }
    damage = engine::Saturate<int64_t>(
        defender.Buffs().GetResultDamage(static_cast<float>(damage), IsBehind(attacker, defender)));
    int64_t ofHp = CountDamagePower(row->HpList, side.Health().GetHp());
    int64_t ofMaxHp = CountDamagePower(row->MaxHpList, side.Health().GetMaxHp());
    // A boss loses a tenth of these shares, but is healed by them in full.
    if (sign < 0 && side.IsBoss()) {
        ofHp /= 10;
        ofMaxHp /= 10;
    }
    // This comes on top of the cut above, so a boss that takes health from a boss can end at a
    // thousandth.
    if (!row->BossAllDamage && attacker.IsBoss()) {
        ofHp /= 100;
        ofMaxHp /= 100;
    }
    const int64_t total = damage + ofHp + ofMaxHp;
    // A total of 2 or less, even a negative one, gives way to a small random number, so a valid
    // row does not end at 0.
    return sign * (total > 2 ? ToInt32(total) : engine::Random::Between(1, 4));
}

// The damage comes in negative and is turned round here. A ratio of 0.2 on -500 gives 100, and the
// target's own ATTR_HURTADD of 0.1 makes it 110.
void ReflectDamage(CBaseNpc& attacker, CBaseNpc& target, int32_t damage) {
    const double ratio = target.Numbers().GetAttr(ATTR_DAMAGERETURN);
    int64_t back =
        ToInt32(ToInt32(ratio * -static_cast<double>(damage)) * (target.Numbers().GetAttr(ATTR_HURTADD) + 1));
    if (attacker.IsBoss()) {
        back /= 10;
    }
    // Must follow the division for bosses, which can bring a small number down to 0.
    if (back <= 0 && ratio > 0) {
        back = 1;
    }
    if (attacker.NpcGroup() == eNpcGroup::Justice) {
        back = std::min(back, static_cast<int64_t>(0.2 * attacker.Numbers().GetAttr(ATTR_MAXHP)));
    }
    // The striker loses this through AddHp, not AttrDamage, so no second reflection starts from
    // here.
    if (back > 0 && AffectResult(eAffectType::AffectEnemy, eAffectEffect::NegativeEffect, target, attacker,
                                 eEffectRangeType::HurtType, nullptr)) {
        attacker.Health().AddHp(-back, &target);
        attacker.Signs().FlyNumber(-back, false);
    }
}

// What is left of a blow, after both sides have added and taken what is theirs; it may fall back on the striker.
int32_t ReduceDamage(CBaseNpc& attacker, CBaseNpc& target, int32_t raw) {
    // These two also guard the cast in AgainstRace, which needs a monster on the other side.
    const bool heroStrikes = attacker.NpcSort() == eNpcSort::Avatar && target.NpcSort() == eNpcSort::Monster;
    const bool heroIsStruck = attacker.NpcSort() == eNpcSort::Monster && target.NpcSort() == eNpcSort::Avatar;
    int32_t dealt = ToInt32(raw * (attacker.Numbers().GetAttr(ATTR_HURTADD) + 1));
    if (heroStrikes) {
        dealt = ToInt32(dealt * (AgainstRace(attacker, target, ATTR_RENZU_ADD) + 1));
    }
    float guard = static_cast<float>(target.Numbers().GetAttr(ATTR_HURTREDUCE));
    // From behind, the part of the guard that buffs grant against blows from the front is taken
    // out again.
    if (IsBehind(attacker, target)) {
        guard -= target.Buffs().AbsorbedOnlyAhead();
    }
    // Both numbers are negative: -1200 against a guard of 0.25 leaves -900.
    int32_t taken = ToInt32((1 - guard) * static_cast<float>(dealt));
    // One blow uses up one charge. The last charge still works on its blow, and the second check
    // then hands the shield over for removal.
    if (CBuff* const shield = target.Buffs().FindMagicShield()) {
        if (shield->Amount() >= 1) {
            shield->SetAmount(static_cast<int16_t>(shield->Amount() - 1));
            taken = ToInt32((1 - shield->BuffLoader().MagicShield[1] / 10000) * static_cast<float>(taken));
        }
        if (shield->Amount() <= 0) {
            target.Buffs().AddDestroyBuff(static_cast<uint32_t>(shield->BuffLoader().Key));
        }
    }
    if (heroIsStruck) {
        taken = ToInt32((1 - AgainstRace(target, attacker, ATTR_RENZU_REDUCE)) * taken);
    }
    taken = std::min(taken, 0); // whoever takes nothing off is not healed by it
    if (!attacker.Guard().IsDamageReflexImmune()) {
        // Whole reflection counts from the blow before the target's guard, shield and race
        // attribute have lessened it.
        const bool whole = ReliceManager::GetInst().GetExtraArg(eReliceFullType::DamageReturn) >= 1;
        ReflectDamage(attacker, target, whole ? dealt : taken);
    }
    if (!target.Guard().IsSuckBloodImmune()) {
        const int32_t heal = std::abs(ToInt32(attacker.Numbers().GetAttr(ATTR_SUCKBLOOD) * taken));
        // The reflected blow above may have killed the attacker, who must not be healed then.
        if (heal >= 1 && !attacker.IsDead()) {
            if (attacker.Signs().ShowAddHpFlyWord(heal)) {
                attacker.Signs().FlyNumber(heal, false);
            }
            attacker.Health().AddHp(heal);
        }
    }
    return taken;
}

} // namespace

// With a hit rate of 0.1 and a dodge rate of 0.3 a roll below 0.2 dodges. AttrDamage does not ask
// this; its callers must.
bool IsDodge(const CBaseNpc& attacker, const CBaseNpc& defender) {
    const double roll = static_cast<double>(engine::Random::Between(0.0f, 1.0f));
    return attacker.Numbers().GetAttr(ATTR_HITRATE) + roll < defender.Numbers().GetAttr(ATTR_DODGERATE);
}

void AttrDamage(CBaseNpc& attacker, CBaseNpc& target, const SkillupInfoPtr& skillupInfo, uint32_t attrID,
                bool bByScript) {
    bool critical = false;
    int32_t change = BeHitDamage(attacker, target, attrID, critical);
    if (change == 0) {
        return;
    }
    // Healing grows as well: a promotion of 0.3 turns -100 into -130 and 100 into 130.
    if (skillupInfo) {
        change = ToInt32(skillupInfo->GetAttrPromotion() * static_cast<float>(change) + static_cast<float>(change));
    }
    if (change < 0) {
        change = ReduceDamage(attacker, target, change);
    }
    if (target.Signs().ShowAddHpFlyWord(change)) {
        target.Signs().FlyNumber(change, critical);
    }
    if (critical && attacker.NpcSort() == eNpcSort::Avatar) {
        constexpr uint32_t Crack = 3013; // AudioContent
        CCamera::GetInst().SetCameraEffect(DEFINE::CAMERA_CRITICAL_SHAKE);
        target.Signs().CreateSound(Crack);
    }
    // Passives answer before the health changes, so they still see the target as it was before
    // this hit.
    if (!bByScript && attacker.NpcGroup() != target.NpcGroup()) {
        attacker.Passives().HitScript(target, critical);
        target.Passives().BeHitScript(attacker);
    }
    const std::vector<CBaseNpc*> linked =
        target.Buffs().IsSoulLink() ? attacker.CurrBattleScene()->GetSouLinkNpcs() : std::vector<CBaseNpc*>();
    if (!linked.empty()) {
        // The share is divided by all linked actors, the dead included: -100 among four is -25 for
        // each living one, and fractions are dropped.
        for (CBaseNpc* const npc : linked) {
            if (!npc->IsDead()) {
                npc->Health().AddHp(change / std::ssize(linked), &attacker);
            }
        }
    } else if (!target.IsDead()) {
        target.Health().AddHp(change, &attacker);
    }
    // The whole loss is reported, not the share of one linked actor, and as a positive number.
    const CBaseNpc* const striker = attacker.ActsFor();
    if (change < 0 && striker && striker->NpcSort() == eNpcSort::Avatar) {
        TriggerManager::GetInst().SetLastDamage(-change);
    }
}

} // namespace game
