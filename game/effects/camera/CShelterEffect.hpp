// Draws clouds over the world and leaves only those who fight to be seen: over, wait, and away again. Arguments: the
// second one is the time of a fade, the third how long the clouds stay, the fourth how much of the world they let
// through, 0 to 1.
#pragma once

#include "game/core/objects/CObject.hpp"
#include "game/effects/camera/CCameraBase.hpp"

#include <memory>

namespace engine {
class Material;
}

namespace game {

class CShelterEffect final : public CCameraBase {
public:
    CShelterEffect() : CCameraBase(eCAMERATYPE::CAMERA_TYPE_SHELTER) {}
    void Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
              const CameraStart& start) override;

private:
    bool Wait() override; // for the clouds as well
    void Enter() override;
    void UpdateMovement() override;
    void Leave() override;
    void FollowZoom();
    bool FadeTo(float subtract); // true when it is there

    enum class eCameraEffectType { Enter = 1, Wait = 2, Back = 3 };
    eCameraEffectType m_mode = eCameraEffectType::Enter;
    std::unique_ptr<CObject> m_clouds;
    engine::Ref<engine::Material> m_material;
    engine::Ref<engine::Camera> m_shelterCamera; // sees who fights
    float m_subtract = 1;                        // 1: nothing is covered
    float m_waited = 0;
};

} // namespace game
