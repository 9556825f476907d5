/*
 * Takes an effect through its states: Update counts the delay and then calls Load,
 * LoadParticleCompleted prepares the object and shows it, and Update ends it when its time is over
 * or its object has gone. End only hides the object, queues the index with CParticleManager and
 * tells the owner; the manager calls Release later. Derived classes join in through Place, before
 * the object is seen, and Shown, after it. The lists of moving parts are filled on loading, and
 * both SetPace and Pause work through them.
 */
#include "game/effects/particles/CParticle.hpp"

#include "engine/animation/Animator.hpp"
#include "engine/animation/ClipPlayer.hpp"
#include "engine/base/Clock.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/Timer.hpp"
#include "game/effects/particles/AnimationDelay.hpp"
#include "game/effects/particles/CParticleManager.hpp"
#include "game/effects/placed/SpriteSheets.hpp"

namespace game {

namespace Clock = engine::Clock;
using engine::Object;

namespace {

// What a fight cannot do without.
bool IsSpecial(const ParticleContent& row) {
    // The kinds are compared by their order in the enum, so one that is added between Chase_Normal
    // and Hook counts as special too.
    constexpr int32_t First = 60030001, Last = 60999999;
    return (row.Sort >= eParticleType::Chase_Normal && row.Sort <= eParticleType::Hook) ||
           (row.Key >= First && row.Key <= Last);
}

template <class T>
void Find(std::vector<engine::Ref<T>>& parts, const Object& object) {
    const std::vector<T*> found = object.GetAllBelow<T>();
    parts.assign(found.begin(), found.end());
}

template <class T, class Function>
void ForEach(const std::vector<engine::Ref<T>>& parts, const Function& function) {
    for (const engine::Ref<T>& part : parts) {
        if (part) {
            function(*part);
        }
    }
}

// So that it is over when its time is.
float SpeedOf(const ParticleContent& row) {
    // An OriginTime of 2 and a LastTime of 4 give half speed. A LastTime below 0, which means for
    // ever, gives a negative quotient and so falls back to 1.
    const float speed = row.OriginTime / row.LastTime;
    return std::isfinite(speed) && speed > 0 ? speed : 1;
}

} // namespace

// The row is kept by reference and must outlive the effect.
CParticle::CParticle(uint32_t index, const ParticleContent& row, bool ignorePause)
    : m_fLastTime(row.LastTime), m_pParticleInfo(row), m_uiParticleIndex(index), m_bIgonrePause(ignorePause),
      m_isSpecial(IsSpecial(row)), m_fSpeed(SpeedOf(row)), m_fStartTime(Clock::GameTime()) {}

Object* CParticle::GetGameObj() const {
    // WaitToDelete comes after Update in the enum, so an effect that has ended still answers with
    // its object until Release takes it away.
    return m_state >= eParticleState::Update && m_ParticleObj ? m_ParticleObj->GetObj() : nullptr;
}

// --- a frame ---

void CParticle::Update() {
    if (m_bPause) {
        // The start moves along with the clock, so that a pause does not use up the delay;
        // m_continueTime simply stands still.
        m_fStartTime += static_cast<double>(Clock::Delta());
        return;
    }
    m_continueTime +=
        m_pParticleInfo.AffectedByTimeScale ? static_cast<double>(Clock::RealDelta()) : TimerEx::DeltaTime();
    if (m_state == eParticleState::Wait) {
        // A delay of 1 second at speed 2 is over after half a second.
        if (Clock::GameTime() - m_fStartTime > static_cast<double>(m_pParticleInfo.DelayTime / m_fSpeed)) {
            Load();
        }
    } else if (m_state == eParticleState::Update) {
        // Set again in each frame, as the time scale may have changed.
        SetPace();
        if (!GetGameObj() || (m_fLastTime >= 0 && m_continueTime > static_cast<double>(m_fLastTime))) {
            Remove();
        }
    }
}

// Some keep their pace while the game is slowed down.
void CParticle::SetPace() const {
    // The lower bound keeps the division from running away when time nearly stands still. At a
    // scale of 0.5 and speed 1 the pace is 2, which makes up for the slowdown.
    const float scale = std::max(Clock::TimeScale(), DEFINE::FLOAT_PAUSE_TIMESCALE);
    const float pace = m_pParticleInfo.AffectedByTimeScale ? m_fSpeed / scale : m_fSpeed * Common::CopyTimeScale;
    ForEach(m_layers, [&](engine::ParticleSystem& layer) { layer.pace = pace; });
    ForEach(m_sheets, [&](SpriteSheet& sheet) { sheet.Pace = pace; });
    if (ParticleType() != eParticleType::Hook) { // which flies as it likes
        ForEach(m_anis, [&](engine::ClipPlayer& clips) { clips.speed = pace; });
        ForEach(m_animators, [&](engine::Animator& animator) { animator.speed = pace; });
    }
}

void CParticle::Pause(bool pause) {
    if (m_bIgonrePause || (!pause && !m_bPause)) { // what has come meanwhile must not begin again
        return;
    }
    m_bPause = pause;
    ForEach(m_layers, [&](engine::ParticleSystem& layer) { pause ? layer.Pause() : layer.Play(); });
    ForEach(m_anis, [&](engine::ClipPlayer& clips) {
        const bool playsByItself = std::exchange(clips.playsByItself, false); // it goes on, and not from its beginning
        clips.SetEnabled(!pause);
        clips.playsByItself = playsByItself;
    });
    ForEach(m_animators, [&](engine::Animator& animator) { animator.SetEnabled(!pause); });
    // While paused, Update returns before SetPace, so the 0 holds; afterwards the next SetPace
    // puts the scaled pace back.
    ForEach(m_sheets, [&](SpriteSheet& sheet) { sheet.Pace = pause ? 0 : m_fSpeed; });
}

// --- its object ---

void CParticle::Load() {
    // Before LoadObject, because LoadParticleCompleted turns away unless it finds this state.
    m_state = eParticleState::Create;
    m_ParticleObj = std::make_unique<CObject>(m_pParticleInfo.Path);
    m_ParticleObj->ObjectType = eObjectType::Particle;
    m_ParticleObj->IsMemoryFactory = true;
    m_ParticleObj->IsShow = false;
    m_ParticleObj->Layer = DEFINE::EFFECT_LAYER;
    m_ParticleObj->CallBack = [this](Object* object) { LoadParticleCompleted(object); };
    m_ParticleObj->LoadObject();
}

void CParticle::LoadParticleCompleted(Object* object) {
    if (object) {
        object->SetActive(false); // it begins when it is shown
    }
    // The effect was ended while it was loading; its object is hidden by now and Release will see
    // to it.
    if (m_state != eParticleState::Create) {
        return;
    }
    if (!object || !(m_ignoreActive || m_isSpecial || s_open)) {
        Remove();
        return;
    }
    // From here on GetGameObj answers, which Place and Shown may rely on.
    m_state = eParticleState::Update;
    // Update has also counted the time spent waiting and loading, which must not shorten the show.
    m_continueTime = 0;
    object->GetTransform().SetLocalScale({m_pParticleInfo.Scale.x, 1, m_pParticleInfo.Scale.y});
    Find(m_layers, *object);
    Find(m_anis, *object);
    Find(m_animators, *object);
    Find(m_sheets, *object);
    for (AnimationDelay* const delay : object->GetAllBelow<AnimationDelay>()) {
        delay->Speed = m_fSpeed;
    }
    if (!Place(*object)) {
        Remove();
        return;
    }
    Show(*object);
    SetPace();
    // A pause that came during loading found the lists empty, so it is applied again. It has to
    // follow SetPace, which would otherwise start the sheets again.
    if (m_bPause) {
        Pause(true);
    }
    Shown(*object);
}

// With all its parts: some may have gone when it was used before.
void CParticle::Show(Object& object) const {
    for (const auto& child : object.Children()) {
        child->SetActive(true);
    }
    object.SetActive(m_bParticleEnabled);
    for (AnimationDelay* const delay : object.GetAllBelow<AnimationDelay>()) {
        delay->ResetTime();
    }
}

void CParticle::SetParticleEnabled(bool enabled) {
    m_bParticleEnabled = enabled;
    if (Object* const object = GetGameObj()) {
        object->SetActive(enabled);
    }
}

// --- its end ---

void CParticle::Remove() {
    if (m_state != eParticleState::WaitToDelete) {
        End();
    }
}

void CParticle::End() {
    if (Object* const object = GetGameObj()) {
        object->SetActive(false);
    }
    // Set before the owner is told, so that a Remove from his callback does nothing.
    m_state = eParticleState::WaitToDelete;
    CParticleManager::GetInst().AddDestroyParticle(m_uiParticleIndex);
    TellOwner();
}

void CParticle::TellOwner() const {
    // A copy, so that the function stays alive while it runs even if it sets another handle.
    if (const auto callback = m_destoryCallback) {
        callback(m_uiParticleIndex);
    }
}

void CParticle::Release(eObjectDestroyType type) {
    m_state = eParticleState::WaitToDelete;
    // Taken out of the member, so a second Release finds nothing to destroy.
    if (const std::unique_ptr<CObject> object = std::move(m_ParticleObj)) {
        if (object->GetObj()) {
            object->GetObj()->SetActive(false);
        }
        object->DestroyGameObject(type);
    }
}

} // namespace game
