/*
 * Writes a tree of values as bytes and reads it back: a one-byte tag says what follows, and lists
 * and maps repeat this for their entries by recursion. Both directions must agree on tags and
 * layout. Damage is recorded in the reader instead of returned, so it is checked once the whole
 * tree has been read.
 */
#include "engine/assets/DataRecord.hpp"

namespace engine {

namespace {

// These numbers stand in files: a new tag goes at the end, or older files would be read wrongly.
enum class Tag : uint8_t { Nothing, False, True, Whole, Number, Text, List, Map };

constexpr int DeepestTree = 200; // damaged files must not exhaust the stack
constexpr double LargestWhole = 1LL << 53; // as in JSON

Data ReadBranch(ByteReader& bytes, int depth) {
    if (depth > DeepestTree) {
        bytes.Fail();
    }
    switch (bytes.Get<Tag>()) {
    case Tag::Nothing: return {};
    case Tag::False: return false;
    case Tag::True: return true;
    case Tag::Whole: return bytes.Get<int64_t>();
    case Tag::Number: return bytes.Get<double>();
    case Tag::Text: return bytes.GetText();
    case Tag::List: {
        Data::List list(bytes.GetCount());
        for (Data& entry : list) {
            entry = ReadBranch(bytes, depth + 1);
        }
        return list;
    }
    case Tag::Map: {
        Data::Map map(bytes.GetCount(sizeof(uint32_t) + sizeof(Tag)));
        for (auto& [key, value] : map) {
            key = bytes.GetText();
            value = ReadBranch(bytes, depth + 1);
        }
        return map;
    }
    }
    // Reached by a tag byte of 8 or more, which no case above takes.
    bytes.Fail();
    return {};
}

const AssetKind records("data", &DataRecord::Read);

} // namespace

Data ReadData(ByteReader& bytes) {
    Data data = ReadBranch(bytes, 0);
    return bytes.Failed() ? Data() : data;
}

void WriteData(ByteWriter& bytes, const Data& data) {
    if (data.IsText()) {
        bytes.Put(Tag::Text);
        bytes.PutText(data.AsText());
    } else if (data.IsNumber()) {
        const double number = data.AsNumber();
        // Casting a double that does not fit is undefined, so large ones and NaN become 0 here,
        // differ from the data below and go out as Number. So does 2.5, which is cut to 2.
        const int64_t whole = std::abs(number) <= LargestWhole ? static_cast<int64_t>(number) : 0;
        if (data == Data(whole)) {
            bytes.Put(Tag::Whole);
            bytes.Put(whole);
        } else {
            bytes.Put(Tag::Number);
            bytes.Put(number);
        }
    } else if (data.IsList()) {
        bytes.Put(Tag::List);
        bytes.Put(static_cast<uint32_t>(data.AsList().size()));
        for (const Data& entry : data.AsList()) {
            WriteData(bytes, entry);
        }
    } else if (data.IsMap()) {
        bytes.Put(Tag::Map);
        bytes.Put(static_cast<uint32_t>(data.AsMap().size()));
        for (const auto& [key, value] : data.AsMap()) {
            bytes.PutText(key);
            WriteData(bytes, value);
        }
    } else {
        bytes.Put(data.IsNothing() ? Tag::Nothing : data.AsBool() ? Tag::True : Tag::False);
    }
}

Ref<Asset> DataRecord::Read(ByteReader& bytes, AssetLinks&) {
    Data data = ReadData(bytes);
    // Nothing is also valid content, so only the reader can tell it from a failure.
    return bytes.Failed() ? Ref<DataRecord>() : MakeShared<DataRecord>(std::move(data));
}

} // namespace engine
