/*
 * Turns the indented text of a screen or component into a tree of items. ReadLayout first reads
 * the pieces and colours, then the source itself; both go through ReadLines and a Reader, which
 * calls itself for deeper lines and moves one shared index forward. An item gets the options and
 * children of its pieces before those of its own line. On the finished tree the names are checked
 * first, then the kinds add their parts, and last the names of siblings are made different. This
 * order matters, as each step relies on names or items that a later one changes.
 */
#include "tools/content/layout/Layout.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "tools/content/layout/LayoutKinds.hpp"

#include <algorithm>
#include <set>

namespace content {

namespace {

using engine::Concat;

constexpr const char* PiecesFile = "screens/pieces.txt";

// --- lines ---

struct Line {
    int number = 0;
    size_t depth = 0; // blanks before it
    std::vector<std::string> words;
};

// "text="two words"" is one word, without the quotes.
std::vector<std::string> SplitWords(std::string_view text) {
    std::vector<std::string> words;
    bool quoted = false;
    bool between = true;
    for (const char letter : text) {
        if (letter == '"') {
            quoted = !quoted;
        } else if (letter == ' ' && !quoted) {
            between = true;
            continue;
        }
        // A word begins at its first letter or quote, not at the blank, so several blanks in a row
        // make no empty words.
        if (between) {
            words.emplace_back();
            between = false;
        }
        if (letter != '"') {
            words.back() += letter;
        }
    }
    return words;
}

std::vector<Line> ReadLines(Source& source, const std::string& file) {
    std::vector<Line> lines;
    int number = 0;
    // Kept in a variable, because the pieces that Split gives are views into it.
    const std::string content = source.ReadText(file);
    for (std::string_view text : engine::Split(content, '\n')) {
        // Counted before anything is skipped, so that a fault names the line as an editor shows
        // it.
        ++number;
        const size_t start = text.find_first_not_of(' ');
        // Empty lines, also those that hold only the end of a Windows line, and remarks are
        // dropped here, since later code reads words[0] without asking.
        if (start == std::string_view::npos || text[start] == '#' || text[start] == '\r') {
            continue;
        }
        // A tab would count as one blank in the depth, however wide it looks.
        if (text.find('\t') != std::string_view::npos) {
            throw Fault{file, number, "blanks, not tabs, say what belongs where"};
        }
        lines.push_back({number, start, SplitWords(engine::Trimmed(text))});
    }
    return lines;
}

// Options that every item has.
bool PlacesIt(const std::string& option) {
    static const std::set<std::string> options = {"at",     "box",   "width",  "height", "left",   "right", "top",
                                                  "bottom", "pivot", "hidden", "turn",   "behind", "fill",  "under"};
    return options.contains(option);
}

// Both halves must be numbers: "0,40" is a pair with a comma and "300x30" one with an x, but a
// word like "box" is neither and can be a name.
bool IsPair(const std::string& word, char separator) {
    const std::vector<std::string_view> parts = engine::Split(word, separator);
    return parts.size() == 2 && engine::ParseFloat(parts[0]) && engine::ParseFloat(parts[1]);
}

// --- items ---

struct Pieces {
    std::map<std::string, Item> items;
    std::map<std::string, std::string> colors;
};

// Holds the pieces by reference: ReadPieces adds to the same map while its reader is at work, so a
// piece can use the pieces and colours that stand above it.
class Reader {
public:
    Reader(Pieces& pieces, std::string file) : m_pieces(pieces), m_file(std::move(file)) {}

    // The lines from `next` on that stand deeper than `depth`.
    std::vector<Item> ReadChildren(const std::vector<Line>& lines, size_t& next, size_t depth) {
        std::vector<Item> children;
        // The first child sets the depth for its siblings. Deeper lines are taken by the child
        // before them, so what fails below is a step back to a depth between: with a parent at 0
        // and a child at 4, a line at 2 is wrong.
        const size_t inner = next < lines.size() ? lines[next].depth : 0;
        while (next < lines.size() && lines[next].depth > depth) {
            if (lines[next].depth != inner) {
                throw Fault{m_file, lines[next].number, "stands between two depths"};
            }
            children.push_back(ReadItem(lines, next));
        }
        return children;
    }

