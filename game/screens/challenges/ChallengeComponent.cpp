/*
 * Shows one challenge of three kinds (escort, tower, endless road) on the same panel and starts
 * it. SetChallengeInfo is the centre: it swaps the table row and the player's data for a new ID
 * and redraws the part for that kind. Choosing a mode, an arrow or a confirmed reset changes the
 * stored state first and then comes back to it. ShowTime stands apart, as it draws the entries and
 * waiting times. OnClickEnter remembers the choice, unless it was an errand, and hands the row to
 * EnterChallenge.
 */
#include "game/screens/challenges/ChallengeComponent.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/screens/battle/StageRules.hpp"
#include "game/screens/challenges/ChallengeMediator.hpp"
#include "game/screens/challenges/TowerEntry.hpp"
#include "game/screens/shared/RuleMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

using engine::Concat;

namespace {

bool IsLocked(int32_t challengeID) {
    return Account().GetBattleData(challengeID)->Lock() == 1;
}

std::vector<std::string> EscortModes() {
    std::vector<std::string> names;
    for (int32_t mode = 1; mode <= 3; ++mode) {
        // The three modes are challenges with consecutive IDs, mode 1 being CHALLENGE_PROTECT_ID
        // itself. The note for a locked one becomes part of the name, and OnSelectChange compares
        // whole names.
        const bool locked = IsLocked(DEFINE::CHALLENGE_PROTECT_ID + mode - 1);
        names.push_back(StageRules::ModeName(mode) + (locked ? Common::GetText(Texts::InBracketsLocked) : ""));
    }
    return names;
}

// How often the road without end can be begun anew, now and in all.
std::pair<int32_t, int32_t> ForverResets() {
    const int32_t most = FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::ForverChallengeNum) + 1;
    // One restart is there without any rune. With most at 2 and 3 already used the difference is
    // -1 and counts as 0.
    return {std::max(most - Account().ResetForver(), 0), most}; // another hero may have had more
}

} // namespace

ChallengeComponent::ChallengeComponent(CPanel& panel, int32_t challengeID, ChallengeMediator* board)
    : WidgetHolder(panel), m_panel(panel), m_board(*board) {
    SetChallengeInfo(challengeID);
    // The handlers below read m_challenge without a test for null, so they are not set when the ID
    // had no row.
    if (!m_challenge) {
        return;
    }
    btn_explain->SetClickDelegate([this] { RuleMediator::GetInst().SetRule(Common::GetText(m_challenge->ExplainID)); });
    btn_enter->SetClickDelegate([this] { OnClickEnter(); });
    btn_reset->SetClickDelegate([this] { OnClickReset(); });
    btn_resetforver->SetClickDelegate([this] { OnClickResetForver(); });
    SetArrow(*btn_last, -1);
    SetArrow(*btn_next, 1);
    pop_selectMode->SetSelectionChange([this](CPopupList&, const std::string& mode) { OnSelectChange(mode); });
    UITool::LoadIconTexture(*tex_titleBg, "escort_title", eResType::Public);
}

// An unknown ID changes nothing, and the former challenge stays on the panel. Row and battle data
// are swapped together, before ShowEscort, ShowTower or ShowForver reads them.
void ChallengeComponent::SetChallengeInfo(int32_t challengeID) {
    const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID);
    if (!challenge) {
        return;
    }
    m_challenge = challenge;
    m_battleData = Account().GetBattleData(challengeID);
    lab_title->SetText(Common::GetText(challenge->Name));
    UITool::LoadIconTexture(*tex_bg, challenge->icon, eResType::Public);

    const int32_t kind = challenge->BattleType;
    // The tower opens as a whole; the escort always shows its modes.
    const int32_t first = kind == eBattleType::Tower ? DEFINE::CHALLENGE_TOWER_ID : challengeID;
    // On a higher floor the lock of the first one decides whether the tower is shut; a locked
    // floor in an open tower only turns the picture grey. An escort is not shut here, because its
    // list must stay usable to choose another mode.
    const bool isShut = kind != eBattleType::Protect && IsLocked(first);
    lab_openCondition->ShowGroup(isShut);
    btn_enter->ShowGroup(!isShut);
    tex_titleBg->SetGrayscale(isShut);
    tex_bg->SetGrayscale(isShut || m_battleData->Lock() == 1);
    btn_explain->SetUsable(!isShut);
    if (isShut) {
        ShowOpenCondition(*HolderManager::m_ChallengeHolder.GetStaticInfo(first));
        return;
    }
    pop_selectMode->ShowGroup(kind == eBattleType::Protect);
    lab_towerFloor->ShowGroup(kind == eBattleType::Tower);
    lab_forverFloor->ShowGroup(kind == eBattleType::Forver);
    if (kind == eBattleType::Protect) {
        ShowEscort();
    } else if (kind == eBattleType::Tower) {
        ShowTower();
    } else {
        ShowForver();
    }
}

