// All achievements, with diamonds for each that is complete.
#pragma once

#include "game/screens/days/TaskCard.hpp"
#include "game/screens/days/TaskListMediator.hpp"

namespace game {

struct AchieveContent;

class AchieveComponent : public TaskCard {
public:
    using All = std::vector<const AchieveContent*>;
    AchieveComponent(CPanel& panel, const All& achievements);
    void InitData(int index) override;

private:
    void SetAchieveInfo();

    const All& m_achievements;
    int32_t m_achieveID = 0;
    Bound<CLabel> achieveName{this, "(Label)achievetitle"};
    Bound<CLabel> achieveContent{this, "(Label)achievecontent"};
    Bound<CLabel> achieveReward{this, "(Label)awardnum"};
    Bound<CLabel> hasCompleted{this, "(Label)completed"}; // on the mark that stands in the button's place
};

class AchieveMediator : public TaskListMediator, public SingletonObject<AchieveMediator> {
public:
    AchieveMediator() : TaskListMediator("panel_ui_achieve") {}

private:
    void ShowList() override;

    AchieveComponent::All m_achievements; // those with a reward to claim, then the others, as in the table
    Rows<AchieveComponent> m_cards{this, "(DynamicComponent)achievelist", "component_achieve"};
};

} // namespace game
