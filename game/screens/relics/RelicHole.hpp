// One of the relic's three holes on its screen: the gems that it eats, how far it is, and what that gives the hero.
#pragma once

#include "game/core/time/Timer.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/tables/Columns.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CProgressBar.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

#include <optional>

namespace game {

class RelicHole {
public:
    RelicHole(WidgetHolder* screen, EnumGemHoleType hole);

    // Told for a tap, and again and again while a finger rests on the hole: with whether it does, and whether it
    // tapped.
    void SetFeedDelegate(Handler<bool, bool> feed);

    void FlyIn();                  // out of the middle of the screen
    void SetHoleInfo();            // as it is now
    void PressOnWarn();            // tells for a while that holding feeds faster
    void Update();                 // once a frame
    const CUITexture& Gem() const; // where gems come from

    const EnumGemHoleType type;

private:
    void SetLineBar();

    const std::string m_number;
    Bound<CButton> mHole;
    Bound<CUITexture> mTexture;
    Bound<CUITexture> mGem;
    Bound<CLabel> mGemValue;
    Bound<CLabel> mGemProgessLab;
    Bound<CLabel> mSbTip;
    Bound<CProgressBar> mBar;
    Bound<CSprite> mBarForeground;
    Bound<CLabel> mAttribute;
    std::optional<engine::Vector3> m_place; // of the whole group, as the layout has it
    Timer m_tipTimer;
};

// A bonus in words, its numbers in green.
std::string DescribeBonus(int32_t textID, const StringList& numbers);

} // namespace game
