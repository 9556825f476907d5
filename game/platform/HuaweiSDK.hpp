// A payment whose answer got lost is found again: the order stays in the player's preferences until its end is known,
// and each login asks for it.
#pragma once

#include "game/platform/BaseSDK.hpp"

namespace game {

class HuaweiSDK final : public BaseSDK {
public:
    using BaseSDK::BaseSDK;

    void RecordRequestID(const std::string& order) override; // "A1~1001": the channel's number and the shop's row
    void LoginSuccess(const std::string&) override;
    void PayResult(const std::string& result) override; // also "0" when not paid, "2" when an order was after all

private:
    void GrantCheckedOrder();

    int32_t m_checkedShopID = 0; // of the order that the host was asked for
};

} // namespace game
