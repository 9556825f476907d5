/*
 * Fills the weapon with experience, notes the challenge won for it, and raises its quality.
 * Quality, experience and the challenge flag are kept in the hero's data, and the rows that go
 * with them are looked up anew through AttrID. AddWeaponExp, CheckChallengeSuccess and IsCanEvolve
 * all measure against the row of the next quality, because that row holds what evolving asks for.
 * WeaponEvolve takes the payment, resets the progress and then lets ReplaceActiveSkill work from
 * the new quality.
 */
#include "game/features/growth/WeaponManager.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

namespace {

// Columns by quality, from Normal on.
constexpr int32_t SpecialWeaponContent::*Qualities[] = {
    &SpecialWeaponContent::WhiteID,  &SpecialWeaponContent::GreenID, &SpecialWeaponContent::BlueID,
    &SpecialWeaponContent::PurpleID, &SpecialWeaponContent::GoldID,  &SpecialWeaponContent::OrangeID,
    &SpecialWeaponContent::RedID,
};

// The column comes from the quality, the row from the hero's SpecialWeaponID. The range check
// keeps quality - 1 inside Qualities, and also turns the Null that GetNextQuality gives after Red
// into 0.
int32_t AttrID(uint8_t quality) {
    if (quality < eItemQuality::Normal || quality > eItemQuality::Red) {
        return 0;
    }
    const PlayerContent* const hero = HolderManager::m_PlayerHolder.GetStaticInfo(Hero().PlayerID());
    const SpecialWeaponContent* const weapon =
        hero ? HolderManager::m_SpecialWeaponHolder.GetStaticInfo(hero->SpecialWeaponID) : nullptr;
    return weapon ? weapon->*Qualities[quality - 1] : 0;
}

const WeaponAttrContent* NextRow() {
    return HolderManager::m_WeaponAttrHolder.GetStaticInfo(WeaponManager::GetInst().GetNextWeaponAttrID());
}

} // namespace

int32_t WeaponManager::GetCurrAttrID() const {
    return AttrID(Hero().WeaponQuality());
}

int32_t WeaponManager::GetNextWeaponAttrID() const {
    return AttrID(GetNextQuality(Hero().WeaponQuality()));
}

uint8_t WeaponManager::GetNextQuality(uint8_t quality) {
    const bool hasNext = quality >= eItemQuality::Normal && quality < eItemQuality::Red;
    return static_cast<uint8_t>(hasNext ? quality + 1 : eItemQuality::Null);
}

bool WeaponManager::AddWeaponExp(int32_t exp) {
    const WeaponAttrContent* const next = NextRow();
    // No next row means the last quality, where experience is no longer taken.
    if (!next || Hero().WeaponExp() >= next->NeedExp) {
        return false;
    }
    // The rest is lost at the cap: 90 of 100 plus 30 leaves 100 and still answers true, and the
    // next call answers false. The sum is made in 64 bits to avoid an overflow.
    Hero().WeaponExp = engine::ToInt32(std::min<int64_t>(int64_t{Hero().WeaponExp()} + exp, next->NeedExp));
    return true;
}

void WeaponManager::CheckChallengeSuccess(int32_t challengeID) {
    const WeaponAttrContent* const next = NextRow();
    // Other challenges leave the flag alone, as does this one once the weapon has moved on to a
    // quality that asks for another.
    if (next && next->ChallengeID == challengeID) {
        Hero().WeaponChallengeSuccess = 1;
    }
}

WeaponManager::Readiness WeaponManager::IsCanEvolve() const {
    const WeaponAttrContent* const next = NextRow();
    if (!next) {
        return Readiness::LastQuality;
    }
    // Asked before the experience, so a weapon that lacks both reports the challenge.
    if (Hero().WeaponChallengeSuccess() == 0) {
        return Readiness::ChallengeOrMaterial;
    }
    if (Hero().WeaponExp() < next->NeedExp) {
        return Readiness::TooLittleExp;
    }
    const auto isThere = [](const BaseIntContent& material) {
        // An entry without both an item and a number asks for nothing and passes.
        return material.list.size() < 2 || ItemManager::GetInst().GetItemNum(material.list[0]) >= material.list[1];
    };
    return std::ranges::all_of(next->MaterialList, isThere) ? Readiness::Ready : Readiness::ChallengeOrMaterial;
}

WeaponManager::Evolving WeaponManager::WeaponEvolve() {
    const WeaponAttrContent* const next = NextRow();
    if (!next) {
        return Evolving::LastQuality;
    }
    // Payment comes last, so nothing is taken from a weapon that is not ready. It can still fail
    // after Ready: two entries of 3 of the same item each pass with 4 in the bag, but PayItems
    // wants 6 together.
    if (IsCanEvolve() != Readiness::Ready || !ItemManager::GetInst().PayItems(next->MaterialList)) {
        return Evolving::NotReady;
    }
    Hero().WeaponChallengeSuccess = 0;
    Hero().WeaponExp = 0;
    // Must come before ReplaceActiveSkill, which finds its row by the current quality.
    Hero().WeaponQuality = GetNextQuality(Hero().WeaponQuality());
    ReplaceActiveSkill();
    Player().UpdateAvatarCard();
    return Evolving::Done;
}

void WeaponManager::ReplaceActiveSkill() {
    const WeaponAttrContent* const row = HolderManager::m_WeaponAttrHolder.GetStaticInfo(GetCurrAttrID());
    if (!row) {
        return;
    }
    constexpr int32_t Replace = 2; // then follow the skill and what it becomes
    // Entries apply in order, so a skill changed by one entry can be changed again by a later one.
    for (const auto& [effect] : row->EffectList) {
        if (effect.empty() || effect[0] != Replace) {
            continue;
        }
        if (effect.size() < 3) {
            engine::Log::Error("GetActiveSkill error:weaponAttrContent.EffectList[i].list.Count < 3:", row->Key);
            continue;
        }
        for (const auto& skill : Hero().SkillData()) {
            if (skill->SkillUpID() == effect[1]) {
                skill->SkillUpID = effect[2];
            }
        }
    }
}

} // namespace game
