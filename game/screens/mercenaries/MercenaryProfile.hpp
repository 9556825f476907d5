// Who a mercenary is: name, race, growth and model, and behind two tabs its skills and its numbers. A member of the
// screens that show one.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/screens/shared/DetailComponent.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/widgets/CCheckbox.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/world/previews/NpcLoading.hpp"

namespace game {

struct MercenaryContent;

class MercenaryZhudongSkill : public WidgetHolder {
public:
    MercenaryZhudongSkill(CPanel& panel, int32_t skillID); // SkillContent

private:
    Bound<CButton> btn_skill{this, "(Button)zhudong"};
    Bound<CUITexture> m_skillTexture{this, "(Texture)zhudong"};
};

class MercenaryProfile {
public:
    explicit MercenaryProfile(WidgetHolder* screen);

    void TurnToSkills();
    void Show(const engine::Ref<MercenaryData>& data, bool ofHero); // whose bonuses count
    void Release() { m_avatarLoading.Release(); }                   // nobody is shown

    static const MercenaryContent* RowOf(const engine::Ref<MercenaryData>& data); // nullptr for an absent one as well

private:
    void ShowAttrs(const engine::Ref<MercenaryData>& data, bool ofHero);
    void ShowSkills(const MercenaryContent& row);

    Bound<CLabel> lab_name;
    Bound<CLabel> lab_phyle;
    Bound<CSprite> spr_hpRate;
    Bound<CSprite> spr_attackRate;
    Bound<CSprite> spr_defenceRate;
    Bound<CButton> btn_tianfu; // the talent
    Bound<CUITexture> tex_tianfu;
    Bound<CCheckbox> check_attr;
    Bound<CCheckbox> check_skill;
    Rows<DetailComponent> m_attrs;
    Rows<MercenaryZhudongSkill> m_active;
    NpcLoading m_avatarLoading;
    int32_t m_mercenaryID = 0; // of the model
};

} // namespace game
