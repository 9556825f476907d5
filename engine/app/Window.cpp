#include "engine/app/Window.hpp"

#include "engine/base/QuietLibraries.hpp"
#include "engine/host/Platform.hpp"
#include "engine/input/Input.hpp"
#include "engine/render/Image.hpp"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <map>
#include <vector>

namespace engine::Window {

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool minimised = false;
bool focused = true;  // until the desktop tells otherwise
bool pressed = false; // the mouse's left button

// Keys that write are named by their places on an English keyboard: there the hand finds the game's keys on all others,
// too, whatever those write. Only who types means the letters themselves, as in Ctrl and A. Keys that write nothing are
// what the player has made of them: his Caps Lock may be another Escape.
std::string KeyName(const SDL_Keysym& key) {
    if (key.sym == SDLK_AC_BACK) { // the phone's back key
        return "Escape";
    }
    if (key.sym == SDLK_KP_ENTER) {
        return "Return";
    }
    const bool writes = key.sym > SDLK_SPACE && key.sym != SDLK_DELETE && !(key.sym & SDLK_SCANCODE_MASK);
    const bool isLetter = key.sym >= SDLK_a && key.sym <= SDLK_z && SDL_IsTextInputActive();
    const std::string place = SDL_GetScancodeName(key.scancode); // none where a program presses it
    const std::string sign = SDL_GetKeyName(key.sym);            // accents have none
    return place.empty() || (!sign.empty() && (isLetter || !writes)) ? sign : place;
}

// Who changes his keyboard's language while he holds a key lets go the one that he pressed.
std::map<SDL_Scancode, std::string> heldKeys;
bool commands = false; // the last key came with Ctrl: some keyboards still send its letter
std::string KeyName(const SDL_KeyboardEvent& event) {
    const SDL_Scancode place = event.keysym.scancode;
    const std::string name = heldKeys.try_emplace(place, KeyName(event.keysym)).first->second;
    if (event.type == SDL_KEYUP) {
        heldKeys.erase(place);
    }
    return name;
}

struct Size {
    int width = 1, height = 1;
};
Size InPixels() { // all of the window
    Size size;
    SDL_GL_GetDrawableSize(window, &size.width, &size.height);
    return size;
}

// From parts of the window, counted from its top left, to pixels from the picture's bottom left.
Vector2 InPicture(float x, float y) {
    const auto [width, height] = InPixels();
    return {x * static_cast<float>(width), (1 - y) * static_cast<float>(height) - static_cast<float>(Bar())};
}

Vector2 InPicture(int x, int y) {
    Size units;
    SDL_GetWindowSize(window, &units.width, &units.height);
    return InPicture(static_cast<float>(x) / static_cast<float>(units.width),
                     static_cast<float>(y) / static_cast<float>(units.height));
}

// The other way round, in the window's own units.
SDL_Rect InWindow(const Rect& part) {
    Size units;
    SDL_GetWindowSize(window, &units.width, &units.height);
    const auto [width, height] = InPixels();
    const float unit = static_cast<float>(units.height) / static_cast<float>(height);
    const float top = static_cast<float>(height - Bar()) - part.y - part.height;
    const auto inUnits = [unit](float pixels) { return static_cast<int>(pixels * unit); };
    return {inUnits(part.x), inUnits(top), inUnits(part.width), inUnits(part.height)};
}

// The system numbers fingers as it likes; ours are 0 for the first one down, and so on. The pressed mouse is one, too.
constexpr SDL_FingerID Free = -1, Mouse = -2;
std::vector<SDL_FingerID> fingers;
int FingerNumber(SDL_FingerID id, bool down) {
    auto place = std::find(fingers.begin(), fingers.end(), id);
    if (place == fingers.end()) {
        place = std::find(fingers.begin(), fingers.end(), Free);
        place = place == fingers.end() ? fingers.insert(place, id) : place;
    }
    *place = down ? id : Free;
    return static_cast<int>(place - fingers.begin());
}

void LiftFingers() {
    for (size_t number = 0; number < fingers.size(); ++number) {
        if (fingers[number] != Free) {
            Input::Pointer(static_cast<int>(number), false, Vector2(-1)); // they click on nothing
        }
    }
    fingers.clear();
}

// What is narrower has black bars above and below.
int PictureHeight(int width, int height) {
    return std::min(height, width * 3 / 4);
}

// Panels of the desktop and the window's own frame stay visible. Some desktops tell how large those are, and all of
// them know where a window goes that fills what is free.
void FitScreen() {
    SDL_Rect free;
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &free) != 0) {
        return;
    }
    int top = 0, left = 0, bottom = 0, right = 0, width = 0, height = 0;
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right); // all stay 0 where nobody knows them
    SDL_GetWindowSize(window, &width, &height);
    const int widest = free.w - left - right, highest = free.h - top - bottom;
    if (width >= widest || height >= highest) {
        const bool upright = free.w < free.h; // filled, most of it would be bars
        SDL_SetWindowSize(window, std::min(width, widest),
                          std::min(height, upright ? PictureHeight(widest, highest) : highest));
        SDL_SetWindowPosition(window, free.x + left, free.y + top);
        if (!upright) {
            SDL_MaximizeWindow(window);
        }
    }
}

