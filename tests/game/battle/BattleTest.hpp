// Fighters whose numbers are set by hand. All are born at zero: `Stand` puts them elsewhere. Tables are written on the
// spot: see Rows.hpp.
#pragma once

#include "engine/physics/Collider.hpp"
#include "engine/physics/PhysicsWork.hpp"
#include "engine/scene/SceneWork.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/core/objects/Factories.hpp"
#include "game/tables/CharacterTables.hpp"
#include "tests/game/core/PackagedFiles.hpp"
#include "tests/game/features/FeaturesTest.hpp"

namespace game {

// A plain fighter whose constructor does all the set-up, so that it stands idle with its body and
// full health once it is made. It reads the model that BattleTest has loaded beforehand, so it
// needs that fixture.
class Fighter : public CBaseNpc {
public:
    using Attributes = std::vector<std::pair<int32_t, double>>; // EnumAttr
    static constexpr const char* Look = "fighter.x";

    Fighter(const Attributes& attributes, eNpcGroup side, eNpcSort kind = eNpcSort::Mercenary) {
        // Counts on through the whole run of the program, so no two fighters share an index, even
        // across tests. The first one gets 1.
        static uint32_t last = 0;
        using enum EnumAttr::Value;
        // These limits are opened to 1, the whole, before the caller's attributes are written. A
        // test can therefore set a tighter one, such as 0.7 for ATTR_MAX_DAMAGE_REDUCE.
        for (const int32_t most : {ATTR_MAX_BINGO, ATTR_MAX_DAMAGE_REDUCE, ATTR_MAX_SUCK_BLOOD, ATTR_MAX_DAMAGE_BACK}) {
            Numbers().SetOriginAttr(most, 1);
        }
        Numbers().SetOriginAttr(ATTR_MAX_ATTACK_SPEED, 10);
        for (const auto& [attribute, value] : attributes) {
            Numbers().SetOriginAttr(attribute, value);
        }
        // The attributes have to be in place by now, since InitCharacterCard takes the starting
        // health from them.
        Init({.scene = &BattleScene::GetInst(), .index = ++last, .npcType = 1, .group = side, .sort = kind});
        Numbers().UpdateCharacterCard();
        Update(); // looks at its body
        EnterState(eActionState::Idle);
    }

    // The second argument is a direction, not a point to look at. Needs a body, which the
    // constructor has already seen to.
    void Stand(engine::Vector3 place, engine::Vector3 looks) const {
        Body().GetTransform()->SetPosition(place);
        Body().GetTransform()->SetRotation(engine::LookRotation(looks));
    }

    eNpcSortType GetNpcSortType() const override { return sortType; }
    std::vector<float> GetAniMoveSpeed() const override { return {2, 5}; }
    float GetMaxMoveSpeed() const override { return 10; }
    bool IsKill() const override { return true; }
    bool IsHitDown() const override { return true; }
    bool IsBeatFly() const override { return true; }
    uint32_t GetDeadActID() const override { return 0; }
    std::string GetName() const override { return "Fighter"; }
    // Starts with full health, taken from the numbers as they were set, before buffs. A fraction
    // is cut off.
    void InitCharacterCard(int32_t) override {
        Health().SetHp(static_cast<int64_t>(Numbers().OriginCard().GetAttr(EnumAttr::ATTR_MAXHP)));
    }
    void SimpleMove(engine::Vector3 direction, float speed) override { Moving().MoveWalking(direction, speed); }

    // Open to the tests and apart from the `kind` given to the constructor: changing one leaves
    // the other as it is.
    eNpcSortType sortType = eNpcSortType::NormalMonster;

private:
    // The place and rotation handed in are not used, which is why `Stand` is needed.
    void CreateNpc(engine::Vector3, engine::Quaternion) override { Body().LoadModel({.model = Look}); }
};

class BattleTest : public FeaturesTest {
protected:
    // A blow that deals so much of the striker's attack, in ten thousandths.
    static constexpr uint32_t Blow = 1;

    BattleTest() {
        // The folder has to be known before MakeModel, which writes a template into it and loads
        // it from there.
        engine::Folders::Set(m_folder.path, m_folder.path);
        MakeModel(Fighter::Look, "CharacterController");
        engine::Object& ground = engine::Object::Make("ground");
        ground.SetLayer(DEFINE::TERRAINLAYER);
        // The box is 1 high and centred at -0.5, so its top lies at height 0, where fighters are
        // born.
        ground.GetTransform().SetPosition({0, -0.5f, 0});
        ground.Add<engine::BoxCollider>().SetSize({100, 1, 100});
        // 10000 ten thousandths are the whole attack, so a fighter with an attack of 100 strikes
        // with 100 before defence and the rest are reckoned in.
        HolderManager::m_AttrHolder.Init({Row<AttrHolder>({{"Key", static_cast<int32_t>(Blow)},
                                                           {"Target", 2},
                                                           {"AttrType", eAttrType::ReduceValue},
                                                           {"DamageList", IntList{1, 10000}}})});
    }
    // It comes at once to whoever asks for it.
    void MakeModel(const char* path, const char* component, const char* bone = "") {
        const engine::Data::List components{engine::Data::Map{{"kind", component}}};
        const engine::Data::List bones{engine::Data::Map{{"name", bone}}};
        // The model gets one component and one child that bears the name of the bone.
        WriteTemplate(m_folder, path, engine::Data::Map{{"components", components}, {"children", bones}});
        LoadHelp::LoadObject("", path, LoadPriority::Normal, {}, false, true);
        // Loading goes on by messages and updates, and no frames run here. Both are driven by hand
        // until nothing is left to load, so that a Fighter can be made right afterwards.
        while (LoadHelp::IsSomethingInLoading()) {
            engine::Host::DeliverMessages();
            LoadHelp::Update();
        }
    }
    // Fighters declared inside a test are already gone, as its body ends before the fixture is
    // taken down. What is cleared here is what the scene, the factory, the loader and the engine
    // still hold.
    ~BattleTest() override {
        BattleScene::GetInst().Reuse();
        NpcFactory::GetInst().ClearAllMemory(true);
        LoadHelp::LetGoOfAll();
        engine::SceneWork::Clear();
    }
};

} // namespace game