    // Needs a line at `next`, and leaves `next` at the first line that is not part of this item.
    Item ReadItem(const std::vector<Line>& lines, size_t& next) {
        const Line& line = lines[next++];
        Item item;
        item.file = m_file;
        item.line = line.number;
        std::vector<std::string> used; // pieces
        size_t word = ReadHead(line, item, used);
        std::map<std::string, std::string> options;
        for (; word < line.words.size(); ++word) {
            ReadOption(line.words[word], options, used);
        }
        std::vector<Item> children;
        for (const std::string& name : used) {
            const Item& piece = m_pieces.items.at(name);
            // The kind comes from the head, so a piece behind the name must be of the same kind;
            // one that stands in place of the kind fits by itself.
            if (piece.kind != item.kind) {
                throw item.Wrong(Concat("\"", name, "\" is a ", piece.kind, ", not a ", item.kind));
            }
            // When two pieces set the same option, the one named later wins. Their children are
            // all kept, in the order of the pieces.
            for (const auto& [option, value] : piece.options) {
                item.options[option] = value;
            }
            children.insert(children.end(), piece.children.begin(), piece.children.end());
        }
        // Comes after the pieces, so that the line wins: with box=200x64 in the piece and 300x64
        // in the line, the item is 300x64.
        for (const auto& [option, value] : options) {
            item.options[option] = value;
        }
        std::set<std::string> given; // to the pieces' own items
        // Done when the options are complete, so that "$text" can also be served by the piece's
        // own "text" as a default. The line's own children are not read yet: inside a piece their
        // "$text" has to stay until the piece is used.
        for (Item& child : children) {
            FillIn(child, item, given);
        }
        // Only what this line says is checked, not what came with a piece. ReadHead has thrown
        // already if the kind is unknown, so FindKind can be used without asking.
        for (const auto& [option, value] : options) {
            const Kind::Options& known = FindKind(item.kind)->options;
            const bool wanted =
                PlacesIt(option) || std::ranges::find(known, option) != known.end() || given.contains(option);
            // A piece may set a default for its own children, which are read only further down, so
            // an option unknown here may still be wanted there.
            if (!wanted && !m_inPiece) {
                throw item.Wrong(Concat("a ", item.kind, " has no \"", option, "\""));
            }
        }
        std::vector<Item> own = ReadChildren(lines, next, line.depth);
        item.children = std::move(children);
        // Own children come behind those of the pieces.
        std::move(own.begin(), own.end(), std::back_inserter(item.children));
        return item;
    }

    void SetInPiece(bool inPiece) { m_inPiece = inPiece; }

private:
    // Kind and name. Answers with the number of the next word.
    size_t ReadHead(const Line& line, Item& item, std::vector<std::string>& used) {
        const std::string& first = line.words[0];
        item.kind = engine::ToLower(first);
        // One capital letter is enough to make them differ: "Button" is a recorded button,
        // "button" is not.
        item.recorded = first != item.kind;
        // Looked for as it is written, capitals included. Its kind was checked when the piece
        // itself was read.
        if (const auto piece = m_pieces.items.find(first); piece != m_pieces.items.end()) {
            used.push_back(first);
            item.kind = piece->second.kind;
        }
        if (!FindKind(item.kind)) {
            throw item.Wrong(Concat("there is no kind or piece \"", first, "\""));
        }
        // The second word is a name unless it is an option with "=" or a pair. So a piece or a
        // bare option such as "hidden" must stand third or later, or it becomes the name.
        const bool named = line.words.size() > 1 && line.words[1].find('=') == std::string::npos &&
                           !IsPair(line.words[1], ',') && !IsPair(line.words[1], 'x');
        item.name = named ? line.words[1] : item.kind;
        if (item.recorded) {
            if (!named) {
                throw item.Wrong("needs a name");
            }
            item.name = Concat("(", first, ")", item.name);
        }
        return named ? 2 : 1;
    }

