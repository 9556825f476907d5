/*
 * Looks over a layout whose items already have their places and sizes, and tells what would look
 * wrong. CheckTexts walks the tree and measures the text of each label in each language with a
 * real font. CheckWidth has Collect flatten the tree into rectangles for one width of the screen,
 * then compares these with the screen and with each other. Findings go through Checks::Tell and
 * leave the build running, but a caption that no table holds throws a Fault.
 */
#include "tools/content/layout/Layout.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/ui/Font.hpp"
#include "engine/ui/TextLayout.hpp"
#include "tools/content/layout/LayoutKinds.hpp"

#include <algorithm>
#include <set>

namespace content {

namespace {

using engine::Concat;
using engine::Rect;

constexpr float Tolerance = 1;         // units by which things may overlap
constexpr float SmallestShrink = 0.8f; // of a font
// Must be spelled like the heads of the columns in the tables, where TextOf looks for them.
constexpr const char* Languages[] = {"SimpleChinese", "English"};

// --- texts ---

// In one language, from the game's tables of texts if it is a caption.
std::string TextOf(Source& source, const Item& label, const std::string& language) {
    const std::string text = label.Option("text");
    if (!CaptionOf(label)) {
        return text;
    }
    std::vector<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(source.FullPath("tables"))) {
        if (entry.path().filename().string().starts_with("guitext")) {
            files.push_back("tables/" + entry.path().filename().string());
        }
    }
    // A folder is listed in no certain order; sorted, the same file wins each time when two hold
    // the text.
    std::ranges::sort(files);
    for (const std::string& file : files) {
        const std::string table = source.ReadText(file);
        // The line break before and the tab behind make it match a whole first cell: "ok" finds
        // neither "book" nor "ok2". The row of heads has no line break before it and so is never
        // found.
        const size_t row = table.find(Concat("\n", text, "\t"));
        if (row == std::string::npos) {
            continue;
        }
        const auto cells =
            engine::Split(std::string_view(table).substr(row + 1, table.find('\n', row + 1) - row - 1), '\t');
        const auto heads = engine::Split(std::string_view(table).substr(0, table.find('\n')), '\t');
        const auto column = std::ranges::find_if(heads, [&](auto head) { return engine::Trimmed(head) == language; });
        // Without such a column this is the number of heads. A row with no cell there gives an
        // empty text, which Fits lets pass.
        const size_t number = static_cast<size_t>(column - heads.begin());
        return number < cells.size() ? engine::Replaced(engine::Trimmed(cells[number]), "\\n", "\n") : "";
    }
    throw label.Wrong(Concat("there is no text ", text));
}

bool Fits(const Item& label, const std::string& text, bool words) {
    // Sources are built side by side, and a font is for one thread only.
    thread_local const engine::Ref<engine::Font> font = engine::Font::Open("NotoSansCJK-Regular.ttc", 2);
    // Without the font nothing can be measured, so every text counts as fitting.
    if (!font || text.empty()) {
        return true;
    }
    const std::string overflow = label.Option("overflow");
    engine::TextStyle style;
    // Less than two lines high. Such a label shrinks its text unless its "overflow" says
    // otherwise.
    const bool oneLine = label.size.y < 2 * engine::Font::LineHeight * label.Number("font", style.size);
    const bool shrinks = overflow == "shrink" || (overflow.empty() && oneLine);
    // A text that may shrink is measured at its smallest: font 30 at 24. If it fits there, it has
    // room.
    style.size = label.Number("font", style.size) * (shrinks ? SmallestShrink : 1);
    style.spacingX = label.Number("spacingx");
    style.spacingY = label.Number("spacingy");
    style.wrapAtSpaces = words;
    // A label that resizes has no height to keep to. Any other is given at least one line, even if
    // its box is lower than that.
    const float height =
        overflow.starts_with("resize") ? 0 : std::max(label.size.y, style.size * engine::Font::LineHeight);
    const engine::TextLayout layout(*font, text, style, label.size.x, height);
    return !layout.cutOff && layout.size.x <= label.size.x + Tolerance;
}

// --- places ---

struct Shown {
    // Points into the tree given to CheckLooks, as `above` does, so the tree must not change while
    // the list is in use.
    const Item* item;
    Rect rect; // on the screen, from its middle
    std::vector<const Item*> above;
};

// Everything that can be seen from the start, at one width of the screen.
void Collect(const Item& item, Vector2 parentMiddle, float moreWidth, std::vector<const Item*> above,
             std::vector<Shown>& shown) {
    // Leaves out the children too.
    if (item.Has("hidden")) {
        return;
    }
    Vector2 middle = parentMiddle + item.place;
    if (item.kind == "hold") {
        // What is held at an edge moves with it, and its children follow through `middle`. For a
        // root 1024 wide on a screen of 1366, moreWidth is 342 and an item held at the left moves
        // 171 to the left.
        middle.x += HeldEdge(item).x * moreWidth / 2;
    }
    // Entered before its children, so whatever is above an item has a lower index in the list.
    // CheckWidth relies on this order.
    shown.push_back({&item, {middle.x - item.size.x / 2, middle.y - item.size.y / 2, item.size.x, item.size.y}, above});
    above.push_back(&item);
    for (const Item& child : item.children) {
        Collect(child, middle, moreWidth, above, shown);
    }
}

// They must overlap by more than the tolerance in both directions. If one ends at x = 10, another
// that starts at 9 is still fine, and one at 8 is not.
bool Overlap(const Rect& one, const Rect& other) {
    return one.x + one.width > other.x + Tolerance && other.x + other.width > one.x + Tolerance &&
           one.y + one.height > other.y + Tolerance && other.y + other.height > one.y + Tolerance;
}

bool Scrolls(const Shown& shown) {
    return std::ranges::any_of(shown.above, [](const Item* item) { return item->kind == "scroll"; });
}

class Checks {
public:
    explicit Checks(Source& source) : m_source(source) {}

