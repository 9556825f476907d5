// Lines that places and screens draw through points: flat ribbons, whose texture runs across them from one sample to
// the next.
#pragma once

#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"

namespace game {

class WayPointLine : public engine::Component {
public:
    std::vector<engine::Ref<engine::Object>> WayPoint;
    float Width = 1;
    int SmoothArg = 10; // samples a point

protected:
    struct Sample {
        int number; // from 1 on
        int section;
        engine::Vector3 from, to;
    };
    std::vector<Sample> Samples(bool world) const; // of the whole way; local places unless `world`
    // A ribbon of those in the first sections, on this object. `across`: the axis that it lies across.
    void Draw(const std::vector<Sample>& samples, int sections, engine::Vector3 across);
    static void DescribeLine(engine::Fields& fields);
};

// In the plane of a screen.
class LineMesh final : public WayPointLine {
public:
    void Reset(); // draws all of it
    static void Describe(engine::Fields& fields) { DescribeLine(fields); }
};

// On the ground: up to a point it is drawn, and from there to another one it is dashed. It also hears these operations
// as messages.
class MapWayPoint_line final : public WayPointLine {
public:
    engine::Ref<engine::Object> cubeClone; // a dash

    void SetCurr(const std::string& arg); // "point$end of the dashes"; "0" instead of one: none
    void SetDashedVisible(bool visible);
    void PlayDashedAnimation(engine::Object* receiver); // one by one; then he is told "DashedPlayFinished"

    void OnUpdate() override;
    void OnMessage(const std::string& name, const engine::Value& argument) override;
    static void Describe(engine::Fields& fields);

private:
    void AddDashes(const std::vector<Sample>& samples, int first, int end);

    engine::Ref<engine::Object> m_dashes;
    engine::Ref<engine::Object> m_receiver;
    bool m_dashedPlay = false;
    size_t m_nDashedIndex = 0;
};

} // namespace game
