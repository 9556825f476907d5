// Keeps its object at an edge, a corner or the centre of the screen.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"
#include "game/tables/ScreenEnums.hpp"

namespace engine {
class Fields;
}

namespace game {

class AnchorCamera;

class MyUIAnchor final : public engine::Component {
public:
    using Anchor = eUIAnchor::Value;
    Anchor anchor = Anchor::Center;
    engine::Vector2 offset{0};

    // The nearest one above, unless another is set.
    void SetMyAnchorCamera(AnchorCamera* camera);
    void UpdateTransform(); // its depth stays

    static const char* NameOf(Anchor side); // "TopLeft"

    void OnWake() override;
    static void Describe(engine::Fields& fields);

private:
    engine::Ref<AnchorCamera> m_camera;
};

} // namespace game
