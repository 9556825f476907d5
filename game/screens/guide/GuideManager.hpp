// The first steps of a new player, once per installation (GuideContent): the hero walks to somebody of the town, then
// the player taps one button after another. Everything else is out of reach meanwhile.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>

namespace game {

class CElementBase;
struct GuideContent;

class GuideManager : public SingletonObject<GuideManager> {
public:
    void CheckGuide(); // begins, unless it was finished once
    bool IsGuide() const { return m_nCurrGuideID != 0; }
    void Update();                // once a frame, in the town
    static void TellHowToFight(); // as a battle begins; nothing once the first one was won

private:
    void DoGuide(int32_t guideID);
    void GuideCallback(); // the step is done
    void End();
    bool ClickNpc(const GuideContent& step);
    void OnceClick();
    const GuideContent* Current() const;

    int32_t m_nCurrGuideID = 0;                    // 0: it does not lead
    engine::Ref<CElementBase> m_element;           // to tap; absent until its screen is there
    engine::Ref<CElementBase> m_effectElementBase; // with the mark
};

} // namespace game
