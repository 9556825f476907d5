// Learning and forgetting skills, and what their rows say.
#include "game/features/skills/SkillManager.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace {

// Keeps the rules for learning, raising and forgetting the hero's skills, and works out their
// limits and descriptions from table rows. The skills are records of the hero, found by name or by
// place, while the limits come from MostLevel, which joins the row with the hero's bonuses.
// LearnSkill first asks WhyNotLearn and then changes the records. After learning or forgetting,
// the shop's offers are brought up to date, and in a battle the fighting avatar is told of removed
// and replaced skills too.
const SkillUpContent* RowOf(int32_t skillUpID) {
    return HolderManager::m_SkillUpHolder.GetStaticInfo(skillUpID);
}

bool IsOfType(const SkillData& skill, eSkillUpType::Value type) {
    const SkillUpContent* const row = RowOf(skill.SkillUpID());
    return row && row->SkillType == type;
}

// That the hero can learn: no more than count, with so many that he has besides.
int32_t MostLevel(const SkillUpContent& row, int32_t besides) {
    // The lower of two limits. With SkillMostLevel 10, two extra levels, MaxLevel 15 and 5
    // besides, it is min(12, 10) = 10. With 20 besides, the second limit would be -5 and is held
    // at 1.
    return std::min(row.SkillMostLevel + Hero().ExtraSkillLevel(), std::max(row.MaxLevel - besides, 1));
}

// To chances the levels that he has besides are added before they are cut.
int32_t MostLevel(const SkillUpContent& row) {
    // Only rows with ScriptOdds lose room to the levels from the card; for the others besides is
    // 0.
    const double besides = Player().CurrCharacterCard().GetAttr(EnumAttr::ATTR_TOTAL_SKILL_LEVEL);
    return MostLevel(row, row.ScriptOdds > 0 ? engine::ToInt32(besides) : 0);
}

// In one of the places for passive skills, where only these count.
bool IsPassiveAt(const SkillData& skill, int32_t pos) {
    return IsOfType(skill, eSkillUpType::UnActive) && skill.Pos() == pos;
}

// In a fight it helps no longer either.
void Forget(const engine::Ref<SkillData>& skill) {
    if (GetCurrentState() == eGameState::Battle) {
        featuresPort.Avatar.RemoveUnActiveSkill(skill->SkillUpID());
    }
    Hero().RemoveSkill(skill);
}

// "12.5%" times 1.1 is "13.75%". A text without a number stays as it is.
std::string Multiplied(const std::string& text, float factor) {
    const bool isPercent = text.find('%') != std::string::npos;
    // The percent sign is taken to be the last character, as that one is cut off before parsing.
    const auto number = engine::ParseFloat(isPercent ? std::string_view(text).substr(0, text.size() - 1) : text);
    if (!number) {
        return text;
    }
    const double hundredths = std::round(static_cast<double>(*number * factor) * 100);
    return engine::Concat(hundredths / 100, isPercent ? "%" : "");
}

} // namespace

// --- learned skills ---

engine::Ref<SkillData> SkillManager::GetSkill(int32_t skillUpID) const {
    // Compares names, not ids, so another row of the same skill finds the record too. An id
    // without a row finds nothing.
    const SkillUpContent* const wanted = RowOf(skillUpID);
    for (const auto& skill : Hero().SkillData()) {
        const SkillUpContent* const row = wanted ? RowOf(skill->SkillUpID()) : nullptr;
        if (row && row->SkillName == wanted->SkillName) {
            return skill;
        }
    }
    return {};
}

engine::Ref<SkillData> SkillManager::GetPassive(int32_t pos) const {
    const auto& skills = Hero().SkillData();
    const auto found = std::ranges::find_if(skills, [&](const auto& skill) { return IsPassiveAt(*skill, pos); });
    return found == skills.end() ? engine::Ref<SkillData>() : *found;
}

