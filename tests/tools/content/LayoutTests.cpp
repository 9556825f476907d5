/*
 * Turns layout texts into trees of objects and checks places, components, faults and what the
 * builder says of the looks. Objects takes the short way, through ReadLayout, Arrange and
 * MakeObjects in that order, and FaultOf catches what is thrown on it; News goes through the whole
 * Build instead. The fixture writes the pictures, texts and pieces that the layouts name, and
 * Places and Component pick out of the resulting Data what a test compares.
 */
#include "engine/assets/DataRecord.hpp"
#include "tests/engine/base/TestFolder.hpp"
#include "tests/tools/content/FaultLines.hpp"
#include "tools/content/Builder.hpp"
#include "tools/content/layout/Layout.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace content;
using engine::Data;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr const char* Sliced = R"(<svg viewBox="0 0 96 64"><desc>slice left=8 top=8 right=8 bottom=8</desc></svg>)";
// Without borders, 56 by 56: the size of an item that shows this picture and gives none itself,
// like the coin below.
constexpr const char* Plain = R"(<svg viewBox="0 0 56 56"></svg>)";
// Words with $ are filled in by the line that uses the piece: text=1000007 on a main button goes
// to its label.
constexpr const char* Pieces = "color ink #3A2E22\n"
                               "piece main button height=64 picture=face\n"
                               "  label face left=12 right=12 color=ink text=$text\n"
                               "piece window object\n"
                               "  Button close left=0 top=0 picture=round\n"
                               "piece badge object\n"
                               "  sprite icon picture=$icon\n";

class LayoutTest : public testing::Test {
protected:
    LayoutTest() {
        Write("places.txt", "screens/pieces.txt -\npictures/ -\ntables/ -\nscreens/panels/*.txt layout panel/*.x\n");
        Write("pictures/interface/names.txt", "coin skin/round\n");
        Write("pictures/interface/skin/face.svg", Sliced);
        Write("pictures/interface/skin/round.svg", Plain);
        Write("tables/guitext.test.txt", "\xEF\xBB\xBFKey\tSimpleChinese\tEnglish\n1000007\t好\tA long word\n");
        Write("screens/pieces.txt", Pieces);
    }

    void Write(const std::string& file, const std::string& text) const { m_root.Write("content/" + file, text); }
    // A fault is thrown out of here, whereas Build gathers faults in its report.
    Data Objects(const std::string& text) const {
        Write("screens/panels/test.txt", text);
        Source source(m_root / "content", "screens/panels/test.txt", {"screens/panels/test.txt"}, "test", {});
        Item root = ReadLayout(source);
        Arrange(source, root);
        return MakeObjects(source, root);
    }
    // Gives an empty text if nothing is thrown, which then matches none of the expected faults.
    std::string FaultOf(const std::string& text) const {
        try {
            Objects(text);
        } catch (const Fault& fault) {
            return LineOf(fault);
        }
        return "";
    }
    // What the builder tells of the looks.
    std::string News(const std::string& text) const {
        Write("screens/panels/test.txt", text);
        std::string news;
        const Report report =
            Build(m_root / "content", m_root / "packaged", [&](const std::string& line) { news += line + "\n"; });
        EXPECT_THAT(LinesOf(report.faults), testing::IsEmpty());
        return news;
    }

    const engine::TestFolder m_root;
};

// "name 12,-4" of all objects below.
void Places(const Data& object, std::vector<std::string>& places) {
    for (const Data& child : object["children"].AsList()) {
        const Data& place = child["position"];
        places.push_back(child["name"].AsText() + " " + std::to_string(place[0].AsInt()) + "," +
                         std::to_string(place[1].AsInt()));
        // Goes down before the next neighbour, so a parent is followed by what is below it. Each
        // place is relative to its parent.
        Places(child, places);
    }
}
std::vector<std::string> Places(const Data& object) {
    std::vector<std::string> places;
    Places(object, places);
    return places;
}

// Gives a reference into the object, which must outlive it. If there is no such component, it is
// one empty Data kept for the whole run, so the reference holds in either case.
const Data& Component(const Data& object, const std::string& kind) {
    static const Data none;
    for (const Data& component : object["components"].AsList()) {
        if (component["kind"].AsText() == kind) {
            return component;
        }
    }
    return none;
}

} // namespace

TEST_F(LayoutTest, PiecesAndPlacesBecomeObjects) {
    // A label's place is that of its pivot: align=left puts the first note at -200 + 10 = -190,
    // and pivot=top-left puts the second, 100 by 50, at -50,25.
    const Data tree = Objects("screen\n"
                              "  hold topleft\n"
                              "    sprite coin left=24 top=24 picture=coin\n"
                              "  window box 10,20 400x300\n"
                              "    Button ok main right=24 bottom=24 width=200 text=1000007\n"
                              "    label note left=10 right=10 0,50 align=left font=20\n"
                              "    label note pivot=top-left 100x50\n");
    // The middle is 0,0 and up is positive, on a screen of 1366 × 768. The coin is 24 from the
    // corner plus half its 56, which makes 52. The ok button has x = 200 - 24 - 100 = 76 and y =
    // -150 + 24 + 32 = -94. What comes from the piece stands before the window's own items.
    EXPECT_THAT(Places(tree), ElementsAre("topleft -683,384", "coin 52,-52", "box 10,20", "(Button)close -172,122",
                                          "(Button)ok 76,-94", "face 0,0", "note -190,50", "note2 -50,25"));

    const Data& record = Component(tree, "RecordTransform")["list"];
    // These are the two buttons; the sprite and the labels are not recorded.
    ASSERT_EQ(record.AsList().size(), 2u);
    EXPECT_EQ(record[1]["type"].AsText(), "Button");
    EXPECT_EQ(record[1]["key"].AsText(), "(Button)ok");
    EXPECT_EQ(record[1]["object"].AsText(), "box/(Button)ok");

    const Data& ok = tree["children"][1]["children"][1];
    EXPECT_EQ(Component(ok, "Sprite")["type"].AsText(), "sliced");
    EXPECT_EQ(Component(ok, "BoxCollider")["size"][0].AsInt(), 200);
    const Data& face = Component(ok["children"][0], "Label");
    EXPECT_EQ(face["caption"].AsInt(), 1000007);
    EXPECT_EQ(face["color"].AsText(), "#3A2E22");
    // 200 - 12 - 12: the button's width less both margins of the piece.
    EXPECT_EQ(face["width"].AsInt(), 176);
}

