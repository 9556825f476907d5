/*
 * Drills, fills or empties the socket of a piece of equipment; what differs between the three jobs
 * stands in a table that m_currPageType picks from. A tap in the bag goes through SetSelectItem or
 * SetSelectJewel to ShowItem or ShowJewel, which store the choice, draw it and end in
 * CheckMaterialEnough. That method sets the price, the materials and the button, and OnClickHole
 * runs the job. ShowPage must have run before a piece is shown, as it builds the cell that
 * ShowItem draws into.
 */
#include "game/screens/forge/HoleMediator.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/forge/EquipStrengthMediator.hpp"
#include "game/screens/tips/ItemLook.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

REGISTER_SCREEN(HoleMediator);

namespace {

ItemManager& Smith() {
    return ItemManager::GetInst();
}

} // namespace

// What the tabs have of their own.
struct HoleMediator::Tab {
    int32_t action, hint;                               // texts
    int32_t (ItemManager::*price)(const Item&) const;   // gold
    bool (*work)(const Item& equip, const Item& jewel); // false: something was missing, and nothing has changed
    int32_t done;                                       // a text
};

const HoleMediator::Tab& HoleMediator::CurrentTab() const {
    // The value of eHolePageType is the index, so the rows must keep its order: Inlay is 1 and
    // finds the row that calls InlayJewel.
    static constexpr Tab Tabs[] = {
        {Texts::DrillSocket, Texts::HowToDrill, &ItemManager::GetHolePrice,
         [](const Item& equip, const Item& /*jewel*/) { return Smith().MakeHole(equip); }, Texts::SocketDrilled},
        {Texts::SetJewel, Texts::HowToSetJewel, &ItemManager::GetInlayPrice,
         [](const Item& equip, const Item& jewel) { return Smith().InlayJewel(equip, jewel); }, Texts::JewelSet},
        {Texts::RemoveJewel, Texts::HowToRemoveJewel, &ItemManager::GetRemovePrice,
         [](const Item& equip, const Item& /*jewel*/) { return Smith().RemoveJewel(equip); }, Texts::JewelOut},
    };
    return Tabs[m_currPageType];
}

void HoleMediator::AddEvent() {
    ResourceMediator::AddEvent();
    for (const auto page : {Hole, Inlay, Remove}) {
        m_tabs[page]->SetChoice(eToggleGroup::Hole, [this, page] { ShowPage(page); });
    }
    btn_hole->SetClickDelegate([this] { OnClickHole(); });
    tex_jewelBg->SetClickDelegate([this] { ShowJewel({}); });
}

void HoleMediator::GoBack() {
    BackTo(EquipStrengthMediator::GetInst());
}

void HoleMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    m_holeBagPanel.UpdatePanel();
    const eHolePageType page = IsReturning() ? m_currPageType : Hole;
    // Copies, taken before ShowPage, which empties both members.
    const Item piece = m_selectItem, jewel = m_selectJewel;
    m_tabs[page]->SetIsChecked(true);
    ShowPage(page);
    if (IsReturning()) {
        // ShowItem is called directly, past the refusal in SetSelectItem, so a piece whose work is
        // done can come back to the bench without a message.
        ShowItem(piece);
        ShowJewel(jewel);
    }
}

void HoleMediator::SetGold(int32_t goldNum) {
    ResourceMediator::SetGold(goldNum);
    if (spr_price->IsActive()) { // nothing is chosen, or the work is done
        CheckMaterialEnough();
    }
}

void HoleMediator::OnNews(const std::string& /*news*/, const engine::Args& /*args*/) {
    m_holeBagPanel.Refresh();
}

void HoleMediator::ShowPage(eHolePageType page) {
    // Set first, because CurrentTab, ShowItem and CheckMaterialEnough all read it.
    m_currPageType = page;
    btn_hole->SetText(Common::GetText(CurrentTab().action));
    UITool::LoadIconTexture(*tex_jewelBg, "btn_craftsman_floor2", eResType::Public);
    // The cells of all three tabs are cleared, and then the open one gets a single cell. ShowItem
    // addresses it as [0], so it has to be there before the calls at the end.
    for (auto& cell : m_holeComponent) {
        cell.Clear();
    }
    m_holeComponent[page].Add(Handler<>([this] { ShowItem({}); }));
    m_holeComponent[page].Done();
    ShowItem({});
    ShowJewel({});
}

