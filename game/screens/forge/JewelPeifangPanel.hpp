// The jewels that do something together while the hero wears all three, as the jeweller's second tab lists them: by
// grade, and all, those at work now, or those with a jewel of one family.
#pragma once

#include "game/ui/lists/Rows.hpp"
#include "game/ui/widgets/CCheckbox.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CPopupList.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

struct JewelContent;

class JewelPeifangComponent : public CBaseComponent {
public:
    using Peifangs = std::vector<const JewelContent*>;

    JewelPeifangComponent(CPanel& panel, const Peifangs* list) : CBaseComponent(panel), m_list(*list) {}
    void InitData(int index) override;

private:
    struct Jewel {
        Bound<CUITexture> icon;
        Bound<CSprite> quality;
        Bound<CUITexture> qualityBg;
    };
    const Peifangs& m_list;
    Jewel m_jewels[3]{{{this, "(Texture)jewel1"}, {this, "(Sprite)quality1"}, {this, "(Texture)qualitybg1"}},
                      {{this, "(Texture)jewel2"}, {this, "(Sprite)quality2"}, {this, "(Texture)qualitybg2"}},
                      {{this, "(Texture)jewel3"}, {this, "(Sprite)quality3"}, {this, "(Texture)qualitybg3"}}};
    Bound<CLabel> lab_describe{this, "(Label)describe"};
};

class JewelPeifangPanel {
public:
    explicit JewelPeifangPanel(WidgetHolder* screen);

    void AddEvent();
    void UpdatePanel(); // shows all

private:
    void SetPeifangList();
    bool IsShown(const JewelContent& peifang) const;

    enum Mode : int32_t { All, Active, FirstFamily }; // the entries of the list to choose from
    int32_t m_currSelectMode = All;
    JewelPeifangComponent::Peifangs m_shown;

    Rows<JewelPeifangComponent> m_peifangComponent;
    Bound<CLabel> lab_nothing;
    Bound<CPopupList> m_PopupList;
    Bound<CCheckbox> m_grades[3]; // by the combination's number
};

} // namespace game
