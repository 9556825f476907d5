/*
 * Loads one effect, copies it into a fixed pool of groups and sends these down in turn. OpenRain
 * asks for the effect and its callback calls Build; from then on OnUpdate starts a waiting group
 * through Spawn and moves them all. Whether a group is active is the pool's only state: Spawn
 * wakes an inactive one, and OnUpdate puts it to sleep at the bottom. When whoever is followed or
 * the camera is gone, it closes and all groups sleep.
 */
#include "game/effects/weather/RainManage.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/Template.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

constexpr int Groups = 3;
constexpr float Density = 1; // seconds between two of them

void RainManage::OpenRain(Object& followed, Object& camera, const std::string& path, float speed) {
    m_followTrans = &followed;
    m_followCam = &camera;
    m_speed = speed;
    // A call while it is open, or after the groups were built, ends here: the new followed object,
    // camera and speed are already taken over, and nothing loads twice.
    if (std::exchange(m_open, true) || !m_groups.empty()) {
        return;
    }
    LoadHelp::LoadObject("", path, LoadPriority::Normal,
                         [self = engine::Ref<RainManage>(this)](const std::string&, const auto& asset) {
                             const auto drops = asset.template As<engine::Template>();
                             if (self && drops) {
                                 self->Build(*drops);
                             } else if (self) {
                                 self->m_open = false;
                                 MyLog::LogError("RainManage LoadCompleted the assect is null");
                             }
                         });
}

void RainManage::Build(const engine::Template& drops) {
    const auto* const layer = drops.Root().GetBelow<engine::ParticleSystem>();
    const Vector3 box = layer ? layer->settings.box : Vector3(0);
    // Without a particle layer the box is zero, so both copies stand in the middle and a group
    // sleeps as soon as it is level with the followed object.
    m_half = box.y / 2;
    // Counts as a full wait, so that the first group begins with the next update.
    m_sinceLast = Density;
    for (int i = 0; i < Groups; ++i) {
        Object& group = Object::Make("RainGroup", &GetObject());
        group.SetActive(false);
        for (const float side : {-0.5f, 0.5f}) {
            engine::Copy(drops.Root(), &group).GetTransform().SetLocalPosition({side * box.x, 0, 0});
        }
        m_groups.emplace_back(&group);
    }
}

void RainManage::OnUpdate() {
    if (!m_followTrans || !m_followCam) {
        m_open = false;
    }
    m_sinceLast += engine::Clock::Delta();
    if (m_open && m_sinceLast >= Density) {
        Spawn();
    }
    // Waiting groups sink too, which does no harm, as Spawn places them anew. One that falls
    // sleeps when its middle is half a box below the followed object: from 12 metres above, with a
    // box 20 high and a speed of 10, that takes 2.2 seconds, so three groups are enough for one
    // each second.
    for (const engine::Ref<Object>& group : m_groups) {
        engine::Transform& place = group->GetTransform();
        place.SetPosition(place.Position() - engine::Up * (m_speed * engine::Clock::Delta()));
        if (!m_followTrans || !m_followCam ||
            place.Position().y <= m_followTrans->GetTransform().Position().y - m_half) {
            group->SetActive(false);
        }
    }
}

void RainManage::Spawn() {
    const auto waits = std::ranges::find_if(m_groups, [](const auto& group) { return !group->Active(); });
    // While all groups fall, or none is built yet, m_sinceLast keeps growing, and the next one to
    // come free starts at once.
    if (waits == m_groups.end()) {
        return;
    }
    m_sinceLast = 0;
    const engine::Transform& eye = m_followCam->GetTransform();
    const Vector3 below = m_followTrans->GetTransform().Position();
    engine::Transform& place = (*waits)->GetTransform();
    place.SetPosition({below.x, eye.Position().y, below.z});
    // Only the camera's heading counts; without its tilt the two boxes stay upright and level.
    place.SetForward(eye.Forward() * Vector3(1, 0, 1));
    (*waits)->SetActive(true);
}

} // namespace game
