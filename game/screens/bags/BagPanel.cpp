/*
 * Puts buttons to the list of BaseBag and carries out what they ask for. Each change of choice
 * comes back through ShowButtons, which decides what can be pressed. Selling and using go through
 * ItemManager and then call Refresh, which may clear the choice and so change the buttons again.
 * Questions are answered later, so their handlers keep the item and act only if it is still the
 * chosen one. A tap, a hold and a double tap all end in UseItem, which tells them apart by
 * byButton and its result.
 */
#include "game/screens/bags/BagPanel.hpp"

#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/core/texts/MyConvert_Convert.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/screens/bags/MultiEventMediator.hpp"
#include "game/screens/tips/ItemLook.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace {

// Null for an absent item as well as for an unknown id, so callers need to test only the row.
const ItemContent* RowOf(const BaseBag::Item& item) {
    return item ? ItemRow(item->ItemID()) : nullptr;
}

bool IsEquipment(const BaseBag::Item& item) {
    return item && IsEquipID(item->ItemID());
}

} // namespace

// The base merely stores these handlers; they reach members that are not built yet at this point.
// The buttons are looked up on the screen, as the bag is no widget holder itself.
BagPanel::BagPanel(WidgetHolder* screen)
    : BaseBag(
          screen, [] { return ItemManager::GetInst().GetShowItemList(); }, [this] { ShowButtons(); },
          [this] { UseItem(false); }),
      btn_sort(screen, "(Button)sort"), btn_sell(screen, "(Button)sell"), btn_multiSplit(screen, "(Button)multisplit"),
      btn_lock(screen, "(Button)lock"), btn_useOrEquip(screen, "(Button)use") {}

void BagPanel::AddEvent() {
    // Sorting is the same as opening afresh: the list is read again, ordered, and the marks and
    // the choice are dropped.
    btn_sort->SetClickDelegate([this] { UpdatePanel(); });
    btn_sell->SetClickDelegate([this] { OnClickSell(); });
    btn_multiSplit->SetClickDelegate([] { MultiEventMediator::GetInst().OpenType(eMultiEventType::Split); });
    btn_lock->SetClickDelegate([this] { OnClickLock(); });
    btn_useOrEquip->SetClickDelegate([this] {
        if (!m_useLock.IsLocked()) {
            UseItem(true);
        }
    });
    btn_useOrEquip->SetDurationPressDelegate([this](CButton&, bool pressed) { OnPressUse(pressed); });
    btn_useOrEquip->SetPressTime(0.5f, 0.05f);
}

void BagPanel::ResetLabelLanguage() {
    btn_sort->SetText(Common::GetText(Texts::Sort));
    btn_multiSplit->SetText(Common::GetText(Texts::BulkSalvage));
}

void BagPanel::Update() {
    DeselectOutside();
    m_useLock.Update(*btn_useOrEquip);
}

// --- buttons ---

void BagPanel::ShowButtons() {
    // With nothing chosen the buttons act on the whole bag: sort, bulk sale and, once its feature
    // is open, bulk salvage. With a choice they act on that item.
    const Item& item = Selected();
    const ItemContent* const row = RowOf(item);
    const bool canBeUsed = row && row->ScriptID != eItemUseType::None;
    btn_sort->SetActive(!item);
    btn_sell->SetActive(true);
    btn_sell->SetText(Common::GetText(item ? Texts::Sell : Texts::BulkSell));
    btn_multiSplit->SetActive(!item && OpenManager::GetInst().IsOpen(eOpenType::Tiejiang));
    btn_lock->SetActive(bool(item));
    btn_useOrEquip->SetActive(IsEquipment(item) || canBeUsed);
    m_useLock.SetCaption(*btn_useOrEquip, IsEquipment(item) ? Texts::Equip : Texts::Use);
    SetLockText();
}

void BagPanel::SetLockText() {
    const bool isLocked = Selected() && Selected()->IsLocked() == 1;
    btn_lock->SetText(GreenOrRed(!isLocked, Common::GetText(isLocked ? Texts::Unlock : Texts::Lock)));
}

void BagPanel::OnClickLock() {
    if (const Item& item = Selected()) {
        // Only 1 counts as locked; any other value becomes 1 here.
        item->IsLocked = item->IsLocked() == 1 ? 0 : 1;
        SetLockText();
        RefreshCells();
    }
}

// --- selling ---

void BagPanel::OnClickSell() {
    // A copy, not a reference to the choice: the sale clears the choice, and a question outlives
    // this call.
    const Item item = Selected();
    if (!item) {
        MultiEventMediator::GetInst().OpenType(eMultiEventType::Sell);
    } else if (item->IsLocked() == 1) {
        Say(Texts::LockedForSale);
    } else if (item->JewelID() != 0) {
        Refuse(Texts::JewelWouldBeSold);
    } else if (IsEquipment(item)) {
        AskToLose({.darkGold = Texts::AskToSellDarkGold, .red = Texts::AskToSellRed, .cyan = Texts::AskToSellCyan},
                  [this](const Item& equip) { Sell(equip); });
    } else if (const int64_t price = ItemManager::GetInst().SellPrice(item); price == 0) {
        Say(Texts::NobodyWillBuyIt);
    } else {
        const std::string question = Common::GetTextS(Texts::AskToSell, item->Num(),
                                                      Common::GetText(ItemLook::Name(*item)), price * item->Num());
        Ask(question, [this, item] {
            if (IsSelected(item)) {
                Sell(item);
            }
        });
    }
}

