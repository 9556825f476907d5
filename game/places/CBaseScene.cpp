/*
 * Builds up a place on entry, answers lookups by name while it is played in, and tears it down on
 * leaving. Init reads the table rows and starts the load; LoadSceneCompleted then fetches the
 * zones, sets up walls, navigation, camera and weather, while LoadRVDModeObject picks one group of
 * points and has barriers, portals and sounds put there. ActiveDynamic and FindTrigger work on
 * that group through m_modelTrans. The pointer current admits one place at a time: Init releases
 * the former one, and Release acts only for the place it names.
 */
#include "game/places/CBaseScene.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/navigation/NavigationMesh.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/Template.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/core/objects/Factories.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/picture/PictureEffects.hpp"
#include "game/effects/placed/WayPointLines.hpp"
#include "game/effects/weather/RainOrSnow.hpp"
#include "game/places/CGuangmuBehaviour.hpp"
#include "game/places/PlacesPort.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

using engine::Object;
using engine::Ref;
using engine::Vector3;

namespace {

CBaseScene* current = nullptr;

bool Has(const std::string& name, const char* word) {
    return name.find(word) != std::string::npos;
}

// "guangmu2" is the second barrier: when it breaks, the fog of war leaves what lies behind it.
void DiscoverBehind(const std::string& barrier) {
    if (FogOfWarStatic* const fog = FogOfWarStatic::OfScene()) {
        // One character is read, so the numbers go from 0 to 9: "guangmu2" gives 2, and a name
        // that ends in no digit gives 0.
        fog->Discover(engine::ParseInt32(barrier.substr(barrier.size() - 1)).value_or(0));
    }
}

// A place may have a "way_guangmu2": arrows that lead there while it is open.
void ShowWay(const std::string& name, bool open) {
    const Object* const object = engine::Scene::Find("way_" + name);
    if (auto* const way = object ? object->Get<MapWayPoint_line>() : nullptr) {
        way->SetCurr("0$end");
        // Hidden in both cases, so a closing way is done here and only an open one gets its dashes
        // played.
        way->SetDashedVisible(false);
        if (open) {
            way->PlayDashedAnimation(nullptr);
        }
    }
}

// What stands on the ground must not fall through it: a thick one, whose top stays where it is.
void Thicken(Object& ground) {
    constexpr float Thickness = 20;
    engine::Transform& place = ground.GetTransform();
    // The remainder folds full turns away: 360 or 359.995 pass as unturned, while 90 is refused
    // and the piece keeps its size.
    if (std::abs(std::remainder(place.LocalAngles().y, 360.0f)) > 0.01f) {
        MyLog::LogWarning(
            engine::Concat(" transform name : ", ground.Name(), " localEulerAngel Y axle is not correct."));
        return;
    }
    const Vector3 scale = place.LocalScale();
    const Vector3 up = place.LocalRotation() * engine::Up;
    // Growing about the centre would lift the top, so the centre sinks by half of what is added.
    // With scale.y 2 it sinks (20 - 2) / 2 = 9: the top was 1 above the old centre and is now 10
    // above one that lies 9 lower, the same height. This counts on a box one unit high before
    // scaling.
    place.SetLocalPosition(place.LocalPosition() - up * ((Thickness - scale.y) / 2));
    place.SetLocalScale({scale.x, Thickness, scale.z});
}

void PrepareWalls(Object& walls) {
    for (const auto& wall : walls.Children()) {
        const bool isGround = Has(wall->Name(), "dimian");
        wall->SetLayer(isGround ? DEFINE::TERRAINLAYER : DEFINE::AIR_WALL);
        // Only ground goes on from here; a wall needs no more than its layer.
        engine::Collider* const collider = isGround ? wall->Get<engine::Collider>() : nullptr;
        if (!collider) {
            continue;
        }
        collider->friction = 0;
        collider->bounce = 0.2f;
        // Other shapes keep their size, because the shift in Thicken is worked out for a box.
        if (dynamic_cast<engine::BoxCollider*>(collider)) {
            Thicken(*wall);
        }
    }
}

// A barrier takes the place of the point that names it, a portal stands on it.
void PutBarrier(Object& point, const engine::Template& barrier) {
    Object& object = engine::Copy(barrier.Root(), point.Parent());
    object.GetTransform().SetLocalPosition(point.GetTransform().LocalPosition());
    object.GetTransform().SetLocalRotation(point.GetTransform().LocalRotation());
    object.GetTransform().SetLocalScale(point.GetTransform().LocalScale());
    // The barrier takes over the name as well, so FindTrigger finds it wherever a table names the
    // point.
    object.SetName(point.Name());
    object.SetActive(true);
    // While the point still exists, two siblings bear the same name and a lookup could return the
    // wrong one.
    point.DestroyNow();
    object.Add<CGuangmuBehaviour>();
    Common::SetObjectAlllayer(object, DEFINE::AIR_WALL);
}

void PutPortal(Object& point, const engine::Template& portal) {
    // The portal hangs below the point's first child, not on the point itself; a point without
    // children gets none.
    if (point.Children().empty()) {
        return;
    }
    Object& place = *point.Children().front();
    place.GetTransform().SetLocalScale(Vector3(1));
    Object& object = engine::Copy(portal.Root(), &place);
    object.GetTransform().SetLocalPosition(Vector3(0));
    object.GetTransform().SetLocalRotation(engine::NoRotation);
    object.GetTransform().SetLocalScale(Vector3(1));
    object.SetActive(true);
}

// "sound_3042": what burns or blows there is heard for as long as the place stands (AudioContent).
void PlayAt(Object& point) {
    constexpr std::string_view Sound = "sound_";
    if (point.Name().starts_with(Sound)) {
        // Four characters after the prefix are read, so "sound_3042" and "sound_3042_b" both play
        // 3042; text that is no number gives 0.
        CMusicManager::GetInst().CreateSound(
            &point, engine::ParseInt32(std::string_view(point.Name()).substr(Sound.size(), 4)).value_or(0));
    }
}

// Asks for a template and hands it to put once it arrives. The point is held by Ref, since the
// place may be left and the point destroyed before the answer; then, or when the asset is no
// template, nothing is put.
void PutAt(Object& point, const char* path, void (*put)(Object& point, const engine::Template& asset)) {
    LoadHelp::LoadObject("", path, LoadPriority::Normal,
                         [put, point = Ref<Object>(&point)](const std::string&, const Ref<engine::Referable>& asset) {
                             const Ref<engine::Template> found = asset.As<engine::Template>();
                             if (point && found) {
                                 put(*point, *found);
                             }
                         });
}

} // namespace

