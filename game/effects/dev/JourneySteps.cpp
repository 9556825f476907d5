// What journeys can do with effects, besides the steps in engine/app/Journey.hpp:
//
//   stage                          an empty place under the game's camera, over everything else; once more: empty again
//   model hero_warrior 1 0 2 30    somebody on it, so far to the right, up and ahead, turned by so many degrees …
//   hold weapon_sword              … with this in his right hand …
//   act attack1                    … who plays a clip; what he holds leaves its trail
//   cast 70000114                  an effect of the table (ParticleContent) on him; lines reach to who came before him
//   effect hit_spark 1 0 2         one of content/effects, likewise; in the middle without numbers
//   fly shot_arrow 0 1 0 8 1 3     the same, on its way from one place to another within half a second
//   effect ui/gem_burst 100 0      on a screen, in interface units from its middle
//   glow (Button)begin 10001201    an effect of the table (UIEffectContent) on a widget
#include "engine/animation/Animator.hpp"
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/Scene.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/particles/TrailManange.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"

#include <sstream>
#include <stdexcept>

namespace game {

namespace {

using engine::Journey;
using engine::Object;
using engine::Ref;
using engine::Vector3;

constexpr double FlightTime = 0.5; // seconds
constexpr float SwingBegins = 0.17f, SwingTime = 0.2f;
constexpr int32_t World = DEFINE::EFFECT_LAYER, Screen = DEFINE::WISK_LAYER_ONE;

struct Stage {
    Ref<Object> object;
    std::vector<std::unique_ptr<CObject>> shown;
};
Stage& GetStage() {
    static auto& stage = *new Stage;
    return stage;
}

engine::Camera& AddCamera(float depth, int32_t layer) {
    auto& camera = Object::Make("camera", GetStage().object.Get()).Add<engine::Camera>();
    camera.settings.depth = depth;
    camera.settings.layers = 1u << layer;
    return camera;
}

void AddGround() {
    Object& ground = Object::Make("ground", GetStage().object.Get());
    ground.SetLayer(World);
    ground.GetTransform().SetAngles({90, 0, 0});
    ground.GetTransform().SetLocalScale(Vector3(60));
    auto& surface = ground.Add<engine::MeshRenderer>();
    surface.SetMesh(engine::Mesh::Quad());
    surface.SetSharedMaterial(engine::MakeShared<engine::Material>(engine::Shader::Find("Unlit/Texture")));
    const engine::Image stone = engine::Image::Plain(1, 1, engine::Color::FromText("#5B6076"));
    surface.SharedMaterial()->SetTexture("_MainTex", engine::MakeShared<engine::Texture>(stone));
}

bool OpenStage(const std::string&) {
    Stage& stage = GetStage();
    for (const std::unique_ptr<CObject>& object : std::exchange(stage.shown, {})) {
        object->DestroyGameObject(eObjectDestroyType::Normal);
    }
    if (stage.object) {
        return true;
    }
    stage.object = &Object::Make("EffectStage");
    engine::Camera& eye = AddCamera(1000, World);
    eye.settings.background = engine::Color::FromText("#1D2742");
    eye.settings.fieldOfView = 40;
    eye.GetTransform().SetPosition({0, 10, -9});
    eye.GetTransform().LookAt(engine::Up);
    engine::Camera& screen = AddCamera(1001, Screen);
    screen.settings.clear = engine::Camera::Clear::DepthOnly;
    screen.settings.orthographic = true;
    screen.settings.size = DEFINE::STANDARD_HEIGHT / 2;
    screen.settings.nearest = -1000;
    AddGround();
    return true;
}

// Answers with nullptr until it is there.
Object* Load(const std::string& path, int32_t layer) {
    static std::unique_ptr<CObject> asked;
    static bool answered = false;
    if (!asked) {
        answered = false;
        asked = std::make_unique<CObject>(path);
        asked->Layer = layer;
        asked->CallBack = [](Object*) { answered = true; };
        asked->LoadObject();
    }
    if (!answered) {
        return nullptr;
    }
    std::vector<std::unique_ptr<CObject>>& shown = GetStage().shown;
    shown.push_back(std::exchange(asked, nullptr));
    return shown.back()->GetObj() ? shown.back()->GetObj() : throw std::runtime_error(engine::Concat("no file ", path));
}

// A name and numbers behind it; those that are missing are 0.
struct Words {
    std::string name;
    float numbers[6] = {};
    explicit Words(const std::string& text) {
        std::istringstream words(text);
        words >> name;
        for (float& number : numbers) {
            words >> number;
        }
    }
    Vector3 From() const { return {numbers[0], numbers[1], numbers[2]}; }
    Vector3 To() const { return {numbers[3], numbers[4], numbers[5]}; }
};

Ref<Object>& Actor(bool before = false) { // the last one, or who came before
    static auto& actors = *new std::array<Ref<Object>, 2>;
    return actors[before];
}

bool ShowModel(const std::string& text) {
    const Words words(text);
    Object* const model = Load(engine::Concat("resources/npc/", words.name, "_model.x"), World);
    if (model) {
        model->SetName(words.name);
        model->GetTransform().SetPosition(words.From());
        model->GetTransform().SetAngles({0, words.numbers[3], 0});
        Actor(true) = std::exchange(Actor(), model);
    }
    return model;
}

bool Hold(const std::string& name) {
    Object* const weapon = Load(engine::Concat("resources/npc/", name, "_model.x"), World);
    Object* const hand = Actor() ? Actor()->Descendant("Bip01 Prop1") : nullptr;
    if (weapon && hand) {
        weapon->SetParent(hand, Object::Keep::LocalPose);
    }
    return weapon;
}

bool Act(const std::string& clip) {
    if (!Actor()) {
        throw std::runtime_error("there is nobody");
    }
    const Object* const clips = Load(engine::Concat("resources/npc/", Actor()->Name(), "_ctrl.x"), World);
    auto* const animator = Actor()->Get<engine::Animator>();
    if (clips && animator) {
        animator->SetController(clips->Get<engine::Animator>()->GetController());
        animator->Play(clip);
        for (TrailManange* const trail : Actor()->GetAllBelow<TrailManange>()) {
            trail->Play(SwingBegins, SwingTime, nullptr);
        }
    }
    return clips;
}

bool Cast(const std::string& row) {
    const auto id = static_cast<uint32_t>(engine::ParseInt32(row).value_or(0));
    const ParticleContent* const effect = HolderManager::m_ParticleHolder.GetStaticInfo(engine::ToInt32(id));
    if (!effect || !Actor()) {
        throw std::runtime_error("there is no such effect, or nobody");
    }
    if (effect->Sort == eParticleType::LineParticle && Actor(true)) {
        CParticleManager::GetInst().CreateLineParticle(id, *Actor(), *Actor(true), {}, nullptr);
    } else {
        CParticleManager::GetInst().CreateBindEffect(id, *Actor());
    }
    return true;
}

Object* LoadEffect(const Words& words) {
    const bool onScreen = words.name.starts_with("ui/");
    Object* const effect = Load(engine::Concat("resources/effect/", words.name, ".x"), onScreen ? Screen : World);
    if (effect) {
        effect->GetTransform().SetPosition(words.From());
        effect->SetActive(false); // from its beginning, at its place
        effect->SetActive(true);
    }
    return effect;
}

bool ShowEffect(const std::string& text) {
    const Words words(text);
    Object* const effect = LoadEffect(words);
    if (effect) {
        effect->GetTransform().SetAngles({0, words.numbers[3], 0});
    }
    return effect;
}

void Hit(Object& shot) {
    for (engine::ParticleSystem* const layer : shot.GetAllBelow<engine::ParticleSystem>()) {
        layer->Stop();
        layer->GetObject().SetActive(layer->GetObject().Tag() != DEFINE::FLYPARTICLE_OBJECT_TAG);
    }
}

bool Fly(const std::string& text) {
    const Words words(text);
    Object* const shot = LoadEffect(words);
    if (!shot) {
        return false;
    }
    shot->GetTransform().SetForward(words.To() - words.From());
    const double start = engine::Clock::GameTime();
    shot->Add<engine::MeshRenderer>().Repeat([=]() -> std::optional<float> { // goes with the object
        const double part = (engine::Clock::GameTime() - start) / FlightTime;
        shot->GetTransform().SetPosition(engine::Lerp(words.From(), words.To(), static_cast<float>(part)));
        if (part >= 1) {
            Hit(*shot);
            return std::nullopt;
        }
        return 0;
    });
    return true;
}

bool Glow(const std::string& text) {
    const Words words(text);
    Object* const widget = engine::Scene::Find(words.name);
    if (!widget) {
        return false;
    }
    static std::vector<std::unique_ptr<CUIEffectLoading>> shown; // for the rest of the journey
    shown.push_back(std::make_unique<CUIEffectLoading>(static_cast<uint32_t>(words.numbers[0]), widget));
    shown.back()->LoadUIEffect();
    return true;
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("stage", OpenStage);
    Journey::AddStep("model", ShowModel);
    Journey::AddStep("hold", Hold);
    Journey::AddStep("act", Act);
    Journey::AddStep("cast", Cast);
    Journey::AddStep("effect", ShowEffect);
    Journey::AddStep("fly", Fly);
    Journey::AddStep("glow", Glow);
    return true;
}();

} // namespace

} // namespace game
