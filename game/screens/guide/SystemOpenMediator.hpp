// Announces features that have opened, one after the other, while the town is there: a banner with the name and why to
// try it, and the feature's sign, which flies to its button.
#pragma once

#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <deque>

namespace game {

struct OpenContent;

class SystemOpenMediator : public BannerMediator, public SingletonObject<SystemOpenMediator> {
public:
    SystemOpenMediator() : BannerMediator("panel_ui_systemopen", Turn::Opening) {}

    void SetOpen(int32_t openID);                        // OpenContent; waits for its turn
    bool IsWaiting(const std::string& homeButton) const; // its sign has not arrived there yet
    void Forget() { m_openList.clear(); }                // the hero has left

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void Close(CButton* source = nullptr) override;

private:
    bool HasNews() const override;
    void OnScaleFinished();

    Bound<CSprite> spr_icon{this, "(Sprite)icon"};
    Bound<CSprite> spr_bg{this, "(Sprite)background"};
    Bound<CLabel> lab_name1{this, "(Label)open1"}; // beside a sign
    Bound<CLabel> lab_name2{this, "(Label)open2"}; // alone
    Bound<CLabel> lab_reason{this, "(Label)reason"};
    Bound<CSprite> spr_ground{this, "(Sprite)ground"}; // behind it

    engine::Vector3 m_iconPlace{0};            // on the banner
    std::deque<const OpenContent*> m_openList; // the first one is shown
};

} // namespace game
