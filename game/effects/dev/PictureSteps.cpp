// "lens MobileBloonEffect intensity 0.7" in a journey: what happens to the picture of the game's camera
// (PictureEffects.hpp), with values of its fields, as "bokeh on"; once more without values: no longer.
#include "engine/app/Journey.hpp"
#include "engine/base/Data.hpp"
#include "engine/base/Numbers.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/picture/PictureEffects.hpp"

#include <sstream>
#include <stdexcept>

namespace game {

namespace {

bool SetLens(const std::string& text) {
    std::istringstream words(text);
    std::string name, field;
    words >> name;
    const engine::ComponentKind* const kind = engine::ComponentKind::Find(name);
    engine::Object* const eye = CCamera::GetInst().GetCameraObj();
    if (!kind || !eye) {
        throw std::runtime_error("there is no such effect, or no camera");
    }
    for (const auto& component : eye->Components()) {
        if (&component->Kind() == kind) {
            component->DestroyNow();
            return true;
        }
    }
    std::unique_ptr<engine::Component> effect = kind->make();
    engine::FieldReader reader;
    for (std::string value; words >> field >> value;) {
        const engine::Data read =
            value == "on" ? engine::Data(true) : engine::Data(engine::ParseDouble(value).value_or(0));
        kind->fields.Read(effect.get(), field, read, reader);
    }
    eye->Add(std::move(effect), *kind);
    return reader.faults.empty() ? true : throw std::runtime_error(reader.faults.front());
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("lens", SetLens);
    return true;
}();

} // namespace

} // namespace game
