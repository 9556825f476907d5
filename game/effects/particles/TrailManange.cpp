/*
 * Draws a ribbon from the recent positions and up directions of its object. A start sets the
 * target length and the speed of growth, then OnLateUpdate goes through the states: Wait if there
 * is a delay, then Update, then Leave. While the ribbon is drawn, Advance adds sections, drops
 * those that are too old, moves the shown time towards its target and rebuilds the mesh. The
 * sections are kept in world space with the newest first, and the dropping relies on that order.
 */
#include "game/effects/particles/TrailManange.hpp"

#include "engine/base/Clock.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

namespace Clock = engine::Clock;

REGISTER_COMPONENT(TrailManange);

using engine::Vector3;

namespace {

constexpr float FadeInTime = 0.2f;
constexpr float UsualFrame = 0.033f;
constexpr float LongestFrame = 0.066f;
constexpr float FineStep = 0.005f;       // seconds between moments of a finely drawn one
constexpr float SmallestDistance = 0.1f; // metres
constexpr uint32_t AcrossFine = 4;       // vertices across the ribbon
constexpr uint32_t AcrossSimple = 2;

// Where in the picture a vertex lies; the first strip of a fine ribbon only shows the picture's lower edge.
float PictureHeight(uint32_t vertex, uint32_t across) {
    // With 4 vertices the heights are 0, 0, 0.5 and 1; with 2 they are 0 and 1.
    const uint32_t edge = across > AcrossSimple ? 1 : 0;
    return vertex <= edge ? 0 : static_cast<float>(vertex - edge) / static_cast<float>(across - 1 - edge);
}

} // namespace

// --- its time ---

void TrailManange::OnStart() {
    if (!s_bOpen) {
        SetEnabled(false);
    }
}

void TrailManange::OnEnable() {
    if (!s_bOpen) {
        SetEnabled(false);
    } else if (m_startOption != eStartOption::None) {
        StartTrail();
    }
}

void TrailManange::OnDisable() {
    ClearTrail();
    m_state = eTrailState::None;
}

// The delay and the material are stored before the switch, because OnEnable may start the ribbon
// and StartTrail reads both. With no start option OnEnable starts nothing, so the start follows
// here.
void TrailManange::Play(float delay, float seconds, engine::Ref<engine::Material> special) {
    m_delayTime = delay;
    m_continueTime = seconds;
    m_specialMat = std::move(special);
    SetEnabled(true);
    if (m_startOption == eStartOption::None) {
        StartTrail();
    }
}

// A special material goes before its own one. Without either, StartTrail disables the component.
bool TrailManange::Init() {
    const engine::Ref<engine::Material>& material = m_specialMat ? m_specialMat : m_material;
    if (!material) {
        MyLog::LogError("TrailPart material is null");
        return false;
    }
    if (!m_mesh) {
        m_mesh = engine::MakeShared<engine::Mesh>();
    }
    auto& renderer = GetObject().GetOrAdd<engine::MeshRenderer>();
    renderer.SetMesh(m_mesh);
    renderer.SetSharedMaterial(material);
    return true;
}

void TrailManange::StartTrail() {
    if (Init()) {
        StartTrail(m_vertexDesiredTime, FadeInTime);
    } else {
        SetEnabled(false);
    }
}

void TrailManange::StartTrail(float timeToTweenTo, float fadeInTime) {
    m_desiredTime = timeToTweenTo;
    // From 0 to 0.4 s within 0.2 s makes a speed of 2. Equal times keep the old speed, as there is
    // nothing to move.
    if (m_shownTime != m_desiredTime) {
        m_timeSpeed = std::abs(m_desiredTime - m_shownTime) / std::max(fadeInTime, 0.001f);
    }
    // Advance closes a ribbon whose shown time is 0, so a start needs at least one usual frame.
    m_shownTime = std::max(m_shownTime, UsualFrame);
    // A shrinking ribbon goes on with the sections it has and skips the delay; Enter restarts the
    // clock, so the continue time counts anew. In Wait or Update just the target and the speed
    // change.
    if (m_state == eTrailState::Leave) {
        Enter(eTrailState::Update);
    } else if (m_state == eTrailState::None) {
        Enter(m_delayTime > 0 ? eTrailState::Wait : eTrailState::Update);
        if (m_state == eTrailState::Update && m_startOption == eStartOption::PlayAwake) {
            Advance();
        }
    }
}

// Shrinks from the present length: 0.4 s that fade within 0.5 s make a speed of 0.8.
void TrailManange::FadeOut(float fadeTime) {
    m_desiredTime = 0;
    if (m_shownTime > 0) {
        m_timeSpeed = m_shownTime / std::max(fadeTime, 0.001f);
    }
    Enter(eTrailState::Leave);
}

void TrailManange::Enter(eTrailState state) {
    m_state = state;
    m_currentLastTime = Clock::GameTime();
}

void TrailManange::OnLateUpdate() {
    const double since = Clock::GameTime() - m_currentLastTime;
    if (m_state == eTrailState::Wait && since >= static_cast<double>(m_delayTime)) {
        Enter(eTrailState::Update);
    } else if (m_state == eTrailState::Update) {
        if (since >= static_cast<double>(m_continueTime)) {
            FadeOut();
        }
        // The result does not matter here: a ribbon without sections gets new ones later and is
        // not at its end.
        Advance();
    } else if (m_state == eTrailState::Leave && !Advance()) {
        m_state = eTrailState::None;
    }
}

