// Short texts that rise and fade near the top of the screen: red for what cannot be done, green for success, else
// white.
#pragma once

#include "game/ui/framework/BaseMediator.hpp"
#include "game/ui/framework/RisingItems.hpp"

namespace game {

class HUDText final : public RisingItems {
public:
    void Add(const std::string& text, engine::Color color, float stayDuration = 0);
    static void Describe(engine::Fields& fields);
};

class HUDTextMediator : public BaseMediator, public SingletonObject<HUDTextMediator> {
public:
    static constexpr engine::Color Red{1, 0, 0, 1};
    static constexpr engine::Color Green{0, 1, 0, 1};

    HUDTextMediator() : BaseMediator("panel_ui_systip") {}

    // While the strip loads, at its very first use, only the last text is kept.
    void ShowTextTip(const std::string& tiptext, engine::Color color = {});
    // Not when the last one that was shown this way is less than so many seconds of game time old.
    void ShowTextTip(const std::string& tiptext, engine::Color color, float intervalTime);

    void AddEvent() override;

private:
    void FixedDepth();
    engine::Ref<HUDText> m_hudText;
    double m_time = -1e9; // of the last one with an interval
};

} // namespace game
