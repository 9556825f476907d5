/*
 * Fills the cards of the recharge screen and carries out what a tap on them buys. Both kinds share
 * ArticleCard, which keeps the table row and wires the button: a money card hands its article's
 * key to the SDK, while a diamond card runs its own purchase. That purchase goes in a fixed order:
 * MayHave, then a possible question from Doubt, then Buy, which checks the diamonds, hands over
 * the goods and only then takes the price. Each shop type needs its branch in HandOver, or the
 * purchase yields nothing and costs nothing.
 */
#include "game/screens/offers/RechargeCards.hpp"

#include "engine/base/Random.hpp"
#include "engine/ui/Touch.hpp"
#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/MoneyPrice.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/offers/RechargeMediator.hpp"
#include "game/screens/shared/Doubts.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace Random = engine::Random;

namespace {

int32_t First(const IntList& list) {
    return list.empty() ? 0 : list.front();
}

// --- what diamonds buy ---

// Two or three pieces, shown one after the other.
void GiveEquipment() {
    // Between leaves out its upper bound, so 2 and 4 give two or three pieces.
    constexpr int32_t Luck = 1000;
    constexpr float Apart = 0.5f; // seconds
    const int32_t pieces = Random::Between(2, 4);
    for (int32_t i = 0; i < pieces; ++i) {
        const auto equip = ItemManager::GetInst().CreateEquipExtra(Hero().Level(), Luck, 0, eDropBattleType::Shop);
        if (!equip) {
            // A piece that was not created is left out, and the later ones keep their own moments.
            continue;
        }
        ItemManager::GetInst().AddEquip(equip);
        // The pieces are in the bag at once and only their notices wait: 0, 0.5 and 1 second for
        // three. The callback holds copies of the ID and quality, so it does not depend on the
        // piece still being there.
        BrioCallBackManager::GetInst().AddCallBack(static_cast<float>(i) * Apart,
                                                   [id = equip->ItemID(), quality = equip->Quality()] {
                                                       HUDAwardMediator::GetInst().ShowAward(id, quality, 1);
                                                   });
    }
}

constexpr int32_t LeastGold = 2000; // for each level

void GiveGold() {
    // Of 100 equally likely rolls, 0 to 2 pay five times, 3 to 10 twice and the other 89 once.
    const int32_t luck = Random::Below(100);
    const int32_t factor = luck < 3 ? 5 : luck <= 10 ? 2 : 1;
    // The level comes first as 64 bits, so the whole product is worked out in that width. At level
    // 10, a draw of 3000 with factor 5 pays 150000.
    Player().AddGold(int64_t{Hero().Level()} * Random::Between(LeastGold, 2 * LeastGold) * factor, true);
}

bool GiveItem(int32_t itemID, int32_t count) {
    // When nothing was added there is no notice, and the false result keeps Buy from taking the
    // price.
    const auto item = ItemManager::GetInst().AddItem(itemID, count);
    if (item) {
        HUDAwardMediator::GetInst().ShowAward(itemID, item->Quality(), count);
    }
    return item != nullptr;
}

} // namespace

// The card keeps a reference to the article, not a copy, so the table row must outlive it.
ArticleCard::ArticleCard(CPanel& panel, const ShopContent& article, Handler<> buy)
    : WidgetHolder(panel), m_article(article) {
    UITool::LoadIconTexture(*tex_background, "floor_card_background", eResType::Public);
    btn_buy->SetClickDelegate(std::move(buy));
}

// --- for money ---

RechargeComponent::RechargeComponent(CPanel& panel, const ShopContent& article)
    : ArticleCard(panel, article, [id = article.Key] { SDKManager::GetInst().Pay(id); }) {
    // The amount shown is the first number of the first goods entry, or 0 when the row has none.
    const int32_t diamonds = article.GetItem.empty() ? 0 : First(article.GetItem.front().list);
    UITool::LoadIconTexture(*tex_icon, article.Icon, eResType::ItemOrEquip);
    lab_name->SetText(engine::Concat("[fff095]", Common::GetText(Texts::YouGet), "[-] [11ff11]", diamonds, "[-]"));
    lab_price->SetText(MoneyPrice(article));

    const IntList& extra = article.ExtraItem;
    // The extra is a pair of item ID and count. A shorter list or an ID that the item table lacks
    // leaves the label blank.
    const ItemContent* const item = extra.size() > 1 ? HolderManager::m_ItemHolder.GetStaticInfo(extra[0]) : nullptr;
    lab_extraItem->SetText(item ? engine::Concat("[ffc100]", Common::GetText(Texts::AndOnTop), "[-] ",
                                                 UITool::GetColorString(Common::GetText(item->Name),
                                                                        Common::GetQualityColor(item->Quality)),
                                                 " X ", extra[1])
                                : "");
}

