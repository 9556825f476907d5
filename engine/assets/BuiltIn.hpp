// The few assets that are there from the first frame, without a bundle of their own: got at once by name, and let go
// when they are no longer wanted. Other assets refer to them as "builtin#name".
#pragma once

#include "engine/assets/Asset.hpp"

#include <string>

namespace engine::BuiltIn {

bool Whole(); // the file is there and can be read

inline constexpr const char* Path = "builtin"; // the file is this + ".android", in the packaged-files folder

Ref<Asset> Get(const std::string& name); // absent when there is none
template <class T>
Ref<T> Get(const std::string& name) {
    return dynamic_cast<T*>(Get(name).Get());
}
void LetGo(const std::string& name); // it is read again when somebody asks again

} // namespace engine::BuiltIn
