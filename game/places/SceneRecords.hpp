// What is written about places beside them: which things stand where, and what each thing needs to be drawn.
#pragma once

#include "engine/assets/DataRecord.hpp"
#include "engine/scene/Fields.hpp"

#include <string>
#include <vector>

namespace game {

// One thing of a place.
struct SceneConfigElement {
    std::string sName;       // of its template
    std::string sParentName; // what it is: "building", "grass"… as the folders of templates are called
    engine::Vector3 position{0};
    engine::Vector3 rotation{0}; // degrees
    engine::Vector3 scale{1};
    std::vector<int32_t> lightmapIndex; // for each of its mesh renderers, like the next one
    std::vector<engine::Vector4> lightmapOffset;

    static void Describe(engine::Fields& fields) {
        fields.Add("sName", &SceneConfigElement::sName);
        fields.Add("sParentName", &SceneConfigElement::sParentName);
        fields.Add("position", &SceneConfigElement::position);
        fields.Add("rotation", &SceneConfigElement::rotation);
        fields.Add("scale", &SceneConfigElement::scale);
        fields.Add("lightmapIndex", &SceneConfigElement::lightmapIndex);
        fields.Add("lightmapOffset", &SceneConfigElement::lightmapOffset);
    }
};

struct SceneConfigHolder {
    std::vector<SceneConfigElement> content;

    static void Describe(engine::Fields& fields) { fields.Add("content", &SceneConfigHolder::content); }
};

// Names of bundles; "0" is none.
struct DynamicDependenciesHolder {
    std::vector<std::string> textureList;
    std::vector<std::string> shaderList;
    std::vector<std::string> materialList;

    static void Describe(engine::Fields& fields) {
        fields.Add("textureList", &DynamicDependenciesHolder::textureList);
        fields.Add("shaderList", &DynamicDependenciesHolder::shaderList);
        fields.Add("materialList", &DynamicDependenciesHolder::materialList);
    }
};

// Empty when the asset is something else.
template <class Record>
Record ReadRecord(const engine::Ref<engine::Referable>& asset) {
    Record record;
    if (const engine::Ref<engine::DataRecord> data = asset.As<engine::DataRecord>()) {
        engine::FieldReader reader;
        engine::FieldsOf<Record>().Read(&record, data->data, reader);
    }
    return record;
}

} // namespace game
