// An object tree kept as an asset: it can be searched and its components read, but it stands outside any scene and its
// hooks never run. Copies of it are what the game shows.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/scene/Object.hpp"

#include <memory>
#include <string>
#include <vector>

namespace engine {

class Data;

class Template final : public Asset {
public:
    explicit Template(std::unique_ptr<Object> root) : m_root(std::move(root)) {}
    Object& Root() const { return *m_root; }

    // From a tree of maps, everything in them optional but the kinds:
    //   {"name", "tag", "layer", "active", "position", "rotation" (degrees), "scale",
    //    "components": [{"kind": "BoxCollider", "enabled", and its fields}], "children": [more of these]}
    // What is wrong with it is left out, with one line each in `faults`.
    static Ref<Template> FromData(const Data& data, AssetLinks& links, std::vector<std::string>& faults);

    // The kind "template": the same tree as WriteData writes it. Faults are logged.
    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);

private:
    std::unique_ptr<Object> m_root;
};

// A copy of a template's tree or of any living object, put into the scene. References inside the tree lead to the
// copies, all others stay. It keeps its active flag, its local pose below the new parent, and is named source name +
// "(Clone)". Of components, the described fields are copied.
Object& Copy(const Object& source, Object* parent = nullptr);

} // namespace engine
