// What one renderer of an actor looks like. It has materials of its own for so long; then it is as before, for the
// body's next owner.
#pragma once

#include "engine/render/Renderer.hpp"

#include <vector>

namespace game {

class BodyLook {
public:
    // The player sees his hero behind everything: these are the shaders of his body, and of what he holds and wears.
    static constexpr const char* Hero = "BF/Avatar/Illum_Light/Bump";
    static constexpr const char* HeroThings = "BF/Avatar/Weapon";

    explicit BodyLook(engine::Renderer& renderer);
    ~BodyLook();
    BodyLook(const BodyLook&) = delete;

    void SetShader(const engine::Ref<engine::Shader>& shader); // while it is solid
    void SetOutline(engine::Color colour);
    void SetOpacity(float opacity); // 1: solid
    void SetFlash(float strength);  // 0 to 1, white

    void AddMaterial(const engine::Ref<engine::Material>& material); // over its own ones
    // Instead of its own ones, until Restore: a copy that is its alone.
    engine::Ref<engine::Material> ReplaceBy(const engine::Ref<engine::Material>& material);
    // Its first own one, from now on drawn otherwise; it still fades and flashes.
    engine::Ref<engine::Material> ReplaceShader(const engine::Ref<engine::Shader>& shader);
    void Restore(); // its own ones alone

    // Draws once, where nobody sees it, what bodies turn to in the middle of a fight.
    static void WarmUp();

    // All that is seen of a body becomes so large, while it reaches as far as before.
    static void ScaleBones(engine::Object& body, float size, float seconds);

private:
    using Materials = std::vector<engine::Ref<engine::Material>>;

    engine::Ref<engine::Renderer> m_renderer;
    Materials m_shared;
    Materials m_own;
    std::vector<engine::Ref<engine::Shader>> m_solid; // of each
};

} // namespace game
