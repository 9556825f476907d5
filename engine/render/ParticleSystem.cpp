/*
 * Runs the layers of particle effects and hands their particles to ParticleShapes. Enabled layers
 * stand in one list, through which AdvanceAll moves those that are playing. Advance notes where
 * the layer stands, ages what lives and then bears what is due; a trail only records its way
 * instead. Particles are kept in the object's space, or in the world's with `stay`, and InWorld
 * brings both to the same form for GetBounds and Write. Those two use the stand noted by the last
 * Advance.
 */
#include "engine/render/ParticleSystem.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/ParticleShapes.hpp"
#include "engine/scene/Object.hpp"

namespace engine {

REGISTER_COMPONENT(ParticleSystem);

namespace {

// A longer frame counts as this much, so after a stall the effect goes on slowly instead of
// leaping ahead.
constexpr float LongestFrame = 0.1f;
constexpr float SmallestLife = 0.001f; // with less left it is over
constexpr float SmallestStep = 0.02f;  // between places of a trail

std::vector<ParticleSystem*>& AllLayers() {
    static auto& list = *new std::vector<ParticleSystem*>; // components may outlive every static thing
    return list;
}

} // namespace

// --- playing ---

void ParticleSystem::OnEnable() {
    Renderer::OnEnable();
    AllLayers().push_back(this);
    static uint32_t started = 0;
    // The last bit is set because Draw's shifts would turn a 0 into 0 forever.
    m_chance = ++started * 2654435761u | 1;
    m_particles.clear();
    m_way.clear();
    m_now = 0;
    // Makes the first Advance take no time and forget any earlier stand, so a burst without delay
    // is born at age 0, where the object is now.
    m_fresh = true;
    m_paused = false;
    Begin();
}

void ParticleSystem::OnDisable() {
    // The list holds bare pointers, so a layer must leave it before it ends.
    std::erase(AllLayers(), this);
    Renderer::OnDisable();
}

template <class Function>
void ParticleSystem::ForAllBelow(const Function& function) {
    for (ParticleSystem* const layer : GetObject().GetAllBelow<ParticleSystem>()) {
        function(*layer);
    }
}

void ParticleSystem::Play() {
    // A paused layer only goes on, and stays stopped if it was. Otherwise one that still bears is
    // left alone, and one that has finished starts anew while its old particles live on.
    ForAllBelow([](ParticleSystem& layer) {
        if (layer.m_paused) {
            layer.m_paused = false;
            // Without this the next births would be spread along the whole way the object was
            // carried during the pause.
            layer.m_stand = layer.StandNow(); // however far it was carried meanwhile
        } else if (!layer.Bears()) {
            layer.Begin();
        }
    });
}

void ParticleSystem::Stop() {
    // Only ends births: what lives grows old as usual. An endless burst stops renewing itself as
    // well, since Endless is false from now on.
    ForAllBelow([](ParticleSystem& layer) { layer.m_stopped = true; });
}

void ParticleSystem::Pause() {
    ForAllBelow([](ParticleSystem& layer) { layer.m_paused = true; });
}

void ParticleSystem::Clear() {
    // The schedule is untouched, so births go on unless the layer is stopped too.
    ForAllBelow([](ParticleSystem& layer) {
        layer.m_particles.clear();
        layer.m_way.clear();
    });
}

void ParticleSystem::Begin() {
    m_stopped = false;
    // Both moments are on the layer's own clock, m_now, which must be set before. Never means that
    // nothing more is due.
    m_nextBurst = settings.burst > 0 ? m_now + settings.delay : Never;
    m_nextRate = settings.rate > 0 ? m_now + settings.delay : Never;
    m_born = 0;
}

bool ParticleSystem::Bears() const {
    // A trail has no schedule and bears until it is stopped. An endless burst has none left
    // either, but counts while its particles live; otherwise Play would put a second burst on top.
    const bool due = std::min(m_nextBurst, m_nextRate) < Never || settings.face == ParticleSettings::Face::Trail;
    return !m_stopped && (due || (Endless() && !m_particles.empty()));
}

// In a loop, what a burst bears for the layer's whole time never ends: it begins again where it is.
bool ParticleSystem::Endless() const {
    return settings.loop && !m_stopped && settings.burst > 0 && settings.life.x >= settings.time;
}

// --- a frame ---

void ParticleSystem::AdvanceAll() {
    for (ParticleSystem* const layer : AllLayers()) {
        if (layer->Playing()) {
            layer->Advance(Clock::Delta());
        }
    }
}

void ParticleSystem::Advance(float seconds) {
    const Matrix stand = StandNow();
    m_before = m_fresh ? stand : m_stand;
    m_stand = stand;
    // The first frame takes no time, and a negative pace stands still rather than going back.
    seconds = m_fresh ? 0 : std::clamp(seconds * pace, 0.0f, LongestFrame);
    m_fresh = false;
    m_now += seconds;
    if (settings.face == ParticleSettings::Face::Trail) {
        FollowWay(seconds);
        return;
    }
    // Ageing comes before bearing, because Bear already moves the newborn by its share of this
    // frame; the other way round they would move twice.
    Age(seconds);
    if (!m_stopped) {
        BearDue(seconds);
    }
}

Matrix ParticleSystem::StandNow() const {
    const Matrix& toWorld = GetTransform().LocalToWorld();
    if (!settings.upright) {
        return toWorld;
    }
    // Keeps place and scale but only the turn about the vertical axis, from `heading` if there is
    // one. The lengths of the columns are the scales.
    const Vector3 forward = (heading ? heading->GetTransform() : GetTransform()).Forward();
    const glm::mat3 axes(toWorld);
    return Pose(Vector3(toWorld[3]), LookRotation({forward.x, 0, forward.z}),
                {glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2])});
}