    void CheckWidth(const Item& root, float width) {
        std::vector<Shown> shown;
        Collect(root, Vector2(0), width - root.size.x, {}, shown);
        const Rect screen{-width / 2, -ScreenHeight / 2, width, ScreenHeight};
        for (size_t i = 0; i < shown.size(); ++i) {
            const Item& item = *shown[i].item;
            const Rect& rect = shown[i].rect;
            const bool matters = FindKind(item.kind)->touchable || (item.kind == "label" && item.Has("text"));
            // What lies in a scroll can be moved, so its place at the start says little.
            if (!matters || Scrolls(shown[i])) {
                continue;
            }
            // The middle of the screen is 0, so its top edge is -screen.y: at 1024 × 768 it spans
            // -512 to 512 and -384 to 384.
            const bool inside = rect.x >= screen.x - Tolerance && rect.x + rect.width <= screen.x + width + Tolerance &&
                                rect.y >= screen.y - Tolerance && rect.y + rect.height <= -screen.y + Tolerance;
            if (root.kind == "screen" && !inside && !item.Has("behind")) {
                Tell(item, Concat(" leaves the screen at ", width, " × ", ScreenHeight));
            }
            // Takes each pair once. Only the earlier one can be above the other, so a single
            // IsAbove is enough; a button within a touchable parent is no overlap.
            for (size_t j = 0; j < i; ++j) {
                if (Touchable(shown[i]) && Touchable(shown[j]) && !Scrolls(shown[j]) && !IsAbove(shown[j], shown[i]) &&
                    Overlap(TouchArea(shown[i]), TouchArea(shown[j]))) {
                    Tell(item, Concat(" and ", shown[j].item->name, " overlap at ", width, " × ", ScreenHeight));
                }
            }
        }
    }

    void CheckTexts(const Item& item) {
        if (item.kind == "label" && item.Has("text")) {
            for (const std::string language : Languages) {
                // Only English wraps at spaces.
                if (!Fits(item, TextOf(m_source, item, language), language == "English")) {
                    Tell(item, Concat(" has no room for its text in ", language));
                }
            }
        }
        for (const Item& child : item.children) {
            CheckTexts(child);
        }
    }

private:
    static bool Touchable(const Shown& shown) {
        return FindKind(shown.item->kind)->touchable && !shown.item->Has("behind");
    }
    static Rect TouchArea(const Shown& shown) {
        // The area that takes touches can differ in size from what is drawn, and shares its
        // middle: 60 wide around an item from 0 to 40, it spans -10 to 50.
        const Vector2 size = TouchSize(*shown.item);
        const Rect& rect = shown.rect;
        return {rect.x + (rect.width - size.x) / 2, rect.y + (rect.height - size.y) / 2, size.x, size.y};
    }
    static bool IsAbove(const Shown& above, const Shown& below) {
        return std::ranges::find(below.above, above.item) != below.above.end();
    }
    void Tell(const Item& item, const std::string& text) {
        const std::string line = Concat(item.file, ":", item.line, ": ", item.name, text);
        // Items can lead to the very same line, which is told once. Findings at different widths
        // differ in their text and are all told.
        if (m_told.insert(line).second) {
            m_source.Tell(line);
        }
    }

    Source& m_source;
    std::set<std::string> m_told;
};

} // namespace

void CheckLooks(Source& source, const Item& root) {
    Checks checks(source);
    checks.CheckTexts(root);
    // Only a screen comes in several widths. Anything else is checked at its own, where moreWidth
    // is 0 and held items stay in place.
    if (root.kind != "screen") {
        checks.CheckWidth(root, root.size.x);
        return;
    }
    for (const float width : ScreenWidths) {
        checks.CheckWidth(root, width);
    }
}

} // namespace content
