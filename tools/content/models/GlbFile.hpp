// One .glb file (glTF 2.0, binary), in the game's space: x is mirrored, for glTF is right-handed and the game
// left-handed.
#pragma once

#include "engine/animation/Controller.hpp"
#include "engine/base/Data.hpp"
#include "engine/render/Image.hpp"
#include "tools/content/SourceKind.hpp"

#include <map>
#include <optional>

namespace content {

class GlbFile {
public:
    // This and everything below throws a Fault when the file is not right.
    GlbFile(Source& source, const std::string& file);

    struct Node {
        std::string name;
        int parent = -1;
        engine::Controller::Pose pose; // relative to the parent
        int mesh = -1;
        int skin = -1;
        bool isBone = false; // everything without a mesh, but for what only holds the model together
    };
    const std::vector<Node>& Nodes() const { return m_nodes; }
    engine::Matrix ToModel(int node) const;

    struct Material {
        std::optional<engine::Image> picture;
        engine::Color color;
        bool glows = false; // it shines by itself

        uint32_t ColorAt(engine::Vector2 uv) const;
    };
    const Material& GetMaterial(int material);

    const engine::Data& operator[](std::string_view key) const { return m_json[key]; } // of the file's own tree
    [[noreturn]] void Blame(const std::string& what) const { throw Fault{m_file, 0, what}; }

    // The lists that the file's tree names by their number.
    std::vector<float> Numbers(const engine::Data& accessor, size_t parts) const; // so many each; bytes become 0 to 1
    std::vector<uint32_t> Integers(const engine::Data& accessor, size_t parts) const;
    std::vector<engine::Vector2> Coordinates(const engine::Data& accessor) const; // of pictures: from the bottom up
    std::vector<engine::Vector3> Points(const engine::Data& accessor) const;
    std::vector<engine::Vector3> Scales(const engine::Data& accessor) const;
    std::vector<engine::Quaternion> Rotations(const engine::Data& accessor) const;
    std::vector<engine::Matrix> Matrices(const engine::Data& accessor) const;

private:
    struct View {
        const uint8_t* data;
        size_t step; // bytes from one element to the next
        size_t count;
        int type;
        bool normalized;
    };
    View Open(const engine::Data& accessor, size_t parts) const;
    std::span<const uint8_t> BufferView(const engine::Data& view) const;
    void ReadNodes();

    std::string m_file;
    engine::Bytes m_bytes;
    engine::Data m_json;
    std::span<const uint8_t> m_buffer;
    std::vector<Node> m_nodes;
    std::map<int, Material> m_materials;
};

} // namespace content
