/*
 * Fills the smithy with a card for each entry of a fixed table and sends a tap on one to the
 * screen whose panel the entry names. A new bench needs a new row in that table and a registered
 * screen with the same panel name.
 */
#include "game/screens/forge/EquipStrengthMediator.hpp"

#include "game/core/Common.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"

namespace game {

REGISTER_SCREEN(EquipStrengthMediator);

EquipStrengthComponent::EquipStrengthComponent(CPanel& panel, const SmithTrade& trade, Handler<> onTap)
    : WidgetHolder(panel) {
    tex_bg->SetClickDelegate([onTap = std::move(onTap)] { onTap(); });
    UITool::LoadIconTexture(*tex_titleBg, "escort_title", eResType::Public);
    UITool::LoadIconTexture(*tex_bg, trade.picture, eResType::Public);
    lab_title->SetText(Common::GetText(trade.title));
}

void EquipStrengthMediator::UpdatePanel() {
    // Static because the tap handlers below keep references to these rows and run long after
    // UpdatePanel has returned.
    static constexpr SmithTrade Trades[] = {
        {"equip_fumo", Texts::ReforgeAndEnchant, "panel_ui_xilian"},
        {"equip_ronglian", Texts::Sockets, "panel_ui_hole"},
        {"card_xianji", Texts::Jewels, "panel_ui_jewel"},
    };
    ResourceMediator::UpdatePanel();
    BlurBehind();
    // The screen can be opened again, so the old cards go first; otherwise the three would be
    // added a second time.
    m_equipStrengList.Clear();
    for (const SmithTrade& trade : Trades) {
        m_equipStrengList.Add(trade, Handler<>([this, &trade] {
                                  // A panel name that finds no screen makes the tap do nothing.
                                  if (BaseMediator* const bench = UIManager::GetInst().GetMediator(trade.panel)) {
                                      BackTo(*bench);
                                  }
                              }));
    }
    m_equipStrengList.Done();
}

} // namespace game
