/*
 * Gives a renderer materials of its own and puts the shared ones back when it is destroyed. m_own
 * and m_solid run in step: the shader at an index is the one its material wears when opaque.
 * Shader, outline, opacity and flash change m_own itself, while AddMaterial and ReplaceBy only
 * change what the renderer is given, which Restore undoes.
 */
#include "game/battle/body/BodyLook.hpp"

#include "engine/render/Painter.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Tween.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/shaders/DynamicShader.hpp"

namespace game {

// The members are set in the order they are declared, so the shared list is read before own
// materials are asked for, and the destructor can put it back.
BodyLook::BodyLook(engine::Renderer& renderer)
    : m_renderer(&renderer), m_shared(renderer.SharedMaterials()), m_own(renderer.GetMaterials()) {
    for (const auto& material : m_own) {
        // An empty material gets an empty shader, which keeps the indices of both lists equal.
        m_solid.push_back(material ? material->GetShader() : nullptr);
    }
}

BodyLook::~BodyLook() {
    if (m_renderer) {
        m_renderer->SetSharedMaterials(m_shared);
    }
}

void BodyLook::SetShader(const engine::Ref<engine::Shader>& shader) {
    for (size_t i = 0; shader && i < m_own.size(); ++i) {
        if (m_own[i]) {
            // Remembered as the solid shader too; otherwise SetOpacity(1) would bring back the old
            // one.
            m_solid[i] = shader;
            m_own[i]->SetShader(shader);
        }
    }
}

void BodyLook::SetOutline(engine::Color colour) {
    SetShader(DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_TIME_HART_DIFFUSE));
    for (const auto& material : m_own) {
        if (material) {
            material->SetColor(DEFINE::SHADER_PROPERTY_COLOR, colour);
            material->SetFloat(DEFINE::SHADER_PROPERTY_EXPAND, 0.0125f);
        }
    }
}

void BodyLook::SetOpacity(float opacity) {
    const engine::Ref<engine::Shader> clear = DynamicShader::GetShader(DEFINE::SHADER_VERTLIT_ALPHA_DEPTH_ON);
    for (size_t i = 0; i < m_own.size(); ++i) {
        if (!m_own[i]) {
            continue;
        }
        // At 0.4 a material without the alpha property changes to the clear shader and takes its
        // queue; at 1 it gets its shader from m_solid and queue -1. If the clear shader is not
        // there, shader and queue position don't change to it, and only the value is set.
        if (opacity >= 1) {
            m_own[i]->SetShader(m_solid[i]);
        } else if (clear && !m_own[i]->Has(DEFINE::SHADER_PROPERTY_ALPHACON)) { // others fade by themselves
            m_own[i]->SetShader(clear);
        }
        m_own[i]->SetFloat(DEFINE::SHADER_PROPERTY_ALPHACON, opacity);
        m_own[i]->SetQueue(opacity < 1 && clear ? clear->Queue() : -1); // after what shows through
    }
}

void BodyLook::SetFlash(float strength) {
    for (const auto& material : m_own) {
        if (material) {
            material->SetColor(DEFINE::SHADER_PROPERTY_HITCOLOR, {strength, strength, strength, 1});
        }
    }
}

void BodyLook::AddMaterial(const engine::Ref<engine::Material>& material) {
    if (m_renderer && material) {
        // Starts from m_own and not from what is shown now, so a second call replaces the material
        // added by the first and also ends a ReplaceBy.
        Materials all = m_own;
        all.push_back(material);
        m_renderer->SetSharedMaterials(std::move(all));
    }
}

engine::Ref<engine::Material> BodyLook::ReplaceBy(const engine::Ref<engine::Material>& material) {
    if (!m_renderer || !material) {
        return nullptr;
    }
    const auto copy = engine::MakeShared<engine::Material>(*material);
    // Every slot gets the same copy, so a change to the returned material shows on the whole
    // renderer. Opacity and flash still go to m_own and are not seen until Restore.
    m_renderer->SetSharedMaterials(Materials(m_own.size(), copy));
    return copy;
}

engine::Ref<engine::Material> BodyLook::ReplaceShader(const engine::Ref<engine::Shader>& shader) {
    if (m_own.empty() || !m_own.front() || !shader) {
        return nullptr;
    }
    // Written into m_solid as well, so the new shader outlasts a fade. Restore does not undo it,
    // because m_own itself has changed.
    m_solid.front() = shader;
    m_own.front()->SetShader(shader);
    return m_own.front();
}

void BodyLook::Restore() {
    if (m_renderer) {
        m_renderer->SetSharedMaterials(m_own);
    }
}

void BodyLook::WarmUp() {
    const auto draw = [](const char* shader, bool isHeld) {
        engine::Painter::WarmUp(engine::Material(DynamicShader::GetShader(shader)), isHeld);
    };
    for (const char* const body :
         {Hero, DEFINE::SHADER_VERTLIT_ALPHA_DEPTH_ON, DEFINE::SHADER_VERTLIT_TIME_HART_DIFFUSE}) {
        draw(body, false);
    }
    // The clear shader is drawn in both loops, since it is needed for bodies and for held things.
    for (const char* const thing : {HeroThings, DEFINE::SHADER_VERTLIT_ALPHA_DEPTH_ON}) {
        draw(thing, true);
    }
}

// They get a parent of their own: clips scale them, and the body's scale is how far it reaches.
void BodyLook::ScaleBones(engine::Object& body, float size, float seconds) {
    constexpr const char* Name = "sizechange";
    engine::Object* holder = body.Child(Name);
    // Normal size needs no holder, but once there is one, size 1 must still shrink or grow it
    // back.
    if (!holder && size == 1) {
        return;
    }
    if (!holder) {
        holder = &engine::Object::Make(Name, &body);
        // Done only when the holder is made; later calls find it by name and just scale it.
        for (const char* const root : {DEFINE::BONE_Bip01, "BP_Step"}) {
            if (engine::Object* const bone = body.Child(root)) {
                bone->SetParent(holder, engine::Object::Keep::LocalPose);
            }
        }
    }
    engine::TweenScale::Begin(*holder, seconds, engine::Vector3(size)).easing = engine::Tween::Easing::EaseOut;
}

} // namespace game