void ChallengeComponent::ShowOpenCondition(const ChallengeContent& closed) {
    // UnlockArgs is the ID of the challenge to be won first. An escort is named with its mode,
    // since each mode is a challenge of its own.
    if (const ChallengeContent* const before = HolderManager::m_ChallengeHolder.GetStaticInfo(closed.UnlockArgs)) {
        const std::string name = Common::GetText(before->Name);
        lab_openCondition->SetText(
            Common::GetTextS(Texts::FirstClear, Common::GetText(closed.Name),
                             before->BattleType == eBattleType::Protect
                                 ? Common::GetTextS(Texts::StageAndMode, name, StageRules::ModeName(before->Mode))
                                 : name));
    }
}

void ChallengeComponent::ShowAwards(const std::string& caption, bool awards) {
    lab_award->SetText(caption);
    // The cells are cleared even when there is nothing to give, or those of the former challenge
    // would stay. An award needs two numbers, the item and its amount or quality; shorter ones are
    // passed over.
    m_awards.Clear();
    for (const BaseIntContent& award : m_challenge->FirstAward) {
        if (awards && award.list.size() > 1) {
            m_awards.Add(award.list[0], award.list[1], m_challenge->BattleType);
        }
    }
    m_awards.Done();
}

// --- the escort ---

void ChallengeComponent::ShowEscort() {
    const bool locked = m_battleData->Lock() == 1;
    const bool isFirst = m_battleData->First() == 1;
    pop_selectMode->SetItems(EscortModes());
    // The list counts from 0, modes from 1. Should this call report a change, OnSelectChange finds
    // the mode already shown and stops, so the two do not call each other without end.
    pop_selectMode->SetSelection(m_challenge->Mode - 1);
    lab_currMode->SetText(StageRules::ModeName(m_challenge->Mode));
    lab_lock->ShowGroup(locked);
    lab_process->ShowGroup(!locked);
    // A wave of 0, as OnClickReset leaves it, is shown as 1. Going back is offered from wave 2 on.
    lab_process->SetText(
        Concat(Common::GetText(Texts::NextWave), std::max(m_battleData->Wave(), 1), " / ", m_challenge->MaxWave));
    btn_enter->SetActive(!locked);
    btn_reset->SetActive(!locked && m_battleData->Wave() > 1);
    lab_award->ShowGroup(!locked);
    ShowAwards(isFirst ? Common::GetText(Texts::FirstWinReward) : "", isFirst);
}

void ChallengeComponent::OnSelectChange(const std::string& mode) {
    const std::vector<std::string> modes = pop_selectMode->GetItem();
    // A name that is not found gives the size of the list, which the range test refuses. Index 1
    // stands for mode 2 and the ID CHALLENGE_PROTECT_ID + 1.
    const auto chosen = static_cast<int32_t>(std::ranges::find(modes, mode) - modes.begin());
    if (chosen < std::ssize(modes) && chosen != m_challenge->Mode - 1) {
        Player().ShowProtectMode(chosen);
        SetChallengeInfo(DEFINE::CHALLENGE_PROTECT_ID + chosen);
    }
}

void ChallengeComponent::OnClickReset() {
    Ask(Common::GetText(Texts::AskToGoBackToFirstWave), [this] {
        m_battleData->Wave = 0;
        SetChallengeInfo(m_challenge->Key);
    });
}

// --- the tower ---

void ChallengeComponent::ShowTower() {
    const int32_t floor = m_challenge->Key;
    lab_towerFloor->SetText(Common::GetTextS(Texts::Floor, m_challenge->Mode));
    btn_last->SetActive(floor > DEFINE::CHALLENGE_TOWER_ID);
    // With TowerFloor at 4 the arrow still leads from the first ID + 3 to + 4 and is gone there.
    // It is also gone where the table has no further floor.
    btn_next->SetActive(floor < DEFINE::CHALLENGE_TOWER_ID + Account().TowerFloor() &&
                        HolderManager::m_ChallengeHolder.Contains(floor + 1));
    ShowAwards(Common::GetText(Texts::Reward), true);

    const SceneContent* const stage = HolderManager::m_SceneHolder.GetStaticInfo(m_challenge->MapID);
    if (!stage) {
        return;
    }
    std::string lose;
    for (size_t i = 0; i < std::min(stage->LoseConditions.size(), stage->LoseArgs.size()); ++i) {
        lose +=
            (i == 0 ? "" : Common::GetText(Texts::Or)) + StageRules::Lose(stage->LoseConditions[i], stage->LoseArgs[i]);
    }
    lab_towerWinCondition->SetText(Common::GetText(Texts::ToWin) + " : " + StageRules::Win(*stage));
    lab_towerLoseCondition->SetText(Common::GetText(Texts::YouLoseIf) + " : " + lose);
    lab_forbidden->SetText(StageRules::Special(*stage));
}

