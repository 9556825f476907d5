/*
 * Holds the attached host, the message receivers and a queue of functions for the main thread.
 * Send wraps a message as such a function, so messages and plain functions run in the order they
 * were queued, when DeliverMessages is called. Only the queue is locked.
 */
#include "engine/host/Host.hpp"

#include "engine/base/Barrier.hpp"

#include <map>
#include <mutex>
#include <vector>

namespace engine {

namespace {

struct State {
    std::unique_ptr<Host> host;
    std::map<std::string, Host::Receiver> receivers;

    std::mutex mutex; // guards the next one
    std::vector<std::function<void()>> queue;
};

State& Current() {
    static State state;
    return state;
}

void HandOver(const std::string& message, const std::string& text) {
    // Looked up on delivery, not on sending: a receiver set in between still gets the message, and
    // without one it is dropped.
    const auto found = Current().receivers.find(message);
    if (found != Current().receivers.end()) {
        const Host::Receiver receiver = found->second; // it may replace itself
        receiver(text);
    }
}

} // namespace

void Host::Attach(std::unique_ptr<Host> host) {
    Current().host = std::move(host);
}

Host* Host::Attached() {
    return Current().host.get();
}

void Host::Send(std::string message, std::string text) {
    RunOnMainThread([message = std::move(message), text = std::move(text)] { HandOver(message, text); });
}

void Host::Receive(const std::string& message, Receiver receiver) {
    if (receiver) {
        Current().receivers[message] = std::move(receiver);
    } else {
        Current().receivers.erase(message);
    }
}

void Host::RunOnMainThread(std::function<void()> function) {
    const std::lock_guard lock(Current().mutex);
    Current().queue.push_back(std::move(function));
}

void Host::DeliverMessages() {
    std::vector<std::function<void()>> queue;
    {
        const std::lock_guard lock(Current().mutex);
        // Taken out under the lock but run without it, so a function may queue another; that one
        // waits for the next call.
        queue.swap(Current().queue);
    }
    for (const auto& function : queue) {
        Guarded(function);
    }
}

} // namespace engine
