// The game's constants. Directly included, their tables of names count as unused variables in builds with sanitizers.
#pragma once

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-variable"
#include "game/core/DEFINE.hpp"
#pragma GCC diagnostic pop
