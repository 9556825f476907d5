// An attribute of the piece that is reforged or enchanted, with what the work can make of it.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CCheckbox.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

namespace game {

class RemakeAttr : public WidgetHolder {
public:
    using Item = engine::Ref<ItemData>;
    using Attribute = engine::Ref<ItemAttr>;

    explicit RemakeAttr(CPanel& panel, const Attribute& attr) : WidgetHolder(panel), m_attr(attr) {}

    const Attribute& Attr() const { return m_attr; }
    void CreateParticle(); // it has changed

protected:
    // Its name and value, and others in the form that it has.
    struct Words {
        std::string now;
        std::string (*form)(double);
    };
    Words Describe() const; // empty for kinds that are never shown

    Bound<CLabel> lab_attr{this, "(Label)attr"};

private:
    Attribute m_attr;
};

// Can be chosen; shows between which values a new one lies.
class ChongzhuAttr final : public RemakeAttr {
public:
    static constexpr const char* Component = "component_xilian_attr";
    ChongzhuAttr(CPanel& panel, const Attribute& attr, const Item& equip, Handler<const Attribute&> chosen);

    void SetAttr(const ItemData& equip); // reads it again
    void SetCheckEnable(bool enable);
    void SetChosen(bool chosen) { attrCheckbox->SetIsChecked(chosen); }

private:
    Bound<CCheckbox> attrCheckbox{this, "(Toggle)attr"};
    Bound<CSprite> spr_checkmark{this, "(Sprite)itemcheckmark1"};
};

// Shows what enchanting makes of it, as long as it can.
class FumoAttr final : public RemakeAttr {
public:
    static constexpr const char* Component = "component_zengfu_attr";
    FumoAttr(CPanel& panel, const Attribute& attr, const Item& equip);

    void SetAttr(const ItemData& equip); // reads it again
};

} // namespace game
