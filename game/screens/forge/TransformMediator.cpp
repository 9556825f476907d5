/*
 * Runs the screen on which three materials are exchanged for one thing. Taps in the bag fill the
 * slots through OnBagTap() and SetSelectItem(), and SetItem() keeps the pictures, m_slots, the
 * bag's marks and the price in step. The button leads through a question to Wish(), which makes
 * the exchange at once, repeats it if the box is checked, and gathers the results. Only the
 * display waits: SuccessEffectOver() shows the result and the awards when the light has played.
 */
#include "game/screens/forge/TransformMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/forge/TransformManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/shared/RuleMediator.hpp"
#include "game/screens/tips/ItemLook.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

REGISTER_SCREEN(TransformMediator);

namespace {

constexpr uint32_t MagicCircle = 10001101;
constexpr uint32_t GoesUpInLight = 10002701;
constexpr uint32_t Appears = 10001601;

} // namespace

void TransformMediator::AddEvent() {
    ResourceMediator::AddEvent();
    btn_explain->SetClickDelegate([] { RuleMediator::GetInst().SetRule(Common::GetText(Texts::RulesOfWell)); });
    btn_hecheng->SetClickDelegate([this] { OnClickHecheng(); });
    checkbox_multi->SetStateChange([this] { CheckMaterial(); }); // all at once, so all of the price
    // Includes the middle slot, so a tap there clears the result from view.
    for (int slot = 0; slot <= Result; ++slot) {
        tex_jewel[slot]->SetClickDelegate([this, slot] { SetItem(slot, {}); });
        tex_jewel[slot]->HoldForTip([this, slot] { ItemTipMediator::GetInst().SetItemInfo(m_slots.At(slot), true); },
                                    [] { ItemTipMediator::CloseAll(); });
    }
}

void TransformMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    m_transformBagPanel.UpdatePanel();
    // Copied before the loop below empties the slots, so that a return to this screen can lay the
    // materials out again.
    const std::vector<Item> materials = IsReturning() ? m_slots.Before(Result) : std::vector<Item>();
    for (int slot = 0; slot <= Result; ++slot) {
        SetItem(slot, {});
    }
    // Emptying alone leaves the places on the free list, which is used from its end: after 0, 1, 2
    // the first thing would land in place 2 and the order of the materials would turn round.
    m_slots.Clear();
    checkbox_multi->SetIsChecked(IsReturning() && checkbox_multi->IsChecked());
    // Goes through the same checks as a tap, so a thing that was locked in the meantime is not put
    // back.
    std::ranges::for_each(materials, [this](const Item& item) { OnBagTap(item); });
    spr_center[Result]->ReleaceParticle();
    spr_center[Result]->CreateParticle(MagicCircle);
}

// The price display and the button both depend on the gold, so they are worked out again whenever
// it changes.
void TransformMediator::SetGold(int32_t goldNum) {
    ResourceMediator::SetGold(goldNum);
    CheckMaterial();
}

void TransformMediator::OnNews(const std::string& /*news*/, const engine::Args& /*args*/) {
    m_transformBagPanel.Refresh();
}

// --- what lies in the slots ---

void TransformMediator::OnBagTap(const Item& item) {
    if (m_transformBagPanel.IsSelectLock(item)) { // a second tap takes a piece of equipment back
        for (int slot = 0; slot < Result; ++slot) {
            if (m_slots.At(slot) == item) {
                SetItem(slot, {});
            }
        }
    } else if (item->JewelID() != 0) {
        Refuse(Texts::JewelWouldBeThrown); // the well would keep it
    } else if (item->IsLocked() == 1) {
        // Equipment is marked only after it really got a slot. Other things stay unmarked, so that
        // further taps can add more from the same stack.
        Say(Texts::LockedForWell);
    } else if (SetSelectItem(item) && IsEquipID(item->ItemID())) {
        m_transformBagPanel.SetSelectLock(item, true);
    }
}

// Each slot uses up one of the stack: with Num() at 2, the third tap on it returns false.
bool TransformMediator::SetSelectItem(const Item& item) {
    const std::vector<Item> materials = m_slots.Before(Result);
    if (materials.size() == Result || std::ranges::count(materials, item) >= item->Num()) {
        return false;
    }
    int slot = 0;
    // Ends before Result, because fewer than three materials mean a gap among the lower slots.
    while (m_slots.At(slot)) {
        ++slot;
    }
    SetItem(slot, item);
    // The result of the last wish makes way as soon as new materials are laid in.
    SetItem(Result, {});
    return true;
}