    void ReadOption(const std::string& word, std::map<std::string, std::string>& options,
                    std::vector<std::string>& used) {
        // The order of these questions decides: "at=0,40" goes by its name before it could be a
        // pair, and a piece goes before a bare option of the same name. Only the first "="
        // divides, so a value may hold more of them. When an option is said twice, the last one
        // counts.
        const size_t equals = word.find('=');
        if (equals != std::string::npos) {
            const std::string value = word.substr(equals + 1);
            const auto color = m_pieces.colors.find(value);
            // Names of colours count only in options that end in "color"; text=quiet stays a word.
            // A colour that is not listed is passed on as written.
            const bool isColor = word.substr(0, equals).ends_with("color") && color != m_pieces.colors.end();
            options[word.substr(0, equals)] = isColor ? color->second : value;
        } else if (IsPair(word, ',')) {
            options["at"] = word;
        } else if (IsPair(word, 'x')) {
            options["box"] = word;
        } else if (m_pieces.items.contains(word)) {
            used.push_back(word);
        } else {
            options[word] = "yes";
        }
    }

    // "$text" becomes the option "text" of the item that uses the piece; without one the option is left out. What is
    // wrong with it is wrong where the piece is used.
    static void FillIn(Item& item, const Item& user, std::set<std::string>& given) {
        for (auto option = item.options.begin(); option != item.options.end();) {
            if (!option->second.starts_with('$')) {
                ++option;
                continue;
            }
            const std::string wanted = option->second.substr(1);
            given.insert(wanted);
            if (const auto found = user.options.find(wanted); found != user.options.end()) {
                // The value is not looked at again. If the user stands in a piece itself, it may
                // be another "$name", which is filled in when that piece is used.
                option->second = found->second;
                item.file = user.file;
                item.line = user.line;
                ++option;
            } else {
                // erase answers with the next option, so there is no step forward here.
                option = item.options.erase(option);
            }
        }
        for (Item& child : item.children) {
            FillIn(child, user, given);
        }
    }

