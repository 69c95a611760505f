/*
 * Moves bodies in a Box2D plane, answers geometric queries and tells colliders of contacts. Step
 * cuts frame time into fixed steps, and each runs the components' hooks, then MoveBodies, then
 * ReportContacts. MoveBodies carries the objects' moves and shapes into the plane, steps it, and
 * writes the results back. Queries and contacts don't ask the plane but test the shapes of the
 * enabled colliders, so they also work without a body. All of this shares the lists of enabled
 * colliders and bodies, which OnEnabled and OnDisabled keep.
 */
#include "Physics.h"

#include "Body.h"
#include "Clock.h"
#include "Phases.h"
#include "engine/core/Guard.h"

#include <box2d/box2d.h>
#include <set>

REGISTER_COMPONENT(Body)

namespace
{
constexpr double StepLength = 1.0 / 60;
constexpr int MostSteps = 4;     // a frame; after a long pause the rest of the time is dropped
constexpr float Margin = 0.02f;  // bodies come to rest this close to each other
constexpr float Touch = 0.0001f; // neighbouring tiles share an edge and yet don't overlap
constexpr float Still = 0.05f;   // what moves more slowly only trembles
constexpr float TimeToRest = 0.25f;

using Contact = std::pair<Ref<Collider>, Ref<Collider>>;

std::vector<Collider*> colliders;
std::vector<Body*> bodies;
std::set<Contact> contacts;
double pending = 0;

b2World& Plane()
{
    static b2World plane({0, -9.81f});
    return plane;
}

b2Body& Ground()
{
    static b2Body& ground = []() -> b2Body&
    {
        // A default definition stands still at the origin, unturned, so a place in the ground is
        // the same as in the world.
        const b2BodyDef definition;
        return *Plane().CreateBody(&definition);
    }();
    return ground;
}

b2Vec2 ToPlane(Vector2 vector)
{
    return {vector.X, vector.Y};
}

constexpr float Degree = std::numbers::pi_v<float> / 180;

// Hits come in the order in which the colliders were enabled. Bit n of the mask stands for layer
// n: a mask of 8 lets only layer 3 through. Distance stays 0, as there is no way to measure along.
template <class Test>
std::vector<Hit> Collect(std::uint32_t mask, const Test& test)
{
    std::vector<Hit> hits;
    for (Collider* collider : colliders)
        if (mask >> collider->GetObject().Layer & 1 && !collider->GetObject().IsDestroyed() &&
            test(collider->GetShape()))
            hits.push_back({collider, 0, collider->GetShape().Center});
    return hits;
}
}

void Collider::OnEnabled()
{
    colliders.push_back(this);
}

void Collider::OnDisabled()
{
    std::erase(colliders, this);
    Physics::RemoveFixture(*this);
}

// --- Queries --------------------------------------------------------------------------------------------------------

std::vector<Hit> Physics::At(Vector2 point, std::uint32_t mask)
{
    return Collect(mask, [point](const ColliderShape& shape) { return shape.DistanceTo(point) <= 0; });
}

std::vector<Hit> Physics::InCircle(Vector2 center, float radius, std::uint32_t mask)
{
    return Collect(mask, [=](const ColliderShape& shape) { return shape.DistanceTo(center) <= radius; });
}

std::vector<Hit> Physics::Overlapping(const Collider& collider, std::uint32_t mask)
{
    const ColliderShape own = collider.GetShape();
    std::vector<Hit> hits = Collect(mask, [&own](const ColliderShape& shape) { return own.Overlaps(shape, -Touch); });
    std::erase_if(hits, [&collider](const Hit& hit) { return hit.What == &collider; });
    return hits;
}

std::vector<Hit> Physics::Ray(Vector2 from, Vector2 to, std::uint32_t mask)
{
    std::vector<Hit> hits;
    Sweep(from, to, 0, mask, hits);
    return hits;
}

