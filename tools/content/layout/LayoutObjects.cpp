#include "tools/content/layout/Layout.hpp"

#include "engine/base/Text.hpp"
#include "tools/content/layout/LayoutKinds.hpp"

namespace content {

namespace {

using engine::Concat;
using engine::Data;

Data Triple(float x, float y, float z) {
    return Data::List{static_cast<double>(x), static_cast<double>(y), static_cast<double>(z)};
}

class Maker {
public:
    explicit Maker(Source& source) : m_making{source} {}

    // `origin`: the parent's object, from the parent's middle.
    Data Make(const Item& item, const std::string& path, Vector2 origin) {
        const Vector2 shift = PivotShift(item);
        const Vector2 place = item.place + shift - origin;
        Data object;
        object.Set("name", item.name);
        object.Set("position", Triple(place.x, place.y, 0));
        if (item.Has("hidden")) {
            object.Set("active", false);
        }
        if (item.Has("turn")) {
            object.Set("rotation", Triple(0, 0, item.Number("turn")));
        }
        if (item.recorded) {
            Record(item, path);
        }
        Kind::Components components;
        FindKind(item.kind)->make(m_making, item, path, components);
        const int outerDepth = m_making.depth;
        if (item.kind == "panel" || item.kind == "scroll") {
            m_making.depth = 0; // widgets only compare within their panel
        }
        Data::List children;
        for (const Item& child : item.children) {
            children.push_back(Make(child, path == "." ? child.name : Concat(path, "/", child.name), shift));
        }
        if (item.kind == "panel" || item.kind == "scroll") {
            m_making.depth = outerDepth;
        }
        if (path == ".") {
            Data record;
            record.Set("kind", "RecordTransform");
            record.Set("list", std::move(m_recorded));
            components.push_back(std::move(record));
        }
        object.Set("components", std::move(components));
        object.Set("children", std::move(children));
        return object;
    }

private:
    void Record(const Item& item, const std::string& path) {
        Data entry;
        entry.Set("type", item.name.substr(1, item.name.find(')') - 1));
        entry.Set("key", item.name);
        entry.Set("object", path);
        m_recorded.push_back(std::move(entry));
    }

    Making m_making;
    Data::List m_recorded;
};

} // namespace

Data MakeObjects(Source& source, const Item& root) {
    return Maker(source).Make(root, ".", Vector2(0));
}

} // namespace content