CBaseScene::CBaseScene() = default;
CBaseScene::~CBaseScene() = default;

// --- a visit ---

void CBaseScene::Init(uint32_t uiSceneID) {
    // The former place goes first, even when it is this same object: Reuse drops the CObject that
    // Release still has to destroy.
    if (current) {
        current->Release();
    }
    current = this;
    Reuse();

    const SceneHolder& scenes = HolderManager::m_SceneHolder;
    // The place shares ownership of its rows until the next Reuse, so they stay readable after
    // Release.
    m_pSceneInfo = scenes.Keep(scenes.GetStaticInfo(uiSceneID));
    const SceneInfoHolder& infos = HolderManager::m_SceneInfoHolder;
    m_pSceneLoaderInfo = infos.Keep(m_pSceneInfo ? infos.GetStaticInfo(m_pSceneInfo->MapInfo) : nullptr);
    // A missing SceneContent row ends here too, as its lookup passes nullptr on. The place stays
    // current without an object, and its loader recognises that by an empty GetSceneObj.
    if (!m_pSceneLoaderInfo) {
        MyLog::LogError("CBaseSceneLoading::Init()  SceneInfoContent is null");
        return;
    }
    m_cameraID = static_cast<uint32_t>(m_pSceneLoaderInfo->CameraID);
    m_pSceneObj = std::make_unique<CObject>("resources/scenes/scene/" + m_pSceneLoaderInfo->Path + ".scene");
    m_pSceneObj->ObjectType = eObjectType::Scene;
    m_pSceneObj->CallBack = [this](Object* root) { LoadSceneCompleted(root); };
    m_pSceneObj->LoadObject();

    CMusicManager::GetInst().CreateMusic(m_pSceneLoaderInfo->MusicTypeID);
    Common::CopyTimeScale = 1;
}

void CBaseScene::Reuse() {
    m_pSceneInfo = nullptr;
    m_pSceneLoaderInfo = nullptr;
    m_pSceneObj = nullptr;
    m_cameraID = 0;
}

void CBaseScene::LoadSceneCompleted(Object* root) {
    if (!root) {
        return;
    }
    m_rvdObj = std::make_unique<CObject>(ZonesPath(m_pSceneLoaderInfo->Path));
    m_rvdObj->Name = "__RVD__";
    m_rvdObj->CallBack = [this](Object* zones) {
        if (zones) {
            LoadRVDModeObject(*zones);
        }
    };
    m_rvdObj->LoadObject(); // it has been preloaded
    Object* const walls = root->Child("pengzhuang_zong");
    if (walls) {
        PrepareWalls(*walls);
    }
    // Read right after LoadObject, which works because the loader's first step has already asked
    // for this file. Without zones the mesh is baked from the walls alone.
    const Object* const zones = m_rvdObj->GetObj();
    // Baking comes after PrepareWalls and LoadRVDModeObject, because the mask goes by layer and
    // those two set the layers and the thickness of the ground.
    root->GetOrAdd<engine::NavigationMesh>().Bake({walls, zones ? zones->Child("Boundaries") : nullptr},
                                                  1u << DEFINE::TERRAINLAYER);
    if (Object* const camera = root->Child("Main Camera")) {
        CCamera::GetInst().EnterScene(*camera, m_cameraID);
    }
    RainOrSnow::GetInst().ResetState(root);
}

