// The window with its OpenGL ES context, or a hidden one off screen. Feeds engine::Input.
#pragma once

#include "engine/base/Math.hpp"

#include <optional>
#include <string>

namespace engine {
struct Image;
}

namespace engine::Window {

// No larger than the free part of the screen. False with one sentence for the player when there is no display or no
// OpenGL ES 3.0.
bool Open(const char* title, int width, int height, bool offScreen, std::string& problem);
void Close();
void SetIcon(const Image& picture); // a square, for title and task bars

// Hands events to Input; F11 fills the screen and gives it back. Closing the window requests the normal quit. True when
// its size has changed, or what it showed is lost.
bool Poll();
// Into this part of the picture, beside which an input method shows what it offers. Without one no input method makes
// text of keys, and the desktop shows no keyboard.
void LetType(const std::optional<Rect>& field);
bool IsMinimised();
bool HasFocus(); // keys go to it

// For journeys: as if the player had done so.
enum class Change { Minimised, Restored, Left, Entered };
void Pretend(Change change);

// Of the picture in it, in pixels. The interface is at least 4 : 3: in a window that is narrower the picture lies
// between two bars.
int Width();
int Height();
int Bar();                          // how high each of them is
void Resize(int width, int height); // of the window, as if somebody had pulled at its edge
void Show();                        // what has been drawn

} // namespace engine::Window
