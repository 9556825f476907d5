/*
 * Sends each line to the console, then to the witness, then to the callback, all on the main
 * thread. Lines from other threads wait in a locked list until DeliverFromThreads passes them
 * through Write again. That call belongs on the main thread: from elsewhere Write would only queue
 * the lines anew.
 */
#include "engine/base/Log.hpp"

#include <cstdio>
#include <mutex>
#include <thread>
#include <vector>

namespace engine::Log {

namespace {

// Being local, the static is ready at its first use, even when another file's initializers set it.
Callback& CurrentCallback() {
    static Callback callback;
    return callback;
}

std::function<void(const std::string&)>& CurrentWitness() {
    static std::function<void(const std::string&)> witness;
    return witness;
}

bool plainLinesShown = true;

struct Line {
    LogKind kind;
    std::string message;
    std::string trace;
};
// The thread that runs this file's initializers counts as the main one.
const std::thread::id mainThread = std::this_thread::get_id();
std::mutex fromThreadsMutex; // guards the lines that other threads have written
std::vector<Line> fromThreads;

const char* Name(LogKind kind) {
    // In the order of LogKind's values, which serve as the index.
    constexpr const char* Names[] = {"error", "assert", "warning", "log", "exception"};
    return Names[static_cast<int>(kind)];
}

} // namespace

void SetCallback(Callback callback) {
    CurrentCallback() = std::move(callback);
}

void SetWitness(std::function<void(const std::string& message)> witness) {
    CurrentWitness() = std::move(witness);
}

void ShowPlainLines(bool shown) {
    plainLinesShown = shown;
}

void DeliverFromThreads() {
    std::unique_lock lock(fromThreadsMutex);
    const std::vector<Line> lines = std::exchange(fromThreads, {});
    // Other threads can go on writing while the listeners run; what they add now waits for the
    // next delivery.
    lock.unlock();
    for (const Line& line : lines) {
        Write(line.kind, line.message, line.trace);
    }
}

void Write(LogKind kind, const std::string& message, const std::string& trace) {
    if (std::this_thread::get_id() != mainThread) { // whoever listens lives on the main thread
        const std::lock_guard lock(fromThreadsMutex);
        fromThreads.push_back({kind, message, trace});
        return;
    }
    // Hides plain lines from the console only; the listeners still hear them.
    if (kind != LogKind::Log || plainLinesShown) {
        std::fprintf(stderr, "[%s] %s\n%s", Name(kind), message.c_str(), trace.c_str());
    }
    // Called through a copy, so a listener may replace itself while it runs.
    if (const auto witness = CurrentWitness()) {
        witness(message);
    }
    if (const Callback callback = CurrentCallback()) {
        callback(message, trace, kind);
    }
}

} // namespace engine::Log
