/*
 * Sells lasting gifts for gold, one card for each eProtectUpType. The panel builds the cards and
 * passes every change of gold on to them, so that prices are coloured anew without rebuilding
 * anything. A card keeps only its type: level, price and limit are asked of ProtectUp whenever it
 * is drawn, and it is drawn again after each purchase.
 */
#include "game/screens/skills/ProtectUpMediator.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"

namespace game {

REGISTER_SCREEN(ProtectUpMediator);

using engine::Concat;

namespace {

// The type itself is the index into this table, so the rows must stay in the order of the enum,
// and a new type needs a row here.
constexpr struct {
    int32_t name; // text
    const char* icon;
} Looks[] = {
    // by eProtectUpType
    {Texts::Hp, "item_relicsjewel_red"},
    {Texts::Defence, "item_relicsjewel_yellow"},
    {Texts::HpRegeneration, "item_relicsjewel_green"},
};

} // namespace

// --- a gift ---

ProtectUpComponent::ProtectUpComponent(CPanel& panel, eProtectUpType type) : WidgetHolder(panel), m_type(type) {
    btn_buy->SetClickDelegate([this] { OnClickBuy(); });
    UITool::LoadIconTexture(*tex_skill, Looks[static_cast<size_t>(type)].icon, eResType::ItemOrEquip, true);
    SetProtectUp();
}

void ProtectUpComponent::SetProtectUp() {
    constexpr int32_t LevelsOfQuality = 20;
    const std::string name = Common::GetText(Looks[static_cast<size_t>(m_type)].name);
    const int32_t level = ProtectUp::GetLevel(m_type);
    const int32_t total = level * ProtectUp::PerLevel(m_type);
    // With 10 per level at level 3, the name line says +10, the next one 30 and the heroes' one
    // 15. The half is a whole number, so a total of 15 gives heroes 7.
    lab_Name->SetText(Concat(name, " ", InGreen("+", ProtectUp::PerLevel(m_type))));
    lab_total->SetText(Concat(Common::GetText(Texts::LamplighterHas), name, " ", InGreen(total)));
    lab_heroTotal->SetText(Concat(Common::GetText(Texts::HeroIsBlessedWith), name, " ", InGreen(total / 2)));
    lab_level->SetText(level);
    // Quality starts at 1 and rises every 20 levels: levels 0 to 19 give 1, level 20 gives 2.
    UITool::ShowQuality(*spr_card_frame, *tex_quality, 1 + level / LevelsOfQuality);

    const bool isAtMost = ProtectUp::IsAtMost(m_type);
    lab_max->ShowGroup(isAtMost);
    btn_buy->ShowGroup(!isAtMost);
    CheckPrice(Account().Gold());
}

void ProtectUpComponent::CheckPrice(int32_t currGold) {
    UITool::ShowPrice(*lab_price, ProtectUp::GetPrice(m_type), currGold);
}

void ProtectUpComponent::OnClickBuy() {
    constexpr uint32_t Success = 10001601; // UIEffectContent
    // When Raise returns false nothing was bought, and the card stays as it is.
    if (ProtectUp::Raise(m_type, &ProtectUpMediator::GetInst())) {
        SetProtectUp();
        // The last glow goes first, so that quick purchases don't pile them up.
        tex_skill->ReleaceParticle();
        tex_skill->CreateParticle(Success);
        CMusicManager::GetInst().CreateUISound(1065);
    }
}

// --- the lamplighter ---

void ProtectUpMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    m_protectUplList.Show(std::array{eProtectUpType::Hp, eProtectUpType::Defence, eProtectUpType::HpRate});
}

void ProtectUpMediator::SetGold(int32_t goldNum) {
    ResourceMediator::SetGold(goldNum);
    for (const auto& card : m_protectUplList) {
        card->CheckPrice(goldNum);
    }
}

} // namespace game
