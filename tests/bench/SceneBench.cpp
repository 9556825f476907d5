/*
 * Measures copying, updating and searching trees of scene objects. A template tree is built once
 * for each benchmark and owned by it, and the scene is filled with copies of it, either one a turn
 * or 100 before the loop. Copies destroyed in a turn are swept in the same turn so that they do
 * not pile up. Each benchmark ends by clearing the scene, because the next one starts from what is
 * left there.
 */
#include "engine/base/Clock.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/scene/Template.hpp"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// The fields are of different kinds, among them a string, a shared asset and a reference to an
// object, so that copying has more to do than to move plain numbers.
struct BenchPicture : Component {
    std::string sprite = "a name that needs memory of its own";
    Color color;
    Vector2 size{1};
    int depth = 0;
    Ref<TextAsset> atlas;
    Ref<Object> target;
    static void Describe(Fields& fields) {
        fields.Add("sprite", &BenchPicture::sprite);
        fields.Add("color", &BenchPicture::color);
        fields.Add("size", &BenchPicture::size);
        fields.Add("depth", &BenchPicture::depth);
        fields.Add("atlas", &BenchPicture::atlas);
        fields.Add("target", &BenchPicture::target);
    }
};

struct BenchMover : Component {
    Ref<BenchPicture> picture;
    float speed = 1;
    // The position is computed from the game time, so it changes from frame to frame only if the
    // clock is advanced.
    void OnUpdate() override { GetTransform().SetLocalPosition({speed * static_cast<float>(Clock::GameTime()), 0, 0}); }
    static void Describe(Fields& fields) {
        fields.Add("picture", &BenchMover::picture);
        fields.Add("speed", &BenchMover::speed);
    }
};

// 30 objects and 60 components.
std::unique_ptr<Object> MakeMonster() {
    const Ref<TextAsset> atlas = MakeShared<TextAsset>("atlas");
    std::unique_ptr<Object> monster = Object::MakeOutside("monster");
    Object* parent = monster.get();
    for (int i = 0; i < 30; ++i) {
        Object& part = i == 0 ? *monster : Object::Make("part", parent);
        // Every fifth part becomes the parent of those made after it: parts 1 to 5 hang on the
        // root, 6 to 10 on part 5, and so on, which makes the tree both wide and deep.
        parent = i % 5 == 0 ? &part : parent;
        BenchPicture& picture = part.Add<BenchPicture>();
        picture.atlas = atlas;
        picture.target = monster.get();
        // Parts 0, 10 and 20 get a mover and the other 27 a second picture, so 30 + 3 + 27 = 60
        // components.
        if (i % 10 == 0) {
            part.Add<BenchMover>().picture = &picture;
        } else {
            part.Add<BenchPicture>();
        }
    }
    return monster;
}

void CopyATree(benchmark::State& state) {
    const std::unique_ptr<Object> monster = MakeMonster();
    for (auto _ : state) {
        Object& copy = Copy(*monster);
        // Destroying and sweeping must happen in each turn but is not what is measured here, so
        // the timer rests meanwhile.
        state.PauseTiming();
        copy.DestroyNow();
        SceneWork::Sweep();
        state.ResumeTiming();
    }
    SceneWork::Clear();
}
BENCHMARK(CopyATree)->Unit(benchmark::kMicrosecond);

void CopyAndDestroyATree(benchmark::State& state) {
    const std::unique_ptr<Object> monster = MakeMonster();
    for (auto _ : state) {
        Copy(*monster).DestroyNow();
        SceneWork::Sweep();
    }
    SceneWork::Clear();
}
BENCHMARK(CopyAndDestroyATree)->Unit(benchmark::kMicrosecond);

void FrameWith3000Objects(benchmark::State& state) {
    const std::unique_ptr<Object> monster = MakeMonster();
    // 100 copies of 30 objects make the 3,000.
    for (int i = 0; i < 100; ++i) {
        Copy(*monster);
    }
    for (auto _ : state) {
        Clock::Advance(0.033f);
        SceneWork::Update();
        SceneWork::RunRepeats();
        SceneWork::LateUpdate();
        SceneWork::Sweep();
    }
    SceneWork::Clear();
}
BENCHMARK(FrameWith3000Objects)->Unit(benchmark::kMicrosecond);

void FindAmong3000Objects(benchmark::State& state) {
    const std::unique_ptr<Object> monster = MakeMonster();
    for (int i = 0; i < 100; ++i) {
        Copy(*monster);
    }
    Object::Make("last");
    for (auto _ : state) {
        benchmark::DoNotOptimize(Scene::Find("last"));
    }
    SceneWork::Clear();
}
BENCHMARK(FindAmong3000Objects)->Unit(benchmark::kMicrosecond);

} // namespace
