// What journeys can read: "says Music: off" waits for a text on the screen.
#include "engine/app/Journey.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/ui/Label.hpp"

namespace game {

namespace {

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("says", [](const std::string& text) {
        return std::ranges::any_of(engine::Scene::GetAll<engine::Label>(), [&](const engine::Label* label) {
            return label->Running() && label->Text() == text;
        });
    });
    return true;
}();

} // namespace

} // namespace game
