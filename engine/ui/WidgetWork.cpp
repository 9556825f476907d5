/*
 * Hands each step of the frame to the part that does it, and keeps no state itself.
 */
#include "engine/ui/WidgetWork.hpp"

#include "engine/ui/PanelPicture.hpp"
#include "engine/ui/Touch.hpp"
#include "engine/ui/UiRoot.hpp"

namespace engine {

void WidgetWork::FollowWindow() {
    UiRoot::FollowWindow();
}

void WidgetWork::HandleTouches() {
    Touch::HandleAll();
}

void WidgetWork::Draw() {
    PanelPicture::DrawAll();
}

} // namespace engine
