// The wishing well in the town: three things from the bag become one, for gold.
#pragma once

#include "game/screens/forge/ForgeBags.hpp"
#include "game/screens/forge/TransformSlots.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class TransformMediator : public ResourceMediator, public SingletonObject<TransformMediator> {
public:
    TransformMediator() : ResourceMediator("panel_ui_transform", true, true) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void SetGold(int32_t goldNum) override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    using Item = engine::Ref<ItemData>;
    static constexpr int Result = 3; // the slot in the middle; those before it take the materials

    // --- what lies in the slots ---

    void OnBagTap(const Item& item);
    bool SetSelectItem(const Item& item);     // false: there is no room for it, or no more of it
    void SetItem(int slot, const Item& item); // or nothing
    void CheckMaterial();

    // --- the wish ---

    struct TransformAward {
        int32_t itemID;
        uint8_t quality;
        int32_t num;
    };
    using Awards = std::vector<TransformAward>;
    void OnClickHecheng();
    void Wish();
    static void AddTransformAward(Awards& awards, const Item& item);
    void SuccessEffectOver(const Item& newItem, const Awards& awards);

    TransformSlots m_slots;

    BaseBag m_transformBagPanel{this, ForgeBags::ForTransmutation, [this](const Item& item) {
                                    if (item) {
                                        OnBagTap(item);
                                    }
                                }};
    Bound<CUITexture> tex_jewel[Result + 1]{
        {this, "(Texture)jewel1"}, {this, "(Texture)jewel2"}, {this, "(Texture)jewel3"}, {this, "(Texture)jewel4"}};
    Bound<CSprite> spr_quality[Result + 1]{
        {this, "(Sprite)quality1"}, {this, "(Sprite)quality2"}, {this, "(Sprite)quality3"}, {this, "(Sprite)quality4"}};
    // Where light shines; those of the materials are turned towards the middle.
    Bound<CSprite> spr_center[Result + 1]{
        {this, "(Sprite)center1"}, {this, "(Sprite)center2"}, {this, "(Sprite)center3"}, {this, "(Sprite)center4"}};
    Bound<CButton> btn_explain{this, "(Button)explain"};
    Bound<CButton> btn_hecheng{this, "(Button)hecheng"};
    Bound<CLabel> lab_price{this, "(Label)price"};
    Bound<CCheckbox> checkbox_multi{this, "(Toggle)multi"};
};

} // namespace game
