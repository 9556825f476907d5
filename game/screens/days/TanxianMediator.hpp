// The trails that the hero has found, each to a battle of its own.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/screens/challenges/ChallengeAward.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CCheckbox.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

// A row of the trail list. Its checkbox belongs to the TanxianSelect group, and a choice runs the
// handler given to the constructor.
class TanxianComponent : public WidgetHolder {
public:
    TanxianComponent(CPanel& panel, const engine::Ref<TanxianData>& data, Handler<> onChosen);
    void Choose(); // instead of the one that was

private:
    Bound<CCheckbox> checkbox_select{this, "(Toggle)select"};
    Bound<CLabel> lab_name{this, "(Label)name"};
};

// Keeps the chosen trail and draws it. List and details are rebuilt at each UpdatePanel, which
// starts again from the first trail.
class TanxianMediator : public BaseMediator, public SingletonObject<TanxianMediator> {
public:
    TanxianMediator() : BaseMediator("panel_ui_tanxian") {}

    void AddEvent() override;
    void UpdatePanel() override;

private:
    void InitData();
    // Takes null for no trail, and treats a trail without a table row the same way.
    void SetData(const engine::Ref<TanxianData>& data);

    engine::Ref<TanxianData> m_currData; // absent when there is none
    Rows<TanxianComponent> m_tanxianList{this, "(DynamicComponent)tanxiancomponent", "component_tanxian_select"};
    // Emptied at each SetData, and filled only when both the trail's row and its challenge are
    // found.
    Rows<ChallengeAward> m_awards{this, "(DynamicComponent)awardcomponent", ChallengeAward::Component};
    Bound<CButton> btn_start{this, "(Button)start"};
    Bound<CLabel> lab_target{this, "(Label)target"};
    Bound<CLabel> lab_describe{this, "(Label)describe"};
    Bound<CLabel> lab_award{this, "(Label)award"};
    Bound<CLabel> lab_times{this, "(Label)lefttime"};
};

} // namespace game
