// How an actor is seen, with what it holds: it appears and vanishes, hides, is veiled before the hero, has a rim,
// flashes or takes on the material of an effect.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/battle/BattleEnums.hpp"

#include <memory>
#include <optional>
#include <vector>

namespace engine {
class Material;
class Object;
class Shader;
} // namespace engine

namespace game {

class BodyLook;
class CBaseNpc;

class ActorLooks {
public:
    explicit ActorLooks(CBaseNpc& npc);
    ~ActorLooks();

    void TakeBody(engine::Object& body);              // solid, and without a rim
    void LetGoOfBody();                               // it is as before, for its next owner
    void Release();                                   // the same; nothing goes on
    bool HasBody() const { return !m_looks.empty(); } // that falls and lies there
    void Update();                                    // once a frame

    // Fades of those who fade at all, in real seconds. They rest while the game stands.
    void Appear(float seconds);
    void Vanish(float seconds);
    void ShowAtOnce();
    void SetOpacity(float opacity);

    // Who hides is still seen a little, the effects of his buffs are not.
    void HideFor(float delay, float until, float fadeIn); // from the delay on, seconds from now
    void ForgetHiding();
    bool Hides() const { return m_hides; }

    // How much of it is seen besides all that: 1 all.
    float Veil() const { return m_veil; }
    void SetVeil(float veil);

    void SetOutline(engine::Color colour);
    void SetFlash(float strength);           // 0 to 1, white
    void LookLikeBody(BodyLook& look) const; // what it has just taken into its hands

    // Materials of effects, on the first part of the body: one of DynamicShader over its own, or others instead.
    void AddMaterial(int32_t index);
    engine::Ref<engine::Material> ReplaceBy(const engine::Ref<engine::Material>& material);
    engine::Ref<engine::Material> ReplaceShader(const engine::Ref<engine::Shader>& shader);
    void RestoreMaterials();

private:
    template <class Function>
    void ForAll(const Function& function) const;
    void StartFade(eLiveState state, float seconds);
    void Hide();
    void ShowAgain(float seconds);

    CBaseNpc& m_npc;
    std::vector<std::unique_ptr<BodyLook>> m_looks; // of the body alone
    std::optional<engine::Color> m_outline;
    eLiveState m_fade = eLiveState::NONE;
    float m_fadeSpeed = 1;
    float m_opacity = 1;
    float m_veil = 1;
    bool m_hides = false;
    uint32_t m_hideCallback = 0;
    uint32_t m_showCallback = 0;
};

} // namespace game
