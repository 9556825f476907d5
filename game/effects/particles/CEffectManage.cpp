/*
 * Keeps at most one mark of each kind and moves it every frame. SetEffect reads the row, replaces
 * the last mark of that kind and begins to load the new object. Update passes over a mark until
 * its object is there, then asks Shows whether it is due and puts it around the hero or under the
 * pointer. All marks share the avatar that was given last.
 */
#include "game/effects/particles/CEffectManage.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/Camera.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/tables/HolderManager.hpp"

namespace game {

using engine::Vector3;

CEffectManage::CEffectManage() = default;
CEffectManage::~CEffectManage() = default;

void CEffectManage::SetEffect(uint32_t dwEffectID, engine::Object& avatar, float reach) {
    const SkillEffectContent* const row = HolderManager::m_SkillEffectHolder.GetStaticInfo(dwEffectID);
    // An unknown id counts as None, so it leaves the marks and the avatar as they were.
    const auto kind = row ? eAvatarEffect{row->EffectType} : eAvatarEffect::None;
    if (kind != eAvatarEffect::SkillSelectRange && kind != eAvatarEffect::Projector) {
        return;
    }
    m_pAvatar = &avatar;
    Mark& mark = m_EffectDict[kind];
    if (mark.object) {
        mark.object->DestroyGameObject(eObjectDestroyType::Normal);
    }
    // The time runs from here and not from the end of loading, so a slow load uses up part of the
    // delay or of the showing.
    mark = {row, std::make_unique<CObject>(row->Path), engine::Clock::GameTime(), reach};
    mark.object->ObjectType = eObjectType::Particle;
    mark.object->IsMemoryFactory = true;
    mark.object->IsShow = false;
    mark.object->LoadObject();
}

bool CEffectManage::Shows(const Mark& mark) const {
    // With DelayTime 0.5 and LastTime 2 it shows from 0.5 until just before 2.5 seconds after
    // SetEffect. A LastTime of -1 has no end.
    const double time = engine::Clock::GameTime() - mark.start - static_cast<double>(mark.row->DelayTime);
    return m_pAvatar && time >= 0 && (mark.row->LastTime == -1 || time < static_cast<double>(mark.row->LastTime));
}

void CEffectManage::Update() {
    for (const auto& [kind, mark] : m_EffectDict) {
        engine::Object* const object = mark.object->GetObj();
        if (!object) {
            continue;
        }
        const bool shows = Shows(mark);
        if (shows && kind == eAvatarEffect::Projector) {
            PutUnderFinger(mark);
        } else if (shows) {
            PutAroundHero(mark);
        }
        // Switched on only after it has been placed, so that it does not appear for a moment where
        // it was before.
        object->SetActive(shows);
    }
}

void CEffectManage::PutAroundHero(const Mark& mark) const {
    engine::Transform& place = mark.object->GetObj()->GetTransform();
    place.SetPosition(m_pAvatar->GetTransform().Position());
    const StringList& drawnFor = mark.row->ExtraArgToSingleList; // metres
    const float radius = drawnFor.empty() ? 0 : engine::ParseFloat(drawnFor[0]).value_or(0);
    // A reach of 6 with a mark drawn for 4 gives a scale of 1.5. If either is missing the scale is
    // 1, which also avoids dividing by zero.
    place.SetLocalScale(Vector3(mark.reach > 0 && radius > 0 ? mark.reach / radius : 1));
}

// A little nearer to the eye than the ground, so that nothing cuts it. Where there is no level ground it stays.
void CEffectManage::PutUnderFinger(const Mark& mark) const {
    constexpr float Sight = 200, Nearer = 5, Level = 0.2f;
    const engine::Camera* const eye = CCamera::GetInst().GetCamera();
    if (!eye) {
        return;
    }
    const engine::Ray ray = eye->RayThrough(engine::Input::PointerPosition());
    engine::Transform& place = mark.object->GetObj()->GetTransform();
    const auto ground = engine::Physics::Cast(ray, Sight, 1u << DEFINE::TERRAINLAYER);
    // A normal with a y of 0.2 belongs to a face about 78 degrees steep; anything steeper is
    // passed over.
    if (ground && std::abs(ground->normal.y) > Level) {
        // Moved back along the ray itself, so it still lies under the finger on the screen.
        place.SetPosition(ground->point - ray.direction * Nearer);
    }
    const StringList& spin = mark.row->ExtraArgToSingleList; // to the right? and degrees a second
    if (spin.size() > 1) {
        // The entries "1" and "90" turn it by 1.8 degrees in a frame of 0.02 seconds; a first
        // entry of 0, or one that is no number, turns it the other way.
        const float side = engine::ParseInt32(spin[0]).value_or(0) != 0 ? 1.0f : -1.0f;
        const float degrees = side * engine::ParseFloat(spin[1]).value_or(0) * engine::Clock::Delta();
        place.SetLocalRotation(place.LocalRotation() * engine::FromEuler({0, degrees, 0}));
    }
}

void CEffectManage::Release() {
    for (const auto& [kind, mark] : m_EffectDict) {
        mark.object->DestroyGameObject(eObjectDestroyType::Normal);
    }
    m_EffectDict.clear();
}

} // namespace game
