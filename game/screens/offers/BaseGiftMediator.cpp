/*
 * Gives the offer screens their common look and leaves the purchase itself to OnClickPay of the
 * derived class. UpdatePanel sets the defaults, which are the blur, the pictures, the word on the
 * button and the glow, so a derived screen calls it first and then overwrites what differs.
 * ShowArticle fills the texts for those offers that stand for one article of the shop.
 */
#include "game/screens/offers/BaseGiftMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/features/shops/MoneyPrice.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"

namespace game {

namespace {
constexpr const char* Title = "floor_firstgift";
constexpr const char* Backdrop = "icon_copy_nvshen";
} // namespace

void BaseGiftMediator::AddEvent() {
    btn_pay->SetClickDelegate([this] { OnClickPay(); });
}

void BaseGiftMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    OpenEffect();
    UITool::LoadIconTexture(*tex_title, Title, eResType::Public);
    // This texture is bound as optional, so a panel may do without it.
    if (tex_avatar) {
        UITool::LoadIconTexture(*tex_avatar, Backdrop, eResType::Public);
    }
    btn_pay->SetText(Common::GetText(Texts::Buy));
    SetGlow(true);
}

void BaseGiftMediator::OpenEffect() {
    BlurBehind(eUICameraType::PerspectiveOne);
}

void BaseGiftMediator::Release() {
    BaseMediator::Release();
    tex_title->ResetTexture();
    tex_avatar->ResetTexture();
    // Released under the same names and type that UpdatePanel loads with; the two places have to
    // change together.
    UITool::ReleaseTexture(Title, eResType::Public);
    UITool::ReleaseTexture(Backdrop, eResType::Public);
}

const ShopContent* BaseGiftMediator::ShowArticle(int32_t shopID, int32_t title1, int32_t title2, int32_t title3) {
    const ShopContent* const article = HolderManager::m_ShopHolder.GetStaticInfo(shopID);
    // Without an article the labels keep what they had, and the caller learns of it by the
    // nullptr.
    if (article) {
        lab_title1->SetText(Common::GetText(title1));
        lab_title2->SetText(Common::GetText(title2));
        lab_title3->SetText(Common::GetTextS(title3, MoneyPrice(*article)));
    }
    return article;
}

void BaseGiftMediator::SetGlow(bool glows) {
    constexpr uint32_t Glow = 10001201;
    constexpr float Width = 150, Height = 90; // of the button that it was made for
    // The old effect goes first, so repeated calls do not pile up glows, and SetGlow(false) needs
    // nothing more.
    btn_pay->ReleaceParticle(eObjectDestroyType::Memory);
    if (!glows) {
        return;
    }
    btn_pay->CreateParticle(Glow, [this](CUIEffectLoading& glow) {
        if (const engine::Sprite* const face = btn_pay->MySprite()) {
            glow.SetDepth(btn_pay->Depth() - 1);
            // Stretches the effect to the button's face: one of 300 by 90 gets a scale of 2 across
            // and 1 down.
            glow.EffectObj()->GetTransform().SetLocalScale(
                {static_cast<float>(face->Width()) / Width, static_cast<float>(face->Height()) / Height, 1});
        }
    });
}

} // namespace game
