// Announces features that have opened, one after the other, while the town is there: a banner with the name, and the
// feature's sign, which flies to its button.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <deque>

namespace game {

struct OpenContent;

class SystemOpenMediator : public BaseMediator, public SingletonObject<SystemOpenMediator> {
public:
    SystemOpenMediator() : BaseMediator("panel_ui_systemopen") {}

    void SetOpen(int32_t openID); // OpenContent; waits for its turn
    void Announce();              // begins, or goes on, unless nobody waits
    bool IsWaiting(const std::string& homeButton) const; // its sign has not arrived there yet

    void AddEvent() override;
    void UpdatePanel() override;

private:
    void ShowNext();
    void OnScaleFinished();
    void Finished();

    Bound<CSprite> spr_icon{this, "(Sprite)icon"};
    Bound<CSprite> spr_bg{this, "(Sprite)background"};
    Bound<CLabel> lab_name1{this, "(Label)open1"}; // beside a sign
    Bound<CLabel> lab_name2{this, "(Label)open2"}; // alone

    engine::Vector3 m_iconPlace{0}; // on the banner
    std::deque<const OpenContent*> m_openList; // the first one is shown
};

} // namespace game