// Use this rather than m_slots directly, or picture, frame, mark and price fall out of step. A
// filled slot must be emptied first, since Put() would keep the old thing while the new icon is
// already loaded.
void TransformMediator::SetItem(int slot, const Item& item) {
    if (item) {
        UITool::LoadIconTexture(*tex_jewel[slot], UITool::IconOf(item->ItemID()), eResType::ItemOrEquip, true);
        m_slots.Put(slot, item);
    } else {
        tex_jewel[slot]->ResetTexture();
        if (slot != Result) { // what came out may lie in another slot by now
            // Has to come before Empty(), after which the slot no longer tells which thing to
            // unmark.
            m_transformBagPanel.SetSelectLock(m_slots.At(slot), false);
        }
        m_slots.Empty(slot);
    }
    constexpr auto& Frames = DEFINE::TRANSFORM_QUALITY_FLOOR;
    const size_t quality = item ? ItemLook::Quality(*item) : 0;
    // Qualities start at 1 and frames at 0, so quality 3 takes Frames[2]. An empty slot counts as
    // 0 and shares the first frame, and values beyond the table take the last.
    spr_quality[slot]->SetSprite(Frames[std::clamp<size_t>(quality, 1, Frames.size()) - 1]);
    CheckMaterial();
}

// The price covers all repeats, but the button needs gold for just one: at 500 a wish and four
// wishes the label says 2000, while 500 are enough to press it. The count is 64 bits wide so that
// the product does not overflow.
void TransformMediator::CheckMaterial() {
    const int32_t gold = Account().Gold();
    const int64_t wishes =
        checkbox_multi->IsChecked() ? TransformManager::GetInst().CountTransfers(m_slots.Before(Result)) : 1;
    UITool::ShowPrice(*lab_price, wishes * TransformManager::TransformGold(), gold);
    btn_hecheng->SetUsable(m_slots.Before(Result).size() == Result && gold >= TransformManager::TransformGold());
}

// --- the wish ---

void TransformMediator::OnClickHecheng() {
    const std::vector<Item> materials = m_slots.Before(Result);
    if (TransformManager::Takes(materials)) {
        BaseBag::AskToLoseWork(materials, [this] { Wish(); });
    } else {
        Wish(); // tells why nothing comes of it
    }
}

void TransformMediator::Wish() {
    const std::vector<Item> materials = m_slots.Before(Result);
    std::vector<int32_t> itemIDs;
    // Taken before the exchange, because the repeats ask for things by these numbers and not by
    // the objects that went in.
    std::ranges::transform(materials, std::back_inserter(itemIDs), [](const Item& item) { return item->ItemID(); });
    TransformManager& well = TransformManager::GetInst();
    const auto [errorCode, newItem] = well.TransferItem(materials);
    using enum TransformManager::Error;
    if (errorCode != None) {
        const int32_t refusal = errorCode == BagIsFull          ? Texts::BagIsFull
                                : errorCode == NothingComesOfIt ? Texts::WellWillNotTakeThese
                                                                : 0;
        // Errors without a text of their own end the wish silently.
        if (refusal != 0) {
            Refuse(refusal);
        }
        return;
    }
    Awards awards;
    AddTransformAward(awards, newItem);
    // Nothing in the loop changes the box, so the first error ends it. That is no failure to
    // report, as at least one wish has come true by then.
    while (checkbox_multi->IsChecked()) {
        const auto again = well.MultiTransfer(itemIDs);
        if (again.errorCode != None) {
            break;
        }
        AddTransformAward(awards, again.item);
    }

    constexpr uint32_t Whoosh = 2954;
    for (int slot = 0; slot < Result; ++slot) {
        SetItem(slot, {});
        spr_center[slot]->ReleaceParticle();
        spr_center[slot]->CreateParticle(GoesUpInLight);
    }
    m_transformBagPanel.Refresh();
    CMusicManager::GetInst().CreateUISound(Whoosh);
    const UIEffectContent* const light = HolderManager::m_UIEffectHolder.GetStaticInfo(GoesUpInLight);
    // Result and awards are captured by value, because this method has long returned when the
    // callback runs. Without an entry for the light the delay is 0.
    BrioCallBackManager::GetInst().AddCallBack(light ? light->Time : 0,
                                               [this, newItem, awards] { SuccessEffectOver(newItem, awards); });
}

void TransformMediator::AddTransformAward(Awards& awards, const Item& item) {
    if (!item) {
        return; // it was money
    }
    // Equal item numbers share one entry: two of the same thing give one award with num 2, in the
    // quality of the first.
    const auto same = std::ranges::find(awards, item->ItemID(), &TransformAward::itemID);
    if (same != awards.end()) {
        ++same->num;
    } else {
        awards.push_back({item->ItemID(), ItemLook::Quality(*item), 1});
    }
}

void TransformMediator::SuccessEffectOver(const Item& newItem, const Awards& awards) {
    // The screen may have been closed while the light played. The awards below are announced even
    // then.
    if (IsOpen()) {
        constexpr uint32_t Ring = 1303;
        // Emptied first, because Put() ignores a filled slot and the result of an earlier wish may
        // still lie there.
        SetItem(Result, {});
        SetItem(Result, newItem);
        tex_jewel[Result]->ReleaceParticle();
        tex_jewel[Result]->CreateParticle(Appears);
        CMusicManager::GetInst().CreateUISound(Ring);
    }
    for (const TransformAward& award : awards) {
        HUDAwardMediator::GetInst().ShowAward(award.itemID, award.quality, award.num);
    }
}

} // namespace game
