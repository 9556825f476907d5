/*
 * Builds flat covers and other simple shapes at run time and fades them. CreateCameraFadeObject
 * finds a shader and a camera, asks ViewSize how large the picture is at the cover's distance, and
 * hands a fresh material to CreateBrioObject, which puts the object together. The cover comes back
 * hidden, and AlphaFadeTo is what switches it on, either with a tween or at once.
 */
#include "game/effects/camera/WeatherCommon.hpp"

#include "engine/render/Camera.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/ui/Tween.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/effects/camera/CCamera.hpp"

namespace game::WeatherCommon {

using engine::Object;
using engine::Ref;
using engine::Vector3;

// The place is local to the parent: it is set first, and the object is then hung up with its local
// pose kept.
Object* CreateBrioObject(const Ref<engine::Mesh>& shape, const Ref<engine::Material>& material, const Place& place,
                         Object* parent) {
    if (!material) {
        return nullptr;
    }
    Object& object = Object::Make("Cover");
    engine::MeshRenderer& renderer = object.Add<engine::MeshRenderer>();
    renderer.SetMesh(shape);
    renderer.SetSharedMaterial(material);
    object.GetTransform().SetLocalPosition(place.position);
    object.GetTransform().SetLocalRotation(place.rotation);
    object.GetTransform().SetLocalScale(place.scale);
    object.SetParent(parent, Object::Keep::LocalPose);
    return &object;
}

Object* CreateCameraFadeObject(const Ref<engine::Mesh>& shape, Object* parent, const std::string& shader) {
    const Ref<engine::Shader> found = DynamicShader::GetShader(shader);
    Object* const father = parent ? parent : CCamera::GetInst().GetCameraObj();
    if (!found || !father) {
        return nullptr;
    }
    // Each cover gets a material of its own, so fading one leaves the others as they are.
    const Ref<engine::Material> material = engine::MakeShared<engine::Material>(found);
    material->SetColor("_Color", {0, 0, 0, 0});
    Place before{{0, 0, 0.751f}, engine::FromEuler({0, 0, 180}), {2.4f, 1.5f, 1.5f}};
    if (const engine::Camera* const camera = father->Get<engine::Camera>()) {
        // The fixed size is only a lower bound. With a field of view of 90 degrees and a 16:9
        // picture, the view at 0.751 is about 2.67 by 1.50, so the width grows from 2.4 to 2.67.
        // The 0 leaves the depth at 1.5.
        before.scale = glm::max(before.scale, Vector3(ViewSize(*camera, before.position.z), 0));
    }
    Object* const cover = CreateBrioObject(shape, material, before, father);
    // The material exists here, so CreateBrioObject cannot have answered with nullptr.
    cover->SetActive(false);
    return cover;
}

engine::Vector2 ViewSize(const engine::Camera& camera, float distance) {
    const engine::Vector2 pixels = camera.PixelSize();
    const float height = 2 * distance * std::tan(glm::radians(camera.settings.fieldOfView / 2));
    // Width follows from height by the shape of the picture; a picture without height is divided
    // by 1 instead of 0.
    return {height * pixels.x / std::max(pixels.y, 1.0f), height};
}

void AlphaFadeTo(Object* object, float seconds, float alpha, bool followTimeScale, std::function<void()> callback) {
    if (object) {
        object->SetActive(true);
    }
    if (object && seconds != 0) {
        // The tween takes the callback with it, so this branch has to return before the direct
        // call at the end.
        engine::TweenAlpha& fade = engine::TweenAlpha::Begin(*object, seconds, alpha);
        fade.realTime = !followTimeScale;
        fade.onFinished.Add(fade, "faded", std::move(callback), engine::Listeners<>::Times::Once);
        return;
    }
    // Reached without a time or without an object; a missing object, renderer or material skips
    // the colour but not the callback.
    engine::Renderer* const renderer = object ? object->Get<engine::Renderer>() : nullptr;
    if (const Ref<engine::Material> material = renderer ? renderer->GetMaterial() : nullptr) {
        material->SetColor("_Color", {0, 0, 0, 1});
    }
    if (callback) {
        callback();
    }
}

} // namespace game::WeatherCommon
