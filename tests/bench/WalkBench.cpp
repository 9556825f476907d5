/*
 * Measures navigation and physics on a stage built of boxes: a crowd that walks, the baking of the
 * navigation mesh, and a single ray. The walking benchmark needs its steps in order: the place is
 * made, then the mesh is baked, and only then are people made, because their positions and
 * destinations are taken from the mesh. In each frame the clock advances first, then physics and
 * components are updated, and last each person asks for a path and moves one step along it.
 */
#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/physics/PhysicsWork.hpp"
#include "engine/physics/RigidBody.hpp"
#include "engine/scene/SceneWork.hpp"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// Numbers of layers. Bake takes a mask instead, so it is given 1u << Ground.
constexpr int Ground = 10, People = 12, Walls = 15;

// Counts who is within the trigger at the moment, so that the callbacks have some work to do.
struct Noticer : Component {
    int inside = 0;
    void OnTriggerEnter(Collider&) override { ++inside; }
    void OnTriggerExit(Collider&) override { --inside; }
};

// As large as a stage: 24 by 92 metres with 86 walls.
Object& MakePlace() {
    // A fixed seed gives the same walls in each run, which keeps the results comparable.
    Random::Seed(1);
    Object& place = Object::Make("place");
    const auto add = [&](Vector3 at, Vector3 size, float turn, int layer) {
        Object& object = Object::Make("box", &place);
        object.SetLayer(layer);
        object.GetTransform().SetPosition(at);
        object.GetTransform().SetAngles({0, turn, 0});
        object.Add<BoxCollider>().SetSize(size);
    };
    // The centre lies 10 below zero and the box is 20 high, so the ground's surface is at height
    // 0.
    add({0, -10, 40}, {24, 20, 92}, 0, Ground);
    for (int i = 0; i < 60; ++i) { // along both sides
        // Even numbers go left and odd ones right. i / 2 is a division of integers, so each pair
        // shares its place: 0 and 1 stand at z -4, 2 and 3 at -1, and the last pair at 83. Walls
        // 2.5 deep at a distance of 3 leave gaps of half a metre.
        add({i % 2 == 0 ? -11 : 11, 1.5f, -4 + i / 2 * 3}, {1, 3, 2.5f}, 0, Walls);
    }
    for (int i = 0; i < 26; ++i) {
        add({Random::Between(-9.0f, 9.0f), 1.5f, Random::Between(-5.0f, 85.0f)},
            {Random::Between(0.5f, 3.0f), 3, Random::Between(0.5f, 1.5f)}, Random::Between(0.0f, 180.0f), Walls);
    }
    return place;
}

// In the arena, which is as deep as it is wide.
Vector3 Somewhere() {
    // value() relies on a point being found, so a mesh must have been baked before.
    return NavigationMesh::Nearest({Random::Between(-10.0f, 10.0f), 0, Random::Between(20.0f, 44.0f)}, 100).value();
}

Object& MakeBall(const char* name, Object& parent, float radius) {
    Object& object = Object::Make(name, &parent);
    SphereCollider& ball = object.Add<SphereCollider>();
    ball.SetTrigger(true);
    ball.SetRadius(radius);
    return object;
}

// With all that somebody in a battle has: he notices who comes near, and is noticed.
struct Person {
    CharacterController* body;
    NavigationAgent* agent;
    Vector3 destination;
};
Person MakePerson() {
    Object& object = Object::Make("person");
    object.SetLayer(People);
    object.GetTransform().SetPosition(Somewhere());
    CharacterController& body = object.Add<CharacterController>();
    body.SetRadius(0.4f);
    body.SetHeight(6);
    // Half of the height of 6 is 3, so a centre at 3.03 leaves the lower end 0.03 above the
    // object's own position.
    body.SetCentre({0, 3.03f, 0});
    // The wide ball notices and the tiny one is there to be noticed. Both are children of the
    // person and move along with the body.
    MakeBall("range", object, 12).Add<Noticer>();
    Object& sign = MakeBall("sign", object, 0.1f);
    sign.Add<RigidBody>().kinematic = true;
    return {&body, &Object::Make("guide", &object).Add<NavigationAgent>(), Somewhere()};
}

void SixtyPeopleWalkAFrame(benchmark::State& state) {
    Clock::Reset();
    // The place is made before the arguments are evaluated, so Roots() already contains it. It is
    // the front one because the scene is empty before.
    MakePlace().Add<NavigationMesh>().Bake({&SceneWork::Roots().front()->Root()}, 1u << Ground);
    std::vector<Person> people(60);
    std::ranges::generate(people, MakePerson);
    int arrivals = 0;
    for (auto _ : state) {
        Clock::Advance(1 / 30.0f);
        PhysicsWork::Update();
        SceneWork::Update();
        for (Person& person : people) {
            const Vector3 at = person.body->GetTransform().Position();
            // Whoever is within half a metre of the goal gets a new one, so that the crowd keeps
            // walking however many frames are measured.
            if (glm::distance(at, person.destination) < 0.5f) {
                person.destination = Somewhere();
                ++arrivals;
            }
            const NavigationPath path = person.agent->FindPath(person.destination);
            // corners[0] is the start, so the way leads to corners[1]. A path with fewer than two
            // corners gives no direction.
            const Vector3 way = path.corners.size() > 1 ? path.corners[1] - path.corners[0] : Vector3(0);
            // Five metres a second along the way, about 0.17 in a frame of 1/30 second. The pull
            // downwards is a full 5 in each frame, not scaled by time, to press the body onto the
            // ground.
            person.body->Move(Normalized(way) * (5 * Clock::Delta()) - Up * 5.0f);
        }
    }
    // A minute has 60 * 30 = 1,800 frames. 50 arrivals in 3,000 frames would be 30 a minute. The
    // number shows whether the crowd really gets anywhere.
    state.counters["arrivals a minute"] = arrivals * 1800.0 / static_cast<double>(state.iterations());
    SceneWork::Clear();
}
BENCHMARK(SixtyPeopleWalkAFrame)->Unit(benchmark::kMicrosecond);

void BakeAStage(benchmark::State& state) {
    Object& place = MakePlace();
    NavigationMesh& mesh = place.Add<NavigationMesh>();
    for (auto _ : state) {
        mesh.Bake({&place}, 1u << Ground);
    }
    SceneWork::Clear();
}
BENCHMARK(BakeAStage)->Unit(benchmark::kMillisecond);

void ARayThroughAStage(benchmark::State& state) {
    MakePlace();
    for (auto _ : state) {
        // The ray may cross the whole width of 24. At height 1 it is below the walls' tops at 3,
        // and z 40 lies within the side walls centred at 41, which reach from 39.75 to 42.25.
        benchmark::DoNotOptimize(Physics::Cast({{-12, 1, 40}, Right}, 24));
    }
    SceneWork::Clear();
}
BENCHMARK(ARayThroughAStage);

} // namespace
