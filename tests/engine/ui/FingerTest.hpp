// Widgets in tests that are used as the player does: with fingers and keys, frame by frame.
#pragma once

#include "engine/input/Input.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/PictureBox.hpp"
#include "tests/engine/ui/WidgetTest.hpp"

namespace engine {

class FingerTest : public WidgetTest {
protected:
    FingerTest() {
        Input::Reset();
        m_camera->Add<EventCamera>();
    }
    ~FingerTest() override { Input::Reset(); }

    static void Pass(float seconds) {
        for (float passed = 0; passed < seconds - 0.001f; passed += 0.03f) {
            Input::BeginFrame();
            Clock::Advance(0.03f);
            WidgetWork::HandleTouches();
            SceneWork::Update();
            SceneWork::RunRepeats();
            SceneWork::LateUpdate();
            SceneWork::Sweep();
        }
    }
    // Points are in units from the middle of the screen.
    static void Finger(bool down, Vector2 point) {
        Input::Pointer(0, down, point * UiRoot::PixelsPerUnit() + Vector2(Painter::Width(), Painter::Height()) / 2.0f);
        Pass(0.03f);
    }
    static void Tap(Vector2 point) {
        Finger(true, point);
        Finger(false, point);
    }
    static void Press(const std::string& key) {
        Input::Key(key, true);
        Pass(0.03f);
        Input::Key(key, false);
        Pass(0.03f);
    }
};

} // namespace engine