void ParticleSystem::Age(float seconds) {
    const bool endless = Endless();
    for (Particle& particle : m_particles) {
        particle.age += seconds;
        if (endless && particle.age >= particle.life) {
            // Subtracting keeps what goes beyond the life: at 2.03 of 2 seconds it begins again at
            // 0.03, without a jerk. Place and speed are not reset.
            particle.age -= particle.life;
        }
        Move(particle, seconds);
    }
    if (!endless) {
        std::erase_if(m_particles, [](const Particle& one) { return one.age > one.life - SmallestLife; });
    }
}

void ParticleSystem::FollowWay(float seconds) {
    for (WayPoint& point : m_way) {
        point.age += seconds;
    }
    std::erase_if(m_way, [&](const WayPoint& point) { return point.age >= settings.trail; });
    const Vector3 here = Vector3(m_stand * Vector4(settings.at, 1));
    const float step = SmallestStep * ParticleShapes::ScaleOf(glm::mat3(m_stand));
    // The newest point is at the front, as AddTrail expects. An object that rests or creeps adds
    // none until it is more than a step away, which keeps the list short; the step grows with the
    // object's scale.
    if (!m_stopped && m_now >= settings.delay &&
        (m_way.empty() || glm::distance(m_way.front().place, here) > step)) {
        m_way.insert(m_way.begin(), {here, 0});
    }
}

// Each is born at its exact moment within the frame, where the effect was then.
void ParticleSystem::BearDue(float seconds) {
    const auto standAt = [&](float age) {
        Matrix stand = m_stand;
        // Only the place is mixed, the axes are those of this frame. In a frame of 0.1 seconds,
        // what was due 0.025 seconds ago is born a quarter of the way back.
        stand[3] = glm::mix(m_stand[3], m_before[3], seconds > 0 ? age / seconds : 0);
        return stand;
    };
    // Several bursts may fall into one frame. A time of 0 must not repeat, or the next burst would
    // stay due and this loop would never end.
    while (m_nextBurst <= m_now) {
        const auto age = static_cast<float>(m_now - m_nextBurst);
        for (int i = 0; i < settings.burst; ++i) {
            // Spaces the burst evenly around the circle: four are born at 0, 90, 180 and 270
            // degrees.
            Bear(360 * static_cast<float>(i) / static_cast<float>(settings.burst), age, standAt(age));
        }
        const bool again = settings.loop && settings.time > 0 && !Endless();
        m_nextBurst = again ? m_nextBurst + settings.time : Never;
    }
    while (m_nextRate <= m_now) {
        const auto age = static_cast<float>(m_now - m_nextRate);
        // Each is born 137.5 degrees further than the last, at 0, 137.5, 275, 52.5 and so on, so
        // that neighbours in time are not neighbours in place.
        Bear(std::fmod(137.5f * static_cast<float>(m_born++), 360.0f), age, standAt(age));
        m_nextRate += 1 / settings.rate;
        // Without a loop this ends the stream after its time: rate 10 for 1 second bears ten, the
        // last at 0.9. The small margin stops rounding from adding one more.
        const double last = settings.time - SmallestLife;
        if (!settings.loop && static_cast<float>(m_born) / settings.rate >= last) {
            m_nextRate = Never;
        }
    }
}

