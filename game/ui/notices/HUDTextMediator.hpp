// Short texts that rise and fade near the top of the screen: red for what cannot be done, green for success, white for
// news. They give way to banners.
#pragma once

#include "game/ui/notices/HUDGameObject.hpp"
#include "game/ui/panels/BaseMediator.hpp"

namespace game {

class HUDTextMediator : public BaseMediator, public SingletonObject<HUDTextMediator> {
public:
    static constexpr engine::Color White{1, 1, 1, 1};
    static constexpr engine::Color Red{1, 0, 0, 1};
    static constexpr engine::Color Green{0, 1, 0, 1};

    HUDTextMediator() : BaseMediator("panel_ui_systip", {"component_systip"}) {}

    // While the strip loads, at its very first use, only the last text is kept. The same one again within half a second
    // adds nothing.
    void ShowTextTip(const std::string& tiptext, engine::Color color = White);
    // Dropped when the last one that was shown this way is less than so many seconds of game time old.
    void ShowTextTip(const std::string& tiptext, engine::Color color, float intervalTime);

    void AddEvent() override;
    void Update() override;
    void Release() override;

private:
    void Add(const std::string& tiptext, engine::Color color);

    Bound<CDynamicComponent> m_tips{this, "(DynamicComponent)systip"};
    engine::Ref<HUDGameObject> m_hudText;
    float m_top = 0; // where they appear without a banner
    std::string m_lastText;
    double m_lastTime = 0;        // real time
    std::optional<double> m_time; // of the last one with an interval
};

} // namespace game
