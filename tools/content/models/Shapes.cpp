/*
 * Reads the triangles of a node's mesh as faces and packs faces into the engine's content for
 * still or skinned meshes. ReadFaces comes first; its faces go to MakeMesh or MakeSkin, which both
 * let FacetedShape work out the shared vertices. Vertices checks once that the lists of a mesh
 * part fit together, and ReadFaces checks the indices into them, so that corners can be looked up
 * without further tests. Joints keep the file's numbers until MakeSkin renumbers those in use.
 */
#include "tools/content/models/Shapes.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>
#include <cmath>

namespace content {

using engine::Data;
using engine::Matrix;
using engine::SkinnedMesh;
using engine::Vector2;
using engine::Vector3;

namespace {

// The shares of four joints in whole parts of 255, the largest first.
SkinnedMesh::Follows FollowsOf(const uint32_t* joints, const float* weights) {
    std::array<size_t, 4> order{0, 1, 2, 3};
    // Sorts places, not weights, so that joints and weights stay paired. Equal weights keep the
    // file's order.
    std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return weights[i]; });
    SkinnedMesh::Follows follows{};
    int left = 255;
    for (size_t i = 0; i < order.size(); ++i) {
        // The clamp keeps the sum from passing 255: weights of 0.5 and 0.5 both round to 128, but
        // the second gets the 127 that are left.
        const int share = std::clamp(static_cast<int>(std::lround(weights[order[i]] * 255)), 0, left);
        // A joint without a share gives way to the main one, else MakeSkin would count it among
        // the needed bones.
        follows.bones[i] = static_cast<uint8_t>(joints[share > 0 ? order[i] : order[0]]);
        follows.shares[i] = static_cast<uint8_t>(share);
        left -= share;
    }
    // What rounding leaves over goes to the largest share, so that the four add up to 255. If the
    // weights are all zero, the first joint gets the whole 255.
    follows.shares[0] = static_cast<uint8_t>(follows.shares[0] + left);
    return follows;
}

// What a part of a mesh says of each vertex.
struct Vertices {
    std::vector<Vector3> points, normals;
    std::vector<Vector2> colors, lights;
    std::vector<uint32_t> joints; // four each, or none at all
    std::vector<float> weights;

    Vertices(const GlbFile& file, const Data& lists) : points(file.Points(lists["POSITION"])) {
        // Zeros stand in for a list that the file lacks; Normal then goes by how the triangle
        // lies.
        normals = lists["NORMAL"].IsNumber() ? file.Points(lists["NORMAL"]) : std::vector<Vector3>(points.size());
        const auto read = [&](const char* name) {
            return lists[name].IsNumber() ? file.Coordinates(lists[name]) : std::vector<Vector2>(points.size());
        };
        colors = read("TEXCOORD_0");
        lights = read("TEXCOORD_1");
        if (lists["JOINTS_0"].IsNumber()) {
            joints = file.Integers(lists["JOINTS_0"], 4);
            weights = file.Numbers(lists["WEIGHTS_0"], 4);
        }
        const size_t followers = joints.empty() ? 0 : points.size() * 4;
        // Corner and Normal index these lists by the same vertex, so their lengths must agree. A
        // joint must fit the single byte in which FollowsOf stores it.
        if (normals.size() != points.size() || colors.size() != points.size() || lights.size() != points.size() ||
            joints.size() != followers || weights.size() != followers ||
            std::ranges::any_of(joints, [](uint32_t joint) { return joint > 255; })) {
            file.Blame("has a mesh whose lists do not fit together, or too many joints");
        }
    }
    Face::Corner Corner(size_t vertex, const Matrix& toModel) const {
        return {Vector3(toModel * engine::Vector4(points[vertex], 1)), lights[vertex],
                joints.empty() ? SkinnedMesh::Follows{} : FollowsOf(&joints[vertex * 4], &weights[vertex * 4])};
    }
    // As the file says: the two halves of a bent square share one. Else as the triangle lies. Nothing without a
    // surface.
    Vector3 Normal(const size_t (&corners)[3], const Face& face, const Matrix& toModel) const {
        const Vector3 first = face.corners[0].position;
        const Vector3 lies = glm::cross(face.corners[1].position - first, face.corners[2].position - first);
        // The 3x3 part leaves out the shift, which must not change a direction. A sum that is zero
        // or points to the back of the triangle loses to `lies`.
        const Vector3 said = glm::mat3(toModel) * (normals[corners[0]] + normals[corners[1]] + normals[corners[2]]);
        return engine::Normalized(lies != Vector3(0) && glm::dot(said, lies) > 0 ? said : lies);
    }
};

