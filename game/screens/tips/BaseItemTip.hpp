// A card that tells what an item or a piece of equipment is. Screens use ItemTipMediator.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/screens/tips/AttrTexts.hpp"
#include "game/ui/lists/CDynamicComponent.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

struct EquipContent;
struct ItemContent;

class BaseItemTip : public BaseMediator {
public:
    using Item = engine::Ref<ItemData>;

    void AddEvent() override;
    void Release() override;

protected:
    // Of cards side by side: 0 lies at the pointer, the others so many cards to its right.
    struct Place {
        int posIndex = 0;
        int first = 0, last = 0; // of all that are shown together
    };
    explicit BaseItemTip(std::string panel);
    void SetItemDetail(const Item& item, const Place& place); // it has to be open

private:
    void PutBesidePointer(const Place& place);
    void ShowItem(const Item& item, const ItemContent& row);
    void ShowEquip(const Item& item, const EquipContent& row);

    // The head.
    void ShowHead(int32_t itemID, const std::string& name, uint8_t quality);
    void ShowLevel(int32_t needed);
    void ShowPrice(int32_t gold); // 0: nothing is paid for it

    // What stands below it, one under the other.
    void AddLine(const AttrTexts::Line& line);
    void AddMapLines(const ItemData& map, const ItemContent& row);
    void AddText(CLabel& label, const std::string& text);
    void AddSpecials(const ItemData& equip, const EquipContent& row);
    void AddShardSkill(int32_t extraSkill);
    void AddSuits(const Item& equip);
    float m_height = 0; // so far down the card is filled

    Bound<CSprite> spr_tipsBg{this, "(Sprite)tipsbg"};
    Bound<CSprite> itemquality{this, "(Sprite)itemqualityfloor2"};
    Bound<CUITexture> itemTexture{this, "(Texture)itemicon2"};
    Bound<CUITexture> itemqualitybg{this, "(Texture)itemqualitybg2"};
    Bound<CSprite> spr_question{this, "(Sprite)question", false}; // equipment whose attributes are still to be found
    Bound<CUITexture> tex_jewel{this, "(Texture)jewel"};
    Bound<CSprite> spr_hole{this, "(Sprite)hole"};
    Bound<CLabel> lab_itemName{this, "(Label)name"};
    Bound<CLabel> lab_level{this, "(Label)level"};
    Bound<CSprite> spr_goldIcon{this, "(Sprite)goldicon"};
    Bound<CLabel> lab_price_key{this, "(Label)price_key"};
    Bound<CLabel> lab_price{this, "(Label)price_value"};
    Bound<CDynamicComponent> m_dynamicComponent{this, "(DynamicComponent)itemattr"};
    Bound<CLabel> lab_itemdes{this, "(Label)itemdes"};
    Bound<CLabel> lab_ExtraSkill2{this, "(Label)extraskill2"};
    Bound<CLabel> lab_fumo{this, "(Label)isfumo"};
    Bound<CLabel> lab_extraSkill{this, "(Label)extraskill"};
    Bound<CLabel> lab_extraSkillName{this, "(Label)extraskillname"};
    Bound<CLabel> lab_extraSkillDes{this, "(Label)extraskilldes"};
    engine::Ref<engine::Object> m_extraSkillTrans; // the block of these three
    Bound<CDynamicComponent> m_suitComonent{this, "(DynamicComponent)suitcomponent"};
};

} // namespace game
