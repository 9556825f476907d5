/*
 * Makes the tree of object records from an arranged tree of items. A first walk notes the paths by
 * name, so that references work whichever way they point; a second one makes each object with its
 * components and then its children. The methods share the surroundings in m_making.now, which
 * change on the way into a panel and are put back on the way out, and the list of recorded items,
 * which ends up on the root.
 */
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

std::string Below(const std::string& path, const std::string& name) {
    return path == "." ? name : Concat(path, "/", name);
}

class Maker {
public:
    explicit Maker(Source& source) : m_making{source} {}

    Data Make(const Item& root) {
        FindPaths(root, ".");
        m_making.now.textsOver = root.kind == "component";
        m_making.now.scrolls = root.kind == "component"; // it may get into a list
        Data tree = Make(root, ".", Vector2(0));
        // The record comes last, because its list is complete only when the whole tree is made.
        Data record;
        record.Set("kind", "RecordTransform");
        record.Set("list", std::move(m_recorded));
        Data::List components = tree["components"].AsList();
        components.push_back(std::move(record));
        tree.Set("components", std::move(components));
        return tree;
    }

private:
    void FindPaths(const Item& item, const std::string& path) {
        m_making.paths.emplace(item.name, path);
        for (const Item& child : item.children) {
            FindPaths(child, Below(path, child.name));
        }
    }

    // `origin`: the parent's object, from the parent's middle.
    Data Make(const Item& item, const std::string& path, Vector2 origin) {
        const Vector2 shift = PivotShift(item);
        // item.place leads from the parent's middle to the item's, while an object stands relative
        // to its parent's object. With place 10, shift -50 and origin -200 the position is 10 - 50
        // + 200 = 160.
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
        // Before the children, so that the item's own widget takes a smaller depth than theirs and
        // lies beneath them.
        object.Set("components", MakeComponents(item, path));
        object.Set("children", MakeChildren(item, path, shift));
        return object;
    }

    Data::List MakeComponents(const Item& item, const std::string& path) {
        const Kind& kind = *FindKind(item.kind);
        Kind::Components components;
        kind.make(m_making, item, path, components);
        if ((kind.touchable || item.Has("touch")) && m_making.now.scrolls) { // a finger on it also moves the list
            Data drag;
            drag.Set("kind", "DragScroll");
            components.push_back(std::move(drag));
        }
        return components;
    }

    Data::List MakeChildren(const Item& item, const std::string& path, Vector2 origin) {
        const bool ownPanel = item.kind == "panel" || item.kind == "scroll";
        const Making::Surroundings outer = m_making.now;
        if (ownPanel) { // widgets only compare within their panel
            const bool list = item.kind == "scroll";
            // Depths start again at 0, and a panel that is no list turns downwards and textsOver
            // off. scrolls is passed on through inner panels.
            m_making.now = {.scrolls = outer.scrolls || list,
                            .downwards = list && item.Option("direction") != "horizontal",
                            .textsOver = list};
        }
        Data::List children;
        for (const Item& child : item.children) {
            children.push_back(Make(child, Below(path, child.name), origin));
        }
        // The counter goes back as well: if 7 was the next depth before the panel, it is the next
        // again after it.
        if (ownPanel) {
            m_making.now = outer;
        }
        return children;
    }

    void Record(const Item& item, const std::string& path) {
        // "(DynamicComponent2)awardlist" yields "DynamicComponent2" and then "DynamicComponent",
        // while the key keeps the full name. This needs a name that begins with a type in
        // brackets.
        std::string type = item.name.substr(1, item.name.find(')') - 1);
        type.erase(type.find_last_not_of("0123456789") + 1); // "(DynamicComponent2)awardlist"
        Data entry;
        entry.Set("type", type);
        entry.Set("key", item.name);
        entry.Set("object", path);
        m_recorded.push_back(std::move(entry));
    }

    Making m_making;
    Data::List m_recorded;
};

} // namespace

Data MakeObjects(Source& source, const Item& root) {
    return Maker(source).Make(root);
}

} // namespace content
