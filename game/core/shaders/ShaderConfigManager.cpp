/*
 * Requests a fixed list of shader files in the list's order, at high priority, to be kept in
 * memory. No callback is passed, so nothing here learns when or whether a file has arrived. Code
 * that needs a shader looks it up by name, as DynamicShader::GetShader does, and must cope with
 * finding none yet.
 */
#include "game/core/shaders/ShaderConfigManager.hpp"

#include "game/core/loading/LoadHelp.hpp"

namespace game {

namespace {

// The whole path tells entries apart, not the file name: vezizivi_diffuse.x and
// vezizivi_vertexlit.x, for example, stand in both the npc and the effect folder. Taking one out
// as a duplicate would drop a separate request.
constexpr const char* ShaderBundles[] = {
    "resources/npc/shader/vezizivi_vertexlit.x",
    "resources/npc/shader/vezizivi_multiply_vert_forward.x",
    "resources/npc/shader/vezizivi_particle_particleblend.x",
    "resources/npc/shader/vezizivi_uv_sine_add.x",
    "resources/npc/shader/vezizivi_diffuse.x",
    "resources/npc/shader/vezizivi_particle_particleadd.x",
    "resources/npc/shader/vezizivi_particle_particleadd_diff_singleface.x",
    "resources/npc/shader/vezizivi_particle_particleblend_singleface.x",
    "resources/npc/shader/bf_spec_illumlight_bump.x",
    "resources/npc/shader/vezizivi_transparent_verlit_nofog.x",
    "resources/effect/shader/vezizivi_particle_particleblend.x",
    "resources/effect/shader/vezizivi_particle_particleadd.x",
    "resources/effect/shader/vezizivi_uv_sine_blend.x",
    "resources/effect/shader/vezizivi_uv_sine_add.x",
    "resources/effect/shader/vezizivi_dissolve_blend_down.x",
    "resources/effect/shader/vezizivi_particle_particleadd_diff.x",
    "resources/effect/shader/vezizivi_dissolve_blend.x",
    "resources/effect/shader/vezizivi_diffuse.x",
    "resources/effect/shader/vezizivi_dissolve_add.x",
    "resources/effect/shader/vezizivi_particle_particleblend_singleface.x",
    "resources/effect/shader/vezizivi_texture_diffuseblend_uv.x",
    "resources/effect/shader/vezizivi_particles_addnomask.x",
    "resources/effect/shader/vezizivi_stroning_cut_blend_uv.x",
    "resources/effect/shader/vezizivi_screen_ui.x",
    "resources/effect/shader/vezizivi-particle-add.x",
    "resources/effect/shader/vezizivi_transparent_vertexdf.x",
    "resources/effect/shader/vezizivi_particle_particleadd_diff_singleface.x",
    "resources/effect/shader/vezizivi_dissolve_blend(depth)_3041.x",
    "resources/effect/shader/vezizivi_vertexlit.x",
    "resources/effect/shader/vezizivi_rain.x",
    "resources/effect/shader/vezizivi_dissolve_blend(depth).x",
    "resources/effect/shader/vezizivi_snow.x",
    "resources/effect/shader/vezizivi_screen_full.x",
    "resources/effect/shader/vezizivi_diffuse_dface.x",
    "resources/scenes/shader/scenery.shader", // the stage behind the hero choice comes before any place
};

} // namespace

// Keeps no record of having run, so a second call sends the whole list to LoadHelp again.
void ShaderConfigManager::LoadShader() {
    for (const char* const path : ShaderBundles) {
        LoadHelp::LoadObject("", path, LoadPriority::High, nullptr, true, true);
    }
}

} // namespace game
