// Trees of plain values.
#include "engine/assets/DataRecord.hpp"
#include "tools/content/Json.hpp"

namespace content {

namespace {

const SourceKind records("data", [](Source& source) {
    engine::ByteWriter writer;
    WriteData(writer, ReadJson(source, source.GetPath()));
    source.Add("data", writer.Take());
});

} // namespace

} // namespace content
