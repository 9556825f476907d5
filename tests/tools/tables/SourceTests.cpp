/*
 * Checks how tab-separated tables are read, written and imported by type. Most texts go into a
 * temporary folder, are read from there, and the rows and complaints are compared with the
 * expected ones. A schema taken from a holder of the game tells the import which cells are ints
 * and which are strings; it can also pass through XML, from which row classes are written. Import
 * and XML reader add their complaints to a list that the test owns, so it carries over from call
 * to call.
 */
#include "tools/tables/CommonHolder.hpp"
#include "tools/tables/CsvStreamWriter.hpp"
#include "tools/tables/Import.hpp"

#include "engine/base/Text.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace CSV;
using namespace tables;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class TableSources : public testing::Test {
protected:
    // Calls without a name write to the same table.txt, so each table is read before the next is
    // written.
    std::string File(const std::string& text, const std::string& name = "table.txt") const {
        m_folder.Write(name, text);
        return m_folder / name;
    }

    const engine::TestFolder m_folder;
};

// Takes the reader's problems and the import's faults alike, as it needs only their line and text.
std::vector<std::string> Texts(const auto& faults) {
    std::vector<std::string> texts;
    for (const auto& fault : faults) {
        texts.push_back(engine::Concat(fault.line, ": ", fault.text));
    }
    return texts;
}

} // namespace

TEST_F(TableSources, CellsMayHoldTabsLineBreaksAndQuotes) {
    // A lone \r ends a row too, and an empty line gives none. A row with an empty first cell ends
    // the table: behind "\t2" the row of 3 is not read. Short rows are filled up with empty cells;
    // surplus cells are cut, and reported only if one holds text.
    const struct {
        const char* text;
        std::vector<Record> records;
        std::vector<std::string> problems;
    } cases[] = {
        {"id\tname\n1\tsword\n", {{"id", "name"}, {"1", "sword"}}, {}},
        {"id\tname\r\n\r\n1\t\r2\tx", {{"id", "name"}, {"1", ""}, {"2", "x"}}, {}},
        {"id\tname\tlevel\n1\t\"a\"\"b\"\t5\n", {{"id", "name", "level"}, {"1", "a\"b", "5"}}, {}},
        {"id\tname\tlevel\n1\t\"x\ty\tz\"\t5\n", {{"id", "name", "level"}, {"1", "x\ty\tz", "5"}}, {}},
        {"id\tname\n1\t\"x\ny\"\n2\t\"\"\n", {{"id", "name"}, {"1", "x\r\ny"}, {"2", "\"\""}}, {}},
        {"id\tname\n1\ta\n\t2\n3\tb\n", {{"id", "name"}, {"1", "a"}}, {}},
        {"id\tname\n1\n2\ta\t\t\n3\ta\tb\n",
         {{"id", "name"}, {"1", ""}, {"2", "a"}, {"3", "a"}},
         {"2: 1 cells where the header has 2", "4: more than the header's 2 cells; the last are not read"}},
        {"id\tname\t\tlevel\n1\ta\t\t\n",
         {{"id", "name", "level"}, {"1", "a", ""}},
         {"1: an empty cell in the header: columns behind it shift"}},
    };
    for (const auto& [text, records, problems] : cases) {
        CsvStreamReader reader(File(text), Encoding::Utf8);
        EXPECT_TRUE(reader.LoadCsvFile()) << text;
        EXPECT_EQ(reader.GetRowList(), records) << text;
        EXPECT_EQ(Texts(reader.Problems()), problems) << text;
    }
    CsvStreamReader open(File("id\tname\n1\ta\n2\t\"b\n3\tc\n"), Encoding::Utf8);
    EXPECT_FALSE(open.LoadCsvFile());
    EXPECT_EQ(open.RowCount(), 2);
    EXPECT_THAT(Texts(open.Problems()), ElementsAre("3: a quoted cell does not end"));
    EXPECT_FALSE(CsvStreamReader(m_folder / "none.txt").LoadCsvFile());
}

