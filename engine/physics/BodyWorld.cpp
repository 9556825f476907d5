/*
 * Steps the flying bodies of the scene through Bullet and writes the result back into their
 * transforms. BodyWorld::Step gathers the bodies that fly, parents first, and the solid colliders;
 * it keeps one World between calls and builds a new one when the numbers of those bodies and
 * colliders have changed. A World's own step copies places, speeds and settings in, lets Bullet
 * simulate, copies places and speeds out and then reports the touches that have begun. Things tie
 * the two sides together: Bullet's objects point back to them, and the callback that filters pairs
 * and the report of touches find the colliders that way.
 */
#include "engine/physics/BodyWorld.hpp"

#include "engine/physics/Joint.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/physics/MeshCollider.hpp"
#include "engine/physics/RigidBody.hpp"
#include "engine/physics/Triggers.hpp"
#include "engine/scene/Object.hpp"

#include <btBulletDynamicsCommon.h>

#include <set>

namespace engine {

namespace {

btVector3 Give(Vector3 vector) {
    return {vector.x, vector.y, vector.z};
}
// Bullet's constructor takes w last, the engine's takes it first: hence the other order in the
// Take for quaternions.
btQuaternion Give(Quaternion turn) {
    return {turn.x, turn.y, turn.z, turn.w};
}
btTransform Give(Vector3 position, Quaternion turn) {
    return btTransform(Give(turn), Give(position));
}
btTransform PlaceOf(const Object& object) {
    return Give(object.GetTransform().Position(), object.GetTransform().Rotation());
}

Vector3 Take(const btVector3& vector) {
    return {vector.x(), vector.y(), vector.z()};
}
Quaternion Take(const btQuaternion& turn) {
    return {turn.w(), turn.x(), turn.y(), turn.z()};
}

// Boxes lie along their axes, capsules stand along y.
btTransform PlaceOf(const Shape& shape) {
    // Looking along the third axis with the second one up lays the library's x, y and z on the
    // box's own three, so MakeShape can hand over the half sizes unturned.
    if (shape.kind == Shape::Kind::Box) {
        return Give(shape.bounds.centre, LookRotation(shape.axes[2], shape.axes[1]));
    }
    // LookRotation needs a second direction square to the line. The cross product with Up shrinks
    // to nothing as the line nears the vertical, so from 0.9 on Right takes its place.
    const Vector3 line = Normalized(shape.ends[1] - shape.ends[0]);
    const Vector3 across = glm::cross(line, std::abs(line.y) < 0.9f ? Up : Right);
    // A shape that is neither box nor round is left at the origin, so the corners which AddSolid
    // gives the library count as places in the world.
    return shape.kind == Shape::Kind::Round ? Give(shape.bounds.centre, LookRotation(across, line))
                                            : btTransform::getIdentity();
}

// Holds only the size; the place comes from PlaceOf. Bullet's capsule wants the distance between
// the middles of its two caps: ends 1.2 apart with a radius of 0.4 make one 2 tall.
std::unique_ptr<btCollisionShape> MakeShape(const Shape& shape) {
    if (shape.kind == Shape::Kind::Box) {
        return std::make_unique<btBoxShape>(Give(shape.half));
    }
    const float length = glm::distance(shape.ends[0], shape.ends[1]);
    if (length == 0) {
        return std::make_unique<btSphereShape>(shape.radius);
    }
    return std::make_unique<btCapsuleShape>(shape.radius, length);
}

// Ground without friction still holds a little what is thrown on it.
btScalar Average(btScalar one, btScalar other) {
    // 0.6 against 0 gives 0.3, where Bullet's own rule, the product, gives 0.
    return (one + other) / 2;
}

// 0 for an object without a parent. A parent's number is smaller than its child's, which is all
// that the sorting in Step needs.
int Depth(const Object& object) {
    return object.Parent() ? Depth(*object.Parent()) + 1 : 0;
}

} // namespace

// What the library knows: a picture of the scene, made anew whenever something solid comes or goes.
class BodyWorld::World {
public:
    using Solids = std::vector<std::pair<Collider*, RigidBody*>>; // each with the flying body that it is part of

