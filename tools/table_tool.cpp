// Helps whoever writes tables. Without arguments it tells how.
#include "engine/base/Text.hpp"
#include "game/tables/BaseHolder.hpp"
#include "tools/tables/CsvStreamWriter.hpp"
#include "tools/tables/Sources.hpp"

#include <cstdio>
#include <filesystem>

namespace {

// Every line here mirrors a branch of main, with the same word and number of arguments, so a new
// command needs both.
constexpr const char* Usage =
    "table_tool new FILE             starts a source, content/tables/item.boxes.txt, with the header of its table\n"
    "table_tool schema TABLE         prints what the columns hold, as XML for other programs\n"
    "table_tool code SCHEMA HOLDER   prints the row class and the holder of such a schema, as game/tables has them\n";

// Gives exit status 1, so that a command can report and leave in a single return statement.
int Fail(const std::string& what) {
    std::fprintf(stderr, "table_tool: %s\n", what.c_str());
    return 1;
}

// The table's name is the file name up to its first dot: item.boxes.txt belongs to the table item.
// Without a dot the whole name is used, since substr then gets npos.
int StartSource(const std::filesystem::path& file) {
    const std::string table = file.filename().string().substr(0, file.filename().string().find('.'));
    const game::AnyHolder* const holder = tables::FindHolder(table);
    if (!holder) {
        return Fail("there is no table " + table);
    }
    // Must come before the writing, because Save renames its result over whatever has that name.
    if (std::filesystem::exists(file)) {
        return Fail(file.string() + " is there already");
    }
    CSV::CsvStreamWriter writer(file, CSV::Encoding::Utf8);
    for (const tables::XmlData& column : tables::SchemaOf(*holder)) {
        // Columns of a schema count from 0, cells of the writer from 1.
        writer.SetItem(1, column.index + 1, column.name);
    }
    return writer.Save() ? 0 : Fail(file.string() + " cannot be written");
}

int PrintSchema(const std::string& table) {
    const game::AnyHolder* const holder = tables::FindHolder(table);
    if (!holder) {
        return Fail("there is no table " + table);
    }
    // A holder named ItemHolder gives the row class ItemContent.
    const std::string rowClass = engine::Replaced(holder->Name(), "Holder", "Content");
    std::fputs(tables::ToXml(tables::SchemaOf(*holder), rowClass).c_str(), stdout);
    return 0;
}

int PrintCode(const std::string& schema, const std::string& holder) {
    tables::Faults faults;
    tables::MyXmlReader reader(schema, holder, faults);
    // The constructor has read the schema by now. Only the first fault is shown, and nothing has
    // gone to stdout yet.
    if (!faults.empty()) {
        return Fail(faults[0].file + ": " + faults[0].text);
    }
    reader.BeginText();
    reader.ParserClass();
    reader.EndText();
    std::fputs(reader.CodeText().c_str(), stdout);
    return 0;
}

} // namespace

int main(int count, char** words) {
    const std::vector<std::string> arguments(words + 1, words + count);
    if (arguments.size() == 2 && arguments[0] == "new") {
        return StartSource(arguments[1]);
    }
    if (arguments.size() == 2 && arguments[0] == "schema") {
        return PrintSchema(arguments[1]);
    }
    if (arguments.size() == 3 && arguments[0] == "code") {
        return PrintCode(arguments[1], arguments[2]);
    }
    // Status 2 tells a wrong call from a command that failed with 1.
    std::fputs(Usage, stderr);
    return 2;
}
