// Draws one layer of an effect: particles that are all alike, or a ribbon. An effect is an object with one of these on
// each child. It plays as soon as it runs, and from its beginning each time it is switched on.
//
// Its chances are its own: a fight runs the same with and without effects.
#pragma once

#include "engine/render/Atlas.hpp"
#include "engine/render/ParticleSettings.hpp"
#include "engine/render/Renderer.hpp"

#include <limits>

namespace engine {

class ParticleSystem final : public Renderer {
public:
    ParticleSettings settings;
    float pace = 1;      // how fast its time runs, beside the game's
    Ref<Object> heading; // where an upright effect looks; absent: where its own object does

    // --- playing: together with all layers below its object ---

    void Play();  // goes on after a pause; otherwise begins again when it was stopped or has ended
    void Stop();  // bears nothing more; what lives runs out
    void Pause(); // stands still
    void Clear(); // what lives is gone at once
    bool Playing() const { return !m_paused && (Bears() || Alive()); }
    bool Alive() const { return !m_particles.empty() || m_way.size() > 1; }

    // --- single particles ---

    struct Particle {
        Vector3 place{0}; // seen from the object; of those that stay, in the world
        Vector3 speed{0};
        float age = 0, life = 1; // it goes when its age reaches its life
        float size = 1;
        float turn = 0, spin = 0;
        int32_t picture = 0; // of a sheet
        Vector3 notes{0};    // whatever its maker likes to remember
        glm::mat3 axes{1};   // of those that stay: the object's, with its scale
    };
    void Emit(const Particle& particle) { m_particles.push_back(particle); }
    std::vector<Particle>& Particles() { return m_particles; } // to read and to change

    static void AdvanceAll(); // by one frame; called by the frame loop

    // --- for the painter ---

    struct WayPoint { // of a trail, in the world
        Vector3 place;
        float age;
    };
    Bounds GetBounds() const override;
    Ref<Mesh> GetMesh() const override { return nullptr; }
    bool FacesCameras() const override { return Alive(); }
    void Write(const Camera& camera, Mesh::Content& triangles) const override;

    void OnEnable() override;
    void OnDisable() override;
    static void Describe(Fields& fields);

private:
    static constexpr double Never = std::numeric_limits<double>::infinity();
    template <class Function>
    void ForAllBelow(const Function& function);

    void Begin();
    void Advance(float seconds);
    void Age(float seconds);
    void FollowWay(float seconds);
    void BearDue(float seconds);
    void Bear(float degrees, float age, const Matrix& stand);
    void Move(Particle& particle, float seconds) const;
    float Draw(Vector2 range);
    bool Bears() const;
    bool Endless() const;
    Matrix StandNow() const;
    Particle InWorld(const Particle& particle) const;
    float Tall() const;

    Ref<Atlas> m_atlas;
    std::vector<Particle> m_particles;
    std::vector<WayPoint> m_way; // the newest first
    bool m_paused = false;
    bool m_stopped = false;
    bool m_fresh = true; // its first frame is still to come
    Matrix m_stand{1};   // where the effect stands in the world…
    Matrix m_before{1};  // …and stood a frame ago
    double m_now = 0;
    double m_nextBurst = Never, m_nextRate = Never;
    int32_t m_born = 0; // by rate
    uint32_t m_chance = 1;
};

} // namespace engine
