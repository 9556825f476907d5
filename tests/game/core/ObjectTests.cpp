/*
 * Follows CObject handles from the request for an object to its end, together with the factories
 * that pool the objects. Make prepares a handle, LoadObject starts it, and after some pumps its
 * callback receives the object or null. Ending a handle with Memory parks the object in the pool
 * of its type, from where the next handle for the same path gets it inside LoadObject. The pools
 * are singletons and hold on to objects and assets, so the tests clear those they have used.
 */
#include "engine/physics/Collider.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Scene.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/core/objects/Factories.hpp"
#include "tests/game/core/PackagedFiles.hpp"

#include <gmock/gmock.h>

using namespace game;
using engine::Data;
using engine::Object;
using engine::Ref;
using testing::ElementsAre;

namespace {

constexpr const char* Sword = "resources/npc/sword.x";
constexpr const char* Wolf = "resources/npc/wolf_model.x";

class Objects : public PackagedFiles {
protected:
    Objects() {
        WriteTemplate(Sword, Data::Map{{"name", "a sword"}, {"children", Data::List{Data::Map{{"name", "blade"}}}}});
    }
    ~Objects() override {
        WeaponFactory::GetInst().ClearAllMemory(true);
        // Clearing with true also takes objects that are in use, and the asset with them. The
        // sword is removed by path as well, because it can be loaded without a pool.
        NpcFactory::GetInst().ClearAllMemory(true);
        LoadHelp::RemoveObject(Sword, true);
    }

    std::unique_ptr<CObject> Make(const std::string& path, eObjectType type = eObjectType::Weapon, bool pooled = true) {
        auto handle = std::make_unique<CObject>(path);
        handle->ObjectType = type;
        handle->IsMemoryFactory = pooled;
        // Refers to the fixture, so a handle must not answer after the test has ended.
        handle->CallBack = [this](Object* object) { m_answers.push_back(object ? object->Name() : "nothing"); };
        return handle;
    }
    std::unique_ptr<CObject> Load(const std::string& path, eObjectType type = eObjectType::Weapon, bool pooled = true) {
        std::unique_ptr<CObject> handle = Make(path, type, pooled);
        handle->LoadObject();
        Pump(8);
        return handle;
    }
    static size_t ShownObjects() {
        // The root under which parked objects wait does not count as shown.
        return static_cast<size_t>(std::ranges::count_if(
            engine::Scene::Roots(), [](const auto& root) { return root->Name() != "MemoryPoolFactory"; }));
    }

    std::vector<std::string> m_answers;
};

} // namespace

TEST_F(Objects, AreBornAsAskedFor) {
    const std::unique_ptr<CObject> handle = Make(Sword);
    handle->Name = "12";
    handle->Layer = 18;
    handle->BornPosition = {1, 2, 3};
    // Four zeros are no rotation; the object must be born with NoRotation instead.
    handle->BornRotation = {0, 0, 0, 0};
    handle->LoadObject();
    // The first load has to fetch the file, so there is no object yet when the call returns.
    EXPECT_FALSE(handle->GetObj());
    Pump(8);
    ASSERT_TRUE(handle->GetObj() && handle->IsLoadCompleted());
    EXPECT_THAT(m_answers, ElementsAre("12"));
    EXPECT_EQ(handle->GetObj()->GetTransform().Position(), engine::Vector3(1, 2, 3));
    EXPECT_EQ(handle->GetObj()->GetTransform().Rotation(), engine::NoRotation);
    // The layer is handed down to the children.
    EXPECT_EQ(handle->GetObj()->Child("blade")->Layer(), 18);

    const std::unique_ptr<CObject> plain = Load(Sword, eObjectType::None, false);
    // With neither a pool nor a name of its own, the object keeps the name that cloning gave it.
    EXPECT_EQ(plain->GetObj()->Name(), "a sword(Clone)");
    const std::unique_ptr<CObject> missing = Load("resources/missing.x");
    const std::unique_ptr<CObject> unpooled = Load("resources/missing.x", eObjectType::None, false);
    // The file exists, but there is no pool for this type, so the answer is nothing.
    const std::unique_ptr<CObject> poolless = Load(Sword, eObjectType::Component);
    EXPECT_FALSE(missing->IsLoadCompleted());
    EXPECT_THAT(m_answers, ElementsAre("12", "a sword(Clone)", "nothing", "nothing", "nothing"));
}

