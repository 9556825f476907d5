/*
 * Opens a task list: the subclass fills it through ShowList, then the panel grows from its
 * starting point, where an m_xPercentage of 0.5 on a width of 1280 means x 640.
 */
#include "game/screens/days/TaskListMediator.hpp"

namespace game {

void TaskListMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    ShowList();
    BlurBehind();
    const engine::Vector2 screen = UIManager::GetInst().GetScreenSize();
    StartTweenAnim(Panelobj(), {m_xPercentage * screen.x, m_yPercentage * screen.y, 0}, engine::Vector3(0),
                   Growth::FromZero, {});
}

} // namespace game
