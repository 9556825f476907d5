// The frame loop: opens what the game runs on, turns frame after frame, and closes everything in order.
#pragma once

#include "engine/app/Settings.hpp"

#include <functional>

namespace engine::Engine {

constexpr float FrameLength = 1.0f / 30; // much of the game counts frames: the cap holds on fast machines too

// Runs until somebody asks to quit. `start` puts the game's first object into the scene. Answers with the exit code.
int Run(const Settings& settings, const char* title, const std::function<void()>& start);

// One frame, in the order that the whole game relies on. Tests turn frames by hand with it.
void Frame(float realSeconds);

} // namespace engine::Engine
