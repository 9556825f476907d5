/*
 * Reforges one line of a piece of equipment or enchants the whole piece. A piece laid on the bench
 * goes through SetSelectItem, which drops the chosen line, redraws the attributes and ends in
 * CheckMaterialEnough. That method decides whether the work button can be used, and has to run
 * after a change of piece, line, tab, gold or bag. The click hands the work to ItemManager, and a
 * success arrives in OnNews, which updates the lines shown.
 */
#include "game/screens/forge/EquipRemakeMediator.hpp"

#include "engine/ui/Touch.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/forge/EquipStrengthMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"

namespace game {

REGISTER_SCREEN(EquipRemakeMediator);

namespace {

constexpr uint32_t Ring = 1303; // the sound of work that is done

ItemManager& Smith() {
    return ItemManager::GetInst();
}

bool IsHallows(const ItemData& equip) {
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equip.ItemID());
    return row && row->EquipType == eEquipType::Hallows;
}

} // namespace

void EquipRemakeMediator::AddEvent() {
    ResourceMediator::AddEvent();
    m_BlackSmithPanel.AddEvent();
    checkbox_chongzhu->SetChoice(eToggleGroup::EquipRemake, [this] { ShowTab(eEquipRemakeType::Chongzhu); });
    checkbox_fumo->SetChoice(eToggleGroup::EquipRemake, [this] { ShowTab(eEquipRemakeType::Fumo); });
    btn_remake->SetClickDelegate([this] { OnClickRemake(); });
}

void EquipRemakeMediator::GoBack() {
    BackTo(EquipStrengthMediator::GetInst());
}

void EquipRemakeMediator::ResetLabelLanguage() {
    ResourceMediator::ResetLabelLanguage();
    m_BlackSmithPanel.ResetLabelLanguage();
}

void EquipRemakeMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    m_holeComponent.Clear();
    // The handler lays an empty item on the bench, which takes the piece off.
    m_holeComponent.Add(Handler<>([this] { SetSelectItem({}); }));
    m_holeComponent.Done();
    // Copied before the bag is updated, so the piece selected at the end is the one from before,
    // whatever happens to m_selectItem meanwhile. On a fresh opening it is empty.
    const Item piece = IsReturning() ? m_selectItem : Item();
    m_BlackSmithPanel.UpdatePanel();
    if (!IsReturning()) {
        checkbox_chongzhu->SetIsChecked(true);
        ShowTab(eEquipRemakeType::Chongzhu);
    }
    m_BlackSmithPanel.SelectItem(piece);
}

void EquipRemakeMediator::SetGold(int32_t goldNum) {
    ResourceMediator::SetGold(goldNum);
    CheckMaterialEnough();
}

void EquipRemakeMediator::OnNews(const std::string& news, const engine::Args& args) {
    if (news == News::ChongzhuSuccess) {
        ChongzhuSuccess(engine::ArgAt(args, 0).As<ItemAttr>());
    } else if (news == News::FumoSuccess) {
        FumoSuccess();
    }
    // The success handlers come first. News of any kind then brings the bag up to date, with
    // UpdatePanel for lost items and Refresh for the rest, before the materials are checked.
    news == News::LoseItems ? m_BlackSmithPanel.UpdatePanel() : m_BlackSmithPanel.Refresh();
    CheckMaterialEnough();
}

void EquipRemakeMediator::ShowTab(eEquipRemakeType tab) {
    const bool isReforging = tab == eEquipRemakeType::Chongzhu;
    m_remakeType = tab;
    btn_remake->SetText(Common::GetText(isReforging ? Texts::Reforge : Texts::Enchant));
    // The same piece is laid down anew, because its lines are drawn differently on each tab. The
    // copy keeps the argument apart from the field that SetSelectItem assigns.
    SetSelectItem(Item(m_selectItem));
}

// --- what lies on the bench ---

void EquipRemakeMediator::SetSelectItem(const Item& item) {
    m_selectItem = item;
    m_selectAttr = {};
    for (const auto& cell : m_holeComponent) {
        cell->SetItem(item);
    }
    ShowAttributes();
    CheckMaterialEnough();
}

void EquipRemakeMediator::ShowAttributes() {
    m_chongzhuAttrList.Clear();
    m_fumoAttrList.Clear();
    const bool isReforging = m_remakeType == eEquipRemakeType::Chongzhu;
    // Hallows show their lines for reforging but none for enchanting.
    const bool hasLines = m_selectItem && (isReforging || !IsHallows(*m_selectItem));
    for (int32_t i = 0; i < (hasLines ? m_selectItem->ItemAttrCount() : 0); ++i) {
        // The condition is isReforging alone; attr is not tested, so GetItemAttr must give a line
        // for each index below ItemAttrCount().
        if (const Attribute attr = m_selectItem->GetItemAttr(i); isReforging) {
            const Handler<const Attribute&> chosen = [this](const Attribute& each) { SetectChongzhuAttr(each); };
            m_chongzhuAttrList.Add(attr, m_selectItem, chosen).SetCheckEnable(MayReforge(*attr));
        } else {
            m_fumoAttrList.Add(attr, m_selectItem);
        }
    }
    m_fumoAttrList.Done(); // both stand in the same grid
}

