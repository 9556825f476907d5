// What the stranger and the supporters' shop sell, for diamonds.
#pragma once

#include "game/screens/shops/BaseShopComponent.hpp"

#include <functional>

namespace game {

class BaseMediator;
class ShopOffer;

// A shop, as its wares see it.
struct DiamondShelf {
    BaseMediator* shop;
    std::function<const ShopOffer*(int32_t pos)> find;    // nullptr for an empty place
    std::function<int32_t(const ShopOffer& offer)> price; // diamonds
    std::function<int32_t(const ShopOffer& offer)> count; // of what is not equipment
    std::function<void(int32_t pos)> take;                // off the shelf
};

class DiamondWare : public BaseShopComponent {
public:
    DiamondWare(CPanel& panel, const DiamondShelf& shelf, int32_t pos);
    void CheckPrice(int32_t diamonds);

private:
    bool HasRoom() const override;
    void OnClickBuy() override;
    const ShopOffer* Find() const { return Offer() ? m_shelf.find(m_pos) : nullptr; }

    const DiamondShelf& m_shelf;
    const int32_t m_pos;
};

} // namespace game