TEST_F(TableSources, PlacesAreCountedFromOne) {
    CsvStreamReader reader(File("id\tname\n1\ta\n"), Encoding::Utf8);
    reader.LoadCsvFile();
    EXPECT_EQ(reader.Item(1, 1), "id");
    EXPECT_EQ(reader.Item(2, 2), "a");
    for (const auto& [row, col] : {std::pair(0, 1), {3, 1}, {1, 0}, {1, 3}}) {
        EXPECT_THROW(reader.Item(row, col), std::out_of_range);
    }
    EXPECT_NO_THROW(reader.CheckMaxRowValid(-1));
    EXPECT_THROW(reader.CheckMaxRowValid(3), std::out_of_range);
    EXPECT_THROW(reader.CheckMaxColValid(0), std::out_of_range);
}

TEST_F(TableSources, WhatIsWrittenReadsBackInEveryEncoding) {
    // The line break is \r\n because a bare \n in a quoted cell is read as \r\n and would not
    // compare equal.
    const Record cells = {"1",        "a\tb",  "\"",     "\"\"", "two\r\nlines",
                          "\"start", "end\"", "\t\"\t", "\xE4\xB8\xAD\xF0\x9F\x94\xA5"};
    for (const Encoding encoding : {Encoding::Utf16LittleEndian, Encoding::Utf16BigEndian, Encoding::Utf8}) {
        const std::string path = m_folder / "written.txt";
        CsvStreamWriter writer(path, encoding);
        for (int col = 1; col <= static_cast<int>(cells.size()); ++col) {
            writer.SetItem(1, col, "column");
            writer.SetItem(3, col, cells[static_cast<size_t>(col) - 1]);
        }
        // Row 2 needs a first cell: the reader takes a row without one for the end of the table
        // and would not reach row 3.
        writer.SetItem(2, 1, "2");
        ASSERT_TRUE(writer.Save());
        CsvStreamReader reader(path); // the byte-order mark tells
        ASSERT_TRUE(reader.LoadCsvFile());
        ASSERT_EQ(reader.RowCount(), 3);
        EXPECT_EQ(reader.GetRowList()[2], cells);
    }
    CsvStreamWriter nowhere(m_folder / "none/written.txt");
    nowhere.SetItem(1, 1, "x");
    EXPECT_FALSE(nowhere.Save());
    EXPECT_THROW(nowhere.SetItem(0, 1, "x"), std::out_of_range);
}

TEST(Cells, AreParsedByTheirSeparators) {
    using namespace CommonHolder;
    EXPECT_TRUE(GetBoolean("false"));
    EXPECT_FALSE(GetBoolean("0"));
    // Empty parts are skipped in a list of ints but kept in a list of strings, as below. Each
    // character of the separator text divides on its own.
    EXPECT_THAT(TransStrToIntList("1,,2", ","), ElementsAre(1, 2));
    EXPECT_THAT(TransStrToIntList("1;2,3", ",;"), ElementsAre(1, 2, 3));
    EXPECT_THAT(TransStrToIntList("1 2", ""), ElementsAre(1, 2));
    EXPECT_THAT(TransStrToIntList("", ","), IsEmpty());
    EXPECT_THAT(TransStrToStringList("a,,b", ","), ElementsAre("a", "", "b"));
    const auto lists = TransStrToListIntClass("1,2;;3", ";", ",");
    ASSERT_EQ(lists.size(), 3u);
    EXPECT_THAT(lists[0].list, ElementsAre(1, 2));
    EXPECT_THAT(lists[1].list, IsEmpty());
    EXPECT_EQ(TransStrToListStringClass("", ";", ",").size(), 1u);
    EXPECT_EQ(TransToVector3("1;2", ";"), engine::Vector3(0));
    EXPECT_EQ(TransToVector3("1;2;3", ";"), engine::Vector3(1, 2, 3));
    // The third number is the height and the fourth the width.
    EXPECT_EQ(TransToRect("1;2;3;4", ";"), (engine::Rect{.x = 1, .y = 2, .width = 4, .height = 3}));
    EXPECT_EQ(TransStrToColor("255;128;0", ";"), (engine::Color{1, 128 / 255.0f, 0, 1}));
    EXPECT_EQ(TransStrToColor("0", ";"), engine::Color());
    // "4,5" has too few numbers for a vector and is dropped, which leaves two.
    EXPECT_EQ(TransStrToVector3List("1,2,3;4,5;6,7,8", ";", ",").size(), 2u);

    // Hands the parser its error flag as the last argument. The flag starts as false, so a true
    // result comes from the parser.
    const auto isBad = [](auto parse, auto... arguments) {
        bool bad = false;
        parse(arguments..., &bad);
        return bad;
    };
    EXPECT_TRUE(isBad(GetByte, "256"));
    EXPECT_TRUE(isBad(GetInt32, "1.5"));
    EXPECT_TRUE(isBad(TransStrToIntList, "1,x", ","));
    EXPECT_TRUE(isBad(TransToVector3, "1;2", ";"));
    // A lone "0" is accepted for a vector or a colour, while "1;2" is not.
    EXPECT_FALSE(isBad(TransToVector3, "0", ";"));
    EXPECT_FALSE(isBad(TransStrToColor, "0", ";"));
}

