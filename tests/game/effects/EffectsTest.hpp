// Effects in tests: a table made on the spot, objects from packaged files, and frames turned by hand.
#pragma once

#include "engine/animation/AnimationWork.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/physics/PhysicsWork.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/SceneWork.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/objects/Factories.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/core/time/Timer.hpp"
#include "game/effects/EffectTarget.hpp"
#include "game/effects/EffectsPort.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "tests/game/core/PackagedFiles.hpp"
#include "tests/game/save/Rows.hpp"

#include <gmock/gmock.h>

namespace game {

// Shared ground for tests of effects: it packages two small objects, fills the effect table and
// turns whole frames by hand. Glow has a particle system on a child; Arrow has a box, a head
// tagged as a flying object and a tail with particles. Tests set their rows, create effects
// through m_effects, call Turn and then look at ObjectOf.
class EffectsTest : public PackagedFiles {
protected:
    using Data = engine::Data;
    using Object = engine::Object;
    using Vector3 = engine::Vector3;
    static constexpr float FrameLength = 1.0f / 30;
    static constexpr const char* Glow = "resources/effect/glow.x";
    static constexpr const char* Arrow = "resources/effect/arrow.x";

    EffectsTest() {
        const Data::List light = {Data::Map{{"kind", "ParticleSystem"}, {"settings", Data::Map{{"burst", 1}}}}};
        const Data::List box = {Data::Map{{"kind", "BoxCollider"}, {"size", Data::List{0.4, 1, 0.8}}}};
        WriteTemplate(Glow, Data::Map{{"children", Data::List{Data::Map{{"name", "light"}, {"components", light}}}}});
        WriteTemplate(Arrow, Data::Map{{"components", box},
                                       {"children", Data::List{Data::Map{{"name", "head"}, {"tag", "FlyingObject"}},
                                                               Data::Map{{"name", "tail"}, {"components", light}}}}});
    }
    ~EffectsTest() override {
        // The managers are shared by all tests, so whatever one test left must go here. Each is
        // updated once after clearing, so that work put off to a frame does not reach the next
        // test.
        m_effects.Release();
        m_effects.Update();
        BrioCallBackManager::GetInst().ClearCallBack();
        BrioCallBackManager::GetInst().Update();
        ParticleSystemFactory::GetInst().ClearAllMemory(true);
        effectsPort = EffectsPort();
    }

    // Further columns as in the effect table.
    static void SetRows(std::vector<std::vector<std::pair<std::string, Cell>>> rows) {
        std::vector<FileStreamElement> elements;
        for (auto& columns : rows) {
            // Each row gets a Scale of 1 here, so the tests need not give one. The rows are passed
            // by value because they are extended.
            columns.insert(columns.end(), {{"Scale", engine::Vector2(1)}});
            elements.push_back(Row<ParticleHolder>(columns));
        }
        HolderManager::m_ParticleHolder.Init(elements);
    }

    void Turn(float seconds = FrameLength) {
        // Rounds to whole frames: comparing with half a frame keeps rounding errors from adding
        // one. At 30 frames a second, 0.2 gives six frames and 0.01 gives none.
        for (float left = seconds; left > m_frame / 2; left -= m_frame) {
            engine::Clock::Advance(m_frame);
            TimerEx::UpdateTimeFrame();
            engine::Host::DeliverMessages();
            engine::PhysicsWork::Update();
            engine::SceneWork::Update();
            engine::SceneWork::RunRepeats();
            m_effects.Update();
            BrioCallBackManager::GetInst().Update();
            engine::AnimationWork::Advance(m_frame);
            engine::SceneWork::LateUpdate();
            engine::SceneWork::Sweep();
            LoadHelp::Update();
            // Waits in real time until the files asked for in this frame are read; otherwise the
            // number of frames a load takes would depend on the disk.
            while (engine::FileRequest::Outstanding() > 0) {
                std::this_thread::sleep_for(std::chrono::microseconds(100));
            }
        }
    }
    Object* ObjectOf(uint32_t index) const {
        // Null can mean that the effect is gone or that it has no object yet; tests that need to
        // know which ask GetParticle as well.
        const CParticle* const effect = m_effects.GetParticle(index);
        return effect ? effect->GetGameObj() : nullptr;
    }

    // Somebody who fights: named after his index, a metre wide.
    static Object& AddActor(const std::string& index, Vector3 place, int32_t layer = DEFINE::MONSTER_LAYER) {
        Object& actor = Object::Make(index);
        actor.SetLayer(layer);
        actor.GetTransform().SetPosition(place);
        // The bone sits at the same height as the centre of the body below.
        Object::Make("Bip01 Spine", &actor).GetTransform().SetLocalPosition({0, 1, 0});
        auto& body = actor.Add<engine::CharacterController>();
        body.SetCentre({0, 1, 0});
        return actor;
    }

    CParticleManager& m_effects = CParticleManager::GetInst();
    float m_frame = FrameLength; // seconds
};

} // namespace game