    World(const std::vector<RigidBody*>& bodies, const Solids& solids);
    ~World();
    void Step(float seconds);

private:
    // Owns what Bullet merely points to: the shapes, the triangles and the object itself. It must
    // stay at one address, as the object's user pointer leads back to it.
    struct Thing {
        Collider* collider = nullptr;                          // the first one
        RigidBody* body = nullptr;                             // if it flies
        // Place times middle is where Bullet has the body; multiplying by the inverse of middle
        // leads back to the object.
        btTransform middle = btTransform::getIdentity();       // of its mass, seen from its object
        uint32_t revision = 0;                                 // of its transform when the library had last placed it
        std::vector<std::unique_ptr<btCollisionShape>> shapes; // the last one is the whole
        std::unique_ptr<btTriangleMesh> triangles;
        std::unique_ptr<btCollisionObject> inside;
        // Only for things with a body: a solid holds a plain btCollisionObject, and the cast does
        // not check.
        btRigidBody& Flying() const { return static_cast<btRigidBody&>(*inside); }
    };
    void AddBody(RigidBody& body, const Solids& solids);
    void AddSolid(Collider& collider);
    void AddJoint(const Joint& joint);
    void Add(std::unique_ptr<Thing> thing);
    static void GiveState(Thing& thing);
    static void TakeState(const Thing& thing);
    void TellCollisions();
    static void MeetOrPass(btBroadphasePair& pair, btCollisionDispatcher& dispatcher, const btDispatcherInfo& info);

    // Stands before m_world and so is destroyed after it: Bullet's world still goes through its
    // objects while it is torn down.
    std::vector<std::unique_ptr<Thing>> m_things; // flying bodies first, what is above before what is below
    std::vector<std::unique_ptr<btTypedConstraint>> m_joints;
    btDefaultCollisionConfiguration m_configuration;
    btCollisionDispatcher m_dispatcher{&m_configuration};
    btDbvtBroadphase m_broad;
    btSequentialImpulseConstraintSolver m_solver;
    // Works with the four members above it by pointer, so they must be made before it and go after
    // it.
    btDiscreteDynamicsWorld m_world{&m_dispatcher, &m_broad, &m_solver, &m_configuration};
};

// The bodies must come sorted, parents first, since m_things keeps their order. Joints are made
// last because AddJoint looks for both of its ends in m_things.
BodyWorld::World::World(const std::vector<RigidBody*>& bodies, const Solids& solids) {
    m_dispatcher.setNearCallback(MeetOrPass);
    // These two callbacks are global in Bullet: they hold for every world in the program. Setting
    // them again with each new World changes nothing.
    gCalculateCombinedFrictionCallback = [](const btCollisionObject* one, const btCollisionObject* other) {
        return Average(one->getFriction(), other->getFriction());
    };
    gCalculateCombinedRestitutionCallback = [](const btCollisionObject* one, const btCollisionObject* other) {
        return Average(one->getRestitution(), other->getRestitution());
    };
    for (RigidBody* const body : bodies) {
        AddBody(*body, solids);
    }
    for (const auto& [collider, body] : solids) {
        if (!body) {
            AddSolid(*collider);
        }
    }
    for (RigidBody* const body : bodies) {
        if (const Joint* const joint = body->GetObject().Get<Joint>(); joint && joint->Running()) {
            AddJoint(*joint);
        }
    }
}

// A constraint refers to its two bodies and is known to the world, so it is taken out while all of
// them still exist.
BodyWorld::World::~World() {
    for (const auto& joint : m_joints) {
        m_world.removeConstraint(joint.get());
    }
}

// Joins the colliders of one body into a compound around their common middle. Surfaces are passed
// over, as MakeShape builds only boxes, spheres and capsules; the constructor does not add them as
// solids either when they belong to a flying body.
void BodyWorld::World::AddBody(RigidBody& body, const Solids& solids) {
    auto thing = std::make_unique<Thing>();
    thing->body = &body;
    std::vector<const Shape*> shapes;
    Vector3 sum(0);
    for (const auto& [collider, owner] : solids) {
        if (owner == &body && collider->InWorld().kind != Shape::Kind::Surface) {
            // The first collider speaks for the whole body: its friction, its bounce, and its
            // layer and ignored pairs in MeetOrPass.
            thing->collider = thing->collider ? thing->collider : collider;
            shapes.push_back(&collider->InWorld());
            sum += shapes.back()->bounds.centre;
        }
    }
    const btTransform place = PlaceOf(body.GetObject());
    auto whole = std::make_unique<btCompoundShape>();
    // Each shape counts the same, whatever its size: centres at x 0 and 2 put the middle at 1. It
    // is turned into the object's own space, so that it travels with the object.
    if (!shapes.empty()) {
        thing->middle.setOrigin(place.invXform(Give(sum / static_cast<float>(shapes.size()))));
    }
    for (const Shape* const shape : shapes) {
        thing->shapes.push_back(MakeShape(*shape));
        // The shape as seen from the middle of the mass, since Bullet turns a body about the
        // origin of its compound.
        whole->addChildShape((place * thing->middle).inverseTimes(PlaceOf(*shape)), thing->shapes.back().get());
    }
    // The ball gives Bullet something to compute the inertia from. As the collider stays null,
    // MeetOrPass lets it through everything.
    if (shapes.empty()) { // it touches nothing, but flies like anything else
        thing->shapes.push_back(std::make_unique<btSphereShape>(0.1f));
        whole->addChildShape(btTransform::getIdentity(), thing->shapes.back().get());
    }
    // Bullet takes a mass of 0 for something that cannot be moved.
    const float mass = std::max(body.mass, 0.001f);
    btVector3 inertia;
    whole->calculateLocalInertia(mass, inertia);
    btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, whole.get(), inertia);
    info.m_startWorldTransform = place * thing->middle;
    info.m_linearDamping = 0.05f;
    info.m_angularDamping = 0.3f;
    info.m_friction = thing->collider ? thing->collider->friction : 0;
    info.m_restitution = thing->collider ? thing->collider->bounce : 0;
    thing->shapes.push_back(std::move(whole));
    thing->inside = std::make_unique<btRigidBody>(info);
    // A body that Bullet had put to sleep would ignore the speeds that GiveState sets, and would
    // not notice that the ground below it has been moved.
    thing->inside->setActivationState(DISABLE_DEACTIVATION);
    thing->revision = body.GetTransform().Revision();
    m_world.addRigidBody(&thing->Flying());
    Add(std::move(thing));
}

