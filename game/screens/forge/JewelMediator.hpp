// The smith's bench for jewels: one to five of a kind become one of the next quality, if all goes well. Its other tab
// lists the jewels that do something together.
#pragma once

#include "game/screens/forge/ForgeBags.hpp"
#include "game/screens/forge/JewelPeifangPanel.hpp"
#include "game/screens/shared/RemakeMaterial.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

#include <array>

namespace game {

class JewelMediator : public ResourceMediator, public SingletonObject<JewelMediator> {
public:
    JewelMediator() : ResourceMediator("panel_ui_jewel", true, true) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void SetGold(int32_t goldNum) override;
    void OnNews(const std::string& news, const engine::Args& args) override;
    void GoBack() override;

private:
    using Item = engine::Ref<ItemData>;
    static constexpr size_t Places = 5; // the result lies behind them

    // --- what lies on the bench ---

    void Clear();
    void SelectJewel(const Item& jewel);          // what was tapped in the bag; the bench may refuse it
    int32_t Refusal(const ItemData& jewel) const; // a text, or 0
    void TakeBack(size_t place);
    int32_t JewelNum() const;
    void ShowResult(int32_t itemID); // or 0

    // --- the work ---

    void CheckMaterialEnough();
    int32_t Price() const;
    void OnClickHecheng();

    Item m_selectJewel; // all that lie there are of this stack
    std::array<bool, Places> m_jewelExist{};

    BaseBag m_jewelBagPanel{this, ForgeBags::Jewels, [this](const Item& jewel) {
                                if (jewel) {
                                    SelectJewel(jewel);
                                }
                            }};
    JewelPeifangPanel m_peifangPanel{this};
    Rows<RemakeMaterial> m_materialList{this, "(DynamicComponent)material_component", RemakeMaterial::Component};
    Bound<CUITexture> tex_jewelBgs[Places + 1]{{this, "(Texture)griditem1"}, {this, "(Texture)griditem2"},
                                               {this, "(Texture)griditem3"}, {this, "(Texture)griditem4"},
                                               {this, "(Texture)griditem5"}, {this, "(Texture)griditem6"}};
    Bound<CUITexture> tex_jewels[Places + 1]{{this, "(Texture)jewel1"}, {this, "(Texture)jewel2"},
                                             {this, "(Texture)jewel3"}, {this, "(Texture)jewel4"},
                                             {this, "(Texture)jewel5"}, {this, "(Texture)jewel6"}};
    Bound<CCheckbox> checkbox_hecheng{this, "(Toggle)hecheng"};
    Bound<CCheckbox> checkbox_peifang{this, "(Toggle)peifang"};
    Bound<CButton> btn_hecheng{this, "(Button)hecheng"};
    Bound<CSprite> spr_price{this, "(Sprite)price"};
    Bound<CLabel> lab_price{this, "(Label)price"};
    Bound<CLabel> lab_materialNeed{this, "(Label)materialneed"};
    Bound<CLabel> lab_odds{this, "(Label)odds"};
};

} // namespace game