// A window that fills the desktop leaves that state first: desktops disagree about how it comes back.
void SwitchFullScreen() {
    static bool wasMaximised = false;
    const Uint32 look = SDL_GetWindowFlags(window);
    if (look & SDL_WINDOW_FULLSCREEN_DESKTOP) {
        SDL_SetWindowFullscreen(window, 0);
        if (wasMaximised) {
            SDL_MaximizeWindow(window);
        }
        return;
    }
    wasMaximised = look & SDL_WINDOW_MAXIMIZED;
    if (wasMaximised) {
        SDL_RestoreWindow(window);
    }
    SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Press(bool down, Vector2 place) {
    if (down) {
        LiftFingers(); // on some desktops the mouse ends their touches, and nobody tells
    }
    pressed = down;
    Input::Pointer(FingerNumber(Mouse, down), down, place);
}

void MoveMouse(Vector2 place) {
    const int number = FingerNumber(Mouse, pressed);
    if (pressed || number == 0) { // else it would lift the first finger
        Input::Pointer(number, pressed, place);
    }
}

// The last one counts, however many came since the last frame.
void Follow(Uint8 windowEvent) {
    switch (windowEvent) {
    case SDL_WINDOWEVENT_MINIMIZED:
        minimised = true;
        break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
        minimised = false;
        break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        focused = false;
        LiftFingers(); // nobody tells when another window sees them let go
        Press(false, Vector2(-1));
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        focused = true;
        break;
    default:
        break;
    }
}

bool CreateWindow(const char* title, int width, int height, bool offScreen) {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    const Uint32 look = offScreen ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | look);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    return context != nullptr;
}

} // namespace

bool Open(const char* title, int width, int height, bool offScreen, std::string& problem) {
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // signals are the engine's business
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1"); // input methods show the letters that are no text yet
    setenv("mesa_glthread", "true", 0); // the driver works beside the frame: that halves the main thread's time…
    setenv("MESA_DEBUG", "silent", 0);  // …and need not tell the player
    if (offScreen) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    }
    const QuietLibraries quiet;
    const bool started = SDL_Init(SDL_INIT_VIDEO) == 0;
    const char* const driver = started ? SDL_GetCurrentVideoDriver() : nullptr;
    if (!driver || (!offScreen && (!std::strcmp(driver, "offscreen") || !std::strcmp(driver, "dummy")))) {
        problem = "There is no display to open a window on. Start the game from a desktop.";
        return false;
    }
    if (!CreateWindow(title, width, height, offScreen)) {
        problem = std::string("This display offers no OpenGL ES 3.0 (") + SDL_GetError() + ").";
        Close();
        return false;
    }
    if (!offScreen) {
        FitScreen();
    }
    SDL_GL_SetSwapInterval(0); // the frame loop keeps the time
    SDL_DisableScreenSaver();
    return true;
}