TEST_F(TableSources, ImportSortsCellsByTypeAndTellsWhatItCannotRead) {
    Faults faults;
    const Schema schema = SchemaOf(game::SceneInfoHolder());
    const ImportedTable good =
        LoadLocalCSV(File("Key\tPath\tMusicTypeID\tCameraID\n7\ttown\t801\t1020\n"), schema, faults);
    EXPECT_THAT(Texts(faults), IsEmpty());
    ASSERT_EQ(good.table->content.size(), 1u);
    EXPECT_THAT(good.table->content[0].intList, ElementsAre(7, 801, 1020));
    EXPECT_THAT(good.table->content[0].stringList, ElementsAre("town"));

    const ImportedTable odd = LoadLocalCSV(File("Key\tPath\tMusic\tCameraID\n\n7\ttown\tx\t\n8\n"), schema, faults);
    EXPECT_THAT(Texts(faults),
                ElementsAre("4: 1 cells where the header has 4", "1: column 3 should be called MusicTypeID",
                            "3: row 7, Music: \"x\" is no int", "3: row 7, CameraID: \"\" is no int",
                            "4: row 8, Music: \"\" is no int", "4: row 8, CameraID: \"\" is no int"));
    EXPECT_THAT(odd.table->content[1].intList, ElementsAre(8, 0, 0));

    // LoadLocalCSV adds to the list without emptying it.
    faults.clear();
    // A missing column is reported once, not for its cells, and its value becomes 0.
    const ImportedTable cut = LoadLocalCSV(File("Key\tPath\tMusicTypeID\n7\ttown\t801\n"), schema, faults);
    EXPECT_THAT(Texts(faults), ElementsAre("1: column 4 should be called CameraID"));
    EXPECT_THAT(cut.table->content[0].intList, ElementsAre(7, 801, 0));

    faults.clear();
    LoadLocalCSV(File("Key\tPath\tMusicTypeID\tCameraID\tSky\n7\ttown\t801\t1020\tred\n"), schema, faults);
    EXPECT_THAT(Texts(faults), ElementsAre("1: nobody reads a column Sky in this table"));
}

TEST_F(TableSources, SchemasGoThroughXmlAndWriteRowClasses) {
    Faults faults;
    const Schema schema = SchemaOf(game::TriggerHolder());
    const MyXmlReader reader(File(ToXml(schema, "TriggerContent"), "trigger.xml"), "TriggerHolder", faults);
    ASSERT_EQ(reader.XmlList().size(), schema.size());
    EXPECT_EQ(reader.GetData(2)->name, "ArgList");
    EXPECT_EQ(reader.GetData(2)->type, "stringlistlist");
    EXPECT_EQ(reader.GetData(2)->split2, ",");
    EXPECT_THAT(Texts(faults), IsEmpty());

    // A Param nested in another element is found too, "Int" is taken as int, and the name "A b"
    // loses its space. C and D are reported and get no column in the class below.
    MyXmlReader odd(File("<a><Struct name='XContent'/><b><Param name='A b' index='1' type='Int' desc='how many'/></b>"
                         "<Param name='C' index='x' type='int'/><Param name='D' index='2' type='word'/></a>",
                         "x.xml"),
                    "XHolder", faults);
    EXPECT_THAT(Texts(faults), ElementsAre("0: the index of C is no number", "0: D has the unknown type \"word\""));
    odd.BeginText();
    odd.ParserClass();
    odd.EndText();
    EXPECT_THAT(odd.CodeText(), HasSubstr("struct XContent : BaseContent {\n"
                                          "    COLUMN(int32_t, Ab); // how many\n"
                                          "};\n"
                                          "class XHolder : public BaseHolder<XContent> {};\n"));
    // The missing file adds one fault to the two that odd left.
    MyXmlReader(m_folder / "none.xml", "XHolder", faults);
    EXPECT_EQ(faults.size(), 3u);
}
