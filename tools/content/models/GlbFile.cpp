/*
 * Opens a binary glTF container, keeps its JSON tree and its binary data, and turns what the tree
 * names into engine values. The constructor splits the bytes into chunks and then lists the nodes,
 * so the tree must be parsed before ReadNodes runs. The typed lists come through Numbers or
 * Integers, these through Open, and Open through BufferView; ranges are checked there before a
 * number is read. Positions, rotations and matrices are mirrored while they are read, so callers
 * must not do it again. Materials are read when first asked for.
 */
#include "tools/content/models/GlbFile.hpp"

#include "engine/base/Text.hpp"
#include "tools/content/Json.hpp"
#include "tools/content/Picture.hpp"

#include <algorithm>
#include <cmath>
#include <glm/gtc/type_ptr.hpp>

namespace content {

using engine::Concat;
using engine::Data;
using engine::Matrix;
using engine::Quaternion;
using engine::Vector2;
using engine::Vector3;

namespace {

constexpr uint32_t Magic = 0x46546C67, JsonChunk = 0x4E4F534A, BinaryChunk = 0x004E4942;

// The kinds of numbers, as the format calls them.
enum Type { Byte = 5121, Short = 5123, Integer = 5125, Float = 5126 };
// An unknown type yields 0, by which Open knows that it must refuse the list.
size_t SizeOf(int type) {
    return type == Byte ? 1 : type == Short ? 2 : type == Integer || type == Float ? 4 : 0;
}

// Copies the bytes, because an offset or step from the file may leave them unaligned for T.
template <class T>
T Get(const uint8_t* data) {
    T value;
    std::memcpy(&value, data, sizeof value);
    return value;
}

Vector3 ToVector(const Data& list, Vector3 otherwise) {
    return list.IsList() ? Vector3(list[0].AsFloat(), list[1].AsFloat(), list[2].AsFloat()) : otherwise;
}

Vector3 Mirrored(Vector3 point) {
    return {-point.x, point.y, point.z};
}

// A mirror in x keeps turns about x and reverses those about y and z: a quarter turn about y
// becomes a quarter turn the other way.
Quaternion Mirrored(Quaternion rotation) {
    return {rotation.w, rotation.x, -rotation.y, -rotation.z};
}

} // namespace

GlbFile::GlbFile(Source& source, const std::string& file) : m_file(file), m_bytes(source.Read(file)) {
    engine::ByteReader reader(m_bytes);
    const uint32_t magic = reader.Get<uint32_t>(), version = reader.Get<uint32_t>();
    reader.Get<uint32_t>(); // the file's size
    if (magic != Magic || version != 2) {
        Blame("is no .glb file of glTF 2.0");
    }
    while (reader.Left() > 0) {
        const uint32_t size = reader.Get<uint32_t>(), kind = reader.Get<uint32_t>();
        const std::span<const uint8_t> chunk = reader.GetRaw(size);
        if (kind == JsonChunk) {
            m_json = ParseJson({reinterpret_cast<const char*>(chunk.data()), chunk.size()}, file);
        } else if (kind == BinaryChunk) {
            // A view into m_bytes, not a copy, so m_bytes must stay as it is while lists are read.
            // Chunks of other kinds are passed over.
            m_buffer = chunk;
        }
    }
    if (reader.Failed()) {
        Blame("ends too early");
    }
    ReadNodes();
}

// --- nodes ---

void GlbFile::ReadNodes() {
    const Data::List& nodes = m_json["nodes"].AsList();
    for (const Data& node : nodes) {
        const std::string& name = node["name"].AsText();
        if (node["matrix"].IsList()) {
            Blame(Concat("the node ", name, " has a matrix instead of translation, rotation and scale"));
        }
        const Data& turn = node["rotation"];
        // The file puts w last, the constructor wants it first. Without a rotation w is 1 and the
        // rest 0, which is no turn.
        const Quaternion rotation(turn[3].AsFloat(1), turn[0].AsFloat(), turn[1].AsFloat(), turn[2].AsFloat());
        m_nodes.push_back({name,
                           -1,
                           {Mirrored(ToVector(node["translation"], Vector3(0))), Mirrored(rotation),
                            ToVector(node["scale"], Vector3(1))},
                           node["mesh"].AsInt(-1),
                           node["skin"].AsInt(-1)});
    }
    // A second pass, since a child may stand anywhere in the list and needs its entry before its
    // parent can be set.
    for (size_t i = 0; i < nodes.size(); ++i) {
        for (const Data& child : nodes[i]["children"].AsList()) {
            // A missing or negative number becomes a huge one here, so the comparison with the
            // size catches it too.
            const size_t place = static_cast<size_t>(child.AsInt(-1));
            if (place >= nodes.size() || m_nodes[place].parent >= 0) {
                Blame("has nodes that are no tree");
            }
            m_nodes[place].parent = static_cast<int>(i);
        }
    }
    const Data::List& joints = m_json["skins"][size_t{0}]["joints"].AsList();
    for (int i = 0; i < std::ssize(m_nodes); ++i) {
        Node& node = m_nodes[static_cast<size_t>(i)];
        // At the top, a node without a mesh is a bone if the first skin names it as a joint; below
        // another node it is one in any case.
        node.isBone = node.mesh < 0 && (node.parent >= 0 || std::ranges::find(joints, Data(i)) != joints.end());
        int above = node.parent;
        // Two nodes that are each other's child pass the test for a second parent, yet have no
        // top. A proper chain has fewer steps than there are nodes; in a ring of 2 the third step
        // blames the file. ToModel relies on this to come to an end.
        for (size_t steps = 0; above >= 0; above = m_nodes[static_cast<size_t>(above)].parent) {
            if (++steps > m_nodes.size()) {
                Blame("has nodes that are no tree");
            }
        }
    }
}

// Climbs to the top and puts each parent's pose on the left, so that the node's own pose acts
// first. For -1 it gives the identity.
Matrix GlbFile::ToModel(int node) const {
    Matrix toModel(1);
    for (; node >= 0; node = m_nodes[static_cast<size_t>(node)].parent) {
        const engine::Controller::Pose& pose = m_nodes[static_cast<size_t>(node)].pose;
        toModel = engine::Pose(pose.position, pose.rotation, pose.scale) * toModel;
    }
    return toModel;
}

// --- materials ---

uint32_t GlbFile::Material::ColorAt(Vector2 uv) const {
    engine::Color at = color;
    if (picture) {
        // Pictures repeat: at a width of 64, 1.25 gives column 16 and -0.25 column 48. The clamp
        // is for a tiny negative part, which rounds to a full 1 and would give column 64.
        const auto place = [](float part, int size) {
            return std::clamp(static_cast<int>((part - std::floor(part)) * static_cast<float>(size)), 0, size - 1);
        };
        at = at * picture->At(place(uv.x, picture->width), place(uv.y, picture->height));
    }
    // Alpha tells whether the face glows, not how transparent it is; the picture's own alpha is
    // lost.
    at.a = glows ? 1 : 0;
    return at.ToBytes();
}

// A map keeps its entries in place, so a returned reference stays valid when other materials are
// added.
const GlbFile::Material& GlbFile::GetMaterial(int number) {
    const auto [found, isNew] = m_materials.try_emplace(number);
    Material& material = found->second;
    if (!isNew) {
        return material;
    }
    const Data& json = m_json["materials"][static_cast<size_t>(number)];
    const Data& look = json["pbrMetallicRoughness"];
    const Data& tint = look["baseColorFactor"];
    if (tint.IsList()) {
        material.color = {tint[0].AsFloat(), tint[1].AsFloat(), tint[2].AsFloat(), 1};
    }
    material.glows = ToVector(json["emissiveFactor"], Vector3(0)) != Vector3(0);
    if (const Data& texture = look["baseColorTexture"]; texture.IsMap()) {
        const Data& place = m_json["textures"][static_cast<size_t>(texture["index"].AsInt(-1))];
        const Data& image = m_json["images"][static_cast<size_t>(place["source"].AsInt(-1))];
        material.picture = DecodePicture(m_file, BufferView(image["bufferView"]));
    }
    return material;
}

// --- lists ---

std::span<const uint8_t> GlbFile::BufferView(const Data& number) const {
    const Data& view = m_json["bufferViews"][static_cast<size_t>(number.AsInt(-1))];
    const size_t start = static_cast<size_t>(view["byteOffset"].AsInt()),
                 size = static_cast<size_t>(view["byteLength"].AsInt());
    // Subtracting start, rather than adding it to size, cannot wrap round. Of 100 bytes, start 96
    // leaves 4, so a size of 8 is refused.
    if (!view.IsMap() || start > m_buffer.size() || size > m_buffer.size() - start) {
        Blame("names bytes that it has not");
    }
    return m_buffer.subspan(start, size);
}

GlbFile::View GlbFile::Open(const Data& number, size_t parts) const {
    const Data& accessor = m_json["accessors"][static_cast<size_t>(number.AsInt(-1))];
    const std::span<const uint8_t> bytes = BufferView(accessor["bufferView"]);
    const Data& view = m_json["bufferViews"][static_cast<size_t>(accessor["bufferView"].AsInt(-1))];
    View open{nullptr, 0, static_cast<size_t>(std::max(accessor["count"].AsInt(), 0)),
              accessor["componentType"].AsInt(), accessor["normalized"].AsBool()};
    const size_t size = SizeOf(open.type) * parts, start = static_cast<size_t>(accessor["byteOffset"].AsInt());
    open.step = static_cast<size_t>(view["byteStride"].AsInt(static_cast<int>(size)));
    // The last element needs its own size but no full step: 3 elements of 12 bytes, 16 apart, need
    // 2 * 16 + 12 = 44 bytes.
    if (size == 0 || accessor["sparse"].IsMap() || start > bytes.size() ||
        (open.count > 0 && (open.count - 1) * open.step + size > bytes.size() - start)) {
        Blame("has a list of a kind that is not understood, or too short");
    }
    open.data = bytes.data() + start;
    return open;
}

std::vector<float> GlbFile::Numbers(const Data& accessor, size_t parts) const {
    const View view = Open(accessor, parts);
    std::vector<float> numbers;
    for (size_t i = 0; i < view.count * parts; ++i) {
        // Here i counts single numbers: with 3 floats each and a step of 16, number 5 is part 2 of
        // element 1, at byte 16 + 2 * 4 = 24.
        const uint8_t* const at = view.data + i / parts * view.step + i % parts * SizeOf(view.type);
        numbers.push_back(view.type == Float   ? Get<float>(at)
                          : view.type == Byte  ? static_cast<float>(*at) / (view.normalized ? 0xFF : 1)
                          : view.type == Short ? static_cast<float>(Get<uint16_t>(at)) / (view.normalized ? 0xFFFF : 1)
                                               : static_cast<float>(Get<uint32_t>(at)));
        // A NaN among the weights would also upset the order in which FollowsOf sorts them.
        if (!std::isfinite(numbers.back())) {
            Blame("holds something that is no number");
        }
    }
    return numbers;
}

std::vector<uint32_t> GlbFile::Integers(const Data& accessor, size_t parts) const {
    const View view = Open(accessor, parts);
    std::vector<uint32_t> integers;
    for (size_t i = 0; i < view.count * parts; ++i) {
        const uint8_t* const at = view.data + i / parts * view.step + i % parts * SizeOf(view.type);
        integers.push_back(view.type == Byte ? *at : view.type == Short ? Get<uint16_t>(at) : Get<uint32_t>(at));
    }
    return integers;
}

std::vector<Vector2> GlbFile::Coordinates(const Data& accessor) const {
    const std::vector<float> numbers = Numbers(accessor, 2);
    std::vector<Vector2> coordinates;
    for (size_t i = 0; i < numbers.size(); i += 2) {
        // The file counts from the top of the picture: its 0.25 becomes 0.75.
        coordinates.emplace_back(numbers[i], 1 - numbers[i + 1]);
    }
    return coordinates;
}

// Sizes have no direction, so x keeps its sign here, unlike in Points.
std::vector<Vector3> GlbFile::Scales(const Data& accessor) const {
    const std::vector<float> numbers = Numbers(accessor, 3);
    std::vector<Vector3> scales;
    for (size_t i = 0; i < numbers.size(); i += 3) {
        scales.emplace_back(numbers[i], numbers[i + 1], numbers[i + 2]);
    }
    return scales;
}

std::vector<Vector3> GlbFile::Points(const Data& accessor) const {
    std::vector<Vector3> points = Scales(accessor);
    std::ranges::transform(points, points.begin(), [](Vector3 point) { return Mirrored(point); });
    return points;
}

std::vector<Quaternion> GlbFile::Rotations(const Data& accessor) const {
    const std::vector<float> numbers = Numbers(accessor, 4);
    std::vector<Quaternion> rotations;
    for (size_t i = 0; i < numbers.size(); i += 4) {
        rotations.push_back(Mirrored(Quaternion(numbers[i + 3], numbers[i], numbers[i + 1], numbers[i + 2])));
    }
    return rotations;
}

std::vector<Matrix> GlbFile::Matrices(const Data& accessor) const {
    const std::vector<float> numbers = Numbers(accessor, 16);
    const Matrix mirror = engine::Pose(Vector3(0), engine::NoRotation, {-1, 1, 1});
    std::vector<Matrix> matrices(numbers.size() / 16);
    for (size_t i = 0; i < matrices.size(); ++i) {
        // The right mirror takes a point back into the file's space, where the matrix acts, and
        // the left one returns it: a shift by 2 along x becomes one by -2.
        matrices[i] = mirror * glm::make_mat4(&numbers[i * 16]) * mirror;
    }
    return matrices;
}

} // namespace content
