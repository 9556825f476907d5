// Handing over what was paid for.
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/AvatarDataManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace {

// 0 stands for no goods or no price. GiveHero takes an id of 0 as nothing to do.
int32_t First(const IntList& list) {
    return list.empty() ? 0 : list.front();
}

void ShowTip(int32_t textID, int32_t nameID) {
    Succeed(Common::GetTextS(textID, Common::GetText(nameID)));
}

} // namespace

void AvatarDataManager::PayCallBack(int32_t shopID) {
    const ShopContent* const article = HolderManager::m_ShopHolder.GetStaticInfo(shopID);
    // An unknown article hands over nothing, but the payment state below is still brought up to
    // date and the screens are told.
    if (article) {
        Grant(*article);
    } else {
        engine::Log::Error("AvatarDataManager: paid for ", shopID, ", which no shop has");
    }
    // Looked at after Grant, which raises TotalPay, so the purchase that reaches the threshold
    // counts at once. The state goes from 0 to 1 here; a later state is not set back.
    if (ForverData.TotalPay() >= DEFINE::TOTAL_PLAY_NUM && ForverData.TotalPayState() == 0) {
        ForverData.TotalPayState = 1;
    }
    UIManager::GetInst().Tell(News::Support);
}

// Whatever the row lacks, the rest is handed over.
void AvatarDataManager::Grant(const ShopContent& article) {
    // Logged but not refused: an empty list gives 0 below, and bonus items or further goods still
    // arrive.
    if (article.GetItem.empty() || article.Price.empty()) {
        engine::Log::Error("AvatarDataManager: paid for ", article.Key, ", whose row has no goods or no price");
    }
    const int32_t firstGoods = article.GetItem.empty() ? 0 : First(article.GetItem.front().list);
    // Multiplied in 64 bits before the conversion. A price of 30 counts as 300 diamonds.
    int32_t paid = engine::ToInt32(int64_t{10} * First(article.Price)); // in diamonds

    switch (article.ShopType) {
    case eDiamondShopType::Diamond:
        AddDiamond(firstGoods, true);
        // Bought diamonds count by their own number, not by the price. The extra items do not add
        // to it.
        paid = firstGoods;
        GiveItems(article.ExtraItem);
        break;
    case eDiamondShopType::Gift:
        for (const auto& goods : article.GetItem) {
            GiveItems(goods.list);
        }
        if (article.Key == DEFINE::GIFT_FIRST_SHOP_ID) {
            // A 1 is kept, so it outlasts this gift whichever of the two gifts is bought first: 0
            // becomes 2 here, while the other gift sets 1 in any case.
            ForverData.BuyGift = ForverData.BuyGift() == 0 ? 2 : ForverData.BuyGift();
            if (ForverData.FirstRecharge() != 1) { // else the reward still waits to be taken
                // Being no longer 0, the state also escapes the general step to 1 after the
                // switch.
                ForverData.FirstRecharge = 2;
            }
        } else if (article.Key == DEFINE::GIFT_SHOP_ID) {
            ForverData.BuyGift = 1;
        }
        break;
    case eDiamondShopType::HeroGift:
        for (const auto& goods : article.GetItem) {
            GiveHero(First(goods.list));
        }
        break;
    case eDiamondShopType::MercenaryEmploy:
        GiveMercenary(firstGoods);
        break;
    case eDiamondShopType::SpecialHeroGift:
        for (const auto& goods : article.GetItem) {
            GiveSpecial(First(goods.list));
        }
        break;
    default:
        // Leaves before the totals, so such an article does not count as paid.
        return; // nothing that is sold for money
    }
    // Reached by the kinds of articles handled above, even if their goods had to be held: the
    // payment counts now, not when they are handed over.
    ForverData.TotalPay += paid;
    if (ForverData.FirstRecharge() == 0) {
        ForverData.FirstRecharge = 1;
    }
}

// --- goods ---

// An item and how many of it.
void AvatarDataManager::GiveItems(const IntList& goods) {
    // An empty or half-filled list gives nothing, which also protects the two accesses below.
    if (goods.size() < 2) {
        return;
    }
    const int32_t itemID = goods[0];
    const int32_t count = goods[1];
    // Items go to a hero. Without one they are written down, for example as "item~5~3" for three
    // of item 5, and GiveHeldGoods tries again later.
    if (!MyAvatarData) {
        Hold(engine::Concat("item~", itemID, "~", count));
        return;
    }
    ItemManager::GetInst().AddItem(itemID, count);
    // The row serves the notice alone, for its quality; the item has been added before.
    if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        HUDAwardMediator::GetInst().ShowAward(itemID, row->Quality, count);
    }
}

void AvatarDataManager::GiveHero(int32_t playerID) {
    // A hero who is already unlocked is passed over without a message.
    if (playerID == 0 || !ForverData.IsHeroLocked(playerID)) {
        return;
    }
    ForverData.AddUnlockHero(playerID);
    if (const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(playerID)) {
        ShowTip(Texts::HeroWalksWithYou, row->NpcName);
    }
}