// Something that stands in the way but is not moved by the library. It is no rigid body;
// World::Step puts it where its collider is.
void BodyWorld::World::AddSolid(Collider& collider) {
    auto thing = std::make_unique<Thing>();
    thing->collider = &collider;
    if (const auto* const mesh = dynamic_cast<const MeshCollider*>(&collider)) {
        const std::vector<Vector3>& corners = mesh->Corners();
        // Without triangles there is nothing to build a tree over, so such a mesh gets no thing at
        // all.
        if (corners.empty()) {
            return;
        }
        thing->triangles = std::make_unique<btTriangleMesh>();
        // Three corners in a row make a triangle: six make two, from 0 and from 3. Their number
        // must be a multiple of three.
        for (size_t i = 0; i < corners.size(); i += 3) {
            thing->triangles->addTriangle(Give(corners[i]), Give(corners[i + 1]), Give(corners[i + 2]));
        }
        thing->shapes.push_back(std::make_unique<btBvhTriangleMeshShape>(thing->triangles.get(), true));
    } else {
        thing->shapes.push_back(MakeShape(collider.InWorld()));
    }
    thing->inside = std::make_unique<btCollisionObject>();
    thing->inside->setCollisionShape(thing->shapes.back().get());
    thing->inside->setWorldTransform(PlaceOf(collider.InWorld()));
    thing->inside->setFriction(collider.friction);
    thing->inside->setRestitution(collider.bounce);
    // Solids meet everything but other solids, which spares the library the pairs of walls and
    // floors that touch for good.
    m_world.addCollisionObject(thing->inside.get(), btBroadphaseProxy::StaticFilter,
                               btBroadphaseProxy::AllFilter ^ btBroadphaseProxy::StaticFilter);
    Add(std::move(thing));
}

// MeetOrPass and TellCollisions read this pointer, so it must be set before the first step. It
// stays good when the vector grows, because only the unique_ptr moves.
void BodyWorld::World::Add(std::unique_ptr<Thing> thing) {
    thing->inside->setUserPointer(thing.get());
    m_things.push_back(std::move(thing));
}

void BodyWorld::World::AddJoint(const Joint& joint) {
    const auto thingOf = [&](const RigidBody* body) -> Thing* {
        const auto found = std::ranges::find_if(m_things, [&](const auto& thing) { return thing->body == body; });
        // Solids have a null body too, so without this test a joint connected to nothing would
        // find the first solid.
        return body && found != m_things.end() ? found->get() : nullptr;
    };
    const Thing* const thing = thingOf(joint.GetObject().Get<RigidBody>());
    const Thing* const other = thingOf(joint.connected.Get());
    // Both ends must fly; otherwise there is no constraint.
    if (!thing || !other) {
        return;
    }
    // The library twists about x, a joint about its object's up direction.
    const btTransform frame = Give(Vector3(0), AngleAxis(90, Forward));
    // One joint seen from two bodies, each time from the middle of the mass: back to the object,
    // then to the joint's place, then the quarter turn. On its own object the joint sits at the
    // origin; in the connected one it is at m_place, turned by m_turn.
    auto made =
        std::make_unique<btConeTwistConstraint>(thing->Flying(), other->Flying(), thing->middle.inverse() * frame,
                                                other->middle.inverse() * Give(joint.m_place, joint.m_turn) * frame);
    // The same angle for both swings makes the cone round. Each limit counts from the middle to
    // either side.
    made->setLimit(glm::radians(joint.swing), glm::radians(joint.swing), glm::radians(joint.twist));
    // True keeps the two joined bodies from colliding with each other.
    m_world.addConstraint(made.get(), true);
    m_joints.push_back(std::move(made));
}

