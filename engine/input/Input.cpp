/*
 * Turns key, pointer, wheel and text events into a state that holds still for a frame. Key,
 * Pointer, TurnWheel and Type only queue a change; BeginFrame clears what belonged to the last
 * frame, then applies changes in order until one has to wait. The queries read the result. A press
 * and release queued together thus show in two successive frames instead of cancelling out.
 */
#include "engine/input/Input.hpp"

#include <SDL_clipboard.h>
#include <deque>
#include <functional>
#include <map>
#include <set>

namespace engine::Input {

namespace {

struct State {
    std::set<std::string> keysDown;
    std::vector<Touch> touches;
    Vector2 pointer{0};

    // this frame's
    std::set<std::string> keysWentDown;
    std::set<std::string> keysWentUp;
    std::set<std::string> keysTyped;
    std::string text;
    float wheel = 0;

    // Each applies itself, or answers false to wait for the next frame.
    std::deque<std::function<bool()>> changes;
    std::map<std::string, int> strokes; // of each key, those that wait among them
};
State state;
std::string ownClipboard; // for programs without a window

Touch* FindTouch(int finger) {
    const auto found = std::find_if(state.touches.begin(), state.touches.end(),
                                    [&](const Touch& touch) { return touch.finger == finger; });
    return found == state.touches.end() ? nullptr : &*found;
}

// Of these only the last stroke matters: who strikes J in haste means now, not one blow after the other.
bool CountsOnce(const std::string& key) {
    return key.size() == 1 || key == "Space";
}

bool ApplyKey(const std::string& key, bool down, int stroke) {
    // A higher count means that a later press is already queued. J struck twice between two frames
    // so becomes one stroke: the first release is dropped and the second ends it.
    if (!down && CountsOnce(key) && state.strokes[key] != stroke) {
        return true; // it is down again already
    }
    if (state.keysDown.contains(key) != down) {
        // A press waits if the same key went up in this frame, a release if any key went down in
        // it.
        if (down ? state.keysWentUp.contains(key) : !state.keysWentDown.empty()) {
            return false; // what was struck while it was held finds it held: Ctrl and A
        }
        if (down) {
            state.keysDown.insert(key);
            state.keysWentDown.insert(key);
        } else {
            state.keysDown.erase(key);
            state.keysWentUp.insert(key);
        }
    }
    if (down) {
        // Reached for a key that is held already too, so repeats count as typed without going down
        // again.
        state.keysTyped.insert(key);
    }
    return true;
}

bool ApplyPointer(int finger, bool down, Vector2 position) {
    Touch* const touch = FindTouch(finger);
    // A finger that has just ended also waits here, so its next touch starts only after BeginFrame
    // has removed the old one.
    if (touch && (touch->phase == Phase::Began || touch->phase == Phase::Ended)) {
        return false; // where it came down or left is this frame's position
    }
    if (finger == 0) {
        state.pointer = position;
    }
    if (touch) {
        // Sums up the whole frame: 5 to the right and 5 back leave 0, and the phase is Still.
        touch->moved += position - touch->position;
        touch->position = position;
        touch->phase = !down ? Phase::Ended : touch->moved != Vector2(0) ? Phase::Moved : Phase::Still;
    } else if (down) {
        // A position without a touch and with nothing pressed makes no touch; for finger 0 it has
        // moved the pointer above.
        state.touches.push_back({.finger = finger, .phase = Phase::Began, .position = position});
    }
    return true;
}

bool ApplyText(const std::string& text) {
    const auto edits = [](const std::string& key) { return key.size() > 1; };
    if (std::any_of(state.keysTyped.begin(), state.keysTyped.end(), edits)) {
        return false; // or it would seem to be typed before the Backspace that it follows
    }
    state.text += text;
    return true;
}

} // namespace

bool KeyWentDown(const std::string& key) {
    return state.keysWentDown.contains(key);
}

bool KeyIsDown(const std::string& key) {
    return state.keysDown.contains(key);
}

bool KeyWentUp(const std::string& key) {
    return state.keysWentUp.contains(key);
}

bool KeyTyped(const std::string& key) {
    return state.keysTyped.contains(key);
}

bool PointerWentDown() {
    const Touch* const touch = FindTouch(0);
    return touch && touch->phase == Phase::Began;
}

bool PointerIsDown() {
    const Touch* const touch = FindTouch(0);
    return touch && touch->phase != Phase::Ended;
}

bool PointerWentUp() {
    const Touch* const touch = FindTouch(0);
    return touch && touch->phase == Phase::Ended;
}

Vector2 PointerPosition() {
    return state.pointer;
}

float Wheel() {
    return state.wheel;
}

const std::vector<Touch>& Touches() {
    return state.touches;
}

const std::string& TypedText() {
    return state.text;
}

std::string Clipboard() {
    char* const text = SDL_GetClipboardText();
    const std::string copy = text ? text : "";
    SDL_free(text);
    // The system's text wins; our own copy serves when that is empty or cannot be had.
    return copy.empty() ? ownClipboard : copy;
}

void SetClipboard(const std::string& text) {
    // SDL answers 0 on success. Our copy is then emptied, so that it cannot come back later as an
    // outdated text.
    ownClipboard = SDL_SetClipboardText(text.c_str()) == 0 ? "" : text;
}

void Key(const std::string& key, bool down) {
    // A press raises the count and a release takes it as it is, so a release carries the number of
    // the latest press before it.
    const int stroke = state.strokes[key] += down ? 1 : 0;
    state.changes.push_back([=] { return ApplyKey(key, down, stroke); });
}

void Pointer(int finger, bool down, Vector2 position) {
    state.changes.push_back([=] { return ApplyPointer(finger, down, position); });
}

void TurnWheel(float lines) {
    state.changes.push_back([=] {
        state.wheel += lines;
        return true;
    });
}

void Type(const std::string& text) {
    state.changes.push_back([=] { return ApplyText(text); });
}

void BeginFrame() {
    state.keysWentDown.clear();
    state.keysWentUp.clear();
    state.keysTyped.clear();
    state.text.clear();
    state.wheel = 0;
    // Ended touches have been visible for one frame and go before new changes are applied, which
    // frees their finger.
    std::erase_if(state.touches, [](const Touch& touch) { return touch.phase == Phase::Ended; });
    for (Touch& touch : state.touches) {
        touch.phase = Phase::Still;
        touch.moved = Vector2(0);
    }
    // A change that waits stays in front and holds back all behind it, which keeps the order. With
    // the frame's sets cleared and the phases Still, the front one can always apply, so the queue
    // never gets stuck.
    while (!state.changes.empty() && state.changes.front()()) {
        state.changes.pop_front();
    }
}

void Reset() {
    // Changes that still wait are lost as well; ownClipboard lies outside the state and stays.
    state = State();
}

} // namespace engine::Input
