// The automatic player's round through the town: nothing that a person of the town would not do for him.
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/dev/Chores.hpp"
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
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillTables.hpp"

namespace game::Chores {

namespace {

ItemManager& Items() {
    return ItemManager::GetInst();
}

bool MaySpend(int64_t price, int percent) {
    return price > 0 && price * 100 <= int64_t{Account().Gold()} * percent;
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
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        const ItemContent* const row =
            IsItemID(item->ItemID()) ? HolderManager::m_ItemHolder.GetStaticInfo(item->ItemID()) : nullptr;
        if (!row || std::ranges::find(Kept, row->ScriptID) != std::end(Kept)) {
            continue;
        }
        for (int32_t left = item->Num(); left > 0 && Items().UseItem(item, 1); --left) {
        }
    }
}

// There is no room for more of these.
void SellFullStacks() {
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        const ItemContent* const row =
            IsItemID(item->ItemID()) ? HolderManager::m_ItemHolder.GetStaticInfo(item->ItemID()) : nullptr;
        if (row && row->MaxPileNum > 1 && item->Num() >= row->MaxPileNum) {
            Player().AddGold(Items().SellItem(item, true), false);
        }
    }
}

void Spin() {
    LotteryManager& wheel = LotteryManager::GetInst();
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

void BuyGear() {
    const ItemManager::Items offers = Hero().ShopData();
    for (const auto& offer : offers) {
        const EquipContent* const row =
            IsEquipID(offer->ItemID()) ? HolderManager::m_EquipHolder.GetStaticInfo(offer->ItemID()) : nullptr;
        if (!row || row->UseLevel > Hero().Level() || Items().IsBagFull(0) || !MaySpend(Items().BuyPrice(offer), 50)) {
            continue;
        }
        constexpr int32_t Places[][2] = {
            {eEquipType::Head, eEquipPos::Head},       {eEquipType::Foot, eEquipPos::Foot},
            {eEquipType::Ring, eEquipPos::Ring2},      {eEquipType::Necklace, eEquipPos::Necklace},
            {eEquipType::Hallows, eEquipPos::Hallows},
        };
        const auto place = std::ranges::find_if(Places, [&](const auto& each) { return each[0] == row->EquipType; });
        const auto worn = place == std::end(Places) ? ItemManager::Item() : Items().GetEquip((*place)[1]);
        if (!worn || worn->Quality() < offer->Quality()) {
            Player().AddGold(-int64_t{Items().BuyPrice(offer)}, false);
            Items().BuyItem(offer->Pos());
            Items().AddItem(offer);
        }
    }
}

void LearnSkills() {
    const auto offers = Hero().SkillShopData();
    for (const auto& offer : offers) {
        const int32_t price = SkillManager::GetLearnPrice(*offer);
        if (MaySpend(price, 30) && SkillManager::GetInst().LearnSkillFromShop(offer->Pos())) {
            Player().AddGold(-int64_t{price}, false);
        }
    }
}

int32_t Worth(const MercenaryManager::Mercenary& one) {
    const MercenaryContent* const row =
        one ? HolderManager::m_MercenaryHolder.GetStaticInfo(one->MercenaryID()) : nullptr;
    return row ? row->Quality : 0;
}

void HireCompanion() {
    MercenaryManager& mercenaries = MercenaryManager::GetInst();
    const auto offers = Hero().MercenaryShopData();
    for (const auto& offer : offers) {
        const auto mine = mercenaries.GetCurrFightMercenary();
        if (Worth(offer) <= Worth(mine) || !MaySpend(mercenaries.GetEmployPrice(offer), 60)) {
            continue;
        }
        if (mine && Hero().MyMercenaryData().size() >= DEFINE::MAX_MERCENARY_NUM) {
            mercenaries.FireMercenary(mine);
        }
        if (mercenaries.EmployMercenary(offer, true)) {
            Hero().MercenaryFightPos = offer->Pos();
        }
    }
    const auto hired = Hero().MyMercenaryData(); // letters bring some as well
    for (const auto& one : hired) {
        if (Worth(one) > Worth(mercenaries.GetCurrFightMercenary())) {
            Hero().MercenaryFightPos = one->Pos();
        }
    }
    if (const auto mine = mercenaries.GetCurrFightMercenary()) {
        mercenaries.EvolveMercenary(mine);
    }
}

// The first jewel of the bag that fits.
bool SetJewel(const ItemManager::Item& piece) {
    const ItemManager::Items bag = Hero().ItemData();
    const auto isJewel = [](const auto& item) { return HolderManager::m_JewelHolder.Contains(item->ItemID()); };
    const auto jewel = std::ranges::find_if(bag, isJewel);
    return jewel != bag.end() && Items().InlayJewel(piece, *jewel);
}

void WorkAtTheSmith() {
    const ItemManager::Items worn = Hero().EquipData();
    for (const auto& piece : worn) {
        if (piece->Quality() < eItemQuality::Purple) {
            continue; // it will not be worn for long
        }
        if (MaySpend(Items().GetHolePrice(piece), 50)) {
            Items().MakeHole(piece);
        }
        if (MaySpend(Items().GetInlayPrice(piece), 50)) {
            SetJewel(piece);
        }
        if (MaySpend(Items().GetFumoPrice(), 30)) {
            Items().FumoEquip(piece);
        }
    }
}

// `work` is done again and again, first on the piece where it costs least, until the errand is run.
void RunErrand(const MissionData& errand, auto&& price, auto&& work) {
    ItemManager::Items worn = Hero().EquipData();
    std::ranges::stable_sort(worn, {}, price);
    for (const auto& piece : worn) {
        while (!MissionManager::GetInst().IsDone(errand) && MaySpend(price(piece), 30) && work(piece)) {
        }
    }
}

bool ChangeJewel(const ItemManager::Item& piece) {
    Items().MakeHole(piece);
    Items().RemoveJewel(piece);
    return SetJewel(piece);
}

bool Reforge(const ItemManager::Item& piece) {
    const int32_t attributes = piece->ItemAttrCount();
    return attributes > 0 && Items().ChongzhuItem(piece, piece->GetItemAttr(attributes - 1));
}

void RunErrandsToTheSmith() {
    const auto all = Account().MissionList();
    for (const auto& errand : all) {
        const MissionContent* const row = HolderManager::m_MissionHolder.GetStaticInfo(errand->MissionID());
        if (row && row->CompleteCondition == eMissionType::JinglianEquip) {
            RunErrand(
                *errand, [](const auto& piece) { return Items().GetInlayPrice(piece); }, ChangeJewel);
        } else if (row && row->CompleteCondition == eMissionType::XilianEquip) {
            RunErrand(
                *errand, [](const auto& piece) { return Items().GetChongzhuPrice(piece); }, Reforge);
        }
    }
}

// Three of a kind become the next better jewel.
void MergeJewels() {
    constexpr int32_t AtOnce = 3;
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        const bool isJewel = HolderManager::m_JewelHolder.Contains(item->ItemID());
        while (isJewel && item->Num() > AtOnce && MaySpend(int64_t{AtOnce} * Items().GetHechengPrice(item), 30)) {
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
        while (gem != 0 && !relic.IsFull(hole) && Items().PayItem(gem, 1)) {
            relic.RequestUpRelice(hole, {{static_cast<uint32_t>(gem), 1}});
        }
    }
}

void RaiseAlbum() {
    for (const auto& [id, row] : HolderManager::m_CollectHolder.GetDict()) {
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

void Grow() {
    SpendSkillPoints();
    HireCompanion();
    BuyGear();
    WearBest();
    SellUnworn();
    LearnSkills();
    WorkAtTheSmith();
    RunErrandsToTheSmith();
    MergeJewels();
    Transmute();
    MakeRunes();
    WalkTheRoad();
    FeedRelic();
    RaiseAlbum();
    TurnCards();
    WeaponManager::GetInst().WeaponEvolve();
    BuyProtection(Account().Gold() / 2);
    Player().UpdateAvatarCard();
}

} // namespace game::Chores
