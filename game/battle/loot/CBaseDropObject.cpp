/*
 * Carries one dropped thing from its loading to the hero's bag. When the object is loaded the
 * state becomes Created; from then on each frame hands the place of the hero's spine to the
 * subclass's Move, which leads through rising and waiting to flying, and sets Dead on arrival. The
 * next frame pays out and asks the manager to remove the thing. The state None stands at both
 * ends, before it appears and after it is given, and keeps it from being given twice.
 */
#include "game/battle/loot/CBaseDropObject.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/RigidBody.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/loot/CDropObjectManager.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ScriptTables.hpp"

namespace game {

using engine::Vector3;

namespace {

// Chooses only the sound of picking up; an item without a row counts as no stone.
bool IsStone(const ItemData& item) {
    const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(item.ItemID());
    return row && (row->Sort == eItemType::DiamoneItem || row->Sort == eItemType::Fuwen);
}

} // namespace

void CBaseDropObject::Init(int32_t nIndex, const std::string& path, Vector3 position) {
    m_nIndex = nIndex;
    m_obj = std::make_unique<CObject>(path);
    // The wished place is first moved onto the navigation mesh, so that the thing appears above
    // ground where he can walk.
    m_obj->BornPosition = Common::NavSamplePosition(position) + engine::Up * Height();
    m_obj->Name = std::to_string(nIndex);
    m_obj->IsMemoryFactory = true;
    m_obj->Layer = DEFINE::DROPOBJECT_LAYER;
    m_obj->ObjectType = eObjectType::DropObject;
    // The callback holds a bare pointer to this drop, so it must not run after the drop is gone.
    m_obj->CallBack = [this](engine::Object* object) {
        // The state stays None here, so a later Give finds nothing left to hand over.
        if (!object) { // there is nothing that could fly to him
            MyLog::LogError("加载资源失败");
            CDropObjectManager::AddBooty(m_item);
            CDropObjectManager::GetInst().AddDeleteList(m_nIndex);
            return;
        }
        m_state = eDropObjectState::Created;
        Appear(*object);
    };
    m_obj->LoadObject();
}

void CBaseDropObject::Update() {
    engine::Object* const object = m_obj->GetObj();
    engine::Object* const spine = Avatar::GetInst().Body().Bone("BP_Spine");
    // Without the object or the hero's spine everything stands still, even a payout that is due;
    // it follows when both are there.
    if (!object || !spine) {
        return;
    }
    if (m_state == eDropObjectState::Dead) {
        // Cleared before the payout, so that a Give that comes before the manager removes the
        // thing does nothing.
        m_state = eDropObjectState::None;
        Dead();
        return;
    }
    Move(*object, spine->GetTransform().Position());
}

bool CBaseDropObject::IsNear() const {
    const engine::Object* const object = m_obj->GetObj();
    const engine::Object* const spine = Avatar::GetInst().Body().Bone("BP_Spine");
    return object && spine && IsNear(*object, spine->GetTransform().Position());
}

bool CBaseDropObject::IsNear(const engine::Object& object, Vector3 target) const {
    // Height does not count: a thing floating above him is as near as one at his feet.
    return Common::GetHorizontalDis(object.GetTransform().Position(), target) <= m_row.Radius;
}

void CBaseDropObject::FlyToHim(engine::Object& object, Vector3 target, float acceleration, float nearEnough) {
    const float seconds = engine::Clock::Delta();
    const Vector3 from = object.GetTransform().Position();
    m_speed += acceleration * seconds;
    // The speed has already grown when the step is taken: from 10 with acceleration 30, a frame of
    // 0.1 seconds gives speed 13 and a step of 1.3 + 0.15 = 1.45 metres.
    const float step = seconds * m_speed + acceleration * seconds * seconds / 2;
    // The step is cut to the distance left, or a fast thing would shoot past him and turn back.
    const Vector3 place = from + engine::Normalized(target - from) * std::min(step, glm::distance(target, from));
    object.GetTransform().SetPosition(place);
    // At high speed the step outgrows nearEnough, and whatever the next step would cover counts as
    // arrived.
    if (Common::GetHorizontalDis(place, target) <= std::max(step, nearEnough)) {
        m_state = eDropObjectState::Dead;
    }
}

bool CBaseDropObject::IsGold() const {
    return m_item->ItemID() == static_cast<int32_t>(DEFINE::ITEM_GOLD);
}

// Hands over without the sound, the script and the gold sign that Dead brings. It works in every
// state but None, so also for a thing that is still rising or has just arrived.
void CBaseDropObject::Give() {
    if (m_state == eDropObjectState::None) { // it has not appeared, or he has it
        return;
    }
    m_state = eDropObjectState::None;
    if (m_row.DeadScript == 0 || IsGold()) {
        CDropObjectManager::AddBooty(m_item);
    }
    CDropObjectManager::GetInst().AddDeleteList(m_nIndex);
}

// A script decides what he gets, if there is one; gold is his in any case, once.
void CBaseDropObject::Dead() {
    constexpr int32_t Clink = 3050; // AudioContent
    const bool gold = IsGold();
    // Gold is asked first, then stones; all the rest shares the common sound.
    CMusicManager::GetInst().CreateUISound(gold               ? DEFINE::GOLD_SOUNDID
                                           : IsStone(*m_item) ? Clink
                                                              : DEFINE::PICK_UP_SOUNDID);
    if (m_row.DeadScript != 0) {
        ScriptManager::RequestScript(static_cast<uint32_t>(m_row.DeadScript), Avatar::GetInst());
    }
    if (m_row.DeadScript == 0 || gold) {
        CDropObjectManager::AddBooty(m_item);
    }
    if (gold) {
        CDropObjectManager::ShowGold(m_item->Num());
    }
    CDropObjectManager::GetInst().AddDeleteList(m_nIndex);
}

// --- thrown up ---

void CLineChaseDropObject::Appear(engine::Object& object) {
    // The speed with which the straight flight will begin; it is not used for the throw.
    m_speed = 10;
    if (auto* const body = object.Get<engine::RigidBody>()) {
        body->gravity = true;
    }
}

void CLineChaseDropObject::Move(engine::Object& object, Vector3 target) {
    auto* const body = object.Get<engine::RigidBody>();
    switch (m_state) {
    // Lasts a single frame, so the throw happens once. Without a rigid body the thing stays where
    // it appeared, but goes through the same states.
    case eDropObjectState::Created: {
        const auto angle = [] { return static_cast<float>(engine::Random::Below(360)); };
        object.GetTransform().SetAngles({angle(), angle(), angle()});
        if (body) {
            const auto aside = [] { return static_cast<float>(engine::Random::Between(-1, 1)); };
            body->AddForce(Vector3(aside(), 5, aside()) * 100.0f);
        }
        m_riseTimer.SetTimer(engine::Random::Between(1.5f, 2.5f));
        m_state = eDropObjectState::Rise;
        break;
    }
    case eDropObjectState::Rise:
        if (m_riseTimer.IsExpired(false)) {
            if (body) {
                // Gravity and the remaining velocity must go before the wait, or physics would
                // keep moving the thing while FlyToHim sets its position.
                body->gravity = false;
                body->SetVelocity(Vector3(0));
            }
            m_state = eDropObjectState::Wait;
        }
        break;
    case eDropObjectState::Wait:
        // There is no time limit: it waits until he comes within the row's radius.
        if (IsNear(object, target)) {
            m_state = eDropObjectState::LineFly;
        }
        break;
    case eDropObjectState::LineFly:
        FlyToHim(object, target, 30, 0.25f);
        break;
    default:
        break;
    }
}

// --- floating ---

void CLineChaseAndCircleDropObject::Appear(engine::Object& object) {
    object.SetActive(false); // its effects begin again
    object.SetActive(true);
}

void CLineChaseAndCircleDropObject::Move(engine::Object& object, Vector3 target) {
    constexpr float Highest = 1.5f, RisePace = 1.2f, Longest = 3;
    const float seconds = engine::Clock::Delta();
    engine::Transform& place = object.GetTransform();
    switch (m_state) {
    case eDropObjectState::Created:
        m_state = eDropObjectState::Rise;
        break;
    case eDropObjectState::Rise:
        place.SetPosition(place.Position() + engine::Up * (seconds * RisePace));
        m_height += seconds * RisePace;
        // The rise takes 1.5 / 1.2 = 1.25 seconds and, with the metre of Height, ends about 2.5
        // metres above the ground.
        if (m_height >= Highest) {
            m_state = eDropObjectState::Wait;
        }
        break;
    case eDropObjectState::Wait:
        if (IsNear(object, target)) {
            // The three seconds count from the moment he comes near, not from the drop.
            m_liveTimer.SetTimer(Longest);
            m_state = eDropObjectState::CircleFly;
        }
        break;
    case eDropObjectState::CircleFly:
        // Starts from 0 and grows by 2 a second, so after half a second it is 1 and the pace at
        // most 15 metres a second.
        m_speed += 2 * seconds;
        // Only 6 percent of the new direction enters in a frame, and that bends the path into a
        // curve. The vector starts at zero and never grows longer than 1.
        m_velocity = glm::mix(m_velocity, engine::Normalized(target - place.Position()), 0.06f);
        place.SetPosition(place.Position() + m_velocity * (seconds * 15 * m_speed));
        if (Common::GetHorizontalDis(place.Position(), target) <= 0.5f) {
            m_state = eDropObjectState::Dead;
        } else if (m_liveTimer.IsExpired(false)) {
            // The speed is carried over: after three seconds of curve it is about 6, and FlyToHim
            // adds 20 a second to that.
            m_state = eDropObjectState::LineFly;
        }
        break;
    case eDropObjectState::LineFly:
        FlyToHim(object, target, 20, 1);
        break;
    default:
        break;
    }
}

} // namespace game
