/*
 * Merges up to five jewels of one kind into a better one, with a chance that they are lost.
 * SelectJewel and TakeBack fill and free the places, and CheckMaterialEnough then works out dust,
 * odds and price from their number. OnClickHecheng does the merging, clears the bench and shows
 * what came of it. m_selectJewel is set exactly while at least one place is taken, and the methods
 * that change either keep it so.
 */
#include "game/screens/forge/JewelMediator.hpp"

#include "engine/base/Text.hpp"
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

REGISTER_SCREEN(JewelMediator);

namespace {

constexpr int32_t Dust = DEFINE::JEWEL_HECHENG_MATERIAL_ITEM_ID; // one for each jewel

ItemManager& Smith() {
    return ItemManager::GetInst();
}

} // namespace

void JewelMediator::AddEvent() {
    ResourceMediator::AddEvent();
    m_peifangPanel.AddEvent();
    btn_hecheng->SetClickDelegate([this] { OnClickHecheng(); });
    checkbox_hecheng->SetChoice(eToggleGroup::Jewel, [this] { Clear(); });
    checkbox_peifang->SetChoice(eToggleGroup::Jewel, [this] { m_peifangPanel.UpdatePanel(); });
    // Places 0 to 4 hold the jewels and give them back when tapped. Index 5 is the result, where a
    // tap merely clears the picture.
    for (size_t place = 0; place < Places; ++place) {
        tex_jewelBgs[place]->SetClickDelegate([this, place] { TakeBack(place); });
    }
    tex_jewelBgs[Places]->SetClickDelegate([this] { ShowResult(0); });
}

void JewelMediator::GoBack() {
    BackTo(EquipStrengthMediator::GetInst());
}

void JewelMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    for (const auto& frame : tex_jewelBgs) {
        UITool::LoadIconTexture(*frame, "btn_craftsman_floor2", eResType::Public);
    }
    m_jewelBagPanel.UpdatePanel();
    const Item jewel = m_selectJewel;
    // Jewel and number are read before Clear wipes them. A count above 0 means that the jewel is
    // set, so the loop below never hands on an empty one.
    const int32_t count = IsReturning() ? JewelNum() : 0;
    checkbox_hecheng->SetIsChecked(true);
    Clear();
    ShowResult(0);
    for (int32_t i = 0; i < count; ++i) {
        // Laying the jewels down one by one puts them through Refusal again. If three lay here and
        // the stack has shrunk to two, the third is refused with NotThatMany.
        SelectJewel(jewel);
    }
}

void JewelMediator::SetGold(int32_t goldNum) {
    ResourceMediator::SetGold(goldNum);
    CheckMaterialEnough();
}

void JewelMediator::OnNews(const std::string& /*news*/, const engine::Args& /*args*/) {
    m_jewelBagPanel.Refresh();
}

// --- what lies on the bench ---

void JewelMediator::Clear() {
    // The result place is left alone, so a merged jewel isn't wiped by this.
    m_jewelExist.fill(false);
    for (size_t place = 0; place < Places; ++place) {
        tex_jewels[place]->ResetTexture();
    }
    m_selectJewel = {};
    CheckMaterialEnough();
}

void JewelMediator::SelectJewel(const Item& jewel) {
    if (const int32_t refusal = Refusal(*jewel); refusal != 0) {
        Refuse(refusal);
        return;
    }
    // Finds the first gap: with places 0 and 2 taken, the jewel goes to 1. Refusal has made sure
    // that there is one; without it the index would be 5, past the end of m_jewelExist.
    const auto place = static_cast<size_t>(std::ranges::find(m_jewelExist, false) - m_jewelExist.begin());
    m_jewelExist[place] = true;
    UITool::LoadIconTexture(*tex_jewels[place], UITool::IconOf(jewel->ItemID()), eResType::ItemOrEquip, true);
    m_selectJewel = jewel;
    ShowResult(0);
    CheckMaterialEnough();
}