void Physics::Sweep(Vector2 from, Vector2 to, float radius, std::uint32_t mask, std::vector<Hit>& hits)
{
    hits.clear();
    const Vector2 way = to - from;
    const float length = way.Length();
    for (Collider* collider : colliders)
    {
        const Object& object = collider->GetObject();
        if (!(mask >> object.Layer & 1) || object.IsDestroyed())
            continue;
        // The part of the way gone at the first touch; more than 1 is beyond its end. On a way
        // from (0, 0) to (10, 0), 0.3 gives a distance of 3 and the point (3, 0).
        const float share = collider->GetShape().EnteredBy(from, way, radius);
        if (share <= 1)
            hits.push_back({collider, share * length, from + way * share});
    }
    // Equally near ones come in the order of their creation, on every run.
    std::sort(hits.begin(), hits.end(),
              [](const Hit& a, const Hit& b)
              { return std::pair(a.Distance, a.What.Id()) < std::pair(b.Distance, b.What.Id()); });
}

void Physics::SetGravity(Vector2 gravity)
{
    Plane().SetGravity(ToPlane(gravity));
}

// --- Bodies ---------------------------------------------------------------------------------------------------------

void Body::OnEnabled()
{
    b2BodyDef definition;
    definition.type = IsKinematic ? b2_kinematicBody : b2_dynamicBody;
    definition.gravityScale = GravityScale;
    // What the plane knows of the object; MoveBodies takes any difference from it for a move by
    // the game.
    _placed = GetObject().GetPosition();
    _turned = GetObject().GetRotation();
    definition.position = ToPlane(_placed);
    definition.angle = _turned * Degree;
    _touched = Touches.empty() ? Layers::All : 0;
    for (const std::string& layer : Touches)
        _touched |= Layers::Mask(layer);
    _body = Plane().CreateBody(&definition);
    bodies.push_back(this);
}

void Body::OnDisabled()
{
    // Through RemoveFixture, so that each collider forgets its fixture: DestroyBody would free
    // them too, but leave the colliders pointing at them. BuildFixture then gives a still enabled
    // collider a new home.
    while (b2Fixture* const fixture = _body->GetFixtureList()) // also of colliders that have just moved elsewhere
        Physics::RemoveFixture(*reinterpret_cast<Collider*>(fixture->GetUserData().pointer));
    std::erase(bodies, this);
    Plane().DestroyBody(std::exchange(_body, nullptr));
}

void Body::SetKinematic(bool kinematic)
{
    IsKinematic = kinematic;
    if (_body)
        _body->SetType(kinematic ? b2_kinematicBody : b2_dynamicBody);
}

void Body::Push(Vector2 impulse)
{
    // By its own mass, which the first step has not told the plane yet.
    if (_body && !IsKinematic && Mass > 0)
        SetVelocity(GetVelocity() + impulse / Mass);
}

// Acts for a single step, so a lasting force has to be added in each one. A force of 120 on a mass
// of 2 is an impulse of 2 and adds a speed of 1.
void Body::AddForce(Vector2 force)
{
    Push(force * static_cast<float>(StepLength));
}

// Divided by the mass and not by the moment of inertia, so size and shape don't matter: an impulse
// of 3 on a mass of 2 adds 1.5 radians a second.
void Body::Spin(float impulse)
{
    if (_body && !IsKinematic && Mass > 0)
        _body->SetAngularVelocity(_body->GetAngularVelocity() + impulse / Mass);
}

Vector2 Body::GetVelocity() const
{
    return _body ? Vector2{_body->GetLinearVelocity().x, _body->GetLinearVelocity().y} : Vector2{};
}

// Slower than Still for TimeToRest on end, about 15 steps; without a body there is nothing to
// move.
bool Body::IsAtRest() const
{
    return !_body || _stillTime >= TimeToRest;
}

void Body::SetVelocity(Vector2 velocity)
{
    if (_body)
        _body->SetLinearVelocity(ToPlane(velocity));
}

void Physics::RemoveFixture(Collider& collider)
{
    if (b2Fixture* fixture = std::exchange(collider._fixture, nullptr))
        fixture->GetBody()->DestroyFixture(fixture);
}