// What the scene has done to it since the last step.
void BodyWorld::World::GiveState(Thing& thing) {
    const RigidBody& body = *thing.body;
    btRigidBody& flying = thing.Flying();
    // An untouched body keeps the place that Bullet has for it, without the rounding of a way
    // through the scene and back.
    if (thing.revision != body.GetTransform().Revision()) {
        flying.setCenterOfMassTransform(PlaceOf(body.GetObject()) * thing.middle);
    }
    // 1 lets an axis move and 0 holds it: with only MoveY frozen the factor is (1, 0, 1).
    const auto free = [&](uint32_t x, uint32_t y, uint32_t z) {
        return btVector3((body.frozen & x) == 0, (body.frozen & y) == 0, (body.frozen & z) == 0);
    };
    flying.setLinearFactor(free(RigidBody::MoveX, RigidBody::MoveY, RigidBody::MoveZ));
    flying.setAngularFactor(free(RigidBody::TurnX, RigidBody::TurnY, RigidBody::TurnZ));
    // Replaces the gravity that Bullet gave the body when it was added, and follows changes of
    // either setting from step to step.
    flying.setGravity(body.gravity ? Give(Layers::Gravity()) : btVector3(0, 0, 0));
    const float speed = glm::length(body.m_velocity);
    // Too fast a body is slowed without changing its direction: a speed of 20 with a limit of 10
    // is multiplied by 0.5.
    flying.setLinearVelocity(Give(body.m_velocity * (speed > body.fastest ? body.fastest / speed : 1)));
    flying.setAngularVelocity(Give(body.m_spin));
}

// Works in the order of m_things, parents first: placing a parent later would carry away a child
// that is already in its place.
void BodyWorld::World::TakeState(const Thing& thing) {
    RigidBody& body = *thing.body;
    body.m_velocity = Take(thing.Flying().getLinearVelocity());
    body.m_spin = Take(thing.Flying().getAngularVelocity());
    const btTransform place = thing.Flying().getCenterOfMassTransform() * thing.middle.inverse();
    const Vector3 position = Take(place.getOrigin());
    const Quaternion turn = Take(place.getRotation());
    Transform& own = body.GetTransform();
    // Here the parent is placed so that the body ends up where the library has it. Turning the
    // parent shifts the body, so the move comes second and covers just what is then missing.
    if (Object* const carried = body.movesParent ? body.GetObject().Parent() : nullptr) {
        carried->GetTransform().SetRotation(turn * glm::inverse(own.LocalRotation()));
        carried->GetTransform().Move(position - own.Position());
    } else {
        own.SetRotation(turn);
        own.SetPosition(position);
    }
}

void BodyWorld::World::Step(float seconds) {
    // Solids are placed anew each step, so one that the scene moves needs no new World.
    for (const auto& thing : m_things) {
        if (thing->body) {
            GiveState(*thing);
        } else {
            thing->inside->setWorldTransform(PlaceOf(thing->collider->InWorld()));
        }
    }
    // With 0 substeps Bullet simulates the whole time in one go. Otherwise it would cut it into
    // fixed steps and keep the rest for later.
    m_world.stepSimulation(seconds, 0);
    for (const auto& thing : m_things) {
        if (thing->body) {
            TakeState(*thing);
        }
    }
    // Revisions are noted only when all bodies are placed. Any earlier, and a body moved along
    // with its parent would look to the next GiveState as if the scene had moved it.
    for (const auto& thing : m_things) { // placing one moves those below it
        if (thing->body) {
            thing->body->GetTransform().LocalToWorld();
            thing->revision = thing->body->GetTransform().Revision();
        }
    }
    // Comes last, so that whoever is told finds the bodies in their new places, and what they move
    // then changes a revision noted already.
    TellCollisions();
}

