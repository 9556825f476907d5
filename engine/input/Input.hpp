// Fingers, mouse and keys of this frame. Positions are pixels from the bottom left of the window.
#pragma once

#include "engine/base/Math.hpp"

#include <string>
#include <vector>

namespace engine::Input {

// Keys are named by their character on an English keyboard, in upper case (while the player types, by the letter that
// they write), or by name: "Escape" (also the phone's back key), "Return" (either one), "Space", "Backspace", "Delete",
// "Left", "Right", "Up", "Down", "Home", "End", "Tab", "F1"…
bool KeyWentDown(const std::string& key);
bool KeyIsDown(const std::string& key);
bool KeyWentUp(const std::string& key);
bool KeyTyped(const std::string& key); // went down, or repeats because it is held: for text fields

// Pointer 0 is the mouse or the first finger.
bool PointerWentDown();
bool PointerIsDown();
bool PointerWentUp();
Vector2 PointerPosition();
float Wheel(); // lines turned away from the player, this frame

enum class Phase { Began, Moved, Still, Ended };
struct Touch {
    int finger = 0;
    Phase phase = Phase::Began;
    Vector2 position{0};
    Vector2 moved{0}; // since the last frame
};
// Every finger on the screen, the pressed mouse as finger 0 among them, in the order in which they came down. A finger
// that left is listed once more.
const std::vector<Touch>& Touches();

// What was typed or pasted this frame, keys like Backspace excluded. It was typed before the keys of this frame.
const std::string& TypedText();
std::string Clipboard();
void SetClipboard(const std::string& text);

// --- for the window and for journeys: both go the same way ---

// Changes become visible at the next BeginFrame, in their order. What would hide an earlier change waits for the frame
// after it: a release in the same frame as its press, or a move right after either. Letters, digits and Space that are
// struck faster than frames come count as held: on a slow machine a fight would answer to strokes of seconds ago.
void Key(const std::string& key, bool down);           // down again while it is down: the key repeats
void Pointer(int finger, bool down, Vector2 position); // a finger that is up can only be moved as pointer 0
void TurnWheel(float lines);
void Type(const std::string& text);
void BeginFrame();
void Reset(); // nothing is pressed, nothing waits

} // namespace engine::Input
