/*
 * Lists the jewel combinations that pass two filters, a grade by toggles and a mode by popup list.
 * A change to either leads to SetPeifangList, which collects the matching table rows in m_shown
 * and hands them to the long list, whose rows draw themselves by index in InitData.
 */
#include "game/screens/forge/JewelPeifangPanel.hpp"

#include "game/core/Common.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"

namespace game {

// --- a combination ---

void JewelPeifangComponent::InitData(int index) {
    const JewelContent& peifang = *m_list[static_cast<size_t>(index)];
    const int32_t jewels[] = {peifang.jewel1, peifang.jewel2, peifang.jewel3};
    for (size_t i = 0; i < std::size(jewels); ++i) {
        const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(jewels[i]);
        if (!row) {
            continue;
        }
        UITool::LoadIconTexture(*m_jewels[i].icon, row->m_icon, eResType::ItemOrEquip, true);
        UITool::ShowQuality(*m_jewels[i].quality, *m_jewels[i].qualityBg, row->Quality);
        ItemTipMediator::ShowWhileHeld(*m_jewels[i].icon, jewels[i], 1);
    }
    lab_describe->SetText(Common::GetTextS(peifang.Describe, peifang.DesArg));
}

// --- the page ---

JewelPeifangPanel::JewelPeifangPanel(WidgetHolder* screen)
    : m_peifangComponent(screen, "(DynamicComponent)peifangcomponent", "component_peifang"),
      lab_nothing(screen, "(Label)nosets"),
      m_PopupList(screen, "(PopupList)selectmode"), m_grades{{screen, "(Toggle)perfect"},
                                                             {screen, "(Toggle)normal"},
                                                             {screen, "(Toggle)good"}} {}

void JewelPeifangPanel::AddEvent() {
    m_PopupList->SetSelectionChange([this](const CPopupList& list, const std::string& text) {
        const std::vector<std::string> modes = list.GetItem();
        // The position in the popup list is taken as the mode, which holds while All is 0 and
        // UpdatePanel adds the texts in the order of the modes.
        m_currSelectMode = static_cast<int32_t>(std::ranges::find(modes, text) - modes.begin());
        SetPeifangList();
    });
    for (const auto& grade : m_grades) {
        grade->SetClickDelegate([this] { SetPeifangList(); });
    }
}

void JewelPeifangPanel::UpdatePanel() {
    std::vector<std::string> modes;
    // After the modes that come before FirstFamily there are eight jewel families, whose texts
    // must follow AllJewels without a gap.
    for (int32_t mode = All; mode < FirstFamily + 8; ++mode) {
        modes.push_back(Common::GetText(Texts::AllJewels + mode));
    }
    // All grades are switched on before the list is built, so it opens without a grade filter.
    for (const auto& grade : m_grades) {
        grade->SetIsChecked(true);
    }
    m_PopupList->SetItems(modes);
    m_PopupList->SetSelection(0);
    SetPeifangList();
}

void JewelPeifangPanel::SetPeifangList() {
    constexpr int MostRows = 9; // two more than can be seen
    // Holds pointers into the table, not copies. The long list gets the address of m_shown itself,
    // so the two have to stay in step: a change here needs another ShowLong.
    m_shown.clear();
    for (const auto& [key, peifang] : HolderManager::m_JewelHolder.GetDict()) {
        if (IsShown(peifang)) {
            m_shown.push_back(&peifang);
        }
    }
    m_peifangComponent.ShowLong(static_cast<int>(m_shown.size()), MostRows, {}, &m_shown);
    lab_nothing->SetActive(m_shown.empty());
}

bool JewelPeifangPanel::IsShown(const JewelContent& peifang) const {
    // The last three digits of the key give the grade, in the order of m_grades: an ending of 001
    // gives 1, normal; 002 gives 2, good; 003 gives 0, perfect. Reordering the toggles would break
    // this.
    if (!m_grades[peifang.Key % 1000 % 3]->IsChecked()) {
        return false;
    }
    // This mode goes by the combination's key in the skill manager's list, not by its jewels. The
    // grade filter above still applies.
    if (m_currSelectMode == Active) {
        const std::vector<int32_t>& active = SkillManager::GetInst().JewelList();
        return std::ranges::find(active, peifang.Key) != active.end();
    }
    // The first family covers 44000001 to 44000003, the second starts at 44000004. One jewel of
    // the family is enough for a combination to be shown. For All the number has no meaning, and
    // the test below doesn't get as far as using it.
    const int32_t family = 44000001 + 3 * (m_currSelectMode - FirstFamily); // three grades each
    return m_currSelectMode == All ||
           std::ranges::any_of(std::array{peifang.jewel1, peifang.jewel2, peifang.jewel3},
                               [&](int32_t jewel) { return jewel >= family && jewel < family + 3; });
}

} // namespace game
