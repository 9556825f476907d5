/*
 * Keeps a saved list of purchases whose end is not known yet and settles them from the host's
 * answers. A new order joins the list before its result comes, and a final answer takes it out.
 * After login the saved orders are copied to m_leftOpen and asked for singly: CheckOrder sends the
 * first one, PayResult takes the answer as meant for it and then asks for the next.
 */
#include "game/platform/HuaweiSDK.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/store/Store.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/player/Player.hpp"
#include "game/platform/ExternalInterface.hpp"
#include "game/save/GameDataManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

namespace {

constexpr auto OrderAddress = "HuaweiRequestID";

// Removes each entry equal to the order. The key itself is deleted once the list is empty.
void Close(const std::string& order) {
    std::vector<std::string> orders = GameDataManager::GetList(OrderAddress);
    std::erase(orders, order);
    GameDataManager::SaveList(OrderAddress, orders);
    if (orders.empty()) {
        engine::Store::Delete(OrderAddress);
    }
}

// "A1~1001" gives 1001; "A1" has no second part and gives nothing.
std::optional<int32_t> ArticleOf(const std::string& order) {
    const auto parts = engine::Split(order, '~');
    return parts.size() < 2 ? std::nullopt : engine::ParseInt32(parts[1]);
}

// A shop row that does not exist counts as type 0. PayResult asks this before it hands over the
// goods of an order found again.
bool IsSoldForMoney(int32_t shopID) {
    const ShopContent* const article = HolderManager::m_ShopHolder.GetStaticInfo(shopID);
    switch (article ? article->ShopType : 0) {
    case eDiamondShopType::Diamond:
    case eDiamondShopType::Gift:
    case eDiamondShopType::HeroGift:
    case eDiamondShopType::MercenaryEmploy:
    case eDiamondShopType::SpecialHeroGift:
        return true;
    default:
        return false;
    }
}

} // namespace

void HuaweiSDK::RecordRequestID(const std::string& order) {
    std::vector<std::string> orders = GameDataManager::GetList(OrderAddress);
    orders.push_back(order);
    GameDataManager::SaveList(OrderAddress, orders);
    m_newOrder = order;
}

void HuaweiSDK::LoginSuccess(const std::string&) {
    m_leftOpen = GameDataManager::GetList(OrderAddress);
    CheckOrder();
}

// One after the other: answers do not say which order they mean.
void HuaweiSDK::CheckOrder() {
    // Only the copy in memory loses these orders, the saved list keeps them. What remains has at
    // least two parts, so PayResult finds an article number in each.
    const auto unreadable = std::erase_if(m_leftOpen, [](const std::string& order) { return !ArticleOf(order); });
    if (unreadable > 0) {
        MyLog::LogWarning("HuaweiSDK: an order that was left open names no article; it is left as it is");
    }
    if (!m_leftOpen.empty()) {
        ExternalInterface::callJavaMethod("CheckOrder", std::string(engine::Split(m_leftOpen.front(), '~')[0]));
    }
}

void HuaweiSDK::PayResult(const std::string& result) {
    if (result == "1" && IsSold(m_nShopID)) {
        BaseSDK::PayResult(result);
        // Closed only after the base class has dealt with the payment; until then the order is
        // still in the saved list.
        Close(m_newOrder);
    } else if (result == "0" && m_leftOpen.empty()) {
        Close(m_newOrder);
    } else if ((result == "0" || result == "2") && !m_leftOpen.empty()) {
        // Copied, since the erase below destroys the element.
        const std::string order = m_leftOpen.front();
        m_leftOpen.erase(m_leftOpen.begin());
        const int32_t shopID = ArticleOf(order).value_or(0);
        const bool isFound = result == "2" && IsSoldForMoney(shopID);
        if (isFound) { // the save keeps goods that need a hero until one is there
            Player().PayCallBack(shopID);
            ReportPayment(shopID);
        }
        // A "2" for an article that is not sold for money hands over nothing, and the order is
        // asked for again at the next login.
        if (isFound || result == "0") { // else the order stays
            Close(order);
        }
        CheckOrder();
    }
}

} // namespace game
