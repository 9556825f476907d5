// A tarot card: it flies in, is turned by a tap when it is its turn, and tells what it does.
#pragma once

#include "game/save/AccountRecords.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

struct TarotContent;

class TarotAttrComponent : public WidgetHolder { // an effect
public:
    TarotAttrComponent(CPanel& panel, const engine::Ref<TarotData>& data);
};

class TarotComponent : public engine::Referable, public WidgetHolder {
public:
    static constexpr const char* Attribute = "component_tarot_attr";

    // `onTurned` is told when it lies face up.
    TarotComponent(CPanel& panel, int32_t tarotID, int index, Handler<> onTurned);

    void ShowTurned();           // it has been
    void FlyIn(bool bOpen);      // face down
    void SetCanOpen(bool bOpen); // it is its turn
    void UpdateMultiAttr();      // another card may have made it stronger

private:
    engine::Vector3 Place() const;
    void SetTarotInfo(); // its face
    void SetAttr();
    void PingPong();
    void OnClickItem();
    void OnRotationFinished();

    CPanel& m_panel;
    const int32_t m_nTarotID; // TarotContent
    const int m_index;        // from the left
    const Handler<> m_onTurned;
    bool m_tweenPositionFinished = false; // it can be turned, as far as the card is concerned

    Bound<CButton> btn_item{this, "(Button)tarotitem"};
    Bound<CUITexture> tex_icon{this, "(Texture)cardbg"};
    Bound<CSprite> spr_side{this, "(Sprite)side"};
    Bound<CLabel> label_name{this, "(Label)name"};
    Bound<CLabel> label_open{this, "(Label)open"};
    Rows<TarotAttrComponent> m_attrList{this, "(DynamicComponent2)attrcomponent", Attribute};
};

} // namespace game
