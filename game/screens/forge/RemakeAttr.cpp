/*
 * Writes the lines for the attributes of equipment that is being reworked: one kind adds the range
 * in which a new value lies, the other the value after one more enchantment. Both start from
 * Describe(), which hands back the current text together with the formatter that suits it, so
 * further numbers on the line look like the first. SetAttr() reads the same attribute object
 * again, so it must be called after the value has changed.
 */
#include "game/screens/forge/RemakeAttr.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/ui/Panel.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/screens/tips/AttrTexts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"

namespace game {

using engine::Concat;

namespace {

std::string Whole(double value) {
    return engine::ToText(engine::Saturate<int64_t>(value));
}

std::string Percent(double value) {
    char text[32];
    std::snprintf(text, sizeof text, value < 0.001 ? "%.2f%%" : "%.1f%%", value * 100);
    return text;
}

} // namespace

// The text that AttrTexts gives for the value decides the form: a trailing percent sign selects
// Percent, otherwise Whole. Without a name the text stays empty, and both SetAttr() methods then
// leave the label alone.
RemakeAttr::Words RemakeAttr::Describe() const {
    const AttrTexts::Line line = AttrTexts::OfEquip(m_attr->Key(), m_attr->Value());
    const bool isPercent = line.value.ends_with('%');
    if (line.name.empty()) {
        return {"", Whole};
    }
    return isPercent ? Words{Concat(line.name, "+", Percent(m_attr->Value())), Percent}
                     : Words{Concat(line.name, " + ", Whole(m_attr->Value())), Whole};
}

void RemakeAttr::CreateParticle() {
    constexpr uint32_t Spark = 10003701;
    constexpr engine::Vector3 Place{0, -29, 0};
    lab_attr->ReleaceParticle();
    const engine::Object* const label = lab_attr->ElementObj();
    const engine::Panel* const list = label ? engine::Panel::Above(*label) : nullptr;
    if (list && !list->Shows(label->GetTransform().Position())) {
        return; // it is scrolled out of sight, and no list cuts effects off
    }
    lab_attr->CreateParticle(Spark, [](CUIEffectLoading& spark) {
        spark.EffectObj()->GetTransform().SetLocalPosition(Place);
        spark.PlayOverRelease();
    });
}

// --- reforging ---

ChongzhuAttr::ChongzhuAttr(CPanel& panel, const Attribute& attr, const Item& equip, Handler<const Attribute&> chosen)
    : RemakeAttr(panel, attr) {
    attrCheckbox->SetIsChecked(false);
    // Unchecking reports an absent attribute, so the owner learns that nothing is chosen.
    attrCheckbox->SetClickDelegate([this, chosen = std::move(chosen)] {
        if (attrCheckbox->Enable()) {
            chosen(attrCheckbox->IsChecked() ? Attr() : Attribute());
        }
    });
    SetAttr(*equip);
}

void ChongzhuAttr::SetAttr(const ItemData& equip) {
    constexpr float Rim = 25; // of the light behind the text
    const Words words = Describe();
    if (!words.now.empty()) {
        const auto range =
            ItemManager::GetInst().GetAttrRange(equip.Quality(), Attr()->Key(), equip.EquipLevel(), false);
        const std::string lowest = words.form(range.Value(range.min));
        const std::string highest = words.form(range.Value(range.max));
        lab_attr->SetText(words.now + InGreen("(", lowest, " - ", highest, ")"));
    }
    // Must follow SetText(), as the width comes from the label: 150 wide gives 2 * (150 + 25) =
    // 350.
    spr_checkmark->SetSpriteSize({2 * (lab_attr->LabelSize().x + Rim), spr_checkmark->GetSpriteSize().y});
}

void ChongzhuAttr::SetCheckEnable(bool enable) {
    constexpr engine::Color Ready{255, 242, 149, 1};
    constexpr engine::Color Off{142, 142, 142, 1};
    attrCheckbox->SetEnable(enable);
    lab_attr->SetColor(enable ? Ready : Off);
}

// --- enchanting ---

FumoAttr::FumoAttr(CPanel& panel, const Attribute& attr, const Item& equip) : RemakeAttr(panel, attr) {
    SetAttr(*equip);
}

void FumoAttr::SetAttr(const ItemData& equip) {
    const Words words = Describe();
    if (!words.now.empty()) {
        const double next = Attr()->Value() * (1 + DEFINE::EQUIP_FUMO_VALUE);
        // At the limit there is no next value to promise. Before it, a rate of 0.1 would show 200
        // as 200 -> 220.
        const bool isLast = equip.FumoNum() >= DEFINE::MAX_FUMO_NUM;
        lab_attr->SetText(isLast ? words.now : words.now + InGreen(" -> ", words.form(next)));
    }
}

} // namespace game
