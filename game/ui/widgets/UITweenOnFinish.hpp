// In a layout, on the object of its tweens: their end calls back.
#pragma once

#include "engine/scene/Component.hpp"
#include "game/ui/widgets/Handler.hpp"

namespace game {

class UITweenOnFinish final : public engine::Component {
public:
    Handler<> onFinished;

    void OnWake() override;
};

} // namespace game