    Pieces& m_pieces;
    std::string m_file;
    bool m_inPiece = false;
};

// Without the file there are simply no pieces. A later piece or colour with the same name replaces
// the earlier one.
Pieces ReadPieces(Source& source) {
    Pieces pieces;
    const std::vector<Line> lines = source.Exists(PiecesFile) ? ReadLines(source, PiecesFile) : std::vector<Line>();
    Reader reader(pieces, PiecesFile);
    reader.SetInPiece(true);
    for (size_t next = 0; next < lines.size();) {
        Line line = lines[next];
        if (line.words.size() == 3 && line.words[0] == "color") {
            pieces.colors[line.words[1]] = line.words[2];
            ++next;
            continue;
        }
        if (line.words.size() < 3 || line.words[0] != "piece" || line.depth != 0) {
            throw Fault{PiecesFile, line.number, "should be \"color NAME #rrggbb\" or \"piece NAME KIND …\""};
        }
        // "piece main button 200x64" is read as "button main 200x64".
        std::vector<Line> own(lines.begin() + static_cast<ptrdiff_t>(next), lines.end());
        std::swap(own[0].words[1], own[0].words[2]);
        own[0].words.erase(own[0].words.begin());
        size_t read = 0;
        pieces.items[line.words[1]] = reader.ReadItem(own, read);
        // Counts the piece's line and all that stands inside it: with two lines below it, `next`
        // moves by 3.
        next += read;
    }
    return pieces;
}

// The names carry their kind by now, so "(Label)back" and "(Button)back" can stand side by side.
void FindDoubles(const Item& item, std::set<std::string>& keys) {
    if (item.recorded && !keys.insert(item.name).second) {
        throw item.Wrong(Concat("there is a second ", item.name));
    }
    for (const Item& child : item.children) {
        FindDoubles(child, keys);
    }
}

void CountNames(const Item& item, std::map<std::string, int>& names) {
    ++names[item.name];
    for (const Item& child : item.children) {
        CountNames(child, names);
    }
}

// What is looked for by its name must be the only one called so.
void CheckReferences(const Item& item, const std::map<std::string, int>& names) {
    for (const std::string& name : ReferencesOf(item)) {
        if (const auto found = names.find(name); found != names.end() && found->second > 1) {
            throw item.Wrong(Concat("there are several items called \"", name, "\""));
        }
    }
    if (item.kind == "button" && std::ranges::count(item.children, "face", &Item::name) > 1) {
        throw item.Wrong("a button has only one face");
    }
    for (const Item& child : item.children) {
        CheckReferences(child, names);
    }
}

// The kind adds its parts before the children are visited, so added parts get parts of their own
// too. FindKind is not checked here: a kind may only add items of known kinds.
void AddParts(Item& item) {
    if (const auto addParts = FindKind(item.kind)->addParts) {
        addParts(item);
    }
    std::ranges::for_each(item.children, AddParts);
}

// References go by path: items of one parent need names of their own.
void NameApart(Item& item) {
    std::set<std::string> names;
    for (Item& child : item.children) {
        std::string name = child.name;
        // The first keeps its name: label, label, label become label, label2, label3. A number
        // that an earlier sibling has already is passed over.
        for (int i = 2; !names.insert(name).second; ++i) {
            name = Concat(child.name, i);
        }
        child.name = name;
        NameApart(child);
    }
}

} // namespace

std::string Item::Option(const std::string& option, std::string otherwise) const {
    const auto found = options.find(option);
    return found == options.end() ? otherwise : found->second;
}

// A missing option gives `otherwise`, but one that is there and is no number throws; so does a
// bare "width", whose value is "yes".
float Item::Number(const std::string& option, float otherwise) const {
    if (!Has(option)) {
        return otherwise;
    }
    const std::optional<float> number = engine::ParseFloat(Option(option));
    return number ? *number : throw Wrong(Concat(option, "=", Option(option), " is no number"));
}

Vector2 Item::Pair(const std::string& option, char separator) const {
    const std::string text = Option(option);
    if (!IsPair(text, separator)) {
        throw Wrong(Concat(option, "=", text, " should be two numbers with a \"", std::string(1, separator), "\""));
    }
    // IsPair has found two numbers, so both can be read without asking. The parts are views into
    // `text`, which has to live until then.
    const std::vector<std::string_view> parts = engine::Split(text, separator);
    return {*engine::ParseFloat(parts[0]), *engine::ParseFloat(parts[1])};
}

Item ReadLayout(Source& source) {
    Pieces pieces = ReadPieces(source);
    const std::vector<Line> lines = ReadLines(source, source.GetPath());
    if (lines.empty() || (lines[0].words[0] != "screen" && lines[0].words[0] != "component")) {
        throw Fault{source.GetPath(), lines.empty() ? 0 : lines[0].number,
                    "should start with \"screen\" or \"component\""};
    }
    size_t next = 0;
    Reader reader(pieces, source.GetPath());
    Item root = reader.ReadItem(lines, next);
    // What is left here stands no deeper than the first line, so it would be a second root.
    if (next < lines.size()) {
        throw Fault{source.GetPath(), lines[next].number, "stands outside the first line's item"};
    }
    root.name = source.Name();
    std::set<std::string> keys;
    FindDoubles(root, keys);
    std::map<std::string, int> names;
    CountNames(root, names);
    // Must come before NameApart, which would turn two items of one name into two names and so
    // hide the doubt. NameApart comes after AddParts to reach the added parts as well.
    CheckReferences(root, names);
    AddParts(root);
    NameApart(root);
    return root;
}

} // namespace content