TEST_F(LayoutTest, AListRunsTheWayItScrolls) {
    const Data tree = Objects("screen\n"
                              "  scroll down 400x300\n"
                              "    DynamicComponent rows 400x50\n"
                              "    DynamicComponent cells 50x50 perline=4\n"
                              "  scroll sideways 400x300 direction=horizontal\n"
                              "    DynamicComponent cards 50x300\n");
    const auto arrangement = [&](size_t list, size_t grid) {
        return Component(tree["children"][list]["children"][grid], "Grid")["arrangement"].AsText();
    };
    // "columns" is for a list that scrolls down with one item to a row. With 4 to a row, or
    // scrolling sideways, it must be something else.
    EXPECT_EQ(arrangement(0, 0), "columns");
    EXPECT_NE(arrangement(0, 1), "columns");
    EXPECT_NE(arrangement(1, 0), "columns");
}

TEST_F(LayoutTest, FaultsNameTheirLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"screen\n  sprite picture=cion\n", "test.txt:2: there is no sprite \"cion\""},
        {"screen\n  badge a icon=cion\n", "test.txt:2: there is no sprite \"cion\""},
        {"screen\n  knob a\n", "test.txt:2: there is no kind or piece \"knob\""},
        {"screen\n  Button\n", "test.txt:2: needs a name"},
        {"screen\n  label a colour=ink\n", "test.txt:2: a label has no \"colour\""},
        {"screen\n  label a\n  Label b\n  Label b\n", "test.txt:4: there is a second (Label)b"},
        {"screen\n  label a left=5\n", "test.txt:2: can only keep to"},
        {"screen\n  hold left\n    label a 5,5 10x10\n", "test.txt:3: should keep to the edge"},
        {"screen\n  label a main\n", "test.txt:2: \"main\" is a button, not a label"},
        {"screen\n  Button a\n    label face\n    label face\n", "test.txt:2: a button has only one face"},
        {"screen\n  progressbar a part=fill\n    sprite fill\n  sprite fill\n",
         "test.txt:2: there are several items called \"fill\""},
        {"window a\n", "test.txt:1: should start with"},
        {"screen\n    label a\n  label b\n", "test.txt:3: stands between"},
    };
    for (const auto& [text, fault] : cases) {
        EXPECT_THAT(FaultOf(text), HasSubstr(fault)) << text;
    }
}

TEST_F(LayoutTest, ATextThatNobodyHasWrittenIsAFault) {
    Write("screens/panels/test.txt", "screen\n  label a text=1000007\n  label b text=1000008\n");
    const Report report = Build(m_root / "content", m_root / "packaged", [](const std::string&) {});
    EXPECT_THAT(LinesOf(report.faults), ElementsAre("screens/panels/test.txt:3: there is no text 1000008"));
}

TEST_F(LayoutTest, TellsWhatLooksWrong) {
    const std::string news = News("screen\n"
                                  "  hold topleft\n"
                                  "    Button a left=24 top=24 600x56\n"
                                  "  hold topright\n"
                                  "    Button b right=24 top=24 600x56\n"
                                  "    Button c hidden right=24 top=24 600x56\n"
                                  "  label narrow 40x30 text=1000007\n"
                                  "  label wide 200x30 text=1000007\n"
                                  "  label out 600,0 100x30 text=1000007\n"
                                  "  Button d 0,-100 40x40\n"
                                  "  Button e 50,-100 40x40\n");
    // Each button reaches 24 + 600 = 624 from its side. At a width of 1366 the right one begins at
    // 742 and they are clear of each other, at 1024 it begins at 400.
    EXPECT_THAT(news, HasSubstr("test.txt:5: (Button)b and (Button)a overlap at 1024 × 768"));
    // It lies exactly where b does, but is hidden and so not compared.
    EXPECT_THAT(news, testing::Not(HasSubstr("(Button)c")));
    EXPECT_THAT(news, HasSubstr("test.txt:7: narrow has no room for its text in English"));
    EXPECT_THAT(news, testing::Not(HasSubstr("wide")));
    EXPECT_THAT(news, HasSubstr("test.txt:11: (Button)e and (Button)d overlap"))
        << "fingers need more than the picture";
    // Its right edge is at 600 + 50 = 650: within 683, half of 1366, but beyond 512, half of 1024.
    EXPECT_THAT(news, HasSubstr("test.txt:9: out leaves the screen at 1024 × 768"));
}