int32_t SkillManager::GetEmptyPos() const {
    for (int32_t pos = 0; pos < DEFINE::MAX_BEIDONG_SKILL_NUM; ++pos) {
        if (!GetPassive(pos)) {
            return pos;
        }
    }
    return -1;
}

// For a skill not yet learned only a free place counts. An id without a row ends there too and can
// give 0, which is why LearnSkill looks for the row itself.
int32_t SkillManager::WhyNotLearn(int32_t skillUpID) const {
    const auto skill = GetSkill(skillUpID);
    if (!skill) {
        return GetEmptyPos() < 0 ? Texts::NoFreeSkillPlace : 0;
    }
    // GetSkill finds a record only for an id that has a row, so the pointer is not null here.
    const SkillUpContent& row = *RowOf(skillUpID);
    if (skill->Level() < MostLevel(row)) {
        return 0;
    }
    // Asks again without the levels from elsewhere, to tell which limit holds. With both row
    // limits at 10, no extra levels and 3 besides, level 7 is refused because of the others, level
    // 10 because it is the highest.
    return skill->Level() < MostLevel(row, 0) ? Texts::SkillAtHighestByOthers : Texts::SkillAtHighestLevel;
}

bool SkillManager::LearnSkill(int32_t skillUpID) {
    if (const int32_t reason = WhyNotLearn(skillUpID); reason != 0) {
        return Refuse(reason);
    }
    const SkillUpContent* const row = RowOf(skillUpID);
    if (!row) {
        return false;
    }
    engine::Ref<SkillData> skill = GetSkill(skillUpID);
    if (skill) {
        // The record may carry another id of the same name; it keeps that id and its place.
        skill->Level += 1;
    } else {
        // What is worn may turn it into one that the hero has. Then there is nothing to learn.
        const int32_t used = ItemManager::GetInst().EquipSpecialReplaceSkill(skillUpID);
        if (used != skillUpID && GetSkill(used)) {
            return false;
        }
        skill = Hero().MakeRecord<SkillData>();
        skill->SkillUpID = used;
        skill->Level = 1;
        // WhyNotLearn has made sure of a free place. The new record is not in the list yet, so it
        // can't take a place itself in this search.
        skill->Pos = GetEmptyPos();
        Hero().AddSkill(skill, true);
    }
    UpdateOffers();
    // Both numbers go through GetExtraLevel, so that the level reached and the highest one are
    // shown on the same scale.
    Succeed(Common::GetTextS(Texts::SkillLevelReached, Player().GetExtraLevel(skill->Level()),
                             Player().GetExtraLevel(MostLevel(*row))));
    Player().UpdateAvatarCard();
    return true;
}

bool SkillManager::ForgetSkill(int32_t pos) {
    const auto skill = GetPassive(pos);
    if (!skill) {
        return false;
    }
    Forget(skill);
    UpdateOffers();
    return true;
}

// Looks for the exact id, unlike GetSkill. The record stays, and with it the level and the place.
void SkillManager::ReplaceSkill(int32_t before, int32_t after) {
    const auto& skills = Hero().SkillData();
    const auto found = std::ranges::find_if(skills, [&](const auto& skill) { return skill->SkillUpID() == before; });
    if (found == skills.end()) {
        return;
    }
    (*found)->SkillUpID = after;
    if (GetCurrentState() == eGameState::Battle) {
        if (RowOf(before)) {
            featuresPort.Avatar.RemoveUnActiveSkill(before);
        }
        if (RowOf(after)) {
            featuresPort.Avatar.AddUnActiveSkill(after, (*found)->Level());
        }
    }
}

void SkillManager::ForgetPassiveSkills() {
    // Goes through a copy of the list, because Forget removes records from the original on the
    // way.
    for (const auto& skill : std::vector(Hero().SkillData())) {
        if (IsOfType(*skill, eSkillUpType::UnActive)) {
            Forget(skill);
        }
    }
    UpdateOffers();
    Player().UpdateAvatarCard();
}

// --- points ---

