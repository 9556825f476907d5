/*
 * Checks text from its layout up to the finished label. The first tests build TextLayout directly
 * and read back its letters, for line breaks and for colour tags. The others put a Label on the
 * fixture's panel and look at its size, its pixels or its caption after a change.
 */
#include "engine/base/Data.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/Template.hpp"
#include "tests/engine/ui/WidgetTest.hpp"

using namespace engine;

namespace {

std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    // No pen is expected at height 1, so the first letter always opens a line; otherwise back()
    // would be called on an empty vector.
    float baseline = 1;
    for (const TextLayout::Letter& letter : layout.letters) {
        if (letter.pen.y != baseline) {
            baseline = letter.pen.y;
            lines.emplace_back();
        }
        AppendCharacter(lines.back(), letter.character);
    }
    return lines;
}

class LabelTests : public WidgetTest {
protected:
    Label& AddLabel(const char* text, int width, int height) {
        Label& label = AddWidget<Label>(*m_panel, {0, 0}, width, height);
        label.SetFont(TestFont());
        label.SetText(text);
        return label;
    }
};

} // namespace

TEST_F(LabelTests, LinesBreakWhereTheStyleSays) {
    struct Case {
        const char* text;
        bool atSpaces;
        float width; // in units at size 20; a Chinese letter is 20 wide
        float height;
        std::vector<std::string> lines;
        bool cutOff;
    };
    // A width or height of 0 sets no limit. At width 50 two letters fit (40) and a third does not
    // (60), so a comma in third place takes the letter before it along to the next line. A line is
    // 1.2 × 20 = 24 high, so a height of 30 holds one line and the rest is cut off.
    const Case cases[] = {
        {"灯火温暖", false, 0, 0, {"灯火温暖"}, false},
        {"灯火温暖", false, 50, 0, {"灯火", "温暖"}, false},
        {"灯火，温暖", false, 50, 0, {"灯", "火，", "温暖"}, false}, // no line begins with a comma
        {"灯火 (温暖)", false, 60, 0, {"灯火", "(温暖)"}, false}, // nor ends with a bracket that opens
        {"灯火\n温暖", false, 0, 0, {"灯火", "温暖"}, false},
        {"造成 157.5% 伤", false, 110, 0, {"造成", "157.5% 伤"}, false}, // no number breaks
        {"灯火 99%，温暖", false, 90, 0, {"灯火", "99%，温", "暖"}, false},
        {"灯火温暖", false, 50, 30, {"灯火"}, true},
        {"灯火", false, 5, 5, {"灯"}, true}, // one letter a line, and always one line
        {"lamp light now", true, 100, 0, {"lamp light", "now"}, false},
        {"lamp light now", true, 60, 0, {"lamp", "light", "now"}, false},
        {"火火火火 火", true, 50, 0, {"火火", "火火", "火"}, false}, // a word too long for a line
        {"", false, 50, 0, {}, false},
    };
    for (const Case& it : cases) {
        TextStyle style;
        style.size = 20;
        style.wrapAtSpaces = it.atSpaces;
        const TextLayout layout(*TestFont(), it.text, style, it.width, it.height);
        EXPECT_EQ(Lines(layout), it.lines) << it.text << " " << it.width;
        EXPECT_EQ(layout.cutOff, it.cutOff) << it.text;
    }
}

