// Hiring, growing and dismissing.
#include "game/features/companions/MercenaryManager.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/TextColors.hpp"

namespace game {

using Mercenary = MercenaryManager::Mercenary;

namespace {

constexpr int32_t LevelsPerStar = DEFINE::MAX_MERCENARY_LEVEL;
constexpr float Granted = 1.2f; // how much stronger than their row those are that cost nothing
constexpr double Evolved = 1.2;

// Levels run on across stars, so this counts the evolutions behind a mercenary: level 30 gives 0,
// level 31 gives 1, level 61 gives 2.
int32_t StarOf(int32_t level) {
    return (level - 1) / LevelsPerStar;
}

// Both are needed: at level 30 a mercenary still has to fill the experience of that level before
// it can evolve.
bool IsFullStar(const MercenaryData& data) {
    return data.Level() % LevelsPerStar == 0 && MercenaryManager::IsExpMax(data);
}

float DrawFactor() {
    return engine::Random::Between(0.8f, 1.2f);
}

// Columns of the row hold the value at level 1 and what each level adds. Every one of the six gets a factor of its own.
void SetStrength(MercenaryData& data, const MercenaryContent& row, const std::function<float()>& factor) {
    // What a short column lacks counts as 0, so an incomplete row gives no strength or growth
    // instead of a read past its end.
    const auto value = [&](const IntList& column, size_t index) {
        return factor() * static_cast<float>(index < column.size() ? column[index] : 0);
    };
    data.MaxHp = engine::ToInt32(value(row.Hp, 0));
    data.Attack = engine::ToInt32(value(row.Attack, 0));
    data.Defence = engine::ToInt32(value(row.Defence, 0));
    data.HpRate = value(row.Hp, 1);
    data.AttackRate = value(row.Attack, 1);
    data.DefenceRate = value(row.Defence, 1);
}

// The lowest one that is free.
uint8_t FreeSlot() {
    uint8_t slot = 0;
    // With 0, 1 and 3 taken this gives 2. Callers ask IsRosterFull first, which keeps the number
    // far below 255, the mark for nobody fighting.
    while (std::ranges::any_of(Hero().MyMercenaryData(), [&](const auto& hired) { return hired->Pos() == slot; })) {
        ++slot;
    }
    return slot;
}

bool IsRosterFull() {
    return Hero().MyMercenaryData().size() >= DEFINE::MAX_MERCENARY_NUM;
}

bool IsHired(const MercenaryData& data) {
    // Compares the identifying string and not the reference, so a second record with the same
    // string counts as hired too.
    const auto isIt = [&](const auto& hired) { return hired->gameDataStr == data.gameDataStr; };
    return std::ranges::any_of(Hero().MyMercenaryData(), isIt);
}

// The record is in no list yet and has no strength; the caller sets that before handing it on.
Mercenary NewMercenary(int32_t mercenaryID, int32_t pos) {
    const Mercenary data = Hero().MakeRecord<MercenaryData>();
    data->MercenaryID = mercenaryID;
    data->Level = 1;
    data->Pos = static_cast<uint8_t>(pos);
    return data;
}

// The one in the fight may be the one that has grown.
void UpdateBattleMercenary() {
    if (GetCurrentState() == eGameState::Battle) {
        featuresPort.BattleScene.UpdateMercenaryLevel();
    }
}

} // namespace

// --- coming and going ---

const MercenaryContent* MercenaryManager::RowOf(const Mercenary& data) {
    return data ? HolderManager::m_MercenaryHolder.GetStaticInfo(data->MercenaryID()) : nullptr;
}

Mercenary MercenaryManager::CreateMercenary(int32_t mercenaryID, int32_t pos, bool special) const {
    const Mercenary data = NewMercenary(mercenaryID, pos);
    // An unknown ID still yields a record, but one without strength or skills; EmployMercenary
    // refuses it later because it has no row.
    if (const MercenaryContent* const row = RowOf(data)) {
        SetStrength(*data, *row, [&] { return special ? 1 : DrawFactor(); });
        DrawSkills(*data, *row);
    }
    return data;
}

bool MercenaryManager::SpecialMercenary(int32_t mercenaryID, const std::vector<int32_t>& skillList) {
    const MercenaryContent* const row = HolderManager::m_MercenaryHolder.GetStaticInfo(mercenaryID);
    if (!row || IsRosterFull()) {
        return false;
    }
    const Mercenary data = NewMercenary(mercenaryID, FreeSlot());
    SetStrength(*data, *row, [] { return Granted; });
    // The row limits the skills: of five given with a SkillNum of 3, the first three are kept.
    const size_t skillNum = std::min<size_t>(row->SkillNum, skillList.size());
    data->UnActiveSkill = std::vector(skillList.begin(), skillList.begin() + static_cast<ptrdiff_t>(skillNum));
    Hero().AddMercenary(data, true);
    return true;
}

bool MercenaryManager::EmployMercenary(const Mercenary& data, bool fromShop) {
    // All refusals that don't depend on the price come before any payment, so a full roster costs
    // no gold.
    if (!RowOf(data) || IsRosterFull() || IsHired(*data)) {
        return false;
    }
    if (fromShop) {
        const int32_t price = GetEmployPrice(data);
        if (Account().Gold() < price) {
            return false;
        }
        Player().AddGold(-price, true);
        Hero().RemoveMercenaryShop(data);
    }
    // Replaces the position given at creation, which need not be free among the hired.
    data->Pos = FreeSlot();
    Hero().AddMercenary(data, true);
    return true;
}

bool MercenaryManager::FireMercenary(const Mercenary& data) {
    const MercenaryContent* const row = RowOf(data);
    if (!row || !IsHired(*data)) {
        return false;
    }
    // One evolution lies behind each star, so the material is paid back that many times: at level
    // 65 with a cost of 10 pieces it is 20. The gold is not returned.
    if (const int32_t stars = StarOf(data->Level()); stars > 0 && row->Cost.size() >= 2) {
        ItemManager::GetInst().AddItem(row->Cost[0], engine::ToInt32(int64_t{row->Cost[1]} * stars));
    }
    if (Hero().MercenaryFightPos() == data->Pos()) {
        // 255 stands for nobody. If the old number stayed, the next one hired into the freed slot
        // would find itself in the fight.
        Hero().MercenaryFightPos = 255;
    }
    Hero().RemoveMercenary(data, true);
    return true;
}

Mercenary MercenaryManager::GetCurrFightMercenary() const {
    if (!Player().MyAvatarData) {
        return {};
    }
    // The one in the trial goes before the one chosen to fight, whatever MercenaryFightPos says.
    if (m_inTrial) {
        return m_inTrial;
    }
    const auto& hired = Hero().MyMercenaryData();
    const auto fights = [](const Mercenary& each) { return each->Pos() == Hero().MercenaryFightPos(); };
    const auto found = std::ranges::find_if(hired, fights);
    return found == hired.end() ? Mercenary() : *found;
}

// --- growth ---

int32_t MercenaryManager::GetMaxExp(int32_t level) {
    // Star, counted from 1, times level within the star; its square times 50 is the need. Level 1
    // needs 50, level 30 needs 45000, and level 31 drops to 200 as the count within the star
    // begins again.
    const int64_t factor = int64_t{StarOf(level) + 1} * ((level - 1) % LevelsPerStar + 1);
    return engine::ToInt32(50 * factor * factor);
}

bool MercenaryManager::IsExpMax(const MercenaryData& data) {
    return data.Exp() >= GetMaxExp(data.Level());
}

std::string MercenaryManager::GetShowName(const Mercenary& data) {
    const MercenaryContent* const row = RowOf(data);
    if (!row) {
        return {};
    }
    return engine::Concat(InQualityColor(Common::GetText(row->Name), row->Quality), " ",
                          Common::GetPhyleString(row->PhyleType), "   Lv.", GetShowLevel(data));
}

int32_t MercenaryManager::GetShowLevel(const Mercenary& data) {
    return data ? (data->Level() - 1) % LevelsPerStar + 1 : 0;
}

void MercenaryManager::AddMercenaryExp(const Mercenary& data, int32_t exp) {
    // A full star takes no more experience; only EvolveMercenary leads out of it.
    if (!RowOf(data) || IsFullStar(*data)) {
        return;
    }
    const int32_t before = data->Level();
    // The last level of the present star: 30 for levels 1 to 30, 60 for levels 31 to 60.
    // Experience never carries a mercenary past it.
    const int32_t last = (StarOf(before) + 1) * LevelsPerStar;
    int32_t level = before;
    int64_t total = int64_t{data->Exp()} + exp;
    while (level < last && total >= GetMaxExp(level)) {
        // Pays for the level that is left, then steps up. From level 1 with 300 points: 50 go for
        // level 1 and 200 for level 2, which leaves 50 at level 3.
        total -= GetMaxExp(level++);
    }
    const bool isReached = level == last && level > before; // the last level is full at once
    // Whatever exceeds the last level is lost. One that already stood on that level just fills up
    // to its limit.
    data->Exp = isReached ? GetMaxExp(last) : engine::ToInt32(std::min<int64_t>(total, GetMaxExp(level)));
    if (level == before) {
        return;
    }

    double hp = 0;
    double attack = 0;
    double defence = 0;
    // Every level draws its own three factors, so a rate of 10 over three levels adds 24 to 36.
    // The sums stay fractional until the end, so rounding happens once and not per level.
    for (int32_t i = before; i < level; ++i) {
        hp += data->HpRate() * DrawFactor();
        attack += data->AttackRate() * DrawFactor();
        defence += data->DefenceRate() * DrawFactor();
    }
    data->MaxHp = engine::ToInt32(data->MaxHp() + hp);
    data->Attack = engine::ToInt32(data->Attack() + attack);
    data->Defence = engine::ToInt32(data->Defence() + defence);
    data->Level = level;
    // Only after strength and level are written, so that a running fight finds the new numbers.
    UpdateBattleMercenary();
}

void MercenaryManager::CatchUp() {
    constexpr double Once = 0.4; // of what their rows say today
    for (const Mercenary& data : Hero().MyMercenaryData()) {
        const MercenaryContent* const row = RowOf(data);
        const double rate = data->AttackRate();
        // Factors of 0.8 to 1.2 on the older rows give 0.32 to 0.48 of today's value, always under
        // half. Once corrected, a rate is at least 0.8 of it, so running this again changes
        // nothing.
        if (row && row->Attack.size() > 1 && rate < row->Attack[1] / 2.0) { // nobody is drawn so weak
            data->AttackRate = rate / Once;
            // Makes up for the levels already gained: a rate of 4 becomes 10, and at level 11 the
            // attack gets 6 * 10 = 60 more.
            data->Attack += engine::ToInt32((data->AttackRate() - rate) * (data->Level() - 1));
        }
    }
}

int32_t MercenaryManager::GetMaxStar() const {
    return DEFINE::MAX_MERCENARY_STAR + FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::MercenaryMaxStar);
}

