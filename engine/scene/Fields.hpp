// Placeholder until the field descriptions are built.
#pragma once

namespace engine {

class Fields {};

} // namespace engine
