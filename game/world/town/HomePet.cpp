/*
 * Keeps a pet beside the hero and lets it speak now and then. Show finds the model and starts
 * loading it; Update holds back Talk and Follow until the clips are there, so both use the model
 * and its animator without a test. No navigation agent is involved: Follow works out a place each
 * frame and sets it directly.
 */
#include "game/world/town/HomePet.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/BattleEnums.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/effects/placed/PetParticleRoot.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/ChatBubbleMediator.hpp"

namespace game {

using engine::Vector3;

namespace {

// Where it stands, in sight of both.
Vector3 Beside(const engine::Transform& hero) {
    // One unit to the right and one ahead, about 1.4 from the hero. Show and Follow share it, so a
    // new pet starts at its goal.
    return hero.Position() + hero.Right() + hero.Forward();
}

} // namespace

void HomePet::Show(int32_t petID, engine::Object& hero) {
    Release();
    const PetContent* const row = HolderManager::m_PetHolder.GetStaticInfo(petID);
    // An unknown pet or a row without a model leaves m_model null, so IsThere() says no and
    // nothing is loaded.
    m_model = row ? row->ModelLoader() : nullptr;
    if (!m_model) {
        return;
    }
    m_hero = &hero;
    m_nextWords = 0;
    m_body.Load({.model = m_model->Path,
                 .animator = LoadHelp::AnimatorPath(m_model->Path),
                 .type = eObjectType::Pet,
                 .name = m_model->Path,
                 .layer = DEFINE::PET_LAYER,
                 .position = Beside(hero.GetTransform()),
                 .rotation = hero.GetTransform().Rotation()},
                [](const engine::Object* model) {
                    if (model) {
                        PetParticleRoot::SetPetParticals(*model, Hero().Level());
                    }
                });
}

void HomePet::Release() {
    m_body.Release();
    m_model = nullptr;
}

void HomePet::Update() {
    m_body.Update();
    if (m_body.Animator() && m_hero) {
        Talk();
        Follow();
    }
}

void HomePet::Talk() {
    constexpr double Pause = 30;
    // The pause does not start over while a story runs, so a pet whose time has come speaks as
    // soon as the story ends.
    if (engine::Clock::GameTime() < m_nextWords || CStoryManage::GetInst().IsInStory()) { // others speak
        return;
    }
    m_nextWords = engine::Clock::GameTime() + Pause;
    if (const IntList& words = m_model->HomeWords; words.size() > 1) { // the first one, and the one behind the last
        const int32_t text = engine::Random::Between(words[0], words[1]);
        ChatBubbleMediator::GetInst().AddChatBobble(*m_body.Model(), Common::GetText(text));
    }
}

// The farther it has fallen behind, the faster it runs; too far, and it is simply there.
void HomePet::Follow() {
    constexpr float Slowest = 0.5f, Fastest = 2, TooFar = 20, Turning = 5;
    engine::Transform& place = m_body.Model()->GetTransform();
    const engine::Transform& hero = m_hero->GetTransform();
    const Vector3 side = Beside(hero);
    const float distance = Common::GetHorizontalDis(place.Position(), side);
    // The lower bound also means "stand". At distance 1 the formula gives 0.4, raised to 0.5, and
    // the pet idles; at 2 it gives 0.96 and the pet runs; at 4 it gives 2.84, cut to 2. It sets
    // off at about 1.2 and is at its fastest from about 3.3.
    const float speed = std::clamp(std::pow(1.4f, distance) - 1, Slowest, Fastest);
    Vector3 at = place.Position();
    if (distance > TooFar) {
        at = side;
    } else if (speed > Slowest) {
        const float pace = m_model->AniMoveSpeed.empty() ? 0 : m_model->AniMoveSpeed[0];
        // Flattened, so that the pet turns without tilting. It can't be zero here, as the
        // horizontal distance is above 1.2.
        const Vector3 way = (side - at) * Vector3(1, 0, 1);
        const engine::Quaternion towards = engine::LookRotation(way);
        // A frame of 0.02 s turns it a tenth of the remaining way. The cap keeps a frame longer
        // than 0.2 s from turning it past the goal.
        place.SetRotation(glm::slerp(place.Rotation(), towards, std::min(Turning * engine::Clock::Delta(), 1.0f)));
        at = engine::MoveTowards(at, side, pace * speed * engine::Clock::Delta());
        m_body.Play(eActionState::RunInHome, speed, 0.05f);
        // Play goes on with a running clip, so the speed, which changes with the distance, is set
        // separately.
        m_body.Animator()->SetSpeed(speed);
    } else {
        m_body.Play(eActionState::Idle, 1, 0.05f);
    }
    // The height comes from the hero each frame, whatever MoveTowards made of y.
    place.SetPosition({at.x, hero.Position().y + m_model->PetFlyHeight, at.z});
}

} // namespace game
