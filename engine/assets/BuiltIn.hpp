// The few assets that are there from the first frame, without a bundle of their own: got at once by name, and let go when
// they are no longer wanted.
#pragma once

#include "engine/assets/Asset.hpp"

#include <string>

namespace engine::BuiltIn {

Ref<Asset> Get(const std::string& name); // absent when there is none
template <class T>
Ref<T> Get(const std::string& name) {
    return dynamic_cast<T*>(Get(name).Get());
}
void LetGo(const std::string& name); // it is read again when somebody asks again

} // namespace engine::BuiltIn
