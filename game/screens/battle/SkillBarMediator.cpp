/*
 * Runs the attack button, three skill buttons and the roll, by touch and by key. BindSkill gives
 * the buttons their skills, the SetCD calls start their rests, and UpdateSkill redraws them and
 * reads the keys each frame. Skills and the roll decide for themselves whether they may be used;
 * the normal attack is decided in OnClickAttack, which picks a target and then either runs or
 * strikes.
 */
#include "game/screens/battle/SkillBarMediator.hpp"

#include "engine/input/Input.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

SkillBarMediator::SkillBarMediator(CPanel& panel) : WidgetHolder(panel), rollBurron(panel) {
    for (size_t i = 0; i < skillButton.size(); ++i) {
        // The panel's names count from 1, the array from 0.
        skillButton[i] = std::make_unique<SkillButtonComponent>(panel, static_cast<int>(i) + 1);
    }
    btn_attack->SetPressTime(0, 0.1f); // the hero strikes as soon as it is touched
    btn_attack->SetClickDelegate([this] { OnClickAttack(); });
    // Besides the click, a press that lasts strikes as well.
    btn_attack->SetDurationPressDelegate([this](CButton&, bool pressed) {
        if (pressed) {
            OnClickAttack();
        }
    });
}

void SkillBarMediator::UpdatePanel() {
    rollBurron.BindRoll();
}

void SkillBarMediator::BindSkill(const std::vector<const CInitiativeSkill*>& skills) {
    const auto needLevel = [](const CInitiativeSkill* skill) {
        const SkillUpContent* const row = skill->GetSkillUpInfo() ? skill->GetSkillUpInfo()->SkillUpLoader() : nullptr;
        return row ? row->NeedLevel : 0;
    };
    std::vector<const CInitiativeSkill*> sorted = skills;
    // Sorted by required level: skills for levels 20, 1 and 10 land on the buttons as 1, 10, 20.
    // Equal levels keep their given order, and a skill without a row counts as 0 and comes first.
    std::ranges::stable_sort(sorted, {}, needLevel);
    for (size_t i = 0; i < skillButton.size(); ++i) {
        // Skills beyond the third get no button. Buttons left over are bound to 0, which hides
        // them.
        skillButton[i]->BindSkill(i < sorted.size() ? sorted[i]->GetSkillID() : 0);
    }
}

void SkillBarMediator::SetSkillCD(uint32_t skillID, int32_t seconds) {
    for (const auto& button : skillButton) {
        if (button->GetSkillID() == skillID) {
            // The rest has just begun, so what is left and the whole are the same and the shade
            // starts full.
            button->SetCountDown(static_cast<float>(seconds), static_cast<float>(seconds));
        }
    }
}

void SkillBarMediator::SetRollCD(int32_t seconds) {
    rollBurron.SetCountDown(static_cast<float>(seconds), static_cast<float>(seconds));
}

void SkillBarMediator::UpdateSkill() {
    // One key for each button, in the same order; a further button needs a further key here.
    constexpr const char* SkillKeys[] = {"K", "L", "I"};
    for (size_t i = 0; i < skillButton.size(); ++i) {
        skillButton[i]->UpdateSkillState();
        // A key works only where a finger would reach the button too, so a window lying over the
        // pad blocks both.
        if (engine::Input::KeyWentDown(SkillKeys[i]) && skillButton[i]->CanBeTouched()) {
            skillButton[i]->OnSkillButton();
        }
    }
    rollBurron.ShowCountDown();
    if (engine::Input::KeyWentDown("Space") && rollBurron.CanBeTouched()) {
        rollBurron.OnSkillButton();
    }
    // Held down, this key tries to strike in each frame, unlike the skill keys, which act once for
    // each press.
    if (engine::Input::KeyIsDown("J") && engine::EventCamera::Reaches(btn_attack->ElementObj())) {
        OnClickAttack();
    }
}

// At the last target, or the nearest enemy if there is none; towards it if it is out of reach.
void SkillBarMediator::OnClickAttack() {
    using enum eActionState;
    constexpr float Girth = 2; // of large ones, who are reached long before their middle is
    Avatar& hero = Avatar::GetInst();
    if (!HeroMayAct() || !hero.NotInAction()) {
        return;
    }
    // The last target is dropped once the time set at the last blow is over, so the next attack
    // looks for the nearest anew.
    if (m_attackTimer.IsStart() && m_attackTimer.IsExpired(false)) {
        hero.Aim().SetCurrTarget(nullptr);
    }
    const eActionState state = hero.GetCurrActState();
    // Any other state, such as a skill under way, is not interrupted.
    if (state != Idle && state != Turning && state != Walk && state != Run && state != Attack) {
        return;
    }
    const SkillContent* const blow = FindSkill(hero.Skills().DefaultSkillID());
    const float reach = blow ? ReachOf(*blow) : 0;
    // After a skill for his own side he may still aim at a companion, or at himself.
    if (!hero.Aim().CurrTarget() || hero.Aim().CurrTarget()->IsDead() || hero.Aim().TargetIsAlly()) {
        // The search goes 2 metres beyond the reach, because it is made before the enemy's own
        // radius is known.
        hero.Aim().SetCurrTarget(
            hero.CurrBattleScene()->GetNearestNpc(hero, eCheckNpcType::Emeny, reach + Girth, 360, false, true));
    }
    if (const CBaseNpc* const target = hero.Aim().CurrTarget()) {
        const float distance = Common::GetHorizontalDis(hero.Body().GetPosition(), target->Body().GetPosition());
        // The gap between the two bodies: 5 metres apart with radii of 1 and 0.5 leaves 3.5. With
        // a reach of 2 the hero must run.
        const float between = distance - target->Body().CharacterRadius() - hero.Body().CharacterRadius();
        if (between > reach) {
            // The goal lies that gap ahead of the hero, where the bodies would just touch. This
            // press only starts the run and no blow is struck; the attack has to be asked for
            // again on arrival.
            hero.Command(RunToCommandArg{
                Common::GetRayPosition(hero.Body().GetPosition(), target->Body().GetPosition(), between), false, true});
            hero.Signs().CreateParticle(DEFINE::CHASE_PARTICLEID);
            hero.Skills().CountingNormalSkill();
            return;
        }
        hero.Moving().UpdateTurn(target->Body().GetPosition() - hero.Body().GetPosition(), true);
    }
    // Each blow renews the two seconds for which the target is remembered. Without a target the
    // blow is struck all the same.
    m_attackTimer.SetTimer(2);
    hero.Command(UseSkillCommandArg{.uSkillid = hero.Skills().DefaultSkillID()});
}

} // namespace game
