// A screen with a long list of things to do. It grows out of the button that opened it.
#pragma once

#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class TaskListMediator : public ResourceMediator {
public:
    void UpdatePanel() override;

protected:
    static constexpr int SeenCards = 6; // two more than can be seen

    explicit TaskListMediator(const char* panel) : ResourceMediator(panel, false, true) {}
    virtual void ShowList() = 0;
};

} // namespace game
