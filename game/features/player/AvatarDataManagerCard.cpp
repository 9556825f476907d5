// The hero's numbers, and who is told when they change.
#include "engine/base/Numbers.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/AvatarDataManager.hpp"
#include "game/features/player/HeroCard.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

// Adds up whole levels from five sources. The equipment and tarot values are each converted to a
// whole number before the sum, so their fractions do not add up to one more level. No entry in the
// equipment counts as 0.
int32_t ExtraSkillLevels(const std::map<int32_t, double>& equipment) {
    const auto worn = equipment.find(eEquipAttr::ATTR_SKILLLEVEL);
    return (worn == equipment.end() ? 0 : engine::ToInt32(worn->second)) +
           engine::ToInt32(TarotManager::GetInst().GetTarotAttr(0, eTarotEffectType::AddSkillLevel, true)) +
           ItemManager::GetInst().EquipSpecialAddLevel() +
           GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::SkillLevel) +
           FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::SkilLevel);
}

// Hit points or mana after their maximum has changed: the same part of it.
int64_t Rescaled(int64_t value, int64_t oldMax, int64_t newMax) {
    // With an unchanged maximum the value is kept exactly, without a detour through floating
    // point.
    if (newMax == oldMax) {
        return value;
    }
    // An old maximum of 0 counts as full, which also avoids a division by zero. Example: 50 of 200
    // is a part of 0.25, and becomes 75 when the maximum rises to 300.
    const double part = oldMax > 0 ? static_cast<double>(value) / static_cast<double>(oldMax) : 1;
    return engine::Saturate<int64_t>(std::round(part * static_cast<double>(newMax)));
}

void UpdateBattleAvatar(const stCharacterCard& card) {
    const auto& avatar = featuresPort.Avatar;
    // The avatar's own maxima, before and after: buffs and the map count.
    const int64_t hp = avatar.GetHp();
    // The old maxima must be read before UpdateOriginCard and the resets that follow, since all of
    // these may move them and Rescaled needs both values.
    const int64_t maxHp = avatar.GetMaxHp();
    const int32_t mp = avatar.GetMp();
    const int32_t maxMp = avatar.GetMaxMp();
    avatar.UpdateOriginCard(card);
    avatar.ResetJewelSkillList(SkillManager::GetInst().JewelSkillUpList());
    avatar.ResetEquipSkillList(ItemManager::GetInst().EquipSpecialSkillList());
    avatar.ResetPhypleMapBuff();
    // The comparison yields 1 for a living avatar and 0 for a dead one. With 1 of 1000 and a new
    // maximum of 100, Rescaled rounds 0.1 down to 0, and the floor makes it 1. A dead avatar stays
    // at 0.
    avatar.SetHp(std::max<int64_t>(Rescaled(hp, maxHp, avatar.GetMaxHp()), hp > 0)); // nobody dies of it
    avatar.SetMp(engine::ToInt32(Rescaled(mp, maxMp, avatar.GetMaxMp())));
    featuresPort.BattleScene.UpdateMercenaryCard();
}

} // namespace

void AvatarDataManager::UpdateAvatarCard() {
    const PlayerContent* const row =
        MyAvatarData ? HolderManager::m_PlayerHolder.GetStaticInfo(MyAvatarData->PlayerID()) : nullptr;
    // Without a hero or its table row the old card stays as it is, and nobody is told.
    if (!row) {
        return;
    }
    const auto equipment = ItemManager::GetInst().GetEquipAttrValue();
    // Emptied first, so that no number from the previous hero or equipment is left behind.
    m_currCharacterCard = {};
    // First: what skills add to the rest depends on it (GetExtraLevel).
    m_currCharacterCard.SetAttr(EnumAttr::ATTR_TOTAL_SKILL_LEVEL, ExtraSkillLevels(equipment));
    FillHeroCard(m_currCharacterCard, equipment, *row, *MyAvatarData, ForverData);

    // Told last, when the card is complete: the battle avatar takes it over as a whole.
    if (featuresPort.BattleScene.BattleType() != 0) {
        UpdateBattleAvatar(m_currCharacterCard);
    } else {
        featuresPort.CPlayer.UpdatePlayerSpeed();
        featuresPort.CPlayer.UpdataMercenarySpeed();
    }
}

// Works with the card as last filled. A skill of level 3 with 2 extra levels works at 5; a sum of
// 0 or less becomes 1.
int32_t AvatarDataManager::GetExtraLevel(int32_t skillLevel) const {
    return std::max(1, skillLevel + engine::ToInt32(m_currCharacterCard.GetAttr(EnumAttr::ATTR_TOTAL_SKILL_LEVEL)));
}

float AvatarDataManager::ExtraLeaderOdds() const {
    float odds = 0;
    const auto add = [&](int32_t skillUpID) {
        const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(skillUpID);
        // Rows that are missing and active skills add nothing. LeaderOdds counts in
        // ten-thousandths: 250 adds 0.025.
        if (row && row->SkillType != eSkillUpType::Active) {
            odds += static_cast<float>(row->LeaderOdds) / 10000;
        }
    };
    if (MyAvatarData) {
        for (const auto& skill : MyAvatarData->SkillData()) {
            add(skill->SkillUpID());
        }
    }
    for (const int32_t jewelSkill : SkillManager::GetInst().JewelSkillUpList()) {
        add(jewelSkill);
    }
    return odds;
}

// The tarot value may have a fraction, so the sum stays a double. An account whose TotalPayState
// is 2 gets one more.
double AvatarDataManager::ExtraDropItem() const {
    return TarotManager::GetInst().GetTarotAttr(0, eTarotEffectType::DropNum, true) +
           ItemManager::GetInst().EquipSpecialAddDrop() + (ForverData.TotalPayState() == 2 ? 1 : 0);
}

} // namespace game