// Also what a part counts as when it names no mode.
constexpr int TrianglesMode = 4;

} // namespace

std::vector<Face> ReadFaces(GlbFile& file, int node) {
    std::vector<Face> faces;
    const GlbFile::Node& owner = file.Nodes()[static_cast<size_t>(node)];
    // Points of a skinned mesh are not moved by their node, since the skeleton's matrices place
    // them.
    const Matrix toModel = owner.skin >= 0 ? Matrix(1) : file.ToModel(node);
    for (const Data& part : file["meshes"][static_cast<size_t>(owner.mesh)]["primitives"].AsList()) {
        const Vertices vertices(file, part["attributes"]);
        const GlbFile::Material& material = file.GetMaterial(part["material"].AsInt(-1));
        const std::vector<uint32_t> triangles = file.Integers(part["indices"], 1);
        // Has to come before the loop, which takes three indices at a time and looks up their
        // vertices unchecked.
        if (part["mode"].AsInt(TrianglesMode) != TrianglesMode || triangles.size() % 3 != 0 ||
            std::ranges::any_of(triangles, [&](uint32_t vertex) { return vertex >= vertices.points.size(); })) {
            file.Blame(engine::Concat("the mesh ", owner.name, " is not made of whole triangles"));
        }
        for (size_t i = 0; i < triangles.size(); i += 3) {
            // Mirrored, they turn the other way round.
            const size_t corners[] = {triangles[i], triangles[i + 2], triangles[i + 1]};
            Face face;
            std::ranges::transform(corners, face.corners.begin(),
                                   [&](size_t vertex) { return vertices.Corner(vertex, toModel); });
            face.normal = vertices.Normal(corners, face, toModel);
            const std::vector<Vector2>& colors = vertices.colors;
            // One look at the middle of the triangle gives its colour. The mean is taken before
            // ColorAt wraps it: 0.9, 1.0 and 1.4 give 1.1, which is read at 0.1.
            face.color = material.ColorAt((colors[corners[0]] + colors[corners[1]] + colors[corners[2]]) / 3.0f);
            if (face.normal != Vector3(0)) { // else it has no surface
                faces.push_back(face);
            }
        }
    }
    return faces;
}

engine::Mesh::Content MakeMesh(const std::vector<Face>& faces) {
    FacetedShape shape(faces);
    engine::Mesh::Content content;
    for (const Face::Corner& vertex : shape.vertices) {
        content.positions.push_back(vertex.position);
        content.uvs2.push_back(vertex.light);
    }
    if (std::ranges::all_of(content.uvs2, [](Vector2 light) { return light == Vector2(0, 0); })) {
        content.uvs2.clear();
    }
    content.normals = std::move(shape.normals);
    content.colors = std::move(shape.colors);
    content.parts = {std::move(shape.triangles)};
    return content;
}

Skin MakeSkin(const GlbFile& file, const std::vector<Face>& faces) {
    const Data& skeleton = file["skins"][size_t{0}];
    const Data::List& joints = skeleton["joints"].AsList();
    const std::vector<Matrix> toBones = file.Matrices(skeleton["inverseBindMatrices"]);
    FacetedShape shape(faces);
    Skin skin;
    std::array<int, 256> places; // of the file's joints among those that are needed
    places.fill(-1);
    for (const Face::Corner& vertex : shape.vertices) {
        SkinnedMesh::Follows follows = vertex.follows;
        for (uint8_t& bone : follows.bones) {
            // The joint's number is used for both lists below, so the shorter one sets the limit.
            if (bone >= std::min(joints.size(), toBones.size())) {
                file.Blame("has a mesh that follows a joint which its skeleton has not");
            }
            int& place = places[bone];
            // Joints are numbered as they are first met: 7, 2, 7 become 0, 1, 0. The lists bones
            // and toBones grow together, so that one number fits both.
            if (place < 0) {
                place = static_cast<int>(skin.bones.size());
                skin.bones.push_back(joints[bone].AsInt(-1));
                // A joint that is no number reads as -1, which the cast makes too large as well.
                if (static_cast<size_t>(skin.bones.back()) >= file.Nodes().size()) {
                    file.Blame("has a joint that is no node");
                }
                skin.content.toBones.push_back(toBones[bone]);
            }
            bone = static_cast<uint8_t>(place);
        }
        skin.content.positions.push_back(vertex.position);
        skin.content.follows.push_back(follows);
    }
    // Asked for while the shape is still whole; the moves below take its lists away.
    skin.content.outwards = shape.Outwards();
    skin.content.normals = std::move(shape.normals);
    skin.content.colors = std::move(shape.colors);
    skin.content.triangles = std::move(shape.triangles);
    return skin;
}

} // namespace content
