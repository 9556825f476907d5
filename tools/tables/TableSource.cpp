// The folder of table sources: one asset per table and per stage's triggers, all checked against each other.
#include "tools/tables/Check.hpp"

namespace tables {

namespace {

const content::SourceKind tables("table", [](content::Source& source) {
    Faults faults;
    const std::vector<SourceTable> all = LoadSources(source, faults);
    CheckReferences(all, faults);
    CheckValues(all, faults);
    CheckExpectations(all, faults);
    CheckPromises(all, faults);
    CheckNames(all, source, faults);
    for (const content::Fault& fault : faults) {
        source.Blame(fault.file, fault.line, fault.text);
    }
    source.Tell("Blows that the first hero, bare, needs / survives:");
    for (const std::string& line : DescribeBalance(all)) {
        source.Tell(line);
    }
    for (const SourceTable& table : all) {
        source.Add(table.name, "table", table.rows->Write());
    }
});

} // namespace

} // namespace tables
