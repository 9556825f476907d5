// An object tree kept as an asset: it can be searched and its components read, but it stands outside any scene and its
// hooks never run. Copies of it are what the game shows.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/scene/Object.hpp"

#include <memory>

namespace engine {

class Template : public Asset {
public:
    explicit Template(std::unique_ptr<Object> root) : m_root(std::move(root)) {}
    Object& Root() const { return *m_root; }

private:
    std::unique_ptr<Object> m_root;
};

// A copy of a template's tree or of any living object, put into the scene. References inside the tree lead to the copies,
// all others stay. It keeps its active flag, its local pose below the new parent, and is named source name + "(Clone)".
Object& Copy(const Object& source, Object* parent = nullptr);

} // namespace engine