// No other one than before, and none of an enchanted piece.
bool EquipRemakeMediator::MayReforge(const ItemAttr& attr) const {
    // An empty ChongzhuStr() leaves each line open; a filled one leaves only the line with the
    // same gameDataStr. With FumoNum() at 1, none is open.
    const std::string before = m_selectItem->ChongzhuStr();
    return m_selectItem->FumoNum() == 0 && (before.empty() || before == attr.gameDataStr);
}

void EquipRemakeMediator::SetectChongzhuAttr(const Attribute& attr) {
    m_selectAttr = attr;
    for (const auto& line : m_chongzhuAttrList) {
        line->SetChosen(line->Attr() == attr);
    }
    CheckMaterialEnough();
}

// --- the work ---

int32_t EquipRemakeMediator::Refusal() const {
    // The order matters: later tests read the piece, so an empty bench must be caught first. 0
    // means no refusal, and reforging has no others here because its limits lie in MayReforge.
    return !m_selectItem                                          ? Texts::FirstTakePieceOff
           : m_remakeType == eEquipRemakeType::Chongzhu           ? 0
           : Smith().GetFumoMaterial(m_selectItem->ItemID()) == 0 ? Texts::CannotBeEnchanted
           : m_selectItem->FumoNum() >= DEFINE::MAX_FUMO_NUM      ? Texts::EnchantedTenTimes
                                                                  : 0;
}

int32_t EquipRemakeMediator::Price() const {
    return m_remakeType == eEquipRemakeType::Fumo ? Smith().GetFumoPrice() : Smith().GetChongzhuPrice(m_selectItem);
}

void EquipRemakeMediator::CheckMaterialEnough() {
    const int32_t rule = m_remakeType == eEquipRemakeType::Chongzhu ? Texts::AboutReforging : Texts::AboutEnchanting;
    const int32_t refusal = Refusal();
    lab_chongzhuTip->SetText(Common::GetText(refusal != 0 ? refusal : rule));
    m_materialList.Clear();
    spr_price->SetActive(refusal == 0);
    // Leaving here keeps the code below from reading an empty m_selectItem.
    if (refusal != 0) {
        btn_remake->SetUsable(false);
        return;
    }
    if (m_remakeType == eEquipRemakeType::Fumo) {
        m_materialList.Add(Smith().GetFumoMaterial(m_selectItem->ItemID()), 1);
    } else if (const XilianContent* const row = Smith().GetXilianContent(m_selectItem)) {
        for (const auto& need : row->NeedItem) {
            if (need.list.size() >= 2) {
                m_materialList.Add(need.list[0], need.list[1]);
            }
        }
    }
    m_materialList.Done();
    const bool hasAll = std::ranges::all_of(m_materialList, [](const auto& material) { return material->IsEnough(); });
    // Enchanting works on the whole piece, so only reforging waits for a chosen line.
    const bool isChosen = m_remakeType == eEquipRemakeType::Fumo || m_selectAttr;
    const int32_t price = Price();
    const int32_t gold = Account().Gold();
    UITool::ShowPrice(*lab_price, price, gold, false);
    btn_remake->SetUsable(isChosen && hasAll && price < gold);
}

void EquipRemakeMediator::OnClickRemake() {
    if (engine::Touch::Again()) { // it would pay again, and nobody would see the first result
        return;
    }
    if (m_selectItem && m_remakeType == eEquipRemakeType::Fumo) {
        // Copies are handed over, so the arguments stay as they are even if the fields change
        // during the call.
        Smith().FumoEquip(Item(m_selectItem));
    } else if (m_selectItem) {
        // m_selectAttr is not tested here: CheckMaterialEnough keeps the button unusable until a
        // line is chosen.
        Smith().ChongzhuItem(Item(m_selectItem), Attribute(m_selectAttr));
    }
}

void EquipRemakeMediator::ChongzhuSuccess(const Attribute& attr) {
    for (const auto& line : m_chongzhuAttrList) {
        if (line->Attr() == attr) {
            line->SetAttr(*m_selectItem);
            line->CreateParticle();
            CMusicManager::GetInst().CreateUISound(Ring);
        } else {
            // Only the reforged line can be worked on again, as in MayReforge, so the others are
            // switched off without a rebuild of the list.
            line->SetCheckEnable(false);
        }
    }
}

void EquipRemakeMediator::FumoSuccess() {
    // No single line is named for enchanting, so each one is set again from the piece.
    for (const auto& line : m_fumoAttrList) {
        line->SetAttr(*m_selectItem);
        line->CreateParticle();
    }
    CMusicManager::GetInst().CreateUISound(Ring);
}

} // namespace game
