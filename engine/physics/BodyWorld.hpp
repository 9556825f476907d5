// Bodies that fly and fall, by the physics library. While there are none, it holds nothing and costs nothing.
#pragma once

namespace engine {

class BodyWorld {
public:
    static bool Step(float seconds); // true when something flew

private:
    class World;
};

} // namespace engine
