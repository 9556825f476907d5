/*
 * Works out which colliders have begun, gone on or ceased to overlap with triggers, and tells the
 * components concerned. Tell looks at the simulated colliders, records for a hearer whom it meets
 * as a set of bits, and compares that with the set kept from its look before. A bit stands for a
 * number that a collider gets at its first look and gives back in Forget, which also wipes it from
 * the hearers' sets. Hooks run through Notify once the comparing is over. The lists hold bare
 * pointers, so Forget has to come before a collider ends.
 */
#include "engine/physics/Triggers.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/physics/RigidBody.hpp"
#include "engine/scene/Object.hpp"

#include <bit>
#include <tuple>

namespace engine {

namespace {

using Hook = void (Component::*)(Collider&);

// A collider as one look sees it.
struct Visitor {
    Vector3 middle;
    float reach;
    float ball; // all within so far of its middle is inside
    bool trigger;
    bool hears = false;
    bool hearsStay = false;
    const Object* body; // what moves it; nullptr for what stands still
    Collider* collider;
};

struct Lists {
    std::vector<Collider*> visitors{nullptr}; // by their numbers; gaps are nullptr, number 0 is nobody's
    // Whoever has a non-empty m_inside stands here once: Tell adds it at its first look as a
    // hearer, Forget takes it out.
    std::vector<Collider*> hearers;
};

Lists& GetLists() {
    static auto& lists = *new Lists; // colliders may outlive every static thing
    return lists;
}

Visitor MakeVisitor(Collider& collider) {
    static const ComponentKind& character = KindOf<CharacterController>();
    const Object& object = collider.GetObject();
    const Object* const body = RigidBody::Above(object);
    const Shape& shape = collider.InWorld();
    Visitor visitor{.middle = shape.bounds.centre,
                    .reach = shape.reach,
                    .ball = shape.radius,
                    .trigger = collider.IsTrigger(),
                    .body = body,
                    .collider = &collider};
    // Hooks reach the object and the body above it, so both are asked. Where they are the same
    // object, the second turn falls away.
    for (const Object* const each : {&object, body == &object ? nullptr : body}) {
        for (size_t i = 0; each && i < each->Components().size(); ++i) {
            const ComponentKind& kind = each->Components()[i]->Kind();
            visitor.hears |= kind.hearsTriggers;
            visitor.hearsStay |= kind.hearsStay;
        }
    }
    // A character without a rigid body counts as its own mover, so that triggers standing still
    // notice it.
    if (!body && &collider.Kind() == &character) {
        visitor.body = &object;
    }
    return visitor;
}

// The cheap tests come first, on squared distances: reaches of 1 and 2 let a distance of 3 pass (9
// against 9) and stop one of 3.1 (9.61). Equal bodies rule out a collider with itself, parts of
// one body, and two that stand still, as both have nullptr.
bool Meet(const Visitor& one, const Visitor& other) {
    const Vector3 between = one.middle - other.middle;
    const float distance = glm::dot(between, between), reach = one.reach + other.reach;
    if (distance > reach * reach || !(one.trigger || other.trigger) || one.body == other.body ||
        !one.collider->Meets(*other.collider)) {
        return false;
    }
    // When the middle of one lies in the ball of the other they overlap, and the exact test is
    // spared.
    const float inside = std::max(one.ball, other.ball);
    return distance <= inside * inside || Meet(one.collider->InWorld(), other.collider->InWorld());
}

// The colliders whose bits are set.
template <class Function>
void ForEach(uint64_t bits, size_t word, const Function& function) {
    // Each turn strikes out the lowest set bit: bits 101 in word 1 give the numbers 64 and 66.
    for (; bits != 0; bits &= bits - 1) {
        function(GetLists().visitors[word * 64 + static_cast<size_t>(std::countr_zero(bits))]);
    }
}

} // namespace

void Triggers::Tell(const Object* body) {
    Lists& lists = GetLists();
    std::vector<Visitor> visitors;
    for (Collider* const collider : Collider::AllSimulated()) {
        if (collider->InWorld().kind == Shape::Kind::Surface) {
            continue;
        }
        visitors.push_back(MakeVisitor(*collider));
        if (collider->m_visitor == 0) {
            // The lowest free number is taken: with 1 and 3 in use that is 2. Without a gap the
            // search ends at the list's size, and the list grows by one.
            const auto gap = std::find(lists.visitors.begin() + 1, lists.visitors.end(), nullptr);
            collider->m_visitor = static_cast<size_t>(gap - lists.visitors.begin());
            lists.visitors.resize(std::max(lists.visitors.size(), collider->m_visitor + 1));
            lists.visitors[collider->m_visitor] = collider;
        }
    }
    // Movers go to the front, because a hearer that stands still need only be tested against them.
    const auto standing =
        std::partition(visitors.begin(), visitors.end(), [](const Visitor& each) { return each.body != nullptr; });

    std::vector<std::tuple<Collider*, Collider*, Hook>> notices;
    std::vector<uint64_t> inside;
    for (const Visitor& hearer : visitors) {
        // Hearers passed over here keep their old set, so what changed for them is told by a later
        // look that includes them.
        if (!hearer.hears || (body && hearer.body != body)) {
            continue;
        }
        inside.assign(lists.visitors.size() / 64 + 1, 0);
        for (auto other = visitors.begin(); other != (hearer.body ? visitors.end() : standing); ++other) {
            if (Meet(hearer, *other)) {
                inside[other->collider->m_visitor / 64] |= uint64_t{1} << other->collider->m_visitor % 64;
            }
        }
        std::vector<uint64_t>& before = hearer.collider->m_inside;
        if (before.empty()) {
            lists.hearers.push_back(hearer.collider);
        }
        // Numbers may have been added since the last look, so both sets get one length before they
        // are compared word by word.
        before.resize(std::max(before.size(), inside.size()));
        inside.resize(before.size());
        for (size_t word = 0; word < inside.size(); ++word) {
            const auto note = [&](uint64_t bits, Hook hook) {
                ForEach(bits, word, [&](Collider* other) { notices.emplace_back(hearer.collider, other, hook); });
            };
            // With 0110 before and 0011 now, 0001 has entered, 0100 has left and 0010 stays.
            note(inside[word] & ~before[word], &Component::OnTriggerEnter);
            note(before[word] & ~inside[word], &Component::OnTriggerExit);
            note(hearer.hearsStay ? inside[word] & before[word] : 0, &Component::OnTriggerStay);
        }
        // The new set is in place before the first hook runs, so a Tell or Forget from within a
        // hook works on the present state.
        before.swap(inside);
    }
    for (const auto& [hearer, other, hook] : notices) {
        Notify(*hearer, *other, hook);
    }
}

void Triggers::Notify(Collider& hearer, Collider& other, void (Component::*hook)(Collider&)) {
    Object& object = hearer.GetObject();
    const Object* const body = RigidBody::Above(object);
    // A list of its own, as a hook may change the object's components while they are being called.
    std::vector<Component*> hearers;
    for (const Object* const each : {static_cast<const Object*>(&object), body == &object ? nullptr : body}) {
        for (size_t i = 0; each && i < each->Components().size(); ++i) {
            hearers.push_back(each->Components()[i].get());
        }
    }
    for (Component* const component : hearers) {
        if (component->Running() && hearer.Running() && other.Running()) { // an earlier one may have ended any of them
            Guarded([&] { (component->*hook)(other); });
        }
    }
}

void Triggers::Forget(Collider& collider) {
    Lists& lists = GetLists();
    // Number 0 means none, so a second call finds nothing to wipe.
    const size_t number = std::exchange(collider.m_visitor, 0);
    if (number != 0) {
        lists.visitors[number] = nullptr;
        for (Collider* const hearer : lists.hearers) {
            // A set last filled before this number existed may be too short to hold it. Otherwise
            // the bit must go, since the number is given out again and its next owner would seem
            // to be inside already.
            if (number / 64 < hearer->m_inside.size()) {
                hearer->m_inside[number / 64] &= ~(uint64_t{1} << number % 64);
            }
        }
    }
    if (!std::exchange(collider.m_inside, {}).empty()) {
        std::erase(lists.hearers, &collider);
    }
}

} // namespace engine
