// The automatic player's round through the town: nothing that a person of the town would not do for him.
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/dev/Chores.hpp"
#include "game/features/dev/Worth.hpp"
#include "game/features/forge/TransformManager.hpp"
#include "game/features/growth/CollectManager.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/GiveReward.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/SignInCalendar.hpp"
#include "game/features/shops/LotteryManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillTables.hpp"

namespace game::Chores {

namespace {

ItemManager& Items() {
    return ItemManager::GetInst();
}

// Compares with the gold he has at this moment, so the same percent allows less after each
// purchase. With 1000 gold and 30 percent, a price of 300 passes and 301 does not. A price of 0
// passes even without gold, a negative one never does.
bool MaySpend(int64_t price, int percent) {
    return price >= 0 && price * 100 <= int64_t{Account().Gold()} * percent;
}

// --- what waits to be taken ---

void ClaimErrands() {
    MissionManager& errands = MissionManager::GetInst();
    const auto all = Account().MissionList();
    for (const auto& errand : all) {
        errands.ClaimAward(errand);
    }
}

void ClaimAchievements() {
    for (const auto& [id, row] : HolderManager::m_AchieveHolder.GetDict()) {
        AchieveManager::GetInst().ClaimAward(id);
    }
}

void SignIn() {
    const SignInContent* const day = HolderManager::m_SignInHolder.GetStaticInfo(Account().SignInDay());
    if (!day || Account().HasSignIn() == 1 || day->FirstAward.size() < 2) {
        return;
    }
    // The day is taken before its reward is handed over. The checks above make sure that the
    // reward has both an item id and a count.
    SignInCalendar::Take();
    constexpr int32_t FirstItem = 30'000'000; // below are heroes
    if (day->FirstAward[0] >= FirstItem) {
        GiveReward(day->FirstAward[0], day->FirstAward[1]);
    }
}

// Whatever helps outside a fight. Maps and a skill's forgetting are decisions of their own.
void UseItems() {
    constexpr int32_t Kept[] = {eItemUseType::None,
                                eItemUseType::AddHP,
                                eItemUseType::AddPower,
                                eItemUseType::ForgetSkill,
                                eItemUseType::CallScriptBattleAll,
                                eItemUseType::CallScriptBattleRandom,
                                eItemUseType::CallAllScript,
                                eItemUseType::PhypleMap,
                                eItemUseType::ResetPubNum};
    // A copy of the list, because using things up can change the bag while the loop runs.
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        const ItemContent* const row = ItemRow(item->ItemID());
        if (!row || std::ranges::find(Kept, row->ScriptID) != std::end(Kept)) {
            continue;
        }
        // One at a time, until a use is refused. The count is taken once at the start, so the loop
        // ends even if a use leaves Num() as it was.
        for (int32_t left = item->Num(); left > 0 && Items().UseItem(item, 1); --left) {
        }
    }
}

// There is no room for more of these.
void SellFullStacks() {
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        const ItemContent* const row = ItemRow(item->ItemID());
        // Things that do not pile up have a MaxPileNum of 1 and are left alone. With a limit of
        // 99, a stack of 99 is sold and one of 98 stays. What has no price is kept.
        if (row && row->MaxPileNum > 1 && item->Num() >= row->MaxPileNum && Items().SellPrice(item) > 0) {
            Player().AddGold(Items().SellItem(item, true), false);
        }
    }
}

void Spin() {
    LotteryManager& wheel = LotteryManager::GetInst();
    // Ends when the list is empty, when the lottery money no longer covers a turn, or when the
    // wheel gives nothing.
    while (!Account().LotteryList().empty() && Account().LotteryMoney() >= wheel.GetPrice()) {
        const auto prize = wheel.Doit();
        if (!prize) {
            return;
        }
        prize->deleteKey();
        GiveReward(prize->ItemID(), prize->Num());
    }
}

// --- what gold is spent on ---

