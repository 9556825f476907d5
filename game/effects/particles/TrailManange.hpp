// The ribbon behind a blade. It remembers where its object was in the last moments and which way its up direction
// looked (along the blade), and draws what lies between. After its time it shrinks to nothing.
#pragma once

#include "engine/render/Renderer.hpp"

#include <vector>

namespace game {

// One moment of the way, in the world.
struct TronTrailSectionPart {
    engine::Vector3 point{0};
    engine::Vector3 upDir{0};
    double time = 0; // game time
};

class TrailManange final : public engine::Component {
public:
    enum class eStartOption : uint8_t {
        None = 0,        // when somebody tells it to
        StartUpdate = 1, // whenever it is switched on
        PlayAwake = 2,   // the same, from that very frame
    };

    // The ribbon grows to so many seconds of the way, within `fadeInTime`. Also goes on with one that shrinks.
    void StartTrail();
    void StartTrail(float timeToTweenTo, float fadeInTime);
    void FadeOut() { FadeOut(m_fadeOutTime); }
    void FadeOut(float fadeTime);

    // Once, after a delay and for some seconds; `special` is drawn instead of its own material.
    void Play(float delay, float seconds, engine::Ref<engine::Material> special);
    eStartOption StartOption() const { return m_startOption; }
    bool EndToDisable() const { return m_endToDisable || m_startOption != eStartOption::None; } // switches itself off

    static void SetActive(bool active) { s_bOpen = active; } // the switch for all

    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnLateUpdate() override;
    static void Describe(engine::Fields& fields);

private:
    enum class eTrailState : uint8_t { None, Wait, Update, Leave };
    enum class eQuality : uint8_t { simple, highRow, highColumn, highest };

    bool Init();
    void Enter(eTrailState state);
    bool Advance(); // false when nothing is left
    void AddSections(float seconds);
    void AddSection(engine::Vector3 point, engine::Vector3 up, double time);
    void BuildMesh();
    void CloseTrail();
    void ClearTrail();

    // Of the template. Metres and seconds.
    eQuality m_quality = eQuality::highest;
    float m_startWidth = 0;
    float m_endWidth = 0;
    float m_minDistance = 0.2f; // between two moments
    engine::Color m_startColor;
    engine::Color m_endColor{1, 1, 1, 0};
    float m_vertexDesiredTime = 0; // how much of the way it shows
    float m_fadeOutTime = 0.5f;
    float m_delayTime = 0;
    float m_continueTime = 0;
    eStartOption m_startOption = eStartOption::None;
    bool m_endToDisable = true;
    engine::Ref<engine::Material> m_material;

    engine::Ref<engine::Material> m_specialMat;
    eTrailState m_state = eTrailState::None;
    double m_currentLastTime = 0;                 // game time of the last change of state
    float m_shownTime = 0;                        // how much of the way it shows now…
    float m_desiredTime = 0;                      // …and what it grows or shrinks to,
    float m_timeSpeed = 1;                        // by so much a second
    std::vector<TronTrailSectionPart> m_sections; // the newest first
    engine::Vector3 m_lastPosition{0};
    engine::Quaternion m_lastRotation = engine::NoRotation;
    engine::Ref<engine::Mesh> m_mesh;

    static inline bool s_bOpen = true;
};

} // namespace game
