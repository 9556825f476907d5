// Keeps the quads of words that have gone for the next ones.
#pragma once

#include "game/core/objects/ObjectFactory.hpp"

#include "game/core/Singleton.hpp"

#include <map>

namespace game {

class FlywordFactory : public BaseFactory, public SingletonObject<FlywordFactory> {
public:
    FlywordFactory() : BaseFactory("Flyword") {}

    // A group of so many quads, each its object's child, with a material of its own.
    engine::Object& GetMemoryObj(int quads);
    void RemoveMemoryObj(engine::Object& group);

private:
    std::map<std::string, std::vector<engine::Ref<engine::Object>>> m_unusingDict; // by the names of the groups
};

} // namespace game