// The shops of the town show something else for a little gold, as often as one likes.
bool LookAgain(int percent, void (*refresh)()) {
    // Returns false without taking gold when the price is above the share, and the callers end
    // their visit on that. `refresh` is a plain function pointer, so the lambdas passed here
    // cannot capture anything.
    const int32_t price = Items().GetRefreshGold();
    if (!MaySpend(price, percent)) {
        return false;
    }
    Player().AddGold(-int64_t{price}, false);
    refresh();
    return true;
}

// A better piece, or a draught that helps him; there is room for it.
bool IsUseful(const ItemData& ware) {
    constexpr double Least = 0.003;
    // Gear counts when there is a place for it, whatever its gain. Everything else has to reach
    // `Least`, and since OfDraught gives 0 for things that are no draughts, those are turned down
    // here.
    const bool helps = IsEquipID(ware.ItemID()) ? PlaceFor(ware) != 0 : Worth::OfDraught(ware) >= Least;
    return helps && !Items().IsBagFull(0);
}

// Puts the ware on at once instead of at the end of the visit, so that the next ware in the same
// loop is judged after the change.
void Take(const ItemManager::Item& ware) {
    Items().AddItem(ware);
    WearBest();
}

void BuyGear() {
    constexpr int MostLooks = 5;         // a visit
    constexpr int32_t FirstDraught = 30; // the hero's level; from then on it pays to look
    // The percent of his gold that one look may cost: with 5000 gold, up to 50 below level 30 and
    // up to 500 from then on.
    const int lookShare = Hero().Level() < FirstDraught ? 1 : 10;
    for (int looks = 0; looks < MostLooks; ++looks) {
        const ItemManager::Items offers = Hero().ShopData();
        for (const auto& offer : offers) {
            // With 10,000 gold a piece may cost up to 5000, a draught all of it. The share is
            // applied to what is left after each purchase.
            const int share = IsEquipID(offer->ItemID()) ? 50 : 100; // a draught is never in vain
            if (IsUseful(*offer) && MaySpend(Items().BuyPrice(offer), share)) {
                Player().AddGold(-int64_t{Items().BuyPrice(offer)}, false);
                Items().BuyItem(offer->Pos());
                Take(offer);
            }
        }
        if (!LookAgain(lookShare, [] { Items().RefreshShop(false); })) {
            return;
        }
    }
}

// Some of the best pieces are sold for diamonds. What the tower does not need pays for a look at other ones.
void BuyTreasures() {
    // Diamonds that looking has to leave alone. They do not hold back a purchase: a useful ware
    // may take the last diamonds.
    constexpr int32_t ForTower = 200, ForWares = 400;
    for (;;) {
        const auto offers = Hero().SecretShopData();
        for (const auto& offer : offers) {
            const auto ware = offer->ShopItemData();
            const int32_t price = Items().GetSecretPrice(
                HolderManager::m_SecretShopHolder.GetStaticInfo(offer->ShopID()), offer->Level());
            if (ware && IsUseful(*ware) && Account().Diamond() >= price && Player().AddDiamond(-price, false)) {
                Items().BuySecretItem(ware->Pos());
                Take(ware);
            }
        }
        constexpr int32_t Look = DEFINE::SECRET_SHOP_REFRESH_PRICE;
        // This is the only way out of the loop, which has no limit of its own. Each further look
        // is paid for first, so the diamonds run down to the reserve.
        if (Account().Diamond() < ForTower + ForWares + Look || !Player().AddDiamond(-Look, false)) {
            return;
        }
        Items().RefreshSecretShop(false);
    }
}

// As many as there are places for, the most useful ones first, each with how useful it is.
std::vector<std::pair<double, int32_t>> UsefulPassives() {
    std::vector<std::pair<double, int32_t>> all;
    for (const auto& [id, row] : HolderManager::m_SkillUpHolder.GetDict()) {
        if (SkillManager::IsSold(id)) {
            all.emplace_back(Worth::OfPassive(id), id);
        }
    }
    // Sorts by worth and, where that is equal, by the higher id. LearnSkills needs the best one in
    // front, because it measures all others against it.
    std::ranges::sort(all, std::greater());
    all.resize(std::min<size_t>(all.size(), DEFINE::MAX_BEIDONG_SKILL_NUM));
    return all;
}

