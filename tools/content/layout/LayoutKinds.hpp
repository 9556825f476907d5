// The kinds of items: what options they know, which parts of their own they have, and which components they become.
#pragma once

#include "tools/content/layout/Layout.hpp"

namespace content {

// What is known while the objects are made.
struct Making {
    Source& source;
    int depth = 0; // of the next widget in its panel
};

struct Kind {
    using Options = std::vector<std::string>;
    using Components = std::vector<engine::Data>;

    std::string name;
    Options options; // besides those of places
    bool touchable = false;
    // Puts in items that every one of the kind has, such as the two pictures of a toggle.
    void (*addParts)(Item& item) = nullptr;
    void (*make)(Making& making, const Item& item, const std::string& path, Components& components) = nullptr;
};

const Kind* FindKind(const std::string& name);
Vector2 PivotShift(const Item& item); // from the item's middle to its object

} // namespace content
