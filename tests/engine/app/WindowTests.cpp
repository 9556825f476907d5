// What the desktop tells of keys, mouse and fingers, as the game sees it.
#include "engine/app/Window.hpp"
#include "engine/input/Input.hpp"
#include "tests/engine/render/PictureTest.hpp"

#include <SDL.h>

using namespace engine;

namespace {

class WindowTest : public PictureTest {
protected:
    WindowTest() { Input::Reset(); }
    ~WindowTest() override { Input::Reset(); }

    static void Tell(SDL_Event event) {
        SDL_PushEvent(&event);
        Window::Poll();
        Input::BeginFrame();
    }
    static void Key(Uint32 type, SDL_Scancode place, SDL_Keycode letter) {
        SDL_Event event{.type = type};
        event.key.keysym = {.scancode = place, .sym = letter};
        Tell(event);
    }
};

TEST_F(WindowTest, AKeyIsLetGoByTheNameThatItWasPressedBy) {
    Key(SDL_KEYDOWN, SDL_SCANCODE_W, SDLK_w);
    EXPECT_TRUE(Input::KeyIsDown("W"));
    Key(SDL_KEYDOWN, SDL_SCANCODE_W, SDLK_z); // it repeats, on a keyboard that is French now
    Key(SDL_KEYUP, SDL_SCANCODE_W, SDLK_z);
    EXPECT_FALSE(Input::KeyIsDown("W") || Input::KeyIsDown("Z"));
    Key(SDL_KEYDOWN, SDL_SCANCODE_W, SDLK_z);
    EXPECT_TRUE(Input::KeyIsDown("Z"));
    Key(SDL_KEYUP, SDL_SCANCODE_W, SDLK_z);
}

} // namespace