bool TrailManange::Advance() {
    const float seconds = std::min(Clock::Delta(), LongestFrame);
    if (seconds <= 0) {
        return true; // time stands still, and so does the ribbon
    }
    if (m_shownTime <= 0) {
        CloseTrail();
        return false;
    }
    AddSections(seconds);
    const double oldest = Clock::GameTime() - static_cast<double>(m_shownTime);
    while (!m_sections.empty() && m_sections.back().time < oldest) {
        m_sections.pop_back();
    }
    m_shownTime = engine::MoveTowards(m_shownTime, m_desiredTime, m_timeSpeed * seconds);
    BuildMesh();
    return !m_sections.empty();
}

void TrailManange::CloseTrail() {
    if (EndToDisable()) {
        SetEnabled(false);
    } else {
        ClearTrail();
    }
}

void TrailManange::ClearTrail() {
    m_shownTime = m_desiredTime = 0;
    m_sections.clear();
    // A later start without Play falls back to its own material.
    m_specialMat = nullptr;
    if (m_mesh) {
        m_mesh->Replace({});
    }
}

// --- its shape ---

// A fast blade turns far within a frame: a fine ribbon follows it in small steps.
void TrailManange::AddSections(float seconds) {
    const Vector3 position = GetTransform().Position();
    const engine::Quaternion rotation = GetTransform().Rotation();
    const double now = Clock::GameTime();
    // The small steps begin at the last pose, which means nothing before there is a first section.
    const bool fine = m_quality >= eQuality::highColumn && !m_sections.empty();
    const int steps = fine ? std::max(1, static_cast<int>(std::ceil(seconds / FineStep))) : 1;
    for (int step = 1; step <= steps; ++step) {
        const float part = static_cast<float>(step) / static_cast<float>(steps);
        const engine::Quaternion turned = fine ? engine::Slerp(m_lastRotation, rotation, part) : rotation;
        // A frame of 0.033 s gives 7 steps; the first lies at 1/7 of the way and is dated about
        // 0.028 s back.
        AddSection(fine ? engine::Lerp(m_lastPosition, position, part) : position, turned * engine::Up,
                   now - static_cast<double>(seconds * (1 - part)));
    }
    m_lastPosition = position;
    m_lastRotation = rotation;
}

void TrailManange::AddSection(Vector3 point, Vector3 up, double time) {
    const float nearest = std::max(m_minDistance, SmallestDistance);
    // Measured from the newest section, so small moves add up until they are far enough.
    if (m_sections.empty() || glm::distance(m_sections.front().point, point) > nearest) {
        m_sections.insert(m_sections.begin(), {point, up, time});
    }
}

void TrailManange::BuildMesh() {
    engine::Mesh::Content content = m_mesh->Replace({});
    content.positions.clear();
    content.uvs.clear();
    content.colors.clear();
    content.parts.resize(1);
    content.parts[0].clear();
    // One section alone encloses no area; the mesh then stays empty.
    const size_t count = m_sections.size() > 1 ? m_sections.size() : 0;
    const uint32_t across =
        m_quality == eQuality::highRow || m_quality == eQuality::highest ? AcrossFine : AcrossSimple;
    // The object's transform is applied again when the mesh is drawn, so it has to be taken out of
    // the world points first.
    const engine::Matrix toLocal = GetTransform().WorldToLocal();
    for (size_t i = 0; i < count; ++i) {
        const TronTrailSectionPart& section = m_sections[i];
        const double length = m_sections.front().time - m_sections.back().time;
        // 0 at the newest section and 1 at the oldest, by time and not by number. The test avoids
        // a division by zero when all share one moment.
        const float old = length > 0 ? static_cast<float>((m_sections.front().time - section.time) / length) : 0;
        const float width = engine::Lerp(m_startWidth, m_endWidth, old);
        const uint32_t color = engine::Lerp(m_startColor, m_endColor, old).ToBytes();
        for (uint32_t j = 0; j < across; ++j) {
            const float up = static_cast<float>(j) / static_cast<float>(across - 1);
            const Vector3 point = section.point + section.upDir * width * up;
            content.positions.emplace_back(toLocal * engine::Vector4(point, 1));
            content.uvs.emplace_back(old, PictureHeight(j, across));
            content.colors.push_back(color);
        }
        const auto first = static_cast<uint32_t>(i) * across;
        for (uint32_t h = first; i + 1 < count && h + 1 < first + across; ++h) {
            // Two triangles join a strip to the next row. With 2 vertices across, the first row
            // gives 0, 1, 2 and 2, 1, 3; the last row has no next one and adds nothing.
            content.parts[0].insert(content.parts[0].end(), {h, h + 1, h + across, h + across, h + 1, h + across + 1});
        }
    }
    m_mesh->Replace(std::move(content));
}

void TrailManange::Describe(engine::Fields& fields) {
    fields.Add("quality", &TrailManange::m_quality, {"simple", "highRow", "highColumn", "highest"});
    fields.Add("startWidth", &TrailManange::m_startWidth);
    fields.Add("endWidth", &TrailManange::m_endWidth);
    fields.Add("minDistance", &TrailManange::m_minDistance);
    fields.Add("startColor", &TrailManange::m_startColor);
    fields.Add("endColor", &TrailManange::m_endColor);
    fields.Add("vertexDesiredTime", &TrailManange::m_vertexDesiredTime);
    fields.Add("fadeOutTime", &TrailManange::m_fadeOutTime);
    fields.Add("delayTime", &TrailManange::m_delayTime);
    fields.Add("continueTime", &TrailManange::m_continueTime);
    fields.Add("startOption", &TrailManange::m_startOption, {"none", "update", "awake"});
    fields.Add("endToDisable", &TrailManange::m_endToDisable);
    fields.Add("material", &TrailManange::m_material);
}

} // namespace game
