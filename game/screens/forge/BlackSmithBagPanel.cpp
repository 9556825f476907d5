/*
 * Runs the equipment bag beside the bench, with salvage of one piece or, through
 * MultiEventMediator, of many. Each selection first switches the single salvage button and then
 * goes on to the screen's handler.
 */
#include "game/screens/forge/BlackSmithBagPanel.hpp"

#include "game/core/Common.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/screens/bags/MultiEventMediator.hpp"
#include "game/screens/forge/ForgeBags.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

BlackSmithBagPanel::BlackSmithBagPanel(WidgetHolder* screen, Handler<const Item&> selected)
    : BaseBag(screen, ForgeBags::Equipment,
              [this, selected = std::move(selected)](const Item& item) {
                  // The base is built before btn_split, so this handler must not run until the
                  // constructor is done. An empty selection hides the button.
                  btn_split->SetActive(bool(item));
                  selected(item);
              }),
      btn_split(screen, "(Button)split"), btn_multisplit(screen, "(Button)multisplit") {}

void BlackSmithBagPanel::AddEvent() {
    btn_split->SetClickDelegate([this] { OnClickSplit(); });
    btn_multisplit->SetClickDelegate([] { MultiEventMediator::GetInst().OpenType(eMultiEventType::Split); });
}

void BlackSmithBagPanel::ResetLabelLanguage() {
    btn_split->SetText(Common::GetText(Texts::Salvage));
    btn_multisplit->SetText(Common::GetText(Texts::BulkSalvage));
}

void BlackSmithBagPanel::OnClickSplit() {
    const Item& equip = Selected();
    if (!equip) {
        return;
    }
    // The jewel is tested first, so a locked piece with a jewel in it gets the notice about the
    // jewel.
    if (equip->JewelID() != 0) {
        Refuse(Texts::JewelWouldBeSalvaged);
    } else if (equip->IsLocked() == 1) {
        Say(Texts::LockedForSalvage);
    } else {
        AskToLose(
            {.darkGold = Texts::AskToSalvageDarkGold, .red = Texts::AskToSalvageRed, .cyan = Texts::AskToSalvageCyan},
            [this](const Item& piece) {
                // Runs as the callback of AskToLose, on the piece it passes in; the bag is
                // refreshed after the salvage.
                ItemManager::GetInst().SplitEquip(piece, true);
                Refresh();
            });
    }
}

} // namespace game
