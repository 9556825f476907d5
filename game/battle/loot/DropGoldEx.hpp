// Gold as a burst of coins: they spring up, fall, lie there, and fly to the hero when he comes near. All coins of a
// battle are particles of one effect. What he never comes near to is gone after a while.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/core/objects/CObject.hpp"

#include <memory>
#include <vector>

namespace engine {
class ParticleSystem;
}

namespace game {

class DropGoldEx {
public:
    DropGoldEx(const std::string& path, float radius); // of the coins' effect; how near he must come
    void CreateGold(int32_t num, engine::Vector3 position);
    void Update();                                         // once a frame
    void SetAllCome(bool allCome) { m_allCome = allCome; } // from everywhere, also what falls later
    void GiveRest(); // what comes or lies near him is his at once; nothing is left

private:
    struct Drop {
        int32_t num;
        engine::Vector3 position;
    };
    void AddGold(const Drop& drop);
    void Emit(engine::Vector3 position, int32_t value);
    void OnCollect(int32_t count) const;

    std::unique_ptr<CObject> m_goldEmitObject;
    engine::Ref<engine::ParticleSystem> m_coins;
    std::vector<Drop> m_record; // until the effect is there
    bool m_isLoading = true;
    float m_radius;
    bool m_allCome = false;
    double m_ringsAgain = 0;
};

} // namespace game