TEST_F(Objects, ComeBackFromThePoolAsNew) {
    std::unique_ptr<CObject> first = Load(Sword);
    const Ref<Object> sword = first->GetObj();
    EXPECT_FALSE(first->FormMemory());
    // Parent, name, layer and scale are changed on purpose: none of this may show when the object
    // is used again.
    Object& hand = Object::Make("hand");
    hand.GetTransform().SetLocalScale({3, 3, 3});
    sword->SetParent(&hand);
    sword->SetName("in use");
    sword->SetLayer(5);
    std::vector<Object*> white;
    corePort.ResetParticleColors = [&](Object& object) { white.push_back(&object); };
    first->DestroyGameObject(eObjectDestroyType::Memory);
    // The handle lets go at once, while the object lives on, inactive, below the node of its type.
    EXPECT_FALSE(first->GetObj() || sword->ActiveInScene());
    EXPECT_EQ(sword->Parent()->Name(), "Weapon");
    EXPECT_EQ(sword->Layer(), 0);
    EXPECT_THAT(white, ElementsAre(sword.Get()));
    engine::Scene::Leave(); // parked objects survive it

    std::unique_ptr<CObject> second = Make(Sword);
    second->LoadObject(); // answers at once
    EXPECT_TRUE(second->FormMemory());
    EXPECT_EQ(second->GetObj(), sword.Get());
    // Without a name of its own, a pooled object is called by its path. This also shows that "in
    // use" is gone.
    EXPECT_THAT(m_answers, ElementsAre(Sword, Sword));
    EXPECT_TRUE(sword->ActiveInScene());
    EXPECT_EQ(sword->Parent(), nullptr);
    // Neither the hand nor its scale has left a trace.
    EXPECT_EQ(sword->GetTransform().LocalScale(), engine::Vector3(1));

    second->DestroyGameObject(eObjectDestroyType::Memory);
    // The pool must not hand out an object that was destroyed while parked, so the third handle
    // gets a newly loaded one.
    sword->Destroy(); // by anybody: it vanishes from its pool
    Pump();
    const std::unique_ptr<CObject> third = Load(Sword);
    EXPECT_FALSE(third->FormMemory());
    EXPECT_TRUE(third->GetObj());
}

// Whenever and however a handle ends, nobody is called after that and nothing is left standing in the scene.
TEST_F(Objects, MayEndAtEveryMoment) {
    const auto drop = [](std::unique_ptr<CObject>& handle) { handle = nullptr; };
    const auto end = [](eObjectDestroyType type) {
        return [type](std::unique_ptr<CObject>& handle) { handle->DestroyGameObject(type); };
    };
    const std::function<void(std::unique_ptr<CObject>&)> ways[] = {
        end(eObjectDestroyType::Memory), end(eObjectDestroyType::Normal), end(eObjectDestroyType::UnloadAll), drop};
    for (const auto& finish : ways) {
        // Load gives a request 8 pumps to finish; ending after 0 to 6 of them covers the steps
        // from the bare request onwards.
        for (int moment = 0; moment < 7; ++moment) {
            WeaponFactory::GetInst().ClearAllMemory(true); // also lets go of the asset
            m_answers.clear();
            std::unique_ptr<CObject> handle = Make(Sword);
            handle->LoadObject();
            Pump(moment);
            // Counted before the handle ends, since it may already have been answered. The pumps
            // that follow would bring a late answer or a stray object to light.
            const size_t answers = m_answers.size();
            finish(handle);
            Pump(8);
            EXPECT_EQ(m_answers.size(), answers);
            EXPECT_EQ(ShownObjects(), 0u) << "ended after " << moment << " pumps";
        }
    }

    // Also inside its own callback, which here comes inside the call.
    Load(Sword)->DestroyGameObject(eObjectDestroyType::Memory);
    // The line before has parked a sword, so this handle finds one in the pool.
    std::unique_ptr<CObject> handle = Make(Sword);
    handle->CallBack = [&, all = std::string("captured")](Object*) {
        // Destroys the handle, and with it the owner of the running callback. The captured text is
        // read afterwards, so the callback must be kept alive until it returns.
        handle = nullptr;
        m_answers.push_back(all);
    };
    handle->LoadObject();
    EXPECT_EQ(m_answers.back(), "captured");
    EXPECT_EQ(ShownObjects(), 0u);
}

TEST_F(Objects, ShareNoObjectBetweenTwoHandles) {
    const std::unique_ptr<CObject> first = Make(Sword);
    const std::unique_ptr<CObject> second = Make(Sword);
    // Both requests are open at the same time and share the file, but each must get an object of
    // its own.
    first->LoadObject();
    second->LoadObject();
    Pump(8);
    ASSERT_TRUE(first->GetObj() && second->GetObj());
    EXPECT_NE(first->GetObj(), second->GetObj());

    const Ref<Object> parked = second->GetObj();
    second->DestroyGameObject(eObjectDestroyType::Memory);
    // With false only the parked object and the asset go; the object of the first handle stays in
    // use.
    WeaponFactory::GetInst().ClearAllMemory(false);
    Pump();
    EXPECT_TRUE(first->GetObj());
    EXPECT_FALSE(parked || LoadHelp::IsInMemory(Sword));
    WeaponFactory::GetInst().ClearAllMemory(true);
    Pump();
    // With true the object is taken from the handle too, which then has none. Ending such a handle
    // must do no harm.
    EXPECT_FALSE(first->GetObj());
    first->DestroyGameObject(eObjectDestroyType::Memory);
}

