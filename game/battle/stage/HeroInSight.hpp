#pragma once

namespace game {

class BattleScene;

// Each frame: whoever stands between the camera and the hero is veiled, so that the hero is always seen. While only a
// boss is shown, nobody is.
void KeepHeroInSight(const BattleScene& scene);

} // namespace game
