/*
 * Fills the rows and the set block of an item's tip from table data. Attribute rows split a name
 * and a number over two labels, while the set block lays out its own labels with Stack, passing
 * one running height from the title through the parts to the bonuses. That height goes back to the
 * caller, who can then place what follows.
 */
#include "game/screens/tips/TipComponents.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/core/texts/MyConvert_Convert.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"

namespace game {

// The height counts downwards and y upwards, hence the minus. At height 100, a label 20 high with
// a gap of 5 goes to y = -100 and leaves 125. The text must be set before, since its size is read
// here.
void Stack(CLabel& label, float& height, float gap) {
    const engine::Vector3 place = label.LocalPosition();
    label.SetLocalPosition({place.x, -height, place.z});
    height += label.LabelSize().y + gap;
}

// --- lines ---

EquipTipComponent::EquipTipComponent(CPanel& panel, int32_t attribute, double value) : WidgetHolder(panel) {
    const auto [name, number] = AttrTexts::OfEquip(attribute, value);
    m_attr_key->SetText(name);
    m_attr_value->SetText(number);
}

ItemTipComponent::ItemTipComponent(CPanel& panel, const AttrTexts::Line& line) : WidgetHolder(panel) {
    // A line without a value moves its name to the wide label; the unused labels are emptied.
    const bool alone = line.value.empty();
    m_attr_key->SetText(alone ? "" : line.name);
    m_attr_value->SetText(line.value);
    m_attr_alone->SetText(alone ? line.name : "");
}

AttrTexts::Line ItemTipComponent::UseLine(int32_t use, const std::string& argument) {
    // The argument is in hundredths of a percent: "3500" gives 35 percent.
    const auto percent = [&] { return engine::ToText(MyConvert_Convert::ToSingle(argument) / 100) + "%"; };
    switch (use) {
    case eItemUseType::AddHP:
        return {Common::GetText(Texts::RestoresHp), percent()};
    case eItemUseType::AddPower:
        return {Common::GetText(Texts::RestoresMp), percent()};
    case eItemUseType::AddExp:
        return {Common::GetText(Texts::GivesExperience), argument};
    case eItemUseType::AddStrength:
        return {Common::GetText(Texts::StrengthForGood), argument};
    case eItemUseType::AddAgility:
        return {Common::GetText(Texts::AgilityForGood), argument};
    case eItemUseType::AddIntelligence:
        return {Common::GetText(Texts::IntelligenceForGood), argument};
    case eItemUseType::ForgetSkill:
        return {Common::GetText(Texts::ForgetsSkill), Common::GetText(Texts::Slot) + argument};
    case eItemUseType::MaxLevel:
        return {Common::GetText(Texts::RaisesLevelCap), argument};
    case eItemUseType::MaxSkillLevel:
        return {Common::GetText(Texts::RaisesSkillLevelCap), argument};
    default:
        return {};
    }
}

// --- a set ---

float SuitTipComponent::SetSuitInfo(const SuitContent& suit, const std::vector<int32_t>& ownList) {
    // The title counts the entries of ownList as they come, so the list should hold parts of this
    // set without duplicates.
    constexpr float Gap = 5;
    constexpr engine::Color Green{34 / 255.0f, 1, 34 / 255.0f, 1};
    constexpr engine::Color Grey{0.5f, 0.5f, 0.5f, 1};
    const auto owns = [&](int32_t equipID) { return std::ranges::count(ownList, equipID) > 0; };

    float height = 0;
    lab_suitName->SetText(engine::Concat(Common::GetText(suit.SuitName), " ", Common::GetText(Texts::SetOf), "(",
                                         ownList.size(), "/", suit.EquipList.size(), ")"));
    Stack(*lab_suitName, height, Gap);

    for (size_t i = 0; i < std::size(lab_suitParts); ++i) { // two stand side by side
        const bool known = i < suit.EquipList.size();
        const EquipContent* const part =
            known ? HolderManager::m_EquipHolder.GetStaticInfo(suit.EquipList[i]) : nullptr;
        CLabel& label = *lab_suitParts[i];
        label.SetText(part ? Common::GetText(part->Name) : "");
        if (known) {
            label.SetColor(owns(suit.EquipList[i]) ? Green : Grey);
            // The left part of a pair works on a copy, so the right one starts at the same height.
            // The line ends after an odd index or the last part: with five parts, the fifth closes
            // the third line alone.
            float below = height;
            Stack(label, below, Gap);
            const bool endsLine = i % 2 == 1 || i + 1 == suit.EquipList.size();
            height = endsLine ? below : height;
        }
    }

    size_t next = 0;
    for (const auto& [id, row] : HolderManager::m_SuitHolder.GetDict()) {
        // Rows of the same SuitType are the steps of one set, and the first three met get a label.
        // With two parts owned, a step that needs 2 turns green and one that needs 4 stays grey.
        if (row.SuitType == suit.SuitType && next < std::size(lab_suitAttrs)) {
            CLabel& label = *lab_suitAttrs[next++];
            label.SetColor(std::ranges::count_if(row.EquipList, owns) >= row.NeedNum ? Green : Grey);
            label.SetText(engine::Concat("(", int32_t{row.NeedNum}, Common::GetText(Texts::Pieces), ")",
                                         Common::GetText(row.DescribeID)));
            Stack(label, height, Gap);
        }
    }
    while (next < std::size(lab_suitAttrs)) {
        lab_suitAttrs[next++]->SetText("");
    }
    return height + 20;
}

} // namespace game
