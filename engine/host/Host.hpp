// The program around the game: on a phone the activity that starts it, on the desktop a stand-in.
#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

// What a host can do. The game's own stand-in derives from it.
class Host {
public:
    virtual ~Host() = default;
    virtual void Call(const std::string& method, const std::string& text) = 0;
    virtual std::string Ask(const std::string& method) { return (void)method, std::string(); } // empty: no answer

    // --- the attached host; there may be none ---
    static void Attach(std::unique_ptr<Host> host);
    static Host* Attached();

    // Hands a message to its receiver in a later frame, on the main thread. Any thread may send.
    static void Send(std::string message, std::string text);
    using Receiver = std::function<void(const std::string& text)>;
    static void Receive(const std::string& message, Receiver receiver); // replaces the last one; an empty one ends it
    static void DeliverMessages(); // called by the engine at the start of each frame

    // Runs a function on the main thread in the next frame. Any thread may call.
    static void RunOnMainThread(std::function<void()> function);
};

} // namespace engine
