// The choice of the hero still looks for it here.
#pragma once

#include "game/features/shops/MoneyPrice.hpp"
