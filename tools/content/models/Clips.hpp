// Clips of a .glb file as the engine plays them.
#pragma once

#include "engine/animation/Motion.hpp"
#include "tools/content/models/GlbFile.hpp"

namespace content {

// Clips that go on until another one follows; all others are played through once.
constexpr const char* EndlessClips[] = {"idle", "walk", "run", "yun", "turn", "roll", "tick"};
// In these the feet tell when they come down: one at the start, the other halfway.
constexpr const char* ClipsOfSteps[] = {"walk", "run"};
// Its way over the ground is that of the whole body.
constexpr const char* RootBone = "Bip01";

// Adds each clip to the bundle under its own name, and answers with the names: "idle" first, if there is one.
std::vector<std::string> AddClips(Source& source, const GlbFile& file);

} // namespace content
