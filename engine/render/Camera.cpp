/*
 * Turns points between world, viewport and screen, and keeps the hooks that others hang on a
 * camera. The conversions rest on View, Projection and Pixels, which are computed from the
 * settings and the transform at each call, so a changed setting counts at once. The way back from
 * the picture goes through LineThrough, which undoes whatever projection is in force, custom ones
 * included. Hooks and picture passes share one list, which keeps the order of adding.
 */
#include "engine/render/Camera.hpp"

#include "engine/render/Painter.hpp"
#include "engine/scene/Object.hpp"

#include <glm/gtc/matrix_transform.hpp>

namespace engine {

namespace {

REGISTER_COMPONENT(Camera);

// With a w of 0 there is nothing to divide by, and the point is passed on as it is.
Vector3 Divided(Vector4 point) {
    return point.w != 0 ? Vector3(point) / point.w : Vector3(point);
}

} // namespace

void Camera::Describe(Fields& fields) {
    fields.Add("settings", &Camera::settings);
}

void Camera::Settings::Describe(Fields& fields) {
    fields.Add("depth", &Settings::depth);
    fields.Add("clear", &Settings::clear, {"sky", "color", "depth", "nothing"});
    fields.Add("background", &Settings::background);
    fields.Add("layers", &Settings::layers);
    fields.Add("orthographic", &Settings::orthographic);
    fields.Add("fieldOfView", &Settings::fieldOfView);
    fields.Add("size", &Settings::size);
    fields.Add("nearest", &Settings::nearest);
    fields.Add("farthest", &Settings::farthest);
    fields.Add("aspect", &Settings::aspect);
    fields.Add("viewport", &Settings::viewport);
    fields.Add("target", &Settings::target);
}

Camera* Camera::Main() {
    for (Camera* const camera : AllRunning()) {
        if (camera->GetObject().Tag() == "MainCamera") {
            return camera;
        }
    }
    return nullptr;
}

// --- where things are ---

Vector2 Camera::PixelSize() const {
    const RenderTexture* const target = settings.target.Get();
    return target ? Vector2(target->Width(), target->Height()) : Vector2(Painter::Width(), Painter::Height());
}

Rect Camera::Pixels() const {
    const Vector2 size = PixelSize();
    const Rect& part = settings.viewport;
    const Vector2 from = glm::clamp(Vector2(part.x, part.y), 0.0f, 1.0f);
    // The lower limit is the first corner, so a negative width or height gives an empty part and
    // not a reversed one.
    const Vector2 to = glm::clamp(Vector2(part.x + part.width, part.y + part.height), from, Vector2(1));
    // The edges are rounded, not the size: two halves of a picture 101 pixels wide meet at the
    // same pixel, without a gap or an overlap.
    const Vector2 first = glm::round(from * size), last = glm::round(to * size);
    return {first.x, first.y, last.x - first.x, last.y - first.y};
}

Matrix Camera::View() const {
    return glm::inverse(Pose(GetTransform().Position(), GetTransform().Rotation(), Vector3(1)));
}

Matrix Camera::Projection() const {
    if (settings.projection) {
        return *settings.projection;
    }
    const Rect pixels = Pixels();
    // At least one pixel each way, so that an empty part of the target does not lead to a division
    // by zero.
    const float aspect =
        settings.aspect > 0 ? settings.aspect : std::max(pixels.width, 1.0f) / std::max(pixels.height, 1.0f);
    if (settings.orthographic) {
        const float up = settings.size, right = settings.size * aspect;
        return glm::ortho(-right, right, -up, up, settings.nearest, settings.farthest);
    }
    return glm::perspective(glm::radians(settings.fieldOfView), aspect, settings.nearest, settings.farthest);
}

Vector3 Camera::WorldToViewport(Vector3 point) const {
    const Vector4 seen = View() * Vector4(point, 1);
    // Clip space runs from -1 to 1, hence the half: -1 becomes 0 and 1 becomes 1. The z is taken
    // before the projection, so it remains a length in the world's units.
    return {Vector2(Divided(Projection() * seen)) * 0.5f + 0.5f, seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 point) const {
    const auto [first, last] = LineThrough(Vector2(point));
    // Goes along the line until z is reached: from z 1 to z 101, a z of 51 lies halfway. This
    // holds for perspective and orthographic views alike.
    const Vector3 seen = first + (last - first) * ((point.z - first.z) / (last.z - first.z));
    return Vector3(glm::inverse(View()) * Vector4(seen, 1));
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    const Vector3 place = WorldToViewport(point);
    const Rect pixels = Pixels();
    return {pixels.x + place.x * pixels.width, pixels.y + place.y * pixels.height, place.z};
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
    return ViewportToWorld({ScreenToViewport(Vector2(point)), point.z});
}

Ray Camera::RayThrough(Vector2 screenPoint) const {
    const auto [first, last] = LineThrough(ScreenToViewport(screenPoint));
    const Matrix toWorld = glm::inverse(View());
    // The w of 1 lets the camera's place count for the start; the 0 leaves only its rotation for
    // the direction.
    return {Vector3(toWorld * Vector4(first, 1)), Normalized(Vector3(toWorld * Vector4(last - first, 0)))};
}

Vector2 Camera::ScreenToViewport(Vector2 point) const {
    const Rect pixels = Pixels();
    return (point - Vector2(pixels.x, pixels.y)) / glm::max(Vector2(pixels.width, pixels.height), Vector2(1));
}

std::pair<Vector3, Vector3> Camera::LineThrough(Vector2 viewportPoint) const {
    const Matrix clipToView = glm::inverse(Projection());
    const Vector2 place = viewportPoint * 2.0f - 1.0f;
    // -1 and 1 are the near and far ends of OpenGL's clip space.
    return {Divided(clipToView * Vector4(place, -1, 1)), Divided(clipToView * Vector4(place, 1, 1))};
}

// --- hooks ---

void Camera::AddHook(Moment moment, Component& owner, const std::string& name, Hook hook, bool whenSeen) {
    Add({&owner, name, moment, std::move(hook), {}, whenSeen});
}

void Camera::AddPicturePass(Component& owner, const std::string& name, PicturePass pass) {
    Add({&owner, name, std::nullopt, {}, std::move(pass)});
}

void Camera::Add(Hooked hook) {
    std::erase_if(m_hooks, [](const Hooked& old) { return !old.owner; });
    for (Hooked& old : m_hooks) {
        // The moment is not compared: a component that uses one name for two moments, or for a
        // hook and a picture pass, keeps only the later one. The replacement takes over the old
        // place in the order.
        if (old.owner == hook.owner && old.name == hook.name) {
            old = std::move(hook);
            return;
        }
    }
    m_hooks.push_back(std::move(hook));
}

void Camera::RemoveHook(Component& owner, const std::string& name) {
    std::erase_if(m_hooks, [&](const Hooked& old) { return old.owner.Get() == &owner && old.name == name; });
}

// Hands out copies, so that a hook may add or remove hooks while the result is being walked.
// Without a moment it finds the picture passes.
std::vector<Camera::Hooked> Camera::HooksOf(std::optional<Moment> moment) const {
    std::vector<Hooked> hooks;
    for (const Hooked& hook : m_hooks) {
        if (hook.moment == moment && hook.owner && hook.owner->Running()) {
            hooks.push_back(hook);
        }
    }
    return hooks;
}

bool Camera::MustDraw() const {
    // Picture passes count here too, as AddPicturePass leaves whenSeen false.
    return std::any_of(m_hooks.begin(), m_hooks.end(),
                       [](const Hooked& hook) { return !hook.whenSeen && hook.owner && hook.owner->Running(); });
}

} // namespace engine
