// What the town's camera follows: the hero, but no farther to the rim than the place's region "sight" reaches. Beyond
// it roofs would cover him and what is around him.
#pragma once

#include "engine/scene/Object.hpp"

namespace game {

class HomeSight {
public:
    void Follow(engine::Object& hero); // instead of the last one
    void Update();                     // once a frame
    void Release();

    engine::Object* Target() const { return m_target.Get(); } // nullptr before somebody is followed

private:
    engine::Ref<engine::Object> m_hero;
    engine::Ref<engine::Object> m_target;
};

} // namespace game
