/*
 * Loads a model with its weapons and, for the hero, special shaders, then fetches its clips in a
 * second step. A model that has an animator path is inactive until the clips are there, and
 * m_animator is empty as long, so Update and Play do nothing. Walking comes on top: LetWalk makes
 * the agent, without which SetSpeed and RunTo do nothing and CanReach says no.
 */
#include "game/world/town/HomeBody.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/shaders/DynamicShader.hpp"

namespace game {

using engine::Object;

void HomeBody::Load(const Birth& birth, ObjectCallback loaded) {
    Release();
    m_object = std::make_unique<CObject>(birth.model);
    m_object->ObjectType = birth.type;
    m_object->IsMemoryFactory = true;
    m_object->Name = birth.name;
    m_object->Layer = birth.layer;
    m_object->BornPosition = birth.position;
    m_object->BornRotation = birth.rotation;
    // Takes copies of what it needs from `birth`, which is a reference and need not last until the
    // model comes.
    m_object->CallBack = [this, animator = birth.animator, weapon = birth.weapon, isHero = birth.isHero,
                          loaded = std::move(loaded)](Object* model) {
        if (model) {
            ObjectCallback taken;
            if (isHero) {
                for (const auto& part : model->Children()) {
                    ShineThrough(part->Get<engine::SkinnedRenderer>(),
                                 part->Name() == "clothes" ? BodyLook::HeroThings : BodyLook::Hero);
                }
                // Weapons get their shader through this callback as they are taken. For anybody
                // but the hero it stays empty.
                taken = [this](Object* thing) {
                    ShineThrough(thing->GetBelow<engine::Renderer>(), BodyLook::HeroThings);
                };
            }
            m_weapons.Take(*model, weapon, taken);
            LoadAcnimatorCtrl(animator);
        }
        // It comes last because no member may be touched after it. The clips may still be on their
        // way, so whoever is called here can't count on Animator().
        loaded(model); // may end this body
    };
    m_object->LoadObject();
}

void HomeBody::ShineThrough(engine::Renderer* renderer, const char* shader) {
    if (renderer) {
        m_looks.push_back(std::make_unique<BodyLook>(*renderer));
        m_looks.back()->SetShader(DynamicShader::GetShader(shader));
    }
}

void HomeBody::LoadAcnimatorCtrl(const std::string& path) {
    if (LoadHelp::IsNone(path)) {
        return;
    }
    Model()->SetActive(false);
    // The clips may come after the body has gone or has loaded something else, so both are held by
    // Ref. If Load ran twice, the clips of the first model find another Model() here and are
    // dropped.
    const auto arrived = [self = engine::Ref<HomeBody>(this), model = engine::Ref<Object>(Model()),
                          path](const std::string&, const engine::Ref<engine::Referable>& asset) {
        if (!self || !model || self->Model() != model.Get()) {
            return;
        }
        if (engine::Animator* const animator = TakeClips(*model, asset, path)) {
            // The agent or the owner moves the body; clips that moved it too would work against
            // them.
            animator->rootMotion = false;
            model->SetActive(true);
            self->m_animator.emplace(animator);
            self->Play(eActionState::Idle, 1, 0);
        }
    };
    LoadHelp::LoadObject("", path, LoadPriority::Normal, arrived, false, true);
}

void HomeBody::Update() {
    if (m_animator && Model()) {
        m_animator->Update();
    }
}

void HomeBody::Release() {
    // What was made from the model goes first, and m_object, through which the model is held, goes
    // last.
    m_animator.reset();
    m_agent = nullptr;
    m_looks.clear();
    m_weapons.Release();
    m_object = nullptr;
}

engine::Vector3 HomeBody::Position() const {
    return Model() ? Model()->GetTransform().Position() : engine::Vector3(0);
}

void HomeBody::Play(eActionState action, float speed, float fade) {
    if (m_animator) {
        m_animator->PlayAction(GetActionName(action), speed, false, {}, fade);
    }
}

// --- walking ---

void HomeBody::LetWalk(float angularSpeed) {
    // Needs a loaded model, as in the `loaded` callback after its test for nullptr.
    Object& model = *Model();
    m_agent = &model.GetOrAdd<engine::NavigationAgent>();
    m_agent->radius = 1;
    m_agent->acceleration = 360;
    m_agent->angularSpeed = angularSpeed;
    m_agent->SetEnabled(true);
    model.GetTransform().SetPosition(Common::NavSamplePosition(Position()));
}

void HomeBody::SetSpeed(float speed, const FloatList& paces) {
    if (m_agent) {
        m_agent->speed = speed;
        // A speed of 6 with a running pace of 4 plays the clip at 1.5. Without a usable pace the
        // rate is 1, which also avoids a division by zero.
        m_runRate = paces.empty() || paces[0] <= 0 ? 1 : speed / paces[0];
    }
}

bool HomeBody::CanReach(engine::Vector3 destination) const {
    // A path that leads just part of the way does not count.
    return m_agent && m_agent->FindPath(destination).status == engine::NavigationPath::Status::Complete;
}

void HomeBody::RunTo(engine::Vector3 destination) {
    if (m_agent) {
        m_agent->SetDestination(destination);
        // Can be called every frame with a new destination, since Play goes on with a clip that
        // runs already.
        Play(eActionState::RunInHome, m_runRate, 0.05f);
    }
}

void HomeBody::Stand(float fade) {
    if (m_agent) {
        m_agent->Stop();
    }
    Play(eActionState::Idle, 1, fade);
}

} // namespace game
