/*
 * Turns a wished direction into a set of keys, and compares that set with the keys already down,
 * so that holding sends only the differences.
 */
#include "game/battle/dev/PlayersHands.hpp"

#include "engine/input/Input.hpp"
#include "engine/scene/Object.hpp"
#include "game/effects/camera/CCamera.hpp"

namespace game {

using engine::Vector3;

void PlayersHands::Hold(const std::set<std::string>& keys) {
    for (const std::string& key : m_held) {
        if (!keys.contains(key)) {
            engine::Input::Key(key, false);
        }
    }
    for (const std::string& key : keys) {
        if (!m_held.contains(key)) {
            engine::Input::Key(key, true);
        }
    }
    m_held = keys;
}

void PlayersHands::Press(const char* key) {
    engine::Input::Key(key, true);
    engine::Input::Key(key, false);
}

void PlayersHands::Walk(Vector3 way) {
    // About the sine of 22.5 degrees, so the eight ways get equal shares: 10 degrees right of the
    // view gives x 0.17 and W alone, 30 degrees gives x 0.5 and z 0.87, so W and D.
    constexpr float Aslant = 0.38f;
    const engine::Object* const camera = CCamera::GetInst().GetCameraObj();
    const float heading = camera ? camera->GetTransform().Angles().y : 0;
    way.y = 0;
    const Vector3 seen = engine::Normalized(engine::AngleAxis(-heading, engine::Up) * way);
    std::set<std::string> keys;
    if (std::abs(seen.x) > Aslant) {
        keys.insert(seen.x > 0 ? "D" : "A");
    }
    if (std::abs(seen.z) > Aslant) {
        keys.insert(seen.z > 0 ? "W" : "S");
    }
    Hold(keys);
}

} // namespace game