// Bullet asks this in each step for pairs whose bounds overlap. Contacts are computed only if the
// default callback is called, so layers, ignored pairs and detectsCollisions count at once,
// without a new World.
void BodyWorld::World::MeetOrPass(btBroadphasePair& pair, btCollisionDispatcher& dispatcher,
                                  const btDispatcherInfo& info) {
    const auto thingOf = [](const btBroadphaseProxy* proxy) {
        return static_cast<const Thing*>(
            static_cast<const btCollisionObject*>(proxy->m_clientObject)->getUserPointer());
    };
    const Thing& one = *thingOf(pair.m_pProxy0);
    const Thing& other = *thingOf(pair.m_pProxy1);
    // Also guards the use of the colliders below: a body without one is null there.
    const auto touches = [](const Thing& thing) {
        return thing.collider && (!thing.body || thing.body->detectsCollisions);
    };
    // The parts of a ragdoll stand in each other where limbs begin.
    const bool oneDoll = one.body && other.body && one.body->movesParent && other.body->movesParent &&
                         &one.body->GetObject().Root() == &other.body->GetObject().Root();
    if (touches(one) && touches(other) && !oneDoll && one.collider->Meets(*other.collider)) {
        btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
    }
}

// Each touch once, when it begins.
void BodyWorld::World::TellCollisions() {
    // Kept by number and not by pointer, because the things are gone after a rebuild. So a touch
    // that lasts through one is not reported again.
    static std::set<std::pair<uint64_t, uint64_t>> touching; // outlives this picture of the scene
    std::set<std::pair<uint64_t, uint64_t>> now;
    std::vector<std::pair<Collider*, Collider*>> began;
    for (int i = 0; i < m_dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& contact = *m_dispatcher.getManifoldByIndexInternal(i);
        Collider* const one = static_cast<const Thing*>(contact.getBody0()->getUserPointer())->collider;
        Collider* const other = static_cast<const Thing*>(contact.getBody1()->getUserPointer())->collider;
        // The smaller number first, so that 7 with 3 is the same pair as 3 with 7. The type is
        // written out to copy the numbers, as minmax returns references.
        const std::pair<uint64_t, uint64_t> pair = std::minmax(one->Number(), other->Number());
        // A manifold may exist while the two are merely near, hence the count. The insertion must
        // come before the look at the old touches, or a lasting touch would be missing from the
        // new set and begin again next time. It also fails for a second manifold of the same pair.
        if (contact.getNumContacts() > 0 && now.insert(pair).second && !touching.contains(pair)) {
            began.emplace_back(one, other);
        }
    }
    // The set is settled and the walk over the manifolds is over before anybody's code runs.
    touching = std::move(now);
    for (const auto& [one, other] : began) {
        Triggers::Notify(*one, *other, &Component::OnCollision);
        Triggers::Notify(*other, *one, &Component::OnCollision);
    }
}

bool BodyWorld::Step(float seconds) {
    static auto& world = *new std::unique_ptr<World>; // bodies may outlive every static thing
    // What the present world was made from: the numbers of the bodies, then of the colliders, in
    // order.
    static std::vector<uint64_t> known;
    std::vector<RigidBody*> bodies;
    std::ranges::copy_if(RigidBody::AllRunning(), std::back_inserter(bodies), &RigidBody::Flies);
    // The old numbers may stay: without a world the next flying body causes a rebuild anyway.
    if (bodies.empty()) {
        world.reset();
        return false;
    }
    // Stable, so that bodies of equal depth do not change places and cause a rebuild for nothing.
    std::ranges::stable_sort(bodies, {}, [](const RigidBody* body) { return Depth(body->GetObject()); });
    World::Solids solids;
    std::vector<uint64_t> present;
    for (const RigidBody* const body : bodies) {
        present.push_back(body->Number());
    }
    for (Collider* const collider : Collider::AllSimulated()) {
        if (!collider->IsTrigger()) {
            const Object* const owner = RigidBody::Above(collider->GetObject());
            RigidBody* const body = owner ? owner->Get<RigidBody>() : nullptr;
            // A collider whose body does not fly is a solid like one without a body.
            solids.emplace_back(collider, body && body->Flies() ? body : nullptr);
            present.push_back(collider->Number());
        }
    }
    // Mass, friction, bounce and the sizes of the shapes are read only while a World is built;
    // they are not part of this comparison.
    if (!world || present != known) {
        world.reset(); // the old one first: it looks at what it holds
        world = std::make_unique<World>(bodies, solids);
        known = std::move(present);
    }
    world->Step(seconds);
    return true;
}

} // namespace engine
