// The mercenary that fights beside the hero follows it through the town as well.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/world/town/HomeBody.hpp"

namespace game {

class HomeMercenary {
public:
    void Follow(const engine::Ref<MercenaryData>& data, engine::Object& hero); // instead of the last one
    void Update();                                                             // once a frame
    void Release();

    void UpdateSpeed(); // after its numbers have changed

private:
    engine::Ref<MercenaryData> m_data;
    engine::Ref<engine::Object> m_hero;
    HomeBody m_body;
};

} // namespace game
