// Shapes of a .glb file as the engine draws them: faceted, with their colours in the vertices.
#pragma once

#include "tools/content/models/Faces.hpp"
#include "tools/content/models/GlbFile.hpp"

namespace content {

// Of one node, in the space of the model. What follows bones follows joints of the file's skeleton.
std::vector<Face> ReadFaces(GlbFile& file, int node);

engine::Mesh::Content MakeMesh(const std::vector<Face>& faces);

struct Skin {
    engine::SkinnedMesh::Content content;
    std::vector<int> bones; // the nodes of those that it follows, in its order
};
Skin MakeSkin(const GlbFile& file, const std::vector<Face>& faces);

} // namespace content
