// What the desktop tells of keys, mouse and fingers, as the game sees it.
#include "engine/app/Window.hpp"
#include "engine/input/Input.hpp"
#include "tests/engine/render/PictureTest.hpp"

#include <SDL.h>

using namespace engine;

namespace {

// Each test makes up SDL events and sends them through the real Window::Poll, then asks Input what
// the game would see. Input and Window keep their state in statics, so the fixture clears Input on
// both sides of a test and starts with no place to type in.
class WindowTest : public PictureTest {
protected:
    WindowTest() {
        Input::Reset();
        Window::LetType({});
    }
    ~WindowTest() override { Input::Reset(); }

    // One call is one whole frame: the event goes into SDL's queue, Poll takes it out and passes
    // it on, and BeginFrame makes it visible to the queries. What lasts a single frame must be
    // checked before the next Tell.
    static void Tell(SDL_Event event) {
        SDL_PushEvent(&event);
        Window::Poll();
        Input::BeginFrame();
    }
    static void Key(Uint32 type, SDL_Scancode place, SDL_Keycode letter, Uint16 held = KMOD_NONE) {
        SDL_Event event{.type = type};
        event.key.keysym = {.scancode = place, .sym = letter, .mod = held};
        Tell(event);
    }
    static std::string Types(const char* text) { // what comes of it
        SDL_Event event{.type = SDL_TEXTINPUT};
        SDL_strlcpy(event.text.text, text, sizeof event.text.text);
        Tell(event);
        return Input::TypedText();
    }
    static void Finger(Uint32 type, SDL_FingerID id) {
        SDL_Event event{.type = type};
        event.tfinger.fingerId = id;
        Tell(event);
    }
    static void Mouse(Uint32 type) {
        SDL_Event event{.type = type};
        event.button.button = SDL_BUTTON_LEFT;
        Tell(event);
    }
    static std::string Phases() { // of all fingers, the mouse among them
        std::string phases;
        for (const Input::Touch& touch : Input::Touches()) {
            // The phase serves as index, so these names must stand in the order of the
            // Input::Phase values. The space after each name separates the fingers in the result.
            constexpr const char* Names[] = {"began ", "moved ", "still ", "ended "};
            phases += Names[static_cast<int>(touch.phase)];
        }
        return phases;
    }
};

TEST_F(WindowTest, AKeyIsItsPlaceAndWhereThePlayerTypesItsLetter) {
    Key(SDL_KEYDOWN, SDL_SCANCODE_W, SDLK_z); // on a French keyboard
    EXPECT_TRUE(Input::KeyIsDown("W"));
    Window::LetType(Rect{0, 0, 8, 8});
    // The press was counted as W before typing began. If the repeat or the release went by the
    // letter now, W would never be let go.
    Key(SDL_KEYDOWN, SDL_SCANCODE_W, SDLK_z); // it repeats
    Key(SDL_KEYUP, SDL_SCANCODE_W, SDLK_z);
    EXPECT_FALSE(Input::KeyIsDown("W") || Input::KeyIsDown("Z")); // let go by the name that it was pressed by
    Key(SDL_KEYDOWN, SDL_SCANCODE_W, SDLK_z);
    EXPECT_TRUE(Input::KeyIsDown("Z"));
    Key(SDL_KEYUP, SDL_SCANCODE_W, SDLK_z);
}

TEST_F(WindowTest, AKeyThatCommandsTypesNothing) {
    constexpr SDL_Keycode Cyrillic = 0x444;
    Key(SDL_KEYDOWN, SDL_SCANCODE_A, Cyrillic, KMOD_LCTRL);
    EXPECT_TRUE(Input::KeyWentDown("A"));
    EXPECT_EQ(Types("ф"), "");
    // The second press comes without Ctrl, and so the same text counts this time.
    Key(SDL_KEYUP, SDL_SCANCODE_A, Cyrillic);
    Key(SDL_KEYDOWN, SDL_SCANCODE_A, Cyrillic);
    EXPECT_EQ(Types("ф"), "ф");
    Key(SDL_KEYUP, SDL_SCANCODE_A, Cyrillic);
}

TEST_F(WindowTest, AMouseThatMovesLiftsNoFingerAndOneThatIsPressedLiftsAll) {
    Finger(SDL_FINGERDOWN, 7);
    Finger(SDL_FINGERDOWN, 8);
    Mouse(SDL_MOUSEMOTION);
    EXPECT_EQ(Phases(), "still still ");
    Mouse(SDL_MOUSEBUTTONDOWN);
    EXPECT_EQ(Phases(), "ended ended ");
    // The press needs two frames: the first ends both fingers, and only the second, begun here
    // without a new event, shows the mouse as a touch of its own.
    Input::BeginFrame();
    EXPECT_EQ(Phases(), "began ");
    EXPECT_TRUE(Input::PointerWentDown());
    Mouse(SDL_MOUSEBUTTONUP);
    EXPECT_EQ(Phases(), "ended ");
}

} // namespace
