// What the load queue itself costs when a scene asks for 1,000 icons at once, 50 at a time. Aim: less than 5 % of
// all the work that they make; the rest is reading the files and making their assets. Waiting does not count.
#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/host/Host.hpp"
#include "engine/render/Texture.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "tests/engine/base/TestFolder.hpp"

#include <benchmark/benchmark.h>

#include <chrono>
#include <ctime>
#include <thread>

using namespace engine;
using game::LoadHelp;

namespace {

constexpr int Files = 1'000;
constexpr int AtATime = 50;

std::string Path(int number) {
    return Concat("resources/uiresources/texture/itemicon/icon_", number, ".tex");
}

struct PackagedIcons {
    const TestFolder folder;

    PackagedIcons() {
        Folders::Set(folder.path, folder.path);
        const Bytes icon = Texture::Write(Image::Plain(64, 64, {}), Filter::Smooth, Wrap::Clamp);
        for (int i = 0; i < Files; ++i) {
            folder.Write(Path(i) + ".android", PackBundle({{Concat("icon_", i), "texture", icon}}));
        }
    }
};

// Seconds that threads worked.
double Worked(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// Loads everything, one step after the other, and adds up what the main thread works.
template <class Step>
double Load(const Step& step) {
    double seconds = 0;
    for (bool more = true; more;) {
        const double start = Worked(CLOCK_THREAD_CPUTIME_ID);
        Host::DeliverMessages();
        more = step();
        seconds += Worked(CLOCK_THREAD_CPUTIME_ID) - start;
        Clock::Advance(0.02f);
        while (FileRequest::Outstanding() > 0) {
            std::this_thread::sleep_for(std::chrono::microseconds(100));
        }
    }
    return seconds;
}

// What has to be done in any case.
double LoadByHand() {
    std::vector<Ref<Asset>> icons;
    std::vector<FileRequest> files;
    int next = 0;
    return Load([&] {
        for (FileRequest& file : files) {
            Bundle::FromBytesLater(file.TakeBytes(), {}, [&](const Ref<Bundle>& bundle) {
                icons.push_back(bundle->Load(bundle->Names()[0]));
            });
        }
        const bool more = !files.empty() || next < Files;
        files.clear();
        for (int i = 0; i < AtATime && next < Files; ++i) {
            files.emplace_back(Concat(Folders::Packaged(), "/", Path(next++), ".android"));
        }
        return more;
    });
}

double LoadThroughTheQueue() {
    std::vector<Ref<Asset>> icons;
    LoadHelp::ConnectNum = AtATime;
    bool asked = false;
    return Load([&] {
        for (int i = 0; i < Files && !asked; ++i) {
            LoadHelp::LoadObject(
                "", Path(i), game::LoadPriority::Normal,
                [&](const std::string&, const Ref<Referable>& icon) { icons.push_back(icon.As<Asset>()); });
        }
        asked = true;
        LoadHelp::Update();
        return LoadHelp::IsSomethingInLoading();
    });
}

void LoadQueueOf1000Icons(benchmark::State& state) {
    const PackagedIcons icons;
    double own = 0;
    double all = 0;
    for (auto _ : state) {
        const double byHand = LoadByHand();
        const double start = Worked(CLOCK_PROCESS_CPUTIME_ID);
        const double queue = LoadThroughTheQueue();
        all += Worked(CLOCK_PROCESS_CPUTIME_ID) - start;
        own += queue - byHand;
        state.SetIterationTime(queue);
    }
    state.counters["own %"] = 100 * own / all;
}
BENCHMARK(LoadQueueOf1000Icons)->UseManualTime()->Unit(benchmark::kMillisecond);

} // namespace
