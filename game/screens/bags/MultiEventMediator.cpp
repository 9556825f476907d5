/*
 * Lets the player tick qualities and then sells or salvages the hero's matching equipment in one
 * go. The ticks keep m_qualityList up to date, and Chosen applies it to the hero's items whenever
 * the button's state or the list to lose is needed. A tap on the button takes that list through
 * one or two questions before Lose carries it out. OpenType decides which of the two trades it is.
 */
#include "game/screens/bags/MultiEventMediator.hpp"

#include "game/core/Common.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/bags/BaseBag.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Ask.hpp"

namespace game {

REGISTER_SCREEN(MultiEventMediator);

void MultiEventMediator::OpenType(eMultiEventType type) {
    // Set before opening, because UpdatePanel picks the button's text by it.
    m_eventType = type;
    Open();
}

void MultiEventMediator::AddEvent() {
    // Runs alongside m_qualities, so the order of that array must follow eItemQuality. Each
    // callback captures the value of its own turn: the first tick has Normal, the next one more.
    int32_t quality = eItemQuality::Normal;
    for (const Quality& each : m_qualities) {
        each.tick->SetStateChange([this, quality](CCheckbox&, bool ticked) {
            if (ticked) {
                m_qualityList.insert(quality);
            } else {
                m_qualityList.erase(quality);
            }
            CheckChoice();
        });
        each.name->SetColor(Common::GetQualityColor(static_cast<uint8_t>(quality)));
        ++quality;
    }
    SetWayBack(*btn_cancel);
    btn_sell->SetClickDelegate([this] { OnClickDo(); });
}

void MultiEventMediator::ResetLabelLanguage() {
    // The quality names must stand one after another in the text table, in the order of
    // m_qualities.
    int32_t text = Texts::FirstQuality;
    for (const Quality& each : m_qualities) {
        each.name->SetText(Common::GetText(text++));
    }
    btn_cancel->SetText(Common::GetText(Texts::Cancel));
}

void MultiEventMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    btn_sell->SetText(Common::GetText(m_eventType == eMultiEventType::Split ? Texts::BulkSalvage : Texts::BulkSell));
    // The exchange stores the new hero and compares with the former one in one step, so the ticks
    // last while the same hero reopens the screen.
    if (const int32_t heroID = Hero().PlayerID(); std::exchange(m_heroID, heroID) != heroID) {
        for (const Quality& each : m_qualities) {
            each.tick->SetIsChecked(false); // the next one may need what the last one did not
        }
    }
    CheckChoice();
}

MultiEventMediator::Items MultiEventMediator::Chosen() const {
    Items chosen;
    for (const auto& item : Hero().ItemData()) {
        // Quality alone is not enough: things that are no equipment, hold a jewel or are locked
        // are left out even if their quality is ticked.
        if (IsEquipID(item->ItemID()) && item->JewelID() == 0 && item->IsLocked() != 1 &&
            m_qualityList.contains(item->Quality())) {
            chosen.push_back(item);
        }
    }
    return chosen;
}

void MultiEventMediator::CheckChoice() {
    btn_sell->SetUsable(!Chosen().empty());
}

void MultiEventMediator::OnClickDo() {
    // Taken once and copied into the callbacks, so what is lost after the questions is the list
    // they were asked about, not a newer one.
    const Items chosen = Chosen();
    const auto lose = [this, chosen] { BaseBag::AskToLoseWork(chosen, [this, chosen] { Lose(chosen); }); };
    // DarkGold itself counts, and so does all above it; a list with Gold as its best skips the
    // first question and goes straight to AskToLoseWork.
    const auto isPrecious = [](const auto& item) { return item->Quality() >= eItemQuality::DarkGold; };
    if (std::ranges::any_of(chosen, isPrecious)) { // its tick may be an old one
        Ask(Common::GetText(Texts::AskToLoseBetterThanGold), lose);
    } else {
        lose();
    }
}

void MultiEventMediator::Lose(const Items& chosen) {
    ItemManager& items = ItemManager::GetInst();
    if (m_eventType == eMultiEventType::Split) {
        items.MultiSplit(chosen);
    } else {
        // The gold is summed up first, so that the items are saved and the gold is added once for
        // the whole lot rather than per item.
        int64_t gold = 0;
        for (const auto& item : chosen) {
            gold += items.SellItem(item, false);
        }
        Hero().SaveItem();
        Player().AddGold(gold, true);
    }
    if (!chosen.empty()) {
        UIManager::GetInst().Tell(News::LoseItems);
    }
    // The list has shrunk, so the button may have nothing left to act on.
    CheckChoice();
}

} // namespace game
