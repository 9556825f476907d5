/*
 * Turns items into the component records of their objects. A table describes the kinds: which
 * options they know, whether they take touches, which child items they bring along and which
 * function makes their components. Those child items have to join the tree before Arrange, which
 * gives them their sizes, and the make functions run after it, since they read the sizes. Paths to
 * other items come from the map in Making, and widgets take rising depths from the counter in
 * Making::now, so the order of making decides what covers what.
 */
#include "tools/content/layout/LayoutKinds.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"

#include <algorithm>
#include <cmath>

namespace content {

namespace {

using engine::Concat;
using engine::Data;
using Components = Kind::Components;

constexpr float SmallestTouch = 56; // units, for a finger
constexpr float UsualFont = 22;

// --- fields ---

Data Component(const char* kind) {
    Data data;
    data.Set("kind", kind);
    return data;
}

// An option as a field: yes or no, a number, or a text.
Data Value(const std::string& text) {
    if (text == "yes" || text == "no") {
        return text == "yes";
    }
    const std::optional<double> number = engine::ParseDouble(text);
    return number ? Data(*number) : Data(text);
}

// "one,two,three"
std::vector<std::string> ListOf(const Item& item, const std::string& option) {
    const std::string text = item.Option(option);
    const std::vector<std::string_view> parts = engine::Split(text, ',');
    return text.empty() ? std::vector<std::string>() : std::vector<std::string>(parts.begin(), parts.end());
}

using Fields = std::initializer_list<std::pair<const char*, const char*>>;
// Hands options on as fields.
void Pass(Data& component, const Item& item, Fields fields) {
    for (const auto& [option, field] : fields) {
        if (item.Has(option)) {
            component.Set(field, Value(item.Option(option)));
        }
    }
}

Data Whole(float number) {
    return engine::ToInt32(std::round(number));
}

Data Pair(Vector2 pair) {
    return Data::List{static_cast<double>(pair.x), static_cast<double>(pair.y)};
}

// The root's path is ".", and its children go without it: "face" under the root is "face", under
// "row" it is "row/face". Maker::FindPaths has to build paths by the same rule, or references
// would miss their objects.
std::string Below(const std::string& path, const char* name) {
    return path == "." ? name : Concat(path, "/", name);
}

// The "pivot" option comes first, then a left or right "align", then the middle. Hyphens become
// spaces, so "top-left" gives "top left", in which PivotShift finds both words.
std::string PivotOf(const Item& item) {
    const std::string align = item.Option("align");
    std::string pivot = item.Option("pivot", align == "left" || align == "right" ? align : "center");
    std::ranges::replace(pivot, '-', ' '); // "top-left"
    return pivot;
}

// --- components of several kinds ---

Data Widget(Making& making, const Item& item, const char* kind) {
    Data widget = Component(kind);
    widget.Set("width", Whole(item.size.x));
    widget.Set("height", Whole(item.size.y));
    constexpr int Layer = 1000;
    const bool over = making.now.textsOver && item.kind == "label";
    // Each widget takes the next depth of its panel, so later ones cover earlier ones. The third
    // has depth 2: with "under" it becomes -998, as a label over the pictures 1002. The three
    // bands keep apart as long as a panel has no more than 1000 widgets.
    widget.Set("depth", making.now.depth++ + (item.Has("under") ? -Layer : over ? Layer : 0));
    widget.Set("pivot", PivotOf(item));
    Pass(widget, item, {{"color", "color"}});
    return widget;
}

// Adds nothing for an item without a picture and uses up no depth for it. A picture with a colon
// names its atlas itself and is not looked up, so it is "simple" unless "type" says otherwise.
void AddSprite(Making& making, const Item& item, const std::string&, Components& components) {
    const std::string picture = item.Option("picture");
    const size_t colon = picture.find(':'); // "atlas_ui_title:sky"
    if (picture.empty()) {
        return;
    }
    SpriteInfo info;
    if (colon != std::string::npos) {
        info.atlas = picture.substr(0, colon);
    } else if (const std::optional<SpriteInfo> found = FindSprite(making.source, picture)) {
        info = *found;
    } else {
        throw item.Wrong(Concat("there is no sprite \"", picture, "\""));
    }
    Data sprite = Widget(making, item, "Sprite");
    sprite.Set("atlas", info.atlas);
    // Without a colon, npos + 1 wraps round to 0 and the whole name is taken; "atlas_ui_title:sky"
    // leaves "sky".
    sprite.Set("picture", picture.substr(colon + 1));
    sprite.Set("type", item.Option("type", info.sliced ? "sliced" : "simple"));
    Pass(sprite, item, {{"mirror", "mirror"}, {"amount", "fill"}, {"direction", "fill direction"}});
    components.push_back(std::move(sprite));
}

void AddTouchArea(const Item& item, Components& components) {
    const Vector2 size = TouchSize(item);
    // The object stands at the pivot, while the area has to lie around the item's middle, so the
    // shift is undone: an item 200 wide with a left pivot has the shift -100 and the centre 100.
    const Vector2 middle = -PivotShift(item);
    Data area = Component("BoxCollider");
    area.Set("centre", Data::List{static_cast<double>(middle.x), static_cast<double>(middle.y), 0});
    area.Set("size", Data::List{static_cast<double>(size.x), static_cast<double>(size.y), 0});
    area.Set("trigger", true);
    components.push_back(std::move(area));
}

// --- parts ---

// An item of the kind's own, as large as the one it belongs to; it can still be placed by the text's own one of this
// name.
void AddPart(Item& item, const char* kind, const char* name, std::map<std::string, std::string> options) {
    const auto own = std::ranges::find(item.children, name, &Item::name);
    if (own != item.children.end()) {
        // insert keeps the options that are there already, so the text's own ones win. "fill" is
        // not added here, so that such an item keeps its own place and size.
        own->options.insert(options.begin(), options.end());
        return;
    }
    Item part;
    part.kind = kind;
    part.name = name;
    part.options = std::move(options);
    part.options.emplace("fill", "yes");
    part.file = item.file;
    part.line = item.line;
    // Ahead of the first label, so that the part gets a smaller depth and lies beneath the texts.
    // Without a label find_if returns the end, and the part comes last.
    const auto place = std::ranges::find_if(item.children, [](const Item& child) { return child.kind == "label"; });
    item.children.insert(place, std::move(part));
}

void AddPicturePart(Item& item, const char* name, const char* option, std::map<std::string, std::string> options = {}) {
    if (item.Has(option)) {
        options["picture"] = item.Option(option);
        AddPart(item, "sprite", name, std::move(options));
    }
}

void AddTextPart(Item& item) {
    // The "fill" from AddPart adds just the top and bottom edges, as left and right are taken, so
    // an input 200 wide has a text 168 wide.
    std::map<std::string, std::string> options = {{"left", "16"}, {"right", "16"}, {"align", "left"}};
    if (item.Has("text")) {
        options["text"] = item.Option("text");
    }
    AddPart(item, "label", "text", std::move(options));
}

// --- one function a kind ---

void MakeScreen(Making&, const Item& item, const std::string&, Components& components) {
    Data panel = Component("Panel");
    Pass(panel, item, {{"depth", "depth"}});
    components.push_back(std::move(panel));
}

void MakePanel(Making&, const Item& item, const std::string&, Components& components) {
    Data panel = Component("Panel");
    Pass(panel, item, {{"depth", "depth"}});
    // A scroll item clips even without "clips". The region is given from the object, so its centre
    // leads back from the pivot to the item's middle.
    if (item.Has("clips") || item.kind == "scroll") {
        Data region;
        region.Set("centre", Pair(-PivotShift(item)));
        region.Set("size", Pair(item.size));
        panel.Set("clips", true);
        panel.Set("region", std::move(region));
        panel.Set("softness", Pair(item.Has("soft") ? item.Pair("soft", 'x') : Vector2(0)));
    }
    components.push_back(std::move(panel));
}

void MakeHold(Making&, const Item& item, const std::string&, Components& components) {
    constexpr const char* Names[3][3] = {
        {"BottomLeft", "Bottom", "BottomRight"}, {"Left", "Center", "Right"}, {"TopLeft", "Top", "TopRight"}};
    const Vector2 edge = HeldEdge(item);
    Data anchor = Component("MyUIAnchor");
    // The edge has -1, 0 or 1 in each direction, so adding 1 gives an index from 0 to 2.
    // "bottomright" is (1, -1) and picks row 0, column 2. HeldEdge throws for an unknown edge, so
    // the index stays in range.
    anchor.Set("anchor", Names[static_cast<int>(edge.y) + 1][static_cast<int>(edge.x) + 1]);
    components.push_back(std::move(anchor));
}

void MakeTexture(Making& making, const Item& item, const std::string&, Components& components) {
    Data box = Widget(making, item, "PictureBox");
    Pass(box, item, {{"asset", "texture"}, {"fit", "keep aspect"}});
    components.push_back(std::move(box));
    // The table does not call textures touchable, since it depends on this option; MakeComponents
    // looks at the option too when it adds dragging.
    if (item.Has("touch")) {
        AddTouchArea(item, components);
    }
}

void MakeLabel(Making& making, const Item& item, const std::string&, Components& components) {
    Data label = Widget(making, item, "Label");
    if (const std::optional<int> caption = CaptionOf(item)) {
        label.Set("caption", *caption);
    } else {
        label.Set("text", engine::Replaced(item.Option("text"), "\\n", "\n"));
    }
    // Less than two lines high means one line. With font 22 the border is 52.8, so a label 27 high
    // shrinks its text and one 60 high clamps it. The 1.2 and the 22 have to agree with LineHeight
    // and the font in ArrangeInside, which gives labels their height.
    const bool oneLine = item.size.y < 2 * 1.2f * item.Number("font", UsualFont);
    label.Set("overflow", oneLine ? "shrink" : "clamp");
    if (item.Option("align") == "center") {
        label.Set("alignment", "middle");
    }
    Pass(label, item,
         {{"font", "font size"},
          {"overflow", "overflow"},
          {"lines", "max lines"},
          {"spacingx", "spacing x"},
          {"spacingy", "spacing y"},
          {"words", "wrap at spaces"}});
    for (const char* const effect : {"shadow", "outline"}) {
        if (item.Has(effect)) {
            Data rim;
            rim.Set("kind", effect);
            // "yes" takes a default colour; anything else is the colour itself. Both effects go
            // into one field, and the outline is set after the shadow.
            rim.Set("color", item.Option(effect) == "yes" ? "#000000b0" : item.Option(effect));
            label.Set("effect", std::move(rim));
        }
    }
    components.push_back(std::move(label));
}

void MakeButton(Making& making, const Item& item, const std::string& path, Components& components) {
    AddSprite(making, item, path, components);
    AddTouchArea(item, components);
    Data button = Component("Button");
    if (std::ranges::find(item.children, "face", &Item::name) != item.children.end()) {
        button.Set("face", Below(path, "face"));
        Pass(button, item, {{"sink", "sink"}, {"offcolor", "disabled text"}});
    }
    if (FindSprite(making.source, item.Option("picture") + "-disabled")) {
        button.Set("disabled", "#ffffff"); // that picture says it
    }
    components.push_back(std::move(button));
}

void AddToggleParts(Item& item) {
    // "off" goes in first, so a new "on" gets the greater depth and covers it.
    AddPicturePart(item, "off", "off");
    AddPicturePart(item, "on", "on");
}
void MakeToggle(Making& making, const Item& item, const std::string& path, Components& components) {
    AddSprite(making, item, path, components);
    AddTouchArea(item, components);
    Data toggle = Component("Toggle");
    for (const char* const part : {"on", "off"}) {
        if (item.Has(part)) {
            toggle.Set(Concat(part, " widget"), Below(path, part));
        }
    }
    Pass(toggle, item, {{"group", "group"}, {"chosen", "on"}, {"none", "may be none"}});
    components.push_back(std::move(toggle));
    if (item.Has("slides")) {
        components.push_back(Component("ToggleSlide"));
    }
    if (item.Has("shows") || item.Has("hides")) {
        Data toggled = Component("ToggledObjects");
        // Both fields are set as soon as one option is there, the other one with an empty list.
        // With shows "a,b" the paths of a and b go to "activate". An unknown name makes PathOf
        // throw.
        for (const auto& [option, field] : {std::pair("shows", "activate"), {"hides", "deactivate"}}) {
            Data::List objects;
            for (const std::string& name : ListOf(item, option)) {
                objects.emplace_back(making.PathOf(item, name));
            }
            toggled.Set(field, std::move(objects));
        }
        components.push_back(std::move(toggled));
    }
}

void AddBarParts(Item& item) {
    AddPicturePart(item, "bar", "bar", {{"type", item.kind == "scrollbar" ? "sliced" : "filled"}});
    if (item.Has("thumb")) { // as large as its picture
        AddPicturePart(item, "thumb", "thumb", {});
        // AddPart makes a new thumb fill its bar; without "fill", ArrangeInside takes the
        // picture's size. The search surely finds it, since the option is there and AddPicturePart
        // has put the item in or found the text's own.
        std::ranges::find(item.children, "thumb", &Item::name)->options.erase("fill");
    }
}
void MakeBar(Making& making, const Item& item, const std::string& path, Components& components) {
    AddSprite(making, item, path, components);
    if (item.kind != "progressbar") {
        AddTouchArea(item, components);
    }
    Data bar = Component(item.kind == "progressbar" ? "ProgressBar" : item.kind == "slider" ? "Slider" : "ScrollBar");
    // "part" names an item anywhere in the tree, which PathOf looks up; otherwise the foreground
    // is the child "bar".
    bar.Set("foreground", item.Has("part") ? making.PathOf(item, item.Option("part")) : Below(path, "bar"));
    if (item.Has("thumb")) {
        bar.Set("thumb", Below(path, "thumb"));
    }
    if (item.kind == "scrollbar" && item.size.y > item.size.x) {
        bar.Set("direction", "top to bottom");
    }
    Pass(bar, item, {{"value", "value"}, {"steps", "steps"}, {"direction", "direction"}});
    components.push_back(std::move(bar));
}

void AddInputParts(Item& item) {
    AddTextPart(item);
}
void MakeInput(Making& making, const Item& item, const std::string& path, Components& components) {
    AddSprite(making, item, path, components);
    AddTouchArea(item, components);
    Data input = Component("TextInput");
    input.Set("label", Below(path, "text"));
    Pass(input, item, {{"letters", "max chars"}, {"password", "password"}});
    components.push_back(std::move(input));
}
void MakePopupList(Making& making, const Item& item, const std::string& path, Components& components) {
    AddSprite(making, item, path, components);
    AddTouchArea(item, components);
    Data list = Component("PopupList");
    list.Set("label", Below(path, "text"));
    list.Set("atlas", UsualAtlas);
    list.Set("background", "card"); // nothing shines through it
    Data::List entries;
    for (const std::string& entry : ListOf(item, "items")) {
        entries.emplace_back(entry);
    }
    list.Set("items", std::move(entries));
    // The "text" child got the same option from AddTextPart and turns an id into a caption by
    // itself; a plain text is the list's value too.
    if (!CaptionOf(item)) {
        list.Set("value", item.Option("text"));
    }
    components.push_back(std::move(list));
}

void MakeScroll(Making& making, const Item& item, const std::string& path, Components& components) {
    MakePanel(making, item, path, components);
    Data view = Component("CUIScrollView");
    Pass(view, item, {{"direction", "movement"}});
    if (item.Has("bar")) {
        // Anything but "horizontal" counts as up and down, the same test as for downwards in
        // MakeChildren.
        const bool sideways = item.Option("direction") == "horizontal";
        view.Set(sideways ? "horizontal bar" : "vertical bar", making.PathOf(item, item.Option("bar")));
    }
    components.push_back(std::move(view));
}
void MakeGrid(Making& making, const Item& item, const std::string&, Components& components) {
    if (item.kind == "dynamiccomponent") { // what the game puts into it knows nothing of the depths around
        components.push_back(Component("Panel"));
    }
    Data grid = Component("Grid");
    const Vector2 cell = item.Has("cell") ? item.Pair("cell", 'x') : item.size;
    grid.Set("cell width", static_cast<double>(cell.x));
    grid.Set("cell height", static_cast<double>(cell.y));
    Pass(grid, item, {{"from", "pivot"}, {"perline", "per line"}, {"lines", "arrangement"}, {"sorted", "sorted"}});
    // An item's own "perline" or "lines" keeps this default away, even inside a list that scrolls
    // up and down.
    if (making.now.downwards && !item.Has("perline") && !item.Has("lines")) {
        grid.Set("arrangement", "columns");
    }
    components.push_back(std::move(grid));
}
void MakeTouch(Making& making, const Item& item, const std::string&, Components& components) {
    AddTouchArea(item, components);
    if (item.Has("scrolls")) {
        Data drag = Component("DragScroll");
        drag.Set("scroll view", making.PathOf(item, item.Option("scrolls")));
        components.push_back(std::move(drag));
    }
}
// MakeComponents calls make without a check for null, so kinds without components need a function
// too.
void MakeNothing(Making&, const Item&, const std::string&, Components&) {}

Kind::Options With(Kind::Options options, const Kind::Options& more) {
    options.insert(options.end(), more.begin(), more.end());
    return options;
}

// A touchable kind needs a make function that adds a touch area, as those here do. FindKind hands
// out pointers into this list, which stay good because it is made at the first call and does not
// change afterwards.
const std::vector<Kind>& Kinds() {
    static const Kind::Options sprite = {"picture", "type", "color", "amount", "direction", "mirror"};
    static const Kind::Options touch = With(sprite, {"touch"});
    static const Kind::Options toggle = With(touch, {"on", "off", "group", "chosen", "none", "slides", "shows", "hides"});
    static const std::vector<Kind> kinds = {
        {"screen", {"depth"}, false, nullptr, MakeScreen},
        {"component", {}, false, nullptr, MakeNothing},
        {"object", {}, false, nullptr, MakeNothing},
        {"hold", {"edge"}, false, nullptr, MakeHold},
        {"panel", {"depth", "clips", "soft"}, false, nullptr, MakePanel},
        {"sprite", sprite, false, nullptr, AddSprite},
        {"texture", {"asset", "fit", "color", "touch"}, false, nullptr, MakeTexture},
        {"label",
         {"text", "font", "color", "align", "overflow", "lines", "words", "shadow", "outline", "spacingx", "spacingy"},
         false,
         nullptr,
         MakeLabel},
        {"button", With(touch, {"sink", "offcolor"}), true, nullptr, MakeButton},
        {"toggle", toggle, true, AddToggleParts, MakeToggle},
        {"tabbutton", toggle, true, AddToggleParts, MakeToggle},
        {"progressbar", With(sprite, {"bar", "part", "value"}), false, AddBarParts, MakeBar},
        {"slider", With(touch, {"bar", "thumb", "value", "steps"}), true, AddBarParts, MakeBar},
        {"scrollbar", With(touch, {"bar", "value"}), true, AddBarParts, MakeBar},
        {"input", With(touch, {"text", "letters", "password"}), true, AddInputParts, MakeInput},
        {"popuplist", With(touch, {"text", "items"}), true, AddTextPart, MakePopupList},
        {"scroll", {"depth", "soft", "direction", "bar"}, false, nullptr, MakeScroll},
        {"dynamiccomponent", {"cell", "from", "perline", "lines", "sorted"}, false, nullptr, MakeGrid},
        {"grid", {"cell", "from", "perline", "lines", "sorted"}, false, nullptr, MakeGrid},
        {"touch", {"touch", "scrolls"}, true, nullptr, MakeTouch},
    };
    return kinds;
}

} // namespace

// Returns nullptr for an unknown name. MakeComponents follows the pointer without looking, so
// unknown kinds have to be refused earlier.
const Kind* FindKind(const std::string& name) {
    const auto found = std::ranges::find(Kinds(), name, &Kind::name);
    return found == Kinds().end() ? nullptr : &*found;
}

std::optional<int> CaptionOf(const Item& item) {
    constexpr int FirstId = 1000000; // smaller numbers are meant as they stand
    const std::optional<int> number = engine::ParseInt32(item.Option("text"));
    return number && *number >= FirstId ? number : std::nullopt;
}

std::vector<std::string> ReferencesOf(const Item& item) {
    std::vector<std::string> names;
    // Has to list the options whose names go to PathOf. "bar" counts in a scroll item alone, where
    // it names another item; on the bars themselves it is a picture. A name that comes twice stays
    // twice.
    for (const char* const option : {"part", "shows", "hides", "scrolls", item.kind == "scroll" ? "bar" : ""}) {
        std::ranges::move(ListOf(item, option), std::back_inserter(names));
    }
    return names;
}

Vector2 TouchSize(const Item& item) {
    // Each direction takes the larger value: an item of 200 x 30 without "touch" gets 200 x 56. A
    // "touch" smaller than the item changes nothing, so the area covers the whole item.
    return glm::max(item.size, item.Has("touch") ? item.Pair("touch", 'x') : Vector2(SmallestTouch));
}

std::string Making::PathOf(const Item& item, const std::string& name) const {
    // Maker fills the map before it makes the first object, so items further down the tree are
    // found too.
    const auto found = paths.find(name);
    return found == paths.end() ? throw item.Wrong(Concat("there is no item called \"", name, "\"")) : found->second;
}

Vector2 PivotShift(const Item& item) {
    // The object of a hold stands on the edge it holds: one of 200 x 100 at the top right is
    // shifted by (100, 50).
    if (item.kind == "hold") {
        return HeldEdge(item) * item.size / 2.0f;
    }
    const std::string pivot = PivotOf(item);
    const auto has = [&](const char* side) { return pivot.find(side) != std::string::npos; };
    // Half the size toward each side that the pivot names: 100 x 40 with "top left" gives (-50,
    // 20), as y grows upwards. "center" names no side and gives 0.
    const Vector2 part(has("right") ? 0.5f : has("left") ? -0.5f : 0, has("top") ? 0.5f : has("bottom") ? -0.5f : 0);
    return part * item.size;
}

} // namespace content
