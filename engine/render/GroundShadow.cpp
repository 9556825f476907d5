#include "engine/render/GroundShadow.hpp"

namespace engine {

REGISTER_COMPONENT(GroundShadow);

void GroundShadow::Describe(Fields& fields) {
    fields.Add("shape", &GroundShadow::shape, {"round", "body"});
    fields.Add("radius", &GroundShadow::radius);
}

} // namespace engine
