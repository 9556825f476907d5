#include "engine/ui/RecordTransform.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(RecordTransform);

Object* RecordTransform::Find(const std::string& key) const {
    const auto found = std::ranges::find(TransList, key, &RecordTransformInfo::Name);
    return found == TransList.end() ? nullptr : found->trans.Get();
}

void RecordTransform::Describe(Fields& fields) {
    fields.Add("list", &RecordTransform::TransList);
}

void RecordTransformInfo::Describe(Fields& fields) {
    fields.Add("type", &RecordTransformInfo::type,
               {"Button", "Label", "Sprite", "Toggle", "ScrollBar", "ProgressBar", "PopupList", "Input", "TabButton",
                "Texture", "DynamicComponent"});
    fields.Add("key", &RecordTransformInfo::Name);
    fields.Add("object", &RecordTransformInfo::trans);
}

} // namespace engine
