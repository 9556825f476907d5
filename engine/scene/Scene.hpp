// The one world that the game plays in: every object that is not part of a template.
#pragma once

#include "engine/scene/Object.hpp"

#include <string_view>

namespace engine::Scene {

const Object::List& Roots();

// The first object with the name or the path "a/b/c", inactive ones included.
Object* Find(std::string_view nameOrPath);

// Every component of a kind, in the order of the tree.
template <class T>
std::vector<T*> GetAll(Object::Find which = Object::Find::Active) {
    std::vector<T*> all;
    for (const auto& root : Roots()) {
        for (T* const found : root->GetAllBelow<T>(which)) {
            all.push_back(found);
        }
    }
    return all;
}

// The old scene's objects go; those that survive scene changes stay.
void Leave();

} // namespace engine::Scene
