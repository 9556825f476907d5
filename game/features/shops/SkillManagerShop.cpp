// The shop with three skills.
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace {

// Draws skill offers at random into the hero's own records, prices them and teaches them through
// LearnSkill. Update drives it: when the countdown runs out it draws anew, otherwise it writes the
// time left back to the hero now and then. An offer holds a copy of the level it would bring, so
// UpdateOffers has to run after what the hero knows has changed.
constexpr int32_t OfferCount = 3;
constexpr int32_t RefreshInterval = 600;
constexpr float SaveInterval = 10;

int32_t NextLevel(int32_t skillUpID) { // that the hero can learn
    const auto known = SkillManager::GetInst().GetSkill(skillUpID);
    return known ? known->Level() + 1 : 1;
}

} // namespace

SkillManager::SkillManager() {
    m_pSaveTimer.SetTimer(SaveInterval);
}

bool SkillManager::IsSold(int32_t skillUpID) {
    return skillUpID >= 900000 && skillUpID <= 909999;
}

void SkillManager::RefreshShop(bool automatic) {
    if (!Player().MyAvatarData) {
        return;
    }
    AvatarData& hero = Hero();
    if (automatic) {
        hero.LeftSkillRefreshTime = RefreshInterval;
        m_pTimer.SetTimer(RefreshInterval);
    }
    hero.ClearShopSkill();
    std::vector<int32_t> candidates;
    // Skills that the hero knows stay among the candidates; their offers are for one level more.
    for (const auto& [id, row] : HolderManager::m_SkillUpHolder.GetDict()) {
        if (IsSold(id)) {
            candidates.push_back(id);
        }
    }
    // A drawn row leaves the candidates, so no row is offered twice, and a short table gives fewer
    // offers.
    for (int32_t pos = 0; pos < OfferCount && !candidates.empty(); ++pos) {
        const auto drawn = candidates.begin() + engine::Random::Below(engine::ToInt32(candidates.size()));
        const auto offer = hero.MakeRecord<SkillData>();
        offer->SkillUpID = *drawn;
        offer->Level = NextLevel(*drawn);
        offer->Pos = pos;
        hero.AddShopSkill(offer, false);
        candidates.erase(drawn);
    }
    hero.SaveShopSkill();
}

void SkillManager::UpdateOffers() {
    for (const auto& offer : Hero().SkillShopData()) {
        offer->Level = NextLevel(offer->SkillUpID());
    }
}

// Grows with the square of the level, ten times steeper from SkillMostLevel on. With
// SkillMostLevel 10, level 5 costs 2500 and level 10 costs 100000, before the tarot correction.
int32_t SkillManager::GetLearnPrice(const SkillData& offer) {
    const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(offer.SkillUpID());
    const int64_t level = offer.Level();
    const int64_t price = !row ? 0 : level < row->SkillMostLevel ? level * level * 100 : level * level * 1000;
    return TarotManager::GetInst().CorrectPrice(price, eTarotEffectType::SkillLearnPrice);
}

// Read the price before this call: LearnSkill runs UpdateOffers, which raises the level in this
// very offer. A refused offer stays in the shop.
bool SkillManager::LearnSkillFromShop(int32_t pos) {
    AvatarData& hero = Hero();
    const auto offer = RecordAt(hero.SkillShopData(), pos);
    if (!offer || !LearnSkill(offer->SkillUpID())) {
        return false;
    }
    hero.RemoveShopSkill(offer);
    return true;
}

void SkillManager::SetLeftTime(float seconds) {
    m_pTimer.SetTimer(seconds);
}

int32_t SkillManager::GetSkillShopLeftTime() const {
    return engine::ToInt32(m_pTimer.GetLeftTime());
}

void SkillManager::Update() {
    if (m_pTimer.IsExpired(true)) {
        RefreshShop(true);
        UIManager::GetInst().Tell(News::RefreshSkillShop);
    } else if (m_pSaveTimer.IsExpired(true) && Player().MyAvatarData) {
        Hero().LeftSkillRefreshTime = GetSkillShopLeftTime();
    }
}

} // namespace game
