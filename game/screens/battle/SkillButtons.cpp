/*
 * Draws and works the buttons for skills and the roll. CooldownButton holds what they share: a
 * timer, the shade with its seconds, and a message that is not repeated at every tap.
 * SkillButtonComponent adds learning, cost and reach, and RollComponent adds whether the roll has
 * been granted. The flags set while drawing, such as m_ready and m_bMpEnough, are the ones the
 * taps go by, so the buttons must be updated each frame for taps to be judged rightly.
 */
#include "game/screens/battle/SkillButtons.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Touch.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

// The common gate for attack, skills and roll: the hero needs a model, must be alive, and nothing
// that holds him may forbid deciding.
bool HeroMayAct() {
    const Avatar& hero = Avatar::GetInst();
    return hero.Body().Model() && !hero.IsDead() && !hero.Holds().Forbid(&Hold::deciding);
}

namespace {

// What is thrown at somebody is not wasted on nobody.
bool NeedsSomebody(const SkillContent& skill) {
    // The search for an enemy runs only for aimed skills; others pass at once.
    return IsAimed(skill) && !Avatar::GetInst().Aim().NearestAround(skill);
}

} // namespace

// --- resting ---

CooldownButton::CooldownButton(CPanel& panel, const std::string& button, const std::string& shade,
                               const std::string& icon, const std::string& seconds)
    : WidgetHolder(panel), skillButton(this, button), CDShade(this, shade), m_cutSkill_Icon(this, icon),
      cdCountDown(this, seconds) {
    CDShade->SetFillAmount(0);
    cdCountDown->SetText("");
}

void CooldownButton::SetCountDown(float seconds, float whole) {
    // Kept above zero because ShowCountDown divides by it; a skill without a cooldown would
    // otherwise divide by 0.
    countDown = std::max(whole, 0.01f);
    timeControl.SetTimer(seconds);
    // Set here too, so that a tap before the next frame already sees the new rest.
    m_ready = seconds <= 0;
}

void CooldownButton::ShowCountDown() {
    const float left = timeControl.IsStart() ? std::max(timeControl.GetLeftTime(), 0.0f) : 0;
    m_ready = left <= 0;
    CDShade->SetFillAmount(std::min(left / countDown, 1.0f));
    // With 2.3 of 10 seconds left the shade fills 0.23 and the label says 3. Rounding up keeps it
    // from showing 0 while the button still rests.
    cdCountDown->SetText(m_ready ? "" : engine::ToText(static_cast<int32_t>(std::ceil(left))));
}

bool CooldownButton::CanBeTouched() const {
    return engine::EventCamera::Reaches(skillButton->ElementObj());
}

// Whoever keeps tapping is told once.
void CooldownButton::Explain(int32_t textID) {
    constexpr float Once = 3; // seconds
    if (!m_explained.IsStart() || m_explained.IsExpired(false)) {
        Refuse(textID);
    }
    // Restarted by each tap, told or not. Tapping every second stays silent throughout; the
    // message returns after a pause of three seconds.
    m_explained.SetTimer(Once);
}

void CooldownButton::SetVisible(bool visible) {
    skillButton->SetActive(visible);
}

// --- a skill ---

SkillButtonComponent::SkillButtonComponent(CPanel& panel, int number)
    : CooldownButton(
          panel, engine::Concat("(Button)joystick_skill", number), engine::Concat("(Sprite)joystick_cd", number),
          engine::Concat("(Texture)joystick_skillicon", number), engine::Concat("(Label)joystick_cdtime", number)),
      spr_bg{this, engine::Concat("(Sprite)joystick_skillfloor", number)},
      lab_unlock{this, engine::Concat("(Label)unlock", number)}, mpCost{this, engine::Concat("(Label)mp", number)} {
    skillButton->SetClickDelegate([this] { OnSkillButton(); });
    // Holding the button shows the reach, and letting go decides whether the skill is used.
    skillButton->HoldForTip([this] { ShowReach(); }, [this] { LetGo(); });
}

void SkillButtonComponent::ShowReach() const {
    constexpr uint32_t Circle = 1; // SkillEffectContent
    if (Skill() && m_learned && HeroMayAct()) {
        const SkillContent& skill = *Skill()->GetSkillInfo();
        // For a skill on himself the radius is the third range argument, so there must be more
        // than two. Otherwise the usual reach is drawn.
        const bool onHimself = skill.AffectType == eAffectType::AffectSelf && skill.RangeArgs.size() > 2;
        Avatar::GetInst().SetSkillEffect(Circle, onHimself ? skill.RangeArgs[2] : ReachOf(skill));
    }
}

// On the button it is used; whoever slides off it has thought better of it.
void SkillButtonComponent::LetGo() {
    // The circle goes first, whether or not the skill is used afterwards.
    Avatar::GetInst().SetSkillEffect(0);
    const engine::Touch* const finger = engine::Touch::Current();
    if (finger && finger->hovered.Get() == skillButton->ElementObj()) {
        OnSkillButton();
    }
}

// The hero's own record of it, which its battles make anew.
const CInitiativeSkill* SkillButtonComponent::Skill() const {
    // Looked up at each call and not stored, since a kept pointer would outlive the record it
    // points to. An id of 0 means that no skill is bound.
    return m_skillID != 0 ? Avatar::GetInst().Skills().FindInitiativeSkill(m_skillID) : nullptr;
}