void LearnSkills() {
    constexpr int MostLooks = 20, Share = 60; // a visit; percent of his gold for the best lesson
    SkillManager& skills = SkillManager::GetInst();
    const auto useful = UsefulPassives();
    // The best passive may cost the full 60 percent of his gold, others less in proportion. If the
    // best is worth 0.02, one worth 0.01 gets 60 * 0.01 / 0.02 = 30 percent.
    const auto shareFor = [&](double worth) { return static_cast<int>(Share * worth / useful.front().first); };
    // A skill he already has may be raised even if it is not among the useful ones, but its share
    // still follows from its own worth.
    const auto mayLearn = [&](const SkillData& lesson) {
        const int32_t id = lesson.SkillUpID();
        const bool isUseful = std::ranges::find(useful, id, &std::pair<double, int32_t>::second) != useful.end();
        return (isUseful || skills.GetSkill(id)) &&
               MaySpend(SkillManager::GetLearnPrice(lesson), shareFor(Worth::OfPassive(id)));
    };
    // If SkillMostLevel is 10, a passive counts from level 9 on. One without a row counts too.
    // LearnSkills stops looking once this holds for all useful passives.
    const auto isLastLevel = [&](const std::pair<double, int32_t>& passive) { // it costs ten times as much
        const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(passive.second);
        const auto known = skills.GetSkill(passive.second);
        return !row || (known && known->Level() + 1 >= row->SkillMostLevel);
    };
    const auto canPay = [&](const std::pair<double, int32_t>& passive) {
        const auto known = skills.GetSkill(passive.second);
        // The price of the next level is reckoned as its square times 100. A passive at level 4
        // gives 5 * 5 * 100 = 2500, which at a share of 30 percent needs 8334 gold. One he has not
        // learned counts as level 1, at 100.
        const int64_t next = known ? known->Level() + 1 : 1;
        return isLastLevel(passive) || MaySpend(next * next * 100, shareFor(passive.first));
    };
    for (int looks = 0; looks < MostLooks; ++looks) {
        const auto offers = Hero().SkillShopData();
        for (const auto& offer : offers) {
            // The price is noted before the lesson is taken, and the gold goes only if the shop
            // really taught it.
            const int32_t price = SkillManager::GetLearnPrice(*offer);
            if (mayLearn(*offer) && skills.LearnSkillFromShop(offer->Pos())) {
                Player().AddGold(-int64_t{price}, false);
            }
        }
        // To look is worth its price for whoever can pay what he may see.
        if (std::ranges::all_of(useful, isLastLevel) || !std::ranges::all_of(useful, canPay) ||
            !LookAgain(3, [] { SkillManager::GetInst().RefreshShop(false); })) {
            return;
        }
    }
}

// No companion and one without a row both count as 0, so anybody of a higher quality is better
// than nobody.
int32_t QualityOf(const MercenaryManager::Mercenary& one) {
    const MercenaryContent* const row =
        one ? HolderManager::m_MercenaryHolder.GetStaticInfo(one->MercenaryID()) : nullptr;
    return row ? row->Quality : 0;
}