// Colliders without a body above them belong to the ground.
namespace
{
// There are few bodies, and many colliders without one.
Body* FindBody(const Collider& collider)
{
    for (const Object* object = &collider.GetObject(); object; object = object->GetParent())
        for (Body* body : bodies)
            if (&body->GetObject() == object)
                return body;
    return nullptr;
}

// Places come through rotations and may differ by rounding, so they get a tolerance; sizes must
// match exactly.
bool IsSame(const ColliderShape& one, const ColliderShape& other)
{
    return Distance(one.Center, other.Center) < Touch && Distance(one.Right, other.Right) < Touch &&
           one.Half == other.Half && one.Radius == other.Radius;
}

// A place in the body, not in the world.
b2Fixture* Attach(b2Body& body, const ColliderShape& shape, b2FixtureDef definition)
{
    const b2Vec2 center(shape.Center.X, shape.Center.Y);
    b2CircleShape circle;
    circle.m_p = center;
    circle.m_radius = shape.Radius;
    b2PolygonShape box;
    if (shape.Radius <= 0)
        box.SetAsBox(shape.Half.X, shape.Half.Y, center, std::atan2(shape.Right.Y, shape.Right.X));
    definition.shape = shape.Radius > 0 ? static_cast<b2Shape*>(&circle) : &box;
    return body.CreateFixture(&definition);
}

// However large its colliders are.
void SetMass(b2Body& body, float mass)
{
    // A kinematic body weighs 0 in the plane, and the division below must not meet that.
    if (body.GetMass() <= 0)
        return;
    b2MassData data;
    body.GetMassData(&data);
    // Inertia grows with the mass: a body of 2 that is to weigh 6 gets three times the inertia.
    data.I *= mass / data.mass;
    data.mass = mass;
    body.SetMassData(&data);
}
}

// Brings the fixture in line with its collider, before each step of the plane. What hasn't changed
// is kept, because a new fixture would lose the contacts that the plane has worked out for the old
// one.
void Physics::BuildFixture(Collider& collider)
{
    Body* owner = FindBody(collider);
    if (!owner && collider.IsTrigger)
        return RemoveFixture(collider); // stands in nobody's way: a board is full of them
    b2Body& home = owner ? *owner->_body : Ground();
    ColliderShape shape = collider.GetShape();
    // Into the body's own frame: when collider and body move together, the shape stays the same
    // and the fixture is kept. The body's transform must be up to date by now.
    const b2Vec2 center = home.GetLocalPoint(ToPlane(shape.Center));
    const b2Vec2 right = home.GetLocalVector(ToPlane(shape.Right));
    shape.Center = {center.x, center.y};
    shape.Right = {right.x, right.y};
    b2Filter filter; // two touch when each wants to; 16 layers can be told apart
    filter.categoryBits = static_cast<std::uint16_t>(1u << collider.GetObject().Layer);
    filter.maskBits = static_cast<std::uint16_t>(owner ? owner->_touched : Layers::All);
    if (collider._fixture && collider._fixture->GetBody() == &home && IsSame(shape, collider._built) &&
        collider._fixture->IsSensor() == collider.IsTrigger)
    {
        // Setting a filter makes the plane check the contacts again, so it is done only on a
        // change.
        const b2Filter& old = collider._fixture->GetFilterData();
        if (old.categoryBits != filter.categoryBits || old.maskBits != filter.maskBits)
            collider._fixture->SetFilterData(filter);
        return;
    }
    RemoveFixture(collider);
    if (shape.Radius <= 0 && (shape.Half.X <= Touch || shape.Half.Y <= Touch))
        return; // shrunk to nothing

    b2FixtureDef definition;
    definition.isSensor = collider.IsTrigger;
    definition.density = 1;
    definition.filter = filter;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(&collider);
    definition.friction = owner ? owner->Friction : 0.4f;
    definition.restitution = owner ? owner->Bounce : 0;
    collider._built = shape;
    collider._fixture = Attach(home, shape, definition);
    // After each new fixture, as Box2D then works the mass out anew from the density.
    if (owner)
        SetMass(home, owner->Mass);
}

