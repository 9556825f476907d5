/*
 * Shows the monsters race by race, with the summed bonuses of the hero's whole collection.
 * UpdatePanel builds the race titles and chooses the first, whose toggle calls ShowPage. That only
 * queues the monsters of the race; Update then turns the queue into cards, one at a time. When a
 * card reports a raised monster, the cards, red points and totals are brought up to date in place,
 * without building the page again.
 */
#include "game/screens/album/CollectMediator.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/core/Common.hpp"
#include "game/features/growth/CollectManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"

namespace game {

REGISTER_SCREEN(CollectMediator);

// --- a race ---

CollectTitleComponent::CollectTitleComponent(CPanel& panel, const CollectLockContent& page, Handler<> onChosen)
    : WidgetHolder(panel), m_PhyleType(page.Race) {
    lab_name->SetText(Common::GetPhyleString(page.Race));
    UITool::LoadIconTexture(*tex_phyle, page.PhypleSign, eResType::ItemOrEquip);
    checkbox_select->SetChoice(eToggleGroup::CollectSelect, std::move(onChosen));
    CheckRedPoint();
}

// Goes through the toggle, so that its mark and the page opened by its handler agree.
void CollectTitleComponent::Choose() {
    checkbox_select->SetIsChecked(true);
}

void CollectTitleComponent::CheckRedPoint() {
    spr_redpoint->SetActive(CollectManager::GetInst().ShowRedPoint(m_PhyleType));
}

// --- a bonus ---

CollectAttrComponent::CollectAttrComponent(CPanel& panel, const std::string& text) : WidgetHolder(panel) {
    if (CLabel* const label = panel.Get<CLabel>("(Label)attr")) {
        label->SetText(text);
    }
}

// --- the album ---

void CollectMediator::AddEvent() {
    ResourceMediator::AddEvent();
    // Kept before ShowPage moves the list for the first time. Each shift starts from this place,
    // so shifts do not add up.
    m_cardsPlace = m_cards.List().LocalPosition();
}

void CollectMediator::ResetLabelLanguage() {
    SetStaticLabel("(Label)race", Texts::Race);
    SetStaticLabel("(Label)choiceequip", Texts::Collection);
}

void CollectMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    OpenEffect();
    m_titleList.Clear();
    for (const auto& [key, page] : HolderManager::m_CollectLockHolder.GetDict()) {
        m_titleList.Add(page, [this, race = page.Race] { ShowPage(race); });
    }
    m_titleList.Done();
    if (!m_titleList.empty()) {
        m_titleList[0].Choose();
    }
    CheckTotal();
}

// Drops what was still queued for the race before, or its cards would appear among the new ones.
// The timer starts again too, so the first card comes after one pause.
void CollectMediator::ShowPage(uint8_t race) {
    m_cards.Clear();
    m_missing.clear();
    creatTime = 0;
    for (const auto& [key, monster] : HolderManager::m_CollectHolder.GetDict()) {
        if (monster.Race == race) {
            m_missing.push_back(&monster);
        }
    }
    const engine::Grid* const grid = m_cards.List().CDynamicUIGrid();
    const bool isAlone = grid && m_missing.size() == 1; // then it stands in the middle
    m_cards.List().SetLocalPosition(m_cardsPlace + engine::Vector3(isAlone ? grid->cellWidth / 2 : 0, 0, 0));
}

void CollectMediator::Update() {
    constexpr float Pause = 0.1f; // so that no frame draws more than one monster
    // Ten monsters thus need at least a second to appear. At most one card is added in a frame,
    // however long that frame took.
    creatTime += engine::Clock::Delta();
    if (m_missing.empty() || creatTime < Pause) {
        return;
    }
    creatTime = 0;
    m_cards.Add(*m_missing.front(), [this] { MonsterIsRaised(); });
    m_cards.Done();
    m_missing.pop_front();
}

void CollectMediator::MonsterIsRaised() {
    for (const auto& card : m_cards) {
        card->ShowQuality(); // others of its race want the same souls
    }
    for (const auto& title : m_titleList) {
        title->CheckRedPoint();
    }
    CheckTotal();
}

// Counts all races, not just the open page. Two monsters that give 30 and 20 to the same attribute
// make one line of 50.
void CollectMediator::CheckTotal() {
    engine::OrderedMap<int32_t, int32_t> sums; // by eTechAttr
    for (const auto& monster : Hero().CollectData()) {
        if (const CollectContent* const row = HolderManager::m_CollectHolder.GetStaticInfo(monster->CollectID())) {
            SkillManager::TechAttrs bonus;
            SkillManager::InsertTechAttr(bonus, CollectManager::GetAttr(*row, monster->Quality()), 1);
            for (const auto& [attribute, value] : bonus) {
                sums[attribute] += value;
            }
        }
    }
    m_attrs.Clear();
    for (const auto& [attribute, value] : sums) {
        // Shares are kept in hundredths of a percent: 250 is shown as 2.5 percent.
        const std::string number = SkillManager::IsShare(attribute)
                                       ? engine::Concat(static_cast<float>(value) / 100, "%")
                                       : engine::ToText(value);
        m_attrs.Add(engine::Concat(Common::GetAttrString(attribute), " + ", number));
    }
    m_attrs.Done(ScrollTo::Nowhere);
    lab_total->SetText(sums.Empty() ? "" : Common::GetText(Texts::YourBonuses));
}

} // namespace game