void HireCompanion() {
    MercenaryManager& mercenaries = MercenaryManager::GetInst();
    const auto offers = Hero().MercenaryShopData();
    for (const auto& offer : offers) {
        // Asked anew for each offer, so that somebody hired a moment ago is what the next offer
        // has to beat.
        const auto mine = mercenaries.GetCurrFightMercenary();
        if (QualityOf(offer) <= QualityOf(mine) || !MaySpend(mercenaries.GetEmployPrice(offer), 60)) {
            continue;
        }
        // Room is made only when the list is full. The one who leaves is the current fighter, who
        // is of lower quality than the offer, as checked above.
        if (mine && Hero().MyMercenaryData().size() >= DEFINE::MAX_MERCENARY_NUM) {
            mercenaries.FireMercenary(mine);
        }
        if (mercenaries.EmployMercenary(offer, true)) {
            Hero().MercenaryFightPos = offer->Pos();
        }
    }
    const auto hired = Hero().MyMercenaryData(); // letters bring some as well
    for (const auto& one : hired) {
        // Only a strictly higher quality takes the place, so among equals the one who already
        // fights stays.
        if (QualityOf(one) > QualityOf(mercenaries.GetCurrFightMercenary())) {
            Hero().MercenaryFightPos = one->Pos();
        }
    }
    if (const auto mine = mercenaries.GetCurrFightMercenary()) {
        mercenaries.EvolveMercenary(mine);
    }
}

// Goes through the whole table, and looks only at the first jewel of each row.
bool IsJewel(int32_t itemID) {
    for (const auto& [id, row] : HolderManager::m_JewelHolder.GetDict()) {
        if (row.jewel1 == itemID) {
            return true;
        }
    }
    return false;
}

// False if he has none in the bag. InlayJewel also wants a hole that is empty, so a jewel already
// in the piece has to be removed first.
bool SetJewel(const ItemManager::Item& piece, int32_t jewelID) {
    const ItemManager::Item jewel = Items().FindItem(jewelID);
    return jewel && Items().InlayJewel(piece, jewel);
}

// Three of a kind work together. Of what he has, the best for all holes.
std::vector<int32_t> BestJewels(const ItemManager::Items& holes) {
    constexpr size_t Together = 3;
    std::vector<std::pair<double, int32_t>> kinds;
    for (const auto& [id, row] : HolderManager::m_JewelHolder.GetDict()) {
        // Jewels that are already set count together with those in the bag: two in pieces and one
        // in the bag make a set of three.
        const auto set =
            std::ranges::count_if(holes, [&](const auto& piece) { return piece->JewelID() == row.jewel1; });
        if (row.jewel1 == row.jewel2 && row.jewel2 == row.jewel3 &&
            std::cmp_greater_equal(Items().GetItemNum(row.jewel1) + set, Together)) {
            // The worth is negated, so that plain ascending order puts the best kind first.
            kinds.emplace_back(-Worth::OfPassive(row.SkillupId), row.jewel1);
        }
    }
    std::ranges::sort(kinds);
    std::vector<int32_t> jewels;
    // Only full sets are planned. Seven holes give 7 / 3 = 2 kinds and so at most six jewels; with
    // fewer than three holes the list stays empty.
    for (size_t i = 0; i < std::min(kinds.size(), holes.size() / Together); ++i) {
        jewels.insert(jewels.end(), Together, kinds[i].second);
    }
    return jewels;
}

void SetJewels() {
    ItemManager::Items holes = Hero().EquipData();
    std::erase_if(holes, [](const auto& piece) { return piece->HasHole() == 0; });
    std::vector<int32_t> jewels = BestJewels(holes);
    // Each piece that holds a planned jewel crosses off one entry, so a fourth jewel of a kind
    // planned three times does not stay. Afterwards `holes` has the pieces still to be worked on,
    // and `jewels` what is still to be set. Those are in the bag, because a kind was planned only
    // if bag and holes together had three.
    std::erase_if(holes, [&](const auto& piece) { // it is there already
        const auto found = std::ranges::find(jewels, piece->JewelID());
        const bool stays = found != jewels.end();
        if (stays) {
            jewels.erase(found);
        }
        return stays;
    });
    for (const auto& piece : holes) {
        // Twice the price, because an old jewel may have to come out first and GetRemovePrice is
        // the same as GetInlayPrice.
        if (jewels.empty() || !MaySpend(2 * int64_t{Items().GetInlayPrice(piece)}, 80)) {
            return;
        }
        // An empty hole skips the removal. The entry is dropped only once the jewel is set;
        // otherwise the next piece tries it again.
        if ((piece->JewelID() == 0 || Items().RemoveJewel(piece)) && SetJewel(piece, jewels.back())) {
            jewels.pop_back();
        }
    }
}

