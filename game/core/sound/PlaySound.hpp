// Stands on the models of heroes and hands on the footsteps that their animations report.
#pragma once

#include "engine/scene/Component.hpp"

#include <cstdint>
#include <functional>

namespace game {

class PlaySound : public engine::Component {
public:
    std::function<void(int32_t step)> StepHandle;

    void OnMessage(const std::string& name, const engine::Value& argument) override; // "PlayStep"

private:
    bool m_second = false;
};

} // namespace game
