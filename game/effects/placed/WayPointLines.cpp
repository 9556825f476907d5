/*
 * Turns a list of points into a ribbon mesh and, on the ground, into a row of dashes. Samples cuts
 * the smooth way into short pieces that know their section, and Draw joins those of the first
 * sections. LineMesh draws them all; MapWayPoint_line stops the ribbon at the current point and
 * fills the sections after it with copies of cubeClone. Those can then be switched on one after
 * another, by a counter that OnUpdate advances.
 */
#include "game/effects/placed/WayPointLines.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/Template.hpp"
#include "game/effects/placed/Way.hpp"

namespace game {

REGISTER_COMPONENT(LineMesh);
REGISTER_COMPONENT(MapWayPoint_line);

using engine::Object;
using engine::Vector3;

// --- what both do ---

std::vector<WayPointLine::Sample> WayPointLine::Samples(bool world) const {
    std::vector<Vector3> points;
    for (const engine::Ref<Object>& point : WayPoint) {
        const engine::Transform* const place = point ? &point->GetTransform() : nullptr;
        // An absent point still takes its place, at the origin, so that section numbers go on
        // matching the indices of WayPoint.
        points.push_back(!place ? Vector3(0) : world ? place->Position() : place->LocalPosition());
    }
    const Way way(points);
    const int count = way.Empty() ? 0 : SmoothArg * static_cast<int>(points.size());
    std::vector<Sample> samples;
    for (int i = 1; i <= count; ++i) {
        const float part = static_cast<float>(i) / static_cast<float>(count);
        // For the last sample this lies beyond 1, where the way runs on, so that even the end has
        // a direction.
        const float next = static_cast<float>(i + 1) / static_cast<float>(count);
        samples.push_back({i, way.SectionAt(part), way.At(part), way.At(next)});
    }
    return samples;
}

void WayPointLine::Draw(const std::vector<Sample>& samples, int sections, Vector3 across) {
    engine::Mesh::Content ribbon;
    std::vector<uint32_t>& triangles = ribbon.parts.emplace_back();
    for (const Sample& sample : samples) {
        // Samples come in the order of their sections, so nothing after this one can belong to the
        // ribbon. With 0 sections the mesh is empty.
        if (sample.section >= sections) {
            break;
        }
        // At right angles to both the axis and the direction of travel, half the width to each
        // side.
        const Vector3 side = engine::Normalized(glm::cross(across, sample.to - sample.from)) * (Width / 2);
        // Alternates between 1 and 0, so the texture spans one piece and is mirrored on the next.
        const float u = static_cast<float>(sample.number % 2);
        const auto first = static_cast<uint32_t>(ribbon.positions.size());
        ribbon.positions.insert(ribbon.positions.end(), {sample.from - side, sample.from + side});
        ribbon.uvs.insert(ribbon.uvs.end(), {{u, 0}, {u, 1}});
        if (first > 0) {
            // Two triangles join the previous pair of corners to this one; for the second pair
            // they are 0, 1, 2 and 3, 2, 1.
            triangles.insert(triangles.end(), {first - 2, first - 1, first, first + 1, first, first - 1});
        }
    }
    ribbon.colors.assign(ribbon.positions.size(), engine::Color().ToBytes());
    GetObject().GetOrAdd<engine::MeshRenderer>().SetMesh(engine::MakeShared<engine::Mesh>(std::move(ribbon)));
}

void WayPointLine::DescribeLine(engine::Fields& fields) {
    fields.Add("points", &WayPointLine::WayPoint);
    fields.Add("width", &WayPointLine::Width);
    fields.Add("samples", &WayPointLine::SmoothArg);
}

// --- on a screen ---

void LineMesh::Reset() {
    // There is one section fewer than there are points, so this limit cuts nothing off.
    Draw(Samples(false), static_cast<int>(WayPoint.size()), engine::Forward);
}

// --- on the ground ---

void MapWayPoint_line::SetCurr(const std::string& arg) {
    const std::vector<std::string_view> names = engine::Split(arg, '$');
    if (names[0].empty()) {
        return;
    }
    const auto placeOf = [&](std::string_view name) {
        const auto found =
            std::ranges::find_if(WayPoint, [&](const auto& point) { return point && point->Name() == name; });
        return found == WayPoint.end() ? -1 : static_cast<int>(found - WayPoint.begin());
    };
    const int whole = static_cast<int>(WayPoint.size());
    // An unknown name draws the whole line, while an unknown end gives -1 and thus no dashes. With
    // points a, b, c, the text "b$c" gives 1 and 2: the ribbon covers section 0 and the dashes
    // section 1.
    const int current = names[0] == "0" ? 0 : placeOf(names[0]) >= 0 ? placeOf(names[0]) : whole;
    const int end = names.size() > 1 && names[1] != "0" ? placeOf(names[1]) : 0;
    // The mesh takes world places as its own coordinates, which holds only with the object at the
    // origin. It moves before the sampling, in case the points hang below it.
    GetTransform().SetPosition(Vector3(0)); // its points are those of the world
    const std::vector<Sample> samples = Samples(true);
    Draw(samples, current, engine::Up);
    AddDashes(samples, current, end);
}

void MapWayPoint_line::AddDashes(const std::vector<Sample>& samples, int first, int end) {
    if (m_dashes) {
        m_dashes->Destroy();
    }
    m_dashes = &Object::Make("Dasheds", &GetObject());
    for (const Sample& sample : samples) {
        // Every second sample is left out to make the gaps.
        if (!cubeClone || sample.section < first || sample.section >= end || sample.number % 2 != 0) {
            continue;
        }
        Object& dash = engine::Copy(*cubeClone, m_dashes.Get());
        dash.SetName(engine::Concat("WayPoint_Dashed", m_dashes->Children().size() - 1));
        dash.GetTransform().SetPosition(sample.from);
        dash.GetTransform().SetLocalScale({1.5f, 1.5f, 1});
        dash.GetTransform().LookAt(sample.to);
        // Multiplied from the right, so the dash tips about its own x axis after it has been
        // aimed.
        dash.GetTransform().SetRotation(dash.GetTransform().Rotation() * engine::FromEuler({270, 0, 0}));
    }
}

void MapWayPoint_line::SetDashedVisible(bool visible) {
    for (size_t i = 0; m_dashes && i < m_dashes->Children().size(); ++i) {
        m_dashes->Children()[i]->SetActive(visible);
    }
}

// Only switches dashes on; to see them appear one by one, hide them first with
// SetDashedVisible(false).
void MapWayPoint_line::PlayDashedAnimation(Object* receiver) {
    m_receiver = receiver;
    m_dashedPlay = true;
    m_nDashedIndex = 0;
}

void MapWayPoint_line::OnUpdate() {
    // One dash every second frame.
    if (!m_dashedPlay || engine::Clock::Frame() % 2 != 0) {
        return;
    }
    if (m_dashes && m_nDashedIndex < m_dashes->Children().size()) {
        m_dashes->Children()[m_nDashedIndex++]->SetActive(true);
        return;
    }
    // Cleared before the message, so that the receiver may start the animation again from within
    // it.
    m_dashedPlay = false;
    if (m_receiver) {
        m_receiver->Tell("DashedPlayFinished");
    }
}

void MapWayPoint_line::OnMessage(const std::string& name, const engine::Value& argument) {
    if (name == "SetCurr") {
        SetCurr(argument.AsText());
    } else if (name == "SetDashedVisible") {
        SetDashedVisible(argument.AsBool());
    } else if (name == "PlayDashedAnimation") {
        PlayDashedAnimation(argument.As<Object>());
    }
}

void MapWayPoint_line::Describe(engine::Fields& fields) {
    DescribeLine(fields);
    fields.Add("dash", &MapWayPoint_line::cubeClone);
}

} // namespace game
