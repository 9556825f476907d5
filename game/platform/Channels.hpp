// The channels that the game is sold through, each with its own login and payment. A row says how they differ; what it
// cannot say stands in a class of its own (BaseSDK.hpp).
#pragma once

#include "game/core/GameState.hpp"

#include <string>

namespace game {

struct ShopContent;

struct PaymentFields { // empty where the channel does not send them
    std::string shopID;
    std::string price;
    std::string name;
};

struct Channel {
    enum class Quit {
        Ask,         // the player; then the game ends
        Host,        // which ends the game
        AskThenHost, // both, in this order
        Never,
    };

    eSDKType type;
    const char* name;
    const char* analyticsID; // empty: the channel has no analytics
    bool hasInit;            // the host hears of the start
    const char* login;       // the host's method; empty: there is none
    const char* payment;     // how the host hears of a purchase; empty: it does not
    Quit quit;               // what the back key does
    const char* video = "";  // the host's method that shows an advert

    static const Channel* Find(eSDKType type);           // nullptr for those without a host
    static const Channel* Find(const std::string& name); // in any letter case

    std::string PaymentText(const ShopContent& article) const;
    PaymentFields ReadPaymentText(const std::string& text) const; // names may hold separators
};

} // namespace game