bool SkillManager::CanAddLevel(const SkillData& skill) const {
    const SkillUpContent* const row = RowOf(skill.SkillUpID());
    return row && Hero().LeftSkillPoint() > 0 && skill.Level() < MostLevel(*row) && Hero().Level() >= row->NeedLevel;
}

bool SkillManager::CanSpendPoint() const {
    return std::ranges::any_of(Hero().SkillData(), [this](const auto& skill) {
        return IsOfType(*skill, eSkillUpType::Active) && CanAddLevel(*skill);
    });
}

bool SkillManager::AddLevel(SkillData& skill) {
    const SkillUpContent* const row = RowOf(skill.SkillUpID());
    if (!row) {
        return false;
    }
    // When the skill is full and there are no points either, the player is told that it is full.
    const bool isFull = skill.Level() >= MostLevel(*row);
    if (isFull || Hero().LeftSkillPoint() <= 0) {
        return Refuse(isFull ? Texts::SkillAtHighestLevel : Texts::NoSkillPoints);
    }
    skill.Level += 1;
    Hero().LeftSkillPoint += -1;
    return true;
}

void SkillManager::ResetActiveSkills() {
    for (const auto& skill : Hero().SkillData()) {
        if (IsOfType(*skill, eSkillUpType::Active)) {
            // A point for each level, added before the level is cleared: a skill at level 3 gives
            // 3 points back and stays learned at level 0.
            Hero().LeftSkillPoint += skill->Level();
            skill->Level = 0;
        }
    }
}

// --- what rows say ---

bool SkillManager::IsFirstSkill(const SkillContent& content) {
    return content.Key == content.FirstSkillID;
}

bool SkillManager::IsContinuous(const SkillContent& content) {
    return content.FirstSkillID != 0;
}

uint32_t SkillManager::GetRandomNextSkill(const SkillContent& content) {
    return content.NextSkill.empty() ? 0 : static_cast<uint32_t>(engine::Random::Pick(content.NextSkill));
}

// Level 1 adds nothing, level 5 adds 0.2.
float SkillManager::GetAttrPromotion(int32_t level) {
    return static_cast<float>(level - 1) * 0.05f;
}

// Having exactly the cost is enough. A row with another cost type can't be paid at all.
bool SkillManager::IsMpEnough(const SkillUpContent& content, int32_t cost, int32_t mp, int64_t hp) {
    switch (content.CostType) {
    case eSkillUpCostType::MpValue:
        return mp >= cost;
    case eSkillUpCostType::HpValue:
        return hp >= cost;
    default:
        return false;
    }
}

bool SkillManager::HasNextLevel(const SkillUpContent& content, int32_t level) {
    if (!Player().MyAvatarData) { // a hero is being chosen
        return level < content.SkillMostLevel;
    }
    // The level is compared with the limit as GetExtraLevel raises it, but no higher than the
    // row's MaxLevel.
    return level < std::min(Player().GetExtraLevel(MostLevel(content)), content.MaxLevel);
}

std::string SkillManager::GetSkillDesArgs(const SkillUpContent& content, int32_t level) {
    if (level == 0) {
        return {};
    }
    const int32_t counted = content.ScriptOdds > 0 ? std::min(level, content.MaxLevel) : level; // in fights
    // Active skills grow by a twentieth for each level above the first, the others in proportion
    // to the level. "4%*lv" at level 3 becomes "4.4%" for an active skill and "12%" for a passive
    // one.
    const float factor =
        content.SkillType == eSkillUpType::Active ? 1 + GetAttrPromotion(level) : static_cast<float>(counted);
    std::vector<std::string> args = content.DesArg;
    for (std::string& arg : args) {
        // Arguments without the mark go into the text unchanged.
        if (arg.find("*lv") != std::string::npos) {
            arg = Multiplied(engine::Replaced(arg, "*lv", ""), factor);
        }
    }
    return Common::GetTextS(content.Des, args);
}

} // namespace game
