// The stored form of every static table: rows whose values are sorted by type into typed lists.
//
// The columns of one type stand in that type's list in their order in the table, so the third integer column of a
// table is intList[2] in every row, whatever columns of other types lie between.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"

#include <cstdint>
#include <string>
#include <vector>

namespace game {

struct BaseStringContent {
    std::vector<std::string> list;
    bool operator==(const BaseStringContent&) const = default;
};
struct BaseIntContent {
    std::vector<int32_t> list;
    bool operator==(const BaseIntContent&) const = default;
};
struct BaseFloatContent {
    std::vector<float> list;
    bool operator==(const BaseFloatContent&) const = default;
};
struct BaseByteContent {
    std::vector<uint8_t> list;
    bool operator==(const BaseByteContent&) const = default;
};
struct BaseStringListList {
    std::vector<BaseStringContent> list;
    bool operator==(const BaseStringListList&) const = default;
};
struct BaseIntListList {
    std::vector<BaseIntContent> list;
    bool operator==(const BaseIntListList&) const = default;
};
struct BaseFloatListList {
    std::vector<BaseFloatContent> list;
    bool operator==(const BaseFloatListList&) const = default;
};

// One row.
struct FileStreamElement {
    std::vector<bool> boolList;
    std::vector<uint8_t> byteList;
    std::vector<int32_t> intList; // the first is the row's id
    std::vector<float> floatList;
    std::vector<std::string> stringList;
    std::vector<BaseStringContent> stringContentList;
    std::vector<BaseIntContent> intContentList;
    std::vector<BaseFloatContent> floatContentList;
    std::vector<BaseByteContent> byteContentList;
    std::vector<BaseStringListList> stringContentListList;
    std::vector<BaseIntListList> intContentListList;
    std::vector<BaseFloatListList> floatContentListList;
    std::vector<engine::Vector2> vector2List;
    std::vector<engine::Vector3> vector3List;
    std::vector<engine::Color> colorList;

    bool operator==(const FileStreamElement&) const = default;
};

// One table, its rows in table order: the asset kind "table".
class FileStreamHolder final : public engine::Asset {
public:
    std::vector<FileStreamElement> content;

    engine::Bytes Write() const;
    static engine::Ref<engine::Asset> Read(engine::ByteReader& bytes, engine::AssetLinks& links);
};

} // namespace game