void Close() {
    if (context) {
        SDL_GL_DeleteContext(context);
    }
    if (window) {
        SDL_DestroyWindow(window);
    }
    context = nullptr;
    window = nullptr;
    SDL_Quit();
}

void SetIcon(const Image& picture) {
    SDL_Surface* const icon =
        SDL_CreateRGBSurfaceWithFormat(0, picture.width, picture.height, 32, SDL_PIXELFORMAT_RGBA32);
    const size_t row = static_cast<size_t>(picture.width) * 4;
    if (!icon || picture.pixels.size() != row * static_cast<size_t>(picture.height)) {
        SDL_FreeSurface(icon);
        return;
    }
    auto* line = static_cast<uint8_t*>(icon->pixels);
    for (size_t y = static_cast<size_t>(picture.height); y-- > 0; line += icon->pitch) { // theirs begins at the top
        std::memcpy(line, &picture.pixels[y * row], row);
    }
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

bool Poll() {
    bool changed = false;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
        case SDL_QUIT:
            Platform::RequestQuit();
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            const std::string key = KeyName(event.key);
            commands = event.key.keysym.mod & KMOD_CTRL;
            if (event.type == SDL_KEYDOWN && key == "F11" && event.key.repeat == 0) {
                SwitchFullScreen();
                changed = true; // some desktops have done it by now, and tell after the next picture
            }
            Input::Key(key, event.type == SDL_KEYDOWN);
            if (event.type == SDL_KEYDOWN && key == "V" && commands) {
                Input::Type(Input::Clipboard());
            }
            break;
        }
        case SDL_TEXTINPUT:
            Input::Type(commands ? "" : event.text.text);
            break;
        case SDL_MOUSEMOTION:
            MoveMouse(InPicture(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) {
                const bool down = event.type == SDL_MOUSEBUTTONDOWN;
                const Vector2 place = InPicture(event.button.x, event.button.y);
                if (!down && !pressed && focused) { // its press was taken for the one that another window saw let go
                    Press(true, place);
                }
                Press(down, place);
            }
            break;
        case SDL_MOUSEWHEEL:
            Input::TurnWheel(event.wheel.preciseY);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            Input::Pointer(FingerNumber(event.tfinger.fingerId, event.type != SDL_FINGERUP), event.type != SDL_FINGERUP,
                           InPicture(event.tfinger.x, event.tfinger.y));
            break;
        case SDL_WINDOWEVENT:
            changed |=
                event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED || event.window.event == SDL_WINDOWEVENT_EXPOSED;
            Follow(event.window.event);
            break;
        default:
            break;
        }
    }
    return changed;
}

void LetType(const std::optional<Rect>& field) {
    if (field.has_value() == (SDL_IsTextInputActive() == SDL_TRUE)) {
        return;
    }
    if (!field) {
        SDL_StopTextInput();
        return;
    }
    const SDL_Rect place = InWindow(*field);
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

bool IsMinimised() {
    return minimised;
}

bool HasFocus() {
    return focused;
}

void Pretend(Change change) {
    constexpr Uint8 Events[] = {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_FOCUS_LOST,
                                SDL_WINDOWEVENT_FOCUS_GAINED};
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = Events[static_cast<size_t>(change)];
    SDL_PushEvent(&event);
}

int Width() {
    return InPixels().width;
}

int Height() {
    const auto [width, height] = InPixels();
    return PictureHeight(width, height);
}

int Bar() {
    return (InPixels().height - Height()) / 2;
}

void Resize(int width, int height) {
    SDL_SetWindowSize(window, width, height);
}

void Show() {
    SDL_GL_SwapWindow(window);
}

} // namespace engine::Window
