// What a monster can do: as its row says, grown with its level, and with what its summoner and the player's map, cards
// and relics add.
#include "engine/base/Numbers.hpp"
#include "game/battle/actors/Mercenary.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/rules/MapAttributes.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

using enum EnumAttr::Value;

// Builds the origin card in a fixed order: the row's values, what the owner lends, what the map
// adds, then the passive skills; health is read after these, so it includes what they did to the
// origin card. It replaces the whole card, so changes such as those of SetAttrInherit have to come
// afterwards.
void Monster::InitCharacterCard(int32_t level) {
    const MonsterContent& row = *m_pMonsterLoader;
    // Growth counts the steps above the first level: level 1 grows by 0 steps, level 5 by 4.
    const std::pair<int32_t, double> values[] = {
        {ATTR_MAX_DODGE, 1},
        {ATTR_MAX_BINGO, 1},
        {ATTR_MAX_DAMAGE_REDUCE, 1},
        {ATTR_MAX_SUCK_BLOOD, 10},
        {ATTR_MAX_CD_REDUCE, 1},
        {ATTR_MAX_MOVE_SPEED, 10},
        {ATTR_MAX_DAMAGE_BACK, 10},
        {ATTR_MAX_ATTACK_SPEED, 10},
        {ATTR_MAXHP, static_cast<double>(Numbers().GrowWithLevel(row.Hp, level - 1))},
        {ATTR_ATTACK, static_cast<double>(Numbers().GrowWithLevel(row.Attack, level - 1))},
        {ATTR_DEFENSE, static_cast<double>(Numbers().GrowWithLevel(row.Defence, level - 1))},
        {ATTR_SPEED, 1},
        {ATTR_WALKSPEED, 1},
        {ATTR_CRITRATE, 0.05},
        {ATTR_CRITHURT, 0.5},
        {ATTR_ATTACKSPEED, 1},
    };
    stCharacterCard card;
    for (const auto& [attribute, value] : values) {
        card.SetAttr(attribute, value);
    }
    // Has to be in place before InheritSkills, which adds to the attack and defence found there.
    Numbers().SetOriginCard(card);
    if (const CBaseNpc* const owner = Owner()) {
        InheritSkills(*owner);
    }
    if (NpcGroup() == eNpcGroup::Evil) {
        ApplyPhypleMap(*this);
    }
    Numbers().CheckUnActiveSkillTech(); // also of what the map has taught it
    double hp = Numbers().OriginCard().GetAttr(ATTR_MAXHP);
    if (NpcGroup() == eNpcGroup::Evil) {
        // The addition is cut to a whole number: 37.9 adds 37.
        hp += std::trunc(TarotManager::GetInst().GetTarotAttr(hp, eTarotEffectType::MonsterHP, false));
    }
    Numbers().ForgetAdditions(); // the health is a share of its own
    Health().SetHp(engine::Saturate<int64_t>(hp));
    Numbers().UpdateCharacterCard();
}

// A creature called by a mercenary belongs to the mercenary's own summoner; for another summoner
// it is whoever that one acts for. Null without a summoner.
CBaseNpc* Monster::Owner() const {
    if (const auto* const mercenary = dynamic_cast<const Mercenary*>(m_pSummoner.Get())) {
        return mercenary->SummonerNpc();
    }
    return m_pSummoner ? m_pSummoner->ActsFor() : nullptr;
}

// Takes over the SummonSkillID of the owner's passives at the owner's total level, where a
// mercenary gets them at level 1.
void Monster::InheritSkills(const CBaseNpc& owner) {
    for (const auto& passive : owner.Passives().UnActiveSkillList()) {
        const SkillUpContent* const row = passive->GetSkillUpInfo()->SkillUpLoader();
        if (row && row->SummonSkillID != 0) {
            Passives().AddUnActiveSkill(static_cast<uint32_t>(row->SummonSkillID),
                                        passive->GetSkillUpInfo()->TotalSkillLevel());
        }
    }
    // The relic value counts in ten-thousandths: 500 gives 0.05, so an attack of 100 with an
    // owner's 2000 becomes 200. Health is not shared this way.
    const double share = ReliceManager::GetInst().GetExtraArg(eReliceFullType::ExtraSummonAttr) / 10000.0;
    for (const int32_t attribute : {ATTR_ATTACK, ATTR_DEFENSE}) {
        Numbers().SetOriginAttr(attribute,
                                Numbers().OriginCard().GetAttr(attribute) + owner.Numbers().GetAttr(attribute) * share);
    }
}

void Monster::SetAttrInherit() {
    // The list needs exactly three shares, for health, attack and defence in that order; otherwise
    // the numbers from the row stay.
    if (!m_pSummoner || AttrInheritList.size() != 3) {
        return;
    }
    const auto share = [&](int32_t attribute, size_t place) {
        return m_pSummoner->Numbers().OriginCard().GetAttr(attribute) * static_cast<double>(AttrInheritList[place]);
    };
    // These values replace the creature's own and are taken from the summoner's origin card.
    // Health is cut to a whole number: 0.5 of 1001 gives 500.
    const double hp = std::trunc(share(ATTR_MAXHP, 0));
    Numbers().SetOriginAttr(ATTR_MAXHP, hp);
    Numbers().SetOriginAttr(ATTR_ATTACK, share(ATTR_ATTACK, 1));
    Numbers().SetOriginAttr(ATTR_DEFENSE, share(ATTR_DEFENSE, 2));
    Numbers().ForgetAdditions();
    Health().SetHp(engine::Saturate<int64_t>(hp));
}

// Attributes other than these three are ignored. The amount is added to the origin card, so
// repeated calls add up, and the current health is not set here.
void Monster::AddProtectAttr(int32_t attribute, int32_t amount) {
    if (attribute == ATTR_MAXHP || attribute == ATTR_DEFENSE || attribute == ATTR_HPRECOVER_VALUE) {
        Numbers().SetOriginAttr(attribute, Numbers().OriginCard().GetAttr(attribute) + amount);
        Numbers().UpdateCharacterCard();
    }
}

} // namespace game
