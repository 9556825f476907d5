// The day's errands. Others can be had for diamonds.
#pragma once

#include "game/save/AccountRecords.hpp"
#include "game/screens/days/TaskCard.hpp"
#include "game/screens/days/TaskListMediator.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"
#include "game/ui/widgets/RefreshLock.hpp"

namespace game {

class MissionComponent : public TaskCard {
public:
    using All = std::vector<engine::Ref<MissionData>>;
    MissionComponent(CPanel& panel, const All& missions, const Handler<const MissionData&>& go);
    void InitData(int index) override;

private:
    const All& m_missions;
    engine::Ref<MissionData> missionInfo;
    Bound<CLabel> missionContent{this, "(Label)missioncontent"};
    Bound<CLabel> missionReward1{this, "(Label)awardnum1"}; // experience
    Bound<CLabel> missionReward2{this, "(Label)awardnum2"}; // gold
    Bound<CLabel> missionReward3{this, "(Label)awardnum3"}; // lottery money
    Bound<CSprite> spr_iconBg{this, "(Sprite)iconbg"};
    Bound<CButton> btn_go{this, "(Button)go"}; // to where it can be done
};

class MissionMediator : public TaskListMediator, public SingletonObject<MissionMediator> {
public:
    MissionMediator() : TaskListMediator("panel_ui_mission") {}

    void AddEvent() override;
    void Update() override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    void ShowList() override;
    void OnClickRefresh();
    void GoToErrand(const MissionData& errand);

    MissionComponent::All m_shown; // those with a reward to claim, then the others, as they were drawn
    Rows<MissionComponent> m_missions{this, "(DynamicComponent)missionlist", "component_mission"};
    double m_claimed = 0; // when the last reward was
    RefreshLock m_refreshLock;
    Bound<CButton> btn_refresh{this, "(Button)refresh"};
    Bound<CButton> btn_explain{this, "(Button)explain"};
    Bound<CLabel> lab_costDiamond{this, "(Label)diamondnum"};
    Bound<CLabel> lab_tip{this, "(Label)tip"}; // how many are done towards the next box
    Bound<CUITexture> tex_box{this, "(Texture)box"};
};

} // namespace game