int32_t MercenaryManager::GetEvolvePrice(const MercenaryData& data) {
    // Counted from 1, so the first evolution costs 100000, the second 400000 and the third 900000.
    const int64_t star = StarOf(data.Level()) + 1;
    return engine::ToInt32(star * star * 100000);
}

MercenaryManager::Evolving MercenaryManager::EvolveMercenary(const Mercenary& data) {
    const MercenaryContent* const row = RowOf(data);
    if (!row) {
        return Evolving::Unknown;
    }
    if (!IsFullStar(*data)) {
        return Evolving::StarNotFull;
    }
    // With a limit of 3, a full level 90 (star 2) may still evolve to 91, but a full level 120
    // (star 3) may not.
    if (StarOf(data->Level()) >= GetMaxStar()) {
        return Evolving::LastStar;
    }
    const int32_t price = GetEvolvePrice(*data);
    // Gold is compared before PayItems runs, since that call takes the material. The other way
    // round, too little gold could cost the material for nothing.
    if (Account().Gold() < price) {
        return Evolving::TooLittleGold;
    }
    if (!ItemManager::GetInst().PayItems({{row->Cost}})) {
        return Evolving::TooLittleMaterial;
    }
    Player().AddGold(-price, true);
    // This step into the next star, such as 30 to 31, brings no drawn growth; the factor below
    // takes its place.
    data->Level += 1;
    data->Exp = 0;
    // The factor works on the strength reached so far, so it compounds: 100 becomes 120, then 144
    // if no levels came between. The rates per level stay as they are.
    for (Saved<int32_t>* const strength : {&data->MaxHp, &data->Attack, &data->Defence}) {
        *strength = engine::ToInt32((*strength)() * Evolved);
    }
    UpdateBattleMercenary();
    return Evolving::Done;
}

