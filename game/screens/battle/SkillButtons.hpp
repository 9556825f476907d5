// What the pad of a fight is made of: a skill of the hero, and his roll. Both have to rest after each use.
#pragma once

#include "game/core/time/FightClock.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class CInitiativeSkill;

bool HeroMayAct(); // not while a boss is shown, or while a cart carries him

class CooldownButton : public WidgetHolder {
public:
    void SetCountDown(float seconds, float whole);
    bool IsReady() const { return m_ready; }
    void ShowCountDown(); // every frame
    bool CanBeTouched() const;

protected:
    CooldownButton(CPanel& panel, const std::string& button, const std::string& shade, const std::string& icon,
                   const std::string& seconds);
    void SetVisible(bool visible);
    void Explain(int32_t textID); // why it cannot be used now

    Bound<CButton> skillButton;
    Bound<CSprite> CDShade;
    Bound<CUITexture> m_cutSkill_Icon;
    Bound<CLabel> cdCountDown;

private:
    FightTimer timeControl;
    float countDown = 1; // the whole rest
    bool m_ready = true;
    FightTimer m_explained;
};

class SkillButtonComponent final : public CooldownButton {
public:
    SkillButtonComponent(CPanel& panel, int number); // from 1 on
    void BindSkill(uint32_t skillID);                // of the hero; 0: it has none here
    uint32_t GetSkillID() const { return m_skillID; }
    void OnSkillButton();
    void UpdateSkillState(); // every frame

private:
    void ShowReach() const; // while it is held
    void LetGo();
    const CInitiativeSkill* Skill() const;
    void CheckGray();
    void ShowCost(const CInitiativeSkill& skill);

    Bound<CSprite> spr_bg;
    Bound<CLabel> lab_unlock;
    Bound<CLabel> mpCost;
    uint32_t m_skillID = 0;
    int32_t m_needLevel = 0;
    bool m_learned = false;
    bool m_bMpEnough = true;
    bool m_costsMp = true; // or health
};

class RollComponent final : public CooldownButton {
public:
    explicit RollComponent(CPanel& panel);
    void BindRoll(); // shown once the god road has given it
    void OnSkillButton();

private:
    bool m_given = false;
};

} // namespace game
