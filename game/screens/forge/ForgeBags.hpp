// What the benches of the forge list of the hero's things.
#pragma once

#include "game/screens/bags/BaseBag.hpp"

namespace game::ForgeBags {

BaseBag::Items Equipment();
BaseBag::Items EquipmentAndJewels();
BaseBag::Items Jewels();
BaseBag::Items ForTransmutation(); // all but what is eaten and souls

} // namespace game::ForgeBags
