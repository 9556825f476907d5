/*
 * Lends out groups of quads and takes them back, so that words need not build objects and
 * materials each time. Groups rest in lists under their names, which hold the number of quads, as
 * in "Flyword3", and a group finds its list again by that name, so it must not be renamed.
 */
#include "game/effects/words/FlywordFactory.hpp"

#include "engine/base/Text.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/shaders/DynamicShader.hpp"

namespace game {

engine::Object& FlywordFactory::GetMemoryObj(int quads) {
    const std::string name = engine::Concat("Flyword", quads);
    auto& free = m_unusingDict[name];
    // Groups destroyed while they rested leave null references behind, which must not be handed
    // out.
    std::erase(free, nullptr);
    if (!free.empty()) {
        // A used group comes back as its last word left it, with its motions, scales and hidden
        // quads, so the borrower has to set all it relies on.
        engine::Object& group = *free.front();
        free.erase(free.begin());
        group.SetParent(nullptr);
        group.SetActive(true);
        return group;
    }
    engine::Object& group = engine::Object::Make(name);
    group.SurviveSceneChanges();
    for (int i = 0; i < quads; ++i) {
        engine::Object& quad = engine::Object::Make("quad", &group);
        quad.GetTransform().SetLocalRotation(engine::FromEuler({0, 180, 0})); // the group looks at the camera
        auto& renderer = quad.Add<engine::MeshRenderer>();
        renderer.SetMesh(engine::Mesh::Quad());
        renderer.SetSharedMaterial(
            engine::MakeShared<engine::Material>(DynamicShader::GetShader("VeZizivi/SceenWord_Blend")));
    }
    return group;
}

// To be called once for each loan; a second call would list the group twice and give it to two
// words at a time.
void FlywordFactory::RemoveMemoryObj(engine::Object& group) {
    group.SetActive(false);
    group.SetParent(&Group());
    m_unusingDict[group.Name()].emplace_back(&group);
}

} // namespace game
