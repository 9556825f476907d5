// The folder of table sources: one asset per table and per stage's triggers, all checked against each other.
#include "engine/base/Text.hpp"
#include "tools/tables/Check.hpp"

#include <set>

namespace tables {

namespace {

// Until then English stands there.
void TellUntranslated(const std::vector<SourceTable>& tables, content::Source& source) {
    const SourceTable* const texts = FindTable(tables, "guitext");
    // A set, so that a file with many such rows is told of once, in the order of names.
    std::set<std::string> files;
    for (size_t row = 0; texts && row < texts->rows->content.size(); ++row) {
        // The column must hold texts: at(0) throws when GetTexts returns none.
        if (GetTexts(*texts, row, "TraditionalChinese").at(0).empty()) {
            files.insert(texts->places[row].file);
        }
    }
    for (const std::string& file : files) {
        source.Tell(
            engine::Concat(file, ": has no traditional Chinese yet for some texts; tools/traditional.py writes it"));
    }
}

const content::SourceKind tables("table", [](content::Source& source) {
    Faults faults;
    // Loading goes on after a fault, so the checks run on whatever was read and add to the same
    // list; one run tells the faults of all stages together.
    const std::vector<SourceTable> all = LoadSources(source, faults);
    CheckReferences(all, faults);
    CheckValues(all, faults);
    CheckExpectations(all, faults);
    CheckPromises(all, faults);
    CheckNames(all, source, faults);
    for (const content::Fault& fault : faults) {
        source.Blame(fault.file, fault.line, fault.text);
    }
    TellUntranslated(all, source);
    source.Note("Blows that the first hero, bare, needs / survives:");
    for (const std::string& line : DescribeBalance(all)) {
        source.Note(line);
    }
    // Faults do not stop this: the tables are added whether or not there were some. The triggers
    // of each stage go under their ConfigName, as table.name holds that and not the key.
    for (const SourceTable& table : all) {
        source.Add(table.name, "table", table.rows->Write());
    }
});

} // namespace

} // namespace tables
