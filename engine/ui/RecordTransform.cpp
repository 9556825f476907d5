/*
 * Names the fields of a layout's list of keyed objects.
 */
#include "engine/ui/RecordTransform.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(RecordTransform);

void RecordTransform::Describe(Fields& fields) {
    fields.Add("list", &RecordTransform::TransList);
}

void RecordTransformInfo::Describe(Fields& fields) {
    // The names stand in the order of eElementType's values, so a new kind goes to the same place
    // in both.
    fields.Add("type", &RecordTransformInfo::type,
               {"Button", "Label", "Sprite", "Toggle", "ScrollBar", "ProgressBar", "PopupList", "Input", "TabButton",
                "Texture", "DynamicComponent"});
    fields.Add("key", &RecordTransformInfo::Name);
    fields.Add("object", &RecordTransformInfo::trans);
}

} // namespace engine
