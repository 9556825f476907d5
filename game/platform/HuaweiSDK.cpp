#include "game/platform/HuaweiSDK.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/store/Store.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/player/AvatarDataManager.hpp"
#include "game/platform/ExternalInterface.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

namespace Store = engine::Store;

namespace {
constexpr auto OrderAddress = "HuaweiRequestID";
} // namespace

void HuaweiSDK::RecordRequestID(const std::string& order) {
    Store::SetText(OrderAddress, order);
}

void HuaweiSDK::LoginSuccess(const std::string&) {
    const std::string order = Store::GetText(OrderAddress);
    if (order.empty()) {
        return;
    }
    const auto parts = engine::Split(order, '~');
    const auto shopID = parts.size() < 2 ? std::nullopt : engine::ParseInt32(parts[1]);
    if (!shopID) {
        MyLog::LogWarning("HuaweiSDK: the order that was left open names no article; it is left as it is");
        return;
    }
    m_checkedShopID = *shopID;
    ExternalInterface::callJavaMethod("CheckOrder", std::string(parts[0]));
}

void HuaweiSDK::PayResult(const std::string& result) {
    if (result == "1" && IsSold(m_nShopID)) {
        BaseSDK::PayResult(result);
        Store::Delete(OrderAddress);
    } else if (result == "2") {
        GrantCheckedOrder();
    } else if (result == "0") {
        Store::Delete(OrderAddress);
    }
}

// Once only. The save keeps goods that need a hero until one is there.
void HuaweiSDK::GrantCheckedOrder() {
    const int32_t shopID = std::exchange(m_checkedShopID, 0);
    const ShopContent* const article = HolderManager::m_ShopHolder.GetStaticInfo(shopID);
    if (!article) {
        return;
    }
    switch (article->ShopType) {
    case eDiamondShopType::Diamond:
    case eDiamondShopType::Gift:
    case eDiamondShopType::HeroGift:
    case eDiamondShopType::MercenaryEmploy:
    case eDiamondShopType::SpecialHeroGift:
        AvatarDataManager::GetInst().PayCallBack(shopID);
        ReportPayment(shopID);
        Store::Delete(OrderAddress);
        break;
    default:
        break; // not sold for money: the order stays
    }
}

} // namespace game
