/*
 * Offers skills for gold, one card for each place in the hero's SkillShopData. GoldShop runs the
 * panel, while the mediator supplies the price of a refresh, the refresh itself and the countdown.
 * A tap on a card passes through a check, then a question if there is a doubt, and only then a
 * purchase. Afterwards the card shows its empty face.
 */
#include "game/screens/skills/SkillShopMediator.hpp"

#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/screens/shared/Doubts.hpp"
#include "game/screens/tips/SkillTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

REGISTER_SCREEN(SkillShopMediator);

// --- a skill ---

SkillShopComponent::SkillShopComponent(CPanel& panel, int32_t pos) : WidgetHolder(panel) {
    btn_buy->SetClickDelegate([this] { OnClickBuy(); });
    SetSkillInfo(RecordAt(Hero().SkillShopData(), pos));
}

void SkillShopComponent::SetSkillInfo(const engine::Ref<SkillData>& data) {
    constexpr int32_t LevelsOfQuality = 5;
    const SkillUpContent* const row = data ? HolderManager::m_SkillUpHolder.GetStaticInfo(data->SkillUpID()) : nullptr;
    // An offer whose skill is not in the table counts as no offer. The other methods therefore
    // need to test m_skillData alone.
    m_skillData = row ? data : nullptr;
    for (const auto& [face, shown] : {std::pair("skill", row != nullptr), {"noskill", row == nullptr}}) {
        btn_item->ShowChild(face, shown);
    }
    // This level, with the extra ones, is for the label and the tip. The button and the frame
    // below go by the level of the offer itself.
    const int32_t shownLevel = row ? Player().GetExtraLevel(data->Level()) : 0; // as the hero's own page counts it
    SkillTipMediator::ShowWhileHeld(*btn_item, row, shownLevel);
    if (!row) {
        return;
    }
    const int32_t level = data->Level();
    // The offer carries the level to be reached: 1 is a skill to learn, 2 or more an upgrade of
    // one the hero has.
    const bool isKnown = level > 1;
    btn_buy->SetText(Common::GetText(isKnown ? Texts::Upgrade : Texts::Learn));
    if (engine::Sprite* const ground = btn_buy->MySprite()) {
        ground->SetPictureName(isKnown ? "btn_red" : "btn_blue2");
    }
    constexpr auto& Frames = DEFINE::EQUIP_QULITY_ITEM_FROOL;
    // Every five levels bring the next frame: level 4 takes frame 0, level 5 frame 1, level 12
    // frame 2. Both ends are clamped, so high levels keep the last frame.
    const auto quality = static_cast<size_t>(std::max(level / LevelsOfQuality, 0));
    UITool::LoadSprite(*spr_card_frame, "atlas_ui_singlegame", Frames[std::min(quality, Frames.size() - 1)]);
    UITool::LoadIconTexture(*tex_skill, row->SkillIcon, eResType::Skill, true);
    lab_skillName->SetText(Common::GetText(row->SkillName));
    lab_level->SetText(shownLevel);
    CheckPrice(Account().Gold());
}

void SkillShopComponent::CheckPrice(int32_t currGold) {
    if (m_skillData) {
        UITool::ShowPrice(*lab_price, SkillManager::GetLearnPrice(*m_skillData), currGold);
    }
}

void SkillShopComponent::OnClickBuy() {
    if (!m_skillData) {
        return;
    }
    const int32_t skillUpID = m_skillData->SkillUpID();
    // The reason is the number of a text, and 0 means that nothing stands in the way.
    if (const int32_t reason = SkillManager::GetInst().WhyNotLearn(skillUpID); reason != 0) {
        Refuse(reason);
        return;
    }
    // The answer may come later, when the card has another offer or none. So the offer is
    // remembered, and bought only if the card still bears the very same one.
    BuyUnlessInDoubt(DoubtOfSkill(skillUpID), [self = engine::Ref(this), offer = m_skillData] {
        if (self && self->m_skillData == offer) {
            self->Buy();
        }
    });
}

void SkillShopComponent::Buy() {
    const int32_t price = SkillManager::GetLearnPrice(*m_skillData);
    // The order matters: without enough gold the skill is not learned, and gold is taken only once
    // learning has succeeded. The price is read beforehand, while the offer is still on the card.
    if (Player().CheckGold(-price, &SkillShopMediator::GetInst()) &&
        SkillManager::GetInst().LearnSkillFromShop(m_skillData->Pos())) {
        Player().AddGold(-price, true);
        SetSkillInfo(nullptr);
    }
}

// --- the trainer ---

SkillShopMediator::SkillShopMediator()
    : GoldShop("panel_ui_skill", News::RefreshSkillShop, "(DynamicComponent)skill", "component_skill") {}

int32_t SkillShopMediator::RefreshPrice() const {
    return ItemManager::GetInst().GetRefreshGold();
}

void SkillShopMediator::BuyRefresh(int32_t price) {
    Player().AddGold(-price, true);
    SkillManager::GetInst().RefreshShop(false);
}

std::string SkillShopMediator::TimeText() const {
    return Common::GetTextS(Texts::NextGoodsIn, Common::TimeToString(SkillManager::GetInst().GetSkillShopLeftTime()));
}

} // namespace game
