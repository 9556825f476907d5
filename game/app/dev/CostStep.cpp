// "cost 5" in a journey: draws every frame for so many seconds, and tells what one takes of the processor: of the main
// thread, of all, and how long that is with eight cores. Also the worst frame's.
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"

#include <algorithm>
#include <ctime>
#include <optional>
#include <utility>

namespace {

using namespace engine;

double Worked(clockid_t clock) { // milliseconds
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

bool MeasureCost(const std::string& seconds) {
    struct Start {
        double main = Worked(CLOCK_THREAD_CPUTIME_ID);
        double all = Worked(CLOCK_PROCESS_CPUTIME_ID);
        double last = main; // when the last frame was done
        double worst = 0;
        int frames = 0;
    };
    static std::optional<Start> start;
    Camera* const camera = Camera::Main();
    if (!camera) {
        return false;
    }
    if (!start) {
        // So it is drawn, though nobody looks.
        camera->AddHook(Camera::Moment::AfterDraw, *camera, "cost", [](Camera&) {});
        start.emplace();
    }
    const Ref<RenderTexture> small = RenderTexture::Borrow(16, 16);
    CopyTexture(*Painter::Picture(), *small); // or the driver would leave out what nobody looks at
    RenderTexture::GiveBack(small);
    const double now = Worked(CLOCK_THREAD_CPUTIME_ID);
    start->worst = std::max(start->worst, now - std::exchange(start->last, now));
    if (start->frames++ < ParseFloat(seconds).value_or(1) * 30) {
        return false;
    }
    const double frames = start->frames;
    const double main = (Worked(CLOCK_THREAD_CPUTIME_ID) - start->main) / frames;
    const double all = (Worked(CLOCK_PROCESS_CPUTIME_ID) - start->all) / frames;
    Log::Info("Cost: ", main, " ms of the main thread, ", all, " of all: ", main + (all - main) / 8,
              " ms a frame; the worst one ", start->worst, " of the main thread");
    camera->RemoveHook(*camera, "cost");
    start.reset();
    return true;
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("cost", MeasureCost);
    return true;
}();

} // namespace