void BagPanel::Sell(const Item& item) {
    // Zero means that nothing was sold, so the list needs no refresh.
    const int64_t gold = ItemManager::GetInst().SellItem(item, true);
    if (gold == 0) {
        Say(Texts::NobodyWillBuyIt);
        return;
    }
    Player().AddGold(gold, true);
    Refresh();
    // Must follow Refresh: when the sold item is gone, that clears the choice, and ShowButtons
    // brings both bulk buttons back.
    btn_sell->SetActive(false); // nobody sells in bulk by tapping once too often
    btn_multiSplit->SetActive(false);
}

// --- using and wearing ---

bool BagPanel::UseItem(bool byButton) {
    const Item item = Selected();
    if (IsEquipment(item)) {
        Equip(item);
        return true;
    }
    const ItemContent* const row = RowOf(item);
    if (!row) {
        return false;
    }
    const bool forgets = row->ScriptID == eItemUseType::ForgetSkill;
    // The argument counts from 1 and the passives from 0: "3" asks for passive 2.
    const auto skill =
        forgets ? SkillManager::GetInst().GetPassive(MyConvert_Convert::ToInt32(row->ScriptArg) - 1) : nullptr;
    const SkillUpContent* const lost =
        skill ? HolderManager::m_SkillUpHolder.GetStaticInfo(skill->SkillUpID()) : nullptr;
    // Nothing would be forgotten, so there is nothing to ask.
    if (!lost) {
        return Use(item, byButton);
    }
    const int32_t level = Player().GetExtraLevel(skill->Level()); // as the hero's own page counts it
    Ask(Common::GetTextS(Texts::AskToForgetSkill, Common::GetText(lost->SkillName), level), [this, item, byButton] {
        if (IsSelected(item)) {
            Use(item, byButton);
        }
    });
    // Not used yet, even if the player agrees later. A held button takes this as its sign to stop,
    // or it would ask again on every tick.
    return false;
}

bool BagPanel::Use(const Item& item, bool byButton) {
    const ItemContent* const row = RowOf(item);
    const bool isUsed = ItemManager::GetInst().UseItem(item, 1);
    if (isUsed && byButton) {
        // Things that can be used by holding get a message and stay ready; others lock the button
        // for a while.
        if (row->CanPressUse != 0) {
            Succeed(Texts::Done);
        } else {
            m_useLock.Start(*btn_useOrEquip);
            btn_useOrEquip->EnabledEvent(true); // a tap on it still is none beside the things
        }
    }
    Refresh();
    return isUsed;
}

void BagPanel::OnPressUse(bool pressed) {
    constexpr int Quick = 10;
    if (!pressed) {
        m_held.reset();
        return;
    }
    // The first tick fixes the item for the whole hold. Later ticks keep it even when it has
    // become absent, so a refusal lasts until the button is released.
    m_held = m_held.value_or(Selected());
    const ItemContent* const row = RowOf(*m_held);
    if (!row || row->CanPressUse == 0 || m_useLock.IsLocked()) {
        return;
    }
    // Up to ten uses a tick with QuickUse, else one. The loop also ends when the item is used up,
    // since Refresh then clears the choice, or when a use fails, since an absent item is never
    // selected.
    for (int i = 0; i < (entrySettings.QuickUse ? Quick : 1) && IsSelected(*m_held); ++i) {
        if (!UseItem(false)) {
            m_held = Item();
        }
    }
}

void BagPanel::Equip(const Item& equip) {
    const int32_t pos = PosFor(equip);
    if (ItemManager::GetInst().DoEquip(equip, pos)) {
        // Turned after each ring put on, also when it went to a free place.
        if (pos == eEquipPos::Ring1 || pos == eEquipPos::Ring2) {
            m_bLeftRingPos = !m_bLeftRingPos;
        }
        Refresh();
    }
}

int32_t BagPanel::PosFor(const Item& equip) const {
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equip->ItemID());
    const ItemManager& items = ItemManager::GetInst();
    switch (row ? row->EquipType : 0) {
    case eEquipType::Head:
        return eEquipPos::Head;
    case eEquipType::Necklace:
        return eEquipPos::Necklace;
    case eEquipType::Foot:
        return eEquipPos::Foot;
    case eEquipType::Hallows:
        return eEquipPos::Hallows;
    case eEquipType::Ring:
        // Free places come first. Starting with bare hands, rings go to Ring1, Ring2, then Ring2
        // and Ring1 in turn, as the flag is false again after the second.
        if (!items.GetEquip(eEquipPos::Ring1)) {
            return eEquipPos::Ring1;
        }
        return items.GetEquip(eEquipPos::Ring2) && m_bLeftRingPos ? eEquipPos::Ring1 : eEquipPos::Ring2;
    default:
        return 0;
    }
}

} // namespace game
