/*
 * Lists the player's errands as cards, which claim a reward or lead to the screen where the errand
 * is done. ShowList copies the account's list into m_shown with finished errands on top, and the
 * cards take their errand from there by index. RefreshMission news rebuilds the list; if it has
 * become shorter, the scroll position is kept and m_claimed is stamped, which makes GoToErrand
 * ignore taps for a moment. The errand's type decides both the wording of its card and the screen
 * that GoToErrand opens.
 */
#include "game/screens/days/MissionMediator.hpp"

#include "engine/base/Clock.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/screens/challenges/ChallengeMediator.hpp"
#include "game/screens/shared/RuleMediator.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

REGISTER_SCREEN(MissionMediator);

// --- a card ---

namespace {

// By quality, from 1 on.
constexpr const char* Frames[] = {"floor_blackblue",           "floor_green",  "floor_mission_btanchline",
                                  "floor_mission_achievement", "floor_orange", "floor_mission_orange",
                                  "floor_mission_mainline"};

std::string ChallengeName(int32_t challengeID) {
    const ChallengeContent* const row = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID);
    if (!row) {
        return {};
    }
    // The tower's mode is shown as a floor number. For other battles it counts from 1 through the
    // text IDs that start at Normal, so mode 1 is Normal itself and mode 3 is Normal + 2.
    const std::string mode = row->BattleType == eBattleType::Tower ? Common::GetTextS(Texts::Floor, row->Mode)
                                                                   : Common::GetText(Texts::Normal + row->Mode - 1);
    return engine::Concat(Common::GetText(row->Name), " ", mode);
}

std::string MonsterName(int32_t monsterID) {
    const MonsterContent* const row = HolderManager::m_MonsterHolder.GetStaticInfo(monsterID);
    return row ? Common::GetText(row->NpcName) : std::string();
}

std::string ItemName(int32_t itemID) {
    const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID);
    return row ? Common::GetText(row->Name) : std::string();
}

std::string Describe(const MissionContent& row, int32_t target) {
    // For types with a named goal this is the ID of a challenge, monster or item; if its row is
    // not found, the name in the text stays empty.
    const int32_t what = row.CompleteArg.empty() ? 0 : row.CompleteArg[0];
    // The order of the values has to fit the placeholders of the text: killing monsters puts the
    // number first, collecting puts the name first.
    switch (row.CompleteCondition) {
    case eMissionType::ClearMode:
        return Common::GetTextS(row.Describe, ChallengeName(what));
    case eMissionType::KillBoss:
        return Common::GetTextS(row.Describe, MonsterName(what));
    case eMissionType::KillMonster:
        return Common::GetTextS(row.Describe, target, MonsterName(what));
    case eMissionType::Collect:
        return Common::GetTextS(row.Describe, ItemName(what), target);
    default:
        return Common::GetTextS(row.Describe, target);
    }
}

struct Way {
    const char* panel;
    int32_t openID = 0; // eOpenType
};

Way WayTo(const MissionContent& row) {
    switch (row.CompleteCondition) {
    case eMissionType::LuckyLottery:
        return {"panel_ui_lottery", eOpenType::Lottery};
    case eMissionType::JinglianEquip:
    case eMissionType::XilianEquip:
        return {"panel_ui_equipstrength", eOpenType::Tiejiang};
    case eMissionType::Collect: // equipment is salvaged in the bag
        return {"panel_ui_playerinfo", eOpenType::Tiejiang};
    default:
        // This way leaves openID at 0; GoToErrand holds the player back only if the open table has
        // a row for the ID.
        return {"panel_ui_challenge"};
    }
}

} // namespace

MissionComponent::MissionComponent(CPanel& panel, const All& missions, const Handler<const MissionData&>& go)
    : TaskCard(panel, [this] { MissionManager::GetInst().ClaimAward(missionInfo); }), m_missions(missions) {
    // The errand is looked up at the tap and not bound here, since InitData sets missionInfo later
    // and may change it.
    btn_go->SetClickDelegate([this, go] { go(*missionInfo); });
}

void MissionComponent::InitData(int index) {
    missionInfo = m_missions[static_cast<size_t>(index)];
    const MissionManager& missions = MissionManager::GetInst();
    const int32_t target = missions.GetTarget(*missionInfo);
    if (const auto* const row = HolderManager::m_MissionHolder.GetStaticInfo(missionInfo->MissionID())) {
        missionContent->SetText(Describe(*row, target));
        ShowIcon(row->Icon);
        // The go button hides once the errand is done; from then on the claim flag passed to
        // ShowProgress matters, until the reward is taken.
        btn_go->SetActive(!missions.IsDone(*missionInfo));
    }
    missionReward1->SetText(missions.GetMissionExp(*missionInfo));
    missionReward2->SetText(missions.GetMissionGold(*missionInfo));
    missionReward3->SetText(missions.GetMissionLotteryMoney(*missionInfo));
    // Quality 1 takes the first frame and 7 the last; 0 is raised to 1 and 9 lowered to 7, so the
    // index stays within the array.
    spr_iconBg->SetSprite(Frames[std::clamp<size_t>(missionInfo->Quality(), 1, std::size(Frames)) - 1]);
    ShowProgress(missionInfo->Process(), target, missions.IsDone(*missionInfo) && !missionInfo->IsGetAward());
}

