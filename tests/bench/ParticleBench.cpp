// What a second of a fight's effects costs: 30 usual and 5 big ones at once at 1280 × 720, drawn in software. Aim: at
// most 1 ms a frame of the main thread and 10 ms of all threads.
#include "engine/app/Window.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/scene/Template.hpp"

#include <benchmark/benchmark.h>

#include <ctime>

using namespace engine;

namespace {

constexpr const char* Usual[] = {"slash_arc",  "hit_spark",  "hit_spark",   "death_smoke", "burst_fire",
                                 "buff_burn",  "buff_ice",   "buff_poison", "buff_elite",  "buff_leader",
                                 "burst_dark", "heal_light", "buff_shield", "shout_ring",  "monster_birth"};
constexpr const char* Big[] = {"frost_ring", "lightning_fall", "ground_crack", "roar_wave", "arrow_rain"};
constexpr int Frames = 30;

// Seconds that threads worked.
double Worked(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

void Show(const char* name, int number) {
    static std::map<std::string, Ref<Template>> templates;
    Ref<Template>& effect = templates[name];
    if (!effect) {
        const std::string path = Concat("build/play/packaged/resources/effect/", name, ".x.android");
        const Ref<Bundle> bundle = Bundle::FromBytes(FileRequest::ReadNow(path));
        effect = bundle ? bundle->Load<Template>(name) : nullptr;
    }
    if (effect) {
        Copy(effect->Root()).GetTransform().SetPosition({number % 7 * 1.8f - 5.4f, 0, number / 7 * 1.6f - 3});
    }
}

struct Cost {
    double main = 0, all = 0;
};
Cost PlayASecond() {
    Cost cost;
    for (int i = 0; i < Frames; ++i) {
        Clock::Advance(1.0f / Frames);
        const double main = Worked(CLOCK_THREAD_CPUTIME_ID), all = Worked(CLOCK_PROCESS_CPUTIME_ID);
        ParticleSystem::AdvanceAll();
        Painter::DrawFrame();
        cost.main += Worked(CLOCK_THREAD_CPUTIME_ID) - main;
        Painter::Picture()->ReadBack(); // waits until it is drawn
        cost.all += Worked(CLOCK_PROCESS_CPUTIME_ID) - all;
    }
    return cost;
}

void Effects(benchmark::State& state) {
    std::string problem;
    Folders::Set("build/play/packaged", "build");
    if (!Window::Open("bench", 1280, 720, true, problem) ||
        !Painter::Start(Painter::Mode::Window, 1280, 720, problem)) {
        state.SkipWithError(problem.c_str());
        return;
    }
    Camera& camera = Object::Make("camera").Add<Camera>();
    camera.settings.fieldOfView = 40;
    camera.GetTransform().SetPosition({0, 10, -9});
    camera.GetTransform().LookAt(Up);
    PlayASecond();
    Cost with, without;
    int calls = 0;
    for (auto _ : state) {
        const Cost nothing = PlayASecond();
        without.main += nothing.main;
        without.all += nothing.all;
        int number = 0;
        for (int i = 0; i < 2; ++i) {
            for (const char* const name : Usual) {
                Show(name, number++);
            }
        }
        for (const char* const name : Big) {
            Show(name, number++);
        }
        const Cost effects = PlayASecond();
        calls = Painter::DrawCalls();
        with.main += effects.main;
        with.all += effects.all;
        for (const auto& root : SceneWork::Roots()) {
            if (root.get() != &camera.GetObject()) {
                root->Destroy();
            }
        }
        SceneWork::Sweep();
    }
    const double frames = static_cast<double>(state.iterations()) * Frames / 1000;
    state.counters["main_ms"] = (with.main - without.main) / frames;
    state.counters["all_ms"] = (with.all - without.all) / frames;
    state.counters["draw_calls"] = calls;
    SceneWork::Clear();
    Painter::Stop();
}
BENCHMARK(Effects)->Unit(benchmark::kMillisecond)->Iterations(5);

} // namespace
