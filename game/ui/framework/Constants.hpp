// Include game/core/DEFINE.hpp instead: this goes as soon as nobody asks for it.
#pragma once

#include "game/core/DEFINE.hpp"
