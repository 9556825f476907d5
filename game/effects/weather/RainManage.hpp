// Lets drops fall around somebody. They come in groups, two boxes full of them side by side. Each second one more group
// begins above him, at the height of the camera, and falls until it is in the ground.
#pragma once

#include "engine/scene/ComponentKind.hpp"

#include <string>
#include <vector>

namespace engine {
class Template;
} // namespace engine

namespace game {

class RainManage final : public engine::Component {
public:
    // `path`: an effect whose first layer fills its box with drops. `speed`: metres a second. While it is open, only
    // who is followed changes.
    void OpenRain(engine::Object& followed, engine::Object& camera, const std::string& path, float speed);
    void CloseRain() { m_open = false; } // what falls goes on
    bool Open() const { return m_open; }

    void OnUpdate() override;

private:
    void Build(const engine::Template& drops);
    void Spawn();

    std::vector<engine::Ref<engine::Object>> m_groups; // active ones fall, the others wait
    engine::Ref<engine::Object> m_followTrans;
    engine::Ref<engine::Object> m_followCam;
    bool m_open = false;
    float m_speed = 0;
    float m_half = 0; // of a box's height
    float m_sinceLast = 0;
};

} // namespace game