void AvatarDataManager::GiveMercenary(int32_t mercenaryID) {
    // Set before it is known whether there is a place, so a mercenary that has to wait counts as
    // bought too.
    if (MyAvatarData) {
        MyAvatarData->IsBuyMercenary = 1;
    }
    const MercenaryContent* const row = HolderManager::m_MercenaryHolder.GetStaticInfo(mercenaryID);
    // An id without a row is dropped rather than held, or it would be tried again for ever.
    if (!row) {
        return;
    }
    engine::Ref<MercenaryData> mercenary;
    if (MyAvatarData) {
        mercenary = MercenaryManager::GetInst().CreateMercenary(mercenaryID, 0, true);
    }
    if (!mercenary || !MercenaryManager::GetInst().EmployMercenary(mercenary, false)) { // no hero, or no free slot
        // An order that is found again at the title was the last hero's.
        const int32_t buyer = MyAvatarData ? MyAvatarData->PlayerID() : ForverData.LastChooseHero();
        // Gives "mercenary~12~3" for mercenary 12 of hero 3. If no buyer is known, the last part
        // is left out, and GiveHeldGoods lets whichever hero is there take it.
        Hold(engine::Concat("mercenary~", mercenaryID, buyer == 0 ? "" : engine::Concat("~", buyer)));
        if (mercenary) {
            // The entry in the list now stands for the mercenary, and a new one is created at the
            // next try. The data made for this one is therefore removed.
            mercenary->deleteKey();
            TellThatItWaits(*row);
        }
        return;
    }
    ShowTip(Texts::MercenaryJoined, row->Name);
}

void AvatarDataManager::GiveFriend(int32_t mercenaryID, const IntList& skills) {
    const MercenaryContent* const row = HolderManager::m_MercenaryHolder.GetStaticInfo(mercenaryID);
    // If SpecialMercenary succeeds there is nothing left to do. If not, the friend is held below,
    // also when this call came from GiveHeldGoods.
    if (!row || !MyAvatarData || MercenaryManager::GetInst().SpecialMercenary(mercenaryID, skills)) {
        return;
    }
    // The owner stands third as with bought mercenaries, so both are checked alike, and the skills
    // follow: "friend~12~3~101~102" has the skills 101 and 102.
    std::string goods = engine::Concat("friend~", mercenaryID, "~", MyAvatarData->PlayerID());
    for (const int32_t skill : skills) {
        goods += engine::Concat("~", skill);
    }
    Hold(goods);
    TellThatItWaits(*row);
}

void AvatarDataManager::TellThatItWaits(const MercenaryContent& row) const {
    Say(Common::GetTextS(Texts::MercenaryWaitsForPlace, Common::GetText(row.Name)));
}

// A hero, or an item that works at once and for ever.
void AvatarDataManager::GiveSpecial(int32_t id) {
    // The article lists both kinds by a bare id, and the id alone decides which it is.
    if (!IsItemID(id)) {
        GiveHero(id);
        return;
    }
    const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(id);
    if (row && row->ScriptID == eItemUseType::ExtraDrop) {
        // Added to the account and not to a hero, so this works without one and need not be held.
        // An argument that is no number adds 0.
        ForverData.ExtraDropRate += engine::ParseInt32(row->ScriptArg).value_or(0);
    }
}

// --- goods that have to wait for a hero or a free slot ---

void AvatarDataManager::Hold(const std::string& goods) {
    StringList held = ForverData.HeldGoods();
    // At the end, behind the entries that GiveHeldGoods has still to try in the same round.
    held.push_back(goods);
    ForverData.HeldGoods = held;
}

void AvatarDataManager::GiveHeldGoods() {
    // One by one: each is either held or handed over, whatever happens. Some are held again.
    for (size_t left = ForverData.HeldGoods().size(); left > 0; --left) {
        // The shortened list is stored before the goods are handed over, because Hold may append
        // to it meanwhile; storing it afterwards would lose that entry. The number of rounds is
        // fixed at the start, so what is held again is not tried twice: with three entries, three
        // are tried.
        StringList held = ForverData.HeldGoods();
        const std::string goods = held.front();
        held.erase(held.begin());
        ForverData.HeldGoods = held;

        const auto parts = engine::Split(goods, '~');
        const auto number = [&](size_t part) {
            // A part that is missing or no number reads as 0, so short entries need no case of
            // their own.
            return part < parts.size() ? engine::ParseInt32(parts[part]).value_or(0) : 0;
        };
        if (parts[0] == "item") {
            GiveItems({number(1), number(2)});
            continue;
        }
        const int32_t owner = number(2); // 0: bought before a hero was there
        // Goods of another hero go back unchanged. Those without an owner are tried with the
        // present hero, and if there is no place they are held again under that hero's id.
        if (owner != 0 && (!MyAvatarData || MyAvatarData->PlayerID() != owner)) {
            Hold(goods);
        } else if (parts[0] == "friend") {
            IntList skills;
            // The kind, the mercenary and the owner take parts 0 to 2.
            for (size_t i = 3; i < parts.size(); ++i) {
                skills.push_back(number(i));
            }
            GiveFriend(number(1), skills);
        } else {
            GiveMercenary(number(1));
        }
    }
}

} // namespace game
