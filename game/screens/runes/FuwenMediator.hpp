// All runes there are, over the hero's screen. Those that are awake can be given up for their stones.
#pragma once

#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

struct FuwenContent;

class FuwenComponent : public CBaseComponent {
public:
    explicit FuwenComponent(CPanel& panel);
    void InitData(int index) override; // of the table

private:
    void SetAttr(const FuwenContent& rune);
    void OnClickClear();

    int32_t m_fuwenID = 0;

    Bound<CUITexture> m_stones[3]{{this, "(Texture)red"}, {this, "(Texture)green"}, {this, "(Texture)blue"}};
    Bound<CLabel> lab_attr{this, "(Label)attr"};
    Bound<CButton> btn_clear{this, "(Button)clear"};
};

class FuwenMediator : public BaseMediator, public SingletonObject<FuwenMediator> {
public:
    FuwenMediator() : BaseMediator("panel_ui_fuwen") {}

    void UpdatePanel() override;
    void Close(CButton* source = nullptr) override;

private:
    Rows<FuwenComponent> m_fuwenList{this, "(DynamicComponent)fuwencomponent", "component_fuwen_record"};
};

} // namespace game
