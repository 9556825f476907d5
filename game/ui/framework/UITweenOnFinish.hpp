// In a layout: turns the end of a tween into a callback.
#pragma once

#include "engine/scene/Component.hpp"
#include "game/ui/framework/Handler.hpp"

#include <string>

namespace game {

class UITweenOnFinish final : public engine::Component {
public:
    Handler<> onFinished;
    std::string finishName;

    void OnFinished() { onFinished(); }
};

} // namespace game