// --- the screen ---

void MissionMediator::AddEvent() {
    TaskListMediator::AddEvent();
    btn_refresh->SetClickDelegate([this] { OnClickRefresh(); });
    btn_explain->SetClickDelegate([] { RuleMediator::GetInst().SetRule(Common::GetText(Texts::RulesOfErrands)); });
    lab_costDiamond->SetText(DEFINE::MISSION_REFRESH_DIAMOND);
    if (const auto* const box = HolderManager::m_ItemHolder.GetStaticInfo(DEFINE::ITEM_MISSION_AWARD)) {
        UITool::LoadIconTexture(*tex_box, box->m_icon, eResType::ItemOrEquip);
    }
}

void MissionMediator::Update() {
    TaskListMediator::Update();
    m_refreshLock.Update(*btn_refresh);
}

void MissionMediator::OnNews(const std::string& news, const engine::Args& /*args*/) {
    if (news != News::RefreshMission) {
        return;
    }
    CUIScrollView& view = CUIScrollView::Around(m_missions.List());
    const engine::Vector3 place = view.GetTransform().LocalPosition();
    // m_shown still holds the list from before, so the sizes have to be compared ahead of
    // ShowList, which overwrites it.
    const bool isOneClaimed = Account().MissionList().size() < m_shown.size();
    ShowList();
    if (isOneClaimed) { // the next one may be claimed without looking for it
        m_claimed = engine::Clock::RealTime();
        // Moves by the difference: if the view stood at 300 and is at 0 after the rebuild, it goes
        // 300 back. The shorter list may not reach that far, so the bounds are applied afterwards.
        view.MoveRelative(place - view.GetTransform().LocalPosition());
        view.RestrictWithinBounds(true);
    }
}

void MissionMediator::ShowList() {
    const ForverData& account = Account();
    m_shown.assign(account.MissionList().begin(), account.MissionList().end());
    // The partition is stable, so the account's order is kept within the finished and within the
    // unfinished errands.
    std::ranges::stable_partition(m_shown, [](const auto& mission) { // what waits for a tap stands on top
        return MissionManager::GetInst().IsDone(*mission);
    });
    m_missions.ShowLong(static_cast<int>(m_shown.size()), SeenCards, {}, m_shown,
                        [this](const MissionData& errand) { GoToErrand(errand); });
    lab_tip->SetText(Common::GetTextS(
        Texts::ErrandBox, engine::Concat(int32_t{account.MissionNum()}, "/", DEFINE::MISSION_GET_BOX_AWARD_NEED_NUM)));
}

void MissionMediator::GoToErrand(const MissionData& errand) {
    const MissionContent* const row = HolderManager::m_MissionHolder.GetStaticInfo(errand.MissionID());
    BaseMediator* const screen = row ? UIManager::GetInst().GetMediator(WayTo(*row).panel) : nullptr;
    constexpr double Quick = 1; // whoever claims one after the other does not mean what comes behind the last
    // A claim stamped at 10.0 seconds lets taps through again from 11.0 on.
    if (!screen || engine::Clock::RealTime() - m_claimed < Quick) {
        return;
    }
    const OpenContent* const door = HolderManager::m_OpenHolder.GetStaticInfo(WayTo(*row).openID);
    if (door && !OpenManager::GetInst().IsOpen(door->Key)) { // an older hero was given it; all of them open by level
        Refuse(Common::GetTextS(Texts::NeedsLevel, door->Arg.front()));
        return;
    }
    if (row->CompleteCondition == eMissionType::ClearMode && !row->CompleteArg.empty()) {
        // The board picks its cards in UpdatePanel, so the errand has to be set before that screen
        // is brought up.
        ChallengeMediator::GetInst().ShowForErrand(row->CompleteArg[0]);
    }
    BackTo(*screen);
    if (row->CompleteCondition == eMissionType::Collect) {
        Say(Texts::WhereMaterialsAre);
    }
}

void MissionMediator::OnClickRefresh() {
    const auto refresh = [this] {
        // The errands are replaced only once the diamonds are paid, and the lock starts after
        // that; a failed payment leaves the button usable.
        if (PayDiamonds(DEFINE::MISSION_REFRESH_DIAMOND, this)) {
            MissionManager::GetInst().RefreshMissionEveryday();
            m_refreshLock.Start(*btn_refresh); // a second tap would pay again
        }
    };
    // A finished errand in the list still holds a reward that a refresh would lose, so the player
    // is asked first; otherwise the refresh is paid for at once.
    const bool losesReward = std::ranges::any_of(
        Account().MissionList(), [](const auto& mission) { return MissionManager::GetInst().IsDone(*mission); });
    if (losesReward) {
        Ask(Common::GetText(Texts::RewardsNotClaimed), refresh);
    } else {
        refresh();
    }
}

} // namespace game
