/*
 * A step of a story that turns the hero towards a point, runs him there or puts him there at once.
 * Init works out the rotation and its speed, Enter starts the run or the walking clip, ForUpdate
 * turns him and watches for the end, and Leave stops him or sets the final pose. Runs are carried
 * out by Avatar in battles and by CPlayer elsewhere.
 */
#include "game/world/stories/CAvatarMoveStory.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/base/Clock.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/GameState.hpp"
#include "game/world/town/CPlayer.hpp"

namespace game {

namespace {

bool InBattle() {
    return GetCurrentState() == eGameState::Battle;
}

} // namespace

void CAvatarMoveStory::Init(const SceneStoryContent& info) {
    CBaseStory::Init(info);
    const engine::Object* const hero = Hero();
    if (hero && Shall(Turn)) {
        engine::Vector3 there = info.PointDirect - hero->GetTransform().Position();
        // Without the height he stays upright. A point right above or below him then leaves no
        // direction, and he keeps his rotation.
        there.y = 0;
        const engine::Quaternion now = hero->GetTransform().Rotation();
        m_rotation = there == engine::Vector3(0) ? now : engine::LookRotation(there);
        // Spreads the whole turn over AnimationTime: an angle of 90 in half a second gives a speed
        // of 180.
        m_rotationSpeed = engine::Angle(now, m_rotation) / AnimationTime();
    }
    // A direct step needs no updates: Leave puts him there.
    if (!hero || IsDirect()) {
        End();
    }
}

void CAvatarMoveStory::Enter() {
    if (Shall(Run)) {
        RunThere();
    } else if (Shall(Turn)) {
        Play("walk");
    }
}

void CAvatarMoveStory::RunThere() const {
    if (InBattle()) {
        Avatar::GetInst().Command(
            RunToCommandArg{.dstPosition = Row().PointDirect, .bDirectionTurn = true, .bUsePathFinding = true});
    } else {
        CPlayer::GetInst().SetDestPosition(Row().PointDirect);
    }
}

void CAvatarMoveStory::ForUpdate() {
    engine::Object* const hero = Hero();
    if (!hero) {
        return;
    }
    engine::Transform& place = hero->GetTransform();
    if (Shall(Turn)) {
        place.SetRotation(
            engine::RotateTowards(place.Rotation(), m_rotation, m_rotationSpeed * engine::Clock::Delta()));
    }
    constexpr float There = 0.5f; // metres
    // Only a run has to arrive first, within half a metre and without regard to height; a turn
    // alone does not hold the step open.
    if (!Shall(Run) || Common::GetHorizontalDis(place.Position(), Row().PointDirect) <= There) {
        EndIfOpen();
    }
}

void CAvatarMoveStory::Leave() {
    if (InBattle()) {
        Avatar::GetInst().Stand();
    }
    // PutThere uses the hero without a check, so the check has to be made here.
    if (Hero() && IsDirect()) {
        PutThere();
    } else if (Shall(Turn)) {
        Play("idle");
    }
}

void CAvatarMoveStory::PutThere() const {
    // With a turn asked for, only the rotation is set and the place stays.
    if (Shall(Turn)) {
        Hero()->GetTransform().SetRotation(m_rotation);
    } else if (Shall(Run)) {
        Hero()->GetTransform().SetPosition(Row().PointDirect);
        // He has jumped, so the camera is told to follow after his new place is set.
        FollowHero(eCAMERAFOLLOW::DIRECT);
    }
}

void CAvatarMoveStory::Play(const char* action) {
    constexpr float Fade = 0.1f;
    if (auto* const animator = Hero() ? Hero()->GetBelow<engine::Animator>() : nullptr) {
        animator->CrossFade(action, Fade);
    }
}

} // namespace game
