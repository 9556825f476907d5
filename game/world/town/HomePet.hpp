// A pet at the hero's side in the town. Now and then it has something to say.
#pragma once

#include "game/world/town/HomeBody.hpp"

namespace game {

struct PetModelContent;

class HomePet {
public:
    void Show(int32_t petID, engine::Object& hero); // PetContent; 0: none. Instead of the last one
    bool IsThere() const { return m_model != nullptr; }
    void Update(); // once a frame
    void Release();

private:
    void Talk();
    void Follow();

    const PetModelContent* m_model = nullptr;
    engine::Ref<engine::Object> m_hero;
    HomeBody m_body;
    double m_nextWords = 0; // game time
};

} // namespace game