// --- for diamonds ---

DiamondShopComponent::DiamondShopComponent(CPanel& panel, const ShopContent& article)
    : ArticleCard(panel, article, [this] { OnClickBuy(); }) {
    const bool isSkill = article.ShopType == eDiamondShopType::Skill;
    lab_name->SetText(Common::GetText(article.Name));
    CheckPrice(Account().Diamond());
    // The number is the least that GiveGold can pay: 60000 at level 30. Change the two together.
    lab_describe->SetText(Common::GetTextS(article.Describe, LeastGold * Hero().Level())); // only gold's tells that
    spr_skillbg->SetActive(isSkill);
    if (isSkill) {
        UITool::LoadShieldIcon(*tex_icon, article.Icon, eResType::Skill, eShieldHeadIconType::Round);
    } else {
        UITool::LoadIconTexture(*tex_icon, article.Icon, eResType::ItemOrEquip);
    }
}

void DiamondShopComponent::CheckPrice(int32_t diamonds) {
    // A price that uses up the last diamond is not red: with 100 diamonds, 100 stays plain and 101
    // turns red. This changes only the text, and Buy checks the balance again.
    const int32_t price = First(m_article.Price);
    lab_price->SetText(diamonds < price ? InRed(price) : engine::ToText(price));
}

void DiamondShopComponent::OnClickBuy() {
    if (engine::Touch::Again() || !MayHave()) { // who taps twice wants one
        return;
    }
    // The answer may come after the tabs have cleared this card, so the callback holds a Ref and
    // tests it before buying.
    BuyUnlessInDoubt(Doubt(), [self = engine::Ref(this)] {
        if (self) {
            self->Buy();
        }
    });
}

// Equipment and gold raise no question; their empty text lets the purchase go on.
std::string DiamondShopComponent::Doubt() const {
    switch (m_article.ShopType) {
    case eDiamondShopType::Item:
        return DoubtOfItem(Goods(0));
    case eDiamondShopType::Skill:
        return DoubtOfSkill(Goods(0));
    default:
        return {};
    }
}

bool DiamondShopComponent::MayHave() const {
    switch (m_article.ShopType) {
    case eDiamondShopType::Equip:
        return ItemManager::GetInst().HasRoom(0);
    case eDiamondShopType::Item:
        return ItemManager::GetInst().HasRoom(Goods(0));
    case eDiamondShopType::Skill: {
        // A battle rules out learning before the skill manager is asked. Zero means no objection;
        // any other reason goes to Refuse, whose result becomes the answer.
        const int32_t reason = GetCurrentState() == eGameState::Battle ? Texts::NoLearningInBattle
                                                                       : SkillManager::GetInst().WhyNotLearn(Goods(0));
        return reason == 0 || Refuse(reason);
    }
    default:
        return true;
    }
}

void DiamondShopComponent::Buy() {
    const int32_t price = First(m_article.Price);
    // The price goes in as a negative change of the balance. The order matters: HandOver runs only
    // when the diamonds suffice, and they are taken only when it reports success, so a skill that
    // was not learned costs nothing.
    if (Player().CheckDiamond(-price, &RechargeMediator::GetInst(), true) && HandOver()) {
        Player().AddDiamond(-price, true);
    }
}

bool DiamondShopComponent::HandOver() const {
    switch (m_article.ShopType) {
    case eDiamondShopType::Equip:
        GiveEquipment();
        return true;
    case eDiamondShopType::Skill:
        return SkillManager::GetInst().LearnSkill(Goods(0));
    case eDiamondShopType::Gold:
        GiveGold();
        return true;
    case eDiamondShopType::Item:
        return GiveItem(Goods(0), Goods(1));
    default:
        return false;
    }
}

// Reads the first goods entry by position, with 0 for whatever is absent. For an item, a list of
// {501, 3} means three pieces of 501, and place 2 would give 0.
int32_t DiamondShopComponent::Goods(size_t place) const {
    const IntList goods = m_article.GetItem.empty() ? IntList() : m_article.GetItem.front().list;
    return place < goods.size() ? goods[place] : 0;
}

} // namespace game
