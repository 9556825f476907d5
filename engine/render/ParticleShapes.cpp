/*
 * Builds the triangles of one layer for one camera and appends them to a mesh that the caller
 * owns. A shape first sets the colour, and most also the cell of the picture; then it works out
 * its edges, and AddEdge joins each to the one before. Colour and cell are kept as state between
 * these calls, so they must be set before the edges that use them. Particles have to come in world
 * space, with a life above 0, because their age is divided by it.
 */
#include "engine/render/ParticleShapes.hpp"

#include "engine/render/Camera.hpp"

namespace engine {

namespace {

using Settings = ParticleSettings;

constexpr float LongestPiece = 10; // degrees of a band

// The value at a time between keys, by a function that tells the value of one.
template <class Keys, class Value>
auto Between(const Keys& keys, float time, const Value& value) {
    // Finds the first key later than the time. Before the first key and after the last their
    // values hold; with no keys at all there is nothing to read, so callers check that first. With
    // keys 1 at 0 and 3 at 0.5, time 0.25 gives 2. Two keys at the same time make a jump, and
    // never a division by zero, as `to` is strictly later than `from`.
    size_t next = 0;
    while (next < keys.size() && keys[next].time <= time) {
        ++next;
    }
    if (next == 0 || next == keys.size()) {
        return value(keys[next == 0 ? 0 : next - 1]);
    }
    const auto &from = keys[next - 1], &to = keys[next];
    return Lerp(value(from), value(to), (time - from.time) / (to.time - from.time));
}

} // namespace

// The cube root of the volume is one scale for all three axes: 1, 2 and 4 give 2. A mirrored
// object has a negative determinant, hence the absolute value.
float ParticleShapes::ScaleOf(const glm::mat3& axes) {
    return std::cbrt(std::abs(glm::determinant(axes)));
}

Vector2 ParticleShapes::ValueAt(const Settings::Keys& keys, float time, float otherwise) {
    return keys.empty() ? Vector2(otherwise) : Between(keys, time, [](const Settings::Key& key) { return key.value; });
}

// Settings and triangles are held by reference and must outlive this object. The cell starts as
// the whole picture, which is what a trail or a sheet of one picture shows.
ParticleShapes::ParticleShapes(const Settings& settings, const Picture& picture, const Camera& camera,
                               Mesh::Content& triangles)
    : m_settings(settings), m_picture(picture), m_eye(camera.GetTransform().Position()),
      m_right(camera.GetTransform().Right()), m_up(camera.GetTransform().Up()),
      m_tilt(glm::mat3_cast(FromEuler(settings.tilt))), m_triangles(triangles), m_cell(picture.area) {}

// --- shapes ---

void ParticleShapes::AddQuad(const Particle& particle, float filled) {
    const float time = particle.age / particle.life;
    if (!SetLook(time)) {
        return;
    }
    SetCell(particle, time);
    const Vector2 size = ValueAt(m_settings.grow, time, 1) * particle.size * Vector2(1, m_picture.tall);
    const glm::mat3 axes = particle.axes * m_tilt;
    const float scale = ScaleOf(particle.axes);

    // One unit to its right and up, before it turns. What faces nobody takes the axes as they are, stretched or
    // mirrored.
    Vector3 right = m_right * scale, up = m_up * scale;
    float tall = size.y;
    if (m_settings.face == Settings::Face::Along) {
        // A particle that hardly moves has no way to point along, so its own upward axis is taken.
        // `up` carries the scale already, therefore the speed is divided by it before stretching:
        // with scale 2, speed 6 and stretch 0.5, `tall` grows by 1.5, which is 3 in the world.
        const float fast = glm::length(particle.speed);
        const Vector3 ahead = Normalized(fast > 0.001f * scale ? particle.speed : axes[1]);
        up = ahead * scale;
        right = SideOf(ahead, particle.place, particle.axes) * scale;
        tall += fast / std::max(scale, 1e-6f) * m_settings.stretch;
    } else if (m_settings.screen || m_settings.face == Settings::Face::Flat) {
        right = axes[0];
        up = axes[m_settings.screen ? 1 : 2];
    } else if (m_settings.face == Settings::Face::Upright) {
        right = Normalized({m_right.x, 0, m_right.z}) * scale;
        up = Up * scale;
    }

    // Turns the two directions within their plane, clockwise for whoever sees right and up as
    // such: at 90 degrees the picture's top points to the right.
    const float turn = glm::radians(particle.turn + ValueAt(m_settings.sweep, time, 0).x);
    const Vector3 halfRight = (right * std::cos(turn) - up * std::sin(turn)) * size.x * 0.5f;
    const Vector3 halfUp = (right * std::sin(turn) + up * std::cos(turn)) * tall * 0.5f;
    // `near` shifts the quad towards the eye by a distance in the world, whatever the scale. With
    // `foot` the particle's place is the middle of the lower edge instead of the centre.
    const Vector3 nearer = Normalized(m_eye - particle.place) * m_settings.near;
    AddRectangle(particle.place + nearer + (m_settings.foot ? halfUp : Vector3(0)), halfRight, halfUp, filled);
}

void ParticleShapes::AddLine(const Particle& particle, Vector3 end) {
    const float time = particle.age / particle.life;
    if (!SetLook(time)) {
        return;
    }
    SetCell(particle, time);
    const Vector3 way = end - particle.place;
    // Only the width comes from the size; the length is the distance to the end.
    const float wide = ValueAt(m_settings.grow, time, 1).x * particle.size * ScaleOf(particle.axes);
    const Vector3 right = SideOf(way, particle.place, particle.axes) * wide;
    AddRectangle(particle.place + way * 0.5f, right * 0.5f, way * -0.5f, 1); // its top where it begins
}

void ParticleShapes::AddBand(const Particle& particle) {
    const float time = particle.age / particle.life;
    if (!SetLook(time)) {
        return;
    }
    const float arc = ValueAt(m_settings.arc, time, 360).x;
    const Vector2 size = ValueAt(m_settings.grow, time, 1) * particle.size;
    const glm::mat3 axes = particle.axes * m_tilt;
    const Vector3 ahead = axes[m_settings.screen ? 1 : 2], rise = m_settings.screen ? Vector3(0) : axes[1];
    const float middle = particle.turn + ValueAt(m_settings.sweep, time, 0).x;
    const int repeat = std::max(m_settings.repeat, 1);
    // Pieces for each repetition, so that none spans more than LongestPiece: a whole ring has 36,
    // and with four repetitions 9 each. At least one remains when the arc shrinks to 0.
    const int each =
        std::max(1, static_cast<int>(std::ceil(std::abs(arc) / LongestPiece / static_cast<float>(repeat))));
    for (int i = 0; i < repeat; ++i) {
        for (int piece = 0; piece <= each; ++piece) {
            const float along = static_cast<float>(piece) / static_cast<float>(each);
            const float part = (static_cast<float>(i) + along) / static_cast<float>(repeat);
            // The arc lies evenly on both sides of its middle: 90 degrees around 0 run from -45 to
            // 45.
            const float angle = glm::radians(middle + arc * (part - 0.5f));
            const Vector3 out = (axes[0] * std::sin(angle) + ahead * std::cos(angle)) * size.x;
            // Each repetition starts a new strip, because the picture begins again at its left
            // side there. The picture's top is the outer edge, which alone is lifted by the rise.
            AddEdge(piece == 0,
                    {particle.place + out * m_settings.band.y + rise * m_settings.band.z * size.y, {along, 0}},
                    {particle.place + out * m_settings.band.x, {along, 1}});
        }
    }
}

void ParticleShapes::AddTrail(const std::vector<ParticleSystem::WayPoint>& way, const glm::mat3& axes) {
    // The way runs from the newest point to the oldest and must not be empty. The small minimum
    // keeps the division below from being by zero when all points are equally old.
    const float young = way.front().age, old = std::max(way.back().age, young + 1e-4f);
    const float wide = m_settings.size.x * ScaleOf(axes);
    for (size_t i = 0; i < way.size(); ++i) {
        const float time = (way[i].age - young) / (old - young);
        // The answer is ignored on purpose: leaving out an invisible edge would make the next one
        // join the wrong neighbour.
        SetLook(time);
        // The direction comes from the neighbours on both sides, which smooths the bends; at
        // either end the point itself stands in for the missing one.
        const Vector3 along = way[i == 0 ? 0 : i - 1].place - way[std::min(i + 1, way.size() - 1)].place;
        const float half = wide * ValueAt(m_settings.grow, time, 1).x * 0.5f;
        const Vector3 side = SideOf(along, way[i].place, axes) * half;
        AddEdge(i == 0, {way[i].place - side, {time, 0}}, {way[i].place + side, {time, 1}});
    }
}

// --- what they are made of ---

// At right angles to a way and to the eye.
Vector3 ParticleShapes::SideOf(Vector3 way, Vector3 place, const glm::mat3& axes) const {
    // On a screen the normal of its plane replaces the view from the eye, so that the strip stays
    // in that plane.
    return Normalized(glm::cross(Normalized(way), Normalized(m_settings.screen ? axes[2] : place - m_eye)));
}

void ParticleShapes::AddRectangle(Vector3 middle, Vector3 halfRight, Vector3 halfUp, float filled) {
    // Cuts the right side off rather than squeezing the picture, as the uvs end at `filled` too.
    // With 0.25 the end lies half of halfRight left of the middle, which leaves a quarter of the
    // width.
    const Vector3 end = middle + halfRight * (filled * 2 - 1);
    AddEdge(true, {middle - halfRight + halfUp, {0, 0}}, {end + halfUp, {filled, 0}});
    AddEdge(false, {middle - halfRight - halfUp, {0, 1}}, {end - halfUp, {filled, 1}});
}

void ParticleShapes::AddEdge(bool first, const Corner& one, const Corner& other) {
    // Index of the first of the two new corners. Unless this edge is the first, the two before it
    // must be the previous edge, and two triangles fill the space between. All four lists grow
    // together, one entry for each corner.
    const auto next = static_cast<uint32_t>(m_triangles.positions.size());
    for (const Corner& corner : {one, other}) {
        m_triangles.positions.push_back(corner.place);
        m_triangles.uvs.emplace_back(m_cell.x + corner.uv.x * m_cell.width,
                                     m_cell.y + (1 - corner.uv.y) * m_cell.height);
        m_triangles.uvs2.emplace_back(m_settings.solid, 0);
        m_triangles.colors.push_back(m_color);
    }
    if (!first) {
        m_triangles.parts[0].insert(m_triangles.parts[0].end(), {next - 2, next - 1, next, next, next - 1, next + 1});
    }
}

// Colours may be twice as bright as a byte can tell: it holds half of them.
bool ParticleShapes::SetLook(float time) {
    const Color color = m_settings.color.empty()
                            ? Color()
                            : Between(m_settings.color, time, [](const Settings::ColorKey& key) { return key.color; });
    // White with glow 1 is therefore stored as 0.5, and glow 2 uses the full range. The cover is
    // not halved.
    const float light = m_settings.glow / 2, cover = ValueAt(m_settings.fade, time, 1).x;
    m_color = Color{color.r * light, color.g * light, color.b * light, cover}.ToBytes();
    return cover > 0;
}

void ParticleShapes::SetCell(const Particle& particle, float time) {
    const int count = m_settings.columns * m_settings.rows;
    if (count <= 1) {
        return;
    }
    int picture = particle.picture;
    if (m_settings.frames == 0) {
        // At the very end of the life the product would be one past the last picture, hence the
        // limit.
        picture = std::min(static_cast<int>(time * static_cast<float>(count)), count - 1);
    } else if (m_settings.frames > 0) {
        // Starts at the picture drawn at birth and goes round: from 6 of 8, at 10 a second, age
        // 0.35 shows picture 1. Below 0 that first picture stays.
        picture = (picture + static_cast<int>(particle.age * m_settings.frames)) % count;
    }
    // Pictures count from the top left, but rows of the texture from the bottom: with 4 columns
    // and 2 rows, picture 5 is in column 1, row 0.
    const int column = picture % m_settings.columns, row = m_settings.rows - 1 - picture / m_settings.columns;
    const float width = m_picture.area.width / static_cast<float>(m_settings.columns);
    const float height = m_picture.area.height / static_cast<float>(m_settings.rows);
    m_cell = {m_picture.area.x + static_cast<float>(column) * width,
              m_picture.area.y + static_cast<float>(row) * height, width, height};
}

} // namespace engine
