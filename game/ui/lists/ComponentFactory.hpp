// Makes the components that screens repeat: rows, cells, name plates. Each user gets a new one.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/ui/panels/CPanel.hpp"

#include <memory>
#include <string>
#include <vector>

namespace game {

class ComponentFactory : public SingletonObject<ComponentFactory> {
public:
    // Below the parent, not shown yet. Its layout must have been loaded, as it is for screens that name it; else the
    // answer is an empty panel without an object.
    CPanel& GetMemoryPanel(const std::string& sName, engine::Object* parent);
    // Out of sight at once. It goes when the frame ends, for its own button may have asked for that.
    void RemoveMemoryPanel(CPanel& panel);
    void KeepUntilFrameEnds(std::shared_ptr<void> thing) { m_leaving.push_back(std::move(thing)); }

    void FrameEnds();

private:
    std::vector<std::unique_ptr<CPanel>> m_componentList;
    std::vector<std::shared_ptr<void>> m_leaving;
    CPanel m_missing{false, "a missing component", nullptr};
};

} // namespace game
