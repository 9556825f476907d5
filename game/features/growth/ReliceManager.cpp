/*
 * Feeds gems into the three holes of the carried relic and works out what it gives once they are
 * full. Which relic that is comes from the god road at each call, while the level id and
 * experience of a hole live in the hero's data, reached through the member pointers in Holes.
 * RequestUpRelice moves that progress on, and GetNeed, IsFull and GetExtraArg derive their answers
 * from it without keeping anything of their own. SetRelice carries the levels over to the rows of
 * another relic.
 */
#include "game/features/growth/ReliceManager.hpp"

#include "engine/base/Numbers.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

namespace {

// By EnumGemHoleType.
constexpr struct {
    Saved<int32_t> AvatarData::*techID;
    Saved<int32_t> AvatarData::*exp;
    int32_t ReliceContent::*firstTechID;
    int32_t ReliceContent::*gem;
} Holes[] = {
    {&AvatarData::ReliceRedLevel, &AvatarData::ReliceRedExp, &ReliceContent::nFirstTechID,
     &ReliceContent::nFirstCostItem},
    {&AvatarData::ReliceGreenLevel, &AvatarData::ReliceGreenExp, &ReliceContent::nSecondTechID,
     &ReliceContent::nSecondCostItem},
    {&AvatarData::ReliceYellowLevel, &AvatarData::ReliceYellowExp, &ReliceContent::nThirdTechID,
     &ReliceContent::nThirdCostItem},
};

const ReliceTechContent* TechRow(int32_t techID) {
    return HolderManager::m_ReliceTechHolder.GetStaticInfo(techID);
}

} // namespace

const ReliceContent* ReliceManager::GetRelice() const {
    return HolderManager::m_ReliceHolder.GetStaticInfo(
        GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::Relice));
}

// The last two digits of a level's id count the levels.
void ReliceManager::SetRelice(int32_t reliceID) {
    const ReliceContent* const relice = HolderManager::m_ReliceHolder.GetStaticInfo(reliceID);
    if (!relice) {
        return;
    }
    for (const auto& hole : Holes) {
        Saved<int32_t>& techID = Hero().*hole.techID;
        const int32_t first = relice->*hole.firstTechID;
        // A hole without a level starts at the first row. Otherwise the level count moves over:
        // 103 with a first row of 201 becomes 201 + 3 - 1 = 203. The experience is left as it is.
        techID = techID() < 1 ? first : first + techID() % 100 - 1;
    }
}

ReliceManager::Hole ReliceManager::GetHole(EnumGemHoleType type) const {
    const engine::Ref<AvatarData>& hero = Player().MyAvatarData;
    return hero ? Hole{((*hero).*Holes[type].techID)(), ((*hero).*Holes[type].exp)()} : Hole{};
}

int32_t ReliceManager::GetGem(EnumGemHoleType type) const {
    const ReliceContent* const relice = GetRelice();
    return relice ? relice->*Holes[type].gem : 0;
}

int32_t ReliceManager::GetNeed(EnumGemHoleType type) const {
    const Hole hole = GetHole(type);
    const ReliceTechContent* const level = TechRow(hole.techID);
    // More experience than the level needs can be waiting in the hole, so the difference is held
    // at 0.
    return level ? std::max(level->nNeedExp - hole.exp, 0) : 0;
}

bool ReliceManager::IsFull(EnumGemHoleType type) const {
    const ReliceTechContent* const level = TechRow(GetHole(type).techID);
    // Being complete is not enough: the row must also have no next one.
    return level && level->nNextID == 0 && GetNeed(type) == 0;
}

bool ReliceManager::IsAllFull() const {
    return IsFull(GemHoleType_red) && IsFull(GemHoleType_green) && IsFull(GemHoleType_yellow);
}

ReliceManager::Hole ReliceManager::RequestUpRelice(EnumGemHoleType type, const std::vector<stGemConsumeInfo>& gems) {
    Hole hole = GetHole(type);
    const ReliceTechContent* const level = TechRow(hole.techID);
    if (!GetRelice() || !level) {
        return hole;
    }
    // Summed in 64 bits, so that large gem counts do not overflow before the level is compared.
    int64_t exp = hole.exp;
    for (const stGemConsumeInfo& gem : gems) {
        exp += gem.uiGemId == static_cast<uint32_t>(GetGem(type)) ? gem.nNum : 0;
    }
    const bool isFull = exp >= level->nNeedExp;
    // On the last row there is nowhere to carry the rest to, so what goes beyond the need is
    // dropped.
    if (isFull && level->nNextID == 0) {
        exp = level->nNeedExp;
    } else if (isFull) {
        const ReliceTechContent* const next = TechRow(level->nNextID);
        // With a need of 100, a hole at 80 fed 50 gems goes up and keeps 30. If the next row is
        // the last, it keeps all 130.
        exp -= next && next->nNextID != 0 ? level->nNeedExp : 0; // the last level begins with all of it
        hole.techID = level->nNextID;
    }
    hole.exp = engine::ToInt32(exp);
    Hero().*Holes[type].techID = hole.techID;
    Hero().*Holes[type].exp = hole.exp;
    if (isFull) {
        Player().UpdateAvatarCard();
    }
    return hole;
}

int32_t ReliceManager::GetExtraArg(int32_t fullType) const {
    const ReliceContent* const relice = GetRelice();
    // The kind must be the one this relic has, so asking for another kind gives 0 even when all
    // holes are full.
    if (!relice || relice->byFullType != fullType || !IsAllFull()) {
        return 0;
    }
    switch (fullType) {
    case eReliceFullType::SkillUpID:
    case eReliceFullType::ExtraSummonAttr:
        return relice->nFullArg;
    case eReliceFullType::BooksDouble:
    case eReliceFullType::DamageReturn:
        return 1;
    default:
        return 0;
    }
}

} // namespace game