// --- what lies on the bench ---

void HoleMediator::SetSelectItem(const Item& item) {
    // The item is dereferenced unchecked; the bag's handler has already dropped empty ones.
    if (const int32_t refusal = Refusal(*item); refusal != 0) {
        Refuse(refusal);
    } else if (!UITool::IconOf(item->ItemID()).empty()) {
        ShowItem(item);
    }
}

// Serves twice: it turns away an unfit piece when it is tapped, and it tells CheckMaterialEnough
// that a job is done. A piece with an empty hole is refused on Hole, accepted on Inlay and refused
// on Remove with HasNoJewel.
int32_t HoleMediator::Refusal(const ItemData& equip) const {
    const bool hasHole = equip.HasHole() != 0;
    const bool hasJewel = hasHole && equip.JewelID() != 0;
    switch (m_currPageType) {
    case Hole:
        return hasHole ? Texts::HasSocketAlready : 0;
    case Inlay:
        return !hasHole ? Texts::HasNoSocket : hasJewel ? Texts::HasJewelAlready : 0;
    default:
        return hasJewel ? 0 : Texts::HasNoJewel;
    }
}

void HoleMediator::SetSelectJewel(const Item& jewel) {
    // After a jewel has been set, the finished piece stays on view. Choosing the next jewel clears
    // it away, so that the new one doesn't lie beside a piece that is already full.
    if (m_selectItem && m_selectItem->JewelID() != 0) {
        ShowItem({}); // it holds one already
    }
    ShowJewel(jewel);
}

void HoleMediator::ShowItem(const Item& item) {
    m_selectItem = item;
    lab_tip->SetText(Common::GetText(item ? CurrentTab().hint : Texts::FirstTakePieceOff));
    m_holeComponent[m_currPageType][0].SetItem(item);
    CheckMaterialEnough();
}

void HoleMediator::ShowJewel(const Item& jewel) {
    m_selectJewel = jewel;
    if (jewel) {
        UITool::LoadIconTexture(*tex_jewel, UITool::IconOf(jewel->ItemID()), eResType::ItemOrEquip, true);
    } else {
        tex_jewel->ResetTexture();
    }
    CheckMaterialEnough();
}

// --- the work ---

void HoleMediator::CheckMaterialEnough() {
    // Once a piece has been drilled, Refusal answers HasSocketAlready for it. The price then
    // disappears and the button stays off, though the piece is still on the bench.
    const bool canWork = m_selectItem && Refusal(*m_selectItem) == 0; // else it is done, and only to be looked at
    m_materialList.Clear();
    spr_price->SetActive(canWork);
    btn_hole->SetUsable(false);
    if (!canWork) {
        return;
    }
    // Inlay needs a jewel on the bench, Hole needs one of the drilling material, and Remove needs
    // neither.
    bool isReady = m_currPageType != Inlay || m_selectJewel;
    if (m_currPageType == Hole) {
        isReady = m_materialList.Add(DEFINE::EQUIP_STRENGTH_HOLE_ITEM_ID, 1).IsEnough();
        m_materialList.Done();
    }
    const int32_t price = Price();
    const int32_t gold = Account().Gold();
    UITool::ShowPrice(*lab_price, price, gold, false);
    btn_hole->SetUsable(isReady && price < gold);
}

// Calls the price method of the open tab on the chosen piece. CheckMaterialEnough leaves early
// when there is none, so this isn't reached with an empty bench.
int32_t HoleMediator::Price() const {
    return (Smith().*CurrentTab().price)(m_selectItem);
}

void HoleMediator::OnClickHole() {
    if (!m_selectItem || !CurrentTab().work(m_selectItem, m_selectJewel)) {
        return;
    }
    // Besides taking the jewel off, this runs CheckMaterialEnough on the changed piece and so
    // shuts the button against a second go.
    ShowJewel({});
    // The piece stays there for the player to see; the next one has to be chosen.
    HoleComponent& cell = m_holeComponent[m_currPageType][0];
    // Redraws the piece with its new hole or jewel. It must come before CreateParticle, since
    // SetItem releases the effect.
    cell.SetItem(m_selectItem);
    cell.CreateParticle();
    m_holeBagPanel.Refresh();

    constexpr int32_t Hammer = 1281;
    CMusicManager::GetInst().CreateUISound(Hammer);
    Succeed(CurrentTab().done);
}

} // namespace game
