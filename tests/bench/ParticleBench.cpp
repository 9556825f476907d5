// What a second of a fight's effects costs: 30 usual and 5 big ones at once at 1280 × 720, drawn in software. Aim: at
// most 1 ms a frame of the main thread and 10 ms of all threads.
#include "engine/render/Camera.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/SceneWork.hpp"
#include "tests/bench/Drawing.hpp"

using namespace engine;

namespace {

// Finds the cost of a fight's effects as a difference: each iteration plays a second of the scene
// without them, shows 35 at once, plays another second and takes the first cost from the second.
// The effects are destroyed afterwards, so that the next iteration begins without them again.
constexpr const char* Usual[] = {"slash_arc",  "hit_spark",  "hit_spark",   "death_smoke", "burst_fire",
                                 "buff_burn",  "buff_ice",   "buff_poison", "buff_elite",  "buff_leader",
                                 "burst_dark", "heal_light", "buff_shield", "shout_ring",  "monster_birth"};
constexpr const char* Big[] = {"frost_ring", "lightning_fall", "ground_crack", "roar_wave", "arrow_rain"};
constexpr int Frames = 30;

void Show(const char* name, int number) {
    const Ref<Template> effect = LoadPackaged<Template>(Concat("resources/effect/", name, ".x"));
    if (effect) {
        // Seven to a row, by whole-number division: number 16 is in column 2 of row 2, at x =
        // -1.8, z = 0.2. The 35 effects fill five rows.
        Copy(effect->Root()).GetTransform().SetPosition({number % 7 * 1.8f - 5.4f, 0, number / 7 * 1.6f - 3});
    }
}

FrameCost PlayASecond() {
    return FrameCost::Of(Frames, [] {
        Clock::Advance(1.0f / Frames);
        ParticleSystem::AdvanceAll();
        Painter::DrawFrame();
    });
}

void Effects(benchmark::State& state) {
    if (!StartDrawing(state)) {
        return;
    }
    Camera& camera = Object::Make("camera").Add<Camera>();
    camera.settings.fieldOfView = 40;
    camera.GetTransform().SetPosition({0, 10, -9});
    camera.GetTransform().LookAt(Up);
    // Its result is dropped: what only the first frames cost stays out of the comparison.
    PlayASecond();
    FrameCost with, without;
    int calls = 0;
    for (auto _ : state) {
        const FrameCost nothing = PlayASecond();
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
        const FrameCost effects = PlayASecond();
        // Read before the next second without effects is drawn.
        calls = Painter::DrawCalls();
        with.main += effects.main;
        with.all += effects.all;
        for (const auto& root : SceneWork::Roots()) {
            // The camera is made once for all iterations, so it has to outlive the clearing.
            if (root.get() != &camera.GetObject()) {
                root->Destroy();
            }
        }
        SceneWork::Sweep();
    }
    // Each iteration plays one second with effects. The costs are already per frame, so dividing
    // their sums by the iterations gives an average: 40 ms with and 10 ms without, over five, make
    // 6.
    const double seconds = static_cast<double>(state.iterations());
    state.counters["main_ms"] = (with.main - without.main) / seconds;
    state.counters["all_ms"] = (with.all - without.all) / seconds;
    state.counters["draw_calls"] = calls;
    SceneWork::Clear();
    Painter::Stop();
}
BENCHMARK(Effects)->Unit(benchmark::kMillisecond)->Iterations(5);

} // namespace
