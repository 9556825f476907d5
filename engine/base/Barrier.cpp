/*
 * Records the call stack when an exception is thrown and later turns a caught one into a log line
 * with that stack. The replaced __cxa_throw fills a buffer that each thread has for itself;
 * ReportEscaped, called while the exception is still being handled, rethrows it to learn its type
 * and reads the buffer through Trace. The trace therefore belongs to the newest throw on the
 * thread.
 */
#include "engine/base/Barrier.hpp"

#include "engine/base/Log.hpp"

#include <cstdlib>
#include <cxxabi.h>
#include <dlfcn.h>
#include <exception>
#include <execinfo.h>
#include <typeinfo>

namespace engine::Barrier {

namespace {

constexpr int MostFrames = 32;

// Where the last exception of this thread was thrown.
thread_local void* thrownAt[MostFrames];
thread_local int thrownDepth = 0;

// Empty when no symbol covers the address. C names cannot be demangled and stay as they are.
std::string FunctionName(void* address) {
    Dl_info info{};
    if (!dladdr(address, &info) || !info.dli_sname) {
        return {};
    }
    int status = 0;
    char* const readable = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status);
    const std::string name = status == 0 ? readable : info.dli_sname;
    std::free(readable);
    return name;
}

std::string Trace() {
    std::string trace;
    for (int i = 0; i < thrownDepth; ++i) {
        // The stack is taken inside the replaced __cxa_throw, so its own frame is skipped here.
        if (const std::string name = FunctionName(thrownAt[i]); !name.empty() && name != "__cxa_throw") {
            trace += "  at " + name + "\n";
        }
    }
    return trace;
}

} // namespace

void ReportEscaped() noexcept {
    try {
        std::string message = "unknown exception";
        try {
            // A bare rethrow goes through __cxa_rethrow, not __cxa_throw, so the recorded stack
            // survives it.
            throw;
        } catch (const std::exception& escaped) {
            message = Concat(typeid(escaped).name(), ": ", escaped.what());
            int status = 0;
            if (char* const readable = abi::__cxa_demangle(typeid(escaped).name(), nullptr, nullptr, &status)) {
                message = Concat(readable, ": ", escaped.what());
                std::free(readable);
            }
        } catch (...) {
        }
        Log::Write(LogKind::Exception, message, Trace());
    } catch (...) {
        // Reporting failed as well: there is nobody left to tell.
    }
}

} // namespace engine::Barrier

// Takes the place of the runtime's own function to note the stack before it unwinds.
extern "C" [[noreturn]] void __cxa_throw(void* thrown, void* type, void (*destroy)(void*)) {
    using Throw = void (*)(void*, void*, void (*)(void*));
    // RTLD_NEXT finds the definition after this one in the search order; a plain lookup could find
    // this function again.
    static const auto next = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
    // This has to come first, because the next call unwinds the stack and does not return.
    engine::Barrier::thrownDepth = backtrace(engine::Barrier::thrownAt, engine::Barrier::MostFrames);
    next(thrown, type, destroy);
    __builtin_unreachable();
}
