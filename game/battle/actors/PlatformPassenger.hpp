// On the hero's body: moving platforms of a place (PlatformMove) carry him. He stands still meanwhile.
#pragma once

#include "engine/scene/Object.hpp"

namespace game {

class PlatformPassenger final : public engine::Component {
public:
    void OnMessage(const std::string& name, const engine::Value& platform) override;

private:
    void Board(engine::Object& seat);
    void GetOff();

    engine::Ref<engine::Object> m_above; // below which he is otherwise
};

} // namespace game