TEST_F(Objects, AreActivatedOnlyWhenTheirOwnerWants) {
    // The template is inactive, so whatever is active later was activated by the handle.
    WriteTemplate("resources/effect/hit.x", Data::Map{{"active", false}});
    // A particle follows IsShow. A UI particle stays inactive even when it is to be shown;
    // activating it is left to its owner.
    const std::tuple<eObjectType, bool, bool> cases[] = {
        {eObjectType::Particle, true, true},
        {eObjectType::Particle, false, false},
        {eObjectType::UIParticle, true, false},
    };
    for (const auto& [type, show, active] : cases) {
        const std::unique_ptr<CObject> effect = Make("resources/effect/hit.x", type);
        effect->IsShow = show;
        effect->LoadObject();
        Pump(8);
        EXPECT_EQ(effect->GetObj()->Active(), active);
    }
    ParticleSystemFactory::GetInst().ClearAllMemory(true);
    UIParticleSystemFactory::GetInst().ClearAllMemory(true);
}

TEST_F(Objects, BodiesWithoutMeshesAreNotUsedAgainAndControllersGoWithTheirModels) {
    const Data mesh = Data::List{Data::Map{{"kind", "SkinnedRenderer"}}};
    WriteTemplate(Wolf, Data::Map{{"components", mesh}});
    WriteTemplate("resources/npc/wolf_ctrl.x", Data::Map{});
    // Keeps the controller in memory under the path derived from the model: wolf_model.x gives
    // wolf_ctrl.x.
    LoadHelp::LoadObject("", LoadHelp::AnimatorPath(Wolf), LoadPriority::Normal, nullptr, false, true);
    for (const bool whole : {true, false}) {
        const std::unique_ptr<CObject> first = Load(Wolf, eObjectType::Monster);
        if (!whole) {
            // The body goes back without its mesh, so the pool must refuse it and the second
            // handle loads a complete one.
            first->GetObj()->Get<engine::SkinnedRenderer>()->DestroyNow();
        }
        first->DestroyGameObject(eObjectDestroyType::Memory);
        const std::unique_ptr<CObject> second = Load(Wolf, eObjectType::Monster);
        EXPECT_EQ(second->FormMemory(), whole);
        EXPECT_TRUE(second->GetObj()->Get<engine::SkinnedRenderer>());
    }
    EXPECT_TRUE(LoadHelp::IsInMemory("resources/npc/wolf_ctrl.x"));
    // The controller has survived the parking of bodies and goes only now, when the pool is
    // cleared completely.
    NpcFactory::GetInst().ClearAllMemory(true);
    EXPECT_FALSE(LoadHelp::IsInMemory("resources/npc/wolf_ctrl.x"));
}

TEST_F(Objects, ScenesAreShownThemselves) {
    constexpr const char* Town = "resources/scenes/scene/town.scene";
    WriteTemplate(Town, Data::Map{{"name", "made by artists"}});
    Object::Make("of the old scene");
    const std::unique_ptr<CObject> scene = Load(Town, eObjectType::Scene, false);
    // The object of a scene is its root itself, named after the file and not as the template says.
    EXPECT_EQ(scene->GetObj(), engine::Scene::Find("town"));
    // The root of the old scene is gone, so the town stands alone.
    EXPECT_EQ(ShownObjects(), 1u);
    // UnloadAll ends both the objects of the scene and its asset.
    scene->DestroyGameObject(eObjectDestroyType::UnloadAll);
    Pump();
    EXPECT_EQ(ShownObjects(), 0u);
    EXPECT_FALSE(LoadHelp::IsInMemory(Town));
}

TEST_F(Objects, TexturesComeWithoutAnObject) {
    constexpr const char* Fog = "resources/effect/texture/fow.tex";
    Write(Fog, "texture",
          engine::Texture::Write(engine::Image::Plain(2, 3, {}), engine::Filter::Smooth, engine::Wrap::Clamp));
    const std::unique_ptr<CObject> fog = Load(Fog, eObjectType::Texture);
    ASSERT_TRUE(fog->PTexture2D());
    EXPECT_EQ(fog->PTexture2D()->Height(), 3);
    // A file that holds no texture leaves the handle without one.
    const std::unique_ptr<CObject> none = Load(Sword, eObjectType::Texture);
    EXPECT_FALSE(none->PTexture2D());
    // A texture has no object to pass on, so the callback gets null even on success; PTexture2D
    // tells the two apart.
    EXPECT_THAT(m_answers, ElementsAre("nothing", "nothing"));
    TextureFactory::GetInst().ClearAllMemory();
    EXPECT_FALSE(LoadHelp::IsInMemory(Fog));
    // The handle holds its own reference, so the texture outlives the clearing of the factory.
    EXPECT_TRUE(fog->PTexture2D()); // still shown
}
