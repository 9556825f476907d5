// A tree of plain values as an asset, and how such trees stand in files.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Data.hpp"

namespace engine {

// Nothing, and the reader has failed, when the bytes are damaged.
Data ReadData(ByteReader& bytes);
void WriteData(ByteWriter& bytes, const Data& data);

// The kind "data".
class DataRecord final : public Asset {
public:
    explicit DataRecord(Data content = {}) : data(std::move(content)) {}
    Data data;

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
};

} // namespace engine
