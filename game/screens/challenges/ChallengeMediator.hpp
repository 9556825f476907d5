// Three roads into battle, a card each: to guard the Lamplighter, floor by floor up the tower, and the road without
// end.
#pragma once

#include "game/screens/challenges/ChallengeComponent.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class ChallengeMediator : public ResourceMediator, public SingletonObject<ChallengeMediator> {
public:
    ChallengeMediator() : ResourceMediator("panel_ui_challenge", true, true, {ChallengeAward::Component}) {}

    // The index is the card's: "0" to "2".
    CElementBase* GetComponent(const std::string& component, const std::string& index,
                               const std::string& elementName) override;

    void UpdatePanel() override;
    void Update() override;
    void GoBack() override;

    // That night or floor, for once: next time the board shows again how far the hero has come.
    void ShowForErrand(int32_t challengeID) { m_errand = challengeID; }
    bool EndErrand(int32_t challengeID) { return std::exchange(m_errand, 0) == challengeID; } // he sets out

private:
    int32_t m_errand = 0; // ChallengeContent
    Rows<ChallengeComponent> m_challengeList{this, "(DynamicComponent)content", "component_challenge"};
};

} // namespace game
