// Words that stand before the game's camera for a moment: how each kind moves and fades. Each is a group of quads, made
// and taken back by FlywordFactory.
#pragma once

#include "engine/render/Renderer.hpp"
#include "engine/scene/ComponentKind.hpp"

#include <functional>
#include <vector>

namespace game {

class Flyword_base : public engine::Component {
public:
    std::function<void()> callback; // it has gone
    void SetShown(bool shown);
    virtual void Reset(); // from its beginning

protected:
    void OnWake() override;
    void SetAlpha(float alpha);
    void SetScale(float scale);
    void Move(engine::Vector3 way); // in the world
    float Elapsed() const;          // of the present phase
    void BeginPhase();

private:
    std::vector<engine::Ref<engine::Renderer>> m_mrs;
    double m_startTime = 0;
};

// Damage: of our side it is thrown aside, of the others it rises, larger over large ones.
class Flyword_damage final : public Flyword_base {
public:
    float EnemyScale = 0; // 0: of our side
    void Reset() override;
    void OnUpdate() override;

private:
    float m_horizontalSpeed = 0;
    float m_verticalSpeed = 0;
    float m_lastTime = 0;
    float m_delay = 0;
};

// Appears large, settles, waits, and fades as it rises.
class Flyword_settling : public Flyword_base {
public:
    void Reset() override;
    void OnUpdate() override;

protected:
    struct Look {
        float from, to;  // size
        float up, aside; // where it begins
    };
    explicit Flyword_settling(Look look) : m_look(look) {}

private:
    enum class Phase { Scale, Stay, FadeOut };
    Look m_look;
    Phase m_state = Phase::Scale;
    float m_alpha = 1;
};

struct Flyword_bingo final : Flyword_settling { // critical hits
    Flyword_bingo() : Flyword_settling({3, 2, 1.2f, 1}) {}
};
struct Flyword_heal final : Flyword_settling {
    Flyword_heal() : Flyword_settling({2, 1.2f, 1.5f, 0.2f}) {}
};

// A blow that hurts: it comes down from above all others, waits, and shrinks to nothing.
class Flyword_crit final : public Flyword_base {
public:
    void Reset() override;
    void OnUpdate() override;

private:
    enum class Phase { ZoomOut, Stay, ZoomIn };
    Phase m_state = Phase::ZoomOut;
};

// A dodge: it slips away to one side.
class Flyword_miss final : public Flyword_base {
public:
    float moveDir = 1; // 1: to the right of the screen
    void Reset() override;
    void OnUpdate() override;

private:
    bool m_moves = false;
    float m_alpha = 1;
};

} // namespace game
