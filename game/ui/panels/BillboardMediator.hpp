// A screen whose items hang over points of the world: name plates, health bars, speech.
#pragma once

#include "game/ui/lists/CDynamicComponent.hpp"
#include "game/ui/panels/BaseMediator.hpp"

namespace game {

class BillboardMediator : public BaseMediator {
public:
    // The key of the grid that holds the items.
    BillboardMediator(std::string name, std::string dynamicComponent, std::vector<std::string> components);

    void SetCamera(engine::Camera* camera) { m_sceneCamera = camera; } // that sees the world
    engine::Camera* GetCamera() const;

    void UpdatePosition(CPanel& panel, engine::Vector3 worldPos);
    static void MoveOutOfSight(CPanel& panel); // until its next position
    void RemoveItem(CPanel* panel) { m_pDymComponent->RemoveItem(panel); }
    void ClearItem() { m_pDymComponent->ClearItem(); }

protected:
    Bound<CDynamicComponent> m_pDymComponent;

private:
    engine::Ref<engine::Camera> m_sceneCamera;
};

} // namespace game
