#include "engine/physics/Ragdoll.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/physics/Joint.hpp"
#include "engine/scene/Object.hpp"

namespace engine::Ragdoll {

namespace {

using IsBone = std::function<bool(const Object&)>;

constexpr float Shortest = 0.1f; // bones below it are stiff
constexpr float Fastest = 12;    // metres a second: far enough for a good fall, not out of the place

// Where the bone leads, seen from itself: to the farthest bone that hangs on it, and on with those that are stiff.
Vector3 EndOf(const Object& bone, const IsBone& isBone) {
    Vector3 end(0);
    for (const auto& child : bone.Children()) {
        if (isBone(*child)) {
            const Transform& next = child->GetTransform();
            const Vector3 beyond = EndOf(*child, isBone);
            const bool stiff = glm::length(beyond) < Shortest;
            const Vector3 place = next.LocalPosition() + (stiff ? next.LocalRotation() * beyond : Vector3(0));
            end = glm::length(place) > glm::length(end) ? place : end;
        }
    }
    return end;
}

// A capsule as long as the bone. It stands where the bone begins, so that its joint is there.
RigidBody& GivePart(Object& bone, Vector3 end, RigidBody* above) {
    const float length = std::max(glm::length(end), Shortest);
    const float radius = std::max(length * 0.3f, 0.08f);
    const Vector3 along = end == Vector3(0) ? Up : Normalized(end);
    std::unique_ptr<Object> part = Object::MakeOutside(bone.Name());
    part->SetActive(false);
    part->SetLayer(bone.Layer());
    part->GetTransform().SetLocalRotation(
        LookRotation(glm::cross(along, std::abs(along.y) < 0.9f ? Up : Right), along));
    RigidBody& body = part->Add<RigidBody>();
    body.movesParent = true;
    body.fastest = Fastest;
    CapsuleCollider& capsule = part->Add<CapsuleCollider>();
    capsule.SetCentre({0, length / 2, 0});
    capsule.SetHeight(length + radius);
    capsule.SetRadius(radius);
    if (above) {
        part->Add<Joint>().connected = above;
    }
    Object::Enter(std::move(part), &bone);
    return body;
}

void GiveParts(Object& bone, const IsBone& isBone, RigidBody* above) {
    std::vector<Object*> bones;
    for (const auto& child : bone.Children()) {
        if (isBone(*child)) {
            bones.push_back(child.get());
        }
    }
    const Vector3 end = EndOf(bone, isBone);
    if (!above || glm::length(end) >= Shortest) {
        above = &GivePart(bone, end, above);
    }
    for (Object* const next : bones) {
        GiveParts(*next, isBone, above);
    }
}

} // namespace

void Build(Object& firstBone, const IsBone& isBone) {
    if (!firstBone.Child(firstBone.Name())) {
        GiveParts(firstBone, isBone, nullptr);
    }
}

} // namespace engine::Ragdoll
