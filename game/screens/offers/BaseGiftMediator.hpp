// An offer over a blurred backdrop: what it is, what it costs, and a button that is worth a touch.
//
// What is bought is handed over by the player hub as soon as the channel says that it is paid. The offers only show it.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

struct ShopContent;

class BaseGiftMediator : public BaseMediator {
public:
    void AddEvent() override;
    void UpdatePanel() override;
    void OpenEffect() override;
    void Release() override;

protected:
    using BaseMediator::BaseMediator;
    virtual void OnClickPay() = 0;

    // The article with its three texts, of which the last one tells the price. Nothing is shown for one that no shop
    // has.
    const ShopContent* ShowArticle(int32_t shopID, int32_t title1, int32_t title2, int32_t title3);
    void SetGlow(bool glows); // the pay button

    Bound<CButton> btn_pay{this, "(Button)pay"};
    Bound<CUITexture> tex_title{this, "(Texture)gifttitle"};
    Bound<CUITexture> tex_avatar{this, "(Texture)bg", false};
    Bound<CLabel> lab_title1{this, "(Label)title1"};
    Bound<CLabel> lab_title2{this, "(Label)title2"};
    Bound<CLabel> lab_title3{this, "(Label)title3"};
};

} // namespace game
