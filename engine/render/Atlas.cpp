/*
 * Finds pictures in a shared texture by name, and turns an atlas' content into bytes and back.
 * Read and Write go through the same fields in the same order, so a change to one needs the same
 * change in the other. Read yields an atlas only when its texture is found through the links.
 */
#include "engine/render/Atlas.hpp"

namespace engine {

Atlas::Atlas(Content content, Ref<Texture> texture) : m_content(std::move(content)), m_texture(std::move(texture)) {
    // The keys are views into the names held by m_content, so they are made after the move, and
    // the pictures must stay unchanged from then on. Of several with one name, emplace keeps the
    // first.
    for (size_t i = 0; i < m_content.pictures.size(); ++i) {
        m_places.emplace(m_content.pictures[i].name, i);
    }
}

const Atlas::Picture* Atlas::Find(std::string_view name) const {
    const auto found = m_places.find(name);
    return found == m_places.end() ? nullptr : &m_content.pictures[found->second];
}

Vector2 Atlas::SizeOf(const Picture& picture) const {
    const Edges& padding = picture.padding;
    // 40 pixels at 2 a unit make 20; with paddings of 1 and 3 the width is 24.
    return Vector2(picture.place.width, picture.place.height) / m_content.pixelsPerUnit +
           Vector2(padding.left + padding.right, padding.bottom + padding.top);
}

Ref<Asset> Atlas::Read(ByteReader& bytes, AssetLinks& links) {
    Content content;
    content.texture = bytes.GetText();
    content.pixelsPerUnit = bytes.Get<float>();
    constexpr size_t SmallestPicture = sizeof(uint32_t) + sizeof(Rect) + 2 * sizeof(Edges);
    content.pictures.resize(bytes.GetCount(SmallestPicture));
    for (Picture& picture : content.pictures) {
        picture.name = bytes.GetText();
        picture.place = bytes.Get<Rect>();
        picture.border = bytes.Get<Edges>();
        picture.padding = bytes.Get<Edges>();
    }
    const Ref<Texture> texture = links.Find<Texture>(content.texture);
    // The negated comparison refuses a NaN as well.
    if (bytes.Failed() || !(content.pixelsPerUnit > 0) || !texture) {
        return nullptr;
    }
    return MakeShared<Atlas>(std::move(content), texture);
}

Bytes Atlas::Write(const Content& content) {
    ByteWriter bytes;
    bytes.PutText(content.texture);
    bytes.Put(content.pixelsPerUnit);
    bytes.Put(static_cast<uint32_t>(content.pictures.size()));
    for (const Picture& picture : content.pictures) {
        bytes.PutText(picture.name);
        bytes.Put(picture.place);
        bytes.Put(picture.border);
        bytes.Put(picture.padding);
    }
    return bytes.Take();
}

namespace {
const AssetKind atlases("atlas", &Atlas::Read);
}

} // namespace engine
