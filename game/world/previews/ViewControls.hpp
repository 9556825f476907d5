// Ways to look at things with fingers and keys. Scenes and templates bring these components on their objects, or code
// adds them.
#pragma once

#include "engine/physics/Collider.hpp"
#include "engine/render/Camera.hpp"
#include "engine/ui/TouchListener.hpp"

namespace game {

// Two fingers that spread make its object larger, and smaller when they close.
class ZoomControl final : public engine::Component {
public:
    float ScaleSpeed = 0.1f; // share of the size that each step adds or takes
    float MaxScale = 2.5f;   // of its first size
    float MinScale = 0.5f;

    void OnStart() override;
    void OnUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    float m_initialScale = 1;
    float m_oldDistance = 0; // of the fingers
};

// Drags anywhere on the picture belong to the component that was switched on last.
class DragOwner : public engine::Component {
public:
    void OnEnable() override;
    void OnDisable() override; // then to nobody
protected:
    bool HasDrags() const;
};

// Drags its camera up and down, within a band of heights.
class TaplyDragY final : public DragOwner {
public:
    float m_bottomMaxValue = 8;
    float m_topMaxValue = 44;
    float m_limitValue = 23; // present and new height together lie above it
    std::function<void()> onFristDragFinshed;

    void MoveTo(engine::Vector3 start); // glides from there to where it is, then tells

    void OnStart() override;
    void OnUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    void BeginDrag(engine::Vector2 pointer);

    engine::Ref<engine::Camera> m_worldCamera;
    engine::Ref<engine::BoxCollider> m_boxBounds; // where drags count
    struct Drag {
        engine::Vector2 pointer;
        float height;
        float metresPerPixel;
    };
    std::optional<Drag> m_drag;
};

// Nobody is dragged while it runs.
class EasyDragRole final : public DragOwner {};

// Drags another object with its widget, within a rectangle of local places. The wheel moves it, too.
class EasyDragCamera final : public engine::Component, public engine::TouchListener {
public:
    engine::Rect rect;
    engine::Ref<engine::Object> dragTrans;

    void OnDrag(engine::Vector2 pixels) override;
    bool OnWheel(float lines) override;
    static void Describe(engine::Fields& fields);

private:
    void Move(engine::Vector2 way);
};

// Keys as a gamepad, for trying one out on a desktop. Tells its object "ReceiveLeftStickMessage" with "x,y",
// "ReceiveButtomDownMessage" with the number of a button, and "ReceivePressureMessage" with number and pressure.
class SimulateGamepad final : public engine::Component {
public:
    void OnUpdate() override;
};

} // namespace game
