// The widgets of a layout by their keys, as the layout's text names them. Sits on the layout's root.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Object.hpp"

#include <string>
#include <vector>

namespace engine {

enum class eElementType {
    Button,
    Label,
    Sprite,
    Toggle,
    ScrollBar,
    ProgressBar,
    PopupList,
    Input,
    TabButton,
    Texture,
    DynamicComponent,
};

struct RecordTransformInfo {
    eElementType type = eElementType::Button;
    std::string Name; // "(Button)back": the kind in parentheses, then the name; the object is called the same
    Ref<Object> trans;

    static void Describe(Fields& fields);
};

class RecordTransform final : public Component {
public:
    std::vector<RecordTransformInfo> TransList;

    static void Describe(Fields& fields);
};

} // namespace engine
