/*
 * Builds the stage in a UI scene of the town, then runs the box opening and shows the chosen hero
 * on it. Load comes first, as SetUp finds the box that OpenBox needs; CreateAvatar loads a model,
 * and AvatarLoadComplete puts it in place. Scene and camera belong to HomeScene, while box,
 * effects and avatar are held here until Release takes them down.
 */
#include "game/screens/title/HeroStage.hpp"

#include "engine/animation/ClipPlayer.hpp"
#include "engine/base/Text.hpp"
#include "engine/render/Camera.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/world/previews/MuoseSpin.hpp"
#include "game/world/town/HomeScene.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

namespace {

// HeroPlace is a world position near this one, so moving the stage means moving both by the same
// amount.
constexpr Vector3 FarFromTheTown{1000, 3000, 0};
constexpr Vector3 HeroPlace{1000.1f, 3001.82f, 22.4f};
constexpr float HeroSize = 0.8f;

constexpr uint32_t StageLight = 70000104; // ParticleContent
constexpr uint32_t BoxSmoke = 70000107;

// The lights in the box, of which the third stays.
void ShowLight(const Object& box, int shown) {
    for (int i = 1; i <= 4; ++i) {
        if (Object* const light = box.Descendant(engine::Concat("hezitexiao", i))) {
            light->SetActive(i == shown);
        }
    }
}

} // namespace

HeroStage::HeroStage() {
    avatarLoad.loadComplete = [this] { AvatarLoadComplete(); };
}

void HeroStage::Load(std::function<void()> ready) {
    HomeScene& town = HomeScene::GetInst();
    // A call during loading neither keeps nor calls its callback. The load below captures a bare
    // this, so the HeroStage must still exist when the scene arrives.
    if (town.UISceneState() != eUISceneState::Loading) {
        town.LoadUIScene(
            DEFINE::UI_SCENE_CREATE_ROLE, FarFromTheTown,
            [this, ready = std::move(ready)](Object* stage) {
                if (stage) {
                    SetUp(*stage);
                }
                // Called without a stage too, so the caller goes on even if the scene could not be
                // had.
                ready();
            },
            true);
    }
}

bool HeroStage::IsThere() const {
    return HomeScene::GetInst().UISceneState() == eUISceneState::Completed;
}

// Others of its children are as they should be.
void HeroStage::SetUp(Object& stage) {
    stage.GetTransform().SetLocalScale(Vector3(1.6f));
    if (Object* const second = stage.Child("shipan02")) {
        second->SetActive(false);
    }
    if (engine::Camera* const camera = HomeScene::GetInst().UISceneCamera()) {
        camera->settings.depth = 0;
    }
    cubeObject = stage.Child("3dsui_open");
    if (Object* const platform = stage.Child("shipan")) {
        platform->GetTransform().SetLocalPosition({0.05f, 1.056152f, 13.96311f});
        platform->GetTransform().SetLocalScale({0.5639597f, -0.44275f, 1.049745f});
        ShowEffect(StageLight, platform, {0, 0, 0.065f}, {90, 0, 0}, {1, 0.45f, 1});
    }
    if (cubeObject) {
        // The box stays hidden, its clip stopped and its lights off, until OpenBox. No light has
        // the number 0, so that turns off all four.
        cubeObject->SetActive(false);
        if (auto* const player = cubeObject->Get<engine::ClipPlayer>()) {
            player->playsByItself = false;
        }
        ShowLight(*cubeObject, 0);
        // The smoke hangs on the stage and not on the box, so it does not travel with the box's
        // tweens.
        ShowEffect(BoxSmoke, &stage, {-0.82f, 1.058594f, 14.08799f}, {0, 0, 0}, {0.5f, 0.5f, 0.3f});
    }
}

