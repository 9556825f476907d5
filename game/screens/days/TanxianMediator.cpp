/*
 * Shows the hero's trails as a list with the chosen one in detail, and starts its battle. InitData
 * first calls SetData with null to blank the details, then fills the list and chooses the first
 * trail; a choice calls SetData with that trail. The start button enters battle with m_currData,
 * so SetData sets that field and the button's state together.
 */
#include "game/screens/days/TanxianMediator.hpp"

#include "game/core/Common.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/TanxianManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"

namespace game {

REGISTER_SCREEN(TanxianMediator);

// --- a trail in the list ---

TanxianComponent::TanxianComponent(CPanel& panel, const engine::Ref<TanxianData>& data, Handler<> onChosen)
    : WidgetHolder(panel) {
    lab_name->SetText(TanxianManager::GetTanxianName(data->TanxianID()));
    checkbox_select->SetChoice(eToggleGroup::TanxianSelect, std::move(onChosen));
}

void TanxianComponent::Choose() {
    checkbox_select->SetIsChecked(true);
}

// --- the screen ---

void TanxianMediator::AddEvent() {
    btn_start->SetClickDelegate([this] { TanxianManager::GetInst().EnterBattle(m_currData); });
}

void TanxianMediator::UpdatePanel() {
    BaseMediator::UpdatePanel();
    BlurBehind();
    InitData();
}

void TanxianMediator::InitData() {
    SetData(nullptr);
    m_tanxianList.Clear();
    for (const auto& data : Hero().TanxianData()) {
        // The handler keeps its own copy of the reference, as the loop variable is gone by the
        // time of a tap.
        m_tanxianList.Add(data, [this, data] { SetData(data); });
    }
    m_tanxianList.Done();
    if (!m_tanxianList.empty()) {
        m_tanxianList[0].Choose();
    }
}

void TanxianMediator::SetData(const engine::Ref<TanxianData>& data) {
    const TanxianContent* const row = data ? HolderManager::m_TanxianHolder.GetStaticInfo(data->TanxianID()) : nullptr;
    // A trail whose row is missing counts as none: m_currData is cleared, the button is unusable
    // and the texts are those for no trail.
    m_currData = row ? data : nullptr;
    btn_start->SetUsable(row != nullptr);
    lab_target->SetText(Common::GetText(row ? row->Target : Texts::NoTrailYet));
    lab_describe->SetText(Common::GetText(row ? row->Describe : Texts::WhereTrailsComeFrom));
    lab_times->SetText("");
    lab_award->SetActive(row != nullptr);
    m_awards.Clear();
    if (!row) {
        return;
    }
    lab_times->SetText(Common::GetTextS(Texts::TriesLeft, GreenOrRed(data->Times() > 1, " ", data->Times(), " ")));
    if (const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(row->ChallengeID)) {
        for (const auto& [award] : challenge->FirstAward) {
            // An award needs an item and a count; entries that are too short or start with 0 are
            // passed over.
            if (award.size() >= 2 && award[0] != 0) {
                m_awards.Add(award[0], award[1], challenge->BattleType);
            }
        }
        m_awards.Done(ScrollTo::Nowhere);
    }
}

} // namespace game
