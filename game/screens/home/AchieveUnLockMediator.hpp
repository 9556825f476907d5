// Announces achievements, one after the other: each for two seconds, or until the screen is touched.
#pragma once

#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"

#include <deque>

namespace game {

class AchieveUnLockMediator : public BannerMediator, public SingletonObject<AchieveUnLockMediator> {
public:
    AchieveUnLockMediator() : BannerMediator("panel_ui_getnewachievement", Turn::Achievement) {}

    void UnLockAchievement(int32_t achieveID); // AchieveContent; waits for its turn

    void UpdatePanel() override;
    void Update() override;
    void Close(CButton* source = nullptr) override;

private:
    bool HasNews() const override { return !m_unlockList.empty(); }
    float Covers() const override { return 8; }

    Bound<CLabel> m_labAchieveName{this, "(Label)achivename"};
    Bound<CSprite> m_sprIcon{this, "(Sprite)achiveicon1"};
    Bound<CSprite> m_sprBanner{this, "(Sprite)bg"};
    std::deque<int32_t> m_unlockList; // the first one is shown
    double m_startTime = 0;           // game time
};

} // namespace game
