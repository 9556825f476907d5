// Turns particles into triangles for one camera. Every shape is a strip: edges that follow each other. Part of
// ParticleSystem.
#pragma once

#include "engine/render/ParticleSystem.hpp"

namespace engine {

class ParticleShapes {
public:
    struct Picture {
        Rect area;  // of the texture, from 0 to 1
        float tall; // height of a particle, as a multiple of its width
    };
    ParticleShapes(const ParticleSettings& settings, const Picture& picture, const Camera& camera,
                   Mesh::Content& triangles);

    // Places, speeds and axes are those in the world.
    using Particle = ParticleSystem::Particle;
    void AddQuad(const Particle& particle, float filled); // from 0 to 1, from its left side
    void AddBand(const Particle& particle);
    void AddLine(const Particle& particle, Vector3 end);
    void AddTrail(const std::vector<ParticleSystem::WayPoint>& way, const glm::mat3& axes);

    static float ScaleOf(const glm::mat3& axes);
    static Vector2 ValueAt(const ParticleSettings::Keys& keys, float time, float otherwise);

private:
    void AddRectangle(Vector3 middle, Vector3 halfRight, Vector3 halfUp, float filled);
    struct Corner {
        Vector3 place;
        Vector2 uv; // in the cell; (0, 0) is its top left
    };
    void AddEdge(bool first, const Corner& one, const Corner& other);

    Vector3 SideOf(Vector3 way, Vector3 place, const glm::mat3& axes) const;
    bool SetLook(float time); // of the edges that follow; false when nobody can see them
    void SetCell(const Particle& particle, float time);

    const ParticleSettings& m_settings;
    const Picture m_picture;
    const Vector3 m_eye, m_right, m_up;
    const glm::mat3 m_tilt;
    Mesh::Content& m_triangles;

    Rect m_cell; // the part of the picture that is shown
    uint32_t m_color = 0;
};

} // namespace engine
