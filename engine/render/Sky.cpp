#include "engine/render/Sky.hpp"

#include "engine/scene/Fields.hpp"

namespace engine {

std::optional<Sky>& Sky::Current() {
    static std::optional<Sky> current;
    return current;
}

void Sky::Describe(Fields& fields) {
    fields.Add("top", &Sky::top);
    fields.Add("middle", &Sky::middle);
    fields.Add("horizon", &Sky::horizon);
}

} // namespace engine
