// A reward as a card: picture, name and count. A finger on it reads more.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class BattleResultComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_battleresultitem";

    explicit BattleResultComponent(CPanel& panel);
    // Neither items nor equipment have other ids. They may be shown one after the other.
    void InitBattleResult(const engine::Ref<ItemData>& item, Handler<> click);

    CPanel& Panel() const { return m_panel; }

private:
    Bound<CButton> mItemClick{this, "(Button)drag"};
    Bound<CSprite> mFrame{this, "(Sprite)frame"};
    Bound<CUITexture> mBackGround{this, "(Texture)background"};
    Bound<CUITexture> mIcon{this, "(Texture)icon"};
    Bound<CLabel> mItemName{this, "(Label)name"};
    Bound<CLabel> mItemCount{this, "(Label)count"};
    CPanel& m_panel;
};

} // namespace game
