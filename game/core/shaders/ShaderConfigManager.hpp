// The shaders of effects, characters and places, loaded once after the splash. They stay for good.
#pragma once

#include "game/core/Singleton.hpp"

namespace game {

class ShaderConfigManager : public SingletonObject<ShaderConfigManager> {
public:
    void LoadShader();
};

} // namespace game
