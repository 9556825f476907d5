// Keeps the components that no screen uses at the moment.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/core/objects/ObjectFactory.hpp"
#include "game/ui/framework/screens/CPanel.hpp"

#include <memory>
#include <string>
#include <vector>

namespace game {

class ComponentFactory : public BaseFactory, public SingletonObject<ComponentFactory> {
public:
    ComponentFactory() : BaseFactory(GroupName) {}

    // Below the parent, not shown yet. Its layout must have been loaded, as it is for screens that name it; else the
    // answer is an empty panel without an object.
    CPanel& GetMemoryPanel(const std::string& sName, engine::Object* parent);
    void RemoveMemoryPanel(CPanel& panel); // back, as if new

    // Of the object that they wait below. Nothing there can be shown.
    static constexpr const char* GroupName = "Component";

private:
    struct ComponentFactoryObj {
        std::string name;
        bool bUsing = false;
        std::unique_ptr<CPanel> panel;
    };
    std::unique_ptr<CPanel> Make(const std::string& sName);

    std::vector<ComponentFactoryObj> m_componentList; // in the order in which they were made
    CPanel m_missing{false, "a missing component", nullptr};
};

} // namespace game
