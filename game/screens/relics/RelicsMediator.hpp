// The relic, and the three holes that it is fed through: a tap gives one gem, a finger that rests there more and more.
#pragma once

#include "game/screens/relics/GemComponent.hpp"
#include "game/screens/relics/RelicHole.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/world/previews/RelicsLoading.hpp"

#include <memory>
#include <optional>
#include <vector>

namespace game {

class RelicsMediator : public BaseMediator, public SingletonObject<RelicsMediator> {
public:
    RelicsMediator() : BaseMediator("panel_ui_relicsuplevel", {GemComponent::Component}) {}

    void Loading() override;
    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void Release() override;

private:
    void OnHolePress(RelicHole& hole, bool pressed, bool isClick);
    float HoldSpeed(); // of the hold that goes on or begins, 0 to 1
    void OnLevelUp(const RelicHole& hole);
    void ShowMaxAttribute();
    void StartSpinning();

    Bound<CButton> _spinwithmouse{this, "(Button)spinwithmouse"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CLabel> mMaxAttribute{this, "(Label)maxattribute"}; // what the relic does once all holes are full
    Bound<CDynamicComponent> _mDynamicComponent{this, "(DynamicComponent)relics"};
    RelicHole m_holes[3]{{this, GemHoleType_red}, {this, GemHoleType_green}, {this, GemHoleType_yellow}};
    RelicsLoading _mRelicsLoading{this, "(Texture)modle"};
    std::vector<std::unique_ptr<GemComponent>> mComponentList; // on their way
    std::optional<double> _startTime;                          // of the hold that goes on
};

} // namespace game
