// Aim: 60 bodies cost some 4 ms of the main thread: their poses, their vertices and drawing them in software.
#include "engine/animation/AnimationWork.hpp"
#include "engine/animation/Animator.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/SceneWork.hpp"
#include "tests/bench/Drawing.hpp"

using namespace engine;

namespace {

// Times a crowd of animated bodies in two ways: the poses alone, and whole frames that are also
// drawn in software. Both benches build the same crowd, move it on by 0.033 s per iteration and
// clear the scene at the end, so that the next one starts without these bodies. The second has to
// start the drawing before it makes anything.
constexpr int Count = 60;

// A crowd before the game's camera, everybody in another moment of a run.
void MakeCrowd() {
    static const Ref<Asset> shader = LoadPackaged<Asset>("resources/npc/shader/bf_spec_illumlight_bump.x");
    const char* const kinds[] = {"skeleton", "bandit", "wolf", "cultist", "spider", "bat", "slime", "skeleton"};
    for (int i = 0; i < Count; ++i) {
        const std::string name = Concat("monster_", kinds[i % 8]);
        const auto load = [&](const char* part) {
            return LoadPackaged<Template>(Concat("resources/npc/", name, part, ".x"));
        };
        const Ref<Template> model = load("_model"), clips = load("_ctrl");
        if (!model || !clips) {
            return; // the content has not been built
        }
        Object& body = Copy(model->Root());
        // Ten to a row, by whole-number division: body 37 is in column 7 of row 3 and stands at x
        // = 2.7, z = 3.9.
        body.GetTransform().SetPosition({static_cast<float>(i % 10) * 1.1f - 5, 0, static_cast<float>(i / 10) * 1.3f});
        Animator& animator = *body.Get<Animator>();
        animator.SetController(clips->Root().Get<Animator>()->GetController());
        animator.Play("run");
        animator.speed = 0.9f + 0.003f * static_cast<float>(i);
    }
    // All clips start together; only the speeds, from 0.9 to 1.077, tell them apart. Five seconds
    // on, they have played between 4.5 and 5.385 s, so the poses differ from the first measured
    // frame.
    AnimationWork::Advance(5);
}

void PosesOf60Bodies(benchmark::State& state) {
    MakeCrowd();
    for (auto _ : state) {
        AnimationWork::Advance(0.033f);
    }
    SceneWork::Clear();
}
BENCHMARK(PosesOf60Bodies)->Unit(benchmark::kMillisecond);

void FrameWith60Bodies(benchmark::State& state) {
    if (!StartDrawing(state)) {
        return;
    }
    MakeCrowd();
    Camera& camera = Object::Make("camera").Add<Camera>();
    camera.settings.fieldOfView = 40;
    camera.GetTransform().SetPosition({0, 10, -6});
    camera.GetTransform().LookAt({0, 0, 3});
    const auto frame = [] {
        Clock::Advance(0.033f);
        AnimationWork::Advance(0.033f);
        Painter::DrawFrame();
    };
    frame(); // compiles the shaders
    for (auto _ : state) {
        frame();
    }
    // Three entries of a part make one triangle, and only the first part of a mesh is added. This
    // has to come before the scene is cleared, while the renderers still run.
    double triangles = 0;
    for (const Renderer* const renderer : Renderer::AllRunning()) {
        triangles += static_cast<double>(renderer->GetMesh()->GetContent().parts[0].size()) / 3;
    }
    state.counters["triangles"] = triangles;
    SceneWork::Clear();
    Painter::Stop();
}
BENCHMARK(FrameWith60Bodies)->Unit(benchmark::kMillisecond);

} // namespace
