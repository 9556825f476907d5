// The trainer: three passive skills for gold, and other ones for gold or every ten minutes.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/screens/shops/GoldShop.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

// A skill at the level that the hero would have then. The card is empty once it is learned.
class SkillShopComponent : public engine::Referable, public WidgetHolder {
public:
    SkillShopComponent(CPanel& panel, int32_t pos); // of the offer
    void CheckPrice(int32_t currGold);              // red while it is too high

private:
    void SetSkillInfo(const engine::Ref<SkillData>& data);
    void OnClickBuy(); // whoever would gain nothing by it is asked first
    void Buy();

    engine::Ref<SkillData> m_skillData;
    Bound<CLabel> lab_skillName{this, "(Label)name"};
    Bound<CLabel> lab_level{this, "(Label)level"};
    Bound<CLabel> lab_price{this, "(Label)price"};
    Bound<CButton> btn_buy{this, "(Button)buy"};
    Bound<CButton> btn_item{this, "(Button)skillitem"};
    Bound<CUITexture> tex_skill{this, "(Texture)icon"};
    Bound<CSprite> spr_card_frame{this, "(Sprite)cardframe"};
};

class SkillShopMediator : public GoldShop<SkillShopComponent>, public SingletonObject<SkillShopMediator> {
public:
    SkillShopMediator();

private:
    int32_t RefreshPrice() const override;
    void BuyRefresh(int32_t price) override;
    std::string TimeText() const override;
};

} // namespace game
