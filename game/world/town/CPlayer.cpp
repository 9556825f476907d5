/*
 * Brings the hero into the town, moves him and takes him away again. Init starts the loading, and
 * LoadAvatarCompleted sets up what hangs on the model, enters the state Home and calls the
 * companions. From then on Update checks for arrival, moves the body, handles taps and talks, and
 * moves the companions last. Until the model is there, Update and the calls for company do
 * nothing.
 */
#include "game/world/town/CPlayer.hpp"

#include "engine/physics/CharacterController.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "game/core/Common.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/core/sound/PlaySound.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/effects/shadows/ShadowManagerEx.hpp"
#include "game/effects/weather/RainOrSnow.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/world/town/HomeScene.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

namespace {

constexpr float There = 0.1f; // metres

// Heroes wear a cape and a scarf in the town.
void Dress(const Object& model, bool on) {
    const Object* const clothes = model.Child("clothes");
    // A model without that child or renderer is left as it is.
    if (auto* const renderer = clothes ? clothes->Get<engine::SkinnedRenderer>() : nullptr) {
        renderer->SetEnabled(on);
    }
}

} // namespace

// --- a visit to the town ---

void CPlayer::Init(Vector3 position, engine::Quaternion rotation, int32_t playerID) {
    m_pPlayerLoader = HolderManager::m_PlayerHolder.GetStaticInfo(playerID);
    if (!m_pPlayerLoader) {
        // The visit goes on without a hero: the game must still reach the state Home.
        LoadAvatarCompleted(nullptr);
        return;
    }
    const std::string& path = m_pPlayerLoader->ModelPath;
    m_body.Load({.model = path,
                 .animator = LoadHelp::AnimatorPath(path),
                 .weapon = m_pPlayerLoader->Weapon,
                 .isHero = true,
                 .type = eObjectType::Partner,
                 .name = path,
                 .position = position,
                 .rotation = rotation},
                [this](Object* model) { LoadAvatarCompleted(model); });
}

void CPlayer::LoadAvatarCompleted(Object* model) {
    if (model) {
        if (auto* const controller = model->Get<engine::CharacterController>()) {
            controller->SetEnabled(false); // it walks on the navigation mesh alone
        }
        m_body.LetWalk(3600);
        UpdatePlayerSpeed();
        Dress(*model, true);
        model->GetOrAdd<PlaySound>().StepHandle = [this](int32_t step) { OnStepHandle(step); };
        // Before the camera effect, which takes its target from InSight.
        m_sight.Follow(*model);
        CCamera::GetInst().SetCameraEffect(HomeScene::GetInst().CameraID(), nullptr, {}, {.target = InSight()});
        if (Object* const camera = CCamera::GetInst().GetCameraObj()) {
            RainOrSnow::GetInst().StartRain(*model, *camera);
        }
        ShadowManagerEx::Follow(*model);
        const ReliceContent* const relic = ReliceManager::GetInst().GetRelice();
        // Key 0 stands for no relic, so the call is made either way.
        ReloadRelice(relic ? relic->Key : 0);
    }
    corePort.ClientMain.SetGameState(eGameState::Home);
    // After the model, since both companions need one to follow; without it these calls bring
    // nobody.
    ReloadMercenary(MercenaryManager::GetInst().GetCurrFightMercenary());
    ReLoadPet(OpenManager::GetInst().PetAlong());
}

void CPlayer::OnStepHandle(int32_t step) const {
    if (m_pPlayerLoader && step % 2 == 0) { // he runs twice as fast as in battle: every step would be a drum roll
        // Job type 2 and step 4 give sound 524. Steps below 10 keep the jobs' sounds apart.
        CMusicManager::GetInst().CreateSound(Model(), 500 + 10 * Common::GetJobType(*m_pPlayerLoader) + step);
    }
}

void CPlayer::Update() {
    if (!Model()) {
        return;
    }
    // Arrival is judged before OnTap, so a run begun by a tap in this frame is first checked in
    // the next one.
    if (m_runs && CheckReached()) {
        Stand();
    }
    m_body.Update();
    m_sight.Update();
    ServeAfterStory();
    OnTap();
    // After OnTap, which may have just chosen somebody else.
    if (m_agentObj && !IsThere(*m_agentObj)) { // he has left meanwhile
        StopStep();
    }
    // When he is near but may not talk yet, the target stays and this is asked again each frame.
    if (m_agentObj && IsNear(*m_agentObj) && MayTalk()) {
        // StopStep clears m_agentObj, so the person is held here for the talk that follows.
        const engine::Ref<Object> npc = m_agentObj;
        StopStep();
        CheckIsNpc(*npc);
    }
    m_mercenary.Update();
    m_pet.Update();
}

void CPlayer::Release() {
    // Also removes the ring on the ground.
    GoTo(nullptr);
    m_sight.Release();
    m_mercenary.Release();
    m_pet.Release();
    m_reliceLoad.Release();
    if (Model()) {
        // Before the body is released, while there is still a model to undress.
        Dress(*Model(), false);
    }
    m_body.Release();
    m_runs = false;
    m_sentAt = -1;
    m_storyteller = 0;
    m_pPlayerLoader = nullptr;
}

// --- walking ---

void CPlayer::SetDestPosition(Vector3 destination) {
    m_destPosition = destination;
    // A place 0.05 away starts no run, but is kept as the destination all the same.
    if (Model() && glm::distance(destination, GetPosition()) > There) {
        m_body.RunTo(destination);
        m_runs = true;
    }
}

bool CPlayer::CheckReached() const {
    // Height is left out: a destination straight above or below him counts as reached, where a
    // full distance might keep him running on the spot.
    return Common::GetHorizontalDis(m_destPosition, GetPosition()) <= There;
}

void CPlayer::Stand() {
    m_runs = false;
    m_body.Stand(0.2f);
}

void CPlayer::Steer(Vector3 direction) {
    // Otherwise Update would start a talk as soon as he was steered past the one he was going to.
    GoTo(nullptr);
    // Called each frame, this keeps the destination ahead of him. A direction no longer than 0.1
    // starts no run.
    SetDestPosition(GetPosition() + direction);
}

void CPlayer::UpdatePlayerSpeed() {
    if (m_pPlayerLoader) {
        // A table speed of 3 becomes 6 here, while the animation's own speed is passed on
        // unchanged.
        m_body.SetSpeed(2 * m_pPlayerLoader->m_moveSpeed, m_pPlayerLoader->m_AniMoveSpeed);
    }
}

// --- company ---

void CPlayer::ReloadRelice(int32_t reliceID) {
    if (Model()) {
        m_reliceLoad.ReloadRelice(reliceID, *Model());
    }
}

void CPlayer::ReLoadPet(int32_t petID) {
    if (Model()) {
        m_pet.Show(petID, *Model());
    }
}

void CPlayer::ReloadMercenary(const engine::Ref<MercenaryData>& mercenary) {
    // Released first in any case, so an absent mercenary sends the present one away.
    m_mercenary.Release();
    if (mercenary && Model()) {
        m_mercenary.Follow(mercenary, *Model());
    }
}

} // namespace game