void WorkAtTheSmith() {
    const ItemManager::Items worn = Hero().EquipData();
    for (const auto& piece : worn) {
        if (piece->Quality() < eItemQuality::Purple) {
            continue; // it will not be worn for long
        }
        // The share is checked here, the rest by the smith: MakeHole refuses a piece that has a
        // hole, and FumoEquip one of the wrong type or one enchanted often enough. Neither takes
        // anything when it refuses.
        if (MaySpend(Items().GetHolePrice(piece), 80)) {
            Items().MakeHole(piece);
        }
        if (MaySpend(Items().GetFumoPrice(), 30)) {
            Items().FumoEquip(piece);
        }
    }
    // Comes after the loop, because BestJewels plans for all holes at once, including those just
    // made.
    SetJewels();
}

// `work` is done again and again, first on the piece where it costs least, until the errand is run.
void RunErrand(const MissionData& errand, auto&& price, auto&& work) {
    ItemManager::Items worn = Hero().EquipData();
    // Cheapest first; pieces of equal price keep the order in which he wears them.
    std::ranges::stable_sort(worn, {}, price);
    for (const auto& piece : worn) {
        // The price is asked before every round, because reforging gets dearer each time:
        // GetChongzhuPrice multiplies by the number of earlier reforgings plus one. The first
        // refusal moves on to the next piece.
        while (!MissionManager::GetInst().IsDone(errand) && MaySpend(price(piece), 5) && work(piece)) {
        }
    }
}

// Takes the jewel out and sets the same one again, which is enough for InlayJewel to report to the
// errand. A piece without a jewel gets the first one found in the bag.
bool ChangeJewel(const ItemManager::Item& piece) {
    int32_t jewelID = piece->JewelID();
    const ItemManager::Items bag = Hero().ItemData();
    const auto any = std::ranges::find_if(bag, [](const auto& item) { return IsJewel(item->ItemID()); });
    if (jewelID == 0 && any != bag.end()) {
        jewelID = (*any)->ItemID();
    }
    // The answers of these two are not needed. A piece that has its hole or holds no jewel is
    // simply refused, and SetJewel tells whether the work was done.
    Items().MakeHole(piece);
    Items().RemoveJewel(piece);
    return SetJewel(piece, jewelID);
}

// Takes the last attribute every time. ChongzhuItem remembers the attribute that was reforged
// first and refuses the others, so a changing choice would fail from the second time on.
bool Reforge(const ItemManager::Item& piece) {
    const int32_t attributes = piece->ItemAttrCount();
    return attributes > 0 && Items().ChongzhuItem(piece, piece->GetItemAttr(attributes - 1));
}

void RunErrandsToTheSmith() {
    const auto all = Account().MissionList();
    for (const auto& errand : all) {
        const MissionContent* const row = HolderManager::m_MissionHolder.GetStaticInfo(errand->MissionID());
        // InlayJewel reports to JinglianEquip and ChongzhuItem to XilianEquip, so each errand gets
        // the work that moves it forward.
        if (row && row->CompleteCondition == eMissionType::JinglianEquip) {
            RunErrand(
                *errand, [](const auto& piece) { return 2 * Items().GetInlayPrice(piece); }, ChangeJewel);
        } else if (row && row->CompleteCondition == eMissionType::XilianEquip) {
            RunErrand(
                *errand, [](const auto& piece) { return Items().GetChongzhuPrice(piece); }, Reforge);
        }
    }
}

