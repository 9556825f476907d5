// The kinds of items: what options they know, which parts of their own they have, and which components they become.
#pragma once

#include "tools/content/layout/Layout.hpp"

namespace content {

// What is known while the objects are made.
struct Making {
    Source& source;
    std::map<std::string, std::string> paths;                            // of the first item with each name
    std::string PathOf(const Item& item, const std::string& name) const; // throws a Fault when there is none

    struct Surroundings {
        int depth = 0;          // of the next widget in its panel
        bool scrolls = false;   // maybe inside a scroll item
        bool downwards = false; // in a list that scrolls up and down
        bool textsOver = false; // texts stand over all pictures, so that the rows of a list share two draw calls
    };
    Surroundings now;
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
std::optional<int> CaptionOf(const Item& label); // the id of its text, unless it has one of its own
std::vector<std::string> ReferencesOf(const Item& item); // names of other items that it looks for
Vector2 PivotShift(const Item& item);            // from the item's middle to its object
Vector2 TouchSize(const Item& item);             // of its area for fingers, if it has one

} // namespace content