float ParticleSystem::Draw(Vector2 range) {
    // Steps the layer's own chain of random numbers and scales the top 24 bits to 0 to 1, both
    // ends included.
    m_chance ^= m_chance << 13;
    m_chance ^= m_chance >> 17;
    m_chance ^= m_chance << 5;
    return glm::mix(range.x, range.y, static_cast<float>(m_chance >> 8) / 16777215.0f);
}

void ParticleSystem::Bear(float degrees, float age, const Matrix& stand) {
    Particle particle;
    particle.life = std::max(Draw(settings.life), SmallestLife);
    particle.size = Draw(settings.size);
    particle.turn = Draw(settings.turn);
    particle.spin = Draw(settings.spin);
    // Drawing the radius itself would crowd the centre. From 0 to 2, the middle draw gives 1.41,
    // and half of the area lies within that.
    const float radius = std::sqrt(Draw(settings.radius * settings.radius)); // even over the area
    const float height = Draw(settings.height);
    const Vector2 half(-0.5f, 0.5f);
    const Vector3 inBox = settings.box * Vector3(Draw(half), Draw(half), Draw(half));
    const float speed = Draw(settings.speed), out = Draw(settings.out);
    const float lean = Draw({0, 1}), towards = glm::radians(Draw({0, 360}));
    // The limit just below 1 keeps the number within the sheet: of 8 pictures the highest is 7.
    particle.picture = static_cast<int>(Draw({0, 0.9999f}) * static_cast<float>(settings.columns * settings.rows));

    const float around = glm::radians(degrees), spread = glm::radians(settings.spread);
    Vector3 away(std::sin(around), 0, std::cos(around)), up;
    if (settings.screen) {
        away = {away.x, away.z, 0};
        const float side = glm::mix(-spread, spread, lean);
        up = {std::sin(side), std::cos(side), 0};
    } else {
        // An evenly drawn cosine spreads the directions evenly over the cone's cap, where an
        // evenly drawn angle would favour its middle. A spread of 180 degrees reaches every
        // direction.
        const float cosine = glm::mix(1.0f, std::cos(spread), lean), sine = std::sqrt(1 - cosine * cosine);
        up = {sine * std::sin(towards), cosine, sine * std::cos(towards)};
    }
    const Quaternion tilt = FromEuler(settings.tilt);
    particle.place = settings.at + tilt * (away * radius + Vector3(0, height, 0) + inBox);
    particle.speed = tilt * (up * speed + away * out);
    // Fixed in the world once, with the stand at the moment of birth; later moves of the object no
    // longer matter. Otherwise InWorld applies the stand anew for each use.
    if (settings.stay) {
        particle.axes = glm::mat3(stand);
        particle.place = Vector3(stand * Vector4(particle.place, 1));
        particle.speed = particle.axes * particle.speed;
    }
    particle.age = age;
    // Catches up on the time since the exact birth. One whose life is already over is not kept at
    // all.
    if (age <= particle.life - SmallestLife) {
        Move(particle, age);
        m_particles.push_back(particle);
    }
}

void ParticleSystem::Move(Particle& particle, float seconds) const {
    if (settings.gravity != 0) {
        // In the world the effect's scale has to be put into the gravity here; in the object's
        // space the stand brings it in later. There the pull follows the object's own downward
        // axis.
        const float scale = settings.stay ? ParticleShapes::ScaleOf(particle.axes) : 1;
        particle.speed.y -= settings.gravity * scale * seconds;
    }
    if (settings.drag != 0) {
        // The exponential makes the loss independent of the frame rate: two half steps slow as
        // much as a whole one. A drag of 1 leaves about 37 percent after a second.
        particle.speed *= std::exp(-settings.drag * seconds);
    }
    particle.place += particle.speed * seconds;
    particle.turn += particle.spin * seconds;
    if (settings.orbit != 0 && !settings.stay) {
        // Turns place and speed together about `at`; with the place alone, the particle would keep
        // flying in its old direction.
        const Quaternion turn = AngleAxis(settings.orbit * seconds, settings.screen ? -Forward : Up);
        particle.place = settings.at + turn * (particle.place - settings.at);
        particle.speed = turn * particle.speed;
    }
}