// The first reason that applies is the one shown. The count is compared before the new jewel is
// laid down: with two on the bench, a stack of two is refused and a stack of three may give one
// more.
int32_t JewelMediator::Refusal(const ItemData& jewel) const {
    constexpr uint8_t Best = eItemQuality::DarkGold;
    return m_selectJewel && m_selectJewel->ItemID() != jewel.ItemID() ? Texts::OnlyJewelsOfOneKind
           : jewel.IsLocked() == 1                                    ? Texts::LockedForMerging // it may break
           : JewelNum() >= jewel.Num()                                ? Texts::NotThatMany
           : ItemLook::Quality(jewel) == Best                         ? Texts::JewelCannotGetBetter
           : std::ranges::count(m_jewelExist, false) == 0             ? Texts::AllPlacesTaken
                                                                      : 0;
}

void JewelMediator::TakeBack(size_t place) {
    m_jewelExist[place] = false;
    tex_jewels[place]->ResetTexture();
    // With the last jewel gone the kind is forgotten too, and a different one can be chosen next.
    if (JewelNum() == 0) {
        m_selectJewel = {};
    }
    CheckMaterialEnough();
}

int32_t JewelMediator::JewelNum() const {
    return static_cast<int32_t>(std::ranges::count(m_jewelExist, true));
}

void JewelMediator::ShowResult(int32_t itemID) {
    // The effect belongs to the previous result and has to end whether a new one follows or not.
    tex_jewelBgs[Places]->ReleaceParticle();
    if (itemID == 0) {
        tex_jewels[Places]->ResetTexture();
    } else {
        constexpr uint32_t Done = 10000703;
        UITool::LoadIconTexture(*tex_jewels[Places], UITool::IconOf(itemID), eResType::ItemOrEquip, true);
        tex_jewelBgs[Places]->CreateParticle(Done);
    }
}

// --- the work ---

void JewelMediator::CheckMaterialEnough() {
    m_materialList.Clear();
    lab_materialNeed->SetActive(bool(m_selectJewel));
    lab_odds->SetActive(bool(m_selectJewel));
    spr_price->SetActive(bool(m_selectJewel));
    btn_hecheng->SetUsable(false);
    // Odds and price need a jewel, so an empty bench stops here with the button off.
    if (!m_selectJewel) {
        return;
    }
    // The dust grows with the jewels: three on the bench need three.
    const bool hasDust = m_materialList.Add(Dust, JewelNum()).IsEnough();
    m_materialList.Done();
    lab_odds->SetText(engine::Concat(Common::GetText(Texts::Chance), Smith().GetHechengOdds(JewelNum()), "%"));
    const int32_t gold = Account().Gold();
    UITool::ShowPrice(*lab_price, Price(), gold, false);
    btn_hecheng->SetUsable(hasDust && Price() < gold);
}

// The price is per jewel: at 200 each, three cost 600. m_selectJewel must be set.
int32_t JewelMediator::Price() const {
    return Smith().GetHechengPrice(m_selectJewel) * JewelNum();
}

void JewelMediator::OnClickHecheng() {
    // Negative means that nothing was done, and the bench stays as it is. 0 means that the jewels
    // were lost, and a positive number is the ID of the new jewel.
    const int32_t betterID = Smith().HechengJewel(m_selectJewel, JewelNum());
    if (betterID < 0) {
        return;
    }
    // Comes after the merging, which still needs the jewel and the count, and on failure as well
    // as success. The result place was already emptied when the jewels were laid down.
    Clear();
    m_jewelBagPanel.Refresh();
    if (betterID != 0) {
        constexpr uint32_t Chime = 1183;
        ShowResult(betterID);
        CMusicManager::GetInst().CreateUISound(Chime);
        Succeed(Texts::MergingWorked);
    } else {
        constexpr uint32_t Crumbles = 1207;
        CMusicManager::GetInst().CreateUISound(Crumbles);
        Refuse(Texts::MergingFailed);
    }
}

} // namespace game
