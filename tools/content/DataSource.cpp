// Trees of plain values, and object trees, which are such trees too: engine/scene/Template.hpp tells what they hold.
#include "engine/assets/DataRecord.hpp"
#include "tools/content/Json.hpp"

namespace content {

namespace {

engine::Bytes Pack(Source& source) {
    engine::ByteWriter writer;
    WriteData(writer, ReadJson(source, source.GetPath()));
    return writer.Take();
}

const SourceKind records("data", [](Source& source) { source.Add("data", Pack(source)); });
const SourceKind templates("template", [](Source& source) { source.Add("template", Pack(source)); });

} // namespace

} // namespace content
