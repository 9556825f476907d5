/*
 * Passes the end of each tween that is on the object when it wakes to one handler, once for each
 * tween.
 */
#include "game/ui/widgets/UITweenOnFinish.hpp"

#include "engine/ui/Tween.hpp"

namespace game {

REGISTER_COMPONENT(UITweenOnFinish);

void UITweenOnFinish::OnWake() {
    for (const auto& component : GetObject().Components()) {
        if (auto* const tween = dynamic_cast<engine::Tween*>(component.get())) {
            tween->onFinished.Add(*this, "", [this] { onFinished(); });
        }
    }
}

} // namespace game