// --- pictures ---

ParticleSystem::Particle ParticleSystem::InWorld(const Particle& particle) const {
    if (settings.stay) {
        return particle;
    }
    Particle seen = particle;
    seen.axes = glm::mat3(m_stand);
    seen.place = Vector3(m_stand * Vector4(particle.place, 1));
    seen.speed = seen.axes * particle.speed;
    return seen;
}

// Height of a particle, as a multiple of its width.
float ParticleSystem::Tall() const {
    const Atlas::Picture* const picture = m_atlas ? m_atlas->Find(settings.picture) : nullptr;
    if (settings.tall > 0 || !picture) {
        return settings.tall;
    }
    // Measures one cell of the sheet, not the whole: a picture of 256 by 128 with 4 columns and 1
    // row gives 2.
    return picture->place.height / static_cast<float>(settings.rows) /
           (picture->place.width / static_cast<float>(settings.columns));
}

Bounds ParticleSystem::GetBounds() const {
    float grown = 1;
    for (const ParticleSettings::Key& key : settings.grow) {
        grown = std::max({grown, key.value.x, key.value.y});
    }
    const bool band = settings.face == ParticleSettings::Face::Band;
    const float shape = grown * (band ? settings.band.y + std::abs(settings.band.z) : std::max(Tall(), 1.0f));
    Bounds bounds{Vector3(m_stand[3]), Vector3(0)};
    // Starts from the largest size that can be drawn at birth, so the bounds have an extent even
    // without particles. The boxed points are only centres; the largest reach is then added on all
    // sides.
    float reach = settings.size.y * shape * ParticleShapes::ScaleOf(glm::mat3(m_stand));
    for (const Particle& particle : m_particles) {
        const Particle seen = InWorld(particle);
        const float size = particle.size * shape * ParticleShapes::ScaleOf(seen.axes);
        reach = std::max(reach, size + glm::length(seen.speed) * settings.stretch);
        bounds.Include(seen.place);
    }
    for (const WayPoint& point : m_way) {
        bounds.Include(point.place);
    }
    if (settings.end) {
        bounds.Include(settings.end->GetTransform().Position());
    }
    bounds.extents += reach + std::abs(settings.near);
    return bounds;
}

void ParticleSystem::Write(const Camera& camera, Mesh::Content& triangles) const {
    const Atlas::Picture* const found = m_atlas ? m_atlas->Find(settings.picture) : nullptr;
    if (!found) {
        return;
    }
    // The atlas tells places in pixels, the shapes need parts of the texture from 0 to 1.
    const Rect& place = found->place;
    const auto width = static_cast<float>(m_atlas->GetTexture()->Width());
    const auto height = static_cast<float>(m_atlas->GetTexture()->Height());
    const ParticleShapes::Picture picture{
        {place.x / width, place.y / height, place.width / width, place.height / height}, Tall()};
    ParticleShapes shapes(settings, picture, camera, triangles);
    // A single point makes no ribbon. The trail is written before any particle picks a cell, so it
    // shows the whole picture.
    if (m_way.size() > 1) {
        shapes.AddTrail(m_way, glm::mat3(m_stand));
    }
    const float filled = settings.fill && SharedMaterial() ? SharedMaterial()->GetFloat("_Percent") : 1;
    for (const Particle& particle : m_particles) {
        const Particle seen = InWorld(particle);
        if (settings.face == ParticleSettings::Face::Band) {
            shapes.AddBand(seen);
        } else if (settings.face == ParticleSettings::Face::Line) {
            // Without an end the line has no length, so nothing of it is seen.
            shapes.AddLine(seen, settings.end ? settings.end->GetTransform().Position() : seen.place);
        } else {
            shapes.AddQuad(seen, filled);
        }
    }
}

void ParticleSystem::Describe(Fields& fields) {
    DescribeRenderer(fields);
    // Particles, clock and schedule are not named here, as OnEnable makes them anew.
    fields.Add("atlas", &ParticleSystem::m_atlas);
    fields.Add("settings", &ParticleSystem::settings);
}

} // namespace engine