// An id of 0, or one the hero does not have, hides the button and leaves the rest as it was.
void SkillButtonComponent::BindSkill(uint32_t skillID) {
    m_skillID = skillID;
    const CInitiativeSkill* const skill = Skill();
    SetVisible(skill);
    if (!skill) {
        return;
    }
    const SkillUpContent* const row = skill->GetSkillUpInfo() ? skill->GetSkillUpInfo()->SkillUpLoader() : nullptr;
    const auto record = SkillManager::GetInst().GetSkill(static_cast<int32_t>(skill->GetSkillUpID()));
    // A record alone is not enough: at level 0 the skill still counts as not learned.
    m_learned = record && record->Level() > 0;
    m_needLevel = row ? row->NeedLevel : 0;
    UITool::LoadShieldIcon(*m_cutSkill_Icon, row ? row->SkillIcon : skill->GetSkillInfo()->Icon, eResType::Skill,
                           eShieldHeadIconType::Round);
    // Takes over the rest already running, so a skill bound in the middle of its cooldown goes on
    // from there.
    SetCountDown(skill->CD(), skill->GetSkillInfo()->CD);
    CheckGray();
}

void SkillButtonComponent::CheckGray() {
    // For a skill that needs level 20 a hero of 15 sees Lv.20. From 20 on the text is gone, but
    // the button stays grey until the skill is learned.
    const bool tooYoung = !m_learned && Hero().Level() < m_needLevel;
    spr_bg->SetGrayscale(!m_learned || Avatar::GetInst().Holds().IsNotCtrl());
    // Being held only greys the button; its events are switched off only for a skill not learned.
    skillButton->EnabledEvent(m_learned);
    lab_unlock->SetText(tooYoung ? engine::Concat("Lv.", m_needLevel) : "");
}

void SkillButtonComponent::UpdateSkillState() {
    ShowCountDown();
    // The countdown above is drawn in any case, the rest only while the hero has the skill.
    if (const CInitiativeSkill* const skill = Skill()) {
        CheckGray();
        ShowCost(*skill);
    }
}

void SkillButtonComponent::ShowCost(const CInitiativeSkill& skill) {
    const SkillUpContent* const row = skill.GetSkillUpInfo() ? skill.GetSkillUpInfo()->SkillUpLoader() : nullptr;
    // Without a row there is no cost to read, so the label and the flags keep their last values.
    if (!row) {
        return;
    }
    const Avatar& hero = Avatar::GetInst();
    const int32_t cost = skill.GetSkillUpInfo()->GetCostValue();
    const bool inMp = row->CostType == eSkillUpCostType::MpValue || row->CostType == eSkillUpCostType::MaxMp;
    m_costsMp = inMp;
    // Despite its name it covers both kinds of cost. Having exactly the cost is enough, and the
    // hero's skills must also agree through CanPay.
    m_bMpEnough =
        (inMp ? hero.Health().GetMp() : hero.Health().GetHp()) >= cost && hero.Skills().CanPay(*skill.GetSkillInfo());
    m_cutSkill_Icon->SetColor(m_bMpEnough ? engine::Color{1, 1, 1, 1} : engine::Color{0.5f, 0.5f, 0.5f, 1});
    // Grey if it cannot be paid, else blue for Mp and red for Hp. The closing [-] ends the colour.
    const char* const colour = !m_bMpEnough ? "[b6b6b6]" : inMp ? "[00c0ff]" : "[ff3c68]";
    mpCost->SetText(engine::Concat(colour, inMp ? "Mp:" : "Hp:", cost, "[-]"));
}

void SkillButtonComponent::OnSkillButton() {
    if (!Skill() || !m_learned || !HeroMayAct()) {
        return;
    }
    // Only the first obstacle is told: cost, then rest, then a missing enemy. A resting skill that
    // is also too dear thus speaks of the cost. The flag is the one from the last ShowCost.
    if (!m_bMpEnough) {
        Explain(m_costsMp ? Texts::NotEnoughMp : Texts::NotEnoughHp);
    } else if (!IsReady()) {
        Explain(Texts::StillResting);
    } else if (NeedsSomebody(*Skill()->GetSkillInfo())) {
        Explain(Texts::NoEnemyWithinReach);
    } else {
        Avatar::GetInst().UseSkillManully(m_skillID, engine::Vector3(0), false);
    }
}

// --- the roll ---

RollComponent::RollComponent(CPanel& panel)
    : CooldownButton(panel, "(Button)roll", "(Sprite)rollcd", "(Texture)rollskillicon", "(Label)rollcdtime") {
    skillButton->SetClickDelegate([this] { OnSkillButton(); });
}

void RollComponent::BindRoll() {
    // Any value but 0 grants the roll. It is read only here, so a change shows after the next
    // BindRoll.
    m_given = GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::DoubleMiss) != 0;
    SetVisible(m_given);
    if (m_given) {
        UITool::LoadShieldIcon(*m_cutSkill_Icon, "skillicon_lingminqianghua", eResType::Skill,
                               eShieldHeadIconType::Round);
    }
}

void RollComponent::OnSkillButton() {
    Avatar& hero = Avatar::GetInst();
    // Not granted, or a hero who may not act: both branches fail and the tap does nothing, without
    // a message.
    if (m_given && HeroMayAct() && !IsReady()) {
        Explain(Texts::StillResting);
    } else if (m_given && HeroMayAct()) {
        // It tells the new rest.
        hero.HandelClick(eMouseClick::OnDoubleClick, hero.Body().GetPosition() + hero.Body().Forward());
    }
}

} // namespace game
