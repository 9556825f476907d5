// What benches share that draw the game's own things: at 1280 × 720, off screen, in software.
#pragma once

#include "engine/app/Window.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Template.hpp"

#include <benchmark/benchmark.h>

#include <ctime>
#include <filesystem>

namespace engine {

// False, and the bench is skipped, where nothing can be drawn.
inline bool StartDrawing(benchmark::State& state) {
    static std::string problem;
    static const bool open = Window::Open("benches", 1280, 720, true, problem);
    if (!open || !Painter::Start(Painter::Mode::Picture, 1280, 720, problem)) {
        state.SkipWithError(problem.c_str());
        return false;
    }
    return true;
}

// From the packaged files of the fast build. Absent when they have not been built.
template <class T>
Ref<T> LoadPackaged(const std::string& path) {
    static const std::string packaged = std::filesystem::absolute("build/play/packaged");
    static std::map<std::string, Ref<Asset>> loaded;
    Ref<Asset>& asset = loaded[path];
    if (!asset) {
        Folders::Set(packaged, {});
        const std::string file = path.substr(path.rfind('/') + 1);
        const Ref<Bundle> bundle =
            Bundle::FromBytes(FileRequest::ReadNow(Concat(packaged, "/", path, ".android")), path);
        asset = bundle ? bundle->Load(file.substr(0, file.find('.'))) : nullptr;
    }
    return asset.As<T>();
}

// What frames cost the processor, in milliseconds each.
struct FrameCost {
    double main = 0; // this thread
    double all = 0;  // and all others

    template <class Frame>
    static FrameCost Of(int frames, const Frame& frame) {
        const double mainBefore = Worked(CLOCK_THREAD_CPUTIME_ID), allBefore = Worked(CLOCK_PROCESS_CPUTIME_ID);
        for (int i = 0; i < frames; ++i) {
            frame();
        }
        const double mainWorked = Worked(CLOCK_THREAD_CPUTIME_ID) - mainBefore;
        Painter::Picture()->ReadBack(); // waits until all is drawn
        return {mainWorked / frames, (Worked(CLOCK_PROCESS_CPUTIME_ID) - allBefore) / frames};
    }

private:
    static double Worked(clockid_t clock) {
        timespec time{};
        clock_gettime(clock, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
    }
};

} // namespace engine