TEST_F(LabelTests, ColourTagsNestAndForgive) {
    const Color red = Color::FromText("ff0000"), green = Color::FromText("00ff00");
    struct Case {
        const char* text;
        const char* plain;
        std::vector<std::optional<Color>> colors;
    };
    // An opening tag covers the colour before it and [-] brings that one back; a [-] with nothing
    // to close is dropped. Hex digits may be in either case. A bracket without six digits stays as
    // text, so "[ff00]a" gives seven uncoloured letters.
    const Case cases[] = {
        {"a[ff0000]b[-]c", "abc", {{}, red, {}}},
        {"[FF0000]a[00Ff00]b[-]c[-]d", "abcd", {red, green, red, {}}},
        {"a[-]b[-]", "ab", {{}, {}}},
        {"[ff0000]a", "a", {red}},
        {"[ff00]a", "[ff00]a", std::vector<std::optional<Color>>(7)}, // no tag
    };
    for (const Case& it : cases) {
        const TextLayout layout(*TestFont(), it.text, {}, 0, 0);
        std::vector<std::optional<Color>> colors;
        for (const TextLayout::Letter& letter : layout.letters) {
            colors.push_back(letter.color);
        }
        EXPECT_EQ(colors, it.colors) << it.text;
        EXPECT_EQ(WithoutTags(it.text), it.plain);
    }
}

TEST_F(LabelTests, SizesAreRightInTheSameFrame) {
    Label& label = AddLabel("灯火温暖", 50, 10);
    label.SetFontSize(20);
    label.SetOverflow(Label::Overflow::ResizeHeight);
    EXPECT_EQ(label.Width(), 50);
    EXPECT_EQ(label.Height(), 48); // two lines of 1.2 × 20
    label.SetText("灯");
    EXPECT_EQ(label.Height(), 24);
    label.SetOverflow(Label::Overflow::ResizeFreely);
    label.SetText("灯火温\n暖");
    // The longest line has three letters of 20.
    EXPECT_EQ(label.Width(), 60);
    EXPECT_EQ(label.Height(), 48);

    label.SetOverflow(Label::Overflow::Shrink);
    label.SetSize(40, 24);
    label.SetText("灯火温暖");
    // At size 10 the four letters are 40 wide and fit on one line. At 11 they would be 44 wide and
    // need two lines of 13.2, which is more than the height of 24.
    EXPECT_EQ(label.PrintedFontSize(), 10);
}

TEST_F(LabelTests, TextIsNeverGreyAndStandsInTheMiddle) {
    Label& label = AddLabel("■", 200, 100);
    label.SetFontSize(80);
    label.SetColor({0, 1, 0, 1}); // no red
    EXPECT_TRUE(Seen(Picture(), {0, 0}, "00ff00ff"));
    label.SetPivot(Pivot::TopLeft); // the object is now the upper left corner
    const Image picture = Picture();
    // The label now reaches from the object to the right and downwards, so a point left of it is
    // empty.
    EXPECT_TRUE(Seen(picture, {-5, 0}, "00000000"));
    EXPECT_TRUE(Seen(picture, {40, -45}, "00ff00ff"));
    // A tag's colour replaces the label's own colour, it is not multiplied with it: green times
    // blue would be black.
    label.SetText("[0000ff]■");
    EXPECT_TRUE(Seen(Picture(), {40, -45}, "0000ffff"));
}

TEST_F(LabelTests, CaptionsFollowTheLanguageUntilATextIsSet) {
    std::string language = "en";
    Label::SetTextSource([&](int id) { return language + std::to_string(id); });
    // The label is read outside the scene and then copied into it, so the caption's number has to
    // survive the copy for the text to appear.
    const auto tree = Object::MakeOutside("label");
    FieldReader reader;
    Data data;
    data.Set("caption", 7);
    Label& label = tree->Add<Label>();
    label.Kind().fields.Read(static_cast<Component*>(&label), data, reader);
    EXPECT_TRUE(reader.faults.empty());
    Label& copy = *Copy(*tree, &m_panel->GetObject()).Get<Label>();
    EXPECT_EQ(copy.Text(), "en7");
    language = "cn";
    Label::ReloadCaptions();
    EXPECT_EQ(copy.Text(), "cn7");
    copy.SetText("own");
    Label::ReloadCaptions();
    EXPECT_EQ(copy.Text(), "own");
    // The source holds a reference to the local language string and must be taken away before that
    // goes out of scope.
    Label::SetTextSource(nullptr);
}
