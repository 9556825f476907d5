// A payment whose answer got lost is found again: each order stays in the player's preferences until its end is known,
// and each login asks for those that are left.
#pragma once

#include "game/platform/BaseSDK.hpp"

#include <vector>

namespace game {

class HuaweiSDK final : public BaseSDK {
public:
    using BaseSDK::BaseSDK;

    void RecordRequestID(const std::string& order) override; // "A1~1001": the channel's number and the shop's row
    void LoginSuccess(const std::string&) override;
    void PayResult(const std::string& result) override; // also "0" when not paid, "2" when an order was after all

private:
    void CheckOrder();

    std::string m_newOrder;              // of the last purchase
    std::vector<std::string> m_leftOpen; // the host was asked for the first one
};

} // namespace game