MercenaryManager::Trial MercenaryManager::JoinMercenaryTrial(const Mercenary& data) {
    const MercenaryContent* const row = RowOf(data);
    if (!row) {
        return Trial::NotGrown;
    }
    // The order decides which answer the player gets: a missing pass is told before quality, and
    // quality before growth. The pass is only counted here; paying it is left to the function
    // given to EnterChallenge.
    if (ItemManager::GetInst().GetItemNum(DEFINE::ITEM_MERCENARY_PROMOTION_PASS) < 1) {
        return Trial::NoPass;
    }
    if (row->Quality != eItemQuality::Red) {
        return Trial::NotLegendary;
    }
    const ChallengeContent* const challenge =
        HolderManager::m_ChallengeHolder.GetStaticInfo(DEFINE::CHALLENGE_MERCENARY_TRIAL);
    // Only the very last level will do, full of experience. A missing challenge row gives the same
    // answer.
    if (!IsFullStar(*data) || StarOf(data->Level()) < GetMaxStar() || !challenge) {
        return Trial::NotGrown;
    }
    // Set before EnterChallenge, so that IsInTrial and GetCurrFightMercenary already answer for
    // the trial during that call. It stays set until LeaveTrial.
    m_inTrial = data;
    constexpr int32_t Pass = DEFINE::ITEM_MERCENARY_PROMOTION_PASS;
    EnterChallenge(*challenge, {[] { ItemManager::GetInst().PayItem(Pass, 1); }, Pass});
    return Trial::Begins;
}

} // namespace game
