// Aims, in milliseconds a frame of the main thread and of all threads: the forest 1.1 and 22; a whole fight in it, with
// 65 bodies, their shadows, sparks and bars over 60 heads, 8.8 and 54.
#include "engine/animation/AnimationWork.hpp"
#include "engine/animation/Animator.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/ui/Label.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Sprite.hpp"
#include "engine/ui/UiRoot.hpp"
#include "engine/ui/WidgetWork.hpp"
#include "game/places/SceneRecords.hpp"
#include "tests/bench/Drawing.hpp"

using namespace engine;

namespace {

// Measures what frames of a forest cost, empty or with a whole fight in it. Each bench starts the
// drawing, puts its scene together from packaged files and hands Report a function that makes one
// frame; Report warms up, measures and takes everything down. The people, sparks and bars of the
// fight are made once. After that each frame moves the clock, the poses, the particles and the
// bars, in this order, before it draws; bar and body belong together by their index.
constexpr int Frames = 60;
// The camera, the people and the sparks are all placed from this point, so a change moves the
// whole fight within the forest.
constexpr Vector3 Middle{0, 0, 16};

// As the game puts it together: CBaseSceneLoading.
Camera* MakeForest() {
    static const Ref<Asset> looks[] = {LoadPackaged<Asset>("resources/scenes/shader/scenery.shader"),
                                       LoadPackaged<Asset>("resources/scenes/fbx/materials/scenery.mat"),
                                       LoadPackaged<Asset>("resources/scenes/fbx/materials/ground.mat")};
    const Ref<Template> place = LoadPackaged<Template>("resources/scenes/scene/stage_forest.scene");
    if (!place) {
        return nullptr;
    }
    Object& root = Copy(place->Root());
    const auto record = LoadPackaged<DataRecord>("resources/scenes/config/sceneconfig/stage_forest.config");
    for (const game::SceneConfigElement& piece : game::ReadRecord<game::SceneConfigHolder>(record).content) {
        const std::string path = Concat("resources/scenes/prefab/", piece.sParentName, "/", piece.sName, ".x");
        Object& object = Copy(LoadPackaged<Template>(path)->Root(), &root);
        // The record holds places relative to the parent, so the piece is hung below the root
        // first and then gets its local values.
        object.GetTransform().SetLocalPosition(piece.position);
        object.GetTransform().SetLocalAngles(piece.rotation);
        object.GetTransform().SetLocalScale(piece.scale);
        if (MeshRenderer* const renderer = object.Get<MeshRenderer>()) {
            // The light map's index and offset come from the placed piece and not from its prefab,
            // so two copies of one prefab can show different parts of it. Only the first entry of
            // each list is used.
            renderer->lightMap = {piece.lightmapIndex[0], piece.lightmapOffset[0]};
        }
    }
    Camera& camera = *root.Child("Main Camera")->Get<Camera>();
    camera.GetTransform().SetPosition(Middle + Vector3(0, 10, -9));
    camera.GetTransform().LookAt(Middle + Up);
    return &camera;
}

// Five with shadows of their own shape, and a crowd around them. Answers with the crowd.
std::vector<Object*> MakePeople() {
    static const Ref<Asset> shader = LoadPackaged<Asset>("resources/npc/shader/bf_spec_illumlight_bump.x");
    const char* const heroes[] = {"hero_warrior", "merc_1", "merc_3", "merc_5", "pet_fox"};
    const char* const monsters[] = {"monster_skeleton", "monster_bandit", "monster_wolf",  "monster_cultist",
                                    "monster_spider",   "monster_bat",    "monster_slime", "monster_skeleton"};
    std::vector<Object*> crowd;
    for (int i = 0; i < 65; ++i) {
        // The first five are the heroes' side, number 35 is the one golem, and the rest repeat the
        // eight kinds: number 12 gives 12 % 8 = 4, a spider.
        const std::string name = i < 5 ? heroes[i] : i == 35 ? "monster_golem" : monsters[i % 8];
        // Steps of the golden angle, about 137.5 degrees, with a distance that grows by the square
        // root, spread the crowd evenly without rows. Number 64 stands 1.1 * 8 = 8.8 from the
        // middle; the heroes stay within 2.
        const float angle = static_cast<float>(i) * 2.39996f;
        const float far = i < 5 ? 0.5f * static_cast<float>(i) : 1.1f * std::sqrt(static_cast<float>(i));
        Object& body = Copy(LoadPackaged<Template>(Concat("resources/npc/", name, "_model.x"))->Root());
        body.GetTransform().SetPosition(Middle + Vector3(std::sin(angle) * far, 0, std::cos(angle) * far * 0.9f));
        // Places take the sine for x and the cosine for z, so half a turn more than the angle
        // makes the crowd look inwards. The heroes all look the same way.
        body.GetTransform().SetAngles({0, i < 5 ? 20 : glm::degrees(angle) + 180, 0});
        Animator& animator = *body.Get<Animator>();
        const Ref<Template> clips = LoadPackaged<Template>(Concat("resources/npc/", name, "_ctrl.x"));
        animator.SetController(clips->Root().Get<Animator>()->GetController());
        animator.Play("run");
        animator.speed = 0.9f + 0.003f * static_cast<float>(i);
        if (i >= 5) {
            crowd.push_back(&body);
        }
    }
    // Speeds run from 0.9 to 1.092, so after these five seconds the clips are between 4.5 and 5.46
    // s in, and the runners are out of step.
    AnimationWork::Advance(5);
    return crowd;
}

std::vector<ParticleSystem*> MakeSparks() {
    std::vector<ParticleSystem*> sparks;
    for (int i = 0; i < 16; ++i) {
        Object& effect = Copy(LoadPackaged<Template>("resources/effect/hit_spark.x")->Root());
        // Four by four, two apart, from -3 to 3 both ways: number 6 lands at x = 1, z = -1 from
        // the middle.
        effect.GetTransform().SetPosition(Middle + Vector3(i % 4 * 2 - 3, 1, i / 4 * 2 - 3));
        // One effect can hold several particle systems. All are collected, so that the fight can
        // start every layer again.
        for (ParticleSystem* const layer : effect.GetAllBelow<ParticleSystem>()) {
            sparks.push_back(layer);
        }
    }
    return sparks;
}

// A bar over each head, a dozen pictures at the rim, ten names.
std::vector<Object*> MakeBars(size_t count) {
    Object& root = Object::Make("hud");
    root.SetLayer(5);
    // The layers are a bit mask: 32 is 1 << 5, the layer that everything below is put in, and what
    // is left in another one does not show. Clearing only the depth keeps the forest's picture
    // behind the bars.
    root.Add<Camera>().settings = {.depth = 5,
                                   .clear = Camera::Clear::DepthOnly,
                                   .layers = 32,
                                   .orthographic = true,
                                   .size = 1,
                                   .nearest = -10,
                                   .farthest = 10};
    root.Add<UiRoot>();
    Object& screen = Object::Make("screen", &root);
    screen.SetLayer(5);
    screen.Add<Panel>();
    Atlas::Content content;
    content.pictures = {{"frame", {0, 0, 64, 64}, {8, 8, 8, 8}, {}}};
    const Ref<Atlas> atlas = MakeShared<Atlas>(content, MakeShared<Texture>(Image::Plain(64, 64, {1, 0.4f, 0.2f, 1})));
    const Ref<Font> font = Font::Open("NotoSansCJK-Regular.ttc", 2);
    const auto addPicture = [&](Object& parent, Vector2 at, int width, int height, int depth) {
        Object& object = Object::Make("picture", &parent);
        object.SetLayer(5);
        object.GetTransform().SetLocalPosition({at, 0});
        Sprite& sprite = object.Add<Sprite>();
        sprite.SetAtlas(atlas);
        sprite.SetPictureName("frame");
        sprite.SetDepth(depth);
        sprite.SetSize(width, height);
    };
    for (int i = 0; i < 12; ++i) {
        // Places count from the middle of the screen. Four columns go inwards from x = 550 and
        // three rows start at y = -320; picture 6 is at 330, -210.
        addPicture(screen, {550 - 110 * (i % 4), -320 + 110 * (i / 4)}, 100, 100, 0);
    }
    std::vector<Object*> bars;
    for (size_t i = 0; i < count; ++i) {
        bars.push_back(&Object::Make("bar", &screen));
        for (int part = 0; part < 3; ++part) {
            // The three pictures of a bar lie on one spot, so their depths 0 to 2 decide which
            // covers which. The name gets 4 to stay above them.
            addPicture(*bars.back(), {0, 0}, 60, 8, part);
        }
        if (i < 10) {
            Label& label = Object::Make("name", bars.back()).Add<Label>();
            label.SetDepth(4);
            label.SetFont(font);
            label.SetText("Lv. 32");
        }
    }
    return bars;
}

// Runs ten frames that do not count, then measures Frames of them per iteration. The counters are
// set anew each time, so they show the last iteration and no average. A bench calls this last,
// since it clears the scene and stops the painter, after the draw calls have been read.
template <class Frame>
void Report(benchmark::State& state, const Frame& frame) {
    for (int i = 0; i < 10; ++i) {
        frame(); // shaders compile
    }
    for (auto _ : state) {
        const FrameCost cost = FrameCost::Of(Frames, frame);
        state.counters["main_ms"] = cost.main;
        state.counters["all_ms"] = cost.all;
    }
    state.counters["draw_calls"] = Painter::DrawCalls();
    SceneWork::Clear();
    Painter::Stop();
}

void Forest(benchmark::State& state) {
    if (!StartDrawing(state)) {
        return;
    }
    if (!MakeForest()) {
        return state.SkipWithError("the content has not been built");
    }
    // Neither clock nor poses move here, so this is the cost of drawing the place alone.
    Report(state, [] { Painter::DrawFrame(); });
}
BENCHMARK(Forest)->Unit(benchmark::kMillisecond)->Iterations(5);

void WholeFight(benchmark::State& state) {
    if (!StartDrawing(state)) {
        return;
    }
    const Camera* const camera = MakeForest();
    if (!camera) {
        return state.SkipWithError("the content has not been built");
    }
    const std::vector<Object*> crowd = MakePeople();
    const std::vector<ParticleSystem*> sparks = MakeSparks();
    const std::vector<Object*> bars = MakeBars(crowd.size());
    int number = 0;
    Report(state, [&] {
        Clock::Advance(1.0f / 30);
        // At 30 frames a second this starts the sparks again every 0.4 s, so that they do not die
        // out during the measurement. The warm-up frames count too.
        if (++number % 12 == 0) {
            for (ParticleSystem* const layer : sparks) {
                layer->Stop();
                layer->Play();
            }
        }
        AnimationWork::Advance(Clock::Delta());
        ParticleSystem::AdvanceAll();
        for (size_t i = 0; i < bars.size(); ++i) {
            // The bodies are not moved from their places here. The sway shifts the bars a little
            // in each frame, so that they do not stand still; it repeats after about 63 frames.
            const float sway = 0.1f * std::sin(static_cast<float>(number) * 0.1f);
            const Vector3 head = crowd[i]->GetTransform().Position() + Up * (2 + sway);
            // The viewport runs from 0 to 1, the bars' places from the middle: on a screen 1280
            // wide, 0.75 becomes 0.25 * 1280 = 320.
            const Vector2 at = (Vector2(camera->WorldToViewport(head)) - 0.5f) * UiRoot::ScreenSize();
            bars[i]->GetTransform().SetLocalPosition({at, 0});
        }
        // Comes after the bars have their new places and before the frame is drawn, so that the
        // picture shows them where the heads are now.
        WidgetWork::Draw();
        Painter::DrawFrame();
    });
}
BENCHMARK(WholeFight)->Unit(benchmark::kMillisecond)->Iterations(5);

} // namespace
