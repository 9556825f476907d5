// One thing on the ground, and the two ways in which it comes to the hero.
#pragma once

#include "game/core/objects/CObject.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/save/ItemData.hpp"

#include <memory>

namespace engine {
class RigidBody;
}

namespace game {

struct DropObjectContent;

enum class eDropObjectState { None, Created, Rise, Wait, CircleFly, LineFly, Dead };

class CBaseDropObject {
public:
    CBaseDropObject(const DropObjectContent& row, engine::Ref<ItemData> item) : m_row(row), m_item(std::move(item)) {}
    virtual ~CBaseDropObject() = default;

    void Init(int32_t nIndex, const std::string& path, engine::Vector3 position);
    void Update(); // once a frame
    void Give();   // at once, from wherever it is
    bool IsNear() const;
    eDropObjectState State() const { return m_state; }

protected:
    virtual float Height() const = 0; // above the ground, where it appears
    virtual void Appear(engine::Object& object) = 0;
    virtual void Move(engine::Object& object, engine::Vector3 target) = 0;

    // Straight to him, faster and faster; it is his when it is so near.
    void FlyToHim(engine::Object& object, engine::Vector3 target, float acceleration, float nearEnough);
    bool IsNear(const engine::Object& object, engine::Vector3 target) const; // enough to be drawn to him

    eDropObjectState m_state = eDropObjectState::None;
    float m_speed = 0;

private:
    void Dead();
    bool IsGold() const;

    const DropObjectContent& m_row;
    engine::Ref<ItemData> m_item;
    int32_t m_nIndex = 0;
    std::unique_ptr<CObject> m_obj;
};

// Thrown up, it falls and lies there; then it flies straight to him.
class CLineChaseDropObject : public CBaseDropObject {
public:
    using CBaseDropObject::CBaseDropObject;

private:
    float Height() const override { return 2; }
    void Appear(engine::Object& object) override;
    void Move(engine::Object& object, engine::Vector3 target) override;

    FightTimer m_riseTimer;
};

// It floats, and comes to him in a curve; one that misses him for too long flies straight.
class CLineChaseAndCircleDropObject : public CBaseDropObject {
public:
    using CBaseDropObject::CBaseDropObject;

private:
    float Height() const override { return 1; }
    void Appear(engine::Object& object) override;
    void Move(engine::Object& object, engine::Vector3 target) override;

    float m_height = 0; // risen so far
    engine::Vector3 m_velocity{0};
    FightTimer m_liveTimer;
};

} // namespace game
