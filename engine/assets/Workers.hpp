// A few threads for what takes longer than a frame: reading files, checking bundles.
#pragma once

#include <functional>

namespace engine::Workers {

// Runs in the order of the calls, several at a time. A Ref that anybody else has must neither be copied nor let go by the
// work: hand such things back with Host::RunOnMainThread.
void Run(std::function<void()> work);

int Outstanding(); // waiting or running

} // namespace engine::Workers