void HeroStage::ShowEffect(uint32_t particleID, Object* parent, Vector3 position, Vector3 degrees, Vector3 scale) {
    const ParticleContent* const row = HolderManager::m_ParticleHolder.GetStaticInfo(static_cast<int32_t>(particleID));
    if (!row) {
        return;
    }
    // The list owns the effect through a pointer, so this reference stays valid when the vector
    // grows.
    CObject& effect = *m_effects.emplace_back(std::make_unique<CObject>(row->Path));
    effect.ObjectType = eObjectType::Particle;
    effect.IsMemoryFactory = true;
    // Loading may end later, so the callback keeps its own copies and checks both objects. The
    // parent is set first because the three values after it are local to that parent. It must be
    // in place before LoadObject starts.
    effect.CallBack = [parent = engine::Ref<Object>(parent), position, degrees, scale](Object* shown) {
        if (shown && parent) {
            shown->SetParent(parent.Get(), Object::Keep::LocalPose);
            shown->GetTransform().SetLocalPosition(position);
            shown->GetTransform().SetLocalAngles(degrees);
            shown->GetTransform().SetLocalScale(scale);
        }
    };
    effect.LoadObject();
}

void HeroStage::OpenBox(std::function<void()> opened) {
    // Without a box there is nothing to wait for, and the hero may come at once.
    if (!cubeObject) {
        opened();
        return;
    }
    constexpr auto Curve = AnimationCurveTool::CurveBaseType::AddCurve;
    constexpr auto Method = engine::Tween::Easing::EaseIn;
    constexpr float Seconds = 0.6f;
    Object* const box = cubeObject.Get();
    box->SetActive(true);
    CMusicManager::GetInst().CreateSound(box, DEFINE::UI_BOXROTATION_TWO_SOUNDID);
    twScale.Begin(box, Vector3(0.3f), {1.5f, 1.102426f, 1.102426f}, 0.58f, 0, Curve, Method);
    twPosition.Begin(box, {-1.967904f, 1, 7.80528f}, {-1.568321f, -0.0639801f, 7.738132f}, Seconds, 0, Curve, Method);
    twRotation.Begin(box, {0, 336.79f, 0}, {0, 39.78371f, 0}, Seconds, 0, Curve, Method);
    // Rotation and position both take 0.6 seconds and scale 0.58, so the end of the rotation
    // stands for the end of all three. Only then does the lid clip play and the caller hear of it.
    // The box is a bare pointer here, which is why Release removes this delegate.
    twRotation.SetFinishDelegate([box, opened = std::move(opened)] {
        if (auto* const player = box->Get<engine::ClipPlayer>()) {
            player->Play("open");
        }
        ShowLight(*box, 3);
        opened();
    });
}

void HeroStage::CreateAvatar(int32_t heroID) {
    avatarLoad.CreatPartner(heroID);
}

void HeroStage::AvatarLoadComplete() {
    // Needs a loaded model, as it is used without a check. GetOrAdd takes a spin that the model
    // already bears, and enabling it undoes what Release switched off.
    Object& hero = *avatarLoad.Model();
    auto& spin = hero.GetOrAdd<MuoseSpin>();
    spin.mCamera = HomeScene::GetInst().UISceneCamera();
    spin.speed = 10;
    spin.SetEnabled(true);
    hero.GetTransform().SetPosition(HeroPlace);
    hero.GetTransform().SetRotation(engine::NoRotation);
    hero.GetTransform().SetLocalScale(Vector3(HeroSize));
}

void HeroStage::Release() {
    if (cubeObject) {
        // Taken off first, so that neither the clip nor the caller's callback runs on a stage that
        // is going away.
        twRotation.RemoveEventDelegate(); // it may still be opening
        cubeObject->SetActive(false);
    }
    // The spin is switched off while the model can still be reached, before the avatar is
    // released. The scene goes last, after what stood in it.
    if (avatarLoad.Model()) {
        if (auto* const spin = avatarLoad.Model()->Get<MuoseSpin>()) {
            spin->SetEnabled(false);
        }
    }
    avatarLoad.Release();
    m_effects.clear();
    HomeScene::GetInst().ExitUIScene();
}

} // namespace game
