// A screen as its text says it, before it becomes objects. LayoutSource.cpp tells how such texts are written.
#pragma once

#include "engine/base/Data.hpp"
#include "engine/base/Math.hpp"
#include "tools/content/SourceKind.hpp"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace content {

using engine::Vector2;

struct Item {
    std::string kind; // "button"
    std::string name; // of its object; "(Button)back" when it is recorded
    bool recorded = false;
    std::map<std::string, std::string> options;
    std::vector<Item> children;
    std::string file;
    int line = 0;

    // In units. The place is that of the middle, from the middle of the parent.
    Vector2 place{0};
    Vector2 size{0};

    bool Has(const std::string& option) const { return options.contains(option); }
    std::string Option(const std::string& option, std::string otherwise = {}) const;
    float Number(const std::string& option, float otherwise = 0) const; // throws a Fault when it is none
    Vector2 Pair(const std::string& option, char separator) const;      // "480x280", "-12,40"
    Fault Wrong(std::string text) const { return {file, line, std::move(text)}; }
};

constexpr float ScreenHeight = 768;
constexpr float ScreenWidths[] = {1024, 1366, 1707}; // 4:3, 16:9, 20:9
Vector2 HeldEdge(const Item& hold);                  // of the screen: (-1, 0) is the left one

// The interface's sprites, looked up in their sources.
constexpr const char* UsualAtlas = "atlas_ui_singlegame";
struct SpriteInfo {
    std::string atlas;
    Vector2 size{0};
    bool sliced = false; // has borders
};
std::optional<SpriteInfo> FindSprite(Source& source, const std::string& name);

// --- the steps, in this order; each throws a Fault at the first thing that is wrong ---

Item ReadLayout(Source& source);                            // with its pieces put in
void Arrange(Source& source, Item& root);                   // gives every item its place and size
void CheckLooks(Source& source, const Item& root);          // tells what overlaps, overflows or leaves the screen
engine::Data MakeObjects(Source& source, const Item& root); // the tree that engine::Template reads

} // namespace content