// Some of a kind become a better one, with luck. Three stay, to be set.
void MergeJewels() {
    constexpr int32_t AtOnce = 5, Kept = 3;
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        // A stack of 12 goes down to 7 and stops there, since 7 is less than 5 + 3. The price is
        // per jewel, so it is taken five times, as HechengJewel does.
        while (IsJewel(item->ItemID()) && item->Num() >= AtOnce + Kept &&
               MaySpend(int64_t{AtOnce} * Items().GetHechengPrice(item), 30)) {
            // Only a negative answer means refusal. 0 is bad luck with the jewels spent, after
            // which another try is fine.
            if (Items().HechengJewel(item, AtOnce) < 0) {
                break;
            }
        }
    }
}

// What piles up goes into the well, three of a kind at a time, as long as gold is plenty.
void Transmute() {
    constexpr int32_t Pile = 60, Rich = 10; // times the price
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        const int32_t id = item->ItemID();
        // All the work happens in the condition. It stops at 60 pieces or fewer, when his gold is
        // not above ten times the price, or at the first error.
        while (!IsEquipID(id) && Items().GetItemNum(id) > Pile &&
               Account().Gold() > int64_t{Rich} * TransformManager::TransformGold() &&
               TransformManager::GetInst().MultiTransfer({id, id, id}).errorCode == TransformManager::Error::None) {
        }
    }
}

void MakeRunes() {
    for (const auto& [id, row] : HolderManager::m_FuwenHolder.GetDict()) {
        FuwenManager::GetInst().ActiveFuwen(id);
    }
}

void WalkTheRoad() {
    for (const auto& [id, row] : HolderManager::m_GodRoadHolder.GetDict()) {
        GodRoadManager::GetInst().LearnNewRoad(id);
    }
}

void FeedRelic() {
    ReliceManager& relic = ReliceManager::GetInst();
    for (const EnumGemHoleType hole : {GemHoleType_red, GemHoleType_green, GemHoleType_yellow}) {
        const int32_t gem = relic.GetGem(hole);
        // The order matters: a gem is paid only after the hole is known not to be full, and it is
        // fed only once it is paid. A hole without a gem gives 0 and is passed over.
        while (gem != 0 && !relic.IsFull(hole) && Items().PayItem(gem, 1)) {
            relic.RequestUpRelice(hole, {{static_cast<uint32_t>(gem), 1}});
        }
    }
}

void RaiseAlbum() {
    for (const auto& [id, row] : HolderManager::m_CollectHolder.GetDict()) {
        // One entry can rise several times in a visit; any answer other than Done ends it.
        while (CollectManager::GetInst().QualityUp(id) == CollectManager::Raising::Done) {
        }
    }
}

void TurnCards() {
    const auto cards = Account().TarotData();
    for (const auto& card : cards) {
        if (card->IsOpen() != 1) {
            TarotManager::GetInst().TurnCard(card->TarotID());
        }
    }
}

} // namespace

// Rewards come first, so that UseItems and WearBest already find what they brought. Wearing has to
// come before selling, or a better piece could go with the unworn ones.
void Collect() {
    ClaimErrands();
    ClaimAchievements();
    SignIn();
    Spin();
    UseItems();
    WearBest();
    SellUnworn();
    SellFullStacks();
}

// The order decides who gets the gold first, since most shares are taken from what is left:
// companions and gear come before the smith, and the smith before lessons. UseItems follows the
// shops so that the draughts bought there are used, and WorkAtTheSmith follows them to work on the
// gear he now wears. Jewels are merged after the errands, which may need one from the bag.
void Grow() {
    SpendSkillPoints();
    HireCompanion();
    BuyGear();
    BuyTreasures();
    UseItems();
    SellUnworn();
    WorkAtTheSmith();
    BuyProtection(Account().Gold() * 2 / 3);
    LearnSkills();
    RunErrandsToTheSmith();
    MergeJewels();
    Transmute();
    MakeRunes();
    WalkTheRoad();
    FeedRelic();
    RaiseAlbum();
    TurnCards();
    WeaponManager::GetInst().WeaponEvolve();
    Player().UpdateAvatarCard();
}

} // namespace game::Chores