void ChallengeComponent::ShowEntries() {
    const int32_t left = Account().TowerNum();
    lab_towerNum->SetText(Concat(Common::GetText(Texts::Entries), " ", GreenOrRed(left >= 1, std::max(left, 0)), "/",
                                 DEFINE::TOWER_NUM_EVERYDAY));
}

// Who holds it walks on.
void ChallengeComponent::SetArrow(CButton& arrow, int32_t floors) {
    // The key is read when the arrow is used, not when it is set up, so each step starts from the
    // floor now shown. Click and hold share this one function.
    const auto go = [this, floors] { GoToFloor(m_challenge->Key + floors); };
    arrow.SetClickDelegate(go);
    arrow.SetPressTime(0.5f, 0.08f);
    arrow.SetDurationPressDelegate([go](CButton&, bool pressed) {
        if (pressed) {
            go();
        }
    });
}

void ChallengeComponent::GoToFloor(int32_t challengeID) {
    // What is remembered is the distance from the first floor, 0 for the first itself, not the ID.
    Player().ShowTowerLevel(challengeID - DEFINE::CHALLENGE_TOWER_ID);
    SetChallengeInfo(challengeID);
}

// --- the road without end ---

void ChallengeComponent::ShowForver() {
    const int32_t difficulty = Account().ForverDifficulty();
    lab_award->ShowGroup(false);
    lab_forverFloor->SetText(Common::GetTextS(Texts::Mile, Account().ForverFloor() + 1));
    lab_forverDifficulty->SetText(difficulty >= 1 ? InRed(Common::GetText(Texts::Difficulty), " ", difficulty) : "");
}

void ChallengeComponent::OnClickResetForver() {
    // At the start of the road a restart would be spent for nothing, so this is tested before the
    // number left.
    if (Account().ForverFloor() <= 0) {
        Say(Texts::AtStartOfRoadAlready);
        return;
    }
    const auto [left, most] = ForverResets();
    if (left <= 0) {
        Refuse(Texts::CannotStartOverYet);
        return;
    }
    Ask(Common::GetTextS(Texts::AskToStartRoadOver, left), [this] {
        Account().ForverFloor = 0;
        // The sum is an int, hence the cast back to a byte. ForverResets subtracts this number, so
        // one restart fewer is left.
        Account().ResetForver = static_cast<uint8_t>(Account().ResetForver() + 1);
        SetChallengeInfo(m_challenge->Key);
        Say(Texts::BackAtStartOfRoad);
    });
}

// --- all ---

void ChallengeComponent::Ask(const std::string& question, std::function<void()> onOk) {
    // The question can outlive the component, and onOk holds a bare this, so it is called only
    // while the Ref still finds the object. The namespace is written out because this method hides
    // the free Ask.
    game::Ask(question, [self = engine::Ref<ChallengeComponent>(this), onOk] {
        if (self) {
            onOk();
        }
    });
}

void ChallengeComponent::ShowTime() {
    ShowEntries();
    const CTimerManager& timers = CTimerManager::GetInst();
    const bool allEntries = Account().TowerNum() >= DEFINE::TOWER_NUM_EVERYDAY;
    lab_resetTowerTime->SetText(
        allEntries ? "" : Common::GetTextS(Texts::MoreEntriesIn, Common::TimeToString(timers.GetTowerLeftTime())));
    const auto [left, most] = ForverResets();
    // Like the line for the entries, this one is empty when there is nothing to wait for: with
    // most at 2 it appears once a restart is used and left is 1.
    const bool allRestarts = left >= most;
    lab_resetForverTime->SetText(
        allRestarts ? ""
                    : Concat(Common::GetTextS(Texts::MoreRestartsIn, Common::TimeToString(timers.GetForverLeftTime())),
                             " (", left <= 0 ? InRed(left) : engine::ToText(left), "/", most, ")"));
}

void ChallengeComponent::OnClickEnter() {
    const bool isTower = m_challenge->BattleType == eBattleType::Tower;
    if (isTower && Account().TowerNum() <= 0) {
        OfferTowerEntry(m_board, true);
        return;
    }
    // EndErrand is called for each kind and before anything is stored, as its answer decides
    // whether the floor or the mode is remembered.
    const bool isErrand = m_board.EndErrand(m_challenge->Key); // then his own floor or night stays on the board
    if (isTower && !isErrand) {
        Player().ShowTowerLevel(m_challenge->Key - DEFINE::CHALLENGE_TOWER_ID);
    } else if (m_challenge->BattleType == eBattleType::Protect && !isErrand) {
        Player().ShowProtectMode(m_challenge->Mode - 1);
    }
    EnterChallenge(*m_challenge);
}

} // namespace game
