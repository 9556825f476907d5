// Where a game begins: the heroes on their stage, one after the other, and what each can do. The player unlocks one,
// and enters the town with it.
#pragma once

#include "game/screens/title/HeroStage.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

#include <array>

namespace game {

struct PlayerContent;
struct SkillUpContent;

class SelectRoleMediator : public ResourceMediator, public SingletonObject<SelectRoleMediator> {
public:
    SelectRoleMediator() : ResourceMediator("panel_ui_selectrole", false, true) {}

    void Open(Handler<> callback = {}) override; // after its stage has come, unless that stands there already
    using ResourceMediator::Open;

    void Loading() override;
    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void GoBack() override;

private:
    void StartEffect();
    void OnStartEffectFinished();
    void SetSomebtnActive(bool bActive);

    // --- who is shown ---
    const PlayerContent* ShownHero() const;
    void SetSelectRole(int32_t heroID);
    void ShowWhoItIs(const PlayerContent& hero);
    void ShowAttributes(const PlayerContent& hero);
    void ShowSkills(const PlayerContent& hero);

    // --- whether it may be played ---
    void CheckLocked();
    bool IsEarned(const PlayerContent& hero) const; // what it waits for has been done
    void ShowLock(const std::string& button, bool usable, const std::string& condition);
    void OnClickLock();
    bool CheckPopupHeroGift() const; // the hero pack has a hero that the player has not
    void OfferHeroGift();
    void OfferSpecialHeroGift(const PlayerContent& hero);

    void OnEnterClick();

    Bound<CButton> btn_back{this, "(Button)back"};
    Bound<CButton> btn_enterGame{this, "(Button)ok"};
    Bound<CButton> btn_pay{this, "(Button)diamondresouce"};
    Bound<CButton> btn_left{this, "(Button)last"};
    Bound<CButton> btn_right{this, "(Button)next"};
    Bound<CButton> btn_lock{this, "(Button)lock"};
    Bound<CButton> btn_heroGift{this, "(Button)herogift"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> lab_level{this, "(Label)job"};
    Bound<CLabel> lab_describe{this, "(Label)describe"};
    Bound<CLabel> lab_lock{this, "(Label)lockcondition"};
    Bound<CLabel> lab_costNum{this, "(Label)costnum"};
    Bound<CUITexture> tex_skillbg{this, "(Texture)skillbg"};
    Bound<CLabel> lab_globalSkill{this, "(Label)globalskill"};

    struct Attribute {
        Attribute(WidgetHolder* screen, const std::string& name)
            : button(screen, "(Button)" + name), key(screen, "(Label)" + name),
              value(screen, "(Label)" + name + "value") {}
        Bound<CButton> button;
        Bound<CLabel> key;
        Bound<CLabel> value;
    };
    std::array<Attribute, 3> m_attributes{Attribute(this, "strength"), {this, "agility"}, {this, "intelligence"}};

    struct Skill {
        Skill(WidgetHolder* screen, const std::string& name)
            : button(screen, "(Button)" + name), icon(screen, "(Texture)" + name) {}
        Bound<CButton> button;
        Bound<CUITexture> icon;
    };
    Skill m_tianfu{this, "tianfu"}; // the talent
    std::array<Skill, 3> m_skills{Skill(this, "skill1"), {this, "skill2"}, {this, "skill3"}};

    HeroStage m_stage;
    int32_t m_curSelectRole = 0; // PlayerContent
    size_t m_unlocked = 0;       // heroes that the player has, when the locks were looked at last
    UITweenControl<engine::TweenAlpha> twAlpha;
};

} // namespace game