void Physics::MoveBodies()
{
    if (bodies.empty())
        return;
    // Only what the game has moved since the last step is set; the plane's own results were noted
    // in _placed and _turned.
    for (Body* body : bodies)
    {
        const Object& object = body->GetObject();
        if (object.GetPosition() == body->_placed && object.GetRotation() == body->_turned)
            continue;
        body->_body->SetTransform(ToPlane(object.GetPosition()), object.GetRotation() * Degree);
        body->_body->SetAwake(true);
    }
    for (Collider* collider : colliders)
        BuildFixture(*collider);
    Plane().Step(static_cast<float>(StepLength), 8, 3);
    for (Body* body : bodies)
    {
        Object& object = body->GetObject();
        if (!body->IsKinematic && body->_body->IsAwake())
        {
            const b2Vec2 position = body->_body->GetPosition();
            object.SetPosition({position.x, position.y});
            object.SetRotation(body->_body->GetAngle() / Degree);
        }
        // Read back from the object, so that rounding in its setters isn't taken for a move at the
        // next step.
        body->_placed = object.GetPosition();
        body->_turned = object.GetRotation();
        body->_stillTime = body->GetVelocity().Length() < Still ? body->_stillTime + static_cast<float>(StepLength) : 0;
    }
}

// --- Contacts -------------------------------------------------------------------------------------------------------

// Only those that someone listens to are looked for; a board full of silent tiles costs nothing.
void Physics::ReportContacts()
{
    std::set<Contact> now;
    for (Collider* listener : colliders)
    {
        if ((listener->Entered.IsEmpty() && listener->Left.IsEmpty()) || listener->GetObject().IsDestroyed())
            continue;
        const ColliderShape shape = listener->GetShape();
        // The lower id comes first, so a pair in which both listen is found twice but kept once: 7
        // and 3 give {3, 7} either way.
        for (Collider* other : colliders)
        {
            // Solid ones are held slightly apart by the plane and count as touching within Margin;
            // a trigger has to be truly overlapped.
            const float gap = listener->IsTrigger || other->IsTrigger ? -Touch : Margin;
            if (other != listener && !other->GetObject().IsDestroyed() && shape.Overlaps(other->GetShape(), gap))
                now.insert(listener->Id() < other->Id() ? Contact{listener, other} : Contact{other, listener});
        }
    }
    if (now.empty() && contacts.empty())
        return;
    // Replaced before anyone is told, and the reports read local sets: a listener may cause a
    // reset, which clears contacts.
    const std::set<Contact> before = std::exchange(contacts, now);
    const auto report =
        [](const std::set<Contact>& some, const std::set<Contact>& others, Action<Collider*> Collider::*told)
    {
        const auto tell = [told](Collider* one, Collider* other)
        {
            // An earlier listener may have destroyed either. A destroyed one hears nothing more,
            // but its partner is still told while the collider exists.
            if (!one || !other || one->GetObject().IsDestroyed())
                return;
            Guard([&] { (one->*told)(other); }, [&] { return one->GetObject().GetPath() + ": a contact"; });
        };
        for (const Contact& contact : some)
            if (!others.contains(contact))
            {
                tell(contact.first, contact.second);
                tell(contact.second, contact.first);
            }
    };
    report(before, now, &Collider::Left);
    report(now, before, &Collider::Entered);
}

void Physics::Step()
{
    constexpr double tolerance = 1e-6; // a frame of 1/60 s is one step
    // Time too short for a step is kept: at 120 frames a second, every second frame steps. After a
    // frame of 1 s only 4/60 s remain, and four steps run.
    pending = std::min(pending + Clock::GetFrameTime(), MostSteps * StepLength + tolerance);
    for (; pending >= StepLength - tolerance; pending -= StepLength)
    {
        World::PhysicsStep();
        MoveBodies();
        ReportContacts();
    }
}

const bool Physics::_isStepped = Phases::Add(Phase::Physics, &Physics::Step) && Phases::AddReset(
                                                                                    []
                                                                                    {
                                                                                        // Nobody is told Left, since these colliders belong
                                                                                        // to the old world.
                                                                                        contacts.clear();
                                                                                        pending = 0;
                                                                                        SetGravity({0, -9.81f});
                                                                                    });