void CBaseScene::Update() {
    RainOrSnow::GetInst().ForUpdate();
}

std::string CBaseScene::ZonesPath(const std::string& sceneName) {
    return "resources/scenes/rvd/" + sceneName + "_rvd.x";
}

void CBaseScene::LoadRVDModeObject(Object& zones) {
    if (Object* const boundaries = zones.Child("Boundaries")) {
        Common::SetObjectAlllayer(*boundaries, DEFINE::AIR_WALL);
    }
    const Object* const groups = zones.Child("Zones");
    if (!groups) {
        return;
    }
    for (const auto& group : groups->Children()) {
        // The stage's row names the group in use. If no group bears that name, no barrier, portal
        // or sound is set up.
        if (group->Name() == m_pSceneInfo->TriggerFatherName) {
            m_modelTrans = group.get();
        } else {
            group->SetActive(false);
        }
    }
    if (!m_modelTrans) {
        return;
    }
    std::vector<Ref<Object>> points; // barriers take their places
    // The points are listed apart from Children(), because PutBarrier adds and destroys siblings
    // and would upset a loop over them if an asset answers at once.
    for (const auto& point : m_modelTrans->Children()) {
        points.emplace_back(point.get());
    }
    for (const Ref<Object>& point : points) {
        if (Has(point->Name(), "guangmu")) {
            PutAt(*point, DEFINE::ASSETBUNDLE_PATH_GUANGMU, PutBarrier);
        } else if (Has(point->Name(), "chuansong")) {
            PutAt(*point, DEFINE::ASSETBUNDLE_PATH_CHUANSONG2, PutPortal);
        } else {
            PlayAt(*point);
        }
    }
}

void CBaseScene::Release() {
    // A place that has already been replaced stops here too; otherwise it would empty the shared
    // managers under its successor.
    if (current != this) {
        return;
    }
    current = nullptr;
    placesPort.CStoryManage.BreakOff();
    ExitUIScene();
    RainOrSnow::GetInst().SetLeaveState();
    // The camera was found inside the scene, so it is let go before the loop below destroys the
    // scene.
    CCamera::GetInst().LeaveScene();
    for (CObject* const object : {m_pSceneObj.get(), m_rvdObj.get()}) {
        // Either may be missing: a place without rows has neither, and the zones come only after
        // the scene.
        if (object) {
            object->DestroyGameObject(eObjectDestroyType::UnloadAll);
        }
    }
    m_modelTrans = nullptr;
    CParticleManager::GetInst().Release();

    PartnerFactory::GetInst().ClearAllMemory(true);
    TextureFactory::GetInst().ClearAllMemory();
    WeaponFactory::GetInst().ClearAllMemory(true);
    PetFactory::GetInst().ClearAllMemory(true);
    UiSceneFactory::GetInst().ClearAllMemory(true);
    NpcFactory::GetInst().ClearAllMemory(true);
    GuideFactory::GetInst().ClearAllMemory(true);
    LoadHelp::RemoveAllHeadAndItemIcon("");
    LoadHelp::RemoveAllSkillIcon();
}

// --- what is in it ---

Object* CBaseScene::GetSceneObj() const {
    return m_pSceneObj ? m_pSceneObj->GetObj() : nullptr;
}

Object* CBaseScene::FindChild(const std::string& path) const {
    const Object* const root = GetSceneObj();
    return root ? root->Child(path) : nullptr;
}

Object* CBaseScene::FindTrigger(const std::string& name) const {
    return m_modelTrans && !name.empty() && name != "0" ? m_modelTrans->Child(name) : nullptr;
}

void CBaseScene::ActiveDynamic(const std::string& name, bool bActive) {
    // Before the zones are there the call is dropped without a log; a name unknown in loaded zones
    // is logged as an error.
    if (!m_rvdObj || !m_rvdObj->GetObj()) {
        return;
    }
    Object* const object = FindTrigger(name);
    if (!object) {
        MyLog::LogError(engine::Concat("map:", m_pSceneInfo->Key, " can't find dynamic:", name));
        return;
    }
    // The name alone makes no barrier: CGuangmuBehaviour comes with PutBarrier, and an object
    // without it is shown or hidden like any other.
    CGuangmuBehaviour* const barrier = Has(name, "guangmu") ? object->Get<CGuangmuBehaviour>() : nullptr;
    if (barrier) {
        barrier->Active(bActive);
        if (!bActive) {
            DiscoverBehind(name);
        }
    } else {
        object->SetActive(bActive);
    }
    // For a barrier false means open, for the rest true does. Opening a barrier gives false ==
    // false, so the way shows; closing it gives true == false, so it hides; showing a portal gives
    // true == true.
    ShowWay(name, bActive == !barrier);
    if (EnterDynamicEvent) {
        EnterDynamicEvent(barrier != nullptr, !barrier && Has(name, "chuansong"));
    }
}

} // namespace game
