// The blurred picture behind an open screen. There is one at a time, and the last one stays until the next one covers:
// what lies behind both is never seen clearly in between.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/effects/picture/FastBlur.hpp"

#include <memory>

namespace game {

class ImageEffectManager : public SingletonObject<ImageEffectManager> {
public:
    void CreateFastBlur(engine::Camera& camera, int layer); // takes the place of the last one
    void CloseFastBlur();                                   // fades it out
    engine::Camera* GetCamera() const;                      // nullptr when nothing is blurred

    void Update(); // once a frame

private:
    std::unique_ptr<FastBlur> m_blur;
    std::unique_ptr<FastBlur> m_last; // until m_blur covers
    bool m_closing = false;
};

} // namespace game
